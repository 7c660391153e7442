// Delayed and repeating calls, for as long as the game runs.
#pragma once

#include <vector>

#include "core/base/TimerCall.h"

namespace nx {
class Scheduler;
}

namespace corvanth {

class Timer {
public:
    explicit Timer(nx::Scheduler& scheduler) : _scheduler(scheduler) {}
    ~Timer();
    Timer(const Timer&) = delete;
    Timer& operator=(const Timer&) = delete;

    // Once; never in the frame that asks, however short the delay. The id stops it.
    unsigned delayCallback(float delay, TimerCall call);
    void stopDelayCallback(unsigned id) { killTimer(id); }

    // Again and again, with the seconds since the last time; every frame for an interval of 0.
    unsigned setTimer(float interval, TimerCall call);
    void killTimer(unsigned id);  // one that is gone is ignored

private:
    nx::Scheduler& _scheduler;
    std::vector<unsigned> _running;
};

}  // namespace corvanth
