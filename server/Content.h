// The data tables that the world plays by, the same files as the game's: content(world).getConfig<ItemRow>(tid).
#pragma once

#include <cstdlib>
#include <filesystem>
#include <string>

#include "config/ConfigManager.h"
#include "config/ItemRows.h"
#include "config/Param.h"
#include "server/World.h"

namespace corvanth {

struct Content {
    // CORVANTH_ASSETS, or "assets" beside the program or in a folder above it, as for the game.
    static std::string folder() {
        if (const char* chosen = std::getenv("CORVANTH_ASSETS"); chosen && *chosen) return chosen;
        std::error_code ignored;
        auto folder = std::filesystem::read_symlink("/proc/self/exe", ignored).parent_path();
        for (; folder.has_relative_path(); folder = folder.parent_path())
            if (std::filesystem::is_directory(folder / "assets", ignored)) return folder / "assets";
        return "assets";
    }
    const ConfigManager tables{configFolder(folder())};
};

inline const ConfigManager& content(World& world) { return world.state<Content>().tables; }

}  // namespace corvanth
