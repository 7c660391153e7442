// The part of SceneController that knows the city's camera and what lies over the city.
#include <algorithm>
#include <utility>

#include "core/GameMode.h"
#include "core/GameScene.h"
#include "core/managers/UIManager.h"
#include "core/utils/ScreenAdapter.h"
#include "package/common/global/model/KingData.h"
#include "package/land/building/BuildController.h"
#include "package/land/city/objects/CityBuildBaseSo.h"
#include "package/land/city/view/CitySceneView.h"
#include "package/land/city/view/MainCityUIView.h"
#include "package/land/scene/SceneController.h"

namespace corvanth {
namespace {

// City heights grow upwards, so a larger value stands higher on the screen.
float nameHeight(const CityBuildBaseVo& building) {
    return static_cast<float>(building.getPositionY() + building.getNamePosY());
}

// How far above the middle of the screen the monarch's panel ends, in design units.
float belowMonarch() {
    // Counted from the middle because the camera's place is the city point shown there. With a
    // height of 1280 and bars of 80 and 160 this gives 640 - 80 - 160 = 400.
    const ScreenAdapter& screen = Game->ScreenAdapter;
    return screen.adjustDesignSize.height / 2 - screen.moneyBarHeight - screen.mainuiTopHeight;
}

// The camera's place from which the name of a building is to the right of the builders, if it is less than `room` below
// the monarch.
nx::Vec2 besideBuilders(const CityBuildBaseVo& building, nx::Vec2 center, float scale, float room) {
    constexpr float TO_THE_RIGHT = 45;  // design units
    // City points per design unit: UIScale turns design units into pixels, and dividing by the
    // scene's scale turns pixels into city points.
    const float unit = Game->ScreenAdapter.UIScale / scale;
    // The camera only ever moves left here, which shifts the building right until its middle is at
    // least 45 design units right of the screen's. A camera already far enough left stays put.
    if (nameHeight(building) - center.y > (belowMonarch() - room) * unit)
        center.x = std::min(center.x, static_cast<float>(building.getPositionX()) - TO_THE_RIGHT * unit);
    return center;
}

// How high the camera must be for the name of a building to be `room` below the monarch.
float placeBelow(const CityBuildBaseVo& building, float room, float scale) {
    // For a name at 3000, 400 units down to the monarch's panel, a room of 120, UIScale 1 and
    // scale 0.8: 3000 - 280 / 0.8 = 2650. A higher camera puts the name lower still, so callers
    // take this as a minimum.
    return nameHeight(building) - (belowMonarch() - room) * Game->ScreenAdapter.UIScale / scale;
}

// The camera's place from which neither the monarch's panel nor the builders cover a building's name and what waits
// above it.
nx::Vec2 besidePanels(const CityBuildBaseVo& building, nx::Vec2 center, float scale) {
    constexpr float LABELS = 120;  // design units
    const ScreenAdapter& screen = Game->ScreenAdapter;
    // Height comes first, since besideBuilders judges by the final height whether the name is
    // still level with the builders.
    center.y = std::max(center.y, placeBelow(building, LABELS, scale));
    return besideBuilders(building, center, scale, screen.buildersHeight + LABELS);
}

}  // namespace

// --- where things are -----------------------------------------------------------------------------------------------

nx::Vec2 SceneController::getStartPoint() const {
    // The palace is what everything begins with; a new player also sees the land where his first farms will stand.
    constexpr nx::Vec2 MIDDLE{3295, 2850}, FOR_NEWCOMERS{3420, 2610};
    // From this city level on the view is centred on MIDDLE and only its x may give way; below it
    // x is fixed and only y may rise.
    constexpr int GROWN = 3;
    constexpr float NAME = 20;
    const BuildModel& city = model<BuildModel>();
    const CityBuildBaseVo* palace = city.getBuildVoByBuildType(BUILD_TYPE::King);
    const float scale = Game->Scene.CITY_INITSCALE, builders = Game->ScreenAdapter.buildersHeight;
    if (kingData().mainCityLevel >= GROWN)
        return palace ? besideBuilders(*palace, MIDDLE, scale, builders + NAME) : MIDDLE;
    nx::Vec2 start = FOR_NEWCOMERS;  // with the names below his only builder
    // The building that needs the higher camera decides, and one that is missing is passed over.
    // With a builders' height of 150 each name gets 150 / 3 + 20 = 70 units of room.
    for (const int type : {BUILD_TYPE::King, BUILD_TYPE::WelfareHouse})
        if (const auto* building = city.getBuildVoByBuildType(type))
            start.y = std::max(start.y, placeBelow(*building, builders / 3 + NAME, scale));
    return start;
}

// Before the city is first entered, this and the next method answer with the view it would start
// from, so that sums based on them still work.
float SceneController::getMainCityScale() const {
    return _mainCityScene ? _mainCityScene->getSceneScale() : Game->Scene.CITY_INITSCALE;
}
nx::Vec2 SceneController::getMainCityCenterPtInScreen() const {
    return _mainCityScene ? _mainCityScene->getCenter() : getStartPoint();
}
nx::Vec2 SceneController::getScreenPtByScenePt(nx::Vec2 point) const {
    if (_mainCityScene) return _mainCityScene->getScreenPtByScenePt(point);
    // Without a city view every point is answered with the middle of the screen.
    return {Game->Settings.width / 2.f, Game->Settings.height / 2.f};
}
nx::Rect SceneController::getSceneRectInScreen() const {
    if (!_mainCityScene) return {};
    const float scale = _mainCityScene->getSceneScale();
    // The scene's position is its shift in pixels, so the visible corner is the opposite of it in
    // city points. A position of -500 at scale 0.5 gives 1000, and a screen 1280 wide then shows
    // 2560 city points.
    const nx::Vec2 corner = -_mainCityScene->getScenePosition() / scale;
    return {corner.x, corner.y, static_cast<float>(Game->Settings.width) / scale,
            static_cast<float>(Game->Settings.height) / scale};
}
std::optional<nx::Vec2> SceneController::getBuildPositionInStage(int landId, bool aboveName) const {
    const CityBuildBaseSo* build = _mainCityScene ? _mainCityScene->getBuildSo(landId) : nullptr;
    return build ? std::optional(build->getBuildPositionInStage(aboveName)) : std::nullopt;
}

// --- the camera -----------------------------------------------------------------------------------------------------

void SceneController::setScreenCenterInMainCityPt(nx::Vec2 point, bool animated, std::optional<float> scale,
                                                  float seconds, std::function<void()> arrived) {
    if (!_mainCityScene) return;
    // The time and the callback serve the flight only; the instant way below uses neither.
    if (animated) return _mainCityScene->jumpToPos(point, scale, seconds, std::move(arrived));
    // The scale goes first, because where the scene must stand to centre a point depends on it.
    if (scale) _mainCityScene->setSceneScale(*scale);
    _mainCityScene->flashToPos(point);
}

void SceneController::mainCityJumpToOffset(double x, double y) {
    setScreenCenterInMainCityPt(getMainCityCenterPtInScreen() + nx::Vec2{x, y}, true);
}

void SceneController::mainCityScaleTo(float scale, float seconds) {
    // Aiming at the present centre leaves the place as it is and changes the scale alone.
    setScreenCenterInMainCityPt(getMainCityCenterPtInScreen(), true, scale, seconds);
}

void SceneController::setMainCityScaleDelta(float delta) {
    if (_mainCityScene) _mainCityScene->setSceneScaleDelta(delta);
}

void SceneController::flashTo(CityBuildBaseVo* record, bool click) {
    if (!record || !_mainCityScene) return;
    // The building goes to the very middle at the present scale, with no allowance for the panels,
    // unlike in mainCityFlyToBuild.
    _mainCityScene->flashToPos({record->getPositionX(), record->getPositionY()});
    if (click) ctrl<BuildController>().clickOneBuild(*record);
}
void SceneController::mainCityFlashToBuildByType(int type, bool click) {
    flashTo(model<BuildModel>().getBuildVoByBuildType(type), click);
}
void SceneController::mainCityFlashToBuildByLandId(int landId, bool click) {
    flashTo(model<BuildModel>().getBuildVo(landId), click);
}

void SceneController::mainCityJumpToBuild(int landId, float offsetY, std::function<void()> arrived, bool click) {
    const auto& model = corvanth::model<BuildModel>();
    // Checked before _preView is touched, so a jump that cannot happen keeps the way back.
    if (!model.getBuildVo(landId) || !_mainCityScene) return;
    // Each jump replaces the old way back, and without the flag leaves none. The view must be
    // taken before the flight starts.
    _preView.reset();
    if (model.getBuildJumpBackFlag()) _preView = {getMainCityCenterPtInScreen(), getMainCityScale()};
    mainCityFlyToBuild(landId, offsetY, std::move(arrived), click);
}

void SceneController::mainCityFlyToBuild(int landId, float offsetY, std::function<void()> arrived, bool click) {
    constexpr float NEARER = 0.1f, MUCH_NEARER = 0.2f;
    const CityBuildBaseVo* record = model<BuildModel>().getBuildVo(landId);
    if (!record) return;
    // Counted from the fixed starting scale, not the present one, so repeated flights do not come
    // nearer and nearer.
    const float scale = Game->Scene.CITY_INITSCALE + (BuildDefine::isOneOf(landId, {31, 46}) ? MUCH_NEARER : NEARER);
    // offsetY is in screen pixels: 110 at scale 1.1 raises the camera by 100 city points and so
    // shows the building lower.
    const nx::Vec2 at{record->getPositionX(), static_cast<float>(record->getPositionY()) + offsetY / scale};
    // A click asks for room beside the panels even when the offset is negative.
    const bool isAmongPanels = click || offsetY >= 0;  // a building's screen hides them, and lies below it
    setScreenCenterInMainCityPt(isAmongPanels ? besidePanels(*record, at, scale) : at, true, scale, FLIGHT_TIME,
                                [landId, arrived = std::move(arrived), click] {
                                    // Looked up again by its id, since the building may have gone
                                    // during the flight and a kept pointer would dangle. The
                                    // callback runs even then, after the click if there is one.
                                    CityBuildBaseVo* still = corvanth::model<BuildModel>().getBuildVo(landId);
                                    if (click && still) ctrl<BuildController>().clickOneBuild(*still);
                                    if (arrived) arrived();
                                });
}

void SceneController::mainCityBackToPrePosScale() {
    // Taking the view empties it, so a second call does nothing until another jump stores one.
    if (const auto view = std::exchange(_preView, {})) setScreenCenterInMainCityPt(view->center, true, view->scale);
}

// --- what lies over the city ----------------------------------------------------------------------------------------

void SceneController::mainCityShowLine(const std::vector<nx::Vec2>& points) {
    if (_mainCityScene) _mainCityScene->showMoveLine(points);
}
void SceneController::palyGetResItemHarvestAction(const CityBuildBaseVo& record) {
    // The view outlives a visit, so its existence alone does not mean that the city is showing.
    if (_mainCityScene && isInCity()) _mainCityScene->palyGetResItemHarvestAction(record);
}
void SceneController::cityBuildClick(CityBuildBaseVo& record) {
    // The record must be owned by a shared_ptr, or shared_from_this throws.
    Game->UI.openUI<MainCityUIView>(nullptr, record.shared_from_this());
}
bool SceneController::onBackKey() {
    // The key is taken only when the ring is open and no dialog is; otherwise the ring stays as it
    // is.
    if (!getView<MainCityUIView>() || Game->UI.isDialogOpen()) return false;
    hideBuildOpt();
    return true;
}
void SceneController::hideBuildOpt() { Game->UI.closeUI<MainCityUIView>(); }
void SceneController::reposSceneUI() {
    // The ring has to follow its building whenever the camera moves; with no ring open there is
    // nothing to do.
    if (auto* ring = getView<MainCityUIView>()) ring->setLayerPosition();
}

}  // namespace corvanth
