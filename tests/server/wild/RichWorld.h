// A world in which every request has something to work on: lords, two alliances with land, and four players of whom one
// is new and one is rich beyond all need. Whatever the server logs fails the test.
#pragma once

#include <deque>

#include "server/GameServer.h"
#include "tests/server/Guest.h"

namespace corvanth {

class RichWorld {
public:
    enum Who { MASTER, MEMBER, TYCOON, NEWCOMER, PLAYERS };

    // With a save file that is there already, the same world and players go on.
    explicit RichWorld(std::uint64_t seed, const std::string& saveFile = {});

    void replenish();  // what the requests have used up, and new things to claim

    GameServer server;
    World& world;
    std::deque<Guest> guests;  // by Who

private:
    void establish(Guest& guest);
    void foundAlliances();
    void supply(Guest& guest, int items, std::int64_t money);
};

}  // namespace corvanth
