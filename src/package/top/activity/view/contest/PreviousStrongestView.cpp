/*
 * Shows past rounds as headings with their winners below, the newest round on top. Opening draws
 * an empty list and sends a request; the answer comes back as the StrongestKingHistory event and
 * goes through showHistory, which rebuilds the whole list.
 */
#include "package/top/activity/view/contest/PreviousStrongestView.h"

#include "core/events/ActivityEvents.h"
#include "core/utils/FitList.h"
#include "core/utils/TimeUtil.h"
#include "package/top/activity/ActivityController.h"
#include "package/top/activity/view/contest/ContestWidgets.h"

namespace corvanth {
namespace {

constexpr int TEXT_ROUND = 75024;

}  // namespace

void PreviousStrongestView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::StrongestKingHistory, &PreviousStrongestView::showHistory);
}

void PreviousStrongestView::active() {
    bindClick("btn_close", [this] { closeUI(); });
    // Draws the window with an empty list, so that it does not show the layout's own content until
    // the answer comes.
    showHistory({});
    catchUp();
}

void PreviousStrongestView::catchUp() { ctrl<ActivityController>().reqHistory(); }

void PreviousStrongestView::showHistory(const SC_MONARCH_RANK_HISTORY& history) {
    std::vector<pt_monarch_history_rank_info> rounds = history.list;
    // Sorts a copy, as the message is const. Rounds 3, 5, 4 come out as 5, 4, 3.
    std::ranges::sort(rounds, std::greater(), &pt_monarch_history_rank_info::round);
    std::vector<ContestLine> lines;
    for (const auto& [round, time, winners] : rounds) {
        lines.push_back({.title = lang(TEXT_ROUND, round), .date = TimeUtil::getRemainTime7(time)});
        // Winners keep the order of the message. A rank of 0 would be drawn as a heading.
        for (const pt_monarch_winner_data& winner : winners)
            lines.push_back({.rank = winner.rank, .name = winner.player_name});
    }
    showContestLines(*this, "lv_history", lines);
    // Comes after the filling, since the height is fitted to the rows.
    fitListHeight(*this, "lv_history", 240, 700);
}

}  // namespace corvanth
