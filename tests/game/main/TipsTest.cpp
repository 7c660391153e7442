// Messages, questions and items as a player meets them.
#include "package/common/tips/TipsController.h"

#include <gmock/gmock.h>

#include "config/defines/ItemDefine.h"
#include "core/net/Network.h"
#include "package/common/global/GlobalController.h"
#include "package/common/global/view/TipsGetPowrByCoinView.h"
#include "package/goods/bag/BagController.h"
#include "platform/widget/ListView.h"
#include "protocol/ItemProtocol.h"
#include "server/features/bag/Bag.h"
#include "server/features/bag/Trade.h"
#include "server/features/king/King.h"
#include "tests/game/PlayedGame.h"

namespace corvanth {
namespace {

// Puts messages, questions and item boxes through a running game: a test opens a box, taps its
// buttons and reads the outcome from counters, from the client's data and from the server's.
// Changes made on the server reach the client later, so the tests wait with until before they read
// them there. TipsBoxes repeats its tests on several frame sizes and looks at places on the screen
// rather than at answers.
constexpr int ENERGY_ITEM = 141201;

struct TipsTest : PlayedGame {
    explicit TipsTest(nx::Engine::Options options = {}) : PlayedGame(options) { enterGame(); }
    // The server's side of the player, as is bag. What the client knows stands in kingData() and
    // BagModel.
    King& king() { return player().state<King>(); }
    Bag& bag() { return player().state<Bag>(); }
    const TipsController& tips() { return ctrl<TipsController>(); }

