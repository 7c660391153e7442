#include "package/mainUI/MainUIController.h"

#include "core/GameMode.h"
#include "core/events/MainUIEvents.h"
#include "core/events/SessionEvents.h"
#include "core/events/WorldEvents.h"
#include "core/managers/UIManager.h"
#include "core/mvc/BaseView.h"
#include "core/utils/ScreenAdapter.h"
#include "package/login/LoginController.h"
#include "package/mainUI/view/MainUIMoneyBarView.h"
#include "package/mainUI/view/MainUITopTipView.h"
#include "package/mainUI/view/MainUIView.h"
#include "package/scene/model/SceneDefine.h"
#include "platform/widget/Widgets.h"

namespace corvanth {

void MainUIController::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::EnterGameScene, &MainUIController::onEnterGameScene);
    addGlobalEventHandler(Event::UI_OPEN, &MainUIController::onScreensChange);
    addGlobalEventHandler(Event::UI_CLOSE, &MainUIController::onScreensChange);
    addGlobalEventHandler(Event::MapChange, &MainUIController::onMapChange);
    addGlobalEventHandler(Event::Top_UI_Visible, &MainUIController::onTopUIVisible);
    addGlobalEventHandler(Event::GET_MONEY_AWARD_SHOW, &MainUIController::onMoneyAward);
}

void MainUIController::show(std::string_view panel, BaseView* parent) { Game->UI.openUI(panel, parent); }

void MainUIController::showInside(std::string_view panel) { show(panel, getView<MainUIView>()); }
void MainUIController::hide(std::string_view panel) { Game->UI.closeUI(panel); }

void MainUIController::showCoordsView() {
    if (!ctrl<LoginController>().isSysKick()) show("MainUICoordsView");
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

void MainUIController::onEnterGameScene(const GameEntry& entry) {
    if (entry.isReconnect) return;  // everything is still there
    _isInCity = true;
    show("MainUIView");
    showCityPanels();
    showBottomView();
    showMoneybarView();
    showTopleftView();
    showToprightView();
    showMainUIRunningView();
    showTopTipView();
}

void MainUIController::onScreensChange() {
    const bool isHidden = Game->UI.isMainUIHide();
    if (isHidden == _preHide) return;
    _preHide = isHidden;  // first: each panel below is a screen that opens or closes
    if (isHidden) {
        hideBottomView();
        hideTopleftView();
        hideToprightView();
        hideCityPanels();
        hideWorldPanels();
        return;
    }
    showBottomView();
    showTopleftView();
    showToprightView();
    if (_isInCity) {
        showCityPanels();
    } else {
        showWorldPanels();
    }
}

void MainUIController::onMapChange(int sceneType) {
    _isInCity = sceneType != SceneDefine::WORLD_SCENE_TYPE;
    if (_isInCity) {
        hideWorldPanels();
        showCityPanels();
    } else {
        hideCityPanels();
        showWorldPanels();
    }
}

void MainUIController::onTopUIVisible(bool visible) {
    if (visible) {
        showToprightView();
        showTopleftView();
        showTopcenterView();
        if (_isInCity && !_preHide) showBuildToolView();  // it hangs below the monarch's panel
    } else {
        hideBuildToolView();
        hideTopcenterView();
        hideTopleftView();
        hideToprightView();
    }
}

void MainUIController::onMoneyAward(const MoneyAward& award) {
    if (auto* layer = getView<MainUITopTipView>()) layer->addAwardList(award.awardList);
}

void MainUIController::moveOut() { fireGlobalEvent(Event::MainUI_OutHide, true); }
void MainUIController::moveIn() { fireGlobalEvent(Event::MainUI_OutHide, false); }

float MainUIController::getMoneyBarHight() const { return Game->ScreenAdapter.mainuiTopHeight; }
float MainUIController::getBottomMenuHeight() const { return Game->ScreenAdapter.mainuiBottomHeight; }

nx::Vec2 MainUIController::getMoneyPosInStage(MoneyType type) const {
    const auto* bar = getView<MainUIMoneyBarView>();
    return bar ? bar->getSlotPosition(type) : nx::Vec2{0, 0};
}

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
