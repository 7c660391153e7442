/*
 * Shows the super gifts as tabs, with the chosen one in full, and sends purchases. Each change
 * ends in refresh, which redraws the tabs and the offer from the model, guided by _selectPageIndex
 * and _pauseTimer. The choice is a slot, not a gift, so after new gifts arrive the same tab shows
 * whatever now lies there.
 */
#include "package/goods/shop/view/ShopSuperGiftView.h"

#include "config/Effects.h"
#include "config/Sounds.h"
#include "config/Texts.h"
#include "config/defines/GameDefine.h"
#include "core/GameMode.h"
#include "core/events/ShopEvents.h"
#include "core/managers/Audio.h"
#include "core/utils/UIUtil.h"
#include "package/goods/shop/ShopController.h"
#include "package/goods/shop/view/GiftWidgets.h"
#include "platform/scene/Actions.h"
#include "platform/widget/Widgets.h"

namespace corvanth {
namespace {

constexpr float BUY_PAUSE = 2;

}  // namespace

void ShopSuperGiftView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::UpdateSuperGiftInfo, &ShopSuperGiftView::onGiftsChange);
}

void ShopSuperGiftView::active() {
    _selectPageIndex = 0;
    _pauseTimer = 0;
    refresh();
    setTimer(SHINE_PAUSE, [this] {
        // No shine on a button that is off, be it sold out or in the pause after a purchase.
        if (get("btn_buy").getEnabled()) shineBuyButton(*this);
    });
}

void ShopSuperGiftView::refresh() {
    const std::vector<SuperGiftVo>& gifts = model<ShopModel>().getSuperGiftList();
    showList("pgv_tab", gifts, &ShopSuperGiftView::showTab);
    // The list may have become shorter than the chosen index, or be empty. The offer is then
    // hidden and no element is read.
    setVisible("wt_offer", _selectPageIndex < std::ssize(gifts));
    if (_selectPageIndex < std::ssize(gifts)) showGift(gifts[_selectPageIndex]);
}

void ShopSuperGiftView::showTab(Cell c, const SuperGiftVo& gift, int index) {
    static_cast<nx::Picturebox&>(c.root()).setImage(index == _selectPageIndex ? "kit/row-on" : "kit/row");
    c.setImage("img_icon", gift.getIconPath());
    c.setText("lab_name", gift.getGiftName());
    Game->UIUtil.setExclamatoryVisible(&c.get("img_icon"), gift.canTakeFree());
    // The tab sound comes from choose, which plays it just when the choice really changes.
    Audio::setBtnAudioId(&c.root(), 0);
    // The effect is also taken off the other tabs, since one of them may have been the chosen one
    // at the last draw.
    if (index == _selectPageIndex)
        Game->UIUtil.addEffectRo(&c.get("img_icon"), Effects::CHOSEN);
    else
        Game->UIUtil.removeEffect(&c.get("img_icon"), Effects::CHOSEN);
    c.bindClick([this, index] { choose(index); });
}

void ShopSuperGiftView::showGift(const SuperGiftVo& gift) {
    showGiftOffer(*this, gift, gift.getLocalCountDiscount(), model<ShopModel>().getSuperGiftEndTime());
    // Has to follow showGiftOffer, which writes the button text and the price anew and would undo
    // this.
    if (gift.isSellEnd) {
        setText("btn_buy", lang(Texts::SOLD_OUT));
        setVisible("rlab_price", false);
    }
    // The pause counts here too, so an event that redraws the gift cannot turn the button on
    // early.
    setWidgetEnabled("btn_buy", !gift.isSellEnd && !_pauseTimer);
    bindClick("btn_buy", [this, gift] { buy(gift); });
}

void ShopSuperGiftView::choose(int index) {
    if (index == _selectPageIndex) return;
    Game->Audio.play(Sounds::TAB);
    _selectPageIndex = index;
    refresh();
}

void ShopSuperGiftView::buy(const SuperGiftVo& gift) {
    // Slot and gift id are both copied and sent, so the request names the gift the player saw.
    const auto request = [this, slot = gift.id, award = gift.giftId](int) {
        ctrl<ShopController>().reqSuperGiftBuy(slot, award);
        setWidgetEnabled("btn_buy", false);
        killTimer(_pauseTimer);
        // After 2 seconds the timer is cleared first, then refresh turns the button on again
        // unless the gift is sold out.
        _pauseTimer = after(BUY_PAUSE, [this] {
            _pauseTimer = 0;
            refresh();
        });
    };
    ctrl<ShopController>().buyGoods("ShopSuperGiftView", gift, request, opening(), BuyButton::Pay);
}

void ShopSuperGiftView::onGiftsChange() {
    refresh();
    nx::Widget& badge = get("img_discount");
    // A turn cut short could leave the badge narrow; the new one brings it back to full width.
    badge.stopAllActions();
    badge.runAction(nx::Sequence(nx::ScaleTo(0.5f, 0, 1), nx::DelayTime(0.1f), nx::ScaleTo(0.5f, 1, 1)));
}

}  // namespace corvanth
