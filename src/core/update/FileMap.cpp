#include "core/update/FileMap.h"

#include <boost/algorithm/string/predicate.hpp>

#include "platform/io/Database.h"
#include "platform/io/Files.h"

namespace corvanth {
namespace {

constexpr std::int64_t MOST_TILES_A_SIDE = 64, LARGEST_FILE = std::int64_t{1} << 40;
constexpr int MOST_STEPS = 5'000'000;  // half a million files

struct Unfit {};

bool mayBeUpdated(const std::string& name) {
    const bool isOurRecord = boost::istarts_with(name, "version/") || boost::istarts_with(name, "ext/fileMap_");
    return nx::Files::staysInside(name) && !isOurRecord;
}

}  // namespace

std::string fileMapPath(const std::string& pack) {
    return pack.empty() ? "version/fileMap.db" : "ext/fileMap_" + pack + ".db";
}

std::optional<FileMap> readFileMap(const std::string& file) {
    FileMap map;
    const auto take = [&](const nx::Database::Row& row) {
        const auto within = [&](int column, std::int64_t most) {
            if (row.number(column) < 0 || row.number(column) > most) throw Unfit();
            return row.number(column);
        };
        const std::string name(row.text(0));
        if (!mayBeUpdated(name)) throw Unfit();
        map[name] = {std::string(row.text(1)), within(2, LARGEST_FILE), static_cast<int>(within(3, MOST_TILES_A_SIDE)),
                     static_cast<int>(within(4, MOST_TILES_A_SIDE))};
    };
    // Opened for writing, so that SQLite can undo what a killed process left half done.
    nx::Database database(file, nx::Database::Mode::WRITE);
    database.distrust(MOST_STEPS);
    try {
        return database.run("SELECT * FROM fileMap", {}, take) ? std::optional(std::move(map)) : std::nullopt;
    } catch (const Unfit&) {
        return std::nullopt;
    }
}

bool writeFileMap(const std::string& file, const FileMap& rows) {
    nx::Database database(file, nx::Database::Mode::CREATE);
    bool done = database.isOpen() && database.run("BEGIN") &&
                database.run(
                    "CREATE TABLE IF NOT EXISTS fileMap (filename TEXT PRIMARY KEY, md5 TEXT, size INTEGER, "
                    "row INTEGER, col INTEGER)");
    for (const auto& [name, entry] : rows)
        done = done && database.run("DELETE FROM fileMap WHERE filename = ?", {name}) &&
               database.run("INSERT INTO fileMap VALUES (?, ?, ?, ?, ?)",
                            {name, entry.md5, entry.size, std::int64_t{entry.row}, std::int64_t{entry.col}});
    return done && database.run("COMMIT");
}

}  // namespace corvanth
