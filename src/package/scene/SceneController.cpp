/*
 * Switches between the city and the world map, steers the city's camera and keeps both scenes in
 * step with login and reconnect. enterScene puts up the loading screen and leaves the work to
 * changeScene one frame later, which exits the old scene, enters the new one and fires MapChange.
 * _curScene only points at one of the two scenes held here and is null in between. The city scene
 * is made on first entry and then kept while the player is on the world map, so its methods check
 * for it before use.
 */
#include "package/scene/SceneController.h"

#include "config/ConfigManager.h"
#include "config/rows/BuildingRows.h"
#include "config/rules/WorldTerrain.h"
#include "core/GameMode.h"
#include "core/GameScene.h"
#include "core/events/BagEvents.h"
#include "core/events/CityEvents.h"
#include "core/events/SessionEvents.h"
#include "core/events/WarEvents.h"
#include "core/events/WorldEvents.h"
#include "core/managers/Audio.h"
#include "core/managers/KeybordManager.h"
#include "core/managers/Timer.h"
#include "core/managers/TimerManager.h"
#include "core/managers/UIManager.h"
#include "core/mvc/TipsMessage.h"
#include "package/buff/model/BuffModel.h"
#include "package/building/BuildController.h"
#include "package/global/model/KingData.h"
#include "package/loading/LoadingController.h"
#include "package/loading/PreLoadUtil.h"
#include "package/popup/PopupController.h"
#include "package/scene/cityObject/CityBuildBaseSo.h"
#include "package/scene/model/sceneVo/MarchVo.h"
#include "package/scene/view/CitySceneView.h"
#include "package/scene/view/MainCityUIView.h"
#include "package/scene/view/WorldScene.h"
#include "package/scene/view/citymap/CityGroundPictures.h"
#include "platform/Engine.h"
#include "platform/io/Files.h"

namespace corvanth {
namespace {

using namespace SceneDefine;

// In seconds.
constexpr float MISSION_DELAY = 1.5f;

}  // namespace

SceneController::SceneController() = default;
// _curScene doesn't own its scene; it is cleared before the members that do are destroyed.
SceneController::~SceneController() { _curScene = nullptr; }

void SceneController::init() {
    BaseController::init();
    const auto& lands = Game->Config.getConfig<CityLandRow>();
    // The ground pictures get their own copy of the land rows.
    nx::Engine::get().pictures().addSource(std::make_shared<CityGroundPictures>(
        Game->Files.read("map/city.json").value_or(""), std::vector<CityLandRow>(lands.begin(), lands.end())));
    // F6 enlarges and F7 shrinks by 0.05 a press. Both scenes are told.
    for (auto [key, delta] : {std::pair{nx::Key::F6, 0.05f}, {nx::Key::F7, -0.05f}})
        Game->KeybordManager.addKey(key, [this, delta = delta] {
            setMainCityScaleDelta(delta);
            setWorldSceneScaleDelta(delta);
        });
    Game->KeybordManager.addKey(nx::Key::F11, [this] {
        if (_mainCityScene) _mainCityScene->test();
    });
}

void SceneController::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::INIT_BUILDER_DATA, &SceneController::onInitBuilderData);
    addGlobalEventHandler(Event::REQ_CHANGE_SCENE, &SceneController::onReqChangeScene);
    addGlobalEventHandler(Event::REBUILD_BUILD_SO, &SceneController::onRebuildBuildSo);
    addGlobalEventHandler(Event::BUILD_REMOVE, &SceneController::onBuildRemove);
    addGlobalEventHandler(Event::MAINCITYEFFECT_RESET, &SceneController::onEffectReset);
    addGlobalEventHandler(Event::CITYSCENE_MOVEEFF_RESET, &SceneController::onMoveEffectReset);
    addGlobalEventHandler(Event::BUFF_DATA_UPDATE, &SceneController::refreshCityFire);
    addGlobalEventHandler(Event::MapChange, &SceneController::refreshCityFire);
    addGlobalEventHandler(Event::BUILD_WALL_FIRE_STATE_CHANGE, &SceneController::checkWallDefense);
    addGlobalEventHandler(Event::EnterGameScene, &SceneController::onEnterGame);
    addGlobalEventHandler(Event::WANTED_NUM_CHANGE, &SceneController::onWantedChange);
    addGlobalEventHandler(Event::Beacon_Troop_Num_Change, &SceneController::onBeaconTroopChange);
    addGlobalEventHandler(Event::OPEN_BEACON_LOG, &SceneController::onOpenBeaconLog);
}

// --- which scene ----------------------------------------------------------------------------------------------------

std::optional<int> SceneController::getCurSceneType() const {
    return _curScene ? std::optional(_curScene->getSceneType()) : std::nullopt;
}

