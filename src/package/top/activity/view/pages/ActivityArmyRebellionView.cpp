/*
 * Offers two ways to fight, on two tabs: going out to battle, or using an item that calls a boss.
 * The number of such items is counted afresh from the bag for the cost label and again at the
 * click, so no count is kept. The bagUpdate event redraws the label while the page is open.
 */
#include "package/top/activity/view/pages/ActivityArmyRebellionView.h"

#include "config/defines/ItemDefine.h"
#include "core/events/BagEvents.h"
#include "core/utils/ColorUtil.h"
#include "package/goods/bag/BagController.h"
#include "package/goods/hero/widgets/HeroWidgets.h"
#include "package/top/activity/ActivityController.h"

namespace corvanth {
namespace {

constexpr int TEXT_NO_CALL_ITEM = 60117;

std::int64_t countCallItems() {
    std::int64_t count = 0;
    // Adds up the stacks, not the entries: stacks of 3 and 2 give 5.
    for (const ItemRef& item : model<BagModel>().getAllBagItemBySubType(ITEM_TYPE::OTHN, ITEM_SUB_TYPE::CALL_BOSS))
        count += item->num;
    return count;
}

void callBoss() {
    // Without an item the bag would have nothing to use, so a message with no cancel button is
    // shown instead.
    if (countCallItems() == 0) return openTipsMessage({.msg = lang(TEXT_NO_CALL_ITEM), .isShowCancel = false});
    ctrl<BagController>().openBagView();
}

}  // namespace

void ActivityArmyRebellionView::bindAllEvents() {
    ActivityTopMasterView::bindAllEvents();
    bindClick("btn_battle1", [] { ctrl<ActivityController>().goToBattle(); });
    bindClick("btn_battle2", callBoss);
}

void ActivityArmyRebellionView::addAllGlobalEventHandler() {
    ActivityTopMasterView::addAllGlobalEventHandler();
    // Items can be used or gained while the page is open, and the label would then be out of date.
    addGlobalEventHandler(Event::bagUpdate, &ActivityArmyRebellionView::showCost);
}

void ActivityArmyRebellionView::active(const ActivityPage& page) {
    ActivityTopMasterView::active(page);
    showCost();
    showTabs({"sc_tab1", "sc_tab2"}, 0, [this](int tab) { setState("sc_content", tab); });
}

// Owned against needed: five items read 5/1.
void ActivityArmyRebellionView::showCost() { setText("rlab_cost", ColorUtil::getYellowTxt(countCallItems()) + "/1"); }

}  // namespace corvanth
