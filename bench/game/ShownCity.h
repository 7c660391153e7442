// The game without a server, and a city for it in which every plot is built on.
#pragma once

#include <algorithm>
#include <cstdlib>
#include <filesystem>

#include "core/FeatureRegistry.h"
#include "core/GameMode.h"
#include "platform/Engine.h"
#include "platform/Log.h"
#include "platform/gfx/Picture.h"
#include "tests/game/scene/FullCity.h"

namespace corvanth {

constexpr float FRAME = 1 / 60.f;

// One stroke lasts 40 frames: x goes from 980 down to 122 while y sinks from 600 to 1029, and the
// next stroke goes from 100 up to 958.
inline void dragToAndFro(nx::Engine& engine, int frame) {
    constexpr int GESTURE = 40;
    const float way = static_cast<float>(frame % GESTURE) * 22;
    const bool back = frame / GESTURE % 2;
    const auto phase = frame % GESTURE == 0             ? nx::TouchPhase::BEGAN
                       : frame % GESTURE == GESTURE - 1 ? nx::TouchPhase::ENDED
                                                        : nx::TouchPhase::MOVED;
    engine.touch(phase, {{0, {back ? 100 + way : 980 - way, 600 + way / 2}}});
}

// Two fingers, apart and together again: through the whole range of the zoom.
inline void pinchInAndOut(nx::Engine& engine, int frame) {
    // The fingers go down at frame 0 and are never lifted. Their distance grows from 120 to 1000
    // within 40 frames and shrinks again in the next 40.
    constexpr int GESTURE = 40;
    const int step = frame % (2 * GESTURE);
    const float apart = 60 + static_cast<float>(std::min(step, 2 * GESTURE - step)) * 11;
    engine.touch(frame == 0 ? nx::TouchPhase::BEGAN : nx::TouchPhase::MOVED,
                 {{0, {540, 1100 - apart}}, {1, {540, 1100 + apart}}});
}

struct ShownCity {
    explicit ShownCity(nx::Engine::Display display, nx::Size frame = {1080, 2280}) {
        // The data folder has to be set before the engine and the game are made, so that they can
        // find it there.
        const auto folder = std::filesystem::temp_directory_path() / "corvanth-city-bench";
        ::setenv("CORVANTH_DATA", folder.c_str(), 1);
        nx::setLogSink([](nx::LogLevel, std::string_view) {});
        engine = std::make_unique<nx::Engine>(nx::Engine::Options{.frame = frame, .display = display});
        game = std::make_unique<GameMode>(builtFeatures());
        game->start();
        run(120);
    }
    void enter() { model<BuildModel>().parseCityBuildData(BuildModel::FULL_LIST, fullCity(20)); }
    void run(int frames) {
        for (int i = 0; i < frames; ++i) engine->step(FRAME);
    }
    void settle() {
        // Several rounds, since pictures that have arrived may lead to requests for more.
        for (int i = 0; i < 5; ++i) {
            run(60);
            engine->pictures().finishLoading();
        }
    }

    // Declared before the game, so the game is destroyed first, while its engine still exists.
    std::unique_ptr<nx::Engine> engine;
    std::unique_ptr<GameMode> game;
};

}  // namespace corvanth
