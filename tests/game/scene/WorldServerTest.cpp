// Where the map has to follow the server's own order of messages.
#include <gmock/gmock.h>

#include "package/land/world/model/vo/MarchVo.h"
#include "package/land/world/sceneMap/SceneMapView.h"
#include "server/features/guild/Guilds.h"
#include "server/features/lords/Lords.h"
#include "server/features/realm/PlayerCity.h"
#include "tests/game/scene/WorldNews.h"

namespace corvanth {
namespace {

using namespace SceneDefine;

// Runs the client against the playing server rather than against single made-up messages. The
// constructor gives the player a city, soldiers and a guild by way of gm commands and the server's
// own state, and the tests then let time pass and compare the client's store and map with what the
// server holds. Lords settle before one of them lends his guild, and dialogs are closed last so
// that none covers the map.
struct WorldWithServer : WorldNews {
    WorldWithServer() {
        gm("city 10");
        gm("army 1001 2000");
        World& world = player().world;
        world.state<Lords>().settle();
        guildOf(*world.state<Lords>().all().at(8))->admit(player());
        settle();
        Game->UI.closeAllDialogOpenUI();
    }
    // Needs at least one own march in the store; at(0) is checked, the pointer in it is not.
    static const MarchVo& ownMarch() { return *store().getSelfMarchInfo().at(0); }
    static bool isDrawn(Id64 march) { return worldMap().objects().getMarches().contains(march); }
};

TEST_F(WorldWithServer, ARallyIsDrawnWhenItSetsOutAndItsFightIsShown) {
    enterWorld();
    pass(120);
    look("neighbours");
    gm("elite 5");
    const int elite = messages.last<SC_UPDATE_MAP_MONSTER_INFO>().map_monster_info.id;
    // The rally is led with the 2000 soldiers of kind 1001 that the constructor asked for.
    sendMsg(
        CS_WORLD_MARCH{.id = elite, .type = MARCH_TYPE::TEAM_CREATE, .army_list = {{1001, 2000, 0}}, .value = Id64{1}});
    settle();
    const Id64 rally = ownMarch().getId();
    EXPECT_EQ(store().getTeamNumAtGid(elite), 1);
    EXPECT_FALSE(isDrawn(rally));

    pass(300);
    EXPECT_EQ(store().getTeamNumAtGid(elite), 0);
    ASSERT_TRUE(isDrawn(rally));
    EXPECT_EQ(store().getMarchInfoById(rally)->getTroopList().size(), 3u) << "two lords have joined";

    // Waits just as long as the march itself says it still needs, so the fight is seen at its
    // start: the march is already on its way back while its battle still shows.
    pass(static_cast<double>(ownMarch().getResidueTime()));
    look("rally-fights");
    EXPECT_TRUE(store().getMarchInfoById(rally)->isBattle());
    EXPECT_TRUE(ownMarch().isBack());
    EXPECT_EQ(store().getWorldObjVoById(elite), nullptr);
}

TEST_F(WorldWithServer, AFallenWallLeadsTheCameraToTheNewPlace) {
    enterWorld();
    const TilePos before = store().getSelfPos();
    gm("fire 100000000");
    EXPECT_THAT(question(), testing::HasSubstr("城墙已被攻破"));
    confirm();
    run(1);
    EXPECT_NE(store().getSelfPos(), before);
    // The place is read from the server's city, not from the store, so a client that moved to a
    // wrong tile fails here.
    EXPECT_EQ(worldMap().getCurDisplayPos(), cityOf(player()).tile);
    EXPECT_NE(store().getWorldObjVoById(cityOf(player()).id()), nullptr);
    EXPECT_EQ(store().getWorldObjVoById(idOf(before)), nullptr);
}

TEST_F(WorldWithServer, AfterALostLineInTheCityOnlyTheAidThatStillStaysIsListed) {
    gm("aid 100");
    pass(300);
    const Id64 staying = store().getSoldierAidList().at(0)->getId();
    for (const char* way : {"a new player logs in again", "a known one is taken back"}) {
        // The server holds no march 7, so the list that comes after the dropped line must shrink
        // to the one aid it does hold.
        hear(SC_UPDATE_PLAYER_HELP_MARCH{march(7, FRIEND, {1, 1}, store().getSelfPos(), 1)});  // it leaves unheard
        dropLine();
        ASSERT_EQ(store().getSoldierAidList().size(), 1u) << way;
        EXPECT_EQ(store().getSoldierAidList()[0]->getId(), staying) << way;
    }
}

}  // namespace
}  // namespace corvanth
