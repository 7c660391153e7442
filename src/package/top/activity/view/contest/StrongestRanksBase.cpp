/*
 * Holds what the two contest dialogs share: the tabs, the close button and the own ranks at the
 * bottom. A subclass calls begin from its active, and supplies onTab to fill the list. The
 * position given to begin decides which stages can show a rank.
 */
#include "package/top/activity/view/contest/StrongestRanksBase.h"

#include "config/defines/ActivityDefine.h"
#include "core/utils/ColorUtil.h"
#include "package/goods/hero/widgets/HeroWidgets.h"
#include "package/top/activity/view/ActivityWidgets.h"
#include "package/top/activity/view/contest/ContestWidgets.h"
#include "platform/widget/ListView.h"

namespace corvanth {
namespace {

constexpr const char* UNRANKED = "999+";

}  // namespace

void StrongestRanksBase::bindAllEvents() {
    bindClick("btn_close", &StrongestRanksBase::closeUI);
    // Pressing the chosen tab again asks for fresh data without resetting the list.
    for (const Name chosen : {"sc_tab1/btn_down", "sc_tab2/btn_down"}) bindClick(chosen, [this] { catchUp(); });
}

void StrongestRanksBase::begin(int position) {
    // Must be set first, as showOwnStageRanks takes a copy of it.
    _position = position;
    showOwnStageRanks({});
    showOwnContestRank({});
    showTabs({"sc_tab1", "sc_tab2"}, STAGES, [this](int tab) { chooseTab(tab); });
}

void StrongestRanksBase::chooseTab(int tab) {
    setState("sc_own", tab);
    // Otherwise the list would open at the place scrolled to in the other tab.
    get<nx::ListView>("lv_ranks").forgetPlace();
    // _tab is set before onTab runs, because a subclass may call catchUp there, which reads it.
    onTab(_tab = static_cast<Tab>(tab));
}

void StrongestRanksBase::showOwnStageRanks(const std::vector<int32>& ranks, int least) {
    showCells("wt_ownStages", ActivityDefine::CONTEST_STAGES, [=, position = _position](Cell stage, int index) {
        // -1 is below either least value in use, so a missing rank counts as none.
        const int rank = index < std::ssize(ranks) ? int{ranks[index]} : -1;
        stage.setText("lab_stage", stageName(index + 1));
        // At position 2 the stages at index 0 and 1 show a rank or 999+, and the later ones a
        // dash, whatever the message holds.
        if (index >= position) return stage.setText("lab_rank", "-", ColorUtil::GRAY);
        stage.setText("lab_rank", rank >= least ? std::to_string(rank) : UNRANKED, ColorUtil::YELLOW);
    });
}

void StrongestRanksBase::showOwnContestRank(const std::optional<pt_monarch_rank_info>& own) {
    setText("lab_ownName", ownTaggedName());
    setText("lab_ownRank", own && own->rank > 0 ? std::to_string(own->rank) : UNRANKED);
    setText("lab_ownPoints", own ? int{own->point} : 0);
}

}  // namespace corvanth
