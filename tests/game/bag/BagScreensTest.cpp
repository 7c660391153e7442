// The bag, buffs, the storehouse, the dock and the settings, played by taps.
#include <gmock/gmock.h>

#include "config/defines/BuildDefine.h"
#include "core/managers/Audio.h"
#include "package/common/gamesetting/model/GameSettingModel.h"
#include "package/common/global/model/KingData.h"
#include "package/common/tips/TipsController.h"
#include "package/goods/bag/BagController.h"
#include "package/goods/buff/model/BuffModel.h"
#include "package/land/building/model/BuildModel.h"
#include "package/land/building/model/vo/CityBuildBaseVo.h"
#include "package/land/scene/SceneController.h"
#include "platform/widget/ListView.h"
#include "protocol/BuffProtocol.h"
#include "protocol/ItemProtocol.h"
#include "protocol/KingProtocol.h"
#include "protocol/MiniProgramProtocol.h"
#include "server/features/bag/Trade.h"
#include "tests/game/PlayedGame.h"

namespace corvanth {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

constexpr int WOOD_PACK = 110102, SHIELD = 121401, BLUEPRINT = 142201;
// NOW is where the played clock stands when a test begins: an item that expires at NOW + 65 shows
// 00:01:05.
constexpr int NOW = 1'800'000'000, HOUR = 3600;

struct BagScreens : PlayedGame {
    BagScreens() { enterGame(); }