void SceneController::enterScene(int sceneType) {
    _lastSceneType = getCurSceneType();
    // A request for the scene already shown stops here, before music or loading screen change.
    if (_lastSceneType == sceneType) return;
    const bool toCity = sceneType == CITY_SCENE_TYPE;
    Game->Audio.changeSceneMusicAndEffect(sceneType);
    auto& loading = ctrl<LoadingController>();
    loading.showLoading(toCity ? LoadingType::EnterCity : LoadingType::EnterWorld);
    // Runs when the loading screen closes. It asks again where the player is, since changeScene
    // may have turned the switch down.
    loading.setCloseCallback([this] {
        if (isInCity()) _mainCityScene->playEnterCityEffect();
    });
    ctrl<BuildController>().endMoveBuildOpt();
    Game->TimerManager.delayToNextFrame([this, sceneType] { changeScene(sceneType); });
}

void SceneController::changeScene(int sceneType) {
    // A frame has passed since enterScene. If the player has gone back to the login by then, the
    // buildings are gone and no scene may be entered; a second request for the same scene ends
    // here too.
    const bool backAtLogin = model<BuildModel>().getCityBuildDic().empty();
    if (backAtLogin || getCurSceneType() == sceneType) return;
    exitScene();
    Game->UI.closeAllDialogOpenUI();
    hideBuildOpt();
    if (sceneType == CITY_SCENE_TYPE)
        enterMainCity();
    else
        enterWorldCity();
    // Once per login, as backLogin sets the flag again. It comes after the dialogs were closed, so
    // its message stays up.
    if (std::exchange(_firstEnter, false)) checkWallDefense();
    fireGlobalEvent(Event::MapChange, sceneType);
    if (isInWorld()) execuMissionOnSceneChange();  // last, or the change would close what it opens
}

void SceneController::enterMainCity() {
    if (!_mainCityScene) _mainCityScene = std::make_unique<CitySceneView>();
    _curScene = _mainCityScene.get();
    _curScene->enter();
    // In the city a waiting mission starts only after this delay; exitScene stops the timer if the
    // player leaves sooner.
    _missionTimer = Game->Timer.delayCallback(MISSION_DELAY, [this] { execuMissionOnSceneChange(); });
}

void SceneController::enterWorldCity() {
    // Needed on each entry, because backLogin throws the world scene away.
    preInitWorldMap();
    PreLoadUtil::Tasks loads;
    PreLoadUtil::preloadWorldEffect(loads);
    for (const auto& load : loads) load();
    // The jump target lives in the model and would be wiped by clearAllInfo, so it is taken out
    // first and put back.
    const auto jump = getModel().getJumpTilePos();
    getModel().clearAllInfo();  // what was still on its way when the last visit ended
    if (jump) getModel().setJumpTilePos(*jump);
    _curScene = _worldScene.get();
    _curScene->enter();
    // Without a jump target the map opens at the player's own city.
    reqWorldMapInfoByPos(jump ? TilePos{jump->x, jump->y} : WorldGeometry::OWN_CITY);
}

void SceneController::exitScene() {
    // Read first, because the next line clears _curScene and isInWorld could no longer tell.
    const bool leavesWorld = isInWorld();
    // _curScene is already null while the old scene's exit runs.
    if (_curScene) std::exchange(_curScene, nullptr)->exit();
    Game->Timer.stopDelayCallback(_missionTimer);
    // What follows concerns only the world: its menu, the notice to the server and the map data
    // held in the model.
    if (!leavesWorld) return;
    ctrl<PopupController>().closeMenu();
    reqLeaveWorldScene();
    getModel().clearAllInfo();
}

// A city whose wall has fallen is moved by the server: the player is shown where to.
void SceneController::checkWallDefense() {
    const CityBuildBaseVo* wall = model<BuildModel>().getBuildVoByBuildType(BUILD_TYPE::Wall);
    if (!wall || !wall->isDefenseOver()) return;
    // Where the player is gets checked when he confirms, not when the message appears. On the
    // world map the view moves to his city; from the city the scene changes first, and
    // enterWorldCity asks for that place.
    const auto showNewPlace = [this] {
        if (isInWorld()) {
            Game->UI.closeAllDialogOpenUI();
            reqWorldMapInfoByPos(WorldGeometry::OWN_CITY);
        } else {
            fireGlobalEvent(Event::REQ_CHANGE_SCENE, {WORLD_SCENE_TYPE});
        }
        updateWarningShow();
    };
    openTipsMessage({.msg = lang(10283), .okCallBack = showNewPlace, .isShowCancel = false, .useSecond = true});
}

void SceneController::execuMissionOnSceneChange() {
    // Taken out before it runs, so it runs once and may itself set the next mission.
    if (const auto mission = std::exchange(_mission, nullptr)) mission();
}

