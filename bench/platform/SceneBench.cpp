// What moving sprites cost the game thread, beside a bare loop that fills the same vertices. `filling` is the best time
// for that alone, in microseconds. The driver's share is measured in bench/game/DrawingBench.cpp.
#include <benchmark/benchmark.h>

#include <algorithm>
#include <chrono>
#include <cmath>

#include "platform/Engine.h"
#include "platform/gfx/DrawList.h"
#include "platform/gfx/Picture.h"
#include "platform/scene/Actions.h"
#include "platform/scene/Sprite.h"

using namespace nx;

namespace {

// Compares three ways of moving the same number of sprites: writing their vertices by hand,
// setting their positions from outside, and letting actions move them. The first two take their
// positions from place() and their pictures from pictures(), so that both do the same arithmetic
// on the same data. They report the Stopwatch's best frame beside the benchmark's own time, which
// for the sprites covers the whole engine step.
constexpr int SPRITES = 5000, PICTURES = 64;
constexpr Size FRAME{720, 1280};

// Every sprite moves 3 to the right and 1 up with each frame and wraps around, so no vertex stays
// valid from one frame to the next. Sprite 20 in frame 5 has 755 % 700 + 10 = 65 and 1825 % 1240 +
// 20 = 605.
Vec2 place(int sprite, int frame) {
    const float x = static_cast<float>((sprite * 37 + frame * 3) % 700),
                y = static_cast<float>((sprite * 91 + frame) % 1240);
    return {x + 10, y + 20};
}

std::vector<PictureRef> pictures(Engine& engine) {
    std::vector<PictureRef> all;
    for (int i = 0; i < PICTURES; ++i) {
        Image image(8 + i % 9, 8 + i % 5);
        // Runs from 90 to 216 for 64 pictures and so fits a byte. All four channels get the same
        // value.
        std::fill(image.rgba.begin(), image.rgba.end(), static_cast<std::uint8_t>(90 + i * 2));
        // Taken before the image is moved away in the call below, after which its width and height
        // must not be relied on.
        const Size size{static_cast<float>(image.width), static_cast<float>(image.height)};
        all.push_back(engine.pictures().add("bench" + std::to_string(i), std::move(image), size));
    }
    return all;
}

// Adds up all the stretches between start() and stop() within a frame; endFrame() keeps the
// smallest sum and begins again from zero. Stretches of 40 and 160 count as one frame of 200. The
// best starts at 1e9, so that the first finished frame replaces it.
class Stopwatch {
public:
    void start() { _start = Clock::now(); }
    void stop() { _sum += std::chrono::duration<double, std::micro>(Clock::now() - _start).count(); }
    void endFrame() { _best = std::min(_best, std::exchange(_sum, 0)); }
    double best() const { return _best; }

private:
    using Clock = std::chrono::steady_clock;
    Clock::time_point _start;
    double _sum = 0, _best = 1e9;
};

// Drawn before and after the sprites.
class Mark : public Node {
public:
    explicit Mark(std::function<void()> call) : _call(std::move(call)) {}

protected:
    void draw(const DrawContext&) override { _call(); }
    std::function<void()> _call;
};

void bareLoop(benchmark::State& state) {
    Engine engine({.frame = FRAME, .display = Engine::Display::OFFSCREEN});
    const auto all = pictures(engine);
    std::vector<DrawList::Vertex> vertices(SPRITES * 4);
    Stopwatch filling;
    int frame = 0;
    for (auto _ : state) {
        ++frame;
        DrawList::Vertex* v = vertices.data();
        filling.start();
        for (int i = 0; i < SPRITES; ++i, v += 4) {
            const Picture& picture = *all[static_cast<std::size_t>(i % PICTURES)];
            const Vec2 at = place(i, frame);
            const auto [w, h] = picture.size;
            const Rect& uv = picture.uv;
            // The corners go round from the lower left. The lower edge takes the far end of the
            // picture's v range, since v grows downwards while y grows upwards.
            v[0] = {at.x, at.y, uv.x, uv.y + uv.height, ~0u, 0};
            v[1] = {at.x + w, at.y, uv.x + uv.width, uv.y + uv.height, ~0u, 0};
            v[2] = {at.x + w, at.y + h, uv.x + uv.width, uv.y, ~0u, 0};
            v[3] = {at.x, at.y + h, uv.x, uv.y, ~0u, 0};
        }
        // Nothing reads the vertices, so these two lines keep the compiler from dropping the
        // writes. They stand before stop(), so that the writes are finished within the measured
        // stretch.
        benchmark::DoNotOptimize(v);
        benchmark::ClobberMemory();
        filling.stop();
        filling.endFrame();
    }
    state.counters["filling"] = filling.best();
}
BENCHMARK(bareLoop)->Unit(benchmark::kMicrosecond);

void movingSprites(benchmark::State& state) {
    Engine engine({.frame = FRAME, .display = Engine::Display::OFFSCREEN});
    const auto all = pictures(engine);
    Stopwatch filling;
    // The marks rely on children being drawn in the order they were added: this one before all
    // sprites, its partner after them. Between them they time the drawing inside step(), which
    // adds to the time for the positions measured in the loop.
    engine.scene().addChild(std::make_shared<Mark>([&] { filling.start(); }));
    std::vector<std::shared_ptr<Sprite>> sprites;
    for (int i = 0; i < SPRITES; ++i) {
        sprites.push_back(std::make_shared<Sprite>());
        sprites.back()->setPicture(all[static_cast<std::size_t>(i % PICTURES)]);
        engine.scene().addChild(sprites.back());
    }
    engine.scene().addChild(std::make_shared<Mark>([&] { filling.stop(); }));
    int frame = 0;
    for (auto _ : state) {
        ++frame;
        filling.start();
        for (int i = 0; i < SPRITES; ++i) sprites[static_cast<std::size_t>(i)]->setPosition(place(i, frame));
        filling.stop();
        engine.step(1 / 60.f);
        filling.endFrame();
    }
    state.counters["filling"] = filling.best();
    state.counters["batches"] = engine.stats().batches;
}
BENCHMARK(movingSprites)->Unit(benchmark::kMicrosecond);

void spritesMovedByActions(benchmark::State& state) {
    Engine engine({.frame = FRAME, .display = Engine::Display::OFFSCREEN});
    const auto all = pictures(engine);
    for (int i = 0; i < SPRITES; ++i) {
        auto sprite = std::make_shared<Sprite>();
        sprite->setPicture(all[static_cast<std::size_t>(i % PICTURES)]);
        sprite->setPosition(place(i, 0));
        // One second to the right and one back adds up to no movement, so the sprites stay near
        // their places however long the benchmark runs. In a frame each moves by 5 / 60, about
        // 0.08.
        sprite->runAction(RepeatForever(Sequence(MoveBy(1, {5, 0}), MoveBy(1, {-5, 0}))));
        engine.scene().addChild(sprite);
    }
    for (auto _ : state) engine.step(1 / 60.f);
}
BENCHMARK(spritesMovedByActions)->Unit(benchmark::kMicrosecond);

}  // namespace
