/*
 * Turns a wheel on a short timer and changes the text once the wait grows long.
 */
#include "package/common/tips/view/DisconnectView.h"

#include "config/Lang.h"
#include "platform/widget/Widgets.h"

namespace corvanth {
namespace {

constexpr float TURN_TIME = 0.03f, TURN_ANGLE = 10, LONG_WAIT = 3;
constexpr int TEXT_CONNECTING = 9007, TEXT_SLOW = 75;

}  // namespace

void DisconnectView::active() {
    _totalTime = 0;
    setText("lab_tips", lang(TEXT_CONNECTING));
    setTimer(TURN_TIME, [this] { onTurn(); });
}

void DisconnectView::onTurn() {
    // The time is compared before and after the step, so the text is set only on the turn that
    // passes 3 s, after about a hundred turns.
    const bool wasShort = _totalTime <= LONG_WAIT;
    _totalTime += TURN_TIME;
    if (wasShort && _totalTime > LONG_WAIT) setText("lab_tips", lang(TEXT_SLOW));
    _rotation += TURN_ANGLE;
    get("img_juhua").setRotation(_rotation);
}

}  // namespace corvanth
