/*
 * Spreads a short list of ranks and sciences into one row for each science and level.
 * guildSciences() walks RANKS in order and numbers sciences and rows as it goes, while levelOf()
 * works out a row's costs, time and effect from its level. Ids and keys thus hang on the order of
 * the list: a science put in the middle shifts the ids behind it in its rank and the keys of the
 * rows that follow.
 */
#include "tools/GuildSciences.h"

#include "config/defines/AttributeDefine.h"

namespace corvanth {
namespace {

constexpr int LEVELS = 10;
constexpr int NAMES = 512000, EFFECTS = 512500;  // texts, plus the id
constexpr int WOOD = 1, FOOD = 2, STONE = 3, IRON = 4;

struct Science {
    KingAttribute attribute;
    int step;  // what each level adds
    int reads = GuildEffect::PERCENT;
};

// A science's id is its rank and its place there: 203 is the third of rank 2.
struct Rank {
    int point;
    // One entry for each star, so a resource may come twice; levelOf() needs at least one.
    std::vector<int> resources;
    int donation;
    std::vector<Science> sciences;
};

const Rank RANKS[] = {
    {0,
     {FOOD, WOOD, FOOD},
     500,
     {{KING_OUTPUT_FOOD, 300}, {KING_OUTPUT_WOOD, 300}, {KING_BUILD_SPEED, 100}, {KING_SCIENCE_SPEED, 100}}},
    {4,
     {WOOD, FOOD, WOOD},
     1000,
     {{KING_RECRUIT_SPEED, 150},
      {KING_MARCH_SPEED, 200},
      {KING_CURE_SPEED, 300},
      {KING_HELP_ARMY_NUM, 1000, GuildEffect::PLAIN},
      {KING_ARMY_LOAD, 300}}},
    {12,
     {FOOD, WOOD, FOOD, WOOD},
     2000,
     {{KING_ATTACK_ADD, 50}, {KING_DEFEND_ADD, 50}, {KING_HP_ADD, 50}, {KING_MASS_MARCH_SPEED, 300}}},
    {30,
     {STONE, IRON, STONE, IRON, STONE},
     600,
     {{KING_FIGHT_ARMY_NUM, 500, GuildEffect::PLAIN},
      {KING_CAPACITY_WOUNDED, 1000, GuildEffect::PLAIN},
      {KING_OUTPUT_STONE, 300},
      {KING_OUTPUT_IRON, 300}}},
};

GuildScienceRow levelOf(const Science& science, int id, const Rank& rank, int level) {
    const int star = 8000 + 4000 * level;
    std::vector<int> stars(rank.resources.size(), star);
    // The last star costs three times the others: rank 1 at level 2 asks for 16000, 16000 and
    // 48000.
    stars.back() *= 3;
    // A donation grows by half its base with each level: 500 becomes 750 at level 1 and 3000 at
    // level 10. The effect is 0 at level 0.
    return {.id = id,
            .level = level,
            .max_lv = LEVELS,
            .name = NAMES + id,
            .des = EFFECTS + id,
            .icon = id,
            .rank = id / 100,
            .point = rank.point,
            .time = 28800 + 4320 * level,
            .value = stars,
            .resource = rank.resources,
            .donate = rank.donation + rank.donation * level / 2,
            .schedule = 800,
            .contribution = 100 + 20 * level,
            .effect_id = {{science.reads, science.attribute, science.step * level}}};
}

}  // namespace

std::vector<GuildScienceRow> guildSciences() {
    std::vector<GuildScienceRow> rows;
    for (int hundreds = 0; const Rank& rank : RANKS) {
        hundreds += 100;
        for (int id = hundreds; const Science& science : rank.sciences) {
            ++id;
            for (int level = 0; level <= LEVELS; ++level) {
                rows.push_back(levelOf(science, id, rank, level));
                // Counted after the row is added, so keys start at 1: science 203 has six sciences
                // of 11 rows before it, and its level 0 gets key 67.
                rows.back().key = static_cast<int>(rows.size());
            }
        }
    }
    return rows;
}

}  // namespace corvanth
