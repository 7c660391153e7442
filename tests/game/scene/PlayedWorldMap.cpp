/*
 * Turns a player's wishes on the world map into taps at window positions, and waits until the map
 * is ready for them. A tap on a tile, march or path first sends the camera there, lets the objects
 * settle and only then converts the map point, because the conversion depends on where the camera
 * stands. The world has to be entered beforehand: without it `worldMap()` throws, as does the
 * lookup of an unknown march.
 */
#include "tests/game/scene/PlayedWorldMap.h"

#include "package/land/scene/SceneController.h"
#include "package/land/world/model/WorldPixels.h"
#include "package/land/world/model/vo/MarchVo.h"
#include "package/land/world/sceneMap/SceneMapView.h"

namespace corvanth {
namespace {

const MarchVo& marchOnMap(Id64 id) {
    if (const MarchVo* march = model<SceneModel>().getMarchInfoById(id)) return *march;
    throw std::runtime_error("no such march on the map");
}

TilePos tileOf(Point point) { return WorldPixels::getTileMapPosByViewPos(point).tile; }

}  // namespace

SceneMapView& PlayedWorldMap::worldMap() {
    if (SceneMapView* map = ctrl<SceneController>().getWorldMapNode()) return *map;
    throw std::runtime_error("the world is not shown");
}

void PlayedWorldMap::changeScene(int sceneType) {
    if (ctrl<SceneController>().getCurSceneType() == sceneType) return;
    fireGlobalEvent(Event::REQ_CHANGE_SCENE, {sceneType});  // its button rests while the date stands still
    // The scene type alone is not enough, since the loading view may still cover the new scene.
    until([&] { return ctrl<SceneController>().getCurSceneType() == sceneType && !isOpen("LoadingView"); });
    run(1);  // the zoom
}

void PlayedWorldMap::enterWorld() {
    changeScene(SceneDefine::WORLD_SCENE_TYPE);
    untilObjectsStand();
}

void PlayedWorldMap::enterCity() { changeScene(SceneDefine::CITY_SCENE_TYPE); }

void PlayedWorldMap::untilObjectsStand() {
    settle();
    // SIZE_MAX makes sure of a first pass. With counts of 5, 9 and 9 the loop runs twice and stops
    // at the third look.
    for (std::size_t before = SIZE_MAX; before != worldMap().objects().getObjectCount();) {
        before = worldMap().objects().getObjectCount();
        run(0.2f);
    }
}

void PlayedWorldMap::gotoTile(TilePos tile) {
    ctrl<SceneController>().gotoTilePoint(tile);
    untilObjectsStand();
}

void PlayedWorldMap::tapMapPoint(Point point) { tapAt(worldMap().camera().toWindow(point)); }

void PlayedWorldMap::tapTile(TilePos tile) {
    gotoTile(tile);
    tapMapPoint(WorldPixels::getTileCenter(tile));
}

void PlayedWorldMap::tapMarch(Id64 march) {
    gotoTile(tileOf(marchOnMap(march).getViewPos()));
    // The march is looked up again because it may have walked on while the camera moved and the
    // objects settled.
    tapMapPoint(marchOnMap(march).getViewPos());
}

void PlayedWorldMap::tapPath(Id64 march, double share) {
    const MarchVo& record = marchOnMap(march);
    // The point lies on the straight line from start to end: with a distance of 200 and a share of
    // 0.7 it is 140 from the start. It does not depend on how far the march has come.
    const Point point =
        MathUtil::getDistantPoint(record.getStartPos(), record.getEndPos(), record.getDistance() * share);
    gotoTile(tileOf(point));
    tapMapPoint(point);
}

}  // namespace corvanth
