/*
 * Paints a block of ground in two passes, and the whole land as a small overview. The first pass
 * calls sampleAt at knots STEP pixels apart, where the tiles around are mixed into a Sample; the
 * second blends four knots for every pixel and lets pixelAt add what is too fine for the knots:
 * fields, paving, roads, shore and ripples. Tufts are drawn over the finished image. Patterns are
 * taken from places on the map, not from pixels of the block, so that neighbours painted apart fit
 * together.
 */
#include "package/land/world/view/worldLand/WorldGround.h"

#include <array>
#include <vector>

#include "package/land/world/model/WorldPixels.h"
#include "package/land/world/view/worldLand/Grain.h"
#include "package/land/world/view/worldLand/WorldLand.h"
#include "platform/gfx/Drawing.h"

namespace corvanth::WorldGround {
namespace {

using namespace grain;
using glm::mix;
using nx::Vec2;
using Cover = WorldLand::Cover;
using Ground = WorldLand::Ground;

const Tone STEPPE{178, 172, 118}, GRASS{148, 168, 104}, MEADOW{122, 158, 94}, FERTILE{160, 174, 98},
    SAND{178, 178, 124}, ROYAL{108, 148, 96}, PAVING{186, 178, 158}, SCREE{124, 150, 96}, UNDERWOOD{96, 130, 80},
    BEACH{214, 200, 154}, WET_SAND{164, 156, 120}, FOAM{226, 238, 228}, SHALLOWS{140, 186, 180}, WATER{100, 154, 168},
    DEEPS{72, 126, 152}, ROAD{204, 188, 146};
const std::array<Tone, 5> CROPS{Tone{196, 186, 100}, Tone{150, 178, 92}, Tone{176, 184, 98}, Tone{134, 168, 92},
                                Tone{184, 166, 108}};

constexpr float SHORE = .46f;  // share of water; below a half, so that a river of one tile keeps its width in bends
constexpr int STEP = 6;        // pixels between two samples of all that changes slowly

// Passed along with a place, so that details at the same spot follow different patterns.
enum Salt { WARP_X = 1, WARP_Y, LIGHT, DRY, MOTTLE, SPECK, BANK, PLOT, FALLOW, RIPPLE, TUFT };

// What a place is like, mixed from the tiles around it.
struct Sample {
    Tone tone{0};
    float water = 0, farmed = 0, bank = 0;