// Prepares the world map while the game starts, ahead of the first visit.
std::vector<std::function<void()>> SceneController::getStartTasks() {
    return {[this] { preInitWorldMap(); }};
}

void SceneController::gameStartCallback() {
    reqPlayerHelpInfo(kingData().kingId);
    reqPlayerMarchInfo();
}

void SceneController::reconnect() {
    SceneModel& store = getModel();
    if (isInWorld()) {
        // Must be read before the scene is cleared, as the same spot is requested again below.
        const TilePos centre = _worldScene->getCurDisplayPos();
        _worldScene->clearInfoByReconnect();
        store.clearAllInfo();
        store.clearCache();
        store.setInit(true);  // the camera stays where it is
        reqWorldMapInfoByPos(centre);
        gameStartCallback();
    }
    // Done in the city as well, where nothing else is reloaded.
    store.initSearchInfo();
}

// A player who was only just created comes back from a dropped line by a whole login.
void SceneController::onEnterGame(const GameEntry& entry) {
    // On the world map the reload includes the aid, so the rest of this method is for a player
    // elsewhere.
    if (!entry.isReconnect && isInWorld()) reconnect();
    if (isInWorld()) return;
    // The server's list only adds to the aid that is held, and some of that may have left unheard.
    std::vector<Id64> aid;
    // The ids are gathered first, so the list isn't changed while it is being walked through.
    for (const MarchVo* march : getModel().getSoldierAidList()) aid.push_back(march->getId());
    getModel().deleteHelpInfo(aid);
    if (!aid.empty()) reqPlayerHelpInfo(kingData().kingId);
}

void SceneController::backLogin() {
    hideBuildOpt();
    // Must come before the world scene is destroyed, since _curScene may point at it. The city
    // scene is only emptied and serves again after the next login.
    exitScene();
    if (_mainCityScene) _mainCityScene->clear();
    _worldScene.reset();
    _firstEnter = true;
    _mission = nullptr;
    _preView.reset();
}

void SceneController::onInitBuilderData() {
    enterScene(CITY_SCENE_TYPE);
    fireGlobalEvent(Event::CITY_SCENEVIEW_INITED);
}
void SceneController::onReqChangeScene(const SceneRequest& request) {
    enterScene(request.sceneType);
    getModel().initSearchInfo();
}
void SceneController::onRebuildBuildSo(const CityBuildBaseVo& record) {
    // Before the first visit there is no city scene and nothing to rebuild; the handlers below
    // rest on the same check.
    if (_mainCityScene) _mainCityScene->rebuildOneBuild(record);
}
void SceneController::onBuildRemove(int landId) {
    if (_mainCityScene) _mainCityScene->removeOneBuild(landId);
}
void SceneController::onEffectReset() {
    if (_mainCityScene) _mainCityScene->createSceneEffects();
}
void SceneController::onMoveEffectReset() {
    if (_mainCityScene) _mainCityScene->createMoveSceneEffects();
}
void SceneController::refreshCityFire() {
    if (_mainCityScene) _mainCityScene->refreshCityFire(model<BuffModel>().isOnFire());
}

// --- where things are -----------------------------------------------------------------------------------------------

nx::Vec2 SceneController::getStartPoint() const {
    // The palace is what everything begins with; a new player also sees the land where his first farms will stand.
    constexpr nx::Vec2 MIDDLE{3295, 2850}, FOR_NEWCOMERS{3420, 2610};
    // City levels 1 and 2 start at the newcomers' point, 3 and above at the middle.
    constexpr int GROWN = 3;
    return kingData().mainCityLevel < GROWN ? FOR_NEWCOMERS : MIDDLE;
}

float SceneController::getMainCityScale() const {
    // Before the city exists, the scale it will start with stands in.
    return _mainCityScene ? _mainCityScene->getSceneScale() : Game->Scene.CITY_INITSCALE;
}
nx::Vec2 SceneController::getMainCityCenterPtInScreen() const {
    return _mainCityScene ? _mainCityScene->getCenter() : getStartPoint();
}
nx::Vec2 SceneController::getScreenPtByScenePt(nx::Vec2 point) const {
    if (_mainCityScene) return _mainCityScene->getScreenPtByScenePt(point);
    return {Game->Settings.width / 2.f, Game->Settings.height / 2.f};
}
nx::Rect SceneController::getSceneRectInScreen() const {
    if (!_mainCityScene) return {};
    const float scale = _mainCityScene->getSceneScale();
    // The result is the visible part in the city's own measure. With the scene at (-600, -400) and
    // a scale of 0.5, the corner is (1200, 800), and a screen 1000 wide covers 2000 of the city.
    const nx::Vec2 corner = -_mainCityScene->getScenePosition() / scale;
    return {corner.x, corner.y, static_cast<float>(Game->Settings.width) / scale,
            static_cast<float>(Game->Settings.height) / scale};
}
std::optional<nx::Vec2> SceneController::getBuildPositionInStage(int landId, bool aboveName) const {
    // Empty if there is no city scene or nothing stands on that land.
    const CityBuildBaseSo* build = _mainCityScene ? _mainCityScene->getBuildSo(landId) : nullptr;
    return build ? std::optional(build->getBuildPositionInStage(aboveName)) : std::nullopt;
}

