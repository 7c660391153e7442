/*
 * Runs actions on a node below a staged root and compares the node's state after frames of chosen
 * length. Time passes only through frame, which begins a stage frame and then steps it, so results
 * don't depend on the machine's clock. Callbacks made by say append letters to log, which shows
 * what ran and in which order.
 */
#include "platform/scene/Actions.h"

#include <gtest/gtest.h>

#include <functional>
#include <stdexcept>
#include <string>

#include "platform/scene/Node.h"
#include "platform/scene/Ornament.h"
#include "platform/scene/Stage.h"
#include "tests/platform/LogCatcher.h"

using namespace nx;

namespace {

class ActionsTest : public testing::Test {
protected:
    void SetUp() override {
        stage.attach(root);
        root->addChild(node);
    }
    void frame(float seconds) {
        stage.beginFrame();
        stage.step(seconds);
    }
    ActionRef say(char letter) {
        return CallFunc([this, letter] { log += letter; });
    }

    Stage stage;
    NodeRef root = std::make_shared<Node>(), node = std::make_shared<Node>();
    std::string log;
};

}  // namespace

TEST_F(ActionsTest, EndExactlyWhereTheyShould) {
    struct Case {
        const char* name;
        ActionRef action;
        std::function<float(const Node&)> value;
        float half, end;
    };
    auto x = [](const Node& n) { return n.getPosition().x; };
    auto y = [](const Node& n) { return n.getPosition().y; };
    auto scaleX = [](const Node& n) { return n.getScaleX(); };
    auto scaleY = [](const Node& n) { return n.getScaleY(); };
    auto rotation = [](const Node& n) { return n.getRotation(); };
    auto opacity = [](const Node& n) { return n.getOpacity(); };
    // Cases start at position 10, 20, scale 1, rotation 360 and opacity 255. The jump adds its
    // height of 40 to y = 20 halfway, giving 60. Easing with 2 squares the progress: 0.5 becomes
    // 0.25, so x is 10 + 25 = 35, and the eased sequence is still in its first move, with y at 20.
    // RotateTo drops the whole turn and passes 45, while RotateBy keeps it and passes 405.
    const Case cases[] = {
        {"move to", MoveTo(1, {0.3f, 0}), x, 5.15f, 0.3f},
        {"move by", MoveBy(1, {-10, 3}), x, 5, 0},
        {"jump to, height", JumpTo(1, {10, 20}, 40), y, 60, 20},
        {"jump by, twice", JumpBy(1, {10, 20}, 40, 2), x, 15, 20},
        {"scale to", ScaleTo(1, 3), scaleY, 2, 3},
        {"scale one way", ScaleTo(1, -1, 1), scaleX, 0, -1},
        {"rotate to", RotateTo(1, 90), rotation, 45, 90},
        {"full turn", RotateTo(1, -360), rotation, -180, -360},
        {"rotate by", RotateBy(1, 90), rotation, 405, 450},
        {"fade out", FadeOut(1), opacity, 127.5f, 0},
        {"fade to", FadeTo(1, 55), opacity, 155, 55},
        {"eased", EaseIn(MoveBy(1, {100, 0}), 2), x, 35, 110},
        {"eased sequence", EaseIn(Sequence(MoveBy(0.5f, {100, 0}), MoveBy(0.5f, {0, 8})), 2), y, 20, 28},
    };
    for (const Case& test : cases) {
        SCOPED_TRACE(test.name);
        node->setPosition(10, 20);
        node->setScale(1);
        node->setRotation(360);  // whole turns made before do not count
        node->setOpacity(255);
        node->runAction(test.action);
        frame(0.5f);
        EXPECT_NEAR(test.value(*node), test.half, 1e-3);
        // Goes 0.25 s past the end, where the value has to be hit exactly, not just closely.
        frame(0.75f);
        EXPECT_EQ(test.value(*node), test.end);
        EXPECT_FALSE(node->hasActions());
    }
}

TEST_F(ActionsTest, ASequenceKeepsItsLengthWhateverTheFrames) {
    // One pair lasts 0.01 s plus the longer branch of the Spawn, 0.01 s, so twenty last 0.4 s.
    // They share the same action object, so progress must not be mixed up between the steps. Three
    // frames reach 0.39 s, and the fourth just passes the end.
    std::vector<ActionRef> steps(20, Sequence(MoveBy(0.01f, {1, 0}), Spawn(DelayTime(0.005f), MoveBy(0.01f, {0, 1}))));
    steps.push_back(say('e'));
    node->runAction(SequenceOf(steps));  // 0.4 s in all
    for (int i = 0; i < 3; ++i) frame(0.13f);
    EXPECT_EQ(log, "");
    frame(0.0101f);
    EXPECT_EQ(log, "e");
    EXPECT_EQ(node->getPosition(), (Vec2{20, 20}));
}

