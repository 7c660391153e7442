// From the program's start to a login screen that shows all its pictures and takes a tap. The logo's own time is left
// out. The yardstick is an engine that draws one empty frame.
#include <benchmark/benchmark.h>

#include <cstdlib>
#include <filesystem>
#include <optional>

#include "core/GameMode.h"
#include "package/login/LoginController.h"
#include "platform/Engine.h"
#include "platform/Log.h"
#include "platform/gfx/Picture.h"
#include "platform/gfx/Renderer.h"

using namespace corvanth;

namespace {

constexpr float FRAME = 1 / 60.f;

struct Window {
    Window() {
        const auto folder = std::filesystem::temp_directory_path() / "corvanth-start-bench";
        ::setenv("CORVANTH_DATA", folder.c_str(), 1);
        nx::setLogSink([](nx::LogLevel, std::string_view) {});
        engine.emplace(nx::Engine::Options{.frame = {720, 1280}, .display = nx::Engine::Display::OFFSCREEN});
    }
    void show() {
        engine->step(FRAME);
        engine->renderer().readFrame();  // or it would not be painted
    }
    std::optional<nx::Engine> engine;
};

void emptyFrame(benchmark::State& state) {
    for (auto _ : state) {
        Window window;
        window.show();
    }
}
BENCHMARK(emptyFrame)->Unit(benchmark::kMillisecond)->Iterations(10)->UseRealTime();

void loginScreen(benchmark::State& state) {
    for (auto _ : state) {
        Window window;
        GameMode game(GameOptions{builtFeatures(), {}});
        game.showLogo();
        while (!findCtrl<LoginController>() || !ctrl<LoginController>().isStartedUp()) window.engine->step(FRAME);
        window.engine->step(FRAME);
        window.engine->pictures().finishLoading();
        window.show();
    }
}
BENCHMARK(loginScreen)->Unit(benchmark::kMillisecond)->Iterations(10)->UseRealTime();

}  // namespace
