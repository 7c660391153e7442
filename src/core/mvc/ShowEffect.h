// An effect that stands on a widget for as long as something holds.
#pragma once

#include "core/GameMode.h"
#include "core/managers/UIEffect.h"

namespace corvanth {

inline void showEffect(nx::Widget& widget, int effect, bool isShown, float scale = 1) {
    if (isShown)
        Game->UIEffect.addEffectRo(&widget, effect, {.scale = scale});
    else
        Game->UIEffect.removeEffect(&widget, effect);
}

}  // namespace corvanth
