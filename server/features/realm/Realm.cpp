/*
 * Holds the map's objects in two arrays by tile index, one for the tile an object is anchored at
 * and one for the tiles it covers. place() and remove() change both together, so that listings,
 * which read the anchors, and checks for room, which read the covered tiles, agree. A change goes
 * to the online players whose last shown area contains the object's anchor; show() records that
 * area and sends what stands in it. Saving writes one object after another, while reading goes
 * through them twice, first to make them and then to load them.
 */
#include "server/features/realm/Realm.h"

#include <algorithm>

#include "config/rules/WorldTerrain.h"
#include "protocol/WorldProtocol.h"
#include "server/Content.h"
#include "server/Saving.h"
#include "server/features/realm/ObjectKinds.h"
#include "server/features/realm/RealmTexts.h"

namespace corvanth {
namespace {

using namespace WorldGeometry;
using SceneDefine::TILE_COUNT_X;
using SceneDefine::TILE_COUNT_Y;

constexpr int TILE_INDEXES = TILE_COUNT_X * TILE_COUNT_Y + 1;  // they count from 1

std::unique_ptr<const WorldTerrain> loadTerrain() {
    const auto file = configFolder(Content::folder()).read(WorldTerrain::FILE);
    if (!file) throw std::runtime_error(std::string(WorldTerrain::FILE) + " is missing");
    return std::make_unique<const WorldTerrain>(*file);
}

template <class Message, class Record>
void sendEach(Player& player, const std::vector<Record>& records) {
    for (const Record& record : records) player.send(Message{record});
}

}  // namespace

// Clips the line against the columns and then the rows of the area. `enters` and `leaves` are
// shares of the way, from 0 to 1, between which it is inside. From (0,1) to (10,1) with columns 4
// to 6 and rows 0 to 2, the columns leave 0.4 to 0.6, the rows take nothing away, and the line
// touches.
bool Area::touches(TilePos from, TilePos to) const {
    double enters = 0, leaves = 1;
    const auto clip = [&](int start, int end, int least, int most) {
        // A line along one axis would divide by zero below. It is within these bounds for its
        // whole length or not at all.
        if (start == end) return start >= least && start <= most;
        // Which bound is met first depends on the direction, hence the min and max that follow.
        const double one = 1. * (least - start) / (end - start), other = 1. * (most - start) / (end - start);
        enters = std::max(enters, std::min(one, other));
        leaves = std::min(leaves, std::max(one, other));
        return enters <= leaves;
    };
    return clip(from.x, to.x, first.x, last.x) && clip(from.y, to.y, first.y, last.y);
}

Realm::Realm(World& world)
    : _world(world),
      _lookers(world.state<Lookers>()),
      _terrain(loadTerrain()),
      _objects(TILE_INDEXES),
      _covering(TILE_INDEXES) {}

Realm::~Realm() = default;

// Slot 0 stays empty, so an id of 0 can mean "nothing" here and in _covering.
MapObject* Realm::find(int id) const { return id > 0 && id < TILE_INDEXES ? _objects[id].get() : nullptr; }

MapObject& Realm::objectAsked(int id) const {
    MapObject* object = find(id);
    refuseUnless(object, REALM_TEXT::TARGET_GONE);
    return *object;
}

std::vector<MapObject*> Realm::objectsIn(const Area& area) const {
    const int left = std::max(area.first.x, 0), right = std::min(area.last.x, TILE_COUNT_X - 1);
    std::vector<MapObject*> objects;
    for (int y = std::max(area.first.y, 0); y <= std::min(area.last.y, TILE_COUNT_Y - 1); ++y) {
        // Reads a whole row from one pointer, which needs the indexes of a row to follow each
        // other. The clamped bounds keep it inside the array; an area wholly off the map gives an
        // empty list.
        const std::shared_ptr<MapObject>* row = &_objects[getTileIndexByPos({0, y})];
        for (int x = left; x <= right; ++x)
            if (row[x]) objects.push_back(row[x].get());
    }
    return objects;
}

// The margin keeps other objects away, but the ground itself is asked only about the tiles proper.
bool Realm::isFree(const Footprint& tiles, int margin, const MapObject* mover) const {
    return !isTaken(tiles, margin, mover) && _terrain->isOpenLand(tiles);
}

bool Realm::isFreeForCity(const Footprint& tiles, const MapObject* mover) const {
    bool isBlocked = isTaken(tiles, 0, mover);
    tiles.forEachTile([&](TilePos tile) { isBlocked |= _terrain->isStopZone(tile); });
    return !isBlocked;
}

bool Realm::isTaken(const Footprint& tiles, int margin, const MapObject* mover) const {
    const int own = mover ? mover->id() : 0;
    bool isTaken = false;
    // Grows the square on all sides: size 2 at (10,10) with margin 1 becomes size 4 at (9,9).
    Footprint{{tiles.first.x - margin, tiles.first.y - margin}, tiles.size + 2 * margin}.forEachTile([&](TilePos tile) {
        // Tiles beyond the edge have no index and count as not taken. Those the mover itself
        // covers do not count either, so it may shift by less than its own size.
        const int id = isOnMap(tile) ? _covering[getTileIndexByPos(tile)] : 0;
        isTaken |= id && id != own;
    });
    return isTaken;
}

void Realm::cover(const Footprint& tiles, int id) {
    tiles.forEachTile([&](TilePos tile) {
        if (isOnMap(tile)) _covering[getTileIndexByPos(tile)] = id;
    });
}

void Realm::place(const std::shared_ptr<MapObject>& object) {
    // Only the anchor is checked. Whether the other tiles are free is for the caller to ask
    // beforehand, as cover() overwrites whatever id is there.
    if (!isOnMap(object->tile) || find(object->id())) throw std::logic_error("no place for an object");
    _objects[object->id()] = object;
    cover(object->footprint(), object->id());
    object->_isOnMap = true;
    tellChange(*object);
}

void Realm::write(SaveWriter& out) const {
    std::vector<const MapObject*> all;
    for (const auto& object : _objects)
        if (object) all.push_back(object.get());
    out.list(all.size());
    for (const MapObject* object : all) {
        // read() takes the parts in this same order: the tile, the kind with what its maker needs,
        // then the state.
        out.list(4);
        out.put(object->tile);
        object->saveKind(out);
        object->save(out);
    }
}

// All are there before any of them is read, since what one holds may name another.
void Realm::read(SaveReader& in) {
    std::vector<std::pair<MapObject*, SaveReader::Place>> made;
    for (std::size_t left = in.list(); left; --left)
        in.tryTo([&] {
            in.list();
            const auto tile = in.take<TilePos>();
            const auto kind = objectKinds().find(in.text());
            if (kind == objectKinds().end()) throw Lost("a kind of object is gone");
            const std::shared_ptr<MapObject> object = kind->second(in, tile);
            place(object);
            // The state is only skipped for now. Its place is kept so that the second loop can
            // come back to it.
            made.emplace_back(object.get(), in.skipped());
        });
    for (const auto& [object, place] : made)
        in.readAt(place, [&, object = object] { in.tryTo([&] { object->load(in); }); });
}

void Realm::remove(MapObject& object) {
    // A second removal of the same object does nothing.
    if (!std::exchange(object._isOnMap, false)) return;
    // The array may hold the last reference, and the object is still needed down to the
    // announcement.
    const std::shared_ptr<MapObject> kept = object.shared_from_this();
    object.stopAlarm();
    _objects[object.id()] = nullptr;
    cover(object.footprint(), 0);
    for (Player* player : lookersAt(object.tile)) player->send(SC_REMOVE_WORLD_MAP_INFO{{object.id()}});
    _world.announce(Deed::ObjectRemoved{object});
}

void Realm::tellChange(const MapObject& object) const {
    for (Player* player : lookersAt(object.tile)) {
        // addTo() fills lists meant for whole areas. Each record found there goes out as the
        // single update of its list, and empty lists send nothing.
        SC_WORLD_MAP_INFO news;
        object.addTo(news);
        sendEach<SC_UPDATE_MAP_PLAYER_MAIN_INFO>(*player, news.map_player_main_list);
        sendEach<SC_UPDATE_MAP_RESOURCES_INFO>(*player, news.map_resources_list);
        sendEach<SC_UPDATE_MAP_MONSTER_INFO>(*player, news.map_monster_list);
        sendEach<SC_UPDATE_MAP_STRONG_HOLD_INFO>(*player, news.map_strong_hold_list);
        sendEach<SC_UPDATE_MAP_GUILD_BUILD_INFO>(*player, news.map_guild_build_list);
        sendEach<SC_UPDATE_MAP_IMPERIAL_BUILD_INFO>(*player, news.map_imperial_build_list);
    }
}

// The whole area goes out each time, since a client forgets by itself what has left its screen.
void Realm::show(Player& player, TilePos middle) {
    const Area area = Area::around(middle, SIGHT);
    // A copy, because the looker's entry is overwritten just below and would then show the new
    // area.
    std::optional<Area> before;
    if (const auto looker = lookers().find(player.id); looker != lookers().end()) before = looker->second.area;
    _lookers.byPlayer[player.id] = {&player, area};

    SC_REMOVE_WORLD_MAP_INFO left;
    // Names what was in the old view but not in the new one. When the middle moves from x 100 to
    // 110, columns 80 to 120 become 90 to 130, and objects anchored in columns 80 to 89 are named.
    if (before)
        for (const MapObject* object : objectsIn(*before))
            if (!area.contains(object->tile)) left.ids.push_back(object->id());
    if (!left.ids.empty()) player.send(left);

    SC_WORLD_MAP_INFO objects;
    for (const MapObject* object : objectsIn(area)) object->addTo(objects);
    player.send(objects);
    _world.announce(Deed::AreaShown{player, area, before ? &*before : nullptr});
}

void Realm::forgetLooker(const Player& player) { _lookers.byPlayer.erase(player.id); }

std::vector<Player*> Realm::lookersAt(TilePos tile) const {
    std::vector<Player*> players;
    // A player who has gone offline may still have an entry, so each is asked.
    for (const auto& [id, looker] : lookers())
        if (looker.player->isOnline() && looker.area.contains(tile)) players.push_back(looker.player);
    return players;
}

KEPT(World, Realm)
KEPT(World, Lookers)

}  // namespace corvanth