    // Sums up a mixture: start from an empty Sample and let the weights add up to 1, or colours
    // and shares come out too dark or too bright.
    void add(const Sample& other, float weight) {
        tone += other.tone * weight;
        water += other.water * weight;
        farmed += other.farmed * weight;
        bank += other.bank * weight;
    }
};

Sample between(const Sample& a, const Sample& b, float share) {
    Sample sum;
    sum.add(a, 1 - share);
    sum.add(b, share);
    return sum;
}

// The list follows the order of Ground. Paving takes the tone of Royal and water that of Grass,
// because these tones flow into the neighbours; the stones come from builtOn and the water from
// withWater, with edges of their own.
Tone toneOf(WorldLand::Tile tile) {
    const Tone tones[] = {STEPPE, GRASS, MEADOW, FERTILE, SAND, ROYAL, ROYAL, GRASS, GRASS};
    const Tone tone = tones[static_cast<int>(tile.ground)];
    if (tile.isRock()) return mix(tone, SCREE, .8f);
    const bool wooded = tile.cover == Cover::Wood || tile.cover == Cover::Pine || tile.cover == Cover::Bamboo;
    return wooded ? mix(tone, UNDERWOOD, .6f) : tone;
}

// In tiles, with fractions.
Vec2 toTiles(Vec2 point) {
    // Counts from the top corner of the map, which is 0, 0. Half a tile's width to the right and
    // half its height down is across .5 and down .5, so 1, 0: one tile further in x.
    const float across = (point.x - WorldPixels::WIDTH / 2) / SceneDefine::TILE_WIDTH;
    const float down = (WorldPixels::HEIGHT - point.y) / SceneDefine::TILE_HEIGHT;
    return {down + across, down - across};
}

TilePos tileAt(Vec2 at) { return {floorInt(at.x), floorInt(at.y)}; }

// Of the tile before, the tile itself and the next one.
std::array<float, 3> spline(float t) { return {(1 - t) * (1 - t) / 2, .5f + t * (1 - t), t * t / 2}; }

Sample sampleAt(const WorldLand& land, Vec2 at) {
    constexpr float WARP = .2f;
    // Bends the place before the tiles are looked up, so that borders between grounds wander
    // instead of following the grid. The patterns further down use the place unbent.
    const Vec2 warped = at + WARP * Vec2{waves(at.x * .8f, at.y * .8f, WARP_X), waves(at.x * .8f, at.y * .8f, WARP_Y)};
    const TilePos middle = tileAt(warped);
    // The three weights add up to 1: .125, .75, .125 in the middle of a tile and .5, .5, 0 at its
    // start, where the tile before ends with the same mixture, so no seam shows. A straight river
    // of one tile thus has a water share of .75 in its middle and .5 at its edges, just above
    // SHORE.
    const auto alongX = spline(glm::fract(warped.x)), alongY = spline(glm::fract(warped.y));
    Sample sum;
    for (int y = 0; y < 3; ++y) {
        for (int x = 0; x < 3; ++x) {
            const WorldLand::Tile tile = land.at({middle.x + x - 1, middle.y + y - 1});
            sum.add({toneOf(tile), tile.isWater() ? 1.f : 0.f, tile.ground == Ground::Fertile ? 1.f : 0.f},
                    alongX[x] * alongY[y]);
        }
    }
    // The land rolls: slopes that face the light are brighter.
    const auto swell = [&](float shift) { return waves(at.x * .55f + shift, at.y * .55f + shift * .3f, LIGHT); };
    // High values pull the colour towards STEPPE, low ones towards MEADOW, and those about zero
    // leave it alone.
    const float dry = waves(at.x * 1.3f, at.y * 1.3f, DRY) + .5f * waves(at.x * 3.1f, at.y * 3.1f, DRY);
    sum.tone = mix(sum.tone, STEPPE, .34f * ramp(.25f, 1.1f, dry));
    sum.tone = mix(sum.tone, MEADOW, .3f * ramp(-.2f, -1.1f, dry));
    // The difference between two places close together is the slope of the swell, which serves as
    // its light.
    sum.tone *= 1 + .13f * (swell(.2f) - swell(0)) + .018f * waves(at.x * 7, at.y * 7, MOTTLE);
    sum.bank = waves(at.x * 2.2f, at.y * 2.2f, BANK);
    // Frays the shore more finely than the bending of the tiles does.
    sum.water += .014f * waves(at.x * 5, at.y * 5, BANK);
    return sum;
}

float toLine(float v) { return std::abs(v - std::floor(v + .5f)); }  // from the nearest whole number

// Strips of crops, some of them fallow.
Tone farmland(Tone tone, Vec2 at, float share) {
    // Strips are half a tile deep. Each row shifts its plots by its own throw, so that their ends
    // don't line up across rows.
    const int row = floorInt(at.y * 2);
    const float along = at.x * 1.4f + dice(row, 0, PLOT);
    const int plot = floorInt(along);
    if (dice(plot, row, FALLOW) < .35f) return tone;
    const float dye = dice(plot, row, PLOT);
    // toLine gives 0 to .5, so furrow runs from -1 to 1. Furrows lie along the strip or across it,
    // depending on dye.
    const float furrow = 4 * toLine(dye < .5f ? at.y * 14 : along * 10) - 1;
    // Dividing by 1.4 and 2 turns both distances back into tiles, so the border of a plot is
    // equally wide on all sides.
    const float inside = ramp(.012f, .03f, std::min(toLine(along) / 1.4f, toLine(at.y * 2) / 2));
    // The factor 97 unties the crop from the direction of the furrows, which hangs on the same
    // throw: dye .3 gives 29 and crop 4, dye .31 gives 30 and crop 0.
    const Tone crop = CROPS[static_cast<std::size_t>(dye * 97) % CROPS.size()] * (1 + .045f * furrow);
    return mix(tone, mix(tone * .9f, crop, inside), .6f * share);
}

// Rules change at the edge of the palace square and of a city's ground, so these keep the tiles' straight edges.
Tone builtOn(Tone tone, const WorldLand& land, Vec2 at) {
    constexpr float ROAD_WIDTH = .16f;
    const Ground ground = land.at(tileAt(at)).ground;
    if (ground == Ground::Paving) {
        const float joint = ramp(.0f, .06f, std::min(toLine(at.x * 6), toLine(at.y * 6)));
        return PAVING * (.9f + .07f * joint + .05f * dice(floorInt(at.x * 6), floorInt(at.y * 6)));
    }
    if (ground != Ground::Royal) return tone;
    // A place is road if a step of ROAD_WIDTH along either diagonal leaves the Royal tiles. This
    // also rings the paving, which is a ground of its own.
    for (Vec2 side : {Vec2{1, 1}, Vec2{1, -1}, Vec2{-1, 1}, Vec2{-1, -1}})
        if (land.at(tileAt(at + side * ROAD_WIDTH)).ground != Ground::Royal) return ROAD;
    return tone;
}

Tone withWater(Tone tone, const Sample& here, Vec2 point) {
    // The beach begins at a share of .36, moved by bank: at .30 for bank 1, a wide beach, and at
    // .42 for bank -1, a narrow one.
    const float beach = SHORE - .1f - .06f * here.bank;
    tone = mix(tone, MEADOW * .94f, .5f * ramp(.04f, beach, here.water));
    tone = mix(tone, BEACH, ramp(beach - .035f, beach + .02f, here.water));
    tone = mix(tone, WET_SAND, .7f * ramp(SHORE - .04f, SHORE, here.water));
    // The same limit at which the last line begins to blend in water, so the early return leaves
    // no step in colour.
    if (here.water < SHORE - .006f) return tone;
    Tone water = mix(SHALLOWS, WATER, ramp(SHORE, SHORE + .17f, here.water));
    // Begins at .7, so a river of one tile, with .75 in its middle, stays light while wide water
    // grows dark.
    water = mix(water, DEEPS, ramp(.7f, 1.02f, here.water + .05f * here.bank));
    // Measured in map pixels and stretched sideways, so ripples lie flat on the screen rather than
    // along the tiles.
    const float ripple = waves(point.x / 34, point.y / 5, RIPPLE) + .4f * here.bank;
    water = mix(water, FOAM, .2f * ramp(.72f, 1.05f, ripple));
    water = mix(water, FOAM, .6f * ramp(SHORE + .026f, SHORE + .004f, here.water));
    return mix(tone, water, ramp(SHORE - .006f, SHORE + .004f, here.water));
}

Tone pixelAt(const WorldLand& land, const Sample& here, Vec2 point) {
    const Vec2 at = toTiles(point);
    Tone tone = here.tone;
    // What is built or sown stops at the water's edge. It comes before withWater, which lays the
    // beach over it.
    if (here.water < SHORE) {
        if (here.farmed > .5f) tone = farmland(tone, at, ramp(.5f, .8f, here.farmed));
        tone = builtOn(tone, land, at);
        const float grid = ramp(.012f, 0, std::min(toLine(at.x), toLine(at.y)));
        tone *= 1 - .04f * grid + .022f * waves(point.x / 4, point.y / 2.6f, SPECK);
    }
    return here.water > .04f ? withWater(tone, here, point) : tone;
}

// Each has its place on a grid of the whole map, so that blocks agree about those on their edges.
void drawTufts(nx::Drawing& drawing, const WorldLand& land, Vec2 corner, int side) {
    constexpr float CELL = 46;
    // One cell more on each side, since a tuft stands anywhere within its cell and its blades lean
    // out of it. A side of 632 gives 13 + 3 cells, and the loops take both ends.
    const int left = floorInt(corner.x / CELL) - 1, top = floorInt(corner.y / CELL) + 1;
    const int cells = static_cast<int>(static_cast<float>(side) / CELL) + 3;
    for (int y = top - cells; y <= top; ++y) {
        for (int x = left; x <= left + cells; ++x) {
            const Vec2 point = CELL * (Vec2(x, y) + Vec2{dice(x, y, TUFT), dice(y, x, TUFT)}), at = toTiles(point);
            if (dice(x, y) > .3f + .45f * waves(at.x * 1.5f, at.y * 1.5f, TUFT)) continue;
            const Sample here = sampleAt(land, at);
            // The limit of .25 keeps tufts off the beach.
            if (here.water > .25f || here.farmed > .5f || land.at(tileAt(at)).ground == Ground::Paving) continue;
            const Vec2 foot{point.x - corner.x, corner.y - point.y};
            const float height = 6 + 5 * dice(x, y, SPECK);
            nx::Path blades;
            for (float lean : {-1.f, .15f, 1.f})
                blades.moveTo(foot + Vec2{lean * 2.4f - 1.1f, 0})
                    .lineTo(foot + Vec2{lean * 6, -height * (1 - .3f * std::abs(lean))})
                    .lineTo(foot + Vec2{lean * 2.4f + 1.1f, 0})
                    .close();
            drawing.fill(blades, dice(x, y, DRY) < .25f ? nx::Color{214, 220, 156, 150} : nx::Color{70, 108, 54, 150});
        }
    }
}

}  // namespace

nx::Image paintBlock(const WorldLand& land, Vec2 corner, int side, float density) {
    const auto extent = static_cast<float>(side);
    nx::Drawing drawing({extent, extent}, density);
    // Two more than the full steps, because the last pixel needs the knot behind it even if the
    // steps don't divide the side. 474 pixels give 81 knots.
    const int pixels = static_cast<int>(drawing.pixels().width), knots = pixels / STEP + 2;
    // The middle of a pixel on the map; image rows go down while the map's y goes up.
    const auto pointAt = [&](int x, int y) { return corner + (Vec2(x, -y) + Vec2{.5f, -.5f}) / density; };

    std::vector<Sample> samples, row(knots);
    samples.reserve(knots * knots);
    for (int y = 0; y < knots; ++y)
        for (int x = 0; x < knots; ++x) samples.push_back(sampleAt(land, toTiles(pointAt(x * STEP, y * STEP))));

    const auto share = [](int pixel) { return static_cast<float>(pixel % STEP) / STEP; };
    nx::Image image(pixels, pixels);
    for (int y = 0; y < pixels; ++y) {
        const Sample* above = &samples[y / STEP * knots];
        // Knots are blended downwards once for a row of pixels, which leaves one blend per pixel
        // in the loop below.
        for (int x = 0; x < knots; ++x) row[x] = between(above[x], above[x + knots], share(y));
        for (int x = 0; x < pixels; ++x)
            put(image, x, y, pixelAt(land, between(row[x / STEP], row[x / STEP + 1], share(x)), pointAt(x, y)));
    }
    drawing.image(image);
    drawTufts(drawing, land, corner, side);
    return drawing.take();
}

nx::Image paintOverview(const WorldLand& land) {
    nx::Image image(land.getSide(), land.getSide());
    for (int y = 0; y < image.height; ++y) {
        for (int x = 0; x < image.width; ++x) {
            // The image starts in the border's corner, so the border is taken off to get the tile.
            const WorldLand::Tile tile = land.at({x - land.getBorder(), y - land.getBorder()});
            put(image, x, y, tile.isWater() ? WATER : toneOf(tile));
        }
    }
    return image;
}

}  // namespace corvanth::WorldGround
