// The treasure maps that players have started. Each has put a monster or a field near its owner's city; when somebody
// else takes that away, the treasure lies elsewhere.
#pragma once

#include <list>
#include <map>
#include <optional>

#include "config/rules/TilePos.h"
#include "server/World.h"

namespace corvanth {

class MapObject;
struct March;
struct Site;
struct TreasureMapRow;

class Hunts {
public:
    explicit Hunts(World& world) : _world(world) {}

    // By the id of the map in the bag.
    void look(Player& player, int item);
    void start(Player& player, int item);

    void onMonsterBeaten(Player& player, const Site& site);
    void onMarchChanged(const March& march);
    void onMarchEnded(const March& march);
    void onPlaceLost(const MapObject& object, const Player* taker);  // it is gone, or his

private:
    struct Hunt {
        Player* player = nullptr;
        int item = 0;
        const TreasureMapRow* row = nullptr;
        TilePos tile;
        WorldClock::Entry expiry = {};
        int gathered = 0;  // seconds, without the present stay
        Id64 gatherer = {};
        int since = 0;
    };

    const TreasureMapRow& rowOfMap(Player& player, int item) const;
    Hunt* find(const Player& player, int item);
    std::optional<TilePos> plant(Player& player, const TreasureMapRow& row);
    int secondsGathered(const Hunt& hunt) const;
    void leaveField(const March& march);
    void move(Player& player, int item);
    void expire(Player& player, int item);
    void finish(Hunt& hunt);
    void end(Hunt& hunt);
    void tell(const Hunt& hunt) const;

    World& _world;
    std::list<Hunt> _hunts;
    std::map<Id64, int> _lookedAt;  // by player: the message does not say which map it is about
    SAVED(_hunts, _lookedAt)
};

}  // namespace corvanth
