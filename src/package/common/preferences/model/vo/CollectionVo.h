// A bookmark of a tile of the world.
#pragma once

#include <cstdint>
#include <string>

#include "config/defines/ChatDefine.h"

namespace corvanth {

struct CollectionVo {
    int id = 0;
    int type = CollectionDefine::STAR;
    int x = 0, y = 0;
    std::string posName;
    std::int64_t time = 0;

    std::string getPosStr() const {
        return "<font underline=1>( " + std::to_string(x) + "," + std::to_string(y) + " )</font>";
    }
};

}  // namespace corvanth
