// The palace or a famous city on the mini map, with its name and garrison or else its coordinates.
#pragma once

#include <optional>

#include "config/rules/TilePos.h"
#include "package/land/world/objects/NamePlate.h"

namespace corvanth {

struct MiniMapRow;

class MiniBuildSo {
public:
    MiniBuildSo(const MiniMapRow& row, nx::Node& parent, nx::Vec2 at);

    TilePos getTilePos() const { return _tile; }
    void setForceVisible(bool visible);
    bool checkClick(nx::Vec2 screenPoint) const;  // its corners do not count

private:
    TilePos _tile;
    SpriteRo _buildSpr;
    NamePlate _name, _position;
    std::optional<NamePlate> _garrison;
};

}  // namespace corvanth
