// The data tables that the world plays by, the same files as the game's: content(world).getConfig<ItemRow>(tid).
#pragma once

#include <string>

#include "config/ConfigManager.h"
#include "config/Param.h"
#include "config/rows/ItemRows.h"
#include "server/World.h"

namespace corvanth {

struct Content {
    using MadeAnew = void;

    // CORVANTH_ASSETS, or "assets" beside the program or in a folder above it, as for the game.
    static std::string folder();
    const ConfigManager tables{configFolder(folder())};
};

inline const ConfigManager& content(World& world) { return world.state<Content>().tables; }

inline const Param& systemParam(World& world, int id) { return content(world).getSystemParam(id); }

// An index of the tables, such as ArmyTables, made once for the world.
template <class Tables>
const Tables& arranged(World& world) {
    struct Kept {
        using MadeAnew = void;
        explicit Kept(World& world) : tables(content(world)) {}
        const Tables tables;
    };
    return world.state<Kept>().tables;
}

// For ids in requests: refuses when there is no such row.
template <class Row>
const Row& rowAsked(World& world, int id) {
    const Row* row = content(world).getConfig<Row>().find(id);
    refuseUnless(row);
    return *row;
}

}  // namespace corvanth
