// Moves one property of a widget between two values, forwards and back, from wherever it stands. The kinds are in
// Tweens.h.
#pragma once

#include <cstdint>
#include <functional>
#include <memory>

#include "core/Tween/TweenEasing.h"
#include "platform/widget/Signal.h"

namespace corvanth {

enum class TWEEN_STYLE { Once = 1, Loop, PingPong };
enum class TWEEN_DIRECTION { Forward = 1, Reverse = -1 };

class TweenBase : public std::enable_shared_from_this<TweenBase> {
public:
    using Callback = std::function<void()>;

    virtual ~TweenBase() = default;

    void play(bool forward);  // turns a running one where it stands
    void playForward() { play(true); }
    void playReverse() { play(false); }
    void rePlayForward();  // from the start
    void rePlayReverse();  // from the end
    void pause() { setEnable(false); }
    void resume() { setEnable(true); }
    // Waits its delay again and shows the end value, or the start value if it has not moved yet.
    void resetToBeginning();
    void dispose();  // never runs again

    bool isEnable() const { return _enable; }
    void setEnable(bool enable) { _enable = enable; }
    double getTweenFactor() const { return _factor; }  // 0 at the start value, 1 at the end value
    void setTweenFactor(double factor);
    TWEEN_DIRECTION getDirection() const;
    void setDuration(float seconds) { _duration = seconds; }
    void setDelay(float seconds) { _delay = seconds; }  // ends with a whole second of the server's clock
    void setTweenStyle(TWEEN_STYLE style) { _tweenStyle = style; }
    void setTweenMethod(TWEEN_METHOD method) { _tweenMethod = method; }

    // Called when one that runs once has ended, and after each change. What `add` returns takes a callback away again.
    void setFinish(Callback callback);
    nx::Connection addFinish(Callback callback) { return add(_onFinish, std::move(callback)); }
    void removeAllFinish() { _onFinish.disconnectAll(); }
    void setUpdate(Callback callback);
    nx::Connection addUpdate(Callback callback) { return add(_onUpdate, std::move(callback)); }
    void removeAllUpdate() { _onUpdate.disconnectAll(); }

    void doUpdate(double seconds);  // one frame
    virtual bool hasTarget() const = 0;
    virtual void debugLogInfo() const = 0;

protected:
    void createTween();  // from now on it is stepped whenever it plays
    virtual void onUpdate(double eased) = 0;
    float duration() const { return _duration; }

private:
    static nx::Connection add(nx::Signal<>& list, Callback callback);
    void sample();
    void turnAtEnds();

    double _factor = 0, _amountPerDelta = 0;
    float _duration = 0, _delay = 0;
    bool _enable = false, _started = false;
    double _startTime = 0;
    TWEEN_METHOD _tweenMethod = TWEEN_METHOD::Linear;
    TWEEN_STYLE _tweenStyle = TWEEN_STYLE::Once;
    nx::Signal<> _onFinish, _onUpdate;
};

}  // namespace corvanth
