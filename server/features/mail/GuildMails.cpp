// The mails about coming, rising and going in an alliance, and its members' calls for help.
#include <algorithm>

#include "server/Content.h"
#include "server/Numbers.h"
#include "server/features/guild/Guild.h"
#include "server/features/guild/GuildDeeds.h"
#include "server/features/king/King.h"
#include "server/features/mail/Mailbox.h"
#include "server/features/mail/Writers.h"
#include "server/features/march/MarchDeeds.h"

namespace corvanth {
namespace {

using namespace GuildDefine;

constexpr int TEXT_PLAIN_MEMBER = 514014;

pt_guild_msg_player_data withPower(Player& player) {
    return describeForMail(player, player.state<King>().get(KING_FIGHT));
}

void invite(const Deed::InvitedToGuild& deed) {
    const Guild& guild = deed.guild;
    // An invitation from the same guild that still waits for an answer is not repeated. Once
    // closeInvitation has marked it answered, the guild can invite him again.
    if (deed.player.state<Mailbox>().isInvited(guild.id)) return;
    sendMail(deed.player, {.tid = MAIL::GUILD_INVITATION,
                           .players = {withPower(deed.by)},
                           .guild = {guild.id, guild.name(), guild.settings().flag, fitted(guild.power()),
                                     guild.members().size(), guild.settings().mostMembers}});
}

// Whoever is put out hears by whom; who goes by himself leaves word for the leader and the officials.
void tellOfParting(const Deed::PartedFromGuild& deed) {
    std::string reasons;
    // The separator goes before every reason but the first, so two reasons give one comma and none
    // gives an empty text.
    for (int reason : deed.reasons) reasons += (reasons.empty() ? "" : "，") + content(deed.guild.world).text(reason);
    // The mail shows the one who did the expelling or, if nobody did, the one who left.
    Mail mail{.tid = deed.expelledBy ? MAIL::GUILD_EXPELLED : MAIL::GUILD_MEMBER_LEFT,
              .params = {reasons, deed.advice},
              .players = {withPower(deed.expelledBy ? *deed.expelledBy : deed.player)}};
    if (deed.expelledBy) {
        sendMail(deed.player, mail);
        return;
    }
    // The player is no longer a member by now, so withPower cannot find his position in the guild.
    // The deed still knows it.
    mail.players.front().pos = deed.oldPosition;
    for (const auto& [id, member] : deed.guild.members())
        if (member.position != FARMER) sendMail(member.player, mail);
}

// Hears the same deed as tellOfParting. When the last member goes, nobody is left there to be told
// of his leaving, and he gets this mail.
void tellOfDissolution(const Deed::PartedFromGuild& deed) {
    if (deed.guild.members().empty())
        sendMail(deed.player, {.tid = MAIL::GUILD_DISSOLVED, .params = {deed.guild.name()}});
}

// A rally gathers for minutes, so aid can be there before it.
void callForHelp(const Deed::RallyLaunched& deed) {
    const Site& site = deed.leader.site;
    // The owner is looked at for cities alone. A city whose owner has no guild sends no call.
    const Guild* guild = site.isCity() ? guildOf(*site.owner) : nullptr;
    if (!guild) return;
    // The subtitle has parameters of its own; if they were left empty, Letter::asMailRow would use
    // the four of the body.
    const Mail call{.tid = MAIL::GUILD_CALL,
                    .params = {site.guildTag, site.name, std::to_string(site.tile.x), std::to_string(site.tile.y)},
                    .subtitleParams = {site.name}};
    for (const auto& [id, member] : guild->members())
        if (&member.player != site.owner) sendMail(member.player, call);
}

void tellOfOffice(const Deed::GuildRankChanged& deed) {
    // The player must still be a member when this deed is announced, as the result of find is used
    // directly.
    const int position = deed.guild.find(deed.player.id)->position;
    // A change that leaves the position as it was sends nothing. A former MASERT gets no mail
    // about his new post either; the news of the new one goes to every member through the branch
    // below.
    if (position == deed.oldPosition || deed.oldPosition == MASERT) return;
    if (position == MASERT) {
        for (const auto& [id, member] : deed.guild.members())
            sendMail(member.player, {.tid = MAIL::GUILD_NEW_LEADER, .params = {deed.player.name}});
        return;
    }
    const int title = position == FARMER ? TEXT_PLAIN_MEMBER : getPositionText(position);
    sendMail(deed.player, {.tid = MAIL::GUILD_POST_CHANGED, .params = {content(deed.guild.world).text(title)}});
}

}  // namespace

// For a player without a guild a default Member stands in, so his position and class are the
// default ones. The figure becomes the single entry of params, where bestOf in the daily ranks
// reads it back for sorting.
pt_guild_msg_player_data describeForMail(Player& player, std::int64_t figure) {
    const Guild* guild = guildOf(player);
    const Guild::Member member = guild ? *guild->find(player.id) : Guild::Member{player};
    // Turns the count of classes around: MEMBER_CLASS_6 becomes 1, and the class numbered one
    // lower becomes 2.
    const int classFromBelow = GuildDefine::MEMBER_CLASS_6 + 1 - member.memberClass;  // as mails count it
    return {player.id, player.name, member.position, classFromBelow, 0, {fitted(figure)}};
}

void sendGuildMails(World& world) {
    world.listen(invite);
    world.listen(tellOfParting);
    world.listen(tellOfDissolution);
    world.listen(callForHelp);
    world.listen(tellOfOffice);
    // Closes the invitation without asking what the answer was.
    world.listen(
        [](const Deed::GuildInvitationAnswered& deed) { deed.player.state<Mailbox>().closeInvitation(deed.guild); });
}

}  // namespace corvanth
