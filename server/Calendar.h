// The world's days and weeks. They begin at local midnight, as the game's do; a week on Monday.
#pragma once

#include <cmath>

#include "server/WorldClock.h"

namespace corvanth {

class Calendar {
public:
    static constexpr int HOUR = 3600, DAY = 24 * HOUR, WEEK = 7 * DAY;

    Calendar(const WorldClock& clock, int utcOffset) : _clock(clock), _utcOffset(utcOffset), _firstDay(day()) {}

    // Days and weeks are counted from 1970.
    int dayOf(double time) const { return static_cast<int>(std::floor((time + _utcOffset) / DAY)); }
    int day() const { return dayOf(_clock.now()); }
    int week() const { return (day() + THURSDAY) / 7; }
    int daysOpen() const { return day() - _firstDay; }  // 0 on the world's first day

    int startOf(int day) const { return day * DAY - _utcOffset; }
    int nextDay() const { return startOf(day() + 1); }

    int utcOffset() const { return _utcOffset; }

private:
    friend class World;
    static constexpr int THURSDAY = 3;  // day 0, counted from its Monday

    const WorldClock& _clock;
    int _utcOffset, _firstDay;
};

}  // namespace corvanth
