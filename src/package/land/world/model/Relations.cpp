#include "package/land/world/model/Relations.h"

#include "config/defines/WorldDefine.h"
#include "package/common/global/model/KingData.h"
#include "package/people/guild/model/GuildModel.h"
#include "package/wars/war/model/WarModel.h"

namespace corvanth {

using namespace SceneDefine;

bool Relations::isSelf(Id64 player) { return player && player == kingData().kingId; }
bool Relations::isSelfGuild(Id64 guild) { return guild && guild == kingData().guildId; }
bool Relations::isAlly(Id64 player) { return model<GuildModel>().getIsSelfMember(player); }
bool Relations::isAllyOrApplicant(Id64 player) { return model<GuildModel>().getGuildMemberVoByID(player) != nullptr; }
bool Relations::isSelfAllianceBuild(int objectId) { return model<GuildModel>().isSelfAllianceBuild(objectId); }

int Relations::getEnemyState(Id64 player) {
    const auto* wanted = model<WarModel>().getWantedInfoById(player);
    return wanted ? wanted->getEnemyLv() : 0;
}

int Relations::getAllyState(Id64 player) {
    const auto& wars = model<WarModel>();
    if (wars.checkBeatBackSuccess(player)) return PLAYER_STATE::Beat_Back;
    return wars.isInFightBackState(player) ? PLAYER_STATE::Recover : 0;
}

}  // namespace corvanth
