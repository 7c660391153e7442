/*
 * Keeps what the server has told about events, missions, passes and rescue awards, in dictionaries
 * keyed by event id. Each change follows one order: first the data, then the events, so that a
 * listener that reads the model finds the new state. The getters work on what is stored and send
 * no requests.
 */
#include "package/top/activity/model/ActivityModel.h"

#include "core/events/ActivityEvents.h"
#include "core/events/MainUIEvents.h"
#include "package/top/activity/model/vo/ActivityDataList.h"

namespace corvanth {

// A full list, so events missing from it disappear. Missions, passes and rescue awards are left
// alone.
void ActivityModel::initActivityList(std::span<const pt_yunying_info> list) {
    _activityDic.clear();
    for (const pt_yunying_info& info : list) _activityDic.insert_or_assign(info.id, ActivityVo(info));
    fireGlobalEvent(Event::InitActivity);
    fireGlobalEvent(Event::MainUI_Activity_Update_Red);
}

void ActivityModel::updateActivityList(std::span<const pt_yunying_info> list) {
    std::vector<int> opened, states, reds, all;
    std::vector<ActivityPanelChange> panels;
    for (const pt_yunying_info& info : list) {
        // The comparison has to come before the insert below, which overwrites the very entry that
        // known points to. An event with the same state and panel whose red number goes from 2 to
        // 3 lands in reds and in all.
        if (const ActivityVo* known = getActivityVoByID(info.id)) {
            if (known->getState() != info.state) states.push_back(info.id);
            if (known->getRedNum() != info.num) reds.push_back(info.id);
            // Passes on the old panel id, which the model no longer has when the event fires.
            if (known->getPanelID() != info.panel_id) panels.push_back({info.id, known->getPanelID()});
        } else {
            opened.push_back(info.id);
        }
        _activityDic.insert_or_assign(info.id, ActivityVo(info));
        all.push_back(info.id);
    }
    // Fired after the loop, so listeners to the first change already see the whole list applied.
    // The specific events need a change; the last two fire regardless.
    if (!opened.empty()) fireGlobalEvent(Event::Activity_New_Open, opened);
    if (!states.empty()) fireGlobalEvent(Event::Activity_State_Change, states);
    if (!reds.empty()) fireGlobalEvent(Event::Activity_RedNum_Change, reds);
    if (!panels.empty()) fireGlobalEvent(Event::Activity_PanelID_Change, panels);
    fireGlobalEvent(Event::ActivityUpdate, all);
    fireGlobalEvent(Event::MainUI_Activity_Update_Red);
}

void ActivityModel::deleteActivities(std::span<const pt_attr> list) {
    std::vector<int> ids;
    for (const pt_attr& entry : list) {
        // The type field carries the event's id here. An id that is not stored erases nothing but
        // is still reported.
        ids.push_back(entry.type);
        _activityDic.erase(entry.type);
        _heroRiseDic.erase(entry.type);
    }
    fireGlobalEvent(Event::DeleteActivity, ids);
    fireGlobalEvent(Event::MainUI_Activity_Update_Red);
}

std::vector<ActivityVo> ActivityModel::getDataListByType(int type) const {
    std::vector<ActivityVo> list;
    for (const auto& [id, activity] : _activityDic)
        if (activity.getType() == type) list.push_back(activity);
    // Sorts by red number, highest first through the minus sign, then by ascending order. Red and
    // order of (0, 1), (2, 5), (2, 3) come out as (2, 3), (2, 5), (0, 1); full ties keep the
    // dictionary's order.
    std::ranges::stable_sort(list, {}, [](const ActivityVo& vo) { return std::pair(-vo.getRedNum(), vo.getOrder()); });
    return list;
}

// Follows the sorting above, so the id can change when red numbers do.
std::optional<int> ActivityModel::getFirstIDByType(int type) const {
    const std::vector<ActivityVo> list = getDataListByType(type);
    return list.empty() ? std::nullopt : std::optional(list.front().getID());
}

int ActivityModel::getRedNumByType(int type) const {
    int sum = 0;
    for (const auto& [id, activity] : _activityDic)
        if (activity.getType() == type) sum += activity.getRedNum();
    return sum;
}

int ActivityModel::getRedNumById(int id) const {
    const ActivityVo* activity = getActivityVoByID(id);
    return activity ? activity->getRedNum() : 0;
}

// Missions

void ActivityModel::updateActivityDetail(const SC_KING_ROAD_DATA& data) {
    _activityDetailData.insert_or_assign(data.id, ActivityMissionVo(data));
    fireGlobalEvent(Event::InitActivityDataList, ActivityDataList{data.id});
}

void ActivityModel::updateOneMission(const SC_KING_ROAD_TASK_UPDATE& update) {
    // The lookup guards at(), which throws for an unknown id. The event fires only if the mission
    // reports true for the update.
    if (getActivityDetailById(update.id) && _activityDetailData.at(update.id).updateOneMission(update))
        fireGlobalEvent(Event::Activity_RedNum_Change, std::vector<int>{update.id});
}

void ActivityModel::setMissionBoxRewarded(int id) {
    if (!getActivityDetailById(id)) return;
    _activityDetailData.at(id).setRewarded();
    fireGlobalEvent(Event::ActivityBoxStateChange);
}

// Passes

void ActivityModel::parseHeroRiseAwardInfo(const SC_RISING_AWARD& info) {
    // The index operator creates a missing pass, so the award and task answers may arrive in
    // either order.
    _heroRiseDic[info.id].updateAwardInfo(info);
    fireGlobalEvent(Event::HeroRiseAwardChange, _heroRiseDic[info.id]);
}

void ActivityModel::parseHeroRiseTaskInfo(const SC_RISING_DATA& data) {
    _heroRiseDic[data.id].updateTaskData(data);
    fireGlobalEvent(Event::HeroRiseTaskChange, _heroRiseDic[data.id]);
}

bool ActivityModel::getHeroRiseNeedReqAwardInfo(int id) const {
    const ActivityHeroRiseVo* pass = getHeroRiseVo(id);
    // A pass not yet stored needs the request as well.
    return !pass || pass->isNeedReqAwardInfo();
}

// Rescue awards

void ActivityModel::parseJoeReward(const SC_RESCUE_GAIN_REWARD_LIST& boxes) {
    // Boxes are keyed by event id and box id together, and try_emplace() keeps the first record,
    // so a repeated answer changes nothing.
    for (const ActivityJoeRewardVo& box : boxes.list) _joeRewardDic.try_emplace({boxes.id, box.id}, box);
    fireGlobalEvent(Event::JoeRewardDataInit, boxes.id);
}

void ActivityModel::parseJoeRankReward(const SC_RESCUE_RANK_REWARD& ranks) {
    ActivityJoeRankRewardVo& kept = _joeRankRewardDic[ranks.id];
    // Filled once and then kept. The event still fires each time, so a page that asked again gets
    // its signal.
    if (kept.list.empty()) kept = ranks;
    fireGlobalEvent(Event::JoeRankRewardDataInit, ranks.id);
}

}  // namespace corvanth
