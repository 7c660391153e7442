// A level pass: its awards, which come once, and the player's level and tasks.
#pragma once

#include <map>
#include <optional>

#include "package/top/activity/model/vo/ActivityProgressVo.h"
#include "protocol/ActivityProtocol.h"

namespace corvanth {

// Joins two server messages: updateAwardInfo brings the award tracks, prices and lottery,
// updateTaskData the level, points and tasks. They may come in either order, since apart from the
// id each replaces only its own share. Until then the getters answer from the defaults set on the
// fields, so isTold has to hold before level and awards are used together.
class ActivityHeroRiseVo {
public:
    void updateAwardInfo(const SC_RISING_AWARD& info);
    void updateTaskData(const SC_RISING_DATA& data);

    int getId() const { return _id; }
    bool isNeedReqAwardInfo() const { return !_hasParsedAwardInfo; }
    bool isTold() const { return _hasParsedAwardInfo && _data.id; }  // wholly: it comes in two messages

    // Levels
    int getTotalLv() const { return _data.level; }
    bool getHasBuyed() const { return _data.type == ActivityDefine::PREMIUM_TRACK; }
    int getCurPoint() const { return _data.exp; }
    int getMaxPoint() const { return _data.max_exp; }
    // A count of entries and not the highest key, so it is the top level as long as the levels run
    // from 1 without a gap. Before the awards arrive it is 0.
    int getTopLv() const { return static_cast<int>(_hightAwardList.size()); }
    pt_item getAward(int level) const { return awardAt(_awardList, level); }  // tid 0: none
    pt_item getHightAward(int level) const { return awardAt(_hightAwardList, level); }
    const pt_item& getLastAwardData() const { return _info.extra_award; }
    std::optional<int> getLevelsToExtraAward() const;  // none below the top level

    // Tasks
    const ProgressList& getTaskList() const { return _taskList; }
    int getTaskCanGetNum() const { return countAccept(_taskList); }
    int getRefreshTaskCost() const { return _data.refresh_cost; }
    int getRefreshTaskNum() const { return _data.refresh_time; }
    int getRefreshTaskMaxNum() const { return _data.max_refresh_time; }

    // Purchases
    int getBuyCosts() const { return _info.unlock_high_award_cost; }  // yuan
    const std::string& getGoodsID() const { return _info.goods_id; }
    const std::vector<pt_item>& getUnlockAwardList() const { return _info.unlock_award; }
    int getPrice(ActivityDefine::PASS_PURCHASE kind, int value) const;  // gold for so many levels or points
    int getLvAfter(ActivityDefine::PASS_PURCHASE kind, int value) const;

    // Lottery
    int getLuckAwardMaterialTid() const { return _info.raffle_draw_item; }
    int getLuckAwardMaterialBagNum() const;
    const std::vector<pt_item>& getLuckAwardList() const { return _info.raffle_draw_award; }

private:
    using Track = std::map<int, pt_item>;
    // Returned by value, because the fallback for a missing level is a temporary.
    static pt_item awardAt(const Track& track, int level) {
        return track.contains(level) ? track.at(level) : pt_item{};
    }

    int _id = 0;
    bool _hasParsedAwardInfo = false;
    // Prices that the getters give before the award message, which then overwrites the whole
    // struct, these fields included.
    SC_RISING_AWARD _info{.unlock_high_award_cost = 300, .buy_level_cost = 30, .buy_exp_cost = 10};
    // Replaced as a whole by each task message. isTold relies on the id being 0 until the first
    // one.
    SC_RISING_DATA _data{.refresh_time = 3, .max_refresh_time = 3, .refresh_cost = 5};
    Track _awardList, _hightAwardList;
    ProgressList _taskList;
};

}  // namespace corvanth
