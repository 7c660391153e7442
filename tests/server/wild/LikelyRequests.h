// Requests that a screen might send in the player's present state, half of them with one number spoiled. Numbers drawn
// blindly would hardly ever get past the first check.
#pragma once

#include <optional>
#include <string>

#include "server/World.h"

namespace corvanth {

struct Request {
    PacketID id;
    std::string payload;
    std::int64_t pieces = 0;  // its `num`
};

// Nothing for a kind that needs no more than small numbers. It changes nothing in the world.
std::optional<Request> likelyRequest(PacketID id, Player& player, Random& random);

}  // namespace corvanth
