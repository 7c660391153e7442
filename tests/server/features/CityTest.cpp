/*
 * Plays the city of one player through the messages that a client sends and checks plots,
 * builders, prices, harvests and bonuses. The fixture wraps requests into helpers that return the
 * result or the refusal's text, and reads plots back by entering again, so what they show is what
 * a client is told. Time passes only where a test advances the server. Buying with coins finishes
 * work at once, which lets raiseCity prepare a high city while the clock still stands at its
 * start.
 */
#include "server/features/city/City.h"

#include <gmock/gmock.h>

#include "config/defines/BuildDefine.h"
#include "config/rows/BuildingRows.h"
#include "protocol/ItemProtocol.h"
#include "protocol/KingProtocol.h"
#include "protocol/MainCityProtocol.h"
#include "protocol/SysProtocol.h"
#include "server/Content.h"
#include "server/features/bag/Bag.h"
#include "server/features/city/CityRules.h"
#include "server/features/king/Bonuses.h"
#include "tests/server/PlayedWorld.h"

namespace corvanth {
namespace {

// Plots of a new city
constexpr int KING = 1, ACADEMY = 5, WALL = 10, INFANTRY = 16, ARCHERS = 18, FARM = 26, MILL = 27, FREE = 30,
              BLOCK = 101;
constexpr int UNDER_BLOCK = 42;
constexpr int UPGRADE_SPEEDUP = 120301, TRAINING_SPEEDUP = 120201, FARM_BOOST = 121101;
constexpr int HOUR = 3600, DAY = 24 * HOUR;

struct CityServer : PlayedWorld {
    City& city() { return player.state<City>(); }
    King& king() { return player.state<King>(); }
    Bag& bag() { return player.state<Bag>(); }

    // Returns 1 when the operation was done. The text of a refusal is not looked at here;
    // refusal() is for that.
    int operate(int operation, int land, int type = 0, int target = 0) {
        me.ask(CS_BUILD_OPERATION{land, operation, type, target});
        return me.last<SC_BUILD_OPERATION>().res;
    }
    // Also checks that the error names this very message, so that an error left from an earlier
    // request of another kind does not pass for its answer.
    template <class M>
    int refusal(const M& message) {
        const int text = me.ask(message);
        EXPECT_EQ(me.last<SC_SYS_ERROR>().cmd, static_cast<int>(M::ID));
        return text;
    }
    // Everything about the city as a client hears it that enters now.
    SC_BUILD_DATA enter() {
        me.enter();
        return me.heard<SC_BUILD_DATA>().at(0);
    }
    // Enters anew for each look, so it shows the state of that moment; a plot that the client is
    // not told of comes back as a default one.
    pt_build_info plot(int land) {
        for (const pt_build_info& plot : enter().build_list)
            if (plot.id == land) return plot;
        return {};
    }
    // One entry for each builder: the plot where he works, or 0 while he is idle.
    std::vector<int> builders() {
        enter();
        std::vector<int> lands;
        for (const auto& queue : me.last<SC_BUILD_QUEUE>().queue_list) lands.push_back(queue.build_id);
        return lands;
    }

