/*
 * Turns the share of time a tween has spent into the share of the way it has gone, by pure
 * functions that keep no state. ease() picks the curve, and a method without a case of its own
 * runs linearly.
 */
#include "core/Tween/TweenEasing.h"

#include <cmath>
#include <numbers>

namespace corvanth::TweenEasing {
namespace {

constexpr double PI = std::numbers::pi;

// Dips below 0 before it climbs to 1: at t = 0.5 it is 0.125 - 0.5 = -0.375. Turned round in
// backEaseOut(), the same dip becomes an overshoot to 1.375.
double back(double t) { return t * t * t - t * std::sin(PI * t); }

}  // namespace

double easeIn(double t) { return 1 - std::sin(PI / 2 * (1 - t)); }
double easeOut(double t) { return std::sin(PI / 2 * t); }
double easeInOut(double t) { return t - std::sin(2 * PI * t) / (2 * PI); }
double backEaseIn(double t) { return t * t - 0.6 * t * std::sin(PI * t); }  // gentler than the way out
double backEaseOut(double t) { return 1 - back(1 - t); }
double backEaseInOut(double t) { return t < 0.5 ? back(2 * t) / 2 : 1 - back(2 - 2 * t) / 2; }
double quadraticEaseInOut(double t) { return t < 0.5 ? 2 * t * t : -2 * t * t + 4 * t - 1; }
double sineEaseInOut(double t) { return (1 - std::cos(PI * t)) / 2; }

double ease(TWEEN_METHOD method, double t) {
    switch (method) {
        case TWEEN_METHOD::Linear:
            return t;
        case TWEEN_METHOD::EaseIn:
            return easeIn(t);
        case TWEEN_METHOD::EaseOut:
            return easeOut(t);
        case TWEEN_METHOD::EaseInOut:
            return easeInOut(t);
        case TWEEN_METHOD::BackEaseIn:
            return backEaseIn(t);
        case TWEEN_METHOD::BackEaseOut:
            return backEaseOut(t);
        case TWEEN_METHOD::BackEaseInOut:
            return backEaseInOut(t);
    }
    return t;
}

}  // namespace corvanth::TweenEasing
