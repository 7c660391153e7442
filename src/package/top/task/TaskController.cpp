/*
 * Stands between the server, TaskModel and the task screens. Requests go out through the req
 * methods, and their answers come back as messages whose handlers pass the data to the model or
 * the guide. Global events from links and other screens open the windows or follow a task's link.
 * Nothing is changed when a request is sent; the model waits for the server's message.
 */
#include "package/top/task/TaskController.h"

#include "config/ConfigManager.h"
#include "core/GameMode.h"
#include "core/managers/UIManager.h"
#include "core/mvc/TipsMessage.h"
#include "package/common/items/PropsController.h"
#include "package/land/building/model/BuildModel.h"
#include "package/land/building/model/vo/CityBuildBaseVo.h"
#include "package/top/guide/GuideController.h"
#include "package/top/links/SceneLinks.h"
#include "package/top/task/view/TaskStroyView.h"
#include "package/top/task/view/TaskToggleView.h"
#include "package/top/task/view/TaskView.h"
#include "protocol/TaskProtocol.h"

namespace corvanth {
namespace {

constexpr int TEXT_STORY_IS_OVER = 517000;

}

void TaskController::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::OpenTaskView, &TaskController::onOpenTaskViewHandler);
    addGlobalEventHandler(Event::OpenStoryTaskView, &TaskController::onOpenStoryTaskViewHandler);
    addGlobalEventHandler(Event::RecommandTaskLink, &TaskController::onLinkRecommandTask);
}

void TaskController::registerSocketHandler() {
    listen(&TaskController::onSCMainTaskInfo);
    listen(&TaskController::onSCUpdateMainTask);
    listen(&TaskController::onSCDailyTaskInfo);
    listen(&TaskController::onSCStoryTaskInfo);
    listen(&TaskController::onSCSubmitStoryTask);
    listen(&TaskController::onSCGuideInfo);
}

void TaskController::reqTaskInfo(int type) const { sendMsg(CS_TASK_INFO{type}); }
void TaskController::reqSubmitTask(int type, int taskId) const { sendMsg(CS_SUBMIT_TASK{type, taskId}); }
void TaskController::reqDailyTaskAward(int boxId) const { sendMsg(CS_GET_ACTIVENESS_AWARD{boxId}); }
void TaskController::reqSubmitStoryTask(int taskId) const { sendMsg(CS_SUBMIT_STORY_TASK{taskId}); }

void TaskController::onSCMainTaskInfo(const SC_MAIN_TASK_INFO& msg) { getModel().parseMainTaskData(msg.task_list); }

// The chapter follows in its own message.
void TaskController::onSCSubmitStoryTask(const SC_SUBMIT_STORY_TASK& msg) {
    // Other results are dropped here without a tip.
    if (msg.res == 1) guide().showStroyTaskGuide(msg.task_id);
}

void TaskController::onSCGuideInfo(const SC_GUIDE_INFO& msg) {
    guide().onSCGuideInfo(std::vector<int>(msg.idList.begin(), msg.idList.end()));
}

void TaskController::openTaskToggleView(int insetId, std::function<void()> closeCallBack) const {
    const InsetRow& card = Game->Config.getConfig<InsetRow>(insetId);
    // For a row of another type nothing opens and closeCallBack isn't run, so callers can't count
    // on it for such rows.
    if (card.type == InsetRow::TITLE_CARD) Game->UI.openUI<TaskToggleView>(nullptr, card, std::move(closeCallBack));
}

void TaskController::goToTask(const TaskRecord& task) const {
    // Link and parameter are read before the window closes, as task is a reference and its owner
    // may go with the window.
    const int link = task.getLinkId();
    const LinkParam param = task.getLinkParam();
    Game->UI.closeUI<TaskView>();  // first, as the link may lead to its other tab
    ctrl<PropsController>().openSkipLink(link, param);
}

void TaskController::onOpenTaskViewHandler(const TaskTab& tab) {
    Game->UI.openUI<TaskView>(nullptr, TabOpening{tab.tabIndex});
}

void TaskController::onOpenStoryTaskViewHandler() {
    // A chapter id of 0 means that there is no current chapter, so a tip takes the place of the
    // window.
    if (!getModel().getCurChapterTaskId()) return showTips(lang(TEXT_STORY_IS_OVER));
    Game->UI.openUI<TaskStroyView>(nullptr);
}

// Follows the recommended task, if there is one. Its own link is used only for BUILD_LEVUP_MORE;
// with any other link the player is led to upgrade the building that getMinLevBuildVo() picks, and
// without such a building nothing happens.
void TaskController::onLinkRecommandTask() {
    const TaskVo* task = getModel().getRecommendTaskVo();
    if (!task) return;
    if (task->getLinkId() == LinkDefine::BUILD_LEVUP_MORE)
        return ctrl<PropsController>().openSkipLink(task->getLinkId(), task->getLinkParam());
    if (const CityBuildBaseVo* lowest = model<BuildModel>().getMinLevBuildVo(true))
        buildLevupLink(lowest->getBuildType(), lowest->getLandId());
}

}  // namespace corvanth
