// Thirty days of a player who pays nothing. CORVANTH_SEED takes another world, CORVANTH_LONGER so many more days.
#include <gmock/gmock.h>

#include <iostream>

#include "server/features/neighbours/Raids.h"
#include "tests/server/PlayedWorld.h"
#include "tests/server/features/SiegeDiary.h"
#include "tests/server/features/ThriftyPlayer.h"
#include "tests/support/WildMessages.h"

namespace corvanth {
namespace {

// The base world is built with lords and with the chance seed moved on by further, so two months
// with different numbers play with different luck. The raids are switched on in the body, when the
// world already stands.
struct Month : PlayedWorld {
    explicit Month(int further = 0) : PlayedWorld(true, chanceSeed() + further) {
        world.state<RaidRules>().areOn = true;
    }

    std::int64_t fought() const { return std::ssize(sieges.sieges()); }

    ThriftyPlayer thrifty{server, me};
    const SiegeDiary sieges{player};
};

TEST_F(Month, LetsAThriftyPlayerGrowAndResistsHim) {
    constexpr int DAYS = 30, EASY_DAYS = 14;
    std::set<Odds> shown;
    std::cout << ThriftyPlayer::HEADING;
    // chanceSteps may ask for more days than thirty, so the loop counts to its answer and not to
    // DAYS.
    for (int day = 1; day <= chanceSteps(DAYS); ++day) {
        SCOPED_TRACE("day " + std::to_string(day));
        thrifty.playADay();
        const ThriftyPlayer::Day& today = thrifty.diary().back();
        std::cout << today << std::endl;
        shown.insert(today.odds.begin(), today.odds.end());
        // The first fourteen days only add their words to shown; from the fifteenth on each day
        // must also leave him something hard to beat.
        if (day <= EASY_DAYS) continue;
        EXPECT_GT(oddsAgainst(today.monster, today.march), Odds::Crushing);
        EXPECT_GT(oddsAgainst(today.stronghold, today.march), Odds::Even);
        EXPECT_GT(today.won, today.lost);
    }
    EXPECT_EQ(shown.size(), 5u) << "of the words for his chances";
    // Index 29 is the thirtieth day, however many days were played, so a longer run does not move
    // this check.
    EXPECT_EQ(thrifty.diary().at(DAYS - 1).chapter, 0) << "he has not come to the end of the story";

    std::cout << sieges;
    EXPECT_GE(fought(), 15);
    EXPECT_GT(sieges.held(), 0);
    EXPECT_LT(sieges.held(), fought());
    // The division rounds down: of 15 sieges at least 15 * 9 / 10 = 13 must be forgotten in a day.
    EXPECT_GE(sieges.forgottenInADay(), fought() * 9 / 10);
    EXPECT_GT(sieges.onAllies(), 0);
}

// Most of a month in a world of its own: what care is worth shows in the second half.
struct Besieged : Month {
    // Care is set before the first day is played, and the whole month passes in the constructor,
    // so the diary can be read as soon as the object stands.
    Besieged(ThriftyPlayer::Care care, int further) : Month(further) {
        thrifty.care = care;
        for (int day = 0; day < 25; ++day) thrifty.playADay();
        std::cout << sieges;
    }
    // The fixture is made by hand and not by TEST_F, so it must fill in the pure virtual body of a
    // gtest test to be constructible.
    void TestBody() override {}
};

// Of two worlds together, since luck rules a single one.
std::int64_t percentHeld(ThriftyPlayer::Care care) {
    constexpr int WORLDS = 2;
    std::int64_t held = 0, fought = 0;
    // Both kinds of care are played in the same two seeds, 0 and 1 further, so that luck differs
    // less between them.
    for (int further = 0; further < WORLDS; ++further) {
        const Besieged city(care, further);
        held += city.sieges.held();
        fought += city.fought();
    }
    std::cout << held << " of " << fought << " sieges withstood\n";
    // Both worlds are summed before the division, so the one with more sieges weighs more: 7 of 12
    // gives 58. Without any siege the divisor is 1 and the answer 0.
    return 100 * held / std::max<std::int64_t>(fought, 1);
}

TEST(Sieges, AreMostlyWithstoodByAKeptCityAndLessByANeglectedOne) {
    const std::int64_t kept = percentHeld(ThriftyPlayer::Care::Everything),
                       neglected = percentHeld(ThriftyPlayer::Care::None);
    EXPECT_GT(kept, 50);
    EXPECT_LT(neglected, kept);
}

}  // namespace
}  // namespace corvanth
