// For what moves, turns or fades slowly, for ever: it does so in the frames in which effects change theirs. So a screen
// full of them rests in between, and what lies under several is painted once for all.
#pragma once

#include "platform/scene/Actions.h"

namespace nx {

inline constexpr float EFFECTS_PACE = 0.08f;  // seconds; that of most
ActionRef Ornament(ActionRef repeated, float pace = EFFECTS_PACE);

}  // namespace nx
