/*
 * Sits between the server and the event pages. Requests go out through sendMsg(), the paid ones
 * here after a question to the player, and answers come in through the handlers that
 * registerSocketHandler() lists. Some answers go into the model, which then fires the events
 * itself; others are turned into an event right here and are not stored. Either window opens only
 * for an event that the model knows.
 */
#include "package/top/activity/ActivityController.h"

#include "config/Texts.h"
#include "core/GameMode.h"
#include "core/events/ActivityEvents.h"
#include "core/events/SessionEvents.h"
#include "core/managers/UIManager.h"
#include "package/common/items/PropsController.h"
#include "package/goods/shop/ShopController.h"
#include "package/land/scene/SceneController.h"
#include "package/top/activity/model/vo/ActivityDataList.h"
#include "package/top/activity/view/WelfareView.h"
#include "package/top/activity/view/pass/ActivityHeroRiseLuckResult.h"

namespace corvanth {

using namespace ActivityDefine;

namespace {

constexpr int TEXT_BUY_POINTS = 60266, TEXT_BUY_LEVELS = 60267, TEXT_REFRESH_TASKS = 60268, TEXT_WRONG_CODE = 70082;

template <class Vo>
std::vector<Vo> recordsOf(const auto& list) {
    // Builds each record straight from one entry of the message, so Vo needs a constructor that
    // takes the entry's type.
    return {list.begin(), list.end()};
}

}  // namespace

void ActivityController::registerSocketHandler() {
    using Self = ActivityController;
    // A new handler has to be added to this list as well as declared; the declaration alone
    // connects it to no message.
    listen(&Self::onSCActivityYunyingList);
    listen(&Self::onSCActivityYunyingUpdate);
    listen(&Self::onSCActivityYunyingDelete);
    listen(&Self::onSCActivityYunyingProgressInfo);
    listen(&Self::onSCActivityYunyingProgressUpdate);
    listen(&Self::onSCWeekMonthData);
    listen(&Self::onSCWeekMonthUpdate);
    listen(&Self::onSCExchangeInfo);
    listen(&Self::onSCUpdateExchangeInfo);
    listen(&Self::onSCActivationCodeExchange);
    listen(&Self::onSCKingRoadData);
    listen(&Self::onSCKingRoadTaskUpdate);
    listen(&Self::onSCKingRoadBoxAward);
    listen(&Self::onSCRisingAward);
    listen(&Self::onSCRisingData);
    listen(&Self::onSCRaffleDraw);
    listen(&Self::onSCMonarchUpdatePoint);
    listen(&Self::onSCRescueInfo);
    listen(&Self::onSCRescueGainRewardList);
    listen(&Self::onSCRescueRankReward);

    // For these the message itself is the event's payload, so one template serves them all and the
    // model keeps no copy.
    listen(&Self::handOn<SC_GROWTH_FUND_BUY_STATE, Event::UpdateGrowthFundBuyState>);
    listen(&Self::handOn<SC_OPEN_SERVER_RECHARGE, Event::UpdateOpenServerRecharge>);
    listen(&Self::handOn<SC_MONARCH_INFO, Event::InitStrongestKingInfo>);
    listen(&Self::handOn<SC_MONARCH_RANK_HISTORY, Event::StrongestKingHistory>);
    listen(&Self::handOn<SC_MONARCH_STAGE_RANK, Event::StrongestKingStageRank>);
    listen(&Self::handOn<SC_MONARCH_RANK, Event::StrongestKingRank>);
    listen(&Self::handOn<SC_MY_MONARCH_RANK, Event::StrongestKing_MyRank>);
    listen(&Self::handOn<SC_RESCUE_PLAYER_RANK, Event::JoeRankListUpdate>);
    listen(&Self::handOn<SC_RESCUE_GUILD_RANK, Event::JoeGuildRankListUpdate>);
}

// The windows

bool ActivityController::isOnOffer(const ActivityOpening& opening, int type) const {
    // An id given by the caller wins, and the type matters only without one. Both ways can fail: a
    // given id may have left the model, and a type may have no event at all. In either case the
    // player sees the tip and the caller gets false.
    const std::optional<int> id = opening.activityID ? opening.activityID : getModel().getFirstIDByType(type);
    if (id && getModel().getActivityVoByID(*id)) return true;
    showTips(lang(Texts::EVENT_NOT_RUNNING));
    return false;
}

void ActivityController::openActivityView(const ActivityOpening& opening) const {
    if (isOnOffer(opening, EVENT)) Game->UI.openUI<ActivityViewMaster>(nullptr, opening);
}

void ActivityController::openWelfareView(const ActivityOpening& opening) const {
    if (isOnOffer(opening, WELFARE)) Game->UI.openUI<WelfareView>(nullptr, opening);
}

void ActivityController::closeActivityView() const { Game->UI.closeUI<ActivityViewMaster>(); }
void ActivityController::closeWelfareView() const { Game->UI.closeUI<WelfareView>(); }

// The windows close before the link is followed, because some links open one of these same
// windows, which would otherwise be closed again at once.
void ActivityController::leaveFor(int link, int parameter) const {
    closeActivityView();
    closeWelfareView();
    ctrl<PropsController>().openSkipLink(link, parameter);
}

void ActivityController::goToBattle() const {
    closeActivityView();
    closeWelfareView();
    // Outside the city there is nothing to leave, so closing the two windows is all that happens.
    if (!ctrl<SceneController>().isInCity()) return;
    Game->UI.closeAllDialogOpenUI();  // under some pages the menu would not hear it
    fireGlobalEvent(Event::ChangeSceneClick);
}

// Requests

void ActivityController::reqKingRoadReward(int id, int day, int page, int task) const {
    sendMsg(CS_KING_ROAD_AWARD{id, day, page, task});
}

// Three steps, each started by the one before: the gold check, the question, the request. An id
// without a pass ends it silently before the first.
void ActivityController::reqBuyPoint(int id, PASS_PURCHASE kind, int value) const {
    const ActivityHeroRiseVo* pass = getModel().getHeroRiseVo(id);
    if (!pass) return;
    // Taken out now, since the callbacks run without the pass pointer; deleteActivities() may have
    // erased the pass by the time the player answers.
    const int price = pass->getPrice(kind, value);
    const auto buy = [=] { sendMsg(CS_BUY_LEVEL{id, kind, value}); };
    ctrl<ShopController>().checkGold(price, [=] {
        const Markup question = lang(kind == BUY_LEVELS ? TEXT_BUY_LEVELS : TEXT_BUY_POINTS, price, value);
        openRemindMessage({"heroRiseBuyPoint", {.msg = question, .okCallBack = buy}});
    });
}

void ActivityController::reqRefreshTask(int id) const {
    const ActivityHeroRiseVo* pass = getModel().getHeroRiseVo(id);
    // If no pass is known, a default one supplies the cost, so the question can still be asked.
    // The request goes out only from within payCoins(), after OK.
    const int price = (pass ? *pass : ActivityHeroRiseVo()).getRefreshTaskCost();
    const auto pay = [=] { payCoins("herorisetaskrefresh", price, [id] { sendMsg(CS_REFRESH_TASK{id}); }); };
    openTipsMessage({.msg = lang(TEXT_REFRESH_TASKS, price), .okCallBack = pay});
}

void ActivityController::reqLuckAwardAfter(float seconds, int id) {
    // The timer belongs to the controller and not to a page, which is why backLogin() has to stop
    // it.
    _draw.after(seconds, [this, id] { reqLuckAward(id); });
}

// Answers

void ActivityController::onSCActivityYunyingProgressInfo(const SC_ACTIVITY_YUNYING_PROGRESS_INFO& msg) {
    // The Init and Update events carry the same kind of data, so a listener tells a first list
    // from a later change by the event alone.
    fireGlobalEvent(Event::InitActivityDataList, {.id = msg.id, .voList = recordsOf<ActivityProgressVo>(msg.list)});
}

void ActivityController::onSCActivityYunyingProgressUpdate(const SC_ACTIVITY_YUNYING_PROGRESS_UPDATE& msg) {
    fireGlobalEvent(Event::UpdateActivityDataList, {.id = msg.id, .voList = recordsOf<ActivityProgressVo>(msg.list)});
}

void ActivityController::onSCWeekMonthData(const SC_WEEK_MONTH_DATA& msg) {
    fireGlobalEvent(Event::InitActivityDataList, {.id = msg.id, .cards = recordsOf<ActivityWeekVo>(msg.list)});
}

void ActivityController::onSCWeekMonthUpdate(const SC_WEEK_MONTH_UPDATE& msg) {
    fireGlobalEvent(Event::UpdateActivityDataList, {.id = msg.id, .cards = recordsOf<ActivityWeekVo>(msg.list)});
}

void ActivityController::onSCExchangeInfo(const SC_EXCHANGE_INFO& msg) {
    // Shares its event with the progress and card lists; which field is filled, voList, cards or
    // offers, depends on the message.
    fireGlobalEvent(Event::InitActivityDataList,
                    {.id = msg.id, .offers = recordsOf<ActivityExchangeVo>(msg.exchange_list)});
}

void ActivityController::onSCActivationCodeExchange(const SC_ACTIVATION_CODE_EXCHANGE& msg) {
    // The failure states are consecutive and so are their texts: CODE_WRONG shows 70082, the state
    // after it 70083. A state outside the range shows nothing.
    if (msg.state >= CODE_WRONG && msg.state <= CODE_USED_UP) showTips(lang(TEXT_WRONG_CODE + msg.state - CODE_WRONG));
}

void ActivityController::onSCKingRoadBoxAward(const SC_KING_ROAD_BOX_AWARD& msg) {
    // The box is marked only when the server confirms it, so a refused request leaves the model as
    // it was.
    if (msg.res == SUCCESS) getModel().setMissionBoxRewarded(msg.id);
}

void ActivityController::onSCRaffleDraw(const SC_RAFFLE_DRAW& msg) {
    // The empty check has to come first, as front() on an empty list is undefined. Only the first
    // award is shown.
    if (msg.res == SUCCESS && !msg.raffle_draw_award.empty())
        Game->UI.openUI<ActivityHeroRiseLuckResult>(nullptr, msg.id, msg.raffle_draw_award.front());
}

void ActivityController::onSCMonarchUpdatePoint(const SC_MONARCH_UPDATE_POINT& msg) {
    fireGlobalEvent(Event::UpdateStrongestKingPoint, msg.point);
}

void ActivityController::onSCRescueInfo(const SC_RESCUE_INFO& msg) {
    JoeData data{msg.id, msg.count, msg.list};
    // The message is const, so the copy in data is what gets sorted, by ascending task id, before
    // listeners see it.
    std::ranges::sort(data.list, {}, &ActivityJoeTaskVo::id);
    fireGlobalEvent(Event::JoeDataUpdate, data);
}

}  // namespace corvanth
