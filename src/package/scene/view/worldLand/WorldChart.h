// Paints the whole world as a map on paper, for the mini map. Any thread may paint.
#pragma once

#include "package/scene/model/WorldPixels.h"
#include "platform/gfx/Image.h"

namespace corvanth {

class WorldLand;

namespace WorldChart {

inline constexpr float SHRINK = 48;  // pixels of the world to one of the chart
inline constexpr nx::Vec2 BOUND{WorldPixels::WIDTH / SHRINK, WorldPixels::HEIGHT / SHRINK};  // the diamond's box
inline constexpr nx::Vec2 MARGIN{100, 280};                                                  // paper on each side

nx::Image paint(const WorldLand& land, float density);
nx::Image paintLandLevels(float density);  // as large as the diamond's box

}  // namespace WorldChart
}  // namespace corvanth
