// The welfare window and its pages, by taps.
#include "package/common/items/PropsController.h"
#include "tests/game/events/PlayedEvents.h"

namespace corvanth {
namespace {

struct WelfareTest : PlayedEvents {
    // A payment can raise the rank and bring up VipUpgradeView, which is closed here so that it
    // does not lie over the page under test.
    void pay(int goods) {
        gm("pay " + std::to_string(goods));
        run(1);
        Game->UI.closeUI("VipUpgradeView");
    }
};

constexpr int PASS_ID = 12;
constexpr const char *FIRST_PAY = "ActivityOpenServerRechargeView", *FUND = "ActivityGrowthFundView",
                     *CARDS = "ActivityWeekView", *PASS = "ActivityHeroRiseView", *PRIZE = "ActivityHeroRiseLuckResult";

TEST_F(WelfareTest, TheFirstRechargeGivesThreeGiftsAndThenMakesWayForTheFund) {
    constexpr int ZHAO_YUN = 141806;
    tap(BUTTONS, "btn_firstPay");
    awaitPage();
    EXPECT_EQ(text(FIRST_PAY, "rlab_decs1"), "充值任意金额");
    look("first-pay");
    tap(FIRST_PAY, "btn_recharge");
    EXPECT_TRUE(isOpen("ShopView"));
    back();

    pay(1);
    EXPECT_EQ(text(FIRST_PAY, "rlab_decs1"), "即得价值880元宝的豪礼");
    tap(FIRST_PAY, "btn_receive");
    EXPECT_EQ(held(ZHAO_YUN), 10);
    EXPECT_THAT(text(FIRST_PAY, "rlab_decs3"), HasSubstr("累计充值30元"));
    look("first-pay-second");

    pay(4);
    // The second payment reaches both remaining gifts at once, hence two taps without a payment
    // between them. The count goes from 10 to 60, so these two hold 50 together.
    tap(FIRST_PAY, "btn_receive");
    tap(FIRST_PAY, "btn_receive");
    awaitPage();
    EXPECT_EQ(held(ZHAO_YUN), 60);
    EXPECT_FALSE(isOpen(FIRST_PAY));
    // No tab is tapped here: with the last gift taken, the open window itself moves on to the
    // fund.
    EXPECT_TRUE(isOpen(FUND));
    EXPECT_EQ(rowCount(WELFARE, "pgv_tab"), 4);
    Game->UI.closeAllDialogOpenUI();
    EXPECT_FALSE(shows(BUTTONS, "btn_firstPay"));
}

TEST_F(WelfareTest, TheFundNeedsRankAndGoldAndPaysForLevelsReachedBefore) {
    openWelfare("成长基金");
    tap(FUND, "g_btn_buy");
    EXPECT_EQ(lastToast(), "贵族等级不足");
    EXPECT_FALSE(widget(row(FUND, "pgv1", 0), "btn_receive").getEnabled());
    look("fund");

    pay(4);
    // Both balances are read after the payment, so that the differences below hold the price of
    // the fund and its awards and nothing that the payment brought.
    const auto gold = kingData().gold, coins = kingData().coin;
    tap(FUND, "g_btn_buy");
    confirm();
    EXPECT_EQ(kingData().gold, gold - 1000);
    EXPECT_TRUE(shows(FUND, "img_haveBuyIcon"));
    // The fixture has already raised the city to level 3, so exactly one award waits at the moment
    // of buying. The award for level 5 is still out of reach, which is why its row offers btn_go.
    EXPECT_EQ(red(14), 1);

    tap(row(FUND, "pgv1", "王城达到3级"), "btn_receive");
    EXPECT_EQ(kingData().coin, coins + 500);
    // A claimed row sinks to the end of the list, so it is looked for at the back and not at its
    // former place.
    EXPECT_THAT(rowTexts(FUND, "pgv1").back(), testing::AllOf(HasSubstr("王城达到3级"), HasSubstr("已领取")));
    tap(row(FUND, "pgv1", "王城达到5级"), "btn_go");
    EXPECT_FALSE(isOpen(WELFARE));
}

TEST_F(WelfareTest, ACodeIsRedeemedOnce) {
    const int before = held(142001);
    openWelfare("礼包码");
    look("gift-code");
    // The order matters. The third try is the second one in capitals and is refused as already
    // used, which shows that case makes no difference to a code.
    const std::pair<const char*, const char*> tries[] = {
        {"nonsense", "礼包码有误"}, {"corvanth", ""}, {"CORVANTH", "你已兑换过该礼包码"}};
    for (const auto& [code, answer] : tries) {
        type("GiftCodeView", "hedit1", code);
        tap("GiftCodeView", "btn_exchange");
        EXPECT_EQ(lastToast(), answer) << code;
    }
    // Three tries have raised the count by one, so neither the wrong code nor the repeated one
    // gave anything.
    EXPECT_EQ(held(142001), before + 1);
}

TEST_F(WelfareTest, ACardPaysTodayAndAgainTomorrow) {
    openWelfare("周卡月卡");
    EXPECT_EQ(text(row(CARDS, "pgv1", "月卡"), "btn_buy"), "￥30");
    tap(row(CARDS, "pgv1", "月卡"), "img_card");
    EXPECT_EQ(text("checkWeekMonthPackgeView", "rlab_item"), "购买立得300元宝");
    tap("checkWeekMonthPackgeView", "btn_ok");

    pay(22);
    look("cards");
    // Read after the payment, so that the 200 coins below are the card's share of one day. After
    // the next day the same base gives 400, twice that share.
    const auto coins = kingData().coin;
    tap(row(CARDS, "pgv1", 0), "btn_receive");
    EXPECT_EQ(kingData().coin, coins + 200);
    EXPECT_THAT(text(row(CARDS, "pgv1", 1)), testing::AllOf(HasSubstr("剩余29天"), HasSubstr("续费")));

    nextDay();
    EXPECT_EQ(red(4), 1);
    tap(row(CARDS, "pgv1", 0), "btn_receive");
    EXPECT_EQ(kingData().coin, coins + 400);
}

TEST_F(WelfareTest, TasksAndGoldRaiseThePass) {
    openWelfare("名将之路");
    EXPECT_EQ(rowCount(PASS, "lv_levels"), 31);
    tap(PASS, "sc_tab2");
    // The texts are kept for comparison: after the paid refresh none of the new tasks may equal
    // one of these.
    const auto firstTasks = rowTexts(PASS, "lv_tasks");
    gm("money 5 100");
    tap(PASS, "btn_refresh");
    confirm();
    EXPECT_EQ(text(PASS, "lab_refreshes"), "今日已刷新 1/3");
    for (const std::string& task : rowTexts(PASS, "lv_tasks")) EXPECT_EQ(std::ranges::count(firstTasks, task), 0);

    Player& me = player();
    // Deeds of several kinds are announced, so that progress does not hang on a single kind of
    // task having been drawn.
    kill(me, 5);
    for (int i = 0; i < 3; ++i) me.world.announce(Deed::SpedUp{me}), me.world.announce(Deed::Built{me});
    me.world.announce(Deed::Trained{me, SHIELDS, 400});
    me.world.announce(Deed::Gathered{me, MoneyType::Wood, 5000});
    settle();
    look("pass-tasks");
    // The points are read from the model before the claim, because they depend on the task that
    // was drawn. The front of the model's list is the task in row 0.
    const int points = model<ActivityModel>().getHeroRiseVo(PASS_ID)->getTaskList().front().point;
    tap(row(PASS, "lv_tasks", 0), "btn_receive");
    EXPECT_EQ(text(PASS, "lab_points"), std::to_string(points) + "/100");

    tap(PASS, "btn_unlock");
    EXPECT_EQ(text("ActivityHeroRiseUnlockView", "lab_price"), "68元");
    tap("ActivityHeroRiseUnlockView", "btn_close");
    pay(23);
    gm("money 6 1000");

    const auto gold = kingData().gold;
    const int coinPacks = held(140202);
    // The same button led to the unlock view before the payment. Now that he owns the premium
    // track it leads to the view that sells points.
    tap(PASS, "btn_unlock");
    tap("ActivityHeroRisePointView", "wt_choosePoints");
    EXPECT_EQ(text("ActivityHeroRisePointView", "lab_targetLevel"), "1");
    tap("ActivityHeroRisePointView", "btn_buy");
    confirm();
    EXPECT_EQ(text(PASS, "lab_totalLv"), "1");
    // A missing point costs one gold. If the task gave 30 points, the remaining 70 of the 100 for
    // level 1 cost 70 gold.
    EXPECT_EQ(kingData().gold, gold - (100 - points));
    EXPECT_EQ(held(140202), coinPacks + 1) << "the premium award of level 1";
    tap(PASS, "sc_tab1");
    EXPECT_TRUE(shows(row(PASS, "lv_levels", 0), "wt_premium/img_obtained"));
    // The next row must stay unclaimed, since the purchase reached level 1 and went no further.
    EXPECT_FALSE(shows(row(PASS, "lv_levels", 1), "wt_free/img_obtained"));
    look("pass-levels");

    nextDay();
    tap(PASS, "sc_tab2");
    EXPECT_EQ(text(PASS, "lab_refreshes"), "今日已刷新 0/3");
    // The new day resets the refresh counter and also brings tasks without progress, although the
    // deeds of yesterday were of these kinds.
    for (const std::string& task : rowTexts(PASS, "lv_tasks")) EXPECT_THAT(task, HasSubstr(" 0/"));
}

TEST_F(WelfareTest, OnASlowLineThePassStandsAtItsBeginningAndSellsNothingUntilItIsTold) {
    pay(23);
    // The payment comes before leaving, so the server knows of the premium track while the newly
    // entered client has yet to hear of it. The line is slowed after entering, so that just the
    // answers about the page are late.
    leaveGame();
    enterGame();
    slowLine(1);
    ctrl<ActivityController>().openWelfareView({.activityID = PASS_ID});
    EXPECT_EQ(text(PASS, "lab_totalLv"), "0");
    // Until max_exp is known the bar stands at 0/1. The message sent by hand below carries 100 and
    // turns it into 0/100.
    EXPECT_EQ(text(PASS, "lab_points"), "0/1");
    EXPECT_EQ(rowCount(PASS, "lv_levels"), 0);
    EXPECT_FALSE(widget(PASS, "btn_unlock").getEnabled());
    tap(PASS, "sc_tab2");
    EXPECT_EQ(text(PASS, "lab_refreshes"), "今日已刷新 0/3");
    EXPECT_FALSE(widget(PASS, "btn_refresh").getEnabled());
    // This message tells the points and the track but no price, so the button has to stay disabled
    // until settle() has let the remaining answers in.
    player().send(SC_RISING_DATA{.id = PASS_ID, .max_exp = 100, .type = ActivityDefine::PREMIUM_TRACK});
    until([&] { return text(PASS, "lab_points") == "0/100"; });
    EXPECT_FALSE(widget(PASS, "btn_unlock").getEnabled()) << "no price is told yet";
    settle();
    tap(PASS, "btn_unlock");
    EXPECT_TRUE(isOpen("ActivityHeroRisePointView")) << "he has it already";
}

TEST_F(WelfareTest, TicketsDrawTheLotteryAndARefusedDrawShowsNoPrize) {
    gm("item 144001 2");
    EXPECT_EQ(red(PASS_ID), 2);
    ctrl<PropsController>().openSkipLink(LinkDefine::HERORISE_LUCK);
    awaitPage();
    look("pass-lottery");
    tap(PASS, "btn_preview");
    EXPECT_EQ(rowCount("ActivityHeroRisePreView", "lv_awards"), 12);
    tap("ActivityHeroRisePreView", "btn_ok");

    for (const char* part : {"img_material", "lab_material"}) tap(PASS, part);  // to learn what it is
    // Tapping the picture or the name of the ticket must not spend one, so no draw may have been
    // sent up to here.
    EXPECT_EQ(messages.count<CS_RAFFLE_DRAW>(), 0u);
    tap(PASS, "btn_draw");
    // The button rests from the tap until the answer, so that an impatient second tap cannot spend
    // the other ticket.
    EXPECT_FALSE(widget(PASS, "btn_draw").getEnabled());
    until([&] { return isOpen(PRIZE); });
    // The prize view gets time to play before its button is tapped.
    run(0.8f);
    look(PRIZE);
    tap(PRIZE, "btn_again");
    run(0.8f);
    EXPECT_EQ(messages.count<CS_RAFFLE_DRAW>(), 2u);
    // Two tickets allowed two draws. With none left the view offers no further one, and the count
    // of the red mark falls from 2 to 0.
    EXPECT_FALSE(shows(PRIZE, "btn_again"));
    EXPECT_EQ(red(PASS_ID), 0);
    tap(PRIZE, "btn_ok");
    EXPECT_FALSE(widget(PASS, "btn_draw").getEnabled());

    // The refusal carries a prize on purpose: the result has to decide whether the view opens, not
    // the list of items.
    hear(SC_RAFFLE_DRAW{PASS_ID, {{.tid = SILK, .num = 1}}, FAILURE});
    EXPECT_FALSE(isOpen(PRIZE));
}

}  // namespace
}  // namespace corvanth
