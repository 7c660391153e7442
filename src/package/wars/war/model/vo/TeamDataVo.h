// One rally in full. Target, times and state are those of its leader's march. Copies share their marches.
#pragma once

#include <memory>
#include <vector>

#include "config/Lang.h"
#include "config/rules/TilePos.h"
#include "protocol/Protocol.h"

namespace corvanth {

class MarchVo;
struct SC_GET_TEAM_MARCH_INFO;

class TeamDataVo {
public:
    using Marches = std::vector<std::shared_ptr<MarchVo>>;
    struct Orders {
        bool speedUp = false, sendBack = false;
        bool operator==(const Orders&) const = default;
    };

    explicit TeamDataVo(const SC_GET_TEAM_MARCH_INFO& info);

    bool hasLeader() const { return _leader != nullptr; }  // all that speaks of his march needs it
    MarchVo& getLeaderMarchVo() const { return *_leader; }
    const Marches& getMarchList() const { return _marches; }  // the earliest first
    std::shared_ptr<MarchVo> getMarchById(Id64 id) const;

    int getMemberNum() const { return static_cast<int>(_marches.size()); }
    int getMaxMemberNum() const { return _maxMembers; }
    int getSoldierNum() const;
    int getMaxSoldierNum() const { return _maxSoldiers; }
    int getResidueArmyNum() const { return _maxSoldiers - getSoldierNum(); }

    bool isWaiting() const;
    bool isStart() const;
    std::int64_t getTotalTime() const;
    std::int64_t getResidueTime() const;

    Markup getTargetName() const;
    Id64 getTargetPlayerId() const { return _targetPlayer; }
    TilePos getTargetPos() const;
    int getTargetEffectId() const;
    bool isGuildBuild() const;

    // What it is to the player
    bool isAttack() const;
    bool isLeader() const;
    bool isTargetToSelf() const;
    bool IsAlreadyJoin() const;
    Orders getOrdersFor(const MarchVo& march) const;  // one of its own, or of the aid in its target

    void updateMarchEndTime(Id64 march, std::int64_t time);
    void removeMarch(Id64 march);
    bool noteArrivals();  // a member whose time is up waits, before the server says so; true when there is one

private:
    Marches _marches;
    std::shared_ptr<MarchVo> _leader;
    Id64 _targetPlayer;
    std::string _guildTitle, _ownerName, _buildName;
    int _targetLevel, _maxSoldiers, _maxMembers;
};

}  // namespace corvanth
