/*
 * Keeps copies of battle reports for the alliances they were shared with. Sharing looks the report
 * up in the player's Mailbox, stores a copy under its mail id and announces the parameters of the
 * chat card. Opening needs that same id, and a reader whose present alliance is among those noted
 * on the copy.
 */
#include "server/features/mail/SharedReports.h"

#include "config/Texts.h"
#include "config/defines/ChatDefine.h"
#include "protocol/ReportCopies.h"
#include "protocol/SysProtocol.h"
#include "server/Saving.h"
#include "server/World.h"
#include "server/features/king/Allegiance.h"
#include "server/features/mail/Mailbox.h"

namespace corvanth {
namespace {

using namespace EmailDefine;
using namespace ChatDefine::SharedReport;
using std::to_string;

constexpr int TEXT_NOT_SHARED = 514002;

}  // namespace

void SharedReports::share(Player& player, int type, int id) {
    const Id64 guild = player.state<Allegiance>().guild;
    refuseUnless(static_cast<bool>(guild), Texts::SHARING_NEEDS_GUILD);
    const Letter& letter = player.state<Mailbox>().letterAsked(REPORT_BATTLE, id);
    const pt_battle_report_data row = letter.asBattleRow();
    // The type that the client names must match the report's own. A fight can be shared whatever
    // its outcome, a spy report just when its template is one of success.
    refuseUnless(type == row.subtype && (type == FIGHT_REPORT || (type == SPY_REPORT && isWinTemplate(row.tid))));

    const auto& whole = std::get<BattleReport>(letter.content).whole;
    // Sharing the same id again finds the old copy: its report is written anew, and one more
    // alliance may join the set.
    Copy& copy = _copies[id];
    copy.guilds.insert(guild);
    std::vector<std::string> params;
    // Places count from 1. The list grows to reach the place and does not shrink, so the order of
    // the calls is free: place 3 in an empty list makes three entries and fills index 2.
    const auto put = [&params](int place, std::string value) {
        params.resize(std::max<std::size_t>(params.size(), place));
        params[place - 1] = std::move(value);
    };
    put(MAIL_ID, to_string(id));
    put(KIND, to_string(type));
    put(TEMPLATE, to_string(row.tid));
    if (const auto* fight = std::get_if<SC_FIGHT_REPORT>(&whole)) {
        copy.report = copyOf(row, *fight);
        put(ATTACKER_ID, fight->attack_data.id.text());
        put(ATTACKER_TAG, fight->attack_data.guild_name);
        put(ATTACKER, fight->attack_data.name);
        put(DEFENDER_ID, fight->defend_data.id.text());
        put(DEFENDER_TAG, fight->defend_data.guild_name);
        put(DEFENDER, fight->defend_data.name);
        put(PLACE, to_string(row.map_type));
        put(ATTACKER_TEAM, to_string(fight->attack_data.help_list.size()));
        put(DEFENDER_TEAM, to_string(fight->defend_data.help_list.size()));
    } else {
        copy.report = copyOf(row, std::get<SC_SPY_REPORT>(whole));
        put(SPY, row.actor_name);
        put(SPIED, row.target_name);
        put(SPIED_PLACE, to_string(row.map_type));
    }
    player.send(SC_SYS_ERROR{0, Texts::SHARED_WITH_GUILD, {}});
    player.world.announce(Deed::ReportShared{player, std::move(params)});
}

void SharedReports::open(Player& player, int id) const {
    const auto found = _copies.find(id);
    // The alliance is checked at each opening, so a player who has left it can no longer read its
    // reports.
    refuseUnless(found != _copies.end() && found->second.guilds.contains(player.state<Allegiance>().guild),
                 TEXT_NOT_SHARED);
    std::visit([&player](const auto& report) { player.send(report); }, found->second.report);
}

KEPT(World, SharedReports)

}  // namespace corvanth
