// The building screens as a player uses them, against the local server.
#include <gmock/gmock.h>

#include "config/defines/BuildDefine.h"
#include "package/common/global/model/KingData.h"
#include "package/goods/bag/model/BagModel.h"
#include "package/land/building/BuildController.h"
#include "package/land/building/model/SpeedupChoice.h"
#include "platform/widget/ListView.h"
#include "protocol/ProtocolType.h"
#include "server/features/bag/Bag.h"
#include "server/features/city/City.h"
#include "server/features/king/Bonuses.h"
#include "server/features/king/King.h"
#include "tests/game/PlayedGame.h"

namespace corvanth {
namespace {

// These are numbers of plots, not of building types: the test of the details puts a hospital on
// MILL, and several tests empty FARM.
constexpr int KING = 1, SHELTER = 4, ACADEMY = 5, WALL = 10, TOWER = 11, BARRACKS = 16, FARM = 26, MILL = 27;
constexpr int MINUTE_SPEEDUP = 120301;

// The constructor enters the game, so a test begins with the city loaded. The helpers work on two
// sides: gm and player() reach the running server, while put and atWork write straight into the
// client's model. The server does not learn what is put there, so a request sent from such a page
// is still judged by the server's own city.
struct BuildScreens : PlayedGame {
    explicit BuildScreens(nx::Engine::Options options = {}) : PlayedGame(options) { enterGame(); }

    BuildController& city() { return ctrl<BuildController>(); }
    // This is the model's own object, and the pointer is followed unchecked, so the land must be
    // one that the model holds.
    CityBuildBaseVo& at(int land) { return *city().getModel().getBuildVo(land); }

    // What the server might tell, for cities that take years to build.
    void put(pt_build_info info) { city().getModel().parseCityBuildData(BuildModel::UPDATE, {info}); }
    void put(int land, int type, int level) { put({.id = land, .type = type, .lvl = level, .need_time = 7200}); }
    // left_time is a moment on the server's clock, not a span, so the seconds are added to now.
    // The work is made to have begun ten minutes ago: with 1000 seconds to go it spans 1600, of
    // which 600 are done.
    void atWork(int land, int type, int level, int state, int seconds) {
        const int now = static_cast<int>(SERVER_TIME);
        put({.id = land,
             .type = type,
             .lvl = level,
             .state = state,
             .start_time = now - 600,
             .left_time = now + seconds});
    }

