// What the installed files are, by the local file maps. A pack's name picks its map; without one it is the main map.
#pragma once

#include <map>
#include <string>

#include "core/update/FileMap.h"

namespace nx {
class Files;
}

namespace corvanth {

class FileMd5Data {
public:
    explicit FileMd5Data(nx::Files& files) : _files(files) {}

    // A file that no map knows is looked at itself; empty when it is not there either.
    std::string getFileMd5(const std::string& path, const std::string& pack = {});
    bool updateFileMd5(const std::string& path, const std::string& pack, const FileEntry& entry);  // also on disk
    // Moves a fetched file into the package. What an earlier version has there as a folder goes, and so does a file
    // where this one needs a folder.
    bool putInPlace(const std::string& path, const std::string& pack);
    // Removes what earlier updates of the main package have brought and this version lacks. It could still break a
    // start.
    void removeAllBut(const FileMap& version);

private:
    FileMap& loadDBFileMap(const std::string& pack);
    bool forgetBeside(const std::string& path, const std::string& pack);

    nx::Files& _files;
    std::map<std::string, FileMap> _maps;
};

}  // namespace corvanth
