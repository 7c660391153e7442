/*
 * Projects ground points through a camera's matrix and checks where they land on the screen, for
 * the flat camera and for the leaning one.
 */
#include "platform/scene/Cameras.h"

#include <gtest/gtest.h>

#include <glm/vec4.hpp>

using namespace nx;

namespace {

Vec2 pixel(const Camera& camera, Size frame, Vec2 at) {
    // Dividing by w is what draws far points together; the result, from -1 to 1, then becomes 0 to
    // the frame's size.
    const glm::vec4 clip = camera.viewProjection * glm::vec4(at, 0, 1);
    return {(clip.x / clip.w + 1) / 2 * frame.width, (clip.y / clip.w + 1) / 2 * frame.height};
}

}  // namespace

TEST(Cameras, TheFlatOneShowsPixelForPixel) {
    const Size frame{1080, 2280};
    const Vec2 at = pixel(Camera::flat(frame), frame, {300, 2000});
    EXPECT_NEAR(at.x, 300, 0.01);
    EXPECT_NEAR(at.y, 2000, 0.01);
}

TEST(Cameras, TheGroundLeansBackAroundTheMiddleOfTheScreen) {
    const Size frame{720, 1280};
    const Camera camera = Camera::ground(frame);
    const Vec2 middle = pixel(camera, frame, {360, 640});
    EXPECT_NEAR(middle.x, 360, 0.01);
    EXPECT_NEAR(middle.y, 640, 0.01);
    auto widthAt = [&](float y) { return pixel(camera, frame, {460, y}).x - pixel(camera, frame, {260, y}).x; };
    EXPECT_GT(widthAt(300), widthAt(640));
    EXPECT_GT(widthAt(640), widthAt(1000));

    // What a corner of the screen shows lies on the edge of what counts as visible.
    const Rect& seen = camera.visible;
    EXPECT_NEAR(pixel(camera, frame, {360, seen.y}).y, 0, 0.1);
    EXPECT_NEAR(pixel(camera, frame, {360, seen.y + seen.height}).y, 1280, 0.1);
    // The visible rectangle is as wide as the ground seen along its far edge; nearer to the viewer
    // seen.x falls left of the screen.
    EXPECT_NEAR(pixel(camera, frame, {seen.x, seen.y + seen.height}).x, 0, 0.1);
}
