/*
 * Changes nodes over time through small action objects that can be nested. An action is started
 * and then stepped with the seconds that have passed; it answers RUNNING, or how many of those
 * seconds it did not need. Containers hand that rest to whatever comes next, so a chain of actions
 * loses no time at frame borders. Progress is kept in the action objects themselves, so one object
 * can serve only one run at a time. The functions at the end build the objects and are the way in
 * from outside.
 */
#include "platform/scene/Actions.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <numbers>
#include <stdexcept>

#include "platform/ProtectedCall.h"
#include "platform/scene/Node.h"

namespace nx {

// Sequenced, Together and Repeated ask this after each step of a child, because a call made in it
// may have stopped the target. They then answer RUNNING without touching another child.
bool Action::stopped(const Node& target) { return !target._stepping; }

namespace {

// Something that changes evenly from its start to its end, which it reaches exactly.
class Interval : public Action {
public:
    // A negative duration counts as zero. Such an interval goes straight to its end in the first
    // step, so the division by the duration is never reached with zero.
    explicit Interval(float duration) : _duration(std::max(duration, 0.f)) {}
    float duration() const override { return _duration; }
    void start(Node& target) override {
        _elapsed = 0;
        begin(target);
    }
    float step(Node& target, float seconds) override {
        _elapsed += seconds;
        if (_elapsed < _duration) {
            apply(target, _elapsed / _duration);
            return RUNNING;
        }
        apply(target, 1);
        // The rest for whoever comes next: with a duration of 1, 0.9 elapsed and a step of 0.25,
        // the end is applied and 0.15 is left over.
        return _elapsed - _duration;
    }

protected:
    virtual void begin(Node&) {}
    virtual void apply(Node&, float) {}

private:
    float _duration, _elapsed = 0;
};

template <class Value>
Value between(const Value& from, const Value& to, float t) {
    // The end is returned as it is, since computing it from the difference could miss it by a
    // rounding error.
    return t >= 1 ? to : from + (to - from) * t;
}

// A change by a distance adds to whatever else moves the target meanwhile.
template <class Value, Value (*GET)(const Node&), void (*SET)(Node&, const Value&)>
class By : public Interval {
public:
    By(float duration, Value distance) : Interval(duration), _distance(distance) {}

protected:
    void begin(Node& target) override { _origin = _last = GET(target); }
    void apply(Node& target, float t) override {
        // Takes in what others have moved since the last step. Going from 0 by 100, it sets 25 at
        // a quarter; if something pushes the target to 35, the origin becomes 10 and half way
        // gives 60.
        _origin += GET(target) - _last;
        SET(target, _origin + _distance * t + offset(t));
        // Read back and not remembered from above, so that a node which keeps a slightly different
        // value does not look as if somebody else had moved it.
        _last = GET(target);
    }
    // Added on top of the even movement without entering the origin. It has to be zero at the end,
    // or the distance would not come out right.
    virtual Value offset(float) const { return Value{}; }

private:
    Value _distance, _origin{}, _last{};
};

template <class Value, Value (*GET)(const Node&), void (*SET)(Node&, const Value&)>
class To : public Interval {
public:
    To(float duration, Value end) : Interval(duration), _end(end) {}

protected:
    // Read at the start and not when the action is made, so the way begins wherever earlier
    // actions have left the target. Unlike `By`, it overrides what others do to the same value
    // meanwhile.
    void begin(Node& target) override { _from = GET(target); }
    void apply(Node& target, float t) override { SET(target, between(_from, _end, t)); }
    Value _from{}, _end;
};

// Plain functions of one shape, because `By` and `To` take their getter and setter as template
// arguments.
Vec2 position(const Node& node) { return node.getPosition(); }
void setPosition(Node& node, const Vec2& position) { node.setPosition(position); }
Vec2 scale(const Node& node) { return {node.getScaleX(), node.getScaleY()}; }
void setScale(Node& node, const Vec2& scale) { node.setScale(scale.x, scale.y); }
float rotation(const Node& node) { return node.getRotation(); }
void setRotation(Node& node, const float& degrees) { node.setRotation(degrees); }
float opacity(const Node& node) { return node.getOpacity(); }
void setOpacity(Node& node, const float& opacity) { node.setOpacity(opacity); }

// A parabola for each jump, 0 at both ends and `height` in the middle. With height 50 and 2 jumps,
// t = 0.125 is a quarter of the first jump and gives 50 * 4 * 0.25 * 0.75 = 37.5. No jumps at all
// give a flat way.
float arc(float t, float height, int jumps) {
    const float part = std::fmod(t * jumps, 1.f);
    return t >= 1 ? 0 : height * 4 * part * (1 - part);
}

class JumpsTo : public To<Vec2, position, setPosition> {
public:
    JumpsTo(float duration, Vec2 end, float height, int jumps) : To(duration, end), _height(height), _jumps(jumps) {}

protected:
    void apply(Node& target, float t) override {
        target.setPosition(between(_from, _end, t) + Vec2{0, arc(t, _height, _jumps)});
    }
    float _height;
    int _jumps;
};

class JumpsBy : public By<Vec2, position, setPosition> {
public:
    JumpsBy(float duration, Vec2 distance, float height, int jumps)
        : By(duration, distance), _height(height), _jumps(jumps) {}

protected:
    Vec2 offset(float t) const override { return {0, arc(t, _height, _jumps)}; }
    float _height;
    int _jumps;
};

// A target at 370 degrees starts from 10 and turns 350 to reach 360. The sign stays, so -370
// starts from -10.
class TurnsTo : public To<float, rotation, setRotation> {
public:
    using To::To;

protected:
    // Whole turns made before do not count, so a turn to 360 goes round each time.
    void begin(Node& target) override { _from = std::fmod(target.getRotation(), 360.f); }
};

class Calls : public Action {
public:
    explicit Calls(std::function<void()> call) : _call(std::move(call)) {}
    void start(Node&) override {}
    float step(Node&, float seconds) override {
        if (_call) protectedCall(_call);
        // A call takes no time, so all the seconds go on to the next action in the same frame.
        return seconds;
    }

private:
    std::function<void()> _call;
};

// Starts each step only when its turn comes, so that it sees the target as the one before left it.
// With two steps of 0.1 and a frame of 0.25, the first leaves 0.15, the second 0.05, and that is
// handed on. An empty sequence returns all it was given.
class Sequenced : public Action {
public:
    explicit Sequenced(std::vector<ActionRef> steps) : _steps(std::move(steps)) {}
    float duration() const override {
        float sum = 0;
        for (const ActionRef& step : _steps) sum += step->duration();
        return sum;
    }
    void start(Node&) override {
        _at = 0;
        _started = false;
    }
    float step(Node& target, float seconds) override {
        while (_at < _steps.size()) {
            if (!_started) _steps[_at]->start(target);
            _started = true;
            const float left = _steps[_at]->step(target, seconds);
            if (left < 0 || stopped(target)) return RUNNING;
            seconds = left;
            ++_at;
            _started = false;
        }
        return seconds;
    }

private:
    std::vector<ActionRef> _steps;
    std::size_t _at = 0;
    bool _started = false;
};

// Gives each part the same seconds and is done when the slowest is.
class Together : public Action {
public:
    explicit Together(std::vector<ActionRef> parts) : _parts(std::move(parts)), _ended(_parts.size()) {}
    float duration() const override {
        float longest = 0;
        for (const ActionRef& part : _parts) longest = std::max(longest, part->duration());
        return longest;
    }
    void start(Node& target) override {
        for (const ActionRef& part : _parts) part->start(target);
        _ended.assign(_parts.size(), false);
    }
    float step(Node& target, float seconds) override {
        float least = seconds;
        for (std::size_t i = 0; i < _parts.size(); ++i) {
            // An ended part must not be stepped again, or a call in it would be made once more
            // each frame.
            if (_ended[i]) continue;
            const float left = _parts[i]->step(target, seconds);
            if (stopped(target)) return RUNNING;
            _ended[i] = left >= 0;
            // While one part runs, its negative answer is the least. Once all have ended, the
            // least is what the longest left: parts of 0.1 and 0.2 in a frame of 0.25 leave 0.15
            // and 0.05, so 0.05 is returned.
            least = std::min(least, left);
        }
        return least;
    }

private:
    std::vector<ActionRef> _parts;
    std::vector<bool> _ended;
};

class Repeated : public Action {
public:
    static constexpr int FOREVER = -1;
    Repeated(ActionRef action, int times) : _action(std::move(action)), _times(times) {}
    float duration() const override {
        // Infinity passes through the sums and maxima of the containers around it, which lets
        // Eased recognise an endless action however deep it sits.
        return _times == FOREVER ? std::numeric_limits<float>::infinity() : _action->duration() * _times;
    }
    void start(Node&) override {
        _done = 0;
        _started = false;
    }
    float step(Node& target, float seconds) override {
        // One frame may hold several rounds: an action of 0.1 in a frame of 0.25 runs twice and is
        // 0.05 into its third. A counted repeat of something that takes no time makes all its
        // rounds in one step.
        while (_times == FOREVER || _done < _times) {
            const bool whole = !_started;
            if (whole) _action->start(target);
            _started = true;
            const float left = _action->step(target, seconds);
            if (left < 0 || stopped(target)) return RUNNING;
            _started = false;
            if (_times != FOREVER) ++_done;
            // A round that takes no time runs once a frame, or an endless one would never let go.
            else if (whole && left >= seconds)
                return RUNNING;
            seconds = left;
        }
        return seconds;
    }

private:
    ActionRef _action;
    int _times, _done = 0;
    bool _started = false;
};

// Lets time pass unevenly for the action inside, and the right time in all.
class Eased : public Action {
public:
    using Curve = std::function<float(float)>;
    Eased(ActionRef action, Curve curve) : _action(std::move(action)), _curve(std::move(curve)) {
        // The curve works on the share of the whole duration that has passed, and an endless
        // action has no such share.
        if (!std::isfinite(_action->duration())) throw std::logic_error("what never ends cannot be eased");
    }
    float duration() const override { return _action->duration(); }
    void start(Node& target) override {
        _elapsed = _given = 0;
        _action->start(target);
    }
    float step(Node& target, float seconds) override {
        const float whole = duration();
        _elapsed += seconds;
        // With a duration of zero this holds at once, so the division below is not reached.
        if (_elapsed >= whole) {
            _action->step(target, whole + 1);  // more than it can still need, so that rounding leaves nothing undone
            return _elapsed - whole;
        }
        // The curve says how much time the inner action should have had by now. For a 1 s action
        // squared by `EaseIn`, 0.5 s makes 0.25 due and 0.75 s makes 0.5625, so that step passes
        // on 0.3125.
        const float due = _curve(_elapsed / whole) * whole;
        // Time can be given but not taken back: where a curve falls behind what was given, the
        // inner action gets 0 and `_given` stays.
        if (_action->step(target, std::max(due - _given, 0.f)) >= 0) _given = whole;
        _given = std::max(due, _given);
        // Still running even if the inner action has ended early, so the eased action lasts
        // exactly as long as the plain one.
        return RUNNING;
    }

private:
    ActionRef _action;
    Curve _curve;
    float _elapsed = 0, _given = 0;
};

template <class A, class... Args>
ActionRef make(Args&&... args) {
    return std::make_shared<A>(std::forward<Args>(args)...);
}

// Refuses an empty reference when the container is built, since the containers use their children
// without asking.
void requireActions(const std::vector<ActionRef>& actions) {
    if (std::find(actions.begin(), actions.end(), nullptr) != actions.end()) throw std::invalid_argument("no action");
}

}  // namespace

ActionRef MoveTo(float duration, Vec2 end) { return make<To<Vec2, position, setPosition>>(duration, end); }
ActionRef MoveBy(float duration, Vec2 distance) { return make<By<Vec2, position, setPosition>>(duration, distance); }
ActionRef JumpTo(float duration, Vec2 end, float height, int jumps) {
    return make<JumpsTo>(duration, end, height, jumps);
}
ActionRef JumpBy(float duration, Vec2 distance, float height, int jumps) {
    return make<JumpsBy>(duration, distance, height, jumps);
}
ActionRef ScaleTo(float duration, float both) { return ScaleTo(duration, both, both); }
ActionRef ScaleTo(float duration, float x, float y) { return make<To<Vec2, scale, setScale>>(duration, Vec2{x, y}); }
ActionRef RotateTo(float duration, float degrees) { return make<TurnsTo>(duration, degrees); }
ActionRef RotateBy(float duration, float degrees) { return make<By<float, rotation, setRotation>>(duration, degrees); }
ActionRef FadeTo(float duration, float end) { return make<To<float, opacity, setOpacity>>(duration, end); }
// Starts from the opacity the target has at that time, not from 0, so a target already at 255
// shows no change.
ActionRef FadeIn(float duration) { return FadeTo(duration, 255); }
ActionRef FadeOut(float duration) { return FadeTo(duration, 0); }
// A bare interval: its hooks do nothing, and only the time passes.
ActionRef DelayTime(float duration) { return make<Interval>(duration); }
ActionRef CallFunc(std::function<void()> call) { return make<Calls>(std::move(call)); }

ActionRef SequenceOf(std::vector<ActionRef> steps) {
    requireActions(steps);
    return make<Sequenced>(std::move(steps));
}
ActionRef SpawnOf(std::vector<ActionRef> together) {
    requireActions(together);
    return make<Together>(std::move(together));
}
ActionRef Repeat(ActionRef action, int times) {
    requireActions({action});
    // Negative counts become 0, which also keeps a -1 from the caller from being taken for
    // FOREVER.
    return make<Repeated>(std::move(action), std::max(times, 0));
}
ActionRef RepeatForever(ActionRef action) {
    requireActions({action});
    return make<Repeated>(std::move(action), Repeated::FOREVER);
}

ActionRef EaseIn(ActionRef action, float rate) {
    // A rate of 2 turns half the time into a quarter of the way; a rate of 1 changes nothing.
    return make<Eased>(std::move(action), [rate](float t) { return std::pow(t, rate); });
}
ActionRef EaseSineIn(ActionRef action) {
    return make<Eased>(std::move(action), [](float t) { return 1 - std::cos(t * std::numbers::pi_v<float> / 2); });
}
ActionRef EaseExponentialIn(ActionRef action) {
    // The power alone would give about 0.001 at 0, so the start is set to 0 by hand.
    return make<Eased>(std::move(action), [](float t) { return t <= 0 ? 0.f : std::pow(2.f, 10 * (t - 1)); });
}
ActionRef EaseExponentialOut(ActionRef action) {
    // Comes only to about 0.999 near the end; the last step of Eased, which does not ask the
    // curve, covers the rest.
    return make<Eased>(std::move(action), [](float t) { return 1 - std::pow(2.f, -10 * t); });
}

}  // namespace nx
