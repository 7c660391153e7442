// What one member keeps in the alliance's storehouse.
#pragma once

#include "protocol/GuildProtocol.h"

namespace corvanth {

struct GuildWarehouseVo : pt_guild_store_data {
    std::int64_t getResTotalNum() const {
        std::int64_t sum = 0;
        for (const pt_attr& resource : res_list) sum += resource.value;
        return sum;
    }
};

}  // namespace corvanth
