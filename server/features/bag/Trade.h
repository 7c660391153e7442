// The one way to pay and to award.
//
//     pay(player, inCoins(250));
//     pay(player, {.money = {{MoneyType::Wood, 500}}, .items = row.need_item});
//     award(player, row.target_item, SOURCE_ITEM_TASK);
#pragma once

#include <vector>

#include "server/features/bag/Awards.h"
#include "server/features/king/King.h"

namespace corvanth {

struct Price {
    Money money;   // gold stands in for missing coins
    Awards items;  // those that stand for money count as money
    int energy = 0;

    Price times(int count) const;  // refuses a count below 1, and one too large to count with
};

inline Price inCoins(std::int64_t coins) { return {.money = {{MoneyType::Coin, coins}}}; }
inline Price inGold(std::int64_t gold) { return {.money = {{MoneyType::Gold, gold}}}; }

// Both refuse with the text for what is missing. `pay` takes all of it or nothing.
void checkPrice(Player& player, const Price& price);
void pay(Player& player, const Price& price);
// Takes items for what they do, which tasks count.
void useUp(Player& player, const Awards& items);
// Gives back the items, the energy and this share of the money.
void refund(Player& player, const Price& price, int percent);

// The ItemSource says how the client announces it. Money, experience and the like go where they belong.
void award(Player& player, const Awards& lines, int source, int times = 1);
void awardGift(Player& player, int gift, int source, int times = 1);  // the fixed part of a row of gift_data

}  // namespace corvanth
