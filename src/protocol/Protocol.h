// What every message has in common: its number on the wire.
#pragma once

#include <cstdint>

namespace corvanth {

enum class PacketID : std::uint16_t {};

}  // namespace corvanth
