// Effects on widgets, and widgets that fade.
#pragma once

#include <memory>
#include <vector>

#include "core/utils/WidgetEffects.h"

namespace nx {
class Action;
class Node;
}  // namespace nx

namespace corvanth {

class UIEffect : public WidgetEffects {
public:
    void runFlash(nx::Node* node, float period = 1) const;  // for ever
    // A new fade ends the one before it.
    void runFadeInAction(nx::Node* node, float duration = 0.5f);
    void runFadeOutAction(nx::Node* node, float duration = 2);  // from full sight; then hides it

private:
    void fade(nx::Node& node, std::shared_ptr<nx::Action> action);

    struct Fade {
        std::weak_ptr<nx::Node> node;
        std::weak_ptr<nx::Action> action;
    };
    std::vector<Fade> _fades;
};

}  // namespace corvanth
