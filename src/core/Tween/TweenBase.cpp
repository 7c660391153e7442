/*
 * Moves a factor between 0 and 1 and hands its eased value to the subclass through onUpdate. play
 * sets speed and direction, createTween enrols the object with the TweenManager, and doUpdate then
 * advances it, turns it at the ends and samples it.
 */
#include "core/Tween/TweenBase.h"

#include <algorithm>
#include <cmath>

#include "core/GameMode.h"
#include "core/Tween/TweenManager.h"
#include "core/base/ServerClock.h"

namespace corvanth {

void TweenBase::play(bool forward) {
    constexpr double AT_ONCE = 1000;
    // The change of the factor per second: a duration of 0.5 gives 2.
    const double amount = _duration > 0 ? 1 / static_cast<double>(_duration) : AT_ONCE;
    _amountPerDelta = forward ? amount : -amount;
    _enable = true;
    _started = false;
}

void TweenBase::rePlayForward() {
    _factor = 0;
    playForward();
}

void TweenBase::rePlayReverse() {
    _factor = 1;
    playReverse();
}

void TweenBase::resetToBeginning() {
    _started = false;
    _factor = _factor > 0 ? 1 : 0;
    sample();
}

// shared_from_this needs a std::shared_ptr that already owns the tween, so this cannot be called
// from a constructor.
void TweenBase::createTween() { Game->TweenManager.playTween(shared_from_this()); }
void TweenBase::dispose() { Game->TweenManager.removeTween(*this); }

void TweenBase::setTweenFactor(double factor) { _factor = std::clamp(factor, 0., 1.); }

TWEEN_DIRECTION TweenBase::getDirection() const {
    return _amountPerDelta < 0 ? TWEEN_DIRECTION::Reverse : TWEEN_DIRECTION::Forward;
}

// An empty callback is not connected, so setFinish({}) merely clears the list.
nx::Connection TweenBase::add(nx::Signal<>& list, Callback callback) {
    return callback ? list.connect(std::move(callback)) : nx::Connection();
}

void TweenBase::setFinish(Callback callback) {
    removeAllFinish();
    addFinish(std::move(callback));
}

void TweenBase::setUpdate(Callback callback) {
    removeAllUpdate();
    addUpdate(std::move(callback));
}

void TweenBase::doUpdate(double seconds) {
    if (!_enable) return;
    const auto now = static_cast<double>(Game->ServerClock.now());
    if (!_started) {
        seconds = 0;
        _started = true;
        _startTime = now + _delay;
    }
    if (now < _startTime) return;
    _factor += _amountPerDelta * seconds;
    turnAtEnds();
    if (_tweenStyle != TWEEN_STYLE::Once || (_duration > 0 && _factor >= 0 && _factor <= 1)) return sample();
    setTweenFactor(_factor);
    sample();
    // Cleared before the callbacks, so that one of them can play the tween again.
    _enable = false;
    _onFinish();
}

void TweenBase::turnAtEnds() {
    if (_tweenStyle == TWEEN_STYLE::Loop && _factor > 1) _factor -= std::floor(_factor);
    if (_tweenStyle != TWEEN_STYLE::PingPong || (_factor >= 0 && _factor <= 1)) return;
    // Past the end the surplus is mirrored: 1.2 becomes 0.8, and the direction turns.
    _factor = _factor > 1 ? 1 - (_factor - std::floor(_factor)) : std::floor(-_factor);
    _amountPerDelta = -_amountPerDelta;
}

void TweenBase::sample() {
    onUpdate(TweenEasing::ease(_tweenMethod, std::clamp(_factor, 0., 1.)));
    _onUpdate();
}

}  // namespace corvanth
