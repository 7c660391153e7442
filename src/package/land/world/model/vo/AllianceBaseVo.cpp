/*
 * Keeps the state of an alliance's building on the map and derives from it what is shown. The
 * constructor takes the table row and looks up the figure, and updateVo then brings in the
 * server's states, names and garrison and sends events for them. The state text, the effects and
 * the garrison checks are worked out from these fields on every call, so nothing derived has to be
 * refreshed.
 */
#include "package/land/world/model/vo/AllianceBaseVo.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/Lang.h"
#include "config/Texts.h"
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
    // For the four mines the sub-type of the base class becomes the resource; other kinds keep
    // what the base class gave them.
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
    // Compared as sets, so order and repeats do not count: 3, 1, 3 equals 1, 3, and no event is
    // sent.
    if (garrison == _garrisonPlayerList) return;
    _garrisonPlayerList = std::move(garrison);
    dispatchEvent(EVENT::ChANGE_STATE);
    dispatchEvent(EVENT::CHANGE_GARRISON);
}

std::string AllianceBaseVo::getBuildIcon() const { return PathUtil::getGuildManorPath(_cfg.icon); }

constexpr int TEXT_SHOOTING = 25202;

AllianceBaseVo::StateText AllianceBaseVo::getBuildStateStr() const {
    const auto idle = [](int text) { return StateText{lang(text), {170, 170, 170, 255}}; };
    const auto busy = [](int text) { return StateText{lang(text), {242, 192, 95, 255}}; };
    const auto ready = [](int text) { return StateText{lang(text), {93, 213, 90, 255}}; };
    // The order of these checks decides. Construction comes before everything else, and
    // storehouses, mines and towers return before the garrison is looked at. A damaged fortress
    // with a garrison therefore reads as garrisoned, not as damaged.
    if (isUnfinished()) return idle(Texts::UNFINISHED);
    if (isBuilding()) return busy(Texts::WORKING);
    if (isStorehouse()) return isStorage() ? busy(Texts::STORING) : idle(Texts::NOTHING_STORED);
    if (isResBuildType()) return isCollecting() ? busy(Texts::GATHERING) : idle(Texts::NOT_GATHERED);
    if (isTower()) return isDefend() ? busy(TEXT_SHOOTING) : ready(Texts::COMPLETED);
    if (isGarrison()) return busy(Texts::GARRISONED);
    if (isFortress() && isDestoryed()) return busy(Texts::BEING_RAZED);
    if (isFortress() && isDamaged()) return idle(Texts::DAMAGED);
    if (isFortress() && isRepair()) return busy(Texts::REPAIRING);
    return idle(Texts::NO_GARRISON);
}

bool AllianceBaseVo::getIsSelfGuild() const { return Relations::isSelfGuild(_guildID); }
bool AllianceBaseVo::isSelfInFortress() const { return std::ranges::any_of(_garrisonPlayerList, Relations::isSelf); }
bool AllianceBaseVo::isSelfAlliaGarrision() const {
    return isSelfInFortress() || std::ranges::any_of(_garrisonPlayerList, Relations::isAlly);
}

int AllianceBaseVo::getBuildBodyEffectID() const {
    if (!_figure) return 0;
    // A building still under construction is not in this list, so it gets the whole body.
    const bool broken = isUnfinished() || isDestoryed() || isRepair() || isDamaged();
    return broken ? _figure->BodyBrokenEffectId : _figure->BodyEffectId;
}

std::span<const EffectPlacement> AllianceBaseVo::getBuildingEffectList() const {
    // Effects belong to the states of isShowBuilding only. The span points into the figure's row
    // and owns nothing.
    if (!_figure || !isShowBuilding()) return {};
    return isDestoryed() ? _figure->State8EffectList : _figure->State2EffectList;
}

}  // namespace corvanth
