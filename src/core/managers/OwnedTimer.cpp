/*
 * Holds at most one running timer: each start stops the previous one first.
 */
#include "core/managers/OwnedTimer.h"

#include <utility>

#include "core/GameMode.h"
#include "core/managers/TimerManager.h"

namespace corvanth {

void OwnedTimer::after(float seconds, TimerCall call) {
    stop();
    const auto once = [this, call = std::move(call)](float frame) {
        // Cleared before the call, which may start a new timer here; clearing afterwards would
        // lose the new id.
        _id = 0;
        call(frame);
    };
    _id = Game->TimerManager.delayToTime(once, seconds);
}

void OwnedTimer::every(float seconds, TimerCall call) {
    stop();
    _id = Game->TimerManager.addTimer(std::move(call), seconds);
}

void OwnedTimer::everyFrame(TimerCall call) { every(0, std::move(call)); }

void OwnedTimer::stop() {
    // Game is checked because a timer may be stopped when Game is null.
    if (const unsigned id = std::exchange(_id, 0); id && Game) Game->TimerManager.removeTimer(id);
}

}  // namespace corvanth
