// One of the alliance's buildings, as its list of them shows it.
#pragma once

#include <string>

#include "config/Lang.h"
#include "config/defines/GuildDefine.h"
#include "config/defines/GuildManorDefine.h"
#include "config/rows/WorldRows.h"
#include "config/rules/TilePos.h"

namespace corvanth {

struct pt_guild_build_data;

struct GuildManorVo {
    explicit GuildManorVo(const pt_guild_build_data& data);  // throws for a building that the table lacks

    int getObjId() const;
    bool isFortress() const { return cfg->subtype == GuildDefine::GUILD_MANOR_BUILD_SUB_TYPE::FORTRESS; }
    bool isSuperOre() const { return GuildDefine::isSuperOre(cfg->subtype); }
    bool isCannon() const { return cfg->subtype == GuildDefine::GUILD_MANOR_BUILD_SUB_TYPE::CANNON; }
    bool isTower() const { return cfg->subtype == GuildDefine::GUILD_MANOR_BUILD_SUB_TYPE::TOWER; }
    bool isStorehouse() const { return cfg->subtype == GuildDefine::GUILD_MANOR_BUILD_SUB_TYPE::STOREHOUSE; }
    Markup getBuildStateStr() const;
    Markup getBuildValueStr() const;

    int buildID;
    std::string name;
    TilePos tile;
    int value;   // above 0 for a fortress that is placed
    int status;  // MANOR_STATUS
    bool isOpen;
    const GuildBuildRow* cfg;
};

}  // namespace corvanth
