// What the realm is busy with and what waits for the player, as the overview lists it.
#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <vector>

namespace corvanth {

struct OverviewRow {
    enum Face { GO, GET, STATUS };

    std::string icon, name;
    Face face = GO;
    std::string status = {}, description = {};
    std::int64_t remaining = 0, total = 0;  // seconds; no bar when nothing remains
    std::function<void()> go = {}, get = {};
};

struct OverviewBlock {
    std::string icon, title;
    std::vector<OverviewRow> rows;
};

std::vector<OverviewBlock> getOverviewBlocks();

}  // namespace corvanth
