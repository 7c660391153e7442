/*
 * Answers what a building level gives, how many buildings a city may have and what missing
 * resources cost in coins. The constructor arranges pointers to the config's rows and copies none
 * of them. Effects, top levels and caps all go through getLevel, which turns every unknown type or
 * level into null.
 */
#include "config/rules/BuildingTables.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/defines/BuildDefine.h"
#include "config/rows/BuildingRows.h"
#include "config/rows/EffectRows.h"

namespace corvanth {

BuildingTables::BuildingTables(const ConfigManager& config) : _caps(config.getConfig<BuildingBuildRow>().find(1)) {
    for (const BuildingLevelRow& row : config.getConfig<BuildingLevelRow>()) {
        Levels& levels = _levels[row.id];
        // Rows may come in any order; the list grows until the level is its index, and gaps stay
        // null.
        if (levels.size() <= static_cast<std::size_t>(row.level)) levels.resize(row.level + 1);
        levels[row.level] = &row;
    }
    for (const BuildingCoinRow& band : config.getConfig<BuildingCoinRow>()) _coinBands[band.type].push_back(&band);
}

const BuildingTables::Levels* BuildingTables::getLevels(int type) const {
    const auto found = _levels.find(type);
    return found == _levels.end() ? nullptr : &found->second;
}

const BuildingLevelRow* BuildingTables::getLevel(int type, int level) const {
    const Levels* levels = getLevels(type);
    return levels && level >= 0 && level < static_cast<int>(levels->size()) ? (*levels)[level] : nullptr;
}

// Counts up from 1 to the first gap: rows for 1, 2 and 4 give 2.
int BuildingTables::getMaxLevel(int type) const {
    int level = 0;
    while (getLevel(type, level + 1)) ++level;
    return level;
}

const BuildingEffect* BuildingTables::getEffect(int type, int level, int effect) const {
    const BuildingLevelRow* row = getLevel(type, level);
    if (!row) return nullptr;
    const auto found = std::ranges::find(row->effect, effect, [](const BuildingEffect& e) { return int(e.effect_id); });
    return found == row->effect.end() ? nullptr : &*found;
}

BuildingTables::Cap BuildingTables::getCap(int type, int cityLevel) const {
    if (!_caps || cityLevel > getMaxLevel(BUILD_TYPE::King)) return {};
    // Finds the first band above the city level and steps back one, so the bands have to be sorted
    // by lv. With bands at 1, 5 and 10, level 7 uses that of 5.
    const auto next = std::ranges::upper_bound(_caps->building_lv, cityLevel, {}, &BuildingCapBand::lv);
    if (next == _caps->building_lv.begin()) return {};
    const BuildingCapBand& band = *std::prev(next);
    const auto found = std::ranges::find(band.max, type, [](const BuildingCap& c) { return int(c.building_type); });
    return found == band.max.end() ? Cap() : Cap{found->num, band.next_lv};
}

double BuildingTables::getCoinSum(int kind, double amount) const {
    const auto bands = _coinBands.find(kind);
    // Written as a negation so that NaN costs nothing too.
    if (bands == _coinBands.end() || !(amount > 0)) return 0;
    // Bands of resources meet at whole numbers; those of time share their edges.
    const int inclusive = kind == BUILD_COIN_COST_TYPE::Time ? 0 : 1;
    double sum = 0;
    for (const BuildingCoinRow* band : bands->second) {
        // A max of 0 leaves the band open at the top.
        const bool isFull = band->max && band->max <= amount;
        // For wood with bands 1 to 100 and from 101 on, 150 pays 100 - 1 + 1 = 100 units at the
        // first price and 150 - 101 + 1 = 50 at the second. An amount of exactly 100 goes on to
        // the second band and adds 0 there.
        sum += ((isFull ? band->max : amount) - band->min + inclusive) * band->coin;
        if (!isFull) break;
    }
    return sum;
}

std::int64_t BuildingTables::getCoinCost(const Missing& missing) const {
    using namespace BUILD_COIN_COST_TYPE;
    constexpr double MOST = 1e15;           // far above any purse, and safe to add to
    constexpr double ROUNDING_NOISE = .01;  // of fractions of minutes
    const double sum = getCoinSum(Wood, missing.wood) + getCoinSum(Food, missing.food) +
                       getCoinSum(Stone, missing.stone) + getCoinSum(Iron, missing.iron) +
                       getCoinSum(Time, missing.seconds / 60);
    // The noise lifts a sum such as 2,999,999.995 to 3 coins instead of 2. The limit comes before
    // the cast, since a double too large for the integer has no defined result.
    return static_cast<std::int64_t>(std::min((sum + ROUNDING_NOISE) / 1'000'000, MOST));
}

}  // namespace corvanth
