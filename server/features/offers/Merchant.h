// The travelling merchant. He comes a few times a day, and for a new player at once; his stay is the work of his house.
#pragma once

#include <vector>

#include "protocol/ProtocolType.h"
#include "server/Random.h"

namespace corvanth {

class Player;

class Merchant {
public:
    explicit Merchant(Player& player);

    void planDay();
    void arrive(bool isAnnounced);  // nothing happens while he is there
    void buy(int goods);
    void refresh();
    void tell(bool isNews = false) const;
    void tidyAfterLoading();

private:
    void comeBy();
    void leave(int land);
    void layOutGoods();
    void checkIsThere() const;

    Player& _player;
    Random _random;
    int _leaves = 0, _refreshes = 0;
    std::vector<pt_merchant_item> _goods;
    SAVED(_random, _leaves, _refreshes, _goods)
};

}  // namespace corvanth
