// Soldiers, wounded and sciences as the client keeps them, without a server.
#include <gmock/gmock.h>

#include "package/common/global/GlobalController.h"
#include "package/common/global/model/KingData.h"
#include "package/goods/bag/BagController.h"
#include "package/land/army/ArmyController.h"
#include "package/land/building/BuildController.h"
#include "package/land/science/ScienceController.h"
#include "protocol/MainCityProtocol.h"
#include "tests/core/TestGame.h"

namespace corvanth {
namespace {

using testing::ElementsAre;
using testing::Pair;

// Within the foot soldiers shields and spears alternate, so the next level of a kind is two ids
// further: 1001, 1003 and so on to 1009.
constexpr int SHIELD = 1001, SPEAR = 1002, SHIELD_2 = 1003, SPEAR_2 = 1004, SHIELD_5 = 1009, RIDER = 1101, CART = 1301,
              ROCKS = 1401;

struct ArmyModelTest : TestGame {
    ArmyModelTest() : TestGame(builtFeatures()) {
        game->initController<GlobalController>();
        game->initController<BagController>();
        game->initController<BuildController>();
        game->initController<ArmyController>();
        game->initController<ScienceController>();
    }
    ArmyController& army() { return ctrl<ArmyController>(); }
    BuildModel& city() { return model<BuildModel>(); }
    ScienceModel& sciences() { return model<ScienceModel>(); }

