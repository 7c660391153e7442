/*
 * Reports finger events, flushes them once a frame and compares the groups in a text log, where "M
 * 0:1@11;" says that id 0 moved by 1 to x 11. Fingers of any number get small ids, and events of
 * one phase are gathered as far as a finger's own order allows.
 */
#include "platform/scene/Touches.h"

#include <gtest/gtest.h>

#include <sstream>

using namespace nx;

namespace {

class TouchesTest : public testing::Test {
protected:
    std::string frame() {
        touches.flush();
        return std::exchange(log, {}).str();
    }
    std::ostringstream log;
    Touches touches{[this](TouchPhase phase, std::span<const Touch> group) {
        // Relies on the phases began, moved and ended having the values 0, 1 and 2.
        log << "BME"[static_cast<int>(phase)];
        for (const Touch& t : group) log << ' ' << t.id << ':' << t.delta().x << '@' << t.position.x;
        log << ';';
    }};
};

}  // namespace

TEST_F(TouchesTest, FingersThatMoveInAFrameComeTogetherOrPinchingNeverWorks) {
    touches.report(TouchPhase::BEGAN, 77, {10, 0});
    touches.report(TouchPhase::MOVED, 77, {11, 0});
    touches.report(TouchPhase::BEGAN, 5, {20, 0});
    EXPECT_EQ(frame(), "B 0:0@10 1:0@20;M 0:1@11;");
    touches.report(TouchPhase::MOVED, 5, {25, 0});
    touches.report(TouchPhase::MOVED, 77, {8, 0});
    touches.report(TouchPhase::MOVED, 5, {30, 0});
    // Two moves of one finger add up, from 20 by way of 25 to 30, and the group is in order of id,
    // not of arrival.
    EXPECT_EQ(frame(), "M 0:-3@8 1:10@30;");
    EXPECT_EQ(frame(), "");
}

TEST_F(TouchesTest, TheLowestFreeIdIsGivenOutAgain) {
    for (int finger : {1, 2, 3}) touches.report(TouchPhase::BEGAN, finger, {});
    frame();
    touches.report(TouchPhase::ENDED, 1, {4, 0});
    touches.report(TouchPhase::BEGAN, 9, {5, 0});
    EXPECT_EQ(frame(), "E 0:4@4;B 0:0@5;");
    touches.endAll();
    EXPECT_EQ(frame(), "E 0:0@5 1:0@0 2:0@0;");
    touches.report(TouchPhase::MOVED, 2, {50, 0});  // long gone
    EXPECT_EQ(frame(), "");
}

TEST_F(TouchesTest, TwoTapsWithinAFrameStayTwoTaps) {
    for (int tap = 0; tap < 2; ++tap) {
        touches.report(TouchPhase::BEGAN, Touches::MOUSE, {1, 0});
        touches.report(TouchPhase::ENDED, Touches::MOUSE, {1, 0});
    }
    // Gathering both starts into one group here would lose a tap.
    EXPECT_EQ(frame(), "B 0:0@1;E 0:0@1;B 0:0@1;E 0:0@1;");
}
