// How messages travel between the network and its socket: at once, unless a test puts a slower line between them.
#pragma once

#include <functional>
#include <string_view>

#include "protocol/Protocol.h"

namespace corvanth {

// `arrive` does nothing once the game has given up the connection.
using Line = std::function<void(PacketID, std::string_view payload, std::function<void()> arrive)>;

Line& networkLine();

}  // namespace corvanth
