// A file map: the SQLite list of all files of the game, or of an extra pack, with their sums.
#pragma once

#include <cstdint>
#include <map>
#include <optional>
#include <string>

namespace corvanth {

struct FileEntry {
    std::string md5;
    std::int64_t size = 0;
    int row = 0, col = 0;  // of a map picture that comes in tiles
};
using FileMap = std::map<std::string, FileEntry>;  // by path
inline constexpr std::int64_t LARGEST_MAP = 64 << 20;

std::string fileMapPath(const std::string& pack = {});  // without a pack, the main map's

// Nothing when it cannot be read, names a file that no update may touch, or asks for too many tiles.
std::optional<FileMap> readFileMap(const std::string& file);
// Adds or replaces these rows, all or none. A missing file is made.
bool writeFileMap(const std::string& file, const FileMap& rows);

}  // namespace corvanth