TEST_F(ActionsTest, RepeatsPassTheRestOnAndNeverHangTheFrame) {
    node->runAction(Sequence(Repeat(Sequence(DelayTime(0.1f), say('a')), 3), say('b')));
    frame(0.25f);
    EXPECT_EQ(log, "aa");
    // At 0.31 s the third round ends, and b follows in the same frame because the time left over
    // is passed on.
    frame(0.06f);
    EXPECT_EQ(log, "aaab");
    log.clear();
    node->runAction(RepeatForever(say('x')));
    node->runAction(RepeatForever(RotateTo(1, 360)));
    frame(0.5f);
    frame(1);
    // A round without length runs once a frame; repeating until the time is used up would never
    // end.
    EXPECT_EQ(log, "xx");
    // After 1.5 s the second round is half done: the 0.5 s left from the first carries over, and
    // the turn starts again from 0.
    EXPECT_NEAR(node->getRotation(), 180, 1e-3);
}

TEST_F(ActionsTest, MovesByADistanceAddUp) {
    node->runAction(MoveBy(1, {100, 0}));
    node->runAction(MoveBy(1, {0, 50}));
    frame(0.5f);
    // Both moves add their share to wherever the node is, so this shift survives: 100 + 1000 and
    // 50.
    node->setPosition(node->getPosition() + Vec2{1000, 0});
    frame(0.5f);
    EXPECT_EQ(node->getPosition(), (Vec2{1100, 50}));
}

TEST_F(ActionsTest, ACallbackMayStopReplaceOrRestartWhatRuns) {
    node->runAction(Sequence(say('a'), CallFunc([&] { node->stopAllActions(); }), say('b')));
    frame(1);
    EXPECT_EQ(log, "a");
    EXPECT_FALSE(node->hasActions());

    node->runAction(Sequence(CallFunc([&] { node->runAction(say('c')); }), say('d')));
    frame(1);
    EXPECT_EQ(log, "ad");  // what a frame starts begins with the next one
    frame(1);
    EXPECT_EQ(log, "adc");

    log.clear();
    ActionRef again;
    again = Sequence(say('1'), CallFunc([&] {
                         if (log.size() < 3) node->runAction(again);
                     }),
                     say('2'));
    node->runAction(again);
    for (int i = 0; i < 5; ++i) frame(1);
    // Running an action that is already running restarts it and drops its rest. The log grows to
    // 1, 11 and 111 over three frames; then its size is no longer below 3, and 2 is reached at
    // last.
    EXPECT_EQ(log, "1112");
}

TEST_F(ActionsTest, ACallbackMayDestroyItsTarget) {
    std::weak_ptr<Node> watch = node;
    // The root and the fixture hold the node, and both let go here in the middle of a step, so
    // neither b nor the parallel move may touch it afterwards.
    node->runAction(Spawn(Sequence(say('a'), CallFunc([this] { node->removeFromParent(), node.reset(); }), say('b')),
                          MoveBy(1, {5, 5})));
    frame(0.5f);
    EXPECT_EQ(log, "a");
    EXPECT_TRUE(watch.expired());
}

TEST_F(ActionsTest, AFailingCallIsReportedAndTheSequenceGoesOn) {
    LogCatcher errors;
    node->runAction(Sequence(CallFunc([] { throw std::runtime_error("no such general"); }), say('a')));
    frame(1);
    EXPECT_EQ(log, "a");
    EXPECT_NE(errors.text().find("no such general"), std::string::npos);
}

TEST_F(ActionsTest, RunOnHiddenNodes) {
    root->setVisible(false);
    node->runAction(Sequence(DelayTime(0), say('a')));
    // Even a frame without length finishes a delay of 0, and the hidden parent doesn't hold it up.
    frame(0);
    EXPECT_EQ(log, "a");
}

TEST_F(ActionsTest, OrnamentsKeepTimeAndMoveInTheSameFrames) {
    const auto turn = [] { return Ornament(RotateBy(1, 100)); };
    const NodeRef later = std::make_shared<Node>();
    root->addChild(later);
    node->runAction(turn());
    int moves = 0, together = 0;
    for (int i = 0; i < 200; ++i) {
        // Starts the second ornament out of step with the first, to show that both still move in
        // common frames.
        if (i == 7) later->runAction(turn());
        const float before = node->getRotation(), laterBefore = later->getRotation();
        frame(0.01f);
        const bool moved = node->getRotation() != before;
        moves += moved;
        together += moved && later->getRotation() != laterBefore;
    }
    // Two seconds at 100 degrees each make 200. About 25 moves in 200 frames is one in eight, or 8
    // degrees at a time, hence the tolerance.
    EXPECT_NEAR(node->getRotation(), 200, 8);
    EXPECT_NEAR(moves, 25, 1);
    EXPECT_GE(together, moves - 1);
}
