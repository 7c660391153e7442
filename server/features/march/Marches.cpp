/*
 * Moves marches from their cities to their targets and back. They live in one map under their ids,
 * and a clock entry at `end` drives them: `onEnd` lets a waiting rally set out, an outbound march
 * arrive and a homeward one come home. `stay` cancels that entry, for the target decides when a
 * stay is over, and rally members who wait or follow depend on the leader's entry. `sendHome` and
 * `turnBack` lead to `comeHome`, which takes the march out of the map, so references to it die
 * there. Fields are set before a change is announced, because listeners read them.
 */
#include "server/features/march/Marches.h"

#include <algorithm>
#include <cmath>

#include "config/rows/ArmyRows.h"
#include "protocol/SysProtocol.h"
#include "server/Content.h"
#include "server/Deeds.h"
#include "server/Saving.h"
#include "server/features/army/Hospital.h"
#include "server/features/bag/Trade.h"
#include "server/features/buff/Buffs.h"
#include "server/features/hero/Heroes.h"
#include "server/features/march/Battle.h"
#include "server/features/march/MarchDeeds.h"
#include "server/features/march/MarchNews.h"
#include "server/features/realm/MapObject.h"
#include "server/features/realm/RealmTexts.h"

namespace corvanth {
namespace {

using namespace SceneDefine;

// Gives the legs another sum, and leaves the seconds that have passed as they were.
void stretch(std::vector<MarchLeg>& legs, int passed, int total) {
    // Works on the running ends of the legs, not on single legs, so rounding never adds up and the
    // last end is exactly `total`. Legs of 10, 20 and 30 with 15 passed and a total of 30 have
    // ends 10, 30 and 60; these become 10, 20 and 30, so each leg now takes 10. If `passed` has
    // reached the old sum, every end is kept and the division by zero is never reached.
    const int before = secondsOf(legs);
    int oldEnd = 0, newEnd = 0;
    for (MarchLeg& leg : legs) {
        oldEnd += leg.seconds;
        const int end =
            oldEnd <= passed
                ? oldEnd
                : passed + static_cast<int>(std::int64_t{oldEnd - passed} * (total - passed) / (before - passed));
        leg.seconds = end - std::exchange(newEnd, end);
    }
}

std::vector<MarchLeg> plainLegs(const March& march, TilePos from, TilePos to) {
    std::vector<MarchLeg> legs = MarchRules::of(content(march.owner().world)).getLegs(from, to, march.speed);
    // A way takes at least a second, so that a march's end lies after its start even when the
    // rules give no time at all.
    if (secondsOf(legs) == 0) legs.back().seconds = 1;
    return legs;
}

// The other lords do nothing to somebody who has closed the game, or left it open.
bool hasLeft(const Player* player) { return player && !player->isLord() && !player->isPlaying(); }

}  // namespace

int secondsOf(const std::vector<MarchLeg>& legs) {
    int seconds = 0;
    for (const MarchLeg& leg : legs) seconds += leg.seconds;
    return seconds;
}

std::vector<MarchLeg> legsOf(const March& march) {
    std::vector<MarchLeg> legs = plainLegs(march, march.origin, march.site.tile);
    // The delay counts only on the way out against a city; `turnBack` uses the plain legs. A
    // factor below 1 is raised to 1, so the buff cannot speed a foe up: 100 seconds become 150 at
    // 1.5 and stay 100 at 0.5.
    if (!march.isHostile || !march.site.isCity()) return legs;
    if (const Buffs::Buff* delay = march.site.owner->state<Buffs>().find(BuffDefine::SlowDownBuffType))
        stretch(legs, 0, static_cast<int>(secondsOf(legs) * std::max(delay->row->param, 1.)));
    return legs;
}

// A pointer to a march is saved as its id and looked up again on loading; an id that is no longer
// there gives null.
std::int64_t savedName(const March& march) { return march.id.value; }
March* findSaved(SaveReader& in, std::int64_t name, const March*) { return in.world.state<Marches>().find({name}); }

// Other tables may lack soldiers, heroes and goals.
void Marches::tidyAfterLoading() {
    // Ids are collected first, since `sendHome` can take marches out of the map that the loop
    // walks through. Followers rightly have no target: they gave theirs up in `leadOut`.
    std::vector<Id64> stranded;
    for (auto& [id, march] : _marches) {
        for (Soldiers* soldiers : {&march.troop.soldiers, &march.troop.wounded})
            dropUnknown<SoldierRow>(_world, *soldiers);
        std::erase_if(march.troop.heroes, [&](int hero) { return !march.owner().state<Heroes>().has(hero); });
        if (!march.target && !march.isGoingHome() && !march.isFollowing()) stranded.push_back(id);
    }
    for (const Id64 id : stranded) sendHome(_marches.at(id));
}

March* Marches::find(Id64 id) {
    const auto found = _marches.find(id);
    return found == _marches.end() ? nullptr : &found->second;
}

// The dereference relies on `refuseUnless` not returning when there is no march.
March& Marches::marchAsked(Id64 id) {
    March* march = find(id);
    refuseUnless(march, REALM_TEXT::MARCH_MOVED_ON);
    return *march;
}

std::vector<March*> Marches::of(const Player& player) {
    std::vector<March*> marches;
    for (auto& [id, march] : _marches)
        if (march.troop.player == &player) marches.push_back(&march);
    return marches;
}

std::vector<March*> Marches::rallyOf(March& leader) {
    std::vector<March*> marches{&leader};
    if (!leader.leadsRally()) return marches;
    for (auto& [id, march] : _marches)
        if (march.team == leader.id && id != leader.id) marches.push_back(&march);
    return marches;
}

void Marches::announce(const March& march) { _world.announce(Deed::MarchChanged{march}); }

// The way out

March& Marches::add(March march) {
    // The planned march must have a target, which learns of its visitor here. The map does not
    // move its entries, so the returned reference holds while other marches come and go.
    march.id = Id64{++_lastId};
    march.created = _world.clock.seconds();
    march.target->_visitors.insert(march.id);
    return _marches.emplace(march.id, std::move(march)).first->second;
}

March& Marches::start(March planned) {
    March& march = add(std::move(planned));
    march.target->onMarchSetsOut(march);
    setOut(march);
    return march;
}

March& Marches::startRally(March planned, int seconds) {
    March& leader = add(std::move(planned));
    // Bearing its own id as team is what makes a march the leader; those who join carry the same
    // id.
    leader.team = leader.id;
    leader.state = MARCH_STATE::WAIT_TEAM;
    leader.start = leader.created;
    leader.end = leader.start + seconds;
    awaitEnd(leader);
    announce(leader);
    _world.announce(Deed::RallyLaunched{leader});
    return leader;
}

void Marches::setOut(March& march) {
    march.state = MARCH_STATE::START;
    march.legs = legsOf(march);
    march.start = march.walkedAt = _world.clock.seconds();
    march.end = march.start + secondsOf(march.legs);
    awaitEnd(march);
    announce(march);
}

// The old entry is cancelled first, so a march whose end has moved does not fire twice. The errand
// holds the id and not a reference, and `comeHome` cancels it before the march disappears.
void Marches::awaitEnd(March& march) {
    _world.clock.cancel(march.next);
    march.next = _world.clock.at(march.end, errand<&Marches::onEnd>(_world, march.id));
}

void Marches::onEnd(Id64 id) {
    March& march = _marches.at(id);
    if (march.isWaiting()) return leadOut(march);
    march.isGoingHome() ? comeHome(march) : arrive(march);
}

// Who is still on his way to the leader is too late. The rally goes at the pace of its slowest troop.
void Marches::leadOut(March& leader) {
    for (March* member : rallyOf(leader))
        if (member->isOutbound()) turnAway(*member, REALM_TEXT::RALLY_OVER);

    // Asked again, because those turned away have lost their team or are gone altogether.
    const std::vector<March*> rally = rallyOf(leader);
    for (const March* member : rally)
        leader.speed =
            std::min(leader.speed, member->troop.speed(leader.type, leader.site.isMonster(MONSTER_TYPE::ELITE)));
    // The members must follow before `setOut` announces the leader, since that message lists the
    // troops of followers. They take the leader's site, from which their way home will be laid.
    for (March* member : rally) {
        if (member == &leader) continue;
        leaveTarget(*member);
        member->state = MARCH_STATE::FOLLOW_LEADER;
        member->site = leader.site;
    }

    takeOffMap(leader);  // a client draws only the marches that come to it moving
    leader.type = MARCH_TYPE::TEAM_WAR;
    setOut(leader);
    // Only now has the leader the times of the way, which his followers share. They get no clock
    // entry of their own.
    for (March* member : rally) {
        if (member == &leader) continue;
        member->start = leader.start;
        member->end = leader.end;
        announce(*member);
    }
}

// The share of the present way, out or home, from 0 to 1. A follower is where his leader is, a
// gathering leader has not left, and whoever stays or waits at another's city has the whole way
// behind him. With 0.2 walked at second 100 and the end at 180, second 140 gives 0.2 + 0.8 * 40 /
// 80 = 0.6. The check against `end` also keeps the divisor above zero.
double Marches::shareWalked(const March& march) const {
    if (march.isFollowing()) return shareWalked(_marches.at(march.team));
    if (march.isWaiting() && march.leadsRally()) return 0;
    const int now = _world.clock.seconds();
    if (!march.isMoving() || now >= march.end) return 1;
    return march.walked + (1 - march.walked) * (now - march.walkedAt) / (march.end - march.walkedAt);
}

void Marches::hasten(March& march, int perTenThousand) {
    const int now = _world.clock.seconds();
    // The share must be taken before `walkedAt` and `end` change, as it is reckoned from both.
    // From here on the rest of the way is spread over the shorter time: half of `WHOLE` turns 200
    // seconds left into 100.
    march.walked = shareWalked(march);
    march.walkedAt = now;
    march.end =
        now + static_cast<int>(std::int64_t{march.end - now} * (Bonuses::WHOLE - perTenThousand) / Bonuses::WHOLE);
    // Keeps the sum of the legs equal to the time from start to end, with the part already walked
    // untouched.
    stretch(march.legs, now - march.start, march.end - march.start);
    awaitEnd(march);
    for (March* member : rallyOf(march)) {
        member->end = march.end;
        announce(*member);
    }
}

// At the target

void Marches::arrive(March& march) {
    // This copy keeps the target alive while it receives the march, even if the march lets go of
    // it meanwhile.
    const std::shared_ptr<MapObject> target = march.target;
    if (march.isHostile && march.owner().isLord() && hasLeft(target->site().owner)) return sendHome(march);
    if (march.type == MARCH_TYPE::SPY) return scout(march);
    if (march.type != MARCH_TYPE::TEAM_JOIN) return target->receive(march);
    // The leader is still there, for his going home would have turned this member back. The member
    // takes over his times but no clock entry; `leadOut` moves him on. The leader is announced
    // too, since his rally has grown.
    const March& leader = _marches.at(march.team);
    march.state = MARCH_STATE::WAIT_TEAM;
    march.start = leader.start;
    march.end = leader.end;
    announce(march);
    announce(leader);
}

void Marches::scout(March& march) {
    Player& spy = march.owner();
    // Read afresh from the target, as the owner may have changed since the spy set out.
    const Site site = march.target->site();
    if (site.isFriendOf(spy)) return turnAway(march, REALM_TEXT::FRIENDS_THERE);
    // Protection against spies works at any site its owner holds, the shield against war only at
    // his city. A foiled attempt still counts as spying and is reported, but without findings.
    const bool isFoiled = site.owner && (site.owner->state<Buffs>().has(BuffDefine::AvoidSpy) ||
                                         (site.isCity() && site.owner->state<Buffs>().has(BuffDefine::AvoidWar)));
    const Findings findings = march.target->scout();
    spy.state<King>().add(KING_SPY, 1);
    _world.announce(Deed::Scouted{spy, site, isFoiled ? nullptr : &findings});
    _world.announce(Deed::Spied{spy});
    sendHome(march);
}

void Marches::stay(March& march, int state, int until) {
    // Must be asked before the state changes. A second call during the same stay then alters state
    // and end but keeps the time of arrival.
    if (!march.isStaying()) march.start = _world.clock.seconds();
    _world.clock.cancel(march.next);
    march.state = state;
    march.end = until;
    spendEnergy(march);
    march.site = march.target->site();
    announce(march);
}

void Marches::spendEnergy(March& march) {
    // Set to zero as it is announced, so a second call does nothing and `turnBack` has nothing
    // left to refund.
    if (march.energy) _world.announce(Deed::EnergySpent{march.owner(), std::exchange(march.energy, 0)});
}

// Only a hostile march minds who is there now; a peaceful one shows nobody that it comes.
void Marches::onTargetChanged(MapObject& target) {
    if (!target.hasVisitors()) return;
    const Site site = target.site();
    for (March* march : target.visitors()) {
        if (!march->isHostile || march->isStaying() ||
            (march->site.owner == site.owner && march->site.guild == site.guild))
            continue;
        march->site = site;
        announce(*march);
    }
}

void Marches::onTargetRemoved(MapObject& target) {
    // Begins anew each round, because sending one march home can remove several visitors. It ends
    // because `leaveTarget` strikes out each march that turns back, and those already homeward
    // have no target any more.
    while (target.hasVisitors()) {
        March& march = _marches.at(*target._visitors.begin());
        // A stay has its report, and a foe who is there has worn it down himself.
        const bool knows = march.stay || (march.isHostile && march.isStaying());
        knows ? sendHome(march) : turnAway(march, REALM_TEXT::TARGET_GONE);
    }
}

// The way home

void Marches::leaveTarget(March& march) {
    // Clearing the target first makes a second call harmless, while the local pointer keeps the
    // object alive to the end. The state must still be that of the stay, or the target would not
    // hear that the march leaves; so `turnBack` calls this before it sets another.
    const std::shared_ptr<MapObject> target = std::exchange(march.target, nullptr);
    if (!target) return;
    target->_visitors.erase(march.id);
    if (!march.isStaying()) return;
    if (march.stay) march.stay->end = _world.clock.seconds();
    target->onMarchLeaves(march);
}

// The march may be gone when this returns: one that has walked nothing comes home at once. All
// shares are read before anyone turns, since a follower's share is that of his leader, whose march
// is about to change. A member's leader is looked up early because `turnBack` clears the team, and
// is announced because his rally has shrunk.
void Marches::sendHome(March& march) {
    if (march.isGoingHome()) return;
    const double walked = shareWalked(march);
    const March* leader = march.isInRally() ? find(march.team) : nullptr;
    std::vector<std::pair<March*, double>> members;
    for (March* member : rallyOf(march))
        if (member != &march) members.emplace_back(member, shareWalked(*member));
    for (const auto& [member, his] : members) turnBack(*member, his);
    turnBack(march, walked);
    if (leader) announce(*leader);
}

void Marches::turnAway(March& march, int why, const Player* by) {
    if (march.isGoingHome()) return;
    // The word goes out before `sendHome`, which dissolves the rally and with it the list of those
    // to tell.
    for (const March* member : rallyOf(march))
        if (&member->owner() != by) member->owner().send(SC_SYS_ERROR{0, why, {}});
    sendHome(march);
}

// One that turns on the road counts as having come from its target, so that its times say where it is.
void Marches::turnBack(March& march, double walked) {
    leaveTarget(march);
    if (march.energy) refund(march.owner(), {.energy = std::exchange(march.energy, 0)}, 0);
    if (walked <= 0) return comeHome(march);
    const int now = _world.clock.seconds();
    march.team = {};
    march.state = walked < 1 ? MARCH_STATE::RECALL : MARCH_STATE::BACK;
    march.legs = plainLegs(march, march.site.tile, march.origin);
    // With 100 seconds of way, a quarter walked and the clock at 1000, the end is 1025, the start
    // 925 and the share walked 0.75. Rounding up leaves at least one second to go.
    march.end = now + static_cast<int>(std::ceil(secondsOf(march.legs) * walked));
    march.start = march.end - secondsOf(march.legs);
    march.walked = 1 - walked;
    march.walkedAt = now;
    awaitEnd(march);
    announce(march);
}

void Marches::bringAllHome(const Player& player) {
    // The list is fetched anew each round, since turning one march may end or change others. A
    // march that is out takes up to two rounds: first it turns, then it comes home.
    for (std::vector<March*> left = of(player); !left.empty(); left = of(player)) {
        March& march = *left.front();
        march.isGoingHome() ? comeHome(march) : turnAway(march, REALM_TEXT::RALLY_OVER, &player);
    }
}

void Marches::comeHome(March& ending) {
    _world.clock.cancel(ending.next);
    // Out of the map but alive until this function ends, so listeners can still read the march
    // although `find` no longer knows it. Troops and goods are handed over before anything is
    // announced.
    const auto kept = _marches.extract(ending.id);
    const March& march = kept.mapped();
    Player& player = march.owner();
    player.state<Army>().bringHome(march.troop.soldiers);
    if (!march.troop.heroes.empty()) player.state<Heroes>().bringHome(march.troop.heroes);
    hospitalize(player, march.troop.wounded);

    const Money gathered = march.stay ? march.stay->gathered : Money{};
    // All three kinds of goods reach the player, but freight is not announced as gathered or
    // plundered.
    for (const Money* goods : {&gathered, &march.plunder, &march.freight})
        for (const auto& [resource, amount] : *goods) player.state<King>().gain(resource, amount);
    _world.announce(Deed::MarchEnded{march});
    for (const auto& [resource, amount] : gathered) _world.announce(Deed::Gathered{player, resource, amount});
    for (const auto& [resource, amount] : march.plunder) _world.announce(Deed::Plundered{player, resource, amount});
    if (march.stay) _world.announce(Deed::StayEnded{player, march.site, *march.stay});
}

KEPT(World, Marches)

}  // namespace corvanth
