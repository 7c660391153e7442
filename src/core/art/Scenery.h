// What stands around the halls and between them: trees, carts, racks, fields, rocks. Each tells a building's trade.
#pragma once

#include <string_view>

#include "core/art/Isometric.h"

namespace corvanth {

// On the point (0, 0, 0); "flag:医" bears a sign. Throws std::out_of_range for a name that it does not know.
void drawProp(Isometric& pen, std::string_view name);
// Half its width and the height to which it reaches; 0 for an unknown name.
nx::Size propReach(std::string_view name);

void drawPine(Isometric& pen, float height);
void drawTree(Isometric& pen, float height, nx::Color leaves);
// A person, looking along `facing` (to the right and down); `stride` from 0 to 1 is one pace.
void drawPerson(Isometric& pen, nx::Vec2 facing, float stride, nx::Color coat, nx::Color hat);
void drawHorse(Isometric& pen, nx::Vec2 facing, float stride, nx::Color coat);
void drawFlag(Isometric& pen, float height, float wave, nx::Color cloth, std::string_view sign = {});

}  // namespace corvanth
