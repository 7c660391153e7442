// The scene tree: everything drawn is a node or a widget (which is a node too).
#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "platform/Types.h"
#include "platform/gfx/Renderer.h"

namespace nx {

class Action;
class Node;
using NodeRef = std::shared_ptr<Node>;
using ActionRef = std::shared_ptr<Action>;

// Which camera draws a node: the nearest ancestor that says so decides.
enum class CameraMask : std::uint8_t { INHERIT = 0, DEFAULT = 1, GROUND = 2 };

struct DrawContext {
    Renderer& renderer;
    Affine world;
    float opacity;        // 0 to 1, what the ancestors pass on
    Shader look;          // a grey subtree passes its look on
    CameraMask camera;    // the one drawing now
    Rect visible;         // in the camera's space; nodes outside may skip themselves
};

class Node : public std::enable_shared_from_this<Node> {
public:
    Node();
    virtual ~Node();
    Node(const Node&) = delete;
    Node& operator=(const Node&) = delete;

    // Siblings draw by order, equal orders by time of adding.
    void addChild(NodeRef child, int order);
    void addChild(NodeRef child);
    // With cleanup the node's and its children's actions end without their callbacks; without, they pause until it
    // hangs in a tree again. Whoever holds a reference keeps the node.
    void removeFromParent(bool cleanup = true);
    void removeAllChildren();
    Node* getParent() const { return _parent; }
    const std::vector<NodeRef>& getChildren() const { return _children; }
    Node* getChildByTag(int tag) const;
    bool isRunning() const { return _running; }  // hangs in the scene

    virtual void setPosition(Vec2 position);
    virtual Vec2 getPosition() const { return _position; }
    void setPosition(float x, float y) { setPosition(Vec2{x, y}); }
    virtual void setScale(float x, float y);
    void setScale(float both) { setScale(both, both); }
    float getScaleX() const { return _scale.x; }
    float getScaleY() const { return _scale.y; }
    virtual void setRotation(float degrees);
    float getRotation() const { return _rotation; }
    virtual void setAnchorPoint(Vec2 anchor);
    Vec2 getAnchorPoint() const { return _anchor; }
    virtual void setContentSize(Size size);
    Size getContentSize() const { return _size; }
    void setFlipX(bool flip) { _flipX = flip; }
    void setFlipY(bool flip) { _flipY = flip; }
    bool isFlipX() const { return _flipX; }
    bool isFlipY() const { return _flipY; }

    void setOrder(int order);
    int getOrder() const { return _order; }
    void setVisible(bool visible) { _visible = visible; }
    bool isVisible() const { return _visible; }
    void setOpacity(float opacity);                        // 0 to 255
    float getOpacity() const { return _opacity; }
    void setCascadeOpacity(bool cascade) { _cascadeOpacity = cascade; }
    void setColor(Color color) { _color = color; }
    Color getColor() const { return _color; }
    void setEffect(Shader effect = Shader::TYPE_NONE) { _effect = effect; }
    Shader getEffect() const { return _effect; }
    void setTag(int tag) { _tag = tag; }
    int getTag() const { return _tag; }
    void setCameraMask(CameraMask mask) { _cameraMask = mask; }
    CameraMask effectiveCameraMask() const;

    void runAction(ActionRef action);
    void stopAction(const Action* action);
    void stopAllActions();
    bool hasActions() const { return !_actions.empty(); }
    // Runs every frame while the node hangs in the scene.
    void setUpdate(std::function<void(float)> update);

    const Affine& localTransform() const;
    Affine worldTransform() const;
    Vec2 toWorld(Vec2 local) const { return worldTransform().apply(local); }
    Vec2 toLocal(Vec2 world) const { return worldTransform().inverse().apply(world); }
    Rect getBoundingBox() const;                           // in the parent's space

    void visit(const DrawContext& context);                // draws the node and its children
    void step(float seconds);                              // actions and updates, children included

protected:
    virtual void draw(const DrawContext&) {}
    // Draws the children in order; a clip or a list overrides it.
    virtual void visitChildren(const DrawContext& context);
    // Where in the parent positions are measured from; part of the local transform. Adding a node to a parent marks its
    // transform as changed.
    virtual Vec2 positionOrigin() const { return {0, 0}; }
    virtual void onEnter() {}
    virtual void onExit() {}
    void transformChanged() { _dirty = true; }
    void setRunning(bool running);

    Node* _parent = nullptr;
    std::vector<NodeRef> _children;
    std::vector<ActionRef> _actions;
    std::function<void(float)> _update;
    Vec2 _position{0, 0}, _scale{1, 1}, _anchor{0, 0};
    Size _size;
    float _rotation = 0, _opacity = 255;
    int _order = 0, _tag = -1;
    Color _color;
    Shader _effect = Shader::TYPE_NONE;
    CameraMask _cameraMask = CameraMask::INHERIT;
    bool _visible = true, _cascadeOpacity = false, _flipX = false, _flipY = false, _running = false;
    mutable bool _dirty = true;
    mutable Affine _local;
};

}  // namespace nx
