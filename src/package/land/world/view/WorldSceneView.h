// The world map as a scene: fingers drag, flick, pinch and tap it, and it zooms in when the player comes back.
#pragma once

#include <memory>
#include <optional>

#include "core/base/EventDispatcher.h"
#include "core/events/WorldEvents.h"
#include "core/managers/OwnedTimer.h"
#include "package/land/world/sceneMap/SceneMapView.h"
#include "package/land/world/view/WorldScene.h"

namespace corvanth {

// While the mini map shows, drags, taps and changes of scale are ignored, but the controller's
// calls to go somewhere still work.
class WorldSceneView : public WorldScene, public EventListener {
public:
    explicit WorldSceneView(std::shared_ptr<const WorldLand> land) : _mapView(std::move(land)) {}

    void enter() override;
    void exit() override;
    // Only objects, effects and selection are made anew; the visit goes on with the same camera
    // and ground.
    void clearInfoByReconnect() override { _mapView.removeAllObj(); }
    SceneMapView& getMapView() override { return _mapView; }

    void gotoTilePoint(TilePos tile, bool select) override;
    void jumpToPos(Point worldPixel) override;
    void moveToTilePos(TilePos tile, std::function<void()> arrived) override;
    void setMapMove(nx::Vec2 screenPixels) override { _mapView.moveBy(screenPixels); }
    void setSceneScaleDelta(float delta) override;
    void selectTroopById(Id64 march) override;
    // Skips the mini map test that a real tap goes through in onSingleTouchEnd.
    void simulateTouchMap(nx::Vec2 screenPoint) override { _mapView.selection().touchMap(screenPoint); }
    void setShowingMiniMap(bool showing) override;

    Point getCurrentCenterPos() const override { return _mapView.camera().getCenter(); }
    TilePos getCurDisplayPos() const override { return _mapView.getCurDisplayPos(); }
    bool checkSelfInScreen() const override;
    bool checkTilePosInScreen(TilePos tile) const override;
    bool checkPosInScreen(Point worldPixel, int marginInHalfTiles) const override;

protected:
    void zoomAbout(nx::Vec2 point, float delta) override;
    // A finger on the map halts a slide at once, and its arrived is not called.
    void onSingleTouchBegin(const nx::Touch&) override { _mapView.stopAutoScroll(); }
    void onSingleTouchMove(const nx::Touch& touch, double seconds) override;
    void onSingleTouchEnd(const nx::Touch& touch) override;
    void onClicked(const nx::Touch&) override {}
    // Takes the same path as a drag, so it too can ask for a new area and close the menu.
    void moveBy(nx::Vec2 way) override { setMapMove(way); }

private:
    void update(float seconds);
    void stepZoom(float seconds);
    float getSceneScale() const { return _mapView.camera().getScale(); }
    void setSceneScale(float scale);
    void onJumpToTilePos(const std::optional<TileJump>& jump);

    SceneMapView _mapView;
    // Declared after _mapView and so destroyed before it: the timer's callback uses the map view.
    OwnedTimer _updateTimer;
    // At 0 no zoom is running.
    float _zoomLeft = 0;  // seconds
    // _firstEnter is cleared by the first enter, which therefore starts at the usual scale without
    // zooming in.
    bool _firstEnter = true, _showingMiniMap = false;
};

}  // namespace corvanth
