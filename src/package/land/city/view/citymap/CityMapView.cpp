/*
 * Keeps sprites for the blocks of ground around the screen. setMapPos turns the root's place and
 * scale into a range of blocks, makes the missing ones and renews the time of those in range;
 * update then counts down the blocks outside it and drops them when their time is up. Both work on
 * _shown, the current range, and on _holdsUnseen, which tells update whether there may be anything
 * to drop. The coarse blocks stand apart from this and stay until clear.
 */
#include "package/land/city/view/citymap/CityMapView.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "core/GameMode.h"
#include "core/managers/TextureCache.h"
#include "package/common/global/model/KingData.h"
#include "platform/Engine.h"
#include "platform/gfx/Picture.h"

namespace corvanth {
namespace {

using namespace SceneDefine;

constexpr int MAX_BLOCK_X = (CITY_WIDTH + CITY_BLOCK_WIDTH - 1) / CITY_BLOCK_WIDTH;
constexpr int MAX_BLOCK_Y = (CITY_HEIGHT + CITY_BLOCK_HEIGHT - 1) / CITY_BLOCK_HEIGHT;
constexpr int BLOCK_OFFSET_Y = MAX_BLOCK_Y * CITY_BLOCK_HEIGHT - CITY_HEIGHT;  // the top row ends with the city
constexpr std::string_view TEXTURE_GROUP = "MapTexture";
constexpr float REMAIN_TIME = 3;  // seconds that a block outlives its being seen

}  // namespace

CityMapView::CityMapView(nx::Node& parent) { _ccnode.setParent(&parent, SceneZOrders::Map); }

CityMapView::~CityMapView() { clear(); }

void CityMapView::clear() {
    // Has to be asked before the lists are emptied, since the answer is read from the coarse
    // sprites.
    const bool hasPictures = std::ranges::any_of(_coarse, [](const Block& block) { return block.sprite != nullptr; });
    _blocks.clear();
    _coarse.clear();
    // The default range ends before it begins, so it equals none that getBlockRange returns, and
    // the next setMapPos cannot stop early.
    _shown = {};
    if (hasPictures) Game->TextureCache.removeTextureByGroup(TEXTURE_GROUP);
}

CityMapView::BlockRange CityMapView::getBlockRange(nx::Vec2 root, float scale) const {
    const int margin = kingData().getIsNewer() ? 2 : 1;
    const auto column = [](float x) {
        // Rounding up gives columns that count from 1: exactly one block width is still column 1,
        // a little more is column 2. At 0 the result would be 0, which the clamp lifts to 1.
        return std::clamp(static_cast<int>(std::ceil(x / CITY_BLOCK_WIDTH)), 1, MAX_BLOCK_X);
    };
    const auto row = [](float y) {
        return std::clamp(static_cast<int>(std::ceil(y / CITY_BLOCK_HEIGHT)), 1, MAX_BLOCK_Y);
    };
    // Undoes the root's shift and scale: a root.x of -500 at scale 0.5 puts the left edge at 1000.
    // The scale must not be 0. BLOCK_OFFSET_Y is added here because makeBlock takes it off when
    // placing the sprites.
    const float left = -root.x / scale, bottom = -root.y / scale + BLOCK_OFFSET_Y;
    const float right = left + static_cast<float>(Game->Settings.width) / scale;
    const float top = bottom + static_cast<float>(Game->Settings.height) / scale;
    return {std::max(column(left) - margin, 1), std::max(row(bottom) - margin, 1),
            std::min(column(right) + margin, MAX_BLOCK_X), std::min(row(top) + margin, MAX_BLOCK_Y)};
}

void CityMapView::setMapPos(nx::Vec2 root, float scale) {
    const BlockRange range = getBlockRange(root, scale);
    if (range == _shown) return;
    _shown = range;
    _holdsUnseen = true;
    // From the middle outwards, in the order in which the player looks at them.
    std::vector<std::pair<int, int>> places;
    for (int y = range.bottom; y <= range.top; ++y)
        for (int x = range.left; x <= range.right; ++x) places.emplace_back(x, y);
    // Measures in doubled coordinates, so that a middle between two blocks needs no fractions: in
    // columns 1 to 4, column 2 is 1 away and column 1 is 3 away.
    auto away = [&](const auto& place) {
        return std::max(std::abs(2 * place.first - range.left - range.right),
                        std::abs(2 * place.second - range.bottom - range.top));
    };
    // What is asked for last is painted first.
    std::stable_sort(places.begin(), places.end(), [&](const auto& a, const auto& b) { return away(a) > away(b); });
    for (const auto& [x, y] : places)
        for (const CityMapLayer& layer : CITY_MAP_LAYER) {
            if (layer.layer == CITY_MAP_LAYER_FAR1) continue;
            const Key key{layer.layer, x, y};
            auto found = _blocks.find(key);
            // A block without a picture is entered too, so its picture is not looked up again
            // while the entry lasts.
            if (found == _blocks.end()) found = _blocks.emplace(key, makeBlock(layer, x, y)).first;
            found->second.remainTime = REMAIN_TIME;
        }
    if (!_coarse.empty()) return;
    // The coarse ground is small and soon there: whoever scrolls faster than blocks are painted sees no holes.
    for (int y = 1; y <= MAX_BLOCK_Y; ++y)
        for (int x = 1; x <= MAX_BLOCK_X; ++x) _coarse.push_back(makeBlock(CITY_MAP_LAYER[0], x, y));
}

int CityMapView::getBlockCount() const {
    return static_cast<int>(std::count_if(_blocks.begin(), _blocks.end(),
                                          [](const auto& block) { return block.second.sprite != nullptr; }));
}

CityMapView::Block CityMapView::makeBlock(const CityMapLayer& layer, int x, int y) const {
    Block block;
    block.url =
        "map/" + std::to_string(layer.resId) + "/front/pic" + std::to_string(x) + "_" + std::to_string(y) + ".csprite";
    if (!nx::Engine::get().pictures().exists(block.url)) return block;
    block.sprite = std::make_unique<SpriteRo>(block.url, PRIORITY_MAP_FRONT);
    Game->TextureCache.setTextureGroup(block.url, TEXTURE_GROUP);
    block.sprite->setAnchorPoint(0, 0);
    block.sprite->setPosition(static_cast<float>((x - 1) * CITY_BLOCK_WIDTH),
                              static_cast<float>((y - 1) * CITY_BLOCK_HEIGHT - BLOCK_OFFSET_Y));
    block.sprite->setParent(_ccnode.getNode(), layer.zOrder);
    return block;
}

void CityMapView::update(float seconds) {
    // The flag is cleared here and set again below as long as an unseen block remains; after that,
    // calls return at once until the range changes.
    if (!std::exchange(_holdsUnseen, false)) return;
    for (auto block = _blocks.begin(); block != _blocks.end();) {
        const bool shown = _shown.contains(block->first[1], block->first[2]);
        // The time runs only for blocks out of sight, as the test for shown ones ends before the
        // subtraction. With steps of one second, 3 becomes 2, 1, then 0, and the third step drops
        // the block.
        if (shown || (block->second.remainTime -= seconds) > 0) {
            _holdsUnseen |= !shown;
            ++block;
            continue;
        }
        // The texture goes first, because its url is lost with the entry.
        Game->TextureCache.removeTexture(block->second.url);
        block = _blocks.erase(block);
    }
}

}  // namespace corvanth