    void makeRich() {
        for (const auto& money : MONEY_TYPES) king().gain(money.type, 100'000'000'000);
    }
    // Buys all that the city needs for its next level.
    void raiseOthers() {
        constexpr std::pair<int, int> PLAN[] = {{FARM, BUILD_TYPE::Farm},         {MILL, BUILD_TYPE::Wood},
                                                {28, BUILD_TYPE::Hospital},       {29, BUILD_TYPE::Conscription},
                                                {INFANTRY, BUILD_TYPE::FootArmy}, {ARCHERS, BUILD_TYPE::Archer},
                                                {ACADEMY, BUILD_TYPE::Academy},   {WALL, BUILD_TYPE::Wall}};
        // Each call goes up one level, so the endless loop is left only through the Refusal; other
        // exceptions pass on to the test.
        for (const auto& [land, type] : PLAN) try {
                for (;;) city().speedUpByCoin(land, type);
            } catch (const Refusal&) {  // as high as the city allows
            }
    }
    void raiseCity(int level) {
        makeRich();
        // The others come first because KING needs them for its next level. They are raised once
        // more after its last step, so they end at the new height too. If a level cannot be
        // bought, the Refusal leaves this helper.
        for (raiseOthers(); city().highest(BUILD_TYPE::King) < level; raiseOthers()) city().speedUpByCoin(KING, 0);
    }
};

TEST_F(CityServer, TellsWhoEnters) {
    EXPECT_FALSE(me.last<SC_KING_BASEDATA>().attr_list.empty());
    EXPECT_FALSE(me.last<SC_PACKAGE_DATA>().item_list.empty());
    const SC_BUILD_DATA data = me.last<SC_BUILD_DATA>();
    EXPECT_EQ(data.type, 1);
    EXPECT_EQ(data.build_list.size(), content(server.world()).getConfig<CityLandRow>().size());
    EXPECT_EQ(me.last<SC_BUILD_QUEUE>().queue_list.size(), 2u);
}

TEST_F(CityServer, BuildsAndUpgradesForResourcesAndTime) {
    const auto wood = king().amount(MoneyType::Wood);
    EXPECT_EQ(operate(BUILD_OPERATION::Build, FREE, BUILD_TYPE::Farm), 1);
    pt_build_info farm = plot(FREE);
    EXPECT_EQ(farm.state, BUILD_STATE::Levup);
    EXPECT_EQ(farm.lvl, 0);
    // left_time is the moment when the work ends, not how long it still takes.
    EXPECT_EQ(farm.left_time, START + farm.need_time);
    EXPECT_THAT(builders(), testing::ElementsAre(FREE, 0));
    EXPECT_EQ(wood - king().amount(MoneyType::Wood), 14);

    server.advance(farm.need_time);
    farm = plot(FREE);
    EXPECT_EQ(farm.state, BUILD_STATE::Normal);
    EXPECT_EQ(farm.lvl, 1);
    EXPECT_THAT(builders(), testing::ElementsAre(0, 0));

    const auto power = king().get(KING_FIGHT);
    EXPECT_EQ(operate(BUILD_OPERATION::LevelUp, KING), 1);
    server.advance(HOUR);
    EXPECT_EQ(king().get(KING_MAINCITY_LEVEL), 2);
    EXPECT_GT(king().get(KING_FIGHT), power);
}

TEST_F(CityServer, RefusesWithTheReasonAndChangesNothing) {
    struct Case {
        CS_BUILD_OPERATION request;
        int reason;
    };
    using namespace BUILD_OPERATION;
    // As no case changes the city, they do not depend on each other's order. The last operation,
    // 9, is none that the server knows.
    const Case cases[] = {
        {{KING, LevelUp}, 4316},                         // needs a farm
        {{FREE, LevelUp}, 4316},                         // nothing stands there
        {{99, LevelUp}, 4522},                           // no such plot
        {{KING, Build, BUILD_TYPE::Farm}, 4542},         // taken
        {{FREE, Build, BUILD_TYPE::FootArmy}, 4316},     // not on this plot
        {{FREE, Build, BUILD_TYPE::Gem}, 4315},          // none at this city level
        {{UNDER_BLOCK, Build, BUILD_TYPE::Farm}, 4522},  // covered
        {{BLOCK, Unlock}, 4519},
        {{KING, Remove}, 4316},
        {{KING, Move, BUILD_TYPE::King, FREE}, 4316},
        {{KING, Cancel}, 520021},
        {{KING, 9}, REFUSED::BAD_REQUEST},
    };
    const auto wood = king().amount(MoneyType::Wood);
    for (const auto& [request, reason] : cases)
        EXPECT_EQ(refusal(request), reason) << int(request.id) << ' ' << int(request.operation_type);
    EXPECT_EQ(king().amount(MoneyType::Wood), wood);

    // Leaves 13 wood, one less than a farm costs; the 13 must still be there after the refusal.
    king().pay({{MoneyType::Wood, wood - 13}});
    EXPECT_EQ(refusal(CS_BUILD_OPERATION{FREE, Build, BUILD_TYPE::Farm}), 4277);
    EXPECT_EQ(king().amount(MoneyType::Wood), 13);
    EXPECT_EQ(plot(FREE).type, BUILD_TYPE::Empty);
}

TEST_F(CityServer, TheSecondBuilderWorksWhileHeIsRented) {
    raiseCity(5);
    const CS_BUILD_OPERATION farm{FREE, BUILD_OPERATION::Build, BUILD_TYPE::Farm};
    EXPECT_EQ(operate(BUILD_OPERATION::LevelUp, KING), 1);
    EXPECT_EQ(refusal(farm), 4541);

    const auto coins = king().amount(MoneyType::Coin);
    me.ask(CS_UNLOCK_QUEUE_COIN{});
    const auto second = me.last<SC_BUILD_QUEUE>().queue_list.at(1);
    EXPECT_EQ(second.end_time, START + 2 * DAY);
    EXPECT_EQ(second.state, BUILD_QUEUE_STATE::NORMAL);
    EXPECT_EQ(coins - king().amount(MoneyType::Coin), 250);

    server.advance(2 * DAY - 2);
    // KING needs the others raised before it can rise again; its work then takes the first
    // builder, so the farm falls to the rented one. He has 2 seconds left, less than a farm takes,
    // and the refusal tells that rest.
    raiseOthers();
    EXPECT_EQ(operate(BUILD_OPERATION::LevelUp, KING), 1);
    me.ask(farm);
    const SC_SYS_ERROR tooShort = me.last<SC_SYS_ERROR>();
    EXPECT_EQ(tooShort.lan_id, 4527);
    EXPECT_EQ(tooShort.params.at(0).param, "00:00:02");
    server.advance(2);
    EXPECT_EQ(refusal(farm), 4541);
}

TEST_F(CityServer, WorkIsSpedUpByItemsCoinsAndFreeTime) {
    raiseCity(6);
    ASSERT_EQ(operate(BUILD_OPERATION::LevelUp, KING), 1);
    const int end = plot(KING).left_time, free = plot(KING).free_time;
    // Free completion must be further off than the two speedups reach, 2 * 60 seconds, or the
    // refusal and the sums below would not hold.
    ASSERT_GT(free, START + 120);
    EXPECT_EQ(refusal(CS_QUEUE_SPEED_FREE{KING}), 520022);
    EXPECT_EQ(refusal(CS_QUEUE_SPEED_ITEM{KING, TRAINING_SPEEDUP, 1}), 4274);
    EXPECT_EQ(refusal(CS_QUEUE_SPEED_ITEM{KING, UPGRADE_SPEEDUP, 11}), 4274);

    me.ask(CS_QUEUE_SPEED_ITEM{KING, UPGRADE_SPEEDUP, 2});
    EXPECT_EQ(plot(KING).left_time, end - 120);
    EXPECT_EQ(bag().count(UPGRADE_SPEEDUP), 8);

    // The clock has not moved since START, so this lands exactly on the moment, brought forward by
    // the speedups, from which finishing is free.
    server.advance(plot(KING).free_time - START);
    me.ask(CS_QUEUE_SPEED_FREE{KING});
    EXPECT_EQ(plot(KING).lvl, 7);

    // Paid by the minute for what is not free anyway
    raiseOthers();
    ASSERT_EQ(operate(BUILD_OPERATION::LevelUp, KING), 1);
    // Read before buying, while the plot still tells of this work. The price covers the time up to
    // the free part, not up to the end.
    const double paidSeconds = plot(KING).free_time - server.world().clock.seconds();
    const auto coins = king().amount(MoneyType::Coin);
    me.ask(CS_QUEUE_SPEED_COIN{KING, BUILD_TYPE::King});
    EXPECT_EQ(plot(KING).lvl, 8);
    const BuildingTables tables(content(server.world()));
    EXPECT_EQ(coins - king().amount(MoneyType::Coin), tables.getCoinCost({.seconds = paidSeconds}));

    // Only as many items as the rest takes
    ASSERT_EQ(operate(BUILD_OPERATION::LevelUp, WALL), 1);
    // 90 seconds are left: one item takes off 60, a second the rest. So 2 of the 8 offered are
    // used, and of the 8 in the bag 6 remain.
    server.advance(plot(WALL).need_time - 90);
    me.ask(CS_QUEUE_SPEED_ITEM{WALL, UPGRADE_SPEEDUP, 8});
    EXPECT_EQ(plot(WALL).state, BUILD_STATE::Normal);
    EXPECT_EQ(bag().count(UPGRADE_SPEEDUP), 6);
}

TEST_F(CityServer, CoinsReplaceMissingResources) {
    // Leaves 10 wood of the 14 that a farm costs. They are used up, and coins pay for the rest and
    // for the time.
    king().pay({{MoneyType::Wood, king().amount(MoneyType::Wood) - 10}});
    me.ask(CS_QUEUE_SPEED_COIN{FREE, BUILD_TYPE::Farm});
    EXPECT_EQ(plot(FREE).lvl, 1);
    EXPECT_EQ(king().amount(MoneyType::Wood), 0);
    EXPECT_EQ(king().amount(MoneyType::Coin), 499);  // the least that anything costs

    king().pay({{MoneyType::Coin, 499}, {MoneyType::Gold, king().amount(MoneyType::Gold)}});  // gold stands in too
    EXPECT_EQ(refusal(CS_QUEUE_SPEED_COIN{MILL, BUILD_TYPE::Wood}), 4276);
    EXPECT_EQ(plot(MILL).type, BUILD_TYPE::Empty);
}

TEST_F(CityServer, BuildingsMoveWithTheirWorkAndCanGo) {
    makeRich();
    city().speedUpByCoin(FARM, BUILD_TYPE::Farm);
    ASSERT_EQ(operate(BUILD_OPERATION::Build, MILL, BUILD_TYPE::Wood), 1);
    // The finished farm and the unfinished mill swap plots, and the job goes with the mill: the
    // builder is now told at FARM.
    EXPECT_EQ(operate(BUILD_OPERATION::Move, MILL, BUILD_TYPE::Wood, FARM), 1);  // they change places
    EXPECT_THAT(builders(), testing::ElementsAre(FARM, 0));
    server.advance(HOUR);
    EXPECT_EQ(plot(FARM).type, BUILD_TYPE::Wood);
    EXPECT_EQ(plot(FARM).lvl, 1);
    EXPECT_EQ(plot(MILL).type, BUILD_TYPE::Farm);
    EXPECT_EQ(plot(MILL).lvl, 1);

    const auto wood = king().amount(MoneyType::Wood);
    ASSERT_EQ(operate(BUILD_OPERATION::Build, FREE, BUILD_TYPE::Farm), 1);
    EXPECT_EQ(operate(BUILD_OPERATION::Cancel, FREE), 1);
    EXPECT_EQ(plot(FREE).type, BUILD_TYPE::Empty);
    EXPECT_EQ(wood - king().amount(MoneyType::Wood), 7);  // half of it

    EXPECT_EQ(operate(BUILD_OPERATION::Remove, MILL), 1);
    EXPECT_EQ(plot(MILL).state, BUILD_STATE::Removing);
    server.advance(HOUR);
    EXPECT_EQ(plot(MILL).type, BUILD_TYPE::Empty);
}

TEST_F(CityServer, ALandBlockOpensThePlotsUnderIt) {
    EXPECT_EQ(plot(UNDER_BLOCK).state, BUILD_STATE::Locked);
    raiseCity(5);
    EXPECT_EQ(operate(BUILD_OPERATION::Unlock, BLOCK), 1);
    const SC_BUILD_DATA data = enter();
    const auto has = [&](int land) {
        return std::ranges::count(data.build_list, land, [](auto& p) { return int(p.id); });
    };
    EXPECT_EQ(has(BLOCK), 0);
    // The opened block is gone from the list and the next one shows up in its place.
    EXPECT_EQ(has(BLOCK + 1), 1);
    EXPECT_EQ(plot(UNDER_BLOCK).state, BUILD_STATE::Normal);
    EXPECT_EQ(operate(BUILD_OPERATION::Build, UNDER_BLOCK, BUILD_TYPE::Farm), 1);
}

TEST_F(CityServer, DevelopersCanFillACity) {
    ASSERT_EQ(operate(BUILD_OPERATION::Build, FREE, BUILD_TYPE::Farm), 1);
    // Also ends the farm's work, or a builder would still be told as busy below.
    city().grow(15);
    for (const pt_build_info& plot : enter().build_list) {
        EXPECT_NE(plot.type, BUILD_TYPE::LandBlock);
        EXPECT_NE(plot.state, BUILD_STATE::Locked) << int(plot.id);
    }
    EXPECT_EQ(king().get(KING_MAINCITY_LEVEL), 15);
    EXPECT_EQ(city().highest(BUILD_TYPE::Farm), 15);
    EXPECT_EQ(city().count(BUILD_TYPE::Iron), 8);
    EXPECT_THAT(builders(), testing::ElementsAre(0, 0));
}

TEST_F(CityServer, FarmsFillUpAndAreEmptiedTogether) {
    makeRich();
    city().speedUpByCoin(FARM, BUILD_TYPE::Farm);
    city().speedUpByCoin(FREE, BUILD_TYPE::Farm);
    EXPECT_EQ(refusal(CS_GET_BUILD_AWARD{FARM}), 520023);
    EXPECT_EQ(refusal(CS_GET_BUILD_AWARD{KING}), 520023);

    enter();
    server.advance(HOUR);  // the client hears of it by itself
    const auto told = me.last<SC_BUILD_DATA>().build_list;
    EXPECT_EQ(told.at(0).is_get, 1);

    auto food = king().amount(MoneyType::Food);
    me.ask(CS_GET_BUILD_AWARD{FARM});
    EXPECT_EQ(me.last<SC_GET_BUILD_AWARD>().res, 1);
    // Two farms, 400 each for the hour: asking at one empties both, so FREE has nothing left to
    // take.
    EXPECT_EQ(king().amount(MoneyType::Food) - food, 800);
    EXPECT_EQ(plot(FREE).is_get, 0);

    // Half as much again for a day
    me.ask(CS_PRODUCE_INCREASE_ITEM{FARM, FARM_BOOST});
    server.advance(2 * HOUR);
    food = king().amount(MoneyType::Food);
    me.ask(CS_GET_BUILD_AWARD{FARM});
    EXPECT_EQ(me.last<SC_GET_BUILD_AWARD>().res, 1);
    // The boosted farm brings 400 * 1.5 = 600 an hour, the other one still 400.
    EXPECT_EQ(king().amount(MoneyType::Food) - food, 2 * 600 + 2 * 400);

    server.advance(2 * DAY);
    const auto isFull = [](const pt_build_info& plot) {
        return std::ranges::any_of(plot.detail, [](auto& a) { return a.type == BUILD_PRODUCE_MAX && a.value == 1; });
    };
    EXPECT_TRUE(isFull(plot(FARM)));
    food = king().amount(MoneyType::Food);
    me.ask(CS_GET_BUILD_AWARD{FARM});
    // Two days would bring far more, but a farm stops when its room is full: 4000 for the plain
    // one, 6000 for the one that filled up under its boost.
    EXPECT_EQ(king().amount(MoneyType::Food) - food, 6000 + 4000);
}

// A boost brings as much to who comes twice a day as to who comes every hour.
TEST_F(CityServer, ABoostedFarmHasMoreRoomAndKeepsWhatIsThere) {
    makeRich();
    city().speedUpByCoin(FARM, BUILD_TYPE::Farm);
    const auto room = [this] {
        for (const pt_attr& entry : plot(FARM).detail)
            if (entry.type == 17) return int{entry.value};
        return -1;
    };
    EXPECT_EQ(room(), 0);
    me.ask(CS_PRODUCE_INCREASE_ITEM{FARM, FARM_BOOST});
    EXPECT_EQ(room(), 2000);
    player.state<Bonuses>().set(BonusSource::Science, {{KING_OUTPUT_FOOD, 1000}});
    // 10 and 50 percent are added before they are applied to the room of 4000, which gives 2400;
    // multiplied with each other they would give 2600.
    EXPECT_EQ(room(), 2400);
    server.advance(2 * DAY);
    // The day's boost is over and only the science's 400 are left, yet the farm had filled up
    // before. The harvest of 4000 + 2400 shows that the surplus is kept when the room shrinks.
    EXPECT_EQ(room(), 400);
    const auto food = king().amount(MoneyType::Food);
    me.ask(CS_GET_BUILD_AWARD{FARM});
    EXPECT_EQ(king().amount(MoneyType::Food) - food, 6400);
}

TEST_F(CityServer, WhatIsBuiltOrPulledDownTakesNoBoostAndTheLastHarvestComesIn) {
    makeRich();
    city().speedUpByCoin(FARM, BUILD_TYPE::Farm);
    ASSERT_EQ(operate(BUILD_OPERATION::Build, FREE, BUILD_TYPE::Farm), 1);
    // Only finished farms are listed: FREE is still being built. An hour later FREE is done and
    // FARM, now being pulled down, drops out.
    EXPECT_THAT(city().unboosted(BUILD_TYPE::Farm), testing::ElementsAre(FARM));
    server.advance(HOUR);
    ASSERT_EQ(operate(BUILD_OPERATION::Remove, FARM), 1);
    EXPECT_THAT(city().unboosted(BUILD_TYPE::Farm), testing::ElementsAre(FREE));
    const auto food = king().amount(MoneyType::Food);
    server.advance(HOUR);
    ASSERT_EQ(plot(FARM).type, BUILD_TYPE::Empty);
    // The hour before the removal began was never collected; its 400 must reach the player when
    // the farm disappears.
    EXPECT_GE(king().amount(MoneyType::Food) - food, 400);
}

TEST_F(CityServer, WhatGoesOnInABuildingLeavesItsNextLevelAsItIs) {
    city().grow(5);
    const int dock = city().landOf(BUILD_TYPE::Dock), step = plot(INFANTRY).need_time;
    ASSERT_EQ(me.ask(CS_ARMY_RECRUIT{1001, 100}), 0);
    EXPECT_EQ(plot(INFANTRY).state, BUILD_STATE::Produce);
    // The recruits have a time of their own, which must not be told as that of the next level.
    EXPECT_EQ(plot(INFANTRY).need_time, step);
    EXPECT_EQ(refusal(CS_BUILD_OPERATION{INFANTRY, BUILD_OPERATION::LevelUp}), CITY_TEXT::AT_WORK);

    EXPECT_EQ(plot(dock).state, BUILD_STATE::Produce);
    // The dock was at work without a request. Its round ends here, and collecting from it starts
    // the next one at once.
    server.advance(plot(dock).left_time - server.world().clock.now());
    EXPECT_EQ(std::pair(int{plot(dock).state}, int{plot(dock).is_get}), std::pair(int{BUILD_STATE::Normal}, 1));
    EXPECT_EQ(me.ask(CS_GET_BUILD_AWARD{dock}), 0);
    EXPECT_EQ(plot(dock).state, BUILD_STATE::Produce);
    // The recruits are done by now and wait to be collected, which blocks the upgrade for another
    // reason than before.
    EXPECT_EQ(refusal(CS_BUILD_OPERATION{INFANTRY, BUILD_OPERATION::LevelUp}), CITY_TEXT::COLLECT_FIRST);
}

TEST_F(CityServer, TheStorehouseTellsWhatItGuardsWithAllBonuses) {
    constexpr int WOOD = 5;
    city().grow(10);
    const std::int64_t plain = city().effectSum(BUILD_TYPE::WelfareHouse, WOOD);
    EXPECT_GT(king().get(KING_WAREHOUSE_NUM), plain);
    player.state<Bonuses>().set(BonusSource::Science, {{KING_WAREHOUSE_RATE, 5000}});
    const pt_build_info house = plot(city().landOf(BUILD_TYPE::WelfareHouse));
    const auto wood = std::ranges::find(house.detail, WOOD, [](const pt_attr& entry) { return int(entry.type); });
    ASSERT_NE(wood, house.detail.end());
    // The page shows only what the bonus adds, half of plain at a rate of 5000; guarded() gives
    // the sum of both.
    EXPECT_EQ(wood->value, plain / 2);
    EXPECT_EQ(city().guarded(MoneyType::Wood), plain + plain / 2);
}

TEST_F(CityServer, ABuildingsPageShowsWhatOthersAddToIt) {
    city().grow(20);
    // own is the effect that the building itself gives, shown the one under which its page tells
    // the additions, and attribute the player's value to which both add up.
    const struct {
        int type, own, shown, attribute;
    } CASES[] = {
        {BUILD_TYPE::WarFlag, 11, 11, KING_FIGHT_ARMY_NUM},
        {BUILD_TYPE::Embassy, 2, 2, KING_HELP_ARMY_NUM},
        {BUILD_TYPE::Trap, 52, 52, KING_TRAP_MAX},
        {BUILD_TYPE::Conscription, BuildDefine::BUILD_RECRUIT_ONE, BuildDefine::BUILD_RECRUIT_TOTAL, KING_RECRUIT_NUM}};
    constexpr int TOWER_ATTACK = 10;
    const auto bonusOn = [this](int type, int effect) {
        for (const pt_attr& entry : plot(city().landOf(type)).detail)
            if (entry.type == effect) return int{entry.value};
        return 0;
    };
    Bonuses::List bonuses{{KING_TOWER_ATTACK, 5000}};
    for (const auto& c : CASES) bonuses[c.attribute] = 70;
    player.state<Bonuses>().set(BonusSource::Science, bonuses);
    for (const auto& c : CASES) {
        // At least 70, since sources other than the science set here may add to the same
        // attribute.
        EXPECT_GE(bonusOn(c.type, c.shown), 70) << c.type;
        EXPECT_EQ(city().effectSum(c.type, c.own) + bonusOn(c.type, c.shown), king().get(c.attribute)) << c.type;
    }
    // The page tells of one tower, while effectSum covers all of them, hence the division. A rate
    // of 5000 adds half.
    const std::int64_t attack =
        city().effectSum(BUILD_TYPE::ArrowTower, TOWER_ATTACK) / city().count(BUILD_TYPE::ArrowTower);
    EXPECT_EQ(bonusOn(BUILD_TYPE::ArrowTower, TOWER_ATTACK), attack / 2);
}

TEST_F(CityServer, ANobleHasTheSecondBuilderForGood) {
    constexpr int HIRED_FOR_GOOD = 520025;
    city().grow(5);
    me.command("vip 5000");
    const pt_build_queue_info second = me.last<SC_BUILD_QUEUE>().queue_list.at(1);
    // An end_time of 0 in a NORMAL queue means hired without end.
    EXPECT_EQ(std::pair(int{second.state}, int{second.end_time}), std::pair(int{BUILD_QUEUE_STATE::NORMAL}, 0));
    EXPECT_EQ(refusal(CS_UNLOCK_QUEUE_COIN{}), HIRED_FOR_GOOD);
    me.command("item 142501 1");
    EXPECT_EQ(refusal(CS_USC_BY_TID{142501, 1}), HIRED_FOR_GOOD);
    // The refused item must not be used up.
    EXPECT_EQ(bag().count(142501), 1);
}

TEST_F(CityServer, AFarmMayBeBoostedWhileItIsBuilt) {
    ASSERT_EQ(operate(BUILD_OPERATION::Build, FREE, BUILD_TYPE::Farm), 1);
    EXPECT_EQ(me.ask(CS_PRODUCE_INCREASE_ITEM{FREE, FARM_BOOST}), 0);
    server.advance(HOUR);
    // By now the farm stands, and the boost adds half of its 400 an hour.
    EXPECT_EQ(city().boostOf(BUILD_TYPE::Farm), 200);
}

}  // namespace
}  // namespace corvanth
