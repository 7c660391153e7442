// The map as the server holds it: what stands where, and who is looking. Those who look hear of every change.
//
//     refuseUnless(realm.isFree(WorldGeometry::getFootprint(tile, size)), REALM_TEXT::NO_ROOM);
//     realm.add<Fortress>(tile, row);
#pragma once

#include <map>
#include <memory>
#include <vector>

#include "server/features/realm/MapObject.h"

namespace corvanth {

class WorldTerrain;

// A rectangle of tiles with both its corners. It may reach over the map's edge.
struct Area {
    TilePos first, last;

    static constexpr Area around(TilePos tile, int reach) {
        return {{tile.x - reach, tile.y - reach}, {tile.x + reach, tile.y + reach}};
    }
    constexpr bool contains(TilePos tile) const {
        return tile.x >= first.x && tile.x <= last.x && tile.y >= first.y && tile.y <= last.y;
    }
    bool touches(TilePos from, TilePos to) const;  // the line between them
};

namespace Deed {

// He has been sent the objects there. Marches and territory lines follow.
struct AreaShown {
    Player& player;
    const Area& area;
    const Area* before;  // nothing when he has just come to the map
};

struct ObjectChanged {
    MapObject& object;
};

struct ObjectRemoved {
    MapObject& object;
};

}  // namespace Deed

struct Looker {
    Player* player;
    Area area;
};

// Saved, since lords do more where somebody looks: what they did since the last snapshot has to come about again.
struct Lookers {
    std::map<Id64, Looker> byPlayer;
    SAVED(byPlayer)
};

class Realm {
public:
    static constexpr int SIGHT = 20;  // tiles from the middle of a view

    explicit Realm(World& world);
    ~Realm();

    MapObject* find(int id) const;
    MapObject& objectAsked(int id) const;                       // for ids in requests: refuses when there is none
    std::vector<MapObject*> objectsIn(const Area& area) const;  // by their anchors
    // Open land on which nothing stands but `mover`, nor so many tiles around it.
    bool isFree(const Footprint& tiles, int margin = 0, const MapObject* mover = nullptr) const;
    // For what players put up: the palace square will do too, where nothing grows.
    bool isFreeForCity(const Footprint& tiles, const MapObject* mover = nullptr) const;

    template <class Kind, class... Arguments>
    Kind& add(Arguments&&... arguments) {
        const auto object = std::make_shared<Kind>(_world, std::forward<Arguments>(arguments)...);
        place(object);
        return *object;
    }
    void remove(MapObject& object);  // the marches there, and on their way there, go home
    void tellChange(const MapObject& object) const;

    void write(SaveWriter& out) const;
    void read(SaveReader& in);

    void show(Player& player, TilePos middle);
    void forgetLooker(const Player& player);
    const std::map<Id64, Looker>& lookers() const { return _lookers.byPlayer; }
    std::vector<Player*> lookersAt(TilePos tile) const;

private:
    bool isTaken(const Footprint& tiles, int margin, const MapObject* mover) const;
    void place(const std::shared_ptr<MapObject>& object);
    void cover(const Footprint& tiles, int id);

    World& _world;
    Lookers& _lookers;
    std::unique_ptr<const WorldTerrain> _terrain;
    // Both by tile index: the object that is anchored there, and the id of the one that covers it.
    std::vector<std::shared_ptr<MapObject>> _objects;
    std::vector<int> _covering;
};

}  // namespace corvanth
