// An alliance's news tell of its members' rallies, and of their fights with other players.
#pragma once

namespace corvanth {

class World;

void reportToAlliances(World& world);  // from now on

}  // namespace corvanth
