/*
 * Converts moments to calendar dates and back, finds the bounds of days, and writes moments and
 * durations as text. Moments pass through getTimeYMDHM into a Date, and toTime leads back from
 * changed fields; durations are split by whole and rest, mostly by way of getDHMSByTime. Two
 * clocks give the present: the device's for getTodayTime and getNextDayTime, the server's for
 * isToday, getRemainTime, the current month and all ages.
 */
#include "core/utils/TimeUtil.h"

#include <algorithm>
#include <cstdarg>
#include <cstdio>
#include <ctime>

#include "config/Lang.h"
#include "config/Texts.h"
#include "core/GameMode.h"
#include "core/base/ServerClock.h"
#include "platform/Engine.h"
#include "platform/device/Clock.h"

namespace corvanth::TimeUtil {
namespace {

constexpr std::int64_t DAY = 86400, HOUR = 3600, MINUTE = 60;
constexpr int TEXT_DAY = 8103;

// Rounded down: what lies before a moment counts backwards from it.
constexpr std::int64_t whole(std::int64_t seconds, std::int64_t unit) {
    // Division in C++ rounds towards zero, so a negative remainder takes one more off: -1 second
    // is minute -1, not minute 0.
    return seconds / unit - (seconds % unit < 0 ? 1 : 0);
}
// From 0 to unit - 1, also for negative seconds: -1 with a unit of 60 gives 59.
constexpr int rest(std::int64_t seconds, std::int64_t unit) {
    return static_cast<int>(seconds - whole(seconds, unit) * unit);
}

// Text beyond 127 bytes is cut off. The attribute lets the compiler check values against the
// format, which is why callers cast 64-bit values to long long for %lld.
[[gnu::format(printf, 1, 2)]] std::string print(const char* format, ...) {
    char text[128];
    va_list values;
    va_start(values, format);
    std::vsnprintf(text, sizeof text, format, values);
    va_end(values);
    return text;
}

std::int64_t deviceNow() { return nx::Engine::get().clock().deviceSeconds(); }

// A day or month beyond the last runs on into the next.
std::int64_t toTime(const Date& date) {
    std::tm tm{};
    tm.tm_year = date.year - 1900;
    tm.tm_mon = date.month - 1;
    tm.tm_mday = date.day;
    tm.tm_hour = date.hour;
    tm.tm_min = date.min;
    tm.tm_sec = date.sec;
    // Lets mktime find out whether daylight saving applies on that date; a fixed 0 would put
    // summer moments an hour off where it does.
    tm.tm_isdst = -1;
    return std::mktime(&tm);
}

// Nothing for what is older than a day.
std::string recentAge(std::int64_t age) {
    // An age of 7199 seconds gives one hour, since the rest is cut. Less than a minute still
    // counts as one minute.
    if (age >= DAY) return {};
    if (age >= HOUR) return std::to_string(age / HOUR) + "小时前";
    return std::to_string(std::max<std::int64_t>(age / MINUTE, 1)) + "分钟前";
}

// A moment ahead of the server's clock has age 0 and so reads as one minute ago.
std::int64_t ageOf(std::int64_t time) { return std::max<std::int64_t>(Game->ServerClock.now() - time, 0); }

}  // namespace

std::int64_t getTodayTime(int hour) { return GetTodayTime2(deviceNow(), hour); }

std::int64_t getNextDayTime(int hour) {
    Date date = getTimeYMDHM(deviceNow());
    // Counts a calendar day on instead of adding 86400 seconds, so the hour stays right across a
    // change of daylight saving. December 32 becomes January 1.
    return toTime({date.year, date.month, date.day + 1, hour});
}

std::int64_t GetTodayTime2(std::int64_t time, int hour) { return GetTudayTimeByTime(time, hour); }

std::int64_t GetTudayTimeByTime(std::int64_t time, int hour, int minute, int second) {
    const Date date = getTimeYMDHM(time);
    return toTime({date.year, date.month, date.day, hour, minute, second});
}

std::int64_t getZeroTime(std::int64_t time) { return GetTudayTimeByTime(time); }

std::int64_t getNextDayZeroTime(std::int64_t time) {
    const Date date = getTimeYMDHM(time);
    return toTime({date.year, date.month, date.day + 1});
}

bool isToday(std::int64_t time) { return isSameDate(time, Game->ServerClock.now()); }

// Compares the midnights that begin both days, by the device's calendar even when isToday passes
// the server's time.
bool isSameDate(std::int64_t a, std::int64_t b) { return getZeroTime(a) == getZeroTime(b); }

std::string getCurMonthDays(std::int64_t time) {
    const Date date = getTimeYMDHM(time);
    // Day 0 of the next month is the last day of this one: for February 2026, March 0 becomes
    // February 28. In December the month is 13, which mktime carries into the next year.
    return std::to_string(getTimeYMDHM(toTime({date.year, date.month + 1, 0})).day);
}

std::string getCurMonthDays() { return getCurMonthDays(Game->ServerClock.now()); }

Date getTimeYMDHM(std::int64_t time) {
    // std::tm counts years from 1900 and months from 0; toTime takes the same offsets off again.
    const std::tm tm = nx::Clock::localDate(time);
    return {tm.tm_year + 1900, tm.tm_mon + 1, tm.tm_mday, tm.tm_hour, tm.tm_min, tm.tm_sec};
}

StringTime getTimeByString(std::string_view digits) {
    // Takes digits off the front, and gives 0 once none are left, so a date without a time means
    // midnight. The characters are not checked: the caller must pass digits only.
    const auto take = [&digits](std::size_t length) {
        int number = 0;
        for (char digit : digits.substr(0, length)) number = number * 10 + (digit - '0');
        // Removing more than is left would be undefined, hence the smaller of the two.
        digits.remove_prefix(std::min(length, digits.size()));
        return number;
    };
    Date date;
    date.year = take(4);
    // The order of the fields here is their order in the text.
    for (int* field : {&date.month, &date.day, &date.hour, &date.min, &date.sec}) *field = take(2);
    return {toTime(date), date};
}

DHMS getDHMSByTime(std::int64_t seconds) {
    // 90061 seconds leave 3661 for the day, which gives 1 day, 1 hour, 1 minute and 1 second.
    const int ofDay = rest(seconds, DAY);
    return {whole(seconds, DAY), ofDay / 3600, ofDay / 60 % 60, ofDay % 60};
}

std::string getHMSByTime(std::int64_t seconds) {
    const DHMS parts = getDHMSByTime(seconds);
    // Hours come from the whole duration, not from the parts, so they run on past 24.
    return print("%02lld:%02d:%02d", static_cast<long long>(whole(seconds, HOUR)), parts.minutes, parts.seconds);
}

std::string getHMSByTime2(std::int64_t seconds) {
    const DHMS parts = getDHMSByTime(seconds);
    // The hours appear from 3600 seconds on.
    return whole(seconds, HOUR) > 0 ? getHMSByTime(seconds) : print("%02d:%02d", parts.minutes, parts.seconds);
}

std::string getMSByTime(std::int64_t seconds) {
    return print("%02lld:%02d", static_cast<long long>(whole(seconds, MINUTE)), rest(seconds, MINUTE));
}

std::string getMSByTime2(std::int64_t seconds) {
    return print("%02lld分%02d秒", static_cast<long long>(whole(seconds, MINUTE)), rest(seconds, MINUTE));
}

std::string getMSByTime3(std::int64_t seconds) {
    return print("%lld分%d秒", static_cast<long long>(whole(seconds, MINUTE)), rest(seconds, MINUTE));
}

std::string getBuildRemainTime(std::int64_t seconds) {
    const std::int64_t days = whole(seconds, DAY);
    // Only the rest of the day goes on, so the hours after the day count stay below 24.
    return (days > 0 ? std::to_string(days) + "天" : "") + getHMSByTime(rest(seconds, DAY));
}

std::string getRemainTime2(std::int64_t seconds) {
    const DHMS parts = getDHMSByTime(seconds);
    // From one day on, minutes and seconds are dropped.
    if (parts.days > 0) return std::to_string(parts.days) + print("天%d小时", parts.hours);
    return print("%d小时%d分%d秒", parts.hours, parts.minutes, parts.seconds);
}

std::string getRemainTime3(std::int64_t seconds) {
    const DHMS parts = getDHMSByTime(seconds);
    if (parts.days > 0) return std::to_string(parts.days) + print("天%02d时", parts.hours);
    return parts.hours > 0 ? print("%02d时%02d分", parts.hours, parts.minutes)
                           : print("%02d分%02d秒", parts.minutes, parts.seconds);
}

std::string getRemainTime4(std::int64_t minutes) {
    // Takes minutes, not seconds: 125 gives 2 hours and 5 minutes.
    return std::to_string(whole(minutes, 60)) + print("小时%d分钟", rest(minutes, 60));
}

std::string getRemainTime6(std::int64_t seconds) {
    const DHMS parts = getDHMSByTime(seconds);
    return std::to_string(parts.days) + print("天%02d小时%02d分钟%02d秒", parts.hours, parts.minutes, parts.seconds);
}

std::string getTimeInShow(std::int64_t seconds) {
    // Must run from the largest unit to the smallest, as the first that fits is taken: 7300
    // seconds stop at HOUR and give 2. What is below a minute falls through to seconds.
    static constexpr struct {
        std::int64_t seconds;
        int text;
    } UNITS[] = {{DAY, TEXT_DAY}, {HOUR, Texts::HOURS}, {MINUTE, Texts::MINUTES}};
    for (const auto& unit : UNITS)
        if (seconds >= unit.seconds) return std::to_string(seconds / unit.seconds) + lang(unit.text);
    return std::to_string(seconds) + lang(Texts::SECONDS);
}

std::string getRemainTime(std::int64_t end) {
    const DHMS parts = getDHMSByTime(end - Game->ServerClock.now());
    if (parts.days > 0) return std::to_string(parts.days) + "天";
    return print("%d时%d分%d秒", parts.hours, parts.minutes, parts.seconds);
}

std::string getRemainTime5(std::int64_t time) {
    const Date date = getTimeYMDHM(time);
    return print("%d年%d月%d日", date.year, date.month, date.day);
}

std::string getRemainTime7(std::int64_t time) {
    const Date date = getTimeYMDHM(time);
    return print("%d-%d-%d", date.year, date.month, date.day);
}

std::string timestampToDate(std::int64_t time) {
    const Date date = getTimeYMDHM(time);
    return print("%d/%02d/%02d", date.year, date.month, date.day);
}

std::string getTimeDescToMail(std::int64_t time) {
    const Date date = getTimeYMDHM(time);
    return print("%d-%02d-%02d  %02d:%02d:%02d", date.year, date.month, date.day, date.hour, date.min, date.sec);
}

std::string getTimeDescToDate(std::int64_t time) {
    const std::int64_t age = ageOf(time);
    const Date date = getTimeYMDHM(time);
    // The age follows the server's clock, the written date the device's calendar.
    return age < DAY ? recentAge(age) : print("%d-%d  %d:%02d", date.month, date.day, date.hour, date.min);
}

std::string getTimeDescToDate2(std::int64_t time) {
    const std::int64_t age = ageOf(time);
    // Counts full spans of 24 hours, not midnights passed: 47 hours are one day ago.
    return age < DAY ? recentAge(age) : std::to_string(age / DAY) + "天前";
}

std::string getTimeDescToMail2(std::int64_t time) {
    const std::int64_t age = ageOf(time);
    const Date date = getTimeYMDHM(time);
    return age < DAY ? recentAge(age) : print("%d-%d", date.month, date.day);
}

}  // namespace corvanth::TimeUtil
