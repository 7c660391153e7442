// The heap over an hour of random play, in the game's own frames; CORVANTH_LONGER=4 makes it four. The server lives in
// the same process and its world grows, so that is weighed by itself and taken off, as is the random player's memory.
#include <benchmark/benchmark.h>
#include <malloc.h>

#include <cstdio>
#include <filesystem>

#include "platform/gfx/Picture.h"
#include "platform/scene/Scheduler.h"
#include "tests/game/whole/RandomPlayer.h"
#include "tests/support/WildMessages.h"

using namespace corvanth;

namespace {

constexpr double MB = 1 << 20;
constexpr double WITH_HALVES = 1.25;  // of textures, which the software driver keeps on the heap

double heap() {
    const struct mallinfo2 now = mallinfo2();
    return static_cast<double>(now.uordblks + now.hblkhd) / MB;
}

class LongPlay : public RandomPlayer {
public:
    explicit LongPlay(const std::string& saveFile)
        : RandomPlayer(saveFile, {.display = nx::Engine::Display::OFFSCREEN}), _saveFile(saveFile) {
        changesAccount = false;  // each logout would sweep up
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

    void weigh(int minutes) {
        engine->pictures().finishLoading();
        engine->step(0);
        messages.clear();
        const double world = worldsHeap();
        const double textures = static_cast<double>(engine->pictures().textureBytes()) * WITH_HALVES / MB;
        std::printf("%4d minutes: game %.1f MB, of which textures %.1f; world %.1f MB; %zu screens seen\n", minutes,
                    heap() - world - curiositysHeap(), textures, world, opened.size());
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
    constexpr int WEIGHINGS = 6;
    const int between = chanceSteps(60) / WEIGHINGS;
    for (auto _ : state) {
        const TemporaryFolder folder;
        LongPlay play(folder.path() + "world");
        for (int minutes = between; minutes <= between * WEIGHINGS; minutes += between) {
            play.playUntil(minutes);
            play.weigh(minutes);
        }
    }
}
BENCHMARK(hourOfPlay)->Unit(benchmark::kSecond)->Iterations(1);

}  // namespace
