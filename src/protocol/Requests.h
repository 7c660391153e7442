// What requests do to the player's purse and goods, and by what the game knows that one has been answered.
#pragma once

#include <cstdint>
#include <string_view>

#include "protocol/Protocol.h"

namespace corvanth {

enum class RequestKind : std::uint8_t {
    PAYS,     // takes something; whatever is not named in Requests.cpp. One at a time: the next price may depend on it.
    REPEATS,  // takes little, and is meant to be sent again and again
    CLAIMS,   // only gives; several may be on their way, but none twice
    ASKS,     // changes nothing, but the game goes on with the answer
    FREE      // asks, says or sets
};

RequestKind kindOf(PacketID request, std::string_view payload);

// A refusal answers it too.
bool isAnswer(PacketID message, PacketID request);

}  // namespace corvanth
