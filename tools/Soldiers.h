// The soldiers tier by tier, and their places on the drill ground.
#pragma once

#include <vector>

#include "config/rows/ArmyRows.h"
#include "config/rows/FigureRows.h"

namespace corvanth {

std::vector<SoldierRow> soldiers();
std::vector<ArmySquareRow> armySquares();

}  // namespace corvanth
