// Something that stands on the map. A kind says how clients see it and what marches may do with it; Realm.h puts it
// there. Field is a small example.
#pragma once

#include <memory>
#include <set>
#include <vector>

#include "server/Saved.h"
#include "server/WorldClock.h"
#include "server/features/realm/Site.h"

namespace corvanth {

class World;
struct Findings;
struct March;
struct SC_WORLD_MAP_INFO;

class MapObject : public std::enable_shared_from_this<MapObject> {
public:
    struct Room {
        std::int64_t taken = 0, most = 0;
    };

    MapObject(World& world, TilePos tile, int size) : world(world), tile(tile), size(size) {}
    virtual ~MapObject() = default;

    World& world;
    const TilePos tile;
    const int size;

    int id() const { return WorldGeometry::getTileIndexByPos(tile); }
    Footprint footprint() const { return WorldGeometry::getFootprint(tile, size); }

    virtual Site site() const = 0;
    // The site says whose it is; foes may hold it.
    virtual bool isFoeOf(Player& player) const { return site().isFoeOf(player); }
    virtual void addTo(SC_WORLD_MAP_INFO& area) const = 0;
    virtual void tellDetails(Player&) const {}  // for a tap on it

    // Refuses a march that has no business here; nothing is paid yet. Scouts and rallies are asked about too. One of
    // another kind was meant for what stood here before.
    virtual void checkMarch(const March& march) const;
    virtual void onMarchSetsOut(March&) {}
    // It has arrived, alone or leading a rally: fight a Battle if need be, then let it stay or send it home.
    virtual void receive(March& march);
    virtual void onMarchLeaves(March&) {}  // one that has stayed
    virtual void onGatheringChanged() {}   // somebody who stays here has another speed or load
    virtual Findings scout() const;
    virtual Room aidRoom() const { return {}; }
    virtual std::vector<Player*> watchers() const;  // whose watchtowers see what comes here

    // The marches that are on their way here or stay here, the oldest first.
    std::vector<March*> visitors() const;
    std::vector<March*> garrison() const;  // only those that stay
    bool hasVisitors() const { return !_visitors.empty(); }

    void changed();  // tells those who look

    // Its kind with what makes it, and then its members. Its .cpp says KEPT_OBJECT.
    virtual void saveKind(SaveWriter& out) const = 0;
    virtual void save(SaveWriter& out) const = 0;
    virtual void load(SaveReader& in) = 0;

protected:
    // Each object has one alarm. It ends with the object.
    void setAlarm(double time, WorldClock::Work work);
    void stopAlarm();
    void vanish();

private:
    friend class Marches;
    friend class Realm;

    std::set<Id64> _visitors;
    WorldClock::Entry _alarm;
    bool _isOnMap = false;
    SAVED(_visitors, _alarm)
    UNSAVED(_isOnMap)
};

std::int64_t savedName(const MapObject& object);
MapObject* findSaved(SaveReader& in, std::int64_t name, const MapObject*);

}  // namespace corvanth
