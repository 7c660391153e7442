/*
 * Keeps the server's record of a march and derives from it the names, picture and hostility that
 * are shown.
 */
#include "package/land/world/model/BeaconVo.h"

#include "config/Texts.h"
#include "package/common/global/model/GameData.h"

namespace corvanth {

using namespace SceneDefine;

void BeaconVo::parseServerData(const pt_military_info& info) {
    _info = info;
    // Both lists are replaced whole, so nothing of an earlier message remains.
    _troopList = std::vector<TroopVo>(info.troops_list.begin(), info.troops_list.end());
    _memberList = std::vector<TeamMemberTroopVo>(info.team_member_list.begin(), info.team_member_list.end());
}

std::int64_t BeaconVo::getResidueTime() const { return _info.end_time - gameData().getServerTime(); }

Markup BeaconVo::getName() const {
    // The result is markup, so a player's name containing a tag must be escaped to appear as plain
    // text.
    if (_info.guild_name.empty()) return Markup(escapeMarkup(_info.player_name));
    return replaceRegTag("<font color='#f8f998'>[%s]</font>%s", {_info.guild_name, _info.player_name});
}

Markup BeaconVo::getTargetName() const {
    using namespace World_SCENE_OBJ_TYPE;
    // Among alliance buildings only the fortress has a name here; the others give an empty one.
    const int type = getTargetType();
    if (type == ALLIANCE_BUILD_TYPE)
        return _info.target_build_sub_type == GUILD_BUILD_SUB_TYPE::FORTRESS ? lang(Texts::GUILD_FORTRESS) : Markup();
    // The only monster that a player's troops stand in is a stronghold.
    const int name = getWorldObjInfo(type == World_SCENE_OBJ_TYPE::MONSTER_TYPE ? STRONGHOLD_TYPE : type).name;
    return name ? lang(name) : Markup();
}

std::string BeaconVo::getTypeRes() const {
    if (isSoldierAid()) return "helptype.png";
    if (isSpy()) return "looktype.png";
    // Whatever is left, a plain attack or a marching team alike, gets the attack picture.
    return isCreateTeam() ? "teamWar.png" : "attacktype.png";
}

bool BeaconVo::isHostile() const {
    // Soldier aid is left out, being help and not a threat.
    return isAttack() || isSpy() || isAtkCollect() || isAtkStrongHold() || isCreateTeam() || isOnMarchTeam() ||
           isAttackGuildBuild();
}

}  // namespace corvanth
