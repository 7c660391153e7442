// What all features build on: deeds, refusals, the order of entering, days, chance.
#include "server/World.h"

#include <gmock/gmock.h>

#include "protocol/ItemProtocol.h"
#include "server/Deeds.h"
#include "server/GameServer.h"
#include "tests/server/Guest.h"

namespace corvanth {
namespace {

using testing::ElementsAre;

constexpr int HOUR = Calendar::HOUR, DAY = Calendar::DAY;
constexpr int SUNDAY = 1'704'585'600;  // 7 January 2024, 0:00 UTC

struct WorldTest : testing::Test {
    std::vector<std::string> seen;
    const World::Log log = [this](std::string_view text) { seen.emplace_back(text); };
    // At UTC+8 it is Sunday 8:00 here, so the first local midnight, that of Monday, is 16 hours
    // off.
    World world{{.time = SUNDAY, .utcOffset = 8 * HOUR}, log};
};

TEST_F(WorldTest, AListenerThatFailsHarmsNobodyElse) {
    // Registered first, so that the entry of the next listener proves that announce goes on after
    // an exception. The one for Deed::Spied must stay silent, as a deed reaches only the listeners
    // of its own type.
    world.listen([](const Deed::Healed&) { throw Refusal{7}; });
    world.listen([&](const Deed::Healed& deed) { seen.push_back("healed " + std::to_string(deed.num)); });
    world.listen([&](const Deed::Spied&) { seen.push_back("spied"); });
    world.announce(Deed::Healed{world.createPlayer("赵云"), 3});
    EXPECT_THAT(seen, ElementsAre("a listener failed: refused with text 7", "healed 3"));
}

TEST_F(WorldTest, WhoEntersHearsTheStagesInTheirOrder) {
    const auto tell = [&](Entering stage, const char* what) {
        world.onEnter(stage, [this, what](Player&) { seen.push_back(what); });
    };
    // Registered out of order on purpose: what counts is the stage, so the guild, registered last,
    // is heard first.
    tell(Entering::Heroes, "heroes");
    tell(Entering::Talents, "talents");
    tell(Entering::EndOfData, "end");
    tell(Entering::King, "king");
    tell(Entering::Equipment, "equipment");
    tell(Entering::Guild, "guild");
    world.listen([&](const Deed::Entered&) { seen.push_back("entered"); });
    world.listen([&](const Deed::Left&) { seen.push_back("left"); });
    Guest(world, "赵云").leave();
    EXPECT_THAT(seen, ElementsAre("guild", "king", "equipment", "talents", "end", "heroes", "entered", "left"));
}

TEST_F(WorldTest, DaysAndWeeksChangeAtLocalMidnightAndOnlyOnce) {
    world.createPlayer("赵云");
    const auto note = [&](std::string what) {
        seen.push_back(what + "@" + std::to_string((world.clock.seconds() - SUNDAY) / HOUR));
    };
    world.listen([&](const Deed::NewDay&) { note("day"); });
    world.listen([&](const Deed::NewWeek&) { note("week"); });
    world.passTime(SUNDAY + 40 * HOUR);
    // Hour 40 was Tuesday's midnight at UTC+8; at UTC+7 it is 23:00 on Monday. Tuesday must not
    // begin again at hour 41, so the next change is Wednesday's, at 17 + 48 = 65.
    world.setZone(7 * HOUR);  // it is Monday again for an hour
    world.passTime(SUNDAY + 3 * DAY);
    EXPECT_THAT(seen, ElementsAre("week@16", "day@16", "day@40", "day@65"));
    EXPECT_EQ(world.calendar.daysOpen(), 3);
}

TEST_F(WorldTest, ARefusalOrMistakeReachesThePlayerWithItsReply) {
    GameServer server({.startTime = SUNDAY, .log = log});
    // The second argument is the reply that goes out when the handler throws; a handler that
    // returns, as for id 3, sends nothing by itself.
    server.on(
        [](Player&, const CS_EXCHANGE& msg) {
            if (msg.id == 1) throw Refusal{4519, {"5"}};
            if (msg.id == 2) throw std::logic_error("oops");
        },
        SC_EXCHANGE{FAILURE});
    Guest me(server.world(), "赵云");
    EXPECT_EQ(me.ask(CS_EXCHANGE{.id = 1}), 4519);
    EXPECT_EQ(me.last<SC_SYS_ERROR>().params.at(0).param, "5");
    EXPECT_EQ(me.last<SC_EXCHANGE>().res, FAILURE);
    EXPECT_EQ(me.ask(CS_EXCHANGE{.id = 2}), REFUSED::FAILED);
    EXPECT_EQ(me.last<SC_EXCHANGE>().res, FAILURE);
    EXPECT_EQ(me.ask(CS_EXCHANGE{.id = 3}), 0);
    EXPECT_TRUE(me.messages.empty());
    // Only the unexpected exception is logged; a Refusal is an ordinary answer.
    EXPECT_THAT(seen, ElementsAre("CS_EXCHANGE failed: oops"));
}

TEST(Random, DrawsByWeight) {
    const std::pair<int, int> pool[] = {{0, 0}, {1, 1}, {2, 0}, {3, 3}};
    int drawn[4] = {};
    Random random(1);
    for (int i = 0; i < 4000; ++i) ++drawn[random.pick(pool, &std::pair<int, int>::second).first];
    // Weight 3 of 4 in all gives about 3000 of 4000 draws; the fixed seed makes the outcome the
    // same on each run.
    EXPECT_EQ(drawn[0] + drawn[2], 0);
    EXPECT_NEAR(drawn[3], 3000, 100);
}

}  // namespace
}  // namespace corvanth
