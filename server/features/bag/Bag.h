// A player's items. The client hears of every change.
//
//     const int owned = player.state<Bag>().count(142501);
//
// Features pay and award through Trade.h.
#pragma once

#include <cstdint>
#include <vector>

#include "protocol/ProtocolType.h"
#include "server/Saved.h"
#include "server/features/bag/Awards.h"

namespace corvanth {

class Player;

class Bag {
public:
    static constexpr int MOST = 1'000'000'000;  // of a kind

    explicit Bag(Player& player);

    int count(int tid) const;
    int kindOf(int id) const;  // the item of that stack; 0 without one
    const std::vector<pt_item>& items() const { return _items; }
    // The source says how the client announces it; what comes in one call is shown together.
    void gain(int tid, int num, int source) { gain({{tid, num}}, source); }
    void gain(const Awards& lines, int source);
    bool take(int tid, int num);  // all of them or none
    // One piece keeps the stack's id and is shown to expire; `count` and `take` pass it over, and only `drop` ends it.
    void setApart(int id, int expiry);
    void drop(int id);

    void tellAll() const;
    void tidyAfterLoading();

private:
    Player& _player;
    std::vector<pt_item> _items;  // one stack of each kind, and the pieces set apart
    int _lastId = 0;
    SAVED(_items, _lastId)
};

}  // namespace corvanth
