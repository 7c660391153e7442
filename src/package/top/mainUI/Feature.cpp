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

void mainUIFeature(FeatureRegistry& game) {
    game.controller<MainUIController>();
    game.screens<MainUIView, MainUIMoneyBarView, MainUITopTipView, MainUIRunningView>();
    game.screens<MainUITopleftView, MainUITopcenterView, MainUIToprightView, MainUIBottomView>();
    game.screens<MainUIBottomleftView, MainUIBottomRightCityView, MainUIBuildtoolView, MainUIMidRightView>();
    game.screens<MainUIBottomMrachQueueView, MainUIBottomRightWorldView, MainUICoordsView>();
}

}  // namespace corvanth
