// Alliances: what members are told of each other, and the board.
#include "server/Deeds.h"
#include "server/GameServer.h"
#include "server/Words.h"
#include "server/features/guild/Answers.h"
#include "server/features/guild/GuildNews.h"
#include "server/features/guild/GuildRules.h"
#include "server/features/guild/Guilds.h"
#include "server/features/guild/Membership.h"

namespace corvanth {
namespace {

using namespace GuildDefine;

void onCSMemberList(Player& player, const CS_MEMBER_LIST&) { guildAsked(player).tellMembers(player); }

void onCSGuildDynamic(Player& player, const CS_GUILD_DYNAMIC&) {
    guildAsked(player).state<GuildNews>().tellNews(player);
}

// Every client asks on entering the game, in an alliance or not.
void onCSGuildAllMsgList(Player& player, const CS_GUILD_ALL_MSG_LIST&) {
    if (Guild* guild = guildOf(player)) guild->state<GuildNews>().tellBoard(player);
}

// The right is checked first, then the text, and a refusal at any of these steps ends the request
// before anything is stored or sent.
void onCSSendGuildAllMsg(Player& player, const CS_SEND_GUILD_ALL_MSG& msg) {
    Guild& guild = guildAsked(player, ACCESS_SEND_ALL_MESSAGE);
    checkNotBlank(msg.content);
    refuseUnless(lengthOf(msg.content) <= LONGEST_MESSAGE);
    guild.state<GuildNews>().post(player, msg.content);
}

// To his alliance, or to those that he has applied to.
void tellOthersOf(Player& player) {
    // Goes through every alliance because a player can have applied to several at once, and
    // guildOf would find only the one he belongs to.
    for (const Guild* guild : player.world.state<Guilds>().all())
        if (guild->find(player.id) || guild->applicants().contains(player.id)) guild->tellMember(player);
}

// Reaches members only: a change in an applicant's power is not passed on here.
void tellOthersSoon(Player& player) {
    if (Guild* guild = guildOf(player)) guild->tellSoon(player);
}

}  // namespace

void guildFeature(GameServer& server) {
    World& world = server.world();
    // A member who enters gets the full state of his alliance; the others learn of it through the
    // Entered deed below.
    world.onEnter(Entering::Guild, [](Player& player) {
        if (Guild* guild = guildOf(player)) guild->tellAll(player);
    });
    world.listen([](const Deed::Entered& deed) { tellOthersOf(deed.player); });
    world.listen([](const Deed::Left& deed) {
        // Set before the telling, because describeMember sends leftAt as the offline time. The
        // other way round, his allies would get the time of an earlier leaving.
        deed.player.state<Membership>().leftAt = deed.player.world.clock.seconds();
        tellOthersOf(deed.player);
    });
    world.listen([](const Deed::Renamed& deed) { tellOthersOf(deed.player); });
    world.listen([](const Deed::VipLevelled& deed) { tellOthersOf(deed.player); });
    // Power goes through tellSoon, so that several changes in quick succession reach the alliance
    // as one message.
    world.listen([](const Deed::PowerChanged& deed) { tellOthersSoon(deed.player); });

    server.on(onCSMemberList);
    server.on(onCSGuildDynamic);
    server.on(onCSGuildAllMsgList);
    server.on(onCSSendGuildAllMsg);
    answerJoining(server);
    answerRanks(server);
    answerSettings(server);
    answerHelp(server);
    answerSciences(server);
    addLordsGuilds(server);
}

}  // namespace corvanth
