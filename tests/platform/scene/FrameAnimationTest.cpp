/*
 * Drives a sprite through sets of picture frames on an engine stepped by hand, and checks which
 * frame shows and when callbacks run. A set comes from the engine by key, loads its pictures from
 * the test's own source and reaches the sprite through switchTo or a batch node;
 * playAnimationInSet then picks one of its ranges. The sprite's width tells which frame is up. One
 * counter, ends, takes both end and loaded callbacks, so its expected values add up over a test.
 */
#include "platform/scene/FrameAnimationSprite.h"

#include <gtest/gtest.h>

#include <charconv>
#include <string>

#include "platform/Engine.h"
#include "tests/platform/LogCatcher.h"

using namespace nx;

namespace {

// Answers eight frames of any "good" file; frame n is n wide.
class EightFrames : public PictureSource {
public:
    std::optional<Info> describe(std::string_view name) override {
        // The number is read from the digits after '#'; text that is no number leaves frame at 0,
        // which is refused like the numbers outside 1 to 8.
        const std::size_t mark = name.find('#');
        int frame = 0;
        if (!name.starts_with("good") || mark == name.npos) return std::nullopt;
        std::from_chars(name.data() + mark + 1, name.data() + name.size(), frame);
        if (frame < 1 || frame > 8) return std::nullopt;
        return Info{.size = {static_cast<float>(frame), 10}};
    }
    Image load(std::string_view, float) override { return Image(8, 8); }
};

class FrameAnimationTest : public testing::Test {
protected:
    void SetUp() override {
        engine.pictures().addSource(std::make_shared<EightFrames>());
        engine.scene().addChild(sprite);
    }
    FrameAnimationSetRef load(int key, std::string_view file, std::vector<FrameAnimationSet::Range> ranges) {
        return engine.animations().getAnimationSet(key, file, 3, std::move(ranges), 0.1f);
    }
    void settle() {
        // Steps of zero seconds let loading go on without moving the animation's time.
        for (int i = 0; i < 3; ++i) engine.step(0);
    }
    int frame() const { return static_cast<int>(sprite->getContentSize().width); }
    std::function<void()> count() {
        return [this] { ++ends; };
    }

    Engine engine{{}};
    std::shared_ptr<FrameAnimationSprite> sprite = std::make_shared<FrameAnimationSprite>();
    int ends = 0;
};

}  // namespace

TEST_F(FrameAnimationTest, PlaysTheFramesOfADirectionAndEndsOnce) {
    sprite->switchTo(load(1, "good", {{1, 3}, {5, 8}}));
    settle();
    sprite->playAnimationInSet(1, false, count());
    std::string shown;
    for (int i = 0; i < 6; ++i) {
        shown += static_cast<char>('0' + frame());
        // A little more than the 0.1 s delay, so that rounding cannot leave a step short of the
        // next frame. At 0.3003 s frame 8 shows, and at 0.4004 s the range is over and its last
        // frame stays.
        engine.step(0.1001f);
    }
    EXPECT_EQ(shown, "567888");
    EXPECT_EQ(ends, 1);
    EXPECT_FALSE(sprite->isPlaying());
}

TEST_F(FrameAnimationTest, ALoopNeverEndsAndGoesOnWhenAskedForAgain) {
    sprite->switchTo(load(1, "good", {{1, 4}}));
    settle();
    sprite->playAnimationInSet(0, true, count());
    // 0.55 s holds five whole delays, and five steps on from frame 1 in a ring of four is frame 2.
    engine.step(0.55f);
    EXPECT_EQ(frame(), 2);
    sprite->playAnimationInSet(0, true);
    EXPECT_EQ(frame(), 2);
    // Four frames over 0.8 s are 0.2 s apiece, so 0.3 s more leads to frame 3; at the old pace it
    // would be frame 1 again.
    sprite->getFrameAnimationData()->setDurationTime(0.8f);
    engine.step(0.3f);
    EXPECT_EQ(frame(), 3);
    EXPECT_EQ(ends, 0);
}

// Effects remove themselves at the end, and screens wait for it.
TEST_F(FrameAnimationTest, TheEndComesWhateverIsMissing) {
    LogCatcher log;
    engine.scene().setVisible(false);
    sprite->playAnimationInSet(0, false, count());  // no set at all
    engine.step(0.1f);
    EXPECT_EQ(ends, 1);
    sprite->switchTo(load(1, "bad", {{1, 4}}));
    sprite->playAnimationInSet(0, false, count());
    engine.step(0.1f);
    EXPECT_EQ(ends, 2);
    sprite->switchTo(load(2, "good", {{1, 4}}));
    sprite->playAnimationInSet(7, false, count());  // no such direction
    settle();
    EXPECT_EQ(ends, 3);
    sprite->playAnimationInSet(0, false, count());
    sprite->getFrameAnimationData()->setDelayPerUnit(FrameAnimationData::STILL);  // no motion to wait for
    engine.step(0.1f);
    EXPECT_EQ(ends, 4);
    EXPECT_NE(log.text().find("no animation bad"), std::string::npos);
}

