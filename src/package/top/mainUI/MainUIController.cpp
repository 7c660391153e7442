/*
 * Opens and closes the panels of the main screen in answer to global events. Entering the game
 * opens the main screen first, then the money bar and the notices, then the panels. A change of
 * map swaps the city's set for the world's, and a screen that wants the room takes both sets away
 * until it is gone. _preHide remembers whether the panels were last hidden, _isOut whether they
 * were slid out; sliding itself is only announced by an event.
 */
#include "package/top/mainUI/MainUIController.h"

#include "core/GameMode.h"
#include "core/events/MainUIEvents.h"
#include "core/events/SessionEvents.h"
#include "core/events/WorldEvents.h"
#include "core/managers/UIManager.h"
#include "core/mvc/BaseView.h"
#include "core/utils/ScreenAdapter.h"
#include "package/common/tips/TipsController.h"
#include "package/land/scene/SceneController.h"
#include "package/top/login/LoginController.h"
#include "package/top/mainUI/view/MainUIMoneyBarView.h"
#include "package/top/mainUI/view/MainUITopTipView.h"
#include "package/top/mainUI/view/MainUIView.h"
#include "platform/widget/Widgets.h"

namespace corvanth {
namespace {

bool isInWorld() { return ctrl<SceneController>().isInWorld(); }

}  // namespace

void MainUIController::init() {
    BaseController::init();
    TipsController& tips = ctrl<TipsController>();
    // Both functions hold this controller's pointer, so it has to live as long as the tips may
    // call them.
    tips.getBagBtn = [this] { return getBagBtn(); };
    tips.getMoneyIconPos = [this](MoneyType type) { return getMoneyIconPos(type); };
}

void MainUIController::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::EnterGameScene, &MainUIController::onEnterGameScene);
    addGlobalEventHandler(Event::UI_OPEN, &MainUIController::onScreensChange);
    addGlobalEventHandler(Event::UI_CLOSE, &MainUIController::onScreensChange);
    addGlobalEventHandler(Event::MapChange, &MainUIController::onMapChange);
    addGlobalEventHandler(Event::Top_UI_Visible, &MainUIController::onTopUIVisible);
    addGlobalEventHandler(Event::Money_Bar_Visible, &MainUIController::onMoneyBarVisible);
    addGlobalEventHandler(Event::MoveBuild, &MainUIController::onMoveBuild);
    addGlobalEventHandler(Event::GET_MONEY_AWARD_SHOW, &MainUIController::onMoneyAward);
}

void MainUIController::show(std::string_view panel) { Game->UI.openUI(panel); }
// The main screen's view is passed along as the one to open in, which is why onEnterGameScene
// shows MainUIView before the panels.
void MainUIController::showInside(std::string_view panel) { Game->UI.openUI(panel, getView<MainUIView>()); }
void MainUIController::hide(std::string_view panel) { Game->UI.closeUI(panel); }

void MainUIController::showCoordsView() {
    if (!ctrl<LoginController>().isSysKick()) show<MainUICoordsView>();
}

void MainUIController::showCityPanels() {
    showBottomRightCityView();
    showBottomleftView();
    showMidRightView();
    showBuildToolView();
}

void MainUIController::hideCityPanels() {
    hideBottomRightCityView();
    hideBottomleftView();
    hideMidRightView();
    hideBuildToolView();
}

void MainUIController::showWorldPanels() {
    showMarchQueueView();
    showCoordsView();
    showBottomRightWorldView();
}

void MainUIController::hideWorldPanels() {
    hideMarchQueueView();
    hideCoordsView();
    hideBottomRightWorldView();
}

// The other scene's set is closed before the right one opens, so the two do not overlap.
void MainUIController::showScenePanels() {
    if (isInWorld()) {
        hideCityPanels();
        showWorldPanels();
    } else {
        hideWorldPanels();
        showCityPanels();
    }
}

