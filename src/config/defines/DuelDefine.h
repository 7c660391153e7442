// Whom a lord may challenge to a duel.
#pragma once

namespace corvanth {

inline constexpr int DUEL_LEAST_POWER = 18'000'000, DUEL_MOST_LEAD = 3;  // city levels that the challenger is ahead

}  // namespace corvanth
