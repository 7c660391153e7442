#include "tools/Monsters.h"

#include <algorithm>
#include <cmath>

#include "config/defines/WorldDefine.h"
#include "tools/Curves.h"

namespace corvanth {
namespace {

using namespace SceneDefine;

constexpr int LEVELS_A_RANK = 5;  // names and heads change by rank
constexpr int LEVELS_A_TIER = 6;  // of their soldiers
constexpr int BAND_TO_ATTACK = 1, ELITE_TO_ATTACK = 100;
constexpr int TRIBUTE_SECONDS = 1800, RANDOM_TRIBUTES = 100, STRONGHOLD_REWARDS = 200;  // the gifts of these

namespace Item {
constexpr int WOOD = 110100, FOOD = 110200, STONE = 110300, ANY_MINUTE = 120501, ANY_5_MIN = 120502,
              BUILD_MINUTE = 120301, TRAIN_MINUTE = 120201, RESEARCH_MINUTE = 120101, COIN = 140201, ENERGY = 141201,
              SKILL_EXP = 140501, SKILL_BOOK = 140502, HERO_BOOK = 140801, RECRUIT = 142001, WHETSTONE = 143601;
}

// Of a common monster, by level: first what a new lord's recruits can beat. From level 10 on it is a match for the army
// that a lord who pays nothing has when the world comes to that level, as the Month of the tests shows.
constexpr int POWERS[TOP_LEVEL] = {17,      52,      120,     240,     410,     630,     1'700,   4'500,
                                   9'000,   15'000,  19'000,  23'000,  27'000,  32'000,  40'000,  50'000,
                                   70'000,  92'000,  110'000, 125'000, 140'000, 152'000, 164'000, 178'000,
                                   192'000, 208'000, 228'000, 250'000, 275'000, 300'000};
constexpr int EASY_LEVEL = 6, HARD_LEVEL = 14;
constexpr int FIRST_STONE_LEVEL = 10;  // by then cities wait for stone, and have wood and food to spare

// The ids of a family count up from these: a row's and its gifts' by level, its name and head by rank.
struct Family {
    int rows, names, heads, gifts;
    MONSTER_TYPE::Type type;
    bool isOfEvent;
    int levelStep;
    double strength, laterStrength;  // against a common monster, up to EASY_LEVEL and from HARD_LEVEL on
    int energy, range;
    std::vector<int> figures;  // from the weakest to the strongest
};

const Family FAMILIES[] = {
    {10000, 506100, 0, 3100, MONSTER_TYPE::NORMAL, false, 1, 1, 1, 5, 1, {60101, 60201, 60301}},
    {11000, 506110, 10, 3200, MONSTER_TYPE::NORMAL, true, 5, 0.6, 0.6, 5, 1, {60401}},
    {20000, 506120, 20, 3400, MONSTER_TYPE::STRONGHOLD, false, 1, 2, 8, 10, 1, {40021, 40022}},
    {30000, 506130, 30, 3300, MONSTER_TYPE::ELITE, false, 5, 4, 6, 20, 2, {40001, 40002, 40003}},
};

int powerOf(const Family& family, int level) {
    const double later = std::clamp(1. * (level - EASY_LEVEL) / (HARD_LEVEL - EASY_LEVEL), 0., 1.);
    const double power = POWERS[level - 1] * std::lerp(family.strength, family.laterStrength, later);
    const int unit = power < 1000 ? 1 : 100;
    return static_cast<int>(std::lround(power / unit)) * unit;
}

// Higher levels bring more kinds of soldiers, and better ones.
TroopsRow troopsOf(const Family& family, int level, const std::vector<SoldierRow>& soldiers) {
    const int tier = (level - 1) / LEVELS_A_TIER + 1, kinds = std::min(4, 1 + level / 3);
    TroopsRow troops{.key = family.rows + level};
    for (int branch = 0; branch < kinds; ++branch) {
        const int type = 2 * branch + 1 + (level + 1) % 2;
        const auto soldier =
            std::ranges::find_if(soldiers, [&](const SoldierRow& row) { return row.type == type && row.lv == tier; });
        troops.army.push_back(
            {soldier->key, static_cast<int>(std::lround(powerOf(family, level) / kinds / soldier->power))});
    }
    return troops;
}

int rankOf(int level) { return (level - 1) / LEVELS_A_RANK + 1; }

using Lines = std::vector<AwardLine>;
Lines operator+(Lines lines, const Lines& more) {
    lines.insert(lines.end(), more.begin(), more.end());
    return lines;
}

// The same of each resource, in packs of a size that fits.
Lines supplies(int level, double amount) {
    constexpr std::pair<int, int> PACKS[] = {{4, 50'000}, {3, 10'000}, {2, 5'000}};
    const auto* fitting = std::ranges::find_if(PACKS, [&](const auto& pack) { return amount >= 2 * pack.second; });
    const auto& [size, worth] = fitting == std::end(PACKS) ? *std::prev(fitting) : *fitting;
    const int num = static_cast<int>(std::lround(amount / worth));
    Lines lines{{Item::WOOD + size, num}, {Item::FOOD + size, num}};
    if (level >= FIRST_STONE_LEVEL) lines.push_back({Item::STONE + size, num});
    return lines;
}

// A fight that costs more soldiers is worth more, so that he tries the highest that he can beat.
std::vector<GiftRow> giftsOf(const Family& family, int level) {
    const int rank = rankOf(level), share = std::max(rank, level / 2 - 2), id = family.gifts + level;
    const double amount = level < FIRST_STONE_LEVEL ? std::max(5000. * std::min(rank, 2), 27 * std::pow(level, 3))
                                                    : std::max(2000. * level, 9 * std::pow(level, 3));
    if (family.isOfEvent) return {{id, {{Item::COIN, rank}, {Item::BUILD_MINUTE, 2 * rank}, {Item::ENERGY, 1}}}};
    if (family.type == MONSTER_TYPE::NORMAL)
        return {{id, supplies(level, amount) + Lines{{Item::SKILL_EXP, share}, {Item::ANY_MINUTE, share}}}};
    if (family.type == MONSTER_TYPE::ELITE)
        return {
            {id, supplies(level, 3 * amount) +
                     Lines{{Item::ANY_5_MIN, share}, {Item::WHETSTONE, 2 * share}, {Item::RECRUIT, (rank + 1) / 2}}}};
    const Lines extras{{Item::BUILD_MINUTE, share},
                       {Item::TRAIN_MINUTE, share},
                       {Item::RESEARCH_MINUTE, share},
                       {Item::WHETSTONE, (share + 1) / 2}};
    const Lines forTaking{{Item::SKILL_BOOK, (share + 1) / 2}, {Item::COIN, share}, {Item::HERO_BOOK, share}};
    return {{id, supplies(level, amount)}, {id + RANDOM_TRIBUTES, {}, extras}, {id + STRONGHOLD_REWARDS, forTaking}};
}

MonsterRow monsterOf(const Family& family, int level) {
    const int rank = rankOf(level);
    MonsterRow row;
    row.key = row.troops_id = family.rows + level;
    row.type = family.type;
    row.sub_type = family.isOfEvent ? MONSTER_CHILD_TYPE::ACITIVITY_TYPE : MONSTER_CHILD_TYPE::NORMAL_TYPE;
    row.level = level;
    row.fight = powerOf(family, level);
    row.name = family.names + rank;
    row.head = std::to_string(family.heads + rank);
    row.range = family.range;
    row.usePower = family.energy;
    row.monster_stand = family.figures[(level - 1) * family.figures.size() / TOP_LEVEL];
    row.fixed = family.gifts + level;
    row.team = family.type == MONSTER_TYPE::ELITE;
    if (family.type == MONSTER_TYPE::STRONGHOLD) {
        row.random = row.fixed + RANDOM_TRIBUTES;
        row.reward = row.fixed + STRONGHOLD_REWARDS;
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
            tables.troops.push_back(troopsOf(family, level, soldiers));
            tables.monsters.push_back(monsterOf(family, level));
            for (GiftRow& gift : giftsOf(family, level)) tables.gifts.push_back(std::move(gift));
        }
    return tables;
}

}  // namespace corvanth
