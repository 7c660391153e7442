/*
 * Drives a real engine from outside and checks its frame timing, input, window and life cycle.
 * Most tests hand the seconds to step() themselves, so nothing depends on the machine's speed; two
 * let run() set the pace. Input comes either by direct calls such as tap() and touch(), or as SDL
 * events that wait in the queue until the next step reads them. Listeners write letters into a
 * string that is compared as a whole, so a missing, doubled or misplaced event shows. Only one
 * engine can live at a time, so each has to be gone before the next is made.
 */
#include "platform/Engine.h"

#include <SDL.h>
#include <gtest/gtest.h>

#include <cmath>
#include <cstdlib>
#include <functional>
#include <stdexcept>
#include <string>
#include <vector>

#include "platform/GameThread.h"
#include "platform/device/Clock.h"
#include "platform/gfx/Renderer.h"
#include "platform/io/Files.h"
#include "platform/io/StoredValues.h"
#include "platform/scene/Actions.h"
#include "platform/scene/Node.h"
#include "platform/scene/Scheduler.h"
#include "platform/widget/WidgetManager.h"
#include "platform/widget/Widgets.h"
#include "tests/platform/LogCatcher.h"
#include "tests/platform/TemporaryFolder.h"

using namespace nx;

TEST(Engine, CanStartAgainInTheSameProcess) {
    for (int run = 0; run < 2; ++run) {
        Engine engine{{}};
        EXPECT_EQ(&Engine::get(), &engine);
        // The second engine is refused while the first lives, and the first has to stay the one
        // that get() returns and go on stepping.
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
    // Asks for the same delay in two ways: the scheduler adds the given letter, the action the one
    // after it, so ask('a') should end as "ab".
    auto ask = [&](char from) {
        engine.scheduler().scheduleOnce(0.01f, [&log, from] { log += from; });
        scene.runAction(Sequence(DelayTime(0.01f), CallFunc([&log, from] { log += static_cast<char>(from + 1); })));
    };
    engine.scheduler().scheduleOnce(0, [&] { ask('a'); });
    // A step of 1 s is a hundred times the delay, yet the log stays empty: the frame that asks
    // does not count towards the wait.
    engine.step(1);
    EXPECT_EQ(log, "");
    engine.step(1);
    EXPECT_EQ(log, "ab");
    // Now the request comes from an action and not from a scheduled callback, so the rule is
    // tested from both places in the frame.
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
    // The failing callback is scheduled before the counting one, so `later` reaches 2 only if the
    // rest of the frame goes on after the error, in both steps.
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
    // The held clock moves on by the seconds given to step(), paused or not: 1000 + 0.5 + 3600 +
    // 0.5 = 4601. The scheduler misses the 3600 and gets 0.5 + 0.5 = 1.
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
        // The phase is the index into the letters, so they have to stay in the order of
        // TouchPhase. The number is how many touches came in one call.
        heard += "BME"[static_cast<int>(phase)] + std::to_string(touches.size());
    });
    // Taps count in pixels and widgets in their own units, two pixels to one in this frame, so
    // (720, 1280) hits the button at (360, 640).
    engine.tap({720, 1280});
    EXPECT_EQ(clicks, 1);
    EXPECT_EQ(heard, "");
    engine.touch(TouchPhase::BEGAN, {{0, {100, 100}}, {1, {200, 200}}});
    engine.touch(TouchPhase::MOVED, {{0, {90, 90}}, {1, {210, 210}}});
    engine.touch(TouchPhase::ENDED, {{0, {90, 90}}, {1, {210, 210}}});
    EXPECT_EQ(heard, "B2M2E2");
    // Dropping the handle ends the listening. The next tap misses the button too, so it would have
    // been heard otherwise.
    listening.reset();
    engine.tap({100, 100});
    EXPECT_EQ(heard, "B2M2E2");
    EXPECT_EQ(clicks, 1);
}

