// Answers what a player asks about his soldiers and his wounded, and gives the lords theirs.
#include "config/Params.h"
#include "config/defines/ArmyDefine.h"
#include "config/defines/DuelDefine.h"
#include "config/defines/ItemDefine.h"
#include "config/rows/ArmyRows.h"
#include "protocol/MainCityProtocol.h"
#include "server/Content.h"
#include "server/Deeds.h"
#include "server/GameServer.h"
#include "server/Saving.h"
#include "server/features/army/Hospital.h"
#include "server/features/bag/ItemEffects.h"
#include "server/features/city/City.h"
#include "server/features/commands/Commands.h"
#include "server/features/lords/Lords.h"

namespace corvanth {
namespace {

// Requests

template <class Request, Paying PAYING>
void onRecruit(Player& player, const Request& msg) {
    // One body serves both requests; PAYING comes from the registration in armyFeature(). The
    // success answer is reached only when train() has not refused.
    train(player, msg.army_id, msg.num, PAYING);
    player.send(SC_ARMY_RECRUIT{SUCCESS});
}

template <class Request, Paying PAYING>
void onPromote(Player& player, const Request& msg) {
    promote(player, msg.army_id, msg.num, PAYING);
    player.send(SC_ARMY_PROMOTE{SUCCESS});
}

void onCSArmyPromotePanel(Player& player, const CS_ARMY_PROMOTE_PANEL& msg) {
    // The figures are for as many as can be promoted now. Traps, the highest soldiers and targets
    // whose building is too low are refused here.
    const auto [target, order] = promotionOf(player, msg.army_id);
    player.send(SC_ARMY_PROMOTE_PANEL{.army_id = msg.army_id,
                                      .target_id = target,
                                      .coin_num = player.state<City>().coinsFor(workCosting(order.cost)),
                                      .assets = assetsOf(order.cost),
                                      .time = static_cast<int>(order.cost.seconds),
                                      .max_promote = order.count});
}

void onCSArmyDismissal(Player& player, const CS_ARMY_DISMISSAL& msg) {
    // soldiersAsked() would let a zero through as an empty map, so the count is checked here.
    refuseUnless(msg.num > 0 && (msg.type == DELTYPE::Army || msg.type == DELTYPE::Wound));
    const Soldiers leaving = soldiersAsked(player.world, {{msg.army_id, msg.num, 0}});
    if (msg.type == DELTYPE::Wound) {
        player.state<Hospital>().dismiss(leaving);
    } else {
        // loseAtHome() quietly takes what there is, so asking for too many must be refused
        // beforehand.
        player.state<Army>().checkAtHome(leaving);
        player.state<Army>().loseAtHome(leaving);
    }
    player.send(SC_ARMY_DISMISSAL{SUCCESS});
}

void onCSCureWound(Player& player, const CS_CURE_WOUND& msg) {
    // Without this check, an unknown type would pass below as payment in resources.
    refuseUnless(msg.type == CURE_TYPE::Resources || msg.type == CURE_TYPE::Coins);
    player.state<Hospital>().treat(soldiersAsked(player.world, msg.army_list),
                                   msg.type == CURE_TYPE::Coins ? Paying::Coins : Paying::Resources);
}

// The first review of the troops on a day earns a little.
struct Review {
    int day = 0;
    SAVED(day)
};

void onCSClickDrillGround(Player& player, const CS_CLICK_DRILL_GROUND&) {
    const int today = player.world.calendar.day();
    // The defenders are tested first: with nobody at home the day is not marked, and the gift can
    // still be earned later that day. The exchange marks the day and tells whether it already was.
    if (player.state<Army>().defenders().empty() || std::exchange(player.state<Review>().day, today) == today) return;
    const Param& gift = systemParam(player.world, Params::DRILL_GROUND_AWARD);
    award(player, {{static_cast<int>(gift[0]), gift[1]}}, SOURCE_ITEM_TASK);
}

void gainSoldiers(Player& player, const ItemRow& item, int num) {
    // Multiplied in 64 bits, so that the limit meets the true number: 3,000,000 items of 1,000
    // soldiers make 3,000,000,000, more than an int holds, and are refused.
    const std::int64_t count = std::int64_t{item.effect_param.at(1)} * num;
    refuseUnless(count <= Army::MOST);
    player.state<Army>().gain({{item.effect_param.at(0), static_cast<int>(count)}});
}

// What others change

void onBonusChanged(const Deed::BonusChanged& deed) {
    // These feed the size, cost and time of an order, which Army::describe() shows. An attribute
    // that trainingOrder() reads but this list lacks would leave the client with old figures.
    constexpr int OF_TRAINING[] = {KING_RECRUIT_NUM,      KING_RECRUIT_SPEED,     KING_RECRUIT_COST,
                                   KING_RECRUIT_INFANTRY, KING_RECRUIT_CAVALRY,   KING_RECRUIT_ARCHER,
                                   KING_RECRUIT_CHARIOT,  KING_TRAP_RECRUIT_SPEED};
    if (std::ranges::count(OF_TRAINING, deed.attribute)) deed.player.state<Army>().tellChanges();
    if (deed.attribute == KING_FOOD_COST_PERCENT) deed.player.state<Army>().countUpkeep();
    if (deed.attribute == KING_CAPACITY_WOUNDED) deed.player.state<Hospital>().showExtraBeds();
}

void onCityChanged(const Deed::CityChanged& deed) {
    // Order sizes follow the buildings, and a new hospital has yet to get its figure of extra
    // beds.
    deed.player.state<Army>().tellChanges();
    deed.player.state<Hospital>().showExtraBeds();
}

void onPlayerCreated(const Deed::PlayerCreated& deed) {
    // The Hospital reads this attribute as the number of wounded food carts that need no bed.
    deed.player.state<King>().add(KING_FOODCAR_PROTECT, systemParam(deed.player.world, Params::PROTECTED_FOOD_CARTS));
}

// Commands

std::string giveSoldiers(Player& player, std::istream& words) {
    int soldier = 0, num = 0;
    if (!(words >> soldier >> num) || num < 1 || !content(player.world).getConfig<SoldierRow>().find(soldier))
        return "要哪种士兵，多少名？";
    player.state<Army>().gain({{soldier, num}});
    return "士兵已入城";
}

std::string woundSoldiers(Player& player, std::istream& words) {
    int each = 0;
    if (!(words >> each) || each < 1) return "每种士兵受伤多少名？";
    Soldiers hurt = player.state<Army>().defenders();
    for (auto& [soldier, num] : hurt) num = std::min(num, each);
    // Those without a bed stay unhurt at home instead of dying. With 300 of one kind, 100 to be
    // hurt and 40 free beds, 60 are spared, 40 become wounded and 260 stay.
    for (const auto& [soldier, spared] : player.state<Hospital>().admit(hurt)) hurt[soldier] -= spared;
    player.state<Army>().loseAtHome(hurt);
    return countOf(hurt) ? "伤兵已送入医馆" : "城中没有士兵，或医馆已满";
}

// The lords

std::optional<int> newestSoldier(Player& player, int building) {
    // Relies on getSoldiers() listing them by rising building_unlock: with unlocks at 1, 4 and 7
    // and a building of level 5, the search stops at the third and the second is the answer. An
    // empty list, or one whose first is locked, gives nothing.
    const std::vector<int>& soldiers = arranged<ArmyTables>(player.world).getSoldiers(building);
    const int level = player.state<City>().highest(building);
    const auto& rows = content(player.world).getConfig<SoldierRow>();
    const auto locked =
        std::ranges::find_if(soldiers, [&](int id) { return rows.require(id).building_unlock > level; });
    return locked == soldiers.begin() ? std::nullopt : std::optional(*std::prev(locked));
}

// Of each building.
int garrison(Player& player) {
    // Grows with the square of the city's level: 1,200 at level 10, 4,800 at level 20.
    constexpr int A_LEVEL = 12;
    const int level = player.state<City>().level();
    return A_LEVEL * level * level;
}

// Gives the newest unlocked kind of each building. Traps come to half as many at most, within
// trapRoom(); gain() skips a count of zero or less.
void raiseGarrison(Player& player, const Lord&) {
    Soldiers soldiers;
    for (const int building : ArmyDefine::BUILDTYPE)
        if (const auto soldier = newestSoldier(player, building))
            soldiers[*soldier] = static_cast<int>(building == BUILD_TYPE::Trap
                                                      ? std::min<std::int64_t>(garrison(player) / 2, trapRoom(player))
                                                      : garrison(player));
    player.state<Army>().gain(soldiers);
}

// Two of them build fortresses. The traps make them worth a duel, in which traps have no part.
void fortify(Player& player, const Lord& lord) {
    constexpr std::pair<std::string_view, double> DAYS_TO_BUILD[] = {{"董卓", 20}, {"曹操", 60}};
    const auto* plan = std::ranges::find(DAYS_TO_BUILD, lord.name, &std::pair<std::string_view, double>::first);
    if (plan == std::end(DAYS_TO_BUILD)) return;
    const double built = std::min(player.world.calendar.daysOpen() / plan->second, 1.);
    // Squared, so the fortress starts slowly: halfway through the plan its traps are to have a
    // quarter of DUEL_LEAST_POWER. After the last day of the plan the goal stays the same.
    const double missing = DUEL_LEAST_POWER * built * built - 1. * player.state<King>().get(KING_FIGHT_TRAP);
    if (missing <= 0) return;
    std::vector<const SoldierRow*> kinds;
    double power = 0;  // of one of each
    for (const int trap : arranged<ArmyTables>(player.world).getSoldiers(BUILD_TYPE::Trap)) {
        const SoldierRow& row = content(player.world).getConfig<SoldierRow>(trap);
        if (row.building_unlock > player.state<City>().highest(BUILD_TYPE::Trap)) continue;
        kinds.push_back(&row);
        power += row.power;
    }
    // Equal numbers of each kind, rounded up: 1,000 missing and kinds of 3 and 4 power give 143 of
    // each, together 1,001. With no kind unlocked the loop does not run, so nothing is divided by
    // zero.
    for (const SoldierRow* kind : kinds)
        player.state<Army>().gain({{kind->key, static_cast<int>(std::ceil(missing / power))}});
}

// He treats his wounded, and fills the gaps of one building.
void lordsTurn(Player& player, const Lord& lord) {
    fortify(player, lord);
    CS_CURE_WOUND cure{CURE_TYPE::Resources, {}};
    for (const auto& [soldier, num] : player.state<Hospital>().wounded()) cure.army_list.push_back({soldier, num, 0});
    if (!cure.army_list.empty()) player.ask(cure);

    const int building = player.world.random.pick(ArmyDefine::BUILDTYPE);
    const auto soldier = newestSoldier(player, building);
    if (!soldier) return;
    const int land = player.state<City>().landOf(building);
    // A finished order holds its building until it is collected, so that comes before the next
    // order.
    if (const Job* job = player.state<City>().jobAt(land); job && job->isOver) player.ask(CS_GET_BUILD_AWARD{land});
    const int most = trainingOrder(player, content(player.world).getConfig<SoldierRow>(*soldier)).count;
    // Only those at home count, so soldiers who are away are made up for too. With 1,200 wanted,
    // 900 at home and an order size of 200, he asks for 200.
    const int missing = std::min(garrison(player) - player.state<Army>().atHome(*soldier), most);
    if (missing > 0) player.ask(CS_ARMY_RECRUIT{*soldier, missing});
}

}  // namespace

void armyFeature(GameServer& server) {
    World& world = server.world();
    // Army::tellChanges() stays silent until tellAll() has run, so the full lists come on
    // entering.
    world.onEnter(Entering::Data, [](Player& player) {
        player.state<Army>().tellAll();
        player.state<Hospital>().tellAll();
    });
    world.listen(onPlayerCreated);
    // Loading may drop soldiers without counting the rest, so power and upkeep are worked out
    // anew.
    world.listen([](const Deed::Restored& deed) { deed.player.state<Army>().recount(); });
    world.listen(onBonusChanged);
    world.listen(onCityChanged);
    world.state<ItemEffects>().add(ITEM_USE_EFFECT_TYPE::TROOPS_ADD, gainSoldiers);
    world.state<Commands>().add("army 1001 500", "增加士兵（兵种 数量）", giveSoldiers);
    world.state<Commands>().add("wound 100", "城中每种士兵受伤（数量）", woundSoldiers);
    world.state<Lords>().onSetUp(Settling::Forces, raiseGarrison);
    world.state<Lords>().onTurn(lordsTurn);

    server.on(onRecruit<CS_ARMY_RECRUIT, Paying::Resources>, SC_ARMY_RECRUIT{FAILURE});
    server.on(onRecruit<CS_COIN_RECRUIT, Paying::Coins>, SC_ARMY_RECRUIT{FAILURE});
    server.on(onPromote<CS_ARMY_PROMOTE, Paying::Resources>, SC_ARMY_PROMOTE{FAILURE});
    server.on(onPromote<CS_COIN_PROMOTE, Paying::Coins>, SC_ARMY_PROMOTE{FAILURE});
    server.on(onCSArmyDismissal, SC_ARMY_DISMISSAL{FAILURE});
    server.on(onCSArmyPromotePanel);
    server.on(onCSCureWound);
    server.on(onCSClickDrillGround);
}

KEPT(Player, Review)

}  // namespace corvanth
