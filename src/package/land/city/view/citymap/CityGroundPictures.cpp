/*
 * Turns a picture name into a block of the painted city, fine or coarse. Both describe and load
 * read the name through parse; load also needs the CityGround, which it builds from the plan and
 * the plots on first use and keeps for later blocks. What load paints has to match the size, seam
 * and density that describe announces.
 */
#include "package/land/city/view/citymap/CityGroundPictures.h"

#include <charconv>

#include "core/SceneDefine.h"

namespace corvanth {
namespace {

using namespace SceneDefine;

constexpr int COLUMNS = (CITY_WIDTH + CITY_BLOCK_WIDTH - 1) / CITY_BLOCK_WIDTH;
constexpr int ROWS = (CITY_HEIGHT + CITY_BLOCK_HEIGHT - 1) / CITY_BLOCK_HEIGHT;
constexpr int SEAM = 1;          // blocks overlap by this much, so that none shows its edge
constexpr int COARSE_STEP = 16;  // city pixels to one of the coarse picture

struct Block {
    int column, row;
    bool coarse;
};

std::optional<Block> parse(std::string_view name) {
    constexpr std::string_view FINE = "map/101/front/pic", COARSE = "map/50/front/pic", ENDING = ".csprite";
    const bool coarse = name.starts_with(COARSE);
    if ((!coarse && !name.starts_with(FINE)) || !name.ends_with(ENDING)) return {};
    name.remove_prefix(coarse ? COARSE.size() : FINE.size());
    name.remove_suffix(ENDING.size());
    Block block{0, 0, coarse};
    const char* end = name.data() + name.size();
    const auto column = std::from_chars(name.data(), end, block.column);
    if (column.ec != std::errc() || column.ptr == end || *column.ptr != '_') return {};
    const auto row = std::from_chars(column.ptr + 1, end, block.row);
    if (row.ec != std::errc() || row.ptr != end) return {};
    // from_chars accepts a minus sign, so pic-1_2 gets this far and is turned away here.
    if (block.column < 1 || block.column > COLUMNS || block.row < 1 || block.row > ROWS) return {};
    return block;
}

}  // namespace

std::optional<nx::PictureSource::Info> CityGroundPictures::describe(std::string_view name) {
    const auto block = parse(name);
    if (!block) return {};
    return Info{.size = {CITY_BLOCK_WIDTH, CITY_BLOCK_HEIGHT},
                .bleed = block->coarse ? 0.f : SEAM,
                .density = block->coarse ? 1.f / COARSE_STEP : 1.f};
}

nx::Image CityGroundPictures::load(std::string_view name, float) {
    // If the constructor throws, call_once leaves the flag unset and the next load tries again.
    std::call_once(_once, [this] { _ground.emplace(_plan, _plots); });
    const Block block = *parse(name);
    // Rows count from the bottom but paint counts from the top: row ROWS starts at 0, row ROWS - 1
    // one block height further down.
    const int left = (block.column - 1) * CITY_BLOCK_WIDTH, top = (ROWS - block.row) * CITY_BLOCK_HEIGHT;
    if (block.coarse) return _ground->paintCoarse(left, top, CITY_BLOCK_WIDTH / COARSE_STEP, COARSE_STEP);
    return _ground->paint(left - SEAM, top - SEAM, CITY_BLOCK_WIDTH + 2 * SEAM, CITY_BLOCK_HEIGHT + 2 * SEAM);
}

}  // namespace corvanth
