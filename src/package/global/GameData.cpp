/*
 * Keeps the server's time as an offset to the device's clock, and works out the days since opening
 * and the time stamps of log lines from it.
 */
#include "package/global/GameData.h"

#include <cstdio>
#include <ctime>

#include "platform/Engine.h"
#include "platform/device/Clock.h"

namespace corvanth {
namespace {

constexpr std::int64_t DAY = 86400;

std::int64_t midnightBefore(std::int64_t time) {
    std::tm date = nx::Clock::localDate(time);
    date.tm_hour = date.tm_min = date.tm_sec = 0;
    // Lets mktime find out whether summer time holds at midnight, which may differ from the given
    // moment.
    date.tm_isdst = -1;
    return std::mktime(&date);
}

std::int64_t deviceTime() { return nx::Engine::get().clock().deviceSeconds(); }

}  // namespace

std::int64_t GameData::getServerTime() const { return deviceTime() + serverTimeOffset; }

void GameData::setServerTime(std::int64_t serverTime) { serverTimeOffset = serverTime - deviceTime(); }

int GameData::getOpenDays() const {
    // Rounds up to whole days since the midnight before the opening: one second after it gives 1,
    // 86401 seconds give 2, and midnight itself gives 0.
    return static_cast<int>((getServerTime() - midnightBefore(openTime) + DAY - 1) / DAY);
}

void GameData::add(std::vector<std::string>& logs, std::size_t most, std::string_view text) const {
    // Drops the oldest line to make room, so most must be above zero.
    if (logs.size() >= most) logs.erase(logs.begin());
    const std::tm now = nx::Clock::localDate(getServerTime());
    char time[16];
    std::snprintf(time, sizeof time, "%02d:%02d:%02d:", now.tm_hour, now.tm_min, now.tm_sec);
    logs.push_back(time + std::string(text));
}

}  // namespace corvanth
