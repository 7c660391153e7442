/*
 * Keeps a tree of nodes: sorted children, cached local transforms, drawing from parent to child,
 * and the actions and updates that run over time. Setters for position, scale and the like only
 * raise flags; updateTransform does the sums later. setStage carries entering and leaving down the
 * tree, and actions are stepped only on a stage. Callbacks may move, stop or remove nodes in the
 * middle of all this, so the code holds references, walks by index or from copies, and looks at
 * its state again after such calls.
 */
#include "platform/scene/Node.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <stdexcept>
#include <utility>

#include "platform/ProtectedCall.h"
#include "platform/scene/Actions.h"
#include "platform/scene/FetchAhead.h"
#include "platform/scene/Stage.h"

namespace nx {

Node::Node() = default;

Node::~Node() {
    // Children that somebody else holds live on and must not point to a parent that is gone.
    for (NodeRef& child : _children) child->_parent = nullptr;
}

void Node::addChild(NodeRef child, int order) {
    if (!child) throw std::invalid_argument("addChild: no child");
    for (Node* above = this; above; above = above->_parent)
        if (above == child.get()) throw std::logic_error("addChild: a node cannot hang below itself");
    Stage* former = child->_stage;
    // The parameter keeps the child alive while its former parent lets go. There is no cleanup, so
    // its actions survive the move, and if the stage stays the same neither onExit nor onEnter
    // runs.
    if (child->_parent) child->_parent->detachChild(*child);
    child->_order = order;
    child->_arrival = ++_arrivals;
    child->_parent = this;
    child->_moved = true;
    place(child);
    if (former != _stage) child->setStage(_stage);
}

void Node::addChild(NodeRef child) {
    const int order = child ? child->_order : 0;
    addChild(std::move(child), order);
}

void Node::place(NodeRef child) {
    // Children stay sorted by order, then by arrival: a newcomer of order 0 among 0, 0, 5 lands
    // just before the 5. As setOrder keeps _arrival, a node that returns to its old order also
    // returns to its old place among its equals.
    auto after = std::upper_bound(_children.begin(), _children.end(), child, [](const NodeRef& a, const NodeRef& b) {
        return a->_order != b->_order ? a->_order < b->_order : a->_arrival < b->_arrival;
    });
    _children.insert(after, std::move(child));
}

void Node::detachChild(Node& child) {
    auto at = std::find_if(_children.begin(), _children.end(), [&](const NodeRef& c) { return c.get() == &child; });
    // This may drop the last reference while the child is still written to below, so callers must
    // hold one of their own.
    if (at != _children.end()) _children.erase(at);
    child._parent = nullptr;
}

void Node::removeFromParent(bool clean) {
    if (!_parent) return;
    NodeRef self = shared_from_this();
    _parent->detachChild(*this);
    // Without clean the actions are kept, and go on once the node hangs on a stage again.
    if (clean) cleanup();
    setStage(nullptr);
}

void Node::removeAllChildren() {
    while (!_children.empty()) NodeRef(_children.back())->removeFromParent();
}

void Node::setStage(Stage* stage) {
    if (_stage == stage) return;
    if (_stage) {
        // _stage is null before anybody is told, so onExit can hang the node elsewhere and the
        // test below notices it.
        std::exchange(_stage, nullptr)->left(*this);
        protectedCall([this] { onExit(); });
        if (_stage) return;  // it has hung itself elsewhere and runs there, with its children
    }
    _stage = stage;
    if (stage) {
        stage->entered(*this);
        busyChanged();
        protectedCall([this] { onEnter(); });
    }
    // From a copy: entering and leaving may add and remove children, which then follow their parent by themselves.
    for (const NodeRef& child : std::vector(_children))
        if (_stage == stage && child->_parent == this) child->setStage(stage);
}

void Node::cleanup() {
    stopAllActions();
    onCleanup();
    // Backwards, with the bound checked anew: if cleaning up the last of four children removes
    // two, index 2 is skipped and 1 comes next.
    for (std::size_t i = _children.size(); i-- > 0;)  // some leave when they are cleaned up
        if (i < _children.size()) NodeRef(_children[i])->cleanup();
}

void Node::setPosition(Vec2 position) {
    if (position == _position) return;
    _position = position;
    // Only the offset is out of date. Scale and rotation also set _turned, which makes
    // updateTransform work out the four factors again.
    _moved = true;
}

void Node::setScale(float x, float y) {
    if (_scale == Vec2{x, y}) return;
    _scale = {x, y};
    _moved = _turned = true;
}

void Node::setRotation(float degrees) {
    if (_rotation == degrees) return;
    _rotation = degrees;
    _moved = _turned = true;
}

void Node::setAnchorPoint(Vec2 anchor) {
    if (_anchor == anchor) return;
    _anchor = anchor;
    _moved = true;
}

void Node::setContentSize(Size size) {
    if (_size == size) return;
    _size = size;
    _moved = true;
}

void Node::setOrder(int order) {
    if (order == _order) return;
    _order = order;
    if (!_parent) return;
    auto& siblings = _parent->_children;
    auto at = std::find_if(siblings.begin(), siblings.end(), [this](const NodeRef& c) { return c.get() == this; });
    NodeRef self = std::move(*at);
    // The emptied slot has to go before place searches, since its comparison reads the siblings it
    // meets.
    siblings.erase(at);
    _parent->place(std::move(self));
}

// The range lets brush store the opacity in a byte.
void Node::setOpacity(float opacity) { _opacity = std::clamp(opacity, 0.f, 255.f); }

void Node::setCameraMask(CameraMask mask) {
    if (mask == _cameraMask) return;
    if (_stage) {
        _stage->countMask(_cameraMask, -1);
        _stage->countMask(mask, 1);
    }
    _cameraMask = mask;
}

CameraMask Node::effectiveCameraMask() const {
    for (const Node* node = this; node; node = node->_parent)
        if (node->_cameraMask != CameraMask::INHERIT) return node->_cameraMask;
    return CameraMask::DEFAULT;
}

const Affine& Node::updateTransform() const {
    if (_turned) {
        float cos = 1, sin = 0;
        // Positive angles turn clockwise where y points up: at 90 degrees and scale 1 the node's x
        // axis becomes (0, -1).
        if (_rotation != 0) {
            const float radians = _rotation * (std::numbers::pi_v<float> / 180);
            cos = std::cos(radians);
            sin = std::sin(radians);
        }
        _local.a = cos * _scale.x;
        _local.b = -sin * _scale.x;
        _local.c = sin * _scale.y;
        _local.d = cos * _scale.y;
    }
    const float ax = _anchor.x * _size.width, ay = _anchor.y * _size.height;
    const Vec2 at = positionOrigin() + _position;
    // The offset puts the anchor, not the corner, on the position. Size 100 x 40, anchor (0.5,
    // 0.5), scale 2 and position (200, 100) from an origin of 0 give tx = 200 - 2 * 50 = 100 and
    // ty = 100 - 2 * 20 = 60.
    _local.tx = at.x - _local.a * ax - _local.c * ay;
    _local.ty = at.y - _local.b * ax - _local.d * ay;
    _moved = _turned = false;
    return _local;
}

Affine Node::worldTransform() const {
    Affine world = localTransform();
    for (const Node* above = _parent; above; above = above->_parent) world = above->localTransform() * world;
    return world;
}

Rect Node::getBoundingBox() const {
    // The result is in the parent's space. Turned by 90 degrees at scale 1, a 100 x 40 node
    // reaches from 0 to 40 along x and from -100 to 0 along y, seen from its corner, so the box is
    // 40 wide and 100 high.
    const Affine& at = localTransform();
    const float w = _size.width, h = _size.height;
    // The far corner from the near one, each axis adding its part in its own direction.
    const float left = std::min(0.f, at.a * w) + std::min(0.f, at.c * h);
    const float low = std::min(0.f, at.b * w) + std::min(0.f, at.d * h);
    return {at.tx + left, at.ty + low, std::abs(at.a * w) + std::abs(at.c * h),
            std::abs(at.b * w) + std::abs(at.d * h)};
}

void Node::visit(const DrawContext& context) {
    DrawContext here = context;
    visitFrom(context, here);
}

void Node::visitChildren(const DrawContext& context) {
    constexpr std::size_t OF_ITS_KIND = 128;  // bytes that drawing reads beyond those of every node
    DrawContext here = context;
    for (std::size_t i = 0; i < _children.size(); ++i) {
        if (i + 1 < _children.size()) fetchAhead(_children[i + 1].get(), sizeof(Node) + OF_ITS_KIND);
        _children[i]->visitFrom(context, here);
    }
}

// All siblings write into the same `here`: most nodes are leaves, and a context each would cost as much as drawing
// them.
void Node::visitFrom(const DrawContext& parent, DrawContext& here) {
    if (!_visible) return;
    const CameraMask mask = _cameraMask == CameraMask::INHERIT ? parent.mask : _cameraMask;
    const bool mine = mask == parent.camera;
    // A node of another camera is not drawn, but with parent.search set its children are still
    // visited, for one of them may have this camera's mask.
    if (!mine && !parent.search) return;
    // `here` still holds what the last sibling left, so world, opacity, look and mask are all
    // written anew before draw.
    here.world = parent.world * localTransform();
    here.opacity = parent.opacity;
    here.look = _effect == Shader::TYPE_GRAY ? _effect : parent.look;
    here.mask = mask;
    if (mine) draw(here);
    if (_children.empty()) return;
    // Opacity goes down as a factor: 128 under a factor of 0.5 gives about 0.25. Without cascading
    // the children start again from 1, whatever lies above.
    here.opacity = _cascadeOpacity ? parent.opacity * _opacity * (1 / 255.f) : 1;
    visitChildren(here);
}

Brush Node::brush(const DrawContext& context, Blend blend) const {
    // Only a fading node pays for putting a colour together byte by byte.
    const float opacity = _opacity * context.opacity;
    Color color = _color;
    // Adding a half rounds to the nearest: 255 at a factor of 0.5 is 127.5 and becomes 128.
    if (opacity < 255) color.a = static_cast<std::uint8_t>(opacity + 0.5f);
    return {color, _effect == Shader::TYPE_NONE ? context.look : _effect, blend};
}

bool Node::inSight(const DrawContext& context, Rect local) const {
    const Affine& at = context.world;
    // Tests the upright box around the transformed rectangle. A turned node may pass when only a
    // corner of that box is in view, but one that does reach into view is not turned away.
    const Vec2 middle = at.apply({local.x + local.width / 2, local.y + local.height / 2});
    const float halfWidth = (std::abs(at.a * local.width) + std::abs(at.c * local.height)) / 2;
    const float halfHeight = (std::abs(at.b * local.width) + std::abs(at.d * local.height)) / 2;
    const Rect& seen = context.visible;
    return middle.x + halfWidth >= seen.x && middle.x - halfWidth <= seen.x + seen.width &&
           middle.y + halfHeight >= seen.y && middle.y - halfHeight <= seen.y + seen.height;
}

void Node::runAction(ActionRef action) {
    if (!action) return;
    stopAction(action.get());
    // During a step emptied entries must stay, as stepActions goes by index. The frame noted below
    // keeps a new action from being stepped in the frame that added it.
    if (!_inStep) std::erase_if(_actions, [](const Running& running) { return !running.action; });
    _actions.push_back({std::move(action), _stage ? _stage->frame() : 0, false});
    busyChanged();
}

void Node::stopAction(const Action* action) {
    if (!action) return;
    // Tells stepActions not to put back the action it has taken out.
    if (_stepping == action) _stepping = nullptr;
    auto at =
        std::find_if(_actions.begin(), _actions.end(), [&](const Running& r) { return r.action.get() == action; });
    // The entry is emptied, not erased, so that indexes hold during a step. The action is let go
    // after that, when its destructor finds the list in order.
    if (at != _actions.end()) ActionRef ended = std::move(at->action);
}

void Node::stopAllActions() {
    _stepping = nullptr;
    for (std::size_t i = 0; i < _actions.size(); ++i) ActionRef ended = std::move(_actions[i].action);
}

bool Node::hasActions() const {
    // The action being stepped is out of the list and known only by _stepping.
    return _stepping ||
           std::any_of(_actions.begin(), _actions.end(), [](const Running& r) { return r.action != nullptr; });
}

void Node::setUpdate(std::function<void(float)> update) {
    _update = std::move(update);
    _updateSet = true;
    busyChanged();
}

void Node::setTicking(bool ticking) {
    _ticking = ticking;
    busyChanged();
}

void Node::busyChanged() {
    if (_stage && _activeAt < 0 && busy()) _stage->activate(*this);
}

void Node::stepActions(float seconds) {
    const unsigned frame = _stage->frame();
    const std::size_t count = _actions.size();
    _inStep = true;
    // Reached by index throughout, because a call may add actions and so move the list in memory.
    // An action may also take the node off its stage, which ends the loop.
    for (std::size_t i = 0; i < count && _stage; ++i) {
        if (!_actions[i].action || _actions[i].since == frame) continue;
        // Out of the list while it runs: whatever it calls may stop it, and must not pull it from under itself.
        ActionRef action = std::move(_actions[i].action);
        _stepping = action.get();
        float left = 0;
        if (!protectedCall([&] {
                if (!_actions[i].started) action->start(*this);
                left = action->step(*this, seconds);
            }))
            _stepping = nullptr;
        // An action goes back only if nobody stopped it, its call did not fail and it returned
        // RUNNING, which is negative. Otherwise its entry stays empty and is swept out below.
        if (_stepping && left < 0) {
            _actions[i].action = std::move(action);
            _actions[i].started = true;
        }
        _stepping = nullptr;
    }
    _inStep = false;
    std::erase_if(_actions, [](const Running& running) { return !running.action; });
}

void Node::stepAll(float seconds) {
    if (!_actions.empty()) stepActions(seconds);
    // The stage is checked anew for each part, as the one before may have taken the node off it.
    if (_stage && _ticking) protectedCall([&] { tick(seconds); });
    if (_stage && _update) {
        // Out of its place while it runs: it may put another one there, or none.
        std::function<void(float)> update = std::move(_update);
        _updateSet = false;
        protectedCall(update, seconds);
        // _update is empty here both when the callback cleared it and when it left it alone;
        // _updateSet tells the two apart.
        if (!_updateSet) _update = std::move(update);
        busyChanged();
    }
}

}  // namespace nx
