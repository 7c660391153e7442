// Where the map meets the rest of the game: what leads to it from the city, what it opens, and what a lost line leaves.
#include "config/rules/WorldTerrain.h"
#include "package/goods/bag/BagController.h"
#include "package/goods/vip/model/VipModel.h"
#include "package/land/world/model/WorldPixels.h"
#include "package/land/world/objects/SceneBaseSo.h"
#include "package/wars/mapmenus/PopupController.h"
#include "protocol/KingProtocol.h"
#include "protocol/VipProtocol.h"
#include "server/features/realm/PlayerCity.h"
#include "server/features/realm/Realm.h"
#include "tests/game/marches/PlayedMarches.h"

namespace corvanth {
namespace {

using namespace SceneDefine;

// Follows a player between city, world map and the screens around them, and through a lost
// connection. The tests go in by real paths such as an item, an invitation, the mini map or a tap
// on a tile, and check where he arrives and what is open there. Entering the world takes time, so
// they wait for the scene before they touch anything. The fixture provides a built-up city,
// soldiers and money for this.
constexpr const char* PLACING = "MoveBuildView";

struct WorldCrossings : PlayedMarches {
    static constexpr int RELOCATION = 140902, SUMMONS = 143901;

    WorldCrossings() {
        for (const char* command : {"city 10", "army 1001 900", "money 5 100000"}) gm(command);
    }

