/*
 * Draws the daily page: a bar of the day's points with boxes placed along it, and the list of
 * tasks below. Both are rebuilt from the model on opening and on each DailyTaskChange. A timer
 * compares the server's clock with the midnight noted on opening, and once that has passed it
 * makes the window drop the page.
 */
#include "package/top/task/view/TaskDailyView.h"

#include "config/ConfigManager.h"
#include "core/utils/TimeUtil.h"
#include "package/common/global/Guidance.h"
#include "package/common/global/model/GameData.h"
#include "package/top/task/TaskController.h"
#include "package/top/task/view/TaskDailyBoxView.h"
#include "package/top/task/view/TaskDailyDetailView.h"
#include "package/top/task/view/TaskMainView.h"
#include "package/top/task/view/TaskView.h"
#include "package/top/task/view/TaskWidgets.h"

namespace corvanth {
namespace {

constexpr int TEXT_ACTIVITY = 58054, TEXT_POINTS_EACH = 58055, TEXT_RENEWED_IN = 58058;
constexpr float BAR_LEFT = 54, ABOVE_BAR = 150, BELOW_BAR = 50;
constexpr float GLOW_SCALE = 0.75f;

void showTask(Cell row, const DailyTaskVo& task) {
    ProgressEntry entry = progressOf(task, task.getName());
    // Overrides the state set by progressOf, because a daily task has nothing to claim: a full
    // count is drawn as CLAIMED, anything less as OPEN.
    entry.state = task.getIsFinished() ? ProgressEntry::CLAIMED : ProgressEntry::OPEN;
    entry.icon = task.getIconPath();
    entry.note = lang(TEXT_ACTIVITY) + " " + lang(TEXT_POINTS_EACH, task.getPerActivity());
    showProgressRow(row, entry);
    row.bindClick([id = task.getId()] { Game->UI.openUI<TaskDailyDetailView>(nullptr, id); });
}

void showBox(Cell cell, const DailyActivityRow& row, float barLength, int mostPoints) {
    // A box stands at its share of the highest points: with a bar 600 long, 60 of 120 points gives
    // 54 + 600 * 0.5 = 354.
    const float x = BAR_LEFT + barLength * static_cast<float>(row.activity) / static_cast<float>(mostPoints);
    const bool isAbove = row.key % 2 == 1;
    cell.root().setPosition({x, isAbove ? ABOVE_BAR : BELOW_BAR});
    cell.setState("sc_side", isAbove ? 0 : 1);
    cell.setText(isAbove ? "lab_above" : "lab_below", row.activity);

    const auto& boxes = model<TaskModel>().getDailyBoxList();
    const auto held = boxes.find(row.key);
    // Place and points come from the config alone. A box that the model doesn't hold gets no
    // picture, glow or click, so TaskDailyBoxView isn't opened for it.
    if (held == boxes.end()) return;
    const DailyTaskBoxVo& box = held->second;
    cell.setImage("img_box", box.getPicture());
    cell.setGray("img_box", box.isGeted());
    showBoxGlow(cell.get("img_box"), box, GLOW_SCALE);
    cell.bindClick([id = row.key] { Game->UI.openUI<TaskDailyBoxView>(nullptr, id); });
}

}  // namespace

void TaskDailyView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::DailyTaskChange, &TaskDailyView::refresh);
}

void TaskDailyView::active() {
    refresh();
    // Must be set before onSecond runs: with the initial 0 the time left would be negative and the
    // page would be dropped at once.
    _midnight = TimeUtil::getNextDayZeroTime(gameData().getServerTime());
    setTimer(1, [this] { onSecond(); });
    onSecond();
    offerToGuide(*this, "wt_guideTab", [] {
        if (auto* window = ctrl<TaskController>().getView<TaskView>())
            window->choosePageByTabIndex(screenName<TaskMainView>());
    });
}

void TaskDailyView::refresh() {
    showList("lv_tasks", model<TaskModel>().getDailyTaskList(), showTask);
    refreshActivity();
}

void TaskDailyView::refreshActivity() {
    const auto& boxes = Game->Config.getConfig<DailyActivityRow>();
    // The last row sets the bar's full length. This relies on keys that run from 1 up to the row
    // count and on the last box needing the most points.
    const int most = boxes.require(boxes.count()).activity, points = model<TaskModel>().getCurDailyActivity();
    setText("lab_points", points);
    // Only the bar is capped; the label above shows points beyond the last box too.
    setProgress("pb_activity", std::min(points, most), most);
    root().relayout();  // the bar is as long as the screen is wide
    showList("wt_boxes", boxes, [most, length = get("pb_activity").getWidth()](Cell cell, const DailyActivityRow& row) {
        showBox(cell, row, length, most);
    });
}

// The page goes with its day. The window lets go of the tab too, so that a tap on it brings the new one.
void TaskDailyView::onSecond() {
    const std::int64_t left = _midnight - gameData().getServerTime();
    // At exactly 0 the label still shows; the page goes on the first tick after midnight.
    if (left >= 0) return setText("lab_time", lang(TEXT_RENEWED_IN, TimeUtil::getHMSByTime2(left)));
    ctrl<TaskController>().getView<TaskView>()->clearChoosePage();
}

}  // namespace corvanth
