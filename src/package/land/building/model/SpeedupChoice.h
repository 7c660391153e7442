// Which speed-up item suits the time that is left, and how many of it.
#pragma once

#include <algorithm>
#include <cstdint>
#include <vector>

#include "config/Numbers.h"

namespace corvanth {

struct SpeedupItem {
    int kind = 0;  // SPEEDUP_TYPE
    std::int64_t seconds = 0;
    int owned = 0;
};

// The first that does not save more than is needed; else the smallest loss, an item of the kind before a general one.
// The items come largest first, those of the kind before the general ones. There is at least one.
inline int chooseSpeedup(const std::vector<SpeedupItem>& items, int kind, std::int64_t need) {
    const int last = static_cast<int>(items.size()) - 1;
    int choice = last;
    for (int i = 0; i <= last; ++i) {
        if (items[i].seconds < need) return i;
        if (items[i].kind == kind) choice = i;
    }
    return items[last].seconds < items[choice].seconds ? last : choice;
}

inline int speedupCount(const SpeedupItem& item, std::int64_t need) {
    constexpr std::int64_t SMALL = 300;  // of these, one more than needed is no loss
    const std::int64_t count = quotient(need + (item.seconds > SMALL ? 0 : item.seconds - 1), item.seconds);
    return static_cast<int>(std::clamp<std::int64_t>(count, 1, std::max(item.owned, 1)));
}

}  // namespace corvanth
