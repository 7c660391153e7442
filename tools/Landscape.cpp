/*
 * Builds a land from seeded noise: first rock and height, then rivers and lakes, last wetness and
 * woods. The constructor runs the steps in a fixed order, as each reads what an earlier one left:
 * raiseMountains fills cover and returns the height, drain lays water over that cover, stepsTo
 * measures distances on the finished cover, and wetness and woods use those distances.
 */
#include "tools/Landscape.h"

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <deque>
#include <queue>

namespace corvanth {
namespace {

using WorldGeometry::getPosByTileIndex, WorldGeometry::getTileIndexByPos, WorldGeometry::isOnMap;

// Ten apart because smooth draws octave n from stream + n. With up to five octaves in use, closer
// numbers could make two features share their dice.
enum Stream {
    WARP_X = 10,
    WARP_Y = 20,
    CHAINS = 30,
    REGIONS = 40,
    PASSES = 50,
    KNOLLS = 60,
    RELIEF = 70,
    RAIN = 80,
    WOODS = 90
};

// Shares of the whole map
constexpr double PEAKS = 0.004, MOUNTAINS = 0.035, HILLS = 0.075, CRAGS = 0.09, LAKES = 0.012;
constexpr int RIVER_BASIN = 330, BROAD_RIVER_BASIN = 5000;  // tiles that drain through it

// The value that this share of the tiles lies above.
double topShare(const TileGrid<double>& grid, double share) {
    std::vector<double> values = grid.values();
    // Of 1000 values, a share of 0.035 puts the mark at index 35, so at most 35 values lie above
    // it. The share must stay below 1, or the mark would point past the end.
    const auto mark = values.begin() + static_cast<std::ptrdiff_t>(share * static_cast<double>(values.size()));
    std::ranges::nth_element(values, mark, std::greater{});
    return *mark;
}

double fromPalace(TilePos tile) {
    return WorldGeometry::getDistance(tile, WorldGeometry::PALACE_TILE) / WorldGeometry::PALACE_TILE.x;
}

// Chains follow the middle contour of a bent noise; passes cut them, and lone knolls stand in the plains between.
double ruggedness(Noise noise, TilePos tile) {
    const double x = tile.x + 26 * noise.smooth(WARP_X, tile.x, tile.y, 30);
    const double y = tile.y + 26 * noise.smooth(WARP_Y, tile.x, tile.y, 30);
    // The crest is 1 where the noise is 0.5 and fades to 0 at 1/11 to either side: a noise of 0.55
    // gives 0.45.
    const double crest = std::max(0.0, 1 - 11 * std::abs(noise.smooth(CHAINS, x, y, 52, 2) - 0.5));
    // A noise of 0.5 gives 0.4 at the palace and 0.75 at a distance of 1, so chains grow stronger
    // outwards.
    const double region =
        std::clamp(2.2 * noise.smooth(REGIONS, x, y, 70, 2) - 0.7 + 0.35 * fromPalace(tile), 0.0, 1.0);
    const double chain = crest * region * (0.35 + noise.smooth(PASSES, tile.x, tile.y, 7));
    const double knoll = std::min(0.62, 3.6 * (noise.smooth(KNOLLS, tile.x, tile.y, 4, 2) - 0.7));
    return std::max(chain, knoll);
}

}  // namespace

double Noise::dice(int stream, TilePos tile) const {
    std::uint32_t bits = seed;
    for (int part : {stream, tile.x, tile.y}) {
        bits = (bits ^ static_cast<std::uint32_t>(part)) * 0x9e3779b1u;
        bits = (bits ^ bits >> 15) * 0x85ebca6bu;
        bits ^= bits >> 13;
    }
    return bits / 4294967296.0;
}

double Noise::smooth(int stream, double x, double y, double wavelength, int octaves) const {
    // Flat at both ends, so neighbouring cells join without a crease; 0.25 becomes about 0.156.
    const auto ease = [](double t) { return t * t * (3 - 2 * t); };
    double sum = 0, weights = 0, weight = 1;
    x /= wavelength;
    y /= wavelength;
    for (int octave = 0; octave < octaves; ++octave, weight /= 2) {
        std::tie(x, y) = std::pair(0.8 * x - 0.6 * y, 0.6 * x + 0.8 * y);  // turned, so that no grid shows
        // Uses floor, not a plain cast: the turn can make x negative, and a cast would round that
        // towards zero, into the wrong cell.
        const TilePos cell{static_cast<int>(std::floor(x)), static_cast<int>(std::floor(y))};
        const auto row = [&](int down) {
            return std::lerp(dice(stream + octave, cell + TilePos{0, down}),
                             dice(stream + octave, cell + TilePos{1, down}), ease(x - cell.x));
        };
        sum += weight * std::lerp(row(0), row(1), ease(y - cell.y));
        weights += weight;
        x *= 2;
        y *= 2;
    }
    // Three octaves weigh 1, 0.5 and 0.25, and dividing by 1.75 brings the sum back between 0 and
    // 1. With no octaves this would divide zero by zero.
    return sum / weights;
}

Landscape::Landscape(Noise noise, const std::function<double(TilePos)>& roomAt) {
    TileGrid<double> room;
    WHOLE_MAP.forEachTile([&](TilePos tile) { room[tile] = roomAt(tile); });
    // The argument is evaluated first, so cover already holds the rock when drain lays water over
    // it.
    drain(raiseMountains(noise, room), room);
    toWater = stepsTo(&Landscape::isWater);
    toRock = stepsTo(&Landscape::isRock);
    WHOLE_MAP.forEachTile([&](TilePos tile) {
        wetness[tile] = 0.75 * noise.smooth(RAIN, tile.x, tile.y, 36, 4) + 0.5 / (1 + toWater[tile] * 0.6) +
                        0.3 * (0.8 - fromPalace(tile));
        woods[tile] = noise.smooth(WOODS, tile.x, tile.y, 11) + 0.2 * wetness[tile] + 0.3 / (2 + toRock[tile]);
    });
}

// Gives the height of the land, which falls towards the lower right.
TileGrid<double> Landscape::raiseMountains(Noise noise, const TileGrid<double>& room) {
    TileGrid<double> rugged, height;
    WHOLE_MAP.forEachTile([&](TilePos tile) { rugged[tile] = room[tile] * ruggedness(noise, tile); });
    const double peak = topShare(rugged, PEAKS), mountain = topShare(rugged, MOUNTAINS);
    const double hill = topShare(rugged, HILLS), crag = topShare(rugged, CRAGS);
    WHOLE_MAP.forEachTile([&](TilePos tile) {
        const double rock = rugged[tile];
        cover[tile] = rock > peak       ? Cover::Peak
                      : rock > mountain ? Cover::Mountain
                      : rock > hill     ? Cover::Hill
                      : rock > crag     ? Cover::Crag
                                        : Cover::Land;
        // Land without room is lifted by 2, so that water tends to run away from it. The small
        // dice term makes equal heights unlikely.
        height[tile] = noise.smooth(RELIEF, tile.x, tile.y, 44, 5) + 0.5 * rock + 2 * (1 - room[tile]) +
                       0.9 * (1 - static_cast<double>(tile.x) / WHOLE_MAP.size) + 0.012 * noise.dice(RELIEF, tile);
    });
    return height;
}

// Works inland from the low rim, always by the lowest tile in reach: so each tile learns where its rain runs to, and
// how deep it lies below the sill that water has to cross.
void Landscape::drain(const TileGrid<double>& height, const TileGrid<double>& room) {
    constexpr int UNREACHED = -1, SEA = 0;
    using Reach = std::pair<double, int>;
    std::priority_queue<Reach, std::vector<Reach>, std::greater<>> shore;
    TileGrid<int> outlet(UNREACHED), basin(1);
    TileGrid<double> depth;
    std::vector<TilePos> upstream;
    WHOLE_MAP.forEachTile([&](TilePos tile) {
        if (WorldGeometry::getPalaceRing(tile) < WorldGeometry::PALACE_TILE.x) return;
        outlet[tile] = SEA;
        shore.emplace(height[tile], getTileIndexByPos(tile));
    });
    while (!shore.empty()) {
        // Keeps the order of visits, in which a tile always comes after the outlet it drains into.
        const TilePos tile = upstream.emplace_back(getPosByTileIndex(shore.top().second));
        shore.pop();
        for (TilePos side : SIDES) {
            const TilePos next = tile + side;
            if (!isOnMap(next) || outlet[next] != UNREACHED) continue;
            outlet[next] = getTileIndexByPos(tile);
            // Height plus depth is the water surface. Below a surface of 3.0, a neighbour of
            // height 2.4 lies 0.6 deep; one of 3.2 has depth 0 and sets a new, higher surface.
            depth[next] = std::max(0.0, height[tile] + depth[tile] - height[next]);
            shore.emplace(height[next], getTileIndexByPos(next));
        }
    }
    const double lakeDepth = topShare(depth, LAKES);
    // Backwards, so that a tile has gathered all its upstream rain before it passes the sum on to
    // its outlet.
    for (auto tile = upstream.rbegin(); tile != upstream.rend(); ++tile) {
        if (outlet[*tile] != SEA) basin[getPosByTileIndex(outlet[*tile])] += basin[*tile];
        const int width = basin[*tile] > BROAD_RIVER_BASIN ? 2 : 1;
        if (basin[*tile] > RIVER_BASIN)
            Footprint{*tile, width}.forEachTile([&](TilePos wet) {
                // Rivers keep off tiles without room, and a broad one does not overwrite a lake
                // marked earlier.
                if (isOnMap(wet) && room[wet] > 0 && !isWater(wet)) cover[wet] = Cover::River;
            });
        if (depth[*tile] > lakeDepth) cover[*tile] = Cover::Lake;
    }
}

TileGrid<int> Landscape::stepsTo(bool (Landscape::*is)(TilePos) const) const {
    // Tiles not reached yet hold -1, and they all keep it if no tile passes the test.
    TileGrid<int> steps(-1);
    std::deque<TilePos> front;
    WHOLE_MAP.forEachTile([&](TilePos tile) {
        if ((this->*is)(tile)) steps[front.emplace_back(tile)] = 0;
    });
    for (; !front.empty(); front.pop_front())
        for (TilePos side : SIDES)
            if (const TilePos next = front.front() + side; isOnMap(next) && steps[next] < 0) {
                steps[next] = steps[front.front()] + 1;
                front.push_back(next);
            }
    return steps;
}

}  // namespace corvanth
