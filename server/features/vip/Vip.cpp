/*
 * Experience climbs along the rows of VipRow, and the row of the level reached decides the
 * bonuses, the day gift and what may be bought. gainExp is the only way up: it settles the level,
 * hands it to King and Bonuses, and announces it last. Purchases check first, then pay, and only
 * then note and award, so that a refusal on the way leaves the counts as they were. newDay and
 * newWeek empty the counts that are limited in time, while the gifts bought once per level stay
 * noted for good.
 */
#include "server/features/vip/Vip.h"

#include <algorithm>

#include "config/Texts.h"
#include "config/defines/ItemDefine.h"
#include "config/rows/VipRows.h"
#include "protocol/ItemProtocol.h"
#include "protocol/VipProtocol.h"
#include "server/Content.h"
#include "server/Deeds.h"
#include "server/Numbers.h"
#include "server/Saving.h"
#include "server/features/king/Bonuses.h"
#include "server/features/shop/Shop.h"

namespace corvanth {
namespace {

constexpr int NO_DAY_GIFT = -1;  // level 0 has none, and 0 would say that it waits
constexpr int PER_PERCENT = Bonuses::WHOLE / 100, MINUTE = 60;

void refuseBelow(int level, int needed) {
    if (level < needed) throw Refusal{Texts::SOLD_FROM_VIP, {std::to_string(needed)}};
}

// A pack is an item that stands for a gift: the first number in its effect_param is what gets
// awarded, not the item itself.
void awardPack(Player& player, int item) {
    awardGift(player, content(player.world).getConfig<ItemRow>(item).effect_param.at(0), SOURCE_ITEM_VIP_BUY);
}

}  // namespace

const VipRow& Vip::row() const { return content(_player.world).getConfig<VipRow>(_level); }

// A row's exp is the total at which its level ends, not the distance from the level before. With
// 10 at level 0 and 50 at level 1, a gain of 60 from nothing climbs both at once, yet is announced
// as a single rise to level 2.
void Vip::gainExp(std::int64_t exp) {
    const Table<VipRow>& levels = content(_player.world).getConfig<VipRow>();
    const int before = _level, highest = levels.count();
    // The sum is made in 64 bits and capped at the highest row's exp before it is narrowed, so it
    // fits an int again.
    _exp = static_cast<int>(std::min<std::int64_t>(_exp + exp, levels.require(highest).exp));
    while (_level < highest && _exp >= row().exp) ++_level;
    // Sent even if the level stays, since the experience has changed.
    tellLevel();
    if (_level == before) return;
    // King and the bonuses come before the announcement, so that listeners already find the new
    // level in force.
    _player.state<King>().set(KING_VIP_LEVEL, _level);
    givePrivileges();
    _player.world.announce(Deed::VipLevelled{_player, _level});
}

void Vip::givePrivileges() const {
    Bonuses::List bonuses;
    for (const VipPrivilege& privilege : row().privilege_list) {
        // A percentage goes in under the privilege's own type, scaled to parts of WHOLE. The three
        // below are plain counts or minutes and go to fixed attributes instead.
        if (privilege.parm_type == VipDefine::Percent) bonuses[privilege.type] = privilege.parm * PER_PERCENT;
        if (privilege.type == VipDefine::MARCH_QUEUES) bonuses[KING_MARCH_QUEUE] = privilege.parm;
        if (privilege.type == VipDefine::FREE_BUILDING) bonuses[KING_BUILD_FREE_TIME] = privilege.parm * MINUTE;
        if (privilege.type == VipDefine::FREE_RESEARCH) bonuses[KING_TEC_FREE_TIME] = privilege.parm * MINUTE;
    }
    _player.state<Bonuses>().set(BonusSource::Vip, std::move(bonuses));
}

// Any level up to his own will do, each once. The level is noted only after payment, so if pay
// throws, the gift can still be bought.
void Vip::buyOwnGift(int level) {
    const VipRow& asked = rowAsked<VipRow>(_player.world, level);
    refuseUnless(asked.own_gift);
    refuseBelow(_level, level);
    refuseUnless(!_ownGifts.contains(level), REFUSED::LIMIT_REACHED);
    pay(_player, inGold(asked.discount_price));
    _ownGifts.insert(level);
    awardPack(_player, asked.own_gift);
    tellLevel();
    _player.world.announce(Deed::Bought{_player, SOURCE_ITEM_VIP_BUY, asked.own_gift, 1});
}

void Vip::takeDayGift(int level) {
    // Unlike the bought gifts, this one is only for the level he has now.
    refuseUnless(level == _level && row().day_gift, REFUSED::NOT_YET_EARNED);
    // Any level noted here blocks the gift, so rising from 3 to 4 after taking it does not earn a
    // second one that day.
    refuseUnless(!_dayGiftLevel, REFUSED::ALREADY_CLAIMED);
    _dayGiftLevel = level;
    awardPack(_player, row().day_gift);
    tellLevel();
}

void Vip::buy(int id, int num) {
    const VipShopRow& goods = rowAsked<VipShopRow>(_player.world, id);
    refuseBelow(_level, goods.noble_limit);
    refuseUnless(num <= goods.week_buy - valueIn(_boughtThisWeek, id), REFUSED::LIMIT_REACHED);
    pay(_player, priceIn(goods.pay_type, goods.price).times(num));
    // Counted by shop row and not by item: two rows that sell the same item have separate weekly
    // limits.
    _boughtThisWeek[id] += num;
    award(_player, {{goods.tid, num}}, SOURCE_ITEM_VIP_SHOP_BUY);
    _player.send(SC_VIP_SHOP_BUY{goods.tid.id, num, SUCCESS});
    _player.world.announce(Deed::Bought{_player, SOURCE_ITEM_VIP_SHOP_BUY, goods.tid, num});
}

void Vip::newDay() {
    // If nothing was taken, the client already shows the gift as waiting and needs no message.
    if (std::exchange(_dayGiftLevel, 0)) tellLevel();
}

void Vip::newWeek() {
    if (!std::exchange(_boughtThisWeek, {}).empty()) tellShop();
}

void Vip::tellLevel() const {
    // The last field says three things: -1 for no gift at level 0, 0 for one that waits, and
    // otherwise the level at which it was taken.
    _player.send(SC_VIP_INFO{_level, _exp, {_ownGifts.begin(), _ownGifts.end()}, _level ? _dayGiftLevel : NO_DAY_GIFT});
}

void Vip::tellShop() const {
    SC_VIP_SHOP_INFO shop;
    for (const VipShopRow& goods : content(_player.world).getConfig<VipShopRow>()) {
        const int bought = valueIn(_boughtThisWeek, goods.key);
        shop.item_list.push_back({goods.key, goods.tid.id, goods.pay_type, goods.price, bought, goods.week_buy,
                                  goods.noble_limit, goods.discount});
    }
    _player.send(shop);
}

// A saved level may have no row in the present table. It steps down to the nearest one that has,
// because row() counts on finding it.
void Vip::tidyAfterLoading() {
    while (_level > 0 && !content(_player.world).getConfig<VipRow>().find(_level)) --_level;
}

KEPT(Player, Vip)

}  // namespace corvanth
