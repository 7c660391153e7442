// What the other lords say in the chat: among themselves, and to a player who speaks, joins them or sacks their city.
#pragma once

namespace corvanth {

class World;

void addLordsTalk(World& world);

}  // namespace corvanth
