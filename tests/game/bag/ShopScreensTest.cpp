// The shop, the merchant, the gifts and the VIP levels, played by taps.
#include <gmock/gmock.h>

#include "config/defines/BuildDefine.h"
#include "package/common/global/model/KingData.h"
#include "package/goods/bag/BagController.h"
#include "package/goods/shop/ShopController.h"
#include "package/goods/vip/VipController.h"
#include "protocol/ItemProtocol.h"
#include "server/Deeds.h"
#include "server/features/bag/Trade.h"
#include "server/features/guild/Guilds.h"
#include "tests/game/PlayedGame.h"

namespace corvanth {
namespace {

using testing::HasSubstr;
using testing::Not;

constexpr int HOUR = 3600, DAY = 24 * HOUR;
constexpr std::string_view GOODS = "ShowSellGoodsVeiw", BOX = "ShopBuyTipsView", MERCHANT = "ShopMerchantView";

struct ShopScreens : PlayedGame {
    ShopScreens() { enterGame(); }

    static int owned(int item) { return model<BagModel>().getBagItemNumByTID(item).num; }
    void openShop(std::string_view tab) {
        tap("MainUIMoneyBarView", "btn_addGold");
        tapText("ShopView", tab);
    }
    // Buys through the box that a goods widget opens. The goods can be anything that holds a
    // btn_buy: a row of a list, a gift block or the root of a whole view. An empty count leaves
    // the number in the box as it is.
    void buy(const nx::Widget& goods, std::string_view count = {}) {
        tap(goods, "btn_buy");
        if (!count.empty()) type(BOX, "lab_num", count);
        tap(BOX, "btn_buy");
        run(0.15f);
    }
    // Empties a purse on the server by exactly the sum that the client's model shows, so the two
    // must agree when this is called. settle() then brings the client its new balance.
    void spendAll(MoneyType money) {
        pay(player(), {.money = {{money, kingData().getMoneyByType(money)}}});
        settle();
    }
    // Until the tap the view lies over whatever a test wants to touch next, and a hidden gift is
    // held back behind it.
    void passCelebration() {
        run(2);
        tap("VipUpgradeView", "wt_all");
    }
    // Hands the client a message from the server's side while the server's own state stays as it
    // was, so a test can show it lists that no tap would bring about.
    template <class M>
    void hear(const M& message) {
        player().send(message);
        settle();
    }
};

TEST_F(ShopScreens, MissingCoinsArePaidInGoldAndMissingGoldLeadsToTheRecharge) {
    openShop("道具");
    tapText(GOODS, "其他");
    // The fraction is dropped: 11.9 buys 11, which with the 3 held before makes 14. He starts with
    // 500 coins and 100 gold; the coins go first, and 50 gold covers the rest.
    buy(row(GOODS, "lv_goods", "招贤令"), "11.9");
    EXPECT_THAT(question(), HasSubstr("50"));
    confirm();
    EXPECT_EQ(lastToast(), "获得招贤令 x11");
    EXPECT_EQ(owned(142001), 14);
    EXPECT_EQ(kingData().coin, 0);
    EXPECT_EQ(kingData().gold, 50);

    // With no coins and 50 gold he cannot pay for two more. The first question still offers gold
    // for the missing coins, and only its confirmation brings the one about recharging. No order
    // goes out, so the count of CS_SHOP_BUY stays at the one sent before.
    buy(row(GOODS, "lv_goods", "招贤令"), "2");
    confirm();
    EXPECT_EQ(question(), "元宝不足，是否前往充值？");
    confirm();
    EXPECT_EQ(messages.count<CS_SHOP_BUY>(), 1u);

    EXPECT_THAT(text(row("PayWelfareView", "pgv1", "6元")), HasSubstr("首充"));
    tap(row("PayWelfareView", "pgv1", "6元"));
    EXPECT_EQ(lastToast(), "充值入口正在开发");
    EXPECT_EQ(kingData().gold, 50);
    gm("pay 1");
    passCelebration();
    // The first payment counts double: 50 + 2 * 60 = 170. Afterwards the row has lost its mark and
    // offers the plain 60.
    EXPECT_EQ(kingData().gold, 170);
    EXPECT_TRUE(kingData().getIsFirstPay());
    EXPECT_EQ(text(row("PayWelfareView", "pgv1", 0)), " 60 6元");
}

TEST_F(ShopScreens, ALimitHoldsForADayAndMissingWoodLeadsToTheStorehouse) {
    openShop("道具");
    tapText(GOODS, "其他");
    // 250 is cut down to the daily limit of 2, as the wood shows: 60,000 - 2 * 8,000 = 44,000.
    buy(row(GOODS, "lv_goods", "10体力"), "250");
    EXPECT_EQ(kingData().wood, 60'000 - 2 * 8000);
    EXPECT_THAT(text(row(GOODS, "lv_goods", "10体力")), HasSubstr("0 / 2"));
    EXPECT_FALSE(widget(row(GOODS, "lv_goods", "10体力"), "btn_buy").getEnabled());
    pass(DAY);
    spendAll(MoneyType::Wood);
    buy(row(GOODS, "lv_goods", "2 / 2"));
    EXPECT_EQ(question(), "木材不足，是否前往仓库补充？");
    confirm();
    EXPECT_EQ(text("StoreHouseContentView", "rlab_total"), "总量：0");
}

TEST_F(ShopScreens, TheBuyBoxKeepsItsOfferAndUnknownGoodsAreSkipped) {
    // A copy, because the message below changes the entry in the model while the test still needs
    // the old id.
    const SellGoodsVo goods = *model<ShopModel>().getCoinGoods(142001);
    ctrl<ShopController>().buyItem("test", goods.tid);
    // The shop changes while the box is open. The first entry names an item without a config,
    // which is logged and left out; the second gives the same goods id another item and a price of
    // 9999. Goods that the message does not name remain, as 141501 shows.
    hear(SC_SHOP_INFO{{{1, 126, 987654, 5, 1}, {1, goods.id, 142002, 6, 9999}}});
    claimError("item_data has no config:987654");
    EXPECT_EQ(model<ShopModel>().getShopGoodsByID(1, goods.id)->price, 9999);
    EXPECT_TRUE(model<ShopModel>().getCoinGoods(141501));
    tap(BOX, "btn_buy");
    run(0.15f);
    // Neither 500 coins nor 100 gold would cover 9999, so the missing question shows that the box
    // still reckons with the offer it was opened with.
    EXPECT_EQ(question(), "");
    EXPECT_EQ(messages.last<CS_SHOP_BUY>().id, goods.id);

    ctrl<ShopController>().sendPay("nothing");
    EXPECT_EQ(lastToast(), "商品不存在");
    EXPECT_EQ(yuanText(648), "6.48");
}

TEST_F(ShopScreens, TheFreeDealComesEveryDayAndPaidOnesUpToTheirLimit) {
    constexpr std::string_view DEALS = "ShopDailyDealView";
    openShop("每日特惠");
    tap(DEALS, "btn_award");
    EXPECT_EQ(owned(141901), 10);
    EXPECT_EQ(text(DEALS, "btn_award"), "已领取");
    EXPECT_FALSE(ctrl<ShopController>().checkDailyDealRed());
    tap(row(DEALS, "pgv1", 2), "img_deal");
    EXPECT_EQ(rowCount("ShopDailyDealDetailView", "lv_awards"), 5);
    back();
    gm("pay 11");
    EXPECT_EQ(owned(110104), 1);
    EXPECT_FALSE(widget(row(DEALS, "pgv1", "1元"), "btn_buy").getEnabled());
    pass(DAY);
    EXPECT_TRUE(widget(row(DEALS, "pgv1", "1元"), "btn_buy").getEnabled());
    EXPECT_TRUE(ctrl<ShopController>().checkDailyDealRed());
    EXPECT_EQ(text(DEALS, "btn_award"), "免费领取");

    // An empty message means that there are no deals, which is not the same as a free deal already
    // taken: the red mark stays off and the button remains, but without a caption.
    hear(SC_DAILY_DEAL_INFO{});
    EXPECT_FALSE(ctrl<ShopController>().checkDailyDealRed());
    EXPECT_TRUE(shows(DEALS, "btn_award"));
    EXPECT_EQ(text(DEALS, "btn_award"), "") << "there is none";
    look("ShopDailyDealView-none");
}

TEST_F(ShopScreens, EachSuperGiftBringsALargerOneUntilTheHourEnds) {
    constexpr std::string_view GIFTS = "ShopSuperGiftView";
    gm("money 6 2000");
    openShop("超值礼包");
    tap(GIFTS, "btn_buy");
    EXPECT_EQ(lastToast(), "获得犒军礼包");
    EXPECT_EQ(kingData().gold, 2100);
    EXPECT_FALSE(widget(GIFTS, "btn_buy").getEnabled());
    EXPECT_FALSE(ctrl<ShopController>().checkSuperGiftCanShowRed());

    tapText(GIFTS, "招贤礼包");
    // Each purchase puts a larger gift in the place of the last. These two cost 72 and 432 gold
    // and bring 36 and 216 coins, which leaves 1596 gold and 752 coins. The pause lets the new
    // gift appear before its discount is read.
    for (const char* discount : {"1.5", "3"}) {
        run(2);
        EXPECT_EQ(text(GIFTS, "lab_discount"), discount);
        buy(screen(GIFTS).root());
    }
    EXPECT_EQ(kingData().gold, 2100 - 72 - 432);
    EXPECT_EQ(kingData().coin, 500 + 36 + 216);
    EXPECT_EQ(owned(142003), 4);
    run(2);
    look("ShopSuperGiftView-paid");
    EXPECT_EQ(text(row(GIFTS, "lv_awards", 1), "lab_rewardName"), "5000练兵手册");
    gm("money 6 2000");
    buy(screen(GIFTS).root());
    EXPECT_EQ(text(GIFTS, "btn_buy"), "已售罄");
    pass(HOUR);
    EXPECT_EQ(text(GIFTS, "lab_discount"), "1.5");
}

TEST_F(ShopScreens, TheMerchantSellsRefreshesAndLeaves) {
    gm("money 6 1000");
    gm("item 141901 5");
    tapBuilding(landOf(BUILD_TYPE::Trader));
    const MerchantGoodsVo first = model<ShopModel>().getMerchantGoodsList().at(0).at(0);
    const auto before = kingData().getMoneyByType(first.payType);
    buy(row(MERCHANT, "pgv1", 0));
    EXPECT_EQ(kingData().getMoneyByType(first.payType), before - first.price);
    EXPECT_THAT(text(row(MERCHANT, "pgv1", 0)), HasSubstr("已售罄"));

    EXPECT_EQ(text(MERCHANT, "btn_freeRefresh"), "免费刷新 1/1");
    tap(MERCHANT, "btn_freeRefresh");
    run(1.5f);
    EXPECT_THAT(text(row(MERCHANT, "pgv1", 0)), Not(HasSubstr("已售罄")));
    const auto coins = kingData().coin;
    // The free refresh is used up, so the same button now asks for payment. The five items given
    // at the start go towards it, and 15 coins make up what is missing.
    tap(MERCHANT, "btn_freeRefresh");
    EXPECT_THAT(question(), HasSubstr("15铜币"));
    confirm();
    EXPECT_EQ(kingData().coin, coins - 15);
    EXPECT_EQ(owned(141901), 0);
    EXPECT_EQ(text(MERCHANT, "rlab_refrshNum"), "剩余刷新次数：8");

    run(1.5f);
    tap(row(MERCHANT, "pgv1", 0), "btn_buy");
    SC_MERCHANT_PANEL panel = messages.last<SC_MERCHANT_PANEL>();
    // A price that differs by 1 is enough to put the open box out of date. Unlike the shop's box,
    // it then refuses to order, so the count stays at the first purchase.
    panel.merchant_item_list.at(0).price = panel.merchant_item_list.at(0).price + 1;
    hear(panel);
    tap(BOX, "btn_buy");
    run(0.15f);
    EXPECT_EQ(lastToast(), "该商品已下架");
    EXPECT_EQ(messages.count<CS_MERCHANT_BUY>(), 1u);

    tap(row(MERCHANT, "pgv1", 0), "btn_buy");
    // The merchant's stay ends while the box is open, and the box has to go with him.
    pass(2 * HOUR);
    EXPECT_FALSE(isOpen(BOX));
    EXPECT_TRUE(shows(MERCHANT, "rlab_default"));
    look("ShopMerchantView-away");
    back();
    gm("merchant");
    run(1);
    look("TipsNotifyMerchantView");
    tap("TipsNotifyMerchantView", "img_bg");
    EXPECT_EQ(text(MERCHANT, "rlab_time"), "02:00:00");
}

TEST_F(ShopScreens, OnlyWhatHeCouldNeverUseIsNotSold) {
    constexpr int CALL = 143901, SKIN_FOR_GOOD = 146103;
    const auto offer = [](int item) {
        ctrl<ShopController>().buyGoods("test", {.tid = item, .price = 1}, [](int) { ADD_FAILURE() << "sold"; });
    };
    // Tries an item as goods on offer and then from the bag. Three are put in the bag first, so
    // that useBagItem() has a real one to work on. The shop opens its box for CALL alone, whose
    // obstacles can still be removed; for the others it gives the reason at once. Use is refused
    // either way, and the number held must not change.
    const auto expectNoUse = [&](int item, std::string_view why) {
        gm("item " + std::to_string(item) + " 3");
        const int held = owned(item);
        offer(item);
        EXPECT_EQ(isOpen(BOX), item == CALL) << item;
        if (item != CALL) EXPECT_EQ(question(), why) << item;
        back();
        ctrl<BagController>().useBagItem(model<BagModel>().getBagItemNumByTID(item).item);
        EXPECT_EQ(question(), why) << item;
        confirm();
        EXPECT_EQ(owned(item), held);
    };
    // The obstacles are checked in order, the alliance before the hall. Founding an alliance
    // therefore changes the reason, although the item still cannot be used.
    expectNoUse(CALL, "精英野怪须由联盟集结讨伐，请先加入联盟。");
    server.world().state<Guilds>().found(player(), {.name = "江东子弟"});
    settle();
    expectNoUse(CALL, "建造战争大厅后才能发起集结");
    gm("item " + std::to_string(SKIN_FOR_GOOD) + " 1");
    ctrl<BagController>().reqUscByTID(SKIN_FOR_GOOD, 1);
    settle();
    for (const int skin : {146101, SKIN_FOR_GOOD}) expectNoUse(skin, "你已永久拥有该外观，无需再次使用");
    gm("level 50");
    expectNoUse(140402, "已达到最高等级");
    gm("vip 600000");
    passCelebration();
    expectNoUse(140302, "已达到最高贵族等级");
}

TEST_F(ShopScreens, TheLastStepToAHighestLevelTakesNoMoreThanItNeeds) {
    constexpr int HUNDRED_EACH = 140303;
    // This leaves 250 points to the 600,000 of the highest level. At 100 points each that takes 3
    // items, so the box offers 3 of the 9 held, and 6 remain.
    gm("vip 599750");
    passCelebration();
    gm("item " + std::to_string(HUNDRED_EACH) + " 9");
    ctrl<BagController>().useBagItem(model<BagModel>().getBagItemNumByTID(HUNDRED_EACH).item);
    EXPECT_EQ(text("BagBatchUseItemTips", "rlab_itemNum"), "3/3");
    tap("BagBatchUseItemTips", "btn_use");
    passCelebration();
    EXPECT_TRUE(model<VipModel>().getIsMaxLv());
    EXPECT_EQ(owned(HUNDRED_EACH), 6);

    openShop("道具");
    tap(row(GOODS, "lv_goods", "永久"), "btn_buy");
    EXPECT_FALSE(shows(BOX, "wt_count"));
}

TEST_F(ShopScreens, HiddenGiftsPopUpAreBoughtAndRunOut) {
    constexpr std::string_view GIFTS = "HideGiftView";
    gm("hidegift 1");
    EXPECT_EQ(text(GIFTS, "img_discount"), "2.5 折");
    tap(GIFTS, "btn_buy");
    EXPECT_EQ(question(), "确定购买初露锋芒吗？");
    // The second gift arrives while the question about the first is open. The question is
    // withdrawn, so that a confirmation cannot apply to a gift that is no longer in view.
    gm("hidegift 2");
    EXPECT_EQ(question(), "") << "the question was about another gift";
    EXPECT_EQ(text(GIFTS, "lab_giftName"), "雄踞一方");
    look("HideGiftView-two");
    tapText(GIFTS, "初露锋芒");
    dropLine();
    EXPECT_EQ(text(GIFTS, "lab_giftName"), "雄踞一方") << "news begin with the first";
    tapText(GIFTS, "初露锋芒");
    tap(GIFTS, "btn_buy");
    confirm();
    EXPECT_EQ(kingData().gold, 10);
    EXPECT_EQ(owned(120305), 3);
    EXPECT_EQ(rowCount(GIFTS, "pgv_tab"), 1);
    pass(2 * HOUR);
    EXPECT_FALSE(isOpen(GIFTS));
}

TEST_F(ShopScreens, AHiddenGiftWaitsForTheSpeedUpScreen) {
    gm("city 5");
    gm("money 1 900000");
    gm("money 2 900000");
    const int palace = landOf(BUILD_TYPE::King);
    tapBuilding(palace, BUILD_OPT_TYPE::LevelUp);
    tap("BuildLevUpView", "btn_levup");
    tapBuilding(palace, BUILD_OPT_TYPE::ItemSpeedUp);
    // The gift is earned while the speed-up screen is open and must not cover it. Closing that
    // screen lets the gift out.
    gm("hidegift 2");
    EXPECT_FALSE(isOpen("HideGiftView"));
    back();
    EXPECT_EQ(text("HideGiftView", "lab_giftName"), "雄踞一方");
    pass(HOUR);  // the palace reaches level 6
    EXPECT_EQ(text("HideGiftView", "lab_giftName"), "初露锋芒");
}

TEST_F(ShopScreens, AGiftThatCameWhileHeWasAwayIsOfferedWhenHeIsBack) {
    // Announces the deed without building anything, so that a gift can be earned at a chosen
    // moment, even with the line down or the player out of the game.
    const auto reachLevel = [this](int level) {
        server.world().announce(Deed::Built{player(), 1, BUILD_TYPE::King, level});
    };
    const auto expectOffer = [this](std::string_view gift) {
        EXPECT_EQ(text("HideGiftView", "lab_giftName"), gift);
        back();
    };
    dropLine([&] { reachLevel(6); });
    expectOffer("初露锋芒");
    leaveGame();
    reachLevel(10);
    enterGame();
    run(1);
    expectOffer("雄踞一方");

    // One whose news was lost with the line
    hear(SC_HIDE_GIFT_INFO{{pt_hide_gift_data{.id = 3, .name = "503022", .end_time = int(SERVER_TIME) + HOUR}}});
    // No deed was announced this time: a gift in the list that the client has not offered yet is
    // enough to open the view.
    EXPECT_TRUE(isOpen("HideGiftView"));
}

TEST_F(ShopScreens, AGiftWaitsForTheShowOfTheNewLevel) {
    gm("vip 5000");
    run(2);
    EXPECT_EQ(text("VipUpgradeView", "lab_level"), "6");
    EXPECT_FALSE(isOpen("HideGiftView"));
    passCelebration();
    pass(10);
    EXPECT_TRUE(isOpen("HideGiftView"));
}

TEST_F(ShopScreens, VipLevelsBringPrivilegesAndGifts) {
    constexpr std::string_view VIP = "VipView";
    const VipModel& vip = model<VipModel>();
    const auto freeSeconds = kingData().getAttrValue(KING_BUILD_FREE_TIME);
    ctrl<VipController>().openVipView();
    EXPECT_FALSE(shows(VIP, "wt_dayGift/btn_buy"));
    EXPECT_FALSE(vip.getIsNeedWarmBuyState());
    tap(VIP, "wt_ownGift/btn_buy");
    EXPECT_EQ(lastToast(), "达到贵族1后可购买");
    back();

    gm("pay 2");
    EXPECT_EQ(text("VipExpChangeView", "lab_exp"), "+300");
    back();
    EXPECT_EQ(text("VipUpgradeView", "lab_level"), "2");
    look("VipExpChangeView");
    run(1.4f);
    look("VipUpgradeView");
    passCelebration();
    EXPECT_EQ(kingData().getAttrValue(KING_BUILD_FREE_TIME), freeSeconds + 120);
    // The attribute counts in ten-thousandths: 500 is the 5% that the row of privileges shows
    // below.
    EXPECT_EQ(kingData().getAttrValue(KING_OUTPUT_WOOD), 500);

    ctrl<VipController>().openVipView();
    // The payment brought 300 points, so level 3 begins at 300 + 380 = 680.
    EXPECT_EQ(text(VIP, "rlab_next"), "再获得380点贵族经验可升至贵族3");
    EXPECT_EQ(text(row(VIP, "lv_privileges", "建造")), "建造免费加速延长 新 2分钟 3分钟");
    EXPECT_EQ(text(row(VIP, "lv_privileges", "木材产量")), "木材产量 新 5% 7%");
    look("VipView-2");
    tap(VIP, "wt_ownGift/img_icon");
    EXPECT_THAT(text(row("TipsGiftpackView", "pgv1", 0)), HasSubstr("招贤令 x3"));
    back();
    tap(VIP, "wt_dayGift/btn_buy");
    EXPECT_EQ(text(VIP, "wt_dayGift/btn_buy"), "已领取");
    buy(widget(VIP, "wt_ownGift"));
    EXPECT_EQ(text(VIP, "wt_ownGift/btn_buy"), "已购买");
    EXPECT_EQ(owned(142001), 6);

    EXPECT_TRUE(vip.getIsNeedWarmBuyState()) << "for the gift of level 1";
    // Turns back to the page of level 1, which has none before it. The tap opens the buying box
    // and back() leaves it without a purchase. That is enough to silence the reminder, also after
    // a new login, until a day has passed.
    drag(widget(VIP, "pgv_page"), {300, 0});
    run(0.5f);
    EXPECT_FALSE(shows(VIP, "btn_previous"));
    tap(VIP, "wt_ownGift/btn_buy");
    back();
    leaveGame();
    enterGame();
    EXPECT_FALSE(vip.getIsNeedWarmBuyState());
    EXPECT_FALSE(isOpen("VipUpgradeView") || isOpen("VipExpChangeView"));
    pass(DAY);
    EXPECT_TRUE(vip.getIsNeedWarmBuyState());
}

TEST_F(ShopScreens, WhoHasASecondBuilderForGoodIsOfferedNoContract) {
    const auto isOffered = [] {
        const auto goods = model<ShopModel>().getShopGoodsListByType(ShopDefine::SELL_SHOP, ShopDefine::OTHERS);
        return std::ranges::count(goods, BuildDefine::QUEUE_ITEM, &SellGoodsVo::tid) > 0;
    };
    EXPECT_TRUE(isOffered());
    gm("vip 5000");
    EXPECT_FALSE(isOffered());
}

TEST_F(ShopScreens, TheVipShopSellsByLevelAndWeek) {
    constexpr std::string_view SHOP = "VipShopView";
    gm("vip 60");
    passCelebration();
    tapBuilding(landOf(BUILD_TYPE::NobleShop));
    EXPECT_THAT(text(row(SHOP, "lv_classes", 1)), HasSubstr("贵族3可购"));
    buy(row(SHOP, "lv_classes", 0), "20");
    EXPECT_EQ(owned(120502), 20);
    EXPECT_THAT(text(row(SHOP, "lv_classes", 0)), HasSubstr("本周可购：0"));
    pass(7 * DAY);
    EXPECT_THAT(text(row(SHOP, "lv_classes", 0)), HasSubstr("本周可购：20"));

    // Looks for the colour in the label's own text, where the markup is still present. The price
    // is in wood, so emptying that purse turns it red and 5000 wood turns it back.
    const auto isPriceRed = [&] {
        return widget<nx::Label>(row(SHOP, "lv_classes", 0), "rlab_price").getText().find("#d52621") !=
               std::string::npos;
    };
    spendAll(MoneyType::Wood);
    EXPECT_TRUE(isPriceRed());
    gm("money 1 5000");
    EXPECT_FALSE(isPriceRed());

    gm("vip 9999999");
    back();  // the gift that comes with it
    run(2);
    game->UI.closeAllDialogOpenUI();
    ctrl<VipController>().openVipView();
    EXPECT_EQ(text("VipView", "rlab_next"), "已达到最高贵族等级");
    EXPECT_FALSE(shows("VipView", "btn_next"));
    look("VipView-highest");
}

}  // namespace
}  // namespace corvanth
