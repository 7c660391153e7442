// Fingers, in window pixels with y upwards. The mouse is finger 0.
#pragma once

#include <functional>
#include <span>

#include "platform/Types.h"

namespace nx {

struct Touch {
    int id = 0;  // the lowest free one is given out again
    Vec2 start{}, previous{}, position{};
    Vec2 delta() const { return position - previous; }
};

enum class TouchPhase { BEGAN, MOVED, ENDED };

// All fingers that moved in a frame come in one call, or pinching never works.
using TouchListener = std::function<void(TouchPhase, std::span<const Touch>)>;

// A turn of the mouse's wheel, in notches; a touchpad gives parts of one. Away from the player and to the right are
// above 0.
struct Wheel {
    Vec2 at{}, notches{};
};

enum class Key { BACK, F1, F2, F3, F4, F5, F6, F7, F8, F9, F11, UP, DOWN, LEFT, RIGHT, OTHER };

}  // namespace nx
