#include "server/features/neighbours/Raids.h"

#include <algorithm>
#include <cmath>

#include "config/defines/BuildDefine.h"
#include "config/rows/ArmyRows.h"
#include "config/rows/RaidRows.h"
#include "protocol/WorldProtocol.h"
#include "server/Content.h"
#include "server/Deeds.h"
#include "server/Saving.h"
#include "server/features/army/Army.h"
#include "server/features/buff/Buffs.h"
#include "server/features/hero/Heroes.h"
#include "server/features/king/Allegiance.h"
#include "server/features/king/King.h"
#include "server/features/lords/Lords.h"
#include "server/features/march/MarchDeeds.h"
#include "server/features/march/Marches.h"
#include "server/features/neighbours/SendTroop.h"
#include "server/features/realm/PlayerCity.h"

namespace corvanth {
namespace {

using namespace SceneDefine;

constexpr int A_DAYS_SHIELD = 1002;
constexpr int PATIENCE = Calendar::DAY;  // that a lord waits for a victim who has left the game
constexpr int AID_STAYS = 3600;          // seconds
constexpr int FOES_FOR_EACH_HELPER = 3;
constexpr int WITH_HELPERS = 2;    // times a lord's own strength is his rally's
constexpr int SPREAD = 30;         // percent that a troop may be stronger or weaker
constexpr int SMALLEST_PART = 10;  // of his strength, for which a lord does not stir

// What a lord has before him.
struct Raid {
    Player* player = nullptr;  // whose quiet it disturbs: the victim, or an ally of his
    Player* victim = nullptr;
    const RaidRow* row = nullptr;
    int readyAt = 0;  // when his troop may set out; 0 while it or his scouts are away
    SAVED(player, victim, row, readyAt)
};

// Fights about the city of a player or an ally.
struct RaidsOfTheDay {
    int day = 0, count = 0;
    SAVED(day, count)
};

// After a lost fight they give him the time to get over it.
struct Recovery {
    int end = 0;
    SAVED(end)
};

const RaidRow* rowFor(Player& player) {
    const RaidRow* found = nullptr;
    for (const RaidRow& row : content(player.world).getConfig<RaidRow>())
        if (row.key <= player.state<King>().get(KING_MAINCITY_LEVEL)) found = &row;
    return found;
}

// What a troop has to be worth against him: a share of all his soldiers, wherever they are.
std::int64_t strengthAgainst(Player& victim, const RaidRow& row) {
    const std::int64_t share = victim.state<King>().get(KING_FIGHT_ARMY) * row.share / Bonuses::WHOLE;
    return victim.isLord() ? share : std::clamp<std::int64_t>(share, row.least, row.most);
}

// Of all his soldiers at home: their power, with what his bonuses make of it in a siege.
std::int64_t strengthOf(Player& lord) {
    const Troop troop{&lord, lord.state<Heroes>().bestLeaders(), lord.state<Army>().defenders(), {}};
    const Bonuses::List bonuses = troop.fightBonuses(Ground::Siege);
    double strength = 0;
    for (const auto& [soldier, num] : troop.soldiers) {
        const SoldierRow& row = content(lord.world).getConfig<SoldierRow>(soldier);
        const auto rate = [&](KingAttribute stat) {
            return 1 + valueIn(bonuses, ofSoldierClass(stat, row.type)) / double{Bonuses::WHOLE};
        };
        const double attack = rate(KING_SHIELD_ATTACK) * rate(KING_SHIELD_DAMAGE_INC);
        const double toughness = (rate(KING_SHIELD_DEFENCE) + rate(KING_SHIELD_HP)) / 2 * rate(KING_SHIELD_DAMAGE_DEC);
        strength += num * row.power * std::sqrt(attack * toughness);
    }
    return std::llround(strength);
}

std::int64_t lordsAfter(const Player& player) {
    return std::ranges::count_if(player.world.state<Lords>().all(),
                                 [&](Player* lord) { return lord->state<Raid>().player == &player; });
}

RaidsOfTheDay& raidsOn(Player& player) {
    RaidsOfTheDay& raids = player.state<RaidsOfTheDay>();
    const int today = player.world.calendar.day();
    if (raids.day != today) raids = {today, 0};
    return raids;
}

bool isSpared(Player& victim) {
    return isShielded(victim) || victim.state<Recovery>().end > victim.world.clock.seconds();
}

// He himself, or an ally in his place.
Player* chooseVictim(Player& player, const RaidRow& row) {
    std::vector<Player*> allies = player.world.state<Lords>().all();
    std::erase_if(allies, [&](Player* lord) { return !areAllied(*lord, player) || isSpared(*lord); });
    Random& random = player.world.random;
    if (!allies.empty() && random.chance(row.ally)) return random.pick(allies);
    return isSpared(player) ? nullptr : &player;
}

bool scoutOut(Player& lord, Player& player) {
    World& world = lord.world;
    const RaidRow* row = rowFor(player);
    if (!row || areAllied(lord, player) || isShielded(lord) || !world.random.chance(row->chance)) return false;
    const std::int64_t toCome = lordsAfter(player);
    if (raidsOn(player).count + toCome >= row->a_day || toCome >= row->at_once) return false;

    Player* victim = chooseVictim(player, *row);
    if (!victim) return false;
    const std::int64_t wanted = strengthAgainst(*victim, *row), strength = strengthOf(lord);
    if (wanted > strength * WITH_HELPERS || wanted < strength / SMALLEST_PART) return false;
    if (!lord.ask(CS_WORLD_MARCH{.id = cityOf(*victim).id(), .type = MARCH_TYPE::SPY})) return false;
    lord.state<Raid>() = {&player, victim, row};
    return true;
}

void attack(Player& lord, const Raid& raid) {
    const int luck = 100 + lord.world.random.between(-SPREAD, SPREAD);
    const std::int64_t wanted = strengthAgainst(*raid.victim, *raid.row) * luck / 100, strength = strengthOf(lord);
    const std::int64_t soldiers =
        wanted * countOf(lord.state<Army>().defenders()) / std::max<std::int64_t>(strength, 1);
    const int city = cityOf(*raid.victim).id();
    const bool needsHelp = wanted > strength;
    if ((needsHelp || lord.world.random.chance(raid.row->rally)) &&
        sendTroop(lord, MARCH_TYPE::TEAM_CREATE, city, soldiers / WITH_HELPERS, Id64{1}))
        return;
    sendTroop(lord, MARCH_TYPE::CITY, city, soldiers);
}

// One who helps is enough.
bool aidAlly(Player& lord, Player& player) {
    if (!areAllied(lord, player)) return false;
    const PlayerCity& city = cityOf(player);
    const MapObject::Room room = city.aidRoom();
    if (room.taken > 0) return false;
    for (const March* march : city.visitors())
        if (march->isHostile && march->type != MARCH_TYPE::SPY && !march->isGoingHome())
            return sendTroop(lord, MARCH_TYPE::SOLDIER_AID, city.id(),
                             std::min(room.most, countOf(march->troop.soldiers) / FOES_FOR_EACH_HELPER));
    return false;
}

void recallAid(Player& lord, const March& march) {
    if (march.type == MARCH_TYPE::SOLDIER_AID && march.isStaying() &&
        march.start + AID_STAYS <= lord.world.clock.seconds())
        lord.ask(CS_WORLD_MARCH_RETREAT{march.id});
}

// Whoever could not look into the city does not come back.
void onScouted(const Deed::Scouted& deed) {
    if (!deed.spy.isLord()) return;
    Raid& raid = deed.spy.state<Raid>();
    if (raid.row && raid.victim == deed.site.owner && deed.findings)
        raid.readyAt = deed.spy.world.clock.seconds() + raid.row->notice;
}

void onBattleFought(const Deed::BattleFought& deed) {
    Player& attacker = *deed.result.attackers.parties.front().player;
    if (!attacker.isLord() || !deed.site.isCity()) return;
    if (deed.result.attackersWon)
        deed.site.owner->state<Recovery>().end = attacker.world.clock.seconds() + Calendar::DAY;
    Raid& raid = attacker.state<Raid>();
    if (raid.victim != deed.site.owner) return;
    ++raidsOn(*raid.player).count;
    raid = {};
}

// Whoever has just grown up has a day to see to his defences, and the shield tells him how much of it is left.
void onBuilt(const Deed::Built& deed) {
    Player& player = deed.player;
    const bool isGrown =
        deed.type == BUILD_TYPE::King && deed.level == content(player.world).getConfig<RaidRow>().begin()->key;
    if (isGrown && player.world.state<RaidRules>().areOn && !player.isLord() && !isShielded(player))
        player.state<Buffs>().start(A_DAYS_SHIELD);
}

bool isOver(Player& lord, const Raid& raid) {
    return !raid.readyAt || !raid.row || isSpared(*raid.victim) || areAllied(lord, *raid.victim) ||
           raid.readyAt + PATIENCE < lord.world.clock.seconds();
}

}  // namespace

bool raidOrAid(Player& lord) {
    World& world = lord.world;
    if (!world.state<RaidRules>().areOn) return false;
    const std::vector<March*> away = world.state<Marches>().of(lord);
    if (!away.empty()) return recallAid(lord, *away.front()), true;

    Raid& raid = lord.state<Raid>();
    if (raid.victim && isOver(lord, raid)) raid = {};
    if (!raid.victim)
        return std::ranges::any_of(world.players(), [&](const auto& entry) {
            Player& player = *entry.second;
            return !player.isLord() && player.isPlaying() && (aidAlly(lord, player) || scoutOut(lord, player));
        });
    if (raid.readyAt <= world.clock.seconds() && raid.player->isPlaying()) {
        raid.readyAt = 0;
        attack(lord, raid);
    }
    return true;
}

void followRaids(World& world) {
    world.listen(onScouted);
    world.listen(onBattleFought);
    world.listen(onBuilt);
}

KEPT(Player, Raid)

KEPT(Player, RaidsOfTheDay)

KEPT(Player, Recovery)

}  // namespace corvanth
