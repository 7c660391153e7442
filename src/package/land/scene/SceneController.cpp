/*
 * Switches the player between the city and the world map, and brings the held marches up to date
 * after a dropped line or a new login. Requests end in enterScene, which puts up the loading
 * screen; a frame later changeScene leaves the old scene, enters the new one and sees to the work
 * queued for it. _curScene only points at one of the two owned scenes, so it must be let go before
 * that scene is destroyed. The city view is emptied but kept at logout, while the world view is
 * destroyed.
 */
#include "package/land/scene/SceneController.h"

#include "config/ConfigManager.h"
#include "config/rows/BuildingRows.h"
#include "config/rules/WorldTerrain.h"
#include "core/GameMode.h"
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
#include "package/common/global/model/KingData.h"
#include "package/common/loading/LoadingController.h"
#include "package/common/loading/PreLoadUtil.h"
#include "package/land/building/BuildController.h"
#include "package/land/city/view/CitySceneView.h"
#include "package/land/city/view/citymap/CityGroundPictures.h"
#include "package/land/world/model/vo/MarchVo.h"
#include "package/land/world/view/WorldScene.h"
#include "platform/Engine.h"
#include "platform/io/Files.h"

namespace corvanth {
namespace {

using namespace SceneDefine;

constexpr int TEXT_WALL_HAS_FALLEN = 10283;
// Only work for the city waits this long; work for the world runs inside changeScene.
constexpr float MISSION_DELAY = 1.5f;

}  // namespace

SceneController::SceneController() = default;
// The scenes are destroyed after this body, and with _curScene empty isInCity and isInWorld answer
// no by then.
SceneController::~SceneController() { _curScene = nullptr; }

void SceneController::init() {
    BaseController::init();
    const auto& lands = Game->Config.getConfig<CityLandRow>();
    nx::Engine::get().pictures().addSource(std::make_shared<CityGroundPictures>(
        Game->Files.read("map/city.json").value_or(""), std::vector<CityLandRow>(lands.begin(), lands.end())));
    // F6 adds 0.05 to the scale and F7 takes it away. The city view takes the change whenever it
    // exists, so in the world the hidden city is scaled along with the map.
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
    addGlobalEventHandler(Event::BUILD_WALL_FIRE_STATE_CHANGE, &SceneController::checkWallDefense);
    addGlobalEventHandler(Event::EnterGameScene, &SceneController::onEnterGame);
    addGlobalEventHandler(Event::WANTED_NUM_CHANGE, &SceneController::onWantedChange);
    addGlobalEventHandler(Event::OPEN_BEACON_LOG, &SceneController::onOpenBeaconLog);
    getModel().addEventListener(SCENE_EVENT::MARCH_CHANGE, &SceneController::onMarchChange, this);
}

// --- which scene ----------------------------------------------------------------------------------------------------

std::optional<int> SceneController::getCurSceneType() const {
    return _curScene ? std::optional(_curScene->getSceneType()) : std::nullopt;
}

// The last type is noted before the comparison, so asking for the scene that already shows makes
// the last and the current type equal. Before the first entry the current type is empty, equals no
// number, and the change goes ahead.
void SceneController::enterScene(int sceneType) {
    _lastSceneType = getCurSceneType();
    if (_lastSceneType == sceneType) return;
    const bool toCity = sceneType == CITY_SCENE_TYPE;
    Game->Audio.changeSceneMusicAndEffect(sceneType);
    auto& loading = ctrl<LoadingController>();
    loading.showLoading(toCity ? LoadingType::EnterCity : LoadingType::EnterWorld);
    // This runs when the loading screen closes, so it asks then which scene shows instead of
    // trusting the type requested.
    loading.setCloseCallback([this] {
        if (isInCity()) _mainCityScene->playEnterCityEffect();
    });
    ctrl<BuildController>().endMoveBuildOpt();
    // When enterScene returns, the old scene is still the current one; callers with work for the
    // new one must queue it as a mission.
    Game->TimerManager.delayToNextFrame([this, sceneType] { changeScene(sceneType); });
}

void SceneController::changeScene(int sceneType) {
    // Both conditions are tested here because a frame has passed since the request: the player may
    // have logged out, which leaves no buildings, or an earlier request may already have brought
    // this scene.
    const bool backAtLogin = model<BuildModel>().getCityBuildDic().empty();
    if (backAtLogin || getCurSceneType() == sceneType) return;
    exitScene();
    Game->UI.closeAllDialogOpenUI();
    hideBuildOpt();
    if (sceneType == CITY_SCENE_TYPE)
        enterMainCity();
    else
        enterWorldCity();
    // The wall is checked once per login here; later falls are reported by
    // BUILD_WALL_FIRE_STATE_CHANGE.
    if (std::exchange(_firstEnter, false)) checkWallDefense();
    fireGlobalEvent(Event::MapChange, sceneType);
    if (isInWorld()) execuMissionOnSceneChange();  // last, or the change would close what it opens
}

void SceneController::enterMainCity() {
    if (!_mainCityScene) _mainCityScene = std::make_unique<CitySceneView>();
    _curScene = _mainCityScene.get();
    _curScene->enter();
    _missionTimer = Game->Timer.delayCallback(MISSION_DELAY, [this] { execuMissionOnSceneChange(); });
}

void SceneController::enterWorldCity() {
    preInitWorldMap();
    PreLoadUtil::Tasks loads;
    PreLoadUtil::preloadWorldEffect(loads);
    for (const auto& load : loads) load();
    // The target is read before clearAllInfo and put back after it, so that clearing cannot lose
    // where the player asked to go. Without a target the map opens at his own city.
    const auto jump = getModel().getJumpTilePos();
    getModel().clearAllInfo();  // what was still on its way when the last visit ended
    if (jump) getModel().setJumpTilePos(*jump);
    _curScene = _worldScene.get();
    _curScene->enter();
    reqWorldMapInfoByPos(jump ? TilePos{jump->x, jump->y} : WorldGeometry::OWN_CITY);
}

void SceneController::exitScene() {
    // Asked before _curScene is emptied, since afterwards isInWorld would answer no and the server
    // would not be told.
    const bool leavesWorld = isInWorld();
    if (_curScene) std::exchange(_curScene, nullptr)->exit();
    // Stops the city's delayed mission but leaves _mission set, so a player who goes on to the
    // world before the delay is over has it run there by changeScene.
    Game->Timer.stopDelayCallback(_missionTimer);
    if (!leavesWorld) return;
    reqLeaveWorldScene();
    getModel().clearAllInfo();
}

// A city whose wall has fallen is moved by the server: the player is shown where to.
void SceneController::checkWallDefense() {
    const CityBuildBaseVo* wall = model<BuildModel>().getBuildVoByBuildType(BUILD_TYPE::Wall);
    if (!wall || !wall->isDefenseOver()) return;
    const auto showNewPlace = [this] {
        // Asked when the player confirms, not when the message opens, as the scene may have
        // changed in between.
        if (isInWorld()) {
            Game->UI.closeAllDialogOpenUI();
            reqWorldMapInfoByPos(WorldGeometry::OWN_CITY);
        } else {
            fireGlobalEvent(Event::REQ_CHANGE_SCENE, {WORLD_SCENE_TYPE});
        }
        fireGlobalEvent(Event::Beacon_Troop_Num_Change);  // its sign has closed with the dialogs
    };
    openTipsMessage(
        {.msg = lang(TEXT_WALL_HAS_FALLEN), .okCallBack = showNewPlace, .isShowCancel = false, .useSecond = true});
}

void SceneController::execuMissionOnSceneChange() {
    // Emptied before it runs, so a mission is done once and may queue another without that one
    // being wiped.
    if (const auto mission = std::exchange(_mission, nullptr)) mission();
}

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
        // The camera's place must be read before the scene and the model are cleared, because the
        // map is asked for anew around it.
        const TilePos centre = _worldScene->getCurDisplayPos();
        _worldScene->clearInfoByReconnect();
        store.clearAllInfo();
        store.clearCache();
        store.setInit(true);  // the camera stays where it is
        reqWorldMapInfoByPos(centre);
    }
    gameStartCallback();  // marches have come home while the line was down
    store.initSearchInfo();
}

