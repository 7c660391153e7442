/*
 * Checks that clipboard, screen density and memory use work without a window, while opening a link
 * reports failure.
 */
#include "platform/device/Device.h"

#include <gtest/gtest.h>

#include "tests/platform/LogCatcher.h"

TEST(Device, WorksWithoutAWindow) {
    LogCatcher log;
    nx::Device device;
    device.setClipboard("坐标 120,45");
    EXPECT_EQ(device.clipboard(), "坐标 120,45");
    EXPECT_FALSE(device.openUrl("https://example.com/"));
    EXPECT_FALSE(device.isPhone());
    EXPECT_GT(device.screenDensity(), 0);
    EXPECT_GT(device.usedMemory(), 100'000u);
}
