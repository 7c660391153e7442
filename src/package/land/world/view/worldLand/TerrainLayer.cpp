/*
 * Draws the ground from square painted blocks and the scenery on it tile by tile. show is told
 * what the camera sees, asks the picture cache for the blocks there and a little beyond, and lets
 * go of those far behind; draw then works from the area last shown. Pictures may have no texture
 * yet, so drawing has to cope with gaps: missing ground is covered by the coarse overview, and
 * missing scenery is left out. Scenery comes from the shared land, except where clearScenery has
 * set a flag.
 */
#include "package/land/world/view/worldLand/TerrainLayer.h"

#include <algorithm>

#include "core/renderobject/SpriteRo.h"
#include "package/land/world/model/WorldPixels.h"
#include "package/land/world/view/worldLand/Grain.h"
#include "package/land/world/view/worldLand/WorldPictures.h"
#include "package/land/world/view/worldLand/WorldScenery.h"
#include "platform/Engine.h"
#include "platform/gfx/Renderer.h"
#include "platform/gfx/TexturePart.h"

namespace corvanth {
namespace {

using namespace SceneDefine;
using grain::dice, grain::floorInt;
using Cover = WorldLand::Cover;

constexpr float BLOCK = WorldPictures::BLOCK;
// The second is the larger, so a block just requested is not dropped and painted again when the
// camera sways to and fro.
constexpr float PAINTED_AHEAD = 400, KEPT_BEHIND = 700;  // map pixels around what is seen
// How far scenery reaches from the middle of its tile.
constexpr float REACH_ASIDE = 340, REACH_UP = 580, REACH_DOWN = 170;

nx::PictureCache& pictures() { return nx::Engine::get().pictures(); }

}  // namespace

// Both ends are included. Rounding goes down, so an area that begins half a block left of zero
// starts at column -1, where a plain cast would give 0.
TerrainLayer::Span TerrainLayer::Span::around(nx::Rect area, float margin) {
    return {floorInt((area.x - margin) / BLOCK), floorInt((area.y - margin) / BLOCK),
            floorInt((area.x + area.width + margin) / BLOCK), floorInt((area.y + area.height + margin) / BLOCK)};
}

bool TerrainLayer::Span::holds(int column, int row) const {
    return column >= left && column <= right && row >= bottom && row <= top;
}

TerrainLayer::TerrainLayer(std::shared_ptr<const WorldLand> land)
    : _land(std::move(land)),
      _cleared(TILE_COUNT_X * TILE_COUNT_Y + 1),
      _overview(pictures().get(WorldPictures::OVERVIEW, PRIORITY_SCENE_OBJ)) {
    // Slot 0 stays empty; drawScenery returns on Cover::None before it looks up a picture.
    for (std::size_t cover = 1; cover < _scenery.size(); ++cover)
        for (int variant = 0; variant < WorldLand::VARIANTS; ++variant)
            _scenery[cover][variant] =
                pictures().get(WorldPictures::sceneryName(static_cast<Cover>(cover), variant), PRIORITY_SCENE_OBJ);
}

void TerrainLayer::show(nx::Rect seen) {
    _seen = seen;
    const Span ahead = Span::around(seen, PAINTED_AHEAD);
    // _seen above changes with every call, but the blocks need work only when the range ahead
    // reaches other ones.
    if (std::exchange(_requested, ahead) == ahead) return;
    releaseOutside(Span::around(seen, KEPT_BEHIND));
    // What is seen goes first: the wider request skips blocks already listed, so these keep the
    // front priority.
    request(Span::around(seen, 0), PRIORITY_MAP_FRONT);
    request(ahead, PRIORITY_MAP);
}

void TerrainLayer::releaseGround() {
    // Without this, the next show over the same area would return early and request no ground.
    _requested = {};
    releaseOutside({});
}

void TerrainLayer::request(Span span, int priority) {
    // A block is listed once at most, since releaseOutside removes its picture from the cache by
    // name.
    for (int row = span.bottom; row <= span.top; ++row)
        for (int column = span.left; column <= span.right; ++column)
            if (std::ranges::none_of(_blocks, [&](const Block& b) { return b.column == column && b.row == row; }))
                _blocks.push_back({column, row, pictures().get(WorldPictures::blockName(column, row), priority)});
}

void TerrainLayer::releaseOutside(Span kept) {
    std::erase_if(_blocks, [&](const Block& block) {
        if (kept.holds(block.column, block.row)) return false;
        pictures().remove(block.picture->name);
        return true;
    });
}

void TerrainLayer::clearScenery(const Footprint& tiles) {
    tiles.forEachTile([this](TilePos tile) {
        // Tiles off the map have no flag to set, and rock keeps its scenery even under a
        // footprint.
        if (WorldGeometry::isOnMap(tile) && !_land->at(tile).isRock())
            _cleared[WorldGeometry::getTileIndexByPos(tile)] = true;
    });
}

Cover TerrainLayer::getCover(TilePos tile) const {
    // Tiles beyond the map have no flag either, but the land is still asked for their cover.
    const bool cleared = WorldGeometry::isOnMap(tile) && _cleared[WorldGeometry::getTileIndexByPos(tile)];
    return cleared ? Cover::None : _land->at(tile).cover;
}

void TerrainLayer::draw(const nx::DrawContext& context) {
    drawGround(context);
    // Rows of tiles across the screen, from the far ones to the near: x + y is a row, x - y a column.
    const auto rowAt = [](float y) { return floorInt((WorldPixels::HEIGHT - y) / HALF_TILE_SIZE_Y); };
    const auto columnAt = [](float x) { return floorInt((x - WorldPixels::WIDTH / 2) / HALF_TILE_SIZE_X); };
    const int left = columnAt(_seen.x - REACH_ASIDE), right = columnAt(_seen.x + _seen.width + REACH_ASIDE);
    // Scenery stands up from its tile, so rows far below the picture can still reach into it,
    // while those above need a smaller margin. Going from far to near lets nearer pieces cover
    // farther ones.
    for (int row = rowAt(_seen.y + _seen.height + REACH_DOWN) - 1; row <= rowAt(_seen.y - REACH_UP); ++row)
        for (int column = left + ((left + row) & 1); column <= right; column += 2)
            drawScenery(context, {(row + column) / 2, (row - column) / 2});
}

// Blurred, but of the right colours, under the blocks that are still being painted.
void TerrainLayer::drawOverview(const nx::DrawContext& context) const {
    if (!nx::hasPixels(context.renderer, *_overview)) return;
    const int border = _land->getBorder();
    const nx::Vec2 corner = WorldPixels::getTileTop({-border, _land->getSide() - border});
    // One unit of the picture is one tile. It starts at the land's left corner; its first axis
    // runs right and down along x, its second right and up against y.
    const nx::Affine tiles{HALF_TILE_SIZE_X, -HALF_TILE_SIZE_Y, HALF_TILE_SIZE_X, HALF_TILE_SIZE_Y, corner.x, corner.y};
    const nx::Size size = _overview->size;
    context.renderer.quad(*_overview->texture, context.world * tiles, {0, 0, size.width, size.height}, _overview->uv,
                          {.blend = nx::Blend::NONE});
}

void TerrainLayer::drawGround(const nx::DrawContext& context) {
    constexpr float OVERLAP = 1;  // or rounding would open cracks between them
    // Cutting SEAM - OVERLAP from each side leaves BLOCK + 2 * OVERLAP of the picture, which is
    // just the size drawn, so nothing is stretched.
    constexpr float RIM = (WorldPictures::SEAM - OVERLAP) / (BLOCK + 2 * WorldPictures::SEAM);
    const Span seen = Span::around(_seen, 0);
    const auto shows = [&](const Block& block) { return seen.holds(block.column, block.row); };
    // Read anew at each draw, since a texture may have arrived in the meantime.
    for (Block& block : _blocks) block.page = nx::pageOf(block.picture->texture.get());
    if (std::ranges::any_of(_blocks, [&](const Block& block) { return shows(block) && !block.page; }))
        drawOverview(context);
    // This reorders _blocks itself, so no other code may count on their order. Row and column
    // settle ties, which keeps the order steady from frame to frame.
    std::ranges::sort(_blocks, {}, [](const Block& block) {  // those of one page make one batch
        return std::tuple(block.page, block.row, block.column);
    });
    for (const Block& block : _blocks) {
        if (!shows(block) || !block.picture->texture) continue;
        const nx::Vec2 corner = nx::Vec2(block.column, block.row) * BLOCK - OVERLAP;
        const nx::Rect& uv = block.picture->uv;
        context.renderer.quad(
            *block.picture->texture, context.world, {corner.x, corner.y, BLOCK + 2 * OVERLAP, BLOCK + 2 * OVERLAP},
            {uv.x + uv.width * RIM, uv.y + uv.height * RIM, uv.width * (1 - 2 * RIM), uv.height * (1 - 2 * RIM)},
            {.blend = nx::Blend::NONE});
    }
}

// True only for rock with rock on all four sides; the rim of a range does not count.
bool TerrainLayer::isInsideRange(TilePos tile) const {
    const auto isRock = [&](int x, int y) { return _land->at({tile.x + x, tile.y + y}).isRock(); };
    return isRock(0, 0) && isRock(1, 0) && isRock(-1, 0) && isRock(0, 1) && isRock(0, -1);
}

// Reeds stand in the water's edge; all else keeps back from it.
nx::Vec2 TerrainLayer::awayFromWater(TilePos tile) const {
    constexpr float STEP_BACK = .24f;  // tiles
    const auto wet = [&](int x, int y) { return _land->at({tile.x + x, tile.y + y}).isWater() ? STEP_BACK : 0; };
    if (_land->at(tile).cover == Cover::Reeds) return {0, 0};
    // Water at x - 1 alone gives x = 0.24, a step towards x + 1, which is right and down on the
    // screen. Water on opposite sides cancels out.
    const float x = wet(-1, 0) - wet(1, 0), y = wet(0, -1) - wet(0, 1);
    return {HALF_TILE_SIZE_X * (x - y), -HALF_TILE_SIZE_Y * (x + y)};
}

// No two look alike: each is a little larger or smaller, and stands a little beside the middle of its tile.
void TerrainLayer::drawScenery(const nx::DrawContext& context, TilePos tile) const {
    constexpr float LEAST_SIZE = .82f, SIZES = .34f, STRAY = 56, GREATER = 1.25f;
    const Cover cover = getCover(tile);
    if (cover == Cover::None) return;
    // The mask stands for a remainder, so VARIANTS must be a power of two; it also keeps negative
    // tile positions in range. Adding the position gives neighbours along x with the same stored
    // variant different pictures.
    const int variant = (_land->at(tile).variant + tile.x + 2 * tile.y) & (WorldLand::VARIANTS - 1);
    const nx::Picture& picture = *_scenery[static_cast<std::size_t>(cover)][variant];
    if (!picture.texture) return;
    // From 0.82 to just under 1.16; inside a range the factor below makes that about 1.03 to 1.45.
    float size = LEAST_SIZE + SIZES * dice(tile.x, tile.y);
    if (isInsideRange(tile)) {  // fewer and greater ones
        // Leaves every other tile empty, like one colour of a chessboard.
        if ((tile.x + tile.y) & 1) return;
        size *= GREATER;
    }
    // Up to 28 pixels aside and 14 up or down. Salts 1 and 2 keep this apart from the size, and as
    // dice depends only on its arguments, nothing jumps between frames.
    const nx::Vec2 stray{dice(tile.x, tile.y, 1) - .5f, (dice(tile.x, tile.y, 2) - .5f) / 2};
    const nx::Vec2 foot = nx::Vec2(WorldPixels::getTileCenter(tile)) + stray * STRAY + awayFromWater(tile);
    const nx::Rect frame = WorldScenery::getFrame(cover);
    context.renderer.quad(*picture.texture, context.world,
                          {foot.x + frame.x * size, foot.y + frame.y * size, frame.width * size, frame.height * size},
                          picture.uv, {});
}

}  // namespace corvanth
