#include "package/land/world/model/vo/AllianceBaseVo.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/Lang.h"
#include "core/GameMode.h"
#include "core/utils/PathUtil.h"
#include "package/land/world/model/Relations.h"
#include "protocol/ProtocolType.h"

namespace corvanth {

using namespace SceneDefine;

AllianceBaseVo::AllianceBaseVo(const GuildBuildRow& row, bool synchronous)
    : SceneBaseVo(World_SCENE_OBJ_TYPE::ALLIANCE_BUILD_TYPE),
      _cfg(row),
      _figure(Game->Config.getConfig<GuildBuildFigureRow>().find(row.subtype)),
      _isSynchronous(synchronous) {
    _size = row.range;
    if (isFood()) _subType = RESOURCE_TYPE::FOOD;
    if (isWood()) _subType = RESOURCE_TYPE::WOOD;
    if (isStone()) _subType = RESOURCE_TYPE::STONE;
    if (isIron()) _subType = RESOURCE_TYPE::IRON;
}

void AllianceBaseVo::updateVo(const pt_map_guild_build_info& info) {
    place(info.id, {info.x, info.y});
    _guildID = info.guild_id;
    change(_troopsState, info.state, EVENT::GUILD_BUILD_TROOPS_STATE);
    change(_buildState, info.build_state, EVENT::GUILD_BUILD_STATE);
    change(_guildName, info.guild_title, EVENT::GUILD_CHANGE);
    change(_playerName, info.build_name, EVENT::GUILD_BUILD_NAME);
    std::set<Id64> garrison(info.garrison_player_list.begin(), info.garrison_player_list.end());
    if (garrison == _garrisonPlayerList) return;
    _garrisonPlayerList = std::move(garrison);
    dispatchEvent(EVENT::ChANGE_STATE);
    dispatchEvent(EVENT::CHANGE_GARRISON);
}

std::string AllianceBaseVo::getBuildIcon() const { return PathUtil::getGuildManorPath(_cfg.icon); }

AllianceBaseVo::StateText AllianceBaseVo::getBuildStateStr() const {
    const auto idle = [](int text) { return StateText{lang(text), {170, 170, 170, 255}}; };
    const auto busy = [](int text) { return StateText{lang(text), {242, 192, 95, 255}}; };
    const auto ready = [](int text) { return StateText{lang(text), {93, 213, 90, 255}}; };
    if (isUnfinished()) return idle(25206);
    if (isBuilding()) return busy(25201);
    if (isStorehouse()) return isStorage() ? busy(25203) : idle(25265);
    if (isResBuildType()) return isCollecting() ? busy(10082) : idle(25264);
    if (isTower()) return isDefend() ? busy(25202) : ready(506001);
    if (isGarrison()) return busy(25197);
    if (isFortress() && isDestoryed()) return busy(25336);
    if (isFortress() && isDamaged()) return idle(25321);
    if (isFortress() && isRepair()) return busy(25322);
    return idle(25198);
}

bool AllianceBaseVo::getIsSelfGuild() const { return Relations::isSelfGuild(_guildID); }
bool AllianceBaseVo::isSelfInFortress() const { return std::ranges::any_of(_garrisonPlayerList, Relations::isSelf); }
bool AllianceBaseVo::isSelfAlliaGarrision() const {
    return isSelfInFortress() || std::ranges::any_of(_garrisonPlayerList, Relations::isAlly);
}

int AllianceBaseVo::getBuildBodyEffectID() const {
    if (!_figure) return 0;
    const bool broken = isUnfinished() || isDestoryed() || isRepair() || isDamaged();
    return broken ? _figure->BodyBrokenEffectId : _figure->BodyEffectId;
}

std::span<const EffectPlacement> AllianceBaseVo::getBuildingEffectList() const {
    if (!_figure || !isShowBuilding()) return {};
    return isDestoryed() ? _figure->State8EffectList : _figure->State2EffectList;
}

}  // namespace corvanth
