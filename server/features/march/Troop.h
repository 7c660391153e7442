// One player's heroes and soldiers in one place, and what they can do.
#pragma once

#include <vector>

#include "server/features/army/Army.h"
#include "server/features/king/Bonuses.h"
#include "server/features/king/King.h"

namespace corvanth {

// Where a troop fights. Some bonuses count only there.
enum class Ground { Open, Siege, OwnCity, AllysCity, Field };

struct Troop {
    Player* player = nullptr;
    std::vector<int> heroes;  // the first leads
    Soldiers soldiers, wounded;

    static Troop atHomeOf(Player& player);  // his soldiers in the city, under the heroes on the wall

    std::int64_t bonus(int attribute) const;  // the player's and the heroes'
    // Attack, defence, health and damage of each soldier class in the troop, with the general bonuses counted in.
    Bonuses::List fightBonuses(Ground ground) const;

    double speed(int marchType, bool isAgainstMonster) const;  // 0 without soldiers
    std::int64_t load() const;
    double gatherSpeed(MoneyType resource) const;  // a second

    std::vector<pt_troop_hero_data> describeHeroes() const;
    pt_troop_data describe() const;
};

int gatherAttribute(MoneyType resource);
double baseGatherSpeed(World& world, MoneyType resource);  // a second, without bonuses
double amountPerLoad(World& world, MoneyType resource);
std::int64_t loadOf(World& world, const Money& goods);  // that it takes to carry them

}  // namespace corvanth
