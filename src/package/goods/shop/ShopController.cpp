/*
 * Leads a purchase from the buy box through the money checks to the caller's own request, and
 * links the shop's screens and server messages to ShopModel. A priced offer goes from buyGoods to
 * the box, after a short delay to checkMoney, and reaches the caller's callback only once the
 * player can pay. Answers from the server mostly go straight into the model, which fires the
 * events. Hidden gifts are the exception with state of their own here: one gift id waits until no
 * undisturbed screen is in its way.
 */
#include "package/goods/shop/ShopController.h"

#include <algorithm>
#include <utility>

#include "core/GameMode.h"
#include "core/events/CityEvents.h"
#include "core/events/SessionEvents.h"
#include "core/events/ShopEvents.h"
#include "core/managers/UIManager.h"
#include "core/sdk/Sdk.h"
#include "core/sdk/WebUtil.h"
#include "core/utils/PathUtil.h"
#include "package/common/global/model/KingData.h"
#include "package/common/tips/TipsController.h"
#include "package/goods/bag/ItemBenefit.h"
#include "package/goods/shop/view/HideGiftView.h"
#include "package/goods/shop/view/PayWelfareView.h"
#include "package/goods/shop/view/ShopBuyTipsView.h"
#include "package/goods/shop/view/ShopDailyDealDetailView.h"
#include "package/goods/shop/view/ShopDailyDealView.h"
#include "package/goods/shop/view/ShopMerchantView.h"
#include "package/goods/shop/view/ShopSuperGiftView.h"
#include "package/goods/shop/view/ShopView.h"
#include "package/goods/shop/view/ShowSellGoodsVeiw.h"
#include "protocol/ItemProtocol.h"

namespace corvanth {
namespace {

constexpr int TEXT_NO_GOLD = 12014, TEXT_RECHARGE = 12020, TEXT_EXCHANGE = 12033;
constexpr int TEXT_NO_GOODS = 503064, TEXT_NO_PAYMENT = 503065;
constexpr int TEXT_NO_WOOD = 12016;  // food, stone and iron follow
constexpr int TEXT_TO_STOREHOUSE = 14008, TEXT_GIFT_BOUGHT = 14506;
constexpr float AFTER_BUY_BOX = 0.1f;

}  // namespace

void ShopController::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::RECONNECTED, &ShopController::gameStartCallback);
    addGlobalEventHandler(Event::MerchantOutNotify, &ShopController::onMerchantOutNotifyHandler);
    addGlobalEventHandler(Event::UI_CLOSE, &ShopController::onUIcloseEvent);
}

// Each handler's parameter names the message it takes, so a new answer needs both a handler and a
// line here.
void ShopController::registerSocketHandler() {
    listen(&ShopController::onSCShopInfo);
    listen(&ShopController::onSCShopBuy);
    listen(&ShopController::onSCMerchantPanel);
    listen(&ShopController::onSCMerchantBuy);
    listen(&ShopController::onSCMerchantRefresh);
    listen(&ShopController::onSCSuperGiftInfo);
    listen(&ShopController::onSCSuperGiftBuy);
    listen(&ShopController::onSCHideGiftInfo);
    listen(&ShopController::onSCUpdateHideGift);
    listen(&ShopController::onSCPayGoodsList);
    listen(&ShopController::onSCPayData);
    listen(&ShopController::onSCDailyDealInfo);
    listen(&ShopController::onSCDailyDealUpdate);
}

// Runs after a lost connection too, since addAllGlobalEventHandler ties it to RECONNECTED. Pay
// goods, super gifts and daily deals are therefore asked for afresh, replacing what may have grown
// old meanwhile.
void ShopController::gameStartCallback() {
    BaseController::gameStartCallback();
    reqPayGoodsList("");
    reqSuperGiftInfo();
    reqDailyDealInfo();
}

// Drops what belongs to the session that ends: the waiting gift, and a count chosen in the buy box
// that has not gone on to payment. With _hasHideGifts false, the first gift list of the next login
// is taken as known and not as missed news.
void ShopController::backLogin() {
    _showHideGiftViewID.reset();
    _hasHideGifts = false;
    _afterBuyBox.stop();
}

