// What moving sprites cost the game thread, beside a bare loop that fills and submits the same vertices.
#include <benchmark/benchmark.h>

#include <cmath>

#include "platform/Engine.h"
#include "platform/gfx/Picture.h"
#include "platform/scene/Actions.h"
#include "platform/scene/Cameras.h"
#include "platform/scene/Sprite.h"

using namespace nx;

namespace {

constexpr int SPRITES = 5000, PICTURES = 64;
constexpr Size FRAME{720, 1280};

Vec2 place(int sprite, int frame) {
    const float x = static_cast<float>((sprite * 37 + frame * 3) % 700), y = static_cast<float>((sprite * 91 + frame) % 1240);
    return {x + 10, y + 20};
}

std::vector<PictureRef> pictures(Engine& engine) {
    std::vector<PictureRef> all;
    for (int i = 0; i < PICTURES; ++i) {
        Image image(8 + i % 9, 8 + i % 5);
        std::fill(image.rgba.begin(), image.rgba.end(), static_cast<std::uint8_t>(90 + i * 2));
        const Size size{static_cast<float>(image.width), static_cast<float>(image.height)};
        all.push_back(engine.pictures().add("bench" + std::to_string(i), std::move(image), size));
    }
    return all;
}

void bareLoop(benchmark::State& state) {
    Engine engine({.frame = FRAME, .display = Engine::Display::OFFSCREEN});
    const auto all = pictures(engine);
    Renderer& renderer = engine.renderer();
    int frame = 0;
    for (auto _ : state) {
        ++frame;
        renderer.beginFrame(FRAME, {});
        renderer.setCamera(Camera::flat(FRAME).viewProjection);
        for (int i = 0; i < SPRITES; ++i) {
            const Picture& picture = *all[static_cast<std::size_t>(i % PICTURES)];
            const Vec2 at = place(i, frame);
            renderer.quad(*picture.texture, {1, 0, 0, 1, at.x, at.y}, {0, 0, picture.size.width, picture.size.height},
                          picture.uv, {});
        }
        renderer.endFrame();
    }
    state.counters["batches"] = renderer.stats().batches;
}
BENCHMARK(bareLoop)->Unit(benchmark::kMicrosecond);

void movingSprites(benchmark::State& state) {
    Engine engine({.frame = FRAME, .display = Engine::Display::OFFSCREEN});
    const auto all = pictures(engine);
    std::vector<std::shared_ptr<Sprite>> sprites;
    for (int i = 0; i < SPRITES; ++i) {
        sprites.push_back(std::make_shared<Sprite>());
        sprites.back()->setPicture(all[static_cast<std::size_t>(i % PICTURES)]);
        engine.scene().addChild(sprites.back());
    }
    int frame = 0;
    for (auto _ : state) {
        ++frame;
        for (int i = 0; i < SPRITES; ++i) sprites[static_cast<std::size_t>(i)]->setPosition(place(i, frame));
        engine.step(1 / 60.f);
    }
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
        sprite->runAction(RepeatForever(Sequence(MoveBy(1, {5, 0}), MoveBy(1, {-5, 0}))));
        engine.scene().addChild(sprite);
    }
    for (auto _ : state) engine.step(1 / 60.f);
}
BENCHMARK(spritesMovedByActions)->Unit(benchmark::kMicrosecond);

}  // namespace
