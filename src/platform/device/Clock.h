// Every way the game asks for the time, in one object that a test can hold still and move by hand.
#pragma once

#include <cstdint>
#include <ctime>

namespace nx {

class Clock {
public:
    // Never jumps, also when the player changes the device's time. Counts from an arbitrary start.
    double steadySeconds() const;
    // What touch speeds and fling limits are measured with.
    double processTime() const { return steadySeconds(); }
    // Whole seconds since 1970.
    std::int64_t deviceSeconds() const;
    // In the device's time zone.
    std::tm localDate() const { return localDate(deviceSeconds()); }
    static std::tm localDate(std::int64_t deviceSeconds);

    // From now on the time stands at the given second and moves only with advance().
    void hold(std::int64_t deviceSeconds);
    void advance(double seconds) { _passed += seconds; }

private:
    bool _held = false;
    std::int64_t _heldAt = 0;
    double _steadyAtHold = 0;
    double _passed = 0;
};

}  // namespace nx
