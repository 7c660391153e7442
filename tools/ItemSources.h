// Where items can be had: the go-to links that an item shows, each to a place that has it.
#pragma once

#include <vector>

#include "config/ConfigManager.h"
#include "config/rows/ItemRows.h"

namespace corvanth {

std::vector<ItemRow> itemsWithSources(const ConfigManager& config);

}  // namespace corvanth
