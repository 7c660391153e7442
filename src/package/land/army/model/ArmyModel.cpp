/*
 * Keeps one record for each kind of soldier, filled from the server's list and then read by the
 * counting methods, which look only at what is in the city.
 */
#include "package/land/army/model/ArmyModel.h"

#include "core/GameMode.h"
#include "core/events/CityEvents.h"
#include "platform/ProtectedCall.h"
#include "protocol/ProtocolType.h"

namespace corvanth {

ArmyModel::ArmyModel() : _tables(Game->Config) {}

// A kind seen for the first time gets a record built from the catalogue; a known one only has its
// numbers overwritten. If the constructor throws, nothing is inserted.
void ArmyModel::parseServerData(const std::vector<pt_army_info>& troops) {
    // One soldier that the catalogue lacks must not lose the others.
    for (const pt_army_info& info : troops)
        nx::protectedCall([&] { _armyList.try_emplace(info.id, info.id).first->second.parseServerData(info); });
    fireGlobalEvent(Event::ARMY_SQUARE_CHANGE);
}

int ArmyModel::getArmyInNum(int soldier) const {
    const auto found = _armyList.find(soldier);
    return found == _armyList.end() ? 0 : found->second.getInCityNum();
}

std::map<int, int> ArmyModel::getArmyTypeNumDic() const {
    std::map<int, int> counts;
    for (const auto& [id, soldier] : _armyList)
        if (const auto building = soldier.getTrainBuildType()) counts[*building] += soldier.getInCityNum();
    return counts;
}

// The map runs by rising id and a tie does not replace the leader, so 50 of 1001 and 50 of 1002
// give 1001.
int ArmyModel::getMaxInNumArmyId() const {
    int best = 0, most = 0;
    for (const auto& [id, soldier] : _armyList) {
        if (soldier.getInCityNum() <= most) continue;
        best = id;
        most = soldier.getInCityNum();
    }
    return best;
}

}  // namespace corvanth
