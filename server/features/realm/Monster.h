// A monster. A common one is beaten by one troop; a summoned elite by rallies, and it keeps its wounds between them.
#pragma once

#include "server/Saved.h"
#include "server/features/army/Army.h"
#include "server/features/realm/MapObject.h"

namespace corvanth {

struct MonsterRow;
struct Party;

class Monster : public MapObject {
public:
    void saveKind(SaveWriter& out) const override;
    MADE_OF(_row)

    Monster(World& world, TilePos tile, const MonsterRow& row);

    Site site() const override;
    void addTo(SC_WORLD_MAP_INFO& area) const override;
    void tellDetails(Player& player) const override;
    void checkMarch(const March& march) const override;
    void receive(March& march) override;

    void leaveAfter(int seconds);  // or later, while marches are coming

private:
    void leave();
    bool isElite() const;
    Soldiers standing() const;
    void reward(Party& winner) const;

    const MonsterRow& _row;
    Soldiers _fallen;
    SAVED_KIND(MapObject, _fallen)
};

Site siteOf(World& world, TilePos tile, const MonsterRow& row);
Soldiers soldiersOf(World& world, const MonsterRow& row);

}  // namespace corvanth
