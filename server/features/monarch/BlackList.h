// Those whom a player does not want to hear from.
#pragma once

#include <set>

#include "protocol/Protocol.h"

namespace corvanth {

struct BlackList {
    std::set<Id64> players;
};

}  // namespace corvanth
