// One entry of the alliance's news. GuildDefine::NEWS_TYPE says what its parameters are.
#pragma once

#include <optional>

#include "config/Lang.h"
#include "config/rules/TilePos.h"
#include "protocol/GuildProtocol.h"

namespace corvanth {

struct GuildDynamicVo : pt_guild_dynamic_data {
    Markup getText() const;
    std::string getIcon() const;
    std::optional<TilePos> getTile() const;  // where it happened

private:
    std::string param(std::size_t place) const;  // from 1; empty when it is absent
    int number(std::size_t place) const;
    std::string target() const;
};

}  // namespace corvanth
