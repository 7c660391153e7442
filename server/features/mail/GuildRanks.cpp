// The alliance's daily mail: who has done the most, who has lost the most, and where donations are needed.
#include <algorithm>

#include "server/Content.h"
#include "server/Deeds.h"
#include "server/features/guild/Guild.h"
#include "server/features/guild/GuildSciences.h"
#include "server/features/guild/Guilds.h"
#include "server/features/mail/Post.h"
#include "server/features/mail/Writers.h"
#include "server/features/rank/Tallies.h"

namespace corvanth {
namespace {

using namespace EmailDefine;

// The lists follow one another in the mail in this order.
constexpr RankField FIELDS[] = {TODAY_KILL_ENEMY,   TODAY_RESOURCE_GET, TODAY_ONLINE,
                                SCIENCE_DONATE_DAY, TODAY_FIGHT_LOSS,   TODAY_RESOURCE_LOSS};

// Gives the leading members for one field, highest first and no more than ranksShown allows.
std::vector<pt_guild_msg_player_data> bestOf(const Guild& guild, RankField field) {
    std::vector<pt_guild_msg_player_data> best;
    for (const auto& [id, member] : guild.members()) {
        const std::int64_t figure = member.player.state<Tallies>().get(field);
        // Members with nothing to show are left out. The type records the field, since sendRanks
        // puts the lists of all fields into one.
        if (figure > 0) best.emplace_back(describeForMail(member.player, figure)).type = field;
    }
    // Being stable, the sort leaves members with equal figures in the order the guild lists them.
    std::ranges::stable_sort(best, std::greater{}, [](const auto& member) { return member.params.front().value(); });
    // The minimum keeps resize from adding blank entries: two members stay two even if more places
    // are shown.
    best.resize(std::min<std::size_t>(best.size(), ranksShown(field)));
    return best;
}

void sendRanks(const Guild& guild) {
    Mail mail{.tid = MAIL::GUILD_RANKS};
    for (RankField field : FIELDS) std::ranges::move(bestOf(guild, field), std::back_inserter(mail.players));
    if (mail.players.empty()) return;
    // Lords take part in the ranking but are sent no copy.
    for (const auto& [id, member] : guild.members())
        if (!member.player.isLord()) sendMail(member.player, mail);
}

// Of those who have played today and given nothing.
void askForDonations(Guild& guild) {
    World& world = guild.world;
    Mail mail{.tid = MAIL::GUILD_DONATION, .text = "联盟科技有赖众人出力。眼下{0}最缺捐献，还望主公相助。"};
    for (const int science : guild.state<GuildSciences>().recommended())
        mail.params.push_back(content(world).text(arranged<GuildScienceTables>(world).require(science, 0).name));
    // Without a recommended science there is nothing to ask for, and the text would lack its
    // parameter.
    if (mail.params.empty()) return;
    for (const auto& [id, member] : guild.members()) {
        const Tallies& done = member.player.state<Tallies>();
        if (done.get(TODAY_ONLINE) > 0 && done.get(SCIENCE_DONATE_DAY) == 0) sendMail(member.player, mail);
    }
}

// Both mails read the day's tallies. If those were cleared before this listener ran, nobody would
// be ranked or asked to donate.
void closeDay(const Deed::DayChanged& deed) {
    for (Guild* guild : deed.world.state<Guilds>().all()) {
        askForDonations(*guild);
        sendRanks(*guild);
    }
}

}  // namespace

void sendGuildRanks(World& world) { world.listen(closeDay); }

}  // namespace corvanth
