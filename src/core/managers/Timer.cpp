/*
 * Wraps the engine's Scheduler and notes the ids still due, so that the destructor can stop calls
 * that would use a dead Timer.
 */
#include "core/managers/Timer.h"

#include "platform/scene/Scheduler.h"

namespace corvanth {

Timer::~Timer() {
    for (unsigned id : _running) _scheduler.unschedule(id);
}

unsigned Timer::delayCallback(float delay, TimerCall call) {
    // The lambda is made before scheduleOnce returns the id, so both share a cell that is filled
    // afterwards.
    auto id = std::make_shared<unsigned>();
    *id = _scheduler.scheduleOnce(delay, [this, id, delay, call = std::move(call)] {
        std::erase(_running, *id);
        call(delay);
    });
    _running.push_back(*id);
    return *id;
}

unsigned Timer::setTimer(float interval, TimerCall call) {
    _running.push_back(_scheduler.schedule(interval, call));
    return _running.back();
}

void Timer::killTimer(unsigned id) {
    if (std::erase(_running, id)) _scheduler.unschedule(id);
}

}  // namespace corvanth
