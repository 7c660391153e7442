/*
 * Takes over the server's reports and sorts their troops once, on construction, so that readers of
 * the lists need not sort. A report can then be joined with its list row into the form that is
 * shared.
 */
#include "package/people/email/model/vo/MailVos.h"

#include <algorithm>

#include "protocol/ReportCopies.h"

namespace corvanth {
namespace {

void sortSpiedTroops(std::vector<pt_spy_army_data>& troops, std::vector<pt_spy_help_data>& allies) {
    // Higher ids come first: 3, 7, 5 becomes 7, 5, 3. Equal ids keep the server's order, and so do
    // the allies themselves.
    std::ranges::stable_sort(troops, std::greater{}, &pt_spy_army_data::id);
    for (pt_spy_help_data& ally : allies)
        std::ranges::stable_sort(ally.army_list, std::greater{}, &pt_spy_army_data::id);
}

}  // namespace

FightReportVo::FightReportVo(SC_FIGHT_REPORT message) : SC_FIGHT_REPORT(std::move(message)) {
    // Fight reports sort the other way, with the lowest id first on both sides.
    for (pt_fight_side_data* side : {&attack_data, &defend_data})
        std::ranges::stable_sort(side->army_list, {}, &pt_fight_army_data::id);
}

FightReportShareVo FightReportVo::withRow(const pt_battle_report_data& row) const { return copyOf(row, *this); }

SpyReportShareVo::SpyReportShareVo(SC_SPY_REPORT_SHARE message) : SC_SPY_REPORT_SHARE(std::move(message)) {
    sortSpiedTroops(army_list, help_list);
}

SpyReportVo::SpyReportVo(SC_SPY_REPORT message) : SC_SPY_REPORT(std::move(message)) {
    sortSpiedTroops(army_list, help_list);
}

SpyReportShareVo SpyReportVo::withRow(const pt_battle_report_data& row) const {
    // The constructor sorts the copy again, which changes nothing in lists already in order.
    return SpyReportShareVo(copyOf(row, *this));
}

}  // namespace corvanth
