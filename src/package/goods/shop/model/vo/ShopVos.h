// The offers of the shops, as the server tells them. `parse` gives nothing for one that our tables cannot show.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "config/Lang.h"
#include "package/common/items/model/vo/ItemGain.h"
#include "package/goods/shop/model/vo/GoodsVo.h"

namespace corvanth {

struct pt_daily_deal;
struct pt_hide_gift_data;
struct pt_merchant_item;
struct pt_shop_item;
struct pt_super_gift_item;

// Logs and gives nothing for an unknown item or kind of money.
std::optional<GoodsVo> parseGoods(int id, int tid, int payType, int price);

std::string yuanText(int fen);  // 600 gives "6", 648 gives "6.48"

struct SellGoodsVo : GoodsVo {
    int state = 0, label = 0, sort = 0;
    int buyCount = 0, dayBuy = 0, weekBuy = 0, mainCityLvl = 0;

    static std::optional<SellGoodsVo> parse(const pt_shop_item& data);
    std::string getStateStr() const;  // its tag; may be empty
};

struct MerchantGoodsVo : GoodsVo {
    int discount = 0;  // per ten thousand of the full price
    int titleType = 0, label = 0;
    bool canBuy = false;

    static std::optional<MerchantGoodsVo> parse(const pt_merchant_item& data);
    int getDiscountPercent() const { return discount / 1000; }  // in tenths; 10 and more is none
};

// A pack of several items for gold.
struct GiftOfferVo : GoodsVo {
    int name = 0, icon = 0;
    int cost = 0, buyAward = 0;  // what it is worth; coins on top
    std::vector<ItemGain> items;

    Markup getGiftName() const { return lang(name); }
    double getLocalCountDiscount() const;  // tenths of its worth, cut to one decimal
};

struct SuperGiftVo : GiftOfferVo {
    int giftId = 0;
    bool isSellEnd = false;

    static std::optional<SuperGiftVo> parse(const pt_super_gift_item& data);
    bool getIsFreeGift() const { return price <= 0; }
    bool canTakeFree() const { return getIsFreeGift() && !isSellEnd; }
    std::string getIconPath() const;
};

struct HideGiftVo : GiftOfferVo {
    int discount = 0;  // in hundredths of a tenth
    std::int64_t endTime = 0;

    static HideGiftVo parse(const pt_hide_gift_data& data);
    double getServerDisCount() const { return discount / 100.; }
};

struct PayGoodsVo {
    int amount = 0;  // fen
    int moneyType = 0;

    double getPayPrice() const;  // yuan
};

struct DailyDealVo {
    int id = 0, rmb = 0;  // fen
    int name = 0, desc = 0;
    int limits = 0, times = 0;
    std::vector<ItemGain> awardList;
    std::string goodsId;

    static DailyDealVo parse(const pt_daily_deal& data);
    bool isCanBuy() const { return times < limits; }
};

}  // namespace corvanth
