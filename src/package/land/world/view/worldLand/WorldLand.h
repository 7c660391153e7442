// The world and the wilderness around it as they are drawn: what the ground of each tile is, and what stands on it.
// It never changes, so the threads that paint it share it.
#pragma once

#include <array>
#include <cstdint>
#include <string_view>
#include <vector>

#include "config/rules/TilePos.h"

namespace corvanth {

class TiledMap;

class WorldLand {
public:
    // The `look` of the map's tiles, see assets/map/README.md.
    enum class Ground : std::uint8_t { Steppe, Grass, Meadow, Fertile, Sand, Royal, Paving, River, Lake };
    enum class Cover : std::uint8_t {
        None,
        Crag,
        Hill,
        Mountain,
        Peak,
        Tree,
        Wood,
        Pine,
        Bamboo,
        Blossom,
        Rocks,
        Reeds,
        Flowers,
        Bush,
        Ruin
    };
    static constexpr std::array<std::string_view, 9> GROUNDS{"steppe", "grass",  "meadow", "fertile", "sand",
                                                             "royal",  "paving", "river",  "lake"};
    static constexpr std::array<std::string_view, 15> COVERS{"",      "crag",  "hill",    "mountain", "peak",
                                                             "tree",  "wood",  "pine",    "bamboo",   "blossom",
                                                             "rocks", "reeds", "flowers", "bush",     "ruin"};
    static constexpr int VARIANTS = 4;  // of a cover, at most

    struct Tile {
        Ground ground = Ground::Grass;
        Cover cover = Cover::None;
        std::uint8_t variant = 0;

        bool isWater() const { return ground >= Ground::River; }
        bool isRock() const { return cover >= Cover::Crag && cover <= Cover::Peak; }
    };

    WorldLand(const TiledMap& world, const TiledMap& border);

    Tile at(TilePos tile) const;  // beyond the border the land goes on as it ends
    int getBorder() const { return _border; }
    int getSide() const { return _side; }  // tiles, with both borders

private:
    void take(const TiledMap& map, int first);

    int _side, _border;
    std::vector<Tile> _tiles;
};

}  // namespace corvanth
