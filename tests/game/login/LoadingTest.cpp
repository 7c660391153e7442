// The loading screens between login, city and world.
#include <gmock/gmock.h>

#include <atomic>

#include "core/events/CityEvents.h"
#include "package/common/loading/LoadingController.h"
#include "platform/gfx/Picture.h"
#include "tests/game/PlayedGame.h"

namespace corvanth {
namespace {

// Measures how long the loading screens stay, whom they tell when they close and when the first
// entry into the city is announced. A test shows a screen, runs the game for some seconds and
// looks at isLoading and at what was counted meanwhile. The handler is added before the game
// starts, so no entry can be missed. PaintedLoading builds on this with a picture that is held
// back, to see the screen wait for it.
struct LoadingTest : PlayedGame {
    explicit LoadingTest(nx::Engine::Options options = {}) : PlayedGame(options) {
        addGlobalEventHandler(Event::FIRST_ENTER_CITY_COMP, &LoadingTest::onFirstEnterCity);
        startGame();
    }
    void onFirstEnterCity() { ++cityEntries; }
    bool isLoading() { return game->UI.getIsOpenUI("LoadingView"); }
    LoadingController& loading() { return ctrl<LoadingController>(); }

    int cityEntries = 0;
};

TEST_F(LoadingTest, StaysItsTimeAndThenTellsWhoWaits) {
    std::string heard;
    loading().setCloseCallback([&] {
        // The screen has to be closed before the callback runs. One that is set from within it is
        // called as well, since nothing is loading any more.
        heard += isLoading() ? "too early;" : "first;";
        loading().setCloseCallback([&] { heard += "second;"; });
    });
    loading().showLoading(LoadingType::EnterCity);
    run(1);
    loading().showLoading(LoadingType::EnterCity);  // counts from anew
    run(1.5f);
    // The screen stays two seconds. 2.5 have passed since the first call but only 1.5 since the
    // second, so it must still be open.
    EXPECT_TRUE(isLoading());
    run(1);
    EXPECT_FALSE(isLoading());
    EXPECT_EQ(heard, "first;second;");
    // Shown twice, yet the city is entered only once.
    EXPECT_EQ(cityEntries, 1);
}

TEST_F(LoadingTest, WhoWaitsAgainForANewLoadingScreenHearsOfThatOne) {
    int heard = 0;
    loading().setCloseCallback([&] {
        loading().setCloseCallback([&] { ++heard; });
        loading().showLoading(LoadingType::EnterCity);
    });
    loading().showLoading(LoadingType::EnterCity);
    run(3);
    // The first screen closes after two seconds and its callback opens the next, which lasts until
    // about the fourth. At three seconds the new one is open and its waiter has heard nothing.
    EXPECT_TRUE(isLoading());
    EXPECT_EQ(heard, 0);
    run(2);
    EXPECT_EQ(heard, 1);
}

TEST_F(LoadingTest, TheGuideBeginsBeneathIt) {
    loading().showLoading(LoadingType::EnterCity);
    run(1.7f);
    EXPECT_TRUE(isLoading());
    // The event comes before the two seconds are over, so the guide is ready when the screen goes.
    EXPECT_EQ(cityEntries, 1);
}

// Is painted only when the test says so.
struct LatePicture : nx::PictureSource {
    std::optional<Info> describe(std::string_view name) override {
        // The size is known at once while the pixels are not, so the picture has its place but
        // stays unpainted.
        return name == "late" ? std::optional(Info{.size = {100, 100}}) : std::nullopt;
    }
    nx::Image load(std::string_view, float) override {
        // Blocks the loading thread until paint is called. Later calls pass straight through.
        isPainted.wait(false);
        return nx::Image(4, 4);
    }
    void paint() {
        // Set before the notification, or the woken thread would still find false and go back to
        // sleep.
        isPainted = true;
        isPainted.notify_all();
    }
    std::atomic<bool> isPainted = false;
};

struct PaintedLoading : LoadingTest, testing::WithParamInterface<LoadingType> {
    PaintedLoading() : LoadingTest({.display = nx::Engine::Display::OFFSCREEN}) {
        engine->pictures().addSource(picture);
        auto& shown = static_cast<nx::Picturebox&>(
            *engine->widgets().createChild(engine->widgets().getRootWidget(), "late", "Picturebox"));
        shown.setSize({100, 100});
        shown.setImage("late");
    }
    void TearDown() override {
        picture->paint();  // the game waits for it from now on
        LoadingTest::TearDown();
    }
    const std::shared_ptr<LatePicture> picture = std::make_shared<LatePicture>();
};

TEST_P(PaintedLoading, StaysUntilAllThatShowsIsPainted) {
    loading().showLoading(GetParam());
    TestGame::run(4);  // in frames that are drawn
    // Twice the usual two seconds have passed, so it is the missing picture that holds the screen.
    EXPECT_TRUE(isLoading());
    picture->paint();
    // Ensures that the picture is complete before the remaining time is measured.
    engine->pictures().finishLoading();
    TestGame::run(2);
    EXPECT_FALSE(isLoading());
}

TEST_P(PaintedLoading, DoesNotStayForEver) {
    loading().showLoading(GetParam());
    TestGame::run(12);
    // The picture is never painted here, so the screen has to give up by itself within twelve
    // seconds.
    EXPECT_FALSE(isLoading());
}

INSTANTIATE_TEST_SUITE_P(Kinds, PaintedLoading, testing::Values(LoadingType::EnterCity, LoadingType::CloudChange));

TEST_F(LoadingTest, CloudsPartOnceThePlayerHasSeenTheWorld) {
    // Shows a screen and steps single frames until it closes, so the time is exact to about one
    // frame.
    const auto stays = [&](LoadingType type) {
        float seconds = 0;
        loading().showLoading(type);
        for (; isLoading(); seconds += FRAME) run(FRAME);
        return seconds;
    };
    EXPECT_NEAR(stays(LoadingType::EnterWorld), 0.5f, 0.05f);
    EXPECT_NEAR(stays(LoadingType::EnterCity), 1.6f, 0.05f);
    // The same kind of screen took 0.5 seconds the first time and takes 1.6 now, as the world has
    // been seen.
    EXPECT_NEAR(stays(LoadingType::EnterWorld), 1.6f, 0.05f);
    // A city entered after the world is not a first entry.
    EXPECT_EQ(cityEntries, 0);

    // Touches get through before the last clouds have gone.
    int touched = 0;
    const auto touches = engine->listenTouches([&](auto&&...) { ++touched; });
    game->UI.closeUI("LoginView");
    loading().showLoading(LoadingType::EnterCity);
    run(0.5f);
    engine->tap({360, 640});
    // At half a second the screen still keeps touches to itself. At one second they pass, though
    // it stays until 1.6.
    EXPECT_EQ(touched, 0);
    run(0.5f);
    engine->tap({360, 640});
    EXPECT_GT(touched, 0);

    game->doBackLogin();
    // Going back to the login forgets that the world was seen, so the full two seconds apply
    // again.
    EXPECT_NEAR(stays(LoadingType::EnterCity), 2, 0.05f);
}

TEST_F(LoadingTest, TheWayBackToTheLoginStartsNoCityGuide) {
    loading().showLoading(LoadingType::EnterCity);
    // Leaves while the screen is up and the entry has not been announced, so the pending event has
    // to be dropped.
    run(0.5f);
    game->doBackLogin();
    run(3);
    EXPECT_EQ(cityEntries, 0);
}

TEST_F(LoadingTest, TheRingsPicturesAreThereBeforeTheLogin) {
    engine->pictures().finishLoading();
    // Throws out what nothing holds on to. The two pictures must still be loaded afterwards, so
    // something has to keep them.
    engine->pictures().removeUnused();
    for (const char* name : {"kit/ring", "maincity_opt1.png"})
        EXPECT_EQ(engine->pictures().get(name)->state, nx::LoadState::LOADED) << name;
}

}  // namespace
}  // namespace corvanth
