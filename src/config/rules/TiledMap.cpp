/*
 * Reads isometric maps in the XML format of the Tiled editor into memory and writes them back.
 * parse checks the header before it unpacks any layer, because the map's size tells how many
 * numbers each layer must hold. A layer passes from base64 through zlib to 32-bit tile numbers,
 * and pack goes the same way back. Tile number 0 stands for no tile, so the properties of number n
 * are at tiles[n - 1]. Lookups and setGid rely on that and on layers stored row by row.
 */
#include "config/rules/TiledMap.h"

#include <openssl/evp.h>
#include <zlib.h>

#include <algorithm>
#include <bit>
#include <limits>
#include <pugixml.hpp>
#include <sstream>
#include <stdexcept>

namespace corvanth {
namespace {

using Gid = TiledMap::Gid;
using Bytes = std::vector<unsigned char>;

// pack and unpack move the numbers as raw bytes, without swapping any.
static_assert(std::endian::native == std::endian::little, "as the numbers in the file are");
// Keeps width times height within an int: at most 4,194,304 tiles, or 16 MiB for an unpacked
// layer.
constexpr int LONGEST_SIDE = 2048;
constexpr unsigned HIGHEST_GID = std::numeric_limits<Gid>::max();

void require(bool holds, const std::string& what) {
    if (!holds) throw std::runtime_error("the tiled map cannot be read: " + what);
}

std::vector<Gid> unpack(std::string base64, std::size_t count) {
    // Line breaks and indents would upset the decoder's groups of four. The letter is unsigned so
    // that bytes above 127 do not count as negative and vanish.
    std::erase_if(base64, [](unsigned char letter) { return letter <= ' '; });
    Bytes packed(base64.size());
    // Gives -1 for bad input. Padding is decoded into zero bytes and counted in the size, but
    // uncompress stops at the end of its stream and ignores them.
    const int size = EVP_DecodeBlock(packed.data(), reinterpret_cast<const unsigned char*>(base64.data()),
                                     static_cast<int>(base64.size()));
    std::vector<std::uint32_t> numbers(count);
    // Holds the room on the way in and the unpacked size on the way out. A longer layer fails in
    // uncompress and a shorter one in the comparison, so only exactly count numbers pass.
    uLongf length = count * sizeof numbers[0];
    require(size > 0 && uncompress(reinterpret_cast<Bytef*>(numbers.data()), &length, packed.data(), size) == Z_OK &&
                length == count * sizeof numbers[0],
            "a layer is damaged");
    return {numbers.begin(), numbers.end()};  // the high bits only flip the picture
}

std::string pack(const std::vector<Gid>& gids) {
    const std::vector<std::uint32_t> numbers(gids.begin(), gids.end());
    const uLong length = numbers.size() * sizeof numbers[0];
    // The worst case; compress replaces it with the real size.
    uLongf size = compressBound(length);
    Bytes packed(size);
    if (compress(packed.data(), &size, reinterpret_cast<const Bytef*>(numbers.data()), length) != Z_OK)
        throw std::runtime_error("a layer of the tiled map cannot be packed");
    // Base64 takes 4 letters for every 3 bytes begun, and the encoder adds a closing zero: 100
    // bytes need 136 + 1 of the 204 here. The returned length leaves that zero out.
    std::string base64(size * 2 + 4, '\0');
    base64.resize(
        EVP_EncodeBlock(reinterpret_cast<unsigned char*>(base64.data()), packed.data(), static_cast<int>(size)));
    return base64;
}

pugi::xml_node append(pugi::xml_node parent, const char* name,
                      std::initializer_list<std::pair<const char*, std::string>> attributes = {}) {
    pugi::xml_node node = parent.append_child(name);
    for (const auto& [key, value] : attributes) node.append_attribute(key) = value.c_str();
    return node;
}

}  // namespace

TiledMap TiledMap::parse(std::string_view text) {
    pugi::xml_document file;
    require(file.load_buffer(text.data(), text.size()), "it is missing, or no XML");
    const pugi::xml_node root = file.child("map");
    // Without a map element the node is null and its attributes read as empty, so that case ends
    // here too.
    require(std::string_view(root.attribute("orientation").value()) == "isometric", "it is not isometric");
    TiledMap map{root.attribute("width").as_int(), root.attribute("height").as_int(),
                 root.attribute("tilewidth").as_int(), root.attribute("tileheight").as_int()};
    // Missing attributes read as 0 and fail here as well. This has to come before the layers,
    // whose buffers are sized by width times height.
    require(std::min(map.width, map.height) > 0 && std::max(map.width, map.height) <= LONGEST_SIDE, "its size");
    for (const pugi::xml_node set : root.children("tileset"))
        for (const pugi::xml_node tile : set.children("tile")) {
            // Ids count from 0 within their set: with a firstgid of 101, tile 4 has the number 105
            // and goes to tiles[104].
            const unsigned gid = set.attribute("firstgid").as_uint() + tile.attribute("id").as_uint();
            // Keeps gid - 1 from wrapping round, and limits how far the list can grow.
            require(gid > 0 && gid <= HIGHEST_GID, "the number of a tile");
            // Numbers skipped on the way get empty properties.
            if (map.tiles.size() < gid) map.tiles.resize(gid);
            for (const pugi::xml_node property : tile.child("properties"))
                map.tiles[gid - 1][property.attribute("name").value()] = property.attribute("value").value();
        }
    for (const pugi::xml_node layer : root.children("layer"))
        map.layers.push_back(
            {layer.attribute("name").value(), unpack(layer.child_value("data"), map.width * map.height)});
    return map;
}

std::string TiledMap::write() const {
    using std::to_string;
    pugi::xml_document file;
    const auto root = append(file, "map",
                             {{"version", "1.0"},
                              {"orientation", "isometric"},
                              {"width", to_string(width)},
                              {"height", to_string(height)},
                              {"tilewidth", to_string(tileWidth)},
                              {"tileheight", to_string(tileHeight)}});
    // All sets of a map that was read become one that starts at 1. The id is then the index in
    // tiles, and the numbers in the layers stay valid.
    const auto set = append(root, "tileset",
                            {{"firstgid", "1"},
                             {"name", "map"},
                             {"tilewidth", to_string(tileWidth)},
                             {"tileheight", to_string(tileHeight)}});
    for (std::size_t id = 0; id < tiles.size(); ++id) {
        // Written even for a tile without properties, so that tiles has the same length when read
        // back.
        const auto properties = append(append(set, "tile", {{"id", to_string(id)}}), "properties");
        for (const auto& [name, value] : tiles[id]) append(properties, "property", {{"name", name}, {"value", value}});
    }
    for (const Layer& layer : layers) {
        const auto node =
            append(root, "layer", {{"name", layer.name}, {"width", to_string(width)}, {"height", to_string(height)}});
        append(node, "data", {{"encoding", "base64"}, {"compression", "zlib"}}).text() = pack(layer.gids).c_str();
    }
    std::ostringstream text;
    file.save(text, " ");
    return text.str();
}

const TiledMap::Layer* TiledMap::findLayer(std::string_view name) const {
    // The pointer holds only until the layers are changed.
    const auto found = std::ranges::find(layers, name, &Layer::name);
    return found == layers.end() ? nullptr : &*found;
}

void TiledMap::setGid(std::string_view layer, TilePos tile, Gid gid) {
    const auto found = std::ranges::find(layers, layer, &Layer::name);
    // Row by row: at a width of 100, tile (3, 2) is at 203. An unknown layer or a tile outside the
    // map changes nothing.
    if (found != layers.end() && contains(tile)) found->gids[tile.y * width + tile.x] = gid;
}

// The view points into the map's own strings, so it must not outlive them. A missing property
// looks the same as an empty one.
std::string_view TiledMap::getProperty(Gid gid, std::string_view name) const {
    if (gid == 0 || gid > tiles.size()) return {};
    const auto found = tiles[gid - 1].find(name);
    return found == tiles[gid - 1].end() ? std::string_view() : found->second;
}

}  // namespace corvanth
