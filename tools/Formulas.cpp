#include "tools/Formulas.h"

#include <algorithm>
#include <cmath>

namespace corvanth {
namespace {

constexpr int TOP_LEVEL = 30;
constexpr int STONE_LEVEL = 10, IRON_LEVEL = 15;  // city levels from which buildings ask for them
constexpr double STONE_SHARE = 0.16, IRON_SHARE = 0.04;
constexpr int UNLOCKED_BUILDING = 24, UNLOCKED_SOLDIER = 25;  // effects whose value is an id

enum Type {
    KING = 1,
    WAR_HALL,
    EMBASSY,
    WELFARE,
    ACADEMY,
    WALL = 10,
    BEACON,
    WAR_FLAG = 13,
    ARROW_TOWER,
    FOOT = 16,
    CAVALRY,
    ARCHER,
    CHARIOT,
    TRAP,
    HOSPITAL,
    CONSCRIPTION,
    FARM,
    WOOD,
    GEM,
    IRON
};

// A value that grows from `first` at level 1 by `level ^ power`.
struct Growth {
    int effect = 0;
    double first = 0, power = 1;
};

struct Kind {
    Type type;
    int opens;          // the city level that makes it available
    double cost, time;  // against the main hall's
    double wood, food;  // how the cost divides
    Type partner;       // must keep pace from STONE_LEVEL on
    std::vector<Growth> effects;
};

const std::vector<Kind> KINDS = {
    {KING, 1, 1.0, 1.0, 1.0, 0.8, KING, {}},
    {WAR_HALL, 7, 0.45, 0.5, 1.0, 0.6, WAR_FLAG, {{1, 5000, 1.1}}},
    {EMBASSY, 5, 0.4, 0.45, 0.9, 0.7, KING, {{2, 2000, 1.2}, {3, 5, 0.45}, {4, 60, 0.6}}},
    {WELFARE, 1, 0.35, 0.4, 1.0, 0.5, KING, {{5, 10000, 1.6}, {6, 10000, 1.6}, {7, 1600, 1.6}, {8, 400, 1.6}}},
    {ACADEMY, 3, 0.6, 0.7, 0.9, 0.9, WELFARE, {{9, 100, 0.9}}},
    {WALL, 1, 0.5, 0.5, 1.0, 0.3, KING, {{12, 5000, 0.9}}},
    {BEACON, 1, 0.25, 0.3, 0.8, 0.4, KING, {}},
    {WAR_FLAG, 1, 0.35, 0.4, 0.7, 0.7, KING, {{11, 500, 1.2}}},
    {ARROW_TOWER, 1, 0.3, 0.35, 0.9, 0.3, WALL, {{10, 100, 1.3}}},
    {FOOT, 1, 0.35, 0.35, 0.8, 0.6, CONSCRIPTION, {{51, 20, 1.0}}},
    {CAVALRY, 6, 0.4, 0.4, 0.7, 0.8, CONSCRIPTION, {{51, 20, 1.0}}},
    {ARCHER, 4, 0.38, 0.38, 0.9, 0.5, CONSCRIPTION, {{51, 20, 1.0}}},
    {CHARIOT, 9, 0.45, 0.45, 1.0, 0.6, CONSCRIPTION, {{51, 20, 1.0}}},
    {TRAP, 8, 0.35, 0.35, 1.0, 0.3, WALL, {{52, 500, 1.1}}},
    {HOSPITAL, 2, 0.2, 0.25, 0.7, 0.7, KING, {{47, 200, 1.1}}},
    {CONSCRIPTION, 1, 0.2, 0.25, 0.6, 0.8, KING, {{49, 10, 0.9}}},
    {FARM, 1, 0.16, 0.22, 1.0, 0.2, KING, {{16, 400, 1.25}, {17, 4000, 1.3}}},
    {WOOD, 1, 0.16, 0.22, 0.2, 1.0, KING, {{18, 400, 1.25}, {19, 4000, 1.3}}},
    {GEM, STONE_LEVEL, 0.18, 0.24, 0.9, 0.9, KING, {{20, 64, 1.25}, {21, 640, 1.3}}},
    {IRON, IRON_LEVEL, 0.2, 0.26, 0.9, 0.9, KING, {{22, 16, 1.25}, {23, 160, 1.3}}},
};

// What the main hall asks for beside the wall, city level by city level: a walk through the whole city.
const std::vector<Type> KING_PARTNERS = {FARM, FOOT, WOOD, ACADEMY, HOSPITAL, CONSCRIPTION, ARCHER, WAR_FLAG, WELFARE};

// Two leading digits, so that players read round numbers.
int round2(double value) {
    if (value < 100) return static_cast<int>(std::lround(value));
    const double unit = std::pow(10, std::floor(std::log10(value)) - 1);
    return static_cast<int>(std::lround(value / unit) * static_cast<long>(unit));
}

// Seconds at first, minutes at level 4, three hours at 10, some three weeks at the top.
double hallTime(int level) { return 8 * std::pow(level, 2.67) * std::exp(0.117 * (level - 1)); }
double hallCost(int level) { return 300 * std::pow(level, 2) * std::exp(0.17 * (level - 1)); }

int roundTime(double seconds) {
    const int unit = seconds < 60 ? 1 : seconds < 600 ? 10 : seconds < 7200 ? 60 : 600;
    return std::max(3, static_cast<int>(std::lround(seconds / unit)) * unit);
}

void setCost(BuildingLevelRow& row, const Kind& kind, double cost, int cityLevel) {
    row.wood = round2(cost * kind.wood);
    row.food = round2(cost * kind.food);
    if (cityLevel >= STONE_LEVEL && kind.type != GEM) row.stone = round2(cost * STONE_SHARE);
    if (cityLevel >= IRON_LEVEL && kind.type != IRON) row.iron = round2(cost * IRON_SHARE);
}

void setConditions(BuildingLevelRow& row, const Kind& kind, int level) {
    if (level == 0) {
        row.pre_building = {{KING, kind.opens}};
    } else if (kind.type != KING) {
        row.pre_building = {{KING, level + 1}};
        if (kind.partner != KING && level >= STONE_LEVEL) row.pre_building.push_back({kind.partner, level});
    } else {
        if (level > 1) row.pre_building = {{WALL, level}};
        row.pre_building.push_back({KING_PARTNERS[(level - 1) % KING_PARTNERS.size()], level});
    }
    if (kind.type == KING && level >= 20) row.level_up_item.push_back({142301, level - 19});
    if (kind.type != KING && level >= 25) row.level_up_item.push_back({142201, (level - 24) * 2});
}

// The newest soldier that a building of this level trains; 0 for none.
int newestSoldier(int type, int level) {
    static const std::vector<SoldierRow> ALL = soldiers();
    int newest = 0;
    for (const SoldierRow& row : ALL)
        if (row.build_type == type && row.building_unlock <= level) newest = row.key;
    return newest;
}

void setEffects(BuildingLevelRow& row, const Kind& kind, int level) {
    if (kind.type == KING) {
        for (const Kind& opened : KINDS)
            if (opened.opens == level && level > 1)
                row.effect.push_back({UNLOCKED_BUILDING, opened.type, 0, 4000 + opened.type});
        row.dress = 3001 + std::min(level - 1, TOP_LEVEL - 1) / 5;
        return;
    }
    if (kind.type == BEACON) row.effect.push_back({53, level, 0, 41160 + (level - 1) / 5});
    if (const int soldier = newestSoldier(kind.type, level))
        row.effect.push_back({UNLOCKED_SOLDIER, soldier, 42000 + soldier, 43000 + soldier});
    for (const Growth& growth : kind.effects)
        row.effect.push_back({growth.effect, round2(growth.first * std::pow(level, growth.power))});
}

BuildingLevelRow levelRow(const Kind& kind, int level) {
    BuildingLevelRow row;
    row.id = kind.type;
    row.level = level;
    row.lv_next = std::min(level + 1, TOP_LEVEL);
    if (level < TOP_LEVEL) {
        // Construction counts as a small step at the city level that opens the type.
        const int step = level == 0 ? kind.opens : level;
        const double share = level == 0 ? 0.3 : 1;
        row.level_up_time = roundTime(hallTime(step) * kind.time * share);
        setCost(row, kind, hallCost(step) * kind.cost * share, step);
        setConditions(row, kind, level);
    }
    if (level > 0) {
        row.power = round2(12 * kind.cost * std::pow(level, 2.2));
        row.exp = level * 10;
        setEffects(row, kind, level);
    }
    return row;
}

// One line of soldiers: every kind has five tiers and turns with the building's other kind.
struct Line {
    int type, building, restrains;
    double attack, defence, hp;
    int range, speed, load;
};
const std::vector<Line> LINES = {
    {1, FOOT, 5, 8, 14, 14, 1, 60, 10},      {2, FOOT, 3, 12, 9, 11, 1, 62, 11},
    {3, CAVALRY, 5, 14, 8, 9, 1, 100, 8},    {4, CAVALRY, 1, 15, 7, 8, 4, 96, 8},
    {5, ARCHER, 2, 12, 8, 9, 6, 64, 9},      {6, ARCHER, 4, 14, 7, 8, 6, 58, 9},
    {7, CHARIOT, 100, 6, 12, 13, 1, 40, 40}, {8, CHARIOT, 101, 13, 6, 7, 8, 36, 20},
};
constexpr int SUPPLY_CART = 1301;
constexpr int TIERS = 5;
constexpr int UNLOCK_LEVELS[TIERS * 2] = {1, 3, 6, 9, 12, 15, 18, 21, 25, 29};
constexpr int TRAP_UNLOCK_LEVELS[] = {1, 3, 5, 10, 13, 16, 20, 24, 28};

void setTexts(SoldierRow& row, int textOfType) {
    row.name = 41200 + textOfType;
    row.des = 41220 + textOfType;
    row.building_des = 41240 + textOfType;
    row.icon = row.key;
}

SoldierRow soldier(const Line& line, int tier, int place) {
    const double strength = std::pow(1.45, tier - 1);
    SoldierRow row;
    row.key = 1000 + 100 * (line.building - FOOT) + place + 1;
    row.type = line.type;
    row.lv = tier;
    setTexts(row, row.key == SUPPLY_CART ? 12 : line.type);
    row.build_type = line.building;
    row.building_unlock = UNLOCK_LEVELS[place];
    row.attack = round2(line.attack * strength * 10);
    row.defence = round2(line.defence * strength * 10);
    row.hp = round2(line.hp * strength * 10);
    row.range = line.range;
    row.march_speed = line.speed;
    row.load = line.load + tier;
    row.power = std::round(14 * strength) / 10;
    row.wood = round2((line.building == ARCHER ? 50 : 30) * strength);
    row.food = round2(60 * strength);
    if (tier >= 3) row.stone = round2(4 * strength);
    if (tier >= 4) row.iron = round2(1.5 * strength);
    row.heal_res = 3000;
    row.heal_time = std::round(10 * strength) / 10;
    row.restraint = {{line.restrains, 2000}};
    row.upkeep = std::round(tier * 2) / 10;
    row.recruit_speed = std::round(30 * strength) / 10;
    row.fight_speed = row.attack_speed = 1;
    return row;
}

SoldierRow trap(int place) {
    const int kind = place % 3, tier = place / 3 + 1;
    const double strength = std::pow(1.8, tier - 1);
    SoldierRow row;
    row.key = 1401 + place;
    row.type = 101 + kind;
    row.lv = tier;
    setTexts(row, 9 + kind);
    row.build_type = TRAP;
    row.building_unlock = TRAP_UNLOCK_LEVELS[place];
    row.attack = round2((90 + 15 * kind) * strength);
    row.defence = round2(40 * strength);
    row.hp = round2(30 * strength);
    row.range = 5;
    row.power = std::round(10 * strength) / 10;
    row.wood = round2(80 * strength);
    row.stone = tier > 1 ? round2(6 * strength) : 0;
    row.recruit_speed = std::round(20 * strength) / 10;
    row.restraint = {{kind * 2 + 1, 2000}, {kind * 2 + 2, 2000}};
    return row;
}

}  // namespace

std::vector<BuildingLevelRow> buildingLevels() {
    std::vector<BuildingLevelRow> rows;
    for (const Kind& kind : KINDS)
        for (int level = 0; level <= TOP_LEVEL; ++level) {
            rows.push_back(levelRow(kind, level));
            rows.back().key = static_cast<int>(rows.size());
        }
    return rows;
}

std::vector<SoldierRow> soldiers() {
    std::vector<SoldierRow> rows;
    for (std::size_t line = 0; line < LINES.size(); line += 2)
        for (int place = 0; place < TIERS * 2; ++place)
            rows.push_back(soldier(LINES[line + place % 2], place / 2 + 1, place));
    for (int place = 0; place < 9; ++place) rows.push_back(trap(place));
    return rows;
}

}  // namespace corvanth
