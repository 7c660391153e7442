// What every widget can do. Positions are measured from the widget's alignment point in its parent to its own anchor,
// in design units, y upwards. Widgets come from layout files and are looked up by name.
#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>

#include "platform/scene/Node.h"
#include "platform/scene/Touch.h"
#include "platform/widget/Signal.h"

namespace nx {

class Widget;
struct Arrangement;
using WidgetRef = std::shared_ptr<Widget>;

enum class HAlign : std::uint8_t { LEFT, CENTER, RIGHT };
enum class VAlign : std::uint8_t { BOTTOM, CENTER, TOP };

struct TouchEvent {
    Widget& sender;
    const Touch& touch;  // window pixels
    Vec2 moved;          // since the touch began, design units
};

class Widget : public Node {
public:
    explicit Widget(std::string name = {});
    ~Widget() override;

    virtual std::string_view getTypeName() const { return "Widget"; }
    const std::string& getName() const { return _name; }
    void setName(std::string name) { _name = std::move(name); }

    // First match at any depth, breadth first; nothing when there is none or it is of another kind.
    // "btn_ok/lab_detail" looks for the second inside the first.
    Widget* find(std::string_view name) const;
    template <class T>
    T* find(std::string_view name) const {
        return dynamic_cast<T*>(find(name));
    }
    // The same for what has to be there: throws, and says where it has looked.
    template <class T = Widget>
    T& get(std::string_view name) const {
        if (T* found = find<T>(name)) return *found;
        throwMissing(name);
    }
    Widget* getParentWidget() const;

    void setX(float x) { setPosition(Vec2{x, getPosition().y}); }
    void setY(float y) { setPosition(Vec2{getPosition().x, y}); }
    float getX() const { return getPosition().x; }
    float getY() const { return getPosition().y; }
    void setAlignment(HAlign horizontal, VAlign vertical);  // keeps the numbers, moves the widget
    HAlign getHAlign() const { return _hAlign; }
    VAlign getVAlign() const { return _vAlign; }
    Vec2 getScreenPosition() const;  // of the lower left corner, window pixels
    void setScreenPosition(Vec2 pixels);
    using Node::setScale;
    void setScale(float x, float y) override;
    void setVisible(bool visible) override;  // rows and columns close the gap
    virtual void setSize(Size size);
    Size getSize() const { return getContentSize(); }
    float getWidth() const { return getContentSize().width; }
    float getHeight() const { return getContentSize().height; }
    void setWidth(float width) { setSize({width, getHeight()}); }
    void setHeight(float height) { setSize({getWidth(), height}); }
    void setInheritScale(bool inherit);  // off: the parent's own scale does not reach it

    void setAlpha(float alpha) { setOpacity(alpha * 255); }  // reaches the children
    float getAlpha() const { return getOpacity() / 255; }

    // Four separate switches. Grey changes only the look: a greyed button still answers taps.
    virtual void setEnabled(bool enabled) { _enabled = enabled; }
    bool getEnabled() const { return _enabled; }
    // Unless told, a widget takes touches when somebody listens to them.
    void setTouchEnabled(bool takes) { _takesTouches = takes ? Takes::YES : Takes::NO; }
    bool isTouchEnabled() const;
    void setTouchThrough(bool through) { _touchThrough = through; }  // gets its events, and so do those below
    bool isTouchThrough() const { return _touchThrough; }
    void setGray(bool gray) { setEffect(gray ? Shader::TYPE_GRAY : Shader::TYPE_NONE); }  // the whole subtree

    void setParam(std::string_view name, std::string value);
    const std::string& getParam(std::string_view name) const;  // "" when unset
    void setParam(std::string_view name, std::int64_t value);
    std::int64_t getIntParam(std::string_view name) const;  // 0 when unset

    // The whole subtree with its parameters, badges and look, but without event handlers.
    WidgetRef clone(std::string newName) const;
    void moveTo(Widget& newParent);  // keeps its place on the screen
    void removeSelf() { removeFromParent(); }
    void destroyLater();  // after the event that asks for it

    // Arranges the children of a row, column or grid again. Happens by itself when their sizes or texts change.
    void relayout();

    Signal<Widget&> Clicked, DisabledClicked, Destroy;
    Signal<const TouchEvent&> TouchBegan, TouchMoved, TouchEnded, TouchLeaved;
    // A finger that stays: LongPressed once, HoldRepeated then and at every interval. A hold is no click.
    Signal<Widget&> LongPressed, HoldRepeated;
    void setHoldDelay(float seconds) { _holdDelay = seconds; }
    void setHoldInterval(float seconds) { _holdInterval = seconds; }
    virtual void removeAllEvents();  // not those of the children
    void forgetHandlers();           // of the whole subtree, but for Destroy: it is about to show another record

    // The border in design units widens the widget on all sides.
    bool containsScreenPoint(Vec2 pixels, float border = 0) const;

protected:
    friend class WidgetManager;
    friend class LayoutLoader;
    friend class ListView;
    friend struct ArrangeAccess;
    enum class Takes : std::uint8_t { WHEN_HEARD, YES, NO };

    using Copier = std::function<WidgetRef(const Widget&)>;
    virtual void copyFrom(const Widget& other);  // everything but name, children and handlers
    virtual void copyChildren(const Widget& from, const Copier& copy);
    void setContentSize(Size size) override;
    Vec2 positionOrigin() const override;
    void onEnter() override;
    void onExit() override;

    virtual bool heard() const;  // somebody listens to its touches
    // What a kind does by itself, before its listeners hear of it.
    virtual bool takesPoint(Vec2 local) const;
    virtual void touched(TouchPhase, Vec2 /*local*/) {}
    virtual void clickedAt(Vec2 /*local*/) {}
    virtual bool answersTaps() const { return Clicked.connected() || answersHolds(); }
    bool answersHolds() const { return LongPressed.connected() || HoldRepeated.connected(); }
    virtual bool keepsGesture() const { return false; }  // lists around it do not scroll
    virtual bool clipsChildren() const { return false; }

    // What its own text or picture needs, children aside; a width of 0 sets no limit.
    virtual Size measureContent(float /*widthLimit*/) const { return {}; }
    virtual bool shrinksToFit() const { return false; }  // may get less width than that
    void contentChanged();                               // its wanted size may be another now
    virtual void childChanged(Widget& child);
    virtual void arrangeChildren(bool deep);
    bool sizedByContent() const;

    std::string _name;
    HAlign _hAlign = HAlign::LEFT;
    VAlign _vAlign = VAlign::BOTTOM;
    Takes _takesTouches = Takes::WHEN_HEARD;
    bool _enabled = true, _touchThrough = false, _inheritScale = true;
    bool _isTemplate = false;                    // takes no room in its parent
    bool _ownWidth = false, _ownHeight = false;  // code has set it, the layout keeps off
    bool _unarranged = false;
    float _holdDelay = 0.5f, _holdInterval = 0.1f;
    Vec2 _arrangedAt{0, 0};
    Vec2 _ownScale{1, 1};    // as set, while the parent's is kept out
    unsigned _leftTree = 0;  // a touch does not outlive a removal
    std::map<std::string, std::string, std::less<>> _params;
    std::shared_ptr<const Arrangement> _arrangement;

private:
    struct Copies;
    static WidgetRef copyTree(const Widget& from, Copies& copies);
    void applyScale();
    [[noreturn]] void throwMissing(std::string_view name) const;
};

ActionRef AlphaTo(float duration, float alpha);  // 0 to 1

}  // namespace nx
