/*
 * Checks the helpers for geometry, rounding and angles, mostly at the borders where one answer
 * turns into another. They are plain functions without state, so each line stands for itself. Y
 * points up, and bearings run clockwise from there in degrees.
 */
#include "core/utils/MathUtil.h"

#include <gtest/gtest.h>

#include <cmath>

namespace corvanth {
namespace {

void expectNear(Point a, Point b) {
    EXPECT_NEAR(a.x, b.x, 1e-9);
    EXPECT_NEAR(a.y, b.y, 1e-9);
}

TEST(MathUtil, FindsWhatReachesWhat) {
    // Touching is not enough: the distance of 10 must be less than 4 + 6.
    EXPECT_FALSE(MathUtil::isInCircle({0, 0}, {10, 0}, 4, 6));
    EXPECT_TRUE(MathUtil::isInCircle({0, 0}, {10, 0}, 4, 6.1));
    // Here the border counts: half the width of 2 plus the radius of 0.5 just reaches 1.5.
    // Lengthwise the radius is added too, so 10.6 lies beyond 10 + 0.5.
    EXPECT_TRUE(MathUtil::isInRectangle({0, 0}, {10, 0}, {5, 1.5}, 2, 0.5));
    EXPECT_TRUE(MathUtil::isInRectangle({0, 0}, {0, 10}, {0, 9}, 2, 0));
    EXPECT_FALSE(MathUtil::isInRectangle({0, 0}, {0, 10}, {0, 10.6}, 2, 0.5));
    // The point lies 45 degrees off the axis, exactly half of 90, while 89.5 reaches only 44.75.
    EXPECT_TRUE(MathUtil::isInSector({0, 0}, {1, 0}, {1, 1}, 10, 90, 0));
    EXPECT_FALSE(MathUtil::isInSector({0, 0}, {1, 0}, {1, 1}, 10, 89.5, 0));
    EXPECT_FALSE(MathUtil::isInSector({0, 0}, {1, 0}, {12, 0}, 10, 90, 1));
}

TEST(MathUtil, Rounds) {
    EXPECT_NEAR(MathUtil::round(2.45, 1), 2.5, 1e-9);
    // A half goes up, also below zero, and so not to -3.
    EXPECT_EQ(MathUtil::round(-2.5, 0), -2);
    for (auto [number, decimals, cut] :
         {std::tuple{7.0, 0, 7.0}, {2.5, 0, 2.5}, {3.14159, 2, 3.15}, {1.205, 1, 1.2}, {-1.25, 1, -1.2}})
        EXPECT_NEAR(MathUtil::getFloorDecimal(number, decimals), cut, 1e-9) << number;
    // With the bounds the wrong way round, the last one wins.
    EXPECT_EQ(MathUtil::clamp(5, 10, 1), 1);
    // Counted from the next lower whole number: -1.25 - (-2) = 0.75.
    EXPECT_EQ(math::get_decimal(-1.25), 0.75);
    // Both 0 and 360 can come out: 720 ends at 360, -360 at 0.
    for (auto [degrees, clamped] : {std::pair{-30, 330}, {360, 360}, {725, 5}, {720, 360}, {-360, 0}})
        EXPECT_EQ(math::clamp_degree_in_360(degrees), clamped) << degrees;
}

TEST(MathUtil, TellsDirections) {
    // A direction covers a range around its axis: (-9, 1) is still left and (0.1, 3) still up. Two
    // equal points have none.
    const std::pair<Point, Direction> cases[] = {
        {{1, 0}, DIRECTION_RIGHT},       {{1, 1}, DIRECTION_RIGHT_UP}, {{-1, -1}, DIRECTION_LEFT_DOWN},
        {{1, -1}, DIRECTION_RIGHT_DOWN}, {{0, -3}, DIRECTION_DOWN},    {{0, 0}, DIRECTION_NIL},
        {{-1, 1}, DIRECTION_LEFT_UP},    {{-9, 1}, DIRECTION_LEFT},    {{0.1, 3}, DIRECTION_UP},
    };
    for (auto [to, direction] : cases) EXPECT_EQ(MathUtil::getDirectionByPoint({0, 0}, to), direction) << to.x << to.y;

    for (auto [to, bearing] : {std::pair{Point{0, -5}, 180.0}, {{-1, 0}, 270}, {{1, 1}, 45}, {{-1, 1}, 315}})
        EXPECT_NEAR(utility::get_angle_from_2point({0, 0}, to).value(), bearing, 1e-9);
    EXPECT_EQ(utility::get_angle_from_2point({2, 2}, {2, 2}), std::nullopt);
    // The axis changes just past the diagonal: 45 still belongs to up and 46 to the right, 315 to
    // the left and 315.5 to up.
    for (auto [bearing, axis] :
         {std::pair{45.0, Point{0, 1}}, {46, {1, 0}}, {-90, {-1, 0}}, {315, {-1, 0}}, {315.5, {0, 1}}})
        EXPECT_EQ(utility::get_normal(bearing), axis) << bearing;
}

TEST(MathUtil, FindsPoints) {
    expectNear(MathUtil::getDistantPoint({0, 0}, {3, 4}, 10), {6, 8});
    expectNear(MathUtil::getDistantPoint({0, 0}, {0, -2}, 3), {0, -3});
    // Two equal points give no direction, so the result stays at the start instead of dividing by
    // zero.
    expectNear(MathUtil::getDistantPoint({1, 1}, {1, 1}, 3), {1, 1});
    expectNear(MathUtil::getPointByDir({3, 4}, {1, 1}, 10), {7, 9});
    expectNear(MathUtil::lineCrossPt({0, 0}, {2, 2}, {0, 2}, {2, 0}).value(), {1, 1});
    EXPECT_FALSE(MathUtil::lineCrossPt({0, 0}, {1, 1}, {0, 1}, {1, 2}));
    // The lines would meet at (3, 0), but the first segment ends at x = 1.
    EXPECT_FALSE(MathUtil::lineCrossPt({0, 0}, {1, 0}, {3, -1}, {3, 1}));
}

TEST(MathUtil, FindsSegmentsThatCrossTheScreen) {
    const nx::Rect screen{0, 0, 10, 10};
    EXPECT_TRUE(utility::is_segment_rect_intersect({-5, 5}, {15, 5}, screen));
    EXPECT_TRUE(utility::is_segment_rect_intersect({5, 5}, {6, 6}, screen));
    // The segment passes the corner closely: at x = 0 it is at y = 10.5, above the 10 of the
    // screen, though the boxes around both overlap.
    EXPECT_FALSE(utility::is_segment_rect_intersect({-1, 9.5}, {0.5, 11}, screen));
    EXPECT_FALSE(utility::is_segment_rect_intersect({11, 0}, {12, 10}, screen));
}

TEST(CosSinUtil, LooksUpTheNearestDegree) {
    EXPECT_EQ(CosSinUtil::cos(720.4), 1);
    // Compared with the computed cosine of 90 degrees, which in floating point is not exactly 0.
    EXPECT_EQ(CosSinUtil::cos(89.5), std::cos(90 * std::acos(-1.0) / 180));
    EXPECT_EQ(CosSinUtil::cos(-1), CosSinUtil::cos(359));
    EXPECT_EQ(CosSinUtil::sin(90), 1);
}

}  // namespace
}  // namespace corvanth
