// The heap over an hour of random play, in the game's own frames; CORVANTH_LONGER=4 makes it four. The server lives in
// the same process and its world grows, so that is weighed by itself and taken off, as is the random player's memory.
#include <benchmark/benchmark.h>
#include <malloc.h>

#include <filesystem>

#include "platform/gfx/Picture.h"
#include "platform/scene/Scheduler.h"
#include "tests/game/whole/RandomPlayer.h"
#include "tests/support/WildMessages.h"

using namespace corvanth;

namespace {

constexpr double MB = 1 << 20;

double heap() {
    const struct mallinfo2 now = mallinfo2();
    return static_cast<double>(now.uordblks + now.hblkhd) / MB;
}

class LongPlay : public RandomPlayer {
public:
    explicit LongPlay(const std::string& saveFile)
        : RandomPlayer(saveFile, {.display = nx::Engine::Display::OFFSCREEN}), _saveFile(saveFile) {
        beginAs(Standing::Leader);
        engine->scheduler().schedule(0, [this](float seconds) { _played += seconds; });
    }
    void TestBody() override {}

    void playUntil(int minutes) {
        constexpr int STEPS_AT_A_TIME = 150;
        while (_played < minutes * 60) {
            for (int i = 0; i < STEPS_AT_A_TIME; ++i) {
                step();
                engine->step(0);  // drawn, for the glyphs
            }
            if (!returnToMainScreen()) logIn();
            reportErrors();
        }
    }

    void weigh(benchmark::State& state, int minutes) {
        engine->pictures().finishLoading();
        engine->step(0);
        messages.clear();
        const double world = worldsHeap(), textures = static_cast<double>(engine->pictures().textureBytes()) / MB;
        const std::string when = (minutes < 100 ? "_0" : "_") + std::to_string(minutes);
        state.counters["game_MB" + when] = heap() - world - curiositysHeap();
        state.counters["textures_MB" + when] = textures;
        state.counters["world_MB" + when] = world;
        state.counters["screens"] = static_cast<double>(opened.size());
    }

private:
    // Of a twin that is made from the save file.
    double worldsHeap() {
        const std::string copy = _saveFile + "-twin";
        std::filesystem::copy_file(_saveFile, copy, std::filesystem::copy_options::overwrite_existing);
        const double before = heap();
        GameServer twin({.startTime = server.world().clock.now(), .hasLords = true, .saveFile = copy});
        addFeatures(twin);
        return heap() - before;
    }

    double curiositysHeap() {
        const double before = heap();
        const Curiosity twin = curiosity();
        return heap() - before;
    }

    std::string _saveFile;
    double _played = 0;  // seconds
};

void hourOfPlay(benchmark::State& state) {
    constexpr int WEIGHINGS = 4;
    const int between = chanceSteps(60) / WEIGHINGS;
    for (auto _ : state) {
        const TemporaryFolder folder;
        LongPlay play(folder.path() + "world");
        for (int minutes = between; minutes <= between * WEIGHINGS; minutes += between) {
            play.playUntil(minutes);
            play.weigh(state, minutes);
        }
    }
}
BENCHMARK(hourOfPlay)->Unit(benchmark::kSecond)->Iterations(1);

}  // namespace
