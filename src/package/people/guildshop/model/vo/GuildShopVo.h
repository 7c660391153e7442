// One kind of goods in the alliance's shop.
#pragma once

#include <cstdint>

#include "package/common/items/model/vo/ItemVo.h"

namespace corvanth {

struct pt_guild_shop_item;

enum class GUILD_MONEY_TYPE { SCORE = 1, FUND };  // a member buys with the first; stock is bought with the second

struct GuildShopVo {
    explicit GuildShopVo(const pt_guild_shop_item& data);  // throws for an unknown item

    int getPrice(GUILD_MONEY_TYPE money) const { return money == GUILD_MONEY_TYPE::SCORE ? buyPrice : unionPrice; }
    int getMaxBuyNum(GUILD_MONEY_TYPE money) const;
    bool getMoneyIsEnough(GUILD_MONEY_TYPE money) const;  // for one
    bool getIsStockNumEnough() const { return num > 0; }

    int id, num, sort, buyPrice, unionPrice;
    ItemVo item;
};

}  // namespace corvanth
