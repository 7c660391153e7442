/*
 * Turns prices and awards into changes of the player's money, energy and items. Each payment first
 * becomes a bill with its lines merged, and all refusals happen while that bill is made, before
 * anything is taken. An award offers each line to ItemEffects and gathers what is left into a
 * single gain for the bag.
 */
#include "server/features/bag/Trade.h"

#include <algorithm>

#include "config/Texts.h"
#include "server/Content.h"
#include "server/Deeds.h"
#include "server/features/bag/Bag.h"
#include "server/features/bag/ItemEffects.h"
#include "server/features/bag/MoneyItems.h"

namespace corvanth {
namespace {

int lackOf(MoneyType type) {
    if (type == MoneyType::Coin) return REFUSED::NO_COINS;
    if (type == MoneyType::Gold) return REFUSED::NO_GOLD;
    // The texts must follow the order of MoneyType: Wood gives NO_WOOD itself, the next type
    // NO_WOOD + 1.
    return Texts::NO_WOOD + static_cast<int>(type) - static_cast<int>(MoneyType::Wood);
}

template <class Number>
Number product(Number amount, int count) {
    Number result;
    // Refuses where the product would wrap: as an int, 1,000,000,000 times 3 does not fit.
    refuseUnless(!__builtin_mul_overflow(amount, count, &result));
    return result;
}

void addEnergy(Player& player, int points) {
    if (points == 0) return;
    player.state<King>().add(KING_ENERGY, points);
    player.world.announce(Deed::EnergyTraded{player});
}

// A price with each kind named once.
struct Bill {
    Money money;
    std::map<int, std::int64_t> items;
};

Bill checkedBill(Player& player, const Price& price) {
    Bill bill{price.money};
    for (const AwardLine& line : price.items) {
        // A negative line could otherwise lower the sum of another line for the same item.
        refuseUnless(line.num >= 0);
        const ItemRow& item = rowAsked<ItemRow>(player.world, line.tid);
        // Ten untyped items worth 100 coins each add 1,000 coins to the bill and no items.
        if (const auto money = item.type ? std::nullopt : moneyOf(item))
            bill.money[*money] += std::int64_t{line.num} * item.effect_param.at(0);
        else
            bill.items[line.tid] += line.num;
    }
    refuseUnless(price.energy >= 0 && std::ranges::all_of(bill.money, [](auto& cost) { return cost.second >= 0; }));
    const King& king = player.state<King>();
    if (const auto lacking = king.lacks(bill.money)) throw Refusal{lackOf(*lacking)};
    // Works on the sums: two lines of 6 would each pass with 10 held, but together they need 12
    // and are refused.
    for (const auto& [item, num] : bill.items) refuseUnless(player.state<Bag>().count(item) >= num, REFUSED::NO_ITEMS);
    refuseUnless(king.get(KING_ENERGY) >= price.energy, REFUSED::NO_ENERGY);
    return bill;
}

}  // namespace

Price Price::times(int count) const {
    refuseUnless(count > 0);
    Price all = *this;
    for (auto& [type, amount] : all.money) amount = product(amount, count);
    for (AwardLine& line : all.items) line.num = product(line.num, count);
    all.energy = product(energy, count);
    return all;
}

void checkPrice(Player& player, const Price& price) { checkedBill(player, price); }

void pay(Player& player, const Price& price) {
    const Bill bill = checkedBill(player, price);
    // The cast cannot lose anything, because the bill has shown that num is no more than the count
    // held, itself an int.
    for (const auto& [item, num] : bill.items) player.state<Bag>().take(item, static_cast<int>(num));
    addEnergy(player, -price.energy);
    player.state<King>().pay(bill.money);
}

void useUp(Player& player, const Awards& items) {
    pay(player, {.items = items});
    for (const AwardLine& line : items) player.world.announce(Deed::ItemUsed{player, line.tid, line.num});
}

void refund(Player& player, const Price& price, int percent) {
    // Multiplies before dividing and rounds down: 50 percent of 333 gives 166, whereas 50 / 100 on
    // its own would be 0.
    for (const auto& [type, amount] : price.money) player.state<King>().gain(type, amount * percent / 100);
    addEnergy(player, price.energy);
    award(player, price.items, 0);
}

void award(Player& player, const Awards& lines, int source, int times) {
    Awards forBag;
    for (const AwardLine& line : lines) {
        const ItemRow& item = content(player.world).getConfig<ItemRow>(line.tid);
        // Multiplied in 64 bits and capped: 200,000 times 10,000 would be 2,000,000,000 and
        // becomes 1,000,000,000. Receivers get the capped number too.
        const int num = static_cast<int>(std::min<std::int64_t>(std::int64_t{line.num} * times, Bag::MOST));
        if (num > 0 && !player.world.state<ItemEffects>().receive(player, item, num)) forBag.push_back({line.tid, num});
    }
    player.state<Bag>().gain(forBag, source);
}

void awardGift(Player& player, int gift, int source, int times) {
    award(player, content(player.world).getConfig<GiftRow>(gift).fix_award, source, times);
}

}  // namespace corvanth
