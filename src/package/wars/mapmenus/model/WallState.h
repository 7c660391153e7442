// The wall's durability as last told, and how a fire eats it until the server tells again.
#pragma once

#include <algorithm>
#include <cmath>
#include <cstdint>

namespace corvanth {

struct WallState {
    std::int64_t maximum = 0, current = 0;
    bool isBurning = false;
    std::int64_t fireStart = 0, fireEnd = 0;  // server time
    double rate = 0;                          // lost a second

    // A burning wall never looks whole.
    std::int64_t getDurability(std::int64_t now) const {
        const auto burnt = static_cast<double>(std::max<std::int64_t>(std::min(now, fireEnd) - fireStart, 0)) * rate;
        const auto value = static_cast<std::int64_t>(std::ceil(static_cast<double>(current) - burnt));
        return std::max<std::int64_t>(isBurning && value == maximum ? maximum - 1 : value, 0);
    }
};

}  // namespace corvanth
