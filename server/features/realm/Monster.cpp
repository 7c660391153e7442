/*
 * Fights marches with the army its row describes, less the soldiers that an elite has already
 * lost. receive() builds the battle from standing(), then either rewards each winning party and
 * removes the monster, or adds an elite's dead to _fallen for the next rally. Beating a common
 * monster at the limit stored in King raises that limit, which checkMarch() reads for the next
 * hunt.
 */
#include "server/features/realm/Monster.h"
#include "server/features/guide/Guide.h"

#include "config/defines/ItemDefine.h"
#include "config/rows/WorldRows.h"
#include "protocol/WorldProtocol.h"
#include "server/Content.h"
#include "server/features/bag/Trade.h"
#include "server/features/march/Battle.h"
#include "server/features/march/Marches.h"
#include "server/features/realm/MonsterLooted.h"
#include "server/features/realm/ObjectKinds.h"
#include "server/features/realm/RealmTexts.h"

namespace corvanth {

using namespace SceneDefine;

Site siteOf(World& world, TilePos tile, const MonsterRow& row) {
    return {.tile = tile,
            .type = World_SCENE_OBJ_TYPE::MONSTER_TYPE,
            .subType = row.type,
            .tid = row.key,
            .level = row.level,
            .name = content(world).text(row.name)};
}

Soldiers soldiersOf(World& world, const MonsterRow& row) {
    Soldiers soldiers;
    // Adds up, so a kind listed twice in the row counts with both numbers.
    for (const TroopSoldiers& kind : content(world).getConfig<TroopsRow>(row.troops_id).army)
        soldiers[kind.id] += kind.num;
    return soldiers;
}

Monster::Monster(World& world, TilePos tile, const MonsterRow& row) : MapObject(world, tile, row.range), _row(row) {}

bool Monster::isElite() const { return _row.type == MONSTER_TYPE::ELITE; }

Site Monster::site() const { return siteOf(world, tile, _row); }

void Monster::addTo(SC_WORLD_MAP_INFO& area) const {
    area.map_monster_list.push_back({id(), tile.x, tile.y, _row.key, 0});
}

Soldiers Monster::standing() const {
    Soldiers soldiers = soldiersOf(world, _row);
    for (const auto& [soldier, num] : _fallen) soldiers[soldier] -= num;
    return soldiers;
}

void Monster::tellDetails(Player& player) const {
    const std::int64_t most = countOf(soldiersOf(world, _row)), left = countOf(standing());
    // Power shrinks with the soldiers left: 900 with 100 of 300 standing shows as 300. Multiplying
    // first keeps a whole-number division from dropping the fraction too early.
    if (isElite()) player.send(SC_MAP_GRID_SUMMON_INFO{id(), most, left, _row.fight * left / most});
}

void Monster::checkMarch(const March& march) const {
    refuseUnless(march.type == (isElite() ? MARCH_TYPE::TEAM_CREATE : MARCH_TYPE::MONSTER), REALM_TEXT::TARGET_GONE);
    const std::int64_t limit = march.owner().state<King>().get(KING_MONSTER_MAX_LV);
    // A level equal to the limit is allowed, as beating it is what raises the limit.
    if (!isElite() && _row.level > limit) throw Refusal{REALM_TEXT::BEAT_LOWER_FIRST, {std::to_string(limit)}};
}

void Monster::receive(March& march) {
    Battle battle(march, Ground::Open);
    battle.defendWith(_row, standing());
    const bool isBeaten =
        battle.fight(march.owner().state<Guide>().isLed() ? Battle::GUIDED : Battle::AGAINST_MONSTERS);
    // Comes before announce(), because reward() writes the awards into the battle's own result.
    if (isBeaten)
        for (Party& winner : battle.result().attackers.parties) reward(winner);
    else if (isElite())
        for (const Squad& squad : battle.result().defenders.parties.front().squads)
            _fallen[squad.soldier] += squad.dead;
    battle.announce();
    world.state<Marches>().sendHome(march);
    if (isBeaten) vanish();
}

// The first win at his highest level opens the next one, and pays the fixed award twice.
void Monster::reward(Party& winner) const {
    King& king = winner.player->state<King>();
    winner.award = content(world).getConfig<GiftRow>(_row.fixed).fix_award;
    // At a limit of 5, a level 5 monster raises it to 6, while a level 4 one pays the plain award.
    // Elites leave the limit alone.
    if (!isElite() && _row.level == king.get(KING_MONSTER_MAX_LV)) {
        king.add(KING_MONSTER_MAX_LV, 1);
        winner.firstAward = winner.award;
    }
    award(*winner.player, winner.award, SOURCE_ITEM_ATTACK_MONSTER, winner.firstAward.empty() ? 1 : 2);

    // Listeners fill this during the announcement. It is paid apart from the fixed award, so a
    // first win does not double the drops.
    Awards drops;
    world.announce(Deed::MonsterLooted{*winner.player, _row.level, isElite(), drops});
    award(*winner.player, drops, SOURCE_ITEM_ATTACK_MONSTER);
    append(winner.award, drops);
}

// Needs the monster to be on the map already, since setAlarm() sets nothing before that.
void Monster::leaveAfter(int seconds) { setAlarm(world.clock.now() + seconds, errand<&Monster::leave>(*this)); }

void Monster::leave() {
    constexpr int PATIENCE = 300;
    // Marches still on their way count as visitors too, so the monster looks again every 300
    // seconds until none is left.
    hasVisitors() ? leaveAfter(PATIENCE) : vanish();
}

KEPT_OBJECT(Monster)

}  // namespace corvanth
