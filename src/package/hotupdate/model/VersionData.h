// Which version of the game's files is installed, and which one the update server has.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace corvanth {

struct VersionInfo {
    std::int64_t packageVersion = 0;  // of the installed files
    std::int64_t originVersion = 0;   // with which the game was built
    bool dirty = false;               // the files count as old whatever the numbers say

    // Throws for what is no version file.
    static VersionInfo parse(std::string_view json);
};

inline constexpr std::string_view VERSION_PATH = "version/version.json";

// A server version below the one the game was built with is older than anything we have.
bool checkIsNewest(const VersionInfo& local, const VersionInfo& server);

}  // namespace corvanth
