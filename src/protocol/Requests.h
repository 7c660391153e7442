// By what the game knows that a request has been answered.
#pragma once

#include "protocol/Protocol.h"

namespace corvanth {

// A refusal answers it too.
bool isAnswer(PacketID message, PacketID request);

}  // namespace corvanth
