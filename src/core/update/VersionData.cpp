#include "core/update/VersionData.h"

#include <filesystem>
#include <fstream>

#include "core/update/FileMap.h"
#include "platform/io/Files.h"
#include "platform/io/Json.h"

namespace corvanth {
namespace {

namespace fs = std::filesystem;
namespace json = boost::json;

}  // namespace

std::optional<VersionInfo> VersionInfo::parse(std::string_view text) {
    constexpr std::int64_t NONE = -1;
    json::error_code error;
    const json::value file = json::parse(text, error);
    const json::object* entries = file.if_object();
    if (!entries) return std::nullopt;
    VersionInfo info{.packageVersion = nx::jsonMember(*entries, "packageVersion", NONE)};
    if (info.packageVersion == NONE) return std::nullopt;
    info.originVersion = nx::jsonMember(*entries, "originVersion", info.packageVersion);
    info.dirty = nx::jsonMember(*entries, "dirty", false);
    info.fileMapMd5 = nx::jsonText(*entries, "fileMapMd5");
    if (const json::value* packs = entries->if_contains("extList"); packs && packs->is_object())
        for (const auto& pack : packs->get_object())
            info.extList[pack.key()] = nx::jsonText(packs->get_object(), pack.key());
    return info;
}

std::optional<VersionInfo> VersionInfo::in(const std::string& folder) {
    std::ifstream file(fs::path(folder) / VERSION_PATH);
    return parse(std::string(std::istreambuf_iterator<char>(file), {}));
}

std::optional<VersionInfo> VersionInfo::installed(const nx::Files& files) {
    const std::string file = files.findInstalled(VERSION_PATH);
    return file.empty() ? std::nullopt : parse(files.read(file).value_or(""));
}

std::string VersionInfo::text() const {
    json::object packs;
    for (const auto& [name, version] : extList) packs[name] = version;
    json::object file{{"packageVersion", packageVersion}, {"fileMapMd5", fileMapMd5}, {"extList", packs}};
    if (originVersion != 0) file["originVersion"] = originVersion;
    if (dirty) file["dirty"] = true;
    return json::serialize(file);
}

std::string runningVersion(const nx::Files& files) {
    const auto version = VersionInfo::installed(files);
    if (!version) return {};
    return std::to_string(files.hidesUpdates() ? version->originVersion : version->packageVersion);
}

VersionData::VersionData(nx::Files& files) : _files(files) { loadVersion(); }

void VersionData::dropOutdatedUpdates(const std::string& writableFolder, const std::string& shippedFolder) {
    const fs::path package = fs::path(writableFolder) / PACKAGE_FOLDER;
    const fs::path downloads = fs::path(writableFolder) / DOWNLOAD_FOLDER;
    std::error_code ignored;
    fs::remove_all(downloads, ignored);
    if (!fs::exists(package / VERSION_PATH, ignored)) {
        fs::remove(package / fileMapPath(), ignored);  // only a copy, perhaps of an earlier build's
        return;
    }
    const auto shipped = VersionInfo::in(shippedFolder), installed = VersionInfo::in(package);
    if (!shipped || (installed && installed->originVersion == shipped->packageVersion)) return;
    fs::rename(package, downloads, ignored);  // all at once, so that no half of it stays
    fs::remove_all(downloads, ignored);
}

void VersionData::loadVersion() {
    if (!_local) _local = VersionInfo::installed(_files);
}

bool VersionData::checkIsNewest() const {
    const VersionInfo& local = _local.value();
    const std::int64_t offered = _server.value().packageVersion;
    return !local.dirty && (offered == local.packageVersion || offered < local.originVersion);
}

bool VersionData::saveVersion(VersionInfo info) {
    if (!_files.write(PACKAGE_FOLDER + VERSION_PATH, info.text())) return false;
    _local = std::move(info);
    return true;
}

bool VersionData::markDirty() {
    VersionInfo info = _local.value();
    return std::exchange(info.dirty, true) || saveVersion(std::move(info));
}

bool VersionData::saveAllVersion() {
    VersionInfo info = _server.value();
    info.originVersion = _local.value().originVersion;
    info.dirty = false;
    std::erase_if(info.extList, [&](const auto& pack) { return !_local->extList.contains(pack.first); });
    return saveVersion(std::move(info));
}

bool VersionData::saveExtVersion(const std::string& pack, const std::string& version) {
    if (!_local) return false;
    VersionInfo info = *_local;
    info.extList[pack] = version;
    return saveVersion(std::move(info));
}

}  // namespace corvanth
