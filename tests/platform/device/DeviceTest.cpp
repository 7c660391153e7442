#include "platform/device/Device.h"

#include <gtest/gtest.h>

#include "platform/GameThread.h"
#include "platform/device/VideoPlayer.h"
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

TEST(VideoPlayer, ReportsOneEndAndNoneToThoseWhoAreGone) {
    LogCatcher log;
    nx::GameThread game;
    std::string events;
    auto hear = [&](nx::VideoPlayer::Event event) { events += std::to_string(event); };
    nx::VideoPlayer player(game, hear);
    player.play("video/start.mp4");
    EXPECT_EQ(events, "");
    game.pump();
    player.stop();
    EXPECT_EQ(events, "3");
    player.play("video/start.mp4");
    player.stop();
    { nx::VideoPlayer(game, hear).play("video/start.mp4"); }
    game.pump();
    EXPECT_EQ(events, "32");
}
