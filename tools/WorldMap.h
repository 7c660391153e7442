// Makes the land of the world from a seed: mountain chains, the rivers that drain them, woods and plains.
#pragma once

#include <vector>

#include "config/rows/WorldRows.h"
#include "config/rules/TiledMap.h"

namespace corvanth {

inline constexpr unsigned WORLD_SEED = 208;

struct WorldMaps {
    TiledMap main, border;
};
// The palace square and the ground around the famous cities stay clear.
WorldMaps makeWorldMaps(const ConfigManager& config, unsigned seed = WORLD_SEED);

}  // namespace corvanth
