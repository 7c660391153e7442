// The small drawings of the interface that no character can stand for: arrows, locks, flags, chests, landscapes.
#pragma once

#include <string_view>

#include "platform/gfx/Drawing.h"

namespace corvanth {

// Fills the size. Throws std::out_of_range for a name that it does not know.
void drawEmblem(nx::Drawing& drawing, std::string_view name, nx::Size size, nx::Color ink, nx::Color second);
// Large soft pictures need fewer pixels than the screen has; 0 for all others.
float emblemDensity(std::string_view name);

}  // namespace corvanth
