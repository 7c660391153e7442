// The alliance's daily mail: who has done the most, and who has lost the most.
#include <algorithm>

#include "server/Deeds.h"
#include "server/features/guild/Guild.h"
#include "server/features/guild/Guilds.h"
#include "server/features/mail/Post.h"
#include "server/features/mail/Writers.h"
#include "server/features/rank/Tallies.h"

namespace corvanth {
namespace {

using namespace EmailDefine;

constexpr RankField FIELDS[] = {TODAY_KILL_ENEMY,   TODAY_RESOURCE_GET, TODAY_ONLINE,
                                SCIENCE_DONATE_DAY, TODAY_FIGHT_LOSS,   TODAY_RESOURCE_LOSS};

std::vector<pt_guild_msg_player_data> bestOf(const Guild& guild, RankField field) {
    std::vector<pt_guild_msg_player_data> best;
    for (const auto& [id, member] : guild.members()) {
        const std::int64_t figure = member.player.state<Tallies>().get(field);
        if (figure > 0) best.emplace_back(describeForMail(member.player, figure)).type = field;
    }
    std::ranges::stable_sort(best, std::greater{}, [](const auto& member) { return member.params.front().value(); });
    best.resize(std::min<std::size_t>(best.size(), ranksShown(field)));
    return best;
}

void closeDay(const Deed::DayChanged& deed) {
    for (const Guild* guild : deed.world.state<Guilds>().all()) {
        Mail mail{.tid = MAIL::GUILD_RANKS};
        for (RankField field : FIELDS) std::ranges::move(bestOf(*guild, field), std::back_inserter(mail.players));
        if (mail.players.empty()) continue;
        for (const auto& [id, member] : guild->members())
            if (!member.player.isLord()) sendMail(member.player, mail);
    }
}

}  // namespace

void sendGuildRanks(World& world) { world.listen(closeDay); }

}  // namespace corvanth
