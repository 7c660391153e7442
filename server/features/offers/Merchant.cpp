/*
 * Runs the merchant's visits to one player. planDay draws the visits of a day and sets an errand
 * for each, which leads through comeBy to arrive. That starts a work at the trader's house for the
 * length of the stay, lays out goods and sends the panel. Until the clock reaches _leaves, buy and
 * refresh work on _goods, where the id of an item is its place plus one.
 */
#include "server/features/offers/Merchant.h"

#include <algorithm>
#include <numeric>

#include "config/Params.h"
#include "config/defines/ItemDefine.h"
#include "config/defines/ShopDefine.h"
#include "protocol/ItemProtocol.h"
#include "server/Content.h"
#include "server/Deeds.h"
#include "server/Saving.h"
#include "server/features/bag/Bag.h"
#include "server/features/city/City.h"
#include "server/features/offers/Offers.h"
#include "server/features/shop/Shop.h"

namespace corvanth {
namespace {

constexpr int TEXT_MERCHANT_GONE = 503002;
constexpr int ON_SALE = 1, SOLD = 2;
// 6, 7 and 8 stand here twice, so an even draw brings each of them twice as often as 3, 4, 5 or 9.
constexpr int DISCOUNTS[] = {3, 4, 5, 6, 6, 7, 7, 8, 8, 9};  // tenths of the price
constexpr int TENTH = 1000, PER_PERCENT = 100;

// Draws without putting back: what is taken can't come up again from the same list. The list must
// not be empty.
template <class T>
T takeOne(std::vector<T>& from, Random& random) {
    const auto place = from.begin() + random.below(std::ssize(from));
    const T taken = *place;
    from.erase(place);
    return taken;
}

// The stretches of the day, in seconds from midnight, of which each can hold one visit.
struct Stretch {
    int start, length;
};
std::vector<Stretch> stretchesOf(int visits, int inTheMorning) {
    constexpr int NOON = Calendar::DAY / 2;
    std::vector<Stretch> stretches;
    // Each half of the day is cut evenly among its visits. With 3 visits, 1 of them in the
    // morning, and a day of 86400 seconds, this gives {0, 43200}, {43200, 21600} and {64800,
    // 21600}. A half without visits never enters the loop, so nothing is divided by zero.
    for (const auto& [start, count] : {std::pair(0, inTheMorning), std::pair(NOON, visits - inTheMorning)})
        for (int i = 0; i < count; ++i) stretches.push_back({start + NOON / count * i, NOON / count});
    return stretches;
}

}  // namespace

Merchant::Merchant(Player& player) : _player(player), _random(chanceOf(player)) {}

void Merchant::planDay() {
    World& world = _player.world;
    auto free = stretchesOf(systemParam(_player.world, Params::MERCHANT_VISITS),
                            systemParam(_player.world, Params::MERCHANT_MORNING_VISITS));
    const int stay = systemParam(_player.world, Params::MERCHANT_STAY_SECONDS);
    for (const int percent : systemParam(_player.world, Params::MERCHANT_CHANCES)) {
        // The first draw that fails ends the day's plan, so a later chance counts only after all
        // before it. With chances of 100 and 50 percent, one visit is certain and a second comes
        // on half of the days.
        if (free.empty() || !_random.chance(percent * PER_PERCENT)) break;
        const Stretch stretch = takeOne(free, _random);
        // The start leaves room for the whole stay, so that visits in different stretches don't
        // overlap. In a stretch of 21600 seconds with a stay of 3600, he comes at most 17999
        // seconds in. A stay longer than its stretch begins right at its start.
        const int time = world.calendar.startOf(world.calendar.day()) + stretch.start +
                         _random.between(0, std::max(stretch.length - stay - 1, 0));
        // A plan made in the middle of the day drops the visits whose time has passed.
        if (time >= world.clock.seconds()) world.clock.at(time, errand<&Merchant::comeBy>(_player));
    }
}

void Merchant::comeBy() { arrive(_player.isPlaying()); }
// Nothing is cleared here. By now _leaves has been reached, and the panel sent again shows that.
void Merchant::leave(int) { tell(); }

void Merchant::arrive(bool isAnnounced) {
    City& city = _player.state<City>();
    const int house = city.landOf(BUILD_TYPE::Trader), stay = systemParam(_player.world, Params::MERCHANT_STAY_SECONDS);
    // Work at the house means that he is there already, and his goods and refreshes stay as they
    // are.
    if (city.jobAt(house)) return;
    city.startWork(house, {.seconds = stay, .isHis = false, .done = errand<&Merchant::leave>(_player)});
    _leaves = _player.world.clock.seconds() + stay;
    _refreshes = 0;
    layOutGoods();
    tell(isAnnounced);
}

void Merchant::layOutGoods() {
    _goods.clear();
    for (const MerchantRow& row : content(_player.world).getConfig<MerchantRow>()) {
        // A copy, since takeOne empties what it draws from and the table must stay whole. A row
        // with fewer than MERCHANT_ROW bundles puts out all that it has.
        std::vector<MerchantBundle> bundles = row.bundles;
        for (int place = 0; place < ShopDefine::MERCHANT_ROW && !bundles.empty(); ++place) {
            const MerchantBundle bundle = takeOne(bundles, _random);
            const int tenths = _random.pick(DISCOUNTS);
            // The price is cut to a whole number: 95 at 7 tenths costs 66, and its discount is
            // told as 7000.
            _goods.push_back({_goods.size() + 1, bundle.tid.id, bundle.num, bundle.pay_type, bundle.price * tenths / 10,
                              tenths * TENTH, row.key, ON_SALE, row.label.id});
        }
    }
}

// At the very second of _leaves he is gone. Before the first visit it is 0, which refuses as well.
void Merchant::checkIsThere() const { refuseUnless(_player.world.clock.seconds() < _leaves, TEXT_MERCHANT_GONE); }

void Merchant::buy(int id) {
    checkIsThere();
    refuseUnless(id >= 1 && id <= std::ssize(_goods));
    pt_merchant_item& goods = _goods[id - 1];
    refuseUnless(goods.state == ON_SALE, Texts::OFFER_GONE);
    pay(_player, priceIn(goods.pay_type, goods.price));
    goods.state = SOLD;
    award(_player, {{int{goods.item_tid}, goods.num}}, SOURCE_ITEM_MERCHANT_BUY);
    _player.send(SC_MERCHANT_BUY{goods.item_tid, SUCCESS});
    tell();
    _player.world.announce(Deed::Bought{_player, SOURCE_ITEM_MERCHANT_BUY, goods.item_tid, goods.num});
}

void Merchant::refresh() {
    checkIsThere();
    const int most = systemParam(_player.world, Params::MERCHANT_REFRESHES);
    refuseUnless(_refreshes < most, REFUSED::LIMIT_REACHED);
    if (_refreshes >= systemParam(_player.world, Params::MERCHANT_FREE_REFRESHES)) {
        const auto cost = ShopDefine::getMerchantRefreshData(systemParam(_player.world, Params::MERCHANT_PAID_REFRESH),
                                                             _refreshes, most);
        // What he lacks of the item is paid in coins. If the cost is 5 and he holds 3, he gives
        // the 3 and twice coinsEach. The deed below still counts all 5 as used.
        const int held = std::min(_player.state<Bag>().count(cost.item), cost.num);
        pay(_player, {.money = {{MoneyType::Coin, (cost.num - held) * cost.coinsEach}}, .items = {{cost.item, held}}});
        _player.world.announce(Deed::ItemUsed{_player, cost.item, cost.num});
    }
    ++_refreshes;
    layOutGoods();
    _player.send(SC_MERCHANT_REFRESH{SUCCESS});
    tell();
}

void Merchant::tell(bool isNews) const {
    // The free refreshes used are capped: after 5 refreshes, 2 of them free, the panel says 5 in
    // all and 2 free.
    const int most = systemParam(_player.world, Params::MERCHANT_REFRESHES),
              free = systemParam(_player.world, Params::MERCHANT_FREE_REFRESHES);
    _player.send(
        SC_MERCHANT_PANEL{_refreshes, most, std::min(_refreshes, free), free, _leaves, isNews ? 1 : 0, _goods});
}

void Merchant::tidyAfterLoading() {
    // Marked as sold and not erased, because buy finds goods by their place and the ids behind a
    // gap would no longer fit.
    for (pt_merchant_item& goods : _goods)
        if (!content(_player.world).getConfig<ItemRow>().find(goods.item_tid)) goods.state = SOLD;
}

KEPT(Player, Merchant)

}  // namespace corvanth
