// A player's timed buffs. They end by themselves, their values count among his bonuses, and his client hears of all.
//
//     refuseUnless(!target.state<Buffs>().has(BuffDefine::AvoidWar), TEXT_SHIELDED);
//     player.state<Buffs>().start(BURNING);
#pragma once

#include <cstdint>
#include <map>

#include "config/defines/BuffDefine.h"
#include "server/Saved.h"
#include "server/WorldClock.h"

namespace corvanth {

class Player;
struct BuffRow;

namespace Deed {
struct BuffChanged {  // one has begun, been replaced or ended
    Player& player;
    int family;
};
}  // namespace Deed

class Buffs {
public:
    struct Buff {
        const BuffRow* row = nullptr;
        int count = 0;
        int start = 0, end = 0;  // server time
        WorldClock::Entry ending;
    };

    explicit Buffs(Player& player) : _player(player) {}

    // In place of the family's running one; a buff that stacks counts up instead.
    void start(int buff);  // for as long as its row says
    void start(int buff, std::int64_t seconds);
    void end(int family);  // nothing happens without one

    bool has(int family) const { return _buffs.contains(family); }
    const Buff* find(int family) const;
    const std::map<int, Buff>& all() const { return _buffs; }  // by family

    void tellAll() const;

private:
    void drop(int family);
    void changed(int family);

    Player& _player;
    std::map<int, Buff> _buffs;
    SAVED(_buffs)
};

}  // namespace corvanth
