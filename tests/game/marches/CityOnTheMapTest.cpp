// What belongs to the city, met from the world map: items that need a place, the wall and its defenders.
#include "package/goods/bag/model/BagModel.h"
#include "package/goods/hero/model/HeroModel.h"
#include "tests/game/marches/PlayedMarches.h"

namespace corvanth {
namespace {

constexpr int RANDOM_MOVE = 140901, CHOSEN_MOVE = 140902, SUMMONS = 143901;
constexpr const char *PLACING = "MoveBuildView", *DEFENDERS = "HeroDefenseView", *WALL = "WallDefenseView";

// Every step here is a tap or a console command, and results are read back from views, client
// models or the scene. chooseInBag, use and placeWith build on one another: grant and select, then
// press use, then find a tile and place.
struct CityOnTheMap : PlayedMarches {
    CityOnTheMap() { gm("city 10"); }

    static int owned(int item) { return model<BagModel>().getBagItemNumByTID(item).num; }
    // Grants one piece first, so the item is in the bag whatever the test did before. The row
    // index is the item's position in tab 0, so the list is read after the grant; an item from
    // another tab would give an index one past the last row.
    void chooseInBag(int item) {
        gm("item " + std::to_string(item) + " 1");
        tap("MainUIBottomView", "btnBag");
        const auto items = model<BagModel>().getBagItemListByTab(0);
        tap(row("BagView", "lv_items", static_cast<int>(std::ranges::find(items, item, &ItemVo::tid) - items.begin())));
        run(0.3f);
    }
    void use(int item) {
        chooseInBag(item);
        tap("BagView", "btn_use");
    }
    // Waits for the placing view and for the loading view to go before the tile is picked and the
    // camera moved there, since using the item can change the scene. The bag must have closed by
    // itself by then. Returns the tile for the caller to check.
    TilePos placeWith(int item, std::string_view button) {
        use(item);
        until([&] { return isOpen(PLACING) && !isOpen("LoadingView"); });
        settle();
        EXPECT_FALSE(isOpen("BagView"));
        const TilePos tile = freeLand();
        gotoTile(tile);
        tap(PLACING, button);
        // A question at this point is optional, so it is answered if it comes and not demanded.
        if (!question().empty()) confirm();
        return tile;
    }
};

TEST_F(CityOnTheMap, TheBagMovesTheCityAnywhereButNotToAChosenPlace) {
    chooseInBag(CHOSEN_MOVE);
    EXPECT_FALSE(shows("BagView", "btn_use"));
    back();

    // The old place is read before the item is used, as home() follows the move.
    const TilePos left = home();
    use(RANDOM_MOVE);
    confirm();
    run(3);
    EXPECT_NE(home(), left);
    EXPECT_FALSE(isOpen("BagView"));
    EXPECT_EQ(scene().getCurrentCenterDisplayerPos(), home());
}

TEST_F(CityOnTheMap, TheBagSummonsAnElite) {
    joinAllianceOf("曹操");
    const TilePos tile = placeWith(SUMMONS, "btn_place");
    EXPECT_FALSE(store().isEmptyArea(tile)) << lastToast();
    // The one piece that chooseInBag granted must be spent by the placing.
    EXPECT_EQ(owned(SUMMONS), 0);
}

TEST_F(CityOnTheMap, TheFireIsPutOutAndADefenderPosted) {
    // The hero is granted early because the chooser below is confirmed without touching a row, so
    // it needs somebody to propose.
    gm("hero 5001 20");
    enterWorld();
    gm("fire 1000");
    tap(SIDE, "btn_onFire");
    look("WallDefenseView-map");
    tap(WALL, "btn_outFire");
    confirm();
    EXPECT_TRUE(shows(WALL, "lab_noFire"));
    back();
    // The button on the world's side bar must vanish along with the fire, not merely the notice on
    // the wall's page.
    EXPECT_FALSE(shows(SIDE, "btn_onFire"));

    tapTile(home());
    choose(SET_HERO);
    tap(DEFENDERS, "wt_post1/btn_add");
    tap("HeroChooseView", "btn_ok");
    EXPECT_TRUE(model<HeroModel>().getDefenseHeroInfo(1));
    look("HeroDefenseView-map");
    tap(DEFENDERS, "btn_close");
    EXPECT_FALSE(isOpen("MainUIBuildtoolView")) << "that is the city's";
}

}  // namespace
}  // namespace corvanth
