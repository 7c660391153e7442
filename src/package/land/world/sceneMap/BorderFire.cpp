/*
 * Keeps looping fires along those edges of the world that are near the camera. For each new
 * center, firesAround works out the wanted set, and addBoundFireEffect drops the effects outside
 * it and makes the missing ones. A Fire is itself the key of the map, so one that is wanted again
 * plays on without a restart.
 */
#include "package/land/world/sceneMap/BorderFire.h"

#include <algorithm>
#include <optional>

#include "package/land/world/model/WorldPixels.h"

namespace corvanth {
namespace {

using namespace SceneDefine;

constexpr int LAST = TILE_COUNT_X - 1;
constexpr int NEAR = 7, RUN = 10;  // tiles to the edge; of fire to either side

std::optional<int> edgeNear(int at, int farEdgeFrom) {
    if (at >= farEdgeFrom) return LAST;
    return at <= NEAR ? std::optional(0) : std::nullopt;
}

// In a corner the fire runs from there; else it lies to both sides of the camera.
std::pair<int, int> runAlong(int center, std::optional<int> corner) {
    // With the camera at 50 and no corner the run is 40 to 60; in the corner at 0 it is 0 to 10,
    // cut off at the world's end.
    const int middle = corner.value_or(center);
    return {std::max(0, middle - RUN), std::min(LAST, middle + RUN)};
}

// The middle of the tile's outer side.
Point placeOf(BorderFire::Fire fire) {
    // Tile 0 has its outer side at 0, the last tile at LAST + 1.
    const auto outer = [](int at) { return at == 0 ? 0.0 : at + 1.0; };
    return fire.effectId == BORDER_X_FIRE_EFFECTID
               ? WorldPixels::getWorldViewPosByDisplayPos(outer(fire.x), fire.y + .5)
               : WorldPixels::getWorldViewPosByDisplayPos(fire.x + .5, outer(fire.y));
}

}  // namespace

std::vector<BorderFire::Fire> BorderFire::firesAround(TilePos center) {
    const auto edgeX = edgeNear(center.x, LAST - NEAR), edgeY = edgeNear(center.y, LAST - NEAR + 1);
    std::vector<Fire> fires;
    // The edge found on the other axis is the corner, so near a corner both runs start from the
    // same tile.
    if (edgeX)
        for (auto [y, last] = runAlong(center.y, edgeY); y <= last; ++y)
            fires.push_back({BORDER_X_FIRE_EFFECTID, *edgeX, y});
    if (edgeY)
        for (auto [x, last] = runAlong(center.x, edgeX); x <= last; ++x)
            fires.push_back({BORDER_Y_FIRE_EFFECTID, x, *edgeY});
    return fires;
}

void BorderFire::addBoundFireEffect(TilePos center) {
    const std::vector<Fire> fires = firesAround(center);
    // Away from the edges the list stays as it is; the next set that is not empty prunes it.
    if (fires.empty()) return;
    std::erase_if(_boundEffectList,
                  [&](const auto& old) { return std::ranges::find(fires, old.first) == fires.end(); });
    // For a new fire the lookup adds an empty pointer, which is filled here.
    for (const Fire& fire : fires)
        if (auto& effect = _boundEffectList[fire]; !effect)
            effect = _layers.loopEffect(fire.effectId, placeOf(fire), MapOrder::BODY);
}

}  // namespace corvanth
