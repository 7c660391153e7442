// How a tween spends its time: each curve runs from 0 to 1, the ones called "back" beyond them on the way.
#pragma once

namespace corvanth {

enum class TWEEN_METHOD { Linear = 1, EaseIn, EaseOut, EaseInOut, BackEaseIn, BackEaseOut, BackEaseInOut };

namespace TweenEasing {

double easeIn(double t);
double easeOut(double t);
double easeInOut(double t);
double backEaseIn(double t);
double backEaseOut(double t);
double backEaseInOut(double t);
double quadraticEaseInOut(double t);
double sineEaseInOut(double t);

double ease(TWEEN_METHOD method, double t);

}  // namespace TweenEasing
}  // namespace corvanth