namespace {

class EngineWindow : public testing::Test {
protected:
    static void push(std::uint32_t type, std::function<void(SDL_Event&)> fill = nullptr) {
        // Zeroed, so that fields a test does not fill in have a known value.
        SDL_Event event{};
        event.type = type;
        if (fill) fill(event);
        SDL_PushEvent(&event);
    }
    // SDL gives finger positions as fractions of the window, from 0 to 1 and counted from the top.
    static void finger(std::uint32_t type, SDL_FingerID id, float x, float y) {
        push(type, [&](SDL_Event& e) { e.tfinger.fingerId = id, e.tfinger.x = x, e.tfinger.y = y; });
    }
    Engine engine{{.frame = {200, 400}, .display = Engine::Display::OFFSCREEN}};
};

}  // namespace

TEST_F(EngineWindow, FingersAndTheMouseArriveInPixelsCountedUpwards) {
    std::vector<std::string> heard;
    auto listening = engine.listenTouches([&](TouchPhase phase, std::span<const Touch> touches) {
        std::string event(1, "BME"[static_cast<int>(phase)]);
        for (const Touch& t : touches)
            event += ' ' + std::to_string(std::lround(t.position.x)) + ',' + std::to_string(std::lround(t.position.y));
        heard.push_back(event);
    });
    // In a frame of 200 by 400 this is x = 0.5 * 200 = 100 and y = 400 - 0.25 * 400 = 300. Both
    // fingers go down before one step, so they arrive as one event.
    finger(SDL_FINGERDOWN, 7, 0.5f, 0.25f);
    finger(SDL_FINGERDOWN, 8, 0.1f, 0.5f);
    engine.step(0);
    finger(SDL_FINGERMOTION, 7, 0.6f, 0.25f);
    finger(SDL_FINGERMOTION, 8, 0, 0.5f);
    engine.step(0);
    // No finger is lifted here: losing the focus has to end both touches, where they were last.
    push(SDL_WINDOWEVENT, [](SDL_Event& e) { e.window.event = SDL_WINDOWEVENT_FOCUS_LOST; });
    engine.step(0);
    push(SDL_MOUSEBUTTONDOWN,
         [](SDL_Event& e) { e.button.button = SDL_BUTTON_LEFT, e.button.x = 20, e.button.y = 100; });
    engine.step(0);
    EXPECT_EQ(heard, (std::vector<std::string>{"B 100,300 20,200", "M 120,300 0,200", "E 120,300 0,200", "B 20,300"}));
}

TEST_F(EngineWindow, InAWindowOfAnotherShapeTheMouseMeetsWhatItPointsAt) {
    std::string heard;
    auto note = [&](char what, Vec2 at) {
        heard += what + std::to_string(std::lround(at.x)) + ',' + std::to_string(std::lround(at.y)) + ' ';
    };
    auto touches = engine.listenTouches(
        [&](TouchPhase phase, auto group) { note("BME"[static_cast<int>(phase)], group[0].position); });
    auto wheel = engine.listenWheel([&](const Wheel& turned) { note('W', turned.at); });
    SDL_SetWindowSize(engine.renderer().window(), 600, 200);  // the picture is 100 by 200 in its middle
    // The picture is drawn at half size and starts at x = 250, so (300, 50) becomes (300 - 250) *
    // 2 = 100 and (200 - 50) * 2 = 300. A click at x = 200 lies left of it and is not heard.
    auto click = [&](int x, int y) {
        for (auto type : {SDL_MOUSEBUTTONDOWN, SDL_MOUSEBUTTONUP})
            push(type, [&](SDL_Event& e) { e.button.button = SDL_BUTTON_LEFT, e.button.x = x, e.button.y = y; });
        engine.step(0);
    };
    click(300, 50);
    click(200, 50);  // beside it
    // Follows the same sum, to 50,0. The small preciseY shows that a fraction of a notch is
    // enough.
    push(SDL_MOUSEWHEEL, [](SDL_Event& e) { e.wheel.mouseX = 275, e.wheel.mouseY = 200, e.wheel.preciseY = 0.01f; });
    engine.step(0);
    EXPECT_EQ(heard, "B100,300 E100,300 W50,0 ");
}

