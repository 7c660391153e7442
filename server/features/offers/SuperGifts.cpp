/*
 * Keeps a player's slots of gifts, which are drawn anew each period and climb a tier with each
 * purchase until sold out. The draw happens in tellAll: keepUpToDate fills the slots once _end is
 * reached, the panel goes out, and an errand at _end repeats it while he is online. buy draws
 * nothing and refuses once the period is over, so a new one has to be told before he can buy from
 * it.
 */
#include "server/features/offers/SuperGifts.h"

#include <algorithm>

#include "config/Params.h"
#include "config/defines/ItemDefine.h"
#include "config/rows/ShopRows.h"
#include "protocol/ItemProtocol.h"
#include "server/Content.h"
#include "server/Deeds.h"
#include "server/Saving.h"
#include "server/features/bag/Trade.h"
#include "server/features/offers/Offers.h"

namespace corvanth {
namespace {

constexpr int FREE_SLOT = 1;

// The first kind marked with must wins outright. Without one, the weights decide.
int drawKind(const SuperGiftRow& slot, Random& random) {
    const auto must = std::ranges::find(slot.item_list, 1, &SuperGiftKind::must);
    const SuperGiftKind& drawn =
        must == slot.item_list.end() ? random.pick(slot.item_list, &SuperGiftKind::weight) : *must;
    // The place comes from the address, so drawn has to refer into item_list itself and never to a
    // copy.
    return static_cast<int>(&drawn - slot.item_list.data());
}

// Other tables may have fewer.
template <class List>
const auto& atMost(const List& list, int place) {
    // Place 3 in a list of 2 gives the last entry. An empty list makes at() throw.
    return list.at(std::min<std::size_t>(place, list.size() - 1));
}

}  // namespace

const SuperGiftKind& SuperGifts::kindOf(const Slot& slot) { return atMost(slot.row->item_list, slot.kind); }
const SuperGiftTier& SuperGifts::tierOf(const Slot& slot) { return atMost(kindOf(slot).gift_type, slot.tier); }

void SuperGifts::keepUpToDate() {
    World& world = _player.world;
    const int now = world.clock.seconds();
    if (now < _end) return;
    const int period = systemParam(world, Params::SUPER_GIFT_SECONDS);
    const int midnight = world.calendar.startOf(world.calendar.day());
    // Periods are counted from midnight, not from when he looks. With a period of 3600, at 5000
    // seconds past midnight the end is 5000 - 1400 + 3600 = 7200.
    _end = now - (now - midnight) % period + period;
    Random random = chanceOf(_player);
    for (const SuperGiftRow& row : content(world).getConfig<SuperGiftRow>())
        _slots[row.key] = {&row, drawKind(row, random)};
}

// A free gift waits from its hour until the next one comes.
int SuperGifts::latestFreeHour() const {
    const World& world = _player.world;
    int latest = 0;
    // Yesterday counts too: with free hours at 12 and 18, the latest one at 9 in the morning is
    // yesterday's 18.
    for (const int day : {world.calendar.day() - 1, world.calendar.day()})
        for (const int hour : systemParam(_player.world, Params::SUPER_GIFT_FREE_HOURS))
            if (const int time = world.calendar.startOf(day) + hour * Calendar::HOUR; time <= world.clock.seconds())
                latest = std::max(latest, time);
    return latest;
}

// Taken at 12:30, the gift is not free again until 18:00. One taken at the very second of the hour
// counts as that hour's.
bool SuperGifts::isFree(int slot) const { return slot == FREE_SLOT && _freeTakenAt < latestFreeHour(); }

void SuperGifts::buy(int id, int gift) {
    // The gift asked for must be the award of the slot's present tier, so a request made from an
    // outdated panel can't buy another tier.
    const bool isCurrent =
        _player.world.clock.seconds() < _end && _slots.contains(id) && tierOf(_slots.at(id)).award == gift;
    refuseUnless(isCurrent, Texts::OFFER_GONE);
    Slot& slot = _slots.at(id);
    refuseUnless(!slot.isSoldOut, REFUSED::LIMIT_REACHED);
    // This refers into the table, not the slot, so it still means the tier bought after slot.tier
    // has moved on.
    const SuperGiftTier& tier = tierOf(slot);
    if (isFree(id)) {
        // A free gift brings the award but not the coins that come with a paid one.
        _freeTakenAt = _player.world.clock.seconds();
    } else {
        pay(_player, inGold(tier.cost_buy));
        _player.state<King>().gain(MoneyType::Coin, tier.buy_award);
    }
    awardGift(_player, tier.award, SOURCE_ITEM_SUPER_GIFT_BUY);
    const std::vector<SuperGiftTier>& tiers = kindOf(slot).gift_type;
    const auto next = std::ranges::find(tiers, tier.next, &SuperGiftTier::id);
    // The last tier is one whose next is not in the kind or is itself. The slot then stays on it,
    // sold out.
    slot.isSoldOut = next == tiers.end() || tier.next == tier.id;
    if (!slot.isSoldOut) slot.tier = static_cast<int>(next - tiers.begin());
    // Described after the climb, so the answer carries the next tier, and its full price once the
    // free one is taken.
    _player.send(SC_SUPER_GIFT_BUY{{describe(id)}, SUCCESS});
    _player.world.announce(Deed::Bought{_player, SOURCE_ITEM_SUPER_GIFT_BUY, tier.item_id, 1});
}

pt_super_gift_item SuperGifts::describe(int id) const {
    const Slot& slot = _slots.at(id);
    const SuperGiftTier& tier = tierOf(slot);
    const int price = isFree(id) ? 0 : tier.cost_buy;
    return {.id = id,
            .item_id = tier.item_id.id,
            .gift_name = kindOf(slot).gift_name.id,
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
    // Without this, each call would leave one more errand waiting for the same end.
    clock.cancel(_next);
    _next = clock.at(_end, errand<&SuperGifts::tellWhilePlayed>(_player));
}

void SuperGifts::tellWhilePlayed() {
    // Where he is offline the chain of errands stops here, and the next tellAll starts it again.
    if (_player.isOnline()) tellAll();
}

KEPT(Player, SuperGifts)

}  // namespace corvanth
