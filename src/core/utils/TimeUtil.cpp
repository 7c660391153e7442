#include "core/utils/TimeUtil.h"

#include <cstdio>
#include <ctime>

#include "platform/device/Clock.h"

namespace corvanth::TimeUtil {

bool isSameDate(std::int64_t a, std::int64_t b) {
    const std::tm first = nx::Clock::localDate(a), second = nx::Clock::localDate(b);
    return first.tm_year == second.tm_year && first.tm_yday == second.tm_yday;
}

std::string getHMSByTime(std::int64_t seconds) {
    char text[40];
    std::snprintf(text, sizeof text, "%02d:%02d:%02d", static_cast<int>(seconds / 3600),
                  static_cast<int>(seconds / 60 % 60), static_cast<int>(seconds % 60));
    return text;
}

std::string getBuildRemainTime(std::int64_t seconds) {
    constexpr int DAY = 86400;
    const std::int64_t days = seconds / DAY;
    return (days > 0 ? std::to_string(days) + "天" : "") + getHMSByTime(seconds % DAY);
}

}  // namespace corvanth::TimeUtil
