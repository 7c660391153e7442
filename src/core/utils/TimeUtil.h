// Times as players read them.
#pragma once

#include <cstdint>
#include <string>

namespace corvanth::TimeUtil {

bool isSameDate(std::int64_t a, std::int64_t b);  // seconds since 1970, on the device's calendar

std::string getHMSByTime(std::int64_t seconds);        // 25:01:01
std::string getBuildRemainTime(std::int64_t seconds);  // 1天01:01:01

}  // namespace corvanth::TimeUtil
