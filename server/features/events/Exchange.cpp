/*
 * Trades items for items by a table of offers, and keeps how often the player used each and which
 * he wants no reminder of. An exchange must pass the checks of rank and limit before the price is
 * used up, the count raised and the goods given. The red count applies the same checks for a
 * single exchange.
 */
#include "server/features/events/Exchange.h"

#include "config/Params.h"
#include "config/Texts.h"
#include "config/defines/ItemDefine.h"
#include "server/Content.h"
#include "server/Numbers.h"
#include "server/Saving.h"
#include "server/features/bag/Bag.h"
#include "server/features/bag/Trade.h"
#include "server/features/realm/MonsterLooted.h"

namespace corvanth {

using namespace ActivityDefine;

namespace {

constexpr int LEVELS_A_TOKEN = 5;

}  // namespace

int Exchange::timesOf(const ActivityExchangeRow& offer) const { return valueIn(_times, offer.key); }

// A limit of 0 means none. With a limit of 5 and 3 done, up to 2 more pass. Subtracting what is
// done, rather than adding times to it, keeps a huge request from overflowing.
bool Exchange::isWithinLimit(const ActivityExchangeRow& offer, int times) const {
    return offer.limit == 0 || times <= offer.limit - timesOf(offer);
}

bool Exchange::hasRankFor(const ActivityExchangeRow& offer) const {
    return _player.state<King>().get(KING_VIP_LEVEL) >= offer.vip;
}

int Exchange::redCount() const {
    const auto isHeld = [this](const AwardLine& need) { return _player.state<Bag>().count(need.tid) >= need.num; };
    int count = 0;
    // An offer counts when its reminder is on, one more exchange is allowed, the rank suffices and
    // the bag holds every item needed. Each offer is judged alone, so two may count on the same
    // items.
    for (const ActivityExchangeRow& offer : content(_player.world).getConfig<ActivityExchangeRow>())
        count += !_unwatched.contains(offer.key) && isWithinLimit(offer, 1) && hasRankFor(offer) &&
                 std::ranges::all_of(offer.needs, isHeld);
    return count;
}

pt_exchange_item Exchange::describeOffer(const ActivityExchangeRow& offer) const {
    return {.id = offer.key,
            .vip_lv = offer.vip,
            .need_list = toItems<pt_item_num>(offer.needs),
            .target_list = toItems<pt_item_num>(offer.gives),
            .times = timesOf(offer),
            .total_times = offer.limit,
            .is_warn = _unwatched.contains(offer.key) ? DO_NOT_REMIND : REMIND};
}

void Exchange::tell() const {
    SC_EXCHANGE_INFO info{_row.key};
    for (const ActivityExchangeRow& offer : content(_player.world).getConfig<ActivityExchangeRow>())
        info.exchange_list.push_back(describeOffer(offer));
    _player.send(info);
}

void Exchange::exchange(int id, int times) {
    const ActivityExchangeRow& offer = rowAsked<ActivityExchangeRow>(_player.world, id);
    const Price price = Price{.items = offer.needs}.times(times);
    refuseUnless(hasRankFor(offer), Texts::VIP_TOO_LOW);
    refuseUnless(isWithinLimit(offer, times), REFUSED::LIMIT_REACHED);
    useUp(_player, price.items);
    _times[id] += times;
    award(_player, offer.gives, SOURCE_ITEM_ACTIVITY, times);
}

void Exchange::setReminder(int id, int setting) {
    const ActivityExchangeRow& offer = rowAsked<ActivityExchangeRow>(_player.world, id);
    // Any other value is refused, so the else below can only mean that the reminder is off.
    refuseUnless(setting == REMIND || setting == DO_NOT_REMIND);
    if (setting == REMIND)
        _unwatched.erase(id);
    else
        _unwatched.insert(id);
    _player.send(SC_UPDATE_EXCHANGE_INFO{_row.key, {describeOffer(offer)}});
}

void Exchange::onLooted(const Deed::MonsterLooted& hunt) const {
    const int token = systemParam(_player.world, Params::EXCHANGE_TOKEN);
    // One token, and one more for every five full levels: level 12 drops 1 + 12 / 5 = 3.
    hunt.drops.push_back({token, 1 + hunt.level / LEVELS_A_TOKEN});
}

KEPT_KIND(Exchange)

}  // namespace corvanth
