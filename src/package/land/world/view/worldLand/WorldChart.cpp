/*
 * Paints the mini map's paper chart in quarters, and a separate sheet of thin colours for the land
 * levels. Both place tiles with placeOf, in pixels of the diamond's box, so the sheet fits over
 * the chart. A quarter begins with paintWash, which leads every pixel back to its place among the
 * tiles and takes the colour there from WorldGround's overview; frame lines and a sparse choice of
 * peaks and woods go on top. That choice is thrown by tile, so quarters painted apart agree about
 * what stands in their overlap.
 */
#include "package/land/world/view/worldLand/WorldChart.h"

#include "package/land/world/view/worldLand/Grain.h"
#include "package/land/world/view/worldLand/WorldGround.h"
#include "package/land/world/view/worldLand/WorldLand.h"
#include "platform/gfx/Drawing.h"

namespace corvanth::WorldChart {
namespace {

using namespace grain;
using nx::Color;
using nx::Path;
using nx::Vec2;
using Cover = WorldLand::Cover;

const Tone PAPER{226, 208, 164};
constexpr Color INK{92, 62, 36, 255};
constexpr int SIDE = SceneDefine::TILE_COUNT_X;

// From the upper left of the diamond's box, y downwards.
Vec2 placeOf(double x, double y) {
    // Map pixels count upwards and the chart downwards, so y is taken from BOUND.y.
    const Vec2 point = WorldPixels::getWorldViewPosByDisplayPos(x, y);
    return {point.x / SHRINK, BOUND.y - point.y / SHRINK};
}

// The tiles up to so far from the palace.
Path squareOf(double reach) {
    const double first = SIDE / 2.0 - reach, last = SIDE / 2.0 + reach;
    return {placeOf(first, first), placeOf(last, first), placeOf(last, last), placeOf(first, last)};
}

// Mixes the four nearest pixels by the fractions of the place, so that a source with one pixel to
// a tile shows no squares. Clamping repeats the edge pixels.
Tone toneAt(const nx::Image& tiles, Vec2 at) {
    const int x = floorInt(at.x), y = floorInt(at.y);
    const auto pixel = [&](int right, int down) {
        const Color color =
            tiles.at(std::clamp(x + right, 0, tiles.width - 1), std::clamp(y + down, 0, tiles.height - 1));
        return Tone(color.r, color.g, color.b);
    };
    const Vec2 share = at - Vec2(x, y);
    return glm::mix(glm::mix(pixel(0, 0), pixel(1, 0), share.x), glm::mix(pixel(0, 1), pixel(1, 1), share.x), share.y);
}

// The land in thin colours on stained paper.
nx::Image paintWash(const WorldLand& land, Vec2 corner, nx::Size pixels, float density) {
    const nx::Image tiles = WorldGround::paintOverview(land);
    nx::Image image(static_cast<int>(pixels.width), static_cast<int>(pixels.height));
    for (int y = 0; y < image.height; ++y) {
        for (int x = 0; x < image.width; ++x) {
            // Undoes the shift that paint gives its drawing, so that wash and strokes meet. The
            // next line turns the diamond into a square: share {.5, 0}, the top corner, becomes
            // tile 0, 0, and {1, .5}, the right one, becomes SIDE, 0.
            const Vec2 place = corner + (Vec2(x, y) + .5f) / density - MARGIN, share = place / BOUND;
            const Vec2 at = Vec2{share.y + share.x - .5f, share.y - share.x + .5f} * static_cast<float>(SIDE);
            // Tiles past the edge, the larger of both directions; below zero within the map.
            const float outside = std::max({-at.x, -at.y, at.x - SIDE, at.y - SIDE});
            Tone tone = PAPER * (1 - .2f * ramp(10, 260, outside));
            if (outside < 0) {
                // The overview begins with the border, so the map's first tile lies that many
                // pixels in. The half goes because a pixel stands for the middle of its tile.
                const Tone ground = toneAt(tiles, at + static_cast<float>(land.getBorder()) - .5f);
                tone = glm::mix(ground, PAPER, .34f * ramp(20, -30, ground.b - ground.r));  // water stays strong
            }
            put(image, x, y, tone * (1 + .022f * waves(place.x / 70, place.y / 50, 1) + .03f * (dice(x, y) - .5f)));
        }
    }
    return image;
}

void drawPeak(nx::Drawing& drawing, Vec2 foot, float height, bool snow) {
    const Vec2 top = foot + Vec2{0, -height}, side{height * .78f, 0}, ridge = foot + Vec2{height * .16f, 1};
    drawing.fill({foot - side, top, ridge},
                 nx::Paint::line(top, snow ? Color{} : Color{168, 170, 150, 255}, foot, {142, 156, 120, 255}));
    drawing.fill(
        {ridge, top, foot + side},
        nx::Paint::line(top, snow ? Color{190, 200, 206, 255} : Color{92, 106, 104, 255}, foot, {104, 124, 100, 255}));
    drawing.stroke(Path().moveTo(foot - side).lineTo(top).lineTo(foot + side), .9f, nx::withAlpha(INK, .6f));
}

// A few of the mountains and trees stand for all.
void drawCover(nx::Drawing& drawing, const WorldLand& land, TilePos tile) {
    const Cover cover = land.at(tile).cover;
    // One throw decides both whether a tile is drawn and how tall its mountain is: with luck .05 a
    // Mountain passes .085 and gets 16 * (.85 + .2) = 16.8 pixels.
    const float luck = dice(tile.x, tile.y);
    const Vec2 foot = placeOf(tile.x + .5, tile.y + .5);
    if (cover == Cover::Wood && luck < .2f) {
        drawing.fill(Path::ellipse(foot + Vec2{0, -2}, 3.6f, 3.6f), Color{84, 120, 78, 220});
    } else if (land.at(tile).isRock() && luck < .085f) {
        const float height = cover == Cover::Peak ? 24 : cover == Cover::Mountain ? 16 : 8;
        drawPeak(drawing, foot, height * (.85f + 4 * luck), cover == Cover::Peak);
    }
}

}  // namespace

nx::Image paint(const WorldLand& land, std::size_t quarter, float density) {
    const Vec2 corner = cornerOf(quarter);
    nx::Drawing drawing({HALF.x + OVERLAP, HALF.y + OVERLAP}, density, MARGIN - corner);
    drawing.image(paintWash(land, corner, drawing.pixels(), density));
    drawing.stroke(squareOf(SIDE / 2.0), 3, INK);
    drawing.stroke(squareOf(SIDE / 2.0 + 3), 1.2f, INK);
    // A row is the tiles with the same x + y, which lie equally far down. The bounds of x keep row
    // - x inside the map as well.
    for (int row = 0; row <= 2 * (SIDE - 1); ++row)  // from the far ones to the near
        for (int x = std::max(0, row - SIDE + 1); x <= std::min(row, SIDE - 1); ++x)
            drawCover(drawing, land, {x, row - x});
    return drawing.take();
}

nx::Image paintLandLevels(float density) {
    nx::Drawing drawing({BOUND.x, BOUND.y}, density);
    int level = 0;
    for (int ring = SIDE / 2; ring >= 0; --ring) {
        // Levels are read along one line of tiles from the palace towards lower x; the squares
        // carry them to all four sides.
        const TilePos tile{WorldGeometry::PALACE_TILE.x - ring, WorldGeometry::PALACE_TILE.y};
        // The exchange hands back the level of the ring outside and stores this one, so a square
        // is drawn just where the level changes.
        if (std::exchange(level, WorldGeometry::getLandLevel(tile)) == WorldGeometry::getLandLevel(tile)) continue;
        const float richness = static_cast<float>(level) / WorldGeometry::RICHEST_LAND;
        // Filled right to the middle, so the thin colours of outer squares lie under the inner
        // ones and add up.
        drawing.fill(squareOf(ring + .5), nx::mix({250, 214, 96, 34}, {200, 56, 24, 58}, richness));
        drawing.stroke(squareOf(ring + .5), 2.4f, Color{255, 244, 208, 220});
    }
    return drawing.take();
}

}  // namespace corvanth::WorldChart
