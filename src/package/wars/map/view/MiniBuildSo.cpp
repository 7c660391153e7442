/*
 * Draws one building of the mini map as a sprite with plates around it, and tests touches against
 * it. The name and garrison show together, and the coordinates take their turn when those are
 * hidden.
 */
#include "package/wars/map/view/MiniBuildSo.h"

#include <algorithm>
#include <cmath>

#include "config/Lang.h"
#include "config/rows/WorldRows.h"
#include "config/rules/WorldGeometry.h"
#include "package/land/world/objects/SceneBaseSo.h"

namespace corvanth {
namespace {

constexpr int HELD_BY = 10190, HOLDS_IT = 10191;
constexpr nx::Vec2 NAME_PLACE{0, 56}, LINE_PLACE{0, -46};

}  // namespace

MiniBuildSo::MiniBuildSo(const MiniMapRow& row, nx::Node& parent, nx::Vec2 at)
    : _tile{row.coordinateX, row.coordinateY},
      _buildSpr("miniMap/" + row.res + ".png"),
      _name(parent, at + NAME_PLACE),
      _position(parent, at + LINE_PLACE, {.plate = "com_item_numBg_1.png", .leastWidth = 120}) {
    _buildSpr.setParent(&parent);
    _buildSpr.setScale(static_cast<float>(row.scale));
    moveTo(_buildSpr, at);
    _name.setWords({{row.name, TITLE_COLOR}});
    _position.setWords({{"(" + std::to_string(_tile.x) + ":" + std::to_string(_tile.y) + ")", RelationColor::OTHER}});
    // The palace is marked with an icon and has no garrison plate; any other building names its
    // hero there.
    if (_tile == WorldGeometry::PALACE_TILE) {
        _name.setIcon("palace.png");
    } else {
        // This plate lies in the same place as the coordinates, so the two must not be visible at
        // once.
        _garrison.emplace(parent, at + LINE_PLACE, NamePlate::Style{.plate = "city_leaderbg.png"});
        _garrison->setWords(
            {{lang(HELD_BY), {}}, {"[" + row.hero + "]", RelationColor::MOST_WANTED}, {lang(HOLDS_IT), {}}});
    }
    setForceVisible(true);
}

void MiniBuildSo::setForceVisible(bool visible) {
    _name.setVisible(visible);
    if (_garrison) _garrison->setVisible(visible);
    _position.setVisible(!visible);
}

// The touch area is a hexagon: full height over the middle third, narrowing to a point at either
// side. For a sprite of 120 by 60, x = 60 gives fromSide 40 and allows 30 up or down, the whole
// height; x = 20 allows 15, and x = 0 nothing. Beyond the sides the limit is negative, so no touch
// counts.
bool MiniBuildSo::checkClick(nx::Vec2 screenPoint) const {
    const auto [width, height] = _buildSpr.getContentSize();
    const nx::Vec2 point = _buildSpr.getNode()->toLocal(screenPoint);
    const float fromSide = std::min({point.x, width - point.x, width / 3});
    return std::abs(point.y - height / 2) <= 1.5f * height / width * fromSide;
}

}  // namespace corvanth
