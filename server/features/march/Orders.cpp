/*
 * Turns an order to march into a march on its way. The heroes and army list become a Troop, and
 * planMarch joins it to its target, which for a joiner is the rally leader's city. The checks on
 * rally, target and troop come before the price is paid and before soldiers or heroes leave home,
 * and that order must stay. At the end Marches takes the march over, to gather as a rally or to
 * start at once.
 */
#include "server/features/march/Orders.h"

#include "config/Params.h"
#include "config/Texts.h"
#include "config/defines/ArmyDefine.h"
#include "config/rows/ArmyRows.h"
#include "config/rows/WorldRows.h"
#include "protocol/WorldProtocol.h"
#include "server/Content.h"
#include "server/features/buff/Buffs.h"
#include "server/features/city/City.h"
#include "server/features/hero/Heroes.h"
#include "server/features/march/Marches.h"
#include "server/features/march/Rallies.h"
#include "server/features/realm/PlayerCity.h"
#include "server/features/realm/Realm.h"
#include "server/features/realm/RealmTexts.h"

namespace corvanth {
namespace {

using namespace SceneDefine;

constexpr int SCOUTS_TOWER_LEVEL = 2;

double speedOf(const March& march) {
    // Spies and STORED_RES marches carry no soldiers, for which Troop::speed gives 0, so their
    // pace comes from a parameter.
    if (march.type == MARCH_TYPE::SPY) return systemParam(march.owner().world, Params::SCOUT_SPEED);
    if (march.type == MARCH_TYPE::STORED_RES) return systemParam(march.owner().world, Params::WAREHOUSE_MARCH_SPEED);
    return march.troop.speed(march.type,
                             march.site.isMonster(MONSTER_TYPE::NORMAL) || march.site.isMonster(MONSTER_TYPE::ELITE));
}

void checkTroop(const March& march) {
    Player& player = march.owner();
    const Troop& troop = march.troop;
    // The lower of the player's own limit and the world's counts. With 3 and 5, a third march
    // passes because 2 < 3, and a fourth is refused.
    const std::int64_t mostMarches = std::min<std::int64_t>(player.state<Bonuses>().get(KING_MARCH_QUEUE),
                                                            systemParam(march.owner().world, Params::MOST_MARCHES));
    refuseUnless(std::ssize(player.world.state<Marches>().of(player)) < mostMarches, Texts::NO_FREE_MARCH);
    if (march.type == MARCH_TYPE::SPY && player.state<City>().highest(BUILD_TYPE::BeaconTower) < SCOUTS_TOWER_LEVEL)
        throw Refusal{REALM_TEXT::WATCHTOWER_TOO_LOW, {std::to_string(SCOUTS_TOWER_LEVEL)}};
    // Unarmed marches must end their checks here, since the next one refuses a troop without
    // soldiers.
    if (goesUnarmed(march.type)) return refuseUnless(troop.soldiers.empty() && troop.heroes.empty());
    refuseUnless(!troop.soldiers.empty(), REALM_TEXT::NO_SOLDIERS);
    player.state<Army>().checkAtHome(troop.soldiers);
    if (const std::int64_t most = troop.bonus(KING_FIGHT_ARMY_NUM); countOf(troop.soldiers) > most)
        throw Refusal{REALM_TEXT::TOO_MANY_SOLDIERS, {std::to_string(most)}};
}

// `goal` is what it will fight, which for one who joins a rally is not where he goes first.
Price priceOf(const March& march, const Site& goal) {
    // A joiner's goal is the leader's site, so he too pays energy when the rally is against a
    // monster.
    if (march.type == MARCH_TYPE::SPY) return {.money = {{MoneyType::Food, scoutingFood(march)}}};
    if (goal.type != World_SCENE_OBJ_TYPE::MONSTER_TYPE) return {};
    return {.energy = content(march.owner().world).getConfig<MonsterRow>(goal.tid).usePower};
}

}  // namespace

Troop troopAsked(Player& player, int hero1, int hero2, const std::vector<pt_army_data>& list) {
    Troop troop{&player, {hero1, hero2}, soldiersAsked(player.world, list), {}};
    // A 0 is an empty hero slot. Once it is erased, a hero given only in the second slot moves to
    // the front and leads.
    std::erase(troop.heroes, 0);
    for (const int hero : troop.heroes) refuseUnless(player.state<Heroes>().has(hero));
    for (const auto& [soldier, num] : troop.soldiers)
        refuseUnless(ArmyDefine::isSoldierType(content(player.world).getConfig<SoldierRow>(soldier).type));
    return troop;
}

March planMarch(Troop troop, int type, MapObject& target) {
    Player& player = *troop.player;
    March march{.type = type,
                .troop = std::move(troop),
                .origin = cityOf(player).tile,
                .site = target.site(),
                .target = target.shared_from_this()};
    march.isHostile = target.isFoeOf(player);
    // The speed depends on type, troop and site, so it can be set only after those are filled in.
    march.speed = speedOf(march);
    return march;
}

int scoutingFood(const March& march) {
    // A site of level 0 costs as much as one of level 1; level 7 costs seven times SCOUT_FOOD.
    return systemParam(march.owner().world, Params::SCOUT_FOOD) * std::max(march.site.level, 1);
}

March& orderMarch(Player& player, const CS_WORLD_MARCH& order) {
    World& world = player.world;
    player.state<Heroes>().checkLeaders(order.hero_id1, order.hero_id2);
    const Troop troop = troopAsked(player, order.hero_id1, order.hero_id2, order.army_list);
    // The meaning of order.value depends on the type: here the id of the leader's march, for
    // TEAM_CREATE the choice of waiting time.
    March* leader = order.type == MARCH_TYPE::TEAM_JOIN ? &rallyToJoin(troop, order.value) : nullptr;
    // The troop is copied into the march, because its soldiers and heroes are still needed below
    // to be sent out.
    March march =
        planMarch(troop, order.type, leader ? cityOf(leader->owner()) : world.state<Realm>().objectAsked(order.id));
    march.extra = order.extra_param;
    if (leader)
        march.team = leader->id;
    else
        march.target->checkMarch(march);
    // An accepted launch gives at least 300 seconds, so 0 can stand for "no rally" when the march
    // is started below.
    const int rallySeconds = march.type == MARCH_TYPE::TEAM_CREATE ? checkLaunch(march, order.value) : 0;
    checkTroop(march);

    // Price and hostility follow what will be fought. A joiner's own target is an ally's city,
    // which would cost no energy and not count as hostile.
    const March& fighting = leader ? *leader : march;
    const Price price = priceOf(march, fighting.site);
    pay(player, price);
    march.energy = price.energy;
    if (!troop.soldiers.empty()) player.state<Army>().sendOut(troop.soldiers);
    if (!troop.heroes.empty()) player.state<Heroes>().sendOut(troop.heroes);
    if (fighting.isHostile && march.type != MARCH_TYPE::DUEL) player.state<Buffs>().end(BuffDefine::AvoidWar);
    Marches& marches = world.state<Marches>();
    return rallySeconds ? marches.startRally(std::move(march), rallySeconds) : marches.start(std::move(march));
}

}  // namespace corvanth
