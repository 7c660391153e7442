/*
 * Turns the scene controller's calls and the player's touches into moves of the map view. Three
 * motions can run by themselves: the glide after a flick, the slide inside the map view, and the
 * zoom on coming back, counted down in _zoomLeft. Calls that go somewhere stop the glide first,
 * and a change of scale by hand ends the zoom. enter starts the frame timer only after the map
 * view is entered, and exit stops it before the map view is left, because update works on things
 * that exist only during a visit.
 */
#include "package/land/world/view/WorldSceneView.h"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>

#include "core/GameMode.h"
#include "core/GameScene.h"
#include "core/utils/ScreenAdapter.h"
#include "package/land/world/model/SceneModel.h"
#include "package/land/world/model/WorldPixels.h"
#include "package/land/world/model/vo/SceneBaseVo.h"
#include "platform/Engine.h"

namespace corvanth {
namespace {

using namespace SceneDefine;

constexpr float ZOOM_IN_TIME = 0.6f;
constexpr float DRAG_RESISTANCE = -.1f;  // exponent of the finger's speed

// Stays below the usual scale, so that there is something to zoom in from: a usual scale of 1
// gives 0.8, while 0.8 gives 0.76, as the 95% limit wins over the floor of 0.8.
float lowestScale() {
    const float usual = Game->Scene.WORLD_INITSCALE;
    return std::min(std::max(0.8f * usual, 0.8f), 0.95f * usual);
}

}  // namespace

void WorldSceneView::enter() {
    WorldScene::enter();
    _showingMiniMap = false;
    nx::Engine::get().setGroundCamera(true);
    _zoomLeft = std::exchange(_firstEnter, false) ? 0 : ZOOM_IN_TIME;
    // Set before the map view is entered, so that the ground it requests there already fits this
    // scale.
    setSceneScale(_zoomLeft > 0 ? lowestScale() : Game->Scene.WORLD_INITSCALE);
    // The camera stands there already while the answer is on its way, so that the ground is painted by then.
    const SceneModel& store = model<SceneModel>();
    const auto jump = store.getJumpTilePos();
    _mapView.enter(Game->Scene.getSceneRootLayer(), jump ? TilePos{jump->x, jump->y} : store.getSelfPos());
    _updateTimer.everyFrame([this](float seconds) { update(seconds); });
    addGlobalEventHandler(Event::JumpToTilePos, &WorldSceneView::onJumpToTilePos);
    fireGlobalEvent(Event::MapChangeEnd, WORLD_SCENE_TYPE);
}

void WorldSceneView::exit() {
    WorldScene::exit();
    stopListening();
    // Listeners, glide and timer go before the map view, since each could still move a map whose
    // objects are gone.
    resetScroll();
    _updateTimer.stop();
    _mapView.exit();
    nx::Engine::get().setGroundCamera(false);
}

void WorldSceneView::update(float seconds) {
    stepGlide(seconds);
    stepZoom(seconds);
    _mapView.update(seconds);
}

void WorldSceneView::setShowingMiniMap(bool showing) {
    _showingMiniMap = showing;
    forgetTap();  // of a touch that began before
    // The zoom stops where it is; the scale does not jump to its end.
    _zoomLeft = 0;
    resetScroll();
}

// --- going somewhere ------------------------------------------------------------------------------------------------

void WorldSceneView::gotoTilePoint(TilePos tile, bool select) {
    stopGlide();
    _mapView.gotoTilePoint(tile, select);
}

void WorldSceneView::onJumpToTilePos(const std::optional<TileJump>& jump) {
    // Without a jump the view goes to the player's own position and selects nothing.
    gotoTilePoint(jump ? TilePos{jump->x, jump->y} : model<SceneModel>().getSelfPos(), jump && jump->isSelect);
}

void WorldSceneView::jumpToPos(Point worldPixel) {
    stopGlide();
    _mapView.jumpToPos(worldPixel);
}

void WorldSceneView::moveToTilePos(TilePos tile, std::function<void()> arrived) {
    stopGlide();
    _mapView.moveToTilePos(tile, std::move(arrived));
}

void WorldSceneView::selectTroopById(Id64 march) {
    stopGlide();
    _mapView.selection().selectTroopById(march);
}

// --- what shows -----------------------------------------------------------------------------------------------------

bool WorldSceneView::checkSelfInScreen() const {
    const SceneModel& store = model<SceneModel>();
    const SceneBaseVo* city = store.getWorldObjVoById(store.getSelfBuildId());
    // The city's record may not be in the store, and then it counts as out of sight.
    if (!city) return false;
    const WorldCamera& camera = _mapView.camera();
    // Window y counts from the lower edge, so the city must also stand more than HALF_TILE_SIZE_Y
    // above it.
    return camera.shows(city->getViewPos(), {HALF_TILE_SIZE_X / 2.f, 0}) &&
           camera.toWindow(city->getViewPos()).y > HALF_TILE_SIZE_Y;
}

bool WorldSceneView::checkTilePosInScreen(TilePos tile) const {
    return _mapView.camera().shows(WorldPixels::getTileTop(tile), {HALF_TILE_SIZE_X / 2.f, HALF_TILE_SIZE_Y / 2.f});
}

bool WorldSceneView::checkPosInScreen(Point worldPixel, int marginInHalfTiles) const {
    // One number fills both axes, so the margin is measured in half tile widths upwards as well.
    return _mapView.camera().shows(worldPixel, nx::Vec2(static_cast<float>(HALF_TILE_SIZE_X * marginInHalfTiles)));
}

// --- zooming --------------------------------------------------------------------------------------------------------

void WorldSceneView::setSceneScale(float scale) {
    _mapView.setScale(std::min(std::max(scale, lowestScale()), Game->Scene.CITY_MAX_SCALE));
}

void WorldSceneView::setSceneScaleDelta(float delta) {
    if (_showingMiniMap) return;
    // Otherwise the next stepZoom would overwrite the new scale.
    _zoomLeft = 0;
    setSceneScale(getSceneScale() + delta);
}

// Keeps the map point under the fingers in place. Leaving out the tilt, with the centre at 500 and
// a finger 100 to the right, going from scale 1 to 2 changes the point there from 600 to 550;
// moving the map by -50 puts the centre at 550 and 600 back under the finger. At the map's edge
// the centre is held back and the point may shift.
void WorldSceneView::zoomAbout(nx::Vec2 point, float delta) {
    if (_showingMiniMap) return;
    _mapView.stopAutoScroll();
    const Point seen = _mapView.camera().toMap(point);
    setSceneScaleDelta(delta);
    const Point now = _mapView.camera().toMap(point);
    setMapMove({now.x - seen.x, now.y - seen.y});
}

void WorldSceneView::stepZoom(float seconds) {
    if (_zoomLeft <= 0) return;
    _zoomLeft = std::max(0.f, _zoomLeft - seconds);
    // The share is the time still left: 0.3 of 0.6 seconds is halfway, and 0 gives exactly the
    // usual scale.
    setSceneScale(std::lerp(Game->Scene.WORLD_INITSCALE, lowestScale(), _zoomLeft / ZOOM_IN_TIME));
}

// --- fingers --------------------------------------------------------------------------------------------------------

void WorldSceneView::onSingleTouchMove(const nx::Touch& touch, double seconds) {
    if (_showingMiniMap || seconds <= 0) return;
    const nx::Vec2 step = touch.delta();
    const float speed = glm::length(step) / static_cast<float>(seconds);
    // A fast drag moves the map less than the finger: at 1000 pixels a second the factor is about
    // 0.5. At 1 or below the power would enlarge the step, and at 0 it would be infinite.
    setMapMove(speed > 1 ? step * std::pow(speed, DRAG_RESISTANCE) : step);
}

void WorldSceneView::onSingleTouchEnd(const nx::Touch& touch) {
    if (_showingMiniMap) return;
    if (isDrag())
        startGlide({.lossGrowth = 0.02f});
    else
        _mapView.selection().touchMap(touch.position);
}

}  // namespace corvanth
