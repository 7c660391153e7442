/*
 * Keeps those who wait for treatment in _wounded and counts the beds of those under treatment in
 * _inTreatment; both draw on the same beds. Soldiers come in through admit(), and treat() turns
 * some of them into work for the city. That work ends either in discharge(), which gives them to
 * the Army, or in takeBack(), which puts them on the waiting list again. Both give back just the
 * beds that treat() took.
 */
#include "server/features/army/Hospital.h"

#include "config/defines/ArmyDefine.h"
#include "config/rows/ArmyRows.h"
#include "protocol/MainCityProtocol.h"
#include "server/Content.h"
#include "server/Deeds.h"
#include "server/Numbers.h"
#include "server/Saving.h"
#include "server/features/city/City.h"
#include "server/features/king/Bonuses.h"

namespace corvanth {
namespace {

constexpr int TEXT_TOO_FEW_WOUNDED = 505303;

}  // namespace

// So many food carts lie beside the beds.
int Hospital::unprotectedCarts() const {
    const auto most = static_cast<int>(_player.state<Bonuses>().get(KING_FOODCAR_PROTECT));
    return std::max(most - valueIn(_wounded, ArmyDefine::FOOD_CART), 0);
}

std::int64_t Hospital::freeBeds() const {
    const Bonuses& bonuses = _player.state<Bonuses>();
    // The waiting carts that need no bed: with 50 protected and 30 waiting, 20 places are unused
    // and 30 carts are covered. With 200 waiting in all, 100 in treatment and a capacity of 500,
    // 200 - 30 + 100 = 270 beds are taken and 230 are free.
    const std::int64_t protectedCarts = bonuses.get(KING_FOODCAR_PROTECT) - unprotectedCarts();
    const std::int64_t taken = countOf(_wounded) - protectedCarts + _inTreatment;
    return std::max<std::int64_t>(bonuses.get(KING_CAPACITY_WOUNDED) - taken, 0);
}

Soldiers Hospital::admit(const Soldiers& soldiers) {
    const auto& rows = content(_player.world).getConfig<SoldierRow>();
    std::vector<std::pair<int, int>> queue(soldiers.begin(), soldiers.end());
    // Stable, so that kinds of equal lv keep the order of their keys.
    std::ranges::stable_sort(queue, std::greater(), [&](const auto& kind) { return rows.require(kind.first).lv; });
    Soldiers dead;
    for (const auto& [soldier, num] : queue) {
        const bool canHeal = ArmyDefine::isSoldierType(rows.require(soldier).type);
        // Worked out anew for each kind, since those just admitted take up room. Food carts may
        // also use the protection that is left: 5 free beds and 20 such places hold 25 carts.
        const std::int64_t room = freeBeds() + (soldier == ArmyDefine::FOOD_CART ? unprotectedCarts() : 0);
        const int taken = canHeal ? static_cast<int>(std::min<std::int64_t>(num, room)) : 0;
        if (taken > 0) _wounded[soldier] += taken;
        if (taken < num) dead[soldier] = num - taken;
    }
    // When all of them died, the list has not changed.
    if (dead != soldiers) tellAll();
    return dead;
}

void Hospital::checkWounded(const Soldiers& soldiers) const {
    refuseUnless(!soldiers.empty());
    for (const auto& [soldier, num] : soldiers) {
        refuseUnless(num > 0);
        refuseUnless(num <= valueIn(_wounded, soldier), TEXT_TOO_FEW_WOUNDED);
    }
}

// A kind that falls to zero leaves the map. Before taking any off, checkWounded() must have
// passed, or a count could go below zero.
void Hospital::change(const Soldiers& soldiers, int sign) {
    for (const auto& [soldier, num] : soldiers)
        if ((_wounded[soldier] += sign * num) == 0) _wounded.erase(soldier);
    tellAll();
}

// When none is idle, one that will say why.
int Hospital::idleHospital() const {
    const City& city = _player.state<City>();
    for (const int land : city.lands(BUILD_TYPE::Hospital))
        if (!city.jobAt(land)) return land;
    return city.landOf(BUILD_TYPE::Hospital);
}

void Hospital::treat(const Soldiers& soldiers, Paying paying) {
    checkWounded(soldiers);
    const Bonuses& bonuses = _player.state<Bonuses>();
    WorkCost cost;
    for (const auto& [soldier, num] : soldiers)
        cost += healCost(content(_player.world).getConfig<SoldierRow>(soldier), num,
                         static_cast<int>(bonuses.get(KING_CURE_COST)), static_cast<int>(bonuses.get(KING_CURE_SPEED)));

    const auto count = static_cast<int>(countOf(soldiers));
    // Bought treatment holds no beds. The same number goes to both errands and to _inTreatment, so
    // what is added is later taken off exactly.
    const int beds = paying == Paying::Coins ? 0 : count;
    Work work = workCosting(cost);
    work.kind = SPEEDUP_TYPE::Wounded;
    work.help = HELP_TYPE::Treat;
    work.detail = {{BUILD_CURING_NUM, count}};
    work.done = errand<&Hospital::discharge>(_player, soldiers, count, beds);
    work.cancelled = errand<&Hospital::takeBack>(_player, soldiers, beds);

    City& city = _player.state<City>();
    if (paying == Paying::Coins)
        city.buyWork(idleHospital(), std::move(work));
    else
        city.startWork(idleHospital(), std::move(work));
    // The city may refuse the work, so the wounded leave the list only once it has accepted.
    _inTreatment += beds;
    change(soldiers, -1);
}

void Hospital::discharge(const Soldiers& healed, int count, int beds, int) {
    _inTreatment -= beds;
    _player.state<Army>().gain(healed);
    _player.state<King>().add(KING_ARMY_CURE, count);
    _player.world.announce(Deed::Healed{_player, count});
}

void Hospital::takeBack(const Soldiers& soldiers, int beds, int) {
    _inTreatment -= beds;
    change(soldiers, +1);
}

void Hospital::dismiss(const Soldiers& soldiers) {
    checkWounded(soldiers);
    // They are already gone from the Army, so nothing is counted there.
    change(soldiers, -1);
}

void Hospital::showExtraBeds() {
    const Bonuses& bonuses = _player.state<Bonuses>();
    const std::int64_t extra =
        bonuses.get(KING_CAPACITY_WOUNDED) - bonuses.from(BonusSource::Buildings, KING_CAPACITY_WOUNDED);
    // A fall from 200 to 0 is still passed on, so that the old figure goes; 0 after 0 is not.
    if (!std::exchange(_extraBeds, extra) && !extra) return;
    City& city = _player.state<City>();
    for (const int land : city.lands(BUILD_TYPE::Hospital))
        city.setDetail(land, {{BUILD_HOSPITAL_CONTAINER, static_cast<int>(extra)}});
}

void Hospital::tellAll() const {
    SC_WOUND_LIST list;
    for (const auto& [soldier, num] : _wounded) list.army_list.push_back({soldier, num, 0});
    _player.send(list);
}

void Hospital::tidyAfterLoading() { dropUnknown<SoldierRow>(_player.world, _wounded); }

KEPT(Player, Hospital)

}  // namespace corvanth
