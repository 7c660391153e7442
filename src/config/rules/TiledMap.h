// A map in the tiled-map (TMX) format: layers of tile numbers, and what each number stands for.
#pragma once

#include <cstdint>
#include <map>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "config/rules/TilePos.h"

namespace corvanth {

class TiledMap {
public:
    using Gid = std::uint16_t;  // 0: no tile
    using Properties = std::map<std::string, std::string, std::less<>>;
    struct Layer {
        std::string name;
        std::vector<Gid> gids;  // row by row
        bool operator==(const Layer&) const = default;
    };

    int width = 0, height = 0, tileWidth = 0, tileHeight = 0;
    std::vector<Properties> tiles;  // by gid - 1
    std::vector<Layer> layers;      // from the ground up

    // Isometric, with its tile sets inside and its layers packed by zlib and base64. Anything else throws.
    static TiledMap parse(std::string_view text);
    std::string write() const;
    bool operator==(const TiledMap&) const = default;

    bool contains(TilePos tile) const { return tile.x >= 0 && tile.x < width && tile.y >= 0 && tile.y < height; }
    const Layer* findLayer(std::string_view name) const;
    // 0 beside the map, and in a layer that it lacks.
    Gid getGid(const Layer* layer, TilePos tile) const {
        return layer && contains(tile) ? layer->gids[tile.y * width + tile.x] : 0;
    }
    Gid getGid(std::string_view layer, TilePos tile) const { return getGid(findLayer(layer), tile); }
    void setGid(std::string_view layer, TilePos tile, Gid gid);          // 0 removes the tile
    std::string_view getProperty(Gid gid, std::string_view name) const;  // empty when it has none
};

}  // namespace corvanth
