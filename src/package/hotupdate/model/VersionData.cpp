/*
 * Reads version files and decides whether the installed files need an update.
 */
#include "package/hotupdate/model/VersionData.h"

#include <stdexcept>

#include "platform/io/Json.h"

namespace corvanth {

VersionInfo VersionInfo::parse(std::string_view json) {
    const boost::json::value file = nx::parseJson(json);
    const boost::json::object* entries = file.if_object();
    constexpr std::int64_t NONE = -1;
    VersionInfo info;
    info.packageVersion = entries ? nx::jsonMember(*entries, "packageVersion", NONE) : NONE;
    // A root that is no object ends here too, as if the number were missing.
    if (info.packageVersion == NONE) throw std::runtime_error("a version file without packageVersion");
    info.originVersion = nx::jsonMember(*entries, "originVersion", info.packageVersion);
    info.dirty = nx::jsonMember(*entries, "dirty", false);
    return info;
}

bool checkIsNewest(const VersionInfo& local, const VersionInfo& server) {
    // With origin 100 and local 120, server 120 or 99 means newest, but 121 and 110 do not. Dirty
    // files are never the newest.
    return !local.dirty &&
           (server.packageVersion == local.packageVersion || server.packageVersion < local.originVersion);
}

}  // namespace corvanth
