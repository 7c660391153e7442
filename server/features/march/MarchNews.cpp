/*
 * Turns what happens to marches into messages for clients. Handlers registered in `reportMarches`
 * react when a march changes or ends and when a player's view of the map moves; other code asks
 * directly for lists, for a battle scene or for a march to be told afresh. The owner, the host of
 * an aid march and the players found by `whoSees` are each served separately. Marches are only
 * read here. The one thing kept is which host was told of which aid march, so that he can also be
 * told when it leaves.
 */
#include "server/features/march/MarchNews.h"

#include "protocol/WorldProtocol.h"
#include "server/Saving.h"
#include "server/World.h"
#include "server/features/march/MarchDeeds.h"
#include "server/features/march/Marches.h"
#include "server/features/realm/PlayerCity.h"
#include "server/features/realm/Realm.h"

namespace corvanth {
namespace {

using namespace SceneDefine;

// The aid marches of which their hosts have been told.
struct Guests {
    // By march id, the host who was told. The dismissal goes to him, whatever the march's site
    // says by then.
    std::map<Id64, Player*> hosts;
    SAVED(hosts)
};

World& worldOf(const March& march) { return march.owner().world; }

// The cast only serves the signature: `Marches::rallyOf` hands out changeable marches, and the
// callers here just read them.
std::vector<March*> rallyOf(const March& march) {
    return worldOf(march).state<Marches>().rallyOf(const_cast<March&>(march));
}

// A rally that gathers is not drawn, but counted at its target.
bool isOnMap(const March& march) { return march.isMoving() || (march.isWaiting() && march.leadsRally()); }

bool isSeen(const March& march, const Player& player, const Area& area) {
    // The owner of the march and the owner of its target see it wherever they look; others must
    // have its way in their area.
    if (march.troop.player == &player || march.site.owner == &player || area.touches(march.origin, march.site.tile))
        return true;
    for (const March* member : rallyOf(march))
        if (member->troop.player == &player) return true;
    return false;
}

// The leader's own troop comes first, then those who march with him. Members still walking to him
// or waiting are left out.
pt_march_info describeWithFollowers(const March& march) {
    pt_march_info info = describe(march);
    for (const March* member : rallyOf(march))
        if (member->isFollowing()) info.troops_list.push_back(member->troop.describe());
    return info;
}

std::vector<Player*> whoSees(const March& march) {
    std::vector<Player*> players;
    for (const auto& [id, looker] : worldOf(march).state<Realm>().lookers())
        if (looker.player->isOnline() && isSeen(march, *looker.player, looker.area)) players.push_back(looker.player);
    return players;
}

// `extract` removes the entry and yields it in one step. It yields nothing when no host was told,
// so this may be called for any march, and twice for the same one.
void dismissGuest(const March& march) {
    if (const auto guest = worldOf(march).state<Guests>().hosts.extract(march.id))
        guest.mapped()->send(SC_REMOVE_PLAYER_HELP_MARCH{{march.id}});
}

void tellHost(const March& march) {
    // An aid march that turns home takes this branch too, which is how the host hears that his
    // guest has left.
    if (march.type != MARCH_TYPE::SOLDIER_AID || !march.isStaying()) return dismissGuest(march);
    worldOf(march).state<Guests>().hosts[march.id] = march.site.owner;
    march.site.owner->send(SC_UPDATE_PLAYER_HELP_MARCH{describe(march)});
}

void tellOwner(const March& march) {
    if (march.owner().isOnline()) march.owner().send(SC_GET_PLAYER_MARCH_INFO{{describeWithFollowers(march)}});
}

void onMarchChanged(const Deed::MarchChanged& deed) {
    const March& march = deed.march;
    tellOwner(march);
    tellHost(march);
    // A member who waits or follows is not drawn by himself; once he follows, his troop is listed
    // under the leader's march.
    if (march.isInRally() && !march.isMoving()) return takeOffMap(march);
    // `Marches::stay` sets `start` to the present second only on arrival. So the arrival itself is
    // still sent to the map, and changes in later seconds of the same stay end here.
    if (march.isStaying() && march.start < worldOf(march).clock.seconds()) return;  // it left the map when it came
    for (Player* player : whoSees(march)) player->send(SC_UPDATE_WORLD_MARCH_INFO{{describeWithFollowers(march)}});
}

// The host needs no word here: a guest has turned homeward before it ends, and that change has
// dismissed it.
void onMarchEnded(const Deed::MarchEnded& deed) {
    deed.march.owner().send(SC_REMOVE_PLAYER_MARCH{deed.march.id});
    takeOffMap(deed.march);
}

// A march in the new area is sent even if the old one showed it already; one seen only in the old
// area is removed.
void onAreaShown(const Deed::AreaShown& deed) {
    SC_UPDATE_WORLD_MARCH_INFO seen;
    SC_REMOVE_WORLD_MARCH_INFO left;
    for (const auto& [id, march] : deed.player.world.state<Marches>().all()) {
        if (!isOnMap(march)) continue;
        if (isSeen(march, deed.player, deed.area))
            seen.map_march_info_list.push_back(describeWithFollowers(march));
        else if (deed.before && isSeen(march, deed.player, *deed.before))
            left.ids.push_back(id);
    }
    if (!left.ids.empty()) deed.player.send(left);
    if (!seen.map_march_info_list.empty()) deed.player.send(seen);
}

}  // namespace

pt_march_info describe(const March& march) {
    const Site& site = march.site;
    // The actor is his city and the target is the site on the way home as well; the state tells
    // the direction.
    pt_march_info info{.march_id = march.id,
                       .owner_id = march.owner().id,
                       .owner_name = march.owner().name,
                       .march_type = march.type,
                       .state = march.state,
                       .actor_obj_id = WorldGeometry::getTileIndexByPos(march.origin),
                       .actor_build_type = static_cast<int>(World_SCENE_OBJ_TYPE::PLAYER_CITY),
                       .actor_x = march.origin.x,
                       .actor_y = march.origin.y,
                       .target_obj_id = site.id(),
                       .target_owner_id = site.ownerId(),
                       .target_build_type = site.type,
                       .target_build_sub_type = site.subType,
                       .target_tid = site.tid,
                       .target_x = site.tile.x,
                       .target_y = site.tile.y,
                       .start_time = march.start,
                       .end_time = march.end,
                       .create_time = march.created,
                       .team_id = march.team};

    if (!march.troop.soldiers.empty() || !march.troop.wounded.empty() || !march.troop.heroes.empty())
        info.troops_list.push_back(march.troop.describe());
    // A single leg needs no list, since start and end time already give its duration.
    if (march.isMoving() && march.legs.size() > 1)
        for (const MarchLeg& leg : march.legs)
            info.black_land_time_list.push_back({leg.from.x, leg.from.y, leg.to.x, leg.to.y, leg.seconds});
    return info;
}

void tellOwnMarches(Player& player) {
    SC_GET_PLAYER_MARCH_INFO list;
    for (const March* march : player.world.state<Marches>().of(player))
        list.march_list.push_back(describeWithFollowers(*march));
    player.send(list);
}

void tellAidIn(Player& host, Player& asker) {
    SC_GET_PLAYER_HELP_MARCH list{host.id, {}};
    for (const March* march : cityOf(host).garrison()) list.march_list.push_back(describe(*march));
    asker.send(list);
}

void showBattle(const March& march) {
    for (Player* player : whoSees(march)) {
        pt_march_info info = describeWithFollowers(march);
        // Only the message says BATTLE. The march keeps its own state, so the next change reported
        // shows the real one again.
        info.state = static_cast<int>(MARCH_STATE::BATTLE);
        player->send(SC_UPDATE_WORLD_MARCH_INFO{{std::move(info)}});
    }
}

void takeOffMap(const March& march) {
    for (Player* player : whoSees(march)) player->send(SC_REMOVE_WORLD_MARCH_INFO{{march.id}});
}

// The removal must come first, and the host's entry must go before `tellHost` makes it anew. Other
// players who look at the map are not told.
void tellAnew(const March& march) {
    march.owner().send(SC_REMOVE_PLAYER_MARCH{march.id});
    dismissGuest(march);
    tellOwner(march);
    tellHost(march);
}

void reportMarches(World& world) {
    world.listen(onMarchChanged);
    world.listen(onMarchEnded);
    world.listen(onAreaShown);
}

KEPT(World, Guests)

}  // namespace corvanth
