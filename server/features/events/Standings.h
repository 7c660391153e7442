// Players or alliances by their points. Of two with as many, he who got there first stays ahead.
#pragma once

#include <algorithm>
#include <cstdint>
#include <span>
#include <vector>

#include "protocol/Protocol.h"
#include "server/Numbers.h"
#include "server/Saved.h"

namespace corvanth {

// Holds entries sorted by falling points, so a rank is simply the position plus one. Each add
// sorts again, which also ends the use of any span taken from top() before.
class Standings {
public:
    static constexpr std::size_t LISTED = 100;
    struct Entry {
        Id64 id;
        int points = 0;
    };

    void add(Id64 id, std::int64_t points) {
        auto entry = std::ranges::find(_entries, id, &Entry::id);
        // A newcomer starts at the end with 0 points; insert may move the storage, so its iterator
        // is taken over.
        if (entry == _entries.end()) entry = _entries.insert(entry, {id});
        entry->points = fitted(entry->points + points);
        // The stable sort keeps equals in their order: with A at 50 and B at 30, 20 more for B
        // leave him behind A.
        std::ranges::stable_sort(_entries, std::greater(), &Entry::points);
    }

    std::span<const Entry> top(std::size_t count = LISTED) const {
        return std::span(_entries).first(std::min(count, _entries.size()));
    }
    int rankOf(Id64 id) const {  // 0 without points
        const auto entry = std::ranges::find(_entries, id, &Entry::id);
        return entry == _entries.end() ? 0 : static_cast<int>(entry - _entries.begin()) + 1;
    }
    int pointsOf(Id64 id) const {
        const int rank = rankOf(id);
        return rank ? _entries[rank - 1].points : 0;
    }

private:
    std::vector<Entry> _entries;
    SAVED(_entries)
};

}  // namespace corvanth
