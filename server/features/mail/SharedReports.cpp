#include "server/features/mail/SharedReports.h"

#include "config/Texts.h"
#include "protocol/ReportCopies.h"
#include "protocol/SysProtocol.h"
#include "server/Saving.h"
#include "server/World.h"
#include "server/features/king/Allegiance.h"
#include "server/features/mail/Mailbox.h"

namespace corvanth {
namespace {

using namespace EmailDefine;
using std::to_string;

constexpr int TEXT_NOT_SHARED = 514002;

}  // namespace

void SharedReports::share(Player& player, int type, int id) {
    const Id64 guild = player.state<Allegiance>().guild;
    refuseUnless(static_cast<bool>(guild), Texts::SHARING_NEEDS_GUILD);
    const Letter& letter = player.state<Mailbox>().letterAsked(REPORT_BATTLE, id);
    const pt_battle_report_data row = letter.asBattleRow();
    refuseUnless(type == row.subtype && (type == FIGHT_REPORT || (type == SPY_REPORT && isWinTemplate(row.tid))));

    const auto& whole = std::get<BattleReport>(letter.content).whole;
    Copy& copy = _copies[id];
    copy.guilds.insert(guild);
    std::vector<std::string> params{to_string(id), to_string(type), to_string(row.tid)};
    if (const auto* fight = std::get_if<SC_FIGHT_REPORT>(&whole)) {
        copy.report = copyOf(row, *fight);
        for (const auto* side : {&fight->attack_data, &fight->defend_data})
            params.insert(params.end(), {side->id.text(), side->guild_name, side->name});
        params.insert(params.end(), {to_string(row.map_type), to_string(fight->attack_data.help_list.size()),
                                     to_string(fight->defend_data.help_list.size())});
    } else {
        copy.report = copyOf(row, std::get<SC_SPY_REPORT>(whole));
        params.insert(params.end(), {row.actor_name, row.target_name, to_string(row.map_type)});
    }
    player.send(SC_SYS_ERROR{0, Texts::SHARED_WITH_GUILD, {}});
    player.world.announce(Deed::ReportShared{player, std::move(params)});
}

void SharedReports::open(Player& player, int id) const {
    const auto found = _copies.find(id);
    refuseUnless(found != _copies.end() && found->second.guilds.contains(player.state<Allegiance>().guild),
                 TEXT_NOT_SHARED);
    std::visit([&player](const auto& report) { player.send(report); }, found->second.report);
}

KEPT(World, SharedReports)

}  // namespace corvanth
