/*
 * Computes the rows for the monarch's fifty levels and for each tier of each equipment slot.
 * kingLevels() sums skill points as it climbs and takes power from a curve; equipment() crosses
 * the slots with TIERS and links each tier to the next. The two share no state, so either may be
 * called alone.
 */
#include "tools/Monarch.h"

#include "config/defines/AttributeDefine.h"
#include "config/defines/KingDefine.h"
#include "tools/Curves.h"

namespace corvanth {
namespace {

constexpr int HIGHEST_LEVEL = 50, HIGHEST_POWER = 342885, FIRST_GIFT = 70001;

int pointsFor(int level) { return level <= 10 ? 3 : level <= 20 ? 4 : level <= 43 ? 6 : 7; }

// The cubic part is 0 up to level 2 and 1 at level 50, so level 1 gives 22 and level 50 exactly
// HIGHEST_POWER.
int powerAt(int level) {
    const auto steady = [](int at) { return 1 + 21 * at; };
    const double rise = std::pow(std::max(level - 2., 0.) / (HIGHEST_LEVEL - 2), 3);
    return steady(level) + static_cast<int>(std::lround(rise * (HIGHEST_POWER - steady(HIGHEST_LEVEL))));
}

struct Tier {
    int color, star, breakCost;
};
constexpr Tier TIERS[] = {{2, 1, 4}, {2, 2, 4}, {3, 1, 8}, {3, 2, 4}, {4, 1, 8}, {4, 2, 12}, {4, 3, 8}, {5, 1, 0}};
constexpr int LEVELS_A_TIER = 5, FIRST_BREAK_ITEM = 143701;
constexpr KingAttribute SLOT_ATTRIBUTES[] = {KING_ATTACK_ADD,  KING_DEFEND_ADD, KING_BUILD_SPEED,
                                             KING_MARCH_SPEED, KING_HP_ADD,     KING_SCIENCE_SPEED};

}  // namespace

std::vector<KingLevelRow> kingLevels() {
    std::vector<KingLevelRow> rows;
    for (int level = 1, points = 0; level <= HIGHEST_LEVEL; ++level) {
        // A row holds the sum so far, not the level's own points: 3, then 6.
        points += pointsFor(level);
        const double exp = 150 * std::pow(level, 1.45) * std::exp(0.06 * std::max(level - 2, 0));
        rows.push_back({level, round2(exp), powerAt(level), points, level == 1 ? 0 : FIRST_GIFT + level - 2});
    }
    return rows;
}

// Row 1001 and item 130101 are the first tier of the first slot.
std::vector<EquipRow> equipment() {
    std::vector<EquipRow> rows;
    for (const int slot : KingEquipDefine::TYPES)
        for (int number = 1; number <= std::ssize(TIERS); ++number) {
            const Tier& tier = TIERS[number - 1];
            EquipRow row{slot * 1000 + number, tier.color, tier.star, number * LEVELS_A_TIER};
            row.fix_attr = {{SLOT_ATTRIBUTES[slot - 1], 50 * number, 8 + 2 * number}};
            // The last tier costs 0 and leads nowhere; skipping it also keeps TIERS[number], the
            // next tier, in bounds.
            if (tier.breakCost) {
                row.break_equip = 130000 + slot * 100 + number + 1;
                row.break_item = FIRST_BREAK_ITEM + TIERS[number].color - KingEquipDefine::LOWEST_COLOR;
                row.break_num = tier.breakCost;
            }
            rows.push_back(row);
        }
    return rows;
}

}  // namespace corvanth
