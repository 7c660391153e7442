// Brings the installed files to the update server's version: its version file, its file maps, then what differs. A file
// is fetched aside and checked before it takes the old one's place, so that it can be cut off anywhere.
#pragma once

#include <cstdint>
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

struct UpdateProgress {
    std::int64_t bytesDone = 0, bytes = 0;
    int filesDone = 0, files = 0;
};

class HotUpdateLogic {
public:
    using Checked = std::function<void(bool ok, bool isNewest)>;
    using Compared = std::function<void(bool ok, std::int64_t bytes)>;
    using Downloaded = std::function<void(bool ok, const std::vector<std::string>& failedFiles)>;

    HotUpdateLogic(VersionData& versions, FileMd5Data& installed);
    ~HotUpdateLogic();

    std::function<void(bool waits)> showWaiting = [](bool) {};  // while the version file is fetched

    void setUpdateUrl(const std::string& address) { _base = address + "/"; }
    const std::string& getUpdateUrl() const { return _base; }
    bool isRunning() const { return _running; }
    // A mark that outlives the run, for an update that needs a second round after its restart.
    static bool isSecondaryUpdate();
    static void setSecondaryUpdate(bool isSecondary);

    // One after the other. The first does nothing, and tells nobody, while any of them runs.
    void checkVersion(Checked done);
    void diffAllFile(Compared done);
    void startDownload(Downloaded done, std::function<void(const UpdateProgress&)> onProgress);

    void removeLeftovers();  // once all is downloaded: the files that the new version no longer has

    void pauseDownload();
    void stopDownload();  // and forgets what was to be fetched

private:
    struct Changed {
        FileEntry entry;
        std::string extName;
        int retryTime = 0;
    };

    void fetchVersion(Checked done);
    bool listChanges(const std::string& fetchedMap, const std::string& pack);
    void startPass();
    void push(const std::string& path);
    void onFetched(const std::string& path, bool arrived);
    bool install(const std::string& path, const Changed& file);
    void endPass();
    std::int64_t changedBytes() const;

    VersionData& _versions;
    FileMd5Data& _installed;
    nx::Downloader _downloader;
    OwnedTimer _pushes;
    std::string _base;
    bool _running = false;
    nx::HttpClient::RequestId _versionRequest = 0;
    int _versionRetries = 3, _extraPasses = 3;        // in the whole run
    std::map<std::string, std::string> _awaitedMaps;  // their packs, by where they arrive
    FileMap _offered;                                 // the main package
    std::map<std::string, Changed> _changed, _failed;
    std::vector<std::string> _unpushed;
    UpdateProgress _progress;
    Downloaded _downloaded;
    std::function<void(const UpdateProgress&)> _onProgress;
};

}  // namespace corvanth
