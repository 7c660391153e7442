// The scene controller in the world: its ground, its camera, and the requests for the map.
#include "config/rules/WorldTerrain.h"
#include "core/GameMode.h"
#include "core/managers/UIManager.h"
#include "package/land/scene/SceneController.h"
#include "package/land/world/model/vo/SceneBaseVo.h"
#include "package/land/world/view/WorldSceneView.h"
#include "package/land/world/view/worldLand/WorldPictures.h"
#include "platform/Engine.h"
#include "platform/io/Files.h"
#include "protocol/WorldProtocol.h"

namespace corvanth {

using namespace SceneDefine;

// --- the ground -----------------------------------------------------------------------------------------------------

const WorldTerrain& SceneController::getTerrain() const {
    // Read on first use and then kept. A file that cannot be read counts as empty text, and the
    // terrain made from it is kept just the same. The reference belongs to the controller.
    if (!_terrain) _terrain = std::make_unique<WorldTerrain>(Game->Files.read(WorldTerrain::FILE).value_or(""));
    return *_terrain;
}

// May be called again at no cost. The land and the scene have separate guards, so a scene that is
// built anew takes the existing land.
void SceneController::preInitWorldMap() {
    if (!_land) {
        const TiledMap border = TiledMap::parse(Game->Files.read(WorldTerrain::BORDER_FILE).value_or(""));
        _land = std::make_shared<WorldLand>(getTerrain().getMap(), border);
        // Stands inside the guard of the land, so that the engine gets one source of pictures for
        // it and not another with each call. The source shares ownership of the land.
        nx::Engine::get().pictures().addSource(std::make_shared<WorldPictures>(_land));
    }
    // Must follow the block above, because the scene is built on _land.
    if (!_worldScene) _worldScene = std::make_unique<WorldSceneView>(_land);
}

// An object that stands on the tile gives the name; the terrain's name serves only where the model
// finds none.
std::string SceneController::getAreaTypeByTilePos(TilePos tile) const {
    const SceneBaseVo* object = getModel().getWorldObjVoById(getModel().getTouchBuildID(tile));
    return object ? object->getCollectName() : std::string(getTerrain().getName(tile));
}

bool SceneController::isProhibitTile(TilePos tile) const {
    // Outside the world every tile is prohibited, and the terrain is not even loaded for the
    // question.
    return !isInWorld() || getTerrain().isNeutralZone(tile) || getTerrain().isStopZone(tile);
}

// --- the camera -----------------------------------------------------------------------------------------------------

void SceneController::gotoTilePoint(TilePos tile, bool select) {
    const TileJump jump{tile.x, tile.y, select};
    if (isInWorld()) return fireGlobalEvent(Event::JumpToTilePos, jump);
    // The jump is stored before the change of scene is asked for, so the world can find it when it
    // opens. In the world itself the event is enough, and nothing is stored.
    getModel().setJumpTilePos(jump);
    fireGlobalEvent(Event::REQ_CHANGE_SCENE, {WORLD_SCENE_TYPE});
}

void SceneController::moveToTitleSet(TilePos tile) {
    // Captures nothing, so it can wait in the queue. Open dialogs are closed before the city's
    // outline is put on the map.
    const auto offerToMove = [] {
        Game->UI.closeAllDialogOpenUI();
        fireGlobalEvent(Event::PLACE_ON_MAP, {Placement::PLAYER_CITY, BUILD_SIZE(World_SCENE_OBJ_TYPE::PLAYER_CITY)});
    };
    gotoTilePoint(tile);
    // Asked after gotoTilePoint, which may have started a change of scene. Until the world is
    // there, the offer waits in the queue for that change.
    if (isInWorld()) return offerToMove();
    addMissionToChangeQueue(offerToMove);
}

// Null outside the world. The pointer looks into _worldScene and owns nothing, so ask again
// instead of keeping it.
SceneMapView* SceneController::getWorldMapNode() const { return isInWorld() ? &_worldScene->getMapView() : nullptr; }
std::optional<nx::Vec2> SceneController::getScreenPtByViewPos(Point worldPixel) const {
    // Needed before the next line, which would otherwise follow a null pointer.
    if (!isInWorld()) return {};
    return getWorldMapNode()->camera().toWindow(worldPixel);
}
SceneBaseSo* SceneController::getWorldSo(int objectId) const {
    return isInWorld() ? getWorldMapNode()->objects().getSoById(objectId) : nullptr;
}

void SceneController::moveToTilePos(TilePos tile, std::function<void()> arrived) {
    // Outside the world the call is dropped and arrived never runs, so nothing that must happen
    // may depend on it. The camera methods below are dropped silently in the same way.
    if (isInWorld()) _worldScene->moveToTilePos(tile, std::move(arrived));
}
void SceneController::gotoSceneViewPos(Point worldPixel) {
    if (isInWorld()) _worldScene->jumpToPos(worldPixel);
}
void SceneController::selectTroopById(Id64 march) {
    if (isInWorld()) _worldScene->selectTroopById(march);
}
void SceneController::setMapMove(nx::Vec2 screenPixels) {
    if (isInWorld()) _worldScene->setMapMove(screenPixels);
}
void SceneController::setWorldSceneScaleDelta(float delta) {
    if (isInWorld()) _worldScene->setSceneScaleDelta(delta);
}
void SceneController::setShowingMiniMap(bool showing) {
    if (isInWorld()) _worldScene->setShowingMiniMap(showing);
}
void SceneController::simulateTouchMap(nx::Vec2 screenPoint) {
    if (isInWorld()) _worldScene->simulateTouchMap(screenPoint);
}

std::optional<Point> SceneController::getCurrentCenterPos() const {
    // An empty result means that the world is not shown, which keeps it apart from a real position
    // at (0, 0).
    return isInWorld() ? std::optional(_worldScene->getCurrentCenterPos()) : std::nullopt;
}
std::optional<TilePos> SceneController::getCurrentCenterDisplayerPos() const {
    return isInWorld() ? std::optional(_worldScene->getCurDisplayPos()) : std::nullopt;
}
// False has two meanings here and in the two checks below: off the screen, or not in the world at
// all.
bool SceneController::isSelfInScreen() const { return isInWorld() && _worldScene->checkSelfInScreen(); }
bool SceneController::checkTilePosInScreen(TilePos tile) const {
    return isInWorld() && _worldScene->checkTilePosInScreen(tile);
}
bool SceneController::checkPosInScreen(Point worldPixel, int marginInHalfTiles) const {
    return isInWorld() && _worldScene->checkPosInScreen(worldPixel, marginInHalfTiles);
}

// --- asking for the map ---------------------------------------------------------------------------------------------

void SceneController::reqWorldMapInfoByPos(TilePos tile) {
    // OWN_CITY stands for a request and not for a place to look at. It alone resets the model's
    // init mark, before the message leaves; other tiles keep what is loaded.
    if (tile == WorldGeometry::OWN_CITY) getModel().setInit(false);
    sendMsg(CS_GET_WORLD_MAP_INFO_BY_POS{tile.x, tile.y});
}
void SceneController::reqLeaveWorldScene() const { sendMsg(CS_PLAYER_LEAVE_WORLD_MAP{}); }
void SceneController::reqGetGridInfoById(int objectId) const { sendMsg(CS_GET_GRID_INFO_BY_ID{objectId}); }
// The answer comes to WorldReplies, which moves the camera on success and fires
// Event::SearchAnswered either way.
void SceneController::reqSearchObj(int type, int level, int count, int guideId) const {
    sendMsg(CS_WORLD_SEARCH{type, level, count, guideId});
}

}  // namespace corvanth
