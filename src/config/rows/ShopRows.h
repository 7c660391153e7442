// What is sold. The game learns all of it from its server, so only the local one reads these tables.
#pragma once

#include "config/Row.h"

namespace corvanth {

inline constexpr int LAST_GOODS_ID = 127;  // requests name goods in one byte

struct ShopGoodsRow {
    static constexpr std::string_view TABLE = "shop_goods";
    int key = 0;
    ItemID tid;
    int pay_type = 5;  // MoneyType
    int price = 0;
    int label = 0;                  // its tab
    int state = 0;                  // its tag: 1 hot, 2 new, 3 cheap
    int day_buy = 0, week_buy = 0;  // limits; 0 for none
    int main_city_lvl = 0;
};
BOOST_DESCRIBE_STRUCT(ShopGoodsRow, (), (tid, pay_type, price, label, state, day_buy, week_buy, main_city_lvl))

struct MerchantBundle {
    ItemID tid;
    int num = 0;
    int pay_type = 5, price = 0;  // before his discount
};
BOOST_DESCRIBE_STRUCT(MerchantBundle, (), (tid, num, pay_type, price))

// One row of the merchant's stall, and what he may put on it.
struct MerchantRow {
    static constexpr std::string_view TABLE = "merchant_goods";
    int key = 0;
    TextID label;
    std::vector<MerchantBundle> bundles;
};
BOOST_DESCRIBE_STRUCT(MerchantRow, (), (label, bundles))

struct SuperGiftTier {
    int id = 0, next = 0;  // the last names itself
    ItemID item_id;
    int icon = 0;
    int cost = 0, cost_buy = 0;  // gold: what it is worth, what is paid
    GiftID award;
    int buy_award = 0;  // coins on top
    int union_ = 0;
};
BOOST_DESCRIBE_STRUCT(SuperGiftTier, (), (id, next, item_id, icon, cost, cost_buy, award, buy_award, union_))

struct SuperGiftKind {
    TextID gift_name;
    int must = 0;  // 1: always on offer
    int type = 0, weight = 0;
    std::vector<SuperGiftTier> gift_type;  // buying one brings the next
};
BOOST_DESCRIBE_STRUCT(SuperGiftKind, (), (gift_name, must, type, weight, gift_type))

// A slot, and the kinds of gift of which it shows one.
struct SuperGiftRow {
    static constexpr std::string_view TABLE = "super_gift_config";
    int key = 0;
    std::vector<SuperGiftKind> item_list;
};
BOOST_DESCRIBE_STRUCT(SuperGiftRow, (), (item_list))

// A gift that is offered once, for a while, when the player has come so far.
struct LimitGiftRow {
    static constexpr std::string_view TABLE = "limit_gift_config";
    enum Condition { PALACE_LEVEL = 1, VIP_LEVEL };
    int key = 0;
    int cond_type = 0, max_progress = 0;
    TextID name;
    std::vector<AwardLine> awards;
    int icon = 0;
    int cost = 0, price = 0, buy_award = 0;  // as of a super gift
    int seconds = 0;
};
BOOST_DESCRIBE_STRUCT(LimitGiftRow, (), (cond_type, max_progress, name, awards, icon, cost, price, buy_award, seconds))

// What real money buys; its key in digits is the goods id.
struct PayGoodsRow {
    static constexpr std::string_view TABLE = "pay_goods";
    enum Type { RECHARGE = 1, DAILY_DEAL, EVENT };
    int key = 0;
    int type = 0;
    TextID name;
    int fen = 0, gold = 0;
    int first_bonus = 0, bonus = 0;  // more gold: with the first purchase, with each later one
};
BOOST_DESCRIBE_STRUCT(PayGoodsRow, (), (type, name, fen, gold, first_bonus, bonus))

struct DailyDealRow {
    static constexpr std::string_view TABLE = "daily_deal";
    int key = 0;
    Ref<PayGoodsRow> goods;  // none: the free one
    TextID name, desc;
    int limits = 1;
    std::vector<AwardLine> awards;
};
BOOST_DESCRIBE_STRUCT(DailyDealRow, (), (goods, name, desc, limits, awards))

struct VipShopRow {
    static constexpr std::string_view TABLE = "vip_shop";
    int key = 0;
    ItemID tid;
    int pay_type = 6, price = 0;
    int week_buy = 0, noble_limit = 0;
    int discount = 0;  // tenths of the usual price
};
BOOST_DESCRIBE_STRUCT(VipShopRow, (), (tid, pay_type, price, week_buy, noble_limit, discount))

}  // namespace corvanth
