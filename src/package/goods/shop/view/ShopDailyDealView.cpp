/*
 * Draws the day's deals for real money and the free box above them, from what the model holds.
 * Opening and each data event both run refresh, so every step must bear being repeated. A tap on a
 * deal's picture opens its contents, one on its button starts the payment, and the free box is
 * claimed by its own request.
 */
#include "package/goods/shop/view/ShopDailyDealView.h"

#include "config/Sounds.h"
#include "config/Texts.h"
#include "core/GameMode.h"
#include "core/events/ShopEvents.h"
#include "core/managers/Audio.h"
#include "core/utils/UIUtil.h"
#include "package/goods/shop/ShopController.h"
#include "package/goods/shop/view/ShopDailyDealDetailView.h"
#include "platform/scene/Actions.h"

namespace corvanth {
namespace {

constexpr int TEXT_CLAIM = 75110, TEXT_LIMIT = 75111, TEXT_CLAIMED = 75113;

nx::ActionRef swing() {
    using nx::RotateTo;
    // Ends upright before the pause of one second, so each round starts from 0 degrees. The swings
    // take 1.25 seconds, a whole round 2.25.
    return nx::RepeatForever(nx::Sequence(RotateTo(0.2f, -15), RotateTo(0.3f, 15), RotateTo(0.2f, -5),
                                          RotateTo(0.2f, 5), RotateTo(0.2f, -5), RotateTo(0.15f, 0), nx::DelayTime(1)));
}

void showDeal(Cell c, const DailyDealVo& deal, int index) {
    c.setImage("img_deal", ShopDailyDealDetailView::pictureOf(index + 1));
    // The deal is copied into the click, so a new list does not pull it away. The position counts
    // from 1, as do the pictures.
    c.bindClick("img_deal", [deal, index] { ctrl<ShopController>().openShopDailyDealDetailView(deal, index + 1); });
    c.setText("lab_name", lang(deal.name));
    c.setText("lab_des", lang(deal.desc));
    c.setText("lab_limit", lang(TEXT_LIMIT, deal.limits));
    c.setText("btn_buy", lang(Texts::YUAN, yuanText(deal.rmb)));
    // With a limit of 3, the button goes off at the third purchase.
    c.setWidgetEnabled("btn_buy", deal.isCanBuy());
    c.bindClick("btn_buy", [id = deal.goodsId] { ctrl<ShopController>().sendPay(id); });
}

}  // namespace

void ShopDailyDealView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::UpdateDailyDealData, &ShopDailyDealView::refresh);
}

void ShopDailyDealView::active() {
    Audio::setBtnAudioId(&get("btn_award"), Sounds::CLAIM);
    bindClick("btn_award", [] { ctrl<ShopController>().reqDailyDealGet(); });
    refresh();
}

void ShopDailyDealView::refresh() {
    showFreeDeal();
    showList("pgv1", model<ShopModel>().getDailyDealList(), showDeal);
}

void ShopDailyDealView::showFreeDeal() {
    const bool waits = model<ShopModel>().isShowDailyDealRed();
    // Three cases follow: the gift waits, it is claimed, or neither. A waiting gift wins over the
    // claimed flag.
    const bool isClaimed = !waits && model<ShopModel>().getDailyDealFree();
    nx::Widget& box = get("img_box");
    // Stopping and setting upright come first; otherwise a second refresh would add another swing,
    // or leave a claimed box tilted.
    box.stopAllActions();
    box.setRotation(0);
    if (waits) box.runAction(swing());
    setImage("img_box", isClaimed ? "task_daily_box2_1.png" : "task_daily_box2.png");
    // When the gift neither waits nor is claimed, the label stays empty.
    setText("lab_award", isClaimed ? lang(TEXT_CLAIMED) : waits ? lang(TEXT_CLAIM) : Markup());
    get("btn_award").setEnabled(!isClaimed);
    Game->UIUtil.setExclamatoryVisible(&get("btn_award"), waits);
}

}  // namespace corvanth
