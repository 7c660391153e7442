// Fills the kit's VipProgress: the level, the way to the next one, and the button that shortens it.
#pragma once

#include "core/mvc/Cell.h"

namespace corvanth {

void showVipProgress(Cell in);

}  // namespace corvanth
