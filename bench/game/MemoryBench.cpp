// The heap over an hour of random play, in the game's own frames, and the most that its textures ever take;
// CORVANTH_LONGER=4 makes it four. The server lives in the same process and its world grows, so that is weighed by
// itself and taken off, as is the random player's memory.
#include <benchmark/benchmark.h>
#include <malloc.h>

#include <algorithm>
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <memory>
#include <string>

#include "platform/gfx/Picture.h"
#include "platform/scene/Scheduler.h"
#include "tests/game/whole/RandomPlayer.h"
#include "tests/support/WildMessages.h"

using namespace corvanth;

namespace {

constexpr double MB = 1 << 20;

// Bytes in use in malloc's arenas plus the blocks it mapped directly. Memory that was freed but is
// still held by malloc is not in the sum, so it shows what the program keeps and not what the
// system has given.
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
        // Counts the game's own seconds, which playUntil goes by, and looks at the textures as
        // play goes on, so that a peak between two weighings is not lost.
        engine->scheduler().schedule(0, [this](float seconds) {
            _played += seconds;
            _mostTextures = std::max(_mostTextures, textures());
        });
    }
    void TestBody() override {}

    // The minutes count from the start of play: after 10, asking for 20 plays ten more. Time is
    // looked at only after each 150 steps, so play may run a little over.
    void playUntil(int minutes) {
        constexpr int STEPS_AT_A_TIME = 150;
        while (_played < minutes * 60) {
            for (int i = 0; i < STEPS_AT_A_TIME; ++i) {
                step();
                engine->step(0);  // drawn, for the glyphs
            }
            // The random player may have ended up where the main screen cannot be reached again;
            // logging in lets the next steps go on from there.
            if (!returnToMainScreen()) logIn();
            reportErrors();
        }
    }

    // Loads still under way are finished and collected messages dropped first, since both would
    // blur the figure. With a heap of 300 MB, a world of 80 and a random player of 20, the game is
    // put at 200.
    void weigh(int minutes) {
        engine->pictures().finishLoading();
        engine->step(0);
        messages.clear();
        // Weighed before the whole heap is read; the twin is gone by then, so it is not counted
        // in.
        const double world = worldsHeap();
        std::printf("%4d minutes: game %.1f MB, of which textures %.1f; world %.1f MB; %zu screens seen\n", minutes,
                    heap() - world - curiositysHeap(), textures(), world, opened.size());
    }
    double mostTextures() const { return _mostTextures; }

private:
    double textures() const { return static_cast<double>(engine->pictures().textureBytes()) / MB; }

    // Of a twin that is made from the save file.
    double worldsHeap() {
        // The twin gets a file of its own, so it cannot write into the one the running server
        // uses.
        const std::string copy = _saveFile + "-twin";
        std::filesystem::copy_file(_saveFile, copy, std::filesystem::copy_options::overwrite_existing);
        const double before = heap();
        GameServer twin({.startTime = server.world().clock.now(), .hasLords = true, .saveFile = copy});
        addFeatures(twin);
        // The difference is worked out while the twin still lives; it is destroyed only after
        // that. The same holds for the random player's copy below.
        return heap() - before;
    }

    double curiositysHeap() {
        const double before = heap();
        const Curiosity twin = curiosity();
        return heap() - before;
    }

    std::string _saveFile;
    double _played = 0;  // seconds
    double _mostTextures = 0;
};

void hourOfPlay(benchmark::State& state) {
    constexpr int WEIGHINGS = 6;
    // Sixty minutes give a weighing every ten; four times as long gives one every forty.
    const int between = chanceSteps(60) / WEIGHINGS;
    for (auto _ : state) {
        // Declared before the play, so the folder outlives the server that saves into it.
        const TemporaryFolder folder;
        LongPlay play(folder.path() + "world");
        for (int minutes = between; minutes <= between * WEIGHINGS; minutes += between) {
            play.playUntil(minutes);
            play.weigh(minutes);
        }
        state.counters["most_textures_MB"] = play.mostTextures();
    }
}
BENCHMARK(hourOfPlay)->Unit(benchmark::kSecond)->Iterations(1);

double residentMB(int process) {
    std::ifstream status("/proc/" + std::to_string(process) + "/status");
    std::string line;
    while (std::getline(status, line) && !line.starts_with("VmRSS:")) {
    }
    // The kernel gives kB: a line with 204800 makes 200 MB. If there is no such line, the last
    // read leaves the string empty and the answer is 0.
    return line.empty() ? 0 : std::stod(line.substr(line.find(':') + 1)) / 1024;
}

// All that the real program holds, with the libraries and the software driver; the yardstick is its bare window.
void programHolds(benchmark::State& state) {
    // Each print is a marker at which the benchmark reads the memory. The wait after the last one
    // keeps the program alive long enough to be read.
    constexpr const char* STEPS = R"(print window
wait LoginView
wait !LoadingView
wait 1
print login
tap eb_accountname
type 云长
tap btn_start
wait 1
tap btn_start
wait GuideTalkView
wait 3
print city
command skipguide
wait 2
tap btnCity
wait MainUICoordsView
wait !LoadingView
wait 4
print world
wait 1
)";
    const TemporaryFolder data;
    const std::string script = data.put("script", STEPS);
    const auto program = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "corvanth";
    // The shell prints its process number and is then replaced through exec, so that number is the
    // game's own when its memory is read.
    const std::string command = "echo $$; exec env CORVANTH_DATA=" + data.path() + " " + program.string() +
                                " --script " + script + " 2>/dev/null";
    for (auto _ : state) {
        // pclose as the deleter closes the pipe and waits for the program on every way out, early
        // returns included.
        const std::unique_ptr<FILE, int (*)(FILE*)> output(popen(command.c_str(), "r"), pclose);
        int process = 0;
        if (!output || std::fscanf(output.get(), "%d", &process) != 1) return state.SkipWithError("no process");
        // Words other than the four markers are passed over; 15 characters and the closing zero
        // fill the buffer.
        for (char word[16]; std::fscanf(output.get(), "%15s", word) == 1;)
            for (const std::string place : {"window", "login", "city", "world"})
                if (place == word) state.counters[place + "_MB"] = residentMB(process);
        // The world is the last marker, so its absence shows that the script stopped somewhere
        // before.
        if (!state.counters.contains("world_MB")) return state.SkipWithError("it did not reach the world");
    }
}
BENCHMARK(programHolds)->Unit(benchmark::kSecond)->Iterations(1)->UseRealTime();

}  // namespace
