// The mini map: its markers and filters, and the way it leads across the world.
#include "package/people/guild/GuildController.h"
#include "package/wars/map/MapController.h"
#include "package/wars/map/view/MapView.h"
#include "package/wars/map/view/MiniMapScene.h"
#include "tests/game/scene/ShownWorld.h"

namespace corvanth {
namespace {

using MapDefine::MapSignType;

// Every test begins with the map view open over the world that ShownWorld has set up. `chart()`
// looks the view up anew on each call, so it still works after a test has closed the map and
// opened it again.
struct MiniMap : ShownWorld {
    MiniMap() { open(); }
    void open() {
        ctrl<MapController>().openMapView();
        run(0.5f);
    }
    const MiniMapScene& chart() { return static_cast<MapView&>(screen("MapView")).getScene(); }
    // Keeps the order of `getSigns()`, so the comparisons below check the order of the markers as
    // well as their kinds.
    std::vector<MapSignType> shownSigns() {
        std::vector<MapSignType> kinds;
        for (const MiniSignSo& sign : chart().getSigns())
            if (sign.isVisible()) kinds.push_back(sign.getVo().kind);
        return kinds;
    }
    // Compares x alone. The height may differ, because near the ends of the world the chart does
    // not put the place in the middle.
    bool isInTheMiddle(TilePos tile) { return std::abs(chart().toScreen(tile).x - camera().getWindowCenter().x) < 1; }
};

TEST_F(MiniMap, ATapLeadsToThePalaceAndTheWorldBelowFeelsNothing) {
    EXPECT_TRUE(isInTheMiddle(HOME));
    dragAt({600, 700}, {500, 700}, 1);
    EXPECT_FALSE(isInTheMiddle(HOME));
    // The drag moved the chart by 100 to the left, but the world below must still be centred on
    // HOME.
    EXPECT_EQ(scene().getCurrentCenterDisplayerPos(), HOME);
    tap("MapView", "wt_showResInfo");
    run(3);
    look("minimap-levels");
    EXPECT_TRUE(isInTheMiddle(WorldGeometry::PALACE_TILE));

    // The finger lands a little beside the palace, yet the world has to arrive at exactly
    // PALACE_TILE.
    tapAt(chart().toScreen(WorldGeometry::PALACE_TILE) + nx::Vec2{30, 10});
    EXPECT_FALSE(isOpen("MapView"));
    EXPECT_TRUE(isOpen("MainUIMoneyBarView"));
    EXPECT_EQ(scene().getCurrentCenterDisplayerPos(), WorldGeometry::PALACE_TILE);
    // A menu point here would mean that the same tap had also reached the world under the map.
    EXPECT_FALSE(worldMap().selection().getMenuPoint());

    open();
    // Negative coordinates lie outside the world. Such a tap must leave the map open, which the
    // next tap relies on.
    tapAt(chart().toScreen({-30, -20}));
    EXPECT_TRUE(isOpen("MapView")) << "beside the world";
    tapAt(chart().toScreen({240, 200}));
    EXPECT_EQ(scene().getCurrentCenterDisplayerPos(), (TilePos{240, 200}));
}

TEST_F(MiniMap, ItOpensWithTheWorldInTheMiddleAsFarAsThePlaceStaysInView) {
    // The window's centre is half its height, so `place` below is a share of the height from 0 to
    // 1.
    const float height = 2 * camera().getWindowCenter().y;
    for (const TilePos tile : {TilePos{190, 150}, {332, 300}, {2, 2}, {378, 378}}) {
        // Closes the map left by the constructor or by the round before, so that `open()` starts
        // from the tile just visited.
        back();
        scene().gotoTilePoint(tile);
        run(0.5f);
        open();
        const float place = chart().toScreen(tile).y / height;
        EXPECT_GT(place, 0.2f) << tile.x;
        EXPECT_LT(place, 0.8f) << tile.x;
        // Of the four tiles {190, 150} alone passes this condition. For it the palace must be
        // close to the middle: with a height of 1000, between 460 and 540.
        if (tile.x < 300 && tile.x > 100)
            EXPECT_NEAR(chart().toScreen(WorldGeometry::PALACE_TILE).y, height / 2, height / 25) << tile.x;
    }
}

TEST_F(MiniMap, TheWheelZoomsItAndNotTheWorldBelow) {
    const TilePos tile{150, 190};
    // Both places are taken before the wheel turns, because `toScreen` gives other values
    // afterwards.
    const nx::Vec2 pointer = chart().toScreen(tile), home = chart().toScreen(HOME);
    const float scale = camera().getScale();
    engine->turnWheel({pointer, {0, 2}});
    run(0.5f);
    // The tile under the pointer stays put while HOME moves at least a tenth farther from it,
    // which tells a zoom about the pointer from a plain shift.
    EXPECT_LT(glm::distance(chart().toScreen(tile), pointer), 1);
    EXPECT_GT(glm::distance(chart().toScreen(HOME), pointer), glm::distance(home, pointer) * 1.1f);
    EXPECT_EQ(camera().getScale(), scale);
}

TEST_F(MiniMap, FiltersShowTheirMarkersAndADroppedLineClosesIt) {
    using enum MapSignType;
    EXPECT_EQ(shownSigns(), (std::vector{CurPos, SelfCity}));
    EXPECT_TRUE(chart().getSigns().back().checkClick(chart().toScreen(HOME))) << "it stands at its tile, pin or not";
    // Four positions give three new markers: the player's own entry adds none, the friend becomes
    // a Member and the two entries with a 2 become Forts.
    hear(SC_GUILD_MEMBER_POS{{{HOME.x, HOME.y, 1, me()}, {130, 160, 1, FRIEND}, {150, 170, 2}, {200, 120, 2}}});
    EXPECT_EQ(shownSigns(), (std::vector{CurPos, SelfCity, Member, Fort, Fort}));
    look("minimap-members");
    const std::pair<const char*, std::vector<MapSignType>> filters[] = {{"我的城池", {CurPos, SelfCity}},
                                                                        {"盟主", {CurPos}},
                                                                        {"联盟成员", {CurPos, SelfCity, Member}},
                                                                        {"联盟堡垒", {CurPos, Fort, Fort}}};
    // The taps follow one another without a reset, so each row also checks that the markers of the
    // filter before it are gone.
    for (const auto& [name, kinds] : filters) {
        tapText("MapView", name);
        EXPECT_EQ(shownSigns(), kinds) << name;
    }
    run(0.6f);
    // The fort filter came last and has led the chart to the second of the two forts.
    EXPECT_TRUE(isInTheMiddle({200, 120}));
    tap("MapView", "wt_coordInfo");
    look("minimap-coordinates");
    dropLine();
    EXPECT_FALSE(isOpen("MapView"));
    open();
    // The game is left with the map still open, and the money bar must not remain on the screen.
    leaveGame();
    EXPECT_FALSE(isOpen("MainUIMoneyBarView"));
}

}  // namespace
}  // namespace corvanth
