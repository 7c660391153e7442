// The main tasks: one recommended road from the first farm to the highest hall, and a ladder beside it for each thing
// that a player can grow.
#pragma once

#include <vector>

#include "config/rows/BuildingRows.h"
#include "config/rows/TaskRows.h"

namespace corvanth {

std::vector<MainTaskRow> mainTasks(const std::vector<BuildingLevelRow>& buildings);

}  // namespace corvanth
