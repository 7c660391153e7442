// The frame timers: calls on the next frame, spread over frames, on each frame, and every so many seconds. Time is the
// sum of the frames' lengths. A call that fails is reported, and the others still run.
#pragma once

#include <limits>
#include <memory>
#include <utility>
#include <vector>

#include "core/base/TimerCall.h"

namespace corvanth {

class TimerManager {
public:
    using Id = unsigned;  // never given twice; one that is gone, or of another kind, is ignored

    TimerManager() = default;
    ~TimerManager();
    TimerManager(const TimerManager&) = delete;
    TimerManager& operator=(const TimerManager&) = delete;

    void delayToNextFrame(TimerCall call);  // skips one whole frame
    // So many calls a frame, beginning with the next. Calls that already wait share their frames with these.
    void splitToFrames(std::vector<TimerCall> calls, std::size_t countPerFrame);

    Id addEachFrame(TimerCall call);
    void removeEachFrame(Id id);

    static constexpr int ENDLESS = std::numeric_limits<int>::max();  // a count of 0 or less fires once
    // Runs at most once a frame; after a long frame the rest follows on the next ones.
    Id addTimer(TimerCall call, float interval, int count = ENDLESS);
    Id delayToTime(TimerCall call, float delay) { return addTimer(std::move(call), delay, 1); }
    Id delayToTimeRepeat(TimerCall call, float interval) { return addTimer(std::move(call), interval); }
    void removeTimer(Id id);
    Id addLoopTimer(TimerCall call, float interval);
    void removeLoopTimer(Id id);

    double getCurrentTime() const { return _now; }
    unsigned getCurrentFrame() const { return _frame; }
    float getDeltaTime() const { return _delta; }

    void update(float seconds);  // one frame

private:
    struct Entry {
        Id id;
        TimerCall call;
        double interval;
        int left;
        double waited = 0;
        bool removed = false;
    };
    using Entries = std::vector<std::shared_ptr<Entry>>;

    Id add(Entries& to, TimerCall call, float interval, int count);
    void remove(Entries& from, Id id);
    void runEach(Entries& entries, bool timed);

    double _now = 0;
    float _delta = 0;
    unsigned _frame = 0;
    Id _lastId = 0;
    std::vector<TimerCall> _nextFrame[2];  // by the parity of the frame counter
    std::vector<std::vector<TimerCall>> _split;
    Entries _eachFrame, _timers, _loopTimers;
};

}  // namespace corvanth