// The road to a purchase

void payCoins(const std::string& key, std::optional<std::int64_t> price, std::function<void()> goOn, Owner owner) {
    ctrl<ShopController>().coinExchangeGold(key, price, std::move(goOn), std::move(owner));
}

void payGold(std::int64_t price, std::function<void()> goOn, Owner owner) {
    ctrl<ShopController>().checkGold(price, goOn, std::move(owner));
}

void ShopController::buyGoods(const std::string& key, GoodsVo goods, Buy buy, Owner owner, BuyButton button) {
    // Free goods skip the sale check, the box and the money check, and are always taken one at a
    // time.
    if (goods.price <= 0) return buy(1);
    if (!checkSale(goods.tid)) return;
    // Must come before the lambda below, which copies goods. With an offer of 50 and a
    // mostOfBenefit of 20, the box allows 20.
    goods.maxBuyNum = std::min(goods.maxBuyNum, mostOfBenefit(goods.tid));
    // Runs with the count the player chose. The cost is worked out in 64 bits, as price is an
    // int64, and buy is copied into the callback because a question to the player may outlast this
    // call.
    const auto pay = [=, this](int count) {
        checkMoney(
            key, goods.payType, goods.price * count, [buy, count] { buy(count); }, owner);
    };
    openShopBuyTipsViwe(goods, owner.guard(pay), button);
}

void ShopController::buyItem(const std::string& key, int tid, Owner owner) {
    const SellGoodsVo* goods = getModel().getCoinGoods(tid);
    if (!goods) return ctrl<TipsController>().openItemSourceTips(tid);
    // The lambda keeps the id and not the pointer, because a later SC_SHOP_INFO may overwrite the
    // model's entry while the box is open.
    buyGoods(
        key, *goods, [this, id = goods->id](int count) { reqShopBuy(ShopDefine::SELL_SHOP, id, count); },
        std::move(owner));
}

// Coins can be made up with gold and gold with a recharge; any other money must be there in full,
// or the player is sent to the storehouse and goOn is dropped.
void ShopController::checkMoney(const std::string& key, MoneyType money, std::int64_t cost, std::function<void()> goOn,
                                Owner owner) const {
    if (money == MoneyType::Coin) return coinExchangeGold(key, cost, std::move(goOn), owner);
    if (money == MoneyType::Gold) return checkGold(cost, goOn, owner);
    if (kingData().getMoneyByType(money) >= cost) return goOn();
    // Counts on the resources standing in MoneyType in the same unbroken order as their texts.
    // Wood gives 12016 + 0, the value right after it 12017.
    const int lack = TEXT_NO_WOOD + static_cast<int>(money) - static_cast<int>(MoneyType::Wood);
    openTipsMessage({.msg = lang(lack) + lang(TEXT_TO_STOREHOUSE),
                     .okCallBack = [money] { fireGlobalEvent(Event::OPEN_STOREHOUSE, money); },
                     .owner = owner});
}

void ShopController::coinExchangeGold(const std::string& key, std::optional<std::int64_t> price,
                                      std::function<void()> goOn, Owner owner) const {
    if (!price || *price < 0) return;
    // With a price of 500 and 320 coins, 180 are missing, and the question offers them for 180
    // gold. On agreement checkGold looks for those 180 gold. No exchange is requested here: goOn
    // simply runs, and the amount stays as it was when the question was put.
    const std::int64_t missing = *price - kingData().coin;
    if (missing <= 0) return goOn();
    openRemindMessage({key,
                       {.msg = lang(TEXT_EXCHANGE, PathUtil::getMoneyIcon(MoneyType::Gold), missing,
                                    PathUtil::getMoneyIcon(MoneyType::Coin), missing),
                        .okCallBack = [this, missing, goOn, owner] { checkGold(missing, goOn, owner); },
                        .owner = owner}});
}

// Either goOn runs at once or it is dropped. It does not resume after a recharge, so the player
// has to start the purchase again.
void ShopController::checkGold(std::int64_t price, const std::function<void()>& goOn, Owner owner) const {
    if (price <= kingData().gold) return goOn();
    openTipsMessage({.msg = lang(TEXT_NO_GOLD) + lang(TEXT_RECHARGE),
                     .okCallBack = [this] { openRechargeView(); },
                     .owner = owner});
}

