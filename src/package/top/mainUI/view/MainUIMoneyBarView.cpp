/*
 * Shows the player's amounts of money and reacts when they change. Update events lead to
 * showAmount, which reads the current figure from kingData; wood, food, stone and iron also get a
 * flying text for what was gained. A separate event, carrying the money type as a number, makes an
 * icon pulse. Widgets are found by that same number, so the enum values and the names in the
 * layout must agree.
 */
#include "package/top/mainUI/view/MainUIMoneyBarView.h"

#include "config/Lang.h"
#include "config/Texts.h"
#include "core/GameMode.h"
#include "core/events/PlayerEvents.h"
#include "core/managers/UIManager.h"
#include "core/utils/Common.h"
#include "core/utils/LogUtil.h"
#include "core/utils/ScreenAdapter.h"
#include "package/common/global/model/GameData.h"
#include "package/common/global/model/KingData.h"
#include "package/common/tips/TipsController.h"
#include "package/goods/bag/BagController.h"
#include "package/goods/shop/ShopController.h"
#include "package/top/login/LoginController.h"
#include "platform/scene/Actions.h"
#include "platform/widget/Widgets.h"

namespace corvanth {
namespace {

constexpr float PULSE_TIME = 0.1f;
constexpr nx::Color PULSE_LIGHT{80, 80, 80, 255};
constexpr nx::Vec2 RISE_FROM{-60, -30};  // from the middle of the number
constexpr int TAPS_FOR_LOG = 15;

}  // namespace

void MainUIMoneyBarView::bindAllEvents() {
    bindClick("btn_addGold", [] { ctrl<ShopController>().openRechargeView(); });
    bindClick("btn_addCopper", [] { ctrl<BagController>().openExchangeCoinView(); });
    // This name holds a fixed number, while slot() builds its names from MoneyType. Renumbering
    // the enum would not move this click along.
    bindClick("wt_money4", &MainUIMoneyBarView::onIronClicked);
    bindEvent("img_moneybarbg", &nx::Widget::TouchEnded, [] { logInfo("onBarTouchedHandler"); });
}

void MainUIMoneyBarView::addAllGlobalEventHandler() {
    using View = MainUIMoneyBarView;
    // The money type is a template argument because the event's data holds only the old and new
    // values, not which slot to update.
    addGlobalEventHandler(Event::UPDATE_WOOD, &View::onResourceChange<MoneyType::Wood>);
    addGlobalEventHandler(Event::UPDATE_FOOD, &View::onResourceChange<MoneyType::Food>);
    addGlobalEventHandler(Event::UPDATE_STONE, &View::onResourceChange<MoneyType::Stone>);
    addGlobalEventHandler(Event::UPDATE_IRON, &View::onResourceChange<MoneyType::Iron>);
    addGlobalEventHandler(Event::UPDATE_COIN, &View::onMoneyChange<MoneyType::Coin>);
    addGlobalEventHandler(Event::UPDATE_GOLD, &View::onMoneyChange<MoneyType::Gold>);
    addGlobalEventHandler(Event::StartMoneyIconAction, &View::pulse);
}

void MainUIMoneyBarView::initUI() { Game->ScreenAdapter.scaleToWith(get("wt_all")); }

void MainUIMoneyBarView::active() {
    for (const MoneyTypeInfo& money : MONEY_TYPES) showAmount(money.type);
}

nx::Widget& MainUIMoneyBarView::slot(MoneyType type) const {
    return get("wt_money" + std::to_string(static_cast<int>(type)));
}

nx::Vec2 MainUIMoneyBarView::getSlotPosition(MoneyType type) const {
    const nx::Rect box = slot(type).getBoundingBox();
    return {box.x, box.y};
}

void MainUIMoneyBarView::showAmount(MoneyType type) {
    Cell(slot(type)).setText("lbl_num", kingData().getMoneyNumStr(type));
}

// The gain comes from the event, while showAmount reads the total from kingData. From 500 to 800
// the text shows a gain of 300; spending or an unchanged value shows nothing.
void MainUIMoneyBarView::showRise(MoneyType type, const ResourceChange& change) {
    const std::int64_t rise = change.curValue - change.lastValue;
    if (rise <= 0) return;
    const std::string text = lang(Texts::PLUS) + Common::getMoneyUnit(static_cast<double>(rise));
    nx::Widget& number = slot(type).get("lbl_num");
    const nx::Vec2 middle{number.getWidth() / 2, number.getHeight() / 2};
    // The start is relative to the number's own box: for a label 100 wide and 30 high, the middle
    // (50, 15) becomes (-10, -15).
    TipsController::openAddNumTextFlyAction(number, "", text, middle + RISE_FROM);
}

void MainUIMoneyBarView::pulse(int moneyType) {
    // The number comes from an event, so the lookup uses find and a type without an icon is
    // ignored.
    nx::Widget* icon = find("wt_money" + std::to_string(moneyType) + "/img_icon");
    if (!icon) return;
    // A second pulse may arrive during the first. Stopping it also drops its closing callback, so
    // the new sequence has to clear the highlight and colour itself.
    icon->stopAllActions();
    icon->setScale(1);
    icon->setEffect(nx::Shader::TYPE_HIGHLIGHT);
    icon->setColor(PULSE_LIGHT);
    icon->runAction(nx::Sequence(nx::ScaleTo(PULSE_TIME, 1.1f), nx::ScaleTo(PULSE_TIME, 1), nx::CallFunc([icon] {
                                     icon->setEffect();
                                     icon->setColor({});
                                 })));
}

void MainUIMoneyBarView::onIronClicked() {
    // Fourteen taps only count; the fifteenth resets the count and goes on. The count has no time
    // limit and is not cleared by active().
    if (++_clickedNum < TAPS_FOR_LOG) return;
    _clickedNum = 0;
    // The open views are logged before the log view is opened, so that view is not in the list.
    for (const std::string& line : Game->UI.getAllOpenUINameAndOrderStr()) gameData().addRuntimeLog(line);
    ctrl<LoginController>().openRuntimeLogView();
}

}  // namespace corvanth
