// What the game writes to its log.
#pragma once

#include <string>
#include <string_view>

#include "platform/Log.h"

namespace corvanth {

void logError(std::string_view text);
void logWarn(std::string_view text);
void logInfo(std::string_view text);  // this one and the next only while the setting Debug is on
void logDebug(std::string_view text);

// The login's own trace, which its debug panel shows: each line with the time of day, joined by "<br/>".
void addLogMsg(std::string_view text);

// A log in channels: with the filter on, only what carries the keyword as its tag gets through.
class LogUtil {
public:
    explicit LogUtil(std::string keyword) : _enableFilter(!keyword.empty()), _keyWord(std::move(keyword)) {}

    void log(std::string_view text, std::string_view tag = {}, nx::LogLevel level = nx::LogLevel::LL_INFO) const {
        if (!_enableFilter || tag == _keyWord) nx::logEvent(level, text);
    }
    void logError(std::string_view text, std::string_view tag = {}) const { log(text, tag, nx::LogLevel::LL_ERROR); }
    void logWarn(std::string_view text, std::string_view tag = {}) const { log(text, tag, nx::LogLevel::LL_WARN); }
    void logInfo(std::string_view text, std::string_view tag = {}) const { log(text, tag, nx::LogLevel::LL_INFO); }

    void setEnableFilter(bool enable) { _enableFilter = enable; }
    void setKeyWord(std::string keyword) { _keyWord = std::move(keyword); }

private:
    bool _enableFilter;
    std::string _keyWord;
};

}  // namespace corvanth
