// The store's marches: those on the map, the player's own, those that come at him and those that guard a city.
#include <algorithm>
#include <set>

#include "package/land/world/model/BeaconVo.h"
#include "package/land/world/model/Relations.h"
#include "package/land/world/model/SceneModel.h"
#include "package/land/world/model/vo/MarchVo.h"
#include "package/land/world/model/vo/PlayerCityVo.h"

namespace corvanth {
namespace {

using namespace SceneDefine;

// Gives the first match in list order, or null. The pointer is borrowed: the list keeps the march
// and may drop it.
template <class Test>
MarchVo* findMarch(const std::vector<std::shared_ptr<MarchVo>>& marches, Test test) {
    const auto found = std::ranges::find_if(marches, [&](const auto& march) { return test(*march); });
    return found == marches.end() ? nullptr : found->get();
}

}  // namespace

// --- on the map -----------------------------------------------------------------------------------------------------

void SceneModel::updateMarchInfo(std::span<const pt_march_info> marches) {
    // A set, so that several marches on one target cause one refresh: three on object 7 and one on
    // object 9 make two refreshes and two events.
    std::set<int> targets;
    bool hasOwn = false;
    for (const pt_march_info& info : marches) {
        updateOneMarchInfo(info);
        targets.insert(info.target_obj_id);
        hasOwn |= Relations::isSelf(info.owner_id);
    }
    // Waits until the whole batch is stored, so that no target is refreshed from half of it. The
    // events follow once the targets are up to date.
    for (const int target : targets) updateObjByMarchChange(target);
    if (hasOwn) fireGlobalEvent(Event::UpdateMarchInfoInView);
    for (const int target : targets) fireGlobalEvent(Event::MarchInfoChange, target);
}

void SceneModel::updateOneMarchInfo(const pt_march_info& info) {
    if (MarchVo* known = getMarchInfoById(info.march_id)) {
        // Holds a share of the march through the update, since listeners to the events it sends
        // may take the march out of _marchInfo.
        const auto march = shareOf(*known);
        // Has to be read before updateVo, which overwrites the state.
        const bool stateChanged = march->getState() != info.state;
        march->updateVo(info);
        if (stateChanged) onMarchStateChange(*march);
    } else if (const auto march = addMarch(info); march->isOnTheRoad()) {
        fireGlobalEvent(Event::AddMarchInfo, *march);
    }
}

// The march is filled in and stored before it is announced, so listeners find it complete and
// under its id. A march already stored under that id is replaced.
std::shared_ptr<MarchVo> SceneModel::addMarch(const pt_march_info& info) {
    const auto march = std::make_shared<MarchVo>();
    march->initVo(info);
    _marchInfo[info.march_id] = march;
    if (march->isOnTheRoad()) dispatchEvent(SCENE_EVENT::ADD_MARCH, march.get());
    return march;
}

void SceneModel::addOneMarchSo(const MarchVo& own) {
    if (!_marchInfo.contains(own.getId())) addMarch(own.getInfo());
}

// The old path goes first. Then one of three things follows: a march not on its way home only
// reports the change, one recalled or without a fight gets its new path at once, and one that
// fought gets it after the animation.
void SceneModel::onMarchStateChange(MarchVo& march) {
    const Id64 id = march.getId();
    // Drops a path still pending from the state before, or it could appear on top of the new one.
    _marchPathTimeList.erase(id);
    fireGlobalEvent(Event::OneMarchStateChange, id);
    dispatchEvent(SCENE_EVENT::REMOVE_MARCH_PATH, id);
    if (!march.isHomeward()) return dispatchEvent(SCENE_EVENT::MARCH_CHANGE, &march);
    if (march.isReCall() || !march.isNeedBattle()) return dispatchEvent(SCENE_EVENT::ADD_MARCH_PATH, &march);
    // Keeps the id and not the march, which may be gone or replaced by the time the animation
    // ends; the lookup then decides.
    _marchPathTimeList[id].after(BATTLE_ANIMATION_TIME, [this, id] {  // the way home shows after the fight
        MarchVo* still = getMarchInfoById(id);
        if (still && still->getResidueTime() > 0) dispatchEvent(SCENE_EVENT::ADD_MARCH_PATH, still);
    });
}

void SceneModel::removeMarchInfo(std::span<const Id64> ids) {
    for (Id64 id : ids) {
        _marchPathTimeList.erase(id);
        MarchVo* known = getMarchInfoById(id);
        // A march in the middle of its fight stays on the map, though its pending path has already
        // been dropped.
        if (!known || known->isBattle()) continue;
        const auto march = shareOf(*known);  // lives until the map has let go of it
        // Sent while the march can still be found by its id. RemoveMarch goes out only after it
        // has left the list.
        dispatchEvent(SCENE_EVENT::MARCH_CHANGE, march.get());
        removeOneMarch(id);
        fireGlobalEvent(Event::RemoveMarch, id);
    }
}

void SceneModel::removeOneMarch(Id64 id) {
    _marchPathTimeList.erase(id);
    // The entry leaves the list before its target is refreshed, so that a count over _marchInfo no
    // longer includes it. The extracted node keeps the march alive long enough to read the target,
    // and an unknown id refreshes nothing.
    if (const auto leaving = _marchInfo.extract(id)) updateObjByMarchChange(leaving.mapped()->getTargetObjId());
}

void SceneModel::moveMarches(double seconds) {
    // Works on a copy, because updatePos sends events whose listeners may add or remove marches,
    // and that would upset a loop over _marchInfo itself.
    for (const auto& [id, march] : _marchInfo) _moving.push_back(march);
    // Comparing the pointers leaves out marches that an earlier one's events have removed or
    // replaced under the same id.
    for (const auto& march : _moving)
        if (getMarchInfoById(march->getId()) == march.get()) march->updatePos(seconds);
    _moving.clear();
}

MarchVo* SceneModel::getMarchInfoById(Id64 id) const {
    const auto found = _marchInfo.find(id);
    return found == _marchInfo.end() ? nullptr : found->second.get();
}

// Counts only marches that wait for a monster; for a target of another type the answer is 0.
int SceneModel::getTeamNumAtGid(int objectId) const {
    return static_cast<int>(std::ranges::count_if(_marchInfo, [objectId](const auto& entry) {
        const MarchVo& march = *entry.second;
        return march.getTargetObjId() == objectId && march.isWaiting() &&
               march.getTargetType() == World_SCENE_OBJ_TYPE::MONSTER_TYPE;
    }));
}

void SceneModel::updateObjByMarchChange(int objectId) const {
    if (SceneBaseVo* target = getWorldObjVoById(objectId)) target->updateTeamNum();
}

// --- the player's own -----------------------------------------------------------------------------------------------

void SceneModel::updatePlayerMarch(std::span<const pt_march_info> marches) {
    constexpr std::size_t MOST = 100;  // many times what anybody may send out
    // Only an empty list clears the store. Otherwise marches missing from the list stay, and go
    // through removePlayerMarch.
    if (marches.empty()) _playerMarchInfo.clear();
    for (const pt_march_info& info : marches) {
        MarchVo* march = getSelfMarchInfoById(info.march_id);
        // At the limit only new marches are turned away: with 100 stored, an unknown id is skipped
        // while a stored one is still updated.
        if (!march && _playerMarchInfo.size() >= MOST) continue;
        if (!march) march = _playerMarchInfo.emplace_back(std::make_shared<MarchVo>()).get();
        march->updateVo(info);
        // The cast gives null both for a target that is not found and for one that is no player's
        // city, so either is passed over.
        if (auto* city = dynamic_cast<PlayerCityVo*>(findShownOrWaiting(info.target_obj_id))) city->updateSoldierAid();
    }
    fireGlobalEvent(Event::UpdateMarchInfoInView);
}

void SceneModel::removePlayerMarch(Id64 id) {
    std::erase_if(_playerMarchInfo, [id](const auto& march) { return march->getId() == id; });
    fireGlobalEvent(Event::UpdateMarchInfoInView);
}

MarchVo* SceneModel::getSelfMarchInfoById(Id64 id) const {
    return findMarch(_playerMarchInfo, [id](const MarchVo& march) { return march.getId() == id; });
}

// Prefers a march that is not on its way back. If the first march stored for a target is returning
// and the second still going out, the second is the answer; the returning one is given only when
// there is no other.
MarchVo* SceneModel::getSelfMarchInfoByTargetId(int objectId) const {
    if (MarchVo* outward = getSelfMarchInfoByTargetId2(objectId)) return outward;
    return findMarch(_playerMarchInfo, [&](const MarchVo& march) { return march.getTargetObjId() == objectId; });
}

MarchVo* SceneModel::getSelfMarchInfoByTargetId2(int objectId) const {
    return findMarch(_playerMarchInfo,
                     [&](const MarchVo& march) { return march.getTargetObjId() == objectId && !march.isBack(); });
}

bool SceneModel::isInTeam() const {
    return findMarch(_playerMarchInfo, [](const MarchVo& march) { return !march.isSingleTroop(); });
}

// Judges only the one march that getSelfMarchInfoByTargetId picks, even if several have this
// target.
bool SceneModel::isAlreadyCreateTeam(int objectId) const {
    const MarchVo* march = getSelfMarchInfoByTargetId(objectId);
    return march && march->isLeader();
}

bool SceneModel::checkSoldierAiding(int objectId) const {
    const MarchVo* march = getSelfMarchInfoByTargetId(objectId);
    return march && march->isArrive();
}

// --- coming at him --------------------------------------------------------------------------------------------------

void SceneModel::initBeaconTroopList(std::span<const pt_military_info> troops) {
    // The new list replaces the old one, so a troop that it does not name is gone afterwards.
    _beaconTroopList.clear();
    for (const pt_military_info& info : troops) updateOneBeaconTroopInfo(info);
}

void SceneModel::updateOneBeaconTroopInfo(const pt_military_info& info) {
    // The lookup makes an empty slot for a new id. It has to be filled at once, since
    // getBeaconTroops follows the pointers without a check.
    auto& troop = _beaconTroopList[info.march_id];
    if (!troop) troop = std::make_shared<BeaconVo>();
    troop->parseServerData(info);
}

BeaconVo* SceneModel::getBeaconTroop(Id64 id) const {
    const auto found = _beaconTroopList.find(id);
    return found == _beaconTroopList.end() ? nullptr : found->second.get();
}

// The filter is a member function of BeaconVo. The pointers in the result belong to
// _beaconTroopList and must not be kept beyond the next change to it.
std::vector<BeaconVo*> SceneModel::getBeaconTroops(bool (BeaconVo::*kind)() const) const {
    std::vector<BeaconVo*> troops;
    for (const auto& [id, troop] : _beaconTroopList)
        if ((*troop.*kind)()) troops.push_back(troop.get());
    // Latest start first: 30, 50, 30 becomes 50, 30, 30, and the two equal ones keep their order
    // by id.
    std::ranges::stable_sort(troops, std::greater{}, &BeaconVo::getStartTime);
    return troops;
}

std::vector<BeaconVo*> SceneModel::getAttackList() const { return getBeaconTroops(&BeaconVo::isHostile); }
std::vector<BeaconVo*> SceneModel::getHelpList() const { return getBeaconTroops(&BeaconVo::isSoldierAid); }
std::vector<BeaconVo*> SceneModel::getPveList() const { return getBeaconTroops(&BeaconVo::isPve); }
// One hostile troop that is not ignored is enough. With no hostile troop all_of is true, so there
// is no warning.
bool SceneModel::isShowWronning() const { return !std::ranges::all_of(getAttackList(), &BeaconVo::isIgnore); }

Beacon_Troop_Type::Type SceneModel::getUrgentBeaconTab() const {
    // Help comes up only when nobody attacks; with neither kind the answer is ATTACK.
    return !hasAttackTroop() && hasHelpTroop() ? Beacon_Troop_Type::HELP : Beacon_Troop_Type::ATTACK;
}

// --- guarding a city ------------------------------------------------------------------------------------------------

void SceneModel::initSoldierAidInfo(Id64 playerId, std::span<const pt_march_info> marches) {
    const bool own = Relations::isSelf(playerId);
    // The list for other players holds one city's guards at a time. The player's own is merged
    // instead, and deleteHelpInfo takes entries out of it.
    if (!own) _otherSoldierAidList.clear();
    for (const pt_march_info& info : marches) updateOneSoldierInfo(info, own);
}

void SceneModel::updateOneSoldierInfo(const pt_march_info& info, bool own) {
    // An empty slot marks a march not seen before. This must be noted before the slot is filled,
    // as the event below depends on it.
    auto& march = (own ? _soldierAidList : _otherSoldierAidList)[info.march_id];
    const bool isNew = !march;
    if (isNew) march = std::make_shared<MarchVo>();
    march->updateVo(info);
    // Comes after updateVo, so that a listener who looks up the id finds the march filled in.
    if (isNew && own) fireGlobalEvent(Event::Soldier_Aid_Add, info.march_id);
}

void SceneModel::deleteHelpInfo(std::span<const Id64> ids) {
    for (Id64 id : ids) {
        _soldierAidList.erase(id);
        fireGlobalEvent(Event::Soldier_Aid_Remove, id);
    }
}

std::vector<MarchVo*> SceneModel::getSoldierAidList(Id64 playerId) const {
    // No id at all means the player himself.
    const bool own = !playerId || Relations::isSelf(playerId);
    std::vector<MarchVo*> marches;
    for (const auto& [id, march] : own ? _soldierAidList : _otherSoldierAidList) marches.push_back(march.get());
    // The id settles equal end times, which keeps the order the same from call to call.
    std::ranges::sort(marches, {}, [](const MarchVo* march) { return std::pair(march->getEndTime(), march->getId()); });
    return marches;
}

SceneModel::HelpTroopNum SceneModel::getHelpTroopNum(Id64 playerId) const {
    HelpTroopNum num;
    for (const MarchVo* march : getSoldierAidList(playerId)) {
        ++num.marches;
        num.soldiers += march->getSoldierNum();
    }
    return num;
}

}  // namespace corvanth
