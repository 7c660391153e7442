/*
 * Shows one daily task's progress, both as a count and as the points it brings, with a button that
 * leads to where it is done. It keeps the task's id and reads the model anew on each
 * DailyTaskChange.
 */
#include "package/top/task/view/TaskDailyDetailView.h"

#include "package/top/task/TaskController.h"
#include "package/top/task/view/TaskWidgets.h"

namespace corvanth {
namespace {

constexpr int TEXT_TIMES = 58056, TEXT_POINTS = 58057;

}

void TaskDailyDetailView::bindAllEvents() {
    bindClick("btn_close", &BaseView::closeUI);
    bindClick("btn_go", &TaskDailyDetailView::onGo);
}

void TaskDailyDetailView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::DailyTaskChange, &TaskDailyDetailView::refresh);
}

void TaskDailyDetailView::active(int taskId) {
    _taskId = taskId;
    refresh();
}

void TaskDailyDetailView::refresh() {
    const DailyTaskVo& task = *model<TaskModel>().getDailyTaskVo(_taskId);
    const auto [count, target] = task.getCurNum();
    showTaskHead(cell("wt_head"), task, task.getName(), task.getIconPath());
    // Rounds down: 2 of 3 gives 200 / 3 = 66%. A target of 0 is divided by 1 instead.
    setText("lab_progress", std::to_string(count * 100 / std::max(target, 1)) + "%");
    setText("lab_des", task.getDes());
    setText("lab_times", lang(TEXT_TIMES, count, target));
    setText("lab_points", lang(TEXT_POINTS, count * task.getPerActivity(), target * task.getPerActivity()));
    setVisible("btn_go", !task.getIsFinished());
}

void TaskDailyDetailView::onGo() {
    const DailyTaskVo& task = *model<TaskModel>().getDailyTaskVo(_taskId);
    // The lookup above needs _taskId, a member of this view, so it comes before the view closes.
    closeUI();
    ctrl<TaskController>().goToTask(task);
}

}  // namespace corvanth
