/*
 * Answers what a march needs to know about its target: the march type, destination, costs, limits
 * and the order to send. A rally to join is a target that is itself a MarchVo, so many answers
 * branch on getRally first. The constructor fixes the march type, the aid room and the duel mark
 * once, while the other answers are read from the kept record at each call and can change with it.
 * Without a march type there is no order.
 */
#include "package/wars/mapmenus/model/MarchGoal.h"

#include <utility>

#include "config/defines/ArmyDefine.h"
#include "config/defines/AttributeDefine.h"
#include "package/land/world/model/SceneModel.h"
#include "package/land/world/model/vo/AllianceBaseVo.h"
#include "package/land/world/model/vo/MarchVo.h"
#include "package/land/world/model/vo/PlayerCityVo.h"
#include "package/land/world/model/vo/ResourceVo.h"
#include "package/land/world/model/vo/StrongHoldVo.h"
#include "package/wars/mapmenus/model/Gathering.h"
#include "package/wars/war/model/WarModel.h"

namespace corvanth {
namespace {

using Kind = SceneDefine::MARCH_TYPE::Type;

constexpr int TEXT_ALLY_CITY = 10043, TEXT_ENEMY_CITY = 10044, TEXT_RALLY = 28017;

template <class Vo>
const Vo* as(const std::shared_ptr<SceneBaseVo>& target) {
    return dynamic_cast<const Vo*>(target.get());
}

}  // namespace

MarchGoal::MarchGoal(SceneBaseVo& target, int rallyChoice)
    : _target(shareOf(target)), _rallyChoice(rallyChoice), _aidRoom(target.getAidNum()) {
    // The initializer list has already read the aid room, so the record can be reset here. Before
    // that line it would be lost to this march.
    target.setAidMaxNum(0);
    // Must come before findMarchType, which reads _isDuel to tell a duel from a plain attack on a
    // city.
    if (auto* city = dynamic_cast<PlayerCityVo*>(&target)) _isDuel = std::exchange(city->isDuel, false);
    _marchType = findMarchType();
}

// Aid to an ally, work on a guild building and a duel leave the shield up whatever the target
// says. For a rally the kept record is asked; for other targets the map's present record comes
// first, and the kept one serves when the map has none.
bool MarchGoal::endsShield() const {
    const bool isPeaceful = isAllyCity() || _marchType == Kind::GUILD_BUILD || _isDuel;
    // The place may have come to a foe, and after a lost connection the map has a new record of it.
    const SceneBaseVo* now = getRally() ? nullptr : model<SceneModel>().findShownOrWaiting(_target->getId());
    return !isPeaceful && (now ? now : _target.get())->endsShield();
}

const MarchVo* MarchGoal::getRally() const { return as<MarchVo>(_target); }

// A field counts while nobody collects there. What is no field must be an alliance building that
// can be collected from.
bool MarchGoal::isGathering() const {
    if (const auto* field = as<ResourceVo>(_target)) return !field->isCollecting();
    const auto* mine = as<AllianceBaseVo>(_target);
    return mine && mine->isCanCollect();
}

Markup MarchGoal::getName() const {
    if (isCity()) return lang(isAllyCity() ? TEXT_ALLY_CITY : TEXT_ENEMY_CITY);
    return getRally() ? lang(TEXT_RALLY) : Markup(escapeMarkup(_target->getShowTypeName()));
}

TilePos MarchGoal::getDestination() const {
    return getRally() ? getRally()->getBeginTilePos() : _target->getPosition();
}

// Joining a rally costs energy just when the rally goes against a monster.
int MarchGoal::getEnergyCost() const {
    const MarchVo* rally = getRally();
    if (rally && rally->getTargetType() != SceneDefine::World_SCENE_OBJ_TYPE::MONSTER_TYPE) return 0;
    return _target->getUsePower();
}

// Known for a target that is a MonsterBaseVo; a stronghold among these must still be held by its
// NPC troops.
std::optional<int> MarchGoal::getDefenderPower() const {
    const auto* monster = as<MonsterBaseVo>(_target);
    const auto* stronghold = as<StrongHoldVo>(_target);
    if (!monster || (stronghold && !stronghold->isNpcOn())) return {};
    return monster->getFight();
}

// An aid room of zero or less means that there is no limit, not that nobody fits. For a rally the
// number is passed on as it is, so there zero does mean full.
std::optional<int> MarchGoal::getRoom() const {
    if (getRally()) return model<WarModel>().getResidueArmyNum();
    return _aidRoom > 0 ? std::optional(_aidRoom) : std::nullopt;
}

int MarchGoal::getAmount() const {
    if (!isGathering()) return 0;
    const auto* field = as<ResourceVo>(_target);
    // isGathering has let through just these two types, so the second cast cannot give null.
    return field ? field->getCurResWeight() : as<AllianceBaseVo>(_target)->getCurResWeight();
}

double MarchGoal::getLoadRatio() const {
    return _target->isResType() ? Gathering::getLoadRatio(_target->getSubType()) : 1;
}

double MarchGoal::getSlowDown() const {
    return isEnemyCity() ? as<PlayerCityVo>(_target)->checkInSlowDown().value_or(1) : 1;
}

int MarchGoal::getSpeedAttribute() const {
    if (isMonster()) return KING_MONSTER_MARCH_SPEED;
    if (isAllyCity()) return KING_HELP_MARCH_SPEED;
    return getRally() ? KING_MASS_MARCH_SPEED : 0;
}

int MarchGoal::getFirstRule() const { return isGathering() ? SELECT_SOLDIER_TYPE::WEIGHT : SELECT_SOLDIER_TYPE::LEVEL; }

HeroDefine::CHOOSE_ACT MarchGoal::getHeroAct() const {
    return isGathering() ? HeroDefine::CHOOSE_ACT::Collect : HeroDefine::CHOOSE_ACT::March;
}

MarchGoal::DetailType MarchGoal::getDetailType() const {
    return isGathering() ? Collect : isMonster() ? Monster : Battle;
}

// The order of the tests decides. An ally's city gets aid even if a rally was chosen, a rally goes
// before a duel, and on an alliance building it goes before building. The own guild's building
// counts as an attack target once it is destroyed.
std::optional<int> MarchGoal::findMarchType() const {
    if (_target->isResType()) return Kind::COLLECT;
    if (_target->isNormalMonster()) return Kind::MONSTER;
    if (_target->isStrongHold()) return Kind::STRONGHOLD;
    if (_target->isEliteMonseter()) return Kind::TEAM_CREATE;
    if (getRally()) return Kind::TEAM_JOIN;
    if (isCity() && _target->isAlliance()) return Kind::SOLDIER_AID;
    if (isCity()) return startsRally() ? Kind::TEAM_CREATE : _isDuel ? Kind::DUEL : Kind::CITY;
    const auto* building = as<AllianceBaseVo>(_target);
    if (!building) return {};
    if (startsRally()) return Kind::TEAM_CREATE;
    return building->getIsSelfGuild() && !building->isDestoryed() ? Kind::GUILD_BUILD : Kind::MARCH_TYPE_CASTLE;
}

std::optional<CS_WORLD_MARCH> MarchGoal::getOrder() const {
    if (!_marchType) return {};
    // The leader's object goes into id and the rally's march into value, whereas other orders name
    // the target in id and use value for the rally choice.
    if (const MarchVo* rally = getRally())
        return CS_WORLD_MARCH{.id = rally->getActorObjId(), .type = *_marchType, .value = rally->getId()};
    return CS_WORLD_MARCH{
        .id = _target->getId(), .type = *_marchType, .value = {*_marchType == Kind::TEAM_CREATE ? _rallyChoice : 0}};
}

}  // namespace corvanth
