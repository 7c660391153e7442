// Paints what stands on a tile of the world: mountains, woods, reeds, ruins. Any thread may paint.
#pragma once

#include "package/land/world/view/worldLand/WorldLand.h"
#include "platform/Types.h"
#include "platform/gfx/Image.h"

namespace corvanth::WorldScenery {

nx::Rect getFrame(WorldLand::Cover cover);  // of its picture, from the middle of the tile
nx::Image paint(WorldLand::Cover cover, int variant, float density);

}  // namespace corvanth::WorldScenery
