// Alliances: what members are told of each other, the board, and where they live.
#include "server/Deeds.h"
#include "server/GameServer.h"
#include "server/features/guild/Answers.h"
#include "server/features/guild/GuildNews.h"
#include "server/features/guild/GuildRules.h"
#include "server/features/guild/Guilds.h"
#include "server/features/guild/Membership.h"
#include "server/features/king/King.h"
#include "server/features/realm/Wilds.h"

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

void onCSSendGuildAllMsg(Player& player, const CS_SEND_GUILD_ALL_MSG& msg) {
    Guild& guild = guildAsked(player, ACCESS_SEND_ALL_MESSAGE);
    refuseUnless(msg.content.find_first_not_of(' ') != std::string::npos, GUILD_TEXT::EMPTY_MESSAGE);
    refuseUnless(lengthOf(msg.content) <= LONGEST_MESSAGE);
    guild.state<GuildNews>().post(player, msg.content);
}

pt_guild_member_pos_data cityOf(Player& player) {
    const King& king = player.state<King>();
    return {king.get(KING_CITY_COORDSX), king.get(KING_CITY_COORDSY), MAP_MARK::CITY, player.id};
}

void onCSGuildMemberPos(Player& player, const CS_GUILD_MEMBER_POS&) {
    SC_GUILD_MEMBER_POS marks;
    for (const auto& [id, member] : guildAsked(player, ACCESS_CHECK_MINMAP_MEMBER).members())
        marks.pos_list.push_back(cityOf(member.player));
    player.send(marks);
}

void onCSGuildMovecityPos(Player& player, const CS_GUILD_MOVECITY_POS&) {
    using namespace SceneDefine;
    constexpr int REACH = 8;
    const pt_guild_member_pos_data master = cityOf(guildAsked(player).master());
    const TilePos middle{master.posX, master.posY};
    const auto room =
        player.world.state<Wilds>().findRoom(middle, REACH, BUILD_SIZE(World_SCENE_OBJ_TYPE::PLAYER_CITY));
    player.send(SC_GUILD_MOVECITY_POS{room.value_or(middle).x, room.value_or(middle).y});
}

// To his alliance, or to those that he has applied to.
void tellOthersOf(Player& player) {
    for (const Guild* guild : player.world.state<Guilds>().all())
        if (guild->find(player.id) || guild->applicants().contains(player.id)) guild->tellMember(player);
}

void tellOthersSoon(Player& player) {
    if (Guild* guild = guildOf(player)) guild->tellSoon(player);
}

}  // namespace

void guildFeature(GameServer& server) {
    World& world = server.world();
    world.onEnter(Entering::Guild, [](Player& player) {
        if (Guild* guild = guildOf(player)) guild->tellAll(player);
    });
    world.listen([](const Deed::Entered& deed) { tellOthersOf(deed.player); });
    world.listen([](const Deed::Left& deed) {
        deed.player.state<Membership>().leftAt = deed.player.world.clock.seconds();
        tellOthersOf(deed.player);
    });
    world.listen([](const Deed::Renamed& deed) { tellOthersOf(deed.player); });
    world.listen([](const Deed::VipLevelled& deed) { tellOthersOf(deed.player); });
    world.listen([](const Deed::PowerChanged& deed) { tellOthersSoon(deed.player); });

    server.on(onCSMemberList);
    server.on(onCSGuildDynamic);
    server.on(onCSGuildAllMsgList);
    server.on(onCSSendGuildAllMsg);
    server.on(onCSGuildMemberPos);
    server.on(onCSGuildMovecityPos);
    answerJoining(server);
    answerRanks(server);
    answerSettings(server);
    answerHelp(server);
    answerSciences(server);
    addLordsGuilds(server);
}

}  // namespace corvanth
