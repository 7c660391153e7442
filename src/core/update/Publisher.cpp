#include "core/update/Publisher.h"

#include <filesystem>
#include <stdexcept>
#include <vector>

#include "core/update/ContentCheck.h"
#include "core/update/FileMap.h"
#include "core/update/VersionData.h"
#include "platform/io/Files.h"
#include "platform/io/Md5.h"

namespace corvanth::Publisher {
namespace {

namespace fs = std::filesystem;

constexpr const char* PACKS = "packs";

FileMap mapOf(const fs::path& folder) {
    FileMap map;
    for (const auto& file : fs::recursive_directory_iterator(folder)) {
        const fs::path name = file.path().lexically_relative(folder);
        if (!file.is_regular_file() || *name.begin() == "version" || *name.begin() == PACKS) continue;
        map[name.generic_string()] = {nx::fileMd5(file.path()), static_cast<std::int64_t>(file.file_size())};
    }
    return map;
}

void check(bool written, const fs::path& file) {
    if (!written) throw std::runtime_error("cannot write " + file.string());
}

void refuseUnreadable(const fs::path& folder) {
    const std::string unreadable = findUnreadable(folder);
    if (!unreadable.empty()) throw std::runtime_error("the game could not load " + unreadable);
}

// Gives the map's own sum.
std::string writeMap(const FileMap& map, const fs::path& file) {
    const std::string aside = file.string() + ".part";
    fs::create_directories(file.parent_path());
    fs::remove(aside);
    check(writeFileMap(aside, map), file);
    if (!readFileMap(aside)) throw std::runtime_error("the game would take no files with such names");
    check(nx::replaceFile(aside, file), file);
    return nx::fileMd5(file);
}

void writeVersion(const VersionInfo& version, const fs::path& folder) {
    check(nx::writeWhole(folder / VERSION_PATH, version.text()), folder / VERSION_PATH);
}

std::string offer(const fs::path& from, const fs::path& to, const std::string& pack) {
    const FileMap map = mapOf(from);
    if (map.empty()) throw std::runtime_error("there are no files in " + from.string());
    for (const auto& [name, entry] : map) {
        nx::clearWay(to, name);
        fs::create_directories((to / name).parent_path());
        fs::copy_file(from / name, to / name, fs::copy_options::overwrite_existing);
    }
    return writeMap(map, to / fileMapPath(pack));
}

}  // namespace

void ship(const std::string& assets, std::int64_t version) {
    refuseUnreadable(assets);
    writeVersion({.packageVersion = version, .fileMapMd5 = writeMap(mapOf(assets), fs::path(assets) / fileMapPath())},
                 assets);
}

void publish(const std::string& assets, const std::string& updates, std::int64_t version) {
    std::vector<fs::path> packs;
    if (const fs::path folder = fs::path(assets) / PACKS; fs::is_directory(folder))
        packs.assign(fs::directory_iterator(folder), {});
    refuseUnreadable(assets);
    for (const fs::path& pack : packs) refuseUnreadable(pack);

    VersionInfo info{.packageVersion = version, .fileMapMd5 = offer(assets, updates, {})};
    for (const fs::path& pack : packs) info.extList[pack.filename()] = offer(pack, updates, pack.filename());
    writeVersion(info, updates);  // last: only now may a game ask for the files
}

}  // namespace corvanth::Publisher