    // Not set back within a test, so the expected numbers add up over all its questions.
    int confirmed = 0, cancelled = 0;
    std::function<void()> ok = [this] { ++confirmed; }, no = [this] { ++cancelled; };
};

TEST_F(TipsTest, MessagesShowOneAfterTheOtherAndGo) {
    // Four calls make two messages: the repeated 甲 and the empty text get no turn. 乙 shows after
    // 2.1 seconds, and by 4.1 the view is gone, which it would not be if the second 乙 had been
    // queued as well.
    for (const char* text : {"甲", "甲", "乙", ""}) showTips(text);
    auto& label = widget<nx::RichLabel>("TipsOneMessageView", "rlab_message");
    EXPECT_EQ(label.getText(), "甲");
    run(1);
    showTips("乙");  // waits already
    run(1.1f);
    EXPECT_EQ(label.getText(), "乙");
    run(2);
    EXPECT_FALSE(isOpen("TipsOneMessageView"));
}

TEST_F(TipsTest, AQuestionCallsBackAfterItHasClosed) {
    // The callback opens a question in the same view. This works because the first box has closed
    // by then; otherwise its closing would take the new question with it.
    openTipsMessage({.msg = "一", .okCallBack = [this] { openTipsMessage({.msg = "二", .cancelCallBack = no}); }});
    tap("TipsMessageView", "btn_ok");
    run(1);
    EXPECT_EQ(widget<nx::RichLabel>("TipsMessageView", "rlab1_message").getText(), "二");
    engine->tap({5, 5});  // beside it
    run(0.2f);
    EXPECT_FALSE(isOpen("TipsMessageView"));
    EXPECT_EQ(cancelled, 1);

    // With mustAnswer neither a tap beside the box nor the back key ends it. Going by what is
    // expected below, okBtnGray = false is the value that makes btn_ok do nothing, so btn_cancel
    // is the one way out.
    openTipsMessage({.msg = "三", .okCallBack = ok, .cancelCallBack = no, .okBtnGray = false, .mustAnswer = true});
    engine->tap({5, 5});
    game->UI.closeLastOpenUI();  // the back key
    tap("TipsMessageView", "btn_ok");
    EXPECT_TRUE(isOpen("TipsMessageView"));
    tap("TipsMessageView", "btn_cancel");
    run(0.2f);
    EXPECT_EQ(confirmed, 0);
    EXPECT_EQ(cancelled, 2);
}

TEST_F(TipsTest, AQuestionIsCancelledAtAnyMomentButADoubleTapDoesNotAgree) {
    const auto ask = [this] {
        openTipsMessage({.msg = "问", .okCallBack = ok, .cancelCallBack = no});
        run(0.1f);
    };
    ask();
    const nx::Widget& yes = widget("TipsMessageView", "btn_ok");
    // Comes 0.1 seconds after the box opened and must not agree, as it could be the second half of
    // a double tap on what lay there before. The same tap 0.3 seconds later does.
    TestGame::tap(yes);
    run(0.3f);
    EXPECT_TRUE(isOpen("TipsMessageView"));
    TestGame::tap(yes);
    run(0.2f);
    EXPECT_EQ(confirmed, 1);
    ask();
    TestGame::tap(widget("TipsMessageView", "btn_cancel"));
    // Cancelling needs no such wait and closes the box at once, whether by the button or by a tap
    // beside it. The callback may follow a little later, hence the 0.2 seconds before the count.
    EXPECT_FALSE(isOpen("TipsMessageView"));
    run(1);
    ask();
    engine->tap({5, 5});
    EXPECT_FALSE(isOpen("TipsMessageView"));
    run(0.2f);
    EXPECT_EQ(cancelled, 2);
}

TEST_F(TipsTest, NothingIsAskedWhileAPaymentMayStillChangeThePrice) {
    for (const char* command : {"city 5", "item 110101 2"}) gm(command);
    const nx::Widget& builder = widget("MainUIBuildtoolView", "wt_build2");
    // Holds the answer back, so that the taps 0.4 and 0.8 seconds after the message both come
    // while it is still out. The first is passed over in silence and the second gets the toast.
    // After one more second the question appears.
    slowLine(0.5f);
    game->Network.sendMsg(CS_USC_BY_TID{110101, 1});
    for (const char* toast :
         {"", "上次操作还在等待答复，请稍候"}) {  // the first tap may belong to the payment's gesture
        run(0.4f);
        TestGame::tap(builder);
        EXPECT_EQ(question(), "");
        EXPECT_EQ(lastToast(), toast);
    }
    run(1);
    TestGame::tap(builder);
    EXPECT_THAT(question(), testing::HasSubstr("建造队"));
}

TEST_F(TipsTest, AQuestionCanBeSwitchedOffForTheDay) {
    tips().openTipsRemindMessageView("key", "问", ok);
    tap("TipsRemindMessageView", "cb_select");
    tap("TipsRemindMessageView", "btn_cancel");  // remembers nothing
    tips().openTipsRemindMessageView("key", "问", ok);
    // The words beside the box tick it just as cb_select does.
    tap("TipsRemindMessageView", "lab2");
    tap("TipsRemindMessageView", "btn_ok");
    run(0.2f);
    EXPECT_EQ(confirmed, 1);

    // From here on the key answers for itself: ok runs within the call and no box opens. The coin
    // question shares the key, so it is not asked either, even for 100 coins more than the player
    // has.
    tips().openTipsRemindMessageView("key", "问", ok);
    EXPECT_EQ(confirmed, 2);
    EXPECT_FALSE(isOpen("TipsRemindMessageView"));
    tips().openCoinExchangeGoldTips("key", kingData().coin + 100, ok);
    EXPECT_EQ(confirmed, 3) << "whatever the amount";
    server.advance(86400);
    until([] { return true; });
    kingData().kingId = Id64{7};  // another player is asked
    tips().openTipsRemindMessageView("key", "问", ok);
    EXPECT_TRUE(isOpen("TipsRemindMessageView"));
}

TEST_F(TipsTest, GoldPaysForMissingCoins) {
    const std::int64_t coins = kingData().coin, gold = kingData().gold;
    tips().openCoinExchangeGoldTips("k", std::nullopt, ok);  // no price yet
    EXPECT_EQ(confirmed, 0);
    // A price equal to the coins at hand needs no gold and asks nothing.
    tips().openCoinExchangeGoldTips("k", coins, ok);
    EXPECT_EQ(confirmed, 1);
    // What the coins leave open is exactly the gold at hand, the highest price that can still be
    // paid.
    tips().openCoinExchangeGoldTips("k", coins + gold, ok);
    tap("TipsRemindMessageView", "btn_ok");
    run(0.2f);
    EXPECT_EQ(confirmed, 2);
    // The largest number there is, so working out what the player lacks must not run over.
    // Agreeing leads to another box instead of to ok.
    tips().openCoinExchangeGoldTips("k", std::numeric_limits<std::int64_t>::max(), ok);
    tap("TipsRemindMessageView", "btn_ok");
    run(0.2f);
    EXPECT_EQ(confirmed, 2);
    EXPECT_TRUE(isOpen("TipsMessageView"));  // where to get gold
}

TEST_F(TipsTest, EnergyComesFromItemsAndThenForCoins) {
    king().set(KING_ENERGY, 100);
    bag().gain(ENERGY_ITEM, 2, 0);
    // Waits for two items before one is taken away, so that the next wait cannot be met by the
    // client's earlier state.
    until([] { return kingData().energy == 100 && model<BagModel>().checkBagNumIsEnoughByTID(ENERGY_ITEM, 2); });
    // Leaves one item however many there were. Using it empties the stock, and the next
    // openGetEnergyView has to offer coins instead.
    bag().take(ENERGY_ITEM, bag().count(ENERGY_ITEM) - 1);
    until([] { return model<BagModel>().getBagItemNumByTID(ENERGY_ITEM).num == 1; });

    tips().openGetEnergyView();
    TestGame::tap(*widget<nx::ListView>("TipsGetPowrByItemView", "lv_list").getItem(0)->find("btn_use"));
    // One item gives 10, from 100 to 110. The purchase below adds 50 and ends at 160.
    until([] { return kingData().energy == 110; });
    until([this] { return !isOpen("TipsGetPowrByItemView"); });

    tips().openGetEnergyView();
    EXPECT_FALSE(widget("TipsGetPowrByCoinView", "btn_ok").getEnabled());  // the price is on its way
    until([] { return kingData().buyEnergyPrice.has_value(); });
    run(1);  // it lies where the last one did
    const std::int64_t coins = kingData().coin, price = *kingData().buyEnergyPrice;
    tap("TipsGetPowrByCoinView", "btn_ok");
    until([] { return kingData().energy == 160; });
    EXPECT_EQ(kingData().coin, coins - price);

    // Leaves 160 - 60 = 100, to which 601 seconds add two. The value is read on the server, so
    // there is no need to wait for the client.
    pay(player(), {.energy = 60});
    server.advance(601);
    EXPECT_EQ(king().get(KING_ENERGY), 102);  // some comes by itself

    king().set(KING_ENERGY, 451);
    until([] { return kingData().energy == 451; });
    // At 451 a message takes the place of the offer.
    tips().openGetEnergyView();
    EXPECT_TRUE(isOpen("TipsMessageView"));
}

TEST_F(TipsTest, AFullRowOfNewItemsBeginsWithTheFourthAndALastOneOfThreeRunsFromTheRight) {
    const auto rowsOf = [this](int count) {
        std::vector<ItemGain> items;
        for (int num = 1; num <= count; ++num) items.push_back({ENERGY_ITEM, num});
        tips().openGetItemFlyBagPopTips(items);
        // The map does the sorting: -y puts the highest row first and x orders the cells within
        // it. Cells of one row therefore need exactly the same y.
        std::map<std::pair<float, float>, std::string> places;  // from the top, then from the left
        for (const nx::NodeRef& child : widget("TipsFlyBagPopView", "wt_fram").getChildren())
            if (const auto& cell = static_cast<const nx::Widget&>(*child); cell.getName() == "cell")
                places[{-cell.getY(), cell.getX()}] = cell.get<nx::Label>("lab_num").getText();
        std::string texts;
        for (const auto& [place, text] : places) texts += text;
        return texts;
    };
    EXPECT_EQ(rowsOf(3), "+3+2+1");
    // The upper row holds 4, 1, 2, 3 and the fifth starts the row below. With seven, the lower row
    // has three cells and reads 7, 6, 5.
    EXPECT_EQ(rowsOf(5), "+4+1+2+3+5");
    EXPECT_EQ(rowsOf(6), "+4+1+2+3+5+6");
    EXPECT_EQ(rowsOf(7), "+4+1+2+3+7+6+5");
}

TEST_F(TipsTest, PacksAreUsedSeveralAtOnceAndGiftsShowWhatTheyHeld) {
    constexpr int WOOD_PACK = 110101, GIFT = 140601;
    bag().gain(WOOD_PACK, 3, SOURCE_ITEM_TASK);
    until([] { return model<BagModel>().checkBagNumIsEnoughByTID(WOOD_PACK, 3); });
    EXPECT_TRUE(isOpen("TipsFlyBagPopView"));
    // Three packs of one kind count as one new item.
    EXPECT_EQ(model<BagModel>().getNewItemNum(), 1);
    const std::int64_t wood = kingData().safeWood;
    ctrl<BagController>().useBagItem(model<BagModel>().getBagItemNumByTID(WOOD_PACK).item);
    // The box starts with all three packs, and one tap less makes two: at 1000 wood each that is
    // 2000, with one pack left.
    tap("BagBatchUseItemTips", "btn_reduce");
    tap("BagBatchUseItemTips", "btn_use");
    until([=] { return kingData().safeWood == wood + 2000; });
    EXPECT_EQ(bag().count(WOOD_PACK), 1);
    run(0.3f);

    // No gift is gained in this test, so it relies on the player having one from the start.
    ctrl<BagController>().useBagItem(model<BagModel>().getBagItemNumByTID(GIFT).item);
    until([this] { return isOpen("AwardDisplayView"); });

    player().dropLine();  // the bag comes again, once
    untilGameStart();
    // A bag added to the old one instead of replacing it would give the client more entries than
    // the server has.
    EXPECT_EQ(model<BagModel>().getBagItemListByTab(0).size(), bag().items().size());
}

// Every box with long contents, on a phone, a tall phone and a tablet.
struct TipsBoxes : TipsTest, testing::WithParamInterface<nx::Size> {
    // The frame size has to be known when the game is built, so it is handed up through the
    // constructor.
    TipsBoxes() : TipsTest({.frame = GetParam()}) {}

