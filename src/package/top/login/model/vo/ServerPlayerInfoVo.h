// A player of the account on one of the servers, as the server list tells of him.
#pragma once

#include <cstdint>
#include <string>

#include "config/defines/GameDefine.h"

namespace corvanth {

struct ServerPlayerInfoVo {
    int serverId = 0;
    std::string name;
    int level = 0;
    int sex = SEX_MAN;
    int vipLv = 0;
    std::int64_t last_update_time = 0;
};

}  // namespace corvanth
