// An alliance building that is being torn down, by the player's alliance or from it.
#pragma once

#include <vector>

#include "config/Lang.h"
#include "config/rules/TilePos.h"
#include "package/wars/war/model/vo/TeamMemberVo.h"
#include "protocol/WorldProtocol.h"

namespace corvanth {

class GuildBuildWarVo {
public:
    explicit GuildBuildWarVo(pt_guild_build_war_info info) : _info(std::move(info)) {}

    int getId() const { return _info.target_obj_id; }
    bool isAttack() const;                                          // of the player's alliance
    std::int64_t getEndTime() const { return _info.time.value(); }  // when it falls
    std::int64_t getResidueTime() const;

    Markup getActorName() const;
    std::vector<TeamMemberVo> getTeamList() const;

    Markup getTargetName() const;
    TilePos getTargetTilePos() const { return {_info.target_x, _info.target_y}; }
    int getTargetEffectId() const;  // its ruin

private:
    pt_guild_build_war_info _info;
};

}  // namespace corvanth