    // The scene may already be the world while the loading view still covers it, so both are
    // waited for; the extra second lets the screens finish moving.
    void untilWorldShows() {
        until([&] { return scene().isInWorld() && !isOpen("LoadingView"); });
        settle();
        run(1);
    }
    // Replaces the fixture's general search by one that asks the server's own map, since here the
    // server has to accept the place. It goes along one row from x = 3 and does not stop until it
    // finds room.
    TilePos freeLand() {
        for (int x = 3;; ++x) {
            const Footprint ground = WorldGeometry::getFootprint(near(x, 0), 2);
            if (player().world.state<Realm>().isFree(ground)) return near(x, 0);
        }
    }
};

TEST_F(WorldCrossings, ASummonsUsedInTheCityIsPlacedInTheWorld) {
    gm("item 143901 1");
    ctrl<BagController>().UseItemCallBoss(*model<BagModel>().getBagItemNumByTID(SUMMONS).item);
    untilWorldShows();
    ASSERT_TRUE(isOpen(PLACING));
    look("MoveBuildView-summons");
    // The city is on the tile where the summons would be placed, so only cancelling is possible.
    EXPECT_FALSE(widget(PLACING, "btn_place").getEnabled()) << "the city has come since, and stands there";
    tap(PLACING, "btn_cancel");
    EXPECT_FALSE(isOpen(PLACING));
}

TEST_F(WorldCrossings, AnInvitationLeadsFromTheCityToARelocationThatIsBought) {
    // Uses up the relocation items he owns, one move of the city for each, so that the last move
    // has to be paid for in coins.
    while (const ItemRef owned = model<BagModel>().getBagItemNumByTID(RELOCATION).item) {
        scene().reqMoveBuild(freeLand(), RELOCATION, USE_OWN_ITEM);
        untilWorldShows();
    }
    enterCity();
    // Chosen after those moves, because free land is counted from where the city stands now.
    const TilePos goal = freeLand();
    scene().moveToTitleSet(goal);
    untilWorldShows();
    ASSERT_TRUE(isOpen(PLACING));
    look("MoveBuildView-price");
    // Coins and price are read before buying, as the view and the balance change with the
    // purchase.
    const std::int64_t coins = kingData().coin, price = std::stoi(text(PLACING, "lab_price"));
    tap(PLACING, "btn_ok");
    EXPECT_THAT(question(), HasSubstr("迁城令"));
    look("MoveBuildView-question");
    confirm();
    EXPECT_EQ(home(), goal);
    EXPECT_EQ(kingData().coin, coins - price);
    run(2);
    look("world-city-dropped");
}

TEST_F(WorldCrossings, TheMiniMapOpensFromTheMainScreenAndLeadsToThePalace) {
    enterWorld();
    look("world-home");
    tap("MainUITopleftView", "btn_worldMap");
    ASSERT_TRUE(isOpen("MapView"));
    tap("MapView", "wt_showResInfo");  // which brings the middle of the world into the middle
    run(3);
    look("MapView-levels");
    const nx::Size window = nx::Engine::get().frameSize();
    // The palace lies in the middle of the map view by now, so a tap on the middle of the window
    // must lead to its tile.
    tapAt({window.width / 2, window.height / 2});
    run(1);
    EXPECT_FALSE(isOpen("MapView"));
    EXPECT_EQ(scene().getCurrentCenterDisplayerPos(), WorldGeometry::PALACE_TILE);
    EXPECT_TRUE(isOpen(SIDE));
    const nx::Widget& wayHome = widget("MainUICoordsView", "img_circleBg");
    const nx::Vec2 middle = wayHome.toWorld({wayHome.getWidth() / 2, wayHome.getHeight() / 2});
    // The last widget found at a point is the topmost one, so nothing that came back may cover the
    // way home.
    EXPECT_EQ(engine->widgets().widgetsAt(middle).back(), &wayHome) << "it makes room for the panels that came back";
    look("world-palace-reached");
}

TEST_F(WorldCrossings, TheWallAndItsDefendersAreReachedFromTheMap) {
    gm("hero 5001 20");
    enterWorld();
    tapTile(home());
    look("CityMenuView-own");
    choose(SET_HERO);
    look("HeroDefenseView-world");
    back();
    // Sets the wall on fire while the world is open, so the button for it must appear without a
    // trip to the city.
    gm("fire 1000");
    run(1);
    look("world-burning");
    tap(SIDE, "btn_onFire");
    look("WallDefenseView-world");
    tap("WallDefenseView", "btn_outFire");
    while (!question().empty()) confirm();
    back();
    run(1);
    EXPECT_FALSE(shows(SIDE, "btn_onFire"));
    // The button could be gone while the city still burned on the map, so the record's state is
    // checked as well.
    EXPECT_FALSE(store().getWorldObjVoById(store().getSelfBuildId())->hasState(PLAYER_STATE::Fire));
    EXPECT_TRUE(isOpen("MainUITopleftView"));
    look("world-after-wall");
}

TEST_F(WorldCrossings, TheShieldIsAskedAboutWhenTheCityIsFarBehind) {
    gm("buff 1001");
    enterWorld();
    gotoTile(WorldGeometry::PALACE_TILE);
    // Makes sure that the city's record has left the store; the question about the shield must
    // then come from what is known about the player himself.
    ASSERT_FALSE(store().getWorldObjVoById(store().getSelfBuildId()));
    const TilePos spot{180, 180};
    store().updateMapPlayerMainInfo(city(spot));
    scene().marchTroopCheckState(*store().getWorldObjVoById(idOf(spot)));
    EXPECT_THAT(question(), HasSubstr("免战"));
    confirm();
    EXPECT_TRUE(isOpen(SETUP));
}

TEST_F(WorldCrossings, AFullQueueOffersResearchAndTheNextVipLevel) {
    enterWorld();
    // Sends ten men for each place in the queue, so the 900 shields are enough and only the full
    // queue can stop the next march.
    for (int i = 0; i < kingData().marchQueue; ++i) {
        tapTile(plant(Search_Type::FOOD));
        choose(OCCUPY);
        type(widget(row(SETUP, "lv_soldiers", 0), "lab_num"), "10");
        tap(SETUP, "btn_start");
    }
    tapTile(plant(Search_Type::FOOD));
    choose(OCCUPY);
    EXPECT_THAT(question(), HasSubstr("贵族"));
    look("queue-full");
    // Declining the question is what leads on to the noble levels here, so it does not simply
    // close.
    decline();
    EXPECT_TRUE(isOpen("VipView"));
    EXPECT_EQ(model<VipModel>().getNextLvByPrivilegeType(VipDefine::MARCH_QUEUES), 6);
    // At level 6 the answer is still 6, and from 7 it is 12; both sides of that step are tried.
    for (const auto& [own, next] : {std::pair{6, 6}, {7, 12}}) {
        model<VipModel>().parseVipServerData({.lv = own});
        EXPECT_EQ(model<VipModel>().getNextLvByPrivilegeType(VipDefine::MARCH_QUEUES), next) << own;
    }
}

TEST_F(WorldCrossings, ALostLineForgetsNeitherAttackNorAid) {
    joinAllianceOf("曹操");
    gm("aid 500");
    pass(1200);
    dropLine();  // a new player's first is a whole login
    enterWorld();
    gm("attack 500");
    dropLine();
    // The attack was reported before the line broke, so the warning and the aid shown from here on
    // must survive the new login.
    run(1);
    EXPECT_TRUE(store().hasAttackTroop());
    EXPECT_TRUE(isOpen("WarningView"));
    EXPECT_TRUE(shows(SIDE, "btn_beAttacked"));
    EXPECT_TRUE(shows(QUEUE, "wt_soldierAidNode"));
    look("world-warned");
    const int own = store().getSelfBuildId();
    // The city's record returns some time after the login, and the drawn object can be compared
    // only once it is there.
    until([&] { return store().getWorldObjVoById(own); });
    // Compares addresses and not contents: an object that still held the old record could look the
    // same and yet miss later changes.
    EXPECT_EQ(&scene().getWorldSo(own)->getVo(), store().getWorldObjVoById(own)) << "drawn from the new record";
}

TEST_F(WorldCrossings, ARingOfSevenHasRoomForItsCaptionsAlsoAtTheEdge) {
    // The room that a caption needs beside its button, added to the button's width in the distance
    // check below.
    constexpr float CAPTION = 30;
    joinAllianceOf("曹操");
    enterWorld();
    const TilePos foe = cityOf(lord("郭汜")).tile;
    // An allied march that has already arrived at the foe's city, together with the skill's
    // running cooldown, goes into the longest menu, the one of seven.
    pt_march_info aid = march(9, me(), home(), foe, 0);
    aid.march_type = MARCH_TYPE::SOLDIER_AID;
    aid.state = MARCH_STATE::ARRIVE;
    hear(SC_GET_PLAYER_MARCH_INFO{{aid}});
    hear(SC_UPDATE_KING_SKILL_CD{{{.skill_id = 60006, .duration = now() + 600}}});
    // Moves the view one tile off, so that the foe's city lies to the left and its ring of buttons
    // comes close to the edge.
    gotoTile({foe.x + 1, foe.y - 1});
    tapMapPoint(WorldPixels::getTileCenter(foe));  // near the left edge
    const Operations offered = getMenuList(*store().getWorldObjVoById(idOf(foe)));
    ASSERT_EQ(offered.size(), 7u);
    run(1);
    look("CityMenuView-seven");
    for (const MenuOperation operation : offered) EXPECT_GE(menuButton(operation).getScreenPosition().x, 0);
    // Checks neighbours in the order of the offer: seven buttons give six pairs. The last and the
    // first are not compared.
    for (std::size_t i = 1; i < offered.size(); ++i) {
        nx::Widget &left = menuButton(offered[i - 1]), &right = menuButton(offered[i]);
        EXPECT_GE(glm::distance(left.getPosition(), right.getPosition()), left.getWidth() + CAPTION) << i;
    }
}

}  // namespace
}  // namespace corvanth
