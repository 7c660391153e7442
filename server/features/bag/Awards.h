// Lists of items, as the tables hold them and as messages do.
#pragma once

#include <map>
#include <vector>

#include "config/Row.h"
#include "protocol/ProtocolType.h"
#include "server/Numbers.h"

namespace corvanth {

using Awards = std::vector<AwardLine>;

inline void append(Awards& all, const Awards& more) { all.insert(all.end(), more.begin(), more.end()); }

// One line for each item.
inline Awards summed(const Awards& awards) {
    std::map<int, std::int64_t> sums;
    for (const AwardLine& line : awards) sums[line.tid] += line.num;
    Awards lines;
    for (const auto& [item, num] : sums) lines.push_back({item, fitted(num)});
    return lines;
}

template <class Item = pt_item>
Item toItem(const auto& line) {
    return {.tid = line.tid.id, .num = line.num};
}

template <class Item = pt_item>
std::vector<Item> toItems(const auto& lines) {
    std::vector<Item> items;
    for (const auto& line : lines) items.push_back(toItem<Item>(line));
    return items;
}

}  // namespace corvanth
