/*
 * Works out the square of land that a fortress covers, tells whether such squares meet, and traces
 * the border of one as pairs of points, leaving out the stretches beyond which the caller says the
 * land goes on.
 */
#include "server/features/territory/Borders.h"

#include "server/features/guild/Guild.h"
#include "server/features/realm/Realm.h"

namespace corvanth {

Footprint landOf(TilePos tile, const GuildBuildRow& fortress) {
    return WorldGeometry::getFootprint(tile, fortress.cover_range);
}

// Squares that only touch do not overlap: with size 3 at x 0 and x 3, the second test is 3 < 3.
bool overlap(const Footprint& one, const Footprint& other) {
    return one.first.x < other.first.x + other.size && other.first.x < one.first.x + one.size &&
           one.first.y < other.first.y + other.size && other.first.y < one.first.y + one.size;
}

bool isLandInSight(const GuildBuilding& fortress, const Area& area) {
    return overlap(landOf(fortress.tile, fortress.row), {area.first, area.last.x - area.first.x + 1});
}

pt_map_line_info outlineOf(const GuildBuilding& fortress, const std::function<bool(TilePos)>& goesOn) {
    const auto [first, size] = landOf(fortress.tile, fortress.row);
    struct Edge {
        TilePos corner, step, beyond;  // the last from a point of the edge to the tile outside
    };
    // The two far edges start one past the last tile, so their points already lie outside and need
    // no step beyond.
    const Edge edges[] = {{first, {1, 0}, {0, -1}},
                          {first, {0, 1}, {-1, 0}},
                          {{first.x, first.y + size}, {1, 0}, {0, 0}},
                          {{first.x + size, first.y}, {0, 1}, {0, 0}}};
    pt_map_line_info outline{fortress.id(), fortress.guild.id, fortress.tile.x, fortress.tile.y, {}};
    for (const auto& [corner, step, beyond] : edges) {
        bool isDrawing = false;
        // One step past the edge nothing is drawn, which closes an open stretch. With size 3 and
        // land going on at the middle tile, the points are 0, 1, 2 and 3: two lines.
        for (int i = 0; i <= size; ++i) {
            const TilePos point{corner.x + i * step.x, corner.y + i * step.y};
            const bool draws = i < size && !goesOn({point.x + beyond.x, point.y + beyond.y});
            if (std::exchange(isDrawing, draws) != draws) outline.point_list.push_back({point.x, point.y});
        }
    }
    return outline;
}

}  // namespace corvanth
