// The tables whose rows follow a formula: buildings level by level, and soldiers tier by tier.
#pragma once

#include <vector>

#include "config/ArmyRows.h"
#include "config/BuildingRows.h"

namespace corvanth {

std::vector<BuildingLevelRow> buildingLevels();
std::vector<SoldierRow> soldiers();

}  // namespace corvanth
