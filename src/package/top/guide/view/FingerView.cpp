/*
 * Shows a pointing hand over a target and passes on one tap. A finger waits out its delay, then
 * follows its aim on every update, hidden while there is none, until a tap ends it. The phase
 * moves from waiting to due to tapped, and only show() starts it again.
 */
#include "package/top/guide/view/FingerView.h"

#include "config/Effects.h"
#include "core/GameMode.h"
#include "core/managers/Timer.h"
#include "core/net/Network.h"
#include "core/utils/ScreenAdapter.h"
#include "core/utils/UIUtil.h"
#include "platform/scene/Actions.h"

namespace corvanth {
namespace {

constexpr nx::Vec2 FAR{100, 100}, LIFTED{40, 40}, DOWN{0, 0};
constexpr float SLIDE_TIME = 0.5f, STROKE_TIME = 0.4f, REST_TIME = 0.1f;
constexpr float HAND_ROOM = 170;  // with less to the edge it comes from the other side

}  // namespace

void FingerView::bindAllEvents() {
    bindClick("btn_ok", [this] { onTap(); });
}

// A delay of the finger's own goes before the usual one.
void FingerView::show(const Finger& finger, float usualDelay) {
    _finger = finger;
    _phase = Phase::Waiting;
    _age = 0;
    _showsAt = finger.showDelay.value_or(usualDelay);
    setVisible("wt_container", false);
    enableUpdate(true);
}

void FingerView::deactive() {
    get("img_finger").stopAllActions();
    Game->UIUtil.removeEffect(&get("wt_eff"), Effects::TAP_HERE);
    _finger = {};
    // Left as tapped, so a click that still arrives is ignored.
    _phase = Phase::Tapped;
}

void FingerView::onUpdate(float seconds) {
    // Waiting for the network does not count towards the delay.
    if (Game->Network.isAnswered()) _age += seconds;
    if (_phase == Phase::Waiting && _age >= _showsAt) {
        _phase = Phase::Due;
        // With nothing to show, the tap is taken as done once the delay is over.
        if (isEmpty()) return onTap();
    }
    if (_phase == Phase::Due) follow();
}

void FingerView::follow() {
    const std::optional<nx::Vec2> aim = _finger.aim();
    const bool wasPointing = isPointing();
    setVisible("wt_container", aim.has_value());
    if (!aim) return;
    // Turns screen units into layout units: 300 at a scale of 1.5 becomes 200. In a root 1000
    // wide, the hand is mirrored beyond 830.
    const nx::Vec2 at = *aim / Game->ScreenAdapter.UIScale;
    get("wt_container").setPosition(at);
    get("wt_hand").setScale(at.x > root().getWidth() - HAND_ROOM ? -1 : 1,
                            at.y > root().getHeight() - HAND_ROOM ? -1 : 1);
    // The slide plays only when the hand appears, not on each update, which would restart it
    // endlessly.
    if (!wasPointing) playFinger();
}

void FingerView::playFinger() {
    nx::Widget& hand = get("img_finger");
    const auto keepTapping = [this, &hand] {
        Game->UIUtil.addEffectRo(&get("wt_eff"), Effects::TAP_HERE);
        hand.runAction(nx::RepeatForever(
            nx::Sequence(nx::MoveTo(STROKE_TIME, LIFTED), nx::MoveTo(STROKE_TIME, DOWN), nx::DelayTime(REST_TIME))));
    };
    // Cleared first, or an earlier endless tapping would go on beside the new slide.
    hand.stopAllActions();
    hand.setPosition(FAR);
    hand.setScale(2);
    hand.runAction(
        nx::Sequence(nx::Spawn(nx::MoveTo(SLIDE_TIME, DOWN), nx::ScaleTo(SLIDE_TIME, 1)), nx::CallFunc(keepTapping)));
}

// The callback may come when this screen has closed.
void FingerView::onTap() {
    // The exchange lets only the first tap through, so a double click cannot run the callback
    // twice.
    if (std::exchange(_phase, Phase::Tapped) == Phase::Tapped) return;
    setVisible("wt_container", false);
    Game->Timer.delayCallback(_finger.callbackDelay, _finger.onTap);
}

}  // namespace corvanth
