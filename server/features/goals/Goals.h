// The stream of deeds in the terms that tables use for targets, so that whoever counts has one deed to listen to.
//
//     if (deed.kind == row.goal) count = advance(count, deed);
#pragma once

#include <algorithm>
#include <cstdint>

#include "config/defines/GoalDefine.h"

namespace corvanth {

class Player;

namespace Deed {
struct Counted {
    Player& player;
    GOAL::Kind kind;
    std::int64_t amount;  // of a standing: where he stands now
    int value = 0;        // the level or money type, where the kind has one
};
}  // namespace Deed

// Where the count for a new target begins.
std::int64_t standingOf(Player& player, int kind);

inline std::int64_t advance(std::int64_t count, const Deed::Counted& deed) {
    return GOAL::isStanding(deed.kind) ? std::max(count, deed.amount) : count + deed.amount;
}

}  // namespace corvanth
