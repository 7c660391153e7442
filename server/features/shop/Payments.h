// What real money has bought a player: gold, and the day's deals. No money flows here; the GM command `pay` plays the
// platform's notice. Features that sell more add a row to pay_goods and listen to Deed::Recharged, whose `goods` is its
// key.
#pragma once

#include <map>
#include <set>

#include "server/Saved.h"

namespace corvanth {

class Player;
struct DailyDealRow;
struct PayGoodsRow;
struct pt_daily_deal;

class Payments {
public:
    explicit Payments(Player& player) : _player(player) {}

    bool mayBuy(const PayGoodsRow& goods) const;  // not a deal beyond its limit
    void receive(const PayGoodsRow& goods);
    void takeFreeDeal();

    void newDay();
    void tellGoods() const;
    void tellTiers() const;
    void tellDeals() const;

private:
    const DailyDealRow* findDeal(int goods) const;
    int timesOf(const DailyDealRow& deal) const;
    int bonusOf(const PayGoodsRow& goods) const;
    void giveDeal(const DailyDealRow& deal);
    pt_daily_deal describe(const DailyDealRow& deal) const;

    Player& _player;
    std::set<int> _everBought;
    std::map<int, int> _dealsToday;
    SAVED(_everBought, _dealsToday)
};

}  // namespace corvanth
