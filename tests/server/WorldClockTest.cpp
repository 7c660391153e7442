#include "server/WorldClock.h"

#include <gmock/gmock.h>

#include <string>
#include <vector>

namespace corvanth {
namespace {

using testing::ElementsAre;

TEST(WorldClock, RunsWhatFallsDueInOrderEachAtItsOwnTime) {
    WorldClock clock(1000);
    std::vector<std::string> ran;
    auto note = [&](std::string what) {
        return [&, what] { ran.push_back(what + "@" + std::to_string(clock.seconds())); };
    };
    clock.after(60, note("march"));
    clock.after(30, [&] {
        note("build")();
        clock.after(10, note("next build"));
        clock.at(0, note("overdue"));
    });
    const auto dropped = clock.after(20, note("dropped"));
    clock.after(60, note("second march"));
    clock.after(61, note("later"));
    EXPECT_TRUE(clock.cancel(dropped));
    EXPECT_FALSE(clock.cancel(dropped));

    clock.moveTo(1060);
    EXPECT_THAT(ran, ElementsAre("build@1030", "overdue@1030", "next build@1040", "march@1060", "second march@1060"));
    EXPECT_EQ(clock.nextDue(), 1061);
    clock.moveTo(900);
    EXPECT_EQ(clock.now(), 1060);
}

TEST(WorldClock, GoesOnAfterAFailure) {
    WorldClock clock(0);
    bool ran = false;
    clock.after(1, [] { throw std::runtime_error("no such hero"); });
    clock.after(2, [&] { ran = true; });
    EXPECT_THROW(clock.moveTo(5), std::runtime_error);
    clock.moveTo(5);
    EXPECT_TRUE(ran);
}

}  // namespace
}  // namespace corvanth
