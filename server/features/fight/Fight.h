// The one fight: two sides go in, and come out with their losses. It knows no world; the same seed gives the same end.
#pragma once

#include <string>
#include <vector>

#include "config/Row.h"
#include "config/rules/TilePos.h"
#include "protocol/ProtocolType.h"
#include "server/Random.h"
#include "server/features/king/Bonuses.h"
#include "server/features/king/King.h"

namespace corvanth {

class ConfigManager;

// The soldiers, or traps, of one kind: num is dead plus wounded plus survivors.
struct Squad {
    int soldier = 0, num = 0;
    int kills = 0, dead = 0, wounded = 0;
    int saved = 0;      // of the wounded: would have died
    int recovered = 0;  // of the survivors: fell, and got up again

    int survivors() const { return num - dead - wounded; }
};

// What one player, or a monster, has in a fight.
struct Party {
    Player* player = nullptr;
    int monster = 0;  // the row, when there is no player
    TilePos home;
    std::vector<pt_troop_hero_data> heroes;
    Bonuses::List bonuses;  // by soldier class, as fightBonuses gives them
    std::vector<Squad> squads, traps;
    std::int64_t powerLost = 0;

    // Whoever holds the fight shares these out afterwards.
    Money loot;  // won by an attacker, lost by a defender
    std::vector<AwardLine> award, firstAward;

    std::int64_t sum(int Squad::*figure) const;  // without traps
};

// What becomes of those who fall, per ten thousand.
struct Fate {
    int dead = 0;       // the others are wounded
    int saved = 0;      // of the dead: only wounded after all
    int recovered = 0;  // of the wounded: fit again at once
};

struct Side {
    std::vector<Party> parties;  // the leader, or the lord of the place, first
    Fate fate;
    bool standsToTheLast = false;  // others flee when few are left
    double towerAttack = 0;

    std::int64_t sum(int Squad::*figure) const;  // without traps
    std::int64_t survivors() const;
    std::int64_t trapsLost() const;
    std::int64_t powerLost() const;
};

struct FightResult {
    Side attackers, defenders;
    bool attackersWon = false;
};

FightResult fight(const ConfigManager& config, Side attackers, Side defenders, Random luck);

}  // namespace corvanth
