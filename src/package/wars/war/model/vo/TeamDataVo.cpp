/*
 * Turns the server's answer about one rally into a list of marches and answers from it who takes
 * part, how many soldiers there are and what the player may order. The leader's march is both in
 * the list and held by itself, so an update through the list shows in the rally's own times and
 * state. Calls that speak of that march need hasLeader() to be true first.
 */
#include "package/wars/war/model/vo/TeamDataVo.h"

#include <algorithm>

#include "package/land/world/model/Relations.h"
#include "package/land/world/model/vo/MarchVo.h"
#include "package/wars/war/model/WarParty.h"
#include "protocol/WorldProtocol.h"

namespace corvanth {

using namespace SceneDefine;

TeamDataVo::TeamDataVo(const SC_GET_TEAM_MARCH_INFO& info)
    : _targetPlayer(info.targetPlayerId),
      _guildTitle(info.guild_title),
      _ownerName(info.owner_name),
      _buildName(info.buildName),
      _targetLevel(info.object_lvl),
      _maxSoldiers(info.max_limit),
      _maxMembers(info.maxMember) {
    for (const pt_march_info& march : info.marchList)
        _marches.emplace_back(std::make_shared<MarchVo>())->updateVo(march);
    // Equal creation times keep the order in which the server sent them.
    std::ranges::stable_sort(_marches, {}, &MarchVo::getCreateTime);
    // Stays null if the list lacks a march with this id.
    _leader = getMarchById(info.march_id);
}

// The projection works on the shared pointers because std::invoke dereferences them. An unknown id
// gives null.
std::shared_ptr<MarchVo> TeamDataVo::getMarchById(Id64 id) const {
    const auto found = std::ranges::find(_marches, id, &MarchVo::getId);
    return found == _marches.end() ? nullptr : *found;
}

// Includes the leader's soldiers. The free room is the maximum less this sum: 1000 with marches of
// 300 and 450 leaves 250.
int TeamDataVo::getSoldierNum() const {
    int soldiers = 0;
    for (const auto& march : _marches) soldiers += march->getSoldierNum();
    return soldiers;
}

bool TeamDataVo::isWaiting() const { return _leader->isWaiting(); }
bool TeamDataVo::isStart() const { return _leader->isStart(); }
std::int64_t TeamDataVo::getTotalTime() const { return _leader->getTotalTime(); }
std::int64_t TeamDataVo::getResidueTime() const { return _leader->getResidueTime(); }

Markup TeamDataVo::getTargetName() const {
    // An alliance building goes by its own name, any other target by its owner's.
    return WarParty::withBrackets(_guildTitle, isGuildBuild() ? _buildName : _ownerName);
}

TilePos TeamDataVo::getTargetPos() const { return _leader->getEndTilePos(); }

int TeamDataVo::getTargetEffectId() const {
    return WarParty::getEffectId(_leader->getTargetType(), _leader->getTargetSubType(), _targetLevel,
                                 _leader->getMonsterTid());
}

bool TeamDataVo::isGuildBuild() const { return _leader->getTargetType() == World_SCENE_OBJ_TYPE::ALLIANCE_BUILD_TYPE; }

bool TeamDataVo::isAttack() const { return !Relations::isAlly(_targetPlayer); }
bool TeamDataVo::isLeader() const { return _leader->isSelfOwner(); }
bool TeamDataVo::isTargetToSelf() const { return Relations::isSelf(_targetPlayer); }
// The leader's march is in the list too, so he counts as having joined.
bool TeamDataVo::IsAlreadyJoin() const { return std::ranges::any_of(_marches, &MarchVo::isSelfOwner); }

TeamDataVo::Orders TeamDataVo::getOrdersFor(const MarchVo& march) const {
    // Sending back is for the one who leads the rally or is its target. He cannot send back his
    // own march, nor one that isFollow() reports.
    const bool commands = isLeader() || isTargetToSelf();
    // Here isLeader() asks about the given march, not about the player. At 0 seconds left there is
    // nothing to speed up.
    return {.speedUp = !march.isLeader() && march.isStart() && march.getResidueTime() > 0,
            .sendBack = commands && !march.isSelfOwner() && !march.isFollow()};
}

void TeamDataVo::updateMarchEndTime(Id64 id, std::int64_t time) {
    if (const auto march = getMarchById(id)) march->setEndTime(time);
}

void TeamDataVo::removeMarch(Id64 id) {
    // Takes the march out of the list, and so out of the member and soldier counts. If it is the
    // leader's, _leader still keeps it alive.
    std::erase_if(_marches, [id](const auto& march) { return march->getId() == id; });
}

bool TeamDataVo::noteArrivals() {
    bool hasArrival = false;
    for (const auto& march : _marches) {
        // The leader is told apart by pointer, which works because _leader comes from this very
        // list. The time must be below 0: a march with exactly 0 left is still on its way.
        if (march == _leader || !march->isStart() || march->getResidueTime() >= 0) continue;
        // Works on a copy of the data in which the state alone changes, then feeds it back through
        // updateVo as a server update would be.
        pt_march_info arrived = march->getInfo();
        arrived.state = static_cast<int>(MARCH_STATE::WAIT_TEAM);
        march->updateVo(arrived);
        hasArrival = true;
    }
    return hasArrival;
}

}  // namespace corvanth
