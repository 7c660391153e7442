// Where the guide's finger points, and what its tap does. What lies under it never gets the tap itself.
#pragma once

#include <functional>
#include <optional>
#include <string_view>

#include "platform/Types.h"

namespace nx {
class Widget;
}

namespace corvanth {

// Asked every frame, so that the finger stays on what still moves. Window pixels; nothing while the target is hidden.
using Aim = std::function<std::optional<nx::Vec2>()>;

struct Finger {
    Aim aim = {};         // without one it only waits, and then acts as if tapped
    bool isHint = false;  // goes away by itself; any other blocks the game until it is closed
    std::function<void()> onTap = {};
    float callbackDelay = 0.05f;
    std::optional<float> showDelay = {};
    float autoCloseTime = 2;  // of a hint
};

std::optional<nx::Vec2> shownMiddle(const nx::Widget* widget);
Aim aimAt(const nx::Widget* widget);
nx::Widget* findOnScreen(std::string_view screen, std::string_view widget);  // nothing unless that screen is open
nx::Widget* cellOf(nx::Widget* list, int index);  // also of a row that repeats its first child
void press(nx::Widget* widget);                   // runs what a tap on it runs

}  // namespace corvanth
