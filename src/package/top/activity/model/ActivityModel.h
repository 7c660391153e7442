// The server's events with their red counts, and what is kept of missions, passes and rescue awards. All other data of
// a page goes straight to it.
#pragma once

#include <map>
#include <optional>
#include <span>

#include "core/mvc/BaseModel.h"
#include "package/top/activity/model/vo/ActivityHeroRiseVo.h"
#include "package/top/activity/model/vo/ActivityMissionVo.h"
#include "package/top/activity/model/vo/ActivityVo.h"
#include "package/top/activity/model/vo/JoeData.h"

namespace corvanth {

// Keeps what the server has told about events and hands entries out as pointers to const, so
// screens read them while changes go through this class's own methods. A lookup adds nothing: for
// an id that is not held it yields nullptr, which callers must check. As in any std::map, a
// pointer survives the coming and going of other entries but dies with its own, so a screen does
// better to keep the id and look it up again than to keep the pointer.
class ActivityModel : public BaseModel {
public:
    // The list
    void initActivityList(std::span<const pt_yunying_info> list);
    void updateActivityList(std::span<const pt_yunying_info> list);
    void deleteActivities(std::span<const pt_attr> list);

    const ActivityVo* getActivityVoByID(int id) const { return find(_activityDic, id); }
    // The entries are copies, so the list stays whole when an event is deleted, but it does not
    // follow later updates.
    std::vector<ActivityVo> getDataListByType(int type) const;  // the higher red count first
    std::optional<int> getFirstIDByType(int type) const;
    int getActivityRedNum() const { return getRedNumByType(ActivityDefine::EVENT); }
    int getWelfareRedNum() const { return getRedNumByType(ActivityDefine::WELFARE); }
    int getRedNumById(int id) const;

    // Missions
    void updateActivityDetail(const SC_KING_ROAD_DATA& data);
    void updateOneMission(const SC_KING_ROAD_TASK_UPDATE& update);
    void setMissionBoxRewarded(int id);
    const ActivityMissionVo* getActivityDetailById(int id) const { return find(_activityDetailData, id); }

    // Passes
    void parseHeroRiseAwardInfo(const SC_RISING_AWARD& info);
    void parseHeroRiseTaskInfo(const SC_RISING_DATA& data);
    const ActivityHeroRiseVo* getHeroRiseVo(int id) const { return find(_heroRiseDic, id); }
    bool getHeroRiseNeedReqAwardInfo(int id) const;

    // Rescue awards: what came first stays
    void parseJoeReward(const SC_RESCUE_GAIN_REWARD_LIST& boxes);
    void parseJoeRankReward(const SC_RESCUE_RANK_REWARD& ranks);
    const ActivityJoeRewardVo* getJoeRewardByIndex(int id, int box) const { return find(_joeRewardDic, {id, box}); }
    const ActivityJoeRankRewardVo* getJoeRankRewardById(int id) const { return find(_joeRankRewardDic, id); }

private:
    // With type_identity_t the key type comes from the store alone. A call can then pass {id,
    // box}, from which a template could not deduce a type.
    template <class Key, class Vo>
    static const Vo* find(const std::map<Key, Vo>& store, const std::type_identity_t<Key>& key) {
        // [] would not compile here, since the store is const and [] adds what is missing.
        return store.contains(key) ? &store.at(key) : nullptr;
    }
    int getRedNumByType(int type) const;

    std::map<int, ActivityVo> _activityDic;
    std::map<int, ActivityMissionVo> _activityDetailData;
    std::map<int, ActivityHeroRiseVo> _heroRiseDic;
    std::map<std::pair<int, int>, ActivityJoeRewardVo> _joeRewardDic;  // by event and box
    std::map<int, ActivityJoeRankRewardVo> _joeRankRewardDic;
};

}  // namespace corvanth
