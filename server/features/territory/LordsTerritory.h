// The land of the lords' largest alliance, and how lords help on any alliance's buildings.
#pragma once

namespace corvanth {

class World;

void addLordsTerritory(World& world);

}  // namespace corvanth
