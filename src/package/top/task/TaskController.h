// Main tasks, daily tasks and the story: asks for them, claims their awards, and opens their screens.
#pragma once

#include <functional>

#include "core/events/TaskEvents.h"
#include "core/mvc/BaseController.h"
#include "package/top/task/model/TaskModel.h"

namespace corvanth {

struct SC_GUIDE_INFO;
struct SC_MAIN_TASK_INFO;
struct SC_SUBMIT_STORY_TASK;

class TaskController : public ControllerOf<TaskModel> {
public:
    void reqTaskInfo(int type = 0) const;  // 0: all of them
    void reqSubmitTask(int type, int taskId) const;
    void reqDailyTaskAward(int boxId) const;
    void reqSubmitStoryTask(int taskId) const;  // a task, or the chapter

    // The title card of a row of inset_config; the callback runs when it has closed.
    void openTaskToggleView(int insetId, std::function<void()> closeCallBack = {}) const;
    void goToTask(const TaskRecord& task) const;  // and closes the task window

    void gameStartCallback() override { reqTaskInfo(); }
    void reconnect() override { reqTaskInfo(); }

protected:
    void addAllGlobalEventHandler() override;
    void registerSocketHandler() override;

private:
    void onOpenTaskViewHandler(const TaskTab& tab);
    void onOpenStoryTaskViewHandler();
    void onLinkRecommandTask();

    void onSCMainTaskInfo(const SC_MAIN_TASK_INFO& msg);
    void onSCUpdateMainTask(const SC_UPDATE_MAIN_TASK& msg) { getModel().updateMainTask(msg); }
    void onSCDailyTaskInfo(const SC_DAILY_TASK_INFO& msg) { getModel().parseDailyTask(msg); }
    void onSCStoryTaskInfo(const SC_STORY_TASK_INFO& msg) { getModel().parseStoryTask(msg); }
    void onSCSubmitStoryTask(const SC_SUBMIT_STORY_TASK& msg);
    void onSCGuideInfo(const SC_GUIDE_INFO& msg);
};

}  // namespace corvanth
