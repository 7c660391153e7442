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

// The largest place within a window where a picture keeps its shape.
constexpr Rect fittedInto(Size window, Size picture) {
    const float scale = std::min(window.width / picture.width, window.height / picture.height);
    const Size size{picture.width * scale, picture.height * scale};
    return {(window.width - size.width) / 2, (window.height - size.height) / 2, size.width, size.height};
}

}  // namespace nx
