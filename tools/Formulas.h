// The buildings, level by level.
#pragma once

#include <vector>

#include "config/rows/BuildingRows.h"

namespace corvanth {

std::vector<BuildingLevelRow> buildingLevels();

}  // namespace corvanth
