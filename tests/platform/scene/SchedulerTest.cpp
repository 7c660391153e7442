/*
 * Steps a scheduler by hand and checks when its callbacks run and what time they are told, also
 * when a callback adds or removes entries during a step.
 */
#include "platform/scene/Scheduler.h"

#include <gtest/gtest.h>

#include <vector>

using nx::Scheduler;

TEST(Scheduler, TellsTheTimeSinceTheLastRunAndKeepsThePace) {
    Scheduler scheduler;
    std::vector<float> every, each;
    scheduler.schedule(0, [&](float seconds) { every.push_back(seconds); });
    scheduler.schedule(1, [&](float seconds) { each.push_back(seconds); });
    for (float seconds : {0.75f, 0.5f, 0.5f, 0.25f, 3.5f, 0.5f}) scheduler.step(seconds);
    EXPECT_EQ(every, (std::vector<float>{0.75f, 0.5f, 0.5f, 0.25f, 3.5f, 0.5f}));
    // The pace stays on whole seconds: the late run at 1.25 is followed by one at 2, and the step
    // to 5.5 passes 3, 4 and 5 with a single run.
    EXPECT_EQ(each, (std::vector<float>{1.25f, 0.75f, 3.5f, 0.5f}));  // at 1.25, 2, 5.5 and 6
}

TEST(Scheduler, ADelayEndsOnALaterFrameThanTheOneThatAsks) {
    Scheduler scheduler;
    int runs = 0;
    scheduler.scheduleOnce(0, [&] { scheduler.scheduleOnce(0.01f, [&] { ++runs; }); });
    scheduler.step(1);
    EXPECT_EQ(runs, 0);
    for (int i = 0; i < 3; ++i) scheduler.step(1);
    EXPECT_EQ(runs, 1);
}

TEST(Scheduler, ACallbackMayRemoveItselfOthersAndUnknownOnes) {
    Scheduler scheduler;
    int first = 0, second = 0;
    Scheduler::Id own = 0, other = 0;
    own = scheduler.schedule(0, [&](float) {
        ++first;
        // The ids are captured by reference, so other is known by now; it is removed before its
        // first turn in this same step.
        for (Scheduler::Id id : {own, own, other, 999u}) scheduler.unschedule(id);
    });
    other = scheduler.schedule(0, [&](float) { ++second; });
    scheduler.step(1);
    scheduler.step(1);
    EXPECT_EQ(first, 1);
    EXPECT_EQ(second, 0);
    EXPECT_EQ(scheduler.size(), 0u);
}
