/*
 * Shows the monarch's head, level, bars, VIP level and power, along with the buttons and badges
 * around them. Most events lead to refresh or showBadges, which read everything again from the
 * models instead of using the event's data. Power is the exception: onPowerChange counts from the
 * old figure to the new one while its button pulses, and endCount stops both. active() fills the
 * view and starts the lasting effects a frame later; deactive() must undo the count and each of
 * those effects.
 */
#include "package/top/mainUI/view/MainUITopleftView.h"

#include <algorithm>

#include "config/Effects.h"
#include "core/GameMode.h"
#include "core/Tween/Tweens.h"
#include "core/events/KingEvents.h"
#include "core/events/MainUIEvents.h"
#include "core/events/PlayerEvents.h"
#include "core/events/ShopEvents.h"
#include "core/events/WorldEvents.h"
#include "core/managers/UIManager.h"
#include "core/utils/PathUtil.h"
#include "core/utils/ScreenAdapter.h"
#include "core/utils/UIUtil.h"
#include "package/common/global/model/KingData.h"
#include "package/goods/kingequip/KingEquipController.h"
#include "package/goods/kingskill/KingSkillController.h"
#include "package/goods/shop/ShopController.h"
#include "package/goods/vip/VipController.h"
#include "package/land/scene/SceneController.h"
#include "package/people/kingInfo/KingInfoController.h"
#include "package/top/mainUI/MainUIController.h"
#include "package/wars/map/MapController.h"
#include "platform/scene/Actions.h"

