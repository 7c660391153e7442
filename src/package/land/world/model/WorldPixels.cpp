#include "package/land/world/model/WorldPixels.h"

#include <algorithm>
#include <cmath>

namespace corvanth {

using namespace SceneDefine;

namespace {

// Twice the area of the triangle, with a sign that tells on which side of p-q the point lies.
double side(Point p, Point q, Point point) {
    return (p.x - point.x) * (q.y - point.y) - (p.y - point.y) * (q.x - point.x);
}

}  // namespace

WorldPixels::TileHit WorldPixels::getTileMapPosByViewPos(Point point) {
    const double across = (point.x - WIDTH / 2) / HALF_TILE_SIZE_X, up = (point.y - HEIGHT / 2) / HALF_TILE_SIZE_Y;
    const TilePos tile{WorldGeometry::PALACE_TILE.x + static_cast<int>(std::lround((across - up) / 2)),
                       WorldGeometry::PALACE_TILE.y + static_cast<int>(std::lround((-across - up) / 2))};
    return {{std::clamp(tile.x, 0, TILE_COUNT_X - 1), std::clamp(tile.y, 0, TILE_COUNT_Y - 1)},
            !WorldGeometry::isOnMap(tile)};
}

std::vector<Point> WorldPixels::getCrossPointAtPalace(Point a, Point b, int palaceRadius) {
    // Each corner is two points a pixel apart, so that a line straight through it still crosses an edge.
    const Point middle = getTileCenter(WorldGeometry::PALACE_TILE);
    const double wide = (palaceRadius + 0.5) * TILE_WIDTH + 1, high = (palaceRadius + 0.5) * TILE_HEIGHT + 1;
    const Point outline[] = {{-1, high}, {wide, -1}, {wide, 1},   {-1, -high},
                             {1, -high}, {-wide, 1}, {-wide, -1}, {1, high}};
    std::vector<Point> crossings;
    for (std::size_t i = 1; i < std::size(outline); ++i) {
        const Point p{middle.x + outline[i - 1].x, middle.y + outline[i - 1].y};
        const Point q{middle.x + outline[i].x, middle.y + outline[i].y};
        const double ofA = side(p, q, a), ofB = side(p, q, b);
        if (ofA * ofB >= 0 || side(a, b, p) * side(a, b, q) >= 0) continue;
        const double share = ofA / (ofA - ofB);
        crossings.emplace_back(a.x + (b.x - a.x) * share, a.y + (b.y - a.y) * share);
    }
    return crossings;
}

}  // namespace corvanth
