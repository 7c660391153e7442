/*
 * Keeps a pooled node from construction until destroy frees it. Position, offset and height are
 * stored apart, and each setter calls place to write their sum to the node.
 */
#include "core/renderobject/BaseRo.h"

#include <utility>

#include "platform/Engine.h"
#include "platform/scene/NodePool.h"
#include "platform/scene/Shapes.h"

namespace corvanth {

BaseRo::BaseRo(nx::NodeRef node) : _ccnode(std::move(node)) {}
BaseRo::BaseRo() : BaseRo(nx::Engine::get().nodes().allocNode()) {}

void BaseRo::destroy() {
    // Expires the tokens from alive() before the node goes back, so no late callback touches it in
    // its next use.
    _alive.reset();
    // The member is emptied first, so a second destroy, such as the destructor's, frees nothing
    // twice.
    if (auto node = std::exchange(_ccnode, nullptr)) nx::Engine::get().nodes().free(node);
}

std::weak_ptr<void> BaseRo::alive() {
    if (!_alive) _alive = std::make_shared<char>();
    return _alive;
}

void BaseRo::place() {
    // With y = 100, an offset of 5 and a height of 20 the node stands at 125.
    if (_ccnode) _ccnode->setPosition(_position.x + _offset.x, _position.y + _offset.y + _height);
}

void BaseRo::setPosition(float x, float y) {
    _position = {x, y};
    place();
}

void BaseRo::setOffset(float x, float y) {
    _offset = {x, y};
    place();
}

void BaseRo::setHeight(float height) {
    _height = height;
    place();
}

void BaseRo::setParent(nx::Node* parent) { setParent(parent, _ccnode->getOrder()); }

void BaseRo::setParent(nx::Node* parent, int zOrder) {
    _ccnode->removeFromParent(false);
    if (parent) parent->addChild(_ccnode, zOrder);
}

void BaseRo::showVolume(float radius) {
    constexpr int ABOVE_ALL = 9999;
    const auto volume = std::make_shared<nx::Shapes>();
    volume->circle({0, 0}, radius, {255, 0, 0, 125});
    _ccnode->addChild(volume, ABOVE_ALL);
}

void BaseRo::setAnimationFlip(bool flip) {
    if (_ccnode) _ccnode->setScale(flip ? -1.f : 1.f, _ccnode->getScaleY());
}

}  // namespace corvanth
