/*
 * Wraps an endlessly repeated action so that it moves on only when the stage's clock enters a new
 * slot of the given length, and then by all the time gathered meanwhile. Slots are counted on the
 * stage's clock, not from each action's start, so ornaments of equal pace change in the same
 * frames.
 */
#include "platform/scene/Ornament.h"

#include <cmath>
#include <utility>

#include "platform/scene/Stage.h"

namespace nx {
namespace {

class InSteps : public Action {
public:
    InSteps(ActionRef action, float pace) : _action(std::move(action)), _pace(pace) {}
    float duration() const override { return _action->duration(); }
    void start(Node& target) override {
        _waited = 0;
        _action->start(target);
    }
    float step(Node& target, float seconds) override {
        _waited += seconds;
        const double steps = std::floor(Stage::timeOf(target) / _pace);
        // With a pace of 0.08, going from 0.15 to 0.17 seconds takes the slot from 1 to 2, and the
        // inner action steps.
        if (std::exchange(_steps, steps) == steps) return RUNNING;
        return _action->step(target, std::exchange(_waited, 0.f));
    }

private:
    ActionRef _action;
    double _pace;
    float _waited = 0;
    double _steps = 0;
};

}  // namespace

ActionRef Ornament(ActionRef repeated, float pace) {
    return std::make_shared<InSteps>(RepeatForever(std::move(repeated)), pace);
}

}  // namespace nx
