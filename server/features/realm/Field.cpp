/*
 * Keeps a gathering as a rate and a start time instead of counting it up, so what the troop holds
 * is worked out from the clock when asked. An arriving march meets receive(), which turns it away,
 * has it fight the gatherer, or passes it to occupy(). replan() sets the goal, the speed and the
 * alarm that ends the stay, and must run again when load or speed changes. The stock shrinks by
 * plunder in isWonBy() and by the gatherer's harvest in onMarchLeaves(), where a bare field
 * vanishes.
 */
#include "server/features/realm/Field.h"

#include <algorithm>
#include <cmath>

#include "config/Params.h"
#include "protocol/WorldProtocol.h"
#include "server/Content.h"
#include "server/Numbers.h"
#include "server/features/march/Battle.h"
#include "server/features/march/Marches.h"
#include "server/features/realm/ObjectKinds.h"
#include "server/features/realm/RealmTexts.h"

namespace corvanth {
namespace {

using namespace SceneDefine;

// Loads grow as level * (level + 1) / 2: level 3 holds 10,000 * 3 * 4 / 2 = 60,000 loads, which
// amountPerLoad() turns into goods. Coin skips this and gives 6 at level 3.
std::int64_t fullAmount(World& world, MoneyType resource, int level) {
    constexpr int LOAD_OF_FIRST_LEVEL = 10'000;
    if (resource == MoneyType::Coin) return 2 * level;
    return std::llround(LOAD_OF_FIRST_LEVEL * level * (level + 1) / 2 * amountPerLoad(world, resource));
}

}  // namespace

Field::Field(World& world, TilePos tile, MoneyType resource, int level)
    : MapObject(world, tile, 1), _resource(resource), _level(level), _amount(fullAmount(world, resource, level)) {}

Site Field::site() const {
    Site site{
        .tile = tile, .type = World_SCENE_OBJ_TYPE::RES_TYPE, .subType = static_cast<int>(_resource), .level = _level};
    site.setOwner(_gatherer ? &_gatherer->owner() : nullptr);
    return site;
}

void Field::addTo(SC_WORLD_MAP_INFO& area) const {
    const Site here = site();
    area.map_resources_list.push_back(
        {id(), tile.x, tile.y, here.subType, _level, here.ownerId(), here.guild, here.guildTag});
}

void Field::tellDetails(Player& player) const {
    const Site here = site();
    player.send(SC_GET_COLLECT_INFO_BY_ID{id(), here.ownerId(), here.name, _amount,
                                          _gatherer ? std::llround(_speed * COLLECT_BASE_RATIO) : 0,
                                          _gatherer ? std::llround(_since) : 0, here.guildTag});
}

void Field::checkMarch(const March& march) const {
    refuseUnless(march.type == MARCH_TYPE::COLLECT || march.type == MARCH_TYPE::SPY, REALM_TEXT::TARGET_GONE);
    refuseUnless(!march.site.isFriendOf(march.owner()), REALM_TEXT::FRIENDS_THERE);
    if (march.type == MARCH_TYPE::SPY) return refuseUnless(_gatherer, REALM_TEXT::NOBODY_TO_SCOUT);
    if (_resource == MoneyType::Stone) checkCityLevel(march.owner(), systemParam(world, Params::STONE_OPENS_AT));
    if (_resource == MoneyType::Iron) checkCityLevel(march.owner(), systemParam(world, Params::IRON_OPENS_AT));
}

// A troop that set out for a free field starts no fight when somebody was quicker.
void Field::receive(March& march) {
    const bool mayFight = march.isHostile && site().isFoeOf(march.owner());
    if (_gatherer && !mayFight) return world.state<Marches>().turnAway(march, REALM_TEXT::OTHERS_WERE_FIRST);
    if (_gatherer && !isWonBy(march)) return world.state<Marches>().sendHome(march);
    if (_amount > 0) occupy(march);
}

bool Field::isWonBy(March& attacker) {
    March& defender = *_gatherer;
    Battle battle(attacker, Ground::Field);
    battle.defendWith(defender, Ground::Field);
    const bool isWon = battle.fight(Battle::IN_THE_FIELD);
    if (isWon) {
        const Money taken = battle.plunder({{_resource, gathered()}});
        const std::int64_t amount = valueIn(taken, _resource);
        // With 100 gathered at 2 a second and 40 of it taken, the start moves on by 20 seconds, so
        // gathered() now says 60. Those 60 leave the stock later, in onMarchLeaves(), so nothing
        // is deducted twice.
        _amount -= amount;
        _goal -= amount;
        _since += amount / _speed;
    }
    battle.announce();
    if (isWon)
        world.state<Marches>().sendHome(defender);
    else
        replan();
    return isWon;
}

void Field::occupy(March& march) {
    _gatherer = &march;
    // A goal of zero makes gathered() return 0 in replan(), whatever speed and start the last
    // gatherer left behind.
    _goal = 0;
    march.stay = Stay{.begin = world.clock.seconds()};
    replan();
    changed();
}

std::int64_t Field::gathered() const {
    // had / _speed * _speed may come out a hair below a whole number, and the cast would then lose
    // a unit.
    constexpr double ROUNDING = 1e-3;
    return std::clamp(static_cast<std::int64_t>((world.clock.now() - _since) * _speed + ROUNDING), std::int64_t{0},
                      _goal);
}

void Field::replan() {
    if (!_gatherer) return;
    // Must be read before goal, speed and start change, since gathered() depends on all three.
    const std::int64_t had = gathered();
    const std::int64_t room = _gatherer->troop.load() - loadOf(world, _gatherer->plunder);
    // Never below what he already has: if losses shrink his load, he keeps it and the stay ends at
    // once.
    _goal = std::max(std::min(_amount, static_cast<std::int64_t>(room * amountPerLoad(world, _resource))), had);
    _speed = _gatherer->troop.gatherSpeed(_resource);
    // Backdated so that gathered() carries on from the same amount: 100 held at a new speed of 4
    // puts the start 25 seconds ago.
    _since = world.clock.now() - had / _speed;
    const int end = static_cast<int>(std::ceil(_since + _goal / _speed));
    world.state<Marches>().stay(*_gatherer, MARCH_STATE::ARRIVE, end);
    setAlarm(end, errand<&Field::endStay>(*this));
}

void Field::endStay() { world.state<Marches>().sendHome(*_gatherer); }

void Field::onMarchLeaves(March& march) {
    const std::int64_t amount = gathered();
    if (amount > 0) march.stay->gathered[_resource] = amount;
    _amount -= amount;
    _gatherer = nullptr;
    stopAlarm();
    if (_amount > 0)
        changed();
    else
        vanish();
}

KEPT_OBJECT(Field)

}  // namespace corvanth
