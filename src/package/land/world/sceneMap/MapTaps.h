// Who takes the taps on the world map. The map's menus lie above it and do so (package/wars/mapmenus/MapSelection.h).
#pragma once

#include <memory>
#include <optional>

#include "core/utils/MathUtil.h"
#include "protocol/Protocol.h"

namespace corvanth {

class SceneMapView;

class MapTaps {
public:
    virtual ~MapTaps() = default;

    virtual void touchMap(nx::Vec2 windowPoint) = 0;
    virtual void selectTroopById(Id64 march) = 0;
    virtual void selectCenter(bool areaIsComing) = 0;  // as a tap there would, once the objects have come
    virtual void forgetCenter() = 0;
    virtual void closeMenu() = 0;

    virtual void update() = 0;                              // once a frame, after the marches have moved
    virtual std::optional<Point> getMenuPoint() const = 0;  // of the map
    virtual bool isFollowing() const = 0;                   // a march, with the camera
};

struct MapTapsMaker {
    std::unique_ptr<MapTaps> (*make)(SceneMapView& map);
};

}  // namespace corvanth