TEST_F(EngineWindow, KeysEditTheTextAndTheGameDoesNotHearThem) {
    WidgetRef widget = engine.widgets().createChild(engine.widgets().getRootWidget(), "box", "EditBox");
    auto& box = static_cast<EditBox&>(*widget);
    int heard = 0;
    auto keys = engine.listenKeys([&](Key) { ++heard; });
    auto press = [&](SDL_Keycode code, int modifiers = 0) {
        for (auto type : {SDL_KEYDOWN, SDL_KEYUP})
            push(type,
                 [&](SDL_Event& e) { e.key.keysym.sym = code, e.key.keysym.mod = static_cast<Uint16>(modifiers); });
        engine.step(0);
    };
    box.setText("abcd");
    box.startEditing();
    // Selects the "d", which the next key cuts. Pasted at the start it gives "dabc", and Delete
    // then takes the "a" behind the caret: "dbc".
    press(SDLK_LEFT, KMOD_LSHIFT);
    press(SDLK_x, KMOD_LCTRL);
    press(SDLK_HOME);
    press(SDLK_v, KMOD_LCTRL);
    press(SDLK_DELETE);
    EXPECT_EQ(box.getText(), "dbc");
    press(SDLK_a, KMOD_LCTRL);
    press(SDLK_c, KMOD_LCTRL);
    // Drops the selection and leaves the caret at the end; otherwise the paste would replace the
    // text and not double it.
    press(SDLK_RIGHT);
    press(SDLK_v, KMOD_LCTRL);
    EXPECT_EQ(box.getText(), "dbcdbc");
    // This press ends the editing, and neither its down nor its up may reach the game. The next
    // one does, and counts once.
    press(SDLK_ESCAPE);
    EXPECT_FALSE(box.isEditing());
    EXPECT_EQ(heard, 0);
    press(SDLK_ESCAPE);
    EXPECT_EQ(heard, 1);
}

TEST(Engine, LeftAloneItDrawsHalfAsManyFramesUntilThePlayerDoesSomething) {
    // At 40 fps a frame takes 0.025 s and one at half the pace 0.05 s. BETWEEN, 0.0375 s, tells
    // them apart.
    constexpr float FRAME = 1 / 40.f, BETWEEN = 1.5f * FRAME;
    constexpr int ALONE = 3;
    struct Paces {
        float alone = 0, used = 0;
    };
    const auto measure = [](std::uint32_t input) {
        Engine engine{{.frame = {200, 400}, .display = Engine::Display::WINDOW, .fps = 40}};
        engine.step(0);  // hears that its window has opened
        // Six seconds without input, so that the engine counts as left alone when run() begins.
        engine.step(6);
        Paces paces;
        engine.scheduler().schedule(0, [&, frame = 0](float seconds) mutable {
            ++frame;
            // Frame 1 is not measured. Frames 2 to 4 give the average pace alone, the input is
            // posted in frame 4, and frame 5 shows the pace after it.
            if (frame > 1 && frame <= 1 + ALONE) paces.alone += seconds / ALONE;
            if (frame == 1 + ALONE)
                engine.gameThread().post([input] {  // between two frames, as a player does
                    SDL_Event event{};
                    event.type = input;
                    SDL_PushEvent(&event);
                });
            if (frame <= 1 + ALONE) return;
            paces.used = seconds;
            engine.quit();
        });
        engine.run();
        return paces;
    };
    ::setenv("SDL_VIDEODRIVER", "offscreen", true);
    for (const std::uint32_t input : {SDL_FINGERDOWN, SDL_MOUSEWHEEL, SDL_KEYDOWN, SDL_TEXTEDITING}) {
        constexpr int TRIES = 30;  // a busy machine may wake anybody late, but nobody early
        Paces paces;
        // Tries again only while the frame after the input was late; one quick frame is proof
        // enough. The slow pace has to hold in every try.
        for (int i = 0; i < TRIES && (i == 0 || paces.used > BETWEEN); ++i) {
            paces = measure(input);
            ASSERT_GT(paces.alone, BETWEEN);
        }
        EXPECT_LT(paces.used, BETWEEN) << "input " << input;
    }
    ::unsetenv("SDL_VIDEODRIVER");
}

