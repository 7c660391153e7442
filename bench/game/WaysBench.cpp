// The longest frame of the ways between city and world, from the tap until the clouds have gone, in a real window of
// the default size. Without a display there is nothing to measure.
#include <benchmark/benchmark.h>

#include <algorithm>
#include <thread>

#include "bench/game/Frames.h"
#include "core/GameInit.h"
#include "core/SceneDefine.h"
#include "platform/gfx/Renderer.h"
#include "tests/game/PlayedGame.h"

using namespace corvanth;

namespace {

struct Ways : PlayedGame {
    Ways() : PlayedGame(initGLView(Config())) {
        keepPicturesOffTheHeap();
        startGame();
        enterGame();
        gm("city 12");
        gm("hero 3001 8");
        rest();
    }
    void TestBody() override {}
    bool draws() const { return engine->renderer().draws(); }

    // At the pace of a real game, since a driver's threads work beside it.
    double drawnFrame() {
        const auto due = std::chrono::steady_clock::now() + std::chrono::microseconds(16'667);
        server.poll();
        const double before = worked();
        engine->step(FRAME);
        const double spent = worked() - before;
        std::this_thread::sleep_until(due);
        return spent;
    }
    void rest() {
        for (int i = 0; i < 100; ++i) drawnFrame();
    }
    double longestFrameTo(int sceneType) {
        const double before = worked();
        fireGlobalEvent(Event::REQ_CHANGE_SCENE, {sceneType});
        double longest = worked() - before + drawnFrame();
        while (isOpen("LoadingView")) longest = std::max(longest, drawnFrame());
        rest();
        return longest;
    }
};

void longestFrame(benchmark::State& state) {
    constexpr int TRIPS = 3;
    Ways ways;
    if (!ways.draws()) return state.SkipWithError("there is no display");
    for (auto _ : state) {
        state.counters["first_to_world_ms"] = ways.longestFrameTo(SceneDefine::WORLD_SCENE_TYPE);
        state.counters["first_to_city_ms"] = ways.longestFrameTo(SceneDefine::CITY_SCENE_TYPE);
        double toWorld = 0, toCity = 0;
        for (int trip = 0; trip < TRIPS; ++trip) {
            toWorld = std::max(toWorld, ways.longestFrameTo(SceneDefine::WORLD_SCENE_TYPE));
            toCity = std::max(toCity, ways.longestFrameTo(SceneDefine::CITY_SCENE_TYPE));
        }
        state.counters["later_to_world_ms"] = toWorld;
        state.counters["later_to_city_ms"] = toCity;
        state.SetIterationTime(std::max(toWorld, toCity) * 1e-3);
    }
}
BENCHMARK(longestFrame)->Apply(asFrames)->Iterations(1);

}  // namespace
