/*
 * Computes the growth tables of heroes and their skills from a few constants and short formulas.
 * The hero tables run quality by quality, and byQuality scales bonuses and experience from the
 * figures for blue. heroMaxima sums the same level and rank bonuses that heroLevels and heroRanks
 * use, so a change to a shared helper moves these tables together.
 */
#include "tools/HeroFormulas.h"

#include "config/defines/HeroDefine.h"

namespace corvanth {
namespace {

using namespace HeroDefine;

constexpr int QUALITIES[] = {COLOR_TYPE::BLUE, COLOR_TYPE::PURPLE, COLOR_TYPE::ORANGE};
constexpr int TOP_RANK = rankOf(MAX_STAR, 0), WHOLE = 10'000;

struct Star {
    int levelLimit, skillLimit, fragments[3];
};
// The fragments are indexed by quality minus BLUE, so the three qualities must be numbered in a
// row. The empty braces of the last star give zeros.
constexpr Star STARS[] = {
    {40, 10, {5, 8, 10}}, {60, 20, {10, 16, 20}}, {80, 30, {20, 32, 60}}, {100, 35, {40, 64, 120}}, {120, 40, {}}};
constexpr int BLUE_RANK_BONUS[TOP_RANK] = {0,     2400,  4800,  7200,  9600,  14400, 18000, 21600, 25200,  28800, 36000,
                                           40800, 45600, 50400, 55200, 64800, 74400, 84000, 93600, 103200, 122400};

int byQuality(int blue, int quality) { return blue * quality / COLOR_TYPE::BLUE; }
int rankBonus(int quality, int rank) { return byQuality(BLUE_RANK_BONUS[rank - 1], quality); }
int levelBonus(int quality, int level) { return byQuality(1200 * level, quality); }
int subShare(int mainBonus) { return mainBonus * 4 / 5; }

template <class Row>
int nextKey(const std::vector<Row>& rows) {
    return static_cast<int>(rows.size()) + 1;
}

}  // namespace

std::vector<HeroChipRow> heroRanks() {
    std::vector<HeroChipRow> rows;
    for (int quality : QUALITIES)
        for (int rank = 1; rank <= TOP_RANK; ++rank) {
            // Ranks count from 1, steps from 0, stars from 1 and the array from 0; hence the two
            // subtractions.
            const Star& star = STARS[stepToStar(rank - 1) - 1];
            const int bonus = rankBonus(quality, rank);
            rows.push_back({nextKey(rows), quality, rank, star.fragments[quality - COLOR_TYPE::BLUE], star.levelLimit,
                            star.skillLimit, bonus, subShare(bonus)});
        }
    return rows;
}

std::vector<HeroLevelRow> heroLevels() {
    std::vector<HeroLevelRow> rows;
    for (int quality : QUALITIES)
        for (int level = 1; level <= HERO_UP_LEVEL_MAX_LEVEL; ++level) {
            // Blue needs 170 at level 1 and 230 at level 2. Other qualities are rounded down to
            // tens.
            const int exp = byQuality(120 + 45 * level + 5 * level * level, quality) / 10 * 10;
            const int bonus = levelBonus(quality, level);
            rows.push_back({nextKey(rows), quality, level, exp, bonus, subShare(bonus)});
        }
    return rows;
}

std::vector<HeroMaxRow> heroMaxima() {
    std::vector<HeroMaxRow> rows;
    for (int quality : QUALITIES)
        for (int star = 1; star <= MAX_STAR; ++star) {
            // The top star ends with its first rank; without the limit the lookup would run past
            // the bonus table.
            const int lastRank = std::min(star * STEPS_PER_STAR, TOP_RANK);
            const int bonus = levelBonus(quality, STARS[star - 1].levelLimit - 1) + rankBonus(quality, lastRank);
            rows.push_back({nextKey(rows), quality, star, WHOLE + bonus, WHOLE + subShare(bonus)});
        }
    return rows;
}

std::vector<HeroSkillLevelRow> heroSkillLevels() {
    constexpr int STEPS = HERO_UP_SKILL_MAX_LEVEL - 1;
    std::vector<HeroSkillLevelRow> rows;
    for (int quality : {1, 2})
        for (int level = 1; level <= HERO_UP_SKILL_MAX_LEVEL; ++level) {
            const int first = quality == SkillDefine::RARE ? 300 : 200;
            // Grows with the square of the levels gained: from 200 it climbs to 200 + 100 * 200 =
            // 20200 at the top level. Multiplying first keeps the fraction from falling to 0.
            const int exp = first + 100 * first * (level - 1) * (level - 1) / (STEPS * STEPS) / 10 * 10;
            rows.push_back({nextKey(rows), quality, level, exp});
        }
    return rows;
}

}  // namespace corvanth
