// Why an alliance's buildings say no.
#pragma once

namespace corvanth::TERRITORY_TEXT {

enum Text : int {
    NOT_OPEN = 513001,
    ALREADY_PLACED,
    OUTSIDE_TERRITORY,
    TOO_NEAR,
    HELD_BY_FOES,
    NOT_BUILT,
    NO_TROOPS_NEEDED,
    DAY_LIMIT,
    TOTAL_LIMIT,
    TOO_FEW_RESOURCES,
    FOREIGN_LAND
};

}  // namespace corvanth::TERRITORY_TEXT