// A new player comes back from a dropped line by a whole login, in whichever scene he was.
void MainUIController::onEnterGameScene(const GameEntry& entry) {
    if (entry.isReconnect) return;  // everything is still there
    show<MainUIView>();
    if (!Game->UI.getOpenUI<MainUIMoneyBarView>()) showMoneybarView();  // it may lie over a page
    showMainUIRunningView();
    showTopTipView();
    // While a screen hides the main UI the panels stay closed; onScreensChange brings them once
    // that screen is gone.
    if (!_preHide) showPanels();
}

void MainUIController::showPanels() {
    showScenePanels();
    showBottomView();
    showTopleftView();
    showToprightView();
    // Panels that were slid out before they were hidden would otherwise come back out of sight.
    if (_isOut) moveIn();
}

void MainUIController::hidePanels() {
    hideBottomView();
    hideTopleftView();
    hideToprightView();
    hideCityPanels();
    hideWorldPanels();
}

// Runs for every screen that opens or closes, but acts only when the answer changes: a second
// covering screen over the first finds true again and does nothing. The calls caused by the
// panels' own opening and closing end here too.
void MainUIController::onScreensChange() {
    const bool isHidden = Game->UI.isMainUIHide();
    if (isHidden == _preHide) return;
    _preHide = isHidden;  // first: each panel is a screen that opens or closes
    isHidden ? hidePanels() : showPanels();
}

void MainUIController::onMapChange() {
    showScenePanels();
    if (_isOut) moveIn();  // the city has no button that would bring the menu back
}

void MainUIController::onTopUIVisible(bool visible) {
    if (visible) {
        showToprightView();
        showTopleftView();
        showTopcenterView();
        // The two panels below belong to the city and stay away in the world or under a covering
        // screen. Hiding needs no such check.
        if (isInWorld() || _preHide) return;
        showBuildToolView();  // it hangs below the monarch's panel
        showMidRightView();
    } else {
        hideBuildToolView();
        hideMidRightView();
        hideTopcenterView();
        hideTopleftView();
        hideToprightView();
    }
}

void MainUIController::onMoveBuild(const MoveBuildState& placing) { slide(placing.state); }

void MainUIController::onMoneyAward(const MoneyAward& award) {
    // Without the top layer the award is not shown.
    if (auto* layer = getView<MainUITopTipView>()) layer->addAwardList(award.awardList);
}

void MainUIController::slide(bool out) {
    _isOut = out;
    fireGlobalEvent(Event::MainUI_OutHide, out);
}

float MainUIController::getMoneyBarHight() const { return Game->ScreenAdapter.mainuiTopHeight; }
float MainUIController::getBottomMenuHeight() const { return Game->ScreenAdapter.mainuiBottomHeight; }

nx::Vec2 MainUIController::getMoneyPosInStage(MoneyType type) const {
    const auto* bar = getView<MainUIMoneyBarView>();
    return bar ? bar->getSlotPosition(type) : nx::Vec2{0, 0};
}

// With a slot at x 100, a widthScale of 1.5 and a height of 1280, the icon is at x (100 + 24) *
// 1.5 = 186 and y 1280 - 25 * 1.5 = 1242.5. While the bar is closed the slot counts as x 0, which
// gives 36.
nx::Vec2 MainUIController::getMoneyIconPos(MoneyType type) const {
    constexpr nx::Vec2 ICON{24, 25};  // in its slot; the bar lies along the upper edge and is as wide as the screen
    const ScreenAdapter& screen = Game->ScreenAdapter;
    return {(getMoneyPosInStage(type).x + ICON.x) * screen.widthScale,
            screen.adjustDesignSize.height - ICON.y * screen.widthScale};
}

nx::Widget* MainUIController::findIn(std::string_view panel, std::string_view widget) const {
    const BaseView* view = getView(panel);
    return view ? view->getUI().find(widget) : nullptr;
}

}  // namespace corvanth
