// Updates from the local server's folder, and all that can go wrong on the way.
#include <gmock/gmock.h>

#include <filesystem>

#include "core/update/Publisher.h"
#include "package/hotupdate/HotUpdateController.h"
#include "package/login/LoginController.h"
#include "platform/io/Md5.h"
#include "tests/game/login/PhoneGame.h"

namespace corvanth {
namespace {

using testing::HasSubstr;

struct HotUpdate : PhoneGame {
    HotUpdate() {
        game->Settings.IsUpdate = true;
        source.put("notes/a.txt", "new a");
        source.put("notes/b c.txt", "new b");
    }

    void publish(int version = 101) { Publisher::publish(source.path(), webFolder.path() + "updates", version); }
    std::string offeredMap(const std::string& pack = {}) { return webFolder.path() + "updates/" + fileMapPath(pack); }

    // As after a kill or a restart: nothing but the files is left.
    void startAnew() {
        const Config settings = game->Settings;
        stopListening();
        game.reset();
        VersionData::dropOutdatedUpdates(folder.path(), nx::Files::defaultShippedFolder());
        engine->files().resetSearchPaths();
        game = std::make_unique<GameMode>(GameOptions{.settings = settings});
        serve();
    }
    // Frames until the update waits for the player or has ended, one way or the other.
    std::string outcome() {
        const auto hasStarted = [] { return findCtrl<LoginController>() && ctrl<LoginController>().isStartedUp(); };
        until([&] { return game->isRestart() || hasStarted() || !question().empty(); });
        return game->isRestart() ? "restart" : hasStarted() ? "started" : question();
    }
    std::string update() {
        game->showLogo();
        return outcome();
    }
    std::string retry() {
        confirm();
        run(0.2f);
        return outcome();
    }
    VersionInfo installed() { return VersionInfo::parse(game->Files.read(VERSION_PATH).value()).value(); }

