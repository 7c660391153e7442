// Times as players read them, and the bounds of days. Moments are seconds since 1970 and are shown on the device's
// calendar; durations are seconds.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace corvanth::TimeUtil {

// Days
std::int64_t getTodayTime(int hour = 0);  // today on the device's clock
std::int64_t getNextDayTime(int hour = 0);
std::int64_t GetTodayTime2(std::int64_t time, int hour = 0);  // on the day of that moment
std::int64_t GetTudayTimeByTime(std::int64_t time, int hour = 0, int minute = 0, int second = 0);
std::int64_t getZeroTime(std::int64_t time);
std::int64_t getNextDayZeroTime(std::int64_t time);
bool isToday(std::int64_t time);
bool isSameDate(std::int64_t a, std::int64_t b);
std::string getCurMonthDays(std::int64_t time);  // "29"
std::string getCurMonthDays();                   // of the server's month

struct Date {
    int year = 0, month = 0, day = 0, hour = 0, min = 0, sec = 0;
    bool operator==(const Date&) const = default;
};
Date getTimeYMDHM(std::int64_t time);
struct StringTime {
    std::int64_t time = 0;
    Date date;
};
StringTime getTimeByString(std::string_view digits);  // "20260309", with hour, minute and second if they follow

// Durations
struct DHMS {
    std::int64_t days = 0;
    int hours = 0, minutes = 0, seconds = 0;
    bool operator==(const DHMS&) const = default;
};
DHMS getDHMSByTime(std::int64_t seconds);
std::string getHMSByTime(std::int64_t seconds);        // 25:01:01
std::string getHMSByTime2(std::int64_t seconds);       // 01:00:00, 59:59
std::string getMSByTime(std::int64_t seconds);         // 90:05
std::string getMSByTime2(std::int64_t seconds);        // 01分05秒
std::string getMSByTime3(std::int64_t seconds);        // 1分5秒
std::string getBuildRemainTime(std::int64_t seconds);  // 1天01:01:01, 01:01:01
std::string getRemainTime2(std::int64_t seconds);      // 1天1小时, 1小时1分1秒
std::string getRemainTime3(std::int64_t seconds);      // 1天01时, 23时59分, 00分59秒
std::string getRemainTime4(std::int64_t minutes);      // 2小时5分钟
std::string getRemainTime6(std::int64_t seconds);      // 1天01小时01分钟01秒
std::string getTimeInShow(std::int64_t seconds);       // the largest unit only
std::string getRemainTime(std::int64_t end);           // until a moment of the server's time: 1天, 1时1分1秒

// Moments
std::string getRemainTime5(std::int64_t time);     // 2026年3月9日
std::string getRemainTime7(std::int64_t time);     // 2026-3-9
std::string timestampToDate(std::int64_t time);    // 2026/03/09
std::string getTimeDescToMail(std::int64_t time);  // 2026-03-09  08:05:00

// How long ago on the server's clock: 2小时前, 5分钟前. They differ in what is older than a day.
std::string getTimeDescToDate(std::int64_t time);   // 3-9  8:05
std::string getTimeDescToDate2(std::int64_t time);  // 2天前
std::string getTimeDescToMail2(std::int64_t time);  // 3-9

}  // namespace corvanth::TimeUtil
