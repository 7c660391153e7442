// One thing that comes into the world from outside. The same steps from the same origin make the same world.
#pragma once

#include <cstdint>
#include <string>

namespace corvanth {

struct Origin {
    double time = 0;
    std::uint64_t seed = 0;
    std::int32_t utcOffset = 0;  // seconds
};

struct Step {
    // A seam is no step: see Journal.
    enum class Kind : std::uint8_t { Time, Zone, Create, Enter, Leave, Request, RefusedRequest, Seam };

    Kind kind = Kind::Time;
    std::int64_t player = 0;
    std::int32_t number = 0;  // the request's id; the zone's offset; where a new player's name ends in `bytes`
    std::string bytes;        // the request; a new player's name and account
    double time = 0;
    std::uint64_t told = 0;  // a digest of what players have heard since the step before
};

}  // namespace corvanth
