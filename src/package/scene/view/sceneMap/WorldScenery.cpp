/*
 * Paints the picture that stands on a tile, from its cover, a variant and a pixel density.
 * getFrame() gives the rectangle around the tile's origin, with y counted upwards, and both
 * painters size their image by it. Rocky covers go through paintMountain(), which samples
 * heightAt() into a grid and colours the visible places with toneAt(). The rest go through
 * paintGrowth(), which scatters pieces and hands each to drawPiece(). The seeds are made of cover
 * and variant alone; keep density out of them, or the shapes would change with the resolution.
 */
#include "package/scene/view/sceneMap/WorldScenery.h"

#include <glm/geometric.hpp>
#include <vector>

#include "core/art/Scenery.h"
#include "package/scene/view/sceneMap/Grain.h"

namespace corvanth::WorldScenery {
namespace {

using namespace grain;
using glm::mix;
using nx::Color;
using nx::Path;
using nx::Vec2;
using Cover = WorldLand::Cover;

// --- mountains: a relief, lit from the upper left and seen from the front --------------------------------------------

const Tone TURF{122, 150, 92}, FOREST{78, 114, 78}, STONE{150, 150, 136}, SNOW{246, 246, 240}, HAZE{70, 92, 108};
constexpr float FOOT = 228;  // pixels from the middle of a mountain to its rim

struct Shape {
    float height;     // pixels
    float steepness;  // 1 is a cone; above, its flanks are hollow
    float rugged;
    float treeLine, snowLine;  // shares of its height
};

// Only the last shape can bear snow: heights end at about 1, so a snow line of 9 is out of reach.
// A cover not named here falls through to that snowy shape.
Shape shapeOf(Cover cover) {
    if (cover == Cover::Hill) return {84, 1.05f, .2f, 1.3f, 9};
    if (cover == Cover::Crag) return {118, 1.7f, .75f, .2f, 9};
    if (cover == Cover::Mountain) return {205, 1.35f, .5f, .42f, 9};
    return {285, 1.4f, .48f, .22f, .56f};
}

// From 0 to about 1, for a place within the circle of radius 1.
float heightAt(const Shape& shape, Vec2 at, int seed) {
    const Vec2 bent = at + .13f * Vec2{waves(at.x * 2.2f, at.y * 2.2f, seed), waves(at.y * 2.2f, at.x * 2.2f, seed)};
    const auto summit = [&](Vec2 top, float radius, float height) {
        const Vec2 way = (bent - top) / radius;
        // Added under the root, this rounds the tip: with .09 the middle of a summit gives 1 - .3
        // = .7 before the power, with .002 about .96.
        const float blunt = shape.rugged < .3f ? .09f : .002f;
        // The max keeps the base from going negative outside the radius, where a fractional power
        // would give NaN.
        return height * std::pow(std::max(0.f, 1 - std::sqrt(glm::dot(way, way) + blunt)), shape.steepness);
    };
    float height = summit({0, .05f}, .92f, 1);
    for (int i = 0; i < 3; ++i) {
        const float turn = 2.1f * static_cast<float>(i) + 6.3f * dice(seed, 0) + dice(seed, i, 1);
        height = std::max(height, summit(.38f * Vec2{std::cos(turn), std::sin(turn)}, .58f, .5f + .3f * dice(seed, i)));
    }
    float ridges = 0, weight = .55f;
    // Four rounds, at 3.2, 6.7, 14.1 and 29.6, each with less than half the weight of the one
    // before. The abs turns the zero crossings of the waves into sharp crests.
    for (float fine = 3.2f; fine < 30; fine *= 2.1f, weight *= .46f)
        ridges += weight * (.45f - std::abs(waves(bent.x * fine + bent.y, bent.y * fine - bent.x, seed + 1)));
    // Scaled by the height itself, so that the ridges die out towards the rim and ground of height
    // 0 stays at 0.
    return std::max(0.f, height + shape.rugged * ridges * std::min(height * 1.6f, .42f));
}

Tone toneAt(const Shape& shape, Vec2 at, float height, glm::vec3 normal, int seed) {
    const glm::vec3 light = glm::normalize(glm::vec3{-.72f, -.2f, .66f});
    const float patch = waves(at.x * 7, at.y * 7, seed + 2), crowns = waves(at.x * 46, at.y * 46, seed + 3);
    Tone tone = mix(TURF, FOREST * (1 + .14f * crowns), ramp(-.1f, .3f, patch * .6f + std::min(height * 2, .5f) - .2f));
    // Steep places bare their rock further down: a vertical wall counts as .25 higher, level
    // ground as .15 lower. For snow it is the other way round, so it clings to level ground.
    const float bare = height + .1f * patch + .4f * (.62f - normal.z);
    tone = mix(tone, STONE * (1 + .04f * crowns), ramp(shape.treeLine - .06f, shape.treeLine + .08f, bare));
    tone =
        mix(tone, SNOW, ramp(shape.snowLine, shape.snowLine + .04f, height + .07f * patch + .16f * (normal.z - .5f)));
    const float lit = glm::dot(normal, light);
    return mix(tone * (.72f + .42f * lit), HAZE, .42f * ramp(.45f, -.15f, lit));
}

nx::Image paintMountain(Cover cover, int variant, float density) {
    const Shape shape = shapeOf(cover);
    const nx::Rect frame = getFrame(cover);
    const int seed = 40 * static_cast<int>(cover) + 7 * variant;
    nx::Image image(static_cast<int>(frame.width * density), static_cast<int>(frame.height * density));
    const int side = image.width;
    const float cell = 2.f / static_cast<float>(side);
    const auto placeOf = [&](int x, int y) { return Vec2(x, y) * cell - 1.f; };  // y from the front to the back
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
            // Depth is drawn at half its length and the height added on top. For Mountain at
            // density 1, a place at y 0 with height .5 reaches 0 + 102.5 + 114 = 216.5 rows from
            // the bottom.
            const float top = std::min((at.y * FOOT / 2 + *height * shape.height - frame.y) * density,
                                       static_cast<float>(image.height - 1));
            if (top <= filled || *height <= 0) continue;
            // The neighbours lie two cells apart, hence 2 * cell * FOOT as the upright part of the
            // normal. They are also why both loops leave out the outermost places.
            const Vec2 slope = Vec2{height[1] - height[-1], height[side] - height[-side]} * shape.height;
            tone = toneAt(shape, at, *height, glm::normalize(glm::vec3(-slope, 2 * cell * FOOT)), seed);
            solid = ramp(0, 13, *height * shape.height);
            // The first place to show in a column fills nothing and only sets where the picture
            // begins, so the pixels below the foot stay clear.
            for (int row = floorInt(filled > 0 ? filled : top); row < floorInt(top); ++row)
                put(image, x, image.height - 1 - row, tone, solid);
            filled = top;
        }
        put(image, x, image.height - 1 - floorInt(filled), tone, solid * glm::fract(filled));  // a smooth skyline
    }
    return image;
}

