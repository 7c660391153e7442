/*
 * Adds a countdown plate to the base plot. Creation and state changes restart a timer through
 * refreshAwardState, each tick rewrites the text from the record, and refreshUIShow fits the plate
 * to the zoom.
 */
#include "package/scene/cityObject/CityDockSo.h"

#include "core/GameMode.h"
#include "core/GameScene.h"
#include "core/utils/TimeUtil.h"
#include "package/scene/model/SceneDefine.h"
#include "package/scene/view/CitySceneView.h"

namespace corvanth {

using SceneDefine::CITY_BUILD_ZORDER::UI;

void CityDockSo::createRo() {
    CityBuildBaseSo::createRo();
    refreshAwardState();
}

void CityDockSo::onStateChange() {
    CityBuildBaseSo::onStateChange();
    refreshAwardState();
}

void CityDockSo::refreshAwardState() {
    // Stopped first on each state change, so a dock whose award can be taken has no timer left
    // running.
    _awardTimer.stop();
    if (!_vo->getCanGet()) _awardTimer.every(1, [this] { refreshAwardTimer(); });
    refreshAwardTimer();
}

void CityDockSo::refreshAwardTimer() {
    const auto left = _vo->getRemainderTime();
    if (_vo->getCanGet() || left <= 0) return _timer.reset();
    if (!_timer) {
        _timer = std::make_unique<Plate>(uiLayer(), UI - 1, "com_item_numbg_1.png", nx::Size{100, 24}, 16, nx::Color{});
        // Must follow the assignment: refreshUIShow returns early without a plate, and the new one
        // would keep its default place and scale.
        refreshUIShow(_citySceneView.isBuildSelected());
    }
    _timer->setText(TimeUtil::getBuildRemainTime(left));
}

void CityDockSo::refreshUIShow(bool othersHidden) {
    CityBuildBaseSo::refreshUIShow(othersHidden);
    if (!_timer) return;
    constexpr float SIZE = 1.1f, BELOW_NAME = 30;
    const float scale = SIZE * Game->Scene.rootScale / _citySceneView.getSceneScale();
    _timer->root.setScale(scale);
    _timer->root.setPosition(namePosition().x, namePosition().y - BELOW_NAME * scale);
}

}  // namespace corvanth
