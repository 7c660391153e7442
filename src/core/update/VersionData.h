// Which version of the game's files is installed, and which one the update server has.
#pragma once

#include <cstdint>
#include <map>
#include <optional>
#include <string>
#include <string_view>

namespace nx {
class Files;
}

namespace corvanth {

inline const std::string VERSION_PATH = "version/version.json";
// In the writable folder: the updated files, and those that are still to be checked.
inline const std::string PACKAGE_FOLDER = "package/", DOWNLOAD_FOLDER = "downloadTmp/";

struct VersionInfo {
    std::int64_t packageVersion = 0;  // of the installed files
    std::int64_t originVersion = 0;   // with which the game was built
    bool dirty = false;               // the files count as old whatever the numbers say
    std::string fileMapMd5;
    std::map<std::string, std::string> extList;  // the extra packs, each with its version

    static std::optional<VersionInfo> parse(std::string_view json);  // nothing for what is no version file
    static std::optional<VersionInfo> in(const std::string& folder);
    static std::optional<VersionInfo> installed(const nx::Files& files);
    std::string text() const;
};

std::string runningVersion(const nx::Files& files);  // of those in use; empty when unknown

class VersionData {
public:
    explicit VersionData(nx::Files& files);

    // Before anything is read: updates that were laid over another build of the game would hide its newer files.
    static void dropOutdatedUpdates(const std::string& writableFolder, const std::string& shippedFolder);

    const std::optional<VersionInfo>& getVersionInfo() const { return _local; }
    const std::optional<VersionInfo>& getServerVersionInfo() const { return _server; }
    void setServerVersionInfo(VersionInfo info) { _server = std::move(info); }
    void loadVersion();
    bool checkIsNewest() const;  // needs both versions

    // False when it cannot be written.
    bool markDirty();       // files are about to change: whatever happens now, the next start compares them
    bool saveAllVersion();  // all of the server's files are here
    bool saveExtVersion(const std::string& pack, const std::string& version);

private:
    bool saveVersion(VersionInfo info);

    nx::Files& _files;
    std::optional<VersionInfo> _local, _server;
};

}  // namespace corvanth
