// What the screens of the alliance's shop share.
#pragma once

#include <string>

#include "core/mvc/Cell.h"
#include "package/people/guildshop/model/vo/GuildShopVo.h"

namespace corvanth {

inline constexpr int TEXT_GUILD_STOCK = 29006;

bool mayRestock();
std::string guildMoneyText(GUILD_MONEY_TYPE money, const std::string& text);       // after the money's picture
void showGuildGoods(Cell card, const GuildShopVo& goods, GUILD_MONEY_TYPE money);  // a GuildGoods of the kit

}  // namespace corvanth
