// The six trees of sciences, level by level.
#pragma once

#include <vector>

#include "config/rows/ScienceRows.h"

namespace corvanth {

std::vector<ScienceRow> sciences();

}  // namespace corvanth
