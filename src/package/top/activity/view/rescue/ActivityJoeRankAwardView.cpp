/*
 * Lists the awards for each range of ranks, with one tab for players and one for guilds. The tab
 * sets _ofGuilds, and showRanks() picks the list and the tip by it. catchUp() only sends the
 * request; the drawing follows on the event for the rank rewards.
 */
#include "package/top/activity/view/rescue/ActivityJoeRankAwardView.h"

#include "core/events/ActivityEvents.h"
#include "package/common/items/widgets/Rewards.h"
#include "package/goods/hero/widgets/HeroWidgets.h"
#include "package/top/activity/ActivityController.h"
#include "platform/widget/ListView.h"

namespace corvanth {
namespace {

constexpr int TEXT_PLAYERS_TIP = 60292, TEXT_GUILDS_TIP = 60293;
constexpr int MEDALS = 3;

void showRange(Cell row, const ActivityJoeRewardVo& range, int index) {
    // A range from 4 to 10 reads "4-10", one from 11 to 11 just "11".
    std::string ranks = std::to_string(range.begin_id);
    if (range.end_id != range.begin_id) ranks += "-" + std::to_string(range.end_id);
    // The medal goes by the row's position: rows 0 to 2 show medal states 0 to 2 instead of the
    // text.
    row.setVisible("simg_medal", index < MEDALS);
    if (index < MEDALS) row.setState("simg_medal", index);
    row.setTextOrHide("lab_ranks", index < MEDALS ? "" : ranks);
    showRewards(row, "lv_awards", range.item_list);
}

}  // namespace

void ActivityJoeRankAwardView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::JoeRankRewardDataInit, &ActivityJoeRankAwardView::showRanks);
}

void ActivityJoeRankAwardView::active(int activity, bool ofGuilds) {
    _activityId = activity;
    bindClick("btn_close", [this] { closeUI(); });
    // The bool serves as the tab index, false for 0 and true for 1.
    showTabs({"sc_tab1", "sc_tab2"}, ofGuilds, [this](int tab) {
        _ofGuilds = tab == 1;
        showRanks();
    });
    catchUp();
}

void ActivityJoeRankAwardView::catchUp() {
    const ActivityJoeRankRewardVo* awards = model<ActivityModel>().getJoeRankRewardById(_activityId);
    // An entry whose players' list is empty counts as not yet known and is asked for again.
    if (!awards || awards->list.empty()) ctrl<ActivityController>().reqRescueRankReward(_activityId);
}

void ActivityJoeRankAwardView::showRanks() {
    const ActivityJoeRankRewardVo* known = model<ActivityModel>().getJoeRankRewardById(_activityId);
    const ActivityJoeRankRewardVo awards = known ? *known : ActivityJoeRankRewardVo{};
    setText("lab_tip", lang(_ofGuilds ? TEXT_GUILDS_TIP : TEXT_PLAYERS_TIP));
    showList("lv_ranks", _ofGuilds ? awards.guild_list : awards.list, showRange);
    get<nx::ListView>("lv_ranks").jumpToTop();
}

}  // namespace corvanth
