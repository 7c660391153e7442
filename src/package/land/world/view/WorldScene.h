// What the scene controller asks of the view of the world map.
#pragma once

#include <functional>

#include "config/rules/TilePos.h"
#include "core/SceneDefine.h"
#include "core/utils/MathUtil.h"
#include "package/land/scene/widgets/BaseSceneView.h"
#include "protocol/Protocol.h"

namespace corvanth {

class SceneMapView;

// The controller asks for the first area after `enter`, and tells the server and empties the store after `exit`.
class WorldScene : public BaseSceneView {
public:
    int getSceneType() const override { return SceneDefine::WORLD_SCENE_TYPE; }
    virtual SceneMapView& getMapView() = 0;
    virtual void clearInfoByReconnect() = 0;  // lets go of every record: the store is emptied next

    virtual void gotoTilePoint(TilePos tile, bool select) = 0;
    virtual void jumpToPos(Point worldPixel) = 0;
    virtual void moveToTilePos(TilePos tile, std::function<void()> arrived) = 0;
    virtual void setMapMove(nx::Vec2 screenPixels) = 0;
    void setSceneScaleDelta(float delta) override = 0;
    virtual void selectTroopById(Id64 march) = 0;
    virtual void simulateTouchMap(nx::Vec2 screenPoint) = 0;
    virtual void setShowingMiniMap(bool showing) = 0;

    virtual Point getCurrentCenterPos() const = 0;
    virtual TilePos getCurDisplayPos() const = 0;
    virtual bool checkSelfInScreen() const = 0;
    virtual bool checkTilePosInScreen(TilePos tile) const = 0;
    virtual bool checkPosInScreen(Point worldPixel, int marginInHalfTiles) const = 0;
};

}  // namespace corvanth
