/*
 * Messages from all threads pass through one replaceable sink, which runs with the lock held, so
 * two messages do not mix. A sink must not log or replace the sink itself: the mutex is not
 * recursive.
 */
#include "platform/Log.h"

#include <cstdio>
#include <mutex>
#include <utility>

namespace nx {
namespace {

void toConsole(LogLevel level, std::string_view text) {
    static constexpr const char* NAMES[] = {"error", "warning", "info", "debug"};
    std::fprintf(stderr, "[%s] %.*s\n", NAMES[static_cast<int>(level)], static_cast<int>(text.size()), text.data());
}

std::mutex sinkLock;
LogSink sink = toConsole;

}  // namespace

LogSink setLogSink(LogSink replacement) {
    std::lock_guard lock(sinkLock);
    return std::exchange(sink, replacement ? std::move(replacement) : toConsole);
}

void logEvent(LogLevel level, std::string_view text) {
    std::lock_guard lock(sinkLock);
    sink(level, text);
}

}  // namespace nx
