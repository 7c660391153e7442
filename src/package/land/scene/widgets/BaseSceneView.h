// Base of the pictures that a player moves with a finger and zooms with two, or with the mouse's wheel: the city and
// the maps. Tells drags, pinches and taps apart, and lets a flicked picture glide on.
#pragma once

#include <memory>
#include <optional>
#include <span>
#include <vector>

#include "platform/Types.h"
#include "platform/scene/Touch.h"

namespace corvanth {

class BaseSceneView {
public:
    BaseSceneView();
    virtual ~BaseSceneView() = default;
    BaseSceneView(const BaseSceneView&) = delete;
    BaseSceneView& operator=(const BaseSceneView&) = delete;

    virtual void enter() { listenTouches(true); }
    virtual void exit() { listenTouches(false); }
    virtual int getSceneType() const = 0;

protected:
    virtual void onSingleTouchBegin(const nx::Touch&) {}
    virtual void onSingleTouchMove(const nx::Touch& touch, double seconds) = 0;  // since the move before
    virtual void onSingleTouchEnd(const nx::Touch& touch) = 0;
    virtual void onClicked(const nx::Touch& touch) = 0;
    virtual void setSceneScaleDelta(float delta) = 0;
    virtual void zoomAbout(nx::Vec2 point, float delta) = 0;  // what shows there stays there
    virtual void moveBy(nx::Vec2 way) = 0;                    // the picture, by pixels of the screen
    virtual void resetScroll();                               // any touch stops what still glides

    // Whether the finger has dragged. One that has not, has tapped, however far it crept.
    bool isDrag() const { return _isDrag; }
    void forgetTap() { _isDrag = true; }

    struct Friction {
        float fastest = 4000;  // pixels a second that a flick can reach
        float loss = 0.15f;    // of the damping each second
        float lossGrowth = 0;
    };
    void startGlide(const Friction& friction);  // if the finger that has lifted flicked
    void stepGlide(float seconds);              // once a frame
    void stopGlide() { _glide.reset(); }

    nx::Vec2 calculateTouchMoveVelocity() const;  // in pixels a second; (0, 0) when it was no flick
    bool checkNeedAutoScroll() const;

private:
    void listenTouches(bool on);
    void onTouch(nx::TouchPhase phase, std::span<const nx::Touch> touches);
    void onBegan(std::span<const nx::Touch> touches);
    void onMoved(std::span<const nx::Touch> touches);
    void onEnded(std::span<const nx::Touch> touches);
    void onZoom(std::span<const nx::Touch> touches);
    void onWheel(const nx::Wheel& wheel);
    void addSample(const nx::Touch& touch, bool force);

    struct Sample {
        nx::Vec2 at;
        double time;
        nx::Vec2 delta;   // since the latest move
        double passTime;  // since the sample before
    };
    struct Glide {
        nx::Vec2 direction;
        float speed, loss, lossGrowth, damping = 1;
    };
    std::optional<Glide> _glide;
    const std::size_t _touchMaxNum;  // samples kept
    std::vector<Sample> _scrollPtList;
    std::vector<nx::Touch> _fingers;  // that are down
    bool _singleTouch = false, _moved = false, _flicked = false, _isDrag = false;
    double _moveEndTime = 0, _preTouchMoveTime = 0, _preZoomTime = -1;
    std::shared_ptr<void> _listener, _wheelListener;
};

}  // namespace corvanth
