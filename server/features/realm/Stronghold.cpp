/*
 * Takes a stronghold from its garrison to its last tribute. An arriving march fights the garrison
 * while there is one and later the holder, and whoever wins occupies the place. Each tribute is
 * paid by an alarm that sets the next one. When the holder leaves, the alarm is set for the ruin
 * instead, unless another march moves in before it rings.
 */
#include "server/features/realm/Stronghold.h"

#include <algorithm>

#include "config/defines/ItemDefine.h"
#include "config/rows/WorldRows.h"
#include "protocol/WorldProtocol.h"
#include "server/Content.h"
#include "server/features/bag/Trade.h"
#include "server/features/march/Battle.h"
#include "server/features/march/MarchDeeds.h"
#include "server/features/march/Marches.h"
#include "server/features/realm/Monster.h"
#include "server/features/realm/ObjectKinds.h"
#include "server/features/realm/RealmTexts.h"

namespace corvanth {
namespace {

using namespace SceneDefine;

constexpr int EMPTY_SECONDS = Calendar::HOUR;  // then it falls into ruin

}  // namespace

Stronghold::Stronghold(World& world, TilePos tile, const MonsterRow& row)
    : MapObject(world, tile, row.range), _row(row), _tributesLeft(row.count) {}

Site Stronghold::site() const {
    Site site = siteOf(world, tile, _row);
    site.setOwner(_holder ? &_holder->owner() : nullptr);
    return site;
}

void Stronghold::addTo(SC_WORLD_MAP_INFO& area) const {
    const Site here = site();
    // The name is taken only with a holder: without one setOwner() leaves whatever siteOf() has
    // put there.
    area.map_strong_hold_list.push_back({id(), tile.x, tile.y, _row.key, here.ownerId(), _holder ? here.name : "",
                                         _isGuarded ? 0 : 1, here.guild, here.guildTag});
}

void Stronghold::tellDetails(Player& player) const {
    const Site here = site();
    // Seconds to the next tribute, or the full interval while nobody holds the place.
    const int remaining = _holder ? _nextTribute - world.clock.seconds() : _row.param_time;
    player.send(SC_GET_STRONG_HOLD_INFO_BY_ID{id(), here.ownerId(), _holder ? here.name : "", _tributesLeft, remaining,
                                              _tributesPaid, here.guildTag});
}

void Stronghold::checkMarch(const March& march) const {
    refuseUnless(march.type == MARCH_TYPE::STRONGHOLD || march.type == MARCH_TYPE::SPY, REALM_TEXT::TARGET_GONE);
    refuseUnless(!march.site.isFriendOf(march.owner()), REALM_TEXT::FRIENDS_THERE);
    refuseUnless(march.type != MARCH_TYPE::SPY || _holder || _isGuarded, REALM_TEXT::NOBODY_TO_SCOUT);
}

Findings Stronghold::scout() const {
    Findings findings = MapObject::scout();
    if (_isGuarded) findings.monsters = soldiersOf(world, _row);
    return findings;
}

void Stronghold::receive(March& march) {
    // Asked on arrival, since the place can change hands while a march is under way.
    const bool mayFight = march.isHostile && site().isFoeOf(march.owner());
    if (_holder && !mayFight) return world.state<Marches>().turnAway(march, REALM_TEXT::OTHERS_WERE_FIRST);
    // With neither garrison nor holder the place is taken without a battle.
    const bool isTaken = _isGuarded ? beatsGarrison(march) : !_holder || beatsHolder(march);
    if (isTaken)
        occupy(march);
    else
        world.state<Marches>().sendHome(march);
}

bool Stronghold::beatsGarrison(March& attacker) {
    Battle battle(attacker, Ground::Open);
    // The garrison is made anew from its row for each battle, so a beaten attacker leaves no
    // losses behind for the next.
    battle.defendWith(_row, soldiersOf(world, _row));
    _isGuarded = !battle.fight(Battle::AGAINST_MONSTERS);
    if (!_isGuarded) {
        Party& winner = battle.result().attackers.parties.front();
        // Entered in the result before announce(), so that it is there when the battle is made
        // known.
        winner.award = content(world).getConfig<GiftRow>(_row.reward).fix_award;
        award(attacker.owner(), winner.award, SOURCE_ITEM_ATTACK_MONSTER);
    }
    battle.announce();
    return !_isGuarded;
}

bool Stronghold::beatsHolder(March& attacker) {
    Battle battle(attacker, Ground::Open);
    battle.defendWith(*_holder, Ground::Open);
    const bool isWon = battle.fight(Battle::IN_THE_FIELD);
    battle.announce();
    if (isWon) world.state<Marches>().sendHome(*_holder);
    return isWon;
}

void Stronghold::occupy(March& march) {
    const int now = world.clock.seconds();
    _holder = &march;
    _nextTribute = now;
    march.stay = Stay{.begin = now};
    // The stay ends with the last tribute: with 3 left at 600 seconds each, they fall due after
    // 600, 1200 and 1800 seconds, and the stay lasts 1800.
    world.state<Marches>().stay(march, MARCH_STATE::ARRIVE, now + _tributesLeft * _row.param_time);
    awaitTribute();
    changed();
}

void Stronghold::awaitTribute() {
    // Counts on from the time that was due and not from the clock, so a late alarm does not push
    // back the later ones.
    _nextTribute += _row.param_time;
    setAlarm(_nextTribute, errand<&Stronghold::payTribute>(*this));
}

void Stronghold::payTribute() {
    const auto& gifts = content(world).getConfig<GiftRow>();
    Awards tribute = gifts.require(_row.fixed).fix_award;
    const GiftRow& extras = gifts.require(_row.random);
    // One extra gift, from the choices if the row has some, else from its fixed awards.
    tribute.push_back(world.random.pick(extras.choice_list.empty() ? extras.fix_award : extras.choice_list));
    award(_holder->owner(), tribute, SOURCE_ITEM_DEFEND_STRONG_HOLD);
    append(_holder->stay->items, tribute);
    ++_tributesPaid;
    if (--_tributesLeft > 0)
        awaitTribute();
    else
        vanish();
}

// Resets the count of paid tributes, which occupy() does not. After a lost battle this has to run
// before occupy(), or it would wipe out the new holder.
void Stronghold::onMarchLeaves(March&) {
    _holder = nullptr;
    _tributesPaid = 0;
    setAlarm(world.clock.now() + EMPTY_SECONDS, errand<&Stronghold::vanish>(*this));
    changed();
}

KEPT_OBJECT(Stronghold)

}  // namespace corvanth
