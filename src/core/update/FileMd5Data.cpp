#include "core/update/FileMd5Data.h"

#include <cstdio>

#include "core/update/VersionData.h"
#include "platform/io/Files.h"
#include "platform/io/Md5.h"

namespace corvanth {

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
    const std::string file = _files.find(path);
    return file.empty() ? "" : nx::fileMd5(file);
}

bool FileMd5Data::updateFileMd5(const std::string& path, const std::string& pack, const FileEntry& entry) {
    FileMap& map = loadDBFileMap(pack);
    const std::string local = PACKAGE_FOLDER + fileMapPath(pack);
    _files.makeFolders(local.substr(0, local.rfind('/')));
    if (!writeFileMap(_files.writableFile(local), {{path, entry}})) return false;
    map[path] = entry;
    return true;
}

}  // namespace corvanth
