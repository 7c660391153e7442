// A field of wood, food, stone, iron or gold. One troop gathers there until it is laden or the field is bare.
#pragma once

#include "server/Saved.h"
#include "server/features/king/King.h"
#include "server/features/realm/MapObject.h"

namespace corvanth {

class Field : public MapObject {
public:
    void saveKind(SaveWriter& out) const override;
    MADE_OF(_resource, _level)

    Field(World& world, TilePos tile, MoneyType resource, int level);

    Site site() const override;
    void addTo(SC_WORLD_MAP_INFO& area) const override;
    void tellDetails(Player& player) const override;
    void checkMarch(const March& march) const override;
    void receive(March& march) override;
    void onMarchLeaves(March& march) override;
    void onGatheringChanged() override { replan(); }

private:
    void replan();
    std::int64_t gathered() const;
    bool isWonBy(March& attacker);
    void occupy(March& march);
    void endStay();

    const MoneyType _resource;
    const int _level;
    std::int64_t _amount;  // when the gatherer came
    March* _gatherer = nullptr;
    std::int64_t _goal = 0;
    double _speed = 0, _since = 0;  // as if he had gathered at that speed since then
    SAVED_KIND(MapObject, _amount, _gatherer, _goal, _speed, _since)
};

}  // namespace corvanth
