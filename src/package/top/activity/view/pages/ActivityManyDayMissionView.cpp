/*
 * Shows missions spread over days and pages, with a box that opens at a set time. The data stays
 * in the model: active requests it if it is missing, and onList starts the page when it arrives.
 * From there begin picks a day, chooseDay a page, and choosePage draws all through refresh.
 * Changes of red counts and of the box call refresh alone, which keeps the chosen day and page.
 * Claims are sent to the controller with the activity's id.
 */
#include "package/top/activity/view/pages/ActivityManyDayMissionView.h"

#include "config/Texts.h"
#include "core/GameMode.h"
#include "core/events/ActivityEvents.h"
#include "core/utils/TimeUtil.h"
#include "core/utils/UIUtil.h"
#include "package/common/global/model/GameData.h"
#include "package/common/tips/TipsController.h"
#include "package/top/activity/ActivityController.h"
#include "package/top/activity/model/vo/ActivityDataList.h"
#include "package/top/activity/view/ActivityWidgets.h"
#include "platform/widget/ListView.h"

namespace corvanth {
namespace {

constexpr int TEXT_CLAIMABLE = 60229, TEXT_TIP = 72001, TEXT_GATHERED = 72002, TEXT_BOX_TAKEN = 72004,
              TEXT_BOX_OPENS_IN = 72005, TEXT_DAY = 72006, TEXT_DAY_LOCKED = 72007, TEXT_DAYS_AND_TIME = 72011,
              TEXT_TIME = 72012;
enum TabLook { CHOSEN, UNCHOSEN };

Markup timeText(std::int64_t seconds) {
    constexpr std::int64_t DAY = 86400;
    // 90061 seconds leave 3661 for the clock, 01:01:01, and one whole day goes in front. Below a
    // day the clock stands alone.
    const std::string clock = TimeUtil::getHMSByTime(seconds % DAY);
    return seconds < DAY ? lang(TEXT_TIME, clock) : lang(TEXT_DAYS_AND_TIME, seconds / DAY, clock);
}

}  // namespace

void ActivityManyDayMissionView::bindAllEvents() {
    ActivityTopMasterView::bindAllEvents();
    bindClick("wt_box", &ActivityManyDayMissionView::openBox);
    bindEvent("wt_box", &nx::Widget::LongPressed, &ActivityManyDayMissionView::tellAboutBox);
    // The tip stays as long as the finger is on the box, so both lifting it and sliding off must
    // close it.
    for (const auto lift : {&nx::Widget::TouchEnded, &nx::Widget::TouchLeaved})
        bindEvent("wt_box", lift, [] { ctrl<TipsController>().closeItemDesTips(); });
}

void ActivityManyDayMissionView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::InitActivityDataList, &ActivityManyDayMissionView::onList);
    addGlobalEventHandler(Event::Activity_RedNum_Change, &ActivityManyDayMissionView::onRedNumChange);
    addGlobalEventHandler(Event::ActivityBoxStateChange, &ActivityManyDayMissionView::refresh);
}

void ActivityManyDayMissionView::active(const ActivityPage& page) {
    _activityId = page.id;
    // Set before begin, since chooseDay can only turn it off.
    _hasSeveralPages = true;
    begin();
    // If the model has the mission, begin has drawn it already; otherwise the answer comes through
    // onList.
    if (!getMission()) ctrl<ActivityController>().reqActivityInfo(_activityId);
}

const ActivityMissionVo* ActivityManyDayMissionView::getMission() const {
    return model<ActivityModel>().getActivityDetailById(_activityId);
}

int ActivityManyDayMissionView::getOpenDay() const { return getActivity() ? getActivity()->getOpenDay() : 0; }

void ActivityManyDayMissionView::onList(const ActivityDataList& data) {
    // The event is sent for other activities too, and those must not reset the day chosen here.
    if (data.id == _activityId) begin();
}

void ActivityManyDayMissionView::onRedNumChange(const std::vector<int>& ids) {
    if (std::ranges::count(ids, _activityId) > 0) refresh();
}

void ActivityManyDayMissionView::begin() {
    const ActivityMissionVo* mission = getMission();
    refreshBanner();
    setVisible("wt_mission", mission);
    if (!mission) return;
    // Starts at the latest open day that has missions: open day 5 of 3 gives 3, open day 2 of 7
    // gives 2.
    chooseDay(std::min(getOpenDay(), mission->getMaxMissionDay()));
}

// Days and pages

void ActivityManyDayMissionView::chooseDay(int day) {
    // A locked day gives just the tip, and the day and page on show stay.
    if (day > getOpenDay()) return showTips(lang(TEXT_DAY_LOCKED, day));
    _day = day;
    // After a day with exactly one page this stays false until the next active, even for days with
    // more. It also decides where showBoxTime puts the countdown.
    _hasSeveralPages = _hasSeveralPages && getMission()->getDay(day).pages.size() != 1;
    // Pages count from 1, and a number from the day before need not exist in this one.
    choosePage(1);
}

void ActivityManyDayMissionView::choosePage(int page) {
    _page = page;
    refresh();
    // Done here and not in refresh, so that updates from the server do not move the list under the
    // player.
    get<nx::ListView>("pgv1").jumpToTop();
}

void ActivityManyDayMissionView::refresh() {
    const ActivityMissionVo* mission = getMission();
    // The events can come before the mission does; the parts below rely on it being there.
    if (!mission) return;
    showBox();
    showBoxTime();
    showDayTabs(*mission);
    showPageTabs(*mission);
    showTasks(*mission);
}

