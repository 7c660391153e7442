// Where the guide's finger points, and what its tap does. What lies under it never gets the tap itself.
#pragma once

#include <functional>
#include <optional>
#include <string_view>

#include "package/common/global/Guidance.h"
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
Aim aimAt(const GuideOffer& offer);
nx::Widget* findOnScreen(std::string_view screen, std::string_view widget);  // nothing unless that screen is open
template <class View>
nx::Widget* findOnScreen(std::string_view widget) {
    return findOnScreen(screenName<View>(), widget);
}
void press(nx::Widget* widget);  // runs what a tap on it runs
void press(const GuideOffer& offer);
std::function<void()> whileItStands(const GuideOffer& offer, std::function<void()> call);

}  // namespace corvanth
