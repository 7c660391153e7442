/*
 * Reads and sets the time through the shared ServerClock, derives the day count from it and stamps
 * log entries with it.
 */
#include "package/common/global/model/GameData.h"

#include <cstdio>
#include <ctime>

#include "core/GameMode.h"
#include "core/base/ServerClock.h"
#include "core/utils/TimeUtil.h"
#include "platform/device/Clock.h"

namespace corvanth {
namespace {

constexpr std::int64_t DAY = 86400;

}  // namespace

std::int64_t GameData::getServerTime() const { return Game->ServerClock.now(); }

void GameData::setServerTime(std::int64_t serverTime) { Game->ServerClock.setNow(serverTime); }

int GameData::getOpenDays() const {
    // Rounds up to whole days: 36000 seconds after the opening day's zero time give (36000 +
    // 86399) / 86400 = 1, and 90000 give 2.
    return static_cast<int>((getServerTime() - TimeUtil::getZeroTime(openTime) + DAY - 1) / DAY);
}

void GameData::add(std::vector<std::string>& logs, std::size_t most, std::string_view text) const {
    // The oldest entry goes first, so the list stays within most, which must be at least 1.
    if (logs.size() >= most) logs.erase(logs.begin());
    const std::tm now = nx::Clock::localDate(getServerTime());
    char time[16];
    std::snprintf(time, sizeof time, "%02d:%02d:%02d:", now.tm_hour, now.tm_min, now.tm_sec);
    logs.push_back(time + std::string(text));
}

}  // namespace corvanth
