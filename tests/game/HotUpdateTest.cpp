// Whether the installed version of the game is the newest.
#include <gmock/gmock.h>

#include "package/hotupdate/HotUpdateController.h"
#include "platform/io/Files.h"
#include "tests/game/PlayedGame.h"
#include "tests/platform/web/TinyServer.h"

namespace corvanth {
namespace {

TEST(VersionData, TellsWhichVersionsAreOld) {
    const VersionInfo local = VersionInfo::parse(R"({"packageVersion": 105, "originVersion": 100})");
    const auto isNewest = [](const VersionInfo& installed, int server) {
        return checkIsNewest(installed, {.packageVersion = server});
    };
    // The server's number is held against both local ones. 99 is below originVersion 100, so the
    // installed game is ahead and counts as newest; 103 lies between 100 and 105 and asks for an
    // update, as does 110.
    EXPECT_TRUE(isNewest(local, 105));
    EXPECT_TRUE(isNewest(local, 99));
    EXPECT_FALSE(isNewest(local, 103));  // the server went back
    EXPECT_FALSE(isNewest(local, 110));
    // Without an originVersion the packageVersion stands in for it.
    EXPECT_EQ(VersionInfo::parse(R"({"packageVersion": 7})").originVersion, 7);
    // A dirty package is old even when the numbers agree.
    EXPECT_FALSE(isNewest(VersionInfo::parse(R"({"packageVersion": 7, "dirty": true})"), 7));
    for (const char* wrong : {"", "[]", "{}", R"({"packageVersion": "7"})"})
        EXPECT_THROW(VersionInfo::parse(wrong), std::runtime_error) << wrong;
}

struct HotUpdateTest : PlayedGame {
    // The version file, the address and the switch are in place before startGame, which each test
    // calls itself.
    HotUpdateTest() {
        game->Files.write("package/version/version.json", R"({"packageVersion": 105})");
        game->Settings.UpdateUrl = web.address();
        game->Settings.IsUpdate = true;
    }
    TinyServer web;
};

TEST_F(HotUpdateTest, AsksTheUpdateServerAndTriesAgain) {
    startGame();
    int answers = 0, newest = 0;
    const auto ask = [&] {
        ctrl<HotUpdateController>().checkVersion([&](bool isNewest) { ++answers, newest += isNewest; });
    };
    web.answer("/version/version.json", {.status = 500});
    ask();
    ask();  // one is on its way
    // The second `ask` sends nothing of its own, so a second request means that the check tried
    // again after the 500.
    until([&] { return web.requests().size() >= 2; });
    web.answer("/version/version.json", {.body = R"({"packageVersion": 105})"});
    until([&] { return answers == 1; });
    EXPECT_EQ(newest, 1);
    web.answer("/version/version.json", {.body = R"({"packageVersion": 106})"});
    enterGame();  // every connect asks, and the login goes on meanwhile
    // Waits for the request made by the login, so that the next `ask` comes after it.
    until([&] { return web.requests().back().find("version.json") != std::string::npos; });
    ask();
    until([&] { return answers == 2; });
    // 106 is above the installed 105: the second answer came, but it was a no.
    EXPECT_EQ(newest, 1);
}

}  // namespace
}  // namespace corvanth
