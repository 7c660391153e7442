// The layer of panels that stays over the city and the world: opens them, swaps them with the scene, and takes them
// away while a screen wants the room.
#pragma once

#include <string_view>

#include "config/defines/GameDefine.h"
#include "core/mvc/BaseController.h"
#include "package/top/mainUI/model/MainUIModel.h"
#include "platform/Types.h"

namespace nx {
class Widget;
}

namespace corvanth {

class MainUIBottomMrachQueueView;
class MainUIBottomRightCityView;
class MainUIBottomRightWorldView;
class MainUIBottomView;
class MainUIBottomleftView;
class MainUIBuildtoolView;
class MainUICoordsView;
class MainUIMidRightView;
class MainUIMoneyBarView;
class MainUIRunningView;
class MainUITopTipView;
class MainUITopcenterView;
class MainUITopleftView;
class MainUIToprightView;
struct GameEntry;
struct MoneyAward;
struct MoveBuildState;

class MainUIController : public ControllerOf<MainUIModel> {
public:
    void showBottomView() { show<MainUIBottomView>(); }
    void hideBottomView() { hide<MainUIBottomView>(); }
    void showBottomleftView() { show<MainUIBottomleftView>(); }
    void hideBottomleftView() { hide<MainUIBottomleftView>(); }
    void showBottomRightCityView() { show<MainUIBottomRightCityView>(); }
    void hideBottomRightCityView() { hide<MainUIBottomRightCityView>(); }
    void showBottomRightWorldView() { show<MainUIBottomRightWorldView>(); }
    void hideBottomRightWorldView() { hide<MainUIBottomRightWorldView>(); }
    void showMidRightView() { showInside<MainUIMidRightView>(); }
    void hideMidRightView() { hide<MainUIMidRightView>(); }
    void showMoneybarView() { show<MainUIMoneyBarView>(); }
    void hideMoneybarView() { hide<MainUIMoneyBarView>(); }
    void showTopleftView() { showInside<MainUITopleftView>(); }
    void hideTopleftView() { hide<MainUITopleftView>(); }
    void showToprightView() { showInside<MainUIToprightView>(); }
    void hideToprightView() { hide<MainUIToprightView>(); }
    void showTopcenterView() { showInside<MainUITopcenterView>(); }
    void hideTopcenterView() { hide<MainUITopcenterView>(); }
    void showBuildToolView() { showInside<MainUIBuildtoolView>(); }
    void hideBuildToolView() { hide<MainUIBuildtoolView>(); }
    void showMarchQueueView() { show<MainUIBottomMrachQueueView>(); }
    void hideMarchQueueView() { hide<MainUIBottomMrachQueueView>(); }
    void showCoordsView();  // not after the server has sent us away
    void hideCoordsView() { hide<MainUICoordsView>(); }
    void showMainUIRunningView() { show<MainUIRunningView>(); }
    void hideMainUIRunningView() { hide<MainUIRunningView>(); }
    void showTopTipView() { show<MainUITopTipView>(); }

    // Slides the panels out of sight and back; they stay open.
    void moveOut() { slide(true); }
    void moveIn() { slide(false); }

    // What the panels take of the screen, in design units.
    float getMoneyBarHight() const;
    float getBottomMenuHeight() const;
    // The lower left corner of a kind of money's slot on the bar; (0, 0) while the bar is closed.
    nx::Vec2 getMoneyPosInStage(MoneyType type) const;
    // Where flying money lands: the slot's icon, from the lower left corner of the screen.
    nx::Vec2 getMoneyIconPos(MoneyType type) const;

    // For the guide's finger; nothing while the panel is closed.
    nx::Widget* getCityBtn() const { return findIn(screenName<MainUIBottomView>(), "btnWorld"); }
    nx::Widget* getBagBtn() const { return findIn(screenName<MainUIBottomView>(), "btnBag"); }
    nx::Widget* getGuildBtn() const { return findIn(screenName<MainUIBottomView>(), "btnUnion"); }
    nx::Widget* getStoryTaskBtn() const { return findIn(screenName<MainUIBottomleftView>(), "sc_task"); }
    nx::Widget* getDailyTaskBtn() const { return findIn(screenName<MainUIBottomRightCityView>(), "btn_daily"); }
    nx::Widget* getSearchBtn() const { return findIn(screenName<MainUIBottomRightWorldView>(), "btn_search"); }

    void init() override;

protected:
    void addAllGlobalEventHandler() override;

private:
    template <class Panel>
    void show() {
        show(screenName<Panel>());
    }
    template <class Panel>
    void showInside() {  // the main screen, and goes with it
        showInside(screenName<Panel>());
    }
    template <class Panel>
    void hide() {
        hide(screenName<Panel>());
    }
    void show(std::string_view panel);
    void showInside(std::string_view panel);
    void hide(std::string_view panel);
    nx::Widget* findIn(std::string_view panel, std::string_view widget) const;

    void slide(bool out);

    void showPanels();  // all that make room for a screen
    void hidePanels();
    void showScenePanels();
    void showCityPanels();
    void hideCityPanels();
    void showWorldPanels();
    void hideWorldPanels();

    void onEnterGameScene(const GameEntry& entry);
    void onScreensChange();
    void onMapChange();
    void onTopUIVisible(bool visible);
    void onMoneyBarVisible(bool visible) { visible ? showMoneybarView() : hideMoneybarView(); }
    void onMoveBuild(const MoveBuildState& placing);
    void onMoneyAward(const MoneyAward& award);

    bool _preHide = false;  // as last applied
    bool _isOut = false;
};

}  // namespace corvanth
