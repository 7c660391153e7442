// The marches that come towards a player or his troops. The higher his tower, the more he is told of a foe's.
#pragma once

#include <map>

#include "protocol/Protocol.h"
#include "server/Saved.h"

namespace corvanth {

class Player;
class World;
struct March;
struct pt_military_info;

class Watchtower {
public:
    explicit Watchtower(Player& player) : _player(player) {}

    void sight(const March& march);  // also when it has changed
    void lose(Id64 march);
    void ignore(Id64 march);
    void tellAll() const;

private:
    pt_military_info describe(const March& march) const;

    Player& _player;
    std::map<Id64, bool> _isIgnored;  // of every march in sight
    SAVED(_isIgnored)
};

void watchMarches(World& world);  // from now on

}  // namespace corvanth
