// What every widget can do. Positions are measured from the widget's alignment point in its parent to its own anchor,
// in design units, y upwards. Widgets come from layout files and are looked up by name.
#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>

#include "platform/scene/Node.h"
#include "platform/scene/Touch.h"
#include "platform/widget/Signal.h"

namespace nx {

class Widget;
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
    Widget* find(std::string_view name) const;
    template <class T>
    T* find(std::string_view name) const { return dynamic_cast<T*>(find(name)); }
    Widget* getParentWidget() const;

    // Node's position, measured as said above.
    using Node::setPosition;
    void setPosition(Vec2 position) override;
    Vec2 getPosition() const override { return _aligned; }
    void setX(float x) { setPosition(Vec2{x, _aligned.y}); }
    void setY(float y) { setPosition(Vec2{_aligned.x, y}); }
    void setAlignment(HAlign horizontal, VAlign vertical);  // keeps the numbers, moves the widget
    HAlign getHAlign() const { return _hAlign; }
    VAlign getVAlign() const { return _vAlign; }
    Vec2 getScreenPosition() const;                          // of the lower left corner, window pixels
    void setScreenPosition(Vec2 pixels);
    virtual void setSize(Size size);
    Size getSize() const { return getContentSize(); }
    float getWidth() const { return getContentSize().width; }
    float getHeight() const { return getContentSize().height; }
    void setWidth(float width) { setSize({width, getHeight()}); }
    void setHeight(float height) { setSize({getWidth(), height}); }
    void setInheritScale(bool inherit);

    void setAlpha(float alpha) { setOpacity(alpha * 255); }  // reaches the children
    float getAlpha() const { return getOpacity() / 255; }

    // Four separate switches. Grey changes only the look: a greyed button still answers taps.
    virtual void setEnabled(bool enabled) { _enabled = enabled; }
    bool getEnabled() const { return _enabled; }
    void setTouchEnabled(bool takes) { _touchEnabled = takes; }
    bool isTouchEnabled() const { return _touchEnabled; }
    void setTouchThrough(bool through) { _touchThrough = through; }  // gets its events, and so do those below
    bool isTouchThrough() const { return _touchThrough; }
    void setGray(bool gray) { setEffect(gray ? Shader::TYPE_GRAY : Shader::TYPE_NONE); }  // the whole subtree

    void setParam(std::string_view name, std::string value);
    const std::string& getParam(std::string_view name) const;  // "" when unset
    void setParam(std::string_view name, std::int64_t value);
    std::int64_t getIntParam(std::string_view name) const;      // 0 when unset

    // The whole subtree with its parameters, badges and look, but without event handlers.
    WidgetRef clone(std::string newName) const;
    void addChild(WidgetRef child);
    using Node::addChild;
    void moveTo(Widget& newParent);                             // keeps its place on the screen
    void removeSelf() { removeFromParent(); }
    void destroyLater();                                        // after the event that asks for it

    // Arranges the children of a row, column or grid again after some were shown, hidden or resized.
    void relayout();

    Signal<Widget&> Clicked, DisabledClicked, Destroy;
    Signal<const TouchEvent&> TouchBegan, TouchMoved, TouchEnded, TouchLeaved;
    virtual void removeAllEvents();

    // In widget units; also what the hit test uses.
    bool containsScreenPoint(Vec2 pixels, float border = 0) const;

protected:
    friend class WidgetManager;
    friend class LayoutLoader;
    virtual WidgetRef cloneSelf() const;  // each kind makes one of its own and copies what it adds
    void copyTo(Widget& other) const;
    void setContentSize(Size size) override;
    void place();                         // from the aligned position to the node's own

    std::string _name;
    Vec2 _aligned{0, 0};
    HAlign _hAlign = HAlign::LEFT;
    VAlign _vAlign = VAlign::BOTTOM;
    bool _enabled = true, _touchEnabled = false, _touchThrough = false, _inheritScale = true;
    std::map<std::string, std::string, std::less<>> _params;
    struct Arrange;                       // how a row, column or grid places its children
    std::shared_ptr<const Arrange> _arrange;
};

// A sensible short way to react to a widget that the layout may lack.
template <class W, class F>
void onClick(W* widget, F&& handler) {
    if (widget) widget->Clicked.connect(std::forward<F>(handler));
}

}  // namespace nx
