// The way into the game, on the clock on the wall: the program's start, the server's, and the login.
#include <benchmark/benchmark.h>

#include <chrono>
#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <filesystem>

#include "bench/game/SavedWorld.h"
#include "package/top/login/LoginController.h"
#include "platform/gfx/Picture.h"
#include "platform/gfx/Renderer.h"
#include "tests/game/PlayedGame.h"
#include "tests/support/ThreadTime.h"

using namespace corvanth;

namespace {

using Steady = std::chrono::steady_clock;

constexpr nx::Engine::Display OFFSCREEN = nx::Engine::Display::OFFSCREEN;
constexpr int MONTH = 30;

double secondsSince(Steady::time_point start) { return std::chrono::duration<double>(Steady::now() - start).count(); }

std::string program(const char* name) { return std::filesystem::read_symlink("/proc/self/exe").parent_path() / name; }

void fiveTimes(benchmark::internal::Benchmark* run) {
    run->UseManualTime()->Unit(benchmark::kMillisecond)->Iterations(5);
}

// Times a program until it prints a line that begins so, and kills it there.
void timeUntilPrinted(benchmark::State& state, const std::string& command, std::string_view awaited) {
    const auto start = Steady::now();
    const std::unique_ptr<FILE, int (*)(FILE*)> output(popen(("echo $$; exec " + command).c_str(), "r"), pclose);
    int process = 0;
    if (!output || std::fscanf(output.get(), "%d", &process) != 1) return state.SkipWithError("no process");
    for (char line[256]; std::fgets(line, sizeof line, output.get());) {
        if (!std::string_view(line).starts_with(awaited)) continue;
        state.SetIterationTime(secondsSince(start));
        kill(process, SIGKILL);
        return;
    }
    state.SkipWithError("the program failed");
}

// The real program with its server. The yardstick stops before the first frame: it is mostly the loading of libraries
// and the graphics driver. The other goes on through the logo's 0.2 s, until the login screen takes a tap.
void programStarts(benchmark::State& state, const std::string& steps) {
    const TemporaryFolder data;
    const std::string script = data.put("script", steps + "print there\n");
    const std::string command = "env CORVANTH_DATA=" + data.path() + " " + program("corvanth") + " --script " + script;
    for (auto _ : state) timeUntilPrinted(state, command + " 2>/dev/null", "there");
}
BENCHMARK_CAPTURE(programStarts, toWindow, "")->Apply(fiveTimes);
BENCHMARK_CAPTURE(programStarts, toLogin, "wait LoginView\nwait !LoadingView\n")->Apply(fiveTimes);

// The game shows its logo once the server has said where it listens. By days played.
void serverListens(benchmark::State& state) {
    const SavedWorld& saved = SavedWorld::after(static_cast<int>(state.range(0)));
    for (auto _ : state)
        timeUntilPrinted(state, program("corvanth-server") + " --port 0 --save " + saved.copy().saveFile, "listening");
}
BENCHMARK(serverListens)->Arg(0)->Arg(MONTH)->Apply(fiveTimes);

// Behind the login screen the server loads the world, and a login waits for that. By days played.
void worldLoads(benchmark::State& state) {
    const SavedWorld& saved = SavedWorld::after(static_cast<int>(state.range(0)));
    for (auto _ : state) {
        GameServer server(saved.copy());
        addFeatures(server);
    }
    state.counters["requests"] = saved.requests;
    state.counters["refused"] = saved.refused;
    state.counters["file_kB"] = static_cast<double>(std::filesystem::file_size(saved.file)) / 1024;
}
BENCHMARK(worldLoads)->Arg(0)->Arg(MONTH)->Arg(10 * MONTH)->Unit(benchmark::kMillisecond)->Iterations(2)->UseRealTime();

// No answer leaves meanwhile. By days played.
void worldIsSaved(benchmark::State& state) {
    GameServer server(SavedWorld::after(static_cast<int>(state.range(0))).copy());
    addFeatures(server);
    for (auto _ : state) benchmark::DoNotOptimize(server.world().write());
}
BENCHMARK(worldIsSaved)->Arg(MONTH)->Arg(10 * MONTH)->Unit(benchmark::kMillisecond);

struct Login : PlayedGame {
    explicit Login(const SavedWorld& saved) : PlayedGame({.display = OFFSCREEN}, saved.copy()) {
        startGame();
        paintWithAllPictures();
    }
    void TestBody() override {}

    void enter(const std::string& account) {
        auto& login = model<LoginModel>();
        login.setServerId(login.getRecommondServerVo()->sid);
        login.user_name = account;
        ctrl<LoginController>().doConnect();
        untilGameStart();
        until([&] { return !isOpen("LoadingView"); });
        paintWithAllPictures();
    }

    void paintWithAllPictures() {
        constexpr int ROUNDS = 3;  // some pictures are asked for only when others have come
        for (int round = 0; round < ROUNDS; ++round) {
            engine->pictures().finishLoading();
            engine->step(FRAME);
        }
        engine->renderer().readFrame();
    }
};

// From the tap until the city is painted with all its pictures. Animations take only the time of their frames' work.
void loginToCity(benchmark::State& state, int days, const char* account) {
    double gameThread = 0;
    for (auto _ : state) {
        Login login(SavedWorld::after(days));
        const auto start = Steady::now();
        const double before = worked();
        login.enter(account);
        gameThread += worked() - before;
        state.SetIterationTime(secondsSince(start));
    }
    state.counters["game_thread_ms"] = {gameThread, benchmark::Counter::kAvgIterations};
}
BENCHMARK_CAPTURE(loginToCity, newcomer, 0, "newcomer")->Unit(benchmark::kMillisecond)->Iterations(3)->UseManualTime();
BENCHMARK_CAPTURE(loginToCity, veteran, MONTH, SavedWorld::ACCOUNT)
    ->Unit(benchmark::kMillisecond)
    ->Iterations(3)
    ->UseManualTime();

}  // namespace
