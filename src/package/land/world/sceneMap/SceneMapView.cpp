/*
 * Moves one camera over the map and lets whatever hangs on it follow. Drags, jumps and the steps
 * of a slide end in setCenter, which places the scene node, works out the tile in the middle and
 * passes a new one to the objects, the placement marks and the border fire. Two older tiles are
 * kept beside it: where an area was last asked for, and where the view was last checked. setCenter
 * needs a visit, begun by enter and ended by exit, because objects, selection and marks exist only
 * in between.
 */
#include "package/land/world/sceneMap/SceneMapView.h"

#include <algorithm>
#include <cmath>

#include "core/base/Answers.h"
#include "package/land/scene/SceneController.h"
#include "package/land/world/model/WorldPixels.h"
#include "package/land/world/view/worldLand/TerrainLayer.h"
#include "platform/Engine.h"
#include "platform/device/Clock.h"

namespace corvanth {
namespace {

using namespace SceneDefine;

// Compared with x - y and x + y of the tiles moved: 5 tiles along x alone make 5 columns and ask,
// while 5 along both axes make 0 columns and 10 rows and do not yet.
constexpr int ASK_AFTER_COLUMNS = 4, ASK_AFTER_ROWS = 10;  // of half tiles, across and down the screen
constexpr int CHECK_AFTER_TILES = 2;
constexpr double CHECK_INTERVAL = 0.3;
constexpr double TILE_SLIDE_STEP = 20;

Point centerOf(TilePos tile) {
    return WorldPixels::getTileCenter(
        {std::clamp(tile.x, 0, TILE_COUNT_X - 1), std::clamp(tile.y, 0, TILE_COUNT_Y - 1)});
}

}  // namespace

SceneMapView::SceneMapView(std::shared_ptr<const WorldLand> land)
    : _camera(nx::Engine::get().frameSize()),
      _node(std::make_shared<nx::Node>()),
      _terrain(std::make_shared<TerrainLayer>(std::move(land))),
      _layers(*_node.getNode(), _camera),
      _borderFire(_layers) {
    _node.getNode()->setCameraMask(nx::CameraMask::GROUND);
    _node.getNode()->addChild(_terrain, 0);
}

SceneMapView::~SceneMapView() = default;

void SceneMapView::enter(nx::Node& parent, TilePos tile) {
    _node.setParent(&parent);
    _camera.setCenter(centerOf(tile));
    // Read back from the camera because centerOf may have clamped the tile. removeAllObj needs
    // _displayPos, and placeMap shows the terrain only once _objects exists, hence the order
    // below.
    _displayPos = _requestedPos = _checkedPos = WorldPixels::getTileMapPosByViewPos(_camera.getCenter()).tile;
    _placement.emplace(_layers, _displayPos);
    _borderFire.addBoundFireEffect(_displayPos);
    removeAllObj();
    placeMap();
}

void SceneMapView::exit() {
    stopAutoScroll();
    _selection->closeMenu();
    _selection.reset();
    _objects.reset();
    _placement.reset();
    _layers.clearEffects();
    _terrain->releaseGround();
    _node.setParent(nullptr);
}

void SceneMapView::removeAllObj() {
    if (_selection) _selection->closeMenu();
    _layers.clearEffects();
    // On enter _objects is still empty here, so a new MapTaps must not call objects() while it is
    // being made.
    _selection = ask<MapTapsMaker>().make(*this);
    _objects.emplace(_layers, *_terrain).setCenter(_displayPos);
}

void SceneMapView::update(float seconds) {
    stepSlide();
    _objects->update();
    model<SceneModel>().moveMarches(seconds);
    _selection->update();
}

// --- the camera -----------------------------------------------------------------------------------------------------

void SceneMapView::placeMap() {
    _node.setScale(_camera.getScale());
    moveTo(_node, _camera.getMapPosition());
    if (_objects) _terrain->show(_camera.getVisibleRect());
}

void SceneMapView::setScale(float scale) {
    _camera.setScale(scale);
    // The map's position depends on the scale, so it is set again even for the same centre. Before
    // a visit setCenter would reach into empty optionals.
    _objects ? setCenter(_camera.getCenter()) : placeMap();  // whoever follows the view hears of it
}

void SceneMapView::setCenter(Point point) {
    _camera.setCenter(point);
    placeMap();
    const TilePos tile = WorldPixels::getTileMapPosByViewPos(_camera.getCenter()).tile;
    if (std::exchange(_displayPos, tile) != tile) {
        _objects->setCenter(tile);
        _placement->showMoveBuildEffect(tile);
        _borderFire.addBoundFireEffect(tile);
    }
    fireGlobalEvent(Event::UPDATE_MAP_VIEW_POS, tile);
    checkView();
}

// Both limits must be passed. Distance counts from the last check, so a move skipped for being too
// early still counts at the next one.
void SceneMapView::checkView() {
    const double now = nx::Engine::get().clock().processTime();
    const int moved = std::max(std::abs(_displayPos.x - _checkedPos.x), std::abs(_displayPos.y - _checkedPos.y));
    if (moved <= CHECK_AFTER_TILES || now - _preCheckTime <= CHECK_INTERVAL) return;
    _checkedPos = _displayPos;
    _preCheckTime = now;
    _objects->checkMarchInView();
    _objects->checkAreaLineInView();
    _objects->checkObjInView();
}

bool SceneMapView::refreshData() {
    const int x = _displayPos.x - _requestedPos.x, y = _displayPos.y - _requestedPos.y;
    if (std::abs(x - y) <= ASK_AFTER_COLUMNS && std::abs(x + y) <= ASK_AFTER_ROWS) return false;
    _requestedPos = _displayPos;
    ctrl<SceneController>().reqWorldMapInfoByPos(_displayPos);
    return true;
}

void SceneMapView::moveBy(nx::Vec2 mapPixels) {
    const Point center = _camera.getCenter();
    setCenter({center.x - mapPixels.x, center.y - mapPixels.y});
    if (refreshData()) _selection->closeMenu();
}

// Leaves a running slide alone, since stepSlide itself moves through here, and leaves the menu
// open, unlike moveBy.
void SceneMapView::jumpToPos(Point point) {
    setCenter(point);
    refreshData();
}

void SceneMapView::gotoTilePoint(TilePos tile, bool select) {
    _selection->closeMenu();
    _selection->forgetCenter();
    stopAutoScroll();
    setCenter(centerOf(tile));
    _objects->checkObjInView();
    const bool asked = refreshData();
    if (select) _selection->selectCenter(asked);
}

void SceneMapView::moveToTilePos(TilePos tile, std::function<void()> arrived) {
    if (tile != _displayPos) return slideTo(centerOf(tile), TILE_SLIDE_STEP, std::move(arrived));
    if (arrived) arrived();
}

// Replaces a running slide, whose arrived is then dropped without a call.
void SceneMapView::slideTo(Point point, double pixelsAFrame, std::function<void()> arrived) {
    const Point center = _camera.getCenter();
    _slide = Slide{{point.x - center.x, point.y - center.y}, pixelsAFrame, std::move(arrived)};
}

// The longer axis covers one step a frame and the other keeps in proportion: with (100, 50) to go
// and a step of 20 the share is 0.2, so the camera moves (20, 10) and (80, 40) remain. A share of
// 1 leaves exactly zero, and arrived runs in the frame after.
void SceneMapView::stepSlide() {
    if (!_slide) return;
    const Point rest = _slide->rest, center = _camera.getCenter();
    const double longer = std::max(std::abs(rest.x), std::abs(rest.y));
    if (longer == 0) {
        // The slide is emptied before the call, so arrived can start another one.
        if (const auto arrived = std::exchange(_slide, std::nullopt)->arrived) arrived();
        return;
    }
    const double share = std::min(1.0, _slide->step / longer);
    _slide->rest = {rest.x * (1 - share), rest.y * (1 - share)};
    // Handlers of the move may stop the slide, so from here on only local copies are used.
    jumpToPos({center.x + rest.x * share, center.y + rest.y * share});
}

}  // namespace corvanth
