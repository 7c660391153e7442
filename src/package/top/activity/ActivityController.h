// Timed events and welfare: opens their two windows, sends what their pages ask, and hands the answers on.
//
//     ctrl<ActivityController>().openWelfareView({.activityID = ActivityDefine::ACTIVITY_OPEN_SERVER_PAY});
#pragma once

#include "core/managers/OwnedTimer.h"
#include "core/mvc/BaseController.h"
#include "package/top/activity/model/ActivityModel.h"
#include "package/top/activity/view/ActivityOpening.h"

namespace corvanth {

// Declares no state of its own but the draw timer; what is known about events lives in
// ActivityModel. Requests return nothing, and their results arrive later through the onSC handlers
// or handOn(). A page therefore learns of a result from an event or from the model, not from the
// call it made.
class ActivityController : public ControllerOf<ActivityModel> {
public:
    // They say so when there is no such event.
    void openActivityView(const ActivityOpening& opening = {}) const;
    // With the default opening no id is set, and the first welfare event in the model's sort order
    // decides whether the window may open.
    void openWelfareView(const ActivityOpening& opening = {}) const;
    void closeActivityView() const;
    void closeWelfareView() const;
    void leaveFor(int link, int parameter = 0) const;  // closes both windows and follows a go-to link
    void goToBattle() const;                           // closes them and leaves the city

    // The inline requests below send at once, without looking at the model or asking the player.
    void reqActivityInfo(int id) const { sendMsg(CS_ACTIVITY_YUNYING_THEME_INFO{id}); }
    void reqActivityAward(int id, int entry) const { sendMsg(CS_ACTIVITY_YUNYING_AWARD{id, entry}); }
    void reqGrowthFundBuy() const { sendMsg(CS_GROWTH_FUND_BUY{}); }
    // This one and reqOpenServerChargeAward() send no event id, unlike reqActivityAward(), which
    // needs both the id and the entry.
    void reqWeekMonthAward(int card) const { sendMsg(CS_WEEK_MONTH_AWARD{card}); }
    void reqOpenServerChargeAward(int entry) const { sendMsg(CS_OPEN_SERVER_CHARGE_AWARD{entry}); }
    void reqGiftCodeExchange(const std::string& code) const { sendMsg(CS_ACTIVATION_CODE_EXCHANGE{code}); }
    void reqExchangeItem(int id, int offer, int count) const { sendMsg(CS_ACTIVITY_EXCHANGE{id, offer, count}); }
    void reqExChangeWarn(int id, int offer, int setting) const { sendMsg(CS_EXCHANGE_WARN{id, offer, setting}); }

    // The mission
    void reqKingRoadReward(int id, int day, int page, int task) const;
    // Changes nothing locally: the box counts as taken once onSCKingRoadBoxAward() gets SUCCESS.
    void reqKingRoadBoxAward(int id) const { sendMsg(CS_KING_ROAD_BOX_AWARD{id}); }

    // The pass
    void reqHeroRiseAwardInfo(int id) const { sendMsg(CS_RISING_AWARD{id}); }
    void reqBuyPoint(int id, ActivityDefine::PASS_PURCHASE kind, int value) const;  // these two ask first
    void reqRefreshTask(int id) const;
    // Asks no question first. A successful answer with an award opens the result window from
    // onSCRaffleDraw().
    void reqLuckAward(int id) const { sendMsg(CS_RAFFLE_DRAW{id}); }
    void reqLuckAwardAfter(float seconds, int id);  // also when the page has closed by then

    // The contest
    void reqHistory() const { sendMsg(CS_MONARCH_RANK_HISTORY{}); }
    // The contest's requests carry no event id. Their answers are fired as events and not kept, so
    // a page has to be listening when they arrive.
    void reqStageRankList() const { sendMsg(CS_MONARCH_STAGE_RANK{}); }
    void reqRankList() const { sendMsg(CS_MONARCH_RANK{}); }
    void reqMyStageRank() const { sendMsg(CS_MY_MONARCH_RANK{}); }

