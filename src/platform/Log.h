// The log: four levels, one sink that tests and the error overlay can replace.
#pragma once

#include <functional>
#include <string_view>

namespace nx {

enum class LogLevel { LL_ERROR, LL_WARN, LL_INFO, LL_DEBUG };

using LogSink = std::function<void(LogLevel, std::string_view)>;

// Any thread may log. Returns the sink that was in place, so that a test can put it back.
LogSink setLogSink(LogSink sink);
void logEvent(LogLevel level, std::string_view text);

}  // namespace nx
