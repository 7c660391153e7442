/*
 * Answers questions about the siege of one alliance building from the server message it wraps,
 * working out sides, names and remaining time at the moment of the call.
 */
#include "package/wars/war/model/vo/GuildBuildWarVo.h"

#include "config/ConfigManager.h"
#include "config/rows/WorldFigureRows.h"
#include "core/GameMode.h"
#include "package/common/global/model/GameData.h"
#include "package/land/world/model/Relations.h"
#include "package/wars/war/model/WarParty.h"

namespace corvanth {

// The side follows from the building's owner: if it is not the player's own guild's, his alliance
// is the one attacking.
bool GuildBuildWarVo::isAttack() const { return !Relations::isSelfGuild(_info.target_guild_id); }

// Falls below 0 once the end time has passed.
std::int64_t GuildBuildWarVo::getResidueTime() const { return getEndTime() - gameData().getServerTime(); }

Markup GuildBuildWarVo::getActorName() const { return WarParty::withTag(_info.guild_title, _info.name); }

std::vector<TeamMemberVo> GuildBuildWarVo::getTeamList() const {
    std::vector<TeamMemberVo> team;
    // The level keeps its default of 1, as it has no meaning for a besieger here.
    for (const pt_war_member_data& member : _info.team_list) team.push_back({member.player_id, member.head_id});
    return team;
}

Markup GuildBuildWarVo::getTargetName() const {
    return WarParty::withBrackets(_info.target_guild_title, _info.target_build_name);
}

int GuildBuildWarVo::getTargetEffectId() const {
    // The figure is looked up by the building's sub type; without a row the effect is 0.
    const auto* figure = Game->Config.getConfig<GuildBuildFigureRow>().find(_info.target_build_sub_type);
    return figure ? int{figure->BodyBrokenEffectId} : 0;
}

}  // namespace corvanth
