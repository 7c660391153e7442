// The alliance's wars, and the lords that it has on its wanted list.
#pragma once

#include <map>
#include <optional>
#include <span>

#include "core/mvc/BaseModel.h"
#include "protocol/GuildProtocol.h"
#include "protocol/WorldProtocol.h"

namespace corvanth {

struct GuildWarUpdate {
    Id64 id;
    std::span<const pt_war_info> data;  // empty: the war is over
};

struct WarTimeChange {
    Id64 id;
    std::int64_t endTime = 0;
};

class WarModel : public BaseModel {
public:
    std::vector<pt_guild_build_war_info> buildWars;
    std::map<Id64, pt_war_info> wars;  // by march
    int warNum = 0;
    bool hasNewWanted = false;              // since the player last looked
    std::optional<std::int64_t> loginTime;  // or that of the latest reconnection

    void parseTeamServerData(std::span<const pt_guild_build_war_info> builds, std::span<const pt_war_info> marches);
    void updateWarData(std::span<const pt_war_info> marches);
    void removeWarData(Id64 march) { wars.erase(march); }

    void setTeamTroopInfo(const SC_GET_TEAM_MARCH_INFO& rally);
    int getResidueArmyNum() const { return _rallyRoom; }  // of the rally last looked at

    void setWantedList(const SC_FIGHT_BACK_LIST& list);
    const pt_wanted_data* getWantedInfoById(Id64 player) const;
    bool isInFightBackState(Id64 player) const;  // a wanted lord has attacked him
    Id64 getWantedAttacker(Id64 player) const;   // that lord
    bool checkBeatBackSuccess(Id64 player) const;

private:
    SC_FIGHT_BACK_LIST _fightBack;
    int _rallyRoom = 0;
};

}  // namespace corvanth
