// The scene controller on the way into the world and back, and what it checks before a march.
#include <gmock/gmock.h>

#include "config/ConfigManager.h"
#include "config/Param.h"
#include "config/Params.h"
#include "package/goods/vip/model/VipModel.h"
#include "package/land/world/model/vo/MonsterVo.h"
#include "package/wars/mapmenus/PopupController.h"
#include "protocol/VipProtocol.h"
#include "tests/game/scene/WorldNews.h"

namespace corvanth {
namespace {

using namespace SceneDefine;

// Drives the scene controller between city and world and watches two things: what the client asks
// of the server, and what the player is told. change() fires the request for a scene and runs the
// game until the switch is over, and asked() reads the tile of the latest map request, so a test
// can tell a remembered place from a fresh start. The last test goes through the checks before a
// march in the order of its steps, each building on the marches and settings left by the one
// before.
constexpr TilePos HERE{100, 50}, THERE{110, 50};

struct WorldSwitch : WorldNews {
    void change(int sceneType) {
        fireGlobalEvent(Event::REQ_CHANGE_SCENE, {sceneType});
        run(2.1f);
        settle();
    }
    TilePos asked() {
        const auto request = messages.last<CS_GET_WORLD_MAP_INFO_BY_POS>();
        return {request.x, request.y};
    }
};

TEST_F(WorldSwitch, ALinkLeadsFromTheCityToItsTileAndLeavingForgetsTheMap) {
    // In the city every check of this tile says no; {185, 185} below is refused in the world too,
    // since it lies by the palace at the middle of the map.
    EXPECT_TRUE(scene().isProhibitTile(HERE));
    scene().gotoTilePoint(THERE);
    run(1);
    hear(SC_WORLD_MAP_INFO{.map_resources_list = {field(THERE)}});
    EXPECT_EQ(asked(), THERE);
    EXPECT_EQ(scene().getCurrentCenterDisplayerPos(), THERE);
    EXPECT_TRUE(scene().isProhibitTile({185, 185}));
    EXPECT_FALSE(scene().isProhibitTile({207, 190}));

    change(CITY_SCENE_TYPE);
    EXPECT_EQ(messages.count<CS_PLAYER_LEAVE_WORLD_MAP>(), 1u);
    EXPECT_TRUE(store().getObjList().empty());
    hear(SC_WORLD_MAP_INFO{.map_resources_list = {field(THERE)}});  // was on its way already
    change(WORLD_SCENE_TYPE);
    // The late answer arrived while the city was shown. Had it been stored, a field would stand
    // here that nobody asked for on this visit.
    EXPECT_EQ(store().getWorldObjVoById(idOf(THERE)), nullptr);
    // The request names the player's city by a placeholder instead of THERE, because leaving
    // forgot where the camera stood.
    EXPECT_EQ(asked(), WorldGeometry::OWN_CITY);
    EXPECT_EQ(scene().getCurrentCenterDisplayerPos(), store().getSelfPos());
}

TEST_F(WorldSwitch, AfterADroppedLineTheCameraStaysAndAsksAgain) {
    change(WORLD_SCENE_TYPE);
    hear(SC_WORLD_MAP_INFO{{city(HERE, me())}});
    hear(SC_WORLD_SEARCH{1, idOf(THERE), THERE.x, THERE.y});
    for (const char* way : {"a new player logs in again", "a known one is taken back"}) {
        // Old requests must go first, or asked() could return the one made before the line was
        // dropped.
        messages.clear();
        dropLine();
        hear(SC_WORLD_MAP_INFO{});
        EXPECT_EQ(asked(), THERE) << way;
        EXPECT_EQ(scene().getCurrentCenterDisplayerPos(), THERE) << way;
        EXPECT_GT(messages.count<CS_GET_PLAYER_MARCH_INFO>(), 0u) << way;
    }
}

TEST_F(WorldSwitch, ThePlayerIsToldWhatStandsInTheWayOfAMarch) {
    change(WORLD_SCENE_TYPE);
    scene().gotoTilePoint(HERE);
    store().setInit(true);
    hear(SC_WORLD_MAP_INFO{.map_resources_list = {field(HERE, RESOURCE_TYPE::IRON)},
                           .map_monster_list = {monster(THERE, ELITE)}});
    ctrl<PopupController>().openMenu(*store().getWorldObjVoById(idOf(HERE)), {});
    EXPECT_EQ(lastToast(), "王城达到15级后解锁");
    ctrl<PopupController>().openMonsterInfo(*store().getWorldObjVoById<MonsterVo>(idOf(THERE)));
    EXPECT_THAT(question(), testing::HasSubstr("先加入联盟"));
    decline();

    kingData().marchQueue = 1;
    // True means that another march may go, false that the limit is reached, against what the name
    // suggests. With one queue and no march there is room.
    EXPECT_TRUE(scene().isMarchNumLimit());
    // One march fills the single queue, so the next check refuses and asks a question instead of
    // showing a toast.
    hear(SC_GET_PLAYER_MARCH_INFO{{march(1, me(), HERE, THERE, 60)}});
    EXPECT_FALSE(scene().isMarchNumLimit());
    EXPECT_THAT(question(), testing::HasSubstr("1个行军队列"));
    decline();
    model<VipModel>().parseVipServerData({.lv = 18});
    EXPECT_FALSE(scene().isMarchNumLimit());
    EXPECT_THAT(question(), testing::Not(testing::HasSubstr("贵族"))) << "no rank gives more";
    confirm();
    run(2.1f);
    EXPECT_TRUE(scene().isInCity()) << "where he may build an academy";
    kingData().marchQueue = 9;
    const int most = game->Config.getSystemParam(Params::MOST_MARCHES);
    // March 1 is still listed and each message adds one more, so the list holds exactly
    // MOST_MARCHES. At that number no offer helps, and a plain toast says so.
    for (int id = 2; id <= most; ++id) hear(SC_GET_PLAYER_MARCH_INFO{{march(id, me(), HERE, THERE, 60)}});
    EXPECT_FALSE(scene().isMarchNumLimit());
    EXPECT_EQ(lastToast(), "行军队列已达上限");
}

}  // namespace
}  // namespace corvanth
