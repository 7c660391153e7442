// Timed work that other features give to the city, and what bonuses do to it.
#include <gmock/gmock.h>

#include "config/rows/BuildingRows.h"
#include "config/rules/WorkEnd.h"
#include "protocol/KingProtocol.h"
#include "protocol/MainCityProtocol.h"
#include "server/Content.h"
#include "server/Saving.h"
#include "server/features/city/City.h"
#include "server/features/city/CityRules.h"
#include "server/features/king/Bonuses.h"
#include "tests/server/PlayedWorld.h"

namespace corvanth {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

constexpr int FARM = 26, OTHER_FARM = 30;
constexpr int UPGRADE_SPEEDUP = 120301, TRAINING_SPEEDUP = 120201, GENERAL_SPEEDUP = 120501;
constexpr int HOUR = Calendar::HOUR;

// Kept outside the fixture because errand<noteDone>() names its function as a template argument,
// so the callbacks are plain functions with no fixture to write to.
std::vector<std::string> outcomes;
void noteDone(int land) { outcomes.push_back("done " + std::to_string(land)); }
void noteCancelled(int) { outcomes.push_back("cancelled"); }

struct WorkServer : PlayedWorld {
    City& city = my<City>();

    // The list outlives a fixture; without this a test would also see what an earlier one in the
    // same process had noted.
    WorkServer() { outcomes.clear(); }

