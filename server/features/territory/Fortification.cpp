/*
 * Lets foes fight for a fortress or cannon, hold it and wear it down. Who holds it is not stored:
 * it follows from the types of the marches in the garrison, which `occupy` sets. An arriving march
 * is let in as a friend, or fights and takes the place if it wins. Admitting it makes a new plan,
 * and `employ` then has the troops wear the building down, repair it or guard it. At zero the
 * members get mail and the building is pulled down.
 */
#include "server/features/territory/Fortification.h"

#include "server/features/guild/Guild.h"
#include "server/features/king/Allegiance.h"
#include "server/features/mail/Post.h"
#include "server/features/march/Battle.h"
#include "server/features/march/Marches.h"
#include "server/features/realm/ObjectKinds.h"
#include "server/features/realm/RealmTexts.h"
#include "server/features/territory/Territory.h"
#include "server/features/territory/TerritoryTexts.h"

namespace corvanth {

using namespace SceneDefine;

// Troops of its own side have the type GUILD_BUILD, so the first of any other type marks the
// building as held by foes. Null means that its alliance has it or that it is empty.
Player* Fortification::holder() const {
    for (const March* march : garrison())
        if (march->type != MARCH_TYPE::GUILD_BUILD) return &march->owner();
    return nullptr;
}

// While foes hold it, they and their allies are the friends and its own alliance is not, which is
// what lets members attack to win it back.
bool Fortification::isFriendly(Player& player) const {
    Player* foe = holder();
    return foe ? foe == &player || areAllied(*foe, player) : belongsTo(player);
}

int Fortification::state() const {
    if (isHeldByFoes()) return GUILD_BUILD_STATE::DESTROYED;
    // `value` rounds up, so of 1000 points 999.2 already counts as full, here as in `employ`.
    if (!isBuilt() || value() == row.total_value) return GuildBuilding::state();
    return garrison().empty() ? GUILD_BUILD_STATE::DAMAGED : GUILD_BUILD_STATE::REPAIRING;
}

std::vector<pt_attr> Fortification::values(Player&) const {
    using namespace BUILD_INFO_TYPE;
    if (!isFortress()) return {{CANNON_VALUE, value()}, {CANNON_TROOPS, aidRoom().taken}, {CANNON_CAPACITY, CAPACITY}};
    return {{FORTRESS_VALUE, value()},
            {FORTRESS_MOST, row.total_value},
            {FORTRESS_END, workEnd()},
            {FORTRESS_CAPACITY, CAPACITY},
            buildRate()};
}

std::vector<Player*> Fortification::watchers() const {
    std::vector<Player*> players;
    for (const March* march : garrison()) players.push_back(&march->owner());
    return players;
}

// Who may come

void Fortification::checkMarch(const March& march) const {
    using namespace MARCH_TYPE;
    // The building's own people pass the general checks first, and are then refused while foes
    // hold it: they have to attack instead.
    if (march.type == GUILD_BUILD) {
        GuildBuilding::checkMarch(march);
        return refuseUnless(!isHeldByFoes(), TERRITORY_TEXT::HELD_BY_FOES);
    }
    refuseUnless(march.type == MARCH_TYPE_CASTLE || march.type == TEAM_CREATE || march.type == SPY,
                 REALM_TEXT::TARGET_GONE);
    refuseUnless(!isFriendly(march.owner()), REALM_TEXT::FRIENDS_THERE);
}

bool Fortification::mayStay(const March& march) const {
    if (march.type == MARCH_TYPE::GUILD_BUILD) return belongsTo(march.owner());
    // Foes on their way may go on. One who stays has to leave if he has joined the building's
    // alliance or is no longer allied with the holder.
    return !march.isStaying() || (!belongsTo(march.owner()) && isFriendly(march.owner()));
}

// A troop that came in peace starts no fight, and each lord has one troop here at most.
void Fortification::receive(March& march) {
    Player& lord = march.owner();
    const bool isFriend = isFriendly(lord);
    // Foes may have taken the building while this troop was on its way.
    if (!isFriend && march.type == MARCH_TYPE::GUILD_BUILD)
        return world.state<Marches>().turnAway(march, TERRITORY_TEXT::HELD_BY_FOES);
    const std::vector<Player*> inside = watchers();
    if (std::ranges::count(inside, &lord)) return world.state<Marches>().turnAway(march, REALM_TEXT::FRIENDS_THERE);
    isFriend || isWonBy(march) ? occupy(march) : sendHome({&march});
}

bool Fortification::isWonBy(March& attacker) {
    const std::vector<March*> defenders = garrison();
    // An empty building is taken without a battle or a report.
    if (defenders.empty()) return true;
    Battle battle(attacker, Ground::Open);
    for (March* defender : defenders) battle.defendWith(*defender, Ground::Open);
    // Towers help only their own alliance's garrison, not foes who hold the building.
    if (!isHeldByFoes()) battle.result().defenders.towerAttack = guild.state<Territory>().towerAttackAt(tile);
    const bool isWon = battle.fight(Battle::IN_THE_FIELD);
    battle.announce();
    for (March* defender : defenders)
        if (isWon || defender->troop.soldiers.empty()) sendHome({defender});
    // Defenders who stay may have lost soldiers, and the speed of their work depends on the
    // number.
    replan();
    return isWon;
}

// Of a rally the leader stays.
void Fortification::occupy(March& march) {
    // The list has to start with the march itself, also when it came alone, because the first
    // entry is dropped unseen.
    std::vector<March*> followers = world.state<Marches>().rallyOf(march);
    followers.erase(followers.begin());
    sendHome(followers);
    march.team = {};
    march.isHostile = !belongsTo(march.owner());
    march.type = march.isHostile ? MARCH_TYPE::MARCH_TYPE_CASTLE : MARCH_TYPE::GUILD_BUILD;
    // Has to be known before the march is admitted, since afterwards the building is held in any
    // case. Foes who relieve other foes cause no second mail.
    const bool falls = march.isHostile && !isHeldByFoes();
    admit(march);
    if (falls) writeToMembers(MAIL::GUILD_BUILD_ATTACKED, march.owner());
}

// What they do here

void Fortification::employ(const std::vector<March*>& troops) {
    if (isHeldByFoes()) return work(troops, MARCH_STATE::DESTROY_CASTLE, -1);
    if (value() < row.total_value) return work(troops, MARCH_STATE::REPAIR_CASTLE, +1);
    GuildBuilding::employ(troops);
}

void Fortification::onValueRunsOut() {
    // The mail needs the holder, so it goes out before the building is pulled down. There is a
    // holder, as only foes in the garrison wear the value down.
    writeToMembers(MAIL::GUILD_BUILD_DESTROYED, *holder());
    guild.state<Territory>().pullDown(*this);
}

void Fortification::writeToMembers(int tid, Player& foe) const {
    const std::string& tag = foe.state<Allegiance>().tag;
    Mail mail{.tid = tid, .params = {name(), tag, foe.name, std::to_string(tile.x), std::to_string(tile.y)}};
    if (tid == MAIL::GUILD_BUILD_DESTROYED) mail.subtitleParams = {tag, foe.name, name()};
    for (const auto& [id, member] : guild.members()) sendMail(member.player, mail);
}

KEPT_OBJECT(Fortification)

}  // namespace corvanth