    // Attributes that are not named keep their values; several tests set the stores in one call
    // and rely on them, or on a bonus, after the next.
    void setKing(std::vector<pt_attr> attributes) { kingData().updateDataByKey(attributes); }
    // The same plot is overwritten each time, so a test can step one building through its levels.
    void build(int type, int level) {
        city().parseCityBuildData(BuildModel::UPDATE, {{.id = PLOT, .type = type, .lvl = level}});
    }
    // Feeds the controller the message a server would send, so the counts take the same way in as
    // in the game.
    void tellTroops(const std::vector<SoldierCount>& troops) {
        SC_ARMY_PANEL panel{.type = 1};
        for (const SoldierCount& kind : troops) panel.army_list.push_back({.id = kind.id, .in_num = kind.num});
        army().parseSCArmyPanel(panel);
    }
    std::vector<std::pair<int, int>> chosenWounded() {
        std::vector<std::pair<int, int>> chosen;
        for (const HurtArmyVo& kind : city().getHurtList()) chosen.emplace_back(kind.getArmyId(), kind.getChooseNum());
        return chosen;
    }
    static constexpr int PLOT = 16;
};

TEST_F(ArmyModelTest, ABuildingOffersItsNewestSoldierAndPromotesWithinAType) {
    // Pairs of building level and soldier id. Level 2 unlocks nothing new and keeps the shield; at
    // levels 0 and 30 nothing is recommended.
    const std::pair<int, std::optional<int>> CASES[] = {{0, {}},       {1, SHIELD}, {2, SHIELD}, {3, SPEAR},
                                                        {8, SHIELD_2}, {29, 1010},  {30, {}}};
    for (const auto& [level, soldier] : CASES) {
        build(BUILD_TYPE::FootArmy, level);
        EXPECT_EQ(army().getRecommonArmyId(PLOT), soldier) << level;
    }
    // Promotion skips the spear whose id lies between and stays with the shields, until the fifth
    // level has nothing above it.
    EXPECT_EQ(army().getNextArmyId(SHIELD), SHIELD_2);
    EXPECT_EQ(army().getNextArmyId(SHIELD_5), std::nullopt);
    EXPECT_EQ(army().getArmyIndex(SPEAR_2), 4);
}

TEST_F(ArmyModelTest, CountsSortsAndGroupsThoseInTheCity) {
    tellTroops({{SHIELD, 5}, {SPEAR, 0}, {SHIELD_2, 7}, {RIDER, 9}});
    // The second message does not name the first four kinds, and yet they stay: 5 + 0 + 7 + 9 + 2
    // = 23. The 40 rocks are traps and are counted apart.
    tellTroops({{CART, 2}, {ROCKS, 40}});  // even a full list removes nobody
    EXPECT_EQ(army().getArmyAllNumInCity(), 23);
    EXPECT_EQ(army().getTrapAllNum(), 40);
    EXPECT_EQ(army().getModel().getMaxInNumArmyId(), ROCKS);
    // Keyed by soldier type: both levels of shield add up to 5 + 7 = 12 under 16, and traps have
    // an entry here too.
    EXPECT_THAT(army().getModel().getArmyTypeNumDic(),
                ElementsAre(Pair(16, 12), Pair(17, 9), Pair(19, 2), Pair(20, 40)));

    // No order holds the spears, of which there are 0, or the rocks, which are no soldiers.
    const std::pair<int, std::vector<int>> ORDERS[] = {{SELECT_SOLDIER_TYPE::LEVEL, {SHIELD_2, SHIELD, RIDER, CART}},
                                                       {SELECT_SOLDIER_TYPE::WEIGHT, {CART, SHIELD_2, SHIELD, RIDER}},
                                                       {SELECT_SOLDIER_TYPE::SPEED, {RIDER, SHIELD, SHIELD_2, CART}},
                                                       {SELECT_SOLDIER_TYPE::MATCH, {CART, RIDER, SHIELD_2, SHIELD}}};
    for (const auto& [rule, expected] : ORDERS) {
        std::vector<int> ids;
        for (const ArmySoldierBaseVo& soldier : army().getArmyListInCity(rule)) ids.push_back(soldier.getID());
        EXPECT_EQ(ids, expected) << rule;
    }
    EXPECT_THAT(army().getArmyListShowInWarFlag(ArmyController::SOLDIERS_IN_CITY),
                ElementsAre(SoldierGroup{16, {{SHIELD_2, 7}, {SHIELD, 5}}}, SoldierGroup{17, {{RIDER, 9}}},
                            SoldierGroup{19, {{CART, 2}}}));
}

TEST_F(ArmyModelTest, AShareOfAnOrderRoundsUpOnceAndTakesASecondAtLeast) {
    // 2100 wood, 1000 food and 100 seconds are the price of 300 soldiers; a share is worked out
    // from these totals, not from a rounded price for one.
    const FullOrder order = toFullOrder({{2, 1000}, {1, 2100}}, 100, 300);
    // 1000 x 7 / 300 = 23.3, rounded up to 24. Rounding each soldier to 4 first would give 28.
    EXPECT_EQ(order.share(7).roundedUp()[MoneyType::Food], 24);
    EXPECT_EQ(order.share(1).seconds, 1);
    // Wood divides evenly, 2100 / 300 = 7. A tiny floating point excess in a share would push the
    // rounding up to one more, so every count is tried.
    for (int count = 1; count <= 300; ++count) EXPECT_EQ(order.share(count).roundedUp()[MoneyType::Wood], 7 * count);
}

TEST_F(ArmyModelTest, TheHighestWoundedAreTreatedFirstAsFarAsTheStoresGo) {
    // One of level 2 takes 26.1 food, one of level 1 takes 18.
    setKing({{KING_SAFE_WOOD, 100000}, {KING_SAFE_FOOD, 300}});
    city().parseHospitalHurtList({{SHIELD, 30, 0}, {SPEAR_2, 5, 0}, {SHIELD_2, 5, 0}});
    // The ten of level 2 take 261 of the 300 food. The 39 left pay for two of level 1 at 18 each,
    // though 30 wait, so not all are chosen.
    EXPECT_THAT(chosenWounded(), ElementsAre(Pair(SHIELD_2, 5), Pair(SPEAR_2, 5), Pair(SHIELD, 2)));
    EXPECT_FALSE(city().getHospitalNeedRes().isAllChosen);

    setKing({{KING_CURE_COST, 2000}, {KING_CURE_SPEED, 10000}});
    city().parseHospitalHurtList({{SHIELD, 10, 0}});
    const BuildModel::Treatment treatment = city().getHospitalNeedRes();
    // The bonus counts in ten-thousandths: 2000 takes a fifth off 10 x 18 = 180, which leaves 144.
    EXPECT_EQ(treatment.cost[MoneyType::Food], 144);
    EXPECT_EQ(treatment.cost.seconds, 5);
    EXPECT_TRUE(treatment.isAllChosen);

    city().parseHospitalHurtList({{ROCKS, 3, 0}});  // costs no food
    // The new list has replaced the wounded from before.
    EXPECT_THAT(chosenWounded(), ElementsAre(Pair(ROCKS, 3)));
}

TEST_F(ArmyModelTest, RecommendsWhatTheAcademyAllowsFromTwoTrees) {
    EXPECT_THAT(sciences().getRecommend(), testing::IsEmpty());
    build(BUILD_TYPE::Academy, 1);
    std::set<int> seen;
    // The draw is random. If the four trees are equally likely, the chance that 200 draws miss one
    // of them is about 4 in 10^25, so the check on `seen` does not fail by bad luck.
    for (int draw = 0; draw < 200; ++draw) {
        const auto rows = sciences().getRecommend();
        ASSERT_EQ(rows.size(), 2u);
        EXPECT_NE(rows[0]->type, rows[1]->type);
        seen.insert(rows[0]->id);
    }
    // A std::set is sorted, so the order in which the ids were drawn does not matter.
    EXPECT_THAT(seen, ElementsAre(10001, 20001, 30001, 40001));

    sciences().parseScienceServerData({{10001, 1}, {20001, 1}, {30001, 10}, {40001, 1}});
    // Compares addresses: the recommendation must point to the model's own entry and not to a
    // copy.
    EXPECT_THAT(sciences().getRecommend(), ElementsAre(&sciences().getScienceConfigById(10002)));
    // What is done counts levels, not sciences: one science at level 10 makes 10.
    EXPECT_EQ(sciences().getScienceNumByType(RESEARCH_TYPE::CityDefense).done, 10);
    EXPECT_EQ(sciences().requireScience(40001).getEffValue({}, true), "3%");
    EXPECT_EQ(sciences().requireScience(30001).getEffValue({}, true), "+5000");
}

TEST_F(ArmyModelTest, ResearchIsFreeWithTheResourcesAndWithinTheFreeTime) {
    const ScienceVo& science = sciences().requireScience(40001);
    // The free time covers the whole research, but one wood and one food do not pay for it, so it
    // still costs something.
    setKing({{KING_SAFE_WOOD, 1}, {KING_SAFE_FOOD, 1}, {KING_TEC_FREE_TIME, science.getResearchTime()}});
    EXPECT_GT(science.getCost(), 0);
    setKing({{KING_SAFE_WOOD, 100000}, {KING_SAFE_FOOD, 100000}});
    EXPECT_EQ(science.getCost(), 0);
    // One second beyond the free time is enough to bring the cost back.
    EXPECT_GT(sciences().getScienceCost(40001, 0, science.getResearchTime() + 1), 0);
}

// Walks the whole science configuration, so a wrong entry in the data fails here with the id of
// its science.
TEST_F(ArmyModelTest, EveryScienceCanBeResearchedToItsTopInItsOwnTree) {
    build(BUILD_TYPE::Academy, 30);
    for (const ScienceDefine::TreeData& tree : ScienceDefine::RESEARCH_TYPE_DATA) {
        std::set<std::array<int, 2>> places;
        for (const int id : sciences().getScienceConfigListByType(tree.type)) {
            const ScienceVo& science = sciences().requireScience(id);
            // `second` is false when the place is taken, which means that two sciences of one tree
            // would lie on top of each other.
            EXPECT_TRUE(places.insert(science.getPosition()).second) << id;
            // `level` is the one already reached, so the last step asked about starts at
            // getMaxLv() - 1.
            for (int level = 0; level < science.getMaxLv(); ++level) {
                EXPECT_LE(science.getBuildingCondition(level), 30) << id;
                EXPECT_GE(science.getBuildingCondition(level), sciences().getLockLevel(tree.type)) << id;
                for (const ScienceCondition& needed : science.getScienceCondition(level)) {
                    const ScienceVo& before = sciences().requireScience(needed.science_id);
                    EXPECT_EQ(before.getType(), tree.type) << id;
                    // What is needed first has a strictly smaller second coordinate, so no chain
                    // of conditions can lead back to its start.
                    EXPECT_LT(before.getPosition()[1], science.getPosition()[1]) << id;
                    // A condition above the other science's top level could not be met by anybody.
                    EXPECT_LE(needed.science_lv, before.getMaxLv()) << id;
                }
            }
        }
    }
}

}  // namespace
}  // namespace corvanth
