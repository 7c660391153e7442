// The one road to a purchase, for every feature, and the shop's own screens and messages.
//
//     ctrl<ShopController>().buyItem("BuildLevUpView", tid, opening());  // the shop's coin offer, into the bag
//     ctrl<ShopController>().buyGoods("MyView", goods, [id](int count) { sendMsg(CS_MY_BUY{id, count}); });
//
// A key names the question about gold for missing coins, which a player may switch off for a day.
#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <string>

#include "core/managers/OwnedTimer.h"
#include "core/mvc/BaseController.h"
#include "core/mvc/Owner.h"
#include "package/goods/shop/model/ShopModel.h"

namespace corvanth {

struct ScreenEvent;
struct SC_DAILY_DEAL_INFO;
struct SC_DAILY_DEAL_UPDATE;
struct SC_HIDE_GIFT_INFO;
struct SC_MERCHANT_BUY;
struct SC_MERCHANT_REFRESH;
struct SC_PAY_DATA;
struct SC_PAY_GOODS_LIST;
struct SC_SHOP_BUY;
struct SC_SHOP_INFO;
struct SC_SUPER_GIFT_BUY;
struct SC_SUPER_GIFT_INFO;
struct SC_UPDATE_HIDE_GIFT;

enum class BuyButton { Usual, Pay };
enum class ShopTab { Recharge, DailyDeals, SuperGifts, Goods };

class ShopController : public ControllerOf<ShopModel> {
public:
    using Buy = std::function<void(int count)>;

    // Asks how many, and goes on when the player can pay; else it leads him to what he lacks. What is free goes at
    // once.
    void buyGoods(const std::string& key, GoodsVo goods, Buy buy, Owner owner = {},
                  BuyButton button = BuyButton::Usual);
    void buyItem(const std::string& key, int tid, Owner owner = {});  // says where to get one that coins do not buy
    // Goes on when the player has the coins, or agrees to pay each missing one in gold and has that. Nothing happens
    // while the price is unknown.
    void coinExchangeGold(const std::string& key, std::optional<std::int64_t> price, std::function<void()> goOn,
                          Owner owner = {}) const;
    void checkGold(std::int64_t price, const std::function<void()>& goOn, Owner owner = {}) const;  // else offers some
    void sendPay(const std::string& goodsId) const;  // real money; what it buys comes from the server

    void openShopTabView(ShopTab tab = ShopTab::Recharge, int label = ShopDefine::HOT) const;
    void openRechargeView() const { openShopTabView(ShopTab::Recharge); }
    void openShopBuyTipsViwe(const GoodsVo& goods, Buy chosen, BuyButton button = BuyButton::Usual);
    void openShopMerchantView() const;
    void openHideGiftView(int gift = 0) const;
    void openShopDailyDealDetailView(const DailyDealVo& deal, int position) const;

    bool checkSuperGiftCanShowRed() const { return getModel().getSuperGiftIsCanFreeReceive(); }
    bool checkDailyDealRed() const { return getModel().isShowDailyDealRed(); }

    void reqShopBuy(int shop, int goods, int count) const;
    void reqBuyAndUse(int shop, int goods, int count) const;
    void reqMerchantBuy(int goods) const;
    void reqMerchantRefresh() const;
    void reqSuperGiftInfo() const;
    void reqSuperGiftBuy(int slot, int gift) const;
    void reqHideGiftBuy(int gift) const;
    void reqPayGoodsList(const std::string& flag) const;
    void reqPayData() const;
    void reqDailyDealInfo() const;
    void reqDailyDealGet() const;

    void gameStartCallback() override;
    void backLogin() override;

protected:
    void addAllGlobalEventHandler() override;
    void registerSocketHandler() override;

private:
    void checkMoney(const std::string& key, MoneyType money, std::int64_t cost, std::function<void()> goOn,
                    Owner owner) const;
    void offerHideGift(int gift);
    void showPendingHideGift();
    void onMerchantOutNotifyHandler(bool announce);
    void onUIcloseEvent(const ScreenEvent& screen);

    void onSCShopInfo(const SC_SHOP_INFO& msg);
    void onSCShopBuy(const SC_SHOP_BUY&) {}  // what was bought comes into the bag
    void onSCMerchantPanel(const SC_MERCHANT_PANEL& msg);
    void onSCMerchantBuy(const SC_MERCHANT_BUY&) {}
    void onSCMerchantRefresh(const SC_MERCHANT_REFRESH& msg);
    void onSCSuperGiftInfo(const SC_SUPER_GIFT_INFO& msg);
    void onSCSuperGiftBuy(const SC_SUPER_GIFT_BUY& msg);
    void onSCHideGiftInfo(const SC_HIDE_GIFT_INFO& msg);
    void onSCUpdateHideGift(const SC_UPDATE_HIDE_GIFT& msg);
    void onSCPayGoodsList(const SC_PAY_GOODS_LIST& msg);
    void onSCPayData(const SC_PAY_DATA& msg);
    void onSCDailyDealInfo(const SC_DAILY_DEAL_INFO& msg);
    void onSCDailyDealUpdate(const SC_DAILY_DEAL_UPDATE& msg);

    std::optional<int> _showHideGiftViewID;  // waits for a screen to close
    bool _hasHideGifts = false;              // their list has come since the login
    OwnedTimer _afterBuyBox;
};

}  // namespace corvanth
