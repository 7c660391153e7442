// The main screen: which panels show, where each of their buttons leads, the money bar, and won money on its way.
#include "core/events/MainUIEvents.h"
#include "core/events/PlayerEvents.h"
#include "core/utils/ScreenRoom.h"
#include "package/common/global/GlobalController.h"
#include "package/land/building/model/BuildModel.h"
#include "package/land/building/model/vo/CityBuildBaseVo.h"
#include "package/top/mainUI/MainUIController.h"
#include "protocol/KingProtocol.h"
#include "server/features/chat/Chat.h"
#include "tests/game/marches/PlayedMarches.h"

namespace corvanth {
namespace {

// Plays the main screen by touch: tables of panel, button and expected screen are walked with
// taps, while other tests read positions, texts and visibility straight from the widgets.
// MainScreen's helpers build on each other, follow tapping a button and expectOpens waiting,
// checking and clearing the dialogs away, so that the next tap meets an uncovered screen. The
// tests change scene, drop the line or feed in messages and then compare the panels with what they
// were. TabletMainScreen stands apart, with a frame of its own and a listener that records which
// money icons have arrived.
constexpr const char *MENU = "MainUIBottomView", *MONARCH = "MainUITopleftView", *EVENTS = "MainUIToprightView",
                     *MONEY = "MainUIMoneyBarView", *TASKS = "MainUIBottomleftView",
                     *CORNER = "MainUIBottomRightCityView", *BUILDERS = "MainUIBuildtoolView",
                     *COORDS = "MainUICoordsView", *NOTICES = "MainUIRunningView";

struct MainScreen : PlayedMarches {
    struct Way {
        const char *panel, *button, *screen;
    };
    // Walked in the city and again in the world, so a row belongs here if its button shows in both
    // scenes. Buttons of one scene go into the array inside that scene's test.
    static constexpr Way IN_BOTH_SCENES[] = {{MENU, "btnHero", "HeroView"},
                                             {MENU, "btnBag", "BagView"},
                                             {MENU, "btnUnion", "GuildView"},
                                             {MENU, "btnEmail", "EmailView"},
                                             {MENU, "btnMore", "GameSettingView"},
                                             {MENU, "wt_chat", "ChatView"},
                                             {MONARCH, "btn_head", "KingInfoView"},
                                             {MONARCH, "btn_fighting", "KingDetailView"},
                                             {MONARCH, "btn_becomeVip", "VipView"},
                                             {EVENTS, "btn_firstPay", "ActivityOpenServerRechargeView"},
                                             {MONEY, "btn_addCopper", "ExchangeCoinView"},
                                             {MONEY, "btn_addGold", "PayWelfareView"}};

    // So that every button shows.
    void growUpUnderAttack() {
        for (const char* command : {"city 10", "level 20", "hidegift 1"}) gm(command);
        joinAllianceOf("曹操");
        for (const char* command : {"attack 500", "fire 1000"}) gm(command);
        uncover();
    }
    // Waits half a second before closing, so that a dialog which opens a little late is closed as
    // well and does not lie over the next button.
    void uncover() {
        run(0.5f);
        game->UI.closeAllDialogOpenUI();
    }
    // Expects the tap to have been made already. A failed expectation does not stop the test, so
    // the walk goes on and can report several wrong buttons in one run.
    void expectOpens(const char* screen) {
        run(1);
        EXPECT_TRUE(isOpen(screen)) << screen;
        uncover();
    }
    void follow(std::span<const Way> ways) {
        for (const auto& [panel, button, screen] : ways) {
            // Names the button in a failure message. The screen alone would not tell, since
            // btn_task and btn_taskbg both lead to TaskStroyView.
            SCOPED_TRACE(button);
            tap(panel, button);
            expectOpens(screen);
        }
    }
    void followEventButtons() {
        // The entries have no names of their own here and are found by their place in lv1, so the
        // order of this list is itself checked: index 0 must lead to ActivityViewMaster and index
        // 3 to HideGiftView.
        for (int index = 0;
             const char* screen : {"ActivityViewMaster", "WelfareView", "ShopSuperGiftView", "HideGiftView"}) {
            tap(row(EVENTS, "lv1", index++));
            expectOpens(screen);
        }
    }

