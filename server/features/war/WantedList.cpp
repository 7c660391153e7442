/*
 * An attack puts the attacker on the guild's list, or adds to his count there, and starts his term
 * anew. Members' victories are set against that count: the last one needed leads through payOut to
 * strikeOff, while a term that runs out, or his joining the guild, leads through pardon. A second
 * list holds the members who fought back, each with a term of his own. Both lists are kept by id,
 * and whoever enters or leaves them is told to the whole guild.
 */
#include "server/features/war/WantedList.h"

#include "config/Params.h"
#include "config/defines/WarDefine.h"
#include "server/Content.h"
#include "server/Numbers.h"
#include "server/Refusal.h"
#include "server/Saving.h"
#include "server/features/bag/Trade.h"
#include "server/features/guild/Guild.h"
#include "server/features/king/Allegiance.h"
#include "server/features/mail/Post.h"
#include "server/features/rank/Tallies.h"
#include "server/features/realm/PlayerCity.h"

namespace corvanth {
namespace {

constexpr int POINTS_A_VICTORY = 100, MOST_DEFEATS_NEEDED = 5;
constexpr int SECOND_LEVEL_FROM = 3;  // attacks of an outlaw, victories of a member

// Two attacks or victories give level 1, the third gives 2, and there is no higher one.
int levelFor(int times) { return times >= SECOND_LEVEL_FROM ? 2 : 1; }

int sumOf(const std::map<Id64, int>& shares) {
    int sum = 0;
    for (const auto& [member, share] : shares) sum += share;
    return sum;
}

Awards gold(int amount) { return {{getMoneyType(MoneyType::Gold).item, amount}}; }

}  // namespace

int WantedList::Outlaw::bounty() const { return sumOf(paid); }

// Grows with each attack up to the limit: three attacks call for three defeats, seven for five.
int WantedList::Outlaw::defeatsNeeded() const { return std::min(attacks, MOST_DEFEATS_NEEDED); }

pt_wanted_data WantedList::Outlaw::describe() const {
    return {.reward_money = bounty(),
            .name = player->name,
            .guild_title = player->state<Allegiance>().tag,
            .head_id = player->state<King>().get(KING_HEAD),
            .player_id = player->id,
            .lvl = levelFor(attacks),
            .member_list = {victims.begin(), victims.end()}};
}

bool WantedList::holds(const Player& lord) const { return _outlaws.contains(lord.id); }

// The old entry is cancelled first; left in place, it would end the term at its former time
// despite the new deed.
void WantedList::restart(WorldClock::Entry& expiry, WorldClock::Work work) const {
    World& world = _guild.world;
    world.clock.cancel(expiry);
    expiry = world.clock.after(systemParam(world, Params::WANTED_SECONDS), std::move(work));
}

// A further attack is told as an addition too: only that renews the marks on a client's map.
void WantedList::noteAttack(Player& attacker, Player& victim) {
    // Creates the entry on the first attack. Later ones add to it, so earlier defeats and the gold
    // already offered remain.
    Outlaw& outlaw = _outlaws[attacker.id];
    outlaw.player = &attacker;
    // The city's place at the latest attack, which tellWhereabouts later compares with where it
    // stands by then.
    outlaw.lair = cityOf(attacker).tile;
    outlaw.victims.insert(victim.id);
    ++outlaw.attacks;
    restart(outlaw.expiry, errand<&WantedList::pardon>(_guild, attacker.id));
    _guild.sendAll(SC_UPDATE_FIGHT_BACK_LIST{.add_list = {outlaw.describe()}});
}

// The beaten player must be on the list, which the caller checks with holds(); at() throws
// otherwise. Every victor earns a share, but the battle counts as one defeat: two members who win
// three battles together have six shares against three defeats.
void WantedList::noteVictory(const std::vector<Player*>& victors, Player& beaten) {
    Outlaw& outlaw = _outlaws.at(beaten.id);
    for (Player* victor : victors) {
        ++outlaw.victories[victor->id];
        victor->state<Tallies>().add(RankDefine::FIGHT_BACK, 1);
        markActor(*victor);
    }
    if (++outlaw.defeats < outlaw.defeatsNeeded()) return;
    // Paid before striking off, because the outlaw's entry, with its shares, is erased there.
    payOut(outlaw);
    strikeOff(beaten.id);
}

// Each share is taken of what is left, so the last one gets what does not divide.
void WantedList::payOut(const Outlaw& outlaw) const {
    // For 100 gold and three members with one victory each, the first gets 100 / 3 = 33, the
    // second 67 / 2 = 33 and the last 34 / 1 = 34.
    int left = outlaw.bounty(), shares = sumOf(outlaw.victories);
    for (const auto& [id, victories] : outlaw.victories) {
        // The product is made in 64 bits, as gold times victories could exceed an int.
        const int share = static_cast<int>(std::int64_t{left} * victories / shares);
        left -= share;
        shares -= victories;
        // Comes after both subtractions, so the sums stay right for the rest; it only spares a
        // mail without gold, as when no bounty was offered.
        if (share == 0) continue;
        Player& victor = _guild.world.playerAsked(id);
        victor.state<Tallies>().add(RankDefine::GET_AWARD, share);
        sendMail(victor, {.tid = MAIL::WANTED_BOUNTY,
                          .params = {outlaw.player->state<Allegiance>().tag, outlaw.player->name},
                          .attachments = gold(share)});
    }
}

void WantedList::pardon(Id64 id) {
    // Joining the guild calls this for anyone, wanted or not.
    if (!_outlaws.contains(id)) return;
    const Outlaw& outlaw = _outlaws.at(id);
    // Each payer gets back exactly what he put in, whatever victories were won meanwhile. This
    // must come before strikeOff, which erases the sums.
    for (const auto& [member, amount] : outlaw.paid)
        sendMail(_guild.world.playerAsked(member),
                 {.tid = MAIL::BOUNTY_RETURNED, .params = {outlaw.player->name}, .attachments = gold(amount)});
    strikeOff(id);
}

void WantedList::strikeOff(Id64 id) {
    // The clock entry is kept inside the outlaw's, so it has to be cancelled before that is
    // erased.
    _guild.world.clock.cancel(_outlaws.at(id).expiry);
    _outlaws.erase(id);
    _guild.sendAll(SC_UPDATE_FIGHT_BACK_LIST{.delete_list = {id}});
}

// His victories add up over all outlaws and last until his term runs out, which each new one
// restarts. The first is told as an addition, later ones as updates.
void WantedList::markActor(Player& member) {
    Actor& actor = _actors[member.id];
    restart(actor.expiry, errand<&WantedList::forgetActor>(_guild, member.id));
    SC_UPDATE_ACTOR_LIST change;
    (++actor.victories == 1 ? change.add_list : change.update_list).push_back({member.id, levelFor(actor.victories)});
    _guild.sendAll(change);
}

void WantedList::forgetActor(Id64 member) {
    // Takes the entry out of the map but keeps it in hand, so its clock entry can still be
    // cancelled. It is empty for a member who has not fought back.
    const auto actor = _actors.extract(member);
    if (!actor) return;
    _guild.world.clock.cancel(actor.mapped().expiry);
    _guild.sendAll(SC_UPDATE_ACTOR_LIST{.delete_list = {member}});
}

// Requests

WantedList::Outlaw& WantedList::asked(Id64 outlaw) {
    refuseUnless(_outlaws.contains(outlaw), TEXT_NOT_WANTED);
    return _outlaws.at(outlaw);
}

void WantedList::tellDetail(Player& member, Id64 id) {
    const Outlaw& outlaw = asked(id);
    // Progress is shown in points: two defeats out of three needed read as 200 of 300.
    SC_FIGHT_BACK_INFO detail{id, outlaw.defeats * POINTS_A_VICTORY, outlaw.defeatsNeeded() * POINTS_A_VICTORY};
    for (const auto& [payer, amount] : outlaw.paid) detail.add_reward_list.push_back({payer, amount});
    member.send(detail);
}

void WantedList::raiseBounty(Player& member, Id64 id) {
    Outlaw& outlaw = asked(id);
    // The price follows from what this member has already paid for this outlaw, not from the whole
    // bounty.
    const int price = WarDefine::nextBountyPrice(valueIn(outlaw.paid, member.id));
    // Before anything is noted, so if the payment throws, the bounty stays as it was.
    pay(member, inGold(price));
    outlaw.paid[member.id] += price;
    member.state<Tallies>().add(RankDefine::REWARD, price);
    _guild.sendAll(SC_UPDATE_FIGHT_BACK_LIST{.update_list = {outlaw.describe()}});
    member.send(SC_FIGHT_BACK_ADD_MONEY{price});
    tellDetail(member, id);
}

void WantedList::tellWhereabouts(Player& member, Id64 id) {
    using namespace WarDefine;
    const Outlaw& outlaw = asked(id);
    const TilePos city = cityOf(*outlaw.player).tile;
    // The shield is looked at first, so an outlaw who has moved and is shielded is reported as
    // protected, not as moved.
    const int outcome = isShielded(*outlaw.player) ? FOE_PROTECTED : city == outlaw.lair ? FOE_FOUND : FOE_MOVED;
    // Only for one who has moved do the two places differ: first where he was at his last attack,
    // then where he is now.
    const TilePos first = outcome == FOE_MOVED ? outlaw.lair : city;
    member.send(SC_REQUEST_FIGHT_BACK{first.x, first.y, city.x, city.y, outcome});
}

// The full state of both lists; afterwards the client is kept up to date by the separate
// additions, updates and deletions.
void WantedList::tellAll(Player& member) const {
    SC_FIGHT_BACK_LIST all;
    for (const auto& [id, outlaw] : _outlaws) all.wanted_list.push_back(outlaw.describe());
    for (const auto& [id, actor] : _actors) all.actor_list.push_back({id, levelFor(actor.victories)});
    member.send(all);
}

KEPT(Guild, WantedList)

}  // namespace corvanth
