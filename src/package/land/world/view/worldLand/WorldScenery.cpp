/*
 * Paints the things that stand on tiles, by two ways that share getFrame. Mountains are computed:
 * heightAt fills a square relief, and paintMountain projects it to the screen column by column,
 * with colours from toneAt. Everything else is drawn: paintGrowth scatters pieces over the tile
 * and drawPiece picks the shape for each. Chance hangs on cover and variant alone, so a picture
 * comes out the same whenever it is painted again.
 */
#include "package/land/world/view/worldLand/WorldScenery.h"

#include <glm/geometric.hpp>
#include <vector>

#include "core/art/Scenery.h"
#include "package/land/world/view/worldLand/Grain.h"

namespace corvanth::WorldScenery {
namespace {

using namespace grain;
using glm::mix;
using nx::Color;
using nx::Path;
using nx::Vec2;
using Cover = WorldLand::Cover;

// --- mountains: a relief, lit from the upper left and seen from the front --------------------------------------------

const Tone TURF{138, 164, 98}, FOREST{84, 126, 84}, STONE{184, 176, 152}, SNOW{252, 250, 242}, SHADE{52, 82, 100},
    MIST{196, 210, 190};
constexpr float FOOT = 204;  // pixels from the middle of a mountain to its rim

struct Shape {
    float height;     // pixels
    float steepness;  // 1 is a cone; above, its flanks are hollow
    float blunt, rugged;
    float treeLine, snowLine;  // shares of its height
    float mist;                // around its foot, which sets it off from the one in front
};

// Heights stay around 1, so a line of 9 is out of reach: a Hill gets neither stone nor snow, and
// Peak alone has a snow line.
Shape shapeOf(Cover cover) {
    if (cover == Cover::Hill) return {150, 1.45f, .07f, .13f, 9, 9, 0};
    if (cover == Cover::Crag) return {175, 1.9f, .012f, .6f, .3f, 9, 0};
    if (cover == Cover::Mountain) return {290, 1.6f, .006f, .4f, .5f, 9, .3f};
    return {350, 1.55f, .001f, .42f, .3f, .55f, .45f};
}

// From 0 to about 1, for a place within the circle of radius 1.
float heightAt(const Shape& shape, Vec2 at, int seed) {
    // The second wave swaps x and y to get a different pattern from the same seed.
    const Vec2 bent = at + .1f * Vec2{waves(at.x * 2.2f, at.y * 2.2f, seed), waves(at.y * 2.2f, at.x * 2.2f, seed)};
    const auto summit = [&](Vec2 top, float radius, float height) {
        const Vec2 way = (bent - top) / radius;
        // Height falls with the distance from the top. Blunt sits under the root and rounds the
        // tip: .07 leaves 1 - .26 = .74 there, which a Hill's steepness turns into .64. The max
        // keeps pow from a negative base, which would give no number.
        return height * std::pow(std::max(0.f, 1 - std::sqrt(glm::dot(way, way) + shape.blunt)), shape.steepness);
    };
    float height = summit({0, .05f}, .94f, 1);
    // Three lesser summits about a third of a turn apart. Taking the larger height instead of the
    // sum leaves saddles between them.
    for (int i = 0; i < 3; ++i) {
        const float turn = 2.1f * static_cast<float>(i) + 6.3f * dice(seed, 0) + dice(seed, i, 1);
        height =
            std::max(height, summit(.42f * Vec2{std::cos(turn), std::sin(turn)}, .56f, .42f + .26f * dice(seed, i)));
    }
    // Ridges run down from the summit, and lesser ones from them.
    const Vec2 out = bent / (glm::length(bent) + .22f);
    // Where a wave crosses zero, the absolute value has a kink, which stands up as a sharp crest.
    float ridges = .5f * (.4f - std::abs(waves(out.x * 2.6f, out.y * 2.6f, seed + 4))), weight = .3f;
    // Runs three times, at 5, 10.5 and 22.05, each with less than half the weight of the one
    // before.
    for (float fine = 5; fine < 30; fine *= 2.1f, weight *= .45f)
        ridges += weight * (.4f - std::abs(waves(bent.x * fine + bent.y, bent.y * fine - bent.x, seed + 1)));
    // Ridges fade with the height, from full strength above .22 to nothing at the rim, so they
    // can't raise ground outside the mountain.
    return std::max(0.f, height + shape.rugged * ridges * std::min(height * 1.8f, .4f));
}

Tone toneAt(const Shape& shape, Vec2 at, float height, glm::vec3 normal, int seed) {
    const glm::vec3 light = glm::normalize(glm::vec3{-.8f, -.12f, .58f});
    const float patch = waves(at.x * 6, at.y * 6, seed + 2), crowns = waves(at.x * 40, at.y * 40, seed + 3);
    Tone tone =
        mix(TURF, FOREST * (1 + .06f * crowns), ramp(.02f, shape.treeLine > 1 ? 1.1f : .3f, height + .05f * patch));
    // A steep slope has a small normal.z and counts as higher, so rock breaks through there below
    // the tree line.
    const float bare = height + .13f * patch + .5f * (.5f - normal.z) + .03f * crowns;
    tone = mix(tone, STONE, ramp(shape.treeLine - .07f, shape.treeLine + .1f, bare));
    // The other way round for snow, which holds where the ground is flat.
    tone =
        mix(tone, SNOW, ramp(shape.snowLine, shape.snowLine + .03f, height + .06f * patch + .3f * (normal.z - .45f)));
    const float lit = glm::dot(normal, light);
    tone = mix(tone * (.76f + .4f * lit), SHADE, .6f * ramp(.55f, -.15f, lit));
    // The second ramp takes the mist away again at the very rim, where the mountain ends.
    return mix(tone, MIST, shape.mist * ramp(.3f, .04f, height) * ramp(0, .05f, height));
}

nx::Image paintMountain(Cover cover, int variant, float density) {
    const Shape shape = shapeOf(cover);
    const nx::Rect frame = getFrame(cover);
    // Variants lie 7 apart and the noise uses seed to seed + 4, so neither variants nor covers
    // share a pattern.
    const int seed = 40 * static_cast<int>(cover) + 7 * variant;
    nx::Image image(static_cast<int>(frame.width * density), static_cast<int>(frame.height * density));
    const int side = image.width;
    const float cell = 2.f / static_cast<float>(side);
    const auto placeOf = [&](int x, int y) { return Vec2(x, y) * cell - 1.f; };  // y from the front to the back
    // Square, as wide as the image; y runs into the depth here, not up the picture.
    std::vector<float> relief(side * side);
    for (int y = 0; y < side; ++y)
        for (int x = 0; x < side; ++x) relief[y * side + x] = heightAt(shape, placeOf(x, y), seed);

    // Column by column from the front: each place fills the pixels that it rises above all before it.
    for (int x = 1; x < side - 1; ++x) {
        float filled = 0;
        Tone tone = TURF;
        float solid = 0;
        for (int y = 1; y < side - 1; ++y) {
            const float* height = &relief[y * side + x];
            const Vec2 at = placeOf(x, y);
            // Height of the place above the image's lower edge. Depth is halved, as on the tiles,
            // and frame.y is negative, so it lifts the centre: for a Mountain, height .5 in the
            // middle gives 0 + 145 + 102 = 247, times density. The cap keeps the rows inside the
            // image.
            const float top = std::min((at.y * FOOT / 2 + *height * shape.height - frame.y) * density,
                                       static_cast<float>(image.height - 1));
            if (top <= filled || *height <= 0) continue;
            // Differences span two cells, hence the 2 * cell * FOOT pixels as the upright part of
            // the normal.
            const Vec2 slope = Vec2{height[1] - height[-1], height[side] - height[-side]} * shape.height;
            tone = toneAt(shape, at, *height, glm::normalize(glm::vec3(-slope, 2 * cell * FOOT)), seed);
            // Fades in over the first 13 pixels of height, so the foot melts into the ground.
            solid = ramp(0, 13, *height * shape.height);
            // The first place in a column only sets filled, so the ground in front of the mountain
            // stays clear.
            for (int row = floorInt(filled > 0 ? filled : top); row < floorInt(top); ++row)
                put(image, x, image.height - 1 - row, tone, solid);
            filled = top;
        }
        // The topmost pixel is covered just by the fraction that the last place reaches into it.
        put(image, x, image.height - 1 - floorInt(filled), tone, solid * glm::fract(filled));  // a smooth skyline
    }
    return image;
}

// --- what grows and lies about --------------------------------------------------------------------------------------

void drawReeds(Isometric& pen, float luck) {
    for (int i = 0; i < 7; ++i) {
        const float x = 2.6f * static_cast<float>(i - 3), height = 20 + 9 * std::sin(x * 2.3f + luck * 9);
        const Vec2 tip{x * 1.9f + 2, -height};
        pen.d.stroke(Path().moveTo({x, 0}).curveTo({x, -height * .6f}, tip), 1.4f, Color{84, 112, 58, 255});
        if (i % 2) pen.d.stroke(Path::line(tip, tip + Vec2{2, -6}), 3, Color{150, 108, 66, 255});
    }
}

void drawFlowers(Isometric& pen, int variant, float luck) {
    // Indexed by variant, so it needs as many colours as there are VARIANTS.
    constexpr Color PETALS[] = {{250, 240, 214, 255}, {244, 208, 92, 255}, {232, 156, 172, 255}, {186, 168, 226, 255}};
    for (int i = 0; i < 4; ++i) {
        const Vec2 head{13 * std::sin(static_cast<float>(i) * 2.4f + luck * 9), -3 - 2.2f * static_cast<float>(i)};
        pen.d.stroke(Path::line(head, head + Vec2{0, 5}), 1.1f, Color{84, 122, 66, 200});
        pen.d.fill(Path::ellipse(head, 2.2f, 1.8f), PETALS[variant]);
    }
}

void drawRuin(Isometric& pen, int variant) {
    constexpr Color WALL{172, 166, 148, 255};
    pen.shadow(0, 0, 70, 56, 10);
    pen.block({-4, -26}, 62, 9, 22, WALL);
    pen.block({-20, -26, 22}, 28, 9, 11, WALL);
    pen.block({-31, -2}, 9, 40, 17, WALL);
    drawProp(pen, variant % 2 ? "stele" : "rocks");
}

void drawBamboo(Isometric& pen, float luck) {
    constexpr Color CANE{104, 142, 62, 255}, LEAVES{74, 128, 66, 255};
    pen.roundShadow({2, 0}, 16);
    for (int cane = -2; cane <= 2; ++cane) {
        const auto aside = static_cast<float>(cane);
        const Vec2 foot{3 * aside, 0}, tip{9 * aside + 4, -72 - 18 * luck + 7 * std::abs(aside)};
        pen.d.stroke(Path().moveTo(foot).curveTo({foot.x, tip.y * .6f}, tip), 2.2f, CANE);
        for (float up : {.55f, .7f, .85f, 1.f}) {
            // The cane rises straight from its foot and bends later, so its drift to the side goes
            // with about the square of the height; leaves placed by up * up stay on it.
            const Vec2 node{mix(foot.x, tip.x, up * up), tip.y * up};
            for (float side : {-1.f, 1.f})
                pen.d.fill({node, node + Vec2{7 * side, -4}, node + Vec2{15 * side, 4}, node + Vec2{6 * side, 3}},
                           nx::shade(LEAVES, .6f * (up - .7f) - .09f * side));
        }
    }
}

// One of the several things on a tile.
void drawPiece(Isometric& pen, Cover cover, int variant, float luck) {
    constexpr Color LEAF{88, 128, 68, 255}, LIGHT_LEAF{132, 156, 72, 255}, BLOOM{232, 170, 180, 255};
    // Both come from one throw, but the factor 17 makes colour and kind jump about as height
    // grows: luck .5 gives height 69 and dye .5.
    const float height = 56 + 26 * luck, dye = glm::fract(luck * 17);
    if (cover == Cover::Pine || (cover == Cover::Wood && dye < .2f)) return drawPine(pen, height * 1.15f);
    if (cover == Cover::Tree || cover == Cover::Wood) return drawTree(pen, height, mix(LEAF, LIGHT_LEAF, dye * dye));
    if (cover == Cover::Blossom) return drawTree(pen, height * .9f, dye < .3f ? LIGHT_LEAF : BLOOM);
    if (cover == Cover::Reeds) return drawReeds(pen, luck);
    if (cover == Cover::Flowers) return drawFlowers(pen, variant, luck);
    if (cover == Cover::Ruin) return drawRuin(pen, variant);
    if (cover == Cover::Bamboo) return drawBamboo(pen, luck);
    const float size = .6f + .7f * luck;
    const nx::Drawing::Placed sized(pen.d, {0, 0}, {size, size});
    drawProp(pen, cover == Cover::Rocks ? "rocks" : "bush");
}

int piecesOf(Cover cover, int variant) {
    // In the order of Cover. The zeros belong to None and the mountains, which aren't made of
    // pieces.
    constexpr int LEAST[] = {0, 0, 0, 0, 0, 1, 13, 4, 9, 1, 2, 5, 8, 3, 1};
    const int least = LEAST[static_cast<int>(cover)];
    return cover == Cover::Ruin ? least : least + variant % 3;
}

nx::Image paintGrowth(Cover cover, int variant, float density) {
    constexpr float GOLDEN_ANGLE = 2.39996f, SPREAD = 112;
    const int pieces = piecesOf(cover, variant), seed = 10 * static_cast<int>(cover) + variant;
    std::vector<Vec2> places;
    for (int i = 0; i < pieces; ++i) {  // as seeds lie in a flower: evenly, but in no rows
        const float turn = GOLDEN_ANGLE * static_cast<float>(i) + 6 * dice(seed, 0) + .7f * dice(seed, i, 1);
        // The root gives every piece about the same area. 15 is the largest number of pieces, a
        // Wood's 13 + 2, whose last one lies 112 * .98 = 110 pixels out.
        const float far = pieces == 1 ? 0 : SPREAD * std::sqrt((static_cast<float>(i) + .4f) / 15);
        places.push_back(far * Vec2{std::cos(turn), std::sin(turn) / 2} * (pieces < 8 ? 1.25f : 1.f));
    }
    // Here y points down, so those further back are drawn first and get covered by the nearer
    // ones.
    std::ranges::sort(places, {}, [](Vec2 place) { return place.y; });
    const nx::Rect frame = getFrame(cover);
    // Puts the origin on the middle of the tile: for a Wood 152 from the left and -76 + 232 = 156
    // from the top.
    nx::Drawing drawing({frame.width, frame.height}, density, {-frame.x, frame.y + frame.height});
    Isometric pen(drawing);
    for (int i = 0; i < pieces; ++i) {
        const nx::Drawing::Placed placed(drawing, places[i]);
        drawPiece(pen, cover, variant, dice(seed, i, 2));
    }
    return drawing.take();
}

bool isRock(Cover cover) { return WorldLand::Tile{.cover = cover}.isRock(); }

}  // namespace

// The picture's box around the middle of its tile, y upwards. A Hill gets 102 below and 150 + 30
// above, so 282 in all; the 30 leave room for ridges over the summit. What is drawn must stay
// inside.
nx::Rect getFrame(Cover cover) {
    if (isRock(cover)) return {-FOOT, -FOOT / 2, 2 * FOOT, FOOT / 2 + std::max(FOOT / 2, shapeOf(cover).height + 30)};
    if (cover == Cover::Wood || cover == Cover::Bamboo) return {-152, -76, 304, 232};
    // Relies on the order of Cover: trees come before Rocks and need the tall box, the rest lies
    // low.
    return cover < Cover::Rocks ? nx::Rect{-128, -64, 256, 212} : nx::Rect{-116, -56, 232, 128};
}

nx::Image paint(Cover cover, int variant, float density) {
    return isRock(cover) ? paintMountain(cover, variant, density) : paintGrowth(cover, variant, density);
}

}  // namespace corvanth::WorldScenery
