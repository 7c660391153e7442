// Thirty days of a player who pays nothing. CORVANTH_SEED takes another world, CORVANTH_LONGER so many more days.
#include <gmock/gmock.h>

#include <iostream>

#include "tests/server/PlayedWorld.h"
#include "tests/server/features/ThriftyPlayer.h"
#include "tests/support/WildMessages.h"

namespace corvanth {
namespace {

struct Month : PlayedWorld {
    Month() : PlayedWorld(true, chanceSeed()) {}
};

TEST_F(Month, LetsAThriftyPlayerGrowAndResistsHim) {
    constexpr int DAYS = 30, EASY_DAYS = 14;
    ThriftyPlayer thrifty(server, me);
    std::set<Odds> shown;
    std::cout << ThriftyPlayer::HEADING;
    for (int day = 1; day <= chanceSteps(DAYS); ++day) {
        SCOPED_TRACE("day " + std::to_string(day));
        thrifty.playADay();
        const ThriftyPlayer::Day& today = thrifty.diary().back();
        std::cout << today << std::endl;
        shown.insert(today.odds.begin(), today.odds.end());
        if (day <= EASY_DAYS) continue;
        EXPECT_GT(oddsAgainst(today.monster, today.march), Odds::Crushing);
        EXPECT_GT(oddsAgainst(today.stronghold, today.march), Odds::Even);
        EXPECT_GT(today.won, today.lost);
    }
    EXPECT_EQ(shown.size(), 5u) << "of the words for his chances";
    EXPECT_EQ(thrifty.diary().at(DAYS - 1).chapter, 0) << "he has not come to the end of the story";
}

}  // namespace
}  // namespace corvanth
