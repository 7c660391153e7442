// What the merchant and the gifts share.
#pragma once

#include "config/Texts.h"
#include "server/World.h"

namespace corvanth {

// Offers change by the clock. With chance of their own, they leave the draws of fights and recruiting as they are.
inline Random chanceOf(const Player& player) {
    return Random(static_cast<std::uint64_t>(player.id.value) << 32 ^
                  static_cast<std::uint64_t>(player.world.clock.seconds()));
}

// In hundredths of a tenth, cut to one decimal. What is worth nothing has its full price.
inline int discountOf(int price, int worth) { return worth ? price * 100 / worth * 10 : 1000; }

}  // namespace corvanth
