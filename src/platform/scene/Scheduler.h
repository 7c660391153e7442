// Calls that come back frame after frame, or every so many seconds.
#pragma once

#include <functional>

namespace nx {

class Scheduler {
public:
    using Id = unsigned;
    using Callback = std::function<void(float)>;  // gets the time since its last run
    virtual ~Scheduler() = default;
    virtual Id schedule(float interval, Callback callback) = 0;  // 0: every frame
    // Once, on a later frame than the one that asks, however short the delay.
    virtual Id scheduleOnce(float delay, std::function<void()> callback) = 0;
    virtual void unschedule(Id id) = 0;                          // unknown ids are ignored, also from inside a callback
    virtual void step(float seconds) = 0;
};

}  // namespace nx
