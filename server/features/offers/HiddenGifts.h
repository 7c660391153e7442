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
    // Those that he has come by while he was away: their time begins before he hears of them all, in whatever order.
    void beginAwaited();
    void offerAwaited();
    void buy(int gift);
    void tellAll() const;
    void tidyAfterLoading();

private:
    void begin(const LimitGiftRow& gift);
    void tellNew(int gift) const;
    void withdraw(int gift);
    pt_hide_gift_data describe(int gift) const;

    Player& _player;
    std::set<int> _everOffered, _awaited;
    std::map<int, int> _endTimes;  // of those on offer
    SAVED(_everOffered, _awaited, _endTimes)
};

}  // namespace corvanth
