/*
 * Fills the two ranking tabs from two different messages. Choosing a tab empties the list and
 * requests that tab's data; the answer arrives as an event, is turned into ContestLine rows and
 * shown together with the player's own rank. Each handler first checks that its tab is still the
 * chosen one. The rewards dialog is the other face of this one, and the button swaps them.
 */
#include "package/top/activity/view/contest/StrongesRankListView.h"

#include "core/GameMode.h"
#include "core/events/ActivityEvents.h"
#include "core/managers/UIManager.h"
#include "package/common/global/model/KingData.h"
#include "package/goods/hero/widgets/HeroWidgets.h"
#include "package/top/activity/ActivityController.h"
#include "package/top/activity/view/contest/StrongestRankAwardView.h"

namespace corvanth {
namespace {

constexpr int TEXT_FREE_PLACE = 75019, TEXT_STAGE = 75022;
constexpr int FREE_PLACES = 100;

// The messages' entries carry no rank that is used here, so the caller passes one counted from
// their order.
ContestLine lineOf(const auto& entry, int rank) {
    return {.rank = rank, .name = entry.player_name, .points = std::to_string(entry.point)};
}

}  // namespace

void StrongesRankListView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::StrongestKingStageRank, &StrongesRankListView::onStageRanks);
    addGlobalEventHandler(Event::StrongestKingRank, &StrongesRankListView::onRanks);
}

void StrongesRankListView::active(int position) {
    setWidgetEnabled("btn_ranks", false);
    bindClick("btn_awards", [this] {
        // The other dialog gets the same position, and is opened before this one closes.
        Game->UI.openUI<StrongestRankAwardView>(nullptr, _position);
        closeUI();
    });
    begin(position);
    // Comes after begin, because onTab empties the same list. The free places then fill it until
    // an answer comes.
    showLines({});
}

void StrongesRankListView::onTab(Tab) {
    // Takes away the other tab's rows at once, so they do not stand under the new tab while the
    // request runs.
    showContestLines(*this, "lv_ranks", {});
    catchUp();
}

void StrongesRankListView::catchUp() {
    const ActivityController& activities = ctrl<ActivityController>();
    _tab == STAGES ? activities.reqStageRankList() : activities.reqRankList();
}

void StrongesRankListView::onStageRanks(const SC_MONARCH_STAGE_RANK& ranks) {
    // An answer can arrive after the player has changed tabs, and would then overwrite the other
    // ranking.
    if (_tab != STAGES) return;
    std::vector<ContestLine> lines;
    // Goes backwards, so the last stage of the message is on top: three stages are numbered 3, 2,
    // 1 and read from indexes 2, 1, 0. Stopping at 0 before the subtraction keeps the unsigned
    // index from wrapping.
    for (std::size_t position = ranks.list.size(); position > 0; --position) {
        const pt_monarch_stage_rank_info& stage = ranks.list[position - 1];
        lines.push_back({.title = lang(TEXT_STAGE) + std::to_string(position) + stageName(stage.stage)});
        // Starts again for each stage, so every heading is followed by rank 1.
        int rank = 0;
        for (const auto& entry : stage.list) lines.push_back(lineOf(entry, ++rank));
    }
    showLines(std::move(lines));
    showOwnStageRanks(ranks.my_list);
}

void StrongesRankListView::onRanks(const SC_MONARCH_RANK& ranks) {
    if (_tab != CONTEST) return;
    std::vector<ContestLine> lines;
    std::optional<pt_monarch_rank_info> own;
    for (const pt_monarch_rank_info& entry : ranks.list) {
        // There are no headings here, so the lines so far give the rank: the first entry finds 0
        // lines and gets 1.
        lines.push_back(lineOf(entry, static_cast<int>(lines.size()) + 1));
        // A player who is not in the list leaves own empty, which the base shows as unranked with
        // 0 points.
        if (entry.player_id == kingData().kingId) own = entry;
    }
    showLines(std::move(lines));
    showOwnContestRank(own);
}

void StrongesRankListView::showLines(std::vector<ContestLine> lines) {
    // Rows for ranks 1 to 100 stand in for an empty ranking. A stage heading alone already makes
    // the list count as filled.
    if (lines.empty())
        for (int rank = 1; rank <= FREE_PLACES; ++rank) lines.push_back({.rank = rank, .name = lang(TEXT_FREE_PLACE)});
    showContestLines(*this, "lv_ranks", lines);
}

}  // namespace corvanth