    // Gives one sign for each open panel, in the fixed order of the pairs, so that a single
    // comparison covers the open and the closed ones. In the city "$mc" means that money bar, menu
    // and tasks show and QUEUE does not.
    std::string panels() {
        std::string open;
        for (const auto& [name, sign] : {std::pair{MONEY, '$'}, {MENU, 'm'}, {TASKS, 'c'}, {QUEUE, 'w'}})
            if (isOpen(name)) open += sign;
        return open;
    }
    float menuY() { return widget(MENU, "wt1").getY(); }
    // The number is the slot in the bar, not a sum: amount(1) reads wt_money1, where wood stands,
    // and amount(5) reads the coins.
    std::string amount(int money) { return text(MONEY, "wt_money" + std::to_string(money) + "/lbl_num"); }
};

TEST_F(MainScreen, EveryButtonOfTheCityLeadsToItsScreen) {
    growUpUnderAttack();
    look("main-city");
    follow(IN_BOTH_SCENES);
    followEventButtons();
    // Rows ending in lab_txt tap the caption, which has to lead to the same screen as the button
    // it belongs to. The array's size must be kept in step with its rows: too many do not compile,
    // and too few leave ways with null names at the end.
    follow(std::array<Way, 13>{{{MONARCH, "btn_shop", "PayWelfareView"},
                                {TASKS, "wt_plot/btn_task", "TaskStroyView"},
                                {TASKS, "wt_plot/btn_taskbg", "TaskStroyView"},
                                {CORNER, "btn_daily", "TaskDailyView"},
                                {CORNER, "scon_talentState", "KingSkillUseTipsView"},
                                {CORNER, "btn_cityState", "BeaconTroopView"},
                                {CORNER, "btn_onFire", "WallDefenseView"},
                                {"MainUIMidRightView", "btn_overview", "OverviewView"},
                                {"MainUIMidRightView", "btn_overview/lab_txt", "OverviewView"},
                                {CORNER, "btn_daily/lab_txt", "TaskDailyView"},
                                {CORNER, "scon_talentState/lab_txt", "KingSkillUseTipsView"},
                                {CORNER, "btn_cityState/lab_txt", "BeaconTroopView"},
                                {BUILDERS, "wt_build2", "TipsMessageView"}}});
    // Kept out of the table because more than the screen is checked: the tap must also have
    // selected the academy, which is read after the dialogs have been cleared away.
    tap(BUILDERS, "wt_research");
    expectOpens("MainCityUIView");
    EXPECT_TRUE(model<BuildModel>().getBuildVoByBuildType(BUILD_TYPE::Academy)->getSelected());

    gm("vip 1000");
    // Closed by name before the tap, so that it cannot lie over btn_vip.
    game->UI.closeUI("VipUpgradeView");
    tap(MONARCH, "btn_vip");
    expectOpens("VipView");
    tap(BUILDERS, "wt_build1");
    run(1);
    expectOpens("GuideLinkView");
}

TEST_F(MainScreen, EveryButtonOfTheWorldLeadsToItsScreen) {
    growUpUnderAttack();
    // The menu button is named after the scene it shows in, not the one it leads to: btnCity goes
    // out to the world and btnWorld goes home.
    tap(MENU, "btnCity");
    // Both conditions are needed, as the scene may already be the world while LoadingView still
    // covers the buttons.
    until([&] { return scene().isInWorld() && !isOpen("LoadingView"); });
    look("main-world");
    follow(IN_BOTH_SCENES);
    followEventButtons();
    follow(std::array<Way, 9>{{{MONARCH, "btn_worldMap", "MapView"},
                               {COORDS, "wt_coordsTop", "InputCoordsView"},
                               {SIDE, "btn_search", "SearchView"},
                               {SIDE, "btn_search/lab_txt", "SearchView"},
                               {SIDE, "btn_collection", "CollectionView"},
                               {SIDE, "btn_collection/lab_txt", "CollectionView"},
                               {SIDE, "scon_talentState", "KingSkillUseTipsView"},
                               {SIDE, "btn_beAttacked", "BeaconTroopView"},
                               {SIDE, "btn_onFire", "WallDefenseView"}}});

    // Meets the limit from both sides: the first tap must leave the player in the world, and the
    // same tap after pass(2) must lead home.
    tap(MENU, "btnWorld");
    run(1);
    EXPECT_TRUE(scene().isInWorld()) << "within two seconds of the last change";
    pass(2);
    tap(MENU, "btnWorld");
    until([&] { return scene().isInCity() && !isOpen("LoadingView"); });
    // The limit also holds for btn_go in the overview. Right after the return to the city the
    // first round has to stay there, and the second, after pass(2), has to reach the world. A
    // fixed wait is used because the first round has no change to wait for.
    for (const bool hasRested : {false, true}) {
        if (hasRested) pass(2);
        tap("MainUIMidRightView", "btn_overview");
        tap(row("OverviewView", "wt_blocks", 3), "btn_go");
        run(1);
        EXPECT_EQ(scene().isInWorld(), hasRested);
    }
}

TEST_F(MainScreen, PanelsFollowTheSceneAndMakeRoom) {
    EXPECT_EQ(panels(), "$mc");
    tapBuilding(landOf(BUILD_TYPE::King), BUILD_OPT_TYPE::LevelUp);
    EXPECT_EQ(panels(), "$");
    // While the menu is closed there is no guild button to be had, so whoever asks for it must be
    // ready to get none.
    EXPECT_FALSE(ctrl<MainUIController>().getGuildBtn());
    back();
    EXPECT_EQ(panels(), "$mc");

    enterWorld();
    EXPECT_EQ(panels(), "$mw");
    dropLine();  // a new player's first is a whole login
    // Ends the test if the reconnect has led back to the city, because the steps below read and
    // tap panels of the world.
    ASSERT_TRUE(scene().isInWorld());
    EXPECT_EQ(panels(), "$mw");
    EXPECT_TRUE(shows(MENU, "btnWorld"));

    tap(MONARCH, "btn_worldMap");
    EXPECT_EQ(panels(), "");
    // Leaves from the world with the map open, yet the next entry must begin in the city with its
    // own set of panels.
    leaveGame();
    EXPECT_EQ(panels(), "");
    enterGame();
    EXPECT_EQ(panels(), "$mc");
}

TEST_F(MainScreen, ThePlateOfTheVipLineMakesWayForItsLight) {
    // Waits for each state in turn instead of looking at fixed times, so it is the alternation
    // that is checked, whatever its pace.
    for (const bool shown : {false, true, false, true}) until([=, this] { return shows(MONARCH, "img_bg") == shown; });
    // The scene changes while the plate is hidden, which is the moment when an animation cut short
    // could leave it hidden for good.
    until([this] { return !shows(MONARCH, "img_bg"); });
    enterWorld();
    enterCity();
    until([this] { return shows(MONARCH, "img_bg"); });
}

TEST_F(MainScreen, TheMoneyBarStaysOnAPageThroughADroppedLine) {
    tap(MENU, "btnBag");
    run(1);
    dropLine();
    // The greater order lies on top. It is compared after the reconnect, since panels set up anew
    // at that point could end up beneath the page.
    EXPECT_GT(screen(MONEY).getOrder(), screen("BagView").getOrder());
}

TEST_F(MainScreen, ACaptionHidesTheNamesBelowItAsItsButtonDoes) {
    const nx::Widget& caption = widget(CORNER, "btn_daily/lab_txt");
    const ScreenBox box{caption.toWorld({0, 0}), caption.toWorld({caption.getWidth(), caption.getHeight()})};
    // One single area must hold the whole caption. Two areas that each cover a part of it would
    // not do.
    EXPECT_TRUE(std::ranges::any_of(takenByPanels(), [&](const ScreenBox& panel) { return panel.holds(box); }));
}

TEST_F(MainScreen, WhoDragsFromAButtonsWordsDragsTheCity) {
    // Where the scene's origin lies on the screen. As it moves with the city, the difference of
    // two readings is the distance dragged.
    const auto corner = [] { return scene().getScreenPtByScenePt({0, 0}); };
    const nx::Vec2 before = corner();
    drag(widget(CORNER, "btn_daily/lab_txt"), {-200, 0}, 0.3f);
    // Dividing by the UI scale turns screen points back into the units of the drag: at a scale of
    // 1.5, a shift of -300 points counts as -200. The margin accepts anything from -240 to -160.
    EXPECT_NEAR((corner().x - before.x) / engine->widgets().getUIScale(), -200, 40);
    run(1);
    // A drag that begins on the caption must not count as a tap on it as well.
    EXPECT_FALSE(isOpen("TaskDailyView"));
}

TEST_F(MainScreen, TheMenuSlidesOutAndAlwaysComesBack) {
    // Measured once, in the city, so that all rounds must end at this very height and no small
    // error can add up from one round to the next.
    const float home = menuY();
    enterWorld();
    // The way through enterCity has to stay last, because the one before it needs btn_worldMap,
    // which is tapped in the world.
    const std::function<void()> waysBack[] = {[&] { tap(MONARCH, "btn_show"); },
                                              [&] {
                                                  tap(MONARCH, "btn_worldMap");
                                                  back();
                                              },
                                              [&] { enterCity(); }};
    for (const auto& comeBack : waysBack) {
        tap(MONARCH, "btn_hide");
        run(0.6f);
        EXPECT_LT(menuY(), home - 100);
        comeBack();
        run(0.6f);
        EXPECT_FLOAT_EQ(menuY(), home);
    }
}

TEST_F(MainScreen, TheAlliancesCountFallsWithTheLastWantedLord) {
    gm("city 10");
    joinAllianceOf("曹操");
    // Taken after joining the alliance, so that the difference below can come from the wanted lord
    // alone.
    const std::string calm = text(MENU, "btnUnion");
    hear(SC_UPDATE_FIGHT_BACK_LIST{.add_list = {{.player_id = RIVAL}}});
    EXPECT_NE(text(MENU, "btnUnion"), calm);
    // The list goes from one entry to none here. A refresh that is skipped for an empty list would
    // leave the old count standing.
    hear(SC_UPDATE_FIGHT_BACK_LIST{.delete_list = {RIVAL}});
    EXPECT_EQ(text(MENU, "btnUnion"), calm);
}

TEST_F(MainScreen, NoticesKeepClearOfWhatThePlayerReads) {
    // Sends one notice down each lane, because expectClear measures both bars, and gives them
    // three seconds to come into place.
    const auto announce = [&] {
        for (const auto lane : {ChatDefine::EVENT_NOTICE, ChatDefine::SYSTEM_NOTICE})
            server.world().state<Chat>().hearsay(516007, {"翼德", "5"}, lane);
        settle();
        run(3);
    };
    // Two boxes are clear of each other when one ends before the other begins along x or along y,
    // hence the four alternatives. Each box is first drawn in by 1 on all sides: at a scale of 1,
    // spans of 0 to 100 and 100 to 200 become 1 to 99 and 101 to 199 and pass. An overlap of 2
    // still passes, one of 3 does not.
    const auto expectClear = [&](const nx::Widget& of) {
        const auto span = [](const nx::Widget& w) {
            return std::pair(w.toWorld({1, 1}), w.toWorld({w.getWidth() - 1, w.getHeight() - 1}));  // edges may touch
        };
        const auto [low, high] = span(of);
        for (const char* lane : {"wt_content1", "wt_content2"}) {
            const auto [from, to] = span(widget(NOTICES, lane));
            EXPECT_TRUE(to.x <= low.x || from.x >= high.x || to.y <= low.y || from.y >= high.y) << of.getName();
        }
    };
    gm("city 10");
    uncover();
    announce();
    look("notices-city");
    for (const auto& [panel, part] : {std::pair{MONARCH, "wt_all"}, {BUILDERS, "wt_research"}, {EVENTS, "wt_right"}})
        expectClear(widget(panel, part));

    // Over a page the bars have other neighbours, so they are measured again against the title,
    // the close button, btn_change and the money bar.
    tap(MENU, "btnBag");
    announce();
    look("notices-page");
    for (const char* part : {"fullScreen_img_titleName_pictxt", "fullScreen_btn_close", "btn_change"})
        expectClear(widget("BagView", part));
    expectClear(widget(MONEY, "wt_all"));
}

TEST_F(MainScreen, AmountsChangeAtOnceAndTellWhatCameIn) {
    kingData().updateDataByKey(std::vector<pt_attr>{{KING_COIN, 3260}, {KING_SAFE_WOOD, 0}, {KING_UNSAFE_WOOD, 9000}});
    run(1);  // until nothing rises any more
    EXPECT_EQ(amount(1), "9000");
    EXPECT_EQ(amount(5), "3260");

    // No time passes between this and the expectations, so the bar must already show the final
    // amounts. Wood is the safe and the unsafe part together: 6000 + 9000 = 15000, written as
    // 1.5万, with the gain of 6000 behind it. Coins fall from 3260 to 260 and get no such addition.
    kingData().updateDataByKey(std::vector<pt_attr>{{KING_SAFE_WOOD, 6000}, {KING_COIN, 260}});
    EXPECT_EQ(amount(5), "260");
    EXPECT_EQ(amount(1), "1.5万 +6000");
    look("rise");
    run(1);
    EXPECT_FALSE(screen(MONEY).find("GetResTextFlyMoneyBar"));
}

struct TabletMainScreen : PlayedGame {
    TabletMainScreen() : PlayedGame({.frame = {768, 1024}}) {
        enterGame();
        // Added after enterGame, so that icons from the entry itself would not be counted.
        addGlobalEventHandler(Event::StartMoneyIconAction, &TabletMainScreen::onMoneyIcon);
    }
    void onMoneyIcon(int type) { arrived += std::to_string(type); }

