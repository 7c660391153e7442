// Soldiers, the hospital, research and the wall on the local server.
#include <gmock/gmock.h>

#include "config/rows/ArmyRows.h"
#include "protocol/KingProtocol.h"
#include "protocol/MainCityProtocol.h"
#include "server/Content.h"
#include "server/features/army/Hospital.h"
#include "server/features/city/City.h"
#include "server/features/dress/CityDresses.h"
#include "server/features/king/Bonuses.h"
#include "server/features/lords/Lords.h"
#include "server/features/science/Sciences.h"
#include "server/features/wall/Wall.h"
#include "tests/server/PlayedWorld.h"

namespace corvanth {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using testing::Pair;

constexpr int SHIELD = 1001, SHIELD_2 = 1003, SHIELD_5 = 1009, CART = 1301, ROCKS = 1401, DRILL = 40001,
              MARCHING = 40002;

// A city at level 10 with a million more of wood, food and coin, so that prices do not get in the
// way of the rules under test.
struct ArmyServer : PlayedWorld {
    ArmyServer() {
        my<City>().grow(10);
        for (const MoneyType type : {MoneyType::Wood, MoneyType::Food, MoneyType::Coin})
            my<King>().gain(type, 1'000'000);
    }
    std::int64_t food() { return my<King>().amount(MoneyType::Food); }
    int land(int type) { return my<City>().landOf(type); }
    // Needs work under way on that land, as the job is dereferenced unasked.
    int secondsLeft(int type) { return my<City>().jobAt(land(type))->end - world.clock.seconds(); }
    int cancel(int type) { return me.ask(CS_BUILD_OPERATION{land(type), BUILD_OPERATION::Cancel}); }
};

TEST_F(ArmyServer, RecruitsCountFromWhenTheyAreCollectedAndThenEat) {
    const std::int64_t before = food();
    ASSERT_EQ(me.ask(CS_ARMY_RECRUIT{SHIELD, 100}), 0);
    // 60 food and 3 seconds for each of the 100.
    EXPECT_EQ(before - food(), 6000);
    EXPECT_EQ(secondsLeft(BUILD_TYPE::FootArmy), 300);
    server.advance(300);
    // Training is over, but they do not count before the player collects them.
    EXPECT_EQ(my<Army>().atHome(SHIELD), 0);

    ASSERT_EQ(me.ask(CS_GET_BUILD_AWARD{land(BUILD_TYPE::FootArmy)}), 0);
    EXPECT_EQ(me.last<SC_ARMY_PANEL>().army_list.at(0).in_num, 100);
    EXPECT_EQ(my<King>().get(KING_FIGHT_ARMY), 140);
    EXPECT_NE(me.ask(CS_GET_BUILD_AWARD{land(BUILD_TYPE::FootArmy)}), 0);
    server.advance(2 * Calendar::HOUR);
    // On top of the price come two hours of upkeep at 20 food an hour for the hundred.
    EXPECT_EQ(before - food(), 6000 + 2 * 20);
}

TEST_F(ArmyServer, RefusesWithoutLoss) {
    my<Army>().gain({{SHIELD, 10}});
    my<Hospital>().admit({{SHIELD, 5}});
    const std::int64_t before = food();
    // Each entry alone is covered by the 5 wounded, but together they ask for 10, so the sum must
    // be checked.
    const std::vector<pt_army_data> TWICE{{SHIELD, 5, 0}, {SHIELD, 5, 0}};
    // The requests run one after another on the same state: more than is there (11 of 10 soldiers,
    // 6 of 5 wounded), zero or negative numbers, unknown ids such as 77. The checks below show
    // that none of them took food, soldiers or wounded.
    const int refusals[] = {me.ask(CS_ARMY_RECRUIT{SHIELD, 0}),       me.ask(CS_ARMY_RECRUIT{SHIELD, -5}),
                            me.ask(CS_ARMY_RECRUIT{SHIELD, 100000}),  me.ask(CS_ARMY_RECRUIT{SHIELD_5, 1}),
                            me.ask(CS_COIN_RECRUIT{77, 1}),           me.ask(CS_ARMY_PROMOTE{SHIELD, 11}),
                            me.ask(CS_COIN_PROMOTE{SHIELD, -1}),      me.ask(CS_ARMY_PROMOTE_PANEL{SHIELD_5}),
                            me.ask(CS_ARMY_DISMISSAL{SHIELD, 11, 1}), me.ask(CS_ARMY_DISMISSAL{SHIELD, -1, 1}),
                            me.ask(CS_ARMY_DISMISSAL{SHIELD, 6, 2}),  me.ask(CS_CURE_WOUND{1, {{SHIELD, 6, 0}}}),
                            me.ask(CS_CURE_WOUND{1, TWICE}),          me.ask(CS_CURE_WOUND{3, {{SHIELD, 1, 0}}}),
                            me.ask(CS_RESEARCH_SCIENCE{MARCHING}),    me.ask(CS_COIN_SCIENCE{77}),
                            me.ask(CS_RECOVER_CITY_DEFENCE{}),        me.ask(CS_STOP_BY_COIN{})};
    EXPECT_THAT(refusals, testing::Each(testing::Ne(0)));
    EXPECT_EQ(food(), before);
    EXPECT_THAT(my<Army>().defenders(), ElementsAre(Pair(SHIELD, 10)));
    EXPECT_THAT(my<Hospital>().wounded(), ElementsAre(Pair(SHIELD, 5)));
}

TEST_F(ArmyServer, ACancelledPromotionOrTreatmentGivesEverybodyBack) {
    my<Army>().gain({{SHIELD, 50}});
    ASSERT_EQ(me.ask(CS_ARMY_PROMOTE{SHIELD, 30}), 0);
    // The 30 leave the defenders as soon as the promotion starts; the cancel brings them back to
    // 50, of which 10 are then promoted at once.
    EXPECT_THAT(my<Army>().defenders(), ElementsAre(Pair(SHIELD, 20)));
    ASSERT_EQ(cancel(BUILD_TYPE::FootArmy), 0);
    ASSERT_EQ(me.ask(CS_COIN_PROMOTE{SHIELD, 10}), 0);
    EXPECT_THAT(my<Army>().defenders(), ElementsAre(Pair(SHIELD, 40), Pair(SHIELD_2, 10)));
    EXPECT_THAT(my<Army>().away(), IsEmpty());

    const std::int64_t beds = my<Hospital>().freeBeds();
    my<Hospital>().admit({{SHIELD, 8}});
    ASSERT_EQ(me.ask(CS_CURE_WOUND{1, {{SHIELD, 6, 0}}}), 0);
    // Those under treatment keep their beds: 6 in treatment and 2 waiting take 8.
    EXPECT_EQ(my<Hospital>().freeBeds(), beds - 8);
    ASSERT_EQ(cancel(BUILD_TYPE::Hospital), 0);
    EXPECT_THAT(my<Hospital>().wounded(), ElementsAre(Pair(SHIELD, 8)));
    ASSERT_EQ(me.ask(CS_CURE_WOUND{2, {{SHIELD, 8, 0}}}), 0);
    EXPECT_EQ(my<Hospital>().freeBeds(), beds);
    EXPECT_EQ(my<Army>().atHome(SHIELD), 48);
}

TEST_F(ArmyServer, TrapsThatAreBeingBuiltTakeRoomToo) {
    my<Army>().gain({{ROCKS, static_cast<int>(trapRoom(player)) - 10}});
    // 10 places are free and 8 are now taken by traps in the making, so 3 more are too many and 2
    // fit exactly.
    ASSERT_EQ(me.ask(CS_ARMY_RECRUIT{ROCKS, 8}), 0);
    EXPECT_NE(me.ask(CS_COIN_RECRUIT{ROCKS, 3}), 0);
    EXPECT_EQ(me.ask(CS_COIN_RECRUIT{ROCKS, 2}), 0);
    EXPECT_THROW(my<Army>().sendOut({{ROCKS, 1}}), Refusal);
}

TEST_F(ArmyServer, TheHighestGetTheBedsAndFoodCartsNeedNone) {
    const auto beds = static_cast<int>(my<Hospital>().freeBeds());
    // admit returns those it did not take. The higher SHIELD_2 get all but 10 of the beds first,
    // so 10 of the 30 SHIELD still find one and 20 do not; the 200 carts that stay use none.
    EXPECT_THAT(my<Hospital>().admit({{SHIELD, 30}, {SHIELD_2, beds - 10}, {CART, 250}, {ROCKS, 4}}),
                ElementsAre(Pair(SHIELD, 20), Pair(CART, 50), Pair(ROCKS, 4)));
    EXPECT_EQ(my<Hospital>().freeBeds(), 0);
}

TEST_F(ArmyServer, AScienceTakesEffectWhenItIsDoneAndOnlyOneRunsAtATime) {
    const int full = trainingOrder(player, rowAsked<SoldierRow>(world, SHIELD)).cost.seconds;
    ASSERT_EQ(me.ask(CS_RESEARCH_SCIENCE{DRILL}), 0);
    EXPECT_NE(me.ask(CS_COIN_SCIENCE{DRILL}), 0);
    server.advance(secondsLeft(BUILD_TYPE::Academy));
    EXPECT_EQ(my<Sciences>().level(DRILL), 1);
    EXPECT_EQ(my<Bonuses>().get(KING_RECRUIT_SPEED), 300);
    EXPECT_GT(my<King>().get(KING_FIGHT_SCIENCE), 0);
    const pt_army_info told = me.last<SC_ARMY_PANEL>().army_list.at(0);
    // The panel came without a request for it and carries the time with the new bonus, reckoned
    // from the full time read before the research.
    EXPECT_EQ(told.time, Bonuses::hastened(full, 300));
    EXPECT_EQ(me.ask(CS_COIN_SCIENCE{MARCHING}), 0);
}

TEST_F(ArmyServer, FireEatsTheWallUntilItEndsAndRepairsHaveTheirPace) {
    Wall& wall = my<Wall>();
    const int most = wall.most();
    wall.setOnFire();
    server.advance(600);
    my<Bonuses>().set(BonusSource::HeroSkills, {{KING_BURN_SPEED_DOWN, 5000}});
    server.advance(Calendar::DAY);
    EXPECT_FALSE(wall.isBurning());
    // Fire takes a point a second: 600 in the first 600 seconds. The bonus slows it from then on,
    // without touching the time before, and the fire takes 600 more before it ends within the day.
    EXPECT_EQ(wall.durability(), most - 600 - 600);

    wall.damage(most / 2);
    EXPECT_EQ(me.ask(CS_RECOVER_CITY_DEFENCE{}), 0);
    // One repair gives back a tenth of the full wall; the next is refused because no time has
    // passed since.
    EXPECT_EQ(wall.durability(), most - 1200 - most / 2 + most / 10);
    EXPECT_NE(me.ask(CS_RECOVER_CITY_DEFENCE{}), 0);
}

TEST_F(ArmyServer, AWallThatBurnsDownFallsOnceAndStandsAgain) {
    std::vector<double> falls;
    world.listen([&](const Deed::WallFell&) { falls.push_back(world.clock.now() - START); });
    my<Wall>().damage(my<Wall>().most() - 100);
    my<Wall>().setOnFire();
    server.advance(Calendar::DAY);
    // 100 points last 100 seconds. The fall is told once in the whole day, and the wall is full
    // again afterwards.
    EXPECT_THAT(falls, ElementsAre(100));
    EXPECT_EQ(my<Wall>().durability(), my<Wall>().most());
}

TEST_F(ArmyServer, ASkinGivesMoreWhileItIsWornAndNothingAfterItsTime) {
    my<CityDresses>().gain(1, 100);
    EXPECT_EQ(my<Bonuses>().get(KING_ATTACK_ADD), 100);
    me.ask(CS_SET_CITY_DRESS{1});
    // 100 for owning the skin and 500 more for wearing it; both end with its time.
    EXPECT_EQ(my<Bonuses>().get(KING_ATTACK_ADD), 600);
    server.advance(100);
    EXPECT_EQ(my<Bonuses>().get(KING_ATTACK_ADD), 0);
    EXPECT_NO_THROW(my<CityDresses>().gain(1, 100LL * 365 * Calendar::DAY)) << "longer than a message can say";
}

TEST_F(ArmyServer, ATrialSkinThatRunsOutMakesRoomForOneThatIsHisForGood) {
    my<CityDresses>().gain(2, 0);
    my<CityDresses>().gain(3, 100);
    my<CityDresses>().gain(4, 1000);
    me.ask(CS_SET_CITY_DRESS{3});
    server.advance(100);
    // When the worn skin 3 runs out, 2 takes its place, being held without end (a time of 0), and
    // not 4, which has 900 seconds left.
    EXPECT_EQ(my<King>().get(KING_MAINCITY_BODY), 2);
    EXPECT_EQ(my<Bonuses>().get(KING_OUTPUT_WOOD), 160 + 800);
}

TEST_F(ArmyServer, LordsHaveGarrisons) {
    world.state<Lords>().settle();
    for (Player* lord : world.state<Lords>().all())
        EXPECT_GT(countOf(lord->state<Army>().defenders()) + countOf(lord->state<Army>().away()), 0) << lord->name;
}

}  // namespace
}  // namespace corvanth
