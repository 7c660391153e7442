/*
 * Downloads files from a server inside the test and checks the events that the handler hears and
 * the files that are left. A test registers its handler, queues names and addresses with pushFile,
 * calls start, and then pumps the game thread until enough events have come. The handler may
 * itself push more files or stop the downloader, and both are tried here.
 */
#include "platform/web/Downloader.h"

#include <gmock/gmock.h>

#include "platform/GameThread.h"
#include "platform/io/Files.h"
#include "tests/platform/PumpUntil.h"
#include "tests/platform/TemporaryFolder.h"
#include "tests/platform/web/TinyServer.h"

using namespace std::chrono_literals;
using nx::DownloadEvent;

class DownloaderTest : public testing::Test {
protected:
    void SetUp() override {
        // The size tells the answers apart: /3 has 103 bytes and /6 has 106.
        for (int i = 0; i < 8; ++i) server.answer("/" + std::to_string(i), {.body = std::string(100 + i, 'x')});
        server.answer("/silent", {.silent = true});
    }

    TemporaryFolder folder;
    TinyServer server;
    // Members go in reverse order, so the downloader ends before web and files, which it was
    // given, and web ends before game.
    nx::GameThread game;
    nx::HttpClient web{game};
    nx::Files files{folder.path() + "home", folder.path()};
    nx::Downloader downloader{web, files};
    std::map<std::string, DownloadEvent> finished;
};

TEST_F(DownloaderTest, FetchesMoreThanAtOnceAndTakesMoreWhileRunning) {
    std::int64_t progress = 0;
    downloader.registerHandler([&](const DownloadEvent& event) {
        if (event.status == DownloadEvent::PROGRESS) {
            progress = std::max(progress, event.size);
            return;
        }
        // Still empty at the first event that is not progress, so the late file is pushed exactly
        // once, while others wait or run.
        if (finished.empty()) downloader.pushFile("package/late.txt", server.address() + "/7");
        finished.emplace(event.filename, event);
    });
    for (int i = 0; i < 7; ++i) {
        // The event carries the name as it was pushed, here a full path, and it is looked up under
        // that same path below.
        downloader.pushFile(files.writablePath() + "package/map/" + std::to_string(i),
                            server.address() + "/" + std::to_string(i));
    }
    downloader.pushFile("package/missing", server.address() + "/missing");
    // The third argument announces 105 bytes, but /6 sends 106, so this one has to fail.
    downloader.pushFile("package/large", server.address() + "/6", 105);
    EXPECT_FALSE(game.wait(20ms));  // nothing moves before the start
    downloader.start();
    // Seven maps, the missing one, the large one and the late one make ten.
    pumpUntil(game, "ten downloads", [&] { return finished.size() == 10; });
    EXPECT_FALSE(finished.at("package/missing").ret);
    EXPECT_FALSE(files.exists("missing"));
    EXPECT_FALSE(finished.at("package/large").ret) << "it has 106 bytes";
    EXPECT_TRUE(finished.at("package/late.txt").ret);
    EXPECT_EQ(finished.at(files.writablePath() + "package/map/3").size, 103);
    EXPECT_EQ(files.read("map/3"), std::string(103, 'x'));
    EXPECT_GT(progress, 0);
}

TEST_F(DownloaderTest, NoEventFollowsTheStopAndItCanStartAgain) {
    int events = 0;
    downloader.registerHandler([&](const DownloadEvent&) {
        ++events;
        downloader.stop();
    });
    downloader.pushFile("0", server.address() + "/0");
    downloader.pushFile("1", server.address() + "/1");
    // This one never answers, so a download is still open when the handler stops everything.
    downloader.pushFile("silent", server.address() + "/silent");
    downloader.start();
    pumpUntil(game, "the first event", [&] { return events > 0; });
    while (game.wait(50ms)) game.pump();
    // The loop above pumps until 50 ms pass with nothing waiting, so an event already on its way
    // would have been counted.
    EXPECT_EQ(events, 1);

    downloader.registerHandler([&](const DownloadEvent& event) {
        if (event.status == DownloadEvent::FINISHED) finished.emplace(event.filename, event);
    });
    downloader.pushFile("2", server.address() + "/2");
    downloader.start();
    pumpUntil(game, "a download after the stop", [&] { return !finished.empty(); });
    // Had "0" or "1" from before the stop finished first, at("2") would throw.
    EXPECT_TRUE(finished.at("2").ret);
}
