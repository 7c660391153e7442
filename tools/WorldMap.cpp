/*
 * Draws the world and the border land around it as two tile maps. make() walks the tiles of both
 * in one pass, picks a ground and what stands on it, and hands each look to put(), which works out
 * the tile number. The choices rest on the fields of a Landscape, on noise from the seed and on
 * the distance to the palace and the great cities. roomAt serves twice: the Landscape is given it
 * when it is built, and treesAt asks it where only gardens may grow.
 */
#include "tools/WorldMap.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/rules/WorldTerrain.h"
#include "tools/Landscape.h"

namespace corvanth {
namespace {

using namespace MapLayer;
using Cover = Landscape::Cover;
using WorldGeometry::getPalaceRing, WorldGeometry::isOnMap;

enum Stream { VARIANT = 1, TREE, SPECIES, OBJECT, FARMS = 200 };

// It also marks the linked kinds: a kind with 16 variants is chosen by its neighbours and not by
// dice.
constexpr int LINKS = 16;  // a variant for each way of joining the four neighbours
struct Kind {
    std::string_view look, layer, type, name;
    int variants;
};
// The order and the variant counts fix the tile numbers, because emptyMap and put() both count
// through this table: river begins at 25 and lake at 41.
constexpr Kind KINDS[] = {
    {"steppe", GROUND, "land", "荒原", 4},
    {"grass", GROUND, "land", "平原", 4},
    {"meadow", GROUND, "land", "草地", 4},
    {"fertile", GROUND, "land", "沃野", 4},
    {"sand", GROUND, "land", "河滩", 4},
    {"royal", GROUND, "neutrally", "王畿", 4},
    {"river", WATER, "stop", "河流", LINKS},
    {"lake", WATER, "stop", "湖泊", LINKS},
    {"crag", CLIFFS, "stop", "山崖", 3},
    {"hill", MOUNTAINS, "stop", "丘陵", 3},
    {"mountain", MOUNTAINS, "stop", "山脉", 4},
    {"peak", MOUNTAINS, "stop", "雪峰", 2},
    {"paving", PALACE, "stop", "城郭", 1},
    {"tree", TREES, "", "", 4},
    {"wood", TREES, "", "", 4},
    {"pine", TREES, "", "", 4},
    {"bamboo", TREES, "", "", 2},
    {"blossom", TREES, "", "", 2},
    {"rocks", OBJECTS, "", "", 3},
    {"reeds", OBJECTS, "", "", 2},
    {"flowers", OBJECTS, "", "", 3},
    {"bush", OBJECTS, "", "", 3},
    {"ruin", OBJECTS, "", "", 2},
};

TiledMap emptyMap(int side) {
    TiledMap map{side, side, SceneDefine::TILE_WIDTH, SceneDefine::TILE_HEIGHT};
    for (const Kind& kind : KINDS)
        for (int variant = 0; variant < kind.variants; ++variant) {
            TiledMap::Properties& tile = map.tiles.emplace_back();
            tile["look"] = kind.look;
            tile[kind.variants == LINKS ? "links" : "variant"] = std::to_string(variant);
            if (kind.type.empty()) continue;
            tile["type"] = kind.type;
            tile["type_name"] = kind.name;
        }
    for (std::string_view layer : {GROUND, WATER, CLIFFS, MOUNTAINS, PALACE, OBJECTS, TREES})
        map.layers.push_back({std::string(layer), std::vector<TiledMap::Gid>(side * side)});
    return map;
}

// Beside the map the land goes on as it is at the rim.
TilePos nearestOnMap(TilePos tile) {
    return {std::clamp(tile.x, 0, WHOLE_MAP.size - 1), std::clamp(tile.y, 0, WHOLE_MAP.size - 1)};
}

class MapMaker {
public:
    MapMaker(const ConfigManager& config, unsigned seed)
        : _cities(config.getConfig<MapBuildRow>()),
          _palaceRadius(MarchRules::of(config).palaceRadius),
          _noise{seed},
          _land(_noise, [this](TilePos tile) { return roomAt(tile); }) {}

    WorldMaps make() const {
        constexpr int BORDER = WorldTerrain::BORDER;
        WorldMaps maps{emptyMap(WHOLE_MAP.size), emptyMap(WHOLE_MAP.size + 2 * BORDER)};
        // Runs in the main map's coordinates, from -BORDER on. The border map spans the whole
        // width, but tiles inside go to the main map alone and leave its middle blank.
        Footprint{{-BORDER, -BORDER}, maps.border.width}.forEachTile([&](TilePos tile) {
            const bool inside = isOnMap(tile);
            for (std::string_view look : {groundAt(nearestOnMap(tile)), inside ? standingAt(tile) : wildAt(tile)})
                put(inside ? maps.main : maps.border, inside ? tile : tile + TilePos{BORDER, BORDER}, look, tile);
        });
        return maps;
    }

private:
    double roomAt(TilePos tile) const {
        constexpr double MARGIN = 3, SLOPE = 7;
        double distance = getPalaceRing(tile) - _palaceRadius;
        for (const MapBuildRow& city : _cities)
            distance = std::min(distance, WorldGeometry::getDistance(tile, {city.x, city.y}) - city.range);
        // 0 up to 3 tiles from the nearest edge of a city or the palace, 1 from 10 tiles on; 6.5
        // tiles give 0.5.
        return std::clamp((distance - MARGIN) / SLOPE, 0.0, 1.0);
    }

