// What scenes draw with: light objects that own one node from the pools and give it back when they end.
#pragma once

#include <any>
#include <functional>
#include <memory>

#include "platform/scene/Node.h"

namespace corvanth {

class BaseRo {
public:
    explicit BaseRo(nx::NodeRef node);
    BaseRo();  // a plain node, to hang others on
    virtual ~BaseRo() { destroy(); }
    BaseRo(const BaseRo&) = delete;
    BaseRo& operator=(const BaseRo&) = delete;

    // The node goes back to its pool; whatever still runs on it ends without its callback.
    virtual void destroy();
    bool isDestroyed() const { return !_ccnode; }

    // The node stands at the position plus the offset plus the lift.
    void setPosition(float x, float y);
    nx::Vec2 getPosition() const { return _position; }
    void setOffset(float x, float y);
    nx::Vec2 getOffset() const { return _offset; }
    void setHeight(float height);
    float getHeight() const { return _height; }

    // Whom it draws, for as long as he lives.
    template <class T>
    void setOwner(T* owner) {
        _owner = owner;
    }
    template <class T>
    T* getOwner() const {  // nothing when it is of another kind
        T* const* owner = std::any_cast<T*>(&_owner);
        return owner ? *owner : nullptr;
    }

    nx::Node* getNode() const { return _ccnode.get(); }
    void setParent(nx::Node* parent);
    void setParent(nx::Node* parent, int zOrder);
    void setZOrder(int zOrder) { _ccnode->setOrder(zOrder); }
    void setVisible(bool visible) { _ccnode->setVisible(visible); }
    bool isVisible() const { return _ccnode->isVisible(); }
    void setOpacity(float opacity) { _ccnode->setOpacity(opacity); }
    void setScale(float scale) { _ccnode->setScale(scale); }
    void setRotation(float degrees) { _ccnode->setRotation(degrees); }
    void setAnchorPoint(float x, float y) { _ccnode->setAnchorPoint({x, y}); }
    void setEffect(nx::Shader effect = nx::Shader::TYPE_NONE) { _ccnode->setEffect(effect); }
    void setFlipX(bool flip) { _ccnode->setFlipX(flip); }
    virtual void setAnimationFlip(bool flip);  // by scale: whatever hangs on the node is mirrored too
    void runAction(nx::ActionRef action) { _ccnode->runAction(std::move(action)); }
    void stopAllAction() { _ccnode->stopAllActions(); }
    void showVolume(float radius);  // for developers

protected:
    // Expires when the object ends: late callbacks ask it, as the node may serve another object by then.
    std::weak_ptr<void> alive();

    nx::NodeRef _ccnode;

private:
    void place();

    nx::Vec2 _position{0, 0}, _offset{0, 0};
    float _height = 0;
    std::any _owner;
    std::shared_ptr<void> _alive;
};

}  // namespace corvanth
