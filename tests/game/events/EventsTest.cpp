// The main screen's event buttons, the events window and its pages, by taps.
#include "core/events/MainUIEvents.h"
#include "package/common/items/PropsController.h"
#include "package/goods/bag/BagController.h"
#include "package/top/activity/view/contest/StrongestKingView.h"
#include "tests/game/events/PlayedEvents.h"

namespace corvanth {
namespace {

// Plays the limited events from the main screen's button column to the pages of the events window,
// mostly by taps and by reading the texts shown. Progress is made on the server, with gm()
// commands, kill() and announced deeds, and the pages have to follow it. Where the tests matter
// most is timing: slowLine() holds answers back so that a page can be seen before it knows
// anything, settle() lets them in, and dropLine() makes the client catch up after a break. At the
// end stand a few rules that are checked on plain data without a played game.
struct EventsTest : PlayedEvents {
    // An entry of the server's list, with only the id, panel and red count left to the caller. The
    // same id with another panel changes an event that is already listed.
    static pt_yunying_info listed(int id, int panel, int red = 0) {
        return {
            .id = id, .type = 1, .name = 518003, .state = 1, .panel_id = panel, .order = 9, .num = red, .desc = 518053};
    }
};
struct EventButtonsTest : WorldNews {};

constexpr const char *LIST = "ActivitylimitGiftView", *MISSION = "ActivityManyDayMissionView",
                     *RESCUE = "ActivityJoeView", *CONTEST = "StrongestKingView", *RANKS = "StrongesRankListView",
                     *EXCHANGE = "KingPresentView", *BUTTONS = PlayedEvents::BUTTONS;

TEST_F(EventButtonsTest, TheColumnComesWithTheCityGrowsWithAGiftAndFolds) {
    const auto height = [&] { return widget(BUTTONS, "img_actbg").getHeight(); };
    EXPECT_FALSE(shows(BUTTONS, "wt_container"));
    gm("city 2");
    run(0.1f);
    // The column's height tells how many buttons it has: the gift's row adds 100, from 320 to 420,
    // and folded it keeps 120.
    EXPECT_EQ(height(), 320);
    tap(row(BUTTONS, "lv1", 2));
    EXPECT_TRUE(isOpen("ShopSuperGiftView"));
    back();

    gm("hidegift 1");
    run(1);
    Game->UI.closeAllDialogOpenUI();
    run(0.1f);
    EXPECT_EQ(height(), 420);
    const std::string left = text(row(BUTTONS, "lv1", 3));
    pass(61);
    // The times are compared as text, which orders them rightly as long as the countdown keeps its
    // width. Passing 61 seconds changes the minutes as well.
    EXPECT_LT(text(row(BUTTONS, "lv1", 3)), left);
    look("event-buttons");
    tap(row(BUTTONS, "lv1", 3));
    EXPECT_TRUE(isOpen("HideGiftView"));
    back();

    tap(BUTTONS, "btn_zoomUp");
    run(0.6f);
    EXPECT_EQ(height(), 120);
    // Unfolds the column by the event and not by its button, and all rows have to come back, the
    // gift's too.
    fireGlobalEvent(Event::MainUI_OutHide, false);
    run(0.6f);
    EXPECT_EQ(height(), 420);
    // After two days the gift has run out and its row goes away by itself.
    pass(2 * 86400);
    EXPECT_EQ(height(), 320);
}

TEST_F(EventsTest, OneMonsterMovesRescueMissionAndContest) {
    // The contest begins with training soldiers; two steps lead past the city's growth to the
    // third stage, where monsters count.
    gm("contest");
    gm("contest");
    gm("army 1001 500");
    gm("hero 5001 20");
    enterWorld();
    tapTile(plant(SceneDefine::Search_Type::MONSTER));
    tap("MonsterInfoView", "btn_attack");
    tap(SETUP, "btn_start");
    finishLeg();
    run(3.5f);

    // The same fight is now read on three pages: one kill in the rescue, 500 points in the
    // contest, and the mission's target of one monster ready to be claimed.
    openEvent("营救大乔");
    EXPECT_EQ(text(RESCUE, "rlab_kills"), "已击败野怪：1");
    openEvent("最强君主");
    EXPECT_EQ(text(CONTEST, "lab_points"), "500");
    EXPECT_THAT(text(CONTEST, "rlab_stageTime"), HasSubstr("消灭野怪"));
    run(1);
    EXPECT_FALSE(shows("BattleResultView", "wt_center")) << "the fight's verdict stays on the map";
    look("contest");
    openEvent("王者之路");
    tapText(MISSION, "征战四方");
    EXPECT_TRUE(widget(row(MISSION, "pgv1", "击败1队野怪"), "btn_receive").getEnabled());
    EXPECT_EQ(held(SILK), 1);
}

TEST_F(EventsTest, APageAsksOnceAlsoWhenTheAnswerIsForAnother) {
    openEvent("限时挑战");
    for (int panel = ActivityDefine::Page_Template1; panel <= ActivityDefine::Page_LittleJoe; ++panel) {
        // Event 3 is listed again with each panel number in turn, so the open window has to change
        // its page in place.
        hear(SC_ACTIVITY_YUNYING_UPDATE{{listed(3, panel)}});
        // Cleared after the news and before the page comes, so that only the requests of this one
        // change are counted. None at all is fine too, as not every page needs this request.
        messages.clear();
        awaitPage();
        run(1);
        EXPECT_LE(messages.count<CS_ACTIVITY_YUNYING_THEME_INFO>(), 1u) << "panel " << panel;
    }
}

TEST_F(EventsTest, TheWindowFollowsTheServersList) {
    // Opened past the buttons, to see that the window and its page are there at once, without
    // waiting.
    ctrl<ActivityController>().openActivityView({.activityID = 3});
    EXPECT_TRUE(isOpen(LIST)) << "the first page comes with its window";
    openEvent("限时挑战");
    EXPECT_THAT(text(row(LIST, "pgv1", 7)), HasSubstr("招募???次"));
    tap(LIST, "topMaster_btn_help");
    back();

    kill(player(), 3);
    EXPECT_THAT(text(row(LIST, "pgv1", 0)), HasSubstr("3/3"));
    EXPECT_THAT(text(row(EVENTS, "pgv_tab", 2)), HasSubstr("限时挑战")) << "a red count alone moves no tab";
    look("target-list");

    // The new event takes the first tab with its red count of 50, but the page that was chosen
    // stays open.
    hear(SC_ACTIVITY_YUNYING_UPDATE{{listed(40, 2, 50)}});
    EXPECT_THAT(text(row(EVENTS, "pgv_tab", 0)), HasSubstr("50"));
    EXPECT_TRUE(isOpen(LIST));

    // The chosen event gets another panel under the same id, so its old page must close and the
    // new one open.
    hear(SC_ACTIVITY_YUNYING_UPDATE{{listed(3, 11)}});
    awaitPage();
    EXPECT_FALSE(isOpen(LIST));
    EXPECT_TRUE(isOpen("GiftCodeView"));

    // Names the entry by its id 3 and the type 1 that listed() gave it. With the chosen event gone
    // the choice falls to the first tab.
    hear(SC_ACTIVITY_YUNYING_DELETE{{{3, 1}}});
    awaitPage();
    EXPECT_FALSE(isOpen("GiftCodeView"));
    EXPECT_TRUE(shows(row(EVENTS, "pgv_tab", 0), "btn_on")) << "chosen, though its panel has no page";

    back();
    // With an empty list the button still answers, but with a message in place of the window.
    hear(SC_ACTIVITY_YUNYING_LIST{});
    tapText(BUTTONS, "活动");
    EXPECT_EQ(lastToast(), "活动尚未开启");
}

TEST_F(EventsTest, TheMissionOpensDayByDayAndEndsInItsBox) {
    constexpr int HUANG_ZHONG = 141812;
    openEvent("王者之路");
    // Rows count from 0, so row 1 is the second day, still closed on the first.
    tap(row(MISSION, "lv_days", 1));
    EXPECT_EQ(lastToast(), "第2天解锁");
    tap(row(MISSION, "pgv1", "王城达到3级"), "btn_receive");
    EXPECT_EQ(text(MISSION, "lab_gathered"), "1/45");
    tap(MISSION, "wt_box");
    EXPECT_THAT(lastToast(), HasSubstr("宝箱将在"));
    // The description is there only while the finger is held down, so it is checked inside the
    // call and must be gone after it.
    hold(widget(MISSION, "wt_box"), 0.7f, [&] { EXPECT_TRUE(isOpen("TipsItemDesView")); });
    EXPECT_FALSE(isOpen("TipsItemDesView"));

    const int waiting = red(8);
    kill(player(), 5);
    EXPECT_EQ(red(8), waiting + 1) << "tomorrow's five monsters wait";
    nextDay();
    tap(row(MISSION, "lv_days", 0));
    // The first day's list is kept to compare with: after the break the page must show other
    // targets, those of the day that is open now.
    const std::string first = text(MISSION, "pgv1");
    dropLine();
    EXPECT_NE(text(MISSION, "pgv1"), first) << "news leads back to the open day";
    tapText(MISSION, "征战四方");
    look("mission");
    tap(row(MISSION, "pgv1", "击败5队野怪"), "btn_receive");
    // The message counts days from 1, although the second day is row 1 of the list.
    EXPECT_EQ(messages.last<CS_KING_ROAD_AWARD>().day, 2);

    // Four more days after the second one end the mission and make its box ready.
    pass(4 * DAY);
    EXPECT_EQ(text(MISSION, "topMaster_rlab_endTime"), "可领取");
    tap(MISSION, "wt_box");
    EXPECT_EQ(held(HUANG_ZHONG), 2);
    // A second tap on the emptied box brings only a message.
    tap(MISSION, "wt_box");
    EXPECT_EQ(lastToast(), "宝箱已领取");
    // Two days later the event is over, and its page closes without a tap.
    pass(2 * DAY);
    EXPECT_FALSE(isOpen(MISSION));
}

TEST_F(EventsTest, SilkIsExchangedAsOftenAsBagAndLimitAllow) {
    constexpr int QUARTER_HOUR = 120503;
    const int before = held(QUARTER_HOUR);
    ctrl<PropsController>().openSkipLink(LinkDefine::KING_GIFT);
    awaitPage();
    // The row is out of reach without silk; the 25 given next make it possible.
    EXPECT_FALSE(widget(row(EXCHANGE, "pgv1", 0), "btn_exchange").getEnabled());
    gm("item 144002 25");
    EXPECT_EQ(red(13), 3);
    EXPECT_FALSE(widget(row(EXCHANGE, "pgv1", 3), "btn_exchange").getEnabled()) << "it needs a VIP level";
    tap(row(EXCHANGE, "pgv1", 1), "wt_needs/img_icon");
    EXPECT_EQ(red(13), 3) << "to learn what it is";
    // This label switches the row's reminder off: the red count falls from 3 to 2 and no silk is
    // spent, as the sum at the end shows.
    tap(row(EXCHANGE, "pgv1", 1), "lab_warn");
    EXPECT_EQ(red(13), 2);
    look("exchange");

    tap(row(EXCHANGE, "pgv1", 0), "btn_exchange");
    // The window starts at the most that can be had. 25 silk at 2 each would do for 12, but the
    // limit is 10, so the price is 20.
    EXPECT_EQ(text("BatchExChangeView", "rlab_itemNum"), "10/10");
    EXPECT_EQ(text("BatchExChangeView", "wt_price"), "消耗 20");
    look("exchange-count");
    tap("BatchExChangeView", "btn_reduce");
    tap("BatchExChangeView", "btn_use");
    EXPECT_EQ(held(QUARTER_HOUR), before + 9);
    EXPECT_EQ(text(row(EXCHANGE, "pgv1", 0), "rlab_times"), "剩余 1/10");
    // One less than ten was taken: 9 times 2 is 18, and 25 - 18 leaves 7 silk, with one exchange
    // still open.
    EXPECT_EQ(text(row(EXCHANGE, "pgv1", 0), "rlab_num"), "7/2");
}

TEST_F(EventsTest, NoSilkIsTakenForASkinThatIsHisForGood) {
    gm("item 144002 30");
    // The skin is owned and used before the page opens. With 30 silk the row costing 30 can be
    // paid for, so owning the skin is the one thing that stops the exchange.
    gm("item 146303 1");
    ctrl<BagController>().reqUscByTID(146303, 1);
    ctrl<PropsController>().openSkipLink(LinkDefine::KING_GIFT);
    awaitPage();
    tap(row(EXCHANGE, "pgv1", "30/30"), "btn_exchange");
    EXPECT_EQ(question(), "你已永久拥有该外观，无需再次使用");
    EXPECT_FALSE(isOpen("BatchExChangeView"));
}

TEST_F(EventsTest, TheRebellionLeadsToTheBagOrIntoTheWorld) {
    constexpr const char* PAGE = "ActivityArmyRebellionView";
    openEvent("黄巾之乱");
    tap(PAGE, "sc_tab2");
    tap(PAGE, "btn_battle2");
    EXPECT_THAT(question(), HasSubstr("没有召唤道具"));
    confirm();
    gm("item 143901 2");
    gm("item 143902 1");
    // Both kinds of item count together, 2 + 1 = 3, against the one that is needed.
    EXPECT_EQ(text(PAGE, "rlab_cost"), "3/1");
    look("rebellion-boss");
    tap(PAGE, "btn_battle2");
    EXPECT_TRUE(isOpen("BagView"));

    game->UI.closeAllDialogOpenUI();
    tapBuilding(landOf(BUILD_TYPE::King), BUILD_OPT_TYPE::LevelUp);  // takes the menu away, which changes the scene
    ctrl<PropsController>().openSkipLink(LinkDefine::ACTIVITY);
    openEvent("黄巾之乱");
    tap(PAGE, "btn_battle1");
    // This button leads out of the city, so the window has to close before the scene changes.
    EXPECT_FALSE(isOpen(EVENTS));
    until([] { return !scene().isInCity(); });
}

TEST_F(EventsTest, RescueBoxesOpenAndRanksListLordsAndAlliances) {
    openEvent("营救大乔");
    // A box that is not earned yet shows what it holds; the same tap claims it once there are
    // enough kills, as happens further down.
    tap(row(RESCUE, "wt_boxes", 0));
    EXPECT_EQ(rowCount("ActivityJoeAwardPreView", "lv_awards"), 3);
    tap("ActivityJoeAwardPreView", "btn_ok");
    tap(RESCUE, "sc_tab3");
    EXPECT_TRUE(shows(RESCUE, "lab_noGuild"));
    look("rescue-no-guild");

    kill(lord("曹操"), 3, 9);
    tap(RESCUE, "sc_tab2");
    // The other lord is the only one ranked. The player has no kills yet, so his own line below
    // shows the mark for no rank.
    EXPECT_EQ(rowCount(RESCUE, "wt_players/lv_ranks"), 1);
    EXPECT_TRUE(shows(RESCUE, "wt_players/wt_own/img_noRank"));

    tap(RESCUE, "sc_tab1");
    kill(player(), 8);
    kill(player(), 2, 5);
    // The player's kills add up, 8 + 2 = 10, without the three of the other lord. The last two
    // also count in the second rescue, which shows 2 at the end.
    EXPECT_EQ(text(RESCUE, "rlab_kills"), "已击败野怪：10") << "not the two of the other rescue";
    // The percentage is measured against the last box, so 10 kills giving 20% put that box at 50.
    EXPECT_EQ(text(RESCUE, "lab_percent"), "20%");
    const int energy = held(141202);
    tap(row(RESCUE, "wt_boxes", 0));
    EXPECT_EQ(held(141202), energy + 1);
    look("rescue");

    joinAllianceOf("刘备");
    openEvent("营救大乔");
    tap(RESCUE, "sc_tab2");
    EXPECT_THAT(text(row(RESCUE, "wt_players/lv_ranks", kingData().kingName)), HasSubstr("180"));
    look("rescue-players");
    tap(RESCUE, "sc_tab3");
    EXPECT_EQ(text(RESCUE, "wt_guilds/wt_own/lab_place"), "2");
    look("rescue-guilds");
    tap(RESCUE, "wt_guilds/btn_rankAward");
    // The first three places have rows of their own, so the fourth row already covers a range.
    EXPECT_EQ(text(row("ActivityJoeRankAwardView", "lv_ranks", 3), "lab_ranks"), "4-10");
    back();

    openEvent("营救小乔");
    EXPECT_EQ(text("ActivityLittleJoeView", "rlab_kills"), "已击败野怪：2");
}

TEST_F(EventsTest, AnAllianceWithoutPointsStandsOnlyBelowTheRescueRanks) {
    joinAllianceOf("刘备");
    openEvent("营救小乔");
    tap("ActivityLittleJoeView", "sc_tab3");
    const auto told = messages.last<SC_RESCUE_GUILD_RANK>().rank_list;
    // An assertion that ends the test, because back() on an empty list would be undefined.
    ASSERT_FALSE(told.empty());
    EXPECT_EQ(told.back().id, kingData().guildId);
    EXPECT_EQ(told.back().rank, 0);
    // The server sends the player's alliance as the last entry with rank 0. The page leaves it out
    // of the list and uses it for the line below, hence one row less than was told.
    EXPECT_EQ(rowCount("ActivityLittleJoeView", "wt_guilds/lv_ranks"), std::ssize(told) - 1);
    EXPECT_TRUE(shows("ActivityLittleJoeView", "wt_guilds/wt_own/img_noRank"));
}

TEST_F(EventsTest, OnASlowLineARescueCountsFromZeroAndASecondTapClaimsAgain) {
    // The kills are made before the page is opened, so the 0 seen at first can only mean that the
    // answer is still missing.
    kill(player(), 10);
    tapText(BUTTONS, "活动");
    slowLine(0.4f);
    tap(row(EVENTS, "pgv_tab", "营救大乔"));
    until([&] { return isOpen(RESCUE); });
    EXPECT_EQ(text(RESCUE, "rlab_kills"), "已击败野怪：0");
    tap(row(RESCUE, "wt_boxes", 3));
    EXPECT_FALSE(isOpen("ActivityJoeAwardPreView")) << "what it holds is not told yet";
    settle();
    EXPECT_EQ(text(RESCUE, "rlab_kills"), "已击败野怪：10");

    const int energy = held(141202);
    // Both taps go out before the first answer is back. Two claims are sent and the server grants
    // one, so the energy grows by 1.
    for (int i = 0; i < 2; ++i) tap(row(RESCUE, "wt_boxes", 0));
    EXPECT_EQ(messages.count<CS_RESCUE_GAIN_REWARD>(), 2u);
    settle();
    EXPECT_EQ(held(141202), energy + 1);
}

TEST_F(EventsTest, OnASlowLineNobodyIsMissedInTheRescueRanksBeforeTheAnswer) {
    openEvent("营救大乔");
    slowLine(1);
    tap(RESCUE, "sc_tab2");
    // An empty text and not the notice for an empty list: that nobody is ranked may be said only
    // when the answer has come.
    EXPECT_EQ(text(RESCUE, "wt_players/lv_ranks"), "");
    EXPECT_FALSE(shows(RESCUE, "wt_players/wt_own/img_noRank"));
    settle();
    EXPECT_EQ(text(RESCUE, "wt_players/lv_ranks"), "暂无人上榜");
    EXPECT_TRUE(shows(RESCUE, "wt_players/wt_own/img_noRank"));
}

TEST_F(EventsTest, OnASlowLineTheContestStandsAtItsBeginningUntilItIsTold) {
    // Two steps to the third stage, so that the page's starting state, the first stage, differs
    // from what the server will tell.
    for (int stage = 1; stage < 3; ++stage) gm("contest");
    tapText(BUTTONS, "活动");
    slowLine(0.4f);
    tap(row(EVENTS, "pgv_tab", "最强君主"));
    until([&] { return isOpen(CONTEST); });
    EXPECT_EQ(text(CONTEST, "lab_points"), "0");
    // Until the answer comes the page shows its starting values: the first stage's name, no time
    // left and no points.
    EXPECT_EQ(text(CONTEST, "rlab_stageTime"), "训练士兵00:00:00后结束");
    EXPECT_EQ(text(row(CONTEST, "wt_stages", 0)), "");
    for (const char* button : {"btn_ranks", "btn_ways"})
        EXPECT_FALSE(widget(CONTEST, button).getEnabled()) << "it would open on another stage";
    settle();
    EXPECT_THAT(text(CONTEST, "rlab_stageTime"), HasSubstr("消灭野怪"));
    for (const char* button : {"btn_ranks", "btn_ways"}) EXPECT_TRUE(widget(CONTEST, button).getEnabled());
}

TEST_F(EventsTest, OnASlowLineTheContestsRanksWaitForTheAnswerOfTheirTab) {
    openEvent("最强君主");
    slowLine(1);
    tap(CONTEST, "btn_ranks");
    EXPECT_EQ(rowCount(RANKS, "lv_ranks"), 100) << "free places";
    // Until the answer is there the player counts as unranked.
    EXPECT_THAT(text(RANKS, "sc_own"), HasSubstr("999+"));
    settle();
    // The second tab comes first because the window opens on the other one. The loop thus makes
    // two real changes and ends on sc_tab1.
    for (const auto tab : {"sc_tab2", "sc_tab1"}) {
        tap(RANKS, tab);
        EXPECT_EQ(text(RANKS, "lv_ranks"), "") << tab;
        EXPECT_THAT(text(RANKS, "sc_own"), HasSubstr("999+"));
        settle();
        EXPECT_NE(text(RANKS, "lv_ranks"), "") << tab;
        // A tap on the chosen tab must not empty the list, since it is not going to be filled
        // anew.
        tap(RANKS, tab);
        EXPECT_NE(text(RANKS, "lv_ranks"), "") << tab << " was chosen already";
    }
    // An answer for the tab that is not chosen, as can happen when a reply comes late. It must not
    // appear in the list on show.
    player().send(SC_MONARCH_RANK{{{.player_name = "曹操"}}});
    settle();
    EXPECT_THAT(text(RANKS, "lv_ranks"), Not(HasSubstr("曹操"))) << "he leads on the other tab";
}

TEST_F(EventsTest, TheContestRanksItsStagesAndRemembersItsWinners) {
    Player& rival = lord("曹操");
    openEvent("最强君主");
    tap(CONTEST, "btn_ranks");
    look("contest-no-ranks");
    tap(RANKS, "sc_tab2");
    EXPECT_EQ(rowCount(RANKS, "lv_ranks"), 100);
    look("contest-free-places");
    // Row 3 is the fourth place; places nobody holds are shown with their number.
    EXPECT_EQ(text(row(RANKS, "lv_ranks", 3)), "4 虚位以待");
    back();

    rival.world.announce(Deed::Trained{rival, SHIELDS, 900000});
    // Announced to the world as if soldiers had been trained. At ten points each the player gets
    // 5,000,000 and the rival 9,000,000, which makes the player second.
    rival.world.announce(Deed::Trained{player(), SHIELDS, 500000});
    for (int stage = 1; stage < 4; ++stage) gm("contest");
    tap(CONTEST, "btn_ways");
    EXPECT_EQ(text(row("StrongestKingScoreAccessWayView", "lv_ways", 3)), "采集1点铁矿 8积分");
    back();

    tap(CONTEST, "btn_ranks");
    EXPECT_EQ(text(row(RANKS, "lv_ranks", 0)), "阶段4采集资源");
    // A stage without a rank shows 999+, and one that has not begun shows a dash.
    EXPECT_THAT(rowTexts(RANKS, "wt_ownStages"),
                ElementsAre("训练士兵 2", "王城发展 999+", "消灭野怪 999+", "采集资源 999+", "消灭敌军 -"));
    look("contest-stage-ranks");
    tap(RANKS, "sc_tab2");
    EXPECT_THAT(text(row(RANKS, "lv_ranks", 0)), HasSubstr("曹操"));
    tap(RANKS, "btn_awards");
    EXPECT_FALSE(isOpen(RANKS));
    // The awards window writes 0 for the same unranked stages where the ranks window has 999+.
    EXPECT_THAT(rowTexts("StrongestRankAwardView", "wt_ownStages"),
                ElementsAre("训练士兵 2", "王城发展 0", "消灭野怪 0", "采集资源 0", "消灭敌军 -"));
    tap("StrongestRankAwardView", "sc_tab2");
    EXPECT_EQ(text("StrongestRankAwardView", "lab_ownPoints"), "5000000");
    look("contest-awards");
    back();

    // From the fourth stage one step leads to the fifth and the next ends the contest, after which
    // the page announces the coming one.
    gm("contest");
    gm("contest");
    EXPECT_EQ(rowCount(CONTEST, "wt_firstPrize"), 4);
    EXPECT_FALSE(shows(CONTEST, "topMaster_rlab_openTime"));
    look("contest-notice");
    slowLine(1);
    tap(CONTEST, "btn_history");
    EXPECT_EQ(text("PreviousStrongestView", "lv_history"), "暂无记录") << "the answer is on its way";
    settle();
    look("contest-history");
    EXPECT_THAT(text(row("PreviousStrongestView", "lv_history", 0)), HasSubstr("第1届"));
    // Below the heading in row 0 the winners stand in order, so the player, who came second, is in
    // row 2.
    EXPECT_THAT(text(row("PreviousStrongestView", "lv_history", 2)), HasSubstr(kingData().kingName));
}

TEST_F(EventsTest, AnOpenPageCatchesUpAfterADroppedLine) {
    openEvent("限时挑战");
    player().dropLine();
    // Made while the line is down, so the page cannot hear of these kills as they happen and has
    // to ask once it is back.
    kill(player(), 2);
    dropLine();
    EXPECT_THAT(text(row(LIST, "pgv1", 0)), HasSubstr("2/3"));

    auto& tabs = widget<nx::ListView>(EVENTS, "pgv_tab");
    tabs.jumpToBottom();
    const float place = tabs.getOffset();
    dropLine();
    // Makes sure that the list had really been scrolled; at offset 0 the next check would prove
    // nothing.
    EXPECT_GT(place, 0);
    EXPECT_EQ(tabs.getOffset(), place);

    openEvent("营救大乔");  // it does not ask again when its event changes
    player().dropLine();
    kill(player(), 2);
    dropLine();
    // The kills from both breaks, 2 + 2, as all of them belong to the same player.
    EXPECT_EQ(text(RESCUE, "rlab_kills"), "已击败野怪：4");
}

TEST(EventRules, TheRescueBarRunsFromTheFirstBoxToTheLast) {
    const std::vector<ActivityJoeTaskVo> four{{1, 10}, {2, 20}, {3, 30}, {4, 40}}, one{{1, 10}};
    // The bar moves box by box and the percentage kill by kill. With boxes at 10, 20, 30 and 40,
    // 25 kills have reached two boxes, one of the three gaps, so the bar is at 33.3, while 25 of
    // 40 is 62.5, cut to 62. Both stop at 100. A single box has no gap, so its bar goes from 0
    // straight to 100, and with no boxes both are 0.
    const struct {
        JoeData data;
        double bar;
        int percent;
    } cases[] = {{{1, 0, four}, 0, 0}, {{1, 10, four}, 0, 25},   {{1, 25, four}, 33.3, 62}, {{1, 99, four}, 100, 100},
                 {{1, 9, one}, 0, 90}, {{1, 10, one}, 100, 100}, {{1, 5, {}}, 0, 0}};
    for (const auto& [data, bar, percent] : cases) {
        EXPECT_NEAR(data.getBarPercent(), bar, 0.1) << data.count;
        EXPECT_EQ(data.getKillPercent(), percent) << data.count;
    }
}

TEST(EventRules, AContestTargetShowsOnePercentForABeginningAndAHundredOnlyWhenReached) {
    // 5 of 1000 is half a percent but shows 1, and 999 shows 99, not a rounded 100. Two billion
    // points check the range: multiplied by 100 they no longer fit an int.
    for (const auto& [points, percent] : {std::pair(0, 0), {5, 1}, {999, 99}, {2'000'000'000, 100}})
        EXPECT_EQ(StrongestKingView::percentOf(points, 1000), percent) << points;
}

TEST_F(EventsTest, ABannerNamesItsEventWhereverItsTimesStand) {
    for (int place = 1; place <= 4; ++place) {
        pt_yunying_info event = listed(3, 3);
        // Start and end are both a day ahead, so there is a time to show; which part of the banner
        // carries it depends on time_place alone.
        event.start_time = event.end_time = static_cast<int>(SERVER_TIME) + DAY;
        event.time_place = place;
        hear(SC_ACTIVITY_YUNYING_UPDATE{{event}});
        openEvent(lang(event.name));
        const bool isAbove = shows(LIST, "topMaster_wt_above/lab_name"),
                   isBelow = shows(LIST, "topMaster_wt_below/lab_name");
        // For two truth values being unequal means that exactly one of the labels is shown.
        EXPECT_NE(isAbove, isBelow) << place;
        look("event-times" + std::to_string(place));
    }
}

}  // namespace
}  // namespace corvanth
