// Finding, founding, joining and leaving an alliance.
#include "config/Params.h"
#include "protocol/GuildProtocol.h"
#include "server/Content.h"
#include "server/GameServer.h"
#include "server/Words.h"
#include "server/features/bag/Trade.h"
#include "server/features/guild/Answers.h"
#include "server/features/guild/GuildDeeds.h"
#include "server/features/guild/GuildNews.h"
#include "server/features/guild/GuildRules.h"
#include "server/features/guild/Guilds.h"

namespace corvanth {
namespace {

using namespace GuildDefine;
using namespace GUILD_TEXT;

// Limits both searches below, the one for alliances and the one for players to invite.
constexpr std::size_t MOST_FOUND = 50;

Guilds& guilds(Player& player) { return player.world.state<Guilds>(); }
// An empty part is found in every text, so a search without a name matches all.
bool holds(const std::string& text, const std::string& part) { return text.find(part) != std::string::npos; }

// A type that is neither of the two is refused, so it can't pass for a refusal and remove an
// application or an invitation.
bool isAccepted(int type) {
    refuseUnless(type == DISPOSE_TYPE::ACCEPT || type == DISPOSE_TYPE::REFUSE);
    return type == DISPOSE_TYPE::ACCEPT;
}

// Looking around

void onCSGuildList(Player& player, const CS_GUILD_LIST& msg) {
    SC_GUILD_LIST found;
    for (const Guild* guild : guilds(player).all()) {
        // An alliance must bear every label asked for, and a request without labels rules none
        // out. The name may match either the name or the tag.
        const auto bears = [&](int label) { return std::ranges::count(guild->settings().labels, label) > 0; };
        const bool isNamed = holds(guild->name(), msg.name) || holds(guild->tag(), msg.name);
        if (isNamed && std::ranges::all_of(msg.label, bears) && found.guild_list.size() < MOST_FOUND)
            found.guild_list.push_back(guild->describe(player));
    }
    player.send(found);
}

void onCSGuildInfo(Player& player, const CS_GUILD_INFO& msg) {
    player.send(SC_GUILD_INFO{guilds(player).asked(msg.id).describe(player)});
}

// Anyone may look at the members of any alliance that still exists. Whether the viewer belongs to
// this very one decides if he learns how long each has been away.
void onCSMemberListInfo(Player& player, const CS_MEMBER_LIST_INFO& msg) {
    const Guild& guild = guilds(player).asked(msg.id);
    SC_MEMBER_LIST_INFO list{guild.describeClasses(), {}};
    for (const auto& [id, member] : guild.members()) {
        pt_guild_member_data& shown = list.member_list.emplace_back(guild.describeMember(member.player));
        if (!guild.find(player.id)) shown.offline_time = 0;  // a foe would like to know
    }
    player.send(list);
}

// Coming

void onCSGuildCreate(Player& player, const CS_GUILD_CREATE& msg) {
    // All checks come before the payment, so a refused request costs nothing.
    refuseUnless(!guildOf(player), IS_MEMBER);
    checkGuildName(player.world, msg.name);
    refuseUnless(lengthOf(msg.declaration) <= LONGEST_DECLARATION);
    std::vector<int> labels = labelsAsked(player.world, msg.label);
    pay(player, inCoins(systemParam(player.world, Params::GUILD_CREATE_PRICE)));
    // The flag and the member limit aren't asked of the player; found() fills in those that are
    // zero.
    guilds(player).found(player, {.name = msg.name, .declaration = msg.declaration, .labels = std::move(labels)});
    player.send(SC_GUILD_CREATE{SUCCESS});
}

// There are two ways in. An open alliance, or one that has invited the player, admits him at once
// and doesn't look at its limits; otherwise he must meet both limits and is put on the list of
// applicants. A full alliance refuses in either case.
void onCSGuildApply(Player& player, const CS_GUILD_APPLY& msg) {
    refuseUnless(!guildOf(player), IS_MEMBER);
    Guild& guild = guilds(player).asked(msg.id);
    refuseUnless(!guild.isFull(), FULL);
    if (guild.settings().isOpen || guild.invited.contains(player.id)) {
        guild.admit(player);
        return player.send(SC_GUILD_APPLY{APPLY_RESULT::JOINED, msg.id});
    }
    const King& king = player.state<King>();
    // Both must be reached: a main city of level 5 with too little power is refused as well.
    refuseUnless(king.get(KING_MAINCITY_LEVEL) >= guild.settings().levelLimit &&
                     king.get(KING_FIGHT) >= guild.settings().powerLimit,
                 BELOW_LIMITS);
    guild.addApplicant(player);
    player.send(SC_GUILD_APPLY{APPLY_RESULT::APPLIED, msg.id});
}

void onCSGuildApplyDispose(Player& player, const CS_GUILD_APPLY_DISPOSE& msg) {
    const bool accepts = isAccepted(msg.type);
    // Accepting and refusing need different rights, so the answer has to be known before the
    // alliance is asked for.
    Guild& guild = guildAsked(player, accepts ? ACCESS_GUILD_OK_ADD : ACCESS_GUILD_REFUSE_ADD);
    refuseUnless(guild.applicants().contains(msg.player_id), NO_APPLICATION);
    Player& applicant = player.world.playerAsked(msg.player_id);
    if (accepts) {
        // Tested just for accepting: a full alliance can still turn applicants away.
        refuseUnless(!guild.isFull(), FULL);
        guild.admit(applicant);
    } else {
        guild.removeApplicant(applicant.id);
        player.world.announce(Deed::GuildApplicationRefused{applicant, guild, player});
    }
    player.send(SC_GUILD_APPLY_DISPOSE{SUCCESS});
}

void onCSInvitationList(Player& player, const CS_INVITATION_LIST& msg) {
    // The result isn't needed; the call refuses those who may not invite.
    guildAsked(player, ACCESS_GUILD_INVITATION);
    SC_GUILD_INVITATION_LIST found;
    for (const auto& [id, other] : player.world.players()) {
        // Players who have an alliance are skipped, and so is everybody once 50 are found.
        if (guildOf(*other) || !holds(other->name, msg.name) || found.player_list.size() == MOST_FOUND) continue;
        const King& king = other->state<King>();
        found.player_list.push_back({id, king.get(KING_HEAD), other->name, king.get(KING_FIGHT),
                                     king.get(KING_MAINCITY_LEVEL), king.get(KING_LEVEL)});
    }
    player.send(found);
}

void onCSMemberInvite(Player& player, const CS_MEMBER_INVITE& msg) {
    Guild& guild = guildAsked(player, ACCESS_GUILD_INVITATION);
    Player& guest = player.world.playerAsked(msg.player_id);
    refuseUnless(!guildOf(guest), HAS_JOINED);
    refuseUnless(!guild.isFull(), FULL);
    player.send(SC_MEMBER_INVITE{SUCCESS});
    // The invitation is recorded before it is announced, because an acceptance is checked against
    // guild.invited.
    guild.invited.insert(guest.id);
    player.world.announce(Deed::InvitedToGuild{guest, guild, player});
}

// Accepting repeats the checks of the invitation, since by now the player may have joined another
// alliance, or this one may be full or disbanded.
void onCSGuildInvitationDispose(Player& player, const CS_GUILD_INVITATION_DISPOSE& msg) {
    const bool accepts = isAccepted(msg.type);
    if (accepts) {
        refuseUnless(!guildOf(player), IS_MEMBER);
        Guild& guild = guilds(player).asked(msg.guild_id);
        refuseUnless(guild.invited.contains(player.id), NO_INVITATION);
        refuseUnless(!guild.isFull(), FULL);
        guild.admit(player);
    } else if (Guild* guild = guilds(player).find(msg.guild_id)) {
        guild->invited.erase(player.id);
    }
    player.send(SC_GUILD_INVITATION_DISPOSE{SUCCESS});
    player.world.announce(Deed::GuildInvitationAnswered{player, msg.guild_id, msg.mail_id, accepts});
}

void onCSNoticeInvitation(Player& player, const CS_NOTICE_INVITATION&) {
    Guild& guild = guildAsked(player, ACCESS_GUILD_INVITATION);
    // Checked before payment, so that no coins go into recruiting for an alliance that can take
    // nobody.
    refuseUnless(!guild.isFull(), FULL);
    pay(player, inCoins(systemParam(player.world, Params::GUILD_INVITATION_PRICE)));
    player.world.announce(Deed::GuildRecruits{player, guild});
}

// Going

std::vector<int> reasonsAsked(const std::string& advice, const std::vector<int32>& reasons, int first) {
    refuseUnless(lengthOf(advice) <= LONGEST_ADVICE && reasons.size() <= REASONS);
    for (const int reason : reasons) refuseUnless(reason >= first && reason < first + REASONS);
    return {reasons.begin(), reasons.end()};
}

void onCSGuildQuit(Player& player, const CS_GUILD_QUIT& msg) {
    Guild& guild = guildAsked(player, ACCESS_GUILD_QUIT);
    const std::vector<int> reasons = reasonsAsked(msg.advice, msg.reason_list, FIRST_QUIT_REASON);
    // The master may go only as the last member, which leaves the alliance empty and thereby
    // disbanded. With others still in it he has to hand over first.
    refuseUnless(&guild.master() != &player || guild.members().size() == 1, HAND_OVER_FIRST);
    refuseUnless(!guilds(player).isInRally(player), IN_RALLY);
    // Read before release(), after which find() no longer has him; the announcement needs it.
    const int position = guild.find(player.id)->position;
    guild.release(player);
    // The alliance can still be used here even if the last member has just left, since Guilds
    // keeps disbanded ones.
    guild.state<GuildNews>().add(NEWS_TYPE::LEFT, {player.name});
    player.send(SC_GUILD_QUIT{SUCCESS});
    player.world.announce(Deed::PartedFromGuild{player, guild, nullptr, msg.advice, reasons, position});
}

void onCSMemberDelete(Player& player, const CS_MEMBER_DELETE& msg) {
    Guild& guild = guildAsked(player, ACCESS_GUILD_SHOT_OFF);
    // A copy on purpose: release() takes the entry out of the alliance, but the name and the
    // position are needed after it.
    const Guild::Member target = guild.memberAsked(msg.player_id);
    // The right alone isn't enough: it must also reach from the sender's class to the target's.
    refuseUnless(reaches(ACCESS_GUILD_SHOT_OFF, guild.find(player.id)->memberClass, target.memberClass),
                 REFUSED::NO_RIGHT);
    const std::vector<int> reasons = reasonsAsked(msg.advice, msg.reason_list, FIRST_EXPEL_REASON);
    // Answered with a result of its own instead of a refusal, so the client can tell this case
    // from a plain failure.
    if (guilds(player).isInRally(target.player)) return player.send(SC_MEMBER_DELETE{MEMBER_IS_IN_RALLY});
    guild.release(target.player);
    guild.state<GuildNews>().add(NEWS_TYPE::EXPELLED, {target.player.name, player.name});
    player.send(SC_MEMBER_DELETE{SUCCESS});
    // The third value names who expelled the member; onCSGuildQuit passes nullptr there because
    // the player went by himself.
    player.world.announce(Deed::PartedFromGuild{target.player, guild, &player, msg.advice, reasons, target.position});
}

}  // namespace

void answerJoining(GameServer& server) {
    server.on(onCSGuildList);
    server.on(onCSGuildInfo, SC_GUILD_INFO{});
    server.on(onCSMemberListInfo);
    server.on(onCSGuildCreate, SC_GUILD_CREATE{FAILURE});
    // The failure repeats the id from the request, so it is made for each message, while the other
    // failures here are fixed.
    server.on(onCSGuildApply, [](const CS_GUILD_APPLY& msg) { return SC_GUILD_APPLY{APPLY_RESULT::FAILED, msg.id}; });
    server.on(onCSGuildApplyDispose, SC_GUILD_APPLY_DISPOSE{FAILURE});
    server.on(onCSInvitationList);
    server.on(onCSMemberInvite, SC_MEMBER_INVITE{FAILURE});
    server.on(onCSGuildInvitationDispose, SC_GUILD_INVITATION_DISPOSE{FAILURE});
    server.on(onCSNoticeInvitation);
    server.on(onCSGuildQuit, SC_GUILD_QUIT{FAILURE});
    server.on(onCSMemberDelete, SC_MEMBER_DELETE{FAILURE});
}

}  // namespace corvanth
