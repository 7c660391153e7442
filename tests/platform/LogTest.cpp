/*
 * Swaps in a sink that records level number and text, then restores the former one, after which a
 * second event must leave the record unchanged.
 */
#include "platform/Log.h"

#include <gtest/gtest.h>

#include <string>

TEST(Log, ReachesTheSinkInPlaceAndPutsTheFormerOneBack) {
    std::string heard;
    auto former = nx::setLogSink([&](nx::LogLevel level, std::string_view text) {
        heard += std::to_string(static_cast<int>(level)) + std::string(text);
    });
    nx::logEvent(nx::LogLevel::LL_WARN, "low on food");
    nx::setLogSink(former);
    nx::logEvent(nx::LogLevel::LL_DEBUG, "not for the test");
    EXPECT_EQ(heard, "1low on food");
}
