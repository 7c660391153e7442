/*
 * Builds the days and pages of a mission from the server's message, applies changes of single
 * tasks to them, and gives sorted copies out.
 */
#include "package/top/activity/model/vo/ActivityMissionVo.h"

#include "package/common/global/model/GameData.h"

namespace corvanth {

int ActivityMissionItemVo::getTotalRawrdNum() const {
    int sum = 0;
    for (const auto& [number, page] : pages) sum += countAccept(page.missionList);
    return sum;
}

ActivityMissionVo::ActivityMissionVo(const SC_KING_ROAD_DATA& data)
    : _gatherId(data.item_id),
      _tipsLanguage(data.language),
      _gatherTime(data.rewarded),
      _isRewarded(data.state == 1),
      _curChangeNum(data.count),
      _totalChangeNum(data.max_count) {
    for (const pt_king_road_day_data& day : data.day_list) {
        auto& pages = _missionList[day.id].pages;
        for (const pt_king_road_page_data& page : day.task_list)
            pages[page.id] = {page.name, {page.task_list.begin(), page.task_list.end()}};
    }
}

bool ActivityMissionVo::updateOneMission(const SC_KING_ROAD_TASK_UPDATE& update) {
    const auto day = _missionList.find(update.day);
    // Day, page and task are all looked up before anything is written, so a false return leaves
    // the tasks and the box's count as they were. The check with contains also keeps at from
    // throwing.
    if (day == _missionList.end() || !day->second.pages.contains(update.mission)) return false;
    ProgressList& tasks = day->second.pages.at(update.mission).missionList;
    const auto task = std::ranges::find(tasks, update.task.id, &ActivityProgressVo::id);
    if (task == tasks.end()) return false;
    *task = update.task;
    _curChangeNum = update.count;
    return true;
}

ActivityMissionItemVo ActivityMissionVo::getDay(int day) const {
    return _missionList.contains(day) ? _missionList.at(day) : ActivityMissionItemVo{};
}

ProgressList ActivityMissionVo::getMissionPageList(int day, int page) const {
    // getDay returns a copy, so [] on a missing page adds an empty one to that copy alone and the
    // result is an empty list. The sorting does not touch the stored order either.
    return sortedForShow(getDay(day).pages[page].missionList);
}

bool ActivityMissionVo::isRewardOpen() const { return _gatherTime <= gameData().getServerTime(); }

}  // namespace corvanth
