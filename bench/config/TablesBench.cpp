// How long the data tables take to load, next to reading their files.
#include <benchmark/benchmark.h>

#include <filesystem>

#include "config/AllTables.h"
#include "config/ConfigManager.h"

using namespace corvanth;

// Every path below hangs on the source folder fixed at build time, so the benchmark can be started
// from anywhere.
static const std::string ASSETS = CORVANTH_SOURCE_DIR "/assets";

static void readFiles(benchmark::State& state) {
    const ConfigSource source = configFolder(ASSETS);
    // The folder is listed anew on each pass, so the walk counts too; DoNotOptimize keeps reads
    // whose result nobody uses.
    for (auto _ : state)
        for (const auto& file : std::filesystem::directory_iterator(ASSETS + "/config"))
            benchmark::DoNotOptimize(source.read("config/" + file.path().filename().string()));
}
BENCHMARK(readFiles)->Unit(benchmark::kMillisecond);

static void loadAllTables(benchmark::State& state) {
    for (auto _ : state) {
        // A new manager for each pass, so that no table loaded by the pass before can shorten this
        // one.
        const ConfigManager config(configFolder(ASSETS));
        forEachTable([&]<class Row>() { benchmark::DoNotOptimize(&config.getConfig<Row>()); });
    }
}
BENCHMARK(loadAllTables)->Unit(benchmark::kMillisecond);