    // The types in order of arrival, written one behind the other.
    std::string arrived;
};

TEST_F(TabletMainScreen, WonMoneyFliesIntoItsSlot) {
    constexpr const char* LAYER = "MainUITopTipView";
    // Three awards make two icons: the experience gets none, and wood becomes moneyitem_0 on the
    // left although gold is listed first.
    const MoneyAward award{{{MoneyType::Gold, 50}, {static_cast<MoneyType>(AWARD_EXP), 9}, {MoneyType::Wood, 1000}}};
    fireGlobalEvent(Event::GET_MONEY_AWARD_SHOW, award);
    run(1);
    nx::Widget& wood = widget(LAYER, "moneyitem_0");
    EXPECT_EQ(wood.getPosition(), nx::Vec2(-55, 150));
    EXPECT_EQ(widget(LAYER, "moneyitem_1").getPosition(), nx::Vec2(55, 150));
    EXPECT_EQ(text(wood, "lab_moneyNum"), "1000");

    run(0.8f);
    // Reads as two arrivals, type 1 and then type 6, not as a sixteen.
    EXPECT_EQ(arrived, "16");
    const auto middle = [](nx::Widget& of) { return of.toWorld({of.getWidth() / 2, of.getHeight() / 2}); };
    const nx::Vec2 slot = middle(widget(MONEY, "wt_money1/img_icon"));
    EXPECT_NEAR(middle(wood).x, slot.x, 2);
    EXPECT_NEAR(middle(wood).y, slot.y, 12);

    fireGlobalEvent(Event::GET_MONEY_AWARD_SHOW, award);  // the same two fly again
    run(1);
    // The reference was taken in the first flight, so this checks that the same widget is used
    // again, and the next line that no third one was made.
    EXPECT_TRUE(wood.isVisible());
    EXPECT_FALSE(screen(LAYER).find("moneyitem_2"));
}

}  // namespace
}  // namespace corvanth
