#include "platform/Engine.h"

#include <gtest/gtest.h>

#include <stdexcept>
#include <string>

#include "platform/device/Clock.h"
#include "platform/scene/Actions.h"
#include "platform/scene/Node.h"
#include "platform/scene/Scheduler.h"
#include "platform/widget/WidgetManager.h"
#include "tests/platform/LogCatcher.h"

using namespace nx;

TEST(Engine, CanStartAgainInTheSameProcess) {
    for (int run = 0; run < 2; ++run) {
        Engine engine{{}};
        EXPECT_EQ(&Engine::get(), &engine);
        EXPECT_THROW(Engine({}), std::logic_error);
        EXPECT_TRUE(engine.step(0.1f));
        engine.quit();
        EXPECT_FALSE(engine.step(0.1f));
    }
    EXPECT_THROW(Engine::get(), std::logic_error);
}

// Closing a screen is put off by 0.01 s so that its own tap is over by then.
TEST(Engine, AShortDelayNeverEndsInTheFrameThatAsksForIt) {
    Engine engine{{}};
    std::string log;
    Node& scene = engine.scene();
    auto ask = [&](char from) {
        engine.scheduler().scheduleOnce(0.01f, [&log, from] { log += from; });
        scene.runAction(Sequence(DelayTime(0.01f), CallFunc([&log, from] { log += static_cast<char>(from + 1); })));
    };
    engine.scheduler().scheduleOnce(0, [&] { ask('a'); });
    engine.step(1);
    EXPECT_EQ(log, "");
    engine.step(1);
    EXPECT_EQ(log, "ab");
    scene.runAction(CallFunc([&] { ask('c'); }));
    engine.step(1);
    EXPECT_EQ(log, "ab");
    engine.step(1);
    EXPECT_EQ(log, "abcd");
}

TEST(Engine, AnErrorCostsItsCallbackOnly) {
    Engine engine{{}};
    LogCatcher log;
    int later = 0;
    engine.scheduler().schedule(0, [](float) { throw std::runtime_error("lost the seal"); });
    engine.scheduler().schedule(0, [&](float) { ++later; });
    engine.scene().setUpdate([](float) { throw std::runtime_error("lost the army"); });
    engine.step(1);
    engine.step(1);
    EXPECT_EQ(later, 2);
    EXPECT_NE(log.text().find("lost the seal"), std::string::npos);
    EXPECT_NE(log.text().find("lost the army"), std::string::npos);
}

TEST(Engine, TimeStandsStillInTheBackground) {
    Engine engine{{}};
    engine.clock().hold(1000);
    float passed = 0;
    engine.scheduler().schedule(0, [&](float seconds) { passed += seconds; });
    engine.step(0.5f);
    engine.pause();
    engine.step(3600);
    engine.resume();
    engine.step(0.5f);
    EXPECT_FLOAT_EQ(passed, 1);
    EXPECT_EQ(engine.clock().deviceSeconds(), 4601);
}

TEST(Engine, TheSceneHearsOnlyTheTouchesThatNoWidgetTakes) {
    Engine engine{{.frame = {1440, 2560}}};
    WidgetRef button = engine.widgets().createChild(engine.widgets().getRootWidget(), "ok", "Picturebox");
    button->setSize({100, 100});
    button->setPosition(Vec2{360, 640});
    int clicks = 0;
    std::string heard;
    button->Clicked.connect([&](Widget&) { ++clicks; });
    auto listening = engine.listenTouches([&](TouchPhase phase, std::span<const Touch> touches) {
        heard += "BME"[static_cast<int>(phase)] + std::to_string(touches.size());
    });
    engine.tap({720, 1280});
    EXPECT_EQ(clicks, 1);
    EXPECT_EQ(heard, "");
    engine.touch(TouchPhase::BEGAN, {{0, {100, 100}}, {1, {200, 200}}});
    engine.touch(TouchPhase::MOVED, {{0, {90, 90}}, {1, {210, 210}}});
    engine.touch(TouchPhase::ENDED, {{0, {90, 90}}, {1, {210, 210}}});
    EXPECT_EQ(heard, "B2M2E2");
    listening.reset();
    engine.tap({100, 100});
    EXPECT_EQ(heard, "B2M2E2");
    EXPECT_EQ(clicks, 1);
}
