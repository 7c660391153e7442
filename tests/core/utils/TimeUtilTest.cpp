/*
 * Checks how times are written and reckoned. Durations and calendar days need nothing but their
 * arguments, so those tests run without a game. Ages and times of today depend on the present,
 * which comes from the ServerClock, so they run in a TestGame with a fixed hour.
 */
#include "core/utils/TimeUtil.h"

#include "core/base/ServerClock.h"
#include "platform/device/Clock.h"
#include "tests/core/TestGame.h"

namespace corvanth {
namespace {

using namespace TimeUtil;

constexpr std::int64_t DAY = 86400;

TEST(TimeUtil, WritesDurations) {
    // Hours go on past a day in getHMSByTime: 90061 = 25 * 3600 + 61. The number is in seconds
    // except for getRemainTime4, which reads minutes: 125 = 2 * 60 + 5.
    const struct {
        std::string (*format)(std::int64_t);
        std::int64_t seconds;
        const char* text;
    } CASES[] = {
        {getHMSByTime, 90061, "25:01:01"},
        {getHMSByTime2, 3599, "59:59"},
        {getHMSByTime2, 3600, "01:00:00"},
        {getMSByTime, 5405, "90:05"},
        {getMSByTime2, 65, "01分05秒"},
        {getMSByTime3, 65, "1分5秒"},
        {getBuildRemainTime, 90061, "1天01:01:01"},
        {getBuildRemainTime, 59, "00:00:59"},
        {getRemainTime2, 90061, "1天1小时"},
        {getRemainTime2, 3661, "1小时1分1秒"},
        {getRemainTime3, 90061, "1天01时"},
        {getRemainTime3, 86399, "23时59分"},
        {getRemainTime3, 59, "00分59秒"},
        {getRemainTime4, 125, "2小时5分钟"},
        {getRemainTime6, 90061, "1天01小时01分钟01秒"},
    };
    for (const auto& c : CASES) EXPECT_EQ(c.format(c.seconds), c.text);
}

TEST(TimeUtil, DaysRollOverMonthsAndYears) {
    const StringTime eve = getTimeByString("20241231235959"), leap = getTimeByString("20240215");
    EXPECT_EQ(eve.date, (Date{2024, 12, 31, 23, 59, 59}));
    EXPECT_EQ(getTimeYMDHM(eve.time), eve.date);
    // The eve is one second before midnight, so the next day begins at + 1 and its own day one DAY
    // before that.
    EXPECT_EQ(getNextDayZeroTime(eve.time), eve.time + 1);
    EXPECT_EQ(getZeroTime(eve.time), eve.time + 1 - DAY);
    EXPECT_FALSE(isSameDate(eve.time, eve.time + 1));
    EXPECT_EQ(getCurMonthDays(leap.time), "29");
    EXPECT_EQ(getCurMonthDays(eve.time), "31");
    EXPECT_EQ(getTimeDescToMail(eve.time), "2024-12-31  23:59:59");
    EXPECT_EQ(timestampToDate(leap.time), "2024/02/15");
    EXPECT_EQ(getRemainTime5(leap.time), "2024年2月15日");
}

using TimeUtilGame = TestGame;

TEST_F(TimeUtilGame, AgesCountOnTheServersClock) {
    const std::int64_t now = getTimeByString("20260309120000").time;
    // Anything reckoned on the device's clock would be more than eight minutes off and miss the
    // texts below.
    engine->clock().hold(now - 500);  // the device is late
    Game->ServerClock.setNow(now);
    EXPECT_EQ(getTimeDescToDate2(now - 30), "1分钟前");
    // Less than a minute, even if still to come, reads as one minute ago.
    EXPECT_EQ(getTimeDescToDate2(now + 30), "1分钟前");
    EXPECT_EQ(getTimeDescToDate2(now - 7300), "2小时前");
    EXPECT_EQ(getTimeDescToDate2(now - 2 * DAY), "2天前");
    EXPECT_EQ(getTimeDescToMail2(now - 2 * DAY), "3-7");
    EXPECT_EQ(getTimeDescToDate(now - 2 * DAY + 307), "3-7  12:05");
    EXPECT_EQ(getRemainTime(now + 3661), "1时1分1秒");
    EXPECT_EQ(getTodayTime(13), now + 3600);
    // It is exactly twelve now, and the next twelve is tomorrow's.
    EXPECT_EQ(getNextDayTime(12), now + DAY);
}

}  // namespace
}  // namespace corvanth
