/*
 * Turns raw touches and wheel turns into drags, pinches, taps and glides, and hands them to the
 * derived view through virtual methods. The first finger starts a single touch, whose moves are
 * sampled; a second makes it a pinch until all fingers are up. On lifting, the samples decide
 * whether startGlide sets a glide going, and stepGlide then moves it each frame. Any new touch or
 * wheel turn stops it.
 */
#include "package/land/scene/widgets/BaseSceneView.h"

#include <algorithm>
#include <cmath>

#include "core/GameMode.h"
#include "core/utils/ScreenAdapter.h"
#include "platform/Engine.h"
#include "platform/device/Clock.h"
#include "platform/device/Device.h"

namespace corvanth {
namespace {

constexpr float ZOOM_PER_PIXEL = 0.002f;
constexpr float NOTCH_SPREAD = 50;                      // design pixels that two fingers would part for as much
constexpr float TAP_DISTANCE = 10, REST_DISTANCE = 60;  // design pixels
constexpr double SAMPLE_TIME = 0.011, FLICK_TIME = 0.05, REST_TIME = 0.08, CALM_TIME = 0.2;  // seconds
constexpr float VELOCITY_KEPT = 0.7f, LEAST_VELOCITY = 10;
constexpr float MOVED_SQUARED = 10;  // of one step of a finger that is no longer a tap
constexpr float TAP_WAY = 24;        // design units; a finger that has crept farther has dragged
constexpr float LEAST_DAMPING = 0.2f, SLOWEST_GLIDE = 1, LONGEST_STEP = 1000, FRAMES = 60;  // a second

double now() { return nx::Engine::get().clock().processTime(); }

float squared(nx::Vec2 v) { return v.x * v.x + v.y * v.y; }
// Limits grow with the square root of the screen's scale.
bool isNear(nx::Vec2 a, nx::Vec2 b, float limit) {
    // At a scale of 4, a limit of 10 compares with 100 * 4 = 400, so it reaches 20 pixels.
    return squared(a - b) < limit * limit * Game->ScreenAdapter.UIScale;
}

float squaredWay(float designUnits) {
    const float way = designUnits * Game->ScreenAdapter.UIScale;
    return way * way;
}

std::size_t sampleCount() {
    constexpr float COARSE = 400, STEP = 80;  // dots per inch
    const float dpi = Game->Device.screenDensity();
    // Dense screens keep more samples: 5 up to 400 dpi, 6 at 480 and 7 at 500.
    return 5 + (dpi > COARSE ? static_cast<std::size_t>(std::ceil((dpi - COARSE) / STEP)) : 0);
}

}  // namespace

BaseSceneView::BaseSceneView() : _touchMaxNum(sampleCount()) {}

void BaseSceneView::listenTouches(bool on) {
    _listener.reset();
    _wheelListener.reset();
    // A finger still down when the view leaves would otherwise stay listed, and the next single
    // touch would count as a second one.
    _fingers.clear();
    if (!on) return;
    _listener = nx::Engine::get().listenTouches([this](auto phase, auto touches) { onTouch(phase, touches); });
    _wheelListener = nx::Engine::get().listenWheel([this](const nx::Wheel& wheel) { onWheel(wheel); });
}

void BaseSceneView::onTouch(nx::TouchPhase phase, std::span<const nx::Touch> touches) {
    if (phase == nx::TouchPhase::BEGAN) return onBegan(touches);
    if (phase == nx::TouchPhase::MOVED) return onMoved(touches);
    onEnded(touches);
}

void BaseSceneView::resetScroll() {
    _moved = _flicked = false;
    _scrollPtList.clear();
    _glide.reset();
}

void BaseSceneView::onBegan(std::span<const nx::Touch> touches) {
    resetScroll();
    _fingers.insert(_fingers.end(), touches.begin(), touches.end());
    // With a second finger the first one's touch is over, and onSingleTouchEnd is not called for
    // it.
    _singleTouch = _fingers.size() == 1;
    if (!_singleTouch) return;
    _isDrag = false;
    _moveEndTime = _preTouchMoveTime = now();
    onSingleTouchBegin(touches[0]);
}

void BaseSceneView::onMoved(std::span<const nx::Touch> touches) {
    if (!_singleTouch) return onZoom(touches);
    const double time = now();
    // Once set, it holds until the next single touch. One step longer than about 3 pixels is
    // enough, or a slow creep beyond TAP_WAY.
    _isDrag = _isDrag || squared(touches[0].delta()) > MOVED_SQUARED ||
              squared(touches[0].position - touches[0].start) > squaredWay(TAP_WAY);
    onSingleTouchMove(touches[0], time - _moveEndTime);
    _moved = true;
    addSample(touches[0], false);
    _moveEndTime = time;
}

// One of the two fingers may rest.
void BaseSceneView::onZoom(std::span<const nx::Touch> touches) {
    // After a pinch the finger that remains neither drags nor zooms.
    if (_fingers.size() < 2) return;
    auto distance = [this] { return std::sqrt(squared(_fingers[0].position - _fingers[1].position)); };
    const float before = distance();
    for (const nx::Touch& touch : touches)
        for (nx::Touch& finger : _fingers)
            if (finger.id == touch.id) finger = touch;
    _preZoomTime = now();
    // Fingers that part from 200 to 250 pixels give 50 * 0.002 = 0.1; one notch of the wheel gives
    // the same at a scale of 1.
    setSceneScaleDelta((distance() - before) * ZOOM_PER_PIXEL);
}

void BaseSceneView::onWheel(const nx::Wheel& wheel) {
    resetScroll();
    _preZoomTime = now();
    zoomAbout(wheel.at, wheel.notches.y * NOTCH_SPREAD * Game->ScreenAdapter.UIScale * ZOOM_PER_PIXEL);
}

void BaseSceneView::onEnded(std::span<const nx::Touch> touches) {
    for (const nx::Touch& touch : touches)
        std::erase_if(_fingers, [&](const auto& finger) { return finger.id == touch.id; });
    if (!_singleTouch) return;
    _singleTouch = false;
    const nx::Touch touch = touches[0];
    addSample(touch, true);
    const double time = now();
    // Settled before onSingleTouchEnd, so that a derived view can call startGlide from there.
    _flicked = _moved && time - _moveEndTime < FLICK_TIME;
    _moveEndTime = time;
    // Compares only start and end, so a finger that wandered off and came back still clicks;
    // isDrag() tells the difference.
    const bool tap = isNear(touch.start, touch.position, TAP_DISTANCE);
    if (tap) _flicked = false;
    onSingleTouchEnd(touch);
    if (!tap) return;
    _preZoomTime = time;
    onClicked(touch);
}

void BaseSceneView::addSample(const nx::Touch& touch, bool force) {
    const double time = now(), passed = time - _preTouchMoveTime;
    // Skips moves that follow too closely. The lift is forced in, so the list ends with the final
    // position.
    if (passed < SAMPLE_TIME && !force) return;
    _scrollPtList.push_back({touch.position, time, touch.delta(), passed});
    if (_scrollPtList.size() > _touchMaxNum) _scrollPtList.erase(_scrollPtList.begin());
    _preTouchMoveTime = time;
}

nx::Vec2 BaseSceneView::calculateTouchMoveVelocity() const {
    nx::Vec2 way{0, 0};
    double time = 0;
    for (const Sample& sample : _scrollPtList) {
        way += sample.delta;
        time += sample.passTime;
    }
    if (time <= 0) return {0, 0};
    // Samples of 30 pixels in 0.06 seconds make 500 a second, of which 350 are kept. Anything
    // below 10 counts as standing still.
    const nx::Vec2 velocity = way * (VELOCITY_KEPT / static_cast<float>(time));
    return squared(velocity) < LEAST_VELOCITY * LEAST_VELOCITY ? nx::Vec2{0, 0} : velocity;
}

bool BaseSceneView::checkNeedAutoScroll() const {
    // Within 0.2 seconds of a zoom or a tap nothing glides.
    if (!_flicked || _scrollPtList.size() < 2 || now() - _preZoomTime < CALM_TIME) return false;
    // A finger that came to rest before it lifted leaves the picture where it is.
    const Sample& last = _scrollPtList.back();
    // Takes the newest sample at least 0.08 seconds older than the last. If the finger has moved
    // less than REST_DISTANCE since, it was resting.
    for (auto sample = _scrollPtList.rbegin() + 1; sample != _scrollPtList.rend(); ++sample)
        if (last.time - sample->time >= REST_TIME) return !isNear(last.at, sample->at, REST_DISTANCE);
    return true;
}

void BaseSceneView::startGlide(const Friction& friction) {
    if (!checkNeedAutoScroll()) return;
    const nx::Vec2 velocity = calculateTouchMoveVelocity();
    const float speed = std::sqrt(squared(velocity));
    if (speed > 0)
        _glide = Glide{velocity / speed, std::min(speed, friction.fastest), friction.loss, friction.lossGrowth};
}

void BaseSceneView::stepGlide(float seconds) {
    if (!_glide) return;
    _glide->damping -= seconds * _glide->loss;
    _glide->loss += seconds * _glide->lossGrowth;
    // The exponent evens out the frame rate: 1 at 60 frames a second, 2 at 30. Damping is held at
    // 0 or more, because a negative base with a fractional power gives no number.
    _glide->speed *= std::pow(std::max(_glide->damping, 0.f), seconds * FRAMES);
    const float way = _glide->speed * seconds;
    // Tested before moving, so the step that ends the glide is not shown.
    if (_glide->damping <= LEAST_DAMPING || _glide->speed <= SLOWEST_GLIDE || way > LONGEST_STEP) return stopGlide();
    moveBy(_glide->direction * way);
}

}  // namespace corvanth
