// The world's camera and the rules of the map that need no game.
#include "package/land/world/sceneMap/WorldCamera.h"

#include <gtest/gtest.h>

#include <cmath>

#include "package/land/world/model/WorldPixels.h"
#include "package/land/world/sceneMap/BorderFire.h"
#include "platform/scene/Cameras.h"

namespace corvanth {
namespace {

using namespace SceneDefine;

// Where the graphics card puts a point of the map.
nx::Vec2 asDrawn(const WorldCamera& camera, Point point) {
    // Goes through the ground camera's matrix and not through `toWindow`, so the test has a second
    // way to compare with.
    const nx::Vec2 inScene = camera.getMapPosition() + nx::Vec2(point) * camera.getScale();
    const glm::vec4 seen = nx::Camera::ground(camera.getWindow()).viewProjection * glm::vec4(inScene, 0, 1);
    // Dividing by w applies the perspective and gives -1 to 1 on both axes. With a window centre
    // of {360, 640}, 0 becomes {360, 640} and 1 becomes {720, 1280}.
    return (nx::Vec2(seen) / seen.w + 1.f) * camera.getWindowCenter();
}

TEST(WorldCameraTest, AFingerMeetsWhatIsDrawnUnderIt) {
    for (nx::Size window : {nx::Size{720, 1280}, {1080, 2280}, {768, 1024}}) {
        for (float scale : {0.8f, 2.3f}) {
            WorldCamera camera(window);
            camera.setCenter(WorldPixels::getTileCenter({370, 12}));
            camera.setScale(scale);
            // Shares of the window, among them two opposite corners, where an error in the
            // perspective would show more than in the middle.
            for (nx::Vec2 share : {nx::Vec2{0.01f, 0.01f}, {0.99f, 0.99f}, {0.5f, 0.5f}, {0.1f, 0.8f}}) {
                const nx::Vec2 finger = share * nx::Vec2{window.width, window.height};
                // From the finger to the map and back again by both ways; each must end within a
                // tenth of a pixel of the finger.
                const Point point = camera.toMap(finger);
                EXPECT_LT(MathUtil::distance(asDrawn(camera, point), finger), 0.1);
                EXPECT_LT(MathUtil::distance(camera.toWindow(point), finger), 0.1);
                EXPECT_TRUE(camera.getVisibleRect().contains(point));
            }
            // For a point behind the eye, dividing by a negative w can still give a place inside
            // the window, so `shows` has to refuse it by other means.
            EXPECT_FALSE(camera.shows(WorldPixels::getTileCenter({380, 380}))) << "it lies behind the eye";
        }
    }
}

TEST(WorldCameraTest, ItStaysOnTheDiamond) {
    constexpr double W = WorldPixels::WIDTH, H = WorldPixels::HEIGHT;
    // The diamond's corners are the middles of the map's four sides. At x = W/4 it reaches from
    // H/4 to H*3/4, so a centre wanted at y = 0 keeps its x and moves to H/4. The NaN case expects
    // the centre of the case before it, so it must stay behind {W/2, 77}.
    const std::pair<Point, Point> cases[] = {{{W + 500, H / 2 + 90}, {W, H / 2}},
                                             {{W / 4, 0}, {W / 4, H / 4}},
                                             {{W / 4, H}, {W / 4, H * 3 / 4}},
                                             {{W / 2, 77}, {W / 2, 77}},
                                             {{std::nan(""), 9}, {W / 2, 77}}};
    WorldCamera camera({720, 1280});
    for (const auto& [wanted, allowed] : cases) {
        camera.setCenter(wanted);
        EXPECT_LT(MathUtil::distance(camera.getCenter(), allowed), 0.01) << wanted.x << " " << wanted.y;
    }
}

TEST(WorldBorderTest, FireLinesTheEdgesThatAreNear) {
    constexpr int X = BORDER_X_FIRE_EFFECTID, Y = BORDER_Y_FIRE_EFFECTID;
    // A near edge gets fire from 10 tiles before the centre to 10 after it: 190 to 210 makes 21.
    // In the corner both edges are cut off at 0, so each has 0 to 10, 22 together, with those of X
    // first.
    const struct {
        TilePos center;
        std::size_t count;
        BorderFire::Fire first, last;
    } cases[] = {{{5, 200}, 21, {X, 0, 190}, {X, 0, 210}},
                 {{373, 200}, 21, {X, 380, 190}, {X, 380, 210}},
                 {{200, 374}, 21, {Y, 190, 380}, {Y, 210, 380}},
                 {{3, 3}, 22, {X, 0, 0}, {Y, 10, 0}}};
    for (const auto& one : cases) {
        const auto fires = BorderFire::firesAround(one.center);
        ASSERT_EQ(fires.size(), one.count) << one.center.x;
        EXPECT_EQ(fires.front(), one.first);
        EXPECT_EQ(fires.back(), one.last);
    }
    // Seven tiles from the edge at y = 380 there is no fire, while {200, 374}, six away, has it.
    // Along x, seven away still counts, as {373, 200} shows.
    EXPECT_TRUE(BorderFire::firesAround({200, 373}).empty());
}

}  // namespace
}  // namespace corvanth