void ShopController::sendPay(const std::string& goodsId) const {
    // The list comes with the answer to reqPayGoodsList; until then each id ends in the message
    // that there are no such goods. Price and currency are taken from that list, not from the
    // caller.
    const PayGoodsVo* goods = getModel().getPayGoodsVoByID(goodsId);
    if (!goods) return showTips(lang(TEXT_NO_GOODS));
    if (!Game->Sdk.Info.platform.isSdkLogin) return showTips(lang(TEXT_NO_PAYMENT));
    WebUtil::requestPayGoods(goodsId, goods->getPayPrice(), goods->moneyType);
}

// Screens

void ShopController::openShopTabView(ShopTab tab, int label) const {
    // Indexed by the value of ShopTab, so the entries must keep the enum's order: SuperGifts is 2
    // and finds ShopSuperGiftView. A new tab needs its entry at the same place.
    const TabOpening openings[] = {tabOf<PayWelfareView>(), tabOf<ShopDailyDealView>(), tabOf<ShopSuperGiftView>(),
                                   tabOf<ShowSellGoodsVeiw>(label)};
    const TabOpening& opening = openings[static_cast<int>(tab)];
    // A window that lies under another screen has to come to the front.
    if (Game->UI.isTopingUI<ShopView>()) return Game->UI.getOpenUI<ShopView>()->choosePageByTabIndex(opening.tabIndex);
    Game->UI.openUI<ShopView>(nullptr, opening);
}

void ShopController::openShopBuyTipsViwe(const GoodsVo& goods, Buy chosen, BuyButton button) {
    // The choice goes on from a timer and not from within the box's own call, so the questions of
    // checkMoney do not open in the middle of it. The timer is a member, which lets backLogin
    // cancel it.
    const Buy later = [this, chosen](int count) {
        _afterBuyBox.after(AFTER_BUY_BOX, [chosen, count] { chosen(count); });
    };
    Game->UI.openUI<ShopBuyTipsView>(nullptr, goods, later, button);
}

void ShopController::openShopMerchantView() const { Game->UI.openUI<ShopMerchantView>(); }
void ShopController::openHideGiftView(int gift) const { Game->UI.openUI<HideGiftView>(nullptr, gift); }
void ShopController::openShopDailyDealDetailView(const DailyDealVo& deal, int position) const {
    Game->UI.openUI<ShopDailyDealDetailView>(nullptr, deal, position);
}

// ShopModel::updateMerchantData fires this with each panel message, and only those whose is_titel
// is 1 are announced.
void ShopController::onMerchantOutNotifyHandler(bool announce) {
    if (!announce) return;
    ctrl<TipsController>().openTipsNotifyMerchantView(PathUtil::getPngPath("shopMerchantTipsBg"),
                                                      [this] { openShopMerchantView(); });
}

void ShopController::offerHideGift(int gift) {
    // Stored even when it is shown at once, so both ways go through showPendingHideGift. There is
    // room for one: a newer gift takes the place of a waiting one.
    _showHideGiftViewID = gift;
    if (!Game->UI.isAnyOpen(&ScreenKind::undisturbed)) showPendingHideGift();
}

void ShopController::showPendingHideGift() {
    // The id is cleared before the view opens, so a gift is shown once however many screens close
    // afterwards.
    if (const auto gift = std::exchange(_showHideGiftViewID, std::nullopt)) openHideGiftView(*gift);
}

void ShopController::onUIcloseEvent(const ScreenEvent& screen) {
    // The closing of other screens leaves the gift waiting.
    if (findScreen(screen.name)->undisturbed) showPendingHideGift();
}

// Requests

