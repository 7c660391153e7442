// The player's city against the local server.
#include <gmock/gmock.h>

#include "config/defines/BuildDefine.h"
#include "core/events/CityEvents.h"
#include "core/events/PlayerEvents.h"
#include "package/common/global/model/KingData.h"
#include "package/goods/bag/model/BagModel.h"
#include "package/land/building/BuildController.h"
#include "server/features/bag/Bag.h"
#include "server/features/city/City.h"
#include "server/features/king/King.h"
#include "tests/game/PlayedGame.h"

namespace corvanth {
namespace {

// These tests play the player's city through the client's BuildController and wait until the
// answers of the local server show in its model. Requests go out by way of city(), while
// player().state() changes the server's side directly, to give or take money, items and levels
// without playing for them. An answer takes game time to arrive, so a test follows a request with
// until(), untilLevel() or see() before it looks at plots, builders or money. The four plot
// numbers are shared by the tests: KING holds a building from the start, the other three begin
// empty.
constexpr int KING = 1, FARM = 26, MILL = 27, FREE = 28;
constexpr int UPGRADE_SPEEDUP = 120301, HOUR = 3600;

struct CityTest : PlayedGame {
    CityTest() {
        // Both handlers have to be in place before enterGame(), since the city's data arrives
        // during entry and an event fired before the registration would go uncounted.
        addGlobalEventHandler(Event::INIT_BUILDER_DATA, &CityTest::onCity);
        addGlobalEventHandler(Event::StartMoneyIconAction, &CityTest::onMoneyArrived);
        enterGame();
    }

    BuildController& city() { return ctrl<BuildController>(); }
    // The record is dereferenced unchecked, so this is only for plots the model holds. For one
    // that may be gone, ask getBuildVo() and test the pointer, as the test of the opened ground
    // does.
    CityBuildBaseVo& at(int land) { return *city().getModel().getBuildVo(land); }
    // Gives the plot the queue's builder works on, or 0 when he is idle.
    int builderAt(int queue) { return city().getModel().getBuilderQueueVo(queue)->getBuildId(); }

    void see() { run(0.3f); }  // what the last payment has changed; before that the game takes no other

    // As the construction screen asks for it: with a copy of the plot's record that holds the chosen type.
    void build(int land, int type) {
        see();
        // Setting the type on a copy leaves the model's own record alone, so after a refused build
        // at(land).getIsEmptyLand() still tells the truth.
        CityBuildBaseVo planned = at(land);
        planned.setBuildType(type);
        city().reqBuildOperation(planned, BUILD_OPERATION::Build);
    }
    // Waits for the level and for the end of the work together, so that the next order for this
    // plot does not meet a building still in progress.
    void untilLevel(int land, int level) {
        until([&] { return at(land).getBuildLev() == level && !at(land).isLevup(); });
    }

