// A player's VIP experience, and what its level gives: bonuses, gifts and a shop. The level is KING_VIP_LEVEL.
#pragma once

#include <cstdint>
#include <map>
#include <set>

#include "server/Saved.h"

namespace corvanth {

class Player;
struct VipRow;

class Vip {
public:
    explicit Vip(Player& player) : _player(player) {}

    const VipRow& row() const;  // of his level
    void gainExp(std::int64_t exp);

    void buyOwnGift(int level);
    void takeDayGift(int level);
    void buy(int goods, int num);

    void newDay();
    void newWeek();
    void tellLevel() const;
    void tellShop() const;
    void givePrivileges() const;
    void tidyAfterLoading();

private:
    Player& _player;
    int _level = 0, _exp = 0;
    int _dayGiftLevel = 0;  // at which today's was taken
    std::set<int> _ownGifts;
    std::map<int, int> _boughtThisWeek;
    SAVED(_level, _exp, _dayGiftLevel, _ownGifts, _boughtThisWeek)
};

}  // namespace corvanth
