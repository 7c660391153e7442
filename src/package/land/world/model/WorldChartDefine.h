// The pictures of the world as a map on paper, and their measures.
#pragma once

#include "package/land/world/model/WorldPixels.h"

namespace corvanth::WorldChart {

inline constexpr const char *CHART = "jpg/worldMap1.jpg", *LAND_LEVELS = "png/res_img.png";
inline constexpr float SHRINK = 48;  // pixels of the world to one of the chart
inline constexpr nx::Vec2 BOUND{WorldPixels::WIDTH / SHRINK, WorldPixels::HEIGHT / SHRINK};  // the diamond's box
inline constexpr nx::Vec2 MARGIN{100, 280};                                                  // paper on each side

}  // namespace corvanth::WorldChart
