/*
 * Turns a hand-written list of sciences into one row for each level of each science, level 0
 * included. sciences() walks the list in order; levelRow fills in what holds at a level, and
 * setStep adds what the step to the next one asks for. Time and cost are shares of the main
 * hall's, read at the academy level that the step needs. A science is known by its place in TREES,
 * from which ids, names and prerequisites are counted.
 */
#include "tools/Sciences.h"

#include "config/defines/AttributeDefine.h"
#include "tools/Curves.h"

namespace corvanth {
namespace {

enum Reads { PERCENT = 1, MORE = 4 };
constexpr int TREE_IDS = 10000;

// Its id is the tree's number and its own, counted from 1 down the list: 40001 is the first of tree 4.
struct Science {
    std::array<int, 2> position;
    int opens;  // the academy's level
    KingAttribute attribute;
    int step;                     // what each level adds
    std::vector<int> after = {};  // sciences of the same tree, by their number
    Reads reads = PERCENT;
    // academyLevel divides by this, so it must be at least 1.
    int levels = 10;
};

// A science put in the middle of a tree would shift the ids and names after it, and the numbers in
// after would point at the wrong sciences; at the end it disturbs only the keys.
const std::vector<std::vector<Science>> TREES = {
    {
        {{2, 1}, 1, KING_OUTPUT_FOOD, 500},
        {{4, 1}, 1, KING_OUTPUT_WOOD, 500},
        {{2, 2}, 2, KING_GATHER_FOOD, 400, {1}},
        {{4, 2}, 2, KING_GATHER_WOOD, 400, {2}},
        {{3, 3}, 4, KING_ARMY_LOAD, 500, {3, 4}},
        {{2, 4}, 10, KING_OUTPUT_STONE, 500, {5}},
        {{4, 4}, 7, KING_WAREHOUSE_RATE, 500, {5}},
        {{2, 5}, 11, KING_GATHER_STONE, 400, {6}},
        {{4, 5}, 15, KING_OUTPUT_IRON, 500, {7}},
        {{3, 6}, 16, KING_GATHER_IRON, 400, {8, 9}},
    },
    {
        {{3, 1}, 1, KING_BUILD_SPEED, 200},
        {{2, 2}, 2, KING_SCIENCE_SPEED, 200, {1}},
        {{4, 2}, 3, KING_CURE_SPEED, 500, {1}},
        {{1, 3}, 6, KING_SCIENCE_CONSUME, 100, {2}},
        {{3, 3}, 5, KING_FOOD_COST_PERCENT, 200, {2, 3}},
        {{5, 3}, 4, KING_CAPACITY_WOUNDED, 500, {3}, MORE},
        {{2, 4}, 9, KING_MANUAL_RECOVER, 200, {4, 5}},
        {{4, 4}, 11, KING_CURE_COST, 200, {5, 6}},
        {{3, 5}, 18, KING_BUILD_SPEED, 400, {7, 8}, PERCENT, 5},
    },
    {
        {{3, 1}, 1, KING_CITY_DEFENSE, 500, {}, MORE},
        {{2, 2}, 6, KING_TRAP_RECRUIT_SPEED, 500, {1}},
        {{4, 2}, 3, KING_TOWER_ATTACK, 500, {1}},
        {{2, 3}, 8, KING_TRAP_MAX, 200, {2}, MORE},
        {{4, 3}, 7, KING_TOWER_SPEED, 300, {3}},
        {{3, 4}, 10, KING_TRAP_ATTACK, 400, {4, 5}},
        {{2, 5}, 13, KING_DEFEND_ATTACK, 200, {6}},
        {{4, 5}, 14, KING_DEFEND_DEFENCE, 200, {6}},
        {{3, 6}, 19, KING_HELP_ARMY_NUM, 2000, {7, 8}, MORE, 5},
    },
    {
        {{3, 1}, 1, KING_RECRUIT_SPEED, 300},
        {{2, 2}, 3, KING_MARCH_SPEED, 300, {1}},
        {{4, 2}, 4, KING_RECRUIT_NUM, 10, {1}, MORE},
        {{1, 3}, 5, KING_MONSTER_MARCH_SPEED, 500, {2}},
        {{3, 3}, 6, KING_FIGHT_ARMY_NUM, 500, {2, 3}, MORE},
        {{5, 3}, 9, KING_RECRUIT_COST, 100, {3}},
        {{3, 4}, 7, KING_MARCH_QUEUE, 1, {5}, MORE, 2},
        {{2, 5}, 12, KING_HELP_MARCH_SPEED, 500, {7}},
        {{4, 5}, 13, KING_MASS_MARCH_SPEED, 500, {7}},
    },
    {
        {{3, 1}, 5, KING_ATTACK_ADD, 100},
        {{2, 2}, 9, KING_DEFEND_ADD, 100, {1}},
        {{4, 2}, 12, KING_HP_ADD, 100, {1}},
        {{2, 3}, 17, KING_DAM_ADD, 100, {2}, PERCENT, 5},
        {{4, 3}, 20, KING_DAM_REDUCE, 100, {3}, PERCENT, 5},
        {{3, 4}, 23, KING_CRI_RATE, 100, {4, 5}, PERCENT, 5},
    },
    {
        {{2, 1}, 8, KING_SHIELD_DEFENCE, 200},
        {{4, 1}, 8, KING_GUN_ATTACK, 200},
        {{2, 2}, 11, KING_BOW_ATTACK, 200, {1}},
        {{4, 2}, 12, KING_CROSSBOW_ATTACK, 200, {2}},
        {{2, 3}, 14, KING_SOWER_ATTACK, 200, {3}},
        {{4, 3}, 15, KING_BOW_SOWER_ATTACK, 200, {4}},
        {{2, 4}, 17, KING_SIEGE_CAR_HP, 200, {5}},
        {{4, 4}, 18, KING_STONE_CAR_ATTACK, 200, {6}},
        {{3, 5}, 21, KING_SIEGE_ATTACK, 200, {7, 8}, PERCENT, 5},
    },
};

int attributeName(int attribute) { return 45000 + attribute; }

// The steps are spread over the academy's levels that are left.
int academyLevel(const Science& science, int level) {
    // Level 0 needs opens itself. KING_MARCH_QUEUE, with two levels from 7, needs 7 and then half
    // the way from 7 to TOP_LEVEL, rounded down.
    return science.opens + level * (TOP_LEVEL - science.opens) / science.levels;
}

// Expects a level below the science's last, in a row whose type and lv are already set.
void setStep(ScienceRow& row, const Science& science) {
    constexpr double TIME_SHARE = 0.6, COST_SHARE = 0.3;  // of the main hall's next level
    row.building_condition = academyLevel(science, row.lv);
    for (const int number : science.after) {
        // The next level wants the earlier sciences at that same level, or at their last if they
        // are shorter: 40008 going from 5 to 6 needs 40007 at 2, not 6.
        const int most = TREES[row.type - 1][number - 1].levels;
        row.science_condition.push_back({row.type * TREE_IDS + number, std::min(row.lv + 1, most)});
    }
    row.research_time = roundTime(hallTime(row.building_condition + 2) * TIME_SHARE);
    const double cost = hallCost(row.building_condition + 1) * COST_SHARE;
    row.research_need = {{round2(cost), round2(cost * 1.2),
                          row.building_condition >= STONE_LEVEL ? round2(cost * STONE_SHARE) : 0,
                          row.building_condition >= IRON_LEVEL ? round2(cost * IRON_SHARE) : 0}};
}

ScienceRow levelRow(int tree, int number, int level) {
    constexpr int NAMES = 505100, NAMES_A_TREE = 20;
    const Science& science = TREES[tree - 1][number - 1];
    ScienceRow row;
    row.id = tree * TREE_IDS + number;
    row.lv = level;
    row.max_lv = science.levels;
    row.type = tree;
    // There is room for 20 names a tree: 40001 is named 505161, and a 21st science would take the
    // first name of the next tree.
    row.name = NAMES + (tree - 1) * NAMES_A_TREE + number;
    row.icon = science.attribute;
    row.position = science.position;
    // The value is the whole gain up to this level, not the last step: 10001 at level 3 gives
    // 1500.
    row.attr_list = {{science.reads, attributeName(science.attribute), science.step * level, science.attribute}};
    // The last level keeps this blank cost, as no step follows it.
    row.research_need = {{}};
    if (level < science.levels) setStep(row, science);
    // Weighed by the academy level that was needed to get here, hence level - 1; level 0 had no
    // such step.
    if (level > 0) row.fight = round2(20 * level * std::pow(academyLevel(science, level - 1), 1.2));
    return row;
}

}  // namespace

std::vector<ScienceRow> sciences() {
    std::vector<ScienceRow> rows;
    for (int tree = 1; tree <= std::ssize(TREES); ++tree)
        for (int number = 1; number <= std::ssize(TREES[tree - 1]); ++number)
            for (int level = 0; level <= TREES[tree - 1][number - 1].levels; ++level) {
                rows.push_back(levelRow(tree, number, level));
                // Keys count the rows from 1 through all the trees, so a change in the number of
                // levels moves the key of every later row.
                rows.back().key = static_cast<int>(rows.size());
            }
    return rows;
}

}  // namespace corvanth
