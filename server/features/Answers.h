// What the answers of several features have in common.
#pragma once

#include <string>
#include <vector>

#include "protocol/SysProtocol.h"
#include "server/World.h"

namespace corvanth {

enum Result { SUCCESS = 1, FAILURE = 2 };

constexpr int TEXT_NOT_OPEN = 4522;

// Tells a player why what he asked for is not done.
inline void refuse(Player& player, PacketID asked, int text, const std::vector<std::string>& params = {}) {
    SC_SYS_ERROR error{static_cast<int>(asked), text, {}};
    for (const std::string& param : params) error.params.push_back({param});
    player.send(error);
}

}  // namespace corvanth
