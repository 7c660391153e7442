// What the world map costs the game thread with 500 objects and 100 marches around the camera: at rest, under one
// finger and two, and while new land streams in; and what a trip there and back takes and leaves. Frames are not
// painted.
#include <benchmark/benchmark.h>

#include <chrono>
#include <functional>
#include <thread>

#include "bench/game/Frames.h"
#include "bench/game/ShownCity.h"
#include "core/events/SessionEvents.h"
#include "package/common/global/model/GameData.h"
#include "package/common/global/model/KingData.h"
#include "package/land/scene/SceneController.h"
#include "package/land/world/sceneMap/SceneMapView.h"
#include "platform/device/Device.h"
#include "protocol/WorldProtocol.h"

using namespace corvanth;
using namespace corvanth::SceneDefine;

namespace {

// Times frames of a world map that is filled by hand-built server messages. ShownWorld enters the
// city as the player, and visit() changes to the map and gives the scene model what areaAround()
// and marches() return. The frame benchmarks share worldFrame(), which lets each one's `player`
// act before every engine step and reads the counters when the frames are over. The last two
// benchmarks time whole trips instead, and go back to the city after each visit.
constexpr TilePos HOME{118, 182};
constexpr Id64 PLAYER{1};
constexpr int AREA = 22, MARCHES = 100;  // tiles to each side, with an object on every fourth

template <class Info>
Info at(int x, int y, Info info) {
    // The id follows from the tile alone, so a tile that is sent again in a later area names the
    // same object, not a second one.
    info.id = WorldGeometry::getTileIndexByPos({x, y});
    info.x = x;
    info.y = y;
    return info;
}

SC_WORLD_MAP_INFO areaAround(TilePos center) {
    SC_WORLD_MAP_INFO area;
    // Clearing the lowest bit puts the start on an even tile, whatever the centre. Areas that
    // overlap therefore agree tile by tile. Around HOME x runs from 96 to 140 and y from 160 to
    // 204, 23 steps each, which makes 529 objects.
    for (int y = (center.y - AREA) & ~1; y <= center.y + AREA; y += 2) {
        for (int x = (center.x - AREA) & ~1; x <= center.x + AREA; x += 2) {
            // Kind and level depend only on the tile. At (96, 160) the sum 672 + 2080 halves to
            // 1376, so the kind is 6, a monster, and the level is 1 + 256 % 30 = 17. The halving
            // matters: with x and y even the sum is even too, and without it only even kinds would
            // come up.
            const int kind = (x * 7 + y * 13) / 2 % 10, level = 1 + (x + y) % 30;
            if (kind < 2) {
                area.map_player_main_list.push_back(
                    at<pt_map_player_main_info>(x, y, {.owner_id = {x}, .owner_name = "袁绍", .level = level}));
            } else if (kind < 6) {
                area.map_resources_list.push_back(at<pt_map_resources_info>(x, y, {.sub_type = kind - 1, .level = 3}));
            } else if (kind < 9) {
                area.map_monster_list.push_back(at<pt_map_monster_info>(x, y, {.tid = 10000 + level}));
            } else {
                area.map_strong_hold_list.push_back(at<pt_map_strong_hold_info>(x, y, {.tid = 20000 + level}));
            }
        }
    }
    return area;
}

// Whole armies, and all of them the player's, so that no limit spares any.
std::vector<pt_march_info> marches() {
    const std::int64_t now = gameData().getServerTime();
    std::vector<pt_march_info> all;
    for (int i = 0; i < MARCHES; ++i) {
        pt_march_info& march = all.emplace_back(pt_march_info{
            .march_id = {i + 1}, .owner_id = PLAYER, .march_type = MARCH_TYPE::MONSTER, .state = MARCH_STATE::START});
        // The starts form a grid of ten by ten, four tiles apart, and the targets scatter up to 20
        // tiles from HOME. March 23 of the loop starts at (112, 172) and goes to (136, 169). The
        // division has to come before the multiplication, or the rows of the grid would run
        // together.
        march.actor_x = HOME.x + i % 10 * 4 - 18;
        march.actor_y = HOME.y + i / 10 * 4 - 18;
        march.target_x = HOME.x + i * 7 % 41 - 20;
        march.target_y = HOME.y + i * 11 % 41 - 20;
        // Every call starts the marches at the present server time, so those of a later visit are
        // not already over.
        march.start_time = now;
        march.end_time = now + 600;
        march.troops_list = {
            {PLAYER, "曹操", {{.id = 5001, .lvl = 1}}, {{1001, 6000}, {1101, 6000}, {1201, 6000}, {1301, 6000}}}};
    }
    return all;
}

struct ShownWorld : ShownCity {
    explicit ShownWorld(nx::Engine::Display display) : ShownCity(display) {
        // The same id that marches() gives as owner, which is what makes the marches the player's
        // own. It is set before enter(), together with the city's place in the middle of the area.
        kingData().kingId = PLAYER;
        kingData().cityCoordsX = HOME.x;
        kingData().cityCoordsY = HOME.y;
        enter();
        settle();
    }
    void change(int sceneType) {
        fireGlobalEvent(Event::REQ_CHANGE_SCENE, {sceneType});
        run(2);
    }
    void visit() {
        change(WORLD_SCENE_TYPE);
        model<SceneModel>().updateWorldMapInfo(areaAround(HOME));
        model<SceneModel>().updateMarchInfo(marches());
    }
};

void worldFrame(benchmark::State& state, const std::function<void(ShownWorld&, int)>& player) {
    ShownWorld world(nx::Engine::Display::OFFSCREEN);
    world.visit();
    ctrl<SceneController>().setWorldSceneScaleDelta(-1);
    world.settle();
    // Input comes before the step, so that its effect falls into the same frame.
    timeFrames(state, [&](int frame) {
        player(world, frame);
        world.engine->step(FRAME);
        std::this_thread::sleep_for(std::chrono::duration<float>(FRAME));  // the painters keep up as in play
    });
    MapObjects& shown = ctrl<SceneController>().getWorldMapNode()->objects();
    // What the model holds, beside what the map node has made of it in the next two counters.
    state.counters["objects"] = static_cast<double>(model<SceneModel>().getObjList().size());
    state.counters["drawn"] = static_cast<double>(shown.getObjectCount());
    state.counters["marches"] = static_cast<double>(shown.getMarches().size());
    state.counters["quads"] = world.engine->stats().quads;
    state.counters["batches"] = world.engine->stats().batches;
}

void worldAtRest(benchmark::State& state) {
    worldFrame(state, [](ShownWorld&, int) {});
}
BENCHMARK(worldAtRest)->Apply(asFrames)->Iterations(160);

void worldDragged(benchmark::State& state) {
    worldFrame(state, [](ShownWorld& world, int frame) { dragToAndFro(*world.engine, frame); });
}
BENCHMARK(worldDragged)->Apply(asFrames)->Iterations(160);

void worldPinched(benchmark::State& state) {
    worldFrame(state, [](ShownWorld& world, int frame) { pinchInAndOut(*world.engine, frame); });
}
BENCHMARK(worldPinched)->Apply(asFrames)->Iterations(240);

// Straight on at the pace of a quick finger, with the server's answer three times a second.
void worldStreaming(benchmark::State& state) {
    worldFrame(state, [](ShownWorld&, int frame) {
        auto& scene = ctrl<SceneController>();
        // Twenty frames move the map by (-520, 160) between two answers, and each answer is built
        // around the centre reached by then.
        scene.setMapMove({-26, 8});
        if (frame % 20 == 0) scene.getModel().updateWorldMapInfo(areaAround(*scene.getCurrentCenterDisplayerPos()));
    });
}
BENCHMARK(worldStreaming)->Apply(asFrames)->Iterations(400);

// The yardstick: the land alone, and the main screen over it.
void worldTerrainAlone(benchmark::State& state) {
    worldFrame(state, [](ShownWorld&, int frame) {
        // Clearing once, inside the run, keeps the preparation and the scale the same as in the
        // other benchmarks. Both the map node's objects and the model's data have to go, since
        // visit() has filled them.
        if (frame > 0) return;
        ctrl<SceneController>().getWorldMapNode()->removeAllObj();
        model<SceneModel>().clearAllInfo();
    });
}
BENCHMARK(worldTerrainAlone)->Apply(asFrames)->Iterations(100);

// From the tap until all that shows is painted, on the clock on the wall.
void cityToWorld(benchmark::State& state) {
    ShownWorld world(nx::Engine::Display::OFFSCREEN);
    for (auto _ : state) {
        world.visit();
        world.run(30);
        world.engine->pictures().finishLoading();
        // The way back is not timed. It only restores the settled city from which the next visit
        // starts.
        state.PauseTiming();
        world.change(CITY_SCENE_TYPE);
        world.settle();
        state.ResumeTiming();
    }
}
BENCHMARK(cityToWorld)->UseRealTime()->Unit(benchmark::kMillisecond)->Iterations(5);

void tripsToTheWorld(benchmark::State& state) {
    ShownWorld world(nx::Engine::Display::NONE);
    const auto trip = [&] {
        world.visit();
        world.run(200);
        world.change(CITY_SCENE_TYPE);
        world.run(100);
    };
    // These trips fill whatever is kept after a first visit, so that it does not count as growth.
    // Memory is compared in the city both times, since a trip ends there. With 200 timed trips,
    // 2000 kB grown would mean 10 kB a trip.
    for (int i = 0; i < 10; ++i) trip();
    const auto before = static_cast<double>(world.game->Device.usedMemory());
    for (auto _ : state) trip();
    state.counters["nodes"] = static_cast<double>(world.engine->stats().nodes);
    state.counters["grown_kB"] = (static_cast<double>(world.game->Device.usedMemory()) - before) / 1024;
}
BENCHMARK(tripsToTheWorld)->Unit(benchmark::kMillisecond)->Iterations(200);

}  // namespace
