/*
 * Offers a player each limited gift at most once, as soon as a condition he reaches fits its row,
 * and sells it until its time is up. Where he is online, the gift's time begins and he is told at
 * once. Otherwise its id waits in _awaited until beginAwaited sets the end and offerAwaited tells
 * him, in that order, as describe needs an end time. _endTimes holds what is on sale, and both a
 * purchase and the end of the time go through withdraw.
 */
#include "server/features/offers/HiddenGifts.h"

#include <algorithm>
#include <functional>

#include "config/defines/ItemDefine.h"
#include "config/rows/ShopRows.h"
#include "protocol/ItemProtocol.h"
#include "server/Content.h"
#include "server/Deeds.h"
#include "server/Saving.h"
#include "server/features/bag/Trade.h"
#include "server/features/offers/Offers.h"

namespace corvanth {

void HiddenGifts::reach(int condition, int progress) {
    if (_player.isLord()) return;
    for (const LimitGiftRow& gift : content(_player.world).getConfig<LimitGiftRow>()) {
        // A palace rises level by level; a VIP may leap.
        const bool isReached =
            condition == LimitGiftRow::VIP_LEVEL ? progress >= gift.max_progress : progress == gift.max_progress;
        // A leap from VIP 2 to VIP 5 offers the gifts for 3, 4 and 5 together. Those of lower
        // levels match again too, but offer turns them away.
        if (gift.cond_type == condition && isReached) offer(gift);
    }
}

bool HiddenGifts::offer(const LimitGiftRow& gift) {
    // Noted for good before anything else, so neither a purchase nor a lapse brings the gift back.
    if (!_everOffered.insert(gift.key).second) return false;
    if (_player.isOnline()) {
        begin(gift);
        tellNew(gift.key);
    } else {
        _awaited.insert(gift.key);
    }
    return true;
}

void HiddenGifts::beginAwaited() {
    for (const int id : _awaited)
        if (const auto* gift = content(_player.world).getConfig<LimitGiftRow>().find(id)) begin(*gift);
}

void HiddenGifts::offerAwaited() {
    // The set is emptied before the first gift is told. An id without an end time is passed over,
    // since describe would throw on it.
    for (const int id : std::exchange(_awaited, {}))
        if (_endTimes.contains(id)) tellNew(id);
}

void HiddenGifts::begin(const LimitGiftRow& gift) {
    WorldClock& clock = _player.world.clock;
    _endTimes[gift.key] = clock.seconds() + gift.seconds;
    clock.at(_endTimes[gift.key], errand<&HiddenGifts::withdraw>(_player, gift.key));
}

void HiddenGifts::tellNew(int gift) const { _player.send(SC_UPDATE_HIDE_GIFT{{describe(gift)}, {}}); }

void HiddenGifts::tidyAfterLoading() { dropUnknown<LimitGiftRow>(_player.world, _endTimes); }

void HiddenGifts::withdraw(int gift) {
    // A purchase doesn't cancel the errand that begin has set, so it still comes here later and
    // finds nothing to do.
    if (!_endTimes.contains(gift)) return;
    // Told before the entry goes, because describe reads the end time from it.
    _player.send(SC_UPDATE_HIDE_GIFT{{}, {describe(gift)}});
    _endTimes.erase(gift);
}

void HiddenGifts::buy(int id) {
    refuseUnless(_endTimes.contains(id), Texts::OFFER_GONE);
    const LimitGiftRow& gift = content(_player.world).getConfig<LimitGiftRow>(id);
    pay(_player, inGold(gift.price));
    withdraw(id);
    _player.state<King>().gain(MoneyType::Coin, gift.buy_award);
    award(_player, gift.awards, SOURCE_ITEM_HIDEGIFT_BUY);
    // The deed names the first award, so a row needs at least one.
    _player.world.announce(Deed::Bought{_player, SOURCE_ITEM_HIDEGIFT_BUY, gift.awards.front().tid, 1});
}

pt_hide_gift_data HiddenGifts::describe(int id) const {
    const LimitGiftRow& gift = content(_player.world).getConfig<LimitGiftRow>(id);
    pt_hide_gift_data told{id,
                           std::to_string(gift.name),
                           gift.icon,
                           gift.cost,
                           gift.price,
                           gift.buy_award,
                           discountOf(gift.price, gift.cost),
                           {},
                           _endTimes.at(id)};
    for (const AwardLine& line : gift.awards) told.item_list.push_back({line.tid.id, line.num});
    return told;
}

void HiddenGifts::tellAll() const {
    SC_HIDE_GIFT_INFO info;
    for (const auto& [id, end] : _endTimes) info.hide_gift_list.push_back(describe(id));
    // The latest first, as where he has heard of one after the other.
    std::ranges::sort(info.hide_gift_list, std::greater(),
                      [](const pt_hide_gift_data& gift) { return std::pair(int{gift.end_time}, int{gift.id}); });
    _player.send(info);
}

KEPT(Player, HiddenGifts)

}  // namespace corvanth
