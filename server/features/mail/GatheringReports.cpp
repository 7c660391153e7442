// What a troop has brought home from a field or a stronghold.
#include "server/features/mail/Mailbox.h"
#include "server/features/mail/ReportParts.h"
#include "server/features/mail/Writers.h"
#include "server/features/march/MarchDeeds.h"

namespace corvanth {
namespace {

using namespace EmailDefine;

// The items that stand for one of each money, by MoneyType.
constexpr std::array MONEY_ITEMS{0, 100101, 100201, 100301, 100401, 100501, 100601};

void onStayEnded(const Deed::StayEnded& deed) {
    const int place = mapTypeOf(deed.site);
    if (place > GUILD_IRON) return;

    Awards gains;
    for (const auto& [money, amount] : deed.stay.gathered)
        gains.push_back({MONEY_ITEMS.at(static_cast<std::size_t>(money)), static_cast<int>(amount)});
    append(gains, summed(deed.stay.items));

    pt_resource_report_data report{};
    report.subtype = place;
    report.lvl = deed.site.level;
    report.x = deed.site.tile.x;
    report.y = deed.site.tile.y;
    report.begin_time = deed.stay.begin;
    report.end_time = deed.stay.end;
    report.item_list = toItems(gains);
    deed.player.state<Mailbox>().deliver(REPORT_RES, {std::move(report)});
}

}  // namespace

void sendGatheringReports(World& world) { world.listen(onStayEnded); }

}  // namespace corvanth
