// How heroes and their skills grow, rank by rank and level by level.
#pragma once

#include <vector>

#include "config/rows/HeroRows.h"

namespace corvanth {

std::vector<HeroChipRow> heroRanks();
std::vector<HeroLevelRow> heroLevels();
std::vector<HeroMaxRow> heroMaxima();
std::vector<HeroSkillLevelRow> heroSkillLevels();

}  // namespace corvanth
