// The alliance's sciences, level by level.
#pragma once

#include <vector>

#include "config/rows/GuildRows.h"

namespace corvanth {

std::vector<GuildScienceRow> guildSciences();

}  // namespace corvanth