void ShopController::reqShopBuy(int shop, int goods, int count) const { sendMsg(CS_SHOP_BUY{shop, goods, count}); }
void ShopController::reqBuyAndUse(int shop, int goods, int count) const {
    sendMsg(CS_SHOP_BUY_AND_USE{shop, goods, count});
}
void ShopController::reqMerchantBuy(int goods) const { sendMsg(CS_MERCHANT_BUY{goods}); }
void ShopController::reqMerchantRefresh() const { sendMsg(CS_MERCHANT_REFRESH{}); }
void ShopController::reqSuperGiftInfo() const { sendMsg(CS_SUPER_GIFT_INFO{}); }
void ShopController::reqSuperGiftBuy(int slot, int gift) const { sendMsg(CS_SUPER_GIFT_BUY{slot, gift}); }
void ShopController::reqHideGiftBuy(int gift) const { sendMsg(CS_HIDE_GIFT_BUY{gift}); }
void ShopController::reqPayGoodsList(const std::string& flag) const { sendMsg(CS_PAY_GOODS_LIST{flag}); }
void ShopController::reqPayData() const { sendMsg(CS_PAY_DATA{}); }
void ShopController::reqDailyDealInfo() const { sendMsg(CS_DAILY_DEAL_INFO{}); }
void ShopController::reqDailyDealGet() const { sendMsg(CS_DAILY_DEAL_GET{}); }

// Answers

void ShopController::onSCShopInfo(const SC_SHOP_INFO& msg) { getModel().parseShopInfoServerData(msg.item_list); }
void ShopController::onSCMerchantPanel(const SC_MERCHANT_PANEL& msg) { getModel().updateMerchantData(msg); }

// Tells only that the refresh went through. The goods themselves change in the model by way of
// SC_MERCHANT_PANEL.
void ShopController::onSCMerchantRefresh(const SC_MERCHANT_REFRESH& msg) {
    if (msg.res == SUCCESS) fireGlobalEvent(Event::UpdateMerchantRefreshSuccess);
}

void ShopController::onSCSuperGiftInfo(const SC_SUPER_GIFT_INFO& msg) {
    getModel().updateSuperGiftInfo(msg.super_gift_list, msg.end_time.value());
}

void ShopController::onSCSuperGiftBuy(const SC_SUPER_GIFT_BUY& msg) {
    if (msg.res != SUCCESS) return;
    // Without an end time the model keeps the one it has. Only the slots named in the answer are
    // replaced.
    getModel().updateSuperGiftInfo(msg.super_gift_list);
    if (!msg.super_gift_list.empty()) showTips(lang(TEXT_GIFT_BOUGHT, lang(msg.super_gift_list.front().gift_name)));
}

void ShopController::onSCHideGiftInfo(const SC_HIDE_GIFT_INFO& msg) {
    // Has to run before initHideGiftDataList, as it compares the new list with the old one. If the
    // model holds gift 5 and the list brings 5 and 8, then 8 was missed. Of several missed gifts
    // the last is offered.
    int missed = 0;  // whose news was lost with the line
    for (const pt_hide_gift_data& gift : msg.hide_gift_list)
        if (_hasHideGifts && !getModel().getHideGiftVoByID(gift.id)) missed = gift.id;
    _hasHideGifts = true;
    getModel().initHideGiftDataList(msg.hide_gift_list);
    if (missed) offerHideGift(missed);
}

// The model is updated first, so the view finds the gift when it opens. Of several added gifts the
// first is offered.
void ShopController::onSCUpdateHideGift(const SC_UPDATE_HIDE_GIFT& msg) {
    getModel().updateHideGiftDataList(msg.add_list, msg.del_list);
    if (!msg.add_list.empty()) offerHideGift(msg.add_list.front().id);
}

void ShopController::onSCPayGoodsList(const SC_PAY_GOODS_LIST& msg) { getModel().initServerPayGoodsList(msg.list); }
// Not kept in the model: whoever needs it must be listening when the event is fired.
void ShopController::onSCPayData(const SC_PAY_DATA& msg) { fireGlobalEvent(Event::UpdatePayWelfareData, msg); }
void ShopController::onSCDailyDealInfo(const SC_DAILY_DEAL_INFO& msg) { getModel().initServerDailyDealList(msg.list); }
void ShopController::onSCDailyDealUpdate(const SC_DAILY_DEAL_UPDATE& msg) { getModel().updateDailyDealList(msg.list); }

}  // namespace corvanth
