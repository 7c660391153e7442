// A stronghold. Once its own garrison is beaten it pays tributes to the troop that holds it, and is gone after the
// last.
#pragma once

#include "server/Saved.h"
#include "server/features/realm/MapObject.h"

namespace corvanth {

struct MonsterRow;

class Stronghold : public MapObject {
public:
    void saveKind(SaveWriter& out) const override;
    MADE_OF(_row)

    Stronghold(World& world, TilePos tile, const MonsterRow& row);

    Site site() const override;
    void addTo(SC_WORLD_MAP_INFO& area) const override;
    void tellDetails(Player& player) const override;
    void checkMarch(const March& march) const override;
    void receive(March& march) override;
    void onMarchLeaves(March& march) override;
    Findings scout() const override;

private:
    bool beatsGarrison(March& attacker);
    bool beatsHolder(March& attacker);
    void occupy(March& march);
    void awaitTribute();
    void payTribute();

    const MonsterRow& _row;
    bool _isGuarded = true;
    March* _holder = nullptr;
    int _tributesLeft, _tributesPaid = 0;  // the second to this holder
    int _nextTribute = 0;
    SAVED_KIND(MapObject, _isGuarded, _holder, _tributesLeft, _tributesPaid, _nextTribute)
};

}  // namespace corvanth
