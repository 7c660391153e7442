// Updates from the local server's folder, and all that can go wrong on the way.
#include <gmock/gmock.h>

#include <filesystem>

#include "core/GameInit.h"
#include "core/update/HotUpdateLogic.h"
#include "core/update/Publisher.h"
#include "core/update/UpdateTrial.h"
#include "package/top/hotupdate/HotUpdateController.h"
#include "package/top/login/LoginController.h"
#include "platform/io/Database.h"
#include "platform/io/Md5.h"
#include "tests/game/login/PhoneGame.h"

namespace corvanth {
namespace {

using testing::HasSubstr;

// Publishes packages into the local web folder, lets the game update from there, and checks what
// it installs, what it asks and what it starts with next. A test fills source, publishes it and
// calls update. The result is "restart" when new files have come, "started" when the game goes on,
// or else the text of the question on the screen. After "restart" it is startAnew that brings the
// new files into use. The game starts out at version 100, so the default 101 counts as newer.
struct HotUpdate : PhoneGame {
    HotUpdate() {
        game->Settings.IsUpdate = true;
        source.put("notes/a.txt", "new a");
        source.put("notes/b c.txt", "new b");
    }

    void publish(int version = 101) { Publisher::publish(source.path(), webFolder.path() + "updates", version); }
    std::string offeredMap(const std::string& pack = {}) { return webFolder.path() + "updates/" + fileMapPath(pack); }
    // Past the publisher, which would refuse it.
    void publishSpoiled(const std::string& name, const std::string& content, int version = 101) {
        publish(version);
        const std::string file = webFolder.put("updates/" + name, content);
        // The checksum and size are those of the spoiled content, so the download succeeds and
        // only loading the file can expose it.
        const FileEntry entry{nx::fileMd5(file), static_cast<std::int64_t>(content.size())};
        ASSERT_TRUE(writeFileMap(offeredMap(), {{name, entry}}));
        tellVersion(version);
    }
    // Has to follow a change of the map, because the version file carries the map's checksum as it
    // is at this moment.
    void tellVersion(int version) {
        webFolder.put("updates/" + VERSION_PATH,
                      VersionInfo{.packageVersion = version, .fileMapMd5 = nx::fileMd5(offeredMap())}.text());
    }

    // As after a kill or a restart: nothing but the files is left.
    void startAnew() {
        // Copied first, because the settings go away with the game.
        const Config settings = game->Settings;
        stopListening();
        // The game goes before the engine and is built after it, so it never outlives what it runs
        // on.
        game.reset();
        engine.reset();
        // Has to come before the engine is built, so that no files of an outdated update are found
        // by it.
        VersionData::dropOutdatedUpdates(folder.path(), nx::Files::defaultShippedFolder());
        // Each start is entered as a try of the updated files. When begin returns false they have
        // failed too often, and the engine leaves them out.
        engine = std::make_unique<nx::Engine>(nx::Engine::Options{.hidesUpdates = !UpdateTrial(folder.path()).begin()});
        engine->widgets().setHitBorder(HIT_BORDER);
        game = std::make_unique<GameMode>(builtFeatures(), settings);
        serve();
    }
    // Frames until the update waits for the player or has ended, one way or the other.
    std::string outcome() {
        // The controller may not exist yet in the first frames, so it is looked up before it is
        // asked.
        const auto hasStarted = [] { return findCtrl<LoginController>() && ctrl<LoginController>().isStartedUp(); };
        until([&] { return game->isRestart() || hasStarted() || !question().empty(); });
        // A restart outranks the other two ends, should more than one hold in the same frame.
        return game->isRestart() ? "restart" : hasStarted() ? "started" : question();
    }
    std::string update() {
        game->showLogo();
        return outcome();
    }
    std::string retry() {
        confirm();
        // Gives the answered question time to close, or outcome would take it for a new one.
        run(0.2f);
        return outcome();
    }
    // Restarts as often as the game asks for it.
    std::string updateToTheEnd() {
        std::string end = update();
        // The limit turns a game that restarts for ever into a failed expectation instead of an
        // endless test.
        for (int restarts = 0; end == "restart" && restarts < 5; ++restarts) {
            startAnew();
            end = update();
        }
        return end;
    }
    // Throws if the version file is missing or cannot be parsed, which fails the test.
    VersionInfo installed() { return VersionInfo::parse(text(VERSION_PATH).value()).value(); }
    std::optional<std::string> text(const std::string& name) {
        return game->Files.read(game->Files.findInstalled(name));
    }
    using PhoneGame::text;

