// What the start leaves behind: every feature loaded, every message with its handler, every developer's key at work.
#include <gmock/gmock.h>

#include "core/managers/KeybordManager.h"
#include "tests/game/PlayedGame.h"

namespace corvanth {
namespace {

using StartUp = PlayedGame;

TEST_F(StartUp, LoadsEveryFeatureAndWarnsOnlyOfTheTwoMessagesThatNeedNoHandler) {
    std::vector<std::string> complaints;
    // The sink has to be in place before the start, which is when the complaints come, and the
    // usual one has to return before the test ends, since the lambda writes to a local vector.
    const nx::LogSink usual = nx::setLogSink([&](nx::LogLevel level, std::string_view text) {
        if (level <= nx::LogLevel::LL_WARN) complaints.emplace_back(text);
    });
    startGame();
    nx::setLogSink(usual);
    EXPECT_THAT(complaints, testing::UnorderedElementsAre(testing::EndsWith("handler is nil! packetId 10107"),
                                                          testing::EndsWith("handler is nil! packetId 13029")));
    // This checks both ways: a module without its controller fails, and so does SKELETON if it has
    // one.
    for (const auto& [id, row] : game->features().getModules())
        EXPECT_EQ(game->findController(*row.ctrl) != nullptr, id != SKELETON) << row.ctrl->name;
}

TEST_F(StartUp, OnlyDevelopersHaveKeys) {
    enterGame();
    // The same key does open WarFlagView below, once Debug is set and the keyboard is open.
    engine->key(nx::Key::F9);
    EXPECT_FALSE(isOpen("WarFlagView"));

    game->Settings.Debug = true;
    game->KeybordManager.openKeyboard();
    for (const auto& [key, opens] : {std::pair{nx::Key::F8, "EmailPersonMsgView"}, {nx::Key::F9, "WarFlagView"}}) {
        engine->key(key);
        run(1);
        EXPECT_TRUE(isOpen(opens)) << opens;
        back();
    }
    // F4 toggles, so true and then false also needs the sound to be on at first.
    for (const bool silent : {true, false}) {
        engine->key(nx::Key::F4);
        EXPECT_EQ(game->Settings.disableAudio, silent);
    }
}

}  // namespace
}  // namespace corvanth
