/*
 * Plays tweens on a label in a running engine and checks values, callbacks and lifetime. A tween
 * is made by begin(), stands still until playForward() or playReverse(), and then moves with the
 * frames that run() steps through. Expected values in mid-flight have a tolerance of a few frames,
 * while the values at the ends must be exact. The easing curves are tested last, as plain
 * functions without an engine.
 */
#include "core/Tween/TweenManager.h"
#include "core/Tween/Tweens.h"
#include "platform/device/Clock.h"
#include "tests/core/TestGame.h"

namespace corvanth {
namespace {

class TweenTest : public TestGame {
protected:
    void SetUp() override {
        engine->clock().hold(1'700'000'000);
        label = std::make_shared<nx::Label>("lab");
        // The tweens get a bare pointer to the label, which this fixture and the root widget own
        // together.
        engine->widgets().getRootWidget().addChild(label);
    }
    std::shared_ptr<nx::Label> label;
    int ended = 0;
};

TEST_F(TweenTest, CountsFromStartToEndOnce) {
    auto count = TweenNumber::begin(label.get(), 1000, 1500, 1, [this] { ++ended; });
    run(0.5f);
    EXPECT_EQ(label->getText(), "");
    count->playForward();
    run(FRAME);
    EXPECT_EQ(label->getText(), "1000");  // the first frame only looks
    run(0.5f);
    // A frame adds 500 / 60, about 8.3, so the tolerance of 10 allows for one frame more or less.
    EXPECT_NEAR(static_cast<double>(count->getCurValue()), 1250, 10);
    run(0.6f);
    EXPECT_EQ(label->getText(), "1500");
    run(1);
    EXPECT_EQ(ended, 1);
    EXPECT_FALSE(count->isEnable());
    count->playReverse();
    run(1.1f);
    EXPECT_EQ(label->getText(), "1000");
    // The way back is a run of its own and reports its end again.
    EXPECT_EQ(ended, 2);
}

TEST_F(TweenTest, TurnsWhereItStands) {
    auto slide = TweenPosition::begin(label.get(), {0, 0}, {100, 50}, 0.3f);
    slide->playForward();
    run(0.15f);
    const float half = label->getX();
    // Turns at about half way. After 0.05 seconds it is still on the way back, and 0.2 seconds in
    // all are more than the 0.15 it needs to reach the start.
    slide->playReverse();
    run(0.05f);
    EXPECT_LT(label->getX(), half);
    EXPECT_GT(label->getX(), 0);
    run(0.15f);
    EXPECT_EQ(label->getPosition(), nx::Vec2(0, 0));
}

TEST_F(TweenTest, LoopsAndSwingsNeverEnd) {
    auto loop = TweenAlpha::begin(label.get(), 0, 1, 1, [this] { ++ended; });
    loop->setTweenStyle(TWEEN_STYLE::Loop);
    auto swing = TweenRotate::begin(label.get(), 0, 90, 1, [this] { ++ended; });
    swing->setTweenStyle(TWEEN_STYLE::PingPong);
    loop->playForward();
    swing->playForward();
    run(1.75f);
    // After 1.75 seconds the loop is three quarters into its second round, while the swing has
    // turned at 1 and come back to 0.25.
    EXPECT_NEAR(loop->getTweenFactor(), 0.75, 0.05);
    EXPECT_NEAR(swing->getTweenFactor(), 0.25, 0.05);
    EXPECT_EQ(swing->getDirection(), TWEEN_DIRECTION::Reverse);
    EXPECT_EQ(ended, 0);
}

TEST_F(TweenTest, ADelayEndsWithAWholeSecond) {
    auto fade = TweenAlpha::begin(label.get(), 0, 1, 0.2f, {}, 0.3f);
    fade->playForward();
    // A delay of 0.3 and a length of 0.2 would be over by now, but the delay lasts until the
    // second is full. At 1.3 seconds the fade has had its 0.2 and is done.
    run(0.9f);
    EXPECT_EQ(fade->getTweenFactor(), 0);
    run(0.4f);
    EXPECT_EQ(fade->getTweenFactor(), 1);
}

TEST_F(TweenTest, AFoldTakesNewSizesInItsState) {
    auto fold = TweenHeightAndPosY::begin(label.get(), 500, 100, 0.1f);
    // New sizes show at once, in the state the fold is in: 340 while it is open, and further down
    // 100 once it is folded.
    fold->setNewData(340, 120);
    EXPECT_EQ(label->getHeight(), 340);
    fold->playForward();
    run(0.2f);
    EXPECT_EQ(label->getHeight(), 120);
    // Height and y together keep the open height: 340 - 120 = 220, and later 500 - 100 = 400.
    EXPECT_EQ(label->getY(), 220);
    fold->setNewData(500, 100);
    EXPECT_EQ(label->getHeight(), 100);
    EXPECT_EQ(label->getY(), 400);
}

TEST_F(TweenTest, MayEndInsideItsOwnCallbackOrWithItsWidget) {
    auto first = TweenAlpha::begin(label.get(), 0, 1, 0);
    auto second = TweenAlpha::begin(label.get(), 0, 1, 1);
    // The tween is disposed of while it is calling its listeners, and the one added next must
    // still be called. The disconnected one would have added 100.
    first->setFinish([&] { first->dispose(); });
    first->addFinish([this] { ++ended; });
    auto taken = first->addFinish([this] { ended += 100; });
    taken.disconnect();
    first->playForward();
    second->playForward();
    run(0.1f);
    EXPECT_EQ(ended, 1);
    EXPECT_GT(second->getTweenFactor(), 0);

    // Both owners let go of the label here, so the tween has to notice that its widget is gone and
    // stop.
    label->removeSelf();
    label.reset();
    const double factor = second->getTweenFactor();
    run(0.1f);
    EXPECT_EQ(second->getTweenFactor(), factor);
    // The manager has dropped its share too; only the test still holds the tween.
    EXPECT_EQ(second.use_count(), 1);
}

TEST(TweenEasing, FollowsItsCurves) {
    using namespace TweenEasing;
    const struct {
        // The curves start at 0 and end at 1, but the back curves leave that range on the way:
        // backEaseOut stands at 1.375 half way.
        double (*curve)(double);
        double quarter, half, threeQuarters;
    } CURVES[] = {{easeIn, 0.0761, 0.2929, 0.6173},        {easeOut, 0.3827, 0.7071, 0.9239},
                  {easeInOut, 0.0908, 0.5, 0.9092},        {backEaseIn, -0.0436, -0.05, 0.2443},
                  {backEaseOut, 1.1085, 1.375, 1.1612},    {backEaseInOut, -0.1875, 0.5, 1.1875},
                  {quadraticEaseInOut, 0.125, 0.5, 0.875}, {sineEaseInOut, 0.1464, 0.5, 0.8536}};
    for (const auto& [curve, quarter, half, threeQuarters] : CURVES) {
        EXPECT_NEAR(curve(0), 0, 1e-9);
        EXPECT_NEAR(curve(0.25), quarter, 1e-4);
        EXPECT_NEAR(curve(0.5), half, 1e-4);
        EXPECT_NEAR(curve(0.75), threeQuarters, 1e-4);
        EXPECT_NEAR(curve(1), 1, 1e-9);
    }
}

}  // namespace
}  // namespace corvanth
