// How the strips at the screen's top come in from the left.
#pragma once

#include "platform/scene/Actions.h"
#include "platform/widget/Widget.h"

namespace corvanth {

// The seconds that it waits, moves, and takes to become opaque; the fading begins at once.
inline void slideIn(nx::Widget& strip, float wait, float move, float fade) {
    strip.stopAllActions();
    strip.relayout();
    const nx::Vec2 home{0, strip.getY()};
    strip.setPosition({-strip.getWidth() * strip.getScaleX(), home.y});
    strip.setAlpha(0);
    strip.runAction(nx::Spawn(nx::Sequence(nx::DelayTime(wait), nx::MoveTo(move, home)), nx::AlphaTo(fade, 1)));
}

inline void slideInToast(nx::Widget& strip) { slideIn(strip, 0, 0.25f, 0.5f); }
inline void slideInBanner(nx::Widget& strip) { slideIn(strip, 0.3f, 0.4f, 0.3f); }

}  // namespace corvanth
