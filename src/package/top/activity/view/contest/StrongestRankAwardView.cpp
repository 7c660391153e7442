/*
 * Shows what each rank wins, by stage or in the whole contest. The list comes from the
 * configuration as soon as a tab is chosen, while the own ranks below it come from the server
 * through the StrongestKing_MyRank event. One answer holds the ranks for both tabs, so changing
 * tabs sends no request.
 */
#include "package/top/activity/view/contest/StrongestRankAwardView.h"

#include "config/ConfigManager.h"
#include "config/Texts.h"
#include "config/rows/ActivityRows.h"
#include "core/GameMode.h"
#include "core/events/ActivityEvents.h"
#include "core/managers/UIManager.h"
#include "package/common/items/widgets/Rewards.h"
#include "package/goods/hero/widgets/HeroWidgets.h"
#include "package/top/activity/ActivityController.h"
#include "package/top/activity/view/contest/StrongesRankListView.h"
#include "platform/widget/ListView.h"

namespace corvanth {
namespace {

// A template because the two tabs have different row types that share just the award member. The
// place comes from the index, so the rows must be in order of rank: index 0 is place 1.
template <class Prize>
void showRank(Cell row, const Prize& prize, int index) {
    row.setText("lab_rank", lang(Texts::NTH_PLACE, index + 1));
    showRewards(row, "lv_awards", prize.award);
}

}  // namespace

void StrongestRankAwardView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::StrongestKing_MyRank, &StrongestRankAwardView::onOwnRanks);
}

void StrongestRankAwardView::active(int position) {
    setWidgetEnabled("btn_awards", false);
    bindClick("btn_ranks", [this] {
        Game->UI.openUI<StrongesRankListView>(nullptr, _position);
        closeUI();
    });
    begin(position);
    // Comes after begin, which blanks the own ranks that the answer will fill.
    catchUp();
}

void StrongestRankAwardView::catchUp() { ctrl<ActivityController>().reqMyStageRank(); }

void StrongestRankAwardView::onTab(Tab tab) {
    // The stage's rewards are looked up by its position in the contest.
    if (tab == STAGES)
        showList("lv_ranks", Game->Config.getConfig<MonarchRankRow>(_position).stage_reward, showRank<RankAward>);
    else
        showList("lv_ranks", Game->Config.getConfig<RankingRow>(), showRank<RankingRow>);
    // The two lists differ in length and content, so a new tab starts at its first rank.
    get<nx::ListView>("lv_ranks").jumpToTop();
}

void StrongestRankAwardView::onOwnRanks(const SC_MY_MONARCH_RANK& own) {
    // With 0 as the least, a rank of 0 is written as 0; a stage missing from the answer is still
    // unranked.
    showOwnStageRanks(own.my_list, 0);  // as it is told
    showOwnContestRank(own.list);
}

}  // namespace corvanth
