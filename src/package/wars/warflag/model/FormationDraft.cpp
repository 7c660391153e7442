/*
 * Builds an editable formation from a saved one and the player's present stock. The constructor
 * makes one entry for each kind of soldier he owns, without traps; afterwards setCount alone
 * changes the counts, while heroes are set directly. Totals, load and power are worked out from
 * the entries on each call, so no sum has to be kept in step.
 */
#include "package/wars/warflag/model/FormationDraft.h"

#include "package/common/global/model/KingData.h"
#include "package/goods/hero/model/HeroModel.h"
#include "package/land/army/model/ArmyModel.h"
#include "package/land/army/model/ArmyTroops.h"

namespace corvanth {

FormationDraft::FormationDraft(int number, const WarFlagTeamSettingVo& saved)
    : number(number),
      heroes(saved.getHeroList()),
      _limit(static_cast<int>(kingData().getAttrValue(KING_FIGHT_ARMY_NUM))) {
    for (const auto& [id, soldier] : model<ArmyModel>().getArmyList()) {
        Kind kind{soldier, ArmyTroops::getArmyNum(id)};
        if (soldier.isTrapType() || kind.maxNum <= 0) continue;
        // Stock may have shrunk since the saving: 500 saved with 300 left becomes 300.
        for (const pt_army_data& chosen : saved.getArmyList())
            if (chosen.id == id) kind.selectNum = std::clamp<int>(chosen.num, 0, kind.maxNum);
        _kinds.push_back(kind);
    }
    // Kinds of one level keep their order. Nothing sorts later, so an index stays valid for
    // setCount.
    std::ranges::stable_sort(_kinds, std::greater{}, [](const Kind& kind) { return kind.soldier.getLv(); });
}

int FormationDraft::setCount(int index, int wanted) {
    Kind& kind = _kinds.at(index);
    // Room is what the other kinds leave: a limit of 1000 and a total of 900, 200 of them of this
    // kind, give 300. A saved formation above the limit can make it negative, which ends as 0.
    const int room = _limit - (getTotal() - kind.selectNum);
    return kind.selectNum = std::max(std::min({wanted, kind.maxNum, room}), 0);
}

int FormationDraft::getTotal() const {
    int total = 0;
    for (const Kind& kind : _kinds) total += kind.selectNum;
    return total;
}

std::int64_t FormationDraft::getLoad() const {
    std::int64_t load = 0;
    for (const Kind& kind : _kinds) load += std::int64_t{kind.soldier.getFreeWeight()} * kind.selectNum;
    return load;
}

std::int64_t FormationDraft::getHeroPower() const {
    std::int64_t power = 0;
    for (const int hero : heroes)
        if (hero) power += model<HeroModel>().getHero(hero).getFight();
    return power;
}

std::int64_t FormationDraft::getPower() const {
    double power = 0;
    for (const Kind& kind : _kinds) power += kind.soldier.getPower() * kind.selectNum;
    return getHeroPower() + static_cast<std::int64_t>(power);
}

std::vector<pt_army_data> FormationDraft::getArmyList() const {
    std::vector<pt_army_data> list;
    for (const Kind& kind : _kinds)
        if (kind.selectNum > 0) list.push_back({kind.soldier.getID(), kind.selectNum, 0});
    return list;
}

}  // namespace corvanth
