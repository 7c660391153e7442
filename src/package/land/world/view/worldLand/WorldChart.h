// Paints the whole world as a map on paper, for the mini map. Any thread may paint.
#pragma once

#include "package/land/world/model/WorldChartDefine.h"
#include "platform/gfx/Image.h"

namespace corvanth {

class WorldLand;

namespace WorldChart {

nx::Image paint(const WorldLand& land, std::size_t quarter, float density);
nx::Image paintLandLevels(float density);  // as large as the diamond's box

}  // namespace WorldChart
}  // namespace corvanth
