// A many-day mission: its days, their pages of tasks, and the box that they fill.
#pragma once

#include <map>

#include "package/top/activity/model/vo/ActivityProgressVo.h"
#include "protocol/ActivityProtocol.h"

namespace corvanth {

// One day.
struct ActivityMissionItemVo {
    struct Page {
        int name = 0;
        ProgressList missionList;
    };
    int getTotalRawrdNum() const;  // of tasks that can be claimed

    std::map<int, Page> pages;
};

class ActivityMissionVo {
public:
    explicit ActivityMissionVo(const SC_KING_ROAD_DATA& data);
    bool updateOneMission(const SC_KING_ROAD_TASK_UPDATE& update);  // false for a task that it does not hold

    int getMaxMissionDay() const { return static_cast<int>(_missionList.size()); }
    ActivityMissionItemVo getDay(int day) const;  // without pages when there is none
    ProgressList getMissionPageList(int day, int page) const;

    int getGatherId() const { return _gatherId; }  // 0: it has no box
    int getTipsLanguage() const { return _tipsLanguage; }
    std::int64_t getGatherTime() const { return _gatherTime; }
    int getCurNum() const { return _curChangeNum; }
    int getTotalNum() const { return _totalChangeNum; }
    bool isRewardOpen() const;
    bool isRewarded() const { return _isRewarded; }
    void setRewarded() { _isRewarded = true; }

private:
    int _gatherId, _tipsLanguage;
    std::int64_t _gatherTime;
    bool _isRewarded;
    int _curChangeNum, _totalChangeNum;
    std::map<int, ActivityMissionItemVo> _missionList;
};

}  // namespace corvanth
