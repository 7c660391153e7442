#include "server/features/offers/SuperGifts.h"

#include <algorithm>

#include "config/Params.h"
#include "config/defines/ItemDefine.h"
#include "config/rows/ShopRows.h"
#include "protocol/ItemProtocol.h"
#include "server/Content.h"
#include "server/Deeds.h"
#include "server/features/bag/Trade.h"
#include "server/features/offers/Offers.h"

namespace corvanth {
namespace {

constexpr int FREE_SLOT = 1;

const SuperGiftKind& drawKind(const SuperGiftRow& slot, Random& random) {
    const auto must = std::ranges::find(slot.item_list, 1, &SuperGiftKind::must);
    return must == slot.item_list.end() ? random.pick(slot.item_list, &SuperGiftKind::weight) : *must;
}

}  // namespace

void SuperGifts::keepUpToDate() {
    World& world = _player.world;
    const int now = world.clock.seconds();
    if (now < _end) return;
    const int period = systemParam(world, Params::SUPER_GIFT_SECONDS);
    const int midnight = world.calendar.startOf(world.calendar.day());
    _end = now - (now - midnight) % period + period;
    Random random = chanceOf(_player);
    for (const SuperGiftRow& row : content(world).getConfig<SuperGiftRow>()) {
        const SuperGiftKind& kind = drawKind(row, random);
        _slots[row.key] = {&kind, &kind.gift_type.front()};
    }
}

// A free gift waits from its hour until the next one comes.
int SuperGifts::latestFreeHour() const {
    const World& world = _player.world;
    int latest = 0;
    for (const int day : {world.calendar.day() - 1, world.calendar.day()})
        for (const int hour : systemParam(_player.world, Params::SUPER_GIFT_FREE_HOURS))
            if (const int time = world.calendar.startOf(day) + hour * Calendar::HOUR; time <= world.clock.seconds())
                latest = std::max(latest, time);
    return latest;
}

bool SuperGifts::isFree(int slot) const { return slot == FREE_SLOT && _freeTakenAt < latestFreeHour(); }

void SuperGifts::buy(int id, int gift) {
    const bool isCurrent =
        _player.world.clock.seconds() < _end && _slots.contains(id) && _slots.at(id).tier->award == gift;
    refuseUnless(isCurrent, TEXT_OFFER_GONE);
    Slot& slot = _slots.at(id);
    refuseUnless(!slot.isSoldOut, REFUSED::LIMIT_REACHED);
    const SuperGiftTier& tier = *slot.tier;
    if (isFree(id)) {
        _freeTakenAt = _player.world.clock.seconds();
    } else {
        pay(_player, inGold(tier.cost_buy));
        _player.state<King>().gain(MoneyType::Coin, tier.buy_award);
    }
    awardGift(_player, tier.award, SOURCE_ITEM_SUPER_GIFT_BUY);
    const auto next = std::ranges::find(slot.kind->gift_type, tier.next, &SuperGiftTier::id);
    slot.isSoldOut = next == slot.kind->gift_type.end() || tier.next == tier.id;
    if (!slot.isSoldOut) slot.tier = &*next;
    _player.send(SC_SUPER_GIFT_BUY{{describe(id)}, SUCCESS});
    _player.world.announce(Deed::Bought{_player, SOURCE_ITEM_SUPER_GIFT_BUY, tier.item_id, 1});
}

pt_super_gift_item SuperGifts::describe(int id) const {
    const Slot& slot = _slots.at(id);
    const SuperGiftTier& tier = *slot.tier;
    const int price = isFree(id) ? 0 : tier.cost_buy;
    return {.id = id,
            .item_id = tier.item_id.id,
            .gift_name = slot.kind->gift_name.id,
            .icon = tier.icon,
            .cost = tier.cost,
            .cost_buy = price,
            .award = tier.award.id,
            .buy_award = tier.buy_award,
            .discount = discountOf(price, tier.cost),
            .isSellEnd = slot.isSoldOut ? 0 : 1};
}

void SuperGifts::tellAll() {
    keepUpToDate();
    SC_SUPER_GIFT_INFO info{_end, {}};
    for (const auto& [id, slot] : _slots) info.super_gift_list.push_back(describe(id));
    _player.send(info);
    WorldClock& clock = _player.world.clock;
    clock.cancel(_next);
    _next = clock.at(_end, [this] {
        if (_player.isOnline()) tellAll();
    });
}

}  // namespace corvanth
