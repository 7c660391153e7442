#include "core/update/DownloadExtLogic.h"

#include <algorithm>
#include <cctype>

#include "config/ConfigManager.h"
#include "config/rows/TextRows.h"
#include "core/GameMode.h"
#include "core/update/FileMd5Data.h"
#include "core/update/VersionData.h"
#include "core/utils/LogUtil.h"
#include "platform/ProtectedCall.h"
#include "platform/io/Files.h"
#include "platform/io/Md5.h"
#include "protocol/Url.h"

namespace corvanth {
namespace {

constexpr float PUSH_PAUSE = 0.1f;

bool isTiledPicture(const std::string& path, const FileEntry& entry) {
    constexpr std::string_view FOLDER = "map/";
    for (std::size_t at = path.find(FOLDER); at != path.npos; at = path.find(FOLDER, at + 1))
        if (std::isdigit(static_cast<unsigned char>(path[at + FOLDER.size()]))) return entry.row > 0 && entry.col > 0;
    return false;
}

}  // namespace

DownloadExtLogic::DownloadExtLogic(VersionData& versions, FileMd5Data& installed)
    : _versions(versions), _installed(installed), _downloader(Game->Web, Game->Files) {}

bool DownloadExtLogic::hasExt(const std::string& pack) const {
    const auto& version = _versions.getVersionInfo();
    return pack.empty() || (version && version->extList.contains(pack));
}

void DownloadExtLogic::checkDownload() {
    if (isRunning()) return;
    _isWhole.clear();
    for (const ExtRow& pack : Game->Config.getConfig<ExtRow>()) {
        if (hasExt(pack.name)) continue;
        _isWhole[pack.name] = true;
        want(fileMapPath(pack.name), {.pack = pack.name, .isMap = true});
    }
    _downloader.registerHandler([this](const nx::DownloadEvent& event) {
        if (event.status == nx::DownloadEvent::FINISHED)
            onFetched(event.filename.substr(DOWNLOAD_FOLDER.size()), event.ret);
    });
    _downloader.start();
    finishIfDone();
}

void DownloadExtLogic::want(const std::string& path, Wanted wanted) {
    if (!_awaited.try_emplace(path, std::move(wanted)).second) return;
    _unpushed.push_back(path);
    if (_pushes.isRunning()) return;
    _pushes.every(PUSH_PAUSE, [this] {
        const std::string& next = _unpushed.front();
        _downloader.pushFile(DOWNLOAD_FOLDER + next, Game->Settings.UpdateUrl + "/" + Url::encodePath(next),
                             _awaited.at(next).mostBytes);
        _unpushed.pop_front();
        if (_unpushed.empty()) _pushes.stop();
    });
}

void DownloadExtLogic::onFetched(const std::string& path, bool arrived) {
    const Wanted wanted = _awaited.extract(path).mapped();
    const bool ok =
        arrived && (wanted.isMap ? addFileDownloadList(wanted.pack) : install(path, wanted.md5, wanted.pack));
    if (ok)
        logInfo("success: " + path);
    else
        logWarn("downloadfail: " + path);
    _isWhole[wanted.pack] &= ok;
    finishIfDone();
}

bool DownloadExtLogic::addFileDownloadList(const std::string& pack) {
    const std::optional<FileMap> map = readFileMap(Game->Files.writableFile(DOWNLOAD_FOLDER + fileMapPath(pack)));
    if (!map) return false;
    for (const auto& [path, entry] : *map) {
        if (!isTiledPicture(path, entry)) {
            if (entry.md5 != _installed.getFileMd5(path, pack)) want(path, {pack, entry.md5, false, entry.size});
            continue;
        }
        for (int row = 1; row <= entry.row; ++row)
            for (int col = 1; col <= entry.col; ++col)
                want(path + "/front/pic" + std::to_string(row) + "_" + std::to_string(col) + ".csprite",
                     {.pack = pack, .mostBytes = entry.size});
    }
    return true;
}

bool DownloadExtLogic::install(const std::string& path, const std::string& md5, const std::string& pack) {
    return (md5.empty() || nx::fileMd5(Game->Files.writableFile(DOWNLOAD_FOLDER + path)) == md5) &&
           _installed.putInPlace(path, pack);
}

// The map goes last: one that named files which never came would keep them from being fetched.
bool DownloadExtLogic::saveExtDatabase(const std::string& pack) {
    const std::string map = fileMapPath(pack);
    const std::string version = nx::fileMd5(Game->Files.writableFile(DOWNLOAD_FOLDER + map));
    return install(map, version, pack) && _versions.saveExtVersion(pack, version);
}

void DownloadExtLogic::finishIfDone() {
    if (isRunning()) return;
    _downloader.stop();
    bool hasAll = true;
    for (const auto& [pack, isWhole] : _isWhole) hasAll &= isWhole && saveExtDatabase(pack);
    if (!hasAll || _isWhole.empty()) return;
    for (const auto& call : std::vector(_callbacks)) nx::protectedCall(call);
}

}  // namespace corvanth
