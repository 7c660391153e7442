// What moves in the city and on the map: flames, smoke, bursts, flags, people, carts, ships, soldiers.
#pragma once

#include <string>
#include <string_view>

#include "core/art/Isometric.h"

namespace corvanth {

// One frame of an animation.
struct Moment {
    float time = 0;         // 0 to 1 through the animation
    nx::Vec2 facing{0, 0};  // where it goes, to the right and down; (0, 0) when it goes nowhere
};

struct MotionLook {
    nx::Color color{255, 255, 255, 255};
    std::string sign;
};

// Half its width and the height to which it reaches around the point where it stands; 0 for an unknown name.
nx::Size motionReach(std::string_view name);
void drawThicket(Isometric& pen, float width);  // woods that hide land not yet won
void drawMotion(Isometric& pen, std::string_view name, const Moment& now, const MotionLook& look);

}  // namespace corvanth
