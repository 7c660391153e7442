/*
 * Checks the order in which Async runs coroutines and what becomes of them when they fail or are
 * stopped. A task runs inside run until its first wait and is then continued by step, which stands
 * for one frame and is called by hand here, so the outcome depends on no real clock. Tasks write
 * to log, and exceptions that leave a task reach an error handler that counts them.
 */
#include "core/managers/Async.h"

#include <gtest/gtest.h>

#include <stdexcept>
#include <string>

#include "platform/ProtectedCall.h"

using namespace corvanth;

namespace {

struct AsyncTest : testing::Test {
    Async async;
    std::string log;
    int errors = 0;
    // Replaces the handler of the whole process for the length of one test; the destructor puts
    // the former one back.
    nx::ErrorHandler former = nx::setErrorHandler([this](std::exception_ptr) { ++errors; });
    ~AsyncTest() override { nx::setErrorHandler(former); }

    void steps(int count, float seconds = 1.f / 60) {
        while (count-- > 0) async.step(seconds);
    }
};

TEST_F(AsyncTest, RunsAtOnceUntilItsFirstWaitAndThenOncePerFrame) {
    auto running = async.run([this]() -> Task {
        for (char step = 'a'; step < 'd'; ++step) {
            log += step;
            co_await Async::pause();
        }
        log += '.';
    });
    EXPECT_EQ(log, "a");
    steps(2);
    EXPECT_EQ(log, "abc");
    EXPECT_FALSE(running.finished());
    steps(2);
    // After "c" the task still sits in a pause. The third step ends the loop and the task, and the
    // fourth finds nothing to do.
    EXPECT_EQ(log, "abc.");
    EXPECT_TRUE(running.finished());
}

TEST_F(AsyncTest, WaitsForTimeAndForConditions) {
    bool open = false;
    int looks = 0;
    async.run([&]() -> Task {
        co_await Async::waitTime(1);
        log += "time ";
        // The comma counts the look and then answers with open.
        co_await Async::waitCondition([&] { return ++looks, open; });
        log += "condition ";
        co_await Async::waitConditionWithTime([&] { return ++looks, open; }, 5);
        log += "already";
    });
    // 0.9 seconds are too few for a wait of 1; the next step brings the sum to 1.1.
    steps(1, 0.9f);
    EXPECT_EQ(log, "");
    steps(1, 0.2f);
    EXPECT_EQ(log, "time ");
    steps(3);
    // Three frames, three looks: the condition is asked once per frame.
    EXPECT_EQ(looks, 3);
    open = true;
    steps(1);
    // One step is enough for both waits, because the second one finds its condition true already.
    EXPECT_EQ(log, "time condition already");
}

TEST_F(AsyncTest, ATaskAwaitsAnotherAndCatchesWhatItThrows) {
    auto inner = [this](bool fail) -> Task {
        log += "in ";
        co_await Async::pause();
        if (fail) throw std::runtime_error("no food");
        log += "done ";
    };
    async.run([&, inner]() -> Task {
        co_await inner(false);
        try {
            co_await inner(true);
        } catch (const std::runtime_error& e) {
            log += e.what();
        }
        co_await Async::pause();
        log += "!";
    });
    steps(3);
    // Starting gives "in ", the first step "done in ", the second throws and is caught, and the
    // third ends the pause before "!". An inner task that returns lets the outer one go on in the
    // same frame.
    EXPECT_EQ(log, "in done in no food!");
    // An exception that the waiting task catches does not reach the handler.
    EXPECT_EQ(errors, 0);
}

TEST_F(AsyncTest, AFailingTaskOrConditionIsReportedAndTheOthersGoOn) {
    async.run([]() -> Task {
        co_await Async::pause();
        throw std::runtime_error("task");
    });
    async.run([]() -> Task { co_await Async::waitCondition([]() -> bool { throw std::runtime_error("condition"); }); });
    async.run([this]() -> Task {
        co_await Async::pause();
        log += "still here";
    });
    steps(3);
    // One failure comes from a task's own code and one from a condition that Async calls. Both are
    // counted, and the third task still gets its turn.
    EXPECT_EQ(errors, 2);
    EXPECT_EQ(log, "still here");
}

TEST_F(AsyncTest, StoppingDropsATaskAndWhatItHolds) {
    auto held = std::make_shared<int>(7);
    std::weak_ptr<int> watch = held;
    // The pointer moves into the task, which becomes its only owner; watch then tells when the
    // task has been let go.
    Async::Running sleeper = async.run([this, held = std::move(held)]() -> Task {
        co_await Async::waitCondition([this] { return log += "looked, ", false; });
    });
    // Declared before the task starts, because the task refers to it to stop itself.
    Async::Running self;
    self = async.run([&]() -> Task {  // stops itself and the other, in the middle of a frame
        co_await Async::pause();
        async.stop(sleeper);
        // Stopping itself does not break off the code that is running: the task goes on to its
        // next wait and ends there.
        async.stop(self);
        log += "to the next wait";
        co_await Async::pause();
        log += "never";
    });
    // Drops whatever starting the tasks has written, so only the frames count.
    log.clear();
    steps(1);
    EXPECT_TRUE(sleeper.finished());
    steps(3);
    EXPECT_TRUE(watch.expired());
    EXPECT_EQ(log, "looked, to the next wait");
}

TEST_F(AsyncTest, AConditionMayStopItsOwnTaskWhateverItAnswers) {
    for (const bool answer : {false, true}) {
        const auto held = std::make_shared<std::string>("never");
        Async::Running self;
        self = async.run([&, held]() -> Task {
            co_await Async::waitCondition([&, held] {
                async.stop(self);
                // Uses the captured text after the stop, so the condition and what it holds must
                // stay alive until it has returned.
                log += held->substr(0, 1);
                return answer;
            });
            log += *held;
        });
        steps(2);
        EXPECT_TRUE(self.finished());
        // Only the test's own pointer is left, so the copies in the task and in its condition are
        // both gone.
        EXPECT_EQ(held.use_count(), 1);
    }
    // One "n" from each round. "never" itself would appear if the answer true could wake a task
    // that is already stopped.
    EXPECT_EQ(log, "nn");
}

TEST_F(AsyncTest, ATaskStartedDuringAFrameHasItsTurnInTheSameFrame) {
    async.run([this]() -> Task {
        co_await Async::pause();
        async.run([this]() -> Task {
            log += "1";
            co_await Async::pause();
            log += "2";
        });
    });
    steps(1);
    // The new task writes "1" as it is started and "2" after its pause, both within this one step.
    EXPECT_EQ(log, "12");
}

}  // namespace
