/*
 * Fills a foldable column of event buttons from MainUIModel and controls the first-recharge
 * button. Global events lead to showContent(), which decides visibility from the king's data, to
 * showButtons(), which rebuilds the list and hands its length to fitColumn(), or to fold().
 * _activityShow holds whether the column is unfolded, and _clipTween moves its height between the
 * two sizes. active() has to create the tween before it calls showButtons(), because fitColumn()
 * uses it without a check.
 */
#include "package/top/mainUI/view/MainUIToprightView.h"

#include "config/ConfigManager.h"
#include "config/Effects.h"
#include "config/Param.h"
#include "config/Params.h"
#include "core/GameMode.h"
#include "core/Tween/Tweens.h"
#include "core/events/MainUIEvents.h"
#include "core/events/PlayerEvents.h"
#include "core/events/ShopEvents.h"
#include "core/utils/ColorUtil.h"
#include "core/utils/ScreenAdapter.h"
#include "core/utils/TimeUtil.h"
#include "core/utils/UIUtil.h"
#include "package/common/global/model/GameData.h"
#include "package/common/global/model/KingData.h"
#include "package/goods/shop/ShopController.h"
#include "package/top/activity/ActivityController.h"
#include "package/top/mainUI/model/MainUIModel.h"

namespace corvanth {
namespace {

using Kind = MAINUI_ACTIVITY_TYPE;

constexpr int TEXT_EVENTS = 8808, TEXT_WELFARE = 8809;
constexpr float BUTTON_HEIGHT = 100, FOLD_SECONDS = 0.5f, ABOVE_TOP_BAR_END = 44;

void showName(Cell button, std::string_view icon, int name) {
    button.setImage("img_icon", icon);
    button.setText("lab_txt", lang(name));
}

void showTimeLeft(Cell button, std::string_view icon, std::int64_t end) {
    button.setImage("img_icon", icon);
    button.setTextColor("lab_txt", ColorUtil::GRAY);
    button.countdown("lab_txt", end, {.text = TimeUtil::getHMSByTime});
}

void showSuperGift(Cell button) {
    const ShopModel& shop = model<ShopModel>();
    showTimeLeft(button, "mainui_libao.png", shop.getSuperGiftEndTime());
    // The general picture is already set, so an empty icon name simply leaves it in place.
    if (const std::string gift = shop.getFirstSuperGiftIcon(); !gift.empty()) button.setImage("img_icon", gift);
    Game->UIUtil.addEffect(&button.get("img_icon"), Effects::SUPER_GIFT, {.scale = 0.6f});
}

// Runs at the click, so it reads the models as they are then, not as they were when the button was
// drawn.
void open(Kind kind) {
    switch (kind) {
        case Kind::Activity:
            return ctrl<ActivityController>().openActivityView();
        case Kind::Welfare:
            return ctrl<ActivityController>().openWelfareView();
        case Kind::SuperGift:
            return ctrl<ShopController>().openShopTabView(ShopTab::SuperGifts);
        case Kind::HideGift:
            // The gift may have gone since the button was drawn; without one the click does
            // nothing.
            if (const HideGiftVo* gift = model<ShopModel>().getEndHideGiftVo())
                ctrl<ShopController>().openHideGiftView(gift->id);
    }
}

// A kind always has the same place in the column, so a button never shows another.
void showButton(Cell button, Kind kind) {
    button.bindClick([kind] { open(kind); });
    button.setBadge("img_icon", model<MainUIModel>().getMainUIActivityRedNumById(kind));
    switch (kind) {
        case Kind::Activity:
            return showName(button, "mainui_huodong.png", TEXT_EVENTS);
        case Kind::Welfare:
            return showName(button, "mainui_fuli.png", TEXT_WELFARE);
        case Kind::SuperGift:
            return showSuperGift(button);
        // The countdown takes the moment it ends, but here the model's value is added to the
        // server time first: at 1000 with 60 to go, the end is 1060. The super gift hands over its
        // end time directly.
        case Kind::HideGift:
            return showTimeLeft(button, "mainui_hideGift_icon.png",
                                gameData().getServerTime() + model<ShopModel>().getEndHiedeGiftBtnTime());
    }
}

}  // namespace

void MainUIToprightView::bindAllEvents() {
    // Passes the state before the click, so an unfolded column asks for fold(true) and a folded
    // one for fold(false).
    bindClick("btn_zoomUp", [this] { fold(_activityShow); });
    bindClick("btn_firstPay",
              [] { ctrl<ActivityController>().openWelfareView({ActivityDefine::ACTIVITY_OPEN_SERVER_PAY}); });
}

void MainUIToprightView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::UpdateSuperGiftInfo, &MainUIToprightView::showButtons);
    addGlobalEventHandler(Event::Update_MainUI_Activity, &MainUIToprightView::showButtons);
    addGlobalEventHandler(Event::Delete_MainUI_Activity, &MainUIToprightView::showButtons);
    addGlobalEventHandler(Event::MainUI_Activity_Update_Red, &MainUIToprightView::showButtons);
    addGlobalEventHandler(Event::MainUI_OutHide, &MainUIToprightView::fold);
    addGlobalEventHandler(Event::UPDATE_KING_FIRST_PAY, &MainUIToprightView::showContent);
    addGlobalEventHandler(Event::UPDATE_MAINCITY_LEVEL, &MainUIToprightView::showContent);
}

