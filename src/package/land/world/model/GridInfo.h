// What the server tells of a tapped object. Each kind fills its own part.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "protocol/ProtocolType.h"

namespace corvanth {

struct GridInfo {
    int id = 0;  // the object; 0 for an alliance building

    // Fields and strongholds
    Id64 owner_id;
    std::string owner_name, guildTitle;
    int resNum = 0;
    std::int64_t speed = 0, start_time = 0;  // millionths of a unit a second
    int count = 0, remain_time = 0, already_count = 0;

    int power = 0;  // a city's lord

    int buildID = 0;
    std::vector<pt_attr> buildInfo;
};

}  // namespace corvanth
