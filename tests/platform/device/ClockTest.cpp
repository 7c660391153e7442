/*
 * Checks the clock held, where time moves only through advance(), and running, where it follows
 * the system's time.
 */
#include "platform/device/Clock.h"

#include <gmock/gmock.h>

#include <cstdlib>
#include <ctime>

TEST(Clock, StandsStillForATestAndMovesByHand) {
    // POSIX counts zones westward, so CST-8 is eight hours ahead of UTC. Fixing it makes the local
    // date independent of the machine.
    setenv("TZ", "CST-8", 1);
    tzset();
    nx::Clock clock;
    clock.hold(1'700'000'000 - 1);  // 2023-11-15 06:13:19 in China
    const double start = clock.steadySeconds();
    clock.advance(0.75);
    // Whole seconds are rounded down: 0.75 changes nothing yet, and the next 0.25 completes the
    // second.
    EXPECT_EQ(clock.deviceSeconds(), 1'699'999'999);
    clock.advance(0.25);
    EXPECT_EQ(clock.deviceSeconds(), 1'700'000'000);
    EXPECT_DOUBLE_EQ(clock.steadySeconds() - start, 1);
    EXPECT_DOUBLE_EQ(clock.processTime(), clock.steadySeconds());
    const std::tm date = clock.localDate();
    EXPECT_EQ(date.tm_mday, 15);
    EXPECT_EQ(date.tm_hour, 6);
}

TEST(Clock, FollowsTheDeviceOtherwise) {
    nx::Clock clock;
    const double before = clock.steadySeconds();
    const std::int64_t earliest = std::time(nullptr) - 1;  // which may lag behind by a tick
    const std::int64_t seen = clock.deviceSeconds();
    EXPECT_THAT(seen, testing::AllOf(testing::Ge(earliest), testing::Le(std::time(nullptr) + 1)));
    EXPECT_GE(clock.steadySeconds(), before);
}