// --- the camera -----------------------------------------------------------------------------------------------------

void SceneController::setScreenCenterInMainCityPt(nx::Vec2 point, bool animated, std::optional<float> scale,
                                                  float seconds, std::function<void()> arrived) {
    if (!_mainCityScene) return;
    // Only a flight uses the seconds and calls arrived; the instant way below does neither.
    if (animated) return _mainCityScene->jumpToPos(point, scale, seconds, std::move(arrived));
    // Set first, so that flashToPos already works with the new scale.
    if (scale) _mainCityScene->setSceneScale(*scale);
    _mainCityScene->flashToPos(point);
}

void SceneController::mainCityJumpToOffset(double x, double y) {
    setScreenCenterInMainCityPt(getMainCityCenterPtInScreen() + nx::Vec2{x, y}, true);
}

void SceneController::mainCityScaleTo(float scale, float seconds) {
    setScreenCenterInMainCityPt(getMainCityCenterPtInScreen(), true, scale, seconds);
}

void SceneController::setMainCityScaleDelta(float delta) {
    if (_mainCityScene) _mainCityScene->setSceneScaleDelta(delta);
}

void SceneController::flashTo(CityBuildBaseVo* record, bool click) {
    if (!record || !_mainCityScene) return;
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
    constexpr float NEARER = 0.1f, MUCH_NEARER = 0.2f;
    // The local name hides the function of the same name, which is why the calls in this method
    // spell out the namespace.
    const auto& model = corvanth::model<BuildModel>();
    const CityBuildBaseVo* record = model.getBuildVo(landId);
    if (!record || !_mainCityScene) return;
    // Without the flag an older view is forgotten, so a later call to go back does nothing.
    if (!model.getBuildJumpBackFlag())
        _preView.reset();
    else if (!_preView)  // from one screen to the next: the way back leads to where it all began
        _preView = View{getMainCityCenterPtInScreen(), getMainCityScale()};
    // These two lands are shown closer than the rest.
    const float scale = Game->Scene.CITY_INITSCALE + (landId == 31 || landId == 46 ? MUCH_NEARER : NEARER);
    // offsetY is meant in screen measure and is divided by the scale to fit the city's: 120 at a
    // scale of 0.8 becomes 150.
    const nx::Vec2 at{record->getPositionX(), static_cast<float>(record->getPositionY()) + offsetY / scale};
    setScreenCenterInMainCityPt(at, true, scale, FLIGHT_TIME, [landId, arrived = std::move(arrived), click] {
        // Looked up again by land, because the building may be gone by the end of the flight. The
        // click comes before the caller's callback, which runs even without a building.
        CityBuildBaseVo* still = corvanth::model<BuildModel>().getBuildVo(landId);
        if (click && still) ctrl<BuildController>().clickOneBuild(*still);
        if (arrived) arrived();
    });
}

void SceneController::mainCityBackToPrePosScale() {
    // The stored view is used up, so a second call does nothing until another jump stores one.
    if (const auto view = std::exchange(_preView, std::nullopt))
        setScreenCenterInMainCityPt(view->center, true, view->scale);
}

// --- what lies over the city ----------------------------------------------------------------------------------------

void SceneController::mainCityShowLine(const std::vector<nx::Vec2>& points) {
    if (_mainCityScene) _mainCityScene->showMoveLine(points);
}
void SceneController::palyGetResItemHarvestAction(const CityBuildBaseVo& record) {
    // The city scene outlives a change to the world map, so its existence alone doesn't mean that
    // it is on screen.
    if (_mainCityScene && isInCity()) _mainCityScene->palyGetResItemHarvestAction(record);
}
void SceneController::cityBuildClick(CityBuildBaseVo& record) {
    // The view gets a share of the record, so the record must already be owned by a shared_ptr.
    Game->UI.openUI<MainCityUIView>(nullptr, record.shared_from_this());
}
void SceneController::hideBuildOpt() { Game->UI.closeUI<MainCityUIView>(); }
void SceneController::reposSceneUI() {
    if (auto* ring = getView<MainCityUIView>()) ring->setLayerPosition();
}

}  // namespace corvanth
