// From the logo into the game, and what happens when the line drops.
#include <gmock/gmock.h>

#include "package/global/GameData.h"
#include "tests/game/PlayedGame.h"

namespace corvanth {
namespace {

struct LoginTest : PlayedGame {
    void enterByHand(const std::string& account) {
        // Named in full because PlayedGame has a `tap` of its own, which hides the one of
        // TestGame.
        TestGame::tap(widget("LoginView", "eb_accountname"));
        engine->type(account);
        tap("LoginView", "btn_start");
        tap("LoginView", "btn_start");
        untilGameStart();
    }
    // Takes the first player in the server's world, so there must be one; the test asserts the
    // size before it calls this.
    Player& player() { return *server.world().players().begin()->second; }
};

TEST_F(LoginTest, ANameAndAServerLeadIntoTheGame) {
    startGame();
    EXPECT_FALSE(widget("LoginView", "wt_server").isVisible());
    enterByHand("云长");
    EXPECT_FALSE(game->UI.getIsOpenUI("LoginView"));
    EXPECT_TRUE(game->UI.getIsOpenUI("LoadingView"));
    EXPECT_EQ(gameData().getServerTime(), SERVER_TIME);
    ASSERT_EQ(server.world().players().size(), 1u);
    EXPECT_NE(player().name, "");
    // The loading screen is still open when the game starts and needs these frames to go.
    run(3);
    EXPECT_FALSE(game->UI.getIsOpenUI("LoadingView"));
    EXPECT_EQ(errors, "");
}

}  // namespace
}  // namespace corvanth
