// How the bonuses of heroes, sciences, skins and equipment are written.
#pragma once

#include <string>

namespace corvanth {

std::string twoDecimalPercent(double percent);  // "12.50%"
// By the `parm_type` of its table: hundredths of a percent, a plain number, so many of a unit, or so many more.
std::string bonusText(int parmType, int value, int unitText);

}  // namespace corvanth