    static int owned(int item) { return model<BagModel>().getBagItemNumByTID(item).num; }
    void openBag() { tap("MainUIBottomView", "btnBag"); }
    // The pause lets the details slide open before anything in them is tapped.
    void choose(std::string_view item) {
        tap(row("BagView", "lv_items", item));
        run(0.3f);
    }
    void use(std::string_view item) {
        choose(item);
        tap("BagView", "btn_use");
    }
    void agreeToBuy() {
        tap("ShopBuyTipsView", "btn_buy");
        run(0.15f);
    }
    // Lets the server say something it would not say by itself, and returns once the client has
    // taken it in.
    template <class M>
    void hear(const M& message) {
        player().send(message);
        settle();
    }
};

TEST_F(BagScreens, PacksAreUsedByTheNumberOrAllAtOnce) {
    openBag();
    choose("木材");
    look("BagView-detail");
    tap("BagView", "btn_use");
    // The slider goes to its lowest number, 1, and one step up makes 2. Two packs of 5000 give
    // 10,000 wood and leave 8.
    slide(widget("BagBatchUseItemTips", "sl_num"), 0);
    tap("BagBatchUseItemTips", "btn_add");
    tap("BagBatchUseItemTips", "btn_use");
    EXPECT_EQ(kingData().safeWood, 10'000);
    EXPECT_EQ(owned(WOOD_PACK), 8);
    EXPECT_FALSE(shows("BagView", "btn_use"));

    EXPECT_FALSE(shows("BagView", "btn_useAll"));
    gm("item 110302 3");  // stone, which opens later
    const auto marker = [this] { return widget("BagView", "wt_tab/img_select").getScreenPosition().x; };
    const auto tab = [this](const char* name) { return widget("BagView", name).getScreenPosition().x; };
    // Half a page's width puts the marker halfway between the first two tabs, so it must follow
    // the offset and not wait for the page to change.
    widget<nx::PageView>("BagView", "pgv_page").setOffset(widget("BagView", "pgv_page").getWidth() / 2);
    EXPECT_NEAR(marker(), (tab("wt_tab1") + tab("wt_tab2")) / 2, 1) << "on its way, with the pages";
    widget<nx::PageView>("BagView", "pgv_page").jumpToPage(0);
    drag(widget("BagView", "pgv_page"), {-300, 0});
    run(0.5f);
    EXPECT_NEAR(marker(), tab("wt_tab2"), 1);
    choose("石头");
    EXPECT_THAT(text("BagView", "rlab_itemDes"), HasSubstr("王城达到10级"));
    tap("BagView", "btn_useAll");
    // The 8 packs left make 40,000 wood, which with the 10,000 from before gives 50,000. The stone
    // is left out of the sums because its packs cannot be used yet.
    EXPECT_THAT(text("TipsUseAllItemView", "pgv_1"), testing::ContainsRegex("木材.*4万.*粮草.*5万"));
    tap("TipsUseAllItemView", "btn_ok");
    EXPECT_EQ(kingData().safeWood, 50'000);
    EXPECT_EQ(owned(110302), 3);
    // Now only the stone packs remain, so there is nothing to use and a toast says so.
    tap("BagView", "btn_useAll");
    EXPECT_EQ(lastToast(), "没有可用的资源道具");
}

TEST_F(BagScreens, GiftsAreOpenedAndChosenFrom) {
    openBag();
    use("屯田礼包");
    tap("BagBatchUseItemTips", "btn_use");
    EXPECT_THAT(rowTexts("TipsInventedItemView", "pgv1"), ElementsAre("木材 +6", "粮草 +6"));
    // What this gift holds is told in a short note, without the award screen that the chest below
    // opens.
    EXPECT_FALSE(isOpen("AwardDisplayView"));
    back();

    tapText("BagView", "其他");
    use("起兵宝箱");
    // The button comes only after the awards have been shown, hence the two seconds.
    EXPECT_FALSE(shows("AwardDisplayView", "btn_ok"));
    run(2);
    look("AwardDisplayView");
    EXPECT_THAT(text("AwardDisplayView", "wt_itemContent"), testing::AllOf(HasSubstr("木材"), HasSubstr("体力")));
    // The fifth award stands under the first, so a row holds four.
    EXPECT_EQ(widget("AwardDisplayView", "item5").getX(), widget("AwardDisplayView", "item1").getX());
    tap("AwardDisplayView", "btn_ok");

    gm("item 140604 2");
    use("军需任选箱");
    tap(row("AwardBoxChooseView", "lv_list", "建筑加速"));
    tap("AwardBoxChooseView", "btn_add");
    tap("AwardBoxChooseView", "btn_get");
    EXPECT_EQ(owned(120304), 4);
    // One of the two boxes is spent.
    EXPECT_EQ(owned(140604), 1);
}

TEST_F(BagScreens, FragmentsLeadToWhereTheyAreComposed) {
    gm("item 141801 10");
    openBag();
    choose("关羽信物");
    // The bag does not compose anything itself: the button leads to the heroes.
    tapText("BagView", "合 成");
    EXPECT_TRUE(isOpen("HeroView"));
}

TEST_F(BagScreens, AnEmptyPageSaysSo) {
    // Takes away the items of the tab opened next, so that it has nothing to list.
    pay(player(), {.items = {{121001, 1}, {121101, 1}, {SHIELD, 1}}});
    openBag();
    tapText("BagView", "增益");
    run(0.3f);
    EXPECT_EQ(text("BagView", "lv_items"), "这里空空如也");
    look("BagView-empty");
}

TEST_F(BagScreens, ItemsShowTheirNewsAndTheirExpiry) {
    hear(SC_PACKAGE_UPDATE{1, {{.id = 900, .tid = 120401, .num = 1, .expired_time = NOW + 65}}, {}, {}});
    openBag();
    tapText("BagView", "增益");
    EXPECT_THAT(text(row("BagView", "lv_items", "急行令")), testing::AllOf(HasSubstr("00:01:05"), HasSubstr("新")));
    choose("急行令");
    // An item can have details and yet no button to use it.
    EXPECT_FALSE(shows("BagView", "btn_use"));
    pass(5);
    EXPECT_EQ(text("BagView", "rlab_itemName"), "急行令（剩余00:01:00）");
    pass(60);
    // Once the time has run out, the row shows neither the countdown nor the mark of something
    // new.
    EXPECT_EQ(text(row("BagView", "lv_items", "急行令")), "25% 1 急行令");
    choose("急行令");
    EXPECT_FALSE(shows("BagView", "rlab_itemName"));
    // The count is kept until the bag is closed, whatever the row shows by now.
    EXPECT_EQ(model<BagModel>().getNewItemNum(), 1);
    back();
    EXPECT_EQ(model<BagModel>().getNewItemNum(), 0);
}

TEST_F(BagScreens, WhatIsNewStaysSoThroughADroppedLineUntilHeHasLooked) {
    gm("item 110101 1");
    gm("item 120401 1");
    const std::string number = text("MainUIBottomView", "btnBag");
    EXPECT_THAT(number, HasSubstr("2"));
    // Reconnecting brings the whole package again. That must neither wipe out what was new nor,
    // after the bag has been closed, make it new once more.
    dropLine();
    EXPECT_EQ(text("MainUIBottomView", "btnBag"), number);
    openBag();
    EXPECT_THAT(text(row("BagView", "lv_items", "木材")), HasSubstr("新"));
    back();
    dropLine();
    EXPECT_EQ(model<BagModel>().getNewItemNum(), 0);
}

// The details of the lowest row slide to where it was tapped.
TEST_F(BagScreens, ASecondTapOnTheLowestRowUsesNothing) {
    constexpr int LOWEST = 19;
    // Four kinds in nine sizes, 110101 to 110409, make the list long enough to fill the screen.
    for (int kind = 0; kind < 400; kind += 100)
        for (int size = 1; size < 10; ++size) gm("item " + std::to_string(110100 + kind + size) + " 1");
    openBag();
    const nx::Widget& cell = row("BagView", "lv_items", LOWEST);
    // The place is taken before the tap, because the row may move when its details open.
    const nx::Vec2 at = cell.toWorld({cell.getWidth() / 2, 20});
    engine->tap(at);
    // The first tap opens the details, which bring the use button under the finger. A tap 0.7
    // seconds later must still send nothing, as the second round checks. The one 1.1 seconds after
    // that counts, so a single use is sent in the end.
    for (const float pause : {0.7f, 1.1f}) {
        EXPECT_EQ(messages.count<CS_USC_BY_ID>(), 0u) << pause;
        run(pause);
        EXPECT_EQ(engine->widgets().widgetsAt(at).back(), &widget("BagView", "btn_use"));
        engine->tap(at);
        settle();
    }
    EXPECT_EQ(messages.count<CS_USC_BY_ID>(), 1u);
}

TEST_F(BagScreens, ANoteAboutAnItemGoesWithATapBesideIt) {
    ctrl<BagController>().openBagItemDesView(nullptr, model<BagModel>().getBagItemNumByTID(SHIELD).item, {300, 700});
    // Using the item leaves the note open. Only the tap beside it closes it.
    tap("BagItemDesView", "btn_use");
    EXPECT_EQ(owned(SHIELD), 0);
    tapBeside();
    EXPECT_FALSE(isOpen("BagItemDesView"));
}

TEST_F(BagScreens, GoldBecomesCoins) {
    tap("MainUIMoneyBarView", "btn_addCopper");
    tap("ExchangeCoinView", "btn_exchange");
    // The first exchange takes all his gold. The second then asks whether to buy more and sends no
    // request, so the count stays at 1.
    EXPECT_EQ(kingData().coin, 600);
    EXPECT_EQ(kingData().gold, 0);
    tap("ExchangeCoinView", "btn_exchange2");
    EXPECT_EQ(question(), "元宝不足，是否前往充值？");
    EXPECT_EQ(messages.count<CS_GOLD_EXCHANGE_COIN>(), 1u);
}

TEST_F(BagScreens, AShieldIsRaisedReplacedAndRunsOut) {
    tapBuilding(landOf(BUILD_TYPE::King), BUILD_OPT_TYPE::CityBuff);
    tap(row("BuffView", "pgv1", 0));
    tap(row("BuffView", "lv_content", 0), "btn_use");
    pass(HOUR);
    // After one hour seven remain, so the first shield lasts eight.
    EXPECT_THAT(text(row("BuffView", "pgv1", 0)), HasSubstr("07:00:00 后结束"));
    look("BuffView-shield");

    // A second shield takes the place of the first, so the player is asked before he pays.
    tap(row("BuffView", "lv_content", 1), "btn_buy");
    EXPECT_THAT(question(), HasSubstr("将被替换"));
    confirm();
    EXPECT_FALSE(shows("ShopBuyTipsView", "wt_count"));
    agreeToBuy();
    EXPECT_EQ(kingData().coin, 0);
    dropLine();
    ASSERT_EQ(model<BuffModel>().getBuffVosByFid(BuffDefine::AvoidWar).size(), 1u);
    // The full 24 hours, and not 7 + 24: the rest of the old shield is lost. Reconnecting first
    // makes sure that the server holds the same single buff.
    EXPECT_EQ(model<BuffModel>().getBuffByFid(BuffDefine::AvoidWar)->getRemainTime(), 24 * HOUR);

    pass(24 * HOUR);
    EXPECT_FALSE(model<BuffModel>().getIsHaveBuffByFid(BuffDefine::AvoidWar));
    EXPECT_FALSE(shows(row("BuffView", "pgv1", 0), "wt_time"));
}

TEST_F(BagScreens, OddNewsOfBuffsAndAttributesHarmsNothing) {
    // The first buff has no config and is passed over with an error. The second begins and ends in
    // the same moment, so there is no duration to divide by and its share of time left must be 0.
    hear(SC_BUFF_UPDATE{{{777, 7, 1, NOW, NOW + 9}, {3001, 3, 1, NOW + 5, NOW + 5}}});
    claimError("buff_config has no config:777");
    const BuffVo* empty = model<BuffModel>().getBuffById(3001);
    ASSERT_TRUE(empty);
    EXPECT_TRUE(empty->getIsEnd());
    EXPECT_EQ(empty->getRemainTimePercent(true, true), 0);

    // The unknown attribute stands between two known ones, and both of those must still be shown.
    hear(SC_KING_ADD_ATTR{{{KING_FIGHT_ARMY_NUM, 500}, {31999, 1}, {KING_MARCH_QUEUE, 1}}});
    claimError("Attribute has no config:31999");
    run(1);
    look("TipsAttrUpView");
    EXPECT_THAT(text("TipsAttrUpView", "lv1"), testing::ContainsRegex("\\+500.*\\+1$"));
    // The note closes by itself, without a tap.
    run(1.2f);
    EXPECT_FALSE(isOpen("TipsAttrUpView"));
}

TEST_F(BagScreens, MissingWoodComesFromTheStorehouseAndItsShop) {
    // Spends all the wood he has, so the palace lacks some and its page offers ways to get more.
    pay(player(), {.money = {{MoneyType::Wood, kingData().wood}}});
    settle();
    tapBuilding(landOf(BUILD_TYPE::King), BUILD_OPT_TYPE::LevelUp);
    tapText("BuildLevUpView", "获取更多");
    EXPECT_EQ(text("StoreHouseContentView", "rlab_total"), "总量：0");
    tap(row("StoreHouseContentView", "lv_items", "5万木材"), "btn_buy");
    agreeToBuy();
    EXPECT_EQ(kingData().coin, 475);
    tap("StoreHouseContentView", "btn_useAll");
    // Ten packs of 5000 and the bought one of 50,000 make 100,000.
    EXPECT_THAT(text("TipsUseAllItemView", "pgv_1"), HasSubstr("10万"));
    tap("TipsUseAllItemView", "btn_ok");
    EXPECT_EQ(text("StoreHouseContentView", "rlab_total"), "总量：10万");
    EXPECT_EQ(owned(110202), 10) << "the food stays in its packs";

    tapText("StoreHouseView", "石头");
    EXPECT_EQ(text("StoreHouseContentView", "rlab_notOpen"), "王城达到10级后解锁石头");
    look("StoreHouseView-locked");
    // The locked page opens up as soon as the palace reaches level 10, without being opened again.
    gm("city 10");
    EXPECT_TRUE(shows("StoreHouseContentView", "lv_items"));
    gm("money 3 90000000");
    const int capacity = model<BuildModel>().getBuildVoByBuildType(BUILD_TYPE::WelfareHouse)->getAttrLocalValue(7);
    ASSERT_GT(capacity, 0);
    EXPECT_NE(text("StoreHouseContentView", "rlab_exposed"), "可被掠夺：9000万");
    // The storehouse protects part of the stone, so less than the full 90 million is exposed: a
    // capacity of 100,000 would leave 8990万.
    EXPECT_THAT(text("StoreHouseContentView", "rlab_exposed"), HasSubstr("可被掠夺：89"));
}

TEST_F(BagScreens, AMissingItemIsBoughtOrCountsIntoThePriceOfFinishingAtOnce) {
    gm("city 25");
    gm("money 5 1000000");
    const int land = landOf(BUILD_TYPE::Embassy);
    const CityBuildBaseVo& embassy = *model<BuildModel>().getBuildVo(land);
    const auto without = embassy.getLevupCoinCost();
    const auto coins = kingData().coin;
    gm("item 142201 1");
    // Finishing at once includes coins for what is missing, so one blueprint in the bag makes it
    // 60 cheaper, which is also what one costs in the shop below.
    EXPECT_EQ(embassy.getLevupCoinCost(), without - 60);

    tapBuilding(land, BUILD_OPT_TYPE::LevelUp);
    tap(row("BuildLevUpView", "lv_conditions", "营造图纸"), "btn_action");
    agreeToBuy();
    // One came from the command and one from the purchase.
    EXPECT_EQ(owned(BLUEPRINT), 2);
    EXPECT_EQ(kingData().coin, coins - 60);
}

TEST_F(BagScreens, TheDocksFreightIsTakenAndTheNextShipSetsOut) {
    const int dock = landOf(BUILD_TYPE::Dock);
    pass(600);
    tapBuilding(dock);
    EXPECT_EQ(text("TipsDockAwardView", "lab_name"), "码头货箱");
    tap("TipsDockAwardView", "btn_get");
    EXPECT_EQ(owned(140605), 1);
    // The next ship sets out when the freight is taken, and it needs 1200 seconds where the first
    // was in after 600.
    EXPECT_EQ(model<BuildModel>().getBuildVo(dock)->getRemainderTime(), 1200);
}

TEST_F(BagScreens, SettingsAreKeptForTheirAccount) {
    tap("MainUIBottomView", "btnMore");
    EXPECT_EQ(text("GameSettingView", "lab_accountname"), "主公账号：tester");
    tapText("GameSettingView", "系统");
    for (const char* name : {"wt_fieldReport", "wt_spyReport", "wt_cityReport", "wt_fastSpeedup"})
        tap(widget("GameSettingSystemView", name), "img_btn");
    back();
    tapText("GameSettingView", "声音");
    tap("GameSettingAudioView", "wt_music/img_btn");
    tap("GameSettingAudioView", "wt_effects/img_btn");
    // The volume is already 100, so the step up changes nothing and the step down gives 90. Were
    // 110 allowed, the result would be 100.
    tap("GameSettingAudioView", "wt_effectVolume/btn_add");
    tap("GameSettingAudioView", "wt_effectVolume/btn_del");
    // Forgets the messages of the switches, so that the count below covers the slider alone: one
    // message for the whole slide.
    messages.clear();
    slide(widget("GameSettingAudioView", "wt_musicVolume/Slider_num"), 0.5f);
    EXPECT_EQ(messages.count<CS_GAME_SETTING>(), 1u);
    EXPECT_FLOAT_EQ(game->Audio.getMusicVolume(), 0.5f);
    back();
    tapText("GameSettingView", "切换账号");
    confirm();

    // Reads the settings in the order of their ids, the order in which the expected lists below
    // are written.
    const auto values = [] {
        std::vector<int> all;
        for (int id = SET::AUDIO_MUSIC_SWITCH; id <= SET::FAST_SPEEDUP; ++id)
            all.push_back(*model<GameSettingModel>().getGameSetting(id));
        return all;
    };
    // Another account must find the defaults and not what the first one chose. The sign < in its
    // name also passes through the settings page, which shows the account.
    enterGame("a<b");
    EXPECT_THAT(values(), ElementsAre(1, 1, 100, 100, 1, 1, 1, 0));
    EXPECT_FLOAT_EQ(game->Audio.getMusicVolume(), 1);
    tap("MainUIBottomView", "btnMore");
    run(1);
    leaveGame();
    enterGame();
    // Back in the first account everything is as it was left: sounds off, volumes at 50 and 90,
    // and the four system switches turned over.
    EXPECT_THAT(values(), ElementsAre(0, 0, 50, 90, 0, 0, 0, 1));
    EXPECT_FLOAT_EQ(game->Audio.getEffectVolume(), 0.9f);
}

}  // namespace
}  // namespace corvanth
