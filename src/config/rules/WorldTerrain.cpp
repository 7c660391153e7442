/*
 * Sorts the tile numbers of a map into zones once, by their "type" property, and answers from that
 * table what a tile is. Obstacle layers are asked before the ground, and the first that stops
 * decides both whether something can stand there and what the place is called.
 */
#include "config/rules/WorldTerrain.h"

namespace corvanth {

// The layer pointers lead into _map, so it has to stay declared before them.
WorldTerrain::WorldTerrain(TiledMap map)
    : _map(std::move(map)),
      _ground(_map.findLayer(MapLayer::GROUND)),
      _obstacles{_map.findLayer(MapLayer::WATER), _map.findLayer(MapLayer::CLIFFS), _map.findLayer(MapLayer::MOUNTAINS),
                 _map.findLayer(MapLayer::PALACE)} {
    // Counting includes gid 0, so that _zones is indexed by the gid itself, while tiles starts at
    // gid 1.
    for (std::size_t gid = 0; gid <= _map.tiles.size(); ++gid) {
        const std::string_view type = _map.getProperty(static_cast<TiledMap::Gid>(gid), "type");
        _zones.push_back(type.empty()          ? Zone::None
                         : type == "stop"      ? Zone::Stop
                         : type == "neutrally" ? Zone::Neutral
                                               : Zone::Plain);
    }
}

// The first obstacle there, else the ground.
TiledMap::Gid WorldTerrain::findDecidingTile(TilePos tile) const {
    for (const TiledMap::Layer* layer : _obstacles)
        if (const TiledMap::Gid gid = _map.getGid(layer, tile); zoneOf(gid) == Zone::Stop) return gid;
    return _map.getGid(_ground, tile);
}

// Beside the map each layer answers 0, so contains has to be asked separately.
bool WorldTerrain::isStopZone(TilePos tile) const {
    return !_map.contains(tile) || zoneOf(findDecidingTile(tile)) == Zone::Stop;
}

bool WorldTerrain::isNeutralZone(TilePos tile) const { return zoneOf(_map.getGid(_ground, tile)) == Zone::Neutral; }

bool WorldTerrain::isOpenLand(const Footprint& tiles) const {
    bool open = true;
    tiles.forEachTile([&](TilePos tile) { open = open && !isStopZone(tile) && !isNeutralZone(tile); });
    return open;
}

std::string_view WorldTerrain::getName(TilePos tile) const {
    const TiledMap::Gid gid = findDecidingTile(tile);
    return zoneOf(gid) == Zone::None ? std::string_view() : _map.getProperty(gid, "type_name");
}

}  // namespace corvanth
