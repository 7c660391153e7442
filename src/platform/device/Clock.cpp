/*
 * Reads the system's clocks until hold() is called, and from then on computes both times from the
 * held second and what has been advanced.
 */
#include "platform/device/Clock.h"

#include <chrono>
#include <cmath>

namespace nx {

double Clock::steadySeconds() const {
    if (_held) return _steadyAtHold + _passed;
    return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
}

std::int64_t Clock::deviceSeconds() const {
    if (_held) return _heldAt + static_cast<std::int64_t>(std::floor(_passed));
    return std::chrono::duration_cast<std::chrono::seconds>(std::chrono::system_clock::now().time_since_epoch())
        .count();
}

std::tm Clock::localDate(std::int64_t deviceSeconds) {
    const std::time_t time = deviceSeconds;
    std::tm date{};
    localtime_r(&time, &date);
    return date;
}

void Clock::hold(std::int64_t deviceSeconds) {
    // Must come before the fields change: it takes over the steady time reached so far, so that
    // holding, even twice, causes no jump.
    _steadyAtHold = steadySeconds();
    _held = true;
    _heldAt = deviceSeconds;
    _passed = 0;
}

}  // namespace nx
