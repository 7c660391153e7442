// What the parts of the city share.
#pragma once

#include "config/rows/BuildingRows.h"

namespace corvanth {

namespace CITY_TEXT {
// Numbers the texts with which the city refuses a wish, and reads from a plot's row the city level
// that opens it.
enum Text : int {
    HIGHEST_LEVEL = 4226,
    NO_SPEEDUP_ITEM = 4274,
    MOST_OF_TYPE = 4315,
    CONDITIONS_UNMET = 4316,
    RENT_TOO_SHORT = 4527,
    BUILDERS_BUSY = 4541,
    NO_SUCH_BUILDING = 520020,
    NO_WORK = 520021,
    NOT_FREE_YET = 520022,
    NOTHING_TO_COLLECT = 520023,
    AT_WORK = 520024,
    HIRED_FOR_GOOD = 520025,
    COLLECT_FIRST = 520027
};
}

// Only the first entry counts; an empty list means level 0.
inline int unlockLevel(const CityLandRow& row) { return row.limit_list.empty() ? 0 : row.limit_list.front().value; }

}  // namespace corvanth
