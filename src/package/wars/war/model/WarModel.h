// The alliance's wars, its record of battles, and the lords that it has on its wanted list.
#pragma once

#include <map>
#include <optional>
#include <span>

#include "core/mvc/BaseModel.h"
#include "package/wars/war/model/vo/GuildBuildWarVo.h"
#include "package/wars/war/model/vo/TeamDataVo.h"
#include "package/wars/war/model/vo/WantedVo.h"
#include "package/wars/war/model/vo/WarDataVo.h"
#include "package/wars/war/model/vo/WarRecordVo.h"

namespace corvanth {

struct GuildWarUpdate {
    Id64 id;
    std::span<const pt_war_info> data;  // empty: the war is over
};

struct WarTimeChange {
    Id64 id;
    std::int64_t endTime = 0;
};

struct WantedDetail {
    Id64 playerId;
    int curPoint = 0, maxPoint = 0;
    std::vector<pt_wanted_reward_data> addRewardList;  // what each member has added in all
};

class WarModel : public BaseModel {
public:
    std::optional<std::int64_t> loginTime;  // or that of the latest reconnection

    void resetData();  // the player has left his alliance

    // Wars
    void parseTeamServerData(std::span<const pt_guild_build_war_info> builds, std::span<const pt_war_info> marches);
    void updateWarData(std::span<const pt_war_info> marches);  // the first, if it is held
    void removeWarData(Id64 march) { _wars.erase(march); }
    void updateWarMarchEndTime(Id64 march, std::int64_t time);
    std::vector<WarDataVo> getWarList() const;  // by march type downwards, then the earliest first
    const WarDataVo* getWarInfoById(Id64 march) const;
    const std::map<int, GuildBuildWarVo>& getGuildBuildWarList() const { return _buildWars; }
    void updateWarNum(int wars) { _warNum = wars; }
    int getWarNum() const { return _warNum; }

    // The rally last looked at
    void setTeamTroopInfo(TeamDataVo rally) { _rally = std::move(rally); }
    int getResidueArmyNum() const { return _rally ? _rally->getResidueArmyNum() : 0; }

    // Records
    void parseWarRecordList(std::span<const pt_guild_war_record_data> page);
    std::vector<WarRecordVo> getWarRecord() const;  // the latest first
    void clearRecord() { _records.clear(); }

    // Wanted lords
    void parseWantedList(std::span<const pt_wanted_data> all);
    void updateWantList(const SC_UPDATE_FIGHT_BACK_LIST& change);
    std::vector<WantedVo> getWantedList() const;  // the highest bounty first
    const WantedVo* getWantedInfoById(Id64 player) const;
    Id64 getWantedAttacker(Id64 member) const;  // one who has attacked him
    bool isInFightBackState(Id64 member) const { return static_cast<bool>(getWantedAttacker(member)); }
    void setWantedRedDoc(bool isOn) { _wantedRedDoc = isOn; }
    bool isShowRedDoc() const { return _wantedRedDoc; }

    // Members who have fought back
    void parseActorList(std::span<const pt_wanted_actor_data> all);
    void updateActorList(const SC_UPDATE_ACTOR_LIST& change);
    std::optional<int> checkBeatBackSuccess(Id64 member) const;  // his level

private:
    void addWantedPlayer(const pt_wanted_data& data);
    bool removeWantedPlayer(Id64 player);
    void addOneActor(const pt_wanted_actor_data& data);
    void removeActor(Id64 member);
    void tellStateChange(const WantedVo& wanted);

    std::map<Id64, WarDataVo> _wars;
    std::map<int, GuildBuildWarVo> _buildWars;
    std::optional<TeamDataVo> _rally;
    std::map<int, WarRecordVo> _records;
    std::map<Id64, WantedVo> _wanted;
    std::map<Id64, TeamMemberVo> _actors;
    bool _wantedRedDoc = false;
    int _warNum = 0;
};

}  // namespace corvanth
