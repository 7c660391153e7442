// The pictures of the world as a map on paper, and their measures.
#pragma once

#include <array>

#include "package/land/world/model/WorldPixels.h"

namespace corvanth::WorldChart {

// The chart's quarters, from the upper left in rows: whole, it would hold up the frame in which it comes.
inline constexpr std::array<const char*, 4> CHART{"jpg/worldMap1.jpg", "jpg/worldMap2.jpg", "jpg/worldMap3.jpg",
                                                  "jpg/worldMap4.jpg"};
inline constexpr const char* LAND_LEVELS = "png/res_img.png";
inline constexpr float SHRINK = 48;  // pixels of the world to one of the chart
inline constexpr nx::Vec2 BOUND{WorldPixels::WIDTH / SHRINK, WorldPixels::HEIGHT / SHRINK};  // the diamond's box
inline constexpr nx::Vec2 MARGIN{100, 280};                                                  // paper on each side
inline constexpr nx::Vec2 HALF{BOUND.x / 2 + MARGIN.x, BOUND.y / 2 + MARGIN.y};              // of the paper
inline constexpr float OVERLAP = 1;  // or rounding would open cracks between the quarters

// The upper left corner of a quarter, y downwards.
inline nx::Vec2 cornerOf(std::size_t quarter) { return nx::Vec2(quarter % 2, quarter / 2) * HALF; }

}  // namespace corvanth::WorldChart
