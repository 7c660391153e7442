/*
 * Works out what a troop can do from its soldiers' rows, its player's bonuses and its heroes'
 * bonuses. Nothing is cached: each call reads the current bonuses, so the same troop may give
 * another speed or load later. Bonuses are whole numbers counted in parts of WHOLE, and most sums
 * go through Troop::bonus, which adds the player's share to the heroes'. The free functions
 * convert between resources, load and gathering time.
 */
#include "server/features/march/Troop.h"

#include <algorithm>
#include <cmath>

#include "config/Params.h"
#include "config/defines/WorldDefine.h"
#include "config/rows/ArmyRows.h"
#include "server/Content.h"
#include "server/Numbers.h"
#include "server/features/hero/Heroes.h"

namespace corvanth {
namespace {

constexpr double WHOLE = Bonuses::WHOLE;
constexpr int CRITICAL_DAMAGE = 5000;  // more, before bonuses

const SoldierRow& rowOf(World& world, int soldier) { return content(world).getConfig<SoldierRow>(soldier); }

// The parameters of gathering list wood and food as one.
int ofResource(World& world, int parameter, MoneyType resource) {
    // Wood comes just before food, so its index of -1 is raised to 0 and both read the first
    // entry; stone reads index 1.
    return systemParam(world, parameter)[std::max(static_cast<int>(resource) - static_cast<int>(MoneyType::Food), 0)];
}

struct GroundBonus {
    int attack = 0, defence = 0;  // attributes
};

GroundBonus bonusOn(Ground ground) {
    switch (ground) {
        case Ground::Siege:
            return {KING_SIEGE_ATTACK, KING_SIEGE_DEFENCE};
        case Ground::OwnCity:
            return {KING_DEFEND_ATTACK, KING_DEFEND_DEFENCE};
        case Ground::AllysCity:
            return {KING_HELP_ATTACK, KING_HELP_DEFENCE};
        case Ground::Field:
            return {KING_RESOURCE_ATTACK, KING_RESOURCE_DEFENCE};
        // Open ground gives attributes of 0, which fightBonuses counts as no bonus.
        default:
            return {};
    }
}

}  // namespace

int gatherAttribute(MoneyType resource) {
    constexpr int ATTRIBUTES[] = {KING_GATHER_WOOD, KING_GATHER_FOOD, KING_GATHER_STONE, KING_GATHER_IRON,
                                  KING_GATHER_COIN};
    // The table must keep the order of MoneyType from Wood on, because the resource's distance
    // from Wood is the index.
    return ATTRIBUTES[static_cast<int>(resource) - static_cast<int>(MoneyType::Wood)];
}

double amountPerLoad(World& world, MoneyType resource) {
    // Measured against wood, which is therefore 1. The factor 1. keeps the division from dropping
    // fractions.
    return 1. * ofResource(world, Params::AMOUNT_PER_LOAD, resource) /
           ofResource(world, Params::AMOUNT_PER_LOAD, MoneyType::Wood);
}

std::int64_t loadOf(World& world, const Money& goods) {
    double load = 0;
    // If the parameter is 20 for wood and 4 for stone, a load holds 0.2 stone, and 100 stone take
    // 500. Rounding waits until the end, so that fractions of several resources add up.
    for (const auto& [resource, amount] : goods) load += amount / amountPerLoad(world, resource);
    return std::llround(load);
}

Troop Troop::atHomeOf(Player& player) {
    return {&player, player.state<Heroes>().defenders(), player.state<Army>().defenders(), {}};
}

std::int64_t Troop::bonus(int attribute) const {
    return player->state<Bonuses>().get(attribute) + valueIn(player->state<Heroes>().troopBonuses(heroes), attribute);
}

Bonuses::List Troop::fightBonuses(Ground ground) const {
    const Bonuses& own = player->state<Bonuses>();
    const Heroes& all = player->state<Heroes>();
    const Bonuses::List ofHeroes = all.troopBonuses(heroes);
    // Attribute 0 means there is none, and it must not be looked up.
    const auto of = [&](int attribute) { return attribute ? own.get(attribute) + valueIn(ofHeroes, attribute) : 0; };
    const std::int64_t command = all.command(heroes);
    // Critical hits are spread over all blows as an average: the rate times the extra damage. If
    // WHOLE is 10000, a rate of 2000 and a damage bonus of 1000 give 2000 * 6000 / 10000 = 1200.
    const std::int64_t critical = of(KING_CRI_RATE) * (CRITICAL_DAMAGE + of(KING_CRI_DAMAGE)) / Bonuses::WHOLE;
    const std::pair<KingAttribute, std::int64_t> general[] = {
        {KING_SHIELD_ATTACK, command + of(KING_ATTACK_ADD) + of(bonusOn(ground).attack)},
        {KING_SHIELD_DEFENCE, command + of(KING_DEFEND_ADD) + of(bonusOn(ground).defence)},
        {KING_SHIELD_HP, command + of(KING_HP_ADD)},
        {KING_SHIELD_DAMAGE_INC, of(KING_DAM_ADD) + critical},
        {KING_SHIELD_DAMAGE_DEC, of(KING_DAM_REDUCE)}};

    Bonuses::List list;
    for (const auto& [soldier, num] : soldiers)
        for (const auto& [stat, forAll] : general) {
            const int attribute = ofSoldierClass(stat, rowOf(player->world, soldier).type);
            // Set, not added: two kinds of soldier of one class reach the same entry with the same
            // value, and adding would count it twice.
            list[attribute] = forAll + of(attribute);
        }
    if (ground == Ground::OwnCity) list[KING_TRAP_ATTACK] = of(KING_TRAP_ATTACK);
    // An attribute that is absent from the list is worth 0.
    std::erase_if(list, [](const auto& entry) { return entry.second == 0; });
    return list;
}

double Troop::speed(int marchType, bool isAgainstMonster) const {
    using namespace SceneDefine::MARCH_TYPE;
    // Without this, an empty troop would keep INT32_MAX as its slowest pace.
    if (soldiers.empty()) return 0;
    int slowest = INT32_MAX;
    for (const auto& [soldier, num] : soldiers) slowest = std::min(slowest, rowOf(player->world, soldier).march_speed);
    // The first match wins, so a march against a monster gets that bonus whatever its type.
    const int special = isAgainstMonster           ? KING_MONSTER_MARCH_SPEED
                        : marchType == SOLDIER_AID ? KING_HELP_MARCH_SPEED
                        : marchType == TEAM_JOIN   ? KING_MASS_MARCH_SPEED
                                                   : 0;
    // The two bonuses are added before they multiply: a pace of 100 with a fifth and a tenth more
    // gives 130, not 132.
    return slowest * (1 + (bonus(KING_MARCH_SPEED) + (special ? bonus(special) : 0)) / WHOLE);
}

std::int64_t Troop::load() const {
    std::int64_t load = 0;
    for (const auto& [soldier, num] : soldiers) load += std::int64_t{rowOf(player->world, soldier).load} * num;
    // Adding WHOLE - 1 rounds up. If WHOLE is 10000, a load of 7 with a bonus of 500 is 7.35 and
    // counts as 8.
    return (load * (Bonuses::WHOLE + bonus(KING_ARMY_LOAD)) + Bonuses::WHOLE - 1) / Bonuses::WHOLE;
}

double baseGatherSpeed(World& world, MoneyType resource) {
    return 1. * ofResource(world, Params::GATHERING_PER_HOUR, resource) / Calendar::HOUR;
}

double Troop::gatherSpeed(MoneyType resource) const {
    return ofResource(player->world, Params::GATHERING_PER_HOUR, resource) *
           (1 + bonus(gatherAttribute(resource)) / WHOLE) / Calendar::HOUR;
}

std::vector<pt_troop_hero_data> Troop::describeHeroes() const { return player->state<Heroes>().describeTroop(heroes); }

pt_troop_data Troop::describe() const {
    std::map<int, pt_troop_army_data> kinds;
    for (const auto& [soldier, num] : soldiers) kinds[soldier] = {soldier, num, 0};
    // A kind with wounded only gets an entry with 0 healthy soldiers; one already listed keeps its
    // number.
    for (const auto& [soldier, num] : wounded)
        kinds.try_emplace(soldier, pt_troop_army_data{soldier, 0, 0}).first->second.wound = num;
    pt_troop_data troop{player->id, player->name, describeHeroes(), {}};
    for (const auto& [soldier, kind] : kinds) troop.army_list.push_back(kind);
    return troop;
}

}  // namespace corvanth
