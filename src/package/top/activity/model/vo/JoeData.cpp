/*
 * Turns the kill count into percentages, by boxes reached and by the largest need.
 */
#include "package/top/activity/model/vo/JoeData.h"

#include <algorithm>

namespace corvanth {

double JoeData::getBarPercent() const {
    // The number of boxes reached, provided that the needs rise along the list.
    const auto reached = std::ranges::find_if(list, [this](const auto& box) { return box.num > count; }) - list.begin();
    if (reached == 0) return 0;
    // With 3 of 5 boxes reached it is 100 * 2 / 4 = 50. A single box would divide by zero.
    return list.size() == 1 ? 100 : 100.0 * static_cast<double>(reached - 1) / static_cast<double>(list.size() - 1);
}

int JoeData::getKillPercent() const {
    if (list.empty()) return 0;
    const int most = std::ranges::max(list, {}, &ActivityJoeTaskVo::num).num;
    // In 64 bits, since count * 100 overflows an int above some 21 million.
    return most <= 0 ? 100 : static_cast<int>(std::clamp<std::int64_t>(std::int64_t{count} * 100 / most, 0, 100));
}

}  // namespace corvanth
