// A member's request for help with some work.
#pragma once

#include "config/Lang.h"
#include "protocol/GuildProtocol.h"

namespace corvanth {

struct GuildHelpVo : pt_guild_help_data {
    bool getIsSelf() const;
    int getTotalReduceSeconds() const { return reduce_seconds * count; }
    Markup getHelpDes() const;
};

}  // namespace corvanth
