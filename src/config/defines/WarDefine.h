// The rules of the wanted list that client and server share.
#pragma once

#include <cstdint>

namespace corvanth::WarDefine {

enum FightBackOutcome { FOE_FOUND = 1, FOE_MOVED, FOE_PROTECTED };

// A member's additions to one bounty cost 1, 2, 3 ... gold.
constexpr int nextBountyPrice(std::int64_t paidSoFar) {
    int price = 1;
    while (paidSoFar >= price) paidSoFar -= price++;
    return price;
}

}  // namespace corvanth::WarDefine
