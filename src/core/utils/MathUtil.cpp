/*
 * Answers geometric questions about points, circles, segments and angles by plain calculation.
 * Apart from the sine and cosine tables, which are filled at first use, there is no state. Some
 * distance tests compare squares and so spare the root. Cases without an answer, such as equal
 * points or parallel lines, give an empty result, a neutral value or the starting point.
 */
#include "core/utils/MathUtil.h"

#include <array>
#include <cmath>
#include <cstdlib>
#include <numbers>

namespace corvanth {
namespace {

constexpr double DEGREES = 180 / std::numbers::pi;

std::array<double, 360> tableOf(double (*function)(double)) {
    std::array<double, 360> values;
    for (int degree = 0; degree < 360; ++degree) values[degree] = function(degree * std::numbers::pi / 180);
    return values;
}

// Rounds to the nearest degree and wraps it into 0 to 359 as a table index: 359.6 becomes 360 and
// then 0, and -1 becomes 359, since fmod keeps the sign.
std::size_t wholeDegree(double degrees) {
    const double wrapped = std::fmod(std::floor(degrees + 0.5), 360);
    return static_cast<std::size_t>(wrapped < 0 ? wrapped + 360 : wrapped);
}

}  // namespace

double MathUtil::distanceWithNoSqrt(Point p, Point q) { return (p.x - q.x) * (p.x - q.x) + (p.y - q.y) * (p.y - q.y); }

double MathUtil::distance(Point p, Point q) { return std::sqrt(distanceWithNoSqrt(p, q)); }

bool MathUtil::isInCircle(Point first, Point second, double firstRadius, double secondRadius) {
    const double reach = firstRadius + secondRadius;
    return distanceWithNoSqrt(first, second) < reach * reach;
}

// Turns the centre into axes along and across a-b, with the middle of a-b as origin, and measures
// what sticks out past the half length and half width. With a (0,0), b (10,0), width 4 and centre
// (12,3) that is 2 and 1, so a radius of 2 falls short, as 5 is more than 4.
bool MathUtil::isInRectangle(Point a, Point b, Point centre, double width, double radius) {
    const double dx = centre.x - (a.x + b.x) / 2, dy = centre.y - (a.y + b.y) / 2;
    const double angle = std::atan2(b.y - a.y, b.x - a.x);
    const double along = std::abs(dx * std::cos(angle) + dy * std::sin(angle));
    const double across = std::abs(-dx * std::sin(angle) + dy * std::cos(angle));
    const double ex = std::max(along - distance(a, b) / 2, 0.0), ey = std::max(across - width / 2, 0.0);
    return ex * ex + ey * ey <= radius * radius;
}

// The target's radius lengthens the reach but does not widen the angle.
bool MathUtil::isInSector(Point centre, Point axis, Point target, double radius, double angle, double targetRadius) {
    if (centre == target) return true;
    const double far = distance(centre, target);
    if (far > radius + targetRadius) return false;
    const double toAxis = distance(centre, axis), denominator = 2 * far * toAxis;
    double cosine = 0;
    // With the axis point on the centre there is no direction to compare and no division; the
    // cosine stays 0, a right angle.
    if (std::abs(denominator) > 0.00001)
        cosine = (far * far + toAxis * toAxis - distanceWithNoSqrt(target, axis)) / denominator;
    // Two decimals of the cosine are enough; they take in those just beside the edge.
    cosine = std::clamp(std::round(cosine * 100) / 100, -1.0, 1.0);
    return std::acos(cosine) * DEGREES <= angle / 2;
}

double MathUtil::round(double number, int decimals) {
    const double scaled = number * std::pow(10.0, decimals);
    const double rounded = scaled - std::floor(scaled) >= 0.5 ? std::ceil(scaled) : std::floor(scaled);
    return rounded * std::pow(0.1, decimals);
}

// One decimal turns 2.34 into 2.4, as the rest 0.04 reaches a tenth of the step, but 2.305 into
// 2.3. Without decimals the number comes back unchanged.
double MathUtil::getFloorDecimal(double number, int decimals) {
    if (decimals <= 0) return number;
    const double step = 1 / std::pow(10.0, decimals);
    const double rest = number - std::floor(number / step) * step;
    return number - rest + (rest >= step / 10 ? step : 0);
}

bool MathUtil::isNumEqual(double a, double b) { return std::abs(a - b) < 0.01; }

Direction MathUtil::getDirectionByPoint(Point from, Point to) {
    const double dx = to.x - from.x, dy = to.y - from.y;
    if (dy == 0) return dx == 0 ? DIRECTION_NIL : dx > 0 ? DIRECTION_RIGHT : DIRECTION_LEFT;
    // This angle is the same for opposite directions, so the signs of dx and dy decide between
    // them: (3,-1) gives about -71.6 and, with dx above 0, right.
    const double angle = std::atan(dx / dy) * DEGREES;
    if (angle >= -22.5 && angle <= 22.5) return dy > 0 ? DIRECTION_UP : DIRECTION_DOWN;
    if (angle >= 67.5 || angle <= -67.5) return dx < 0 ? DIRECTION_LEFT : DIRECTION_RIGHT;
    if (angle > 0) return dx > 0 ? DIRECTION_RIGHT_UP : DIRECTION_LEFT_DOWN;
    return dx > 0 ? DIRECTION_RIGHT_DOWN : DIRECTION_LEFT_UP;
}

Point MathUtil::getDistantPoint(Point from, Point to, double distance) {
    return from == to ? from : getPointByDir({to.x - from.x, to.y - from.y}, from, distance);
}

// The direction's length does not matter: (3,4) from the origin over a distance of 10 gives (6,8).
Point MathUtil::getPointByDir(Point direction, Point start, double distance) {
    const double length = getLength(direction.x, direction.y);
    if (length == 0) return start;
    return {start.x + direction.x * distance / length, start.y + direction.y * distance / length};
}

std::optional<Point> MathUtil::lineCrossPt(Point p1, Point p2, Point p3, Point p4) {
    const double ax = p2.x - p1.x, ay = p2.y - p1.y, bx = p4.x - p3.x, by = p4.y - p3.y;
    // Zero for parallel segments, also for those that lie on each other, and for one without
    // length.
    const double cross = ay * bx - ax * by;
    if (cross == 0) return std::nullopt;
    const Point at{(ax * bx * (p3.y - p1.y) + ay * bx * p1.x - by * ax * p3.x) / cross,
                   -(ay * by * (p3.x - p1.x) + ax * by * p1.y - bx * ay * p3.y) / cross};
    auto within = [&](Point a, Point b) {
        return (at.x - a.x) * (at.x - b.x) <= 0 && (at.y - a.y) * (at.y - b.y) <= 0;
    };
    return within(p1, p2) && within(p3, p4) ? std::optional(at) : std::nullopt;
}

double CosSinUtil::cos(double degrees) {
    static const auto COS_VALUE = tableOf(std::cos);
    return COS_VALUE[wholeDegree(degrees)];
}

double CosSinUtil::sin(double degrees) {
    static const auto SIN_VALUE = tableOf(std::sin);
    return SIN_VALUE[wholeDegree(degrees)];
}

double math::get_decimal(double number) { return number - std::floor(number); }

// Above 360 a full multiple gives 360, below 0 it gives 0; 725 gives 5 and -90 gives 270.
double math::clamp_degree_in_360(double degrees) {
    if (degrees >= 0 && degrees <= 360) return degrees;
    const double rest = std::fmod(degrees, 360);
    if (degrees > 360) return rest == 0 ? 360 : rest;
    return rest < 0 ? rest + 360 : rest;
}

std::optional<double> utility::get_angle_from_2point(Point from, Point to) {
    if (from == to) return std::nullopt;
    // With x before y, atan2 counts clockwise from up: a point straight to the left gives -90,
    // hence 270.
    const double bearing = std::atan2(to.x - from.x, to.y - from.y) * DEGREES;
    return bearing < 0 ? bearing + 360 : bearing;
}

Point utility::get_normal(double bearing) {
    const double b = std::fmod(bearing, 360) + (bearing < 0 && std::fmod(bearing, 360) != 0 ? 360 : 0);
    if (b > 45 && b <= 135) return {1, 0};
    if (b > 135 && b <= 225) return {0, -1};
    if (b > 225 && b <= 315) return {-1, 0};
    return {0, 1};
}

// The boxes are compared first because the side test below treats the segment as an endless line,
// which could meet the rectangle beyond the segment's ends.
bool utility::is_segment_rect_intersect(Point p1, Point p2, const nx::Rect& rect) {
    const double left = rect.x, right = rect.x + rect.width, bottom = rect.y, top = rect.y + rect.height;
    if (std::max(p1.x, p2.x) < left || std::min(p1.x, p2.x) > right || std::max(p1.y, p2.y) < bottom ||
        std::min(p1.y, p2.y) > top)
        return false;
    // The segment's line meets the rectangle when its corners do not all lie on one side.
    auto side = [&](double x, double y) { return (p1.y - p2.y) * (x - p1.x) + (p2.x - p1.x) * (y - p1.y); };
    const auto [low, high] = std::minmax({side(left, bottom), side(left, top), side(right, bottom), side(right, top)});
    return low <= 0 && high >= 0;
}

}  // namespace corvanth
