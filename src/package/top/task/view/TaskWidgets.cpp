/*
 * Holds what the task pages and windows share: turning a task record into a progress entry,
 * filling the head of a detail window, and switching the glow of a box.
 */
#include "package/top/task/view/TaskWidgets.h"

#include "config/Effects.h"
#include "core/GameMode.h"
#include "core/utils/UIUtil.h"
#include "package/top/task/TaskController.h"

namespace corvanth {

ProgressEntry progressOf(const TaskRecord& task, std::string title) {
    const auto [count, target] = task.getCurNum();
    ProgressEntry entry{.title = std::move(title), .count = count, .target = target};
    if (task.getCanGet()) entry.state = ProgressEntry::CLAIMABLE;
    if (task.getIsSubmited()) entry.state = ProgressEntry::CLAIMED;
    // A task without a link gets no handler. The lambda copies the record, so it stays valid after
    // the caller's list is gone.
    if (task.getLinkId()) entry.onGo = [task] { ctrl<TaskController>().goToTask(task); };
    return entry;
}

void showTaskHead(Cell head, const TaskRecord& task, std::string_view name, std::string_view icon) {
    const auto [count, target] = task.getCurNum();
    head.setImage("img_icon", icon);
    head.setText("lab_name", name);
    head.setProgress("pb_progress", count, target);
}

void showBoxGlow(nx::Widget& picture, const DailyTaskBoxVo& box, float scale) {
    if (!box.isCanGet()) return Game->UIUtil.removeEffect(&picture, Effects::CHOSEN);
    // Refreshes come repeatedly, so the glow is added only to a picture without children;
    // otherwise a second would be laid over the first.
    if (picture.getChildren().empty()) Game->UIUtil.addEffectRo(&picture, Effects::CHOSEN, {.scale = scale});
}

}  // namespace corvanth
