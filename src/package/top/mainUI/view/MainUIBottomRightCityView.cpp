/*
 * Adds the alliance help button and the daily task button to what the base view shows in both
 * scenes. Each override calls the base first, so the shared buttons, events and refreshes stay in
 * place. The two refresh methods read their models anew, on activation and on the matching events,
 * so what changed while the view was away is made good when it is shown again.
 */
#include "package/top/mainUI/view/MainUIBottomRightCityView.h"

#include "core/GameMode.h"
#include "core/events/GuildEvents.h"
#include "core/events/TaskEvents.h"
#include "core/utils/ScreenAdapter.h"
#include "package/people/guild/GuildController.h"
#include "package/top/task/model/TaskModel.h"

namespace corvanth {

// Declared but not defined: it serves just as the template argument of screenName, whose result
// goes along with OpenTaskView.
class TaskDailyView;

namespace {

constexpr float SUNK_INTO_MENU = 15;

}

void MainUIBottomRightCityView::bindAllEvents() {
    MainUIBottomRightView::bindAllEvents();
    bindClick("btn_unionHelp", [] { ctrl<GuildController>().reqHelpAll(); });
    bindClick("btn_daily", [] { fireGlobalEvent(Event::OpenTaskView, {std::string(screenName<TaskDailyView>())}); });
}

void MainUIBottomRightCityView::addAllGlobalEventHandler() {
    MainUIBottomRightView::addAllGlobalEventHandler();
    addGlobalEventHandler(Event::GuildHelpServerChange, &MainUIBottomRightCityView::refreshGuildHelpBtn);
    addGlobalEventHandler(Event::MainTaskChange, &MainUIBottomRightCityView::refreshTaskCanGetNum);
    addGlobalEventHandler(Event::DailyTaskChange, &MainUIBottomRightCityView::refreshTaskCanGetNum);
}

void MainUIBottomRightCityView::initUI() {
    MainUIBottomRightView::initUI();
    get("wt1").setY(Game->ScreenAdapter.mainuiBottomHeight - SUNK_INTO_MENU);
}

void MainUIBottomRightCityView::active() {
    MainUIBottomRightView::active();
    refreshGuildHelpBtn();
    refreshTaskCanGetNum();
}

void MainUIBottomRightCityView::refreshGuildHelpBtn() {
    setVisible("btn_unionHelp", model<GuildModel>().getHelpNum() > 0);
}

void MainUIBottomRightCityView::refreshTaskCanGetNum() {
    const TaskModel& tasks = model<TaskModel>();
    setBadge("btn_daily", tasks.getMainTaskCanGetNum() + tasks.getDailyTaskCanGetNum());
}

}  // namespace corvanth
