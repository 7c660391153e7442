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
class Stage;
using NodeRef = std::shared_ptr<Node>;
using ActionRef = std::shared_ptr<Action>;

// Which camera draws a node: the nearest ancestor that says so decides.
enum class CameraMask : std::uint8_t { INHERIT = 0, DEFAULT = 1, GROUND = 2 };

struct DrawContext {
    Renderer& renderer;
    Affine world;
    float opacity = 1;                        // 0 to 1, what the ancestors pass on
    Shader look = Shader::TYPE_NONE;          // a grey subtree passes its look on
    CameraMask camera = CameraMask::DEFAULT;  // the one drawing now
    CameraMask mask = CameraMask::DEFAULT;    // the one that the ancestors ask for
    bool search = false;                      // nodes below may ask for the camera drawing now
    Rect visible;                             // in the camera's space; nodes outside may skip themselves
};

class Node : public std::enable_shared_from_this<Node> {
public:
    Node();
    virtual ~Node();
    Node(const Node&) = delete;
    Node& operator=(const Node&) = delete;

    // Siblings draw by order, equal orders by time of adding.
    // A child that hangs elsewhere moves here, its actions going on.
    void addChild(NodeRef child, int order);
    void addChild(NodeRef child);
    // With cleanup the node's and its children's actions end without their callbacks; without, they pause until it
    // hangs in a tree again. Whoever holds a reference keeps the node.
    void removeFromParent(bool cleanup = true);
    void removeAllChildren();
    Node* getParent() const { return _parent; }
    const std::vector<NodeRef>& getChildren() const { return _children; }
    bool isRunning() const { return _stage != nullptr; }  // hangs in the scene or among the screens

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
    void setFlipX(bool flip) { _flipX = flip; }  // the picture's, not the children's
    void setFlipY(bool flip) { _flipY = flip; }
    bool isFlipX() const { return _flipX; }

    void setOrder(int order);
    int getOrder() const { return _order; }
    virtual void setVisible(bool visible) { _visible = visible; }
    bool isVisible() const { return _visible; }
    void setOpacity(float opacity);  // 0 to 255
    float getOpacity() const { return _opacity; }
    void setCascadeOpacity(bool cascade) { _cascadeOpacity = cascade; }
    void setColor(Color color) { _color = {color.r, color.g, color.b, 255}; }  // how solid is setOpacity's business
    Color getColor() const { return _color; }
    void setEffect(Shader effect = Shader::TYPE_NONE) { _effect = effect; }
    Shader getEffect() const { return _effect; }
    void setTag(int tag) { _tag = tag; }
    int getTag() const { return _tag; }
    void setCameraMask(CameraMask mask);
    CameraMask effectiveCameraMask() const;

    // Each begins with the next frame, where the node stands then. An action that runs already starts again.
    void runAction(ActionRef action);
    void stopAction(const Action* action);
    void stopAllActions();
    bool hasActions() const;
    // Runs every frame while the node hangs in the scene.
    void setUpdate(std::function<void(float)> update);

    const Affine& localTransform() const { return _moved ? updateTransform() : _local; }
    Affine worldTransform() const;
    Vec2 toWorld(Vec2 local) const { return worldTransform().apply(local); }
    Vec2 toLocal(Vec2 world) const { return worldTransform().inverse().apply(world); }
    Rect getBoundingBox() const;  // in the parent's space

    void visit(const DrawContext& context);  // draws the node and its children

protected:
    friend class Stage;
    friend class Action;
    friend class NodePool;
    virtual void draw(const DrawContext&) {}                 // the context's world is the node's own space
    virtual void visitChildren(const DrawContext& context);  // in order; a clip or a list overrides it
    // Where in the parent positions are measured from; part of the local transform.
    virtual Vec2 positionOrigin() const { return {0, 0}; }
    virtual void onEnter() {}
    virtual void onExit() {}
    virtual void onCleanup() {}  // removed for good: whatever plays ends silently
    virtual void tick(float) {}  // every frame while setTicking(true) holds
    void setTicking(bool ticking);
    void transformChanged() { _moved = _turned = true; }
    void detachChild(Node& child);
    // Colour, opacity and look, ready to draw with.
    Brush brush(const DrawContext& context, Blend blend = Blend::NORMAL) const;
    bool inSight(const DrawContext& context, Rect local) const;

private:
    struct Running {
        ActionRef action;  // none once it has ended
        unsigned since;
        bool started;
    };
    const Affine& updateTransform() const;
    void visitFrom(const DrawContext& parent, DrawContext& here);
    void place(NodeRef child);
    void setStage(Stage* stage);
    void cleanup();
    void stepAll(float seconds);
    void stepActions(float seconds);
    bool busy() const { return _ticking || _update || !_actions.empty(); }
    void busyChanged();

    // What drawing reads comes last, close together and next to what the kinds of node add.
    std::vector<Running> _actions;
    const Action* _stepping = nullptr;  // none once it was stopped
    std::function<void(float)> _update;
    Stage* _stage = nullptr;
    int _activeAt = -1;                    // place in the stage's list
    unsigned _arrival = 0, _arrivals = 0;  // among the siblings; of the children
    bool _ticking = false, _inStep = false, _updateSet = false, _pooled = false;

protected:
    Node* _parent = nullptr;
    int _order = 0, _tag = -1;
    float _rotation = 0;
    Vec2 _scale{1, 1}, _position{0, 0}, _anchor{0, 0};

private:
    mutable bool _moved = true, _turned = true;  // turned: or scaled
    CameraMask _cameraMask = CameraMask::INHERIT;

protected:
    bool _visible = true, _cascadeOpacity = false, _flipX = false, _flipY = false;
    Shader _effect = Shader::TYPE_NONE;
    Color _color;
    float _opacity = 255;
    Size _size;
    std::vector<NodeRef> _children;  // in the order of drawing

private:
    mutable Affine _local;
};

}  // namespace nx
