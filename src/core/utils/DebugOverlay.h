// What developers see over the game: the latest error, and the memory in use.
#pragma once

#include <string_view>

#include "platform/Types.h"

namespace nx {
class Node;
}

namespace corvanth::DebugOverlay {

void showError(std::string_view report);                          // one at a time, until it is closed
void showMemory();                                                // a few lines in the corner, new at each call
void showPoint(nx::Node& node, nx::Vec2 point, float size = 10);  // a red dot with a blue one on it

}  // namespace corvanth::DebugOverlay
