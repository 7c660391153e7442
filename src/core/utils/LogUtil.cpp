/*
 * Sends texts to the engine's log by level, holding back info and debug unless the Debug setting
 * is on, and keeps a separate trace in the Game object.
 */
#include "core/utils/LogUtil.h"

#include <cstdio>

#include "core/GameMode.h"
#include "platform/Engine.h"
#include "platform/device/Clock.h"

namespace corvanth {
namespace {

// Without a Game object this is false, so info and debug texts are dropped.
bool isDebug() { return Game && Game->Settings.Debug; }

}  // namespace

void logError(std::string_view text) { nx::logEvent(nx::LogLevel::LL_ERROR, text); }
void logWarn(std::string_view text) { nx::logEvent(nx::LogLevel::LL_WARN, text); }
void logInfo(std::string_view text) {
    if (isDebug()) nx::logEvent(nx::LogLevel::LL_INFO, text);
}
void logDebug(std::string_view text) {
    if (isDebug()) nx::logEvent(nx::LogLevel::LL_DEBUG, text);
}

void addLogMsg(std::string_view text) {
    const std::tm now = nx::Engine::get().clock().localDate();
    char time[16];
    std::snprintf(time, sizeof time, "%02d:%02d:%02d  ", now.tm_hour, now.tm_min, now.tm_sec);
    std::string& trace = Game->logDebugMsg;
    // The break goes before each line but the first, so the trace does not end with one.
    if (!trace.empty()) trace += "<br/>";
    trace += time;
    trace += text;
}

}  // namespace corvanth
