// What the two windows, and the pages in them, are opened with.
#pragma once

#include <optional>

namespace corvanth {

struct ActivityOpening {
    std::optional<int> activityID = {};  // none: the first
    int tabIndex = 1;                    // of a page that has tabs itself
};

struct ActivityPage {
    int id = 0, tabIndex = 1;
};

}  // namespace corvanth
