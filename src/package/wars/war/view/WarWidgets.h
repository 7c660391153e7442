// What the war screens show alike.
#pragma once

#include "config/Lang.h"
#include "config/rules/TilePos.h"
#include "core/mvc/Cell.h"

namespace corvanth {

// The figure of a war's target, in place of what the holder showed; none for 0. The layout scales the holder.
void showWarFigure(nx::Widget& holder, int effect);

Markup warPositionText(TilePos tile);
Markup bountyText(int gold);

void leaveForTile(TilePos tile, bool select = false);  // closes all dialogs

}  // namespace corvanth
