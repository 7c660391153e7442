/*
 * Turns a limit on soldiers into a march order and lets the lord ask for it as a player would.
 */
#include "server/features/neighbours/SendTroop.h"

#include <algorithm>

#include "protocol/WorldProtocol.h"
#include "server/World.h"
#include "server/features/hero/Heroes.h"
#include "server/features/march/Troop.h"

namespace corvanth {

bool sendTroop(Player& lord, int type, int target, std::int64_t most, Id64 value) {
    Troop troop{&lord, lord.state<Heroes>().bestLeaders(), lord.state<Army>().defenders(), {}};
    const std::int64_t all = countOf(troop.soldiers), taken = std::min({all, most, troop.bonus(KING_FIGHT_ARMY_NUM)});
    // Filled up to two, so both can be read when he has fewer heroes.
    troop.heroes.resize(2);
    CS_WORLD_MARCH order{
        .id = target, .type = type, .hero_id1 = troop.heroes[0], .hero_id2 = troop.heroes[1], .value = value};
    // Taking 300 of 1000, a kind with 500 sends 150; fractions are dropped.
    for (const auto& [soldier, num] : troop.soldiers)
        order.army_list.push_back({soldier, num * taken / std::max<std::int64_t>(all, 1), 0});
    return lord.ask(order);
}

}  // namespace corvanth
