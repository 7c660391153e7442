// The time of the local world, and what falls due in it. Time passes only when somebody moves it on, so a test decides
// what an hour is.
#pragma once

#include <cstdint>
#include <limits>
#include <map>
#include <optional>
#include <utility>

#include "server/Errand.h"

namespace corvanth {

class WorldClock {
public:
    using Work = Errand<>;
    using Entry = std::pair<double, std::uint64_t>;
    // Messages tell the time in 32 bits, which end on 19 January 2038. The clock stops a month before, so that what is
    // planned by then still has a time.
    static constexpr double LATEST = std::numeric_limits<std::int32_t>::max() - 31. * 86400;

    explicit WorldClock(double now) : _now(now) {}

    // Seconds since 1970; messages carry the whole ones.
    double now() const { return _now; }
    std::int32_t seconds() const { return static_cast<std::int32_t>(_now); }

    Entry at(double time, Work work);
    Entry after(double seconds, Work work) { return at(_now + seconds, std::move(work)); }
    // False when it has run or been cancelled before.
    bool cancel(const Entry& entry) { return _due.erase(entry) > 0; }

    std::optional<double> nextDue() const;

    // Runs all that falls due on the way, each at its own time; equal times in the order of asking. What fails throws
    // from here, and a further call goes on with the rest.
    void moveTo(double time);

    void write(SaveWriter& out) const;
    void read(SaveReader& in);

private:
    double _now;
    std::uint64_t _entries = 0;
    std::map<Entry, Work> _due;
};

}  // namespace corvanth
