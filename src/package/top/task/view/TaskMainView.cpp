/*
 * Fills the main task page from the model, drawing the recommended task and the rows of the list
 * with the same function. A MainTaskChange redraws the recommended task each time, but the list
 * only if more than that task changed. A tap on a row opens the detail window.
 */
#include "package/top/task/view/TaskMainView.h"

#include "core/GameMode.h"
#include "core/managers/UIManager.h"
#include "package/common/global/Guidance.h"
#include "package/top/task/TaskController.h"
#include "package/top/task/view/TaskMainDetailView.h"
#include "package/top/task/view/TaskWidgets.h"

namespace corvanth {
namespace {

constexpr std::size_t AWARD_SLOTS = 3;

void showTask(Cell row, const TaskVo& task) {
    // The handlers below keep this id and not the reference, because the list that refreshList
    // passes on is a temporary.
    const int id = task.getId();
    ProgressEntry entry = progressOf(task, task.getName());
    entry.icon = task.getIconPath();
    entry.awards = toItemGains(task.getAwardList());
    entry.showAward = showRewardBriefly;
    entry.onClaim = [id] { ctrl<TaskController>().reqSubmitTask(TaskDefine::TASK_TYPE::Main, id); };
    // Must be asked before the list is cut: with 5 awards the label shows and 3 remain, while
    // after the cut the size could never exceed 3.
    row.setVisible("lab_more", entry.awards.size() > AWARD_SLOTS);
    entry.awards.resize(std::min(entry.awards.size(), AWARD_SLOTS));
    showProgressRow(row, entry);
    row.bindClick([id] { Game->UI.openUI<TaskMainDetailView>(nullptr, id); });
}

}  // namespace

void TaskMainView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::MainTaskChange, &TaskMainView::onMainTaskChange);
}

void TaskMainView::active() {
    refreshList();
    refreshRecommended();
    offerToGuide(*this, "wt_head");
}

void TaskMainView::onMainTaskChange(const MainTaskUpdate& change) {
    if (!change.isOnlyRecommendItem) refreshList();
    refreshRecommended();
}

void TaskMainView::refreshRecommended() {
    const TaskVo* task = model<TaskModel>().getRecommendTaskVo();
    // Without a recommended task the pointer is null, which hides the whole head.
    setVisible("wt_head", task);
    if (task) showTask(cell("wt_recommend"), *task);
}

void TaskMainView::refreshList() { showList("lv_tasks", model<TaskModel>().getNormalTaskList(), showTask); }

}  // namespace corvanth
