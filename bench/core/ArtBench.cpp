// What drawn pictures cost the game thread: a bag page of tiles never seen before, and a screen full of effects.
#include <benchmark/benchmark.h>

#include <algorithm>
#include <chrono>
#include <ctime>
#include <thread>

#include "config/ConfigManager.h"
#include "config/EffectRows.h"
#include "config/ItemRows.h"
#include "core/art/ArtPictures.h"
#include "platform/Engine.h"
#include "platform/gfx/Picture.h"
#include "platform/io/Files.h"
#include "platform/scene/FrameAnimationSprite.h"

using namespace corvanth;

namespace {

// What this thread itself has worked, whatever else the machine does.
double worked() {
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec) * 1e-9;
}

struct Stage {
    nx::Engine engine{{.frame = {1080, 1920}, .display = nx::Engine::Display::OFFSCREEN}};
    ConfigManager tables{configFolder(CORVANTH_SOURCE_DIR "/assets")};
    Stage() { engine.pictures().addSource(std::make_shared<ArtPictures>(tables, engine.files())); }
    double step() {
        const double start = worked();
        engine.step(1 / 60.f);
        return worked() - start;
    }
};

// The game thread's share until all 25 icons and their quality grounds are there; they are painted beside it.
void newBagPage(benchmark::State& state) {
    Stage stage;
    nx::PictureCache& pictures = stage.engine.pictures();
    std::vector<std::string> names;
    for (const ItemRow& item : stage.tables.getConfig<ItemRow>()) {
        const std::string name = "icons/items/" + std::to_string(item.icon) + ".png";
        if (names.size() < 25 && std::find(names.begin(), names.end(), name) == names.end()) names.push_back(name);
    }
    for (int i = 0; i < 30; ++i) stage.step();
    double idle = 0, asking = 0, longest = 0;
    for (int i = 0; i < 30; ++i) idle += stage.step() / 30;
    for (auto _ : state) {
        const double start = worked();
        std::vector<nx::PictureRef> page;
        for (const std::string& name : names) page.push_back(pictures.get(name));
        double spent = worked() - start;
        asking += spent;
        auto loading = [&] {
            return std::any_of(page.begin(), page.end(),
                               [](const auto& p) { return p->state != nx::LoadState::LOADED; });
        };
        while (loading()) {
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
            const double frame = std::max(0., stage.step() - idle);
            spent += frame;
            longest = std::max(longest, frame);
        }
        state.SetIterationTime(spent);
        page.clear();
        for (const std::string& name : names) pictures.remove(name);
    }
    state.counters["longest_frame_ms"] = longest * 1000;
    state.counters["asking_ms"] = benchmark::Counter(asking * 1000, benchmark::Counter::kAvgIterations);
}
BENCHMARK(newBagPage)->UseManualTime()->Unit(benchmark::kMillisecond);

void playingEffects(benchmark::State& state) {
    constexpr int KINDS = 20, EACH = 25;
    Stage stage;
    int kinds = 0;
    for (const EffectRow& row : stage.tables.getConfig<EffectRow>()) {
        if (row.totalFrame < 2 || row.dirtype == 1 || kinds == KINDS) continue;
        const std::string number = std::to_string(row.key);
        auto set = stage.engine.animations().getAnimationSet(row.key, "effect/" + number + "/" + number + ".csprite", 0,
                                                             {{1, row.totalFrame}}, static_cast<float>(row.delay));
        auto layer = std::make_shared<nx::FrameAnimationBatchNode>(set);
        layer->setBlend(row.blend_mode == 1 ? nx::Blend::ADD : nx::Blend::NORMAL);
        stage.engine.scene().addChild(layer);
        for (int i = 0; i < EACH; ++i) {
            auto sprite = std::make_shared<nx::FrameAnimationSprite>();
            layer->appendFrameAnimationSprite(sprite, 0);
            sprite->setPosition({static_cast<float>(40 + i * 40), static_cast<float>(60 + kinds * 90)});
            sprite->playAnimationInSet(0, true);
        }
        while (set->getLoadStatus() == nx::LoadState::LOADING) {
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
            stage.step();
        }
        ++kinds;
    }
    int batches = 0;
    for (auto _ : state) {
        stage.step();
        batches = std::max(batches, stage.engine.stats().batches);
    }
    state.counters["kinds"] = kinds;
    state.counters["quads"] = stage.engine.stats().quads;
    state.counters["batches"] = batches;
}
BENCHMARK(playingEffects)->Unit(benchmark::kMicrosecond)->Iterations(300);

}  // namespace
