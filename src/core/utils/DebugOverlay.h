// What developers see over the game: the latest error, and the memory in use.
#pragma once

#include <string_view>

namespace corvanth::DebugOverlay {

void showError(std::string_view report);  // one at a time, until it is closed
void showMemory();                        // a few lines in the corner, new at each call

}  // namespace corvanth::DebugOverlay
