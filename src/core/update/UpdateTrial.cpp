#include "core/update/UpdateTrial.h"

#include <filesystem>
#include <fstream>

#include "core/update/VersionData.h"
#include "platform/io/Files.h"

namespace corvanth {
namespace {

namespace fs = std::filesystem;

// The mark is a file with the name of the version on its first try. One of these stands before it later on; the last
// stands alone.
const std::string SECOND_TRY = "again ", REFUSED = "refused ", UPDATING = "updating";
// Names of what is no version.
const std::string NOTHING, HALF = "half", PACKS = "packs";

}  // namespace

UpdateTrial::UpdateTrial(const std::string& writableFolder)
    : _package(fs::path(writableFolder) / PACKAGE_FOLDER), _mark(fs::path(writableFolder) / "updateTrial") {}

std::string UpdateTrial::installed() const {
    std::error_code ignored;
    if (!fs::exists(_package, ignored)) return NOTHING;
    const auto version = VersionInfo::in(_package);
    if (!version) return PACKS;
    return version->dirty ? HALF : std::to_string(version->packageVersion) + " " + version->fileMapMd5;
}

std::string UpdateTrial::mark() const {
    std::ifstream file(_mark);
    return {std::istreambuf_iterator<char>(file), {}};
}

bool UpdateTrial::begin() {
    if (mark() == UPDATING) {
        pass();
        return false;
    }
    if (!mayUseUpdates()) return false;
    if (hasUpdates()) countTry();
    return true;
}

void UpdateTrial::countTry() { nx::writeWhole(_mark, (mark() == installed() ? SECOND_TRY : "") + installed()); }

void UpdateTrial::pass() {
    std::error_code ignored;
    fs::remove(_mark, ignored);
}

void UpdateTrial::refuse() const { nx::writeWhole(_mark, REFUSED + installed()); }

bool UpdateTrial::isRunning() const {
    return hasUpdates() && (mark() == installed() || mark() == SECOND_TRY + installed());
}

bool UpdateTrial::hasUpdates() const { return installed() != NOTHING; }

bool UpdateTrial::mayUseUpdates() const {
    return installed() != HALF && mark() != SECOND_TRY + installed() && mark() != REFUSED + installed();
}

void UpdateTrial::hideUpdatesOnce() { nx::writeWhole(_mark, UPDATING); }

}  // namespace corvanth
