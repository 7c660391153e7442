// The two cameras of the scene. Both show a scene of the window's size, in pixels; the ground camera tilts it.
#pragma once

#include <glm/mat4x4.hpp>

#include "platform/Types.h"

namespace nx {

struct Camera {
    static constexpr float GROUND_TILT = 15;  // degrees about the x axis

    static Camera flat(Size frame);
    static Camera ground(Size frame);

    glm::mat4 viewProjection;
    Rect visible;  // what of the scene's plane can be seen
};

}  // namespace nx
