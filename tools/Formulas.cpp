#include "tools/Formulas.h"

#include <algorithm>
#include <cmath>
#include <map>

#include "config/defines/BeaconDefine.h"
#include "config/defines/EmailDefine.h"
#include "tools/Curves.h"
#include "tools/Sciences.h"
#include "tools/Soldiers.h"

namespace corvanth {
namespace {

constexpr int UNLOCKED_BUILDING = 24, SIGHT = 53;  // effects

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
    {CONSCRIPTION, 1, 0.2, 0.25, 0.6, 0.8, KING, {{49, 30, 0.9}}},
    {FARM, 1, 0.16, 0.22, 1.0, 0.2, KING, {{16, 400, 1.25}, {17, 4000, 1.3}}},
    {WOOD, 1, 0.16, 0.22, 0.2, 1.0, KING, {{18, 400, 1.25}, {19, 4000, 1.3}}},
    {GEM, STONE_LEVEL, 0.18, 0.24, 0.9, 0.9, KING, {{20, 64, 1.25}, {21, 640, 1.3}}},
    {IRON, IRON_LEVEL, 0.2, 0.26, 0.9, 0.9, KING, {{22, 16, 1.25}, {23, 160, 1.3}}},
};

// The effect of each building whose value is the soldier that it trains.
const std::map<int, int> UNLOCKED_SOLDIER{{FOOT, 25}, {CAVALRY, 27}, {ARCHER, 29}, {CHARIOT, 31}, {TRAP, 34}};

// What the main hall asks for beside the wall, city level by city level: a walk through the whole city.
const std::vector<Type> KING_PARTNERS = {FARM, FOOT, WOOD, ACADEMY, HOSPITAL, CONSCRIPTION, ARCHER, WAR_FLAG, WELFARE};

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
        const bool isTaught = kind.type == FARM && level == 1;  // the guide's first upgrade
        row.pre_building = {{KING, isTaught ? 1 : level + 1}};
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

// What a watchtower of this level is the first to find out, of those who come and of those whom scouts visit.
int newSight(int level) {
    using namespace EmailDefine;
    constexpr int FIRST_TEXT = 41160, NOTHING_NEW = 41181;
    constexpr int LEVELS[] = {1,
                              SPY_LEVEL::RESOURCES,
                              BeaconDefine::CITY_LEVEL,
                              SPY_LEVEL::TROOPS.rough,
                              BeaconDefine::CITY_PLACE,
                              SPY_LEVEL::WALL.rough,
                              SPY_LEVEL::ALLIES.rough,
                              SPY_LEVEL::LORD,
                              BeaconDefine::TROOPS,
                              SPY_LEVEL::TRAP_KINDS,
                              SPY_LEVEL::ALLY_NAMES,
                              SPY_LEVEL::ALLY_TROOPS,
                              BeaconDefine::COUNTS,
                              SPY_LEVEL::TROOPS.exact,
                              SPY_LEVEL::WALL.exact,
                              BeaconDefine::HERO_LEVELS,
                              SPY_LEVEL::ALLIES.exact,
                              SPY_LEVEL::TOWERS,
                              BeaconDefine::SCIENCES,
                              SPY_LEVEL::SCIENCES,
                              BeaconDefine::SKILLS};
    const auto found = std::ranges::find(LEVELS, level);
    return found == std::end(LEVELS) ? NOTHING_NEW : FIRST_TEXT + static_cast<int>(found - LEVELS);
}

// Those that an academy of this level is the first to research.
std::vector<int> newSciences(int level) {
    static const std::vector<ScienceRow> ALL = sciences();
    std::vector<int> ids;
    for (const ScienceRow& row : ALL)
        if (row.lv == 0 && row.building_condition == level) ids.push_back(row.id);
    return ids;
}

// What shows the city on the world map.
int cityFigure(int level) {
    constexpr std::pair<int, int> FROM_LEVEL[] = {{30, 3030}, {26, 3028}, {22, 3026}, {18, 3024},
                                                  {14, 3022}, {10, 3019}, {7, 3016},  {4, 3010}};
    for (const auto& [from, figure] : FROM_LEVEL)
        if (level >= from) return figure;
    return 3001;
}

// Two digits read well, but near the top two levels may share them: the second then lies halfway to the third.
int valueAt(const Growth& growth, int level) {
    const auto rounded = [&](int at) { return round2(growth.first * std::pow(at, growth.power)); };
    const int value = rounded(level);
    return value > rounded(level - 1) ? value : (value + rounded(level + 1)) / 2;
}

void setEffects(BuildingLevelRow& row, const Kind& kind, int level) {
    if (kind.type == KING) {
        for (const Kind& opened : KINDS)
            if (opened.opens == level && level > 1)
                row.effect.push_back({UNLOCKED_BUILDING, opened.type, 0, 4000 + opened.type});
        row.dress = cityFigure(level);
        return;
    }
    if (kind.type == ACADEMY) row.science = newSciences(level);
    if (kind.type == BEACON) row.effect.push_back({SIGHT, level, 0, newSight(level)});
    if (const int soldier = newestSoldier(kind.type, level))
        row.effect.push_back({UNLOCKED_SOLDIER.at(kind.type), soldier, 42000 + soldier, 43000 + soldier});
    for (const Growth& growth : kind.effects) row.effect.push_back({growth.effect, valueAt(growth, level)});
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

}  // namespace corvanth
