// Scrolling lists and pages. Only the cells that can be seen exist.
#pragma once

#include "platform/widget/Widget.h"

namespace nx {

class ListView : public Widget {
public:
    explicit ListView(std::string name = {});
    ~ListView() override;
    std::string_view getTypeName() const override { return "ListView"; }

    // Either a template and a count, and the list asks for each cell by ItemAdd ...
    void setItemTemplate(Widget* item);  // hides it
    Widget* getItemTemplate() const;
    void setItemCount(int count);  // from the start, with the visible cells made before it returns
    // The same, but it stays where it is scrolled to, and returns there when all rows go and come again, unless it has
    // been scrolled meanwhile.
    void updateItemCount(int count);
    void forgetPlace();  // what shows next is something else
    // Further records came: those in view stay where they are, as a chat must when older lines arrive.
    void itemsInserted(int index, int count);
    // Rows of several kinds: the name of the template in the list that the cell of an index is made from.
    void setItemKinds(std::function<std::string(int)> kindOf);
    int getItemCount() const;
    void refreshVisible();             // fills the cells anew, keeps them and the scroll position
    Widget* getItem(int index) const;  // nothing when it is not on the screen
    // ... or finished widgets.
    void addItem(WidgetRef item);
    void insertItem(int index, WidgetRef item);
    void clear();

    // One more widget under the row that holds the cell, pushing the rest down; -1 puts it before the first row.
    void setInsertedRow(int cell, WidgetRef widget, float margin = 0);
    void hideInsertedRow();       // keeps the widget for the next time
    int getInsertedCell() const;  // -2 when there is none

    void setColumns(int columns);
    void setSpacing(float spacing) { setSpacing(spacing, spacing); }
    void setSpacing(float rows, float columns);
    void setHorizontal(bool horizontal);
    void setScrollEnabled(bool enabled);  // works at once, in the middle of a gesture too
    bool isScrollEnabled() const;
    void setSnap(bool snap);        // comes to rest at the start of a row
    void setStretch(bool stretch);  // few cells share the whole length, as tabs do
    void relayoutItems();           // after resizing finished widgets from outside

    float getOffset() const;  // 0 at the start, growing as one scrolls on; below 0 while pulled
    void setOffset(float offset);
    void scrollTo(float offset, float seconds);
    void jumpToTop();
    void jumpToBottom();
    void jumpToItem(int index);
    bool isAtBottom() const;  // within 10 units
    Size getInnerSize() const;

    Signal<Widget&, int> ItemAdd, ItemRemove;  // cell and index from 0
    Signal<float> ContainerMoved;              // every change of the offset
    Signal<> AutoScrollEnded;                  // once per timed or fling scroll
    Signal<> ReachedEnd;                       // once per arrival at the bottom: time for the next page
    Signal<> PulledPastStart;                  // once per pull of more than 15 units: time for older rows
    void removeAllEvents() override;

protected:
    friend class WidgetManager;
    friend class ListInner;
    struct State;

    // What the finger does, in design units along the list.
    bool scrollsNow() const { return isScrollEnabled() && isTouchEnabled() && isRunning(); }  // its page may be gone
    bool isHorizontal() const;
    bool stopMoving();  // true when it was on its way
    void beginDrag();
    void drag(float distance);
    virtual void endDrag();
    void letGo();  // it was switched off: no fling
    void roll(float notches);

    float viewLength() const;
    float maxOffset() const;
    float speed() const;
    virtual float pitch() const;  // rows of one length, whatever their cells are; 0: as long as those
    void moveTo(float offset);
    void goTo(float offset);
    void shift(float distance);  // the offset and every movement with it, so that nothing seems to move
    void tellEnds(bool onwards);
    void restInside();
    void comeBack();
    bool unfillCells();  // false when a listener has filled the list anew
    Widget& templateFor(int index) const;
    WidgetRef takeCell(Widget& item, int index);
    void arrangeItems();
    void fillCells();
    void refill();
    void fillCell(int index);
    void fitCell(Widget& cell);  // to the room that the list has for it
    void placeCell(Widget& cell, int slot, bool anew);
    void placeItem(Widget& item, float along, float across, bool anew);
    void placeInner();
    int rowAbove(int insertedCell) const;  // -1 before the first
    float widestItem() const;

    void copyFrom(const Widget& other) override;
    void copyChildren(const Widget& from, const Copier& copy) override;
    void arrangeChildren(bool deep) override;
    bool clipsChildren() const override;
    void visitChildren(const DrawContext& context) override;
    void tick(float seconds) override;
    std::unique_ptr<State> _state;
};

void forgetPlaces(Node& in);  // of all lists in there

// Pages as wide as the view, made on demand through ItemAdd.
class PageView : public ListView {
public:
    explicit PageView(std::string name = {});
    std::string_view getTypeName() const override { return "PageView"; }
    int getCurrentPage() const;  // during and after a scroll
    void jumpToPage(int page);
    void scrollToPage(int page, float seconds = 0.2f);

protected:
    float pitch() const override { return viewLength(); }
    void endDrag() override;
};

}  // namespace nx
