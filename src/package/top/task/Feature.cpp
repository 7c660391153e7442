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
namespace {

// The highest order puts the title card above the other screens.
constexpr ScreenKind CURTAIN{.style = UIStyle::MODAL, .order = UI_ORDER_MAX, .audio = 0};

}  // namespace

// Registers the controller, the screens by kind, and the links that lead here. The links fire
// events instead of calling TaskController, which listens for them and decides what to open.
void taskFeature(FeatureRegistry& game) {
    game.controller<TaskController>({.id = 35, .protocol = {"TaskProtocol"}});
    game.screens<TaskView>(PANEL);
    game.screens<TaskMainView, TaskDailyView>(PAGE);
    game.screens<TaskMainDetailView, TaskDailyDetailView, TaskDailyBoxView, TaskStroyView>(DIALOG);
    game.screens<TaskToggleView>(CURTAIN);
    game.link(LinkDefine::TASK_STORY, [](const LinkParam&) { fireGlobalEvent(Event::OpenStoryTaskView); });
    // Ends in onLinkRecommandTask(), so where it leads depends on the recommended task at that
    // moment.
    game.link(LinkDefine::BUILD_LEVUP_SYSTEM, [](const LinkParam&) { fireGlobalEvent(Event::RecommandTaskLink); });
    // The event carries the screen name of TaskDailyView as its tab, so the task window opens on
    // the daily page.
    game.link(LinkDefine::TASK_DAILY, [](const LinkParam&) {
        fireGlobalEvent(Event::OpenTaskView, {std::string(screenName<TaskDailyView>())});
    });
}

}  // namespace corvanth
