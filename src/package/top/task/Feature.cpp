// The tasks and the story.
#include "core/FeatureRegistry.h"
#include "package/top/task/TaskController.h"
#include "package/top/task/view/TaskDailyBoxView.h"
#include "package/top/task/view/TaskDailyDetailView.h"
#include "package/top/task/view/TaskDailyView.h"
#include "package/top/task/view/TaskMainDetailView.h"
#include "package/top/task/view/TaskMainView.h"
#include "package/top/task/view/TaskStroyView.h"
#include "package/top/task/view/TaskToggleView.h"
#include "package/top/task/view/TaskView.h"

namespace corvanth {

void taskFeature(FeatureRegistry& game) {
    game.controller<TaskController>();
    game.screens<TaskView, TaskMainView, TaskMainDetailView, TaskDailyView, TaskDailyDetailView, TaskDailyBoxView,
                 TaskStroyView, TaskToggleView>();
    game.link(LinkDefine::TASK_STORY, [](const LinkParam&) { fireGlobalEvent(Event::OpenStoryTaskView); });
    game.link(LinkDefine::BUILD_LEVUP_SYSTEM, [](const LinkParam&) { fireGlobalEvent(Event::RecommandTaskLink); });
    game.link(LinkDefine::TASK_DAILY,
              [](const LinkParam&) { fireGlobalEvent(Event::OpenTaskView, {"TaskDailyView"}); });
}

}  // namespace corvanth
