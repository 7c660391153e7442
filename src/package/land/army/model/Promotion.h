// Whether soldiers of a kind can be promoted now, and why not.
#pragma once

#include "config/Lang.h"

namespace corvanth {

struct PromotionCheck {
    enum Verdict { READY, NO_TARGET, TARGET_LOCKED, NOBODY_IN_CITY, BUILDING_BUSY };
    Verdict verdict = READY;
    Markup tip;  // empty when ready
};

PromotionCheck checkPromotion(int soldier);
bool isSoldierUnlocked(int soldier);  // by the level of the player's building

}  // namespace corvanth
