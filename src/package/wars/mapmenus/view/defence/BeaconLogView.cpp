/*
 * Lists the given records, one row for each, with head, name, number of soldiers and time, and
 * asks for the lord's profile on a click.
 */
#include "package/wars/mapmenus/view/defence/BeaconLogView.h"

#include "core/events/PlayerEvents.h"
#include "core/utils/FitList.h"
#include "core/utils/PathUtil.h"
#include "core/utils/TimeUtil.h"
#include "protocol/WorldProtocol.h"

namespace corvanth {

void BeaconLogView::bindAllEvents() { bindClick("btn_close", &BeaconLogView::closeUI); }

void BeaconLogView::active(const std::vector<pt_help_record_data>& entries) {
    showList("lv_log", entries, [](Cell row, const pt_help_record_data& entry) {
        const TimeUtil::Date date = TimeUtil::getTimeYMDHM(entry.timestamp);
        row.setImage("img_head", PathUtil::getHeadIcon(entry.head_id));
        row.setText("lab_name", entry.player_name);
        row.setText("lab_num", entry.army_num.value());
        row.setText("lab_date", TimeUtil::timestampToDate(entry.timestamp));
        // Seconds since midnight: 14:05:09 becomes (14 * 60 + 5) * 60 + 9 = 50709, which is then
        // written as a clock time.
        row.setText("lab_time", TimeUtil::getHMSByTime((date.hour * 60 + date.min) * 60 + date.sec));
        // The id is copied, so a later click does not need the caller's entries.
        row.bindClick([lord = entry.player_id] { fireGlobalEvent(Event::OPEN_OTHER_INFO, lord); });
    });
    fitListHeight(*this, "lv_log", 100, 600);
}

}  // namespace corvanth
