/*
 * Builds the parts that reports about a place of the map have in common, and files the finished
 * report. A writer gets a list row from reportRow, joins it with the whole report into a
 * BattleReport, and passes that to deliverReport, which puts it into the reader's Mailbox.
 */
#include "server/features/mail/ReportParts.h"

#include "config/rows/MailRows.h"
#include "config/rows/WorldRows.h"
#include "server/Content.h"
#include "server/Numbers.h"
#include "server/features/mail/Mailbox.h"
#include "server/features/realm/Site.h"

namespace corvanth {
namespace {

using namespace EmailDefine;

std::int64_t cityLevel(Player* player) { return player ? player->state<King>().get(KING_MAINCITY_LEVEL) : 0; }

}  // namespace

// The site's own name wins. Without one, a stronghold is called after the monster row found under
// its tid, and anything else after its map type; at() throws for a type that has no name.
std::string nameOf(World& world, const Site& site) {
    if (!site.name.empty()) return site.name;
    const MonsterRow* guards =
        mapTypeOf(site) == STRONG_HOLD ? content(world).getConfig<MonsterRow>().find(site.tid) : nullptr;
    return content(world).text(guards ? guards->name.id : MAP_NAME.at(mapTypeOf(site)));
}

pt_report_resource_data toResourceRecord(const Money& money) {
    const auto amount = [&money](MoneyType type) { return fitted(valueIn(money, type)); };
    return {amount(MoneyType::Wood), amount(MoneyType::Food), amount(MoneyType::Stone), amount(MoneyType::Iron)};
}

pt_battle_report_data reportRow(int tid, Player& reader, Player& actor, const Site& site, bool readerActed) {
    pt_battle_report_data row{};
    row.tid = tid;
    row.actor_name = actor.name;
    row.actor_lvl = cityLevel(&actor);
    row.target_id = readerActed ? site.ownerId() : reader.id;
    row.target_lvl = cityLevel(site.owner);
    row.map_type = mapTypeOf(site);
    const bool isGuilds = row.map_type >= GUILD_WOOD && row.map_type <= GUILD_FORTRESS;
    row.target_name = isGuilds ? site.guildTag : nameOf(reader.world, site);  // the client adds what it is
    return row;
}

void deliverReport(Player& reader, BattleReport report) {
    // The subtype is looked up by template, so row.tid must be set by now.
    report.row.subtype = content(reader.world).getConfig<MailRow>(report.row.tid).subtype;
    reader.state<Mailbox>().deliver(REPORT_BATTLE, {std::move(report)});
}

}  // namespace corvanth
