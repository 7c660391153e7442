/*
 * Checks how effects and fades live on a widget, using one 100 x 60 button made anew for each
 * test. An effect is a child of its widget, found by a name built from its number and an optional
 * suffix, which is how adding it again or removing it meets the same one. Time passes only through
 * run, and effects that play once also need their pictures loaded before they can end.
 */
#include "core/utils/WidgetEffects.h"

#include "core/managers/UIEffect.h"
#include "tests/core/TestGame.h"

namespace corvanth {
namespace {

class WidgetEffectsTest : public TestGame {
protected:
    void SetUp() override {
        button = engine->widgets().createChild(engine->widgets().getRootWidget(), "btn", "Button");
        button->setSize({100, 60});
    }
    nx::WidgetRef button;
    static constexpr int BURST = 1080;
};

TEST_F(WidgetEffectsTest, AnEffectStandsOnAWidgetOnce) {
    // The offset counts from the button's middle: 50 + 7 = 57 and 30 + 0 = 30. A scale of 0 means
    // unscaled.
    nx::Widget* effect = Game->UIEffect.addEffectRo(button.get(), BURST, {.offsetX = 7, .offsetY = 0, .scale = 0});
    EXPECT_EQ(effect->toWorld({0, 0}), button->toWorld({57, 30}));
    EXPECT_EQ(effect->getScaleX(), 1);
    effect->setVisible(false);
    EXPECT_EQ(Game->UIEffect.addEffectRo(button.get(), BURST), effect);
    EXPECT_TRUE(effect->isVisible());

    // A copy of the widget plays effects of its own.
    const nx::WidgetRef copy = button->clone("copy");
    Game->UIEffect.addEffectRo(copy.get(), BURST);
    EXPECT_EQ(copy->getChildren().size(), button->getChildren().size());

    Game->UIEffect.removeEffect(button.get(), BURST);
    Game->UIEffect.removeEffect(button.get(), BURST);
    EXPECT_EQ(findChild(*button, "effect1080"), nullptr);
}

TEST_F(WidgetEffectsTest, WhatPlaysOnceEndsEvenUnseen) {
    int ended = 0;
    const EffectOptions once{.playOnce = true, .removeAtEnd = true, .ended = [&] { ++ended; }};
    button->setVisible(false);
    Game->UIEffect.addEffectRo(button.get(), BURST, once);
    Game->UIEffect.addEffect(button.get(), BURST, once, 5, "left");
    Game->UIEffect.addEffect(button.get(), BURST, once, 5, "right");
    EXPECT_NE(findChild(*button, "effect1080left"), findChild(*button, "effect1080right"));
    // Without a widget the effect ends at once, so that whoever waits for `ended` is not left
    // hanging; the other three follow after loading, 1 + 3 = 4.
    Game->UIEffect.addEffectRo(nullptr, BURST, once);
    EXPECT_EQ(ended, 1);
    engine->pictures().finishLoading();
    run(5);
    EXPECT_EQ(ended, 4);
    EXPECT_EQ(findChild(*button, "effect1080"), nullptr);
    EXPECT_EQ(findChild(*button, "effect1080left"), nullptr);
}

TEST_F(WidgetEffectsTest, ANewFadeEndsTheOneBefore) {
    Game->UIEffect.runFadeOutAction(button.get(), 1);
    run(0.8f);
    Game->UIEffect.runFadeOutAction(button.get(), 1);
    // This is 1.3 seconds after the first fade began and 0.5 into the second. Had the first gone
    // on, it would have hidden the button at 1.0.
    run(0.5f);
    EXPECT_TRUE(button->isVisible());
    Game->UIEffect.runFadeInAction(button.get(), 0.5f);
    run(1);
    EXPECT_TRUE(button->isVisible());
    EXPECT_EQ(button->getOpacity(), 255);
}

}  // namespace
}  // namespace corvanth
