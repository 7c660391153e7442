/*
 * Answers for one war who attacks, who defends and how the target is named and pictured, all from
 * the server message it wraps. The target's type decides which fields count, above all whether the
 * guild or the owner settles the side.
 */
#include "package/wars/war/model/vo/WarDataVo.h"

#include "package/common/global/model/GameData.h"
#include "package/land/world/model/Relations.h"
#include "package/wars/war/model/WarParty.h"

namespace corvanth {

bool WarDataVo::isAttack() const {
    // An alliance building is judged by the guild that owns it, other targets by the player who
    // does.
    return isAttackGuildBuild() ? !Relations::isSelfGuild(_info.target_guild_id)
                                : !Relations::isAlly(_info.target_owner_id);
}

std::int64_t WarDataVo::getResidueTime() const { return getEndTime() - gameData().getServerTime(); }

Markup WarDataVo::getActorName() const { return WarParty::withBrackets(_info.owner_guild_title, _info.owner_name); }

Markup WarDataVo::getTargetName() const { return WarParty::withBrackets(_info.target_guild_title, _info.target_name); }

std::vector<TeamMemberVo> WarDataVo::getTeamList() const {
    // The leader is not taken from team_list but from the war's own fields, so with two members in
    // that list the result has three heads.
    std::vector<TeamMemberVo> team{{_info.owner_id, _info.actor_head}};
    for (const pt_war_member_data& member : _info.team_list) team.push_back({member.player_id, member.head_id});
    return team;
}

std::vector<TeamMemberVo> WarDataVo::getDefenseList() const {
    std::vector<TeamMemberVo> defenders;
    // An alliance building has no lord to put first. With two helpers a city gives three
    // defenders, such a building two.
    if (!isAttackGuildBuild()) defenders.push_back({_info.target_owner_id, _info.target_head});
    for (const pt_war_member_data& helper : _info.help_list) defenders.push_back({helper.player_id, helper.head_id});
    return defenders;
}

int WarDataVo::getTargetEffectId() const {
    return WarParty::getEffectId(_info.target_build_type, _info.target_build_sub_type, _info.target_build_lvl,
                                 _info.target_tid);
}

// The names are literals, so the view stays valid after the call. Targets without a badge give an
// empty one.
std::string_view WarDataVo::getBuildImg() const {
    if (_info.target_build_type == SceneDefine::World_SCENE_OBJ_TYPE::RES_TYPE) return "resIcon.png";
    return isAttackMonster() ? "strongIcon.png" : "";
}

}  // namespace corvanth
