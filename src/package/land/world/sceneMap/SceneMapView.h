// The world map: its terrain and layers under one camera. Whatever follows from a move of the camera starts here:
// asking the server for the area, dropping what is far, placement marks and the border's fire.
#pragma once

#include <functional>
#include <memory>
#include <optional>

#include "package/land/world/sceneMap/BorderFire.h"
#include "package/land/world/sceneMap/MapLayers.h"
#include "package/land/world/sceneMap/MapObjects.h"
#include "package/land/world/sceneMap/MapTaps.h"
#include "package/land/world/sceneMap/PlacementMarks.h"
#include "package/land/world/sceneMap/WorldCamera.h"

namespace corvanth {

class WorldLand;

class SceneMapView {
public:
    explicit SceneMapView(std::shared_ptr<const WorldLand> land);
    ~SceneMapView();

    // A visit begins on a tile whose area the scene controller asks for. Terrain and camera outlast it.
    void enter(nx::Node& parent, TilePos tile);
    void exit();
    void removeAllObj();
    void update(float seconds);

    const WorldCamera& camera() const { return _camera; }
    const TerrainLayer& terrain() const { return *_terrain; }
    MapLayers& layers() { return _layers; }
    // During a visit only
    MapObjects& objects() { return *_objects; }
    MapTaps& selection() { return *_selection; }
    const PlacementMarks& placement() const { return *_placement; }

    TilePos getCurDisplayPos() const { return _displayPos; }  // the tile in the middle
    void setScale(float scale);
    void moveBy(nx::Vec2 mapPixels);  // the map, as a finger does; far enough, it closes the menu
    void jumpToPos(Point point);
    void gotoTilePoint(TilePos tile, bool select);
    void moveToTilePos(TilePos tile, std::function<void()> arrived);
    void slideTo(Point point, double pixelsAFrame, std::function<void()> arrived = {});
    void stopAutoScroll() { _slide.reset(); }

private:
    struct Slide {
        Point rest;  // of the way
        double step;
        std::function<void()> arrived;
    };

    void setCenter(Point point);
    void placeMap();
    void checkView();
    bool refreshData();  // whether it has asked for the area
    void stepSlide();

    WorldCamera _camera;
    BaseRo _node;
    std::shared_ptr<TerrainLayer> _terrain;
    MapLayers _layers;
    BorderFire _borderFire;
    std::optional<MapObjects> _objects;
    std::unique_ptr<MapTaps> _selection;
    std::optional<PlacementMarks> _placement;

    TilePos _displayPos, _requestedPos, _checkedPos;
    double _preCheckTime = 0;
    std::optional<Slide> _slide;
};

}  // namespace corvanth
