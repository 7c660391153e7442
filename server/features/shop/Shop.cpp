/*
 * Sells goods within limits for the day and the week, and prices missing items in coins for other
 * features. A purchase is checked whole, then paid, then counted, and finally announced; handing
 * over the items is left to the caller. The counts serve both the checks and the list the client
 * sees, so they change only after the payment.
 */
#include "server/features/shop/Shop.h"

#include <algorithm>

#include "config/defines/ItemDefine.h"
#include "config/defines/ShopDefine.h"
#include "protocol/ItemProtocol.h"
#include "server/Content.h"
#include "server/Deeds.h"
#include "server/Numbers.h"
#include "server/Saving.h"
#include "server/features/bag/Bag.h"

namespace corvanth {

const ShopGoodsRow& goodsAsked(World& world, int goods) { return rowAsked<ShopGoodsRow>(world, goods); }

// Goods sold for another currency are passed over, and null means that coins do not buy the item.
const ShopGoodsRow* findCoinGoods(World& world, int item) {
    for (const ShopGoodsRow& goods : content(world).getConfig<ShopGoodsRow>())
        if (goods.tid == item && goods.pay_type == static_cast<int>(MoneyType::Coin)) return &goods;
    return nullptr;
}

Price priceIn(int payType, std::int64_t amount) { return {.money = {{static_cast<MoneyType>(payType), amount}}}; }

Price itemsOrCoins(Player& player, const Awards& items) {
    Price price;
    for (const AwardLine& need : items) {
        const ShopGoodsRow* goods = findCoinGoods(player.world, need.tid);
        // Needing 5 and having 2 at a price of 100, he gives 2 items and 300 coins. Where coins do
        // not buy the item nothing counts as missing, so all 5 are asked of his bag.
        const int missing = goods ? std::max(need.num - player.state<Bag>().count(need.tid), 0) : 0;
        price.items.push_back({need.tid, need.num - missing});
        // Widened before multiplying, as price times amount may not fit an int.
        if (missing) price.money[MoneyType::Coin] += std::int64_t{goods->price} * missing;
    }
    return price;
}

void spendItem(Player& player, int item, bool mayBuy, int num) {
    // The announcement counts the whole amount, including items that were paid for in coins.
    pay(player, mayBuy ? itemsOrCoins(player, {{item, num}}) : Price{.items = {{item, num}}});
    player.world.announce(Deed::ItemUsed{player, item, num});
}

void Shop::check(const ShopGoodsRow& goods, int num) const {
    refuseUnless(num > 0);
    checkCityLevel(_player, goods.main_city_lvl);
    // A limit of 0 means none. With a limit of 5 and 3 bought, 2 more pass and 3 are refused. The
    // subtraction stands on the limit's side so that a huge amount cannot overflow a sum.
    refuseUnless(!goods.day_buy || num <= goods.day_buy - valueIn(_today, goods.key), REFUSED::LIMIT_REACHED);
    refuseUnless(!goods.week_buy || num <= goods.week_buy - valueIn(_thisWeek, goods.key), REFUSED::LIMIT_REACHED);
    checkPrice(_player, priceOf(goods).times(num));
}

void Shop::buy(const ShopGoodsRow& goods, int num) {
    // Checked here even if the caller has done so, since something may have changed in between.
    check(goods, num);
    pay(_player, priceOf(goods).times(num));
    if (goods.week_buy) _thisWeek[goods.key] += num;
    if (goods.day_buy) {
        _today[goods.key] += num;
        // The list shows the day's count alone, so only goods with a daily limit need an update.
        _player.send(SC_SHOP_INFO{{describe(goods)}});
    }
    _player.world.announce(Deed::Bought{_player, SOURCE_ITEM_SHOP_BUY, goods.tid, num});
}

void Shop::newDay() {
    // Nothing was counted, so the client's list is still right.
    if (_today.empty()) return;
    _today.clear();
    tellAll();
}

pt_shop_item Shop::describe(const ShopGoodsRow& goods) const {
    return {.type = ShopDefine::SELL_SHOP,
            .id = goods.key,
            .tid = goods.tid.id,
            .pay_type = goods.pay_type,
            .price = goods.price,
            .state = goods.state,
            .buy_count = valueIn(_today, goods.key),
            .day_buy = goods.day_buy,
            .week_buy = goods.week_buy,
            .day_reset = goods.day_buy ? 1 : 0,
            .main_city_lvl = goods.main_city_lvl,
            .label = goods.label,
            .sort = goods.key};
}

void Shop::tellAll() const {
    SC_SHOP_INFO info;
    // Sends all goods, including those his city level does not open yet; the required level goes
    // along with each.
    for (const ShopGoodsRow& goods : content(_player.world).getConfig<ShopGoodsRow>())
        info.item_list.push_back(describe(goods));
    _player.send(info);
}

KEPT(Player, Shop)

}  // namespace corvanth
