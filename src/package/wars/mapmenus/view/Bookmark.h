// The way from the map's screens to a new bookmark.
#pragma once

#include <string>

#include "config/rules/TilePos.h"

namespace corvanth {

bool bookmark(TilePos tile, const std::string& name);  // false for a tile that has one; the player is told

}  // namespace corvanth
