// What marches do, with all that a report tells of it. Deeds.h has the short forms for those who only count.
#pragma once

#include "server/features/fight/Fight.h"
#include "server/features/march/March.h"

namespace corvanth {

// Exactly what a scout finds.
struct Findings {
    std::vector<Troop> troops;  // of players, the lord of the place first
    Soldiers monsters, traps;
    Money resources;  // that could be carried off
};

namespace Deed {

// Once for a fight, when losses and spoils are dealt out. The site is as the attackers found it.
struct BattleFought {
    const Site& site;
    int marchType;
    const FightResult& result;

    // A duel is fought before the city, whose wall stands whoever wins.
    bool isSiege() const { return site.isCity() && marchType != SceneDefine::MARCH_TYPE::DUEL; }
};

// An attack has found a shield over the city, and goes home without a fight.
struct Repelled {
    Player& attacker;
    const Site& site;
};

struct Scouted {
    Player& spy;
    const Site& site;
    const Findings* findings;  // nothing when he was foiled
};

// The troop is at home again. `stay.gathered` and `stay.items` may both be empty.
struct StayEnded {
    Player& player;
    const Site& site;
    const Stay& stay;
};

// The wounded of a fight have come to the hospital: defenders at once, others when they are home.
struct Hospitalized {
    Player& player;
    std::int64_t admitted, died;  // for want of a bed
};

// It has set out, or has another state, time, target or troop.
struct MarchChanged {
    const March& march;
};

struct MarchEnded {
    const March& march;
};

struct RallyLaunched {
    const March& leader;
};

}  // namespace Deed
}  // namespace corvanth
