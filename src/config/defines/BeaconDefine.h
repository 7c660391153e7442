// The watchtower's levels from which on it makes out more of those who come.
#pragma once

namespace corvanth::BeaconDefine {

enum Sees : int {
    CITY_LEVEL = 3,
    CITY_PLACE = 5,
    TROOPS = 11,
    COUNTS = 17,  // of each kind of soldier
    HERO_LEVELS = 21,
    SCIENCES = 26,
    SKILLS = 29
};

}  // namespace corvanth::BeaconDefine
