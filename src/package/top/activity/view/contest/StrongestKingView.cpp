/*
 * Shows the contest page in one of two faces, chosen by the activity's state: a notice with a
 * countdown and the first prize, or the running stage with its targets. Opening resets the contest
 * data and draws at once; the InitStrongestKingInfo event then replaces the data and draws again.
 * Both paths go through refresh, which reads _info, _isTold and _position. These three also feed
 * the dialogs that the buttons open.
 */
#include "package/top/activity/view/contest/StrongestKingView.h"

#include "config/ConfigManager.h"
#include "config/Texts.h"
#include "config/rows/ActivityRows.h"
#include "core/GameMode.h"
#include "core/events/ActivityEvents.h"
#include "core/managers/UIManager.h"
#include "core/utils/PathUtil.h"
#include "core/utils/TimeUtil.h"
#include "package/common/items/widgets/Rewards.h"
#include "package/goods/hero/widgets/HeroWidgets.h"
#include "package/top/activity/model/ActivityModel.h"
#include "package/top/activity/view/contest/ContestWidgets.h"
#include "package/top/activity/view/contest/PreviousStrongestView.h"
#include "package/top/activity/view/contest/StrongesRankListView.h"
#include "package/top/activity/view/contest/StrongestKingScoreAccessWayView.h"

namespace corvanth {
namespace {

constexpr int TEXT_UNTIL_ITS_END = 75013;
constexpr int TARGETS = 3;
constexpr std::size_t PREVIEWED_AWARDS = 4;

}  // namespace

int StrongestKingView::percentOf(int points, int need) {
    if (points <= 0) return 0;
    // 1 of 500 would be 0 and is lifted to 1, 250 gives 50, and 900 gives 180, cut to 100. The
    // product is taken in 64 bits, since points above about 21 million would overflow an int. A
    // need of 0 or less counts as 1, which avoids dividing by zero.
    return static_cast<int>(std::clamp<std::int64_t>(std::int64_t{points} * 100 / std::max(need, 1), 1, 100));
}

void StrongestKingView::bindAllEvents() {
    ActivityTopMasterView::bindAllEvents();
    bindClick("btn_history", [] { Game->UI.openUI<PreviousStrongestView>(); });
    // The stage is read at the click, not at the binding, so the dialog gets the one from the
    // latest message.
    bindClick("btn_ways", [this] { Game->UI.openUI<StrongestKingScoreAccessWayView>(nullptr, _info.stage); });
    bindClick("btn_ranks", [this] { Game->UI.openUI<StrongesRankListView>(nullptr, _position); });
}

void StrongestKingView::addAllGlobalEventHandler() {
    ActivityTopMasterView::addAllGlobalEventHandler();
    addGlobalEventHandler(Event::InitStrongestKingInfo, &StrongestKingView::onInfo);
}

void StrongestKingView::active(const ActivityPage& page) {
    // Clears what an earlier opening left, before the base's part runs and before the first
    // drawing. Train and position 1 are just fillers until onInfo.
    _info = {.stage = ActivityDefine::Train};
    _isTold = false;
    _position = 1;
    ActivityTopMasterView::active(page);
    refresh();
}

bool StrongestKingView::isNotice() const {
    // An unknown activity counts as running. When this is true the activity exists, which
    // showNotice relies on.
    return getActivity() && getActivity()->getState() == ActivityDefine::Notice;
}

std::string StrongestKingView::getTopImg() const {
    // For id 7 the notice uses activity_7 and the running contest activity_7_1.
    return PathUtil::getJpgPath("activity_" + std::to_string(_activityId) + (isNotice() ? "" : "_1"));
}

void StrongestKingView::onInfo(const SC_MONARCH_INFO& info) {
    _info = info;
    _isTold = true;
    // Turns the stage into its place counted from 1: the third in the list is 2 steps from the
    // start and gives 3. A stage that is not listed leaves the position as it was.
    if (const auto found = std::find(info.list.begin(), info.list.end(), int{info.stage}); found != info.list.end())
        _position = static_cast<int>(found - info.list.begin()) + 1;
    refresh();
}

void StrongestKingView::refresh() {
    refreshBanner();
    setVisible("wt_notice", isNotice());
    setVisible("wt_running", !isNotice());
    // The buttons pass on the stage and the position, which are mere fillers until the message has
    // come.
    for (const Name button : {"btn_ways", "btn_ranks"}) setWidgetEnabled(button, _isTold);
    // The notice needs no points, stages or targets, so the rest is left out.
    if (isNotice()) return showNotice();
    setText("lab_points", int{_info.point});
    showStages();
    showCells("wt_targets", TARGETS, [this](Cell column, int index) { showTarget(column, index); });
}

void StrongestKingView::showNotice() {
    const std::int64_t end = getActivity()->getEndTime();
    setVisible("rlab_startsIn", end > 0);
    // Without an end time the label stays hidden and no countdown is started.
    if (end > 0) countdown("rlab_startsIn", end, {.text = TimeUtil::getRemainTime6});
    // A copy, because the next step shortens it and the configuration must stay whole.
    std::vector<AwardLine> awards = Game->Config.getConfig<RankingRow>(1).award;
    // Six awards are cut to four, while two stay two; without the minimum, resize would add empty
    // ones.
    awards.resize(std::min(awards.size(), PREVIEWED_AWARDS));
    showRewards(*this, "wt_firstPrize", awards);
}

void StrongestKingView::showStages() {
    showCells("wt_stages", ActivityDefine::CONTEST_STAGES, [this](Cell marker, int index) {
        // A marker beyond the message's list gets stage 0 instead of reading past the end, as
        // happens to all of them before the first message.
        const int stage = index < std::ssize(_info.list) ? int{_info.list[index]} : 0;
        // The index counts from 0 and the position from 1. At position 3 the markers 0 and 1 are
        // past and gray, and marker 2 gets the arrow and the frame.
        marker.setState("simg_stage", index + 1 < _position);
        marker.setImage("img_stage", "monarch_stage_" + std::to_string(stage) + ".png");
        marker.setGray("img_stage", index + 1 < _position);
        marker.setText("lab_stage", stageName(stage));
        marker.setVisible("img_arrow", index + 1 == _position);
        marker.setVisible("img_current", index + 1 == _position);
    });
    // The name is stored in the lambda, which is called again as the time runs down.
    countdown("rlab_stageTime", _info.stage_time, {.text = [name = stageName(_info.stage)](std::int64_t left) {
                  return name + TimeUtil::getBuildRemainTime(left) + lang(TEXT_UNTIL_ITS_END);
              }});
}

void StrongestKingView::showTarget(Cell column, std::size_t index) const {
    // A target the message lacks needs 1 point, so the column can be drawn before the message is
    // there.
    const int need = index < _info.point_list.size() ? int{_info.point_list[index]} : 1;
    const int percent = percentOf(_info.point, need);
    column.setText("lab_need", need);
    column.setText("lab_percent", std::to_string(percent) + lang(Texts::PERCENT));
    column.setProgress("pb_target", percent, 100);
    column.setVisible("lab_unfinished", _info.point < need);
    // toItemGains takes a list, so the single award is wrapped in one; a missing award gives an
    // empty list.
    const auto award =
        index < _info.award_list.size() ? toItemGains(std::vector{_info.award_list[index]}) : std::vector<ItemGain>{};
    // Hidden as well as skipped, or the reward drawn earlier would remain in the column.
    column.setVisible("wt_award", !award.empty());
    if (!award.empty()) showReward(column.cell("wt_award"), award.front());
}

}  // namespace corvanth
