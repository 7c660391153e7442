/*
 * Counts the days of an event from the midnight before its start.
 */
#include "package/top/activity/model/vo/ActivityVo.h"

#include <cmath>

#include "core/utils/TimeUtil.h"
#include "package/common/global/model/GameData.h"

namespace corvanth {

int ActivityVo::getOpenDay() const {
    constexpr double DAY = 86400;
    const std::int64_t sinceMidnight = gameData().getServerTime() - TimeUtil::getZeroTime(getStartTime());
    // Floor and not truncation: an hour before that midnight gives -1 + 1 = 0, where truncation
    // would give day 1.
    return static_cast<int>(std::floor(static_cast<double>(sinceMidnight) / DAY)) + 1;
}

}  // namespace corvanth