    // The rescue
    void reqRescuePlayerRank(int id) const { sendMsg(CS_RESCUE_PLAYER_RANK{id}); }
    // Both rank lists pass through as events, while the two reward lists requested below are kept
    // in the model under the event's id.
    void reqRescueGuildRank(int id) const { sendMsg(CS_RESCUE_GUILD_RANK{id}); }
    void reqRescueGainReward(int id, int box) const { sendMsg(CS_RESCUE_GAIN_REWARD{id, box}); }
    void reqRescueGainRewardList(int id) const { sendMsg(CS_RESCUE_GAIN_REWARD_LIST{id}); }
    void reqRescueRankReward(int id) const { sendMsg(CS_RESCUE_RANK_REWARD{id}); }

    // A delayed draw still waiting at this point is dropped, so it is not sent after the return to
    // the login.
    void backLogin() override { _draw.stop(); }

protected:
    // Connects each answer to its handler; the handlers below are reached through this list.
    void registerSocketHandler() override;

private:
    // More than a query: when the answer is false it has already shown the tip, so callers just
    // return.
    bool isOnOffer(const ActivityOpening& opening, int type) const;

    // Where a handler only calls the model, as here, the model fires the events after it has
    // changed its data. Firing them here too would tell listeners twice.
    void onSCActivityYunyingList(const SC_ACTIVITY_YUNYING_LIST& msg) { getModel().initActivityList(msg.list); }
    void onSCActivityYunyingUpdate(const SC_ACTIVITY_YUNYING_UPDATE& msg) { getModel().updateActivityList(msg.list); }
    void onSCActivityYunyingDelete(const SC_ACTIVITY_YUNYING_DELETE& msg) { getModel().deleteActivities(msg.list); }
    // Handlers without a body here do more than store: they build an event, check the result code,
    // or open a window.
    void onSCActivityYunyingProgressInfo(const SC_ACTIVITY_YUNYING_PROGRESS_INFO& msg);
    void onSCActivityYunyingProgressUpdate(const SC_ACTIVITY_YUNYING_PROGRESS_UPDATE& msg);
    void onSCWeekMonthData(const SC_WEEK_MONTH_DATA& msg);
    void onSCWeekMonthUpdate(const SC_WEEK_MONTH_UPDATE& msg);
    void onSCExchangeInfo(const SC_EXCHANGE_INFO& msg);
    void onSCUpdateExchangeInfo(const SC_UPDATE_EXCHANGE_INFO&) {}  // the page shows the switch as it was set
    void onSCActivationCodeExchange(const SC_ACTIVATION_CODE_EXCHANGE& msg);
    // Replaces the whole mission of that event, whereas onSCKingRoadTaskUpdate() changes one task
    // of a mission already stored.
    void onSCKingRoadData(const SC_KING_ROAD_DATA& msg) { getModel().updateActivityDetail(msg); }
    void onSCKingRoadTaskUpdate(const SC_KING_ROAD_TASK_UPDATE& msg) { getModel().updateOneMission(msg); }
    void onSCKingRoadBoxAward(const SC_KING_ROAD_BOX_AWARD& msg);
    void onSCRisingAward(const SC_RISING_AWARD& msg) { getModel().parseHeroRiseAwardInfo(msg); }
    void onSCRisingData(const SC_RISING_DATA& msg) { getModel().parseHeroRiseTaskInfo(msg); }
    void onSCRaffleDraw(const SC_RAFFLE_DRAW& msg);
    void onSCMonarchUpdatePoint(const SC_MONARCH_UPDATE_POINT& msg);
    void onSCRescueInfo(const SC_RESCUE_INFO& msg);
    void onSCRescueGainRewardList(const SC_RESCUE_GAIN_REWARD_LIST& msg) { getModel().parseJoeReward(msg); }
    void onSCRescueRankReward(const SC_RESCUE_RANK_REWARD& msg) { getModel().parseJoeRankReward(msg); }
    template <class Message, const EventName<Message>& EVENT>
    void handOn(const Message& msg) {
        // EVENT is a template argument bound by reference, so it must name a constant with static
        // storage. Its type includes Message, which ties the event to the payload fired with it.
        fireGlobalEvent(EVENT, msg);
    }

    // A member, so a waiting draw does not depend on the page that asked for it.
    OwnedTimer _draw;
};

}  // namespace corvanth
