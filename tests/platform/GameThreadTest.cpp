/*
 * Posts closures to a game thread object and checks that they run only inside pump(), on the
 * thread that calls it and in the order posted. Work posted during a pump stays queued for the
 * next one, and an exception ends up in the log sink without stopping the closures behind it.
 */
#include "platform/GameThread.h"

#include <gtest/gtest.h>

#include <stdexcept>
#include <string>
#include <thread>

#include "platform/Log.h"

using namespace std::chrono_literals;

TEST(GameThread, RunsPostedWorkInOrderOnThePumpingThread) {
    nx::GameThread game;
    std::string order;
    std::thread::id ranOn;
    std::thread worker([&] {
        game.post([&] {
            order += 'a';
            ranOn = std::this_thread::get_id();
        });
        game.post([&] { order += 'b'; });
    });
    worker.join();
    EXPECT_TRUE(game.wait(0ms));
    EXPECT_EQ(order, "");
    EXPECT_EQ(game.pump(), 2u);
    EXPECT_EQ(order, "ab");
    EXPECT_EQ(ranOn, std::this_thread::get_id());
    EXPECT_FALSE(game.wait(0ms));
}

TEST(GameThread, WorkThatPostsAgainWaitsForTheNextFrame) {
    nx::GameThread game;
    int runs = 0;
    // Posts itself anew on each run, so a pump that went on until the queue was empty would never
    // return.
    std::function<void()> again = [&] { ++runs, game.post(again); };
    game.post(again);
    game.pump();
    EXPECT_EQ(runs, 1);
    game.pump();
    EXPECT_EQ(runs, 2);
}

TEST(GameThread, AnErrorIsReportedAndTheRestStillRuns) {
    nx::GameThread game;
    std::string log;
    auto former = nx::setLogSink([&](nx::LogLevel, std::string_view text) { log += text; });
    bool reached = false;
    game.post([] { throw std::runtime_error("no such hero"); });
    game.post([&] { reached = true; });
    game.pump();
    nx::setLogSink(former);
    EXPECT_EQ(log, "no such hero");
    EXPECT_TRUE(reached);
}