void ActivityManyDayMissionView::showDayTabs(const ActivityMissionVo& mission) {
    showCells("lv_days", mission.getMaxMissionDay(), [this](Cell tab, int index) {
        const int day = index + 1;
        tab.setText("sc_day", lang(TEXT_DAY, day));
        tab.setState("sc_day", day == _day ? CHOSEN : UNCHOSEN);
        tab.setVisible("img_lock", day > getOpenDay());
        // Looks the mission up again instead of keeping the reference, which might be stale if a
        // cell is drawn later.
        tab.setBadge("wt_badge", getMission()->getDay(day).getTotalRawrdNum());
        tab.bindClick("btn_up", [this, day] { chooseDay(day); });
    });
}

void ActivityManyDayMissionView::showPageTabs(const ActivityMissionVo& mission) {
    setVisible("wt_pages", _hasSeveralPages);
    // Each element pairs the page's number with its content; the number is what choosePage takes.
    showList("wt_pages", mission.getDay(_day).pages, [this](Cell tab, const auto& numbered) {
        const int number = numbered.first;
        tab.setText("sc_page", lang(numbered.second.name));
        tab.setState("sc_page", number == _page ? CHOSEN : UNCHOSEN);
        // The mark means that at least one task of the page can be claimed.
        Game->UIUtil.setExclamatoryVisible(&tab.root(), countAccept(numbered.second.missionList) > 0);
        tab.bindClick("btn_up", [this, number] { choosePage(number); });
    });
}

void ActivityManyDayMissionView::showTasks(const ActivityMissionVo& mission) {
    showList("pgv1", mission.getMissionPageList(_day, _page), [this](Cell row, const ActivityProgressVo& task) {
        // The task's id is copied, while day and page are read at the click. They fit the rows
        // because every change of either ends in refresh.
        showActivityProgress(row, task, [this, id = task.id] {
            ctrl<ActivityController>().reqKingRoadReward(_activityId, _day, _page, id);
        });
    });
}

// The box

void ActivityManyDayMissionView::showBox() {
    const ActivityMissionVo& mission = *getMission();
    // Gather id 0 means that the event has no box, and both its parts are hidden.
    for (const Name part : {"wt_box", "wt_gathered"}) setVisible(part, mission.getGatherId() != 0);
    if (mission.getGatherId() == 0) return;
    setImage("img_box", "activitybox" + std::to_string(_activityId) + ".png");
    setGray("img_box", mission.isRewarded());
    setText("lab_count", "x" + std::to_string(mission.getCurNum()));
    setText("lab_gathered", lang(TEXT_GATHERED, mission.getCurNum(), mission.getTotalNum()));
    // The bar stops at full: 12 of 10 is drawn as 10, though the text above gives the real count.
    // A total of 0 becomes 1, so the range is not empty.
    setProgress("pb_gathered", std::min(mission.getCurNum(), mission.getTotalNum()),
                std::max(mission.getTotalNum(), 1));
}

// The banner's second line is the box's here.
void ActivityManyDayMissionView::refreshEndTime() { setText("topMaster_rlab_endTime", ""); }

// Once the reward is open, the banner says whether it is claimed. Before that a countdown runs, in
// the banner if there are page tabs and otherwise in the tip's label, where it replaces the tip.
void ActivityManyDayMissionView::showBoxTime() {
    const ActivityMissionVo& mission = *getMission();
    setText("rlab_rewardTip", lang(TEXT_TIP));
    if (mission.isRewardOpen())
        return setText("topMaster_rlab_endTime",
                       lang(Texts::NAME, lang(mission.isRewarded() ? Texts::CLAIMED : TEXT_CLAIMABLE)));
    // The choice of text is stored with the countdown, so it keeps matching the label it was
    // started for.
    const auto text = [inBanner = _hasSeveralPages](std::int64_t left) -> std::string {
        return inBanner ? lang(TEXT_BOX_OPENS_IN, timeText(left)) : lang(Texts::TIME_LEFT) + ":" + timeText(left);
    };
    // Clears the line of an earlier call, which would stay if the countdown goes to the other
    // label.
    setText("topMaster_rlab_endTime", "");
    // At the end this runs again, so the line can turn to claimable without a message from the
    // server.
    countdown(_hasSeveralPages ? "topMaster_rlab_endTime" : "rlab_rewardTip", mission.getGatherTime(),
              {.text = text, .onEnd = [this] { showBoxTime(); }});
}

void ActivityManyDayMissionView::tellAboutBox() {
    ctrl<TipsController>().openItemDesTips(lang(Texts::ABOUT_EVENT), lang(getMission()->getTipsLanguage()),
                                           get("wt_box").getScreenPosition(), {0, get("wt_box").getHeight()});
}

void ActivityManyDayMissionView::openBox() {
    const ActivityMissionVo& mission = *getMission();
    if (!mission.isRewardOpen()) {
        // Measured against the server's time and not the device's: 5000 minus 4400 leaves 600
        // seconds.
        const std::int64_t left = mission.getGatherTime() - gameData().getServerTime();
        return showTips(lang(TEXT_BOX_OPENS_IN, TimeUtil::getRemainTime6(left)));
    }
    // Tested before the count, so a box already taken gets its tip even when nothing was gathered.
    // With a count of 0 and an untaken box, the click does nothing.
    if (mission.isRewarded()) return showTips(lang(TEXT_BOX_TAKEN));
    if (mission.getCurNum() > 0) ctrl<ActivityController>().reqKingRoadBoxAward(_activityId);
}

}  // namespace corvanth
