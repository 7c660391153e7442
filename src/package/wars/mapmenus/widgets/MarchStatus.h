// What one of the player's marches is doing, in a word and a picture.
#pragma once

#include <string>

#include "config/Lang.h"

namespace corvanth {

class MarchVo;

bool isMoving(const MarchVo& march);
Markup getStayText(const MarchVo& march);  // of one that stands; empty for what has no word
std::string getMarchIcon(const MarchVo& march);

}  // namespace corvanth
