/*
 * Adds the purchase of the fund to the gift page it derives from. The server's message fills
 * _fund, and showFund draws from it; a change of the VIP level draws again, since it decides
 * whether the button is gray. Buying passes through the VIP check, a confirmation and the gold
 * check before the request is sent. The bought state then comes back by the same event as at the
 * start.
 */
#include "package/top/activity/view/pages/ActivityGrowthFundView.h"

#include "config/Texts.h"
#include "core/events/ActivityEvents.h"
#include "core/events/ShopEvents.h"
#include "package/common/tips/TipsController.h"
#include "package/goods/shop/ShopController.h"
#include "package/goods/vip/VipController.h"
#include "package/top/activity/ActivityController.h"

namespace corvanth {
namespace {

constexpr int TEXT_NEEDS_VIP = 71203, TEXT_SURE = 71206;

bool hasRankFor(const SC_GROWTH_FUND_BUY_STATE& fund) { return model<VipModel>().getVipLv() >= fund.need_vip; }

}  // namespace

void ActivityGrowthFundView::bindAllEvents() {
    ActivitylimitGiftView::bindAllEvents();
    bindClick("g_btn_buy", &ActivityGrowthFundView::buy);
    bindClick("g_img_icon", [] { ctrl<VipController>().openVipView(); });
}

void ActivityGrowthFundView::addAllGlobalEventHandler() {
    ActivitylimitGiftView::addAllGlobalEventHandler();
    addGlobalEventHandler(Event::UpdateGrowthFundBuyState, &ActivityGrowthFundView::onFund);
    addGlobalEventHandler(Event::VIP_DATA_UPDATE, &ActivityGrowthFundView::showFund);
}

void ActivityGrowthFundView::active(const ActivityPage& page) {
    ActivitylimitGiftView::active(page);
    // Forgets the state of an earlier opening, so neither the button nor the bought mark shows
    // until the message comes.
    _fund.reset();
    showFund();
}

void ActivityGrowthFundView::onFund(const SC_GROWTH_FUND_BUY_STATE& fund) {
    _fund = fund;
    showFund();
}

void ActivityGrowthFundView::showFund() {
    // State 0 means not bought yet, any other that it is. With no message both parts are hidden.
    setVisible("g_btn_buy", _fund && _fund->state == 0);
    setVisible("img_haveBuyIcon", _fund && _fund->state != 0);
    if (!_fund) return;
    setText("g_rlab_name", lang(TEXT_NEEDS_VIP, _fund->need_vip));
    setText("g_btn_buy/rlab_price", priceText(MoneyType::Gold, _fund->price) + " " + lang(Texts::BUY_GOODS));
    // Gray is just the look; a click is answered by the tip in buy.
    setGray("g_btn_buy", !hasRankFor(*_fund));
}

void ActivityGrowthFundView::buy() {
    // Reads _fund without a test, relying on showFund to show the button only when there is one.
    if (!hasRankFor(*_fund)) return showTips(lang(Texts::VIP_TOO_LOW));
    confirm(lang(TEXT_SURE, _fund->price), [this] {
        // The request is handed over as a callback, so it waits for the gold check.
        ctrl<ShopController>().checkGold(
            _fund->price, [] { ctrl<ActivityController>().reqGrowthFundBuy(); }, opening());
    });
}

}  // namespace corvanth
