// Fetches the extra packs that are still missing, in the background of a running game. A pack counts as there only when
// all its files are; what fails is tried again at the next start.
#pragma once

#include <deque>
#include <functional>
#include <map>
#include <string>
#include <vector>

#include "core/managers/OwnedTimer.h"
#include "core/update/FileMap.h"
#include "platform/web/Downloader.h"

namespace corvanth {

class FileMd5Data;
class VersionData;

class DownloadExtLogic {
public:
    DownloadExtLogic(VersionData& versions, FileMd5Data& installed);

    void checkDownload();
    bool hasExt(const std::string& pack) const;
    bool isRunning() const { return !_awaited.empty(); }
    // Called each time that `checkDownload` has fetched all that was missing.
    void addExtDownloadCallback(std::function<void()> call) { _callbacks.push_back(std::move(call)); }

private:
    struct Wanted {
        std::string pack;
        std::string md5;  // empty for maps and tiles, which have none of their own
        bool isMap = false;
        std::int64_t mostBytes = LARGEST_MAP;  // of a tile, its whole picture's
    };

    void want(const std::string& path, Wanted wanted);
    void onFetched(const std::string& path, bool arrived);
    bool addFileDownloadList(const std::string& pack);
    bool install(const std::string& path, const std::string& md5, const std::string& pack);
    bool saveExtDatabase(const std::string& pack);
    void finishIfDone();

    VersionData& _versions;
    FileMd5Data& _installed;
    nx::Downloader _downloader;
    OwnedTimer _pushes;
    std::deque<std::string> _unpushed;
    std::map<std::string, Wanted> _awaited;  // by path
    std::map<std::string, bool> _isWhole;    // by pack, of this run
    std::vector<std::function<void()>> _callbacks;
};

}  // namespace corvanth
