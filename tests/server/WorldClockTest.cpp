/*
 * Checks in which order and at what time a WorldClock runs its planned work, and that World stops
 * before the end of what messages can tell. The first two tests share a global clock and a list to
 * which jobs add their name and time. Each of the two therefore begins with a fresh clock.
 */
#include "server/WorldClock.h"

#include <gmock/gmock.h>

#include <string>
#include <vector>

#include "server/Saving.h"
#include "server/World.h"

namespace corvanth {
namespace {

using testing::ElementsAre;

std::vector<std::string> ran;
WorldClock clock(0);  // NOLINT: hides that of the C library

void run(const std::string& what) { ran.push_back(what + "@" + std::to_string(clock.seconds())); }
WorldClock::Work note(const std::string& what) { return errand<run>(what); }

void build() {
    run("build");
    clock.after(10, note("next build"));
    // Planned for a time already past: it runs at 1030 within the same move, and the clock does
    // not go back to 0.
    clock.at(0, note("overdue"));
}

void fail() { throw std::runtime_error("no such hero"); }

TEST(WorldClock, RunsWhatFallsDueInOrderEachAtItsOwnTime) {
    clock = WorldClock(1000);
    clock.after(60, note("march"));
    clock.after(30, errand<build>());
    const auto dropped = clock.after(20, note("dropped"));
    clock.after(60, note("second march"));
    clock.after(61, note("later"));
    EXPECT_TRUE(clock.cancel(dropped));
    EXPECT_FALSE(clock.cancel(dropped));

    clock.moveTo(1060);
    EXPECT_THAT(ran, ElementsAre("build@1030", "overdue@1030", "next build@1040", "march@1060", "second march@1060"));
    EXPECT_EQ(clock.nextDue(), 1061);
    // A move into the past changes nothing.
    clock.moveTo(900);
    EXPECT_EQ(clock.now(), 1060);
}

TEST(WorldClock, GoesOnAfterAFailure) {
    clock = WorldClock(0);
    ran.clear();
    clock.after(1, errand<fail>());
    clock.after(2, note("march"));
    // The failing job is used up by the move that throws, so the second move goes on with the one
    // due at 2.
    EXPECT_THROW(clock.moveTo(5), std::runtime_error);
    clock.moveTo(5);
    EXPECT_THAT(ran, ElementsAre("march@2"));
}

// Midnight is planned at midnight: beyond the last one that a message can tell, it would come at once, without end.
TEST(WorldClock, StopsWhileMessagesCanStillTellTheTime) {
    constexpr double JANUARY_19_OF_2038 = 2'147'472'000;
    World world({JANUARY_19_OF_2038 - 60 * Calendar::DAY}, [](std::string_view) {});
    world.passTime(JANUARY_19_OF_2038 + Calendar::DAY);
    EXPECT_LT(world.clock.now(), JANUARY_19_OF_2038);
    EXPECT_GT(world.calendar.nextDay(), world.clock.now());
    EXPECT_EQ(world.clock.nextDue(), std::nullopt);
}

}  // namespace
}  // namespace corvanth
