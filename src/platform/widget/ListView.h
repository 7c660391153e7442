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
    void setItemTemplate(Widget* item);
    void setItemCount(int count);            // makes the visible cells before it returns; the same count refills all
    int getItemCount() const;
    void refreshVisible();                   // keeps cells and scroll position
    Widget* getItem(int index) const;        // nothing when it is not on the screen
    // ... or finished widgets.
    void addItem(WidgetRef item);
    void insertItem(int index, WidgetRef item);
    void removeItem(Widget* item);
    void clear();

    // One more widget under the row that holds the cell, pushing the rest down; -1 puts it before the first row.
    void setInsertedRow(int cell, WidgetRef widget, float margin = 0);
    void hideInsertedRow();

    void setColumns(int columns);
    void setSpacing(float spacing);
    void setHorizontal(bool horizontal);
    void setScrollEnabled(bool enabled);     // works at once, in the middle of a gesture too
    void relayoutItems();                    // after showing, hiding or resizing some

    float getOffset() const;                 // 0 at the start, growing as one scrolls on; below 0 while pulled
    void setOffset(float offset);
    void scrollTo(float offset, float seconds);
    void jumpToTop();
    void jumpToBottom();
    void jumpToItem(int index);
    bool isAtBottom() const;                 // within 10 units
    Size getInnerSize() const;

    Signal<Widget&, int> ItemAdd, ItemRemove;  // cell and index from 0
    Signal<float> ContainerMoved;            // every change of the offset
    Signal<> AutoScrollEnded;                // once per timed or fling scroll
    void removeAllEvents() override;

protected:
    friend class WidgetManager;
    struct State;
    std::unique_ptr<State> _state;
    WidgetRef cloneSelf() const override;
    void setContentSize(Size size) override;
};

// Pages as wide as the view, made on demand through ItemAdd.
class PageView : public ListView {
public:
    explicit PageView(std::string name = {});
    std::string_view getTypeName() const override { return "PageView"; }
    int getCurrentPage() const;              // during and after a scroll
    void jumpToPage(int page);
    void scrollToPage(int page, float seconds = 0.2f);

protected:
    WidgetRef cloneSelf() const override;
};

}  // namespace nx
