// How often and how strongly the other lords come for a player.
#pragma once

#include "config/Row.h"

namespace corvanth {

struct RaidRow {
    static constexpr std::string_view TABLE = "lords_raids";
    int key = 0;      // the palace's level from which on it holds; below the first nobody comes
    int chance = 0;   // per ten thousand, at each turn of a lord who could come
    int a_day = 0;    // the most, on him and his allies together
    int at_once = 1;  // the same
    int notice = 0;   // seconds from the scouts' visit until the troop may set out
    // What the troop is worth in power: a share of the victim's own army, per ten thousand, within these limits.
    int share = 0, least = 0, most = 0;
    int rally = 0;  // how many come as a rally, per ten thousand
    int ally = 0;   // how many fall upon an ally in his place, per ten thousand
};
BOOST_DESCRIBE_STRUCT(RaidRow, (), (chance, a_day, at_once, notice, share, least, most, rally, ally))

}  // namespace corvanth
