// The sell shop as one player sees it, and the coin prices that other features take from it.
//
//     pay(player, itemsOrCoins(player, {{RENAME_ITEM, 1}}));
//     const ShopGoodsRow& goods = goodsAsked(world, msg.shop_id);  // then Price price = priceOf(goods)
#pragma once

#include <map>
#include <vector>

#include "config/rows/ShopRows.h"
#include "server/Saved.h"
#include "server/features/bag/Awards.h"
#include "server/features/bag/Trade.h"

namespace corvanth {

class World;
struct pt_shop_item;

const ShopGoodsRow& goodsAsked(World& world, int goods);  // refuses an unknown id
const ShopGoodsRow* findCoinGoods(World& world, int item);
Price priceIn(int payType, std::int64_t amount);
inline Price priceOf(const ShopGoodsRow& goods) { return priceIn(goods.pay_type, goods.price); }
// The items that he has, and the shop's coins for those that he lacks. What coins do not buy he must have.
Price itemsOrCoins(Player& player, const Awards& items);
// Takes some for an order that uses them, with `mayBuy` the price of those that he lacks. Refuses.
void spendItem(Player& player, int item, bool mayBuy, int num = 1);

class Shop {
public:
    explicit Shop(Player& player) : _player(player) {}

    void check(const ShopGoodsRow& goods, int num) const;  // refuses for his level, the limits or the price
    void buy(const ShopGoodsRow& goods, int num);          // takes the price; the caller hands the items over

    void newDay();
    void newWeek() { _thisWeek.clear(); }
    void tellAll() const;

private:
    pt_shop_item describe(const ShopGoodsRow& goods) const;

    Player& _player;
    std::map<int, int> _today, _thisWeek;  // bought, of the goods with a limit
    SAVED(_today, _thisWeek)
};

}  // namespace corvanth
