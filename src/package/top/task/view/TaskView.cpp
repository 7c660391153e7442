/*
 * Describes the two tabs of the task window, each with its page, its banner and the count behind
 * its red mark. A change to the main or the daily tasks refreshes the marks, while the pages
 * listen for the same events themselves.
 */
#include "package/top/task/view/TaskView.h"

#include "core/events/TaskEvents.h"
#include "core/utils/PathUtil.h"
#include "package/top/task/model/TaskModel.h"
#include "package/top/task/view/TaskDailyView.h"
#include "package/top/task/view/TaskMainView.h"
#include "package/top/task/view/TaskWidgets.h"

namespace corvanth {
namespace {

constexpr int TEXT_MAIN_TAB = 58060;

}

std::vector<TabData> TaskView::getTabList() {
    // showRed is a function and not a number, so each call reads the model's current count.
    return {{.tabName = lang(TEXT_MAIN_TAB),
             .page = page<TaskMainView>(),
             .titleDesIcon = PathUtil::getJpgPath("task_main_titlebg"),
             .showRed = [] { return model<TaskModel>().getMainTaskCanGetNum(); }},
            {.tabName = lang(TaskTexts::DAILY),
             .page = page<TaskDailyView>(),
             .titleDesIcon = PathUtil::getJpgPath("task_daily_titlebg"),
             .showRed = [] { return model<TaskModel>().getDailyTaskCanGetNum(); }}};
}

std::string TaskView::getTitle() { return TaskDefine::TASK_TITLE_IMG_NAME; }

void TaskView::addAllGlobalEventHandler() {
    // The base class registers its own handlers here, and they would be lost without this call.
    FullScreenTabViewMaster::addAllGlobalEventHandler();
    addGlobalEventHandler(Event::MainTaskChange, &TaskView::onTaskChange);
    addGlobalEventHandler(Event::DailyTaskChange, &TaskView::onTaskChange);
}

}  // namespace corvanth
