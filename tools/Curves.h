// How times and costs grow with the city, and how they are rounded for players.
#pragma once

#include <algorithm>
#include <cmath>

namespace corvanth {

inline constexpr int TOP_LEVEL = 30;
inline constexpr int STONE_LEVEL = 10, IRON_LEVEL = 15;  // city levels from which work asks for them
inline constexpr double STONE_SHARE = 0.16, IRON_SHARE = 0.04;

// Seconds at first, minutes at level 4, three hours at 10, some three weeks at the top.
inline double hallTime(int level) { return 8 * std::pow(level, 2.67) * std::exp(0.117 * (level - 1)); }
inline double hallCost(int level) { return 300 * std::pow(level, 2) * std::exp(0.17 * (level - 1)); }

// Two leading digits, so that players read round numbers.
inline int round2(double value) {
    if (value < 100) return static_cast<int>(std::lround(value));
    const double unit = std::pow(10, std::floor(std::log10(value)) - 1);
    return static_cast<int>(std::lround(value / unit) * static_cast<long>(unit));
}

inline int roundTime(double seconds) {
    const int unit = seconds < 60 ? 1 : seconds < 600 ? 10 : seconds < 7200 ? 60 : 600;
    return std::max(3, static_cast<int>(std::lround(seconds / unit)) * unit);
}

}  // namespace corvanth
