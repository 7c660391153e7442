// Which new mail raises the battle result banner, and what that says.
#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "config/Lang.h"
#include "config/rules/TilePos.h"

namespace corvanth {

struct BattleBanner {
    int kind = 0, id = 0;  // of the mail
    std::int64_t time = 0;
    Markup text;
    std::string picture;
    bool isWin = false;
    bool showsBar = false;  // the player's settings may hide it
    std::optional<TilePos> monsterTile;

    static std::optional<BattleBanner> of(int kind, int id);
};

}  // namespace corvanth
