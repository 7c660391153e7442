/*
 * Checks the client's record of the city by feeding it plots, builder queues and king attributes
 * as a server would send them, then reading back what the model answers and which events it fires.
 * The fixture starts the controllers and fixes the server time, and its short helpers pass the
 * data on, so no server takes part. A plot list comes either as the full city or as an update, and
 * much of what is checked depends on that difference. Logging out clears what the model knows, so
 * the next full list counts as a first one. Prices, limits and options are compared with tables of
 * worked cases.
 */
#include "package/land/building/model/BuildModel.h"

#include <gmock/gmock.h>

#include "config/defines/BuildDefine.h"
#include "config/rows/BuildingRows.h"
#include "config/rows/FigureRows.h"
#include "core/events/CityEvents.h"
#include "package/common/global/GlobalController.h"
#include "package/common/global/model/GameData.h"
#include "package/common/global/model/KingData.h"
#include "package/goods/bag/BagController.h"
#include "package/goods/bag/model/BagModel.h"
#include "package/land/building/BuildController.h"
#include "package/top/gm/view/editors/EditedTables.h"
#include "protocol/ProtocolType.h"
#include "tests/core/TestGame.h"

namespace corvanth {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// These are land ids, not building types. The tests put other types on them freely, such as Wood
// on FARM or a Hospital on BARRACKS.
constexpr int KING = 1, BARRACKS = 16, FARM = 26, OTHER_FARM = 27, FREE = 28, LOCKED = 42;
// The fixed clock of these tests. Ends of rent and work are written relative to it, so NOW - 1 has
// just run out and NOW + 100 is still to come.
constexpr int NOW = 1'800'000'000;

// Fields not named here keep their defaults, so the plot carries no work times and no attributes
// unless a test adds them.
pt_build_info plotOf(int land, int type, int level = 1, int state = BUILD_STATE::Normal) {
    return {.id = land, .type = type, .lvl = level, .state = state};
}

// Counts what a record or the whole game tells.
struct Ear : EventListener {
    void hear() { ++heard; }
    void hearLand(int land) { lands.push_back(land); }
    void hearRecord(const CityBuildBaseVo& record) { lands.push_back(record.getLandId()); }
    // Args is deduced from the handler, so hear() without arguments and hearLand(int) can both be
    // registered here, even for the same event.
    template <class Data, class... Args>
    void listenToAll(const EventName<Data>& event, void (Ear::*method)(Args...)) {
        addGlobalEventHandler(event, method);
    }
    int heard = 0;
    std::vector<int> lands;
};

// Builds the client with its city features and sets the server time before a test tells it
// anything, since rents and work are measured against that time.
struct BuildModelTest : TestGame {
    BuildModelTest() : TestGame(builtFeatures()) {
        game->initController<GlobalController>();
        game->initController<BagController>();
        game->initController<BuildController>();
        gameData().setServerTime(NOW);
    }
    BuildModel& city() { return model<BuildModel>(); }
    // An UPDATE touches the plots it names and leaves the others alone. A FULL_LIST also removes
    // the plots it doesn't name.
    void tell(std::vector<pt_build_info> plots, int kind = BuildModel::UPDATE) {
        city().parseCityBuildData(kind, plots);
    }
    // The record must exist: getBuildVo returns null for an unknown land, as with 99 below, and
    // this helper dereferences it unchecked.
    CityBuildBaseVo& at(int land) { return *city().getBuildVo(land); }
    void setKing(std::vector<pt_attr> attributes) { kingData().updateDataByKey(attributes); }
};

// Takes one city through a first list, two updates, a shorter full list and a new login, checking
// after the steps both the lookup by type and what was announced.
TEST_F(BuildModelTest, KnowsWhichTypesStandInTheCity) {
    Ear rebuilt, removed, begun;
    rebuilt.listenToAll(Event::REBUILD_BUILD_SO, &Ear::hearRecord);
    removed.listenToAll(Event::BUILD_REMOVE, &Ear::hearLand);
    begun.listenToAll(Event::INIT_BUILDER_DATA, &Ear::hear);
    EXPECT_THAT(city().getCityBuildDic(), IsEmpty());

    tell({plotOf(KING, BUILD_TYPE::King), plotOf(FARM, BUILD_TYPE::Farm), plotOf(OTHER_FARM, BUILD_TYPE::Farm),
          plotOf(FREE, BUILD_TYPE::Empty, 0)},
         BuildModel::FULL_LIST);
    EXPECT_THAT(rebuilt.lands, IsEmpty());  // the city scene draws all of them when it is built
    EXPECT_EQ(begun.heard, 1);
    // Two farms stand, and the lookup gives the one on OTHER_FARM. When that plot turns empty the
    // lookup must fall back to FARM, and when FARM becomes Wood no farm is left.
    EXPECT_EQ(city().getBuildVoByBuildType(BUILD_TYPE::Farm), &at(OTHER_FARM));

    tell({plotOf(OTHER_FARM, BUILD_TYPE::Empty, 0)});
    EXPECT_EQ(city().getBuildVoByBuildType(BUILD_TYPE::Farm), &at(FARM));
    tell({plotOf(FARM, BUILD_TYPE::Wood)});
    EXPECT_FALSE(city().getHasBuildType(BUILD_TYPE::Farm));
    // Only the two changes of type are announced as rebuilt, in the order they were told. The
    // first full list added nothing here.
    EXPECT_THAT(rebuilt.lands, ElementsAre(OTHER_FARM, FARM));

    // OTHER_FARM and FREE are missing from this full list, so both are removed and announced. They
    // were the two empty plots, so the type Empty must leave the lookup too.
    tell({plotOf(KING, BUILD_TYPE::King), plotOf(FARM, BUILD_TYPE::Wood)}, BuildModel::FULL_LIST);
    EXPECT_THAT(removed.lands, ElementsAre(OTHER_FARM, FREE));
    EXPECT_TRUE(city().getHasBuildType(BUILD_TYPE::King));
    EXPECT_FALSE(city().getHasBuildType(BUILD_TYPE::Empty));
    // A second full list in the same session doesn't begin the builder data again. After the
    // logout below, the next one does, and the count goes from 1 to 2.
    EXPECT_EQ(begun.heard, 1);

    game->doBackLogin();
    tell({plotOf(KING, BUILD_TYPE::King)}, BuildModel::FULL_LIST);
    EXPECT_EQ(begun.heard, 2);
}

// Land 99 gets no record and leaves an error, which the test claims. Type 77 on a known land does
// get a record, with neutral answers. The palace comes last in the list, so its level 3 proves
// that reading went on past both.
TEST_F(BuildModelTest, OneUnknownPlotOrTypeDoesNotLoseTheOthers) {
    tell({plotOf(99, BUILD_TYPE::Farm), plotOf(FREE, 77), plotOf(KING, BUILD_TYPE::King, 3)}, BuildModel::FULL_LIST);
    EXPECT_EQ(at(KING).getBuildLev(), 3);
    EXPECT_EQ(city().getBuildVo(99), nullptr);
    claimError("99");
    EXPECT_EQ(at(FREE).getBuildName(), "");
    EXPECT_THAT(at(FREE).getBuildOptList(), IsEmpty());
    // Not a plain no: for an unknown type the question has no answer, so the optional stays empty.
    EXPECT_EQ(at(FREE).checkCanLevup(), std::nullopt);
}

// An attribute is kept across an update that doesn't mention it, but is lost when the type on the
// plot changes, when the player logs out, and when the server deletes its key.
TEST_F(BuildModelTest, AttributesBelongToOneBuildingOfOnePlayer) {
    pt_build_info farm = plotOf(FARM, BUILD_TYPE::Farm);
    farm.detail = {{BUILD_ADD_RES, 1}};
    tell({farm}, BuildModel::FULL_LIST);
    tell({plotOf(FARM, BUILD_TYPE::Farm)});
    EXPECT_TRUE(at(FARM).isAddRes());  // an update names only what it changes
    tell({plotOf(FARM, BUILD_TYPE::Wood)});
    EXPECT_FALSE(at(FARM).isAddRes());

    tell({farm});
    game->doBackLogin();  // another player logs in
    tell({plotOf(FARM, BUILD_TYPE::Farm)}, BuildModel::FULL_LIST);
    EXPECT_FALSE(at(FARM).isAddRes());

    tell({farm});
    // Deleting needs its own call, because leaving the key out of an update means unchanged.
    city().parseDelBuildKey(FARM, {BUILD_ADD_RES});
    EXPECT_FALSE(at(FARM).isAddRes());
}

// Repeating the same plot must stay silent. Going from level 1 to 2 fires both the level and the
// state event, though the state itself is still Normal.
TEST_F(BuildModelTest, RecordsTellOnlyWhatChanges) {
    tell({plotOf(FARM, BUILD_TYPE::Farm)}, BuildModel::FULL_LIST);
    Ear state, level, anywhere;
    at(FARM).addEventListener(Event::UPDATE_BUILD_STATE, &Ear::hear, &state);
    at(FARM).addEventListener(Event::UPDATE_BUILD_BUILDLVL, &Ear::hear, &level);
    // The same event is also sent globally, with the land id to tell the records apart.
    anywhere.listenToAll(Event::UPDATE_BUILD_STATE, &Ear::hearLand);
    tell({plotOf(FARM, BUILD_TYPE::Farm)});
    EXPECT_EQ(state.heard, 0);
    tell({plotOf(FARM, BUILD_TYPE::Farm, 2)});
    EXPECT_EQ(state.heard, 1);
    EXPECT_EQ(level.heard, 1);
    EXPECT_THAT(anywhere.lands, ElementsAre(FARM));
}

// An empty plot alone isn't enough to be a target: FREE can take the farm, while BARRACKS is empty
// too and can't. The move ends as soon as the old plot is reported empty, without waiting for news
// of the new one.
TEST_F(BuildModelTest, MovingEndsWhenItsPlotTurnsEmpty) {
    tell({plotOf(FARM, BUILD_TYPE::Farm), plotOf(FREE, BUILD_TYPE::Empty, 0), plotOf(BARRACKS, BUILD_TYPE::Empty, 0)},
         BuildModel::FULL_LIST);
    ctrl<BuildController>().startMoveBuildOpt(FARM);
    EXPECT_TRUE(at(FARM).getIsMoving());
    EXPECT_TRUE(at(FREE).getLandCanMoveTo());
    EXPECT_FALSE(at(FARM).getLandCanMoveTo());
    EXPECT_FALSE(at(BARRACKS).getLandCanMoveTo());
    tell({plotOf(FARM, BUILD_TYPE::Empty, 0)});
    EXPECT_EQ(city().getMoveBuildVoOpt(), nullptr);
}

TEST_F(BuildModelTest, LooksOnceASecondLaterWhatCanBeUpgraded) {
    tell({plotOf(KING, BUILD_TYPE::King), plotOf(FARM, BUILD_TYPE::Farm)}, BuildModel::FULL_LIST);
    city().parseBuilderQueue({{0, 1, BUILD_QUEUE_STATE::NORMAL, 0}});
    Ear allowed;
    at(KING).addEventListener(Event::BUILD_ALLOW_LEVUP, &Ear::hear, &allowed);
    run(0.7f);
    setKing({{KING_UNSAFE_WOOD, 300}, {KING_UNSAFE_FOOD, 240}, {KING_UNSAFE_STONE, 0}, {KING_UNSAFE_IRON, 0}});
    run(0.7f);
    EXPECT_EQ(allowed.heard, 0);
    run(0.5f);
    EXPECT_EQ(allowed.heard, 1);
    EXPECT_TRUE(at(KING).getAllowedLevup());

    // One wood short of the 300 that sufficed above, which must take the mark away again.
    setKing({{KING_UNSAFE_WOOD, 299}});
    run(1.1f);
    EXPECT_FALSE(at(KING).getAllowedLevup());
    setKing({{KING_UNSAFE_WOOD, 300}});
    // The wood is back at 300, so the refusal now comes from the only builder, who is busy on
    // FARM.
    city().parseBuilderQueue({{FARM, 1, BUILD_QUEUE_STATE::BUILDING, 0}});
    run(1.1f);
    EXPECT_FALSE(at(KING).getAllowedLevup());
}

// Resources, palace level and a free builder are in place for both states, so the state of the
// building alone decides whether an upgrade is offered.
TEST_F(BuildModelTest, WhatIsAtWorkIsMarkedForNoUpgradeSinceItOffersNone) {
    setKing({{KING_UNSAFE_WOOD, 1'000'000},
             {KING_UNSAFE_FOOD, 1'000'000},
             {KING_UNSAFE_STONE, 1'000'000},
             {KING_UNSAFE_IRON, 1'000'000}});
    tell({plotOf(KING, BUILD_TYPE::King, 10)}, BuildModel::FULL_LIST);
    city().parseBuilderQueue({{0, 1, BUILD_QUEUE_STATE::NORMAL, 0}});
    for (const int type : {BUILD_TYPE::Hospital, BUILD_TYPE::Archer, BUILD_TYPE::Academy})
        for (const int state : {BUILD_STATE::Normal, BUILD_STATE::Produce}) {
            tell({plotOf(BARRACKS, type, 1, state)});
            const bool isOffered = std::ranges::count(at(BARRACKS).getBuildOptList(), int{BUILD_OPT_TYPE::LevelUp});
            EXPECT_EQ(isOffered, state == BUILD_STATE::Normal) << type;
            // The optional is compared with a plain bool, so a building at work must answer false.
            // An empty optional, as an unknown type gives, would fail here.
            EXPECT_EQ(at(BARRACKS).checkCanLevup(), isOffered) << type;
        }
}

// Checks a builder's state from the queue entry and the clock alone. A rent that has run out locks
// the builder even though the entry still says NORMAL.
TEST_F(BuildModelTest, BuildersAreRentedByTheClock) {
    struct Case {
        pt_build_queue_info queue;
        bool isFree, isLocked, isForever;
        int state;
    };
    // An entry holds the land being worked on, the builder's number, the state and the end of the
    // rent. An end of 0 means forever for builder 1, but not for a locked one. The expected queue
    // state is 0 when free, 1 when busy and 2 when locked.
    const Case cases[] = {
        {{0, 1, BUILD_QUEUE_STATE::NORMAL, 0}, true, false, true, 0},
        {{FARM, 1, BUILD_QUEUE_STATE::BUILDING, 0}, false, false, true, 1},
        {{0, 2, BUILD_QUEUE_STATE::NORMAL, NOW + 100}, true, false, false, 0},
        {{0, 2, BUILD_QUEUE_STATE::NORMAL, NOW - 1}, false, true, false, 2},  // the rent ended by itself
        {{0, 2, BUILD_QUEUE_STATE::LOCK, 0}, false, true, false, 2},
        {{FARM, 2, BUILD_QUEUE_STATE::LOCK, 0}, false, true, false, 2},
    };
    for (const auto& [queue, isFree, isLocked, isForever, state] : cases) {
        const BuilderVo builder(city(), queue);
        EXPECT_EQ(builder.getIsFree(), isFree);
        EXPECT_EQ(builder.getIsLock(), isLocked);
        EXPECT_EQ(builder.getIsForever(), isForever);
        EXPECT_EQ(builder.getQueueState(), state);
    }
    // 90067 seconds are 86400 + 3600 + 60 + 7, so one day and 01:01:07. The last digit is left out
    // so that the clock may run on a little during the test.
    EXPECT_THAT(BuilderVo(city(), {0, 2, 0, NOW + 90067}).getRemainTimeStr(), testing::StartsWith(" 1天 01:01:0"));
    // Builder 1 is busy and builder 2 is rented and idle, so the free one must be number 2.
    city().parseBuilderQueue({cases[1].queue, cases[2].queue});
    EXPECT_EQ(city().getHasFreeBuilderQueue(), city().getBuilderQueueVo(2));
}

// Checks the coin price of missing resources and time. Larger amounts cost less per unit: an hour
// costs 40, but a day costs 774 and not 960. Even a single missing wood costs 1. The amount of
// 1e30 ends at a ceiling of 10 to the 15th, which still fits the 64-bit result.
TEST_F(BuildModelTest, PricesWhatIsMissing) {
    using Missing = BuildModel::Missing;
    const std::pair<Missing, std::int64_t> cases[] = {
        {{}, 0},
        {{.wood = 1}, 1},
        {{.wood = 10000}, 5},
        {{.wood = 10001}, 5},
        {{.wood = 20000}, 9},
        {{.stone = 1600}, 5},
        {{.iron = 400}, 5},
        {{.seconds = 30}, 1},
        {{.seconds = 90}, 1},
        {{.seconds = 3600}, 40},
        {{.seconds = 5400}, 59},
        {{.seconds = 86400}, 774},
        {{.wood = 5000, .food = 5000, .stone = 1000, .iron = 200, .seconds = 1800}, 30},
        {{.wood = 12'000'000}, 3465},
        {{.iron = 1e30}, 1'000'000'000'000'000},
    };
    for (const auto& [missing, price] : cases) EXPECT_EQ(city().getCoinCost(missing), price) << price;
}

// Both the number allowed and the next level that matters come from the city level. Gem at level 9
// allows 0 and points to 10, where it allows 8. A next level of 0 means there is none, and levels
// 0 and 31 allow no farm at all.
TEST_F(BuildModelTest, TheCityLevelLimitsTheNumberOfBuildings) {
    tell({plotOf(FARM, BUILD_TYPE::Farm), plotOf(FREE, BUILD_TYPE::Empty, 0),
          plotOf(LOCKED, BUILD_TYPE::Empty, 0, BUILD_STATE::Locked)},
         BuildModel::FULL_LIST);
    struct Case {
        int cityLevel, type, cap, nextLevel;
    };
    const Case cases[] = {{0, BUILD_TYPE::Farm, 0, 0},  {4, BUILD_TYPE::Farm, 4, 5},  {5, BUILD_TYPE::Farm, 8, 7},
                          {9, BUILD_TYPE::Gem, 0, 10},  {10, BUILD_TYPE::Gem, 8, 15}, {30, BUILD_TYPE::Iron, 8, 0},
                          {31, BUILD_TYPE::Farm, 0, 0}, {9, BUILD_TYPE::King, 0, 0},  {4, BUILD_TYPE::Academy, 1, 5}};
    for (const Case& c : cases) {
        setKing({{KING_MAINCITY_LEVEL, c.cityLevel}});
        EXPECT_EQ(city().getBuildCreateNum(c.type).cap, c.cap) << c.cityLevel << ' ' << c.type;
        EXPECT_EQ(city().getBuildCreateNum(c.type).nextLevel, c.nextLevel) << c.cityLevel << ' ' << c.type;
    }
    setKing({{KING_MAINCITY_LEVEL, 1}});
    // FREE and LOCKED are both empty, but a locked plot can't be offered. Gem gets null at this
    // level.
    EXPECT_EQ(city().getCanCreateEmptyLand(BUILD_TYPE::Farm), &at(FREE));
    EXPECT_EQ(city().getCanCreateEmptyLand(BUILD_TYPE::Gem), nullptr);
    // Having an empty plot and being allowed to build are separate answers: the farm has its plot
    // above and is locked all the same.
    EXPECT_TRUE(city().getBuildCreateIsLock(BUILD_TYPE::Farm));  // without a city hall
}

// Puts one plot through a range of types and states and compares the icon over it, its options in
// their exact order, the number of its state text and the kind of help it can ask for.
TEST_F(BuildModelTest, IconsOptionsAndHelpFollowTheWork) {
    setKing({{KING_MAINCITY_LEVEL, 5}});
    const auto working = [](int type, int level, int state, int freeTime = 0) {
        pt_build_info info = plotOf(FARM, type, level, state);
        // left_time is the moment when the work ends, not the seconds that remain.
        info.left_time = NOW + 1000;
        info.free_time = freeTime;
        return info;
    };
    // Something is ready to be collected. For a farm that is also full, the detail switches the
    // icon from maincity_res1_23.png to maincity_res2_23.png.
    const auto ready = [](int type, bool isFull = false) {
        pt_build_info info = plotOf(FARM, type);
        info.is_get = 1;
        info.detail = {{BUILD_PRODUCE_MAX, isFull ? 1 : 0}};
        return info;
    };
    using namespace BUILD_OPT_TYPE;
    struct Case {
        pt_build_info info;
        std::string icon;
        std::vector<int> options;
        int stateText, help;
    };
    // Level 0 under Levup is a first construction, with text 4313 and help of the kind Create,
    // while level 1 gives 4272 and Levup. Removing shares these last two. The free speedup icon
    // appears once free_time lies in the past, as NOW - 5 does, but a free_time of 0 doesn't bring
    // it.
    const Case cases[] = {
        {plotOf(FARM, BUILD_TYPE::Farm), "", {Detail, LevelUp, ResCoinIncrease}, 0, HELP_TYPE::None},
        {ready(BUILD_TYPE::Farm), "maincity_res1_23.png", {Detail, LevelUp, ResCoinIncrease}, 0, HELP_TYPE::None},
        {ready(BUILD_TYPE::Farm, true), "maincity_res2_23.png", {Detail, LevelUp, ResCoinIncrease}, 0, HELP_TYPE::None},
        {ready(BUILD_TYPE::Trap), "mainctity_head_trap.png", {Detail, LevelUp, Build, SetHero}, 0, HELP_TYPE::None},
        {working(BUILD_TYPE::Farm, 0, BUILD_STATE::Levup),
         "",
         {Detail, CoinSpeedUp, ResCoinIncrease},
         4313,
         HELP_TYPE::Create},
        {working(BUILD_TYPE::Farm, 1, BUILD_STATE::Removing),
         "",
         {Detail, CoinSpeedUp, ResCoinIncrease},
         4272,
         HELP_TYPE::Levup},
        {working(BUILD_TYPE::Farm, 1, BUILD_STATE::Levup, NOW - 5),
         "mainctity_freespeedup.png",
         {Detail, CoinSpeedUp, ResCoinIncrease},
         4272,
         HELP_TYPE::Levup},
        {working(BUILD_TYPE::Academy, 1, BUILD_STATE::Produce),
         "",
         {Detail, CoinSpeedUp, Search, SetHero},
         4312,
         HELP_TYPE::Tec},
        {working(BUILD_TYPE::FootArmy, 1, BUILD_STATE::Produce),
         "",
         {Detail, CoinSpeedUp, Train, SetHero},
         4310,
         HELP_TYPE::None},
        {plotOf(FARM, BUILD_TYPE::King), "", {Detail, LevelUp, KingHomeBody, CityBuff}, 0, HELP_TYPE::None},
        {plotOf(FARM, BUILD_TYPE::Empty, 0), "", {}, 0, HELP_TYPE::None},
    };
    for (const Case& c : cases) {
        // Emptying the plot changes its type and so drops its attributes. Without this step a farm
        // would inherit the full mark of the farm before it.
        tell({plotOf(FARM, BUILD_TYPE::Empty, 0)});
        tell({c.info});
        SCOPED_TRACE(testing::Message() << "type " << int(c.info.type) << " state " << int(c.info.state));
        EXPECT_EQ(at(FARM).getHeadStateImg().image, c.icon);
        EXPECT_EQ(at(FARM).getBuildOptList(), c.options);
        EXPECT_EQ(at(FARM).getBuildStateTxt(), c.stateText);
        EXPECT_EQ(at(FARM).getCurAskHelpType(), c.help);
    }
}

// The bag holds one of each item in every case, so what is missing from a result was filtered out.
// General items don't appear where the work has its own, and the upgrade items must come in the
// order shown, the long one first.
TEST_F(BuildModelTest, EachWorkTakesItsOwnSpeedups) {
    constexpr int TRAINING = 120201, UPGRADE = 120301, LONG_UPGRADE = 120305, GENERAL = 120501, TRAPS = 120701;
    std::vector<pt_item> bag;
    for (const int tid : {TRAINING, UPGRADE, LONG_UPGRADE, GENERAL, TRAPS})
        bag.push_back({.id = tid, .tid = tid, .num = 1});
    model<BagModel>().initPackageData(static_cast<int>(BagType::BAG), bag);
    const std::tuple<int, int, std::vector<int>> cases[] = {
        {BUILD_TYPE::FootArmy, BUILD_STATE::Produce, {TRAINING}},
        {BUILD_TYPE::Trap, BUILD_STATE::Produce, {TRAPS}},
        {BUILD_TYPE::Trap, BUILD_STATE::Levup, {LONG_UPGRADE, UPGRADE}},
        {BUILD_TYPE::Farm, BUILD_STATE::Removing, {GENERAL}},
        {BUILD_TYPE::Academy, BUILD_STATE::Produce, {GENERAL}},  // for want of its own
    };
    for (const auto& [type, state, expected] : cases) {
        tell({plotOf(FARM, type, 1, state)});
        std::vector<int> found;
        for (const ItemVo* item : city().getSpeedupTypeItemEnougth(at(FARM).getSpeedupType(), false, true))
            found.push_back(item->tid);
        EXPECT_EQ(found, expected) << type << ' ' << state;
    }
}

// The block on land 101 opens at city level 5. Its flag follows the king's level alone, so going
// from 4 to 5 turns it on without a new plot list.
TEST_F(BuildModelTest, APlotWaitsForItsCityLevel) {
    tell({plotOf(LOCKED, BUILD_TYPE::Empty, 0, BUILD_STATE::Locked),
          plotOf(101, BUILD_TYPE::LandBlock, 0, BUILD_STATE::Locked)},
         BuildModel::FULL_LIST);
    setKing({{KING_MAINCITY_LEVEL, 4}});
    EXPECT_EQ(at(101).getUnLockLv(), 5);
    EXPECT_FALSE(at(101).getCanUnlockFlag());
    setKing({{KING_MAINCITY_LEVEL, 5}});
    EXPECT_TRUE(at(101).getCanUnlockFlag());
    EXPECT_FALSE(at(LOCKED).getCanUnlockFlag());  // only its block shows it
    EXPECT_THAT(at(101).getTouchArea(), ElementsAre(-200, -100, 400, 400));
}

}  // namespace
}  // namespace corvanth
