/*
 * Computes the rows of the soldiers and traps, and the places of the figures on the drill ground.
 * soldiers() takes LINES two at a time and alternates between the pair over ten places; soldier()
 * scales a line's base values by tier, and trap() does the same from numbers of its own. Both
 * leave the ids of names, icons and skills to setKind and setSkills. armySquares() stands apart
 * and lays out its blocks through figure(), which turns ground units into the city's flat
 * coordinates.
 */
#include "tools/Soldiers.h"

#include "config/defines/ArmyDefine.h"
#include "tools/Curves.h"

namespace corvanth {
namespace {

using namespace SOLDIERTYPE;

// One line of soldiers: every kind has five tiers and turns with the building's other kind.
struct Line {
    int type, restrains;
    double attack, defence, hp;
    int range, speed, load;
};
// Each two neighbours must train in the same building, because their ten places are numbered
// together in its keys.
const std::vector<Line> LINES = {
    {INFANTRY, ARCHER, 8, 14, 14, 1, 8, 10},      {GUNMAN, CAVALRY, 12, 9, 11, 1, 9, 11},
    {CAVALRY, ARCHER, 14, 8, 9, 1, 14, 8},        {HORSESHOOT, INFANTRY, 15, 7, 8, 4, 13, 8},
    {ARCHER, GUNMAN, 12, 8, 9, 6, 9, 9},          {CROSSBOWMAN, HORSESHOOT, 14, 7, 8, 6, 8, 9},
    {BATTERCAR, ARROWTOWER, 6, 12, 13, 1, 6, 40}, {CATAPULT, ROCKFALL, 13, 6, 7, 8, 5, 20},
};
constexpr int TIERS = 5, VETERAN_TIER = 4;
// Read by place in the building, not by tier: infantry of tier 2 has place 2 and opens at level 6.
constexpr int UNLOCK_LEVELS[TIERS * 2] = {1, 3, 6, 9, 12, 15, 18, 21, 25, 29};
constexpr int TRAP_UNLOCK_LEVELS[] = {1, 3, 5, 10, 13, 16, 20, 24, 28};
constexpr int RESTRAINT = 2000;  // ten-thousandths more damage

// Skills by number: 1 to 11 are what a kind is strong against, 21 to 28 its nature.
constexpr int NATURE_SKILLS = 20, VETERAN_SKILL = 29;

// Call it once for a row: a second call would add an empty second group and put its skills into
// the first.
void setSkills(SoldierRow& row, const std::vector<int>& skills) {
    constexpr int NAMES = 505000, DESCRIPTIONS = 505030, ICONS = 9000;
    row.skill_name.emplace_back();
    row.skill_des.emplace_back();
    row.skill_icon.emplace_back();
    for (const int skill : skills) {
        row.skill_name[0].push_back(NAMES + skill);
        row.skill_des[0].push_back(DESCRIPTIONS + skill);
        row.skill_icon[0].push_back(ICONS + skill);
    }
}

// Kinds by number: the eight soldier types, the three traps, the food cart.
void setKind(SoldierRow& row, int kind) {
    row.name = 41200 + kind;
    row.des = 41220 + kind;
    row.building_des = 41240 + kind;
    row.common_attack = 10001 + 100 * kind;
    // Copies the key, so the caller must set that first.
    row.icon = row.key;
}

SoldierRow soldier(const Line& line, int tier, int place) {
    const double strength = std::pow(1.45, tier - 1);
    SoldierRow row;
    row.build_type = *ArmyDefine::trainBuildType(line.type);
    row.key = 1000 + 100 * (row.build_type - BUILD_TYPE::FootArmy) + place + 1;
    row.type = line.type;
    row.lv = tier;
    // The food cart takes the names and common attack of kind 12, but its type, values and skills
    // stay those of its line.
    setKind(row, row.key == ArmyDefine::FOOD_CART ? 12 : line.type);
    row.building_unlock = UNLOCK_LEVELS[place];
    row.attack = round2(line.attack * strength * 10);
    row.defence = round2(line.defence * strength * 10);
    row.hp = round2(line.hp * strength * 10);
    row.range = line.range;
    row.march_speed = line.speed;
    row.load = line.load + tier;
    row.power = std::round(14 * strength) / 10;
    row.wood = round2((row.build_type == BUILD_TYPE::Archer ? 50 : 30) * strength);
    row.food = round2(60 * strength);
    if (tier >= 3) row.stone = round2(4 * strength);
    if (tier >= 4) row.iron = round2(1.5 * strength);
    row.heal_res = 3000;
    row.heal_time = std::round(10 * strength) / 10;
    row.restraint = {{line.restrains, RESTRAINT}};
    // std::round gives a double, so this is no integer division: tier 1 gets 0.2.
    row.upkeep = std::round(tier * 2) / 10;
    row.recruit_speed = std::round(30 * strength) / 10;
    row.fight_speed = row.attack_speed = 1;
    // Type 3 gets skills 3 and 23, and from tier 4 on 29 as well.
    std::vector skills{line.type, NATURE_SKILLS + line.type};
    if (tier >= VETERAN_TIER) skills.push_back(VETERAN_SKILL);
    setSkills(row, skills);
    return row;
}

SoldierRow trap(int place) {
    // The three kinds take turns within a tier: place 4 is kind 1 of tier 2, with key 1405, and
    // opens at level 13.
    const int kind = place % 3, tier = place / 3 + 1;
    const double strength = std::pow(1.8, tier - 1);
    SoldierRow row;
    row.key = 1401 + place;
    row.type = ROCKFALL + kind;
    row.lv = tier;
    setKind(row, 9 + kind);
    row.build_type = BUILD_TYPE::Trap;
    row.building_unlock = TRAP_UNLOCK_LEVELS[place];
    row.attack = round2((90 + 15 * kind) * strength);
    row.defence = round2(40 * strength);
    row.hp = round2(30 * strength);
    row.range = 5;
    row.power = std::round(10 * strength) / 10;
    row.wood = round2(80 * strength);
    row.stone = tier > 1 ? round2(6 * strength) : 0;
    row.recruit_speed = std::round(20 * strength) / 10;
    // Each kind of trap is strong against two soldier types: kind 1 against those numbered 3 and
    // 4.
    row.restraint = {{kind * 2 + 1, RESTRAINT}, {kind * 2 + 2, RESTRAINT}};
    setSkills(row, {9 + kind});
    return row;
}

// The drill ground, in the units of assets/map/city.json: x runs to the lower right, y to the lower left.
constexpr int BLOCKS = 8, BLOCKS_A_ROW = 4, LINES_A_BLOCK = 3, FIGURES_A_LINE = 6;

EffectPlacement figure(int effect, int x, int y, double scale, int line = 0) {
    constexpr int CITY_HEIGHT = 5820, DOWN_RIGHT = 4;
    // A step along x goes right and down, one along y left and down; the height is then turned to
    // count upwards. Ground 5300, 4096 becomes 1204, 1122. The negative scaleX mirrors the figure.
    return {.id = effect,
            .x = x - y,
            .y = CITY_HEIGHT - (x + y) / 2,
            .scaleX = -scale,
            .scaleY = scale,
            .state = line,
            .dir = DOWN_RIGHT};
}

ArmySquareRow square(int building, int effect, int front) {
    constexpr int RIGHT = 5300, BLOCK_X = 172, BLOCK_Y = 84, STEP_X = 26, STEP_Y = 24;
    ArmySquareRow row{building, {}};
    // Two rows of four blocks make 144 figures. Six figures span 130, so block steps of 172 leave
    // a gap wider than the step between figures.
    for (int block = 0; block < BLOCKS; ++block)
        for (int line = 0; line < LINES_A_BLOCK; ++line)
            for (int place = 0; place < FIGURES_A_LINE; ++place)
                row.figures.push_back(figure(effect, RIGHT - block % BLOCKS_A_ROW * BLOCK_X - place * STEP_X,
                                             front - block / BLOCKS_A_ROW * BLOCK_Y - line * STEP_Y, 0.7, line));
    return row;
}

ArmySquareRow chariots() {
    constexpr int EFFECT = 33003, LEFT = 5365, FRONT = 4060, STEP_X = 72, STEP_Y = 130;
    ArmySquareRow row{BUILD_TYPE::Chariot, {}};
    // Two columns and four rows, one figure to a block: block 5 stands at 5437, 3800.
    for (int block = 0; block < BLOCKS; ++block)
        row.figures.push_back(figure(EFFECT, LEFT + block % 2 * STEP_X, FRONT - block / 2 * STEP_Y, 0.8));
    return row;
}

}  // namespace

std::vector<SoldierRow> soldiers() {
    std::vector<SoldierRow> rows;
    for (std::size_t line = 0; line < LINES.size(); line += 2)
        for (int place = 0; place < TIERS * 2; ++place)
            rows.push_back(soldier(LINES[line + place % 2], place / 2 + 1, place));
    for (int place = 0; place < 9; ++place) rows.push_back(trap(place));
    return rows;
}

std::vector<ArmySquareRow> armySquares() {
    // The fronts lie 172 apart and a square runs 132 back from its own, so the three do not
    // overlap.
    return {square(BUILD_TYPE::FootArmy, 31003, 4096), square(BUILD_TYPE::Cavalry, 32003, 3752),
            square(BUILD_TYPE::Archer, 30003, 3924), chariots()};
}

}  // namespace corvanth
