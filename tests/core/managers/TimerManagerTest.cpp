/*
 * Steps a timer manager by hand and keeps one string in which each call leaves a letter and each
 * frame a bar, so that one comparison shows what ran, in which frame and in which order. Calls are
 * registered first and run in later updates, with no real clock involved. Within a frame the
 * expected order is split calls, then each-frame calls, then timers, and several logs depend on
 * it.
 */
#include "core/managers/TimerManager.h"

#include <gtest/gtest.h>

#include <stdexcept>
#include <string>

#include "platform/ProtectedCall.h"

using namespace corvanth;

namespace {

constexpr float FRAME = 0.25f;  // exact in binary, so that sums are too

struct TimerManagerTest : testing::Test {
    TimerManager timers;
    std::string log;

    void frames(int count, float seconds = FRAME) {
        while (count-- > 0) {
            timers.update(seconds);
            log += '|';
        }
    }
    // Keeps just the pointer, so the text must outlive the call; the tests pass literals.
    TimerCall say(const char* what) {
        return [this, what] { log += what; };
    }
};

TEST_F(TimerManagerTest, NextFrameCallsSkipOneWholeFrame) {
    frames(1);
    timers.delayToNextFrame([this] {
        log += "a";
        timers.delayToNextFrame(say("b"));
    });
    frames(5);
    EXPECT_EQ(log, "||a||b||");
}

TEST_F(TimerManagerTest, SplitCallsShareTheirFrames) {
    timers.splitToFrames(std::vector<TimerCall>(10, say("x")), 4);
    timers.splitToFrames(std::vector<TimerCall>(3, say("y")), 2);
    frames(4);
    EXPECT_EQ(log, "xxxxyy|xxxxy|xx||");
}

TEST_F(TimerManagerTest, TimersFireOnceAFrameCarryTheRestAndEndWithTheirCount) {
    timers.addTimer([this](float seconds) { log += seconds == FRAME ? "t" : "T"; }, 1, 3);
    frames(1, 2.5f);  // 1.5 s too long: two more firings, one a frame
    frames(1);
    // Time reaches exactly 3 s in the first of these two frames, but the third firing is expected
    // in the second, at 3.25 s: the interval must be exceeded, not just met.
    frames(2);
    frames(10);
    EXPECT_EQ(log, "T|t||t|||||||||||");
}

TEST_F(TimerManagerTest, EntriesMayRemoveThemselvesAndOthersWhileRunning) {
    TimerManager::Id first = 0, second = 0, loop = 0;
    // The id is captured by reference because it is known only once addEachFrame has returned.
    first = timers.addEachFrame([&] {
        log += "1";
        timers.removeEachFrame(first);
        timers.removeTimer(second);
        timers.removeTimer(loop);  // not a timer: stays
        timers.addEachFrame(say("3"));
    });
    second = timers.addTimer(say("2"), 0);
    loop = timers.addLoopTimer(say("l"), 0);
    EXPECT_EQ(second, first + 1);
    EXPECT_EQ(loop, first + 2);
    frames(2);
    EXPECT_EQ(log, "1l|3l|");
    frames(1, 0);  // time stands still: no timer, whatever its interval
    EXPECT_EQ(log, "1l|3l|3|");
}

// As a march in a fight does, which may go with the last call that knows it.
TEST_F(TimerManagerTest, WhatGoesWithACallMayStopOthers) {
    struct Owner {
        TimerManager& timers;
        std::vector<TimerManager::Id> own;
        ~Owner() {
            for (TimerManager::Id id : own) timers.removeTimer(id);
        }
    };
    for (const int times : {1, 2}) {  // it goes when it is over, or with the timers themselves
        TimerManager other;
        auto owner = std::make_shared<Owner>(other);
        owner->own.push_back(other.addTimer(say("1"), 0));
        // After the reset below, this call holds the last reference. With times 1 the owner dies
        // in the first update, too late to silence 2 and 3 there, and the second update logs
        // nothing; with 2 it dies along with the manager, while that is being destroyed.
        other.addTimer([owner] {}, 0, times);
        for (const char* call : {"2", "3"}) owner->own.push_back(other.addTimer(say(call), 0));
        owner.reset();
        other.update(FRAME);
        if (times == 1) other.update(FRAME);
    }
    EXPECT_EQ(log, "123123");
}

TEST_F(TimerManagerTest, AFailingCallIsReportedAndTheOthersRun) {
    int errors = 0;
    auto former = nx::setErrorHandler([&](std::exception_ptr) { ++errors; });
    auto fail = [] { throw std::runtime_error("broken"); };
    timers.splitToFrames({fail, say("s")}, 2);
    timers.addEachFrame(fail);
    timers.addEachFrame(say("e"));
    timers.addTimer(fail, 0);
    timers.addTimer(say("t"), 0);
    // One failure from the split, two from the each-frame call and two from the timer make five.
    frames(2);
    // The handler refers to the local counter, so the former one returns before that goes.
    nx::setErrorHandler(former);
    EXPECT_EQ(log, "set|et|");
    EXPECT_EQ(errors, 5);
}

TEST_F(TimerManagerTest, ACountOfNoneOrLessFiresOnce) {
    for (const int count : {0, -1, -2}) timers.addTimer(say("x"), 0, count);
    frames(3);
    EXPECT_EQ(log, "xxx|||");
}

}  // namespace
