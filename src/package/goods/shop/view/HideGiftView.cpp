/*
 * Shows one hidden gift in full above the tabs of all on offer, and sells it. Both opening the
 * view and a change of the list go through start, which lets choose settle on a gift and draw it,
 * then scrolls to its tab. _chosenId ties the two together, and an empty list closes the view.
 */
#include "package/goods/shop/view/HideGiftView.h"

#include <algorithm>

#include "core/events/ShopEvents.h"
#include "package/common/tips/TipsController.h"
#include "package/goods/shop/ShopController.h"
#include "package/goods/shop/view/GiftWidgets.h"
#include "platform/widget/ListView.h"
#include "platform/widget/Widgets.h"

namespace corvanth {
namespace {

constexpr int TEXT_SURE = 71012;

}  // namespace

void HideGiftView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::UpdateHideGiftList, &HideGiftView::onGiftsChange);
}

void HideGiftView::active(int gift) {
    bindClick("btn_close", &HideGiftView::closeUI);
    setTimer(SHINE_PAUSE, [this] { shineBuyButton(*this); });
    start(gift);
}

void HideGiftView::start(int gift) {
    choose(gift);
    const std::vector<HideGiftVo>& gifts = model<ShopModel>().getHideGiftList();
    // Searches for _chosenId and not for the gift asked for, as choose may have fallen back to the
    // first. With an empty list nothing is found and no jump is made.
    const auto chosen = std::ranges::find(gifts, _chosenId, &HideGiftVo::id);
    if (chosen != gifts.end()) get<nx::ListView>("pgv_tab").jumpToItem(static_cast<int>(chosen - gifts.begin()));
}

void HideGiftView::choose(int id) {
    const std::vector<HideGiftVo>& gifts = model<ShopModel>().getHideGiftList();
    if (gifts.empty()) return closeUI();
    const HideGiftVo* asked = model<ShopModel>().getHideGiftVoByID(id);
    const HideGiftVo& gift = asked ? *asked : gifts.front();
    // Must be set before the tabs are drawn, because showTab compares each gift with it.
    _chosenId = gift.id;
    setVisible("img_single", gifts.size() == 1);
    showList("pgv_tab", gifts, &HideGiftView::showTab);
    showGiftOffer(*this, gift, gift.getServerDisCount(), gift.endTime);
    // The click keeps its own copy of the gift, so it does not depend on the list staying as it
    // is.
    bindClick("btn_buy", [this, gift] { buy(gift); });
}

void HideGiftView::showTab(Cell c, const HideGiftVo& gift) {
    const bool isChosen = gift.id == _chosenId;
    static_cast<nx::Picturebox&>(c.root()).setImage(isChosen ? "kit/row-on" : "kit/row");
    c.setImage("img_icon", (isChosen ? "hideGift_tab_down_" : "hideGift_tab_up_") + std::to_string(gift.icon) + ".png");
    c.setText("lab_name", gift.getGiftName());
    c.bindClick([this, id = gift.id] { choose(id); });
}

void HideGiftView::buy(const HideGiftVo& gift) {
    // The gold check comes first and the question second; the request goes out after both. Id and
    // name are copied, since the answer may come when this gift is no longer there.
    const auto ask = [this, id = gift.id, name = gift.getGiftName()] {
        confirm(lang(TEXT_SURE, name), [id] { ctrl<ShopController>().reqHideGiftBuy(id); });
    };
    ctrl<ShopController>().checkGold(gift.price, ask, opening());
}

void HideGiftView::onGiftsChange() {
    // An open question may concern a gift that has just gone. The view then starts again from the
    // first gift, whichever was chosen before.
    ctrl<TipsController>().closeTipsMessageView();
    start(0);
}

}  // namespace corvanth
