/*
 * Keeps a player's soldiers in two stocks, _home and _away. Gains and losses end in recount(),
 * which refreshes the client, the hourly food cost and the power; moves between the stocks only
 * tell the client. The food cost in turn keeps an hourly meal going. The client first gets the
 * full list from tellAll(), and from then on tellChanges() sends only the rows that differ.
 */
#include "server/features/army/Army.h"

#include "config/defines/ArmyDefine.h"
#include "config/rows/ArmyRows.h"
#include "protocol/MainCityProtocol.h"
#include "server/Content.h"
#include "server/Numbers.h"
#include "server/Saving.h"
#include "server/features/army/Training.h"
#include "server/features/king/Bonuses.h"
#include "server/features/king/King.h"

namespace corvanth {
namespace {

constexpr int TEXT_TOO_FEW = 505300;
enum PanelKind { FULL_LIST = 1, UPDATE = 2 };

const SoldierRow& rowOf(Player& player, int soldier) { return content(player.world).getConfig<SoldierRow>(soldier); }

// Gives what it could take.
Soldiers takeFrom(Soldiers& stock, const Soldiers& wanted) {
    Soldiers taken;
    for (const auto& [soldier, num] : wanted) {
        const auto held = stock.find(soldier);
        if (held == stock.end() || num <= 0) continue;
        taken[soldier] = std::min(num, held->second);
        // Kinds that run out leave the map: with 30 held and 50 wanted, 30 are taken and the entry
        // goes.
        if ((held->second -= taken[soldier]) == 0) stock.erase(held);
    }
    return taken;
}

// What would pass Army::MOST is dropped: 9,999,900 held and 500 more make 10,000,000. Adding no
// more than the room left also keeps the int from overflowing.
void addTo(Soldiers& stock, const Soldiers& more) {
    for (const auto& [soldier, num] : more)
        if (num > 0) stock[soldier] += std::min(num, Army::MOST - stock[soldier]);
}

// Counted as one, so that rounding does not tell where they are.
Soldiers together(Soldiers some, const Soldiers& others) {
    for (const auto& [soldier, num] : others) some[soldier] += num;
    return some;
}

Soldiers onlyTypes(Player& player, Soldiers soldiers, bool (*isWanted)(int type)) {
    std::erase_if(soldiers, [&](const auto& kind) { return !isWanted(rowOf(player, kind.first).type); });
    return soldiers;
}

// Rounds once, at the end: two soldiers at 0.4 each make 0.8 and so 1, where rounding each alone
// would give 0.
std::int64_t sumOf(Player& player, const Soldiers& soldiers, double SoldierRow::*figure) {
    double sum = 0;
    for (const auto& [soldier, num] : soldiers) sum += rowOf(player, soldier).*figure * num;
    return std::llround(sum);
}

}  // namespace

// Zero counts pass but are left out, so the result may be empty. A kind already taken in is
// refused when it comes again.
Soldiers soldiersAsked(World& world, const std::vector<pt_army_data>& list) {
    Soldiers soldiers;
    for (const pt_army_data& kind : list) {
        const int soldier = rowAsked<SoldierRow>(world, kind.id).key;
        refuseUnless(kind.num >= 0 && kind.num <= Army::MOST && !soldiers.contains(soldier));
        if (kind.num > 0) soldiers[soldier] = kind.num;
    }
    return soldiers;
}

std::int64_t countOf(const Soldiers& soldiers) {
    std::int64_t count = 0;
    for (const auto& [soldier, num] : soldiers) count += num;
    return count;
}

int Army::atHome(int soldier) const { return valueIn(_home, soldier); }
Soldiers Army::defenders() const { return onlyTypes(_player, _home, ArmyDefine::isSoldierType); }
Soldiers Army::traps() const { return onlyTypes(_player, _home, ArmyDefine::isTrapType); }

void Army::gain(const Soldiers& soldiers) {
    addTo(_home, soldiers);
    // An order from before the tables changed may bring soldiers that are no more.
    std::erase_if(
        _home, [this](const auto& kind) { return !content(_player.world).getConfig<SoldierRow>().find(kind.first); });
    // The unknown kinds go first, because this looks up the row of each kind held.
    recount();
}

void Army::checkAtHome(const Soldiers& soldiers) const {
    for (const auto& [soldier, num] : soldiers) {
        refuseUnless(num >= 0);
        refuseUnless(num <= atHome(soldier), TEXT_TOO_FEW);
    }
}

void Army::sendOut(const Soldiers& soldiers) {
    checkAtHome(soldiers);
    refuseUnless(onlyTypes(_player, soldiers, ArmyDefine::isTrapType).empty());
    addTo(_away, takeFrom(_home, soldiers));
    // Power and upkeep count both stocks together, so a move needs no recount().
    tellChanges();
}

void Army::bringHome(const Soldiers& soldiers) {
    // The return is capped at what is still away, so soldiers lost on the march do not come back.
    addTo(_home, takeFrom(_away, soldiers));
    tellChanges();
}

void Army::loseAway(const Soldiers& soldiers) {
    takeFrom(_away, soldiers);
    recount();
}

void Army::loseAtHome(const Soldiers& soldiers) {
    takeFrom(_home, soldiers);
    recount();
}

void Army::recount() {
    tellChanges();
    countUpkeep();
    countPower();
}

void Army::countPower() {
    King& king = _player.state<King>();
    king.setPower(KING_FIGHT_ARMY, sumOf(_player, together(defenders(), _away), &SoldierRow::power));
    king.setPower(KING_FIGHT_TRAP, sumOf(_player, traps(), &SoldierRow::power));
}

// Upkeep

void Army::countUpkeep() {
    const std::int64_t food = sumOf(_player, together(_home, _away), &SoldierRow::upkeep);
    _player.state<King>().set(KING_FOOD_COST, _player.state<Bonuses>().reduce(food, KING_FOOD_COST_PERCENT));
    watchMeal();
}

// Soldiers eat once an hour, never of the safe food. Nobody starves.
void Army::watchMeal() {
    // Without a food cost no meal is set. The flag allows one pending meal at a time, so further
    // recounts within the hour add no second one.
    if (!_player.state<King>().get(KING_FOOD_COST) || std::exchange(_isMealDue, true)) return;
    _player.world.clock.after(Calendar::HOUR, errand<&Army::eat>(_player));
}

void Army::eat() {
    King& king = _player.state<King>();
    // The cost is read when the meal falls due: if it was 100 an hour ago and is 60 now, 60 are
    // eaten.
    king.loseUnguarded(MoneyType::Food, king.get(KING_FOOD_COST));
    // Cleared before watchMeal(), which would otherwise take the meal as still due and end the
    // chain.
    _isMealDue = false;
    watchMeal();
}

// What the client hears

pt_army_info Army::describe(int soldier) const {
    // Cost and time are those of the largest order he could give, not of one soldier.
    const FullOrder order = trainingOrder(_player, rowOf(_player, soldier));
    return {.id = soldier,
            .in_num = atHome(soldier),
            .assets = assetsOf(order.cost),
            .time = static_cast<int>(order.cost.seconds),
            .max_promote = order.count};
}

void Army::tellChanges() {
    // With _told empty, tellAll() has not run since loading, and there is nothing to compare with.
    if (_told.empty() || !_player.isOnline()) return;
    SC_ARMY_PANEL panel{UPDATE, {}};
    for (auto& [soldier, told] : _told) {
        const pt_army_info info = describe(soldier);
        if (told.isNews(SC_ARMY_PANEL{UPDATE, {info}})) panel.army_list.push_back(info);
    }
    if (!panel.army_list.empty()) _player.send(panel);
}

void Army::tellAll() {
    SC_ARMY_PANEL panel{FULL_LIST, {}};
    for (const SoldierRow& row : content(_player.world).getConfig<SoldierRow>()) {
        panel.army_list.push_back(describe(row.key));
        // Noted in the same one-soldier UPDATE shape that tellChanges() builds, so that like is
        // compared with like.
        _told[row.key].note(SC_ARMY_PANEL{UPDATE, {panel.army_list.back()}});
    }
    _player.send(panel);
}

void Army::tidyAfterLoading() {
    for (Soldiers* soldiers : {&_home, &_away}) dropUnknown<SoldierRow>(_player.world, *soldiers);
    _told.clear();
}

KEPT(Player, Army)

}  // namespace corvanth
