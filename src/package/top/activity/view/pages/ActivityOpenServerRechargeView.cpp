/*
 * Shows one recharge gift at a time, with the button and the terms that fit its state. active()
 * hides the gift and requests the activity's data, so nothing is seen until
 * UpdateOpenServerRecharge arrives. showGift() then fills the view from that message and passes an
 * unclaimed gift on to showTerms(). Only the activity id is kept between calls.
 */
#include "package/top/activity/view/pages/ActivityOpenServerRechargeView.h"

#include "core/events/ActivityEvents.h"
#include "core/utils/PathUtil.h"
#include "package/common/items/widgets/Rewards.h"
#include "package/common/tips/TipsController.h"
#include "package/goods/shop/ShopController.h"
#include "package/top/activity/ActivityController.h"
#include "package/top/activity/view/ActivityWidgets.h"

namespace corvanth {

using namespace ActivityDefine;

namespace {

constexpr int TEXT_PAY_ANYTHING = 70107, TEXT_FIRST_WORTH = 70108, TEXT_PAY_IN_ALL = 70109, TEXT_SECOND_WORTH = 70110,
              TEXT_THIRD_WORTH = 70111;
// Compared with ui_type from the message, so the numbers must stay 1 to 3.
enum Face { FIRST = 1, SECOND, THIRD };
// Passed to setState() as a number, so the order here must match the states of sc_state.
enum Button { CLAIM, RECHARGE, TAKEN };

std::string sized(int size, const std::string& markup) {
    return "<font valign=center font-size = " + std::to_string(size) + ">" + markup + " </font>";
}

}  // namespace

void ActivityOpenServerRechargeView::bindAllEvents() {
    bindClick("btn_help", [this] { openActivityHelp(_activityId); });
    bindClick("btn_recharge", [] { ctrl<ShopController>().openRechargeView(); });
}

void ActivityOpenServerRechargeView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::UpdateOpenServerRecharge, &ActivityOpenServerRechargeView::showGift);
}

void ActivityOpenServerRechargeView::active(const ActivityPage& page) {
    _activityId = page.id;
    setVisible("wt_gift", false);
    ctrl<ActivityController>().reqActivityInfo(_activityId);
}

void ActivityOpenServerRechargeView::showGift(const SC_OPEN_SERVER_RECHARGE& gift) {
    setVisible("wt_gift", true);
    setImage("img_top", PathUtil::getJpgPath("activity_11_" + std::to_string(gift.ui_type)));
    setText("lab_giftName", lang(gift.gift_name));
    showRewards(*this, "lv_awards", gift.award_list);
    // Any state other than OPEN and CLAIMABLE ends up as TAKEN.
    setState("sc_state", gift.state == OPEN ? RECHARGE : gift.state == CLAIMABLE ? CLAIM : TAKEN);
    bindClick("btn_receive", [id = gift.id] { ctrl<ActivityController>().reqOpenServerChargeAward(id); });
    if (gift.state != CLAIMED && gift.ui_type >= FIRST && gift.ui_type <= THIRD) showTerms(gift);
}

void ActivityOpenServerRechargeView::showTerms(const SC_OPEN_SERVER_RECHARGE& gift) {
    const bool isOpen = gift.state == OPEN;
    std::string first, second, third;
    // While the gift is open, the first line says what to pay and the second what it is worth.
    // Once it can be claimed, the worth moves up to the first line and the second stays empty.
    if (gift.ui_type == FIRST) {
        (isOpen ? second : first) = lang(TEXT_FIRST_WORTH, gift.cost);
        if (isOpen) first = lang(TEXT_PAY_ANYTHING);
    } else {
        const Markup worth(priceText(MoneyType::Gold, gift.cost));
        // The amount paid is shown only while the gift is open. Otherwise third is still empty
        // here and the worth stands alone.
        if (isOpen) third = sized(24, lang(TEXT_PAY_IN_ALL, gift.amount)) + "<br/>";
        third += sized(30, lang(gift.ui_type == SECOND ? TEXT_SECOND_WORTH : TEXT_THIRD_WORTH, worth));
    }
    setTextOrHide("rlab_decs1", first);
    setTextOrHide("rlab_decs2", second);
    setTextOrHide("rlab_decs3", third);
}

}  // namespace corvanth
