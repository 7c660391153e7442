// Collects what is logged while a test expects errors.
#pragma once

#include <string>

#include "platform/Log.h"

// Appends each logged message and a newline to its text. The sink holds this object's address, so
// copying is deleted and destruction restores the former sink.
class LogCatcher {
public:
    LogCatcher() {
        _former = nx::setLogSink([this](nx::LogLevel, std::string_view text) { _text.append(text) += '\n'; });
    }
    ~LogCatcher() { nx::setLogSink(_former); }
    LogCatcher(const LogCatcher&) = delete;
    LogCatcher& operator=(const LogCatcher&) = delete;

    const std::string& text() const { return _text; }

private:
    std::string _text;
    nx::LogSink _former;
};
