/*
 * Prices one kind of goods in either money and compares that with the balance that kingData()
 * holds at the moment of the call.
 */
#include "package/people/guildshop/model/vo/GuildShopVo.h"

#include <algorithm>

#include "package/common/global/model/KingData.h"
#include "protocol/GuildProtocol.h"

namespace corvanth {
namespace {

std::int64_t balanceOf(GUILD_MONEY_TYPE money) {
    return money == GUILD_MONEY_TYPE::SCORE ? kingData().guild.guildIntegral : kingData().guild.guildMoney;
}

}  // namespace

GuildShopVo::GuildShopVo(const pt_guild_shop_item& data)
    : id(data.id),
      num(data.num),
      sort(data.sort),
      buyPrice(data.price),
      unionPrice(data.union_price),
      item(createBaseItemVo(data.item_tid)) {}

int GuildShopVo::getMaxBuyNum(GUILD_MONEY_TYPE money) const {
    // A balance of 250 at a price of 60 affords 4; with 3 in stock SCORE gives 3, while FUND
    // ignores the stock and gives 4. A price of 0 counts as 1 to avoid dividing by zero.
    const std::int64_t affordable = balanceOf(money) / std::max(getPrice(money), 1);
    const int most = money == GUILD_MONEY_TYPE::SCORE ? std::max(num, 0) : INT32_MAX;
    return static_cast<int>(std::clamp<std::int64_t>(affordable, 0, most));
}

bool GuildShopVo::getMoneyIsEnough(GUILD_MONEY_TYPE money) const { return getPrice(money) <= balanceOf(money); }

}  // namespace corvanth
