/*
 * Shows one main task with its progress and awards, and a button to claim them. It stores the
 * task's id and fetches the task again on each MainTaskChange, so the button follows the current
 * state.
 */
#include "package/top/task/view/TaskMainDetailView.h"

#include "package/common/items/widgets/Rewards.h"
#include "package/top/task/TaskController.h"
#include "package/top/task/view/TaskWidgets.h"

namespace corvanth {

void TaskMainDetailView::bindAllEvents() {
    bindClick("btn_close", &BaseView::closeUI);
    bindClick("btn_get", &TaskMainDetailView::onClaim);
}

void TaskMainDetailView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::MainTaskChange, &TaskMainDetailView::refresh);
}

void TaskMainDetailView::active(int taskId) {
    _taskId = taskId;
    refresh();
}

void TaskMainDetailView::refresh() {
    const TaskVo* task = model<TaskModel>().getMainTaskVo(_taskId);
    // A task can leave the model while its window is open; the window then closes, as there is
    // nothing left to draw.
    if (!task) return closeUI();
    const auto [count, target] = task->getCurNum();
    showTaskHead(cell("wt_head"), *task, task->getName(), task->getIconPath());
    setText("lab_progress", std::to_string(count) + "/" + std::to_string(target));
    showRewards(*this, "lv_awards", task->getAwardList(), showRewardBriefly);
    // The button stays in sight but works only while the award waits to be claimed.
    setWidgetEnabled("btn_get", task->getCanGet());
}

void TaskMainDetailView::onClaim() {
    ctrl<TaskController>().reqSubmitTask(TaskDefine::TASK_TYPE::Main, _taskId);
    closeUI();
}

}  // namespace corvanth
