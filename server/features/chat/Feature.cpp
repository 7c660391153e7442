// What players say to each other, and what the world's deeds bring into the chat.
#include "config/Texts.h"
#include "config/defines/AttributeDefine.h"
#include "config/defines/BuildDefine.h"
#include "config/rows/ChatRows.h"
#include "protocol/ChatProtocol.h"
#include "server/Content.h"
#include "server/Deeds.h"
#include "server/GameServer.h"
#include "server/Saving.h"
#include "server/Words.h"
#include "server/features/chat/Chat.h"
#include "server/features/chat/LordsTalk.h"
#include "server/features/guild/Guild.h"
#include "server/features/guild/GuildDeeds.h"
#include "server/features/hero/Heroes.h"
#include "server/features/king/Allegiance.h"
#include "server/features/king/King.h"
#include "server/features/mail/SharedReports.h"
#include "server/features/march/MarchDeeds.h"

namespace corvanth {
namespace {

using namespace ChatDefine;

constexpr int TEXT_TOO_LONG = 516004, TEXT_JOINED = 516005, TEXT_LEFT = 516006, TEXT_GREAT_CITY = 516007,
              TEXT_MY_HERO = 516010;
// The main building's levels 5, 10, 15 and so on are told to everybody.
constexpr int NOTEWORTHY_LEVELS = 5;

// When he last spoke, for each channel apart, so that a word in one does not hold him up in
// another.
struct LastSaid {
    std::map<CHANNEL, double> times;
    SAVED(times)
};

CHANNEL channelAsked(Player& player, int channel) {
    // The number comes from the client, so its range is checked before the cast. Sending and
    // asking for history both pass through here; apart from Country and Anchor, a channel needs an
    // alliance.
    refuseUnless(channel >= Country && channel <= Union_Sys);
    if (channel != Country && channel != Anchor) checkInAlliance(player);
    return static_cast<CHANNEL>(channel);
}

// All refusals come before the time is noted and the message posted, so a refused message neither
// starts a new wait nor reaches anybody.
void onCSChatSend(Player& player, const CS_CHAT_SEND& msg) {
    World& world = player.world;
    const CHANNEL channel = channelAsked(player, msg.channel);
    const ChatRow& rules = content(world).getConfig<ChatRow>(channel);
    // A reference into the map, so that the assignment below is what gets saved. The first message
    // in a channel finds 0 here.
    double& last = player.state<LastSaid>().times[channel];
    // The notices can be read like any channel, but players cannot write there.
    refuseUnless(channel != Union_Sys);
    checkNotBlank(msg.content);
    if (lengthOf(msg.content) > LONGEST_MESSAGE) throw Refusal{TEXT_TOO_LONG, {std::to_string(LONGEST_MESSAGE)}};
    refuseUnless(player.state<King>().get(KING_LEVEL) >= rules.chat_limit_level, Texts::LEVEL_TOO_LOW_TO_SPEAK);
    // With a cd of 10, a message 9.2 seconds after the last one is let through, and one after 8.5
    // seconds is refused.
    refuseUnless(world.clock.now() - last >= rules.cd - 1, Texts::SPEAKS_TOO_FAST);  // the client counts whole seconds
    last = world.clock.now();
    world.state<Chat>().post(player, channel, {.content = msg.content});
    // Announced after the post, so that whoever listens, such as the lords who answer, finds the
    // message already in the chat.
    world.announce(Deed::Chatted{player, channel});
}

void tellGuildChannels(Player& player) {
    // Without a guild he has no room in these channels, and no list is sent.
    if (!player.state<Allegiance>().guild) return;
    for (const CHANNEL channel : {Union, Union_Sys}) player.world.state<Chat>().tellLatest(player, channel);
}

void callToRally(const Deed::RallyLaunched& deed) {
    const March& leader = deed.leader;
    const Site& site = leader.site;
    // The parameters travel as plain strings without names, so their order and number belong to
    // the message type and must not shift.
    leader.owner().world.state<Chat>().post(leader.owner(), Union,
                                            {.type = UNION_TEAM,
                                             .params = {site.guildTag, site.name, std::to_string(site.type),
                                                        leader.id.text(), std::to_string(leader.created)}});
}

void recruit(const Deed::GuildRecruits& deed) {
    const Guild& guild = deed.guild;
    const std::vector<std::string> params{guild.tag(),
                                          guild.name(),
                                          std::to_string(guild.power()),
                                          std::to_string(guild.members().size()),
                                          std::to_string(guild.settings().mostMembers),
                                          std::to_string(guild.settings().flag),
                                          guild.id.text()};
    // Goes to Country and not to the guild's own channel, where only its members would read it.
    guild.world.state<Chat>().post(deed.player, Country, {.type = UNION_INVITE, .params = params});
}

// Serves any deed that has a `player`. The word `template` is needed because the deed's type is
// not known until the call.
Chat& chatOf(const auto& deed) { return deed.player.world.template state<Chat>(); }

void onGuildFounded(const Deed::GuildFounded& deed) {
    const Guild& guild = deed.guild;
    chatOf(deed).post(
        deed.player, Country,
        {.type = UNION_LINK, .params = {guild.id.text(), guild.name(), std::to_string(guild.settings().flag)}});
}

void onHeroShown(const Deed::HeroShown& deed) {
    // Without a guild the post is dropped silently by `Chat::add`.
    chatOf(deed).post(deed.player, Union,
                      {.type = UNION_SHARE_HERO, .tid = TEXT_MY_HERO, .params = {std::to_string(deed.hero)}});
}

void onReportShared(const Deed::ReportShared& deed) {
    // `share` picks the channel: the guild's if he has one, else Country.
    chatOf(deed).share(deed.player, {.type = EMAIL_SHARE, .params = deed.params});
}

void onJoined(const Deed::JoinedGuild& deed) {
    // The lists go out before the notice is added. The other way round, he would get the notice of
    // his own joining twice, once alone and once more in the list.
    tellGuildChannels(deed.player);  // only now, since joining empties them in his client
    chatOf(deed).feed({deed.guild}, deed.player, {.tid = TEXT_JOINED, .params = {deed.player.name}});
}

void onLeft(const Deed::LeftGuild& deed) {
    // The guild is taken from the deed, since the player's own allegiance need not name it any
    // more.
    chatOf(deed).feed({deed.guild}, deed.player, {.tid = TEXT_LEFT, .params = {deed.player.name}});
}

void onBuilt(const Deed::Built& deed) {
    // Only the main building counts: its level 10 is told, since 10 % 5 is 0, while 12 is not.
    if (deed.type == BUILD_TYPE::King && deed.level % NOTEWORTHY_LEVELS == 0)
        chatOf(deed).hearsay(TEXT_GREAT_CITY, {deed.player.name, std::to_string(deed.level)});
}

void followDeeds(World& world) {
    world.listen(callToRally);
    world.listen(recruit);
    world.listen(onGuildFounded);
    world.listen(onHeroShown);
    world.listen(onReportShared);
    world.listen(onJoined);
    world.listen(onLeft);
    world.listen(onBuilt);
}

}  // namespace

void chatFeature(GameServer& server) {
    World& world = server.world();
    world.onEnter(Entering::Late, [](Player& player) {
        player.world.state<Chat>().tellLatest(player, Country);
        tellGuildChannels(player);
    });
    server.on(onCSChatSend);
    server.on([](Player& player, const CS_CHAT_REQUEST& msg) {
        // The number of messages the client says it holds is passed on unchecked by range, since
        // `tellOlder` has an answer for zero, negative and too large counts.
        player.world.state<Chat>().tellOlder(player, channelAsked(player, msg.channel), msg.has_send_num);
    });
    followDeeds(world);
    addLordsTalk(world);
}

KEPT(Player, LastSaid)

}  // namespace corvanth
