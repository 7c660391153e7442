// What a full city costs the game thread: every plot built on, ten upgrades, all scenery; at rest, while a finger drags
// it, and while two zoom it. Nobody reads the frames, so they are not painted: only the game's own work is counted.
#include <benchmark/benchmark.h>

#include <functional>

#include "bench/game/Frames.h"
#include "bench/game/ShownCity.h"
#include "platform/device/Device.h"

using namespace corvanth;

namespace {

void fullCityFrame(benchmark::State& state, const std::function<void(ShownCity&, int)>& fingers) {
    ShownCity city(nx::Engine::Display::OFFSCREEN);
    city.enter();
    city.settle();
    timeFrames(state, [&](int frame) {
        fingers(city, frame);
        city.engine->step(FRAME);
    });
    state.counters["quads"] = city.engine->stats().quads;
    state.counters["batches"] = city.engine->stats().batches;
    state.counters["nodes"] = static_cast<double>(city.engine->stats().nodes);
}

void cityAtRest(benchmark::State& state) {
    fullCityFrame(state, [](ShownCity&, int) {});
}
BENCHMARK(cityAtRest)->Apply(asFrames)->Iterations(400);

void cityDragged(benchmark::State& state) {
    fullCityFrame(state, [](ShownCity& city, int frame) { dragToAndFro(*city.engine, frame); });
}
BENCHMARK(cityDragged)->Apply(asFrames)->Iterations(400);

void cityPinched(benchmark::State& state) {
    fullCityFrame(state, [](ShownCity& city, int frame) { pinchInAndOut(*city.engine, frame); });
}
BENCHMARK(cityPinched)->Apply(asFrames)->Iterations(400);

// From the city to the login screen and back, a thousand times.
void tripsToTheLogin(benchmark::State& state) {
    ShownCity city(nx::Engine::Display::NONE);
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
