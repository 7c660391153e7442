/*
 * Runs a window with a strip of event tabs and the page of the chosen event. The model's list
 * becomes the ids in _tabData, chooseIfListed picks one of them as _selectPageIndex, and
 * openPageAfter closes the old page and opens the screen that belongs to the event's panel id, at
 * once or after a delay. _page and _pageTimer say what is open or about to open, and closePage
 * clears both. When the server changes the list, the tabs are built again, and a new choice is
 * made only if the chosen event is gone.
 */
#include "package/top/activity/view/ActivityViewMaster.h"

#include "config/Sounds.h"
#include "config/defines/GameDefine.h"
#include "core/GameMode.h"
#include "core/managers/Audio.h"
#include "core/managers/UIManager.h"
#include "core/utils/ScreenAdapter.h"
#include "package/top/activity/ActivityController.h"
#include "package/top/activity/view/contest/StrongestKingView.h"
#include "package/top/activity/view/pages/ActivityArmyRebellionView.h"
#include "package/top/activity/view/pages/ActivityGrowthFundView.h"
#include "package/top/activity/view/pages/ActivityManyDayMissionView.h"
#include "package/top/activity/view/pages/ActivityOpenServerRechargeView.h"
#include "package/top/activity/view/pages/ActivityWeekView.h"
#include "package/top/activity/view/pages/ActivitylimitGiftView.h"
#include "package/top/activity/view/pages/GiftCodeView.h"
#include "package/top/activity/view/pages/KingPresentView.h"
#include "package/top/activity/view/pass/ActivityHeroRiseView.h"
#include "package/top/activity/view/rescue/ActivityJoeView.h"
#include "package/top/activity/view/rescue/ActivityLittleJoeView.h"
#include "platform/widget/ListView.h"

