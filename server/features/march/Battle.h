// A fight at the end of a march: it musters the real troops, and takes their losses from them.
//
//     Battle battle(march, Ground::Open);
//     battle.defendWith(*holder, Ground::Open);
//     const bool isWon = battle.fight(Battle::IN_THE_FIELD);
//     battle.announce();  // after plunder and awards, and before anybody is sent home
#pragma once

#include "server/features/fight/Fight.h"
#include "server/features/march/March.h"

namespace corvanth {

struct MonsterRow;

class Battle {
public:
    struct Stakes {
        Fate attackers, defenders;
    };
    static constexpr Stakes AGAINST_MONSTERS{{.recovered = 6000}, {.dead = 10000}};
    static constexpr Stakes GUIDED{{.recovered = 10000}, {.dead = 10000}};  // he has no hospital yet
    static constexpr Stakes IN_THE_FIELD{{.dead = 2000}, {.dead = 2000, .saved = 5000}};
    static constexpr Stakes SIEGE{{.dead = 5000}, {.dead = 2000, .saved = 10000, .recovered = 8000}};
    static constexpr Stakes DUEL{{.recovered = 5000}, {.recovered = 5000}};

    Battle(March& attacker, Ground ground);  // with his rally

    void defendWith(March& march, Ground ground);
    void defendWith(Player& lord, bool withWorks);  // his soldiers at home; the works are traps and arrow towers
    void defendWith(const MonsterRow& monster, const Soldiers& soldiers);

    bool fight(const Stakes& stakes);  // true when the attackers win
    FightResult& result() { return _result; }
    // The attackers load what they can of the first defender's goods. The caller takes that from him.
    Money plunder(const Money& goods);
    void announce();

private:
    void takeLosses(Party& party, March* march);
    void count(const Party& party, const Side& foe, bool isAttacker);

    World& _world;
    const Site _site;
    std::vector<March*> _attackers, _defenders;  // as the parties; nothing for those who have no march
    FightResult _result;
};

// Takes in the wounded whom the Army has lost, and announces it. Gives those who have died for want of a bed.
Soldiers hospitalize(Player& player, const Soldiers& wounded);

}  // namespace corvanth
