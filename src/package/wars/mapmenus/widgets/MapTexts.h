// How the map's screens write tiles and shares.
#pragma once

#include <string>

#include "config/Lang.h"
#include "config/rules/TilePos.h"

namespace corvanth::MapTexts {

inline constexpr int COORDINATES = 10016, DISTANCE_IN_TILES = 10021;
inline constexpr int SET_OUT = 10029, RETURNING = 10030;

std::string tile(TilePos pos);  // (12,34)
Markup tileLink(TilePos pos);   // the same, underlined
std::string twoDecimals(double number);
inline std::string percent(double share) { return twoDecimals(share) + "%"; }

}  // namespace corvanth::MapTexts
