// The gifts that a player is offered once, for a while, as he gets on.
#pragma once

#include <map>
#include <set>

#include "server/Saved.h"

namespace corvanth {

class Player;
struct LimitGiftRow;
struct pt_hide_gift_data;

class HiddenGifts {
public:
    explicit HiddenGifts(Player& player) : _player(player) {}

    void reach(int condition, int progress);
    bool offer(const LimitGiftRow& gift);  // false when he has been offered it before
    void offerAwaited();                   // those that he has come by while he was away
    void buy(int gift);
    void tellAll() const;
    void tidyAfterLoading();

private:
    void begin(const LimitGiftRow& gift);
    void withdraw(int gift);
    pt_hide_gift_data describe(int gift) const;

    Player& _player;
    std::set<int> _everOffered, _awaited;
    std::map<int, int> _endTimes;  // of those on offer
    SAVED(_everOffered, _awaited, _endTimes)
};

}  // namespace corvanth