    // 0 at the rim, 1 at the palace.
    static double richness(TilePos tile) {
        return std::max(0.0, 1 - WorldGeometry::getDistance(tile, WorldGeometry::PALACE_TILE) / 200);
    }

    std::string_view groundAt(TilePos tile) const {
        const double wetness = _land.wetness[tile];
        if (getPalaceRing(tile) <= _palaceRadius) return "royal";
        if (_land.toWater[tile] <= 1 && wetness < 0.62) return "sand";
        // Beside the palace a noise of about 0.31 is enough to pass 0.93; where richness is 0 the
        // noise must do it alone.
        const double farming = _noise.smooth(FARMS, tile.x, tile.y, 13) + 0.62 * richness(tile);
        if (farming > 0.93 && _land.toRock[tile] > 2 && _land.toWater[tile] > 1) return "fertile";
        return wetness > 0.62 ? "meadow" : wetness > 0.36 ? "grass" : "steppe";
    }

    std::string_view standingAt(TilePos tile) const {
        // Read by the value of Cover, so it must keep the order of that enum.
        constexpr std::string_view COVERS[] = {"", "river", "lake", "crag", "hill", "mountain", "peak"};
        if (_land.cover[tile] != Cover::Land) return COVERS[static_cast<int>(_land.cover[tile])];
        for (const MapBuildRow& city : _cities)
            if (WorldGeometry::getFootprint({city.x, city.y}, city.range).contains(tile)) return "paving";
        const std::string_view trees = treesAt(tile);
        return trees.empty() ? objectAt(tile) : trees;
    }

    std::string_view treesAt(TilePos tile) const {
        const double woods = _land.woods[tile], dice = _noise.dice(TREE, tile);
        const bool kept = roomAt(tile) == 0;  // only gardens near the great cities
        const bool deep = woods > 0.82 && !kept;
        if (dice > (deep ? 0.88 : woods > 0.75 && !kept ? 0.35 : 0.05)) return {};
        // The bound is above 0 only where richness passes 0.45, within 110 tiles of the palace,
        // and grows to 0.55 there.
        if (kept || (!deep && _noise.dice(SPECIES, tile) < richness(tile) - 0.45)) return "blossom";
        if (_land.toRock[tile] <= 2 || _land.wetness[tile] < 0.36) return "pine";
        if (_land.wetness[tile] > 0.66 && tile.x + tile.y > WHOLE_MAP.size) return "bamboo";
        return deep ? "wood" : "tree";
    }

    std::string_view objectAt(TilePos tile) const {
        // One roll serves all the tests, so the bounds add up: flowers take what lies between
        // 0.035 and their own bound, 0.01 where richness is 0 and 0.1 at the palace.
        const double dice = _noise.dice(OBJECT, tile);
        if (_land.toWater[tile] == 1) return dice < 0.22 ? "reeds" : "";
        if (_land.toRock[tile] <= 2) return dice < 0.14 ? "rocks" : "";
        if (dice < 0.002) return "ruin";
        if (dice < 0.035) return _land.wetness[tile] < 0.36 ? "rocks" : "bush";
        return dice < 0.045 + 0.09 * richness(tile) ? "flowers" : "";
    }

    // Rivers leave the map between the mountains that wall it in.
    std::string_view wildAt(TilePos tile) const {
        if (_land.isWater(nearestOnMap(tile))) return "river";
        // The chance part, up to 3, blurs the edges between the belts. A ring 4 beyond
        // PALACE_TILE.x comes to between 4 and 7, so it is mountain; from 8 on it is peak.
        const double height = getPalaceRing(tile) - WorldGeometry::PALACE_TILE.x + 3 * _noise.dice(TREE, tile);
        return height < 2.5 ? "pine" : height < 4 ? "hill" : height < 7.3 ? "mountain" : "peak";
    }

    int linksAt(TilePos tile) const {
        int links = 0;
        for (std::size_t side = 0; side < SIDES.size(); ++side)
            if (_land.isWater(nearestOnMap(tile + SIDES[side]))) links |= 1 << side;
        return links;
    }

    // A look that is empty or not in KINDS places nothing, which is how bare tiles stay bare.
    void put(TiledMap& map, TilePos cell, std::string_view look, TilePos tile) const {
        int gid = 1;
        for (const Kind& kind : KINDS) {
            if (kind.look == look) {
                // The dice must stay below 1, or the next kind's tile would come out. Hill begins
                // at 60, so dice of 0.5 give 61.
                gid += kind.variants == LINKS ? linksAt(tile)
                                              : static_cast<int>(_noise.dice(VARIANT, tile) * kind.variants);
                return map.setGid(kind.layer, cell, static_cast<TiledMap::Gid>(gid));
            }
            gid += kind.variants;
        }
    }

    // The order of the members matters: _land comes last because it is built from _noise and given
    // roomAt, which reads _cities and _palaceRadius. The table is only referred to, so the config
    // must outlive the maker.
    const Table<MapBuildRow>& _cities;
    int _palaceRadius;
    Noise _noise;
    Landscape _land;
};

}  // namespace

WorldMaps makeWorldMaps(const ConfigManager& config, unsigned seed) { return MapMaker(config, seed).make(); }

}  // namespace corvanth
