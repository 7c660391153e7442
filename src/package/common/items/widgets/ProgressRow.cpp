/*
 * Fills one list row from a ProgressEntry: icon, texts, bar, awards and button. The entry's state
 * and counts decide the colour of the progress text, while the state and the presence of onGo
 * decide which button face appears.
 */
#include "package/common/items/widgets/ProgressRow.h"

#include <algorithm>

#include "config/Lang.h"
#include "platform/widget/ListView.h"

namespace corvanth {
namespace {

constexpr int TEXT_PROGRESS = 60006;
// Passed to sc_state by number, so the order matters.
enum Face { RECEIVE, GO, RECEIVED };

Markup progressText(const ProgressEntry& entry) {
    if (entry.isSecret) return lang(TEXT_PROGRESS, "#aaaaaa", "???", "???");
    const bool isRipe = entry.count == entry.target && entry.state == ProgressEntry::CLAIMABLE;
    // 3 of 5 is red; 5 of 5 is yellow while claimable and grey once claimed.
    const char* color = entry.count < entry.target ? "#ed2f2d" : isRipe ? "#f8f993" : "#767676";
    return lang(TEXT_PROGRESS, color, entry.count, entry.target);
}

Face faceOf(const ProgressEntry& entry) {
    if (entry.state == ProgressEntry::CLAIMED) return RECEIVED;
    // An open entry with nowhere to go shows the receive face, whose button stays disabled until
    // the entry is claimable.
    return entry.state == ProgressEntry::OPEN && entry.onGo ? GO : RECEIVE;
}

}  // namespace

void showProgressRow(Cell row, const ProgressEntry& entry) {
    row.setVisible("img_task", !entry.icon.empty());
    if (!entry.icon.empty()) row.setImage("img_task", entry.icon);
    row.setText("rlab_target", entry.title);
    row.setTextOrHide("rlab_note", entry.note);
    row.setText("rlab_progress", progressText(entry));
    // A target of 0 becomes 1, so the bar never has an empty range; a count of 7 for a target of 5
    // fills it at 5.
    const double target = static_cast<double>(std::max<std::int64_t>(entry.target, 1));
    row.setProgress("pb_progress", entry.isSecret ? 0 : std::min(static_cast<double>(entry.count), target), target);

    row.setVisible("lv_awards", !entry.awards.empty());
    row.showList("lv_awards", entry.awards, entry.showAward);
    row.get<nx::ListView>("lv_awards").jumpToTop();

    row.setState("sc_state", faceOf(entry));
    row.setWidgetEnabled("btn_receive", entry.state == ProgressEntry::CLAIMABLE);
    row.bindClick(
        "btn_receive", entry.onClaim ? entry.onClaim : [] {});
    row.bindClick(
        "btn_go", entry.onGo ? entry.onGo : [] {});
}

}  // namespace corvanth
