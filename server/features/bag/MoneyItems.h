// Which money an item stands for.
#pragma once

#include <optional>

#include "config/defines/GameDefine.h"
#include "config/defines/ItemDefine.h"
#include "config/rows/ItemRows.h"

namespace corvanth {

// One item is worth its first effect parameter of it.
inline std::optional<MoneyType> moneyOf(const ItemRow& item) {
    using namespace ITEM_USE_EFFECT_TYPE;
    if (item.effect == GOLD) return MoneyType::Gold;
    if (item.effect == MONEY) return MoneyType::Coin;
    const bool isResource = (item.effect == RESOURCE || item.effect == SAFE_RESOURCE) &&
                            item.subtype >= ITEM_SUB_TYPE::WOOD && item.subtype <= ITEM_SUB_TYPE::IRON_ORE;
    return isResource ? std::optional(static_cast<MoneyType>(item.subtype)) : std::nullopt;
}

}  // namespace corvanth
