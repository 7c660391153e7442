/*
 * Keeps a countdown plate under the dock's name. refreshPieces makes the plate and starts a
 * one-second tick; refreshAwardTimer draws the time left, and hides the plate and stops the tick
 * once the award can be taken or no time is left. refreshUIShow uses the plate unchecked, so
 * refreshPieces has to come first.
 */
#include "package/land/city/objects/CityDockSo.h"

#include "core/SceneDefine.h"
#include "core/utils/TimeUtil.h"
#include "package/land/city/objects/label/LabelStyle.h"

namespace corvanth {
namespace {

constexpr BuildPlate::Look COUNTDOWN_LOOK{"com_item_numbg_1.png", 24, 16, {255, 255, 255, 255}};
constexpr float BELOW_NAME = 30;

}  // namespace

void CityDockSo::refreshPieces() {
    CityBuildBaseSo::refreshPieces();
    if (!_countdown)
        _countdown = std::make_unique<BuildPlate>(uiLayer(), SceneDefine::CITY_BUILD_ZORDER::UI - 1, COUNTDOWN_LOOK);
    // Started before the first refresh, so that a refresh with nothing to await can stop it again.
    _awardTimer.every(1, [this] { refreshAwardTimer(); });
    refreshAwardTimer();
}

void CityDockSo::refreshAwardTimer() {
    const auto left = _vo->getRemainderTime();
    const bool isAwaited = !_vo->getCanGet() && left > 0;
    _countdown->setVisible(isAwaited);
    if (!isAwaited) return _awardTimer.stop();
    _countdown->setText(TimeUtil::getBuildRemainTime(left));
}

void CityDockSo::refreshUIShow(const LabelStyle& style) {
    CityBuildBaseSo::refreshUIShow(style);
    const nx::Vec2 name = namePosition();
    _countdown->setScale(style.nameScale);
    // The gap scales with the plate: 30 at scale 1, 15 at 0.5.
    _countdown->setPosition(name.x, name.y - BELOW_NAME * style.nameScale);
}

}  // namespace corvanth
