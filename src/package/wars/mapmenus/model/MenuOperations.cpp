/*
 * Decides which operations the map menu offers for an object or an empty tile. getMenuList finds
 * the object's type and passes it to the function for that type, which lists its offers, each with
 * its condition, and lets shown keep and sort those that hold. The conditions are read from the
 * object and the player's models at the moment of the call, so a menu has to be asked for again
 * after a change. The last two functions compare a target's strength with the player's own.
 */
#include "package/wars/mapmenus/model/MenuOperations.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/Param.h"
#include "config/Params.h"
#include "config/defines/DuelDefine.h"
#include "config/rules/WorkCost.h"
#include "core/GameMode.h"
#include "package/common/global/model/KingData.h"
#include "package/goods/kingskill/model/KingSkillModel.h"
#include "package/land/building/model/BuildModel.h"
#include "package/land/building/model/vo/CityBuildBaseVo.h"
#include "package/land/world/model/SceneModel.h"
#include "package/land/world/model/vo/AllianceBaseVo.h"
#include "package/land/world/model/vo/MarchVo.h"
#include "package/land/world/model/vo/PlayerCityVo.h"
#include "package/land/world/model/vo/ResourceVo.h"
#include "package/land/world/model/vo/StrongHoldVo.h"
#include "package/people/guild/model/GuildModel.h"

