/*
 * Keeps main, daily and story tasks in maps by id and joins the server's entries with the rows of
 * the config tables. The parse methods put messages in through merge(), renew the counters and
 * then fire a change event, so listeners find the new state. The list getters return sorted
 * copies, while the single getters return pointers into the maps.
 */
#include "package/top/task/model/TaskModel.h"

#include <algorithm>
#include <utility>

#include "config/ConfigManager.h"
#include "core/GameMode.h"
#include "core/events/TaskEvents.h"
#include "core/utils/FindIn.h"
#include "core/utils/LogUtil.h"
#include "protocol/TaskProtocol.h"

namespace corvanth {
namespace {

// Returns null for an unknown id and logs it, which lets merge() skip that entry.
template <class Row>
const Row* findRow(int id) {
    const Row* row = Game->Config.getConfig<Row>().find(id);
    if (!row) logError(std::string(Row::TABLE) + " has no row " + std::to_string(id));
    return row;
}

// Updates the record or makes it. One that our tables lack is skipped, and costs the rest of its list nothing.
template <class Vo>
const Vo* merge(std::map<int, Vo>& held, int id, const auto& entry) {
    const auto* row = findRow<typename Vo::Row>(id);
    if (!row) return nullptr;
    // try_emplace makes a record from the row only if the id is new; a known one stays where it is
    // and is updated, so pointers to it remain valid.
    Vo& record = held.try_emplace(id, *row).first->second;
    record.updateServerData(entry);
    return &record;
}

// The map runs by id and the sort is stable, so records with equal keys stay in order of id.
template <class Vo>
std::vector<Vo> sorted(const std::map<int, Vo>& held, auto key) {
    std::vector<Vo> list;
    for (const auto& [id, record] : held) list.push_back(record);
    std::ranges::stable_sort(list, {}, key);
    return list;
}

}  // namespace

void TaskModel::parseMainTaskData(const std::vector<pt_task_data>& entries) {
    for (const pt_task_data& entry : entries) {
        // Asked before the merge, so it is about the task as it was held: a recommended task that
        // is new in this message doesn't fire MainRecommendTaskChange.
        const bool updatesRecommended = isRecommended(entry.task_id);
        merge(_mainTaskDic, entry.task_id, entry);
        if (updatesRecommended) fireGlobalEvent(Event::MainRecommendTaskChange);
    }
    // The flag is true only if the recommended task is the sole entry. One such entry gives true;
    // two entries, or an empty list, give false.
    fireGlobalEvent(Event::MainTaskChange, {entries.size() == 1 && isRecommended(entries.front().task_id)});
}

// Each of the three steps fires its own MainTaskChange, even for an empty list, so listeners hear
// it three times per message.
void TaskModel::updateMainTask(const SC_UPDATE_MAIN_TASK& changes) {
    parseMainTaskData(changes.update_list);
    parseMainTaskData(changes.add_list);
    delMainTask(changes);
}

void TaskModel::delMainTask(const SC_UPDATE_MAIN_TASK& changes) {
    // Has to be worked out before the erase, since a deleted task can't be found as recommended
    // any more.
    const bool isOnlyRecommended = changes.delete_list.size() == 1 && isRecommended(changes.delete_list.front());
    for (const int id : changes.delete_list) _mainTaskDic.erase(id);
    fireGlobalEvent(Event::MainTaskChange, {isOnlyRecommended});
}

void TaskModel::parseDailyTask(const SC_DAILY_TASK_INFO& info) {
    _achieveNum = info.activeness;
    // Counted anew from the boxes in this message; an entry without a config row adds nothing.
    _dailyTaskCanGetNum = 0;
    for (const pt_activeness_award& entry : info.award_list)
        if (const DailyTaskBoxVo* box = merge(_dailyBoxDic, entry.id, entry)) _dailyTaskCanGetNum += box->isCanGet();
    for (const pt_task_data& entry : info.task_list) merge(_dailyTaskDic, entry.task_id, entry);
    fireGlobalEvent(Event::DailyTaskChange);
}

void TaskModel::parseStoryTask(const SC_STORY_TASK_INFO& info) {
    const StoryTaskRow* chapter = info.task_id != 0 ? findRow<StoryTaskRow>(info.task_id) : nullptr;
    const int chapterId = chapter ? chapter->key : 0;
    // exchange() hands back the old id, so tasks of the last chapter are dropped when the chapter
    // changes or ends, but kept when the same one is sent again.
    if (std::exchange(_curChapterTaskId, chapterId) != chapterId) _storyTaskDic.clear();
    _maxChapter = info.max_chapter;
    if (chapter) {
        _curChapterTaskVo = StoryTaskVo(*chapter);
        _curChapterTaskVo.updateServerData({chapterId, info.state, 0});
    }
    _curChapterFinishNum = _curChapterMaxNum = 0;
    _storyTaskCanGetNum = _curChapterTaskVo.getCanGet();
    for (const pt_task_data& entry : info.task_list) {
        const StoryTaskVo* task = merge(_storyTaskDic, entry.task_id, entry);
        if (!task) continue;
        // Tasks without a config row were skipped above, so they count neither as finished nor
        // towards the total. Of three known tasks with one undone, the numbers are 2 and 3.
        ++_curChapterMaxNum;
        _curChapterFinishNum += !task->getIsUndo();
        _storyTaskCanGetNum += task->getCanGet();
    }
    fireGlobalEvent(Event::StoryTaskChange);
}

const TaskVo* TaskModel::getMainTaskVo(int id) const { return findIn(_mainTaskDic, id); }
const DailyTaskVo* TaskModel::getDailyTaskVo(int id) const { return findIn(_dailyTaskDic, id); }

bool TaskModel::isRecommended(int id) const {
    const TaskVo* task = getMainTaskVo(id);
    return task && task->getIsRecommend();
}

// Returns the first match by id, or null. The pointer leads into the map and ends with the task's
// deletion.
const TaskVo* TaskModel::getRecommendTaskVo() const {
    for (const auto& [id, task] : _mainTaskDic)
        if (task.getIsRecommend()) return &task;
    return nullptr;
}

std::vector<TaskVo> TaskModel::getNormalTaskList() const {
    // The state is negated to put higher states first: 2 becomes -2 and sorts before -1. Equal
    // states go by order.
    auto list = sorted(_mainTaskDic, [](const TaskVo& task) { return std::pair(-task.getState(), task.getOrder()); });
    // Works on the copy, so the tasks left out here stay in the model.
    std::erase_if(list, [](const TaskVo& task) { return task.getIsRecommend() || task.getIsSubmited(); });
    return list;
}

// Includes the recommended task, which getNormalTaskList() leaves out.
int TaskModel::getMainTaskCanGetNum() const {
    return static_cast<int>(
        std::ranges::count_if(_mainTaskDic, [](const auto& held) { return held.second.getCanGet(); }));
}

std::vector<DailyTaskVo> TaskModel::getDailyTaskList() const {
    // false sorts before true, so unfinished tasks come first.
    return sorted(_dailyTaskDic,
                  [](const DailyTaskVo& task) { return std::pair(task.getIsFinished(), task.getOrder()); });
}

std::vector<StoryTaskVo> TaskModel::getStoryTaskList() const { return sorted(_storyTaskDic, &StoryTaskVo::getOrder); }

}  // namespace corvanth
