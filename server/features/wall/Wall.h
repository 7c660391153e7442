// A city's wall: how much it still bears, and the fire that eats it.
//
//     Wall& wall = defender.state<Wall>();
//     wall.damage(500);
//     wall.setOnFire();
#pragma once

#include "server/Saved.h"
#include "server/WorldClock.h"

namespace corvanth {

class Player;

namespace Deed {

// Its durability has come to 0, and the city has to move. It stands whole again right afterwards.
struct WallFell {
    Player& player;
};

}  // namespace Deed

class Wall {
public:
    explicit Wall(Player& player) : _player(player) {}

    int most() const;
    int durability() const;
    bool isBurning() const { return _fireEnd != 0; }

    void damage(int amount);
    void setOnFire();  // a fire that burns already begins anew
    void putOut();

    // What the player asks for; both may refuse.
    void repair();
    void putOutForCoins();

    void refresh();  // after whatever changes its strength or the fire's pace
    void tellInfo() const;

private:
    double lost() const;
    void countFire();
    void show();
    void showFire() const;
    void fall();

    Player& _player;
    double _lost = 0, _burnRate = 0;  // at `_countedAt`; a second
    int _countedAt = 0, _fireEnd = 0, _nextRepair = 0;
    WorldClock::Entry _nextChange;
    SAVED(_lost, _burnRate, _countedAt, _fireEnd, _nextRepair, _nextChange)
};

}  // namespace corvanth
