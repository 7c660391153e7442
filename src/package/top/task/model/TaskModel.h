// The player's main tasks, the tasks and boxes of the day, and the chapter he is in, as the server tells them.
#pragma once

#include <map>
#include <vector>

#include "core/mvc/BaseModel.h"
#include "package/top/task/model/vo/DailyTaskBoxVo.h"
#include "package/top/task/model/vo/DailyTaskVo.h"
#include "package/top/task/model/vo/StoryTaskVo.h"
#include "package/top/task/model/vo/TaskVo.h"

namespace corvanth {

struct SC_DAILY_TASK_INFO;
struct SC_STORY_TASK_INFO;
struct SC_UPDATE_MAIN_TASK;

class TaskModel : public BaseModel {
public:
    void parseMainTaskData(const std::vector<pt_task_data>& entries);  // merges: nothing is removed
    void updateMainTask(const SC_UPDATE_MAIN_TASK& changes);
    void parseDailyTask(const SC_DAILY_TASK_INFO& info);
    void parseStoryTask(const SC_STORY_TASK_INFO& info);

    const TaskVo* getMainTaskVo(int id) const;
    const TaskVo* getRecommendTaskVo() const;
    std::vector<TaskVo> getNormalTaskList() const;  // the claimable first; neither the recommended nor the claimed
    int getMainTaskCanGetNum() const;

    const DailyTaskVo* getDailyTaskVo(int id) const;
    std::vector<DailyTaskVo> getDailyTaskList() const;  // the unfinished first
    const std::map<int, DailyTaskBoxVo>& getDailyBoxList() const { return _dailyBoxDic; }
    int getCurDailyActivity() const { return _achieveNum; }
    int getDailyTaskCanGetNum() const { return _dailyTaskCanGetNum; }

    bool getHasPlotTask() const { return _curChapterTaskId && !_curChapterTaskVo.getIsLocked(); }
    bool getPlotTaskLocked() const { return _curChapterTaskId && _curChapterTaskVo.getIsLocked(); }
    const StoryTaskVo& getCurChapterTaskVo() const { return _curChapterTaskVo; }  // the last one stays after the end
    std::vector<StoryTaskVo> getStoryTaskList() const;
    int getCurChapterTaskId() const { return _curChapterTaskId; }  // 0 without a chapter
    int getCurChapterNum() const { return _curChapterTaskVo.getChapterNum(); }
    int getMaxChapterNum() const { return _maxChapter; }
    int getCurChapterFinishNum() const { return _curChapterFinishNum; }
    int getCurChapterMaxNum() const { return _curChapterMaxNum; }
    int getStoryTaskCanGetNum() const { return _storyTaskCanGetNum; }

private:
    void delMainTask(const SC_UPDATE_MAIN_TASK& changes);
    bool isRecommended(int id) const;

    std::map<int, TaskVo> _mainTaskDic;

    std::map<int, DailyTaskVo> _dailyTaskDic;
    std::map<int, DailyTaskBoxVo> _dailyBoxDic;
    int _achieveNum = 0, _dailyTaskCanGetNum = 0;

    std::map<int, StoryTaskVo> _storyTaskDic;
    StoryTaskVo _curChapterTaskVo;
    int _curChapterTaskId = 0, _maxChapter = 0;
    int _curChapterFinishNum = 0, _curChapterMaxNum = 0, _storyTaskCanGetNum = 0;
};

}  // namespace corvanth
