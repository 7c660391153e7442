/*
 * Builds item values and answers questions about them from their table row. Items from the server
 * pass through known, which attaches the row or logs the tid and yields nothing; createBaseItemVo
 * fetches the row directly. The getters read itemCfgData without a check, so an ItemVo has to come
 * from one of these makers before they are called.
 */
#include "package/common/items/model/vo/ItemVo.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/Param.h"
#include "config/Params.h"
#include "config/defines/ItemDefine.h"
#include "config/rows/ItemRows.h"
#include "core/GameMode.h"
#include "core/utils/LogUtil.h"
#include "core/utils/PathUtil.h"
#include "package/common/global/model/GameData.h"
#include "package/common/global/model/KingData.h"
#include "package/common/items/model/vo/ItemGain.h"
#include "protocol/ProtocolType.h"

namespace corvanth {
namespace {

// Takes the item by value and fills in its row, so callers only name the fields that their record
// has.
std::optional<ItemVo> known(ItemVo item) {
    item.itemCfgData = Game->Config.getConfig<ItemRow>().find(item.tid);
    if (item.itemCfgData) return item;
    logError("item_data has no config:" + std::to_string(item.tid));
    return std::nullopt;
}

}  // namespace

std::string ItemVo::getIconPath() const { return PathUtil::getItemIconPath(itemCfgData->icon); }

std::string ItemVo::getItemIconDisplayNumStr() const {
    return itemCfgData->displayStr ? std::string(lang(itemCfgData->displayStr)) : "";
}

// True while the expiry lies ahead; an item with 0, which never expires, gives false.
bool ItemVo::getIsExpiredTime() const { return expiredTime > gameData().getServerTime(); }

int ItemVo::getMaxUseNum() const {
    if (!is(ITEM_TYPE::OTHN, ITEM_SUB_TYPE::STRENGTH)) return num;
    const int cap = Game->Config.getSystemParam(Params::ENERGY_CAP);
    const int room = cap - std::max(kingData().energy, 0);
    // With a cap of 100 and energy 35 there is room for 65; packs of 20 then allow 65 / 20 = 3,
    // even if he holds 5. The inner max keeps a display of 0 from dividing by zero.
    return room > 0 ? std::min(num, room / std::max(1, itemCfgData->display)) : 1;
}

bool ItemVo::getIsIncrease() const {
    // A range test, so the effects between these two must stay consecutive in the enum.
    return getEffect() >= ITEM_USE_EFFECT_TYPE::INCREASE_WOOD && getEffect() <= ITEM_USE_EFFECT_TYPE::INCREASE_IRON;
}

bool ItemVo::isCanEquipComposeType() const {
    return is(ITEM_TYPE::OTHN, ITEM_SUB_TYPE::KING_EQUIP_BREAK) ||
           is(ITEM_TYPE::OTHN, ITEM_SUB_TYPE::KING_EQUIP_INHERIT);
}

bool ItemVo::isCanLookType() const {
    return is(ITEM_TYPE::OTHN, ITEM_SUB_TYPE::TREASURE_MAP_FULL) ||
           is(ITEM_TYPE::OTHN, ITEM_SUB_TYPE::TREASURE_MAP_WORN);
}

ItemVo createBaseItemVo(int tid, int num, std::int64_t expiredTime) {
    return {.tid = tid, .num = num, .expiredTime = expiredTime, .itemCfgData = &Game->Config.getConfig<ItemRow>(tid)};
}

bool isKnownItem(int tid) { return known({.tid = tid}).has_value(); }

std::vector<ItemGain> knownItems(std::vector<ItemGain> items) {
    // The rest keep their order, and repeated tids are not merged.
    std::erase_if(items, [](const ItemGain& item) { return !isKnownItem(item.tid); });
    return items;
}

std::vector<const ItemRow*> getItemListByType(int type, int subType) {
    std::vector<const ItemRow*> rows;
    for (const ItemRow& row : Game->Config.getConfig<ItemRow>())
        if (row.type == type && row.subtype == subType) rows.push_back(&row);
    // Stable, so rows with an equal sort value stay in table order.
    std::ranges::stable_sort(rows, {}, &ItemRow::sort);
    return rows;
}

const GiftRow& getGiftOfItem(int tid) {
    // The first effect parameter of the item is the key of its gift row.
    return Game->Config.getConfig<GiftRow>(Game->Config.getConfig<ItemRow>(tid).effect_param.at(0));
}

std::optional<ItemVo> createServerItemVo(const pt_item& record) {
    return known({.id = record.id,
                  .tid = record.tid,
                  .num = record.num,
                  .expiredTime = record.expired_time,
                  .source = record.source});
}

std::optional<ItemVo> createServerItemVo(const pt_item_num& record) {
    // The tid also serves as id here, so id does not tell two such records of one item apart.
    return known({.id = record.tid, .tid = record.tid, .num = record.num});
}

}  // namespace corvanth
