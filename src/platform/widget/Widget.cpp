/*
 * Holds what the widgets of a screen share: lookup by path, placement against the parent's edges,
 * scale, touch tests, parameters, copying and the passing on of layout changes. Changes of size or
 * visibility go up through childChanged and contentChanged until a widget can settle them, and
 * arrangeChildren then places the children below it. Setters therefore return early when nothing
 * changes, which also keeps this exchange from running on. Copying goes round the setters and
 * writes the fields directly, so that a copy is not arranged while it is half built.
 */
#include "platform/widget/Widget.h"

#include <charconv>
#include <stdexcept>

#include "platform/Engine.h"
#include "platform/scene/Actions.h"
#include "platform/widget/Arrangement.h"
#include "platform/widget/ListView.h"
#include "platform/widget/WidgetKinds.h"
#include "platform/widget/WidgetManager.h"

namespace nx {
namespace {

template <class Edge>
float edgeOf(Edge edge, float length) {
    return length * static_cast<float>(edge) / 2;  // both alignments count start, centre, end
}

}  // namespace

Widget::Widget(std::string name) : _name(std::move(name)) {
    setAnchorPoint({0.5f, 0.5f});
    setCascadeOpacity(true);
}

// Listeners get a widget whose derived part is already gone, so they may rely on nothing but what
// Widget itself holds.
Widget::~Widget() { Destroy(*this); }

// Searches level by level, so the widget nearest to this one wins, and this one itself is not
// matched. Of "a/b" the first "a" is settled before "b" is sought below it: if that "a" has no
// "b", the result is null, even where another "a" has one.
Widget* Widget::find(std::string_view name) const {
    if (const std::size_t slash = name.find('/'); slash != name.npos) {
        const Widget* outer = find(name.substr(0, slash));
        return outer ? outer->find(name.substr(slash + 1)) : nullptr;
    }
    std::vector<const Node*> level{this}, next;
    while (!level.empty()) {
        for (const Node* parent : level) {
            for (const NodeRef& child : parent->getChildren()) {
                auto* widget = dynamic_cast<Widget*>(child.get());
                // What hangs below a plain node is not searched either.
                if (!widget) continue;
                if (widget->_name == name) return widget;
                next.push_back(widget);
            }
        }
        level.swap(next);
        next.clear();
    }
    return nullptr;
}

// The path begins at the outermost named widget and leaves out those without a name. A second
// search by name alone tells a widget of the wrong kind from one that is not there.
void Widget::throwMissing(std::string_view name) const {
    std::string path(name);
    for (const Widget* outer = this; outer; outer = outer->getParentWidget())
        if (!outer->_name.empty()) path = outer->_name + "/" + path;
    const Widget* other = find(name);
    throw std::runtime_error(other ? "widget " + path + " is of another kind: " + std::string(other->getTypeName())
                                   : "no widget " + path);
}

void Widget::forgetHandlers() {
    Signal<Widget&> goodbye;
    // removeAllEvents would cut Destroy off too, so it is set aside during that call and put back
    // afterwards.
    std::swap(goodbye, Destroy);  // what hangs on the widget itself still has to hear of its end
    removeAllEvents();
    std::swap(goodbye, Destroy);
    for (const NodeRef& child : getChildren())
        if (auto* part = dynamic_cast<Widget*>(child.get())) part->forgetHandlers();
}

Widget* Widget::getParentWidget() const { return dynamic_cast<Widget*>(_parent); }

// The point of the parent from which the position counts: centred both ways in a parent of 400 by
// 300, it is {200, 150}.
Vec2 Widget::positionOrigin() const {
    if (!_parent || (_hAlign == HAlign::LEFT && _vAlign == VAlign::BOTTOM)) return {0, 0};
    const Size size = _parent->getContentSize();
    return {edgeOf(_hAlign, size.width), edgeOf(_vAlign, size.height)};
}

void Widget::setAlignment(HAlign horizontal, VAlign vertical) {
    _hAlign = horizontal;
    _vAlign = vertical;
    transformChanged();
}

Vec2 Widget::getScreenPosition() const { return worldTransform().apply({0, 0}); }

// Only the difference of the two mapped points counts, so the parent's own offset cancels out.
// Under a parent scaled by 2, a move of 10 pixels changes the position by 5. The point that is
// moved is the widget's local {0, 0}, not its anchor.
void Widget::setScreenPosition(Vec2 pixels) {
    const Affine parent = _parent ? _parent->worldTransform() : Affine{};
    const Affine back = parent.inverse();
    setPosition(getPosition() + back.apply(pixels) - back.apply(getScreenPosition()));
}

void Widget::setVisible(bool visible) {
    if (visible == isVisible()) return;
    Node::setVisible(visible);
    if (Widget* parent = getParentWidget()) parent->childChanged(*this);
}

// A side that is changed here belongs to the caller from now on, and sizedByContent no longer
// counts it. Layout code that must not claim a side calls setContentSize instead, as
// contentChanged does.
void Widget::setSize(Size size) {
    const Size old = getContentSize();
    if (size == old) return;
    if (size.width != old.width) _ownWidth = true;
    if (size.height != old.height) _ownHeight = true;
    setContentSize(size);
    if (Widget* parent = getParentWidget()) parent->childChanged(*this);
}

void Widget::setContentSize(Size size) {
    if (size == getContentSize()) return;
    Node::setContentSize(size);
    // Aligned children count their position from an edge or the centre, which has just moved.
    for (const NodeRef& child : _children)
        if (auto* widget = dynamic_cast<Widget*>(child.get())) widget->transformChanged();
    arrangeChildren(false);
}

void Widget::setScale(float x, float y) {
    _ownScale = {x, y};
    applyScale();
    // These children cancel out the scale of their parent, so theirs has to be worked out again.
    for (const NodeRef& child : _children) {
        auto* widget = dynamic_cast<Widget*>(child.get());
        if (widget && !widget->_inheritScale) widget->applyScale();
    }
}

void Widget::setInheritScale(bool inherit) {
    _inheritScale = inherit;
    applyScale();
}

void Widget::applyScale() {
    Vec2 scale = _ownScale;
    // An own scale of 1 under a parent scaled by 2 becomes 0.5, which shows as 1 again. Only the
    // direct parent is cancelled out, and one scaled to 0 is left alone, as it would divide by
    // zero.
    if (!_inheritScale && _parent && _parent->getScaleX() != 0 && _parent->getScaleY() != 0)
        scale /= Vec2{_parent->getScaleX(), _parent->getScaleY()};
    Node::setScale(scale.x, scale.y);
}

bool Widget::isTouchEnabled() const {
    return _takesTouches == Takes::WHEN_HEARD ? heard() : _takesTouches == Takes::YES;
}

bool Widget::heard() const {
    return Clicked.connected() || DisabledClicked.connected() || TouchBegan.connected() || TouchMoved.connected() ||
           TouchEnded.connected() || TouchLeaved.connected() || answersHolds();
}

void Widget::setParam(std::string_view name, std::string value) {
    auto found = _params.find(name);
    if (found == _params.end())
        _params.emplace(name, std::move(value));
    else
        found->second = std::move(value);
}

const std::string& Widget::getParam(std::string_view name) const {
    // Gives the returned reference something lasting to point to when the name is unknown.
    static const std::string none;
    auto found = _params.find(name);
    return found == _params.end() ? none : found->second;
}

void Widget::setParam(std::string_view name, std::int64_t value) { setParam(name, std::to_string(value)); }

// Reads the digits at the start: "12a" gives 12. Empty text, other text or a number too large for
// 64 bits gives 0.
std::int64_t Widget::getIntParam(std::string_view name) const {
    const std::string& text = getParam(name);
    std::int64_t value = 0;
    std::from_chars(text.data(), text.data() + text.size(), value);
    return value;
}

// Lists refer to a template that usually lies in the same tree: its copy serves the copied list.
struct Widget::Copies {
    // Pairs of an original and its copy, for the whole tree that is being cloned.
    std::vector<std::pair<const Widget*, Widget*>> all;
    std::vector<std::pair<const ListView*, ListView*>> lists;
};

// The kind is made anew from getTypeName, and the casts here and in copyFrom rely on that: a
// subclass must return a name from which makeWidget builds that same class.
WidgetRef Widget::copyTree(const Widget& from, Copies& copies) {
    WidgetRef copy = makeWidget(from.getTypeName());
    copy->_name = from._name;
    copy->copyFrom(from);
    copies.all.emplace_back(&from, copy.get());
    if (auto* list = dynamic_cast<const ListView*>(&from))
        copies.lists.emplace_back(list, static_cast<ListView*>(copy.get()));
    copy->copyChildren(from, [&copies](const Widget& child) { return copyTree(child, copies); });
    return copy;
}

WidgetRef Widget::clone(std::string newName) const {
    Copies copies;
    WidgetRef copy = copyTree(*this, copies);
    copy->_name = std::move(newName);
    copy->_isTemplate = false;
    // Waits until the whole tree is copied, since a template may come after its list. A template
    // from outside the tree has no copy, so both lists share it.
    for (auto [from, to] : copies.lists) {
        Widget* item = from->getItemTemplate();
        auto match = std::find_if(copies.all.begin(), copies.all.end(), [&](auto& pair) { return pair.first == item; });
        if (item) to->setItemTemplate(match == copies.all.end() ? item : match->second);
    }
    return copy;
}

// Children that are not widgets are left out; the constructor of a widget such as SpriteWidget
// makes its own.
void Widget::copyChildren(const Widget& from, const Copier& copy) {
    _children.reserve(from._children.size());
    for (const NodeRef& child : from._children)
        if (auto* widget = dynamic_cast<const Widget*>(child.get())) Node::addChild(copy(*widget), widget->getOrder());
}

// A new field has to be added here by hand, or copies lose it. Name, parent, children and
// listeners are not taken over. Going through setSize would mark the sides as the caller's own;
// here those marks are copied as they are.
void Widget::copyFrom(const Widget& other) {
    _position = other._position;
    _scale = other._scale;
    _anchor = other._anchor;
    _size = other._size;
    _rotation = other._rotation;
    _opacity = other._opacity;
    _order = other._order;
    _tag = other._tag;
    _color = other._color;
    _effect = other._effect;
    _visible = other._visible;
    _flipX = other._flipX;
    _flipY = other._flipY;
    _hAlign = other._hAlign;
    _vAlign = other._vAlign;
    _takesTouches = other._takesTouches;
    _enabled = other._enabled;
    _touchThrough = other._touchThrough;
    _inheritScale = other._inheritScale;
    _isTemplate = other._isTemplate;
    _ownWidth = other._ownWidth;
    _ownHeight = other._ownHeight;
    _unarranged = other._unarranged;
    _holdDelay = other._holdDelay;
    _holdInterval = other._holdInterval;
    _arrangedAt = other._arrangedAt;
    _ownScale = other._ownScale;
    _params = other._params;
    _arrangement = other._arrangement;
    transformChanged();
}

// Keeps the place on the screen, not the size there, which follows the new parent. The place is
// read before the parent changes, and the scale is settled before the place is restored, because
// it shifts the corner that is measured.
void Widget::moveTo(Widget& newParent) {
    const Vec2 place = getScreenPosition();
    auto self = std::static_pointer_cast<Widget>(shared_from_this());
    newParent.addChild(self);
    if (!_inheritScale) applyScale();
    setScreenPosition(place);
}

void Widget::destroyLater() {
    Engine::get().widgets().destroyLater(std::static_pointer_cast<Widget>(shared_from_this()));
}

void Widget::onEnter() {
    // The parent may have another scale than the one that was last cancelled out.
    if (!_inheritScale) applyScale();
}

void Widget::onExit() { ++_leftTree; }

void Widget::removeAllEvents() {
    for (auto* signal : {&Clicked, &DisabledClicked, &Destroy, &LongPressed, &HoldRepeated}) signal->disconnectAll();
    for (auto* signal : {&TouchBegan, &TouchMoved, &TouchEnded, &TouchLeaved}) signal->disconnectAll();
}

bool Widget::takesPoint(Vec2 local) const {
    // The right and upper edges are outside, so of two widgets side by side just one takes a point
    // on their common edge.
    return local.x >= 0 && local.y >= 0 && local.x < getWidth() && local.y < getHeight();
}

// The border is in the widget's own units: 10 on a widget scaled by 2 reaches 20 pixels.
bool Widget::containsScreenPoint(Vec2 pixels, float border) const {
    const Affine world = worldTransform();
    if (world.a * world.d == world.b * world.c) return false;  // squeezed flat
    const Vec2 local = world.inverse().apply(pixels);
    return local.x >= -border && local.y >= -border && local.x < getWidth() + border && local.y < getHeight() + border;
}

void Widget::relayout() { arrangeChildren(true); }

void Widget::arrangeChildren(bool deep) { arrange::children(*this, deep); }

bool Widget::sizedByContent() const {
    return _arrangement && ((_arrangement->width == Extent::CONTENT && !_ownWidth) ||
                            (_arrangement->height == Extent::CONTENT && !_ownHeight));
}

// Under a parent with an arrangement the change is handed up; otherwise the widget takes its new
// size itself.
void Widget::contentChanged() {
    if (!sizedByContent()) return;
    Widget* parent = getParentWidget();
    if (parent && parent->_arrangement) return parent->childChanged(*this);  // it knows how much room there is
    setContentSize(arrange::wanted(*this, 0));
    // setContentSize has returned early if the size came out the same, and the children would stay
    // unarranged.
    if (_unarranged) arrangeChildren(false);
}

// Picks the least work that will do: while the arrangement waits, only the child's size is seen
// to; in a stack of settled size, only this child is placed. Elsewhere one child can shift the
// others, so all are arranged, after the widget's own size where that depends on them.
void Widget::childChanged(Widget& child) {
    if (!_arrangement) return;
    if (_arrangement->waits) return arrange::size(*this, child);
    if (_arrangement->flow == Flow::STACK && !sizedByContent()) return arrange::stacked(*this, child);
    _unarranged = true;
    if (sizedByContent())
        contentChanged();
    else
        arrangeChildren(false);
}

// Takes alpha from 0 to 1, while FadeTo counts to 255: 0.5 becomes 127.5.
ActionRef AlphaTo(float duration, float alpha) { return FadeTo(duration, alpha * 255); }

}  // namespace nx
