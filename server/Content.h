// The data tables that the world plays by, the same files as the game's: content(world).getItemConfig(tid).
#pragma once

#include <cstdlib>

#include "config/ConfigManager.h"
#include "config/Param.h"
#include "server/World.h"

namespace corvanth {

struct Content {
    static const char* folder() {
        const char* chosen = std::getenv("CORVANTH_ASSETS");
        return chosen && *chosen ? chosen : CORVANTH_SOURCE_DIR "/assets";
    }
    const ConfigManager tables{configFolder(folder())};
};

inline const ConfigManager& content(World& world) { return world.state<Content>().tables; }

}  // namespace corvanth
