/*
 * Keeps each member's deposited resources and moves them in and out by cart. checkMarch() judges a
 * march, onMarchSetsOut() takes the goods of a storing cart out of the city into its freight, and
 * receive() books them into the deposit or loads a fetching cart from it. Each of these steps
 * reads the order anew from the march's extra list. Limits are counted in weight, over what is
 * stored and what is still rolling.
 */
#include "server/features/territory/Storehouse.h"

#include "config/Texts.h"
#include "config/rows/GuildManorRows.h"
#include "server/Content.h"
#include "server/Saving.h"
#include "server/features/guild/Guild.h"
#include "server/features/march/Marches.h"
#include "server/features/realm/ObjectKinds.h"
#include "server/features/realm/RealmTexts.h"
#include "server/features/territory/Territory.h"
#include "server/features/territory/TerritoryTexts.h"

namespace corvanth {
namespace {

using namespace SceneDefine;

struct Order {
    int errand = 0;
    Money goods;
};

// An entry of type ERRAND_PARAM names the errand, and a lower type is a resource with its amount.
// Entries for the same resource add up, and a later errand replaces an earlier one.
Order orderOf(const March& march) {
    Order order;
    for (const pt_attr& entry : march.extra) {
        // The type is cast to MoneyType below, and a negative amount would pass the upper limits
        // and reverse the transfer.
        refuseUnless(entry.type >= 1 && entry.type <= Warehouse::ERRAND_PARAM && entry.value >= 0);
        if (entry.type == Warehouse::ERRAND_PARAM)
            order.errand = entry.value;
        else if (entry.value > 0)
            order.goods[static_cast<MoneyType>(int{entry.type})] += entry.value;
    }
    refuseUnless(order.errand == Warehouse::STORE || order.errand == Warehouse::TAKE_OUT);
    // Zero amounts were dropped above, so a list of nothing but zeros is refused here too.
    refuseUnless(!order.goods.empty(), Texts::NOTHING_CHOSEN);
    return order;
}

// 100 of a resource of weight 5 and 40 of one of weight 1 make 540.
std::int64_t weigh(World& world, const Money& goods) {
    std::int64_t weight = 0;
    for (const auto& [resource, amount] : goods)
        weight += amount * Warehouse::weightOf(content(world), static_cast<int>(resource));
    return weight;
}

// The row goes by the member's own KING_MAINCITY_LEVEL, so two members may have different limits
// in the same storehouse.
const GuildWarehouseRow& limitsOf(Player& member) {
    const auto level = static_cast<int>(member.state<King>().get(KING_MAINCITY_LEVEL));
    return content(member.world).getConfig<GuildWarehouseRow>(level);
}

std::vector<pt_attr> listOf(const Money& goods) {
    std::vector<pt_attr> list;
    for (const auto& [resource, amount] : goods) list.push_back({static_cast<int>(resource), amount});
    return list;
}

}  // namespace

// How it looks

int Storehouse::state() const { return _deposits.empty() ? GuildBuilding::state() : GUILD_BUILD_STATE::STORAGE; }

// The sum is of plain amounts, not weights. Until the building is finished, its own value is
// listed instead.
std::int64_t Storehouse::listedValue() const {
    std::int64_t sum = 0;
    for (const auto& [member, deposit] : _deposits)
        for (const auto& [resource, amount] : deposit.goods) sum += amount;
    return isBuilt() ? sum : value();
}

std::vector<pt_attr> Storehouse::values(Player& viewer) const {
    using namespace BUILD_INFO_TYPE;
    return {{STOREHOUSE_VALUE, value()}, {STOREHOUSE_MOST, row.total_value},         {STOREHOUSE_CAPACITY, CAPACITY},
            {STOREHOUSE_END, workEnd()}, {OWN_STORE, _deposits.contains(viewer.id)}, buildRate()};
}

std::vector<pt_guild_store_data> Storehouse::stores() const {
    std::vector<pt_guild_store_data> list;
    for (const auto& [id, deposit] : _deposits) {
        Player& member = *world.findPlayer(id);
        list.push_back({id, member.name, member.state<King>().get(KING_HEAD), deposit.since, listOf(deposit.goods)});
    }
    return list;
}

// What is on the way is added to today's amount, so the panel shows the same use of the day limit
// that checkStoring() judges by.
SC_REQUEST_STORE_PANEL Storehouse::describePanel(Player& member) const {
    return {listOf(goodsOf(member)), member.state<StoredToday>().amount + weightOnTheWay(member),
            limitsOf(member).day_limit};
}

Money Storehouse::goodsOf(const Player& member) const {
    return _deposits.contains(member.id) ? _deposits.at(member.id).goods : Money{};
}

// Carts count against the limits while they roll, so one that turns back has used up nothing.
std::int64_t Storehouse::weightOnTheWay(const Player& member) const {
    std::int64_t weight = 0;
    // A cart sent to fetch is given no freight when it sets out, so it adds nothing on its way
    // here.
    for (const March* march : visitors())
        if (&march->owner() == &member) weight += weigh(world, march->freight);
    return weight;
}

// Who may come

void Storehouse::checkMarch(const March& march) const {
    // Other marches must pass the general check and are then welcome only until the building is
    // finished.
    if (march.type != MARCH_TYPE::STORED_RES) {
        GuildBuilding::checkMarch(march);
        return refuseUnless(!isBuilt(), TERRITORY_TEXT::NO_TROOPS_NEEDED);
    }
    refuseUnless(belongsTo(march.owner()), REALM_TEXT::ALLIES_ONLY);
    refuseUnless(isBuilt(), TERRITORY_TEXT::NOT_BUILT);
    const Order order = orderOf(march);
    if (order.errand == Warehouse::STORE) return checkStoring(march.owner(), order.goods);
    // This is a copy, so asking it for a resource that is not there leaves the deposit alone.
    Money held = goodsOf(march.owner());
    for (const auto& [resource, amount] : order.goods)
        refuseUnless(amount <= held[resource], Texts::STOREHOUSE_IS_EMPTY);
}

void Storehouse::checkStoring(Player& member, const Money& goods) const {
    for (const auto& [resource, amount] : goods)
        refuseUnless(amount <= member.state<King>().unguarded(resource), TERRITORY_TEXT::TOO_FEW_RESOURCES);
    // With 300 stored today, 200 on the way and a day limit of 1000, an order weighing 500 passes
    // and one of 501 is refused. The total limit is judged likewise, against what already lies
    // here.
    const std::int64_t coming = weigh(world, goods) + weightOnTheWay(member);
    refuseUnless(member.state<StoredToday>().amount + coming <= limitsOf(member).day_limit, TERRITORY_TEXT::DAY_LIMIT);
    refuseUnless(weigh(world, goodsOf(member)) + coming <= limitsOf(member).total_limit, TERRITORY_TEXT::TOTAL_LIMIT);
}

// What they do here

void Storehouse::onMarchSetsOut(March& march) {
    // A fetching cart sets out empty and is loaded in receive(). For a storing one the goods leave
    // the city now, so they cannot be sent a second time.
    if (march.type != MARCH_TYPE::STORED_RES || orderOf(march).errand != Warehouse::STORE) return;
    march.freight = orderOf(march).goods;
    for (const auto& [resource, amount] : march.freight) march.owner().state<King>().loseUnguarded(resource, amount);
}

void Storehouse::receive(March& march) {
    if (march.type != MARCH_TYPE::STORED_RES) return admit(march);
    // The exchange empties the freight, so the goods are not in the deposit and on the homebound
    // cart at once.
    if (const Order order = orderOf(march); order.errand == Warehouse::STORE)
        store(march.owner(), std::exchange(march.freight, {}));
    else
        march.freight = takeOut(march.owner(), order.goods);
    sendHome({&march});
}

void Storehouse::store(Player& member, const Money& goods) {
    // An existing deposit is left as it is, so since keeps the time of the first cart until the
    // deposit has been emptied.
    Deposit& deposit = _deposits.try_emplace(member.id, Deposit{.since = world.clock.seconds()}).first->second;
    for (const auto& [resource, amount] : goods) deposit.goods[resource] += amount;
    // takeOut() does not lower this, so goods stored, fetched and stored again count twice against
    // the day limit.
    member.state<StoredToday>().amount += weigh(world, goods);
    refresh();
}

// No more than is there: another of his carts may have been quicker.
Money Storehouse::takeOut(Player& member, Money goods) {
    if (!_deposits.contains(member.id)) return {};
    Money& held = _deposits.at(member.id).goods;
    // The caller's list is trimmed to what can be had: asked for 500 with 300 held, it yields 300.
    for (auto& [resource, amount] : goods) {
        amount = std::min(amount, held[resource]);
        // A resource that was not held is created as 0 by the lookup above and erased again here.
        if ((held[resource] -= amount) == 0) held.erase(resource);
    }
    // Keeps the rule that no deposit is empty, on which state() and OWN_STORE rely.
    if (held.empty()) _deposits.erase(member.id);
    refresh();
    return goods;
}

void Storehouse::giveBack(Player& member) {
    for (const auto& [resource, amount] : takeOut(member, goodsOf(member))) member.state<King>().gain(resource, amount);
}

// giveBack() erases the whole deposit, so the loop takes a new first one each time and comes to an
// end.
void Storehouse::onPulledDown() {
    while (!_deposits.empty()) giveBack(*world.findPlayer(_deposits.begin()->first));
}

KEPT_OBJECT(Storehouse)

KEPT(Player, StoredToday)

}  // namespace corvanth
