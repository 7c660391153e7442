// The main screen.
#include "core/FeatureRegistry.h"
#include "package/top/mainUI/MainUIController.h"
#include "package/top/mainUI/view/MainUIBottomMrachQueueView.h"
#include "package/top/mainUI/view/MainUIBottomRightCityView.h"
#include "package/top/mainUI/view/MainUIBottomRightWorldView.h"
#include "package/top/mainUI/view/MainUIBottomView.h"
#include "package/top/mainUI/view/MainUIBottomleftView.h"
#include "package/top/mainUI/view/MainUIBuildtoolView.h"
#include "package/top/mainUI/view/MainUICoordsView.h"
#include "package/top/mainUI/view/MainUIMidRightView.h"
#include "package/top/mainUI/view/MainUIMoneyBarView.h"
#include "package/top/mainUI/view/MainUIRunningView.h"
#include "package/top/mainUI/view/MainUITopTipView.h"
#include "package/top/mainUI/view/MainUITopcenterView.h"
#include "package/top/mainUI/view/MainUITopleftView.h"
#include "package/top/mainUI/view/MainUIToprightView.h"
#include "package/top/mainUI/view/MainUIView.h"

namespace corvanth {
namespace {

// The four kinds share style, cache and audio settings and differ in their order. Only the main
// screen is also marked allwayAlive.
constexpr ScreenKind MAIN{
    .style = UIStyle::NONE, .order = UI_ORDER_MAIN, .allwayAlive = true, .disableCache = true, .audio = 0};
// The money bar has an order of its own, apart from the panels, because it may lie over a page
// while they are hidden.
constexpr ScreenKind MONEY_BAR{.style = UIStyle::NONE, .order = UI_ORDER_MONEY_BAR, .disableCache = true, .audio = 0};
constexpr ScreenKind NOTICE{.style = UIStyle::NONE, .order = UI_ORDER_RUNNING, .disableCache = true, .audio = 0};
// Shared by the panels of both scenes; which of them are open at a time is decided by
// MainUIController, not by their kind.
constexpr ScreenKind MAIN_PANEL{.style = UIStyle::NONE, .order = UI_ORDER_MAIN_1, .disableCache = true, .audio = 0};

}  // namespace

// A new panel of the main screen has to be added to one of these lists, which gives it the order
// and settings of its kind. The show and hide methods of MainUIController name panels by their
// class, so the class listed here must be the one used there.
void mainUIFeature(FeatureRegistry& game) {
    game.controller<MainUIController>({.id = 2});
    game.screens<MainUIView>(MAIN);
    game.screens<MainUIMoneyBarView>(MONEY_BAR);
    game.screens<MainUITopTipView, MainUIRunningView>(NOTICE);
    game.screens<MainUITopleftView, MainUITopcenterView, MainUIToprightView, MainUIBottomView, MainUIBottomleftView,
                 MainUIBottomRightCityView, MainUIBuildtoolView, MainUIMidRightView, MainUIBottomMrachQueueView,
                 MainUIBottomRightWorldView, MainUICoordsView>(MAIN_PANEL);
}

}  // namespace corvanth
