#include "tools/Monsters.h"

#include <algorithm>
#include <cmath>

#include "config/defines/WorldDefine.h"

namespace corvanth {
namespace {

using namespace SceneDefine;

constexpr int TOP_LEVEL = 30;
constexpr int LEVELS_A_RANK = 5;  // names, heads and awards change by rank
constexpr int LEVELS_A_TIER = 6;  // of their soldiers
constexpr int BAND_TO_ATTACK = 1, ELITE_TO_ATTACK = 100;
constexpr int TRIBUTE_SECONDS = 1800, RANDOM_TRIBUTES = 3500, STRONGHOLD_REWARDS = 3600;

// The ids of a family count up from these: a row's by level, its name, head and award by rank.
struct Family {
    int rows, names, heads, gifts;
    MONSTER_TYPE::Type type;
    MONSTER_CHILD_TYPE::Type childType;
    int levelStep;
    double strength;  // against a common monster of its level
    int energy, range;
    std::vector<int> figures;  // from the weakest to the strongest
};

const Family FAMILIES[] = {
    {10000, 506100, 0, 3100, MONSTER_TYPE::NORMAL, MONSTER_CHILD_TYPE::NORMAL_TYPE, 1, 1, 5, 1, {60101, 60201, 60301}},
    {11000, 506110, 10, 3200, MONSTER_TYPE::NORMAL, MONSTER_CHILD_TYPE::ACITIVITY_TYPE, 5, 0.6, 5, 1, {60401}},
    {20000, 506120, 20, 3400, MONSTER_TYPE::STRONGHOLD, MONSTER_CHILD_TYPE::NORMAL_TYPE, 1, 2, 10, 1, {40021, 40022}},
    {30000, 506130, 30, 3300, MONSTER_TYPE::ELITE, MONSTER_CHILD_TYPE::NORMAL_TYPE, 5, 4, 20, 2, {40001, 40002, 40003}},
};

// A handful that a new lord's first recruits can beat, up to a host. Higher levels bring more kinds of soldiers.
TroopsRow troopsOf(const Family& family, int level, const std::vector<SoldierRow>& soldiers) {
    const double heads = family.strength * (6 + 6 * std::pow(level, 2.4));
    const int tier = (level - 1) / LEVELS_A_TIER + 1, kinds = std::min(4, 1 + level / 3);
    TroopsRow troops{.key = family.rows + level};
    for (int branch = 0; branch < kinds; ++branch) {
        const int type = 2 * branch + 1 + (level + 1) % 2;
        const auto soldier =
            std::ranges::find_if(soldiers, [&](const SoldierRow& row) { return row.type == type && row.lv == tier; });
        troops.army.push_back({soldier->key, static_cast<int>(heads / kinds)});
    }
    return troops;
}

int powerOf(const TroopsRow& troops, const std::vector<SoldierRow>& soldiers) {
    double power = 0;
    for (const TroopSoldiers& stack : troops.army)
        power += stack.num * std::ranges::find(soldiers, stack.id.id, &SoldierRow::key)->power;
    return static_cast<int>(std::lround(power));
}

MonsterRow monsterOf(const Family& family, int level) {
    const int rank = (level - 1) / LEVELS_A_RANK + 1;
    MonsterRow row;
    row.key = row.troops_id = family.rows + level;
    row.type = family.type;
    row.sub_type = family.childType;
    row.level = level;
    row.name = family.names + rank;
    row.head = std::to_string(family.heads + rank);
    row.range = family.range;
    row.usePower = family.energy;
    row.monster_stand = family.figures[(level - 1) * family.figures.size() / TOP_LEVEL];
    row.fixed = family.gifts + rank;
    row.team = family.type == MONSTER_TYPE::ELITE;
    if (family.type == MONSTER_TYPE::STRONGHOLD) {
        row.random = RANDOM_TRIBUTES + rank;
        row.reward = STRONGHOLD_REWARDS + rank;
        row.count = 3 + rank;
        row.param_time = TRIBUTE_SECONDS;
    } else {
        row.monster_attack =
            row.monster_stand + (family.type == MONSTER_TYPE::ELITE ? ELITE_TO_ATTACK : BAND_TO_ATTACK);
    }
    return row;
}

}  // namespace

MonsterTables monsterTables(const std::vector<SoldierRow>& soldiers) {
    MonsterTables tables;
    for (const Family& family : FAMILIES)
        for (int level = family.levelStep; level <= TOP_LEVEL; level += family.levelStep) {
            const TroopsRow& troops = tables.troops.emplace_back(troopsOf(family, level, soldiers));
            tables.monsters.emplace_back(monsterOf(family, level)).fight = powerOf(troops, soldiers);
        }
    return tables;
}

}  // namespace corvanth
