// The main screen.
#include "core/FeatureRegistry.h"
#include "package/mainUI/MainUIController.h"
#include "package/mainUI/view/MainUIBottomMrachQueueView.h"
#include "package/mainUI/view/MainUIBottomRightCityView.h"
#include "package/mainUI/view/MainUIBottomRightWorldView.h"
#include "package/mainUI/view/MainUIBottomView.h"
#include "package/mainUI/view/MainUIBottomleftView.h"
#include "package/mainUI/view/MainUIBuildtoolView.h"
#include "package/mainUI/view/MainUICoordsView.h"
#include "package/mainUI/view/MainUIMidRightView.h"
#include "package/mainUI/view/MainUIMoneyBarView.h"
#include "package/mainUI/view/MainUIRunningView.h"
#include "package/mainUI/view/MainUITopTipView.h"
#include "package/mainUI/view/MainUITopcenterView.h"
#include "package/mainUI/view/MainUITopleftView.h"
#include "package/mainUI/view/MainUIToprightView.h"
#include "package/mainUI/view/MainUIView.h"

namespace corvanth {

void mainUIFeature(FeatureRegistry& game) {
    game.controller<MainUIController>();
    game.screens<MainUIView, MainUIMoneyBarView, MainUITopTipView, MainUIRunningView>();
    game.screens<MainUITopleftView, MainUITopcenterView, MainUIToprightView, MainUIBottomView>();
    game.screens<MainUIBottomleftView, MainUIBottomRightCityView, MainUIBuildtoolView, MainUIMidRightView>();
    game.screens<MainUIBottomMrachQueueView, MainUIBottomRightWorldView, MainUICoordsView>();
}

}  // namespace corvanth
