/*
 * Keeps work in a map ordered by time and then by a running number, and runs it as moveTo brings
 * the time on, never back.
 */
#include "server/WorldClock.h"

#include <algorithm>

#include "server/Saving.h"

namespace corvanth {

WorldClock::Entry WorldClock::at(double time, Work work) {
    // A time already past becomes now. Two entries for 50 become {50, 1} and {50, 2}, so they stay
    // apart and in order.
    const Entry entry{std::max(time, _now), ++_entries};
    _due.emplace(entry, std::move(work));
    return entry;
}

std::optional<double> WorldClock::nextDue() const {
    return _due.empty() || _due.begin()->first.first > LATEST ? std::nullopt : std::optional(_due.begin()->first.first);
}

void WorldClock::moveTo(double time) {
    time = std::min(time, LATEST);
    while (!_due.empty() && _due.begin()->first.first <= time) {
        // Taken out before it runs, so that work which throws is not run again.
        auto due = _due.extract(_due.begin());
        _now = std::max(_now, due.key().first);  // the work itself may have moved the time on
        due.mapped()();
    }
    _now = std::max(_now, time);
}

void WorldClock::write(SaveWriter& out) const {
    out.list(3);
    out.put(_now);
    out.put(_entries);
    out.put(_due);
}

void WorldClock::read(SaveReader& in) {
    in.list();
    in.get(_now);
    in.get(_entries);
    in.get(_due);
    std::erase_if(_due, [](const auto& due) { return !due.second; });
}

}  // namespace corvanth
