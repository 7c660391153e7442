// What the targets of events ask for. Only the local server counts them: server/features/goals.
#pragma once

namespace corvanth::GOAL {

enum Kind : int {
    // Where the player stands, whenever he got there
    PALACE_LEVEL = 1,
    KING_LEVEL,
    POWER,
    // What he does from now on
    BUILD = 10,
    RESEARCH,
    DEVELOP,       // power from buildings and sciences
    TRAIN,         // by the soldiers' level
    HARVEST,       // by MoneyType
    GATHER,        // by MoneyType
    KILL_MONSTER,  // by its level
    KILL_SOLDIERS,
    DRAW,
    LEVEL_HERO,
    SPEED_UP,
    SPEND_COINS
};

constexpr bool isStanding(int kind) { return kind < BUILD; }

}  // namespace corvanth::GOAL
