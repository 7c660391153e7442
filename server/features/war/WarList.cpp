/*
 * Works out which marches are wars of an alliance, describes them for its members and tells them
 * of changes. Requests and news both start from warsOf, which walks through the marches afresh, so
 * the wars themselves are not stored. What is stored, in each guild's state, is ToldWars:
 * tellChanges compares it with the wars of the moment, replaces it and sends only the difference.
 * answerWarLists connects the requests and the world's deeds to all this.
 */
#include "server/features/war/WarList.h"

#include "protocol/WorldProtocol.h"
#include "server/GameServer.h"
#include "server/Saving.h"
#include "server/features/guild/GuildDeeds.h"
#include "server/features/guild/Guilds.h"
#include "server/features/king/Allegiance.h"
#include "server/features/march/MarchDeeds.h"
#include "server/features/march/Marches.h"
#include "server/features/realm/MapObject.h"

namespace corvanth {
namespace {

using namespace SceneDefine;

struct Wars {
    // Not const like the wreckers, because describeWar takes a March it may change.
    std::map<Id64, March*> marches;
    std::map<int, std::vector<const March*>> wreckers;  // by building, the first to come first

    // A building counts once however many tear it down: two rallies and three marches at one
    // building make 3, not 5.
    int count() const { return static_cast<int>(marches.size() + wreckers.size()); }
};

// What an alliance's members have last heard.
struct ToldWars {
    // Two of these are compared to see whether a rally already told of has to be described again.
    struct Rally {
        int state = 0, members = 0;
        bool operator==(const Rally&) const = default;
        SAVED(state, members)
    };
    std::map<Id64, Rally> marches;
    std::map<int, int> wreckers;  // their number, by building
    int count = 0;
    SAVED(marches, wreckers, count)
};

// Whether a march is a war of its own. Of a rally only the leader's march is, so one with four
// members is listed once. A march without a team has to be hostile, not a spy, and aimed at a foe
// of its owner. Once it is neither outbound nor waiting it is no war here, which takes it off the
// list.
bool goesToWar(const March& march) {
    if (!march.isOutbound() && !march.isWaiting()) return false;
    if (march.team) return march.leadsRally();
    return march.isHostile && march.type != MARCH_TYPE::SPY && march.site.isFoeOf(march.owner());
}

// Takes in marches of both sides: those whose target belongs to the guild and those whose owner
// does. A player without a guild gets empty lists.
Wars warsOf(const Guild* guild) {
    Wars wars;
    if (!guild) return wars;
    Marches& marches = guild->world.state<Marches>();
    for (const auto& [id, march] : marches.all()) {
        if (march.site.guild != guild->id && march.owner().state<Allegiance>().guild != guild->id) continue;
        // Looked up again by its id, since the loop only gives a const march.
        if (goesToWar(march)) wars.marches[id] = marches.find(id);
        if (march.state == MARCH_STATE::DESTROY_CASTLE) wars.wreckers[march.site.id()].push_back(&march);
    }
    return wars;
}

// A target without an owner gets 0, so callers may pass null.
int headOf(Player* player) { return player ? static_cast<int>(player->state<King>().get(KING_HEAD)) : 0; }

pt_war_member_data describeMember(const March& march) { return {march.owner().id, headOf(&march.owner())}; }

pt_war_info describeWar(March& march) {
    Player& leader = march.owner();
    const Site& site = march.site;
    pt_war_info war{.march_id = march.id,
                    .march_type = march.type,
                    .owner_id = leader.id,
                    .owner_name = leader.name,
                    .owner_guild_title = leader.state<Allegiance>().tag,
                    .state = march.state,
                    .actor_obj_id = WorldGeometry::getTileIndexByPos(march.origin),
                    .actor_build_type = static_cast<int>(World_SCENE_OBJ_TYPE::PLAYER_CITY),
                    .actor_x = march.origin.x,
                    .actor_y = march.origin.y,
                    .actor_head = headOf(&leader),
                    .target_obj_id = site.id(),
                    .target_name = site.name,
                    .target_guild_title = site.guildTag,
                    .target_owner_id = site.ownerId(),
                    .target_build_type = site.type,
                    .target_build_sub_type = site.subType,
                    .target_build_lvl = site.level,
                    .target_head = headOf(site.owner),
                    .target_x = site.tile.x,
                    .target_y = site.tile.y,
                    .start_time = march.start,
                    .end_time = march.end,
                    .team_id = march.team,
                    .create_time = march.created,
                    .target_tid = site.tid,
                    .target_guild_id = site.guild};

    // The leader's own march is left out, as the owner fields above already describe him.
    for (const March* member : leader.world.state<Marches>().rallyOf(march))
        if (member != &march) war.team_list.push_back(describeMember(*member));
    if (march.target)  // other tables may have no such monster
        for (const March* helper : march.target->garrison())
            if (&helper->owner() != site.owner && site.isFriendOf(helper->owner()))
                war.help_list.push_back(describeMember(*helper));
    return war;
}

pt_guild_build_war_info describeWrecking(const std::vector<const March*>& wreckers) {
    // Needs at least one march. warsOf makes an entry only by adding a march to it, so its lists
    // are never empty. This first march gives the name, head and end time shown for the whole
    // group.
    const March& first = *wreckers.front();
    const Site& site = first.site;
    pt_guild_build_war_info war{.target_obj_id = site.id(),
                                .target_build_type = site.type,
                                .target_build_sub_type = site.subType,
                                .target_guild_id = site.guild,
                                .target_x = site.tile.x,
                                .target_y = site.tile.y,
                                .head = headOf(&first.owner()),
                                .name = first.owner().name,
                                .guild_title = first.owner().state<Allegiance>().tag,
                                .target_guild_title = site.guildTag,
                                .target_build_name = site.name,
                                .time = first.end};
    for (const March* march : wreckers) war.team_list.push_back(describeMember(*march));
    return war;
}

void onCSGetGuildWarInfo(Player& player, const CS_GET_GUILD_WAR_INFO&) {
    const Wars wars = warsOf(guildOf(player));
    SC_GET_GUILD_WAR_INFO reply;
    for (const auto& [building, wreckers] : wars.wreckers) reply.build_war_list.push_back(describeWrecking(wreckers));
    for (const auto& [id, march] : wars.marches) reply.war_list.push_back(describeWar(*march));
    player.send(reply);
}

// Answers with the id and an empty list if the march is no war of the player's guild, the same
// form in which tellChanges reports one that is over.
void onCSGetGuildWarInfoById(Player& player, const CS_GET_GUILD_WAR_INFO_BY_ID& msg) {
    const Wars wars = warsOf(guildOf(player));
    SC_GET_GUILD_WAR_INFO_BY_ID reply{msg.march_id};
    if (wars.marches.contains(msg.march_id)) reply.war_list.push_back(describeWar(*wars.marches.at(msg.march_id)));
    player.send(reply);
}

// An open list asks for what is new, an open rally for who has joined.
void tellChanges(Guild& guild) {
    const Wars wars = warsOf(&guild);
    ToldWars now{.count = wars.count()};
    for (const auto& [id, march] : wars.marches)
        now.marches[id] = {march->state, static_cast<int>(guild.world.state<Marches>().rallyOf(*march).size())};
    for (const auto& [building, wreckers] : wars.wreckers) now.wreckers[building] = static_cast<int>(wreckers.size());
    // Puts the new picture in place and hands back the old one, so that each change is told once.
    const ToldWars before = std::exchange(guild.state<ToldWars>(), now);

    // The count alone would miss changes that cancel out. If one building is left while another is
    // attacked, it stays the same but the wreckers differ.
    bool isNew = now.count != before.count || now.wreckers != before.wreckers;
    for (const auto& [id, rally] : before.marches)
        if (!now.marches.contains(id)) guild.sendAll(SC_GET_GUILD_WAR_INFO_BY_ID{id});
    for (const auto& [id, rally] : now.marches) {
        const auto told = before.marches.find(id);
        // A new war is not described here, it only causes the number to be sent. If war 7 ends as
        // war 9 begins, the count stays 1, yet 7 is sent with an empty list and the number 1 goes
        // out because of 9.
        if (told == before.marches.end())
            isNew = true;
        else if (told->second != rally)
            guild.sendAll(SC_GET_GUILD_WAR_INFO_BY_ID{id, {describeWar(*wars.marches.at(id))}});
    }
    if (isNew) guild.sendAll(SC_SEND_GUILD_WAR_NUM{now.count});
}

// Goes through every guild, since one march can concern both its owner's and its target's. Each of
// them walks through all marches, so the cost is guilds times marches.
void tellAllChanges(World& world) {
    for (Guild* guild : world.state<Guilds>().all()) tellChanges(*guild);
}

void onMarchNews(const March& march) {
    using namespace MARCH_TYPE;
    // Rally marches matter even when they are not hostile, as they change the number of members.
    // Other peaceful marches are passed over without the walk through the guilds.
    const bool isInRally = march.type == TEAM_CREATE || march.type == TEAM_JOIN || march.type == TEAM_WAR;
    if (march.isHostile || isInRally) tellAllChanges(march.owner().world);
}

}  // namespace

void answerWarLists(GameServer& server) {
    server.on(onCSGetGuildWarInfo);
    server.on(onCSGetGuildWarInfoById);

    World& world = server.world();
    world.listen([](const Deed::MarchChanged& deed) { onMarchNews(deed.march); });
    world.listen([](const Deed::MarchEnded& deed) { onMarchNews(deed.march); });
    world.listen([&world](const Deed::AllegianceChanged&) { tellAllChanges(world); });
    // Sends the number last told to the guild instead of counting again, so this player hears the
    // same as the other members.
    world.listen([](const Deed::GuildTold& deed) {
        deed.player.send(SC_SEND_GUILD_WAR_NUM{deed.guild.state<ToldWars>().count});
    });
}

KEPT(Guild, ToldWars)

}  // namespace corvanth