namespace corvanth {

using namespace ActivityDefine;

namespace {

constexpr float TAB_WIDTH = 155, ACTIVITY_TAB_HEIGHT = 155;
constexpr float PAGE_DELAY = 0.1f;  // a quick finger asks the server only for the page that it ends on

// An empty name means that the event is gone or its panel has no screen here. openPage then opens
// nothing, and closePage has nothing to close.
std::string_view getPanelName(int id) {
    const ActivityVo* activity = model<ActivityModel>().getActivityVoByID(id);
    if (!activity) return {};
    switch (activity->getPanelID()) {
        case Page_Template1:
            return screenName<ActivityArmyRebellionView>();
        case Page_Template3:
            return screenName<ActivitylimitGiftView>();
        case Page_Template4:
            return screenName<ActivityWeekView>();
        case Page_Template5:
            return screenName<ActivityGrowthFundView>();
        case Page_Template6:
            return screenName<StrongestKingView>();
        case Page_Template7:
            return screenName<ActivityOpenServerRechargeView>();
        case Page_ManyDayMission:
            return screenName<ActivityManyDayMissionView>();
        case ActivityHeroRiseTemp:
            return screenName<ActivityHeroRiseView>();
        case ActivityExchangePresent:
            return screenName<KingPresentView>();
        case Page_Template11:
            return screenName<GiftCodeView>();
        case Page_Joe:
            return screenName<ActivityJoeView>();
        case Page_LittleJoe:
            return screenName<ActivityLittleJoeView>();
        default:
            return {};
    }
}

}  // namespace

void ActivityViewMaster::addAllGlobalEventHandler() {
    // The base class registers handlers of its own, which would be lost without this call.
    FullScreenViewMaster::addAllGlobalEventHandler();
    addGlobalEventHandler(Event::InitActivity, &ActivityViewMaster::onInitActivity);
    // Redraws the tabs in the order they have. listTabs would sort them by red count again, and
    // they would move whenever a count changes.
    addGlobalEventHandler(Event::ActivityUpdate, &ActivityViewMaster::showTabCells);
    addGlobalEventHandler(Event::Activity_New_Open, &ActivityViewMaster::onNewOpen);
    addGlobalEventHandler(Event::DeleteActivity, &ActivityViewMaster::onDelete);
    addGlobalEventHandler(Event::Activity_PanelID_Change, &ActivityViewMaster::onPanelChange);
}

void ActivityViewMaster::setFramSize() {
    // With a root height of 1600 and bars of 60 and 90, the strip starts at -150 and the page gets
    // 1600 - 150 - 155 = 1295.
    const float top = Game->ScreenAdapter.moneyBarHeight + Game->ScreenAdapter.fullScreenTopHeight;
    get("pgv_tab").setY(-top);
    get("wt_page").setHeight(root().getHeight() - top - ACTIVITY_TAB_HEIGHT);
}

void ActivityViewMaster::active(const ActivityOpening& opening) {
    setTitle(getTitle());
    _tabIndex = opening.tabIndex;
    // Forgets the last choice, or chooseIfListed would take the same event for already open and
    // not open its page.
    _selectPageIndex.reset();
    // Has to run before chooseIfListed, which accepts only ids in _tabData.
    listTabs();
    get<nx::ListView>("pgv_tab").jumpToTop();
    chooseIfListed(opening.activityID ? opening.activityID : model<ActivityModel>().getFirstIDByType(getType()), 0);
}

// Tabs

void ActivityViewMaster::listTabs() {
    _tabData.clear();
    for (const ActivityVo& activity : model<ActivityModel>().getDataListByType(getType()))
        _tabData.push_back(activity.getID());
    showTabCells();
}

void ActivityViewMaster::showTabCells() {
    showList("pgv_tab", _tabData, [this](Cell tab, int id) { showTab(tab, id); });
}

void ActivityViewMaster::showTab(Cell tab, int id) {
    const ActivityVo* activity = model<ActivityModel>().getActivityVoByID(id);
    if (!activity) return;
    const std::string icon = "activity" + std::to_string(id);
    tab.setImage("btn_on/img_icon", icon + "_on.png");
    tab.setImage("btn_off/img_icon", icon + "_off.png");
    tab.setText("btn_on/lab_name", activity->getName());
    tab.setText("btn_off/lab_name", activity->getName());
    // While nothing is chosen, the empty optional equals no id, and no tab is shown as chosen.
    tab.setState("sc_tab", id == _selectPageIndex ? 0 : 1);
    tab.setBadge("wt_badge", activity->getRedNum());
    Audio::setBtnAudioId(&tab.get("btn_off"), Sounds::TAB);
    tab.bindClick("btn_off", [this, id] { chooseIfListed(id, PAGE_DELAY); });
}

void ActivityViewMaster::scrollToChosen() {
    const auto chosen = std::ranges::find(_tabData, _selectPageIndex);
    if (chosen == _tabData.end()) return;
    auto& strip = get<nx::ListView>("pgv_tab");
    const int index = static_cast<int>(chosen - _tabData.begin());
    // The tab's left edge as seen in the strip. In a strip 700 wide at offset 0, tab 6 starts at
    // 930 and is jumped to; at offset 500, tab 4 starts at 120, ends at 275 and stays where it is.
    const float left = TAB_WIDTH * static_cast<float>(index) - strip.getOffset();
    if (left < 0 || left + TAB_WIDTH > strip.getWidth()) strip.jumpToItem(index);
}

void ActivityViewMaster::chooseIfListed(std::optional<int> id, float pageDelay) {
    // This also turns away an empty id, which equals no entry of the list.
    if (std::ranges::count(_tabData, id) == 0) return;
    // Choosing the open event again only scrolls to its tab, so its page is not closed and
    // requested anew.
    if (id != _selectPageIndex) {
        _selectPageIndex = id;
        // The tabs are redrawn before the delay, so a tap shows at once even though the page comes
        // later.
        showTabCells();
        openPageAfter(pageDelay);
    }
    scrollToChosen();
}

// The page

void ActivityViewMaster::openPageAfter(float seconds) {
    // Also stops a timer that is still waiting, so of several quick choices only the last one
    // opens a page.
    closePage();
    if (seconds <= 0) return openPage();
    _pageTimer = after(seconds, [this] { openPage(); });
}

void ActivityViewMaster::openPage() {
    // Needs a choice, as the optional is read without a check. The name is kept so that closePage
    // closes this same screen even if the event's panel has changed since.
    _page = getPanelName(*_selectPageIndex);
    if (!_page.empty()) Game->UI.openUI(_page, this, ScreenArgs(ActivityPage{*_selectPageIndex, _tabIndex}));
}

void ActivityViewMaster::closePage() {
    killTimer(std::exchange(_pageTimer, 0));
    // The name is emptied as it is handed over, so a second call does not close the page again.
    if (!_page.empty()) Game->UI.closeUI(std::exchange(_page, {}));
}

// The list changes

void ActivityViewMaster::catchUp() {
    if (_selectPageIndex) ctrl<ActivityController>().reqActivityInfo(*_selectPageIndex);
}

void ActivityViewMaster::onInitActivity() {
    // A new list may lack the chosen event without a delete message for it, so this case takes the
    // same path as a deletion. Otherwise the choice and the open page stay.
    if (_selectPageIndex && !model<ActivityModel>().getActivityVoByID(*_selectPageIndex))
        return onDelete({*_selectPageIndex});
    listTabs();
}

void ActivityViewMaster::onNewOpen() {
    listTabs();
    // New tabs can push the chosen one out of sight, as the list is sorted again.
    scrollToChosen();
}

void ActivityViewMaster::onDelete(const std::vector<int>& ids) {
    // If only other events are deleted, the open page stays and just the tabs are built again.
    if (std::ranges::count(ids, _selectPageIndex) == 0) return listTabs();
    // The choice is read and cleared in one step: the old id decides below which event follows,
    // and the cleared one lets chooseIfListed see a change.
    const bool wasFirstPay = std::exchange(_selectPageIndex, {}) == ACTIVITY_OPEN_SERVER_PAY;
    // Comes right after the choice is cleared, because a timer left running would call openPage
    // with nothing chosen.
    closePage();
    listTabs();
    chooseIfListed(wasFirstPay ? ACTIVITY_AFTER_FIRST_PAY : model<ActivityModel>().getFirstIDByType(getType()), 0);
}

void ActivityViewMaster::onPanelChange(const std::vector<ActivityPanelChange>& changes) {
    // The id is still the same, so chooseIfListed would do nothing. The page is opened again
    // directly, and getPanelName then finds the screen of the new panel.
    if (std::ranges::count(changes, _selectPageIndex, &ActivityPanelChange::id) > 0) openPageAfter(PAGE_DELAY);
}

}  // namespace corvanth
