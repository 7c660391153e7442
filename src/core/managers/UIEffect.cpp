/*
 * Runs opacity actions on nodes and ignores a null node. Fades go through fade(), which remembers
 * them weakly so that a new one can stop the last; a flash is not remembered, and no fade ends it.
 */
#include "core/managers/UIEffect.h"

#include <utility>

#include "platform/scene/Actions.h"
#include "platform/scene/Node.h"

namespace corvanth {

void UIEffect::runFlash(nx::Node* node, float period) const {
    if (!node) return;
    node->runAction(nx::RepeatForever(nx::Sequence(nx::FadeOut(period / 2), nx::FadeIn(period / 2))));
}

void UIEffect::runFadeInAction(nx::Node* node, float duration) {
    if (node) fade(*node, nx::FadeIn(duration));
}

void UIEffect::runFadeOutAction(nx::Node* node, float duration) {
    if (!node) return;
    // Nothing here makes the node visible again, so a later fade-in needs a caller who shows it.
    fade(*node, nx::Sequence(nx::FadeOut(duration), nx::CallFunc([node] { node->setVisible(false); })));
    node->setVisible(true);
    node->setOpacity(255);
}

void UIEffect::fade(nx::Node& node, std::shared_ptr<nx::Action> action) {
    std::erase_if(_fades, [&node](const Fade& fade) {
        // Locked before comparing, as a dead node's address may belong to a new one. Entries whose
        // node or action is gone are swept out too.
        const auto faded = fade.node.lock();
        const auto running = fade.action.lock();
        if (running && faded.get() == &node) node.stopAction(running.get());
        return !running || !faded || faded.get() == &node;
    });
    _fades.push_back({node.weak_from_this(), action});
    node.runAction(std::move(action));
}

}  // namespace corvanth
