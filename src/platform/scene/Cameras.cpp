#include "platform/scene/Cameras.h"

#include <algorithm>
#include <cmath>
#include <glm/ext/matrix_clip_space.hpp>
#include <glm/ext/matrix_transform.hpp>
#include <glm/trigonometric.hpp>

namespace nx {
namespace {

constexpr float FIELD_OF_VIEW = 60;  // degrees from the lower to the upper edge

// Where the line of sight through a point of the picture (-1 to 1) meets the scene.
Vec2 onScene(const glm::mat4& pictureToScene, float x, float y) {
    const glm::vec4 near = pictureToScene * glm::vec4(x, y, -1, 1), far = pictureToScene * glm::vec4(x, y, 1, 1);
    const glm::vec3 from = glm::vec3(near) / near.w, to = glm::vec3(far) / far.w;
    return Vec2(from + (to - from) * (from.z / (from.z - to.z)));
}

}  // namespace

Camera Camera::flat(Size frame) {
    return {glm::ortho(0.f, frame.width, 0.f, frame.height, -1.f, 1.f), {0, 0, frame.width, frame.height}};
}

Camera Camera::ground(Size frame) {
    // From this far away the scene would fill the picture exactly, were the camera not tilted.
    const float eye = frame.height / 2 / std::tan(glm::radians(FIELD_OF_VIEW / 2));
    const float tilt = glm::radians(GROUND_TILT);
    const glm::vec3 at(frame.width / 2, frame.height / 2 - eye * std::tan(tilt), eye);
    const glm::mat4 placed = glm::rotate(glm::translate(glm::mat4(1), at), tilt, glm::vec3(1, 0, 0));
    const glm::mat4 lens =
        glm::perspective(glm::radians(FIELD_OF_VIEW), frame.width / frame.height, eye / 10, eye * 10);
    Camera camera{lens * glm::inverse(placed), {}};

    const glm::mat4 back = glm::inverse(camera.viewProjection);
    const Vec2 corners[] = {onScene(back, -1, -1), onScene(back, 1, -1), onScene(back, -1, 1), onScene(back, 1, 1)};
    Vec2 low = corners[0], high = corners[0];
    for (Vec2 corner : corners) low = glm::min(low, corner), high = glm::max(high, corner);
    camera.visible = {low.x, low.y, high.x - low.x, high.y - low.y};
    return camera;
}

}  // namespace nx
