/*
 * Chooses the drawing class for a plot's record, and adds what some buildings show beyond the base
 * plot: a countdown, a repair icon, a floating yield, woods over closed land. Creation and change
 * handlers run the base version first and then work out their own mark from the record. Each mark
 * is an owned object that is made when needed and reset when not, so a null pointer means that
 * nothing is shown.
 */
#include "package/scene/cityObject/CityBuildSos.h"

#include <algorithm>

#include "config/AttributeDefine.h"
#include "config/BuildDefine.h"
#include "config/BuildingRows.h"
#include "config/ConfigManager.h"
#include "core/GameMode.h"
#include "core/GameScene.h"
#include "core/managers/TimerManager.h"
#include "core/utils/TimeUtil.h"
#include "package/scene/model/SceneDefine.h"
#include "package/scene/view/CitySceneView.h"
#include "platform/scene/Actions.h"

namespace corvanth {

using SceneDefine::CITY_BUILD_ZORDER::UI;

std::unique_ptr<CityBuildBaseSo> CityBuildBaseSo::make(std::shared_ptr<CityBuildBaseVo> record, CitySceneView& view) {
    using namespace BUILD_TYPE;
    // Read before the moves below, since a moved-from record pointer is empty. A type that none of
    // the tests match gets the plain base class.
    const int type = record->getBuildType();
    if (BuildDefine::isResBuildType(type)) return std::make_unique<CityResBaseSo>(std::move(record), view);
    if (type == Trader) return std::make_unique<CityTraderSo>(std::move(record), view);
    if (type == Wall) return std::make_unique<CityWallSo>(std::move(record), view);
    if (type == Dock) return std::make_unique<CityDockSo>(std::move(record), view);
    if (type == LandBlock) return std::make_unique<CityLockLandSo>(std::move(record), view);
    return std::make_unique<CityBuildBaseSo>(std::move(record), view);
}

void CityTraderSo::showBuildHeadClickEff() {
    CityBuildBaseSo::showBuildHeadClickEff();
    destroyBuildHeadStateImg();
}

// --- dock -----------------------------------------------------------------------------------------------------------

CityDockSo::~CityDockSo() { Game->TimerManager.removeTimer(_awardTimerId); }

void CityDockSo::createRo() {
    CityBuildBaseSo::createRo();
    refreshAwardState();
}

void CityDockSo::onStateChange() {
    CityBuildBaseSo::onStateChange();
    refreshAwardState();
}

void CityDockSo::refreshAwardState() {
    // A state change can come while a timer is still running. The old one goes first, or two would
    // tick at once, and the id is 0 whenever no timer is held.
    Game->TimerManager.removeTimer(std::exchange(_awardTimerId, 0));
    if (!_vo->getCanGet()) _awardTimerId = Game->TimerManager.addTimer([this] { refreshAwardTimer(); }, 1);
    // Shows the right text at once instead of after the first tick, and drops the plate when the
    // award can be taken.
    refreshAwardTimer();
}

void CityDockSo::refreshAwardTimer() {
    const auto left = _vo->getRemainderTime();
    // Only the plate goes here. A running timer keeps ticking, so the plate returns if the record
    // later gives a time above 0.
    if (_vo->getCanGet() || left <= 0) return _timer.reset();
    if (!_timer) {
        _timer = std::make_unique<Plate>(uiLayer(), UI - 1, "com_item_numbg_1.png", nx::Size{100, 24}, 16, nx::Color{});
        // A new plate has neither scale nor place yet. This must follow the assignment, because
        // refreshUIShow skips a null _timer.
        refreshUIShow(_citySceneView.isBuildSelected());
    }
    _timer->setText(TimeUtil::getBuildRemainTime(left));
}

void CityDockSo::refreshUIShow(bool othersHidden) {
    CityBuildBaseSo::refreshUIShow(othersHidden);
    if (!_timer) return;
    constexpr float SIZE = 1.1f, BELOW_NAME = 30;
    // Dividing by the city's zoom keeps the plate the same size on screen. With rootScale 1 and a
    // zoom of 0.5 the scale is 2.2, and the plate hangs 66 city pixels below the name, which is 33
    // on screen, the same as at zoom 1.
    const float scale = SIZE * Game->Scene.rootScale / _citySceneView.getSceneScale();
    _timer->root.setScale(scale);
    _timer->root.setPosition(namePosition().x, namePosition().y - BELOW_NAME * scale);
}

// --- wall -----------------------------------------------------------------------------------------------------------

void CityWallSo::createRo() {
    CityBuildBaseSo::createRo();
    refreshWallFixIcon();
}

void CityWallSo::onStateChange() {
    CityBuildBaseSo::onStateChange();
    refreshWallFixIcon();
}

void CityWallSo::onBuildAttrChange(const BuildAttrChange& change) {
    CityBuildBaseSo::onBuildAttrChange(change);
    refreshWallFixIcon();
}

bool CityWallSo::getNeedFix() const {
    constexpr int BUILD_WALL_MAX_DEFENSE = 12;
    if (_citySceneView.isOnFire()) return true;
    // The limit is the sum of the local and the building's own value: 1000 and 200 give 1200, so
    // 900 asks for repair and 1200 does not. Fire asks for it whatever the numbers are.
    const auto most = _vo->getAttrLocalValue(BUILD_WALL_MAX_DEFENSE) + _vo->getBuildAttrValue(BUILD_WALL_MAX_DEFENSE);
    const auto present = _vo->getBuildAttrValue(BUILD_WALL_CUR_DEFENSE);
    return (present > 0 || _vo->isDefenseOver()) && present < most;  // 0 and not over: the server has not told it
}

void CityWallSo::refreshWallFixIcon() {
    if (!getNeedFix()) return _wallFixIcon.reset();
    // Runs on every state and attribute change, so an icon that already stands is kept instead of
    // being built again.
    if (_wallFixIcon) return;
    _wallFixIcon = std::make_unique<SpriteRo>("maincity_opt23.png");
    _wallFixIcon->setParent(&uiLayer(), UI + 100);
    _wallFixIcon->setPosition(position().x, position().y);
}

// --- resources ------------------------------------------------------------------------------------------------------

void CityResBaseSo::onBuildAttrChange(const BuildAttrChange& change) {
    CityBuildBaseSo::onBuildAttrChange(change);
    if (change.type == BUILD_PRODUCE_MAX) refreshBuildHeadStateIcon(false);
    if (change.type == BUILD_PRODUCE_OUTPUT_NUM && change.value != 0) refreshResNumLab(change.value);
}

// Holds one label at most: a yield that comes while the last one still rises replaces it.
void CityResBaseSo::refreshResNumLab(std::int64_t amount) {
    constexpr nx::Color GREEN{93, 213, 90, 255};
    constexpr float SECONDS = 2;
    _getResNumLab = std::make_unique<LabelRo>(30.f, GREEN);
    _getResNumLab->setParent(&uiLayer(), UI + 1);
    _getResNumLab->setPosition(position().x + 60, position().y + 60);
    _getResNumLab->label().setOutline({0, 0, 0, 200}, 2);
    _getResNumLab->setText("+" + std::to_string(amount));
    // Rises from (60, 60) to (120, 150) off the building's position in two seconds; the last step
    // then frees the label.
    _getResNumLab->runAction(nx::Sequence(nx::MoveTo(SECONDS, position() + nx::Vec2{120, 150}),
                                          nx::CallFunc([this] { _getResNumLab.reset(); })));
}

// --- land -----------------------------------------------------------------------------------------------------------

void CityLockLandSo::refreshBody() {
    if (!_vo->isLocked()) return _woods.clear();
    // Woods that stand are kept, so repeated refreshes cost nothing until the land is unlocked and
    // they are cleared.
    if (!_woods.empty()) return;
    const auto* look = std::find_if(BuildDefine::LOCK_LAND_RESIDS.begin(), BuildDefine::LOCK_LAND_RESIDS.end(),
                                    [&](const auto& land) { return land.landId == _vo->getLandId(); });
    if (look == BuildDefine::LOCK_LAND_RESIDS.end()) return;
    for (const CityLandRow& plot : Game->Config.getCityLand()) {
        // Takes the plots whose first limit equals this land's unlock level: at level 5, those
        // with a first limit of 5. The empty test must come before the list is indexed.
        if (plot.key >= BUILD_TYPE::LandBlock || plot.limit_list.empty() || plot.limit_list[0].value != _vo->getUnLockLv())
            continue;
        _woods.push_back(makeBody(look->effect, plot.deep + look->order));
        _woods.back()->setPosition(static_cast<float>(plot.site_x), static_cast<float>(plot.site_y));
        _woods.back()->setFlipX(plot.key % 2 == 1);  // no two neighbours alike
    }
}

}  // namespace corvanth
