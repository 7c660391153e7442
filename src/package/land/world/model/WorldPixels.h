// The world map in its own pixels: x to the right and y upwards from the lower left corner of the diamond's box.
#pragma once

#include <vector>

#include "config/rules/WorldGeometry.h"
#include "core/utils/MathUtil.h"

namespace corvanth::WorldPixels {

inline constexpr int WIDTH = SceneDefine::TILE_COUNT_X * SceneDefine::TILE_WIDTH;
inline constexpr int HEIGHT = SceneDefine::TILE_COUNT_Y * SceneDefine::TILE_HEIGHT;

// The top corner of a tile.
constexpr Point getWorldViewPosByDisplayPos(double x, double y) {
    return {WIDTH / 2 + SceneDefine::HALF_TILE_SIZE_X * (x - y), HEIGHT - SceneDefine::HALF_TILE_SIZE_Y * (x + y)};
}
constexpr Point getTileTop(TilePos tile) { return getWorldViewPosByDisplayPos(tile.x, tile.y); }
constexpr Point getTileCenter(TilePos tile) { return getWorldViewPosByDisplayPos(tile.x + 0.5, tile.y + 0.5); }

struct TileHit {
    TilePos tile;
    bool clamped = false;  // the point lies beside the map, and this is the nearest tile on it
};
TileHit getTileMapPosByViewPos(Point point);

// Where the line from a to b crosses the outline of the palace square.
std::vector<Point> getCrossPointAtPalace(Point a, Point b, int palaceRadius);

// How far above the top corner of its tile a march meets an object of this type.
constexpr int getOffsetByBuildType(int type) {
    using namespace SceneDefine::World_SCENE_OBJ_TYPE;
    return type == RES_TYPE || type == MONSTER_TYPE ? -SceneDefine::HALF_TILE_SIZE_Y : 0;
}

}  // namespace corvanth::WorldPixels
