/*
 * Carries a fight from the mustering of the marches to the deeds that tell of it. Constructor and
 * defendWith turn troops into parties, fight lets the engine decide and writes the losses back
 * into marches, Army and Hospital, and plunder and announce work on the result that is left. The
 * lists of marches and of parties run in parallel, so index i must mean the same troop in both.
 * Defenders therefore have to be added before fight, and plunder before announce if the loot is to
 * be told.
 */
#include "server/features/march/Battle.h"

#include <algorithm>

#include "config/rows/WorldRows.h"
#include "server/Content.h"
#include "server/Deeds.h"
#include "server/features/army/Hospital.h"
#include "server/features/city/City.h"
#include "server/features/hero/Heroes.h"
#include "server/features/march/MarchDeeds.h"
#include "server/features/march/MarchNews.h"
#include "server/features/march/Marches.h"
#include "server/features/realm/PlayerCity.h"

namespace corvanth {
namespace {

using namespace SceneDefine;

constexpr int TOWER_ATTACK_EFFECT = 10;
constexpr int HERO_EXP_A_LEVEL = 20;  // of a beaten monster

std::vector<Squad> squadsOf(const Soldiers& soldiers) {
    std::vector<Squad> squads;
    // Kinds of soldiers with a count of zero or less make no squad.
    for (const auto& [soldier, num] : soldiers)
        if (num > 0) squads.push_back({.soldier = soldier, .num = num});
    return squads;
}

// The squads are a copy of the troop's numbers. The real soldiers stay untouched until takeLosses.
Party partyOf(const Troop& troop, Ground ground) {
    return {.player = troop.player,
            .home = cityOf(*troop.player).tile,
            .heroes = troop.describeHeroes(),
            .bonuses = troop.fightBonuses(ground),
            .squads = squadsOf(troop.soldiers)};
}

Deed::Foe foeAt(const Site& site, int marchType) {
    using enum Deed::Foe;
    if (marchType == MARCH_TYPE::DUEL) return Other;  // it is fought before the city
    if (site.isCity()) return City;
    if (site.isField()) return Field;
    if (site.isMonster(MONSTER_TYPE::NORMAL)) return Monster;
    if (site.isMonster(MONSTER_TYPE::ELITE)) return Elite;
    return site.isMonster(MONSTER_TYPE::STRONGHOLD) ? Stronghold : Other;
}

void keepRecord(King& king, const Party& party, bool isAttacker, bool hasWon) {
    king.add(hasWon ? KING_WIN : KING_FAIL, 1);
    if (isAttacker) king.add(hasWon ? KING_ATTACK_WIN : KING_ATTACK_FAIL, 1);
    if (!isAttacker && hasWon) king.add(KING_DEFEND_WIN, 1);
    // This fight has been added above, so the divisor is not zero even for a first one. Three wins
    // and one defeat give three quarters of WHOLE.
    king.set(KING_WIN_RATE, king.get(KING_WIN) * Bonuses::WHOLE / (king.get(KING_WIN) + king.get(KING_FAIL)));
    king.add(KING_KILL, party.sum(&Squad::kills));
    king.add(KING_ARMY_DAMAGE, party.sum(&Squad::dead));
}

}  // namespace

Soldiers hospitalize(Player& player, const Soldiers& wounded) {
    if (wounded.empty()) return {};
    const Soldiers dead = player.state<Hospital>().admit(wounded);
    // Those the hospital did not admit are dead. Of 50 wounded with 20 turned away, it announces
    // 30 admitted and 20 dead.
    player.world.announce(Deed::Hospitalized{player, countOf(wounded) - countOf(dead), countOf(dead)});
    return dead;
}

// The site is kept as a copy, so announce speaks of the place as it was before the fight, even if
// the caller has changed its holder by then.
Battle::Battle(March& attacker, Ground ground)
    : _world(attacker.owner().world),
      _site(attacker.target->site()),
      _attackers(_world.state<Marches>().rallyOf(attacker)) {
    for (const March* march : _attackers) _result.attackers.parties.push_back(partyOf(march->troop, ground));
}

void Battle::defendWith(March& march, Ground ground) {
    _defenders.push_back(&march);
    _result.defenders.parties.push_back(partyOf(march.troop, ground));
}

void Battle::defendWith(Player& lord, bool withWorks) {
    // Whoever fights without a march gets a null here, to keep the index in step with the parties.
    _defenders.push_back(nullptr);
    Party& party = _result.defenders.parties.emplace_back(partyOf(Troop::atHomeOf(lord), Ground::OwnCity));
    if (!withWorks) return;
    party.traps = squadsOf(lord.state<Army>().traps());
    const Bonuses& bonuses = lord.state<Bonuses>();
    const std::int64_t towers = lord.state<City>().effectSum(BUILD_TYPE::ArrowTower, TOWER_ATTACK_EFFECT);
    // The sum of the towers' effects is raised by the attack bonus first, and that result by the
    // speed bonus.
    _result.defenders.towerAttack =
        static_cast<double>(bonuses.raise(bonuses.raise(towers, KING_TOWER_ATTACK), KING_TOWER_SPEED));
}

void Battle::defendWith(const MonsterRow& monster, const Soldiers& soldiers) {
    _defenders.push_back(nullptr);
    // The party has no player, so takeLosses and count pass over it.
    _result.defenders.parties.push_back({.monster = monster.key, .home = _site.tile, .squads = squadsOf(soldiers)});
    _result.defenders.standsToTheLast = true;
}

bool Battle::fight(const Stakes& stakes) {
    showBattle(*_attackers.front());
    _result.attackers.fate = stakes.attackers;
    _result.defenders.fate = stakes.defenders;
    // One draw from the world's generator seeds a separate one for this fight.
    const Random luck(_world.random.next());
    // Both sides are moved into the engine and come back in the result, so their fates must be set
    // beforehand. The parties must return in the order they went in, as the loops below pair them
    // with the marches by index.
    _result = corvanth::fight(content(_world), std::move(_result.attackers), std::move(_result.defenders), luck);
    for (std::size_t i = 0; i < _attackers.size(); ++i) takeLosses(_result.attackers.parties[i], _attackers[i]);
    for (std::size_t i = 0; i < _defenders.size(); ++i) takeLosses(_result.defenders.parties[i], _defenders[i]);
    return _result.attackersWon;
}

// The wounded of a march go with it.
void Battle::takeLosses(Party& party, March* march) {
    if (!party.player) return;
    Soldiers lost, wounded;
    for (const std::vector<Squad>* squads : {&party.squads, &party.traps})
        for (const Squad& squad : *squads) {
            // Lost are the dead and the wounded together, for neither can go on fighting; the
            // wounded are noted a second time to be cared for.
            if (squad.survivors() < squad.num) lost[squad.soldier] = squad.dead + squad.wounded;
            if (squad.wounded) wounded[squad.soldier] = squad.wounded;
        }
    if (!march) {
        // The army gives up all the lost first, then the hospital takes in the wounded among them.
        party.player->state<Army>().loseAtHome(lost);
        const Soldiers dead = hospitalize(*party.player, wounded);
        for (Squad& squad : party.squads) {
            const int died = valueIn(dead, squad.soldier);
            // The party's figures are corrected for those without a bed, since announce sums them
            // up later. With 10 dead and 40 wounded, of whom 15 find no bed, the squad ends with
            // 25 dead and 25 wounded, and at most 25 saved.
            squad.dead += died;
            squad.wounded -= died;
            squad.saved = std::min(squad.saved, squad.wounded);
        }
        return;
    }
    _world.state<Marches>().spendEnergy(*march);
    party.player->state<Army>().loseAway(lost);
    for (const auto& [soldier, num] : lost)
        if ((march->troop.soldiers[soldier] -= num) == 0) march->troop.soldiers.erase(soldier);
    for (const auto& [soldier, num] : wounded) march->troop.wounded[soldier] += num;
    if (march->isStaying() && !lost.empty()) tellAnew(*march);
}

// Each troop takes the same share of every resource, by what it can carry.
Money Battle::plunder(const Money& goods) {
    std::int64_t room = 0;
    for (const March* march : _attackers) room += march->troop.load();
    // The divisor is the larger of the attackers' room and the goods' load, and at least 1.
    // Marches that can carry 300 and 100, before goods with a load of 800, take 3/8 and 1/8 of
    // each resource: of 600 wood, 225 and 75. If the room is larger than the goods, they divide
    // the goods by their shares of the room.
    const std::int64_t whole = std::max({room, loadOf(_world, goods), std::int64_t{1}});
    // The loot is noted with the first defender, so there must be one.
    Money& taken = _result.defenders.parties.front().loot;
    for (std::size_t i = 0; i < _attackers.size(); ++i)
        for (const auto& [resource, amount] : goods) {
            const auto share = static_cast<std::int64_t>(amount * (1. * _attackers[i]->troop.load() / whole));
            if (share <= 0) continue;
            // A march may already carry something, so the share is added to its plunder, while the
            // party's loot records this fight alone.
            _attackers[i]->plunder[resource] += share;
            _result.attackers.parties[i].loot[resource] = share;
            taken[resource] += share;
        }
    return taken;
}

void Battle::announce() {
    // Heroes learn from a won fight at a place that neither a player nor an alliance holds: at
    // level 5 each march's heroes are given 20 * 5 = 100. This happens before the deeds are
    // announced.
    if (_result.attackersWon && !_site.owner && !_site.guild)
        for (const March* march : _attackers)
            if (!march->troop.heroes.empty())
                march->owner().state<Heroes>().gainExp(march->troop.heroes, HERO_EXP_A_LEVEL * _site.level);
    _world.announce(Deed::BattleFought{_site, _attackers.front()->type, _result});
    for (const Party& party : _result.attackers.parties) count(party, _result.defenders, true);
    for (const Party& party : _result.defenders.parties) count(party, _result.attackers, false);
}

void Battle::count(const Party& party, const Side& foe, bool isAttacker) {
    if (!party.player) return;
    // True for the attackers if they won, and for the defenders if the attackers did not.
    const bool hasWon = _result.attackersWon == isAttacker;
    // The personal record counts fights with players only, judged by the foe's first party. The
    // deed below is announced against monsters too.
    if (!foe.parties.empty() && foe.parties.front().player)
        keepRecord(party.player->state<King>(), party, isAttacker, hasWon);
    _world.announce(Deed::Fought{*party.player, foeAt(_site, _attackers.front()->type), _site.level, isAttacker, hasWon,
                                 party.sum(&Squad::kills), party.sum(&Squad::wounded), party.sum(&Squad::dead)});
}

}  // namespace corvanth
