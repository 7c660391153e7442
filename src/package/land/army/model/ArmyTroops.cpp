/*
 * Answers how many troops the player has by joining two sources: the army model for those in the
 * city and the scene model for those on marches. City counts go through countInCity, which filters
 * by kind, and march counts go through ownTroops, which picks the player's share of each march.
 * The lists for the screens are built on these two and grouped by training building. Nothing is
 * stored here, so each call reflects the models as they are.
 */
#include "package/land/army/model/ArmyTroops.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "core/GameMode.h"
#include "package/land/world/model/SceneModel.h"
#include "package/land/world/model/vo/MarchVo.h"

namespace corvanth {
namespace {

int sum(const std::vector<SoldierCount>& soldiers) {
    int all = 0;
    for (const SoldierCount& kind : soldiers) all += kind.num;
    return all;
}

// Allies in the same march do not count.
std::vector<const TroopVo*> ownTroops() {
    // The pointers lead into the marches' own troop lists, so use them at once and do not keep
    // them. A march without a troop of his adds nothing.
    std::vector<const TroopVo*> troops;
    for (const auto& march : model<SceneModel>().getSelfMarchInfo())
        if (const auto own = std::ranges::find_if(march->getTroopList(), &TroopVo::isSelf);
            own != march->getTroopList().end())
            troops.push_back(&*own);
    return troops;
}

// The lowest comes first.
std::pair<int, int> selectOrder(const ArmySoldierBaseVo& soldier, int rule) {
    // Keys are negated so that an ascending sort puts the highest first: level 3 of type 2 gives
    // {-3, 2}, ahead of level 1 of type 1 with {-1, 1}. An unknown rule gives equal keys, which
    // leaves the order as it was.
    switch (rule) {
        case SELECT_SOLDIER_TYPE::LEVEL:
            return {-soldier.getLv(), soldier.getType()};
        case SELECT_SOLDIER_TYPE::WEIGHT:
            return {-soldier.getFreeWeight(), soldier.getType()};
        case SELECT_SOLDIER_TYPE::SPEED:
            return {-soldier.getMarchSpeed(), soldier.getType()};
        case SELECT_SOLDIER_TYPE::MATCH:
            return {-soldier.getType(), -soldier.getLv()};
        default:
            return {};
    }
}

}  // namespace

std::vector<SoldierGroup> groupByBuilding(std::vector<SoldierCount> soldiers) {
    const auto building = [](const SoldierCount& kind) { return ArmySoldierBaseVo(kind.id).getCfg().build_type.id; };
    // The loop below compares a soldier only with the last group, so those of one building must
    // stand together. With 1001 and 1002 from building 5 and 2001 from building 3, the result is
    // 3: {2001}, then 5: {1002, 1001}.
    std::ranges::sort(soldiers, {}, [&](const SoldierCount& kind) { return std::pair(building(kind), -kind.id); });
    std::vector<SoldierGroup> groups;
    for (const SoldierCount& kind : soldiers) {
        if (groups.empty() || groups.back().buildType != building(kind)) groups.push_back({building(kind), {}});
        groups.back().list.push_back(kind);
    }
    return groups;
}

ArmySoldierBaseVo ArmyTroops::getArmyVoById(int soldier) {
    const auto& troops = model<ArmyModel>().getArmyList();
    const auto found = troops.find(soldier);
    return found == troops.end() ? ArmySoldierBaseVo(soldier) : found->second;
}

int ArmyTroops::getArmyOutNum(int soldier) {
    int count = 0;
    for (const TroopVo* troop : ownTroops())
        for (const ArmyVo& kind : troop->getArmyList())
            if (kind.getId() == soldier) count += kind.getHealNum();
    return count;
}

int ArmyTroops::getArmyAllNumOut() {
    int count = 0;
    for (const TroopVo* troop : ownTroops()) count += troop->getTotalNum();
    return count;
}

int ArmyTroops::getArmyNum(int soldier) {
    return model<ArmyModel>().getArmyList().contains(soldier) ? getArmyInNum(soldier) + getArmyOutNum(soldier) : 0;
}

std::vector<SoldierCount> ArmyTroops::countInCity(bool (*isOfKind)(int type)) {
    std::vector<SoldierCount> counts;
    for (const auto& [id, soldier] : model<ArmyModel>().getArmyList())
        if (soldier.getInCityNum() > 0 && isOfKind(soldier.getType())) counts.push_back({id, soldier.getInCityNum()});
    return counts;
}

int ArmyTroops::getArmyAllNumInCity() { return sum(countInCity(isSoldierType)); }
int ArmyTroops::getTrapAllNum() { return sum(countInCity(isTrapType)); }

std::vector<ArmySoldierBaseVo> ArmyTroops::getArmyListInCity(int rule) {
    std::vector<ArmySoldierBaseVo> list;
    for (const SoldierCount& kind : countInCity(isSoldierType)) list.push_back(getArmyVoById(kind.id));
    // The sort is stable over a list that comes by rising id, so soldiers with equal keys stay in
    // that order.
    std::ranges::stable_sort(list, {}, [rule](const ArmySoldierBaseVo& soldier) { return selectOrder(soldier, rule); });
    return list;
}

std::vector<SoldierGroup> ArmyTroops::getArmyListShowInWarFlag(int kind) {
    if (kind != SOLDIERS_IN_CITY && kind != TRAPS) return {};
    return groupByBuilding(countInCity(kind == TRAPS ? isTrapType : isSoldierType));
}

std::vector<TroopOut> ArmyTroops::getTroopsOut() {
    std::vector<TroopOut> list;
    for (const TroopVo* troop : ownTroops()) {
        std::vector<SoldierCount> soldiers;
        // groupByBuilding looks each soldier up in the catalogue and would throw for one it lacks,
        // so such kinds are dropped first. The troop's total below is not reduced by them.
        for (const ArmyVo& kind : troop->getArmyList())
            if (getArmyUnlockLv(kind.getId())) soldiers.push_back({kind.getId(), kind.getTatalNum()});
        list.push_back({static_cast<int>(list.size()) + 1, troop->getCaptainList(), groupByBuilding(soldiers),
                        troop->getTotalNum()});
    }
    return list;
}

std::optional<int> ArmyTroops::getArmyUnlockLv(int soldier) {
    // Uses find, which gives null for a missing row, where building a record would throw.
    const SoldierRow* row = Game->Config.getConfig<SoldierRow>().find(soldier);
    return row ? std::optional(row->building_unlock) : std::nullopt;
}

}  // namespace corvanth
