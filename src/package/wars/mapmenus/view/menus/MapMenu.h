// What the pop-up controller asks of the ring of buttons over a tapped object or tile.
#pragma once

#include <memory>
#include <optional>

#include "config/rules/TilePos.h"
#include "platform/Types.h"

namespace corvanth {

class SceneBaseVo;

// What every such screen takes in its `active`.
struct MenuTarget {
    std::shared_ptr<SceneBaseVo> vo;  // none for an empty tile
    nx::Vec2 pos;                     // from the middle of the screen
    std::optional<TilePos> tile;      // to be named instead of the object's own
};

class MapMenu {
public:
    virtual void refreshNewSo(const MenuTarget& target) = 0;
    virtual void setLayerPosition(nx::Vec2 pos) = 0;
    virtual float getReach() const = 0;  // of its buttons to either side, in design units
    virtual void closeWithEffect() = 0;

protected:
    ~MapMenu() = default;
};

}  // namespace corvanth