// A player who was only just created comes back from a dropped line by a whole login.
void SceneController::onEnterGame(const GameEntry& entry) {
    if (!entry.isReconnect && isInWorld()) reconnect();
    // True also after the reconnect above, which does not leave the world, so the clean-up below
    // is for the city or for no scene at all.
    if (isInWorld()) return;
    // The server's lists only add to the marches and the aid that are held, and some of those may have left unheard.
    getModel().updatePlayerMarch({});
    // The ids are copied out first, so that no loop is running over the list when the model
    // deletes from it.
    std::vector<Id64> aid;
    for (const MarchVo* march : getModel().getSoldierAidList()) aid.push_back(march->getId());
    getModel().deleteHelpInfo(aid);
}

void SceneController::backLogin() {
    hideBuildOpt();
    // Must come before _worldScene.reset(), as it calls exit() through _curScene, which may point
    // at that very scene.
    exitScene();
    if (_mainCityScene) _mainCityScene->clear();
    _worldScene.reset();
    // The next login counts as a first entry again and has its wall checked; a mission or a way
    // back from this one must not reach it.
    _firstEnter = true;
    _mission = nullptr;
    _preView.reset();
}

void SceneController::onInitBuilderData() {
    // This only schedules the change, so the event below is fired before the city is entered.
    enterScene(CITY_SCENE_TYPE);
    fireGlobalEvent(Event::CITY_SCENEVIEW_INITED);
}
void SceneController::onReqChangeScene(const SceneRequest& request) {
    enterScene(request.sceneType);
    getModel().initSearchInfo();
}
void SceneController::onRebuildBuildSo(const CityBuildBaseVo& record) {
    if (_mainCityScene) _mainCityScene->rebuildOneBuild(record);
}
void SceneController::onBuildRemove(int landId) {
    if (_mainCityScene) _mainCityScene->removeOneBuild(landId);
}

}  // namespace corvanth
