// Actions change a node over time. Each starts from where its target stands when it begins, and passes the time it did
// not need on to the next, so that long sequences keep their length. Usage:
//     node.runAction(Sequence(ScaleTo(0.1f, 1.2f), ScaleTo(0.1f, 1), CallFunc([this] { close(); })));
#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "platform/Types.h"

namespace nx {

class Node;

class Action {
public:
    static constexpr float RUNNING = -1;

    virtual ~Action() = default;
    virtual void start(Node& target) = 0;
    // Returns the time left over once finished, or RUNNING.
    virtual float step(Node& target, float seconds) = 0;
    virtual float duration() const { return 0; }  // seconds; infinite for what never ends

protected:
    // A callback has stopped the action that is running now: nothing of it may go on.
    static bool stopped(const Node& target);
};
using ActionRef = std::shared_ptr<Action>;

ActionRef MoveTo(float duration, Vec2 position);
ActionRef MoveBy(float duration, Vec2 distance);
ActionRef JumpTo(float duration, Vec2 position, float height, int jumps = 1);
ActionRef JumpBy(float duration, Vec2 distance, float height, int jumps = 1);
ActionRef ScaleTo(float duration, float scale);
ActionRef ScaleTo(float duration, float x, float y);
ActionRef RotateTo(float duration, float degrees);  // 360 is a full turn
ActionRef RotateBy(float duration, float degrees);
ActionRef FadeTo(float duration, float opacity);  // 0 to 255; widgets offer their own in 0 to 1
ActionRef FadeIn(float duration);
ActionRef FadeOut(float duration);
ActionRef DelayTime(float duration);
ActionRef CallFunc(std::function<void()> call);
ActionRef SequenceOf(std::vector<ActionRef> steps);
ActionRef SpawnOf(std::vector<ActionRef> together);
ActionRef Repeat(ActionRef action, int times);
ActionRef RepeatForever(ActionRef action);

// These shape the time of any action that ends, sequences included.
ActionRef EaseIn(ActionRef action, float rate);
ActionRef EaseSineIn(ActionRef action);
ActionRef EaseExponentialIn(ActionRef action);
ActionRef EaseExponentialOut(ActionRef action);

template <class... A>
ActionRef Sequence(A... steps) {
    return SequenceOf({std::move(steps)...});
}
template <class... A>
ActionRef Spawn(A... together) {
    return SpawnOf({std::move(together)...});
}

}  // namespace nx
