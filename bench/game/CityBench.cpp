// What a full city costs the game thread: every plot built on, ten upgrades, all scenery; at rest, while a finger drags
// it, and while two zoom it. Nobody reads the frames, so they are not painted: only the game's own work is counted.
#include <benchmark/benchmark.h>

#include <algorithm>
#include <cmath>
#include <functional>

#include "bench/game/City.h"
#include "package/scene/SceneController.h"
#include "platform/device/Device.h"

using namespace corvanth;

namespace {

void fullCityFrame(benchmark::State& state, const std::function<void(City&, int)>& fingers) {
    City city(nx::Engine::Display::OFFSCREEN);
    city.enter();
    city.settle();
    std::vector<double> frames;
    int frame = 0;
    for (auto _ : state) {
        const double start = worked();
        fingers(city, frame++);
        city.engine->step(FRAME);
        frames.push_back(worked() - start);
        state.SetIterationTime(frames.back() * 1e-3);
    }
    std::sort(frames.begin(), frames.end());
    state.counters["ms_99_of_100"] = frames[frames.size() * 99 / 100];
    state.counters["longest_ms"] = frames.back();
    state.counters["quads"] = city.engine->stats().quads;
    state.counters["batches"] = city.engine->stats().batches;
    state.counters["nodes"] = static_cast<double>(city.engine->stats().nodes);
}

void atRest(benchmark::State& state) {
    fullCityFrame(state, [](City&, int) {});
}
BENCHMARK(atRest)->UseManualTime()->Unit(benchmark::kMillisecond)->Iterations(400);

void dragged(benchmark::State& state) {
    fullCityFrame(state, [](City& city, int frame) { dragToAndFro(*city.engine, frame); });
}
BENCHMARK(dragged)->UseManualTime()->Unit(benchmark::kMillisecond)->Iterations(400);

void zoomed(benchmark::State& state) {
    fullCityFrame(state, [](City&, int frame) {
        ctrl<SceneController>().setMainCityScaleDelta(frame / 50 % 2 ? 0.015f : -0.015f);
    });
}
BENCHMARK(zoomed)->UseManualTime()->Unit(benchmark::kMillisecond)->Iterations(400);

// From the city to the login screen and back, a thousand times.
void tripsToTheLogin(benchmark::State& state) {
    City city(nx::Engine::Display::NONE);
    city.enter();
    auto trip = [&] {
        city.run(90);
        city.game->doBackLogin();
        city.run(2);
        city.enter();
    };
    for (int i = 0; i < 50; ++i) trip();
    const double before = static_cast<double>(city.game->Device.usedMemory());
    for (auto _ : state) trip();
    city.run(90);
    state.counters["nodes"] = static_cast<double>(city.engine->stats().nodes);
    state.counters["grown_kB"] = (static_cast<double>(city.game->Device.usedMemory()) - before) / 1024;
}
BENCHMARK(tripsToTheLogin)->Unit(benchmark::kMillisecond)->Iterations(1000);

}  // namespace