namespace corvanth {
namespace {

using namespace SceneMenuOpera::SCENE_OPER_TYPE;
using Operations = std::vector<MenuOperation>;

constexpr int DRESS_FROM_LEVEL = 5, SCOUTS_FROM_LEVEL = 2;

// One row of a menu table: the operation and whether its condition held. The conditions of all
// rows are evaluated before shown runs, so none may rely on an earlier row having been refused.
struct Offer {
    MenuOperation operation;
    bool shows;
};

Operations shown(std::initializer_list<Offer> offers) {
    Operations list;
    for (const Offer& offer : offers)
        if (offer.shows) list.push_back(offer.operation);
    // The order of MenuOperation decides how the buttons follow each other; moving rows in the
    // tables changes nothing.
    std::ranges::sort(list);
    return list;
}

// The tower may not be built yet, so the null test must come first.
bool hasScouts() {
    const CityBuildBaseVo* tower = model<BuildModel>().getBuildVoByBuildType(BUILD_TYPE::BeaconTower);
    return tower && tower->getBuildLev() >= SCOUTS_FROM_LEVEL;
}

bool hasWarHall() { return model<BuildModel>().getHasBuildType(BUILD_TYPE::WarHall); }
bool canRally() { return kingData().getHasGuild() && hasWarHall(); }

Operations getCityBuildBtnList(const PlayerCityVo& city) {
    // Exactly one of the three holds. The own city is taken out first, since it might count as
    // allied too.
    const bool own = city.isSelf(), ally = !own && city.isAlliance(), foreign = !own && !ally;
    // A wanted city swaps the attack and rally buttons for those of beating back. That rally asks
    // for the war hall alone, while the plain one also needs a guild and a target of sufficient
    // level.
    const bool wanted = city.isEnemy(), aiding = city.isSoldierAiding();
    const int ralliesFrom = Game->Config.getSystemParam(Params::RALLY_TARGET_LEVEL);
    return shown({{PLAYER_INFO, true},
                  {DRESS, own && city.getLv() >= DRESS_FROM_LEVEL},
                  {SIGN, own},
                  {SET_HERO, own},
                  {BUFF, own},
                  {RETREAT, aiding},
                  {ARMY_DETAILED, aiding},
                  {ARMY_AID, ally && !aiding},
                  {BEAT_BACK_FOR_OTHER, ally && city.isRecover()},
                  {INVESTIGAT, foreign && hasScouts()},
                  {ATK, foreign && !wanted},
                  {ATK_GROUP, foreign && !wanted && city.getLv() >= ralliesFrom && canRally()},
                  {BEAT_BACK, wanted},
                  {BEAT_BACK_WITH_OTHER, wanted && hasWarHall()},
                  {DUEL, foreign && model<KingSkillModel>().checkIsCanDuelSkill()}});
}

Operations getResMenuList(const ResourceVo& field) {
    // isSelf and isAlliance are asked about the collector, so they count just while the field is
    // taken. A free field offers its description and OCCUPY; an ally's offers the description and
    // PLAYER_INFO, but no attack.
    const bool taken = field.isCollecting(), own = taken && field.isSelf();
    const bool foreign = taken && !own && !field.isAlliance();
    return shown({{DESCRIPTION, true},
                  {OCCUPY, !taken},
                  {PLAYER_INFO, taken && !own},
                  {RETREAT, own},
                  {INVESTIGAT, foreign && hasScouts()},
                  {ATK, foreign}});
}

Operations getGuildBuildBtnList(const AllianceBaseVo& building) {
    const bool ours = building.getIsSelfGuild(), defensive = building.isDefendBuildType();
    // Another guild's defensive building is hostile unless the own alliance has its garrison in
    // it.
    const bool hostile = !ours && defensive && !building.isSelfAlliaGarrision();
    // The own guild's defensive building can be attacked too once it is destroyed, but it is not
    // scouted, as that asks for hostile.
    const bool attackable = hostile || (ours && defensive && building.isDestoryed());
    const bool yields = building.isResBuildType() && (building.isFinished() || building.isCollecting());
    // The comparison for GUILD_FUN_CHECK holds in two cases: the own guild's fortress, and another
    // guild's building that is no fortress. COLLECT is withheld while a march of the player
    // already has this building as its target.
    return shown({{RETREAT, building.isSelfInFortress()},
                  {INVESTIGAT, hostile && hasScouts()},
                  {ATK, attackable},
                  {ATK_GROUP, attackable && canRally()},
                  {GUILD_FUN_CHECK, ours == building.isFortress()},
                  {GUILD_CHECK, ours || defensive},
                  {GUILD_BUILD, ours && building.isNeedBuild()},
                  {GUILD_DEFEND, ours && defensive && building.isFinished()},
                  {COLLECT, ours && yields && !model<SceneModel>().getSelfMarchInfoByTargetId(building.getId())},
                  {GUILD_FIRE, building.isCannon()},
                  {GUILD_STORAGE_RES, building.isCanStoreRes()},
                  {GUILD_GETBACK_RES, building.isCanGetResOut()},
                  {REPAIR, ours && (building.isDamaged() || building.isRepair())}});
}

Operations getMarchMenuList(const MarchVo& march) {
    // A tapped path gets the same three buttons whoever owns the march. The list skips shown, so
    // it keeps the order written here.
    if (march.getSelectType() == SceneDefine::World_SCENE_OBJ_TYPE::MARCH_PATH_TYPE)
        return {GO_START, GO_TROOP, GO_END};
    // A march on its way out can be called back: by its leader as dissolving the team, by anyone
    // else as a plain recall.
    const bool own = march.isSelfOwner(), settingOut = own && march.isStart();
    return shown({{ARMY_DETAILED, own && march.isOnTheRoad() && !march.isShowSPY() && !march.isStoredRes()},
                  {RECAll, settingOut && !march.isLeader()},
                  {DISSOLVE_TEAM, settingOut && march.isLeader()},
                  {ADD_SPEED, own || march.isSelfTeam()}});
}

Operations getStrongHodeMenuList(const StrongHoldVo& stronghold) {
    const bool held = stronghold.isPlayerOn(), own = held && stronghold.isSelf();
    // Alliance counts only while a player holds the place. Held by NPC troops or by nobody, it is
    // not friendly and can be attacked, but scouting needs a player there.
    const bool friendly = own || (held && stronghold.isAlliance());
    return shown({{PLAYER_INFO, held && !own},
                  {RETREAT, own},
                  {DEFENDER_TROOP, own || stronghold.isNpcOn()},
                  {INVESTIGAT, held && !friendly && hasScouts()},
                  {OCCUPY_AWARD, true},
                  {ATK, !friendly}});
}

}  // namespace

Operations getAreaMenuList(bool isNeutralZone) {
    const bool mayBuild = kingData().getHasGuild() && model<GuildModel>().getSelfIsGuildOfficialPosition2();
    return shown({{MOVE, true}, {GUILD_BUILD_PLACE, mayBuild && !isNeutralZone}});
}

Operations getMenuList(const SceneBaseVo& object) {
    // The first cast that fits wins, so a type derived from another one listed here would have to
    // be tested before it. An object of no listed type gets an empty menu.
    if (const auto* city = dynamic_cast<const PlayerCityVo*>(&object)) return getCityBuildBtnList(*city);
    if (const auto* field = dynamic_cast<const ResourceVo*>(&object)) return getResMenuList(*field);
    if (const auto* building = dynamic_cast<const AllianceBaseVo*>(&object)) return getGuildBuildBtnList(*building);
    if (const auto* march = dynamic_cast<const MarchVo*>(&object)) return getMarchMenuList(*march);
    if (const auto* stronghold = dynamic_cast<const StrongHoldVo*>(&object)) return getStrongHodeMenuList(*stronghold);
    return {};
}

bool isWorthADuel(std::int64_t power, int cityLevel) {
    // The level limit works one way: a target of a higher level gives a negative difference and
    // passes, however large the gap.
    return power >= DUEL_LEAST_POWER && kingData().mainCityLevel - cityLevel <= DUEL_MOST_LEAD;
}

bool isFarStronger(std::int64_t power) {
    constexpr std::int64_t WHOLE = WorkCost::WHOLE;
    const int lead = Game->Config.getSystemParam(Params::STRONGER_TARGET_LEAD);
    // Multiplied out instead of divided, so no fraction is lost. The lead is a part of WHOLE: if
    // it is a fifth, a player with a power of 1000 finds 1201 far stronger, but not 1200.
    return power * WHOLE > kingData().fight * (WHOLE + lead);
}

}  // namespace corvanth
