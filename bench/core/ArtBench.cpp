// What drawn pictures cost the game thread: a page of them never seen before, and a screen full of effects.
#include <benchmark/benchmark.h>

#include <algorithm>
#include <chrono>
#include <thread>

#include "config/ConfigManager.h"
#include "config/rows/EffectRows.h"
#include "core/art/ArtPictures.h"
#include "platform/Engine.h"
#include "platform/gfx/Picture.h"
#include "platform/io/Files.h"
#include "platform/scene/FrameAnimationSprite.h"
#include "tests/support/ThreadTime.h"

using namespace corvanth;

namespace {

// The order of the members matters: the art source is built from the tables and the engine's
// files, so both have to stand before it.
struct Stage {
    nx::Engine engine{{.frame = {1080, 1920}, .display = nx::Engine::Display::OFFSCREEN}};
    ConfigManager tables{configFolder(CORVANTH_SOURCE_DIR "/assets")};
    std::shared_ptr<ArtPictures> art = std::make_shared<ArtPictures>(tables, engine.files());
    Stage() { engine.pictures().addSource(art); }
    // Gives the milliseconds this thread worked on one frame. The game is told that a sixtieth of
    // a second went by, however long the frame really took.
    double step() {
        const double start = worked();
        engine.step(1 / 60.f);
        return worked() - start;
    }
};

constexpr std::size_t PAGE = 25;
constexpr std::chrono::microseconds FRAME{16667};

// The game thread's share until a page of new pictures is there, and how long the player waits for the last of them.
void newPage(benchmark::State& state, const std::string& folder) {
    using Clock = std::chrono::steady_clock;
    Stage stage;
    nx::PictureCache& pictures = stage.engine.pictures();
    const nx::PictureRef open = pictures.getNow("com_icon_money_1.png");  // a running game has its first atlas page
    std::vector<std::string> names;
    // Recipe names carry no extension, while the cache is asked for a picture file, hence the
    // added .png. If fewer than PAGE names match, the page is just shorter, and the pictures
    // counter tells its real size.
    for (const std::string& name : stage.art->recipes().names())
        if (name.starts_with(folder) && names.size() < PAGE) names.push_back(name + ".png");
    // Thirty frames go by unmeasured so that start-up work is not taken for idle cost; the thirty
    // after them are averaged into the idle time that is taken off each frame below.
    for (int i = 0; i < 30; ++i) stage.step();
    double idle = 0, asking = 0, longest = 0, waited = 0;
    for (int i = 0; i < 30; ++i) idle += stage.step() / 30;
    for (auto _ : state) {
        const Clock::time_point opened = Clock::now();
        const double start = worked();
        std::vector<nx::PictureRef> page;
        for (const std::string& name : names) page.push_back(pictures.get(name));
        double spent = worked() - start;
        // Only the calls to get() count as asking; spent goes on growing with the frames that
        // follow.
        asking += spent;
        auto loading = [](const auto& picture) { return picture->state == nx::LoadState::LOADING; };
        // Due times are counted from the moment of opening and not from the end of the last frame,
        // so one slow frame does not push back all later ones. If nothing is loading after the
        // requests, no frame is run.
        for (Clock::time_point next = opened + FRAME; std::ranges::any_of(page, loading); next += FRAME) {
            std::this_thread::sleep_until(next);
            // A frame that happens to be quicker than the idle mean counts as nothing, and does
            // not make the others look cheaper.
            const double frame = std::max(0., stage.step() - idle);
            spent += frame;
            longest = std::max(longest, frame);
        }
        // Real time, sleeps included, unlike spent, which holds this thread's work alone.
        waited += std::chrono::duration<double>(Clock::now() - opened).count();
        // The wait ends when nothing is loading, which is also true of pictures that failed, so
        // the outcome is checked apart.
        if (!std::ranges::all_of(page, [](const auto& p) { return p->state == nx::LoadState::LOADED && !p->missing; }))
            state.SkipWithError("a picture did not come");
        state.SetIterationTime(spent * 1e-3);
        // The page lets go of its references before the names are removed, so that the next pass
        // has to load the pictures again.
        page.clear();
        for (const std::string& name : names) pictures.remove(name);
    }
    state.counters["pictures"] = static_cast<double>(names.size());
    state.counters["longest_frame_ms"] = longest;
    state.counters["asking_ms"] = benchmark::Counter(asking, benchmark::Counter::kAvgIterations);
    state.counters["all_shown_ms"] = benchmark::Counter(waited * 1000, benchmark::Counter::kAvgIterations);
}
BENCHMARK_CAPTURE(newPage, items, "icons/items/")->UseManualTime()->Unit(benchmark::kMillisecond)->Iterations(10);
BENCHMARK_CAPTURE(newPage, heads, "icons/hero_march/")->UseManualTime()->Unit(benchmark::kMillisecond)->Iterations(10);
// The filter is a plain prefix, so it can end within a file name and pick only the cards out of a
// folder.
BENCHMARK_CAPTURE(newPage, cards, "icons/hero/card_")->UseManualTime()->Unit(benchmark::kMillisecond)->Iterations(10);

void playingEffects(benchmark::State& state) {
    constexpr int KINDS = 20, EACH = 25;
    Stage stage;
    int kinds = 0;
    for (const EffectRow& row : stage.tables.getConfig<EffectRow>()) {
        // A single frame would not animate. Once twenty kinds are found, the remaining rows are
        // passed over.
        if (row.totalFrame < 2 || row.dirtype == 1 || kinds == KINDS) continue;
        const std::string number = std::to_string(row.key);
        // Row 7 would be read from effect/7/7.csprite.
        auto set = stage.engine.animations().getAnimationSet(row.key, "effect/" + number + "/" + number + ".csprite", 0,
                                                             {{1, row.totalFrame}}, static_cast<float>(row.delay));
        auto layer = std::make_shared<nx::FrameAnimationBatchNode>(set);
        layer->setBlend(row.blend_mode == 1 ? nx::Blend::ADD : nx::Blend::NORMAL);
        stage.engine.scene().addChild(layer);
        for (int i = 0; i < EACH; ++i) {
            auto sprite = std::make_shared<nx::FrameAnimationSprite>();
            layer->appendFrameAnimationSprite(sprite, 0);
            // The last kind stands at 60 + 19 * 90 = 1770 and the last sprite of a row at 40 + 24
            // * 40 = 1000, so all positions lie within the 1080 by 1920 frame.
            sprite->setPosition({static_cast<float>(40 + i * 40), static_cast<float>(60 + kinds * 90)});
            sprite->playAnimationInSet(0, true);
        }
        // Loading is over for one kind before the next is begun, so the timed frames hold none of
        // it.
        while (set->getLoadStatus() == nx::LoadState::LOADING) {
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
            stage.step();
        }
        ++kinds;
    }
    int batches = 0;
    for (auto _ : state) {
        stage.step();
        // The highest number of any timed frame is kept, while the quads are those of the last
        // one.
        batches = std::max(batches, stage.engine.stats().batches);
    }
    state.counters["kinds"] = kinds;
    state.counters["quads"] = stage.engine.stats().quads;
    state.counters["batches"] = batches;
}
BENCHMARK(playingEffects)->Unit(benchmark::kMicrosecond)->Iterations(300);

}  // namespace