    TemporaryFolder source;
};

TEST_F(HotUpdate, FetchesOnlyWhatDiffersAfterAskingWithoutWifi) {
    source.put("filterWord.txt", game->Files.read("filterWord.txt").value());
    source.put("notes/large", std::string(5 << 20, 'x'));
    publish();
    game->showLogo();
    phone().hasWifi = false;
    EXPECT_EQ(outcome(), "当前未连接wifi, 需要下载5.00MB");
    EXPECT_EQ(retry(), "restart");
    EXPECT_THAT(text("LoginView", "lab_tips"), HasSubstr("3/3(5.00M/5.00M)"));
    EXPECT_EQ(game->Files.read("notes/b c.txt"), "new b");
    EXPECT_EQ(installed().text(), (VersionInfo{101, 100, false, nx::fileMd5(offeredMap())}).text());
}

TEST_F(HotUpdate, TheBarStandsAtWhatHasComeWhileTheLineStalls) {
    constexpr int FILES = 12;
    for (int i = 0; i < FILES; ++i) source.put("songs/" + std::to_string(i), std::string(100'000, 'x'));
    publish();
    game->showLogo();
    until([&] { return game->Files.exists("songs/5"); });
    isWebStalled = true;
    look("LoginView-updating");
    const auto& bar = widget<nx::ProgressBar>("LoginView", "pb_bar");
    EXPECT_THAT(bar.getPercent(), testing::AllOf(testing::Gt(0), testing::Lt(100)));
    isWebStalled = false;
    EXPECT_EQ(outcome(), "restart");
}

TEST_F(HotUpdate, AWrongFileNeverReplacesTheGoodOneAndIsNamed) {
    source.put("filterWord.txt", "new words");
    const auto shipped = game->Files.read("filterWord.txt");
    source.put("empty", "");
    publish();
    webFolder.put("updates/filterWord.txt", "spoiled on the way");
    std::filesystem::remove(webFolder.path() + "updates/empty");
    EXPECT_EQ(update(), "热更新出错 empty  filterWord.txt ");
    EXPECT_EQ(game->Files.read("filterWord.txt"), shipped);
    webFolder.put("updates/filterWord.txt", "new words");
    EXPECT_EQ(retry(), "热更新出错 empty ") << "a file of no size can fail too";
    publish();
    EXPECT_EQ(retry(), "restart");
    EXPECT_EQ(game->Files.read("filterWord.txt"), "new words");
}

TEST_F(HotUpdate, WhatIsCutOffIsFinishedAtTheNextStartEvenWhenTheServerWentBack) {
    publish();
    std::filesystem::remove(webFolder.path() + "updates/notes/a.txt");  // or a slow frame lets both come at once
    game->showLogo();
    until([&] { return game->Files.exists("notes/b c.txt"); });
    EXPECT_TRUE(installed().dirty);
    startAnew();
    source.put("notes/b c.txt", "old b");
    publish(100);
    EXPECT_EQ(update(), "restart");
    EXPECT_EQ(game->Files.read("notes/b c.txt"), "old b");
    EXPECT_EQ(game->Files.read("notes/a.txt"), "new a");
    EXPECT_FALSE(installed().dirty);
}

TEST_F(HotUpdate, EveryRefusalOffersAnotherTry) {
    const Config settings = game->Settings;
    game->Settings.MgrWebUrl += "/nowhere";
    EXPECT_EQ(update(), "连接网络失败，是否退出游戏？");
    game->Settings = settings;
    game->Settings.WEB_KEY = "refused";
    decline();
    run(0.2f);
    EXPECT_EQ(outcome(), "热更新出错");
    EXPECT_EQ(retry(), "热更新出错");
    game->Settings = settings;
    EXPECT_EQ(retry(), "热更新出错") << "no version file";
    publish();
    webFolder.put("updates/version/fileMap.db", "no database");
    EXPECT_EQ(retry(), "热更新出错");
    claimError("not a database");
    publish(100);
    EXPECT_EQ(retry(), "started");
}

TEST_F(HotUpdate, AMapThatReachesOutOfThePackageIsRefusedWhole) {
    const std::pair<std::string, FileEntry> UNFIT[] = {{"../values.json", {}},
                                                       {"/etc/passwd", {}},
                                                       {"a/../../b", {}},
                                                       {"", {}},
                                                       {"Version/version.json", {}},
                                                       {"map/1", {.row = 9999, .col = 9999}}};
    for (const auto& row : UNFIT) {
        publish();
        ASSERT_TRUE(readFileMap(offeredMap()));
        ASSERT_TRUE(writeFileMap(offeredMap(), {row}));
        EXPECT_FALSE(readFileMap(offeredMap())) << row.first;
    }
    EXPECT_EQ(update(), "热更新出错");
    EXPECT_FALSE(game->Files.exists("notes/a.txt"));
}

TEST_F(HotUpdate, ANewVersionIsNoticedAtTheNextConnect) {
    publish(100);
    ASSERT_EQ(update(), "started");
    publish(101);
    enterGame();
    until([&] { return !question().empty(); });
    confirm();
    until([&] { return game->isRestart(); });
}

TEST_F(HotUpdate, APackCountsOnlyWhenAllOfItHasCome) {
    game->Settings.IsUpdate = false;
    game->Settings.IsExt = true;
    source.put("packs/ext1/songs/one", "1");
    source.put("packs/ext2/songs/two", "2");
    publish();
    writeFileMap(offeredMap("ext1"), {{"map/101", {"any", 9, 1, 2}}});
    webFolder.put("updates/map/101/front/pic1_1.csprite", "west");
    startGame();
    DownloadExtLogic& packs = ctrl<HotUpdateController>().getExtLogic();
    int finished = 0;
    packs.addExtDownloadCallback([&] { ++finished; });
    until([&] { return !packs.isRunning(); });
    EXPECT_TRUE(packs.hasExt("ext2"));
    EXPECT_FALSE(packs.hasExt("ext1") || game->Files.exists(fileMapPath("ext1")) || finished);

    webFolder.put("updates/map/101/front/pic1_2.csprite", "east");
    packs.checkDownload();
    until([&] { return finished == 1; });
    EXPECT_EQ(game->Files.read("map/101/front/pic1_2.csprite"), "east");
    EXPECT_EQ(installed().extList.size(), 2u);
    packs.checkDownload();
    EXPECT_EQ(finished, 2) << "nothing to fetch is finished";
}

TEST(VersionData, TellsWhichVersionsAreOld) {
    TemporaryFolder writable, shipped;
    shipped.put(VERSION_PATH, R"({"packageVersion": 105, "originVersion": 100})");
    nx::Files files(writable.path(), shipped.path());
    VersionData versions(files);
    for (const auto& [offered, isNewest] : {std::pair{105, true}, {99, true}, {103, false}, {110, false}}) {
        versions.setServerVersionInfo({.packageVersion = offered});
        EXPECT_EQ(versions.checkIsNewest(), isNewest) << offered;
    }
    for (const char* wrong : {"", "[]", "{}", R"({"packageVersion": "7"})"})
        EXPECT_FALSE(VersionInfo::parse(wrong)) << wrong;
}

TEST(VersionData, UpdatesOfAnEarlierBuildDoNotHideANewOne) {
    TemporaryFolder writable, shipped;
    writable.put(PACKAGE_FOLDER + VERSION_PATH, R"({"packageVersion": 105, "originVersion": 100})");
    writable.put(PACKAGE_FOLDER + "text", "updated");
    shipped.put("text", "shipped");
    for (const auto& [build, shown] : {std::pair{100, "updated"}, {110, "shipped"}}) {
        Publisher::ship(shipped.path(), build);
        VersionData::dropOutdatedUpdates(writable.path(), shipped.path());
        EXPECT_EQ(nx::Files(writable.path(), shipped.path()).read("text"), shown);
    }
}

}  // namespace
}  // namespace corvanth
