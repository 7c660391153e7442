/*
 * Flattens the layers of two tiled maps into one square of tiles. The constructor takes the border
 * first and then the world on top, shifted to its middle; in between, meaningsByGid turns the
 * looks into enum values once for each gid.
 */
#include "package/land/world/view/worldLand/WorldLand.h"

#include <algorithm>
#include <optional>

#include "config/rules/TiledMap.h"

namespace corvanth {
namespace {

template <class Look, std::size_t N>
std::optional<Look> named(const std::array<std::string_view, N>& names, std::string_view name) {
    const auto found = std::ranges::find(names, name);
    // An empty look must not match: the first name in COVERS is empty, and would clear what a
    // lower layer put there.
    if (name.empty() || found == names.end()) return {};
    // The position is the enum's value, so names and enumerators must keep the same order.
    return static_cast<Look>(found - names.begin());
}

struct Meaning {
    std::optional<WorldLand::Ground> ground;
    std::optional<WorldLand::Cover> cover;
    std::uint8_t variant = 0;
};

std::vector<Meaning> meaningsByGid(const TiledMap& map) {
    // Gid 0 means no tile, so its entry stays empty and gids serve as indices.
    std::vector<Meaning> meanings(map.tiles.size() + 1);
    for (TiledMap::Gid gid = 1; gid < meanings.size(); ++gid) {
        const std::string_view look = map.getProperty(gid, "look"), variant = map.getProperty(gid, "variant");
        meanings[gid] = {named<WorldLand::Ground>(WorldLand::GROUNDS, look),
                         named<WorldLand::Cover>(WorldLand::COVERS, look),
                         static_cast<std::uint8_t>(variant.empty() ? 0 : (variant[0] - '0') % WorldLand::VARIANTS)};
    }
    return meanings;
}

}  // namespace

// A world of 100 tiles in a border map of 140 starts at tile 20. The members are set in the order
// of their declaration, on which _border and _tiles rely.
WorldLand::WorldLand(const TiledMap& world, const TiledMap& border)
    : _side(std::max(border.width, world.width)), _border((_side - world.width) / 2), _tiles(_side * _side) {
    take(border, 0);
    take(world, _border);
}

void WorldLand::take(const TiledMap& map, int first) {
    const std::vector<Meaning> meanings = meaningsByGid(map);
    const int rows = std::min(map.height, _side - first);
    for (const TiledMap::Layer& layer : map.layers) {
        for (int y = 0; y < rows; ++y) {
            const TiledMap::Gid* gids = &layer.gids[y * map.width];
            Tile* tiles = &_tiles[(first + y) * _side + first];
            for (int x = 0; x < map.width; ++x) {
                if (gids[x] == 0 || gids[x] >= meanings.size()) continue;
                const Meaning& meaning = meanings[gids[x]];
                if (meaning.ground) tiles[x].ground = *meaning.ground;
                // A cover keeps the ground below it, and a ground keeps the cover.
                if (meaning.cover) tiles[x] = {tiles[x].ground, *meaning.cover, meaning.variant};
            }
        }
    }
}

WorldLand::Tile WorldLand::at(TilePos tile) const {
    return _tiles[std::clamp(tile.y + _border, 0, _side - 1) * _side + std::clamp(tile.x + _border, 0, _side - 1)];
}

}  // namespace corvanth
