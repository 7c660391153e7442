// The world map in tiles, for client and server alike: ids, footprints, distances and how long a march takes.
#pragma once

#include <vector>

#include "config/defines/WorldDefine.h"
#include "config/rules/TilePos.h"

namespace corvanth {

class ConfigManager;

// A square of tiles.
struct Footprint {
    TilePos first;
    int size = 1;

    constexpr bool contains(TilePos tile) const {
        return tile.x >= first.x && tile.x < first.x + size && tile.y >= first.y && tile.y < first.y + size;
    }
    template <class Visit>
    void forEachTile(Visit visit) const {
        for (int y = first.y; y < first.y + size; ++y)
            for (int x = first.x; x < first.x + size; ++x) visit(TilePos{x, y});
    }
};

namespace WorldGeometry {

inline constexpr TilePos PALACE_TILE{SceneDefine::TILE_COUNT_X / 2, SceneDefine::TILE_COUNT_Y / 2};
inline constexpr TilePos OWN_CITY{999, 999};  // in a request for the map: wherever the player lives
inline constexpr int RICHEST_LAND = 6;
inline constexpr int FIELD_LEVEL_SPREAD = 2;  // fields have their land's level, or up to so many more

constexpr bool isOnMap(TilePos tile) {
    return tile.x >= 0 && tile.x < SceneDefine::TILE_COUNT_X && tile.y >= 0 && tile.y < SceneDefine::TILE_COUNT_Y;
}

// An object's id is the index of the tile it is anchored on.
constexpr int getTileIndexByPos(TilePos tile) { return SceneDefine::TILE_COUNT_X * tile.y + tile.x + 1; }
constexpr TilePos getPosByTileIndex(int index) {
    return {(index - 1) % SceneDefine::TILE_COUNT_X, (index - 1) / SceneDefine::TILE_COUNT_X};
}

constexpr Footprint getFootprint(TilePos anchor, int size) {
    return {{anchor.x - size / 2, anchor.y - size / 2}, size < 1 ? 1 : size};
}

double getDistance(TilePos from, TilePos to);
int getPalaceRing(TilePos tile);  // tiles from the palace along the farther axis
int getLandLevel(TilePos tile);   // 1 at the rim to RICHEST_LAND around the palace

}  // namespace WorldGeometry

// A stretch of a march that is walked at one speed.
struct MarchLeg {
    TilePos from, to;
    int seconds = 0;
};

// Marches go in a straight line over any ground, and slower through the square around the palace.
struct MarchRules {
    int timeFactor = 0;
    int palaceSpeed = 0;   // per ten thousand
    int palaceRadius = 0;  // tiles

    static MarchRules of(const ConfigManager& config);

    std::vector<TilePos> calcuIntersectWithPalace(TilePos from, TilePos to) const;  // none, one or two
    bool isInPalaceRect(TilePos a, TilePos b) const;                                // the middle between them
    int calcuMarchCostTime(TilePos from, TilePos to, double speed) const;           // seconds; 0 without speed
    std::vector<MarchLeg> getLegs(TilePos from, TilePos to, double speed) const;    // their seconds add up to that
};

}  // namespace corvanth
