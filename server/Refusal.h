// The one way to say no. Thrown anywhere below a request, it reaches the player as a text: check first, change after.
//
//     refuseUnless(level < highest, TEXT_HIGHEST_LEVEL);
//     throw Refusal{TEXT_OPENS_WITH_CITY_LEVEL, {std::to_string(level)}};
#pragma once

#include <stdexcept>
#include <string>
#include <utility>
#include <vector>

#include "protocol/Protocol.h"

namespace corvanth {

// The reasons that many features give.
namespace REFUSED {
enum Text : int {
    NO_COINS = 4276,
    OPENS_WITH_CITY_LEVEL = 4519,  // {0}: the level
    NOT_OPEN = 4522,
    BUILDING_BUSY = 4542,
    NO_ITEMS = 4543,
    FAILED = 520000,       // a mistake of the server's
    BAD_REQUEST = 520001,  // no screen would ask for that
    NO_GOLD = 520002,
    NO_ENERGY = 520003,
    ALREADY_CLAIMED = 520004,
    NOT_YET_EARNED = 520005,
    LIMIT_REACHED = 520006,
    NO_SUCH_PLAYER = 520007,
    NO_RIGHT = 520008,
    NOT_SAVED = 520009  // it could not be written down, so it has not happened
};
}

struct Refusal : std::runtime_error {
    explicit Refusal(int text, std::vector<std::string> params = {})
        : runtime_error("refused with text " + std::to_string(text)), text(text), params(std::move(params)) {}

    int text;
    std::vector<std::string> params;
};

inline void refuseUnless(bool isAllowed, int text = REFUSED::BAD_REQUEST) {
    if (!isAllowed) throw Refusal{text};
}

}  // namespace corvanth
