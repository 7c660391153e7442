// What pages cost while nobody touches them, in a real window of the default size: processor time of all threads, the
// local server's among them. The yardstick is the bare window. Without a display there is nothing to measure.
#include <SDL.h>
#include <benchmark/benchmark.h>

#include <algorithm>
#include <ctime>
#include <thread>

#include "bench/game/Frames.h"
#include "core/GameInit.h"
#include "platform/gfx/Picture.h"
#include "platform/gfx/Renderer.h"
#include "tests/game/main/RestingPages.h"
#include "tests/game/scene/PlayedWorldMap.h"

using namespace corvanth;

namespace {

nx::Engine::Options window() { return initGLView(Config()); }

// At the pace of a real game, since a driver's threads work beside it. The least disturbed of several stretches counts.
template <class Frame>
void rest(benchmark::State& state, nx::Engine& engine, const Frame& frame) {
    if (!engine.renderer().draws()) return state.SkipWithError("there is no display");
    constexpr int STRETCHES = 4, FRAMES = 60;
    double least = 1e9, painted = 0;
    for (auto _ : state) {
        for (int stretch = 0; stretch < STRETCHES; ++stretch) {
            auto due = std::chrono::steady_clock::now();
            const std::clock_t start = std::clock();
            for (int i = 0; i < FRAMES; ++i) {
                frame();
                std::this_thread::sleep_until(due += std::chrono::microseconds(16'667));
            }
            least = std::min(least, static_cast<double>(std::clock() - start) / CLOCKS_PER_SEC);
        }
        state.SetIterationTime(least / FRAMES);
    }
    for (int i = 0; i < FRAMES; ++i) {
        frame();
        painted += engine.renderer().stats().painted;
    }
    int width = 0, height = 0;
    SDL_GL_GetDrawableSize(engine.renderer().window(), &width, &height);
    state.counters["percent_of_a_core"] = least * 100;
    state.counters["percent_painted"] = painted / FRAMES / (width * height) * 100;
}

void bareWindow(benchmark::State& state) {
    keepPicturesOffTheHeap();
    nx::Engine engine(window());
    rest(state, engine, [&] { engine.step(1 / 60.f); });
}
BENCHMARK(bareWindow)->Apply(asFrames)->Iterations(1);

struct Resting : PlayedWorldMap {
    Resting() : PlayedWorldMap(window()) {
        keepPicturesOffTheHeap();
        startGame();
    }
    void TestBody() override {}

    void enter() {
        enterGame();
        gm("city 12");
        gm("hero 3001 8");
    }
    void measure(benchmark::State& state) {
        constexpr int ROUNDS = 4;  // some pictures are asked for only when others have come
        const auto drawnFrame = [this] {
            server.poll();
            engine->step(FRAME);
        };
        for (int round = 0; round < ROUNDS; ++round) {
            for (int i = 0; i < 60; ++i) drawnFrame();
            engine->pictures().finishLoading();
        }
        rest(state, *engine, drawnFrame);
    }
    void measurePage(benchmark::State& state, const RestingPage& page) {
        enter();
        page.open();
        measure(state);
    }
    void measureWorld(benchmark::State& state) {
        enter();
        enterWorld();
        measure(state);
    }
};

const bool areRegistered = [] {
    const auto add = [](const std::string& page, const auto& measure) {
        benchmark::RegisterBenchmark(("atRest/" + page).c_str(), measure)->Apply(asFrames)->Iterations(1);
    };
    add("login", [](benchmark::State& state) { Resting().measure(state); });
    for (const RestingPage& page : restingPages())
        add(page.name, [&page](benchmark::State& state) { Resting().measurePage(state, page); });
    add("world", [](benchmark::State& state) { Resting().measureWorld(state); });
    return true;
}();

}  // namespace
