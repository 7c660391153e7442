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

TEST_F(Month, LetsAThriftyPlayerGrow) {
    constexpr int DAYS = 30;
    ThriftyPlayer thrifty(server, me);
    std::cout << ThriftyPlayer::HEADING;
    for (int day = 0; day < chanceSteps(DAYS); ++day) {
        thrifty.playADay();
        std::cout << thrifty.diary().back() << std::endl;
    }
    EXPECT_GE(thrifty.diary().at(DAYS - 1).cityLevel, 16);
}

}  // namespace
}  // namespace corvanth
