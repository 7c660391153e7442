// A march on its way to the player or his troops, as the watchtower sees it. What it cannot see yet is 0 or empty.
#pragma once

#include <cstdint>

#include "config/Lang.h"
#include "config/rules/WorldGeometry.h"
#include "package/land/world/model/TeamMemberTroopVo.h"

namespace corvanth {

class BeaconVo {
public:
    using Kind = SceneDefine::MARCH_TYPE::Type;

    void parseServerData(const pt_military_info& info);

    Id64 getId() const { return _info.march_id; }
    std::int64_t getStartTime() const { return _info.start_time.value(); }
    std::int64_t getTotalTime() const { return _info.end_time.value() - getStartTime(); }
    std::int64_t getResidueTime() const;  // below 0 once it is over

    Markup getName() const;  // with the alliance in its colour
    const std::string& getGuildName() const { return _info.guild_name; }
    int getheadIcon() const { return _info.player_icon ? int(_info.player_icon) : 1; }
    int getCityLv() const { return _info.city_lvl; }
    TilePos getCityPos() const { return {_info.city_x, _info.city_y}; }
    TilePos getTargetPos() const { return {_info.target_x, _info.target_y}; }
    int getTargetType() const { return _info.target_build_type; }
    Markup getTargetName() const;
    std::string getTypeRes() const;  // the picture of its kind

    int getSolderNum() const { return _info.soldier_num; }
    int getMemberNum() const { return _info.member_num; }
    const std::vector<TroopVo>& getTroopList() const { return _troopList; }
    const std::vector<TeamMemberTroopVo>& getMemberList() const { return _memberList; }
    const std::vector<pt_attr32>& getScienceList() const { return _info.science_list; }
    const std::vector<pt_attr32>& getSkillList() const { return _info.skill_list; }

    bool isAttack() const { return _info.march_type == Kind::CITY; }
    bool isSpy() const { return _info.march_type == Kind::SPY; }
    bool isAtkCollect() const { return _info.march_type == Kind::COLLECT; }
    bool isAtkStrongHold() const { return _info.march_type == Kind::STRONGHOLD; }
    bool isCreateTeam() const { return _info.march_type == Kind::TEAM_CREATE; }
    bool isOnMarchTeam() const { return _info.march_type == Kind::TEAM_WAR; }
    bool isAttackGuildBuild() const { return _info.march_type == Kind::MARCH_TYPE_CASTLE; }
    bool isSoldierAid() const { return _info.march_type == Kind::SOLDIER_AID; }
    bool isPve() const { return isAtkStrongHold(); }
    bool isHostile() const;

    bool isIgnore() const { return _info.ignore == 1; }  // the player has seen enough of it
    void setIgonreState(bool ignore) { _info.ignore = ignore ? 1 : 0; }

private:
    pt_military_info _info;
    std::vector<TroopVo> _troopList;
    std::vector<TeamMemberTroopVo> _memberList;
};

}  // namespace corvanth
