/*
 * Works out what the storehouse page shows for a resource: the split of its plunderable part, and
 * the packs worth listing.
 */
#include "package/land/storehouse/model/StoreHouseDefine.h"

#include <algorithm>

#include "config/defines/BuildDefine.h"
#include "config/defines/ItemDefine.h"
#include "package/common/global/model/KingData.h"
#include "package/common/items/model/vo/ItemVo.h"
#include "package/goods/bag/model/InBag.h"
#include "package/goods/shop/model/ShopModel.h"
#include "package/land/building/model/BuildModel.h"
#include "package/land/building/model/vo/CityBuildBaseVo.h"

namespace corvanth {
namespace {

constexpr int WOOD_PROTECTION = 5;  // attribute and effect of the welfare house; food, stone and iron follow

}  // namespace

Protection getProtection(MoneyType resource) {
    // Wood gives 5 and the resource after it 6, so this relies on both numberings running in the
    // same order.
    const int key = WOOD_PROTECTION + static_cast<int>(resource) - static_cast<int>(MoneyType::Wood);
    const CityBuildBaseVo* house = model<BuildModel>().getBuildVoByBuildType(BUILD_TYPE::WelfareHouse);
    // Without a welfare house the capacity is 0 and everything open is exposed.
    const std::int64_t capacity = house ? house->getBuildAttrValue(key) + house->getAttrLocalValue(key) : 0;
    const std::int64_t open = kingData().getUnSafeMoneyNum(resource);
    // With a capacity of 1000, an open amount of 1500 gives 1000 covered and 500 exposed; 600
    // gives 600 and 0.
    return {capacity, std::min(open, capacity), std::max<std::int64_t>(open - capacity, 0)};
}

std::vector<const ItemRow*> getStoreHouseItems(MoneyType resource) {
    auto rows = getItemListByType(ITEM_TYPE::RESOURCE, static_cast<int>(resource));
    // A row stays only if it is a safe resource pack and the player either holds one or can buy it
    // for coins.
    std::erase_if(rows, [](const ItemRow* row) {
        const bool canBeHad = inBag(row->key) > 0 || model<ShopModel>().getCoinGoods(row->key);
        return row->effect != ITEM_USE_EFFECT_TYPE::SAFE_RESOURCE || !canBeHad;
    });
    return rows;
}

}  // namespace corvanth
