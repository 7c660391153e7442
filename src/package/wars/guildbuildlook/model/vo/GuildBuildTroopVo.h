// A march that stays in an alliance's building, or is on its way there.
#pragma once

#include <string>
#include <vector>

#include "config/Lang.h"
#include "package/land/world/model/vo/TroopVo.h"

namespace corvanth {

struct pt_guild_build_troop_data;

struct GuildBuildTroopVo {
    explicit GuildBuildTroopVo(const pt_guild_build_troop_data& data);

    bool isMasert() const { return ownerID == masterID; }
    bool isSelf() const;
    bool isSameGuildMember() const;
    int getArmyTotalNum() const;
    Markup getGuildTitleStr() const;  // "[燕云]", or nothing
    Markup getStateStr() const;       // in its colour; nothing for most states on the road

    Id64 marchID, ownerID, masterID;
    std::string ownerName, guildTitle;
    int ownerHead, state;
    std::vector<TroopVo> troops;
};

}  // namespace corvanth
