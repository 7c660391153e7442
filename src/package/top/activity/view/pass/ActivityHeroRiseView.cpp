/*
 * Draws the pass page from the model's current record of one activity, with a tab each for awards,
 * tasks and the lottery. Clicks send requests through ActivityController or open further windows,
 * and the page changes when pass, task or bag events arrive. Pass events and tab changes go
 * through refresh(), while bag updates redraw only the lottery. The record may be missing, so the
 * drawing methods take a null pass and fall back to empty or zero values. The flag _isDrawing
 * keeps the draw button off for a while after a click, whatever redraws come in between.
 */
#include "package/top/activity/view/pass/ActivityHeroRiseView.h"

#include "config/Effects.h"
#include "core/GameMode.h"
#include "core/events/ActivityEvents.h"
#include "core/events/BagEvents.h"
#include "core/events/SessionEvents.h"
#include "core/managers/UIEffect.h"
#include "core/managers/UIManager.h"
#include "core/utils/ColorUtil.h"
#include "package/common/items/widgets/PropItem.h"
#include "package/common/items/widgets/Rewards.h"
#include "package/common/tips/TipsController.h"
#include "package/goods/hero/widgets/HeroWidgets.h"
#include "package/top/activity/ActivityController.h"
#include "package/top/activity/view/ActivityWidgets.h"
#include "package/top/activity/view/pass/ActivityHeroRisePointView.h"
#include "package/top/activity/view/pass/ActivityHeroRisePreView.h"
#include "package/top/activity/view/pass/ActivityHeroRiseUnlockView.h"
#include "platform/widget/ListView.h"

