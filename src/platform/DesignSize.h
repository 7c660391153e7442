// The screen that layouts are written for, and how it is fitted into a real one.
#pragma once

#include <algorithm>

#include "platform/Types.h"

namespace nx {

inline constexpr Size DESIGN_SIZE{720, 1280};

// Pixels to a design unit: the whole design shows.
constexpr float uiScaleOf(Size frame) {
    return std::min(frame.width / DESIGN_SIZE.width, frame.height / DESIGN_SIZE.height);
}

}  // namespace nx
