// How a lord makes up a march: the same share of each kind of soldier at home, under his best heroes.
#pragma once

#include "protocol/Protocol.h"

namespace corvanth {

class Player;

bool sendTroop(Player& lord, int type, int target, std::int64_t most, Id64 value = {});  // false when it is refused

}  // namespace corvanth