// --- what grows and lies about --------------------------------------------------------------------------------------

void drawReeds(Isometric& pen, float luck) {
    for (int i = 0; i < 7; ++i) {
        const float x = 2.6f * static_cast<float>(i - 3), height = 20 + 9 * std::sin(x * 2.3f + luck * 9);
        const Vec2 tip{x * 1.9f + 2, -height};
        pen.d.stroke(Path().moveTo({x, 0}).curveTo({x, -height * .6f}, tip), 1.4f, Color{108, 136, 72, 255});
        if (i % 2) pen.d.stroke(Path::line(tip, tip + Vec2{2, -6}), 3, Color{226, 210, 164, 255});
    }
}

void drawFlowers(Isometric& pen, int variant, float luck) {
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

// One of the several things on a tile.
void drawPiece(Isometric& pen, Cover cover, int variant, float luck) {
    constexpr Color LEAF{88, 128, 68, 255}, LIGHT_LEAF{132, 156, 72, 255}, BLOOM{232, 170, 180, 255};
    // One throw of luck serves twice, as the fraction of 17 times its value has little to do with
    // the size: a luck of .1 gives a height of 58.6 and a dye of .7.
    const float height = 56 + 26 * luck, dye = glm::fract(luck * 17);
    if (cover == Cover::Pine || (cover == Cover::Wood && dye < .2f)) return drawPine(pen, height * 1.15f);
    if (cover == Cover::Tree || cover == Cover::Wood) return drawTree(pen, height, mix(LEAF, LIGHT_LEAF, dye * dye));
    if (cover == Cover::Blossom) return drawTree(pen, height * .9f, dye < .3f ? LIGHT_LEAF : BLOOM);
    if (cover == Cover::Reeds) return drawReeds(pen, luck);
    if (cover == Cover::Flowers) return drawFlowers(pen, variant, luck);
    if (cover == Cover::Ruin) return drawRuin(pen, variant);
    const float size = cover == Cover::Bamboo ? 1 + .4f * luck : .6f + .7f * luck;
    const nx::Drawing::Placed sized(pen.d, {0, 0}, {size, size});
    drawProp(pen, cover == Cover::Bamboo ? "bamboo" : cover == Cover::Rocks ? "rocks" : "bush");
}

int piecesOf(Cover cover, int variant) {
    // Indexed by the number of the cover, so a new cover needs its entry at the same position. At
    // most 13 + 2 = 15 pieces come out, the same 15 by which paintGrowth() divides to stay within
    // SPREAD.
    constexpr int LEAST[] = {0, 0, 0, 0, 0, 2, 13, 5, 12, 2, 2, 5, 8, 3, 1};
    const int least = LEAST[static_cast<int>(cover)];
    return cover == Cover::Ruin ? least : least + variant % 3;
}

nx::Image paintGrowth(Cover cover, int variant, float density) {
    constexpr float GOLDEN_ANGLE = 2.39996f, SPREAD = 112;
    const int pieces = piecesOf(cover, variant), seed = 10 * static_cast<int>(cover) + variant;
    std::vector<Vec2> places;
    for (int i = 0; i < pieces; ++i) {  // as seeds lie in a flower: evenly, but in no rows
        const float turn = GOLDEN_ANGLE * static_cast<float>(i) + 6 * dice(seed, 0) + .7f * dice(seed, i, 1);
        const float far = pieces == 1 ? 0 : SPREAD * std::sqrt((static_cast<float>(i) + .4f) / 15);
        places.push_back(far * Vec2{std::cos(turn), std::sin(turn) / 2} * (pieces < 8 ? 1.25f : 1.f));
    }
    // From back to front, so that nearer pieces cover those behind them.
    std::ranges::sort(places, {}, [](Vec2 place) { return place.y; });
    const nx::Rect frame = getFrame(cover);
    // The last argument puts the tile's origin into the image, counted from the top left: for Wood
    // at 152 across and -76 + 232 = 156 down.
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

nx::Rect getFrame(Cover cover) {
    if (isRock(cover)) return {-FOOT, -FOOT / 2, 2 * FOOT, FOOT / 2 + std::max(FOOT / 2, shapeOf(cover).height + 44)};
    if (cover == Cover::Wood || cover == Cover::Bamboo) return {-152, -76, 304, 232};
    // Relies on the order of the covers: those before Rocks get the taller frame, so mind this
    // when adding or moving one.
    return cover < Cover::Rocks ? nx::Rect{-128, -64, 256, 212} : nx::Rect{-116, -56, 232, 128};
}

nx::Image paint(Cover cover, int variant, float density) {
    return isRock(cover) ? paintMountain(cover, variant, density) : paintGrowth(cover, variant, density);
}

}  // namespace corvanth::WorldScenery
