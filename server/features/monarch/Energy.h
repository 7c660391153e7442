// A player's energy comes back point by point, up to what recovers by itself.
#pragma once

#include <optional>

#include "server/Saved.h"
#include "server/WorldClock.h"

namespace corvanth {

class Player;

class Energy {
public:
    explicit Energy(Player& player) : _player(player) {}

    void gain(int points);  // refuses at the cap, and never goes beyond it
    void watch();           // after whatever changes the energy or its pace

private:
    void regain();

    Player& _player;
    std::optional<int> _nextAt;  // of the next point
    WorldClock::Entry _next;
    SAVED(_nextAt, _next)
};

}  // namespace corvanth
