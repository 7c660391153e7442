// The game under a player who does anything.
#include "package/wars/mapmenus/PopupController.h"
#include "tests/game/whole/RandomPlayer.h"
#include "tests/support/WildMessages.h"

namespace corvanth {
namespace {

struct RandomPlay : RandomPlayer, testing::WithParamInterface<Standing> {
    void TearDown() override {
        ctrl<PopupController>().closeMenu();  // or the camera may follow a march, and never rest
        RandomPlayer::TearDown();
    }
};

TEST_P(RandomPlay, FindsNoErrorAndNoScreenThatCannotBeLeft) {
    beginAs(GetParam());
    playOn(chanceSteps(300));
    reportScreens();
    EXPECT_GT(opened.size(), 25u) << "the play has stuck somewhere";
}

// On a phone's line, from a server that says no more than it must.
TEST_P(RandomPlay, FindsNoErrorOnASlowLineToAPlainServer) {
    beginAs(GetParam());
    slowLine(0.3f, 0.5f);
    plainServer();
    playOn(chanceSteps(150));
    reportScreens();
    EXPECT_GT(opened.size(), 20u) << "the play has stuck somewhere";
}

INSTANTIATE_TEST_SUITE_P(, RandomPlay,
                         testing::Values(Standing::Newcomer, Standing::LoneLord, Standing::Member, Standing::Leader),
                         testing::PrintToStringParamName());

}  // namespace
}  // namespace corvanth
