/*
 * Groups the soldiers by the building that trains them and prices their training and healing. The
 * constructor fills the lists and the maxima once. The lookups then count on each list being
 * ordered by building_unlock, and promotion on every soldier being in the list of his own
 * building.
 */
#include "config/rules/ArmyTables.h"

#include "config/ConfigManager.h"
#include "config/defines/ArmyDefine.h"
#include "config/rows/ArmyRows.h"

namespace corvanth {

ArmyTables::ArmyTables(const ConfigManager& config) : _config(config) {
    for (const SoldierRow& soldier : config.getConfig<SoldierRow>()) {
        _soldiers[soldier.build_type].push_back(soldier.key);
        // Skipped only after being listed, so getSoldiers still returns the tower.
        if (soldier.type == SOLDIERTYPE::ARROWTOWER) continue;
        _maxima = {std::max(_maxima.attack, soldier.attack), std::max(_maxima.defence, soldier.defence),
                   std::max(_maxima.hp, soldier.hp)};
    }
    for (auto& [building, soldiers] : _soldiers)
        std::ranges::stable_sort(soldiers, {}, [this](int soldier) { return row(soldier).building_unlock; });
}

const SoldierRow& ArmyTables::row(int soldier) const { return _config.getConfig<SoldierRow>(soldier); }

const std::vector<int>& ArmyTables::getSoldiers(int buildType) const {
    static const std::vector<int> NONE;
    const auto found = _soldiers.find(buildType);
    return found == _soldiers.end() ? NONE : found->second;
}

std::optional<int> ArmyTables::getSoldierOfLevel(int buildType, int level) const {
    const std::vector<int>& soldiers = getSoldiers(buildType);
    // With unlocks at 1, 4 and 7, level 5 gives the soldier of 4, and level 8 gives none.
    if (soldiers.empty() || level > row(soldiers.back()).building_unlock) return {};
    std::optional<int> newest;
    for (const int soldier : soldiers)
        if (row(soldier).building_unlock <= level) newest = soldier;
    return newest;
}

std::optional<int> ArmyTables::getPromotion(int soldier) const {
    const SoldierRow& own = row(soldier);
    const std::vector<int>& soldiers = getSoldiers(own.build_type);
    // The search starts just behind the soldier himself.
    const auto next = std::find_if(std::ranges::find(soldiers, soldier) + 1, soldiers.end(),
                                   [&](int later) { return row(later).type == own.type; });
    return next == soldiers.end() ? std::nullopt : std::optional(*next);
}

WorkCost FullOrder::share(int soldiers) const {
    // A count of 0 divides by 1 instead.
    WorkCost part = cost.times(soldiers, std::max(count, 1));
    part.seconds = std::max(part.seconds, 1.);
    return part;
}

WorkCost healCost(const SoldierRow& soldier, int count, int costCut, int speed) {
    constexpr double WHOLE = WorkCost::WHOLE;
    // The heal share is in ten-thousandths as well, hence WHOLE twice: a cut of 2000 and a share
    // of 5000 for 10 soldiers make 4 times the cost of one. WHOLE is a double, so the product
    // cannot overflow an int.
    WorkCost cost = WorkCost::of(soldier).times((WHOLE - costCut) * soldier.heal_res * count, WHOLE * WHOLE);
    cost.seconds = soldier.heal_time * count * WHOLE / (WHOLE + speed);
    return cost;
}

}  // namespace corvanth