    TemporaryFolder source;
};

TEST_F(HotUpdate, FetchesOnlyWhatDiffersAfterAskingWithoutWifi) {
    // Published just as the game already has it, so it must not be fetched.
    source.put("filterWord.txt", game->Files.read("filterWord.txt").value());
    source.put("notes/large", std::string(5 << 20, 'x'));
    publish();
    game->showLogo();
    phone().hasWifi = false;
    // 5 << 20 bytes are exactly 5.00MB. The two notes add only ten bytes, which vanish in the
    // rounding.
    EXPECT_EQ(outcome(), "当前未连接wifi, 需要下载5.00MB");
    EXPECT_EQ(retry(), "restart");
    // Three files are the two notes and the large one. The unchanged word list is not among them.
    EXPECT_THAT(text("LoginView", "lab_tips"), HasSubstr("3/3(5.00M/5.00M)"));
    EXPECT_EQ(text("notes/b c.txt"), "new b");
    EXPECT_EQ(installed().text(), (VersionInfo{101, 100, false, nx::fileMd5(offeredMap())}).text());
}

TEST_F(HotUpdate, TheBarStandsAtWhatHasComeWhileTheLineStalls) {
    constexpr int FILES = 12;
    for (int i = 0; i < FILES; ++i) source.put("songs/" + std::to_string(i), std::string(100'000, 'x'));
    publish();
    game->showLogo();
    // Stalls the web midway: some songs have come and others have not, so the bar can be neither
    // empty nor full.
    until([&] { return !game->Files.findInstalled("songs/5").empty(); });
    isWebStalled = true;
    look("LoginView-updating");
    const auto& bar = widget<nx::ProgressBar>("LoginView", "pb_bar");
    EXPECT_THAT(bar.getPercent(), testing::AllOf(testing::Gt(0), testing::Lt(100)));
    // Must be lifted before waiting for the outcome, since the update cannot end while the web
    // stands still.
    isWebStalled = false;
    EXPECT_EQ(outcome(), "restart");
}

TEST_F(HotUpdate, AWrongFileNeverReplacesTheGoodOneAndIsNamed) {
    source.put("filterWord.txt", "new words");
    const auto shipped = game->Files.read("filterWord.txt");
    source.put("empty", "");
    publish();
    webFolder.put("updates/filterWord.txt", "spoiled on the way");
    // The two files fail in different ways: one arrives with wrong content, the other does not
    // arrive at all.
    std::filesystem::remove(webFolder.path() + "updates/empty");
    EXPECT_EQ(update(), "热更新出错 empty  filterWord.txt ");
    EXPECT_EQ(text("filterWord.txt"), shipped);
    webFolder.put("updates/filterWord.txt", "new words");
    // The second try names only what still fails, as the word list is right by now.
    EXPECT_EQ(retry(), "热更新出错 empty ") << "a file of no size can fail too";
    // Puts the removed empty file back into the web folder.
    publish();
    EXPECT_EQ(retry(), "restart");
    EXPECT_EQ(text("filterWord.txt"), "new words");
}

TEST_F(HotUpdate, WhatIsCutOffIsFinishedAtTheNextStartEvenWhenTheServerWentBack) {
    publish();
    std::filesystem::remove(webFolder.path() + "updates/notes/a.txt");  // or a slow frame lets both come at once
    game->showLogo();
    until([&] { return !game->Files.findInstalled("notes/b c.txt").empty(); });
    // The mark is set while an update is unfinished, and it tells the next start to go on with it.
    EXPECT_TRUE(installed().dirty);
    startAnew();
    source.put("notes/b c.txt", "old b");
    // The number is that of the shipped version, so without the mark there would seem to be
    // nothing to do. Publishing also brings back the note removed above.
    publish(100);
    EXPECT_EQ(update(), "restart");
    // The note fetched before the cut must give way to what the server offers now.
    EXPECT_EQ(text("notes/b c.txt"), "old b");
    EXPECT_EQ(text("notes/a.txt"), "new a");
    EXPECT_FALSE(installed().dirty);
}

TEST_F(HotUpdate, EveryRefusalOffersAnotherTry) {
    const Config settings = game->Settings;
    game->Settings.MgrWebUrl += "/nowhere";
    EXPECT_EQ(update(), "连接网络失败，是否退出游戏？");
    game->Settings = settings;
    game->Settings.WEB_KEY = "refused";
    // This question asks whether to quit, so declining it is what tries again. The settings are
    // changed before that, so the new try meets the refused key.
    decline();
    run(0.2f);
    EXPECT_EQ(outcome(), "热更新出错");
    EXPECT_EQ(retry(), "热更新出错");
    game->Settings = settings;
    EXPECT_EQ(retry(), "热更新出错") << "no version file";
    publish();
    webFolder.put("updates/version/fileMap.db", "no database");
    // Makes the checksum fit the broken map, so that its content has to be what is refused.
    tellVersion(101);
    EXPECT_EQ(retry(), "热更新出错");
    claimError("not a database");
    publish(100);
    // The server now offers the version that is installed, so the game starts without fetching.
    EXPECT_EQ(retry(), "started");
}

TEST_F(HotUpdate, AMapThatReachesOutOfThePackageIsRefusedWhole) {
    // The first three paths lead outside: upwards, from the root, and from within, as a/../../b
    // goes down one folder and up two. The others are a nameless file, the version file itself and
    // a map of far too many pieces.
    const std::pair<std::string, FileEntry> UNFIT[] = {{"../values.json", {}},
                                                       {"/etc/passwd", {}},
                                                       {"a/../../b", {}},
                                                       {"", {}},
                                                       {"Version/version.json", {}},
                                                       {"map/1", {.row = 9999, .col = 9999}}};
    for (const auto& row : UNFIT) {
        publish();
        // Published anew and read once before the unfit row goes in, so that this row alone can be
        // the reason for the refusal.
        ASSERT_TRUE(readFileMap(offeredMap()));
        ASSERT_TRUE(writeFileMap(offeredMap(), {row}));
        EXPECT_FALSE(readFileMap(offeredMap())) << row.first;
    }
    EXPECT_EQ(update(), "热更新出错");
    EXPECT_EQ(game->Files.findInstalled("notes/a.txt"), "");
}

TEST_F(HotUpdate, AMapThatComputesItsRowsIsRefusedAtOnce) {
    const std::string file = folder.path() + "map.db";
    nx::Database database(file, nx::Database::Mode::CREATE);
    // The view yields a1, a2, a3 and so on without end. A reader that began to fetch rows would
    // never return, so it must refuse before that.
    ASSERT_TRUE(
        database.run("CREATE VIEW fileMap AS WITH RECURSIVE n(i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM n) "
                     "SELECT 'a' || i, '', 0, 0, 0 FROM n"));
    EXPECT_FALSE(readFileMap(file));
    claimError("fileMap");
}

TEST_F(HotUpdate, AVersionWhoseMapIsOldOrEmptyIsNotTaken) {
    publish();
    for (bool isEmpty : {false, true}) {
        if (isEmpty) {
            // Removed first, so that no row of the published map is left in the new one.
            std::filesystem::remove(offeredMap());
            ASSERT_TRUE(writeFileMap(offeredMap(), {}));
            tellVersion(102);
        } else {
            webFolder.put("updates/" + VERSION_PATH, VersionInfo{.packageVersion = 102, .fileMapMd5 = "other"}.text());
        }
        // The first round starts the update, the second answers the question that the first left
        // open.
        EXPECT_EQ(isEmpty ? retry() : update(), "热更新出错");
        EXPECT_EQ(installed().packageVersion, 100);
    }
}

TEST_F(HotUpdate, AFileMayBecomeAFolderAndAFileAgain) {
    constexpr const char *FILE = "notes/a.txt", *DEEPER = "notes/a.txt/deep/er";
    publish();
    EXPECT_EQ(updateToTheEnd(), "started");
    // The file has to go first, because a folder of the same name takes its place.
    std::filesystem::remove(source.path() + FILE);
    source.put(DEEPER, "deep");
    publish(102);
    // The game looks for a version as it starts, so each publication needs a new start to be
    // noticed.
    startAnew();
    EXPECT_EQ(updateToTheEnd(), "started");
    EXPECT_EQ(game->Files.read(DEEPER), "deep");
    // By now this path is a folder with contents, which a plain remove would not delete.
    std::filesystem::remove_all(source.path() + FILE);
    source.put(FILE, "new a");
    publish(103);
    startAnew();
    EXPECT_EQ(updateToTheEnd(), "started");
    EXPECT_EQ(game->Files.read(FILE), "new a");
}

// Each file has the right checksum. The game plays on with its own files, does not ask again, and takes what is mended.
TEST_F(HotUpdate, NoSpoiledFileGetsIntoTheGameOrInTheWayOfTheNextVersion) {
    int version = 100;
    for (const char* name :
         {"art/effects.json", "art/recipes/marks.xml", "art/marks/arrow.svg", "config/cn_language_config.json",
          "config/building_config.json", "ui/login.ui", "ui/kit.ui", "ui/kit.shapes", "ui/other/logo.png",
          "sound/recipes.txt", "map/city.json", "map/worldMap.tmx"}) {
        publishSpoiled(name, "<{ spoiled", ++version);
        // The files come in with right checksums and cause a restart. Only the start after it
        // finds that they cannot be used.
        EXPECT_THAT(updateToTheEnd(), HasSubstr("更新的文件有误")) << name;
        if (version == 101) look("TipsMessageView-spoiled");
        // Confirming goes on with the game's own files.
        EXPECT_EQ(retry(), "started") << name;
        claimError("the update cannot be used");
        // A picture reports an error of its own besides the general one.
        if (std::string_view(name).ends_with(".png")) claimError("cannot read the picture");
        startAnew();
        // The server still offers the same version, yet it is neither fetched nor asked about
        // again.
        EXPECT_EQ(update(), "started") << name;
        EXPECT_TRUE(game->Files.hidesUpdates());
        // Leaves a game that has not yet looked for updates, ready for the next spoiled version.
        startAnew();
    }
    publish(++version);
    EXPECT_EQ(updateToTheEnd(), "started");
    // A sound version lifts the ban that the spoiled ones brought about.
    EXPECT_FALSE(game->Files.hidesUpdates());
}

// By an error, or twice by a hang or a crash that leaves nothing but the mark.
TEST_F(HotUpdate, AStartThatFailsIsTheLastOneWithThoseFiles) {
    source.put("ui/login.ui", "<UI/>");  // can be read, but lacks all that the screen needs
    publish();
    EXPECT_EQ(update(), "restart");
    startAnew();
    EXPECT_EQ(update(), "restart") << "the first error ends it";
    claimError("LoginView");
    startAnew();
    // The third start does without the failed files, although the server still offers them.
    EXPECT_EQ(update(), "started");
    std::filesystem::remove(source.path() + "ui/login.ui");
    source.put("notes/a.txt", "mended");
    publish();  // under the same number
    startAnew();
    // The number is the same but the map differs, so these count as new files with tries of their
    // own.
    EXPECT_EQ(update(), "restart");
    startAnew();
    EXPECT_EQ(game->Files.read("notes/a.txt"), "mended");
    startAnew();  // it has hung
    // One start without a good end is forgiven, as the player may have closed the game himself.
    EXPECT_FALSE(game->Files.hidesUpdates());
    startAnew();
    EXPECT_EQ(update(), "started");
    // The second start in a row without a good end rules the files out.
    EXPECT_TRUE(game->Files.hidesUpdates());
}

TEST_F(HotUpdate, OneKillCostsNoSoundVersion) {
    publish();
    EXPECT_EQ(update(), "restart");
    UpdateTrial(folder.path()).countTry();  // as a kill leaves it that comes while the new files are read
    for (int kills = 0; kills < 2; ++kills) {
        startAnew();
        EXPECT_EQ(update(), "started");
        EXPECT_FALSE(game->Files.hidesUpdates());
        // Long enough for the start to count as a success, which clears the tries. The start that
        // follows is then left unfinished, so each round has one kill but never two in a row.
        run(1.5f);  // it has gone well
        startAnew();
    }
}

TEST_F(HotUpdate, ThePublisherOffersNothingThatTheGameCannotLoad) {
    for (const auto& [file, content] :
         {std::pair<std::string, std::string>{"packs/ext1/config/audio.json", R"({"1": {"nonsense": 1}})"},
          {"ui/Default.ui", "<UI><Label text='@999999 no such text'/></UI>"}}) {
        source.put(file, content);
        try {
            publish();
            FAIL() << file << " was published";
        } catch (const std::runtime_error& error) {
            // The error must name the file. For the first case the part compared is /audio.json.
            EXPECT_THAT(error.what(), HasSubstr(file.substr(file.rfind('/'))));
        }
        // The check comes before anything is written, so a refused package leaves not even the
        // folder behind.
        EXPECT_FALSE(std::filesystem::exists(webFolder.path() + "updates"));
        // Taken out again, so that the next case fails by its own file.
        std::filesystem::remove(source.path() + file);
    }
}

TEST_F(HotUpdate, ASecondaryUpdateIsStillKnownAtTheNextStart) {
    EXPECT_FALSE(HotUpdateLogic::isSecondaryUpdate());
    HotUpdateLogic::setSecondaryUpdate(true);
    // Destroys the game and the engine, so the flag must have been kept in a file.
    startAnew();
    EXPECT_TRUE(HotUpdateLogic::isSecondaryUpdate());
}

TEST_F(HotUpdate, ANewVersionIsNoticedAtTheNextConnect) {
    publish(100);
    ASSERT_EQ(update(), "started");
    // Comes out while the game is already running, so only the connect can notice it.
    publish(101);
    enterGame();
    until([&] { return !question().empty(); });
    confirm();
    until([&] { return game->isRestart(); });
}

TEST_F(HotUpdate, APackCountsOnlyWhenAllOfItHasCome) {
    // Turns the main update off, so that only the packs are fetched.
    game->Settings.IsUpdate = false;
    game->Settings.IsExt = true;
    source.put("packs/ext1/songs/one", "1");
    source.put("packs/ext2/songs/two", "2");
    publish();
    // Gives the first pack a map of one row and two columns, which needs pic1_1 and pic1_2. Only
    // the first of them is offered, so the pack cannot be completed yet.
    writeFileMap(offeredMap("ext1"), {{"map/101", {"any", 9, 1, 2}}});
    webFolder.put("updates/map/101/front/pic1_1.csprite", "west");
    startGame();
    DownloadExtLogic& packs = ctrl<HotUpdateController>().getExtLogic();
    int finished = 0;
    packs.addExtDownloadCallback([&] { ++finished; });
    until([&] { return !packs.isRunning(); });
    EXPECT_TRUE(packs.hasExt("ext2"));
    // The unfinished pack must not leave its file map either, and the callback stays silent even
    // though the other pack is complete.
    EXPECT_FALSE(packs.hasExt("ext1") || game->Files.exists(fileMapPath("ext1")) || finished);

    webFolder.put("updates/map/101/front/pic1_2.csprite", "east");
    packs.checkDownload();
    until([&] { return finished == 1; });
    EXPECT_EQ(game->Files.read("map/101/front/pic1_2.csprite"), "east");
    EXPECT_EQ(installed().extList.size(), 2u);
    // With both packs complete, another check must not call back a second time.
    packs.checkDownload();
    EXPECT_EQ(finished, 1) << "there was nothing to fetch";
}

TEST(VersionData, TellsWhichVersionsAreOld) {
    TemporaryFolder writable, shipped;
    shipped.put(VERSION_PATH, R"({"packageVersion": 105, "originVersion": 100})");
    nx::Files files(writable.path(), shipped.path());
    VersionData versions(files);
    // Installed is 105, built on 100. The same number is newest, and 99 is ignored as older than
    // the build itself. 103 is below the installed version but not below the build, so it is taken
    // as a step back by the server; 110 is simply newer.
    for (const auto& [offered, isNewest] : {std::pair{105, true}, {99, true}, {103, false}, {110, false}}) {
        versions.setServerVersionInfo({.packageVersion = offered});
        EXPECT_EQ(versions.checkIsNewest(), isNewest) << offered;
    }
    // No text, no object, no number at all, and a number given as a string: none of them may pass
    // for a version.
    for (const char* wrong : {"", "[]", "{}", R"({"packageVersion": "7"})"})
        EXPECT_FALSE(VersionInfo::parse(wrong)) << wrong;
}

TEST(VersionData, UpdatesOfAnEarlierBuildDoNotHideANewOne) {
    TemporaryFolder writable, shipped;
    writable.put(PACKAGE_FOLDER + VERSION_PATH, R"({"packageVersion": 105, "originVersion": 100})");
    writable.put(PACKAGE_FOLDER + "text", "updated");
    shipped.put("text", "shipped");
    // The updates were made for build 100. That build keeps them, while build 110 is newer than
    // all of them and must show its own text. This order matters, as the second case deletes them.
    for (const auto& [build, shown] : {std::pair{100, "updated"}, {110, "shipped"}}) {
        Publisher::ship(shipped.path(), build);
        VersionData::dropOutdatedUpdates(writable.path(), shipped.path());
        EXPECT_EQ(nx::Files(writable.path(), shipped.path()).read("text"), shown);
    }
}

}  // namespace
}  // namespace corvanth
