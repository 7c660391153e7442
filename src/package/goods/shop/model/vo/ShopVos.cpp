/*
 * Turns the server's shop messages into the value objects that the shop views draw. Offers that
 * name one item pass through parseGoods, which checks the item and the money, and their own parse
 * then adds limits, tags and contents; one failed check drops the whole offer. Hidden gifts and
 * daily deals skip that check and so cannot fail. Real money stays in fen and becomes yuan just
 * for display.
 */
#include "package/goods/shop/model/vo/ShopVos.h"

#include <algorithm>
#include <charconv>

#include "config/ConfigManager.h"
#include "config/defines/ShopDefine.h"
#include "core/GameMode.h"
#include "core/utils/Common.h"
#include "core/utils/LogUtil.h"
#include "package/common/items/model/vo/ItemVo.h"
#include "protocol/ProtocolType.h"

namespace corvanth {
namespace {

constexpr int TEXT_HOT = 12005, TEXT_NEW = 12006, TEXT_SPECIAL = 12007;
constexpr int TEXT_TAGS[] = {TEXT_HOT, TEXT_NEW, TEXT_SPECIAL};
constexpr int ON_SALE = 1, SOLD_OUT = 0;
constexpr int GOLD = static_cast<int>(MoneyType::Gold);

}  // namespace

// The range check must come before the cast, as money kinds count from 1 up to the size of
// MONEY_TYPES. Amount and buy limit keep their defaults here; the callers fill them in.
std::optional<GoodsVo> parseGoods(int id, int tid, int payType, int price) {
    if (!isKnownItem(tid)) return std::nullopt;
    if (payType >= 1 && payType <= std::ssize(MONEY_TYPES))
        return GoodsVo{id, tid, static_cast<MoneyType>(payType), price};
    logError("no such money: " + std::to_string(payType));
    return std::nullopt;
}

std::string yuanText(int fen) { return Common::toText(PayGoodsVo{fen}.getPayPrice()); }

std::optional<SellGoodsVo> SellGoodsVo::parse(const pt_shop_item& data) {
    auto goods = parseGoods(data.id, data.tid, data.pay_type, data.price);
    if (!goods) return std::nullopt;
    // A day_buy of 0 means no daily limit. A limit of 5 with 3 bought leaves 2, and more bought
    // than allowed gives 0, not a negative count.
    goods->maxBuyNum = data.day_buy == 0 ? ShopDefine::MOST_AT_ONCE : std::max(data.day_buy - data.buy_count, 0);
    return SellGoodsVo{*goods,         data.state,   data.label,    data.sort,
                       data.buy_count, data.day_buy, data.week_buy, data.main_city_lvl};
}

std::string SellGoodsVo::getStateStr() const {
    // States count from 1 and the array from 0: state 2 reads TEXT_TAGS[1], which is 12006. A
    // state outside the range has no tag.
    return state >= 1 && state <= std::ssize(TEXT_TAGS) ? lang(TEXT_TAGS[state - 1]) : std::string();
}

std::optional<MerchantGoodsVo> MerchantGoodsVo::parse(const pt_merchant_item& data) {
    auto goods = parseGoods(data.id, data.item_tid, data.pay_type, data.price);
    if (!goods) return std::nullopt;
    goods->num = data.num;
    return MerchantGoodsVo{*goods, data.discount, data.type, data.label, data.state == ON_SALE};
}

double GiftOfferVo::getLocalCountDiscount() const {
    // The integer division does the cutting: 333 of 1000 gives 33, then 3.3. A worth of 0 gives 0
    // and avoids a division by zero.
    return cost > 0 ? static_cast<double>(price * 100 / cost) / 10 : 0;
}

std::optional<SuperGiftVo> SuperGiftVo::parse(const pt_super_gift_item& data) {
    const auto goods = parseGoods(data.id, data.item_id, GOLD, data.cost_buy);
    // Looked up before the goods are tested, so a missing gift row is logged even when the item
    // fails as well.
    const GiftRow* gift = Game->Config.getConfig<GiftRow>().find(data.award);
    if (!gift) logError("gift_data has no config:" + std::to_string(data.award));
    if (!goods || !gift) return std::nullopt;
    return SuperGiftVo{{*goods, data.gift_name, data.icon, data.cost, data.buy_award, toItemGains(gift->fix_award)},
                       data.award,
                       data.isSellEnd == SOLD_OUT};
}

std::string SuperGiftVo::getIconPath() const { return createBaseItemVo(tid).getIconPath(); }

HideGiftVo HideGiftVo::parse(const pt_hide_gift_data& data) {
    int name = 0;
    // The name comes as text that holds a number. If it does not start with one, name stays 0.
    std::from_chars(data.name.data(), data.name.data() + data.name.size(), name);
    const GoodsVo goods{.id = data.id, .payType = MoneyType::Gold, .price = data.price};
    return {
        {goods, name, data.icon, data.cost, data.buy_award, toItemGains(data.item_list)}, data.discount, data.end_time};
}

double PayGoodsVo::getPayPrice() const { return static_cast<double>(amount) / ShopDefine::FEN_PER_YUAN; }

DailyDealVo DailyDealVo::parse(const pt_daily_deal& data) {
    return {data.id,      data.rmb, data.name, data.desc, data.limits, data.times, toItemGains(data.award_list),
            data.goods_id};
}

}  // namespace corvanth
