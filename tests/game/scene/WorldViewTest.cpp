// The world map under a player's fingers: its camera, what it keeps and drops, and what a tap finds.
#include "config/rules/WorldTerrain.h"
#include "core/GameScene.h"
#include "package/land/world/model/vo/MonsterVo.h"
#include "package/land/world/objects/AreaLineSo.h"
#include "package/land/world/objects/SceneBaseSo.h"
#include "package/land/world/objects/march/ArmySo.h"
#include "package/land/world/objects/march/MarchPathSo.h"
#include "package/land/world/objects/march/MarchSo.h"
#include "package/land/world/view/worldLand/TerrainLayer.h"
#include "package/wars/mapmenus/PopupController.h"
#include "tests/game/scene/ShownWorld.h"

namespace corvanth {
namespace {

using namespace SceneDefine;
using WorldPixels::getTileCenter;

// Looks at the world map as it is drawn: the camera under drags, pinches and the wheel, and the
// figures, plates and paths that follow the store. A test mostly changes the store, directly or by
// tell() and hear(), lets some frames run, and then asks objects() what is shown. Several checks
// depend on exact moments, since figures are added a few at a time, drop into place before they
// get a plate, and fight for a fixed time. nodes() serves to show that nothing drawn is left
// behind.
struct WorldView : ShownWorld {
    std::size_t requests() { return messages.count<CS_GET_WORLD_MAP_INFO_BY_POS>(); }
    // The object must already be drawn, as the pointer to it is not checked. The plate itself may
    // be null, which means that the figure is still falling.
    static const NamePlate* plateAt(TilePos tile) { return objects().getSoById(idOf(tile))->getNamePlate(); }
    std::size_t nodes() { return engine->stats().nodes; }
};

TEST_F(WorldView, AFlickGlidesOnAndAsksForTheLandAhead) {
    const std::size_t asked = requests();
    // Sixty pixels in a whole second: the map follows the finger, but nothing glides on and no new
    // land is needed.
    dragAt({360, 560}, {360, 500}, 1);
    EXPECT_NE(camera().getCenter(), getTileCenter(HOME));
    EXPECT_FALSE(worldMap().selection().getMenuPoint()) << "a slow drag is no tap";
    EXPECT_EQ(requests(), asked);

    // 550 pixels in 0.15 seconds is a flick. The finger goes left, so the camera goes right, and
    // it must keep going after the release.
    dragAt({600, 500}, {50, 500}, 0.15f);
    const Point released = camera().getCenter();
    run(3);
    const Point rested = camera().getCenter();
    EXPECT_GT(rested.x, released.x + 20);
    // Half a second later the centre must be the very same point, so the glide has ended and is
    // not just slow.
    run(0.5f);
    EXPECT_EQ(camera().getCenter(), rested);
    EXPECT_GT(requests(), asked);
}

TEST_F(WorldView, APinchZoomsWithinLimitsAndAReturnZoomsIn) {
    const float usual = Game->Scene.WORLD_INITSCALE;
    EXPECT_FLOAT_EQ(camera().getScale(), usual);
    engine->touch(nx::TouchPhase::BEGAN, {{0, {300, 600}}, {1, {400, 600}}});
    for (float spread : {100.f, 300.f}) {
        // The fingers start 100 pixels apart and the distance grows by spread. Each pixel adds
        // 0.002 to the scale, so 100 gives 0.2 more, and 300 would give 0.6 but for the upper
        // limit.
        engine->touch(nx::TouchPhase::MOVED, {{0, {300 - spread / 2, 600}}, {1, {400 + spread / 2, 600}}});
        run(0.1f);
        EXPECT_NEAR(camera().getScale(), std::min(usual + spread * 0.002f, Game->Scene.CITY_MAX_SCALE), 0.001);
    }
    engine->touch(nx::TouchPhase::ENDED, {{0, {150, 600}}, {1, {550, 600}}});
    // Both fingers moved equally far from x = 350, so the zoom must not have shifted the map.
    EXPECT_EQ(camera().getCenter(), getTileCenter(HOME));

    enterCity();
    tap("MainUIBottomView", "btnCity");
    until([] { return scene().isInWorld(); });
    // Coming back, the map starts smaller and grows to its usual scale; this has to be read before
    // the animation ends.
    EXPECT_LT(camera().getScale(), usual);
    run(0.7f);
    EXPECT_FLOAT_EQ(camera().getScale(), usual);
}

TEST_F(WorldView, TheWheelZoomsAboutThePointer) {
    const nx::Vec2 pointer{560, 900};
    const Point seen = camera().toMap(pointer);
    // The large turns run into the limits, and the turn after each must still lead away from it.
    // The place under the pointer is compared every time with the first one, so small errors would
    // add up.
    for (const float notches : {3.f, -1.f, 100.f, -100.f, 2.f}) {
        const float before = camera().getScale();
        engine->turnWheel({pointer, {0, notches}});
        run(0.5f);
        EXPECT_EQ(camera().getScale() > before, notches > 0);
        EXPECT_LE(camera().getScale(), Game->Scene.CITY_MAX_SCALE);
        EXPECT_LT(glm::distance(camera().toWindow(seen), pointer), 2) << notches;
    }
}

TEST_F(WorldView, ASlideEndsOnItsTileUnlessAFingerStopsIt) {
    int arrivals = 0;
    scene().moveToTilePos(near(3, 3), [&] { ++arrivals; });
    // The callback belongs to the end of the slide and may not come from within the call.
    EXPECT_EQ(arrivals, 0);
    run(1);
    EXPECT_LT(MathUtil::distance(camera().getCenter(), getTileCenter(near(3, 3))), 0.01);
    EXPECT_EQ(arrivals, 1);
    scene().moveToTilePos(near(30, 0), [&] { ++arrivals; });
    // The finger takes the camera over. The slide is dropped together with its callback, so the
    // count stays at 1 even long after it would have ended.
    dragAt({360, 560}, {360, 500}, 1);
    run(5);
    EXPECT_EQ(arrivals, 1);
    // A place outside the map leads to the nearest tile inside it.
    gotoTile({400, -3});
    EXPECT_EQ(scene().getCurrentCenterDisplayerPos(), (TilePos{380, 0}));
}

TEST_F(WorldView, TheNearestComeFirstAndWhatIsLeftBehindGoes) {
    if (!isPlainPhone()) GTEST_SKIP() << "its tiles are chosen by what the plain phone shows";
    SC_WORLD_MAP_INFO area;
    // The farthest come first in the message, so showing the nearest first cannot be an accident
    // of the order.
    for (int x = 12; x >= 2; --x) area.map_monster_list.push_back(monster(near(x, 0)));
    store().updateWorldMapInfo(area);
    store().removeOneInfoById(idOf(near(3, 0)));
    store().addOneAreaLineVo(std::vector{territory(HOME)});
    tell(march(1, RIVAL, near(-3, 0), near(3, 0), 600));
    tell(march(2, me(), near(-3, 0), near(3, 0), 600));
    // Exactly one step of drawing, so that the limit of one band a frame can be seen.
    objects().update();
    EXPECT_TRUE(objects().getSoById(idOf(near(2, 0))));
    EXPECT_EQ(objects().getObjectCount(), 2u) << "the city, and one band a frame";
    run(1);
    EXPECT_TRUE(objects().getSoById(idOf(near(6, 0))));
    EXPECT_FALSE(objects().getSoById(idOf(near(12, 0)))) << "far beside the picture";
    scene().gotoSceneViewPos(getTileCenter(near(4, 0)));
    run(1);
    // Eleven bands were sent and one was removed; ten of them and the city make 11.
    EXPECT_EQ(objects().getObjectCount(), 11u);
    // One strip for each side of the territory.
    EXPECT_EQ(objects().getAreaLineSo(idOf(HOME))->getStrips().size(), 4u);

    scene().gotoSceneViewPos(getTileCenter(near(-17, 0)));
    // Nothing is drawn any more, but the store forgets later than the picture does. The band 21
    // tiles from the new centre is still kept, while the one 22 tiles away is gone.
    EXPECT_TRUE(store().getWorldObjVoById(idOf(near(4, 0))));
    EXPECT_EQ(objects().getObjectCount(), 0u);
    EXPECT_FALSE(store().getWorldObjVoById(idOf(near(5, 0))));
    run(0.4f);
    scene().gotoSceneViewPos(getTileCenter(near(-60, 0)));
    EXPECT_FALSE(objects().getSoById(idOf(HOME)));
    EXPECT_FALSE(objects().getAreaLineSo(idOf(HOME)));
    // A stranger's march is dropped with the land around it. The player's own must stay, as it is
    // his wherever he looks.
    EXPECT_FALSE(store().getMarchInfoById({1}));
    EXPECT_TRUE(objects().getPaths().contains({2})) << "the player's own stays";
}

TEST_F(WorldView, WhatWasSeenComingOrFoundIsOnlyThereTheSecondTime) {
    store().updateOneGuildBuildInfo(guildBuilding(near(2, 2), FORTRESS));
    store().setSearchPos(near(2, 2));
    // The figure appears with a fall, and its plate comes only after the landing.
    run(0.1f);
    EXPECT_FALSE(objects().getSoById(idOf(near(2, 2)))->getNamePlate()) << "it is still falling";
    run(3.1f);
    scene().gotoSceneViewPos(getTileCenter(near(-10, 10)));
    run(0.1f);
    // Without this the figure might simply have stayed, and the checks after the return would
    // prove nothing.
    ASSERT_FALSE(objects().getSoById(idOf(near(2, 2))));
    scene().gotoSceneViewPos(getTileCenter(HOME));
    // One step is enough: a building seen before stands at once with its plate, without a second
    // fall and without the mark of the search.
    objects().update();
    const SceneBaseSo* fortress = objects().getSoById(idOf(near(2, 2)));
    ASSERT_TRUE(fortress);
    EXPECT_TRUE(fortress->getNamePlate());
    EXPECT_FALSE(fortress->getVo().isSearch());
}

TEST_F(WorldView, TreesGiveWayToAnObjectButMountainsDoNot) {
    const TerrainLayer& terrain = worldMap().terrain();
    for (auto [cover, after] : {std::pair(WorldLand::Cover::Wood, WorldLand::Cover::None),
                                std::pair(WorldLand::Cover::Mountain, WorldLand::Cover::Mountain)}) {
        // Searches the tiles in order for the first with this cover. The map must have one of each
        // kind, as the search has no other end.
        int index = 1;
        while (terrain.getCover(WorldGeometry::getPosByTileIndex(index)) != cover) ++index;
        const TilePos tile = WorldGeometry::getPosByTileIndex(index);
        lookAt(tile);
        hear(SC_WORLD_MAP_INFO{.map_resources_list = {field(tile)}});
        run(0.1f);
        // Wood is cleared under the new field, while the mountain remains although an object was
        // told for its tile.
        EXPECT_EQ(terrain.getCover(tile), after);
    }
}

TEST_F(WorldView, ObjectsFollowTheirRecords) {
    // Counted before anything is added, to be compared with what is left after everything has
    // gone.
    const std::size_t bare = nodes();
    auto rival = city(near(3, 0));
    store().updateMapPlayerMainInfo(rival);
    EXPECT_FALSE(plateAt(near(3, 0))->isVisible()) << "it is still dropping into place";
    run(3.3f);
    EXPECT_TRUE(plateAt(near(3, 0))->isVisible());
    rival.level = 26;
    rival.guild_title = "河北";
    store().updateMapPlayerMainInfo(rival);
    EXPECT_EQ(plateAt(near(3, 0))->getText(), "26 [河北]袁绍");
    const std::size_t calm = nodes();
    store().updateCityBuff(rival.id, {FIRE, now() + 60});
    // The same buff told twice must not light the fire twice: four flames and their batch, not
    // eight.
    store().updateCityBuff(rival.id, {FIRE, now() + 60});
    EXPECT_EQ(nodes(), calm + 4 + 1) << "four fires and their batch";
    store().removeCityBuff(rival.id, FIRE);
    // The flames go but their empty batch stays, hence one node more than before.
    EXPECT_EQ(nodes(), calm + 1);

    auto fort = at<pt_map_strong_hold_info>(near(0, 3), {.tid = STRONGHOLD});
    store().updateOneStrongHoldInfo(fort);
    run(0.1f);
    EXPECT_EQ(plateAt(near(0, 3))->getText(), "1 山贼营寨(驻防中)");
    // The plate has to follow the state at once: the garrisoned camp now reads as held by nobody.
    fort.state = 1;
    store().updateOneStrongHoldInfo(fort);
    EXPECT_EQ(plateAt(near(0, 3))->getText(), "1 无人占领");

    store().updateOneGuildBuildInfo(guildBuilding(near(-3, 0), FORTRESS));
    store().updateMapPlayerMainInfo(city(near(0, -3), FRIEND));
    run(0.5f);
    // The building is still falling when it is removed below, so its unfinished animation is part
    // of what must be cleaned up.
    EXPECT_FALSE(plateAt(near(-3, 0)));
    for (TilePos tile : {near(3, 0), near(0, 3), near(-3, 0), near(0, -3)}) store().removeOneInfoById(idOf(tile));
    run(4);
    EXPECT_LE(nodes(), bare + 8) << "only the empty batches of their figures stay";
}

// --- marches --------------------------------------------------------------------------------------------------------

TEST_F(WorldView, ACrowdOfStrangersNeverHidesThePlayersMarch) {
    for (int id = 1; id <= 40; ++id) tell(march(id, RIVAL, near(-3, 0), near(3, 0), 600));
    run(0.5f);
    // Of forty strangers only 31 are drawn. The player's march comes last of all and is still
    // added as number 32.
    EXPECT_EQ(objects().getMarches().size(), 31u);
    tell(march(41, me(), HOME, near(3, 0), 600));
    run(0.1f);
    EXPECT_EQ(objects().getMarches().size(), 32u);
    EXPECT_EQ(objects().getPaths().at({41})->getColor(), (nx::Color{162, 186, 89}));
}

TEST_F(WorldView, AnArmyHasFiguresByItsSoldiers) {
    using Blocks = std::vector<ArmySo::Block>;
    // The second number counts the blocks from the front and has no gaps, so missing kinds let the
    // others move up. The third is the number of figures, which grows far more slowly than the
    // soldiers. The leader stands in block 6 and is there only when asked for.
    EXPECT_EQ(ArmySo::planBlocks({{3, 2000}, {4, 500}, {5, 800}}, true),
              (Blocks{{CAVALRY, 1, 5}, {ARCHER, 2, 3}, {LEADER, 6, 1}}));
    // Equal numbers give different figures by kind: 6000 make nine of infantry, seven of cavalry
    // and three battle cars. Two billion archers still make only eleven.
    EXPECT_EQ(ArmySo::planBlocks({{1, 6000}, {3, 6000}, {6, 2'000'000'000}, {8, 6000}}, false),
              (Blocks{{INFANTRY, 1, 9}, {CAVALRY, 2, 7}, {ARCHER, 3, 11}, {BATTLECAR, 4, 3}}));
    // Kind 101 belongs to none of the blocks and is left out.
    EXPECT_EQ(ArmySo::planBlocks({{7, 100}, {101, 50}}, false), (Blocks{{BATTLECAR, 1, 1}}));
}

TEST_F(WorldView, AnArmyFightsForFiveSecondsAndThenGoesHome) {
    hear(SC_WORLD_MAP_INFO{.map_monster_list = {monster(near(3, 2))}});
    const auto* band = store().getWorldObjVoById<MonsterVo>(idOf(near(3, 2)));
    pt_march_info info = army(march(1, me(), HOME, near(3, 2), 2));
    tell(info);
    // The march takes two seconds, so the fight has just begun.
    run(2.2f);
    EXPECT_TRUE(band->isFighting());
    info.state = MARCH_STATE::BACK;
    // The order to go home arrives in the middle of the fight. It must be kept for later and not
    // cut the fight short.
    info.end_time = now() + 30;
    tell(info);
    // After this the pointer to the band must not be used again; the march has to fight on without
    // its opponent.
    store().removeOneInfoById(band->getId());  // it has fallen
    const ArmySo* fighting = objects().getMarches().at({1})->getArmy();
    run(4);
    // About four seconds in, the same army is still at it and has no path home. The 1.5 seconds
    // that follow carry it past the fifth.
    EXPECT_EQ(objects().getMarches().at({1})->getArmy(), fighting);
    EXPECT_FALSE(objects().getPaths().contains({1}));
    run(1.5f);
    EXPECT_FALSE(store().getMarchInfoById({1})->isBattle());
    EXPECT_EQ(objects().getMarches().at({1})->getArmy()->getFigureCount(), 9u + 5 + 7 + 1 + 1);
    EXPECT_TRUE(objects().getPaths().contains({1}));
    // The way home ends 30 seconds after the order, so now both the column and its path must have
    // gone.
    pass(31);
    EXPECT_TRUE(objects().getMarches().empty());
    EXPECT_TRUE(objects().getPaths().empty());
}

TEST_F(WorldView, LeavingInTheMiddleOfAFightLeavesNothingBehind) {
    // The second trip uses the same march number and tile, so anything left over from the first
    // would get in its way.
    for (int trip = 0; trip < 2; ++trip) {
        hear(SC_WORLD_MAP_INFO{.map_monster_list = {monster(near(3, 2))}});
        tell(army(march(1, me(), HOME, near(3, 2), 1)));
        run(3);
        ASSERT_TRUE(store().getMarchInfoById({1})->isBattle());
        // The camera follows the march when the world is left, so the following has to end along
        // with the fight.
        scene().selectTroopById({1});
        enterCity();
        // Longer than a fight lasts, so whatever was due at its end falls due while no world is
        // shown.
        run(6);
        enterWorld();
        lookAt(HOME);
        EXPECT_FALSE(worldMap().selection().isFollowing());
        EXPECT_TRUE(worldMap().layers().road().getChildren().empty());
    }
}

TEST_F(WorldView, ARallyShowsWhenItSetsOut) {
    pt_march_info rally = army(march(1, RIVAL, near(-3, 0), near(3, 0), 60));
    rally.state = MARCH_STATE::WAIT_TEAM;
    tell(rally);
    run(0.1f);
    // The store knows the waiting rally, but the map draws neither column nor path until its state
    // is START.
    EXPECT_TRUE(objects().getMarches().empty());
    rally.state = MARCH_STATE::START;
    tell(rally);
    run(0.1f);
    EXPECT_TRUE(objects().getMarches().at({1})->getArmy());
    EXPECT_TRUE(objects().getPaths().contains({1}));
}

// --- placing --------------------------------------------------------------------------------------------------------

struct Answers : EventListener {
    std::vector<bool> all;
    // Keeps the answers in order, so a test reads the latest with back(), or empties the list to
    // see that no more come.
    Answers() { addGlobalEventHandler(Event::EnableMoveState, &Answers::take); }
    void take(bool usable) { all.push_back(usable); }
};

TEST_F(WorldView, APlaceWillDoWhenAllOfItsTilesDo) {
    using namespace GUILD_BUILD_SUB_TYPE;
    constexpr int OF_ALLIANCE = World_SCENE_OBJ_TYPE::ALLIANCE_BUILD_TYPE;
    // The third value is the object being moved. The city's own tiles do not stand in its way,
    // whereas a summons one tile aside names no such object and is refused.
    const MoveBuildState own{true, 2, idOf(HOME)}, fortress{true, 2, 0, OF_ALLIANCE, GUILD_BUILD_SUB_TYPE::FORTRESS},
        tower{true, 2, 0, OF_ALLIANCE, TOWER};
    const struct {
        const char* what;
        TilePos center;
        MoveBuildState placing;
        bool usable;
    } cases[] = {{"the city a tile aside", near(1, 0), own, true},
                 {"a summons on the city", near(1, 0), {true, 2}, false},
                 {"on a mountain", {224, 66}, own, false},
                 {"over the edge", {0, 100}, own, false},
                 {"a city by the palace", {180, 180}, own, true},
                 {"a fortress by the palace", {180, 180}, fortress, false},
                 {"a fortress touching a territory", near(6, 0), fortress, false},
                 {"a fortress beside it", near(7, 0), fortress, true},
                 {"a tower inside it", near(5, 0), tower, true},
                 {"a tower half outside", near(6, 0), tower, false}};
    Answers answers;
    for (const auto& one : cases) {
        lookAt(one.center);
        // Told anew for each case, because a jump of the camera to a far place drops the borders
        // left behind.
        store().addOneAreaLineVo(std::vector{territory(HOME)});
        fireGlobalEvent(Event::MoveBuild, one.placing);
        EXPECT_EQ(answers.all.back(), one.usable) << one.what;
        // Four marks, one for each tile of the two by two, whether the place will do or not.
        EXPECT_EQ(worldMap().placement().getMarkCount(), 4u);
    }
    // Goes on from the last case, the tower half outside. Half a tile across and half a tile up is
    // one tile on the map, which brings all of it inside.
    scene().setMapMove({HALF_TILE_SIZE_X, -HALF_TILE_SIZE_Y});
    EXPECT_TRUE(answers.all.back()) << "dragged into the territory";
    // An empty state ends the placing. Later moves of the map must then give no answer, and the
    // marks are gone.
    fireGlobalEvent(Event::MoveBuild, {});
    answers.all.clear();
    scene().setMapMove({TILE_WIDTH, 0});
    EXPECT_TRUE(answers.all.empty());
    EXPECT_EQ(worldMap().placement().getMarkCount(), 0u);
}

}  // namespace
}  // namespace corvanth