void MainUIToprightView::initUI() {
    // The container moves down by the height of both bars: with bars of 60 and 100, y is 44 - 60 -
    // 100 = -116.
    const ScreenAdapter& screen = Game->ScreenAdapter;
    get("wt_container").setY(ABOVE_TOP_BAR_END - screen.moneyBarHeight - screen.mainuiTopHeight);
}

void MainUIToprightView::active() {
    // Each activation starts unfolded, whatever state the last one ended in.
    _activityShow = true;
    turnArrow();
    // Both ends start at one button's height; fitColumn() puts in the unfolded height once the
    // number of kinds is known. The arrow is turned from the tween's callback, which is why fold()
    // doesn't turn it.
    _clipTween =
        TweenHeight::begin(&get("sciwt_activity"), BUTTON_HEIGHT, BUTTON_HEIGHT, FOLD_SECONDS, [this] { turnArrow(); });
    _clipTween->setTweenMethod(TWEEN_METHOD::BackEaseIn);
    showContent();
    showButtons();
    Game->UIUtil.addEffect(&get("btn_firstPay/img_icon"), Effects::FIRST_PAY, {.scale = 0.6f});
}

void MainUIToprightView::deactive() {
    // The member is emptied before the tween is disposed of, so a second call finds nothing to do.
    if (_clipTween) std::exchange(_clipTween, {})->dispose();
}

void MainUIToprightView::showContent() {
    setVisible("wt_container", kingData().mainCityLevel >= Game->Config.getSystemParam(Params::EVENT_BAR_LEVEL));
    setVisible("btn_firstPay", kingData().getIsFirstPay());
}

void MainUIToprightView::showButtons() {
    const std::vector<Kind> kinds = model<MainUIModel>().getMainUIActivityList();
    showList("lv1", kinds, showButton);
    fitColumn(static_cast<int>(kinds.size()));
}

void MainUIToprightView::fitColumn(int buttons) {
    const float unfolded = BUTTON_HEIGHT * static_cast<float>(buttons);
    // The first value is the unfolded height, the second the folded one: three buttons give 300
    // and 100.
    _clipTween->setValue(unfolded, BUTTON_HEIGHT);
    // While the tween is enabled the height is left to it; otherwise the new height has to be set
    // here, or a changed list would keep the old size.
    if (!_clipTween->isEnable()) get("sciwt_activity").setHeight(_activityShow ? unfolded : BUTTON_HEIGHT);
}

void MainUIToprightView::turnArrow() { get("img_sp").setRotation(_activityShow ? -90 : 90); }

void MainUIToprightView::fold(bool isFolded) {
    // The flag is set before the tween plays, since turnArrow() and fitColumn() read it.
    _activityShow = !isFolded;
    _clipTween->play(isFolded);
}

}  // namespace corvanth
