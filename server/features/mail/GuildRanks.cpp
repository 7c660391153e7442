// The alliance's daily mail: who has done the most, and who has lost the most.
#include <algorithm>
#include <optional>

#include "server/Deeds.h"
#include "server/features/guild/Guild.h"
#include "server/features/guild/Guilds.h"
#include "server/features/mail/Post.h"
#include "server/features/mail/Writers.h"

namespace corvanth {
namespace {

using namespace EmailDefine;

constexpr RankField FIELDS[] = {TODAY_KILL_ENEMY,   TODAY_RESOURCE_GET, TODAY_ONLINE,
                                SCIENCE_DONATE_DAY, TODAY_FIGHT_LOSS,   TODAY_RESOURCE_LOSS};
constexpr int MINUTE = 60;

struct DaysWork {
    std::map<RankField, std::int64_t> figures;  // time in seconds
    std::optional<int> onlineSince;
};

void countOnlineTime(Player& player, bool staysOnline) {
    DaysWork& day = player.state<DaysWork>();
    const int now = player.world.clock.seconds();
    if (day.onlineSince) day.figures[TODAY_ONLINE] += now - *day.onlineSince;
    day.onlineSince = staysOnline ? std::optional(now) : std::nullopt;
}

std::vector<pt_guild_msg_player_data> bestOf(const Guild& guild, RankField field) {
    std::vector<pt_guild_msg_player_data> best;
    for (const auto& [id, member] : guild.members()) {
        const std::int64_t figure =
            member.player.state<DaysWork>().figures[field] / (field == TODAY_ONLINE ? MINUTE : 1);
        if (figure > 0) best.emplace_back(describeForMail(member.player, figure)).type = field;
    }
    std::ranges::stable_sort(best, std::greater{}, [](const auto& member) { return member.params.front().value(); });
    best.resize(std::min<std::size_t>(best.size(), ranksShown(field)));
    return best;
}

void closeDay(const Deed::DayChanged& deed) {
    for (const auto& [id, player] : deed.world.players())
        countOnlineTime(*player, player->state<DaysWork>().onlineSince.has_value());
    for (const Guild* guild : deed.world.state<Guilds>().all()) {
        Mail mail{.tid = MAIL::GUILD_RANKS};
        for (RankField field : FIELDS) std::ranges::move(bestOf(*guild, field), std::back_inserter(mail.players));
        if (mail.players.empty()) continue;
        for (const auto& [id, member] : guild->members())
            if (!member.player.isLord()) sendMail(member.player, mail);
    }
    for (const auto& [id, player] : deed.world.players()) player->state<DaysWork>().figures.clear();
}

}  // namespace

void countForGuildRanks(Player& player, RankField field, std::int64_t amount) {
    player.state<DaysWork>().figures[field] += amount;
}

void sendGuildRanks(World& world) {
    world.listen([](const Deed::Fought& deed) {
        countForGuildRanks(deed.player, TODAY_KILL_ENEMY, deed.killed);
        countForGuildRanks(deed.player, TODAY_FIGHT_LOSS, deed.lost + deed.wounded);
    });
    world.listen([](const Deed::Gathered& deed) { countForGuildRanks(deed.player, TODAY_RESOURCE_GET, deed.amount); });
    world.listen([](const Deed::Plundered& deed) { countForGuildRanks(deed.player, TODAY_RESOURCE_GET, deed.amount); });
    world.listen([](const Deed::Donated& deed) { countForGuildRanks(deed.player, SCIENCE_DONATE_DAY, deed.times); });
    world.listen([](const Deed::Entered& deed) { countOnlineTime(deed.player, true); });
    world.listen([](const Deed::Left& deed) { countOnlineTime(deed.player, false); });
    world.listen(closeDay);
}

}  // namespace corvanth
