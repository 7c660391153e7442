#include "core/update/FileMd5Data.h"

#include <cstdio>
#include <filesystem>

#include "core/update/VersionData.h"
#include "platform/io/Files.h"
#include "platform/io/Md5.h"

namespace corvanth {

namespace fs = std::filesystem;

FileMap& FileMd5Data::loadDBFileMap(const std::string& pack) {
    const auto [map, isNew] = _maps.try_emplace(pack);
    if (!isNew) return map->second;
    const std::string name = fileMapPath(pack), local = _files.writableFile(PACKAGE_FOLDER + name);
    if (!_files.exists(local) && _files.exists(name)) _files.copyOut(name, local);
    if (!_files.exists(local)) return map->second;
    if (auto rows = readFileMap(local))
        map->second = std::move(*rows);
    else
        std::remove(local.c_str());  // the files themselves still tell
    return map->second;
}

std::string FileMd5Data::getFileMd5(const std::string& path, const std::string& pack) {
    const FileMap& map = loadDBFileMap(pack);
    if (const auto known = map.find(path); known != map.end()) return known->second.md5;
    const std::string file = _files.findInstalled(path);
    std::error_code ignored;
    return fs::is_regular_file(file, ignored) ? nx::fileMd5(file) : "";
}

bool FileMd5Data::updateFileMd5(const std::string& path, const std::string& pack, const FileEntry& entry) {
    FileMap& map = loadDBFileMap(pack);
    const std::string local = PACKAGE_FOLDER + fileMapPath(pack);
    _files.makeFolders(local.substr(0, local.rfind('/')));
    if (!writeFileMap(_files.writableFile(local), {{path, entry}})) return false;
    map[path] = entry;
    return true;
}

bool FileMd5Data::putInPlace(const std::string& path, const std::string& pack) {
    if (!forgetBeside(path, pack)) return false;
    if (nx::clearWay(_files.writableFile(PACKAGE_FOLDER), path)) _files.resetSearchPaths();
    return _files.move(DOWNLOAD_FOLDER + path, PACKAGE_FOLDER + path);
}

void FileMd5Data::removeAllBut(const FileMap& version) {
    bool isAny = false;
    std::error_code ignored;
    for (const auto& [name, entry] : loadDBFileMap({})) {
        const std::string file = _files.writableFile(PACKAGE_FOLDER + name);
        if (version.contains(name) || !fs::is_regular_file(file, ignored)) continue;
        updateFileMd5(name, {}, {});
        isAny |= fs::remove(file, ignored);
    }
    if (isAny) _files.resetSearchPaths();
}

// The map knows no sum for what makes way, so that a version that has it again also brings it.
bool FileMd5Data::forgetBeside(const std::string& path, const std::string& pack) {
    const FileMap& map = loadDBFileMap(pack);
    std::vector<std::string> gone;
    for (std::size_t slash = path.find('/'); slash != path.npos; slash = path.find('/', slash + 1))
        gone.push_back(path.substr(0, slash));
    const std::string below = path + '/';
    for (auto known = map.lower_bound(below); known != map.end() && known->first.starts_with(below); ++known)
        gone.push_back(known->first);
    return std::ranges::all_of(gone, [&](const std::string& name) {
        const auto known = map.find(name);
        return known == map.end() || known->second.md5.empty() || updateFileMd5(name, pack, {});
    });
}

}  // namespace corvanth
