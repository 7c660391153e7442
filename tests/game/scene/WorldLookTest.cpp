// Puts all that the world map can show before the camera; with CORVANTH_SAVE_FRAMES the views are saved.
#include "config/WorldTerrain.h"
#include "package/scene/sceneObject/ArmySo.h"
#include "package/scene/sceneObject/MarchSo.h"
#include "package/scene/view/sceneMap/SceneMapView.h"
#include "package/scene/view/sceneMap/TerrainLayer.h"
#include "tests/game/scene/WorldNews.h"

namespace corvanth {
namespace {

using namespace SceneDefine;

struct WorldLook : WorldNews {
    WorldLook() {
        enterWorld();
        hear(SC_WORLD_MAP_INFO{});
    }
};

TEST_F(WorldLook, TheLand) {
    const std::pair<const char*, TilePos> views[] = {
        {"river", {131, 142}}, {"range", {224, 66}}, {"woods", {106, 152}},  {"lake", {170, 220}},
        {"farms", {172, 176}}, {"edge", {3, 200}},   {"palace", {190, 190}}, {"famous", {90, 190}}};
    scene().setWorldSceneScaleDelta(-1);
    for (const auto& [name, tile] : views) {
        gotoTile(tile);
        hear(SC_WORLD_MAP_INFO{.map_imperial_build_list = {at<pt_map_imperial_build_info>({190, 190}, {.tid = 1001}),
                                                           at<pt_map_imperial_build_info>({90, 190}, {.tid = 1002})}});
        look(std::string("world-") + name);
        EXPECT_LT(worldMap().terrain().getBlockCount(), 64u) << name;
    }
}

TEST_F(WorldLook, ItsObjects) {
    gotoTile({60, 170});
    SC_WORLD_MAP_INFO area{{city({60, 170}, me()), city({56, 167})}};
    area.map_player_main_list[1].level = 27;
    area.map_player_main_list[1].flag_name = "袁";
    area.map_player_main_list[1].buffs = {{.id = 1001, .end_time = now() + 600}};
    for (int kind = 1; kind <= 5; ++kind)
        area.map_resources_list.push_back(field({61 + kind / 2, 172 + kind % 2}, kind));
    area.map_monster_list = {monster({58, 170}), monster({59, 167}, 10012), monster({57, 169}, 10022)};
    area.map_strong_hold_list = {at<pt_map_strong_hold_info>({61, 169}, {.tid = 20001}),
                                 at<pt_map_strong_hold_info>({60, 172}, {.tid = 20020})};
    hear(area);
    run(1);
    scene().setWorldSceneScaleDelta(-1);
    look("world-objects");
    EXPECT_GE(worldMap().objects().getObjectCount(), 12u);
}

}  // namespace
}  // namespace corvanth
