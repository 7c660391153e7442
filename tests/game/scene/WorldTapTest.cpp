// What a tap on the world map finds, and how its menu stands on it.
#include "package/land/world/model/SceneMenuOpera.h"
#include "package/land/world/objects/SceneBaseSo.h"
#include "package/wars/mapmenus/PopupController.h"
#include "tests/game/scene/ShownWorld.h"

namespace corvanth {
namespace {

using namespace SceneDefine;
using WorldPixels::getTileCenter;

// Taps the shown map and checks which menu opens, where it stands, and what closes it. touch()
// hands the point straight to the scene controller, past any menu lying over it, while
// tapMapPoint() goes the way of a finger; both take map points, not window points. goHome() moves
// from the test's usual place to the city the server gave the player. Menus outlive a single tap,
// so the order of taps matters: beside an open menu for empty ground, the first tap merely closes
// it.
struct WorldTap : ShownWorld {
    static MapTaps& selection() { return worldMap().selection(); }
    // To where the server has the player's city.
    TilePos goHome() {
        scene().reqWorldMapInfoByPos(WorldGeometry::OWN_CITY);
        run(2);
        return store().getSelfPos();
    }
    // The menu's own buttons may lie over the place.
    void touch(Point point) {
        scene().simulateTouchMap(camera().toWindow(point));
        run(0.6f);
    }
};

TEST_F(WorldTap, TheTileUnderTheFingerGetsTheMenuAndTheMapMakesRoomForIt) {
    if (!isPlainPhone()) GTEST_SKIP() << "its tiles are chosen by what the plain phone shows";
    const TilePos far = near(-5, -3);
    // Well off the centre but still within the tile, so the menu must stand at the centre and not
    // under the finger.
    const Point nearItsCorner{getTileCenter(far).x - 110, getTileCenter(far).y};
    tapMapPoint(nearItsCorner);
    run(1);
    EXPECT_TRUE(isOpen("AreaMenuView"));
    EXPECT_EQ(selection().getMenuPoint(), getTileCenter(far));
    // The tile was so far to the left that half the menu would be cut off. The map has moved until
    // the tile is half a menu's width from the window's edge.
    EXPECT_NEAR(camera().toWindow(getTileCenter(far)).x, SceneMenuOpera::SCENE_MENU_SIZE / 2.f, 1);
    look("world-area-menu");

    touch(getTileCenter(near(-2, 0)));
    EXPECT_FALSE(ctrl<PopupController>().isShowingMenu()) << "the first tap beside a menu only closes it";
    EXPECT_TRUE(worldMap().layers().tile().getChildren().empty());
}

TEST_F(WorldTap, OneMenuFollowsAnother) {
    const TilePos home = goHome();
    gm("plant 3 1");
    run(0.5f);
    const auto& all = store().getObjList();
    // Everything that is not a food field counts as 999 tiles away, so the nearest food field wins
    // as long as there is one.
    const auto planted = std::ranges::min_element(all, {}, [&](const auto& one) {
        const bool farm = one.second->isResType() && one.second->getSubType() == RESOURCE_TYPE::FOOD;
        return farm ? WorldGeometry::getDistance(home, one.second->getPosition()) : 999;
    });
    const Point fieldPlace = planted->second->getViewPos();
    const NamePlate& plate = *objects().getSoById(idOf(home))->getNamePlate();
    // The tile beside the city's own is part of its footprint, so a tap there finds the city too.
    touch(getTileCenter({home.x - 1, home.y}));
    EXPECT_TRUE(isOpen("CityMenuView"));
    // The city's name plate makes way for its menu and must be back once the next menu has taken
    // over.
    EXPECT_FALSE(plate.isVisible());
    touch(fieldPlace);
    EXPECT_TRUE(isOpen("ResMenuView")) << lastToast();
    EXPECT_EQ(selection().getMenuPoint(), fieldPlace) << "the first menu's end does not take the second's place";
    EXPECT_TRUE(plate.isVisible());
}

TEST_F(WorldTap, ABandWaitsForTheGroundsMenuToClose) {
    hear(SC_WORLD_MAP_INFO{.map_monster_list = {monster(near(-2, -1))}});
    touch(getTileCenter(near(1, 1)));
    EXPECT_TRUE(isOpen("AreaMenuView"));
    // The loop variable is the expected result: the first tap on the band closes the ground's
    // menu, the second opens the band's own.
    for (bool opens : {false, true}) {
        touch(getTileCenter(near(-2, -1)));
        EXPECT_EQ(isOpen("MonsterInfoView"), opens);
    }
}

TEST_F(WorldTap, TheCameraFollowsATappedMarchUntilItTurns) {
    pt_march_info info = army(march(1, me(), HOME, near(12, 0), 30));
    tell(info);
    run(2);
    const MarchVo& record = *store().getMarchInfoById({1});
    touch(record.getViewPos());
    EXPECT_TRUE(isOpen("MarchPathMenuView"));
    run(1);
    // The centre equals the march's place exactly, so the camera moves with it each frame rather
    // than having jumped there once.
    EXPECT_EQ(camera().getCenter(), record.getViewPos());
    info.state = MARCH_STATE::RECALL;
    tell(info);
    run(1);
    EXPECT_FALSE(isOpen("MarchPathMenuView"));
    EXPECT_NE(camera().getCenter(), record.getViewPos());
}

TEST_F(WorldTap, OnlyASinglePathOfOursCanBeChosen) {
    const Point crossing = getTileCenter(near(2, 2));
    const auto through = [&](int id, Id64 owner, TilePos from, TilePos to) {
        // At 6000 seconds the columns hardly leave their start, so a tap on the crossing meets
        // paths and no troops.
        pt_march_info info = march(id, owner, from, to, 6000);
        info.actor_build_type = World_SCENE_OBJ_TYPE::RES_TYPE;
        tell(info);
        // An open menu would swallow the tap, so it is closed first.
        selection().closeMenu();
        run(0.5f);
        tapMapPoint(crossing);
    };
    through(1, RIVAL, near(-8, 2), near(9, 2));
    EXPECT_EQ(lastToast(), "无法查看其他君主的行军路线");
    // The rival's path still runs through the crossing. It does not count as a second choice, so
    // the player's only path there is selected.
    through(2, me(), near(2, -8), near(2, 9));
    EXPECT_TRUE(isOpen("MarchPathMenuView"));
    EXPECT_TRUE(store().getMarchInfoById({2})->isSelectPath());
    look("world-path-menu");
    // Now two of the player's paths meet at the tile. Neither is chosen, and the one selected
    // before loses its mark.
    through(3, me(), near(9, 9), near(-8, -8));
    EXPECT_EQ(lastToast(), "此处有多条行军路线，请点击部队");
    EXPECT_FALSE(store().getMarchInfoById({2})->isSelectPath());
}

TEST_F(WorldTap, ALinkSelectsTheCityOnceItHasCome) {
    const TilePos home = goHome();
    lookAt(HOME);
    // The first pass jumps within the world, the second from the city, where the map has to be
    // loaded before there is anything to select.
    for (bool fromTheCity : {false, true}) {
        if (fromTheCity) enterCity();
        scene().gotoTilePoint(home, true);
        until([&] { return isOpen("CityMenuView"); });
        EXPECT_EQ(selection().getMenuPoint(), WorldPixels::getTileTop(home));
    }
}

TEST_F(WorldTap, ALaterJumpSelectsNothingForTheFirst) {
    const TilePos home = goHome();
    lookAt(HOME);
    scene().gotoTilePoint(home, true);
    // The second jump asks for no selection and ends near enough for the city to appear. The wish
    // of the first jump must be gone by then.
    scene().gotoTilePoint({home.x + 2, home.y + 2});
    run(2);
    EXPECT_FALSE(ctrl<PopupController>().isShowingMenu());
}

}  // namespace
}  // namespace corvanth