    int cities = 0, arrived = 0;
    // Taken down inside onCity(), because by the time a test body runs the game has started and
    // the order of arrival can no longer be seen.
    bool cameBeforeTheGameStarted = false;

private:
    // Adds 1 for a Food event and 0 for any other kind of money, so it counts events and not
    // amounts.
    void onMoneyArrived(int moneyType) { arrived += moneyType == static_cast<int>(MoneyType::Food); }
    void onCity() {
        ++cities;
        // True only if wood and speed-up items are already in the models when the city is
        // announced, and the game has not started by then.
        cameBeforeTheGameStarted =
            gameStarts == 0 && kingData().wood > 0 && model<BagModel>().getBagItemNumByTID(UPGRADE_SPEEDUP).num > 0;
    }
};

TEST_F(CityTest, ANewCityIsThereBeforeTheGameStarts) {
    EXPECT_EQ(cities, 1);
    EXPECT_TRUE(cameBeforeTheGameStarted);
    EXPECT_TRUE(at(KING).isKingHome());
    EXPECT_EQ(at(KING).getBuildLev(), 1);
    // The second queue counts towards the maximum although it is still locked.
    EXPECT_EQ(city().getModel().getMaxBuilderQueueNum(), 2);
    EXPECT_TRUE(city().getModel().getBuilderQueueVo(2)->getIsLock());
}

TEST_F(CityTest, BuildsUpgradesAndCollects) {
    const auto wood = kingData().wood;
    build(FARM, BUILD_TYPE::Farm);
    // Both views of the same work are awaited: the plot's record and the first builder's queue.
    until([&] { return at(FARM).isCreating() && builderAt(1) == FARM; });
    EXPECT_LT(kingData().wood, wood);
    pass(10);
    untilLevel(FARM, 1);
    until([&] { return builderAt(1) == 0; });

    city().reqBuildOperation(at(KING), BUILD_OPERATION::LevelUp);
    until([&] { return at(KING).isLevup(); });
    pass(HOUR);
    // The hour does two things at once: it finishes the upgrade of the main building and lets the
    // farm gather something to collect.
    until([&] { return kingData().mainCityLevel == 2 && at(FARM).getCanGet(); });

    const auto food = kingData().food;
    EXPECT_TRUE(city().clickOneBuild(at(FARM)));
    until([&] { return !at(FARM).getCanGet(); });
    EXPECT_EQ(kingData().food, food + 400);
    run(4);
    // The harvest of 400 arrives as eight Food events, which is why the animation gets four
    // seconds before they are counted.
    EXPECT_EQ(arrived, 8);  // what was harvested flies to the money bar
}

TEST_F(CityTest, WorkIsFinishedByItemsCoinsAndFreeTime) {
    build(FARM, BUILD_TYPE::Farm);
    until([&] { return at(FARM).isCreating(); });
    see();
    // Counted after the farm was ordered, so that the difference of one belongs to the speed-up
    // alone.
    const int items = model<BagModel>().getBagItemNumByTID(UPGRADE_SPEEDUP).num;
    city().reqItemSpeedup(FARM, UPGRADE_SPEEDUP, 1);
    untilLevel(FARM, 1);
    EXPECT_EQ(model<BagModel>().getBagItemNumByTID(UPGRADE_SPEEDUP).num, items - 1);

    build(MILL, BUILD_TYPE::Wood);
    until([&] { return at(MILL).isCreating(); });
    see();
    // The picture over the building shows that a tap now means the free speed-up; no time is
    // passed here, so it is the tap that finishes the mill.
    EXPECT_EQ(at(MILL).getHeadStateImg().image, "mainctity_freespeedup.png");
    EXPECT_TRUE(city().clickOneBuild(at(MILL)));
    untilLevel(MILL, 1);

    see();
    // What takes less than the free time and lacks nothing costs nothing.
    const auto coins = kingData().coin;
    city().reqCoinSpeedup(at(KING));
    untilLevel(KING, 2);
    EXPECT_EQ(kingData().coin, coins);
}

TEST_F(CityTest, RefusalsChangeNothing) {
    build(FARM, BUILD_TYPE::Farm);
    until([&] { return at(FARM).isCreating(); });
    build(MILL, BUILD_TYPE::Wood);  // the only builder is busy
    see();
    // Frees the builder without passing time. The mill was refused and not put in a line, so its
    // plot stays empty even after he is free.
    city().reqFreeSpeedup(FARM);
    untilLevel(FARM, 1);
    EXPECT_TRUE(at(MILL).getIsEmptyLand());

    // Leaves exactly 5 wood whatever the city had: from 1000, for example, 995 are paid.
    player().state<King>().pay({{MoneyType::Wood, kingData().wood - 5}});
    until([&] { return kingData().wood == 5; });
    build(MILL, BUILD_TYPE::Farm);
    see();
    // The move is asked for after the build that 5 wood cannot pay. Waiting for its result gives
    // the refusal time to take effect, so the empty plot and the unchanged wood are not merely
    // seen too early.
    city().reqBuildOperation(at(FARM), BUILD_OPERATION::Move, FREE);
    until([&] { return at(FREE).getBuildType() == BUILD_TYPE::Farm; });
    EXPECT_TRUE(at(MILL).getIsEmptyLand());
    EXPECT_EQ(kingData().wood, 5);
}

TEST_F(CityTest, AsksBeforeCoinsGo) {
    player().state<City>().speedUpByCoin(FARM, BUILD_TYPE::Farm);
    player().state<King>().pay({{MoneyType::Wood, player().state<King>().amount(MoneyType::Wood)}});
    until([&] { return at(FARM).getBuildLev() == 1 && kingData().wood == 0; });
    // The price is read once the client knows that the wood is gone, since the missing wood makes
    // the upgrade cost coins.
    const auto coins = kingData().coin, price = at(KING).getBuildCurCoinCostByState();
    EXPECT_GT(price, 0);
    city().reqCoinSpeedup(at(KING));
    run(0.5f);
    // Half a second later nothing has been upgraded: the request waits behind the question until
    // btn_ok is tapped.
    EXPECT_EQ(at(KING).getBuildLev(), 1);
    tap("TipsMessageView", "btn_ok");
    run(0.5f);
    untilLevel(KING, 2);
    EXPECT_EQ(kingData().coin, coins - price);
}

TEST_F(CityTest, ATapOpensGroundWhenTheCityIsHighEnough) {
    constexpr int BLOCK = 101, UNDER_BLOCK = 42;
    player().state<City>().grow(4);
    until([&] { return kingData().mainCityLevel == 4; });
    EXPECT_FALSE(at(BLOCK).getCanUnlockFlag());
    player().state<King>().gain(MoneyType::Coin, 1'000'000);
    // Level 4 was not enough for the block, and this one further step on the main building turns
    // its flag.
    player().state<City>().speedUpByCoin(KING, 0);
    until([&] { return at(BLOCK).getCanUnlockFlag(); });
    EXPECT_TRUE(at(UNDER_BLOCK).isLocked());
    city().clickOneBuild(at(BLOCK));
    // Opened ground leaves the model altogether, so the pointer is tested here; at(BLOCK) would
    // dereference null.
    until([&] { return !city().getModel().getBuildVo(BLOCK); });
    EXPECT_FALSE(at(UNDER_BLOCK).isLocked());
}

TEST_F(CityTest, AContractBringsTheSecondBuilder) {
    const auto* second = city().getModel().getBuilderQueueVo(2);
    EXPECT_TRUE(second->getIsLock());
    player().state<Bag>().gain(BuildDefine::QUEUE_ITEM, 1, 0);
    // The client checks its own bag, so the item given on the server has to arrive there before
    // the unlocking is asked for.
    until([] { return model<BagModel>().checkBagNumIsEnoughByTID(BuildDefine::QUEUE_ITEM, 1); });
    city().reqUnlockQuene();
    run(0.5f);
    tap("TipsMessageView", "btn_ok");
    run(0.5f);
    until([&] { return city().getModel().getBuilderQueueVo(2)->getIsFree(); });
    EXPECT_FALSE(model<BagModel>().checkBagNumIsEnoughByTID(BuildDefine::QUEUE_ITEM, 1));

    build(FARM, BUILD_TYPE::Farm);
    build(MILL, BUILD_TYPE::Farm);
    until([&] { return builderAt(1) == FARM && builderAt(2) == MILL; });
    // With both builders busy the third order ends in a message with a fixed text, and its plot
    // stays empty.
    build(FREE, BUILD_TYPE::Farm);
    until([&] { return game->UI.getIsOpenUI("TipsOneMessageView"); });
    EXPECT_EQ(widget<nx::RichLabel>("TipsOneMessageView", "rlab_message").getText(), lang(4541));
    EXPECT_TRUE(at(FREE).getIsEmptyLand());
}

TEST_F(CityTest, WorkGoesOnWhileTheLineIsDown) {
    build(FARM, BUILD_TYPE::Farm);
    until([&] { return at(FARM).isCreating(); });
    // The address is kept to show that coming back updates the existing record in place; code that
    // holds on to a record may go on using it.
    const CityBuildBaseVo* record = &at(FARM);
    player().dropLine();
    // Only the server's clock is moved while the line is down, so the farm is finished without the
    // client hearing of it.
    server.advance(10);
    untilGameStart();
    untilLevel(FARM, 1);
    EXPECT_EQ(&at(FARM), record);
    EXPECT_EQ(builderAt(1), 0);
    // Coming back does not announce the city a second time.
    EXPECT_EQ(cities, 1);
}

}  // namespace
}  // namespace corvanth
