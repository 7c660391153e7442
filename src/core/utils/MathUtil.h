// Plane geometry of scenes and screens. y grows upwards; bearings are degrees clockwise from up.
#pragma once

#include <algorithm>
#include <optional>

#include "platform/Types.h"

namespace corvanth {

// The eight ways a figure can face, clockwise.
enum Direction {
    DIRECTION_NIL,
    DIRECTION_UP,
    DIRECTION_RIGHT_UP,
    DIRECTION_RIGHT,
    DIRECTION_RIGHT_DOWN,
    DIRECTION_DOWN,
    DIRECTION_LEFT_DOWN,
    DIRECTION_LEFT,
    DIRECTION_LEFT_UP
};

struct Point {
    double x = 0, y = 0;
    constexpr Point() = default;
    constexpr Point(double x, double y) : x(x), y(y) {}
    Point(nx::Vec2 v) : x(v.x), y(v.y) {}
    operator nx::Vec2() const { return {static_cast<float>(x), static_cast<float>(y)}; }
    bool operator==(const Point&) const = default;
};

namespace MathUtil {

double distanceWithNoSqrt(Point p, Point q);
inline double distanceWithNoSqrtXY(double x1, double y1, double x2, double y2) {
    return distanceWithNoSqrt({x1, y1}, {x2, y2});
}
double distance(Point p, Point q);
inline double distanceXY(double x1, double y1, double x2, double y2) { return distance({x1, y1}, {x2, y2}); }
inline double getLength(double x, double y) { return distance({0, 0}, {x, y}); }
inline double getLengthWithNoSqrt(double x, double y) { return x * x + y * y; }

bool isInCircle(Point first, Point second, double firstRadius, double secondRadius);  // touching is outside
// Whether a circle reaches the rectangle of this width laid along a-b; touching is inside.
bool isInRectangle(Point a, Point b, Point centre, double width, double radius);
// The sector opens by `angle` degrees around the line from its centre through `axis`.
bool isInSector(Point centre, Point axis, Point target, double radius, double angle, double targetRadius);

double round(double number, int decimals = 1);            // halves upwards
double getFloorDecimal(double number, int decimals = 0);  // up from a tenth of a step on, else down
bool isNumEqual(double a, double b);                      // to 0.01
constexpr double clamp(double number, double low, double high) { return std::min(std::max(number, low), high); }

Direction getDirectionByPoint(Point from, Point to);
Point getDistantPoint(Point from, Point to, double distance);
Point getPointByDir(Point direction, Point start, double distance);
std::optional<Point> lineCrossPt(Point p1, Point p2, Point p3, Point p4);  // of two segments

}  // namespace MathUtil

// Of whole degrees, from a table.
namespace CosSinUtil {
double cos(double degrees);
double sin(double degrees);
}  // namespace CosSinUtil

namespace math {

double get_decimal(double number);  // 0 to below 1, also for a negative number
constexpr bool fequal(double a, double b, double tolerance = 0.001) { return (a > b ? a - b : b - a) < tolerance; }
inline bool check_dist(Point p, Point q, double d) { return MathUtil::distanceWithNoSqrt(p, q) > d * d; }
double clamp_degree_in_360(double degrees);  // 360 stays

}  // namespace math

namespace utility {

std::optional<double> get_angle_from_2point(Point from, Point to);  // the bearing; nothing between equal points
Point get_normal(double bearing);                                   // the axis nearest to it
bool is_segment_rect_intersect(Point p1, Point p2, const nx::Rect& rect);

}  // namespace utility
}  // namespace corvanth
