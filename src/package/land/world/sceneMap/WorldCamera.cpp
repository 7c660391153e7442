/*
 * Converts between map pixels and window pixels through the tilted ground camera. The two matrices
 * are made once for the given window and undo each other; the centre and the scale are applied
 * outside them, so moving or zooming needs no new matrix.
 */
#include "package/land/world/sceneMap/WorldCamera.h"

#include <algorithm>
#include <cmath>
#include <glm/matrix.hpp>

#include "package/land/world/model/WorldPixels.h"
#include "platform/scene/Cameras.h"

namespace corvanth {
namespace {

constexpr double WIDTH = WorldPixels::WIDTH, HEIGHT = WorldPixels::HEIGHT;
constexpr double LEAST_DEPTH = 1e-3;  // what lies behind the eye comes out far beside the picture

// The ground is a plane, so heights and depths can be left out of the camera's matrix.
glm::dmat3 onPlane(const glm::mat4& camera) {
    // Column 2 would be multiplied by a height of 0 and the z row gives only depth; w stays for
    // the perspective division.
    const auto column = [&](int i) { return glm::dvec3(camera[i].x, camera[i].y, camera[i].w); };
    return {column(0), column(1), column(3)};
}

}  // namespace

WorldCamera::WorldCamera(nx::Size window)
    : _window(window),
      _sceneToPicture(onPlane(nx::Camera::ground(window).viewProjection)),
      _pictureToScene(glm::inverse(_sceneToPicture)),
      _center(WIDTH / 2, HEIGHT / 2) {}

void WorldCamera::setCenter(Point point) {
    // A NaN would pass through the clamps and stay in every later centre worked out from this one.
    if (std::isnan(point.x) || std::isnan(point.y)) return;
    _center.x = std::clamp(point.x, 0.0, WIDTH);
    // A quarter of the way across, lowest is HEIGHT / 4, so y may run from there to three quarters
    // of HEIGHT; at the left and right corners only HEIGHT / 2 is left.
    const double lowest = std::abs(_center.x - WIDTH / 2) * HEIGHT / WIDTH;
    _center.y = MathUtil::clamp(point.y, lowest, HEIGHT - lowest);
}

nx::Vec2 WorldCamera::getMapPosition() const {
    return Point{_window.width / 2 - _center.x * _scale, _window.height / 2 - _center.y * _scale};
}

nx::Rect WorldCamera::getVisibleRect() const {
    // The far edge of the picture is the wider one.
    const nx::Vec2 left = toMap({0, _window.height}), right = toMap({_window.width, _window.height});
    const nx::Vec2 near = toMap({0, 0});
    return {left.x, near.y, right.x - left.x, left.y - near.y};
}

Point WorldCamera::toMap(nx::Vec2 windowPoint) const {
    const glm::dvec2 middle = getWindowCenter();
    // Window points become -1 to 1 around the middle. Dividing by scene.z then undoes the
    // perspective.
    const glm::dvec3 scene = _pictureToScene * glm::dvec3(glm::dvec2(windowPoint) / middle - 1.0, 1);
    const glm::dvec2 offset = (glm::dvec2(scene) / scene.z - middle) / static_cast<double>(_scale);
    return {_center.x + offset.x, _center.y + offset.y};
}

nx::Vec2 WorldCamera::toWindow(Point mapPoint) const {
    const glm::dvec2 middle = getWindowCenter(), offset{mapPoint.x - _center.x, mapPoint.y - _center.y};
    const glm::dvec3 picture = _sceneToPicture * glm::dvec3(middle + offset * static_cast<double>(_scale), 1);
    return (glm::dvec2(picture) / std::max(picture.z, LEAST_DEPTH) + 1.0) * middle;
}

bool WorldCamera::shows(Point mapPoint, nx::Vec2 margin) const {
    // Measuring from the middle tests opposite edges at once. A point exactly on the edge does not
    // count as shown.
    const nx::Vec2 offset = toWindow(mapPoint) - getWindowCenter(), reach = getWindowCenter() + margin;
    return std::abs(offset.x) < reach.x && std::abs(offset.y) < reach.y;
}

}  // namespace corvanth