namespace corvanth {
namespace {

constexpr int TEXT_UNLOCK = 60217, TEXT_REFRESHES = 60231, TEXT_POINTS = 60247, TEXT_EXTRA_AWARD = 60263,
              TEXT_LEVELS_TO_GO = 60264;
constexpr float DRAW_DELAY = 0.4f, DRAW_LOCK = 0.7f;

void showSlot(Cell slot, const pt_item& award, bool isObtained) {
    // An award with tid 0 or less counts as no award. The list also decides between icon and empty
    // picture, so an award that toItemGains() turns into nothing leaves the slot empty, without
    // the obtained mark.
    const std::vector<ItemGain> known = award.tid > 0 ? toItemGains(std::vector{award}) : std::vector<ItemGain>{};
    slot.setVisible("img_empty", known.empty());
    slot.setVisible("img_icon", !known.empty());
    slot.setVisible("img_obtained", !known.empty() && isObtained);
    if (!known.empty()) showReward(slot, known.front());
}

// The row after the top level stands for all that lie beyond it.
void showLevel(Cell row, const ActivityHeroRiseVo& pass, int level) {
    // With a top level of 30, level 31 is the final row: it reads "30+", shows the last award and
    // is never marked as reached. Level 12 counts as reached once the total level is 12 or more.
    const bool isFinal = level > pass.getTopLv(), isReached = !isFinal && level <= pass.getTotalLv();
    const bool isLocked = !isFinal && !pass.getHasBuyed();
    row.setText("lab_level", isFinal ? std::to_string(pass.getTopLv()) + "+" : std::to_string(level));
    row.setState("img_reached", isReached);
    showSlot(row.cell("wt_free"), isFinal ? pass.getLastAwardData() : pass.getAward(level), isReached);
    // Reaching the level is not enough here: the premium award is marked as obtained only if the
    // pass was bought too. The final row has no premium side, so the next line hides this slot
    // there.
    showSlot(row.cell("wt_premium"), pass.getHightAward(level), isReached && pass.getHasBuyed());
    row.setVisible("wt_premium", !isFinal);
    row.setVisible("img_premiumReached", isReached);
    row.setVisible("img_lock", isLocked);
    row.setVisible("lab_unlockHint", isLocked && isReached);
    row.setTextOrHide("lab_note", isFinal ? extraAwardNote(pass) : "");
}

}  // namespace

std::string extraAwardNote(const ActivityHeroRiseVo& pass) {
    std::string note = lang(TEXT_EXTRA_AWARD, pass.getTopLv(), ActivityDefine::LEVELS_AN_EXTRA_AWARD);
    // The bracket with the levels still to go is added only when the pass gives such a count.
    if (const auto levels = pass.getLevelsToExtraAward()) note += "(" + lang(TEXT_LEVELS_TO_GO, *levels) + ")";
    return note;
}

void ActivityHeroRiseView::bindAllEvents() {
    ActivityTopMasterView::bindAllEvents();
    bindClick("btn_unlock", &ActivityHeroRiseView::unlock);
    bindClick("btn_draw", &ActivityHeroRiseView::draw);
    bindClick("btn_refresh", [this] { ctrl<ActivityController>().reqRefreshTask(_activityId); });
    bindClick("btn_preview", [this] { Game->UI.openUI<ActivityHeroRisePreView>(nullptr, _activityId); });
}

void ActivityHeroRiseView::addAllGlobalEventHandler() {
    ActivityTopMasterView::addAllGlobalEventHandler();
    addGlobalEventHandler(Event::HeroRiseAwardChange, &ActivityHeroRiseView::onPassChange);
    addGlobalEventHandler(Event::HeroRiseTaskChange, &ActivityHeroRiseView::onPassChange);
    addGlobalEventHandler(Event::bagUpdate, &ActivityHeroRiseView::showLottery);
}

void ActivityHeroRiseView::active(const ActivityPage& page) {
    ActivityTopMasterView::active(page);
    // Opening asks the server only if the model says it needs the award data, whereas catchUp()
    // asks without that check.
    if (model<ActivityModel>().getHeroRiseNeedReqAwardInfo(_activityId))
        ctrl<ActivityController>().reqHeroRiseAwardInfo(_activityId);
    _isDrawing = false;
    // Tab numbers start at 1 but showTabs() counts from 0, hence the shift both ways. A tabIndex
    // of 0 is clamped to 1 and becomes index 0; a 7 is clamped to 3 and becomes index 2.
    showTabs({"sc_tab1", "sc_tab2", "sc_tab3"}, std::clamp<int>(page.tabIndex, AWARDS, LOTTERY) - 1,
             [this](int index) { chooseTab(index + 1); });
}

const ActivityHeroRiseVo* ActivityHeroRiseView::getPass() const {
    return model<ActivityModel>().getHeroRiseVo(_activityId);
}

void ActivityHeroRiseView::onPassChange(const ActivityHeroRiseVo& pass) {
    // The events also reach this page for other activities' passes, which must not trigger a
    // redraw.
    if (pass.getId() == _activityId) refresh();
}

void ActivityHeroRiseView::catchUp() { ctrl<ActivityController>().reqHeroRiseAwardInfo(_activityId); }

void ActivityHeroRiseView::chooseTab(int tab) {
    _tab = tab;
    // This has to come before refresh(), which sets the draw button by the flag.
    if (tab == LOTTERY) _isDrawing = false;
    setState("sc_content", tab - 1);
    refresh();
}

void ActivityHeroRiseView::refresh() {
    const ActivityHeroRiseVo* pass = getPass();
    showInfo(pass);
    if (_tab == AWARDS) showAwards(pass);
    if (_tab == TASKS) showTasks(pass);
    // Runs on every tab, not just the lottery's, because it also sets the ticket badge on the
    // third tab.
    showLottery();
    setBadge("wt_badge2", pass ? pass->getTaskCanGetNum() : 0);
}

void ActivityHeroRiseView::showInfo(const ActivityHeroRiseVo* pass) {
    const bool isPremium = pass && pass->getHasBuyed();
    const int points = pass ? pass->getCurPoint() : 0, most = pass ? pass->getMaxPoint() : 1;
    setText("lab_totalLv", pass ? pass->getTotalLv() : 0);
    setImage("img_track", isPremium ? "heroRise_zhizun_pictxt.png" : "heroRise_wangze_pictxt.png");
    setImage("img_levelBg", isPremium ? "heroRise_totalLevBg2.png" : "herorise_totallevbg.png");
    // The bar's maximum is kept at 1 or more, so a pass with a maximum of 0 does not give it an
    // empty range. The label below still gets the unchanged number.
    setProgress("pb_points", points, std::max(most, 1));
    setText("lab_points", outOf(points, most));
    setTextOrHide("btn_unlock/lab_caption", isPremium ? Markup() : lang(TEXT_UNLOCK));
    setVisible("img_plus", isPremium);
    setWidgetEnabled("btn_unlock", pass && pass->isTold());
}

void ActivityHeroRiseView::showAwards(const ActivityHeroRiseVo* pass) {
    // One row more than there are levels: a top level of 30 gives 31 rows, the last being the
    // final row of showLevel(). Each row fetches the pass anew and does not hold on to this
    // pointer.
    showCells("lv_levels", pass ? pass->getTopLv() + 1 : 0, [this](Cell row, int index) {
        if (const ActivityHeroRiseVo* now = getPass()) showLevel(row, *now, index + 1);
    });
}

void ActivityHeroRiseView::showTasks(const ActivityHeroRiseVo* pass) {
    // A default record stands in for a missing pass, so the price, limit and task list below need
    // no null checks of their own.
    const ActivityHeroRiseVo shown = pass ? *pass : ActivityHeroRiseVo();
    const int used = pass ? pass->getRefreshTaskNum() : 0;
    setText("btn_refresh/rlab_price", priceText(MoneyType::Coin, shown.getRefreshTaskCost()));
    setWidgetEnabled("btn_refresh", pass && used < shown.getRefreshTaskMaxNum());  // once its price is known
    setText("lab_refreshes", lang(TEXT_REFRESHES, used, shown.getRefreshTaskMaxNum()));
    // The callbacks keep only the ids, by value. The copied record is gone when this method
    // returns, so a claim button must not refer to it or to its tasks.
    showList("lv_tasks", shown.getTaskList(), [id = _activityId](Cell row, const ActivityProgressVo& task) {
        showActivityProgress(
            row, task, [id, task = task.id] { ctrl<ActivityController>().reqActivityAward(id, task); },
            lang(TEXT_POINTS) + " " + ColorUtil::getYellowTxt("+" + std::to_string(task.point)));
    });
}

void ActivityHeroRiseView::showLottery() {
    const ActivityHeroRiseVo* pass = getPass();
    const int ticket = pass ? pass->getLuckAwardMaterialTid() : 0;
    // A ticket other than 0 implies a pass, which is why the pointer is used here without a check.
    const int held = ticket ? pass->getLuckAwardMaterialBagNum() : 0;
    setBadge("wt_badge3", held);
    setVisible("wt_material", ticket != 0);
    setWidgetEnabled("btn_draw", held > 0 && !_isDrawing);
    // Badge, visibility and button are set before this return, so that they are also reset when
    // there is no pass or no ticket.
    if (ticket == 0) return;
    PropItem::create(get("img_material"), createBaseItemVo(ticket));
    setText("lab_material", held);
}

void ActivityHeroRiseView::unlock() {
    // Once the pass is bought the same button leads to the points window. Without a pass record it
    // would open the unlock window, but showInfo() disables the button in that case.
    if (getPass() && getPass()->getHasBuyed())
        Game->UI.openUI<ActivityHeroRisePointView>(nullptr, _activityId);
    else
        Game->UI.openUI<ActivityHeroRiseUnlockView>(nullptr, _activityId);
}

void ActivityHeroRiseView::draw() {
    gameNetwork().checkPayment();
    // The flag must be set before showLottery(), which then disables the button; a bag update
    // during the draw cannot enable it again.
    _isDrawing = true;
    showLottery();
    Game->UIEffect.addEffectRo(&get("wt_effect"), Effects::PASS_DRAW,
                               {.playOnce = true, .removeAtEnd = true, .scale = 2});
    ctrl<ActivityController>().reqLuckAwardAfter(DRAW_DELAY, _activityId);
    // The lock of 0.7 outlasts the request's delay of 0.4 and ends by time, not by the server's
    // answer. The button then comes back only if a ticket is still held.
    after(DRAW_LOCK, [this] {
        _isDrawing = false;
        showLottery();
    });
}

}  // namespace corvanth
