// Puts all that the world map can show before the camera; with CORVANTH_SAVE_FRAMES the views are saved.
#include "package/land/world/model/vo/AreaLineVo.h"
#include "package/land/world/objects/AreaLineSo.h"
#include "package/land/world/view/worldLand/TerrainLayer.h"
#include "package/wars/war/model/WarModel.h"
#include "server/features/lords/Lords.h"
#include "tests/game/scene/ShownWorld.h"

namespace corvanth {
namespace {

using namespace SceneDefine;

// Starts from the far view, so that a picture holds more of the land; a test that wants the near
// one asks for it with +1.
struct WorldLook : ShownWorld {
    WorldLook() { scene().setWorldSceneScaleDelta(-1); }
};

TEST_F(WorldLook, TheLandKeepsOnlyTheGroundNearTheCamera) {
    const std::pair<const char*, TilePos> views[] = {
        {"river", {131, 142}}, {"range", {224, 66}}, {"hills", {78, 231}},   {"lake", {170, 220}},
        {"farms", {172, 176}}, {"edge", {3, 200}},   {"palace", {190, 190}}, {"famous", {90, 190}}};
    for (const auto& [name, tile] : views) {
        lookAt(tile);
        // Sent again for each view, because `lookAt` has just emptied the store and the map.
        hear(SC_WORLD_MAP_INFO{.map_imperial_build_list = {at<pt_map_imperial_build_info>({190, 190}, {.tid = 1005}),
                                                           at<pt_map_imperial_build_info>({90, 190}, {.tid = 1001})}});
        look(std::string("world-") + name);
        // The views lie far apart, so the number would grow from one to the next if blocks left
        // behind were kept.
        EXPECT_LT(worldMap().terrain().getBlockCount(), 64u) << name;
    }
}

TEST_F(WorldLook, EveryKindOfObjectIsDrawn) {
    SC_WORLD_MAP_INFO area{{city(near(-4, -3)), city(near(4, 6), FRIEND)}};
    area.map_player_main_list[0].level = 27;
    area.map_player_main_list[0].flag_name = "袁";
    area.map_player_main_list[0].buffs = {{.id = SHIELD, .end_time = now() + 600}};
    area.map_player_main_list[1].level = 1;
    area.map_player_main_list[1].buffs = {{.id = FIRE, .end_time = now() + 600}};
    // The size of the list before each push gives the second argument, so the five fields get 1 to
    // 5.
    for (TilePos tile : {near(0, 2), near(2, 0), near(3, 2), near(1, 3), near(5, 3)})
        area.map_resources_list.push_back(field(tile, static_cast<int>(area.map_resources_list.size()) + 1));
    area.map_resources_list[1].owner_id = me();
    area.map_monster_list = {monster(near(-2, 0)), monster(near(-1, -3), 10012), monster(near(-3, -6), 10022),
                             monster(near(-3, -1), 11005)};
    area.map_strong_hold_list = {at<pt_map_strong_hold_info>(near(0, -2), {.tid = STRONGHOLD})};
    hear(area);
    run(1);
    look("world-objects");
    // The city at HOME, which `lookAt` put there, two more cities, five fields, four monsters and
    // one stronghold make 13.
    EXPECT_EQ(objects().getObjectCount(), 13u);
    scene().setWorldSceneScaleDelta(1);
    look("world-near");
    scene().setWorldSceneScaleDelta(-1);
    lookAt(near(4, 7));
    // `lookAt` has cleared the earlier objects, so the friend's city is sent once more, with an
    // elite monster, to give the placing some neighbours.
    hear(SC_WORLD_MAP_INFO{{area.map_player_main_list[1]}, {}, {monster(near(7, 10), ELITE)}});
    fireGlobalEvent(Event::MoveBuild, {true, 2});
    run(0.2f);
    look("world-placing");
}

TEST_F(WorldLook, TheServersOwnLandIsDrawn) {
    // The lords take their land before the camera goes there. `gotoTile` is used and not `lookAt`,
    // which would throw away what the server sends.
    player().world.state<Lords>().settle();
    gotoTile({335, 205});
    look("world-lords");
    // The store may hold more than is drawn, hence the two different lower bounds.
    EXPECT_GT(store().getObjList().size(), 50u);
    EXPECT_GT(objects().getObjectCount(), 10u);
}

TEST_F(WorldLook, AnAlliancesLandIsDrawn) {
    lookAt(near(0, 6));
    SC_WORLD_MAP_INFO area{.map_monster_list = {monster(near(3, 12), ELITE)}};
    const TilePos places[] = {{-1, 6}, {-5, 2}, {-3, 0}, {1, 4}, {-3, 4}, {1, 9}, {3, 7}, {5, 10}};
    for (const GuildBuildRow& row : Game->Config.getConfig<GuildBuildRow>()) {
        // Subtypes count from 1 and the array from 0. A row with a subtype above 8 needs another
        // place here first, or the read goes past the end.
        const TilePos place = places[row.subtype - 1];
        area.map_guild_build_list.push_back(guildBuilding(near(place.x, place.y), row.key));
        if (row.subtype == GUILD_BUILD_SUB_TYPE::IRON)
            area.map_guild_build_list.back().build_state = GUILD_BUILD_STATE::BUILDING;
    }
    hear(area);
    store().addOneAreaLineVo(std::vector{territory(near(-1, 6))});
    run(1);
    look("world-alliance");
    // The city at HOME, the elite monster and eight guild buildings. The border is not part of the
    // count.
    EXPECT_EQ(objects().getObjectCount(), 10u);
}

TEST_F(WorldLook, OurLandIsBlueAndANewBuildingDropsIntoIt) {
    // Makes the player a member of the guild that owns the territories below. It is set before any
    // of them is added, so they come in as our own land.
    kingData().guildId = territory(HOME).guild_id;
    lookAt(near(0, 6));
    store().addOneAreaLineVo(std::vector{territory(near(2, 9))});
    // The fortress comes as a single update while the land is already in view, which is what makes
    // it drop in. The pictures are taken 0.2, 1.2 and 4.6 seconds later.
    store().updateOneGuildBuildInfo(guildBuilding(near(0, 6), FORTRESS));
    run(0.2f);
    look("world-ours-dropping");
    run(1);
    look("world-ours-landed");
    run(3.4f);
    look("world-ours");
    EXPECT_EQ(objects().getObjectCount(), 2u);
}

TEST_F(WorldLook, ABorderIsClosedWhereTwoSquaresOfLandMeet) {
    // Each square reaches 6 tiles from its middle. With the second one 8 to the right and 4 down,
    // they share the part from 2 to 6 across and from -2 to 6 down, counted from the first middle.
    const TilePos one = near(-2, 4), other{one.x + 8, one.y + 4};
    // Points are offsets from the middle, and each two of them make one edge, as in `territory`.
    const auto land = [](TilePos middle, std::initializer_list<TilePos> points) {
        pt_map_line_info outline{idOf(middle), {77}, middle.x, middle.y, {}};
        for (const TilePos& point : points) outline.point_list.push_back({middle.x + point.x, middle.y + point.y});
        return outline;
    };
    lookAt(near(4, 2));
    // The edges leave out the shared part: the right side of the first square stops at {6, -2} and
    // its bottom at {2, 6}. The second square's outline takes over at these same two tiles.
    store().addOneAreaLineVo(
        std::vector{land(one, {{-6, -6}, {6, -6}, {6, -6}, {6, -2}, {-6, 6}, {2, 6}, {-6, -6}, {-6, 6}}),
                    land(other, {{-2, -6}, {6, -6}, {6, -6}, {6, 6}, {-6, 6}, {6, 6}, {-6, 2}, {-6, 6}})});
    run(0.3f);
    look("world-borders");
    const auto& strips = objects().getAreaLineSo(idOf(one))->getStrips();
    const auto edges = store().getAreaLineList().at(idOf(one))->getLineList();
    // Edges 1 and 2 of the first square are those that end at an inner corner. A strip shorter
    // than its edge would leave a gap there.
    for (const int reachesInnerCorner : {1, 2}) {
        const AreaLineVo::Line& edge = edges.at(reachesInnerCorner);
        const float length = glm::distance(nx::Vec2(edge.startPt.pixel), nx::Vec2(edge.endPt.pixel));
        EXPECT_GE(strips.at(reachesInnerCorner).getContentSize().width, length);
    }
}

TEST_F(WorldLook, EverySkinAndWarMarkIsDrawn) {
    SC_WORLD_MAP_INFO area;
    SC_FIGHT_BACK_LIST wanted;
    for (TilePos tile : {near(-5, -4), near(-2, -3), near(1, 2), near(4, 3)}) {
        // The size before the push gives skins 1 to 4 and players 9001 to 9004. The first two are
        // also wanted, at levels 1 and 2.
        const int skin = static_cast<int>(area.map_player_main_list.size()) + 1;
        area.map_player_main_list.push_back(city(tile, {9000 + skin}));
        area.map_player_main_list.back().dress = skin;
        if (skin <= 2) wanted.wanted_list.push_back({.player_id = {9000 + skin}, .lvl = skin});
    }
    // The wanted list is in the model before the cities arrive, so their marks can be known when
    // they are first drawn.
    model<WarModel>().parseWantedList(wanted.wanted_list);
    // Without the player's own city the four skinned ones are all that is counted.
    store().removeOneInfoById(idOf(HOME));
    hear(area);
    run(1);
    look("world-skins");
    EXPECT_EQ(objects().getObjectCount(), 4u);
}

TEST_F(WorldLook, MarchesWalkAndFight) {
    hear(SC_WORLD_MAP_INFO{.map_monster_list = {monster(near(4, 4))}});
    pt_march_info cart = march(2, RIVAL, near(-1, 4), near(-6, -6), 30),
                  scout = march(3, RIVAL, near(-1, -5), HOME, 30);
    cart.march_type = MARCH_TYPE::COLLECT;
    scout.march_type = MARCH_TYPE::SPY;
    scout.target_owner_id = me();
    // The player's march alone is given heroes and soldiers, and it heads for the tile where the
    // monster stands.
    store().updateMarchInfo(std::vector{army(march(1, me(), HOME, near(4, 4), 8)), cart, scout});
    run(3);
    look("world-marches");
    // Moves the camera without `lookAt`, which would clear the store and the marches with it.
    scene().gotoTilePoint(near(4, 4));
    run(6.5f);
    look("world-fight");
    // By now 3 and 6.5 seconds have run, more than the 8 given to the player's march, so it must
    // have met the monster.
    EXPECT_TRUE(store().getMarchInfoById({1})->isBattle());
}

}  // namespace
}  // namespace corvanth
