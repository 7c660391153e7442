// Paints the world's ground. Tiles only give hints: their colours flow into each other, and a shore is where the
// smoothed share of water passes a half, so nothing of the grid shows but a faint line. Any thread may paint.
#pragma once

#include "platform/Types.h"
#include "platform/gfx/Image.h"

namespace corvanth {

class WorldLand;

namespace WorldGround {

// A square of the map from its upper left corner, in map pixels.
nx::Image paintBlock(const WorldLand& land, nx::Vec2 corner, int side, float density);
// The whole land at a pixel to a tile, x to the right and y downwards.
nx::Image paintOverview(const WorldLand& land);

}  // namespace WorldGround
}  // namespace corvanth
