// So many of an item that somebody gets, or would get.
#pragma once

#include <cstdint>
#include <vector>

namespace corvanth {

struct ItemGain {
    int tid = 0;
    std::int64_t num = 0;
};

// So much of a resource as packs of it hold together.
struct ResourceSum {
    int subType = 0;
    std::int64_t num = 0;
};

// Those that the item table knows; the others are logged.
std::vector<ItemGain> knownItems(std::vector<ItemGain> items);

// From any list of things with `tid` and `num`: award lines, the server's items.
std::vector<ItemGain> toItemGains(const auto& lines) {
    std::vector<ItemGain> items;
    for (const auto& line : lines) items.push_back({line.tid, line.num});
    return knownItems(std::move(items));
}

}  // namespace corvanth