TEST(Engine, AWindowFitsOnTheScreenAndOpensAgainAsThePlayerLeftIt) {
    const TemporaryFolder folder;
    const std::string before = Files::defaultWritableFolder();
    ::setenv("CORVANTH_DATA", folder.path().c_str(), true);
    ::setenv("SDL_VIDEODRIVER", "offscreen", true);
    SDL_Rect screen{};
    // Returns the size the window opened with, before changing it. The width and height given are
    // what the next call finds, so each result answers to the call before.
    const auto open = [&screen](int width, int height, Uint32 fullScreen = 0) {
        Engine engine{{.frame = {2000, 4000}, .display = Engine::Display::WINDOW}};
        SDL_GetDisplayUsableBounds(0, &screen);
        SDL_Point size{};
        SDL_GetWindowSize(engine.renderer().window(), &size.x, &size.y);
        engine.step(1);
        SDL_SetWindowSize(engine.renderer().window(), width, height);
        SDL_SetWindowFullscreen(engine.renderer().window(), fullScreen);
        for (int i = 0; i < 2; ++i) engine.step(1);
        return size;
    };
    // The order matters: the first call fills in `screen`, from which the second takes a height
    // too great for the screen.
    const SDL_Point first = open(500, 600), second = open(500, 2 * screen.h);
    const SDL_Point third = open(400, 300), fourth = open(400, 300, SDL_WINDOW_FULLSCREEN_DESKTOP);
    const SDL_Point fifth = open(400, 300);
    // Overwrites the size that the fifth window left, under the frame's own size as the key.
    StoredValues(folder.path() + "/window.json").setText("2000x4000", "1x1");
    const SDL_Point last = open(400, 300);
    EXPECT_LT(first.y, screen.h);
    EXPECT_NEAR(first.y, 2 * first.x, 2);
    EXPECT_EQ(std::pair(second.x, second.y), std::pair(500, 600));
    // The window was left twice as high as the screen, so height and width shrink by the same
    // factor. With screen.h at 1000 and first.y at 900, the width is 500 * 900 / 2000 = 225.
    EXPECT_EQ(std::pair(third.x, third.y), std::pair(500 * first.y / (2 * screen.h), first.y)) << "of the same shape";
    EXPECT_EQ(std::pair(fifth.x, fifth.y), std::pair(fourth.x, fourth.y)) << "a full screen is no size";
    EXPECT_EQ(std::pair(last.x, last.y), std::pair(first.x, first.y)) << "neither is a dot";
    ::unsetenv("SDL_VIDEODRIVER");
    ::setenv("CORVANTH_DATA", before.c_str(), true);
}

TEST_F(EngineWindow, TheLoopRestsInTheBackgroundAndRunsUntilTheWindowIsClosed) {
    std::string heard;
    auto keys = engine.listenKeys([&](Key key) { heard += key == Key::BACK ? 'b' : key == Key::F3 ? '3' : '?'; });
    auto life = engine.listenLife([&](Engine::Life life) {
        heard += "BFOQ"[static_cast<int>(life)];
        if (life == Engine::Life::FOREGROUND) engine.resume();
        if (life != Engine::Life::BACKGROUND) return;
        engine.pause();
        // A paused loop still has to run posted work and read events, or this would never bring
        // the window back and run() would not return.
        engine.gameThread().post(
            [] { push(SDL_WINDOWEVENT, [](SDL_Event& e) { e.window.event = SDL_WINDOWEVENT_RESTORED; }); });
    });
    for (SDL_Keycode code : {SDLK_ESCAPE, SDLK_F3}) push(SDL_KEYUP, [&](SDL_Event& e) { e.key.keysym.sym = code; });
    push(SDL_WINDOWEVENT, [](SDL_Event& e) { e.window.event = SDL_WINDOWEVENT_MINIMIZED; });
    std::vector<float> frames;
    engine.scheduler().schedule(0, [&](float seconds) {
        frames.push_back(seconds);
        // Closes the window from the second frame, so run() ends by itself and frames.at(1)
        // exists.
        if (frames.size() == 2) push(SDL_QUIT);
    });
    engine.run();
    EXPECT_EQ(heard, "b3BFQ");
    EXPECT_EQ(frames.at(1), 1 / 60.f);  // the rest in between does not count
    EXPECT_FALSE(engine.step(0));
}
