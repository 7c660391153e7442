/*
 * Carries what screens about one building share: a half-transparent backdrop, camera moves to the
 * building, and closing on a tap above the panel or when the plot changes. _buildVo must be set
 * before the camera is sent to the building, and deactive drops it.
 */
#include "package/land/building/widgets/BuildPanelView.h"

#include "config/defines/BuildDefine.h"
#include "core/events/CityEvents.h"
#include "core/utils/PathUtil.h"
#include "package/land/building/model/vo/CityBuildBaseVo.h"
#include "package/land/scene/SceneController.h"
#include "platform/widget/Widget.h"

namespace corvanth {
namespace {

constexpr float MASK_ALPHA = 0.5f;  // the building is part of the screen

}  // namespace

void BuildPanelView::bindAllEvents() {
    FullScreenViewMaster::bindAllEvents();
    bindEvent(&root(), &nx::Widget::TouchEnded, &BuildPanelView::onTouchEnded);
}

void BuildPanelView::addAllGlobalEventHandler() {
    FullScreenViewMaster::addAllGlobalEventHandler();
    addGlobalEventHandler(Event::REBUILD_BUILD_SO, &BuildPanelView::onPlotChange);
}

void BuildPanelView::initUI() {
    FullScreenViewMaster::initUI();
    setPanelBg(PathUtil::getPngPath("panelbg_mask"));
    get("fullScreen_img_bg").setAlpha(MASK_ALPHA);
}

void BuildPanelView::deactive() {
    FullScreenViewMaster::deactive();
    // The building is dropped before the event goes out, so its handlers already find getCurViewVo
    // empty.
    _buildVo.reset();
    ctrl<SceneController>().mainCityBackToPrePosScale();
    fireGlobalEvent(Event::BUILD_MASK_VIEW_CHANGE);
}

void BuildPanelView::jumpToBuild() const {
    ctrl<SceneController>().mainCityJumpToBuild(_buildVo->getLandId(), BuildDefine::JumpToBuildOffsetY);
}

void BuildPanelView::flyToBuild() const {
    ctrl<SceneController>().mainCityFlyToBuild(_buildVo->getLandId(), BuildDefine::JumpToBuildOffsetY);
}

// Its building has been pulled down or moved away, and another may stand there now.
void BuildPanelView::onPlotChange(const CityBuildBaseVo& plot) {
    // Plots are told apart by address, so the event must pass the very object held in _buildVo.
    if (&plot == _buildVo.get()) closeUI();
}

void BuildPanelView::onTouchEnded(const nx::TouchEvent& event) {
    const nx::Widget& panel = get("img_bottomBg");
    // The panel's upper edge is taken in world coordinates: with the edge at 400, a touch released
    // at 450 closes the screen and one at 300 doesn't.
    if (event.touch.position.y > panel.toWorld({0, panel.getHeight()}).y) closeUI();
}

}  // namespace corvanth
