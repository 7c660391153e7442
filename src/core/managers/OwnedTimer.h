// The late call of a model, a controller or an object on the map. As a member it ends with its owner, and starting it
// again takes the place of what it was waiting for. Screens have `after` and `setTimer` instead.
//
//     _awardTimer.every(1, [this] { refreshAward(); });
#pragma once

#include "core/base/TimerCall.h"

namespace corvanth {

class OwnedTimer {
public:
    OwnedTimer() = default;
    OwnedTimer(const OwnedTimer&) = delete;
    OwnedTimer& operator=(const OwnedTimer&) = delete;
    ~OwnedTimer() { stop(); }

    void after(float seconds, TimerCall call);  // once; 0: in the next frame
    void every(float seconds, TimerCall call);
    void everyFrame(TimerCall call);
    void stop();
    bool isRunning() const { return _id != 0; }

private:
    unsigned _id = 0;
};

}  // namespace corvanth