    // With isCollected set, the finished work waits for CS_GET_BUILD_AWARD before done runs. Tests
    // in which it should end by itself clear the flag on their own copy.
    Work training() {
        return {.kind = SPEEDUP_TYPE::Train,
                .seconds = HOUR,
                .price = {{{MoneyType::Food, 1000}}},
                .isCollected = true,
                .detail = {{BUILD_TRAIN_ARMYNUM, 50}},
                .done = errand<noteDone>(),
                .cancelled = errand<noteCancelled>()};
    }
    int barracks() {
        constexpr int LAND = 16;
        city.speedUpByCoin(LAND, BUILD_TYPE::FootArmy);
        return LAND;
    }
    pt_build_info told() { return me.last<SC_BUILD_DATA>().build_list.at(0); }
    // -1 tells an attribute that was not sent from one sent as 0, which is what the land reports
    // after collection.
    int toldDetail(int attribute) {
        for (const pt_attr& entry : told().detail)
            if (entry.type == attribute) return entry.value;
        return -1;
    }
    std::int64_t food() { return my<King>().amount(MoneyType::Food); }
};

TEST_F(WorkServer, IsSpedUpAndWaitsToBeCollected) {
    const int land = barracks();
    city.startWork(land, training());
    EXPECT_EQ(told().state, BUILD_STATE::Produce);
    EXPECT_EQ(toldDetail(BUILD_TRAIN_ARMYNUM), 50);
    EXPECT_THROW(city.startWork(land, training()), Refusal);
    EXPECT_NE(me.ask(CS_BUILD_OPERATION{land, BUILD_OPERATION::LevelUp}), 0);
    EXPECT_NE(me.ask(CS_GET_BUILD_AWARD{land}), 0);
    EXPECT_NE(me.ask(CS_QUEUE_SPEED_FREE{land}), 0);
    EXPECT_NE(me.ask(CS_QUEUE_SPEED_ITEM{land, UPGRADE_SPEEDUP, 1}), 0);
    EXPECT_EQ(me.ask(CS_BUILD_OPERATION{FARM, BUILD_OPERATION::Build, BUILD_TYPE::Farm}), 0);  // it takes no builder

    // The three items together take 180 seconds off. left_time is the moment of the end, not a
    // duration, hence START + HOUR - 180, and the coins below pay for the HOUR - 180 seconds that
    // remain.
    me.ask(CS_QUEUE_SPEED_ITEM{land, TRAINING_SPEEDUP, 2});
    me.ask(CS_QUEUE_SPEED_ITEM{land, GENERAL_SPEEDUP, 1});
    EXPECT_EQ(told().left_time, START + HOUR - 180);
    const auto coins = my<King>().amount(MoneyType::Coin);
    me.ask(CS_QUEUE_SPEED_COIN{land});
    EXPECT_EQ(coins - my<King>().amount(MoneyType::Coin),
              arranged<BuildingTables>(world).getCoinCost({.seconds = HOUR - 180}));
    EXPECT_EQ(told().is_get, 1);
    EXPECT_NE(me.ask(CS_BUILD_OPERATION{land, BUILD_OPERATION::Cancel}), 0);
    // Well past the first end nothing has been noted: finishing by coins makes the work ready, and
    // done waits for the collection.
    server.advance(2 * HOUR);
    EXPECT_THAT(outcomes, IsEmpty());

    EXPECT_EQ(me.ask(CS_GET_BUILD_AWARD{land}), 0);
    EXPECT_EQ(told().state, BUILD_STATE::Normal);
    EXPECT_EQ(toldDetail(BUILD_TRAIN_ARMYNUM), 0);
    EXPECT_NE(me.ask(CS_GET_BUILD_AWARD{land}), 0);
    EXPECT_THAT(outcomes, ElementsAre("done 16"));
}

TEST_F(WorkServer, CancellingReturnsHalfAndBuyingLeavesTheRunningWork) {
    const int land = barracks();
    const auto before = food();
    city.startWork(land, training());
    const auto coins = my<King>().amount(MoneyType::Coin);
    city.buyWork(land, training());
    EXPECT_EQ(coins - my<King>().amount(MoneyType::Coin), city.coinsFor(training()));
    EXPECT_EQ(me.ask(CS_BUILD_OPERATION{land, BUILD_OPERATION::Cancel}), 0);
    server.advance(2 * HOUR);
    // The food was noted after the barracks were built, so their cost is left out. Starting takes
    // 1000, buying takes another 1000 and cancelling gives back 500: 2000 - 500 = 1500.
    EXPECT_EQ(before - food(), 1500);
    // The bought work is done at once beside the running one. The two hours after the cancelling
    // add no second "done".
    EXPECT_THAT(outcomes, ElementsAre("done 16", "cancelled"));
}

TEST_F(WorkServer, CoinsToFinishItThatComeJustTooLateBuyNoLevel) {
    const int land = barracks();
    Work work = training();
    work.isCollected = false;
    city.startWork(land, work);
    server.advance(HOUR);
    const auto coins = my<King>().amount(MoneyType::Coin);
    EXPECT_EQ(me.ask(CS_QUEUE_SPEED_COIN{land}), CITY_TEXT::NO_WORK);
    EXPECT_EQ(my<King>().amount(MoneyType::Coin), coins);
    // Just after the work has ended the request is taken as a late one and costs nothing; once
    // TRAVEL_SECONDS have passed it counts as a new wish.
    server.advance(TRAVEL_SECONDS);
    EXPECT_NE(me.ask(CS_QUEUE_SPEED_COIN{land}), CITY_TEXT::NO_WORK) << "now he means the next level";
}

TEST_F(WorkServer, MovesWithItsBuildingAndCanBeHelped) {
    city.speedUpByCoin(FARM, BUILD_TYPE::Farm);
    Work work = training();
    work.isCollected = false;
    work.help = HELP_TYPE::Treat;
    city.startWork(FARM, work);
    EXPECT_EQ(told().is_help, 1);
    city.markHelpAsked(FARM);
    EXPECT_EQ(told().is_help, 0);
    const int job = city.jobAt(FARM)->id;
    city.move(FARM, OTHER_FARM);
    // The job keeps its id through the move, so its land is looked up afresh. With 600 seconds off
    // it ends at HOUR - 600, and the test stops one second before that.
    city.shorten(city.landOfJob(job), 600);
    server.advance(HOUR - 601);
    EXPECT_THAT(outcomes, IsEmpty());
    server.advance(1);
    EXPECT_THAT(outcomes, ElementsAre("done 30"));
    EXPECT_EQ(city.landOfJob(job), 0);
}

TEST_F(WorkServer, BonusesAddUpReachTheClientAndCountFromWhenTheyCome) {
    city.speedUpByCoin(FARM, BUILD_TYPE::Farm);
    server.advance(HOUR);
    my<Bonuses>().set(BonusSource::Science, {{KING_OUTPUT_FOOD, 9000}, {KING_BUILD_SPEED, 700}});
    my<Bonuses>().set(BonusSource::Vip, {{KING_OUTPUT_FOOD, 2500}});
    my<Bonuses>().set(BonusSource::Science, {{KING_OUTPUT_FOOD, 2500}});
    // Later updates overwrite earlier ones, so this holds what the client believes in the end.
    std::map<int, int> known;
    for (const auto& update : me.heard<SC_KING_UPDATEATTR_INT>())
        for (const auto& [attribute, value] : update.attr_list) known[attribute] = value;
    // Setting a source replaces all it gave before: 2500 from Science, no longer 9000, and 2500
    // from Vip. The build speed that Science dropped must be told as 0, or the client would keep
    // 700.
    EXPECT_EQ(known.at(KING_OUTPUT_FOOD), 5000);
    EXPECT_EQ(known.at(KING_BUILD_SPEED), 0);

    server.advance(HOUR);
    const auto before = food();
    me.ask(CS_GET_BUILD_AWARD{FARM});
    // The first hour yields 400 without a bonus, the second 400 and a half more, as 5000 stands
    // for 50%. Vip's 2500 is a quarter of 400, the 100 below.
    EXPECT_EQ(food() - before, 400 + 600);
    me.ask(CS_PRODUCE_ADD_INFO{BUILD_TYPE::Farm});
    EXPECT_EQ(me.last<SC_PRODUCE_ADD_INFO>().vip_add, 100);
    EXPECT_EQ(me.last<SC_PRODUCE_ADD_INFO>().other_add, 0);
}

TEST_F(WorkServer, BuildersAreAsFastAsTheBonusSays) {
    city.grow(3);
    const int hall = city.landOf(BUILD_TYPE::King),
              plain = arranged<BuildingTables>(world).getLevel(BUILD_TYPE::King, 3)->level_up_time;
    my<Bonuses>().set(BonusSource::Talents, {{KING_BUILD_SPEED, 10'000}});
    // 10'000 doubles the speed and so halves the time, rounded up: 7 seconds would become 4.
    EXPECT_EQ(told().need_time, (plain + 1) / 2);
    ASSERT_EQ(me.ask(CS_BUILD_OPERATION{hall, BUILD_OPERATION::LevelUp}), 0);
    EXPECT_EQ(told().left_time, START + (plain + 1) / 2);
}

}  // namespace
}  // namespace corvanth
