// A rally or a single march in which the alliance attacks or is attacked.
#pragma once

#include <vector>

#include "config/Lang.h"
#include "config/defines/WorldDefine.h"
#include "config/rules/TilePos.h"
#include "package/wars/war/model/vo/TeamMemberVo.h"
#include "protocol/WorldProtocol.h"

namespace corvanth {

class WarDataVo {
public:
    explicit WarDataVo(pt_war_info info) : _info(std::move(info)) {}

    Id64 getId() const { return _info.march_id; }
    int getMarchType() const { return _info.march_type; }
    bool isTeamBattle() const { return static_cast<bool>(_info.team_id); }
    bool isWaiting() const { return _info.state == SceneDefine::MARCH_STATE::WAIT_TEAM; }
    bool isAttack() const;  // of the player's alliance

    std::int64_t getCreateTime() const { return _info.create_time.value(); }
    std::int64_t getStartTime() const { return _info.start_time.value(); }
    std::int64_t getEndTime() const { return _info.end_time.value(); }  // of the gathering, then of the way
    std::int64_t getResidueTime() const;                                // below 0 once it is over
    void setEndTime(std::int64_t time) { _info.end_time = time; }

    // Those who march
    Markup getActorName() const;
    TilePos getLeaderPos() const { return {_info.actor_x, _info.actor_y}; }
    std::string getLeaderIcon() const { return PathUtil::getHeadIcon(_info.actor_head); }
    std::vector<TeamMemberVo> getTeamList() const;  // the leader first
    int getMemberNum() const { return 1 + static_cast<int>(_info.team_list.size()); }

    // Their target
    Markup getTargetName() const;
    Id64 getTargetPlayerId() const { return _info.target_owner_id; }
    TilePos getTargetPos() const { return {_info.target_x, _info.target_y}; }
    std::string getTargetIcon() const { return PathUtil::getHeadIcon(_info.target_head); }
    int getTargetEffectId() const;
    std::string_view getBuildImg() const;  // the badge of a field or a stronghold
    bool isAttackMonster() const { return _info.target_build_type == SceneDefine::World_SCENE_OBJ_TYPE::MONSTER_TYPE; }
    bool isAttackGuildBuild() const {
        return _info.target_build_type == SceneDefine::World_SCENE_OBJ_TYPE::ALLIANCE_BUILD_TYPE;
    }
    std::vector<TeamMemberVo> getDefenseList() const;  // its lord first, if it has one
    int getDefenseNum() const { return 1 + static_cast<int>(_info.help_list.size()); }

private:
    pt_war_info _info;
};

}  // namespace corvanth
