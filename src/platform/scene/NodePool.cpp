/*
 * Keeps used nodes in one free list for each kind and hands them out again before making new ones.
 * free() strips a node of its parent, actions, children and look and files it by its exact type;
 * alloc() takes the one filed last and sets the colour, opacity and anchor that free() leaves as
 * they were. The _pooled flag holds while a node lies in a free list, so a second return is
 * noticed. While tracing is on, handing out also records the calls that led there, which
 * outputPoolNode() sums up in a report.
 */
#include "platform/scene/NodePool.h"

#include <fstream>
#include <stdexcept>
#include <typeinfo>
#include <utility>

#include "platform/CallNames.h"
#include "platform/Log.h"
#include "platform/scene/FrameAnimationSprite.h"
#include "platform/scene/SceneLabel.h"
#include "platform/scene/Sprite.h"

namespace nx {
namespace {

// The size stays, since setting no picture returns before it touches the size; free() empties it
// afterwards.
void resetSprite(Sprite& sprite) {
    sprite.setPicture(PictureRef());
    sprite.setBlend(Blend::NORMAL);
}

}  // namespace

// The static cast below relies on free() filing a node only under the kind that matches its exact
// type. Scale and visibility are set here as well, because free() skips them for labels.
template <class T>
std::shared_ptr<T> NodePool::alloc(Kind kind) {
    std::shared_ptr<T> node;
    if (_free[kind].empty()) {
        node = std::make_shared<T>();
        ++_made;
    } else {
        node = std::static_pointer_cast<T>(_free[kind].back());
        _free[kind].pop_back();
    }
    node->_pooled = false;
    node->setColor({});
    node->setOpacity(255);
    node->setScale(1);
    node->setAnchorPoint({0.5f, 0.5f});
    node->setVisible(true);
    if (_traces) noteTaker(kind, node);
    return node;
}

// Joins the names of the calls with " < ", leaving out unnamed ones and the pool's own. The map
// goes by address, so a node taken again replaces its earlier entry, and the weak reference does
// not keep it alive.
void NodePool::noteTaker(Kind kind, const std::shared_ptr<Node>& node) {
    std::string by;
    for (void* call : callsToHere()) {
        const std::string name = callName(call);
        if (!name.empty() && !name.starts_with("nx::NodePool::")) by += (by.empty() ? "" : " < ") + name;
    }
    _taken[kind][node.get()] = {node, by.empty() ? "Unknown" : by};
}

// Nodes that lie in a free list count too, as the pool still holds them; only those that have died
// are passed over.
void NodePool::outputPoolNode(const std::string& file) const {
    if (!_traces) return;
    std::ofstream report(file);
    if (!report) return logEvent(LogLevel::LL_ERROR, "can't open file:" + file);
    report << "type, trace, count\n";
    constexpr std::pair<Kind, const char*> KINDS_TOLD[] = {
        {NODE, "node"}, {SPRITE, "sprite"}, {ANIMATION, "animation"}, {LABEL, "labels"}};
    for (const auto& [kind, name] : KINDS_TOLD) {
        std::map<std::string, int> counts;
        for (const auto& [node, taken] : _taken[kind])
            if (!taken.node.expired()) ++counts[taken.by];
        for (const auto& [by, count] : counts) report << name << ", " << by << ", " << count << "\n";
    }
}

std::shared_ptr<Node> NodePool::allocNode() { return alloc<Node>(NODE); }
std::shared_ptr<Sprite> NodePool::allocSprite() { return alloc<Sprite>(SPRITE); }
std::shared_ptr<Sprite9> NodePool::allocSprite9() { return alloc<Sprite9>(SPRITE9); }
std::shared_ptr<FrameAnimationSprite> NodePool::allocAnimation() { return alloc<FrameAnimationSprite>(ANIMATION); }
std::shared_ptr<SceneLabel> NodePool::allocLabel() {
    auto label = alloc<SceneLabel>(LABEL);
    label->resetLook();
    return label;
}

void NodePool::free(const std::shared_ptr<Node>& node) {
    if (!node) return;
    if (node->_pooled) throw std::logic_error("a node was given back twice");
    node->removeFromParent();
    node->stopAllActions();
    node->removeAllChildren();
    node->setUpdate(nullptr);
    node->setEffect();
    node->setTag(-1);
    node->setCameraMask(CameraMask::INHERIT);
    node->setCascadeOpacity(false);

    // typeid gives the type the object really has, so a class derived from Sprite equals none of
    // those below and is not mistaken for a Sprite.
    const Node& kept = *node;
    const std::type_info& type = typeid(kept);
    Kind kind = KINDS;
    if (type == typeid(SceneLabel)) {
        // Labels keep their place: their users set it anew, or count on it.
        static_cast<SceneLabel&>(*node).setText("");
        kind = LABEL;
    } else {
        node->setScale(1);
        node->setRotation(0);
        node->setPosition(0, 0);
        node->setVisible(true);
        node->setOrder(0);
        node->setFlipX(false);
        node->setFlipY(false);
    }
    if (type == typeid(Node)) {
        kind = NODE;
    } else if (type == typeid(Sprite)) {
        resetSprite(static_cast<Sprite&>(*node));
        kind = SPRITE;
    } else if (type == typeid(Sprite9)) {
        static_cast<Sprite9&>(*node).setPicture(PictureRef());
        kind = SPRITE9;
    } else if (type == typeid(FrameAnimationSprite)) {
        auto& sprite = static_cast<FrameAnimationSprite&>(*node);
        sprite.clearAnimations();
        resetSprite(sprite);
        kind = ANIMATION;
    }
    // The node has been stripped by now, but it is not marked as pooled and the pool keeps no
    // reference to it.
    if (kind == KINDS) return;  // of a kind that nobody asks for here
    // Must come after the picture is gone. For a Sprite9 the empty size matters later: it makes
    // the next picture bring its own.
    if (kind != LABEL) node->setContentSize({});
    node->_pooled = true;
    _free[kind].push_back(node);
}

// Nodes still in use stay counted: with 10 made and 4 of them free, 6 remain afterwards.
void NodePool::clear() {
    for (auto& nodes : _free) {
        _made -= nodes.size();
        nodes.clear();
    }
}

std::size_t NodePool::getFreeNum() const {
    std::size_t count = 0;
    for (const auto& nodes : _free) count += nodes.size();
    return count;
}

}  // namespace nx
