// The ground of the world, for client and server alike: where nothing can stand, and what a place is called.
// assets/map/README.md explains the file.
//
//     const WorldTerrain terrain(*source.read(WorldTerrain::FILE));
#pragma once

#include <array>

#include "config/rules/TiledMap.h"
#include "config/rules/WorldGeometry.h"

namespace corvanth {

namespace MapLayer {
inline constexpr std::string_view GROUND = "glass", WATER = "ele1_dibiao", CLIFFS = "ele3_xuanya",
                                  MOUNTAINS = "ele2_mountain", PALACE = "palace", TREES = "ele5_tree",
                                  OBJECTS = "ele6_object";
}

class WorldTerrain {
public:
    static constexpr const char* FILE = "map/worldMap.tmx";
    static constexpr const char* BORDER_FILE = "map/worldMapBound.tmx";
    static constexpr int BORDER = 5;  // tiles of it that show on every side

    explicit WorldTerrain(std::string_view file) : WorldTerrain(TiledMap::parse(file)) {}
    explicit WorldTerrain(TiledMap map);
    WorldTerrain(const WorldTerrain&) = delete;
    WorldTerrain& operator=(const WorldTerrain&) = delete;

    const TiledMap& getMap() const { return _map; }
    bool isStopZone(TilePos tile) const;  // water, rock, a palace's ground, or beside the map
    bool isNeutralZone(TilePos tile) const;
    bool isOpenLand(const Footprint& tiles) const;  // neither, on all of them
    std::string_view getName(TilePos tile) const;

private:
    enum class Zone : char { None, Plain, Neutral, Stop };
    Zone zoneOf(TiledMap::Gid gid) const { return gid < _zones.size() ? _zones[gid] : Zone::None; }
    TiledMap::Gid findDecidingTile(TilePos tile) const;

    TiledMap _map;
    std::vector<Zone> _zones;  // by gid
    const TiledMap::Layer* _ground;
    std::array<const TiledMap::Layer*, 4> _obstacles;
};

}  // namespace corvanth