namespace corvanth {
namespace {

constexpr int BEHIND = -1;
constexpr float VIP_PAUSE = 4, PULSE_TIME = 0.4f, POWER_A_SECOND = 200;

}  // namespace

void MainUITopleftView::initUI() {
    const ScreenAdapter& screen = Game->ScreenAdapter;
    screen.scaleToWith(get("wt_all"));
    get("wt_all").setY(-screen.moneyBarHeight);
}

void MainUITopleftView::bindAllEvents() {
    bindClick("btn_head", [] { ctrl<KingInfoController>().openUI(); });
    bindClick("btn_fighting", [] { ctrl<KingInfoController>().openKingDetailView(); });
    for (const auto button : {"btn_vip", "btn_becomeVip"})
        bindClick(button, [] { ctrl<VipController>().openVipView(); });
    bindClick("btn_shop", [] { ctrl<ShopController>().openRechargeView(); });
    bindClick("btn_worldMap", [] { ctrl<MapController>().openMapView(); });
    bindClick("btn_hide", [] { ctrl<MainUIController>().moveOut(); });
    bindClick("btn_show", [] { ctrl<MainUIController>().moveIn(); });
}

void MainUITopleftView::addAllGlobalEventHandler() {
    // Registers one method for several events. UPDATE_LEVEL appears in both lists below because a
    // new level affects the figures as well as the badges.
    const auto follow = [this](auto method, const auto&... events) { (addGlobalEventHandler(events, method), ...); };
    follow(&MainUITopleftView::refresh, Event::UPDATE_KINGHEAD, Event::UPDATE_EXP, Event::UPDATE_MAXEXP,
           Event::UPDATE_LEVEL, Event::UPDATE_ENERGY, Event::UPDATE_VIPLEV, Event::VIP_DATA_UPDATE);
    follow(&MainUITopleftView::showBadges, Event::UPDATE_LEVEL, Event::UpdateKingSkillRed, Event::UPDATE_KING_EQUIP,
           Event::UpdateWarmBuyState, Event::UpdateSuperGiftInfo, Event::UpdateDailyDealData);
    addGlobalEventHandler(Event::UPDATE_FIGHT, &MainUITopleftView::onPowerChange);
    addGlobalEventHandler(Event::MapChange, &MainUITopleftView::showSceneButtons);
    addGlobalEventHandler(Event::MainUI_OutHide, &MainUITopleftView::onOutHide);
}

void MainUITopleftView::active() {
    // Written straight from the model, because a count stopped by deactive() leaves its label at a
    // figure in between.
    setText("blab_fight", kingData().fight);
    fitPower(kingData().fight);
    refresh();
    showBadges();
    showSceneButtons();
    nextFrame([this] { startEffects(); });
}

void MainUITopleftView::deactive() {
    endCount();
    Game->UIUtil.removeEffect(&get("btn_fighting"), Effects::POWER_GLOW);
    Game->UIUtil.removeEffect(&get("btn_fighting"), Effects::POWER_RING);
    Game->UIUtil.removeEffect(&get("wt_vip"), Effects::VIP);
    // flashVip hides this background while its effect plays. Closing in the middle removes the
    // effect, so the background is brought back here for the next opening.
    setVisible("img_bg", true);
    Game->UIUtil.removeEffect(&get("btn_shop"), Effects::SHOP);
}

void MainUITopleftView::refresh() {
    const KingData& king = kingData();
    const int vip = model<VipModel>().getVipLv();
    setImage("img_head", PathUtil::getHeadIcon(king.head));
    setText("lbl_lev", king.level);
    setProgress("pb_expbar", static_cast<double>(king.exp), static_cast<double>(king.maxExp));
    // Energy may exceed its maximum; 120 of 100 is drawn as a full bar.
    setProgress("pb_powerbar", std::min(king.energy, king.maxEnergy), king.maxEnergy);
    // State 0 is for a VIP level above zero, state 1 for none.
    setState("scon_vip", vip > 0 ? 0 : 1);
    setText("blab_vipLv", vip);
}

void MainUITopleftView::showBadges() {
    const ShopController& shop = ctrl<ShopController>();
    // One badge stands for two sources: a count of skills above zero or equipment that can be
    // improved is enough.
    const bool canImprove = ctrl<KingSkillController>().checkKingSkillIsShowRed() > 0 ||
                            ctrl<KingEquipController>().checkKingEquipIsShowRed();
    Game->UIUtil.setExclamatoryVisible(&get("btn_head"), canImprove);
    Game->UIUtil.setExclamatoryVisible(&get("btn_shop"), shop.checkSuperGiftCanShowRed() || shop.checkDailyDealRed());
    Game->UIUtil.setExclamatoryVisible(&get("btn_vip"), model<VipModel>().getIsNeedWarmBuyState(), 18, 8);
}

// The shop button belongs to the city; the map button and the switch that hides the interface
// belong to the world.
void MainUITopleftView::showSceneButtons() {
    const bool isCity = !ctrl<SceneController>().isInWorld();
    setVisible("btn_shop", isCity);
    setVisible("btn_worldMap", !isCity);
    setVisible("scon_hideUI", !isCity);
}

void MainUITopleftView::onOutHide(bool isOut) { setState("scon_hideUI", isOut ? 1 : 0); }

void MainUITopleftView::fitPower(std::int64_t power) {
    // The smallest number with nine digits: 99,999,999 keeps full size, and 100,000,000 is drawn
    // at 0.9 to fit.
    constexpr std::int64_t NINE_DIGITS = 100'000'000;
    get("blab_fight").setScale(power < NINE_DIGITS ? 1 : 0.9f);
}

// A count that is running turns towards the newest figure from where it stands.
void MainUITopleftView::onPowerChange(const FightChange& change) {
    // Sized for the final figure before the count begins, so the label does not change scale on
    // the way.
    fitPower(change.newValue);
    // Until the first data from the server is complete, figures are set without a count, since
    // they are not gains to celebrate.
    if (!kingData().isInitFromServerFinish()) return setText("blab_fight", change.newValue);
    if (change.oldValue == change.newValue) return;
    // The running count's value must be read before endCount disposes of it; otherwise the label
    // would jump back to the old figure.
    const auto from = static_cast<double>(_tweenNumber ? _tweenNumber->getCurValue() : change.oldValue);
    const auto to = static_cast<double>(change.newValue);
    // Must come before the pulse is started, because it stops all actions on the same button.
    endCount();
    get("btn_fighting")
        .runAction(nx::RepeatForever(nx::Sequence(nx::ScaleTo(PULSE_TIME, 1.1f), nx::ScaleTo(PULSE_TIME, 1))));
    // A gain of 400 takes 2 seconds, 50 is raised to 1 and 5000 is held at 3. A loss gives a
    // negative time and so also takes 1 second.
    const float seconds = std::clamp(static_cast<float>(to - from) / POWER_A_SECOND, 1.f, 3.f);
    _tweenNumber = TweenNumber::begin(&get<nx::Label>("blab_fight"), from, to, seconds, [this] { endCount(); });
    _tweenNumber->playForward();
}

void MainUITopleftView::endCount() {
    // The pointer is cleared before dispose is called, so a repeated call finds nothing to dispose
    // of. This runs at the natural end of a count, before a new one and on closing.
    if (_tweenNumber) std::exchange(_tweenNumber, nullptr)->dispose();
    get("btn_fighting").stopAllActions();
    get("btn_fighting").setScale(1);
}

// Each effect added here needs its removal in deactive(), or reopening the view would add it
// again.
void MainUITopleftView::startEffects() {
    constexpr float SWORDS = -88;  // from the middle of the button
    const UIUtil& util = Game->UIUtil;
    util.addEffect(&get("btn_fighting"), Effects::POWER_GLOW, {.offsetX = SWORDS, .scale = 0.4f})->setAlpha(0.3f);
    util.addEffect(&get("btn_fighting"), Effects::POWER_RING, {.offsetX = SWORDS, .scale = 0.3f});
    util.addEffect(&get("btn_shop"), Effects::SHOP, {.scale = 0.7f}, BEHIND);
    flashVip();
}

// Keeps itself going: the background is hidden, the effect plays once, its end shows the
// background again, and after a pause of VIP_PAUSE the next round starts. The callback is built
// first because the effect takes it as an option.
void MainUITopleftView::flashVip() {
    const auto pause = opening().guard([this] {
        setVisible("img_bg", true);
        after(VIP_PAUSE, [this] { flashVip(); });
    });
    setVisible("img_bg", false);
    Game->UIUtil.addEffect(&get("wt_vip"), Effects::VIP,
                           {.playOnce = true, .removeAtEnd = true, .scale = 0.6f, .ended = pause}, BEHIND);
}

}  // namespace corvanth
