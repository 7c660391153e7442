/*
 * Works out how often an offer can be taken, by what the bag holds and by the limit.
 */
#include "package/top/activity/model/vo/ActivityExchangeVo.h"

#include <algorithm>

#include "package/goods/bag/model/InBag.h"

namespace corvanth {

int ActivityExchangeVo::getAffordableTimes() const {
    constexpr int OF_WHAT_IS_FREE = 999;
    std::optional<int> most;
    for (const pt_item_num& need : need_list) {
        if (need.num <= 0) continue;
        const int paid = inBag(need.tid) / need.num;
        // The scarcest item decides: 10 held at 3 each give 3 times, 4 held at 5 each give 0, so
        // the result is 0.
        most = std::min(most.value_or(paid), paid);
    }
    return most.value_or(OF_WHAT_IS_FREE);
}

int ActivityExchangeVo::getMostTimes() const {
    return hasTimesLimit() ? std::min(getAffordableTimes(), getResidueTime()) : getAffordableTimes();
}

}  // namespace corvanth
