/*
 * Runs a real GameMode with a handful of small controllers and checks how it loads them, finds
 * them by type, passes events on and survives those that throw. The controllers write what happens
 * to them into one shared string, so a test can compare the order of calls as text. Errors that a
 * controller throws on purpose end up in the log of TestGame and must be claimed, or the test
 * fails at its end.
 */
#include <stdexcept>
#include <string>

#include "core/events/PlayerEvents.h"
#include "core/events/SessionEvents.h"
#include "core/mvc/BaseController.h"
#include "core/mvc/BaseModel.h"
#include "core/net/CtrlDic.h"
#include "protocol/HeroProtocol.h"
#include "protocol/MainCityProtocol.h"
#include "tests/core/TestGame.h"

namespace corvanth {
namespace {

// Shared by the controllers and the tests, so the fixture empties it before each test.
std::string heard;

struct BuildModel : BaseModel {
    int lands = 3;
};

struct BuildPart : BaseSubController {
    void addAllGlobalEventHandler() override { addGlobalEventHandler(Event::UPDATE_COIN, &BuildPart::onCoin); }
    void onCoin(const CoinChange& coin) { heard += "coins " + std::to_string(coin.curVal) + ";"; }
    void gameStartCallback() override { heard += "part;"; }
};

struct BuildController : ControllerOf<BuildModel> {
    void init() override {
        // Reads the model before anything else, which works only if the model exists when init()
        // is called.
        heard += "build has " + std::to_string(getModel().lands) + ";";
        BaseController::init();
        // The part hears the game's start through the base class, which is why gameStartCallback()
        // below calls on to it. Its own entry comes first, hence "start;part;".
        addSubController<BuildPart>();
    }
    void gameStartCallback() override {
        heard += "start;";
        BaseController::gameStartCallback();
    }
    // Throws so that a test can see whether the controllers after this one are still told.
    void backLogin() override { throw std::runtime_error("stuck"); }
};

struct PopupController : BaseController {
    void backLogin() override { heard += "popup back;"; }
};

struct HeroController : BaseController {
    void init() override { throw std::runtime_error("no heroes"); }
};

struct ChatController : BaseController {};  // which no feature offers

struct GameModeTest : TestGame {
    // Static because it is needed before the fixture's base is built, and again for a second game.
    static FeatureRegistry features() {
        FeatureRegistry registry;
        // The protocol named here makes this controller the one that answers the messages of that
        // module once it is loaded.
        registry.controller<BuildController>({.protocol = {"MainCityProtocol"}});
        registry.controller<PopupController>();
        registry.controller<HeroController>();
        return registry;
    }
    GameModeTest() : TestGame(features()) { heard.clear(); }
};

TEST_F(GameModeTest, LoadsAFeatureOnceAndReachesItByType) {
    EXPECT_EQ(findCtrl<BuildController>(), nullptr);
    EXPECT_THROW(ctrl<BuildController>(), std::logic_error);
    game->initController<BuildController>();
    game->initController<BuildController>();
    game->initController<PopupController>();
    // One entry after two calls: loading a feature again does nothing.
    EXPECT_EQ(heard, "build has 3;");
    EXPECT_EQ(&ctrl<BuildController>().getModel(), &model<BuildModel>());
    EXPECT_EQ(ctrl<PopupController>().getModel(), nullptr);
    const auto answers = getCtrlDic();
    EXPECT_EQ(answers.at(SC_BUILD_OPERATION::ID), &ctrl<BuildController>());
    EXPECT_FALSE(answers.contains(SC_HERO_INFO::ID)) << "no feature is loaded for it";

    EXPECT_THROW(game->initController<ChatController>(), std::logic_error);
    EXPECT_THROW(game->initController(36), std::logic_error);
}

TEST_F(GameModeTest, TellsEveryControllerAlsoWhenOneFails) {
    game->initController<BuildController>();
    game->initController<PopupController>();
    heard.clear();
    fireGlobalEvent(Event::GAME_START, {});
    // The pair ends with the current value, so the part reports 7 and not 5.
    fireGlobalEvent(Event::UPDATE_COIN, {5, 7});
    game->doBackLogin();
    EXPECT_EQ(heard, "start;part;coins 7;popup back;");
    claimError("stuck");
}

TEST_F(GameModeTest, AFeatureThatFailsToLoadLeavesTheOthersAlone) {
    game->initAllController();
    // Loading needs frames to pass. The controller whose init() threw is not kept, so it cannot be
    // found afterwards.
    run(1);
    claimError("no heroes");
    EXPECT_EQ(findCtrl<HeroController>(), nullptr);
    EXPECT_NE(findCtrl<BuildController>(), nullptr);
    EXPECT_NE(findCtrl<PopupController>(), nullptr);
}

TEST_F(GameModeTest, OneRunAfterTheOther) {
    // Only one game may exist at a time, and the refused one must leave the global pointer on the
    // first.
    EXPECT_THROW(GameMode{builtFeatures()}, std::logic_error);
    EXPECT_EQ(Game, game.get());
    game->initController<PopupController>();
    game.reset();
    EXPECT_EQ(Game, nullptr);
    // The engine lives on while the game is replaced; the new game starts with no controller
    // loaded.
    game = std::make_unique<GameMode>(features());
    EXPECT_EQ(findCtrl<PopupController>(), nullptr);
    game->initController<PopupController>();
    run(0.1f);
    EXPECT_EQ(errors, "");
}

TEST_F(GameModeTest, StartsWithTheLogoAndThenLoadsEveryFeature) {
    game->showLogo();
    run(0.1f);
    // While the logo has just come up nothing is loaded yet; two seconds later every feature has
    // been tried.
    EXPECT_EQ(findCtrl<BuildController>(), nullptr);
    run(2);
    EXPECT_NE(findCtrl<BuildController>(), nullptr);
    EXPECT_EQ(game->Settings.adjustDesignSize, (DesignSize{720, 1280}));
    claimError("no heroes");
}

}  // namespace
}  // namespace corvanth
