// All marches of the world, and the ways in which they move. Whatever ends a march leads through `sendHome` to one
// homecoming, which gives back soldiers, heroes and goods.
#pragma once

#include <map>
#include <vector>

#include "server/Saved.h"
#include "server/features/march/March.h"

namespace corvanth {

class Marches {
public:
    explicit Marches(World& world) : _world(world) {}

    March* find(Id64 id);
    March& marchAsked(Id64 id);  // for ids in requests: refuses when it has ended
    const std::map<Id64, March>& all() const { return _marches; }
    std::vector<March*> of(const Player& player);
    std::vector<March*> rallyOf(March& leader);  // he first, then all who joined; a single march alone

    // The order is checked and paid, and the troop has left the city.
    March& start(March march);
    March& startRally(March leader, int seconds);

    void stay(March& march, int state, int until);  // at its target, which sends it home when it is time
    void spendEnergy(March& march);                 // from now on it is not given back
    void sendHome(March& march);                    // from wherever it is; a leader's rally ends with it
    // Nobody but `by` has asked for it, so the others hear why.
    void turnAway(March& march, int why, const Player* by = nullptr);
    void bringAllHome(const Player& player);        // at once
    void hasten(March& march, int perTenThousand);  // of the time that is left

    void tidyAfterLoading();

    void onTargetChanged(MapObject& target);
    void onTargetRemoved(MapObject& target);

private:
    March& add(March march);
    void setOut(March& march);
    void awaitEnd(March& march);
    void onEnd(Id64 march);
    void arrive(March& march);
    void leadOut(March& leader);
    void scout(March& march);
    void leaveTarget(March& march);
    void turnBack(March& march, double walked);
    void comeHome(March& march);
    double shareWalked(const March& march) const;
    void announce(const March& march);

    World& _world;
    std::map<Id64, March> _marches;
    std::int64_t _lastId = 1'000'000;  // above the ids of objects
    SAVED(_marches, _lastId)
};

// The way from one tile to another, with the delay that a city's buff lays on foes.
std::vector<MarchLeg> legsOf(const March& march);
int secondsOf(const std::vector<MarchLeg>& legs);

}  // namespace corvanth
