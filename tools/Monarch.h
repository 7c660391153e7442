// The monarch's levels, and the tiers of his equipment.
#pragma once

#include <vector>

#include "config/rows/KingRows.h"

namespace corvanth {

std::vector<KingLevelRow> kingLevels();
std::vector<EquipRow> equipment();

}  // namespace corvanth