    // Joins the words of the named labels with spaces, one string per row. Empty labels add
    // nothing, but a row without words still yields an empty string, so an index into the result
    // is also the row's index in the list. The labels are used unchecked, so the rows must have
    // them.
    std::vector<std::string> rows(std::string_view in, std::string_view list, std::vector<const char*> labels) {
        std::vector<std::string> found;
        auto& items = widget<nx::ListView>(in, list);
        for (int i = 0; nx::Widget* row = items.getItem(i); ++i) {
            std::string line;
            for (const char* label : labels)
                if (const std::string words = row->find<nx::Label>(label)->getText(); !words.empty())
                    line += (line.empty() ? "" : " ") + words;
            found.push_back(line);
        }
        return found;
    }
    // Appends the caption of a visible button in brackets, as in 城墙 等级:12 [前往升级]. The button is
    // found by the index that rows gave, which works because rows skips nothing. A condition that
    // offers no action has no brackets, and the tests rely on that difference.
    std::vector<std::string> conditions() {
        std::vector<std::string> found = rows("BuildLevUpView", "lv_conditions", {"lab_title", "lab_value"});
        for (std::size_t i = 0; i < found.size(); ++i) {
            auto& row = *widget<nx::ListView>("BuildLevUpView", "lv_conditions").getItem(static_cast<int>(i));
            auto& button = *row.find<nx::Button>("btn_action");
            if (button.isVisible()) found[i] += " [" + button.find<nx::Label>("lab_caption")->getText() + "]";
        }
        return found;
    }
    // The short run gives the screen behind the button time to appear before the test looks at it.
    void tapCondition(int index) {
        tap(row("BuildLevUpView", "lv_conditions", index), "btn_action");
        run(0.1f);
    }
};

// A new farm passes through two pages: the first opens the upgrade page above itself, and the
// button there closes both. The model changes with the server's news and not with the tap, hence
// the waiting after each request.
TEST_F(BuildScreens, ABuildingIsChosenBuiltUpgradedAndSpedUp) {
    city().openCreateView(at(FARM));
    EXPECT_EQ(text("BuildCreateView", "lab_des"), "出产粮草。");
    tap("BuildCreateView", "btn_create");
    EXPECT_EQ(text("BuildLevUpView", "lab_name"), "农田");
    EXPECT_TRUE(game->UI.getIsOpenUI("BuildCreateView"));  // beneath
    tap("BuildLevUpView", "btn_levup");
    EXPECT_FALSE(game->UI.getIsOpenUI("BuildCreateView") || game->UI.getIsOpenUI("BuildLevUpView"));
    until([&] { return at(FARM).isCreating(); });
    server.advance(10);
    until([&] { return at(FARM).getBuildLev() == 1; });

    city().openLevupView(&at(KING));
    EXPECT_EQ(text("BuildLevUpView", "lab_name"), "王城 等级1");
    tap("BuildLevUpView", "btn_levup");
    EXPECT_FALSE(game->UI.getIsOpenUI("BuildLevUpView"));
    until([&] { return at(KING).isLevup(); });

    city().openSpeedupView(&at(KING), SPEEDUP_TYPE::Levup);
    // The stock is read before the tap to show that a single item was used, which is enough for
    // the whole step from level 1 to 2.
    const int before = model<BagModel>().getBagItemNumByTID(MINUTE_SPEEDUP).num;
    tap("BuildSpeedupView", "btn_useitem");
    until([&] { return at(KING).getBuildLev() == 2; });
    EXPECT_EQ(model<BagModel>().getBagItemNumByTID(MINUTE_SPEEDUP).num, before - 1);
    // A few more frames let the screen close once the new level is known.
    run(0.1f);
    EXPECT_FALSE(game->UI.getIsOpenUI("BuildSpeedupView"));
}

// The price on the page is held against the coins that the server charges. Building speed is
// raised and both stores of wood are emptied, so the two sides must agree on a shortened time and
// on missing material as well.
TEST_F(BuildScreens, AnUpgradeAtOnceTakesThePriceThatItShows) {
    gm("city 6");
    gm("money 5 100000");
    player().state<Bonuses>().set(BonusSource::Events, {{KING_BUILD_SPEED, 3000}});
    for (const int wood : {KING_SAFE_WOOD, KING_UNSAFE_WOOD}) player().state<King>().set(wood, 0);
    settle();
    city().openLevupView(&at(KING));
    // Both are read before the tap, while the page still shows the price of this level.
    const std::int64_t before = kingData().coin, price = std::stoi(text("BuildLevUpView", "btn_levupNow/lab_price"));
    const int level = at(KING).getBuildLev();
    tap("BuildLevUpView", "btn_levupNow");
    // The purchase may come with or without a question, so it is answered when there is one.
    if (!question().empty()) confirm();
    EXPECT_EQ(at(KING).getBuildLev(), level + 1);
    EXPECT_EQ(before - kingData().coin, price);
}

TEST_F(BuildScreens, ASpeedupThatIsUsedUpLeavesTheListWithTheNewsOfTheBag) {
    city().openCreateView(at(FARM));
    tap("BuildCreateView", "btn_create");
    tap("BuildLevUpView", "btn_levup");
    // Ten seconds let the farm be finished before the palace begins its own work.
    pass(10);
    city().openLevupView(&at(KING));
    tap("BuildLevUpView", "btn_levup");
    until([&] { return at(KING).isLevup(); });
    city().openSpeedupView(&at(KING), SPEEDUP_TYPE::Levup);
    const int kinds = rowCount("BuildSpeedupView", "lv_items");
    // With a single kind the list would end up empty, which is a different case; here it has to
    // become shorter by one row.
    ASSERT_GT(kinds, 1);
    player().state<Bag>().take(MINUTE_SPEEDUP, model<BagModel>().getBagItemNumByTID(MINUTE_SPEEDUP).num);
    settle();
    EXPECT_EQ(rowCount("BuildSpeedupView", "lv_items"), kinds - 1);
}

// Both rounds run in one session. In the first, the question comes up and its box is ticked; in
// the second, a larger item wastes more and must still go through unasked.
TEST_F(BuildScreens, WhoTicksWhenMinutesAreWastedIsAskedNoMoreThatDay) {
    constexpr std::string_view ONCE_A_DAY = "TipsRemindMessageView";
    constexpr int QUARTER = 120503, HOURS = 120507;
    Bag& bag = player().state<Bag>();
    // Other speedups are taken from the server's bag, so that the one item given in each round is
    // the one the screen uses.
    for (const int item : {MINUTE_SPEEDUP, 120302, 120501}) bag.take(item, bag.count(item));
    for (const auto& [item, level] : {std::pair(QUARTER, "city 6"), {HOURS, "city 7"}}) {
        for (const char* command : {level, "money 1 1000000", "money 2 1000000"}) gm(command);
        gm("item " + std::to_string(item) + " 1");
        city().openLevupView(&at(KING));
        tap("BuildLevUpView", "btn_levup");
        until([&] { return at(KING).isLevup(); });
        // Time passes until 600 seconds of work are left, less than either item is worth. If 4200
        // remained, 3600 would pass.
        pass(static_cast<double>(at(KING).getRemainderTime() - 600));
        settle();
        city().openSpeedupView(&at(KING), SPEEDUP_TYPE::Levup);
        tap("BuildSpeedupView", "btn_useitem");
        ASSERT_EQ(isOpen(ONCE_A_DAY), item == QUARTER);
        if (item == QUARTER) tap(ONCE_A_DAY, "cb_select"), tap(ONCE_A_DAY, "btn_ok");
        run(3);
        EXPECT_EQ(bag.count(item), 0);
        // Clears the screens of this round, so that the next one starts from the city.
        game->UI.closeAllDialogOpenUI();
    }
}

// Calm taps on the same button use what he has chosen, and never something larger in its place.
TEST_F(BuildScreens, ASpeedupThatHeHasChosenStaysChosen) {
    constexpr int FIVE_MINUTES = 120302, HOUR = 120305, EIGHT_HOURS = 120507, NEED = 20 * 3600;
    // The client's list names the items, and the server's bag gives them up. The counts below
    // depend on the gifts being the only speedups left.
    for (const ItemVo* item : model<BuildModel>().getSpeedupTypeItemEnougth(SPEEDUP_TYPE::Levup, true, false))
        player().state<Bag>().take(item->tid, item->num);
    gm("item 120302 2");
    gm("item 120507 9");
    const auto held = [](int item) { return model<BagModel>().getBagItemNumByTID(item).num; };
    player().state<City>().startWork(KING, {.kind = SPEEDUP_TYPE::Levup, .seconds = NEED});
    settle();
    city().openSpeedupView(&at(KING), SPEEDUP_TYPE::Levup);
    // Twenty hours would take 240 items of five minutes, so the stock sets the number: 2 now, and
    // 3 after the next gift. A number that the player has not typed follows the bag.
    EXPECT_EQ(text("BuildSpeedupView", "wt_count/lab_num"), "2");
    gm("item 120302 1");
    EXPECT_EQ(text("BuildSpeedupView", "wt_count/lab_num"), "3") << "he has not set it";
    tap(row("BuildSpeedupView", "lv_items", "5分钟"));
    // From here on the row and the number are his, so three taps use one item each and the number
    // stays 1.
    type("BuildSpeedupView", "wt_count/lab_num", "1");
    for (const int left : {2, 1, 0}) {
        EXPECT_EQ(text("BuildSpeedupView", "wt_count/lab_num"), "1");
        tap("BuildSpeedupView", "btn_useitem");
        run(1);
        EXPECT_EQ(held(FIVE_MINUTES), left);
    }
    look("BuildSpeedupView-nothing-chosen");
    // Once the chosen kind is used up nothing replaces it, so a further tap cannot reach the
    // eight-hour items still in the bag.
    EXPECT_FALSE(widget("BuildSpeedupView", "btn_useitem").getEnabled());

    gm("item 120305 9");
    tap(row("BuildSpeedupView", "lv_items", "8小时"));
    // Three items took off 15 minutes, so about 19 hours 45 minutes are left and two items of
    // eight hours fit. The first tap uses both, 9 - 2 = 7. Of the remaining 3 hours 45 minutes the
    // second tap covers three with items of one hour, 9 - 3 = 6.
    EXPECT_EQ(text("BuildSpeedupView", "wt_count/lab_num"), "2");
    for (const int hours : {9, 6}) {  // then eight are too long
        tap("BuildSpeedupView", "btn_useitem");
        run(1);
        EXPECT_EQ(held(EIGHT_HOURS), 7);
        EXPECT_EQ(held(HOUR), hours);
    }

    tap(row("BuildSpeedupView", "lv_items", "8小时"));
    // Some 45 minutes are left, so the row was chosen although it is too long. News of an even
    // shorter time must not undo that choice; the tap leads to a question instead.
    player().state<City>().shorten(KING, 60);
    settle();
    tap("BuildSpeedupView", "btn_useitem");
    confirm();
    run(1);
    EXPECT_EQ(held(EIGHT_HOURS), 6) << "he knew that it was too long";
}

TEST_F(BuildScreens, ATapMeantForTheLastSpeedupDoesNotUseTheNext) {
    constexpr int HOUR = 120305, EIGHT_HOURS = 120307;
    gm("item 120305 40");
    gm("item 120307 1");
    // The need of 28 hours is 8 + 20. The first tap uses the single item of eight hours, the
    // second follows without a pause and must change nothing, and the third, half a second later,
    // uses 20 of the 40 items of one hour.
    player().state<City>().startWork(KING, {.kind = SPEEDUP_TYPE::Levup, .seconds = 28 * 3600});
    settle();
    city().openSpeedupView(&at(KING), SPEEDUP_TYPE::Levup);
    for (const auto& [pause, left] : {std::pair{0.f, 40}, {0.f, 40}, {0.5f, 20}}) {
        run(pause);
        tap("BuildSpeedupView", "btn_useitem");
        EXPECT_EQ(model<BagModel>().getBagItemNumByTID(EIGHT_HOURS).num, 0);
        EXPECT_EQ(model<BagModel>().getBagItemNumByTID(HOUR).num, left);
    }
}

TEST_F(BuildScreens, TheSpeedupsOfADemolitionCloseWhenItIsOver) {
    atWork(FARM, BUILD_TYPE::Farm, 3, BUILD_STATE::Removing, 7200);
    city().openSpeedupView(&at(FARM), SPEEDUP_TYPE::Remove);
    EXPECT_TRUE(isOpen("BuildSpeedupView"));
    // The end of the demolition is told as an empty plot, and the screen has to close on that news
    // without a tap.
    put(FARM, BUILD_TYPE::Empty, 0);
    EXPECT_FALSE(isOpen("BuildSpeedupView"));
}

TEST_F(BuildScreens, ANewBuildingTakesTheTimeAndPriceThatItsPageShows) {
    gm("city 10");
    gm("money 5 100000");
    // The plot is looked up by its type, so this has to come before the building is removed.
    const int land = landOf(BUILD_TYPE::Gem);
    player().state<City>().remove(land);
    pass(3600);
    // Sets the bonus on the server, lets the news arrive and reads the time from the button. While
    // the page is closed it yields an empty string, so the first call merely prepares the bonus.
    const auto timeAt = [this](int speed) {
        player().state<Bonuses>().set(BonusSource::Events, {{KING_BUILD_SPEED, speed}});
        settle();
        run(1);
        return isOpen("BuildLevUpView") ? text("BuildLevUpView", "btn_levup/lab_detail") : "";
    };
    timeAt(3000);
    city().openCreateView(at(land), BUILD_TYPE::Gem);
    tap("BuildCreateView", "btn_create");
    EXPECT_EQ(text("BuildLevUpView", "btn_levup/lab_detail"), "00:10:00");
    // Without a bonus the work takes 780 seconds. A speed of 3000 counts as 30 percent and gives
    // 780 / 1.3 = 600. The open page must follow the change both ways.
    EXPECT_EQ(timeAt(0), "00:13:00");
    EXPECT_EQ(timeAt(3000), "00:10:00");
    const std::int64_t before = kingData().coin, price = std::stoi(text("BuildLevUpView", "btn_levupNow/lab_price"));
    tap("BuildLevUpView", "btn_levupNow");
    confirm();
    EXPECT_EQ(at(land).getBuildLev(), 1);
    EXPECT_EQ(before - kingData().coin, price);
}

TEST_F(BuildScreens, WhoseContractIsAskedForHearsHowLongTheWorkTakes) {
    gm("item 142501 1");
    // 90061 seconds are 86400 + 3600 + 60 + 1, which is one day, one hour, one minute and one
    // second.
    city().reqMoreBuildQueueTime("农田", 90061);
    run(0.5f);
    EXPECT_THAT(question(), testing::AllOf(testing::HasSubstr("农田"), testing::HasSubstr("1天01:01:01"),
                                           testing::HasSubstr("工匠契约")));
    look("contract-question");
}

TEST_F(BuildScreens, EachMissingConditionHasItsRemedy) {
    // These levels exist in the client alone. They make the palace ask for a wall one level higher
    // and for a mill that the city lacks, so one row leads to an upgrade and the next to a new
    // building, while three stores fall short.
    put(KING, BUILD_TYPE::King, 12);
    put(WALL, BUILD_TYPE::Wall, 11);
    city().openLevupView(&at(KING));
    EXPECT_THAT(conditions(), testing::ElementsAre("城墙 等级:12 [前往升级]", "伐木场 等级:12 [前往建造]",
                                                   "6万/28万 [获取更多]", "6万/22万 [获取更多]", "0/4.5万 [获取更多]"));
    tap("BuildLevUpView", "btn_levup");  // the server decides, and says no
    EXPECT_TRUE(game->UI.getIsOpenUI("BuildLevUpView"));
    tapCondition(0);
    EXPECT_EQ(text("BuildLevUpView", "lab_name"), "城墙 等级11");

    // The builder at work on the wall comes first, and the wall's own row has nothing to offer.
    atWork(WALL, BUILD_TYPE::Wall, 11, BUILD_STATE::Levup, 3661);
    city().getModel().parseBuilderQueue({{.build_id = WALL, .queue_id = 1, .state = 1}, {.queue_id = 2, .state = 3}});
    city().openLevupView(&at(KING));
    // The work has 3661 seconds to go, 01:01:01, and one may have passed by the time the row is
    // read. The dots match the brackets, which have a meaning of their own in a pattern.
    EXPECT_THAT(conditions(), testing::Contains(testing::MatchesRegex("城墙升级中 01:01:0[01] .加速.")).Times(1));
    // The builder's row has moved the others down by one, so the wall is now at index 1 and the
    // mill at 2.
    EXPECT_EQ(conditions()[1], "城墙 等级:12");
    tapCondition(0);
    EXPECT_TRUE(game->UI.getIsOpenUI("BuildSpeedupView"));
    game->UI.closeUI("BuildSpeedupView");
    EXPECT_EQ(text("BuildLevUpView", "lab_name"), "王城 等级12");

    // Nobody has built one yet: the way leads to an empty plot.
    tapCondition(2);
    EXPECT_FALSE(game->UI.getIsOpenUI("BuildLevUpView"));
    EXPECT_EQ(text("BuildCreateView", "lab_des"), "出产木材。");
}

TEST_F(BuildScreens, ManyChangesOfMoneyLeadToOneLook) {
    city().openLevupView(&at(KING));
    EXPECT_THAT(conditions(), testing::Contains("6万/300"));
    for (int i = 0; i < 10; ++i) {
        player().state<King>().gain(MoneyType::Wood, 10'000);
        run(0.05f);
    }
    // Ten gains of 10000 on top of 60000 make 160000. The model knows this while the page still
    // shows the old figure; the page gathers the changes and catches up within about a second.
    until([&] { return kingData().wood == 160'000; });
    EXPECT_THAT(conditions(), testing::Contains("6万/300"));
    run(1.1f);
    EXPECT_THAT(conditions(), testing::Contains("16万/300"));
}

TEST_F(BuildScreens, DetailsOfferWhatTheBuildingAllows) {
    struct Case {
        int land, type, state;
        const char* remove;  // none: no such button
        bool canMove;
    };
    const Case cases[] = {{WALL, BUILD_TYPE::Wall, BUILD_STATE::Normal, nullptr, false},
                          {FARM, BUILD_TYPE::Farm, BUILD_STATE::Normal, "拆除", true},
                          {FARM, BUILD_TYPE::Farm, BUILD_STATE::Levup, "取消升级", true},
                          {FARM, BUILD_TYPE::Farm, BUILD_STATE::Removing, "取消拆除", true},
                          {BARRACKS, BUILD_TYPE::FootArmy, BUILD_STATE::Produce, "取消训练", true},
                          {ACADEMY, BUILD_TYPE::Academy, BUILD_STATE::Produce, "取消研究", false},
                          {MILL, BUILD_TYPE::Hospital, BUILD_STATE::Produce, "取消治疗", true}};
    // The order matters: the last case leaves the hospital's page open, and the checks after the
    // loop read it.
    for (const Case& c : cases) {
        atWork(c.land, c.type, 3, c.state, 1000);
        city().openDetailView(at(c.land));
        auto& remove = widget<nx::Button>("BuildDetailView", "btn_remove");
        EXPECT_EQ(remove.isVisible(), c.remove != nullptr);
        if (c.remove) EXPECT_EQ(remove.find<nx::Label>("lab_caption")->getText(), c.remove);
        EXPECT_EQ(widget("BuildDetailView", "btn_replace").isVisible(), c.canMove) << c.type;
    }
    EXPECT_EQ(rows("BuildDetailView", "lv_detail", {"lab_title"}).front(), "伤兵容量");
    tap("BuildDetailView", "simg_moredetail/btn_up");
    // Rows are counted from 0, so index 2 is the row of level 3.
    EXPECT_THAT(rows("BuildDetailView", "pgv_moredetail", {"detailvalue1"}).at(2), "3");
    const nx::Size window = engine->frameSize();
    // The points are shares of the window's height and depend on where the panel lies: a tap at
    // 0.3 leaves the page open, one at 0.78 closes it.
    engine->tap({window.width / 2, window.height * 0.3f});
    EXPECT_TRUE(game->UI.getIsOpenUI("BuildDetailView"));
    engine->tap({window.width / 2, window.height * 0.78f});  // beside the panel
    EXPECT_FALSE(game->UI.getIsOpenUI("BuildDetailView"));
}

TEST_F(BuildScreens, DetailsCountWhatSciencesAdd) {
    gm("city 20");
    gm("science 20");
    for (const int type : {BUILD_TYPE::WarFlag, BUILD_TYPE::ArrowTower, BUILD_TYPE::Conscription}) {
        city().openDetailView(at(landOf(type)));
        const std::vector<std::string> values = rowTexts("BuildDetailView", "lv_detail");
        EXPECT_THAT(values, testing::Each(testing::HasSubstr("+")));
        // The match also rules out fractions such as +0.5, so the last bonus must be at least a
        // whole one.
        EXPECT_THAT(values.back(), testing::Not(testing::HasSubstr("+0")));
        look("BuildDetailView-bonus-" + std::to_string(type));
        game->UI.closeUI("BuildDetailView");
    }
}

TEST_F(BuildScreens, TheyCloseWhenTheirBuildingIsGone) {
    put(FARM, BUILD_TYPE::Farm, 3);
    city().openDetailView(at(FARM));
    put(FARM, BUILD_TYPE::Empty, 0);
    EXPECT_FALSE(game->UI.getIsOpenUI("BuildDetailView"));
    // An empty plot must not open the page either, even when the call comes after the building has
    // gone.
    city().openDetailView(at(FARM));
    EXPECT_FALSE(game->UI.getIsOpenUI("BuildDetailView"));

    put(FARM, BUILD_TYPE::Farm, 3);
    city().openLevupView(&at(FARM));
    put(FARM, BUILD_TYPE::Empty, 0);
    EXPECT_FALSE(game->UI.getIsOpenUI("BuildLevUpView"));
}

TEST_F(BuildScreens, AMoveEndsWhenAnotherScreenOpens) {
    put(FARM, BUILD_TYPE::Farm, 3);
    city().openDetailView(at(FARM));
    tap("BuildDetailView", "btn_replace");
    EXPECT_FALSE(game->UI.getIsOpenUI("BuildDetailView"));
    EXPECT_EQ(city().getModel().getMoveBuildVoOpt(), &at(FARM));
    // A page that opens in the same moment as the bar leaves the move alone. After 1.1 seconds the
    // same call ends it and clears the model's moving building.
    city().openDetailView(at(WALL));  // together with the bar
    EXPECT_TRUE(game->UI.getIsOpenUI("BuildMoveView"));
    game->UI.closeUI("BuildDetailView");
    run(1.1f);
    city().openDetailView(at(WALL));
    EXPECT_FALSE(game->UI.getIsOpenUI("BuildMoveView"));
    EXPECT_EQ(city().getModel().getMoveBuildVoOpt(), nullptr);
}

TEST(SpeedupChoice, TakesWhatFitsTheNeed) {
    constexpr int KIND = 3, ALL = 5;
    const std::vector<SpeedupItem> four{{KIND, 3600, 9}, {KIND, 300, 9}, {ALL, 28800, 9}, {ALL, 60, 9}};
    // choice is an index into items and is used unchecked below, so no case may have an empty
    // list.
    struct Case {
        std::vector<SpeedupItem> items;
        int need, choice, count;
    };
    // For 7000 the longest fitting item of the work's own kind is taken, 3600. For 200 neither of
    // that kind fits, so the general 60 is. If nothing fits, as with a need of 50 or 0, the
    // shortest wins, and between equals the work's own kind.
    const Case cases[] = {{four, 7000, 0, 1},
                          {four, 200, 3, 4},
                          {{{KIND, 300, 9}, {ALL, 60, 9}}, 50, 1, 1},
                          {{{KIND, 60, 9}, {ALL, 60, 9}}, 50, 0, 1},  // the general one is worth more
                          {{{ALL, 3600, 9}, {ALL, 900, 9}}, 0, 1, 1},
                          {{{KIND, 600, 9}}, 1000, 0, 1},
                          {{{KIND, 60, 99}}, 1000, 0, 17},
                          {{{KIND, 60, 5}}, 1000, 0, 5}};
    for (const Case& c : cases) {
        const int choice = chooseSpeedup(c.items, KIND, c.need);
        EXPECT_EQ(choice, c.choice) << c.need;
        // Items of 60 seconds round up: 200 takes 4 and 1000 takes 17, unless the stock of 5 ends
        // sooner. Longer ones round down, so 7000 / 3600 and 1000 / 600 both give 1. A need of 0
        // still gives 1.
        EXPECT_EQ(speedupCount(c.items[choice], c.need), c.count) << c.need;
    }
}

// Every screen in its states, at three sizes.
struct BuildScreensLook : BuildScreens, testing::WithParamInterface<nx::Size> {
    // The window's size goes to the engine before the game is entered, so the screens are laid out
    // for it from the start.
    BuildScreensLook() : BuildScreens({.frame = GetParam()}) {}

    // Hides the look of PlayedGame, so calls in these tests name the screen too. The check that it
    // is open keeps a picture of the bare city from passing for it. Afterwards the dialogs are
    // closed, so a test that needs the same page again has to reopen it.
    void look(std::string_view screenName, const std::string& state) {
        EXPECT_TRUE(isOpen(screenName));
        run(0.5f);  // the camera's flight
        PlayedGame::look(state);
        game->UI.closeAllDialogOpenUI();
        run(0.1f);
    }
};

TEST_P(BuildScreensLook, UpgradesFitTheScreen) {
    put(KING, BUILD_TYPE::King, 12);
    put(BARRACKS, BUILD_TYPE::FootArmy, 12);
    put(SHELTER, BUILD_TYPE::WelfareHouse, 28);
    city().openLevupView(&at(BARRACKS));
    look("BuildLevUpView", "levup-soldier");
    city().openLevupView(&at(BARRACKS));
    tap("BuildLevUpView", "img_amyicon");
    look("BuildDesTipView", "tip");
    atWork(WALL, BUILD_TYPE::Wall, 10, BUILD_STATE::Levup, 90061);
    city().getModel().parseBuilderQueue({{.build_id = WALL, .queue_id = 1, .state = 1}});
    city().openLevupView(&at(KING));
    look("BuildLevUpView", "levup-building");
    city().openLevupView(&at(SHELTER));
    look("BuildLevUpView", "levup-effects");
    city().openSpeedupView(&at(WALL), SPEEDUP_TYPE::Levup);
    look("BuildSpeedupView", "speedup");
}

TEST_P(BuildScreensLook, NewBuildingsFitTheScreen) {
    city().openCreateView(at(FARM));
    look("BuildCreateView", "create");
    city().openCreateView(at(BARRACKS), BUILD_TYPE::FootArmy);
    tap("BuildCreateView", "btn_create");
    look("BuildLevUpView", "levup-new");
}

TEST_P(BuildScreensLook, DetailsFitTheScreen) {
    put(FARM, BUILD_TYPE::Farm, 12);
    city().openDetailView(at(FARM));
    look("BuildDetailView", "detail");
    put(BARRACKS, BUILD_TYPE::Cavalry, 6);
    city().openDetailView(at(BARRACKS));
    EXPECT_EQ(rows("BuildDetailView", "lv_detail", {"lab_title"}).front(), "可训练2级突骑兵");
    look("BuildDetailView", "detail-soldiers");
    city().openDetailView(at(KING));
    look("BuildDetailView", "detail-palace");
    for (const int land : {FARM, TOWER}) {
        city().openDetailView(at(land));
        tap("BuildDetailView", "simg_moredetail/btn_up");
        look("BuildDetailView", "detail-levels-" + std::to_string(land));
    }
    city().startMoveBuildOpt(FARM);
    look("BuildMoveView", "move");
    game->UI.openUI("BuildView");
    look("BuildView", "plain");
}

// The width names each instance, and googletest needs unique names, so a further size must differ
// in width from these.
INSTANTIATE_TEST_SUITE_P(Screens, BuildScreensLook,
                         testing::Values(nx::Size{720, 1280}, nx::Size{1080, 2280}, nx::Size{768, 1024}),
                         [](auto& info) { return std::to_string(int(info.param.width)); });

}  // namespace
}  // namespace corvanth
