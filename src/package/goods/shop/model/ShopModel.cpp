/*
 * Keeps what the server last said about each kind of offer and answers the screens' questions
 * about it. Messages arrive through ShopController, change the lists here first and then fire
 * events, so a listener that reads back sees the new state. Some messages replace a whole list,
 * while others merge into it by id. The pointers handed out lead into these containers, and a
 * later message may change or remove what they point to, so copy what has to last.
 */
#include "package/goods/shop/model/ShopModel.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/Params.h"
#include "config/defines/BuildDefine.h"
#include "config/rows/VipRows.h"
#include "core/GameMode.h"
#include "core/events/MainUIEvents.h"
#include "core/events/SessionEvents.h"
#include "core/events/ShopEvents.h"
#include "core/utils/FindIn.h"
#include "package/common/global/model/GameData.h"
#include "package/common/global/model/KingData.h"
#include "protocol/ItemProtocol.h"

namespace corvanth {

// Named only as template arguments of screenName, which gives the tab whose red mark is to be
// refreshed. A declaration is enough, so the model need not include the views.
class ShopDailyDealView;
class ShopSuperGiftView;

namespace {

constexpr int HIDE_GIFT_BUTTON = 4;  // of the main screen's event buttons

// Vo needs an id and a default constructor. A record with a known id keeps its place in the list,
// a new one goes to the end.
template <class Vo>
void replaceOrAppend(std::vector<Vo>& list, Vo record) {
    const auto found = std::ranges::find(list, record.id, &Vo::id);
    (found == list.end() ? list.emplace_back() : *found) = std::move(record);
}

}  // namespace

// The sell shop

void ShopModel::parseShopInfoServerData(std::span<const pt_shop_item> goods) {
    // A record that parse rejects is skipped, and an entry stored earlier under that id stays as
    // it was.
    for (const pt_shop_item& data : goods)
        if (const auto parsed = SellGoodsVo::parse(data)) _shopGoodsDic[data.type][data.id] = *parsed;
    fireGlobalEvent(Event::UpdateShopGoods);
}

const SellGoodsVo* ShopModel::getShopGoodsByID(int shop, int id) const {
    const auto goods = _shopGoodsDic.find(shop);
    return goods != _shopGoodsDic.end() && goods->second.contains(id) ? &goods->second.at(id) : nullptr;
}

const SellGoodsVo* ShopModel::getShopGoodsByTID(int shop, int tid, MoneyType money) const {
    if (!_shopGoodsDic.contains(shop)) return nullptr;
    // Entries are walked by rising id, so if two offers sell the same item for the same money, the
    // lower id wins.
    for (const auto& [id, goods] : _shopGoodsDic.at(shop))
        if (goods.tid == tid && goods.payType == money) return &goods;
    return nullptr;
}

std::int64_t ShopModel::getCoinPrice(int tid) const {
    const SellGoodsVo* goods = getCoinGoods(tid);
    return goods ? goods->price : 0;
}

std::vector<SellGoodsVo> ShopModel::getShopGoodsListByType(int shop, int label) const {
    std::vector<SellGoodsVo> found;
    if (!_shopGoodsDic.contains(shop)) return found;
    const VipRow* vip = Game->Config.getConfig<VipRow>().find(kingData().getVip());
    // A player whose VIP level brings the second builder is not shown the item for it. Without a
    // row for his level nothing is hidden.
    const bool hasOwnBuilder = vip && vip->gives(VipDefine::SECOND_BUILDER);
    for (const auto& [id, goods] : _shopGoodsDic.at(shop))
        if (goods.label == label && !(hasOwnBuilder && goods.tid == BuildDefine::QUEUE_ITEM)) found.push_back(goods);
    // Goods with an equal sort value keep the order of the map, by rising id.
    std::ranges::stable_sort(found, {}, &SellGoodsVo::sort);
    return found;
}

// The merchant

void ShopModel::updateMerchantData(const SC_MERCHANT_PANEL& panel) {
    // Filled by position, so the values must follow the order of the fields in Merchant.
    _merchant = {panel.refresh_time, panel.max_refresh, panel.free_time, panel.max_free, panel.left_time};
    // An empty list means that the goods are unchanged, not that there are none. The counters
    // above are taken over in either case.
    if (!panel.merchant_item_list.empty()) {
        _merchantGoodsList.clear();
        for (const pt_merchant_item& data : panel.merchant_item_list)
            if (const auto goods = MerchantGoodsVo::parse(data)) _merchantGoodsList.push_back(*goods);
        fireGlobalEvent(Event::UpdateMerchantGoods);
    }
    fireGlobalEvent(Event::UpdateMerchantPanelInfo);
    fireGlobalEvent(Event::MerchantOutNotify, panel.is_titel == 1);
    fireGlobalEvent(Event::MerchantStateChange, getIsMerchantOut());
}

// The moment of leaving already counts as past: with a leftTime of 1000 this is true from server
// time 1000 on. Before the first panel leftTime is 0.
bool ShopModel::getIsMerchantOut() const { return _merchant.leftTime <= gameData().getServerTime(); }

ShopDefine::MerchantRefresh ShopModel::getMerchantRefreshData() const {
    return ShopDefine::getMerchantRefreshData(Game->Config.getSystemParam(Params::MERCHANT_PAID_REFRESH),
                                              _merchant.refreshTime, _merchant.maxRefresh);
}

std::vector<std::vector<MerchantGoodsVo>> ShopModel::getMerchantGoodsList() const {
    using ShopDefine::MERCHANT_ROW;
    // The division rounds up: if MERCHANT_ROW were 3, 7 goods would give (7 + 2) / 3 = 3 rows.
    std::vector<std::vector<MerchantGoodsVo>> rows((_merchantGoodsList.size() + MERCHANT_ROW - 1) / MERCHANT_ROW);
    for (const MerchantGoodsVo& goods : _merchantGoodsList) {
        // titleType counts rows from 1. Goods with a row outside the range, or whose row is
        // already full, are left out, so no row exceeds MERCHANT_ROW.
        const int row = goods.titleType - 1;
        if (row >= 0 && row < std::ssize(rows) && rows[row].size() < MERCHANT_ROW) rows[row].push_back(goods);
    }
    return rows;
}

bool ShopModel::isMerchantOffering(const GoodsVo& goods) const {
    // Compares all the fields of GoodsVo, maxBuyNum and num among them, and none that
    // MerchantGoodsVo adds. A copy with a changed maxBuyNum no longer matches.
    return std::ranges::any_of(_merchantGoodsList, [&goods](const GoodsVo& offered) { return offered == goods; });
}

// Super gifts

void ShopModel::updateSuperGiftInfo(std::span<const pt_super_gift_item> slots, std::optional<std::int64_t> endTime) {
    // No end time means that the old one still holds, as after a purchase.
    _superGiftEndTime = endTime.value_or(_superGiftEndTime);
    for (const pt_super_gift_item& data : slots)
        if (auto slot = SuperGiftVo::parse(data)) replaceOrAppend(_superGiftList, std::move(*slot));
    fireGlobalEvent(Event::UpdateSuperGiftInfo);
    fireGlobalEvent(Event::UpdateFullScreenTabViewRed, {std::string(screenName<ShopSuperGiftView>())});
}

bool ShopModel::getSuperGiftIsCanFreeReceive() const {
    return std::ranges::any_of(_superGiftList, &SuperGiftVo::canTakeFree);
}

std::string ShopModel::getFirstSuperGiftIcon() const {
    return _superGiftList.empty() ? "" : _superGiftList.front().getIconPath();
}

// Hidden gifts

void ShopModel::initHideGiftDataList(std::span<const pt_hide_gift_data> gifts) {
    _hideGiftList.clear();
    // Looks into the list that is being filled, so of two records with the same id the first is
    // kept.
    for (const pt_hide_gift_data& data : gifts)
        if (!getHideGiftVoByID(data.id)) _hideGiftList.push_back(HideGiftVo::parse(data));
    tellHideGifts();
}

void ShopModel::updateHideGiftDataList(std::span<const pt_hide_gift_data> added,
                                       std::span<const pt_hide_gift_data> removed) {
    // Removal comes first, so a gift named in both lists returns at the front with its new data.
    // One that is only added, but already known, keeps its old data.
    for (const pt_hide_gift_data& data : removed)
        std::erase_if(_hideGiftList, [&](const HideGiftVo& gift) { return gift.id == data.id; });
    for (const pt_hide_gift_data& data : added)
        if (!getHideGiftVoByID(data.id)) _hideGiftList.insert(_hideGiftList.begin(), HideGiftVo::parse(data));
    tellHideGifts();
}

void ShopModel::tellHideGifts() const {
    fireGlobalEvent(Event::UpdateHideGiftList);
    // Adds the main screen's button while there are gifts and takes it away with the last one.
    fireGlobalEvent(isShowHideGiftMainUIBtn() ? Event::Update_MainUI_Activity : Event::Delete_MainUI_Activity,
                    HIDE_GIFT_BUTTON);
}

const HideGiftVo* ShopModel::getHideGiftVoByID(int id) const {
    const auto found = std::ranges::find(_hideGiftList, id, &HideGiftVo::id);
    return found == _hideGiftList.end() ? nullptr : &*found;
}

const HideGiftVo* ShopModel::getEndHideGiftVo() const {
    return _hideGiftList.empty() ? nullptr : &_hideGiftList.back();
}

std::int64_t ShopModel::getEndHiedeGiftBtnTime() const {
    const HideGiftVo* gift = getEndHideGiftVo();
    // Never negative: an endTime of 1000 at server time 1030 gives 0, not -30.
    return gift ? std::max<std::int64_t>(gift->endTime - gameData().getServerTime(), 0) : 0;
}

// Real money

void ShopModel::initServerPayGoodsList(std::span<const pt_pay_goods_item> goods) {
    // The list replaces the former one, and a repeated item_id ends with its last record.
    _payGoodsDic.clear();
    for (const pt_pay_goods_item& data : goods) _payGoodsDic[data.item_id] = {data.amount, data.money_type};
}

const PayGoodsVo* ShopModel::getPayGoodsVoByID(const std::string& id) const { return findIn(_payGoodsDic, id); }

// Daily deals

void ShopModel::initServerDailyDealList(std::span<const pt_daily_deal> deals) {
    // Clearing fires nothing; the events come once, from the update, when the new list is
    // complete.
    _dailyDealList.clear();
    updateDailyDealList(deals);
}

void ShopModel::updateDailyDealList(std::span<const pt_daily_deal> deals) {
    for (const pt_daily_deal& data : deals) replaceOrAppend(_dailyDealList, DailyDealVo::parse(data));
    fireGlobalEvent(Event::UpdateDailyDealData);
    fireGlobalEvent(Event::UpdateFullScreenTabViewRed, {std::string(screenName<ShopDailyDealView>())});
}

std::vector<DailyDealVo> ShopModel::getDailyDealList() const {
    std::vector<DailyDealVo> paid = _dailyDealList;
    // What is free is found by getDailyDealFree instead, so a deal appears in just one of the two.
    std::erase_if(paid, [](const DailyDealVo& deal) { return deal.rmb == 0; });
    return paid;
}

const DailyDealVo* ShopModel::getDailyDealFree() const {
    const auto found = std::ranges::find(_dailyDealList, 0, &DailyDealVo::rmb);
    return found == _dailyDealList.end() ? nullptr : &*found;
}

// The mark shows while the free deal has a times of 0, and not at all without a free deal.
bool ShopModel::isShowDailyDealRed() const {
    const DailyDealVo* free = getDailyDealFree();
    return free && free->times == 0;
}

}  // namespace corvanth
