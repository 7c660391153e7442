/*
 * Measures the tile grid and turns a march into timed stretches. getLegs brings both ends onto the
 * map, cuts the way where calcuIntersectWithPalace meets the edge of the palace square, and gives
 * each stretch its whole seconds. calcuMarchCostTime adds those up, so the total and the legs
 * cannot disagree.
 */
#include "config/rules/WorldGeometry.h"

#include <algorithm>
#include <cmath>

#include "config/ConfigManager.h"
#include "config/Param.h"
#include "config/Params.h"

namespace corvanth {

using namespace WorldGeometry;

namespace {

TilePos ontoMap(TilePos tile) {
    return {std::clamp(tile.x, 0, SceneDefine::TILE_COUNT_X - 1), std::clamp(tile.y, 0, SceneDefine::TILE_COUNT_Y - 1)};
}

}  // namespace

// One operand is widened before each subtraction, so coordinates far apart cannot overflow int.
double WorldGeometry::getDistance(TilePos from, TilePos to) {
    return std::hypot(static_cast<double>(to.x) - from.x, static_cast<double>(to.y) - from.y);
}

int WorldGeometry::getPalaceRing(TilePos tile) {
    return std::max(std::abs(tile.x - PALACE_TILE.x), std::abs(tile.y - PALACE_TILE.y));
}

int WorldGeometry::getLandLevel(TilePos tile) {
    // The + 1 keeps the quotient at 5 or less for rings up to PALACE_TILE.x. Were that 600, the
    // width would be 101, and ring 600 would give 6 - 5 = 1.
    constexpr int RING_WIDTH = PALACE_TILE.x / RICHEST_LAND + 1;
    return std::max(1, RICHEST_LAND - getPalaceRing(tile) / RING_WIDTH);
}

MarchRules MarchRules::of(const ConfigManager& config) {
    return {config.getSystemParam(Params::MARCH_TIME_FACTOR), config.getSystemParam(Params::PALACE_AREA_SPEED),
            config.getSystemParam(Params::PALACE_AREA_HALF_WIDTH)};
}

std::vector<TilePos> MarchRules::calcuIntersectWithPalace(TilePos from, TilePos to) const {
    const int dx = to.x - from.x, dy = to.y - from.y;
    // One step moves one tile along the longer axis: (0, 0) to (4, 2) visits (0, 0), (1, 0), (2,
    // 1) and (3, 1). Equal ends give no steps, and so no division by zero.
    const int steps = std::max(std::abs(dx), std::abs(dy));
    std::vector<TilePos> crossings;
    for (int i = 0; i < steps && crossings.size() < 2; ++i) {
        const TilePos tile{(from.x * steps + dx * i) / steps, (from.y * steps + dy * i) / steps};
        if (getPalaceRing(tile) != palaceRadius) continue;
        // A tile that shares a side with the first crossing counts as the same one.
        if (crossings.empty() || getDistance(crossings.front(), tile) > 1) crossings.push_back(tile);
    }
    return crossings;
}

bool MarchRules::isInPalaceRect(TilePos a, TilePos b) const {
    // Both sides are doubled to keep half tiles: x 10 and 13 have their middle at 11.5, which is
    // outside a radius of 1 around 10, though a halved int would say 11.
    return std::abs(a.x + b.x - 2 * PALACE_TILE.x) <= 2 * palaceRadius &&
           std::abs(a.y + b.y - 2 * PALACE_TILE.y) <= 2 * palaceRadius;
}

std::vector<MarchLeg> MarchRules::getLegs(TilePos from, TilePos to, double speed) const {
    constexpr double ROUNDING = 1e-9;  // a whole number of seconds must not fall to the one below
    // The way is walked tile by tile, and a server may name any.
    from = ontoMap(from);
    to = ontoMap(to);
    std::vector<TilePos> ends = calcuIntersectWithPalace(from, to);
    ends.push_back(to);
    std::vector<MarchLeg> legs;
    double walked = 0;
    int secondsBefore = 0;
    for (TilePos end : ends) {
        const double pace = isInPalaceRect(from, end) ? speed * palaceSpeed / 10000 : speed;
        if (pace > 0) walked += getDistance(from, end) / pace;
        // Rounding the running total loses nothing between legs: two of 1.5 seconds become 1 and
        // 2, not 1 and 1.
        const int seconds = static_cast<int>(walked * timeFactor + ROUNDING);
        legs.push_back({from, end, seconds - secondsBefore});
        secondsBefore = seconds;
        from = end;
    }
    return legs;
}

int MarchRules::calcuMarchCostTime(TilePos from, TilePos to, double speed) const {
    int seconds = 0;
    for (const MarchLeg& leg : getLegs(from, to, speed)) seconds += leg.seconds;
    return seconds;
}

}  // namespace corvanth