TEST_F(FrameAnimationTest, AStopOrANewPlaySilencesTheFormerOne) {
    sprite->switchTo(load(1, "good", {{1, 2}}));
    settle();
    // A callback replaced by a newer play is dropped, not called. The same goes for stopping and
    // for leaving the tree, even when the sprite is added again.
    sprite->playAnimationInSet(0, false, [] { FAIL(); });
    sprite->playAnimationInSet(0, false, count());
    engine.step(1);
    EXPECT_EQ(ends, 1);
    sprite->playAnimationInSet(0, false, [] { FAIL(); });
    sprite->stopAnimation();
    engine.step(1);
    sprite->playAnimationInSet(0, false, [] { FAIL(); });
    sprite->removeFromParent();
    engine.scene().addChild(sprite);
    engine.step(1);
}

TEST_F(FrameAnimationTest, SetsAreSharedTellWhenTheyHaveLoadedAndCanBeDroppedWhileShown) {
    const FrameAnimationSetRef set = load(1, "good", {{1, 4}});
    EXPECT_EQ(load(1, "good", {{1, 4}}), set);
    EXPECT_EQ(set->getLoadStatus(), LoadState::LOADING);
    set->addLoadedCallback(count());
    sprite->switchTo(set);
    sprite->playAnimationInSet(0, false, count());
    engine.step(60);  // does not count: the pictures were not there yet
    settle();
    EXPECT_EQ(set->getLoadStatus(), LoadState::LOADED);
    // This one is the loaded callback; had the 60 s counted, the end of the play would have made
    // it 2.
    EXPECT_EQ(ends, 1);
    // On a set that has already loaded, the callback runs before this call returns.
    set->addLoadedCallback(count());
    EXPECT_EQ(ends, 2);

    engine.animations().removeAnimationSet(1);
    // Dropping the key makes the next request build a new set, while the sprite plays on with the
    // old one.
    EXPECT_NE(load(1, "good", {{1, 4}}), set);
    engine.step(0.2f);
    EXPECT_EQ(frame(), 3);
    engine.step(0.3f);
    EXPECT_EQ(ends, 3);
}

TEST_F(FrameAnimationTest, AFailedSetCanBeLoadedAgain) {
    LogCatcher log;
    struct Late : EightFrames {
        std::optional<Info> describe(std::string_view name) override {
            return name.starts_with("late") ? std::optional(Info{.size = {5, 5}}) : std::nullopt;
        }
    };
    const FrameAnimationSetRef set = load(1, "late", {{1, 2}});
    sprite->switchTo(set);
    sprite->playAnimationInSet(0, true);
    set->addLoadedCallback(count());
    settle();
    EXPECT_EQ(set->getLoadStatus(), LoadState::LOAD_FAILED);
    engine.pictures().addSource(std::make_shared<Late>());
    set->reloadForFailed();
    settle();
    EXPECT_EQ(set->getLoadStatus(), LoadState::LOADED);
    // The callback runs once over the failure and the reload together.
    EXPECT_EQ(ends, 1);
    // Five is the width Late gives its pictures; the sprite shows them without another switchTo or
    // play.
    EXPECT_EQ(frame(), 5);
}

TEST_F(FrameAnimationTest, AFigureLeavesItsBatchAndComesBackWithoutAJump) {
    const FrameAnimationSetRef set = load(1, "good", {{1, 4}});
    auto batch = std::make_shared<FrameAnimationBatchNode>(set);
    engine.scene().addChild(batch);
    batch->setBlend(Blend::ADD);
    batch->appendFrameAnimationSprite(sprite, 0);
    EXPECT_EQ(sprite->getBlend(), Blend::ADD);
    sprite->playAnimationInSet(0, true);
    settle();
    engine.step(0.15f);
    // Moving straight to a new parent keeps the loop and its time, unlike removeFromParent: 0.25 s
    // shows frame 3, and 0.35 s, back in the batch, frame 4.
    engine.scene().addChild(sprite);
    engine.step(0.1f);
    EXPECT_EQ(frame(), 3);
    batch->appendFrameAnimationSprite(sprite, 5);
    engine.step(0.1f);
    EXPECT_EQ(frame(), 4);
}

TEST_F(FrameAnimationTest, LoopsOfOnePaceChangeTheirFramesTogether) {
    const FrameAnimationSetRef set = load(1, "good", {{1, 4}});
    const auto later = std::make_shared<FrameAnimationSprite>();
    engine.scene().addChild(later);
    settle();
    for (const auto& figure : {sprite, later}) {
        figure->switchTo(set);
        figure->playAnimationInSet(0, true);
        // Starts the two figures 0.13 s apart; if each counted from its own start, they would
        // change on different steps.
        engine.step(0.13f);
    }
    int changes = 0;
    for (int i = 0; i < 100; ++i) {
        const Size before = sprite->getContentSize(), laterBefore = later->getContentSize();
        engine.step(0.013f);
        const bool changed = sprite->getContentSize() != before;
        changes += changed;
        EXPECT_EQ(later->getContentSize() != laterBefore, changed) << i;
    }
    // 100 steps of 0.013 s make 1.3 s, which is 13 delays of 0.1 s.
    EXPECT_EQ(changes, 13);
}
