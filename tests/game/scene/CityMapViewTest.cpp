/*
 * Checks that a ground picture of the city is freed on the way back to the login and is in use
 * again after the next entry; weak pointers keep the test from holding it alive.
 */
#include "package/land/city/view/citymap/CityMapView.h"

#include "package/top/login/LoginController.h"
#include "platform/gfx/Picture.h"
#include "tests/game/PlayedGame.h"

namespace corvanth {
namespace {

TEST_F(PlayedGame, TheGroundGoesWithThePlayerAndComesBack) {
    const auto ground = [&] { return std::weak_ptr(engine->pictures().get("map/50/front/pic1_1.csprite")); };
    enterGame();
    const auto before = ground();
    EXPECT_FALSE(before.expired());
    ctrl<LoginController>().doBackLogin();
    run(2);
    EXPECT_TRUE(before.expired());
    enterGame();
    EXPECT_GT(ground().use_count(), 1) << "it is on show, not only on hand";
}

}  // namespace
}  // namespace corvanth
