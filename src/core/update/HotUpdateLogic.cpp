#include "core/update/HotUpdateLogic.h"

#include <random>
#include <stdexcept>

#include "core/GameMode.h"
#include "core/update/FileMd5Data.h"
#include "core/update/VersionData.h"
#include "core/utils/LogUtil.h"
#include "platform/io/Files.h"
#include "platform/io/Md5.h"
#include "platform/io/StoredValues.h"
#include "protocol/Url.h"

namespace corvanth {
namespace {

constexpr int FILE_RETRIES = 3;
constexpr float PUSH_PAUSE = 0.1f;
constexpr std::int64_t LARGEST_VERSION_FILE = 1 << 20;
constexpr std::string_view DB_KEY_SECONDARY_UPDATE = "isSecondaryUpdate";

// The version in the address keeps whatever lies between us and the server from answering from memory.
std::string addVersionParam(const std::string& address, const std::string& version) {
    return Url::makeURL(address, {{"v", version}});
}
std::string anyVersion() { return std::to_string(std::random_device{}() % 65536 + 1); }

}  // namespace

HotUpdateLogic::HotUpdateLogic(VersionData& versions, FileMd5Data& installed)
    : _versions(versions), _installed(installed), _downloader(Game->Web, Game->Files) {
    setUpdateUrl(Game->Settings.UpdateUrl);
}

HotUpdateLogic::~HotUpdateLogic() { Game->Web.forget(_versionRequest); }

bool HotUpdateLogic::isSecondaryUpdate() { return Game->StoredValues.flag(DB_KEY_SECONDARY_UPDATE); }

void HotUpdateLogic::setSecondaryUpdate(bool isSecondary) {
    Game->StoredValues.setFlag(DB_KEY_SECONDARY_UPDATE, isSecondary);
    Game->StoredValues.flush();
}

void HotUpdateLogic::checkVersion(Checked done) {
    if (std::exchange(_running, true)) return;
    showWaiting(true);
    fetchVersion(std::move(done));
}

void HotUpdateLogic::fetchVersion(Checked done) {
    const std::string address = addVersionParam(_base + VERSION_PATH, anyVersion());
    addLogMsg("对比文件，热更新地址：" + address);
    const nx::HttpRequest request{.url = address, .mostBytes = LARGEST_VERSION_FILE};
    _versionRequest = Game->Web.send(request, [this, done = std::move(done)](const nx::HttpReply& reply) {
        const auto offered = reply.ok() ? VersionInfo::parse(reply.text) : std::nullopt;
        if (!offered && _versionRetries > 0) {
            --_versionRetries;
            return fetchVersion(done);
        }
        _running = false;
        showWaiting(false);
        _versions.loadVersion();
        if (!offered || !_versions.getVersionInfo()) return done(false, false);
        _versions.setServerVersionInfo(*offered);
        done(true, _versions.checkIsNewest());
    });
}

void HotUpdateLogic::diffAllFile(Compared done) {
    const auto& offered = _versions.getServerVersionInfo();
    if (_running || !offered) throw std::logic_error("checkVersion before");
    _running = true;
    _changed.clear();
    _awaitedMaps.clear();
    const auto fetchMap = [&](const std::string& pack) {
        const std::string name = fileMapPath(pack);
        _awaitedMaps[DOWNLOAD_FOLDER + name] = pack;
        _downloader.pushFile(DOWNLOAD_FOLDER + name, addVersionParam(_base + Url::encodePath(name), anyVersion()),
                             LARGEST_MAP);
    };
    fetchMap({});
    for (const auto& [pack, version] : _versions.getVersionInfo()->extList)
        if (offered->extList.contains(pack) && offered->extList.at(pack) != version) fetchMap(pack);

    _downloader.registerHandler([this, done = std::move(done)](const nx::DownloadEvent& event) {
        if (event.status != nx::DownloadEvent::FINISHED) return;
        const bool ok = event.ret && listChanges(event.filename, _awaitedMaps.at(event.filename));
        _awaitedMaps.erase(event.filename);
        if (ok && !_awaitedMaps.empty()) return;
        pauseDownload();
        done(ok, changedBytes());
    });
    _downloader.start();
}

bool HotUpdateLogic::listChanges(const std::string& fetchedMap, const std::string& pack) {
    const std::string file = Game->Files.writableFile(fetchedMap);
    // A main map of another version would save the new one without its files. What a pack calls its version is free.
    const std::string& sum = _versions.getServerVersionInfo()->fileMapMd5;
    if (pack.empty() && !sum.empty() && nx::fileMd5(file) != sum) return false;
    const std::optional<FileMap> map = readFileMap(file);
    if (!map || map->empty()) return false;
    for (const auto& [path, entry] : *map)
        if (entry.md5 != _installed.getFileMd5(path, pack)) _changed[path] = {{entry.md5, entry.size}, pack};
    if (pack.empty()) _offered = *map;
    return true;
}

std::int64_t HotUpdateLogic::changedBytes() const {
    std::int64_t bytes = 0;
    for (const auto& [path, file] : _changed) bytes += file.entry.size;
    return bytes;
}

void HotUpdateLogic::startDownload(Downloaded done, std::function<void(const UpdateProgress&)> onProgress) {
    if (_running) throw std::logic_error("the update is running already");
    if (_changed.empty()) return done(true, {});
    _downloaded = std::move(done);
    _onProgress = std::move(onProgress);
    startPass();
}

void HotUpdateLogic::startPass() {
    _running = true;
    _failed.clear();
    _progress = {.bytes = changedBytes(), .files = static_cast<int>(_changed.size())};
    _onProgress(_progress);
    _unpushed.clear();
    for (const auto& [path, file] : _changed) _unpushed.push_back(path);
    _pushes.every(PUSH_PAUSE, [this] {
        push(_unpushed.back());
        _unpushed.pop_back();
        if (_unpushed.empty()) _pushes.stop();
    });
    _downloader.registerHandler([this](const nx::DownloadEvent& event) {
        if (event.status == nx::DownloadEvent::FINISHED)
            onFetched(event.filename.substr(DOWNLOAD_FOLDER.size()), event.ret);
    });
    _downloader.start();
}

void HotUpdateLogic::push(const std::string& path) {
    const FileEntry& entry = _changed.at(path).entry;
    _downloader.pushFile(DOWNLOAD_FOLDER + path, addVersionParam(_base + Url::encodePath(path), entry.md5), entry.size);
}

void HotUpdateLogic::onFetched(const std::string& path, bool arrived) {
    logInfo("onDownload: " + path);
    Changed& file = _changed.at(path);
    if (arrived && install(path, file)) {
        ++_progress.filesDone;
        _progress.bytesDone += file.entry.size;
        _changed.erase(path);
    } else if (file.retryTime < FILE_RETRIES) {
        ++file.retryTime;
        push(path);
    } else {
        _failed.insert(_changed.extract(path));
    }
    _onProgress(_progress);
    if (_changed.empty()) endPass();
}

bool HotUpdateLogic::install(const std::string& path, const Changed& file) {
    if (nx::fileMd5(Game->Files.writableFile(DOWNLOAD_FOLDER + path)) != file.entry.md5) {
        addLogMsg("热更新下载文件出错 " + path);
        return false;
    }
    // While the file changes its map knows no sum for it, so that the map is never wrong, wherever we are stopped.
    return _versions.markDirty() && _installed.updateFileMd5(path, file.extName, {}) &&
           _installed.putInPlace(path, file.extName) && _installed.updateFileMd5(path, file.extName, file.entry);
}

void HotUpdateLogic::endPass() {
    pauseDownload();
    _changed = std::exchange(_failed, {});
    if (!_changed.empty() && _extraPasses > 0) {
        --_extraPasses;
        return startPass();
    }
    std::vector<std::string> failed;
    for (const auto& [path, file] : _changed) failed.push_back(path);
    std::exchange(_downloaded, {})(failed.empty(), failed);
}

void HotUpdateLogic::removeLeftovers() { _installed.removeAllBut(_offered); }

void HotUpdateLogic::pauseDownload() {
    _pushes.stop();
    _downloader.stop();
    _running = false;
}

void HotUpdateLogic::stopDownload() {
    showWaiting(false);
    pauseDownload();
    Game->Web.forget(_versionRequest);
    _changed.clear();
    _failed.clear();
}

}  // namespace corvanth
