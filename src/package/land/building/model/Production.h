// What the player's farms, lumber mills, quarries or mines yield an hour.
#pragma once

#include <cstdint>

namespace corvanth {

struct CityBuildBaseVo;

struct Production {
    int built = 0, boosted = 0;
    int unboosted = 0;  // but those being built or pulled down
    std::int64_t base = 0, increase = 0;

    std::int64_t output() const { return base + increase; }
};

Production getProduction(const CityBuildBaseVo& building);
Production getProduction(int buildType);  // of all of the type

}  // namespace corvanth