    // Expects the box to be open already. It measures the named panel, allows 1 at the far edges
    // for rounding, and closes the screen so that the next box stands alone.
    void check(std::string_view screenName, std::string_view panel, float seconds = 1) {
        run(seconds);
        const nx::Widget& shown = widget(screenName, panel);
        const nx::Vec2 low = shown.getScreenPosition(), high = shown.toWorld({shown.getWidth(), shown.getHeight()});
        EXPECT_TRUE(low.x >= 0 && low.y >= 0 && high.x <= engine->frameSize().width + 1 &&
                    high.y <= engine->frameSize().height + 1)
            << screenName << " leaves the screen";
        look(std::string(screenName));
        game->UI.closeUI(screenName);
        run(0.1f);
    }
};

TEST_P(TipsBoxes, NewItemsFlyIntoTheBagsButton) {
    tips().openGetItemFlyBagPopTips({{ENERGY_ITEM, 1}});
    nx::Vec2 last;
    // Steps frame by frame and keeps the last position seen, because the cell can no longer be
    // asked once the view has closed itself.
    for (; isOpen("TipsFlyBagPopView"); run(FRAME)) last = widget("TipsFlyBagPopView", "cell").getScreenPosition();
    EXPECT_TRUE(widget("MainUIBottomView", "btnBag").containsScreenPoint(last, 20)) << last.x << "," << last.y;
}

TEST_P(TipsBoxes, KeepWithinTheScreen) {
    const std::string price = priceText(MoneyType::Coin, 1480);
    std::string longText;
    for (int i = 0; i < 12; ++i) longText += "此去路途遥远，粮草须得先行，诸将各守其职，不得有误。";

    openTipsMessage(
        {.msg = "是否花费 <font color='#f8f993'>1,480</font> 铜币<br/>立即完成兵营的升级？", .okCustomParam = price});
    check("TipsMessageView", "wt_fram");
    Game->UI.openUI(
        "TipsMessageView2", nullptr,
        ScreenArgs(TipsMessage{.msg = longText, .okLabel = "我已经全部读过并且同意", .isShowCancel = false}));
    check("TipsMessageView2", "wt_fram");
    tips().openCoinExchangeGoldTips("picture", kingData().coin + 90, ok);
    check("TipsRemindMessageView", "wt_fram");
    showTips(lang(12012, "5000", "木材", 3) + "，此讯甚长，需得两行方能尽述，故而在此多写几字以观其效。");
    check("TipsOneMessageView", "wt_content");
    tips().openTipsHelpView("城池说明", longText + "<br/>" + longText + longText);
    check("TipsHelpView", "wt_fram");
    tips().openTipsBuildQueueView({gameData().getServerTime() + 5000, "战争大厅", "1天02:00:00", ok, price});
    check("TipsBuildQueueView", "wt_fram");

    bag().gain(141204, 12, 0);
    // The items must have reached the client first, or the call below would offer coins instead of
    // the list.
    until([] { return model<BagModel>().checkBagNumIsEnoughByTID(141204, 12); });
    tips().openGetEnergyView();
    check("TipsGetPowrByItemView", "img_bg");
    ctrl<BagController>().batchUseItem(model<BagModel>().getBagItemNumByTID(ENERGY_ITEM).item);
    check("BagBatchUseItemTips", "wt_fram");
    // Opened directly, since openGetEnergyView would choose the list while the bag holds energy
    // items.
    game->UI.openUI<TipsGetPowrByCoinView>();
    // With the price in place, the box is measured with its full contents.
    until([] { return kingData().buyEnergyPrice.has_value(); });
    check("TipsGetPowrByCoinView", "img_bg");

    tips().openTipsInventedItemView("获得奖励", {{110101, 20000}, {140601, 1}, {142001, 5}});
    check("TipsInventedItemView", "wt_fram");
    // The 300 are bytes, and each of these characters takes three in UTF-8, so the cut falls after
    // exactly 100 characters. The position lies 20 short of both far edges, where the box has to
    // move back to stay inside.
    tips().openItemDesTips("木材", lang(210101) + longText.substr(0, 300),
                           {engine->frameSize().width - 20, engine->frameSize().height - 20});
    check("TipsItemDesView", "img_bg");
    tips().openGetItemFlyBagPopTips({{110101, 2}, {110202, 1}, {120301, 5}, {141201, 5}, {142001, 5}});
    check("TipsFlyBagPopView", "wt_fram");
    tips().openTipsNotifyMerchantView("png/shopMerchantTipsBg.png", ok);
    check("TipsNotifyMerchantView", "wt_content");
}

// The shapes are 9 to 16, 9 to 19 and 3 to 4, so that both a narrow and a wide frame are met. Two
// tests on three sizes make six runs.
INSTANTIATE_TEST_SUITE_P(Screens, TipsBoxes,
                         testing::Values(nx::Size{720, 1280}, nx::Size{1080, 2280}, nx::Size{768, 1024}));

}  // namespace
}  // namespace corvanth
