// What the player has tapped on the world map: finds it, opens its menu, and keeps that menu standing on it.
#pragma once

#include "config/rules/TilePos.h"
#include "core/base/EventDispatcher.h"
#include "core/managers/OwnedTimer.h"
#include "core/renderobject/SpriteRo.h"
#include "package/land/world/sceneMap/MapTaps.h"

namespace corvanth {

class MarchVo;
class SceneBaseVo;
class SceneMapView;

class MapSelection : public MapTaps, public EventListener {
public:
    explicit MapSelection(SceneMapView& map);

    void touchMap(nx::Vec2 windowPoint) override;
    void selectTroopById(Id64 march) override;
    void selectCenter(bool areaIsComing) override;
    void forgetCenter() override { _awaited.reset(); }
    void closeMenu() override;

    void update() override;
    std::optional<Point> getMenuPoint() const override { return _menuPoint; }
    bool isFollowing() const override { return _following; }

private:
    void showMenuByID(int id);
    void touchGround(TilePos tile, nx::Vec2 windowPoint);
    void touchMonster(SceneBaseVo& monster, nx::Vec2 windowPoint);
    bool clickMarch(nx::Vec2 windowPoint);
    bool clickPath(Point point);
    void follow(MarchVo& march);
    void centerOnMarch();
    nx::Vec2 offsetOf(Point point) const;
    void standMenuOn(Point point);
    void showSelectAreaEffect(TilePos tile);

    void cancelSelect();
    void onCloseSceneMenu();
    void onOneMarchStateChange(Id64 march);
    void onLoadOver();

    SceneMapView& _map;
    std::optional<Point> _menuPoint;  // of the map
    nx::Vec2 _menuOffset{0, 0};       // where the menu was put last
    std::shared_ptr<MarchVo> _selectMarchVo;
    bool _following = false;
    std::optional<TilePos> _awaited;  // where a jump is to select what stands there
    std::optional<SpriteRo> _mark;
    OwnedTimer _menuTimer;
};

}  // namespace corvanth
