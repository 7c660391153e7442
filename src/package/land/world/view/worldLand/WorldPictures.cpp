/*
 * Connects picture names with the painters of the world. A name holds a folder and two numbers, or
 * is one of a few fixed words; describe tells size and density from it without painting, and load
 * reads it the same way and paints. Both must take the same sizes for a name, so BLOCK_SIDE and
 * WorldScenery::getFrame serve on both sides. The only state is the land, which is just read.
 */
#include "package/land/world/view/worldLand/WorldPictures.h"

#include <algorithm>
#include <charconv>

#include "package/land/world/view/worldLand/WorldChart.h"
#include "package/land/world/view/worldLand/WorldGround.h"
#include "package/land/world/view/worldLand/WorldScenery.h"
#include "platform/gfx/Atlas.h"

namespace corvanth {
namespace {

constexpr std::string_view GROUND = "world/ground/", SCENERY = "world/scenery/";
constexpr int BLOCK_SIDE = WorldPictures::BLOCK + 2 * WorldPictures::SEAM;
constexpr float GROUND_DENSITY = .75f, BEST_DENSITY = 1.5f, CHART_DENSITY = .92f;
// Holds a block to what the atlas takes: 632 map pixels at .75 make 474.
static_assert(BLOCK_SIDE * GROUND_DENSITY <= nx::Atlas::LARGEST);

struct Pair {
    int first = 0, second = 0;
};

std::string nameOf(std::string_view folder, Pair pair) {
    return std::string(folder) + std::to_string(pair.first) + "_" + std::to_string(pair.second);
}

// Reverses nameOf. The second number must reach the end of the name, so longer names don't pass.
// Minus signs are read too, which blocks left of or below the map's corner need.
std::optional<Pair> pairIn(std::string_view folder, std::string_view name) {
    if (!name.starts_with(folder)) return {};
    Pair pair;
    const char* end = name.data() + name.size();
    const auto first = std::from_chars(name.data() + folder.size(), end, pair.first);
    if (first.ptr == end || std::from_chars(first.ptr + 1, end, pair.second).ptr != end) return {};
    return pair;
}

std::optional<Pair> sceneryIn(std::string_view name) {
    const auto pair = pairIn(SCENERY, name);
    // Both numbers become indices of tables in WorldScenery, so they are checked here. Cover 0 is
    // None and has no picture.
    const bool known = pair && pair->first > 0 && pair->first < std::ssize(WorldLand::COVERS) && pair->second >= 0 &&
                       pair->second < WorldLand::VARIANTS;
    return known ? pair : std::nullopt;
}

std::size_t quarterIn(std::string_view name) {
    // Gives the size of CHART if the name isn't there, which the callers test for.
    return std::ranges::find(WorldChart::CHART, name) - WorldChart::CHART.begin();
}

}  // namespace

std::string WorldPictures::blockName(int column, int row) { return nameOf(GROUND, {column, row}); }
std::string WorldPictures::sceneryName(WorldLand::Cover cover, int variant) {
    return nameOf(SCENERY, {static_cast<int>(cover), variant});
}

std::optional<nx::PictureSource::Info> WorldPictures::describe(std::string_view name) {
    // Any column and row will do, even far outside, as the land repeats its edge tiles there.
    if (pairIn(GROUND, name)) return Info{.size = {BLOCK_SIDE, BLOCK_SIDE}, .density = GROUND_DENSITY};
    if (const auto scenery = sceneryIn(name)) {
        const nx::Rect frame = WorldScenery::getFrame(static_cast<WorldLand::Cover>(scenery->first));
        // The density at which the longer side still fits the atlas; tall mountains may get less
        // than BEST_DENSITY.
        const float fits = (nx::Atlas::LARGEST - 2) / std::max(frame.width, frame.height);
        return Info{.size = {frame.width, frame.height}, .density = std::min(fits, BEST_DENSITY)};
    }
    const auto side = static_cast<float>(_land->getSide());
    if (name == OVERVIEW) return Info{.size = {side, side}, .density = 1};
    const nx::Vec2 bound = WorldChart::BOUND, quarter = WorldChart::HALF + WorldChart::OVERLAP;
    if (quarterIn(name) < WorldChart::CHART.size())
        return Info{.size = {quarter.x, quarter.y}, .density = CHART_DENSITY};
    if (name == WorldChart::LAND_LEVELS) return Info{.size = {bound.x, bound.y}, .density = CHART_DENSITY / 2};
    return {};
}

nx::Image WorldPictures::load(std::string_view name, float density) {
    if (const auto block = pairIn(GROUND, name)) {
        // Blocks count from the bottom but are painted from their upper left corner, hence the row
        // + 1. Block 2, 3 starts at 2 * 624 - 4 = 1244 and 4 * 624 + 4 = 2500.
        const nx::Vec2 corner(block->first * BLOCK - SEAM, (block->second + 1) * BLOCK + SEAM);
        return WorldGround::paintBlock(*_land, corner, BLOCK_SIDE, density);
    }
    if (const auto scenery = sceneryIn(name))
        return WorldScenery::paint(static_cast<WorldLand::Cover>(scenery->first), scenery->second, density);
    if (const std::size_t quarter = quarterIn(name); quarter < WorldChart::CHART.size())
        return WorldChart::paint(*_land, quarter, density);
    if (name == WorldChart::LAND_LEVELS) return WorldChart::paintLandLevels(density);
    // Whatever matched nothing above ends here, so ask describe first whether a name is known.
    return WorldGround::paintOverview(*_land);
}

}  // namespace corvanth
