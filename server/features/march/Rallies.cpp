/*
 * Holds the checks for launching and joining a rally and answers the clients' requests about one.
 * A rally has no object of its own: it is the leader's march plus the marches whose team holds
 * that march's id, and Marches lists them. Orders calls checkLaunch or rallyToJoin before a march
 * exists in Marches, so neither changes anything. Room is worked out afresh from the members'
 * troops whenever it is asked for.
 */
#include "server/features/march/Rallies.h"

#include "config/Params.h"
#include "protocol/WorldProtocol.h"
#include "server/Content.h"
#include "server/GameServer.h"
#include "server/features/city/City.h"
#include "server/features/guild/Guilds.h"
#include "server/features/king/Allegiance.h"
#include "server/features/march/MarchNews.h"
#include "server/features/march/Marches.h"
#include "server/features/realm/MapObject.h"
#include "server/features/realm/RealmTexts.h"

namespace corvanth {
namespace {

constexpr int WAITING_MINUTES[] = {5, 10, 30, 60};
constexpr int CAPACITY_EFFECT = 1;  // of the war hall
constexpr int RALLY_REFUSED = 1;

int mostMembers(World& world) { return systemParam(world, Params::RALLY_MEMBERS); }

// The leader, his allies and the friends of the target may know of a rally.
bool isConcerned(Player& player, const March& leader) {
    return &player == &leader.owner() || areAllied(player, leader.owner()) || leader.site.isFriendOf(player);
}

// By the march of any of its members.
March* findRally(World& world, Id64 id) {
    // The first lookup finds the march that was named, the second the leader through its team.
    const March* march = world.state<Marches>().find(id);
    return march ? world.state<Marches>().find(march->team) : nullptr;
}

void onCSGetTeamMarchInfo(Player& player, const CS_GET_TEAM_MARCH_INFO& msg) {
    March* leader = findRally(player.world, msg.id);
    if (!leader || !isConcerned(player, *leader)) return player.send(SC_GUILD_TEAM_RESULT{RALLY_REFUSED});
    const Site& site = leader->site;
    // This decides two things: a defender is told the target's room for aid instead of the rally's
    // capacity, and he gets the marches without their troop lists.
    const bool isDefender = site.isFriendOf(player);
    SC_GET_TEAM_MARCH_INFO info{.march_id = leader->id,
                                .object_lvl = site.level,
                                .guild_title = site.guildTag,
                                .owner_name = site.name,
                                .max_limit = isDefender ? leader->target->aidRoom().most : rallyCapacity(*leader),
                                .targetPlayerId = site.ownerId(),
                                .maxMember = mostMembers(player.world),
                                .buildName = site.name};
    for (const March* member : player.world.state<Marches>().rallyOf(*leader))
        info.marchList.push_back(describe(*member));
    if (isDefender)  // what he may know of the troops, his watchtower tells him
        for (pt_march_info& march : info.marchList) march.troops_list.clear();
    player.send(info);
}

// While it gathers, the leader sends back whom he likes; his own march ends the rally.
template <class Request>
void onDismissal(Player& player, const Request& msg) {
    const March* leader = findRally(player.world, msg.march_id);
    // Once the rally has set out nobody can be dismissed, and the client gets a result message
    // instead of a thrown refusal.
    if (!leader || !leader->isWaiting()) return player.send(SC_GUILD_TEAM_RESULT{RALLY_REFUSED});
    // Only the leader may do this, so a member cannot call back even his own march here.
    refuseUnless(&leader->owner() == &player, REFUSED::NO_RIGHT);
    Marches& marches = player.world.state<Marches>();
    March& march = marches.marchAsked(msg.march_id);
    marches.turnAway(march, march.leadsRally() ? REALM_TEXT::RALLY_OVER : REALM_TEXT::SENT_BACK, &player);
}

bool isInRally(Player& player) {
    return std::ranges::any_of(player.world.state<Marches>().of(player),
                               [](const March* march) { return bool(march->team); });
}

}  // namespace

// Runs before the leader's march is started, so it is not yet among the target's visitors and
// cannot be mistaken for an earlier rally.
int checkLaunch(const March& leader, Id64 choice) {
    Player& player = leader.owner();
    // Choices 0 to 4 pass: 0 is taken as 1, and the others pick from WAITING_MINUTES counting from
    // 1.
    refuseUnless(choice.value >= 0 && choice.value <= std::ssize(WAITING_MINUTES));
    checkInAlliance(player);
    refuseUnless(player.state<City>().highest(BUILD_TYPE::WarHall) > 0, REALM_TEXT::NO_WAR_HALL);
    // A player may lead only one rally against the same target, though other players may have
    // theirs there.
    for (const March* other : leader.target->visitors())
        refuseUnless(!other->leadsRally() || &other->owner() != &player, REALM_TEXT::ALREADY_SENT);
    // No one has joined yet, so the leader's own soldiers are measured against the whole capacity.
    if (countOf(leader.troop.soldiers) > rallyCapacity(leader))
        throw Refusal{REALM_TEXT::TOO_MANY_SOLDIERS, {std::to_string(rallyCapacity(leader))}};
    // Choice 3 reads index 2, 30 minutes, and gives 1800 seconds; 0 and 1 both read index 0 and
    // give 300.
    return 60 * WAITING_MINUTES[std::max<std::int64_t>(choice.value, 1) - 1];
}

March& rallyToJoin(const Troop& troop, Id64 id) {
    Player& player = *troop.player;
    March* leader = player.world.state<Marches>().find(id);
    // This must come first, because the checks after it use the leader, who is null if the march
    // is gone.
    refuseUnless(leader && leader->leadsRally() && leader->isWaiting(), REALM_TEXT::RALLY_OVER);
    refuseUnless(areAllied(player, leader->owner()), REALM_TEXT::ALLIES_ONLY);
    const std::vector<March*> rally = player.world.state<Marches>().rallyOf(*leader);
    for (const March* member : rally) refuseUnless(&member->owner() != &player, REALM_TEXT::ALREADY_SENT);
    // The leader is in the list too, so the limit on members includes him.
    refuseUnless(std::ssize(rally) < mostMembers(player.world) && rallyRoom(*leader) > 0, REALM_TEXT::RALLY_FULL);
    if (countOf(troop.soldiers) > rallyRoom(*leader))
        throw Refusal{REALM_TEXT::TOO_MANY_SOLDIERS, {std::to_string(rallyRoom(*leader))}};
    return *leader;
}

// The capacity comes from the leader's own war halls, whoever joins.
std::int64_t rallyCapacity(const March& leader) {
    return leader.owner().state<City>().effectSum(BUILD_TYPE::WarHall, CAPACITY_EFFECT);
}

std::int64_t rallyRoom(March& leader) {
    std::int64_t room = rallyCapacity(leader);
    // Members still on their way to the leader already take up room. With a capacity of 10000, a
    // leader with 4000 and a member with 3500 leave 2500.
    for (const March* member : leader.owner().world.state<Marches>().rallyOf(leader))
        room -= countOf(member->troop.soldiers);
    return room;
}

void tellRallyTime(const March& march) {
    World& world = march.owner().world;
    const March* leader = findRally(world, march.id);
    // A march outside a rally concerns nobody here.
    if (!leader) return;
    for (const auto& [id, player] : world.players())
        if (isConcerned(*player, *leader)) player->send(SC_TEAM_QUICKEN_CHANGE{march.id, march.end});
}

void answerRallies(GameServer& server) {
    // Guilds gets this check as a function and so learns of rallies without knowing Marches.
    server.world().state<Guilds>().isInRally = isInRally;
    server.on(onCSGetTeamMarchInfo);
    server.on(onDismissal<CS_TEAM_MARCH_REMOVE>);
    server.on(onDismissal<CS_TEAM_MARCH_REPATRIATE>);
}

}  // namespace corvanth
