/*
 * Runs waiting calls from update(), once a frame: first those for the next frame, then one split
 * batch, the each-frame calls and, if time has passed, both kinds of timers. A removal only sets a
 * flag, and runEach sweeps flagged entries out after its pass, so calls may add and remove entries
 * while a list is walked.
 */
#include "core/managers/TimerManager.h"

#include <algorithm>
#include <iterator>
#include <stdexcept>

#include "platform/ProtectedCall.h"

namespace corvanth {

TimerManager::~TimerManager() {
    // Each list is emptied before its entries die, so an object owned by a call can still remove
    // its timers from here as it goes.
    for (Entries* entries : {&_eachFrame, &_timers, &_loopTimers}) {
        const Entries over = std::exchange(*entries, {});
    }
}

// Asked in frame 4, a call goes to slot 0. Frame 5 runs slot 1, and frame 6 runs slot 0.
void TimerManager::delayToNextFrame(TimerCall call) { _nextFrame[_frame % 2].push_back(std::move(call)); }

void TimerManager::splitToFrames(std::vector<TimerCall> calls, std::size_t countPerFrame) {
    if (countPerFrame == 0) throw std::invalid_argument("splitToFrames: no calls per frame");
    for (std::size_t i = 0; i < calls.size(); ++i) {
        // With 2 a frame, calls 0 to 4 go to batches 0, 0, 1, 1, 2. The batch number rises by at
        // most one, so adding one batch is enough.
        const std::size_t batch = i / countPerFrame;
        if (batch == _split.size()) _split.emplace_back();
        _split[batch].push_back(std::move(calls[i]));
    }
}

TimerManager::Id TimerManager::addEachFrame(TimerCall call) { return add(_eachFrame, std::move(call), 0, ENDLESS); }
void TimerManager::removeEachFrame(Id id) { remove(_eachFrame, id); }

TimerManager::Id TimerManager::addTimer(TimerCall call, float interval, int count) {
    return add(_timers, std::move(call), interval, count);
}
void TimerManager::removeTimer(Id id) { remove(_timers, id); }

TimerManager::Id TimerManager::addLoopTimer(TimerCall call, float interval) {
    return add(_loopTimers, std::move(call), interval, ENDLESS);
}
void TimerManager::removeLoopTimer(Id id) { remove(_loopTimers, id); }

TimerManager::Id TimerManager::add(Entries& to, TimerCall call, float interval, int count) {
    // Ids rise, so each list stays sorted by id, which the binary search in remove() needs.
    to.push_back(std::make_shared<Entry>(Entry{++_lastId, std::move(call), interval, count}));
    return _lastId;
}

void TimerManager::remove(Entries& from, Id id) {
    auto found = std::ranges::lower_bound(from, id, {}, [](const auto& entry) { return entry->id; });
    if (found != from.end() && (*found)->id == id) (*found)->removed = true;
}

void TimerManager::update(float seconds) {
    _now += seconds;
    _delta = seconds;
    ++_frame;

    for (const TimerCall& call : std::exchange(_nextFrame[_frame % 2], {})) nx::protectedCall(call, seconds);
    if (!_split.empty()) {
        // Taken off before it runs: a call may split more work, which then starts with the next
        // frame.
        const std::vector<TimerCall> batch = std::move(_split.front());
        _split.erase(_split.begin());
        for (const TimerCall& call : batch) nx::protectedCall(call, seconds);
    }
    runEach(_eachFrame, false);
    if (seconds <= 0) return;  // time stands still, and so do the timers
    runEach(_timers, true);
    runEach(_loopTimers, true);
}

void TimerManager::runEach(Entries& entries, bool timed) {
    // The count is fixed at the start, so entries added during the pass wait for the next frame.
    for (std::size_t i = 0, count = entries.size(); i < count; ++i) {
        const std::shared_ptr<Entry> entry = entries[i];  // a call may add entries and move the list
        if (entry->removed) continue;
        if (timed) {
            entry->waited += _delta;
            // Only strictly more than the interval fires. With 0.5 and frames of 0.25 the first
            // call comes on the third frame, at 0.75, and 0.25 is carried over.
            if (entry->waited <= entry->interval) continue;
            entry->waited -= entry->interval;
            if (entry->left != ENDLESS && --entry->left <= 0) entry->removed = true;
        }
        nx::protectedCall(entry->call, _delta);
    }
    // Calls may own objects that stop others as they go, so they go last.
    const auto isOver = [](const auto& entry) { return entry->removed; };
    Entries over;
    std::ranges::copy_if(entries, std::back_inserter(over), isOver);
    std::erase_if(entries, isOver);
}

}  // namespace corvanth
