// The city at its edges: what changes under an open screen, or twice within a frame.
#include <gmock/gmock.h>

#include <limits>

#include "config/ConfigManager.h"
#include "config/Effects.h"
#include "config/defines/AttributeDefine.h"
#include "config/defines/BuildDefine.h"
#include "config/defines/ItemDefine.h"
#include "config/rows/FigureRows.h"
#include "core/events/BagEvents.h"
#include "core/events/CityEvents.h"
#include "core/mvc/TipsMessage.h"
#include "core/renderobject/AnimationRoReleaseUtil.h"
#include "package/common/global/model/KingData.h"
#include "package/common/tips/TipsController.h"
#include "package/goods/bag/model/BagModel.h"
#include "package/land/building/BuildController.h"
#include "package/land/city/objects/scenery/CityScenery.h"
#include "package/land/city/view/CitySceneView.h"
#include "package/land/scene/SceneController.h"
#include "platform/io/StoredValues.h"
#include "platform/widget/ListView.h"
#include "protocol/ItemProtocol.h"
#include "protocol/SysProtocol.h"
#include "tests/game/PlayedGame.h"

namespace corvanth {
namespace {

using testing::HasSubstr;

constexpr int PALACE = 1, BARRACKS = 16, FARM = 26;
constexpr int WOOD_PACK = 110101, UPGRADE_SPEEDUP = 120301, HOUR = 3600;

// The two ways to a farm differ: startFarm plays through the pages, so the server does the
// building, while putFarm tells the client's model alone. The handlers keep what they hear in the
// fields below, for the tests of events.
struct CityEdges : PlayedGame {
    CityEdges() { enterGame(); }

    BuildController& city() { return ctrl<BuildController>(); }
    CityBuildBaseVo& at(int land) { return *city().getModel().getBuildVo(land); }
    void startFarm() {
        tapBuilding(FARM);
        tap("BuildCreateView", "btn_create");
        tap("BuildLevUpView", "btn_levup");
    }
    void putFarm(int level, int state) {  // as the server might tell it; work takes an hour
        // A farm at rest has no end of work, hence the 0.
        const int now = static_cast<int>(SERVER_TIME), end = state == BUILD_STATE::Normal ? 0 : now + HOUR;
        const pt_build_info farm{
            .id = FARM, .type = BUILD_TYPE::Farm, .lvl = level, .state = state, .start_time = now, .left_time = end};
        city().getModel().parseCityBuildData(BuildModel::UPDATE, {farm});
    }
    void onAttribute(const BuildAttrChange&) { ++attributeChanges; }
    void onBagUpdate(const BagUpdate& update) { bagUpdate = update; }

    int attributeChanges = 0;
    BagUpdate bagUpdate;
};

TEST_F(CityEdges, AListMayRollOnWhileItsPageCloses) {
    gm("city 7");
    for (const char* name : {"lv_detail", "pgv_moredetail"}) {
        city().openDetailView(at(landOf(BUILD_TYPE::FootArmy)));
        // One side has to be a std::string, since two plain character pointers would be compared
        // by address.
        if (name != std::string("lv_detail")) tap("BuildDetailView", "simg_moredetail");
        auto& list = widget<nx::ListView>("BuildDetailView", name);
        EXPECT_GT(list.getItemCount(), 0);
        game->UI.closeUI("BuildDetailView");
        // The reference is used after its page has closed, as a list still rolling would do, so
        // filling its rows must not depend on the open page.
        list.refreshVisible();
        run(0.1f);
    }
}

TEST_F(CityEdges, AFireThatFlickersBurnsOnce) {
    auto& scene = ctrl<SceneController>();
    const int flame = game->Config.getConfig<CityFireRow>().begin()->id;
    // The changes are applied with no frame between them, and the count of users of the flame's
    // animation is taken a second later.
    const auto flamesAfter = [&](std::initializer_list<bool> changes) {
        for (const bool burning : changes) scene.getMainCityScene()->getScenery().setOnFire(burning);
        run(1);
        return game->AnimationRoReleaseUtil.getRefCount(flame);
    };
    // The first value is the count before the fire and the second with it; they are worked out in
    // this order. The difference has to be one flame for each row of the config.
    const int none = flamesAfter({}), once = flamesAfter({true});
    EXPECT_EQ(once - none, game->Config.getConfig<CityFireRow>().count());
    // The fire already burns here and ends up burning, so the count must be the same as before,
    // with no flames left over from the changes between.
    EXPECT_EQ(flamesAfter({false, true, false, true}), once);
}

TEST_F(CityEdges, AHeadIconKeepsItsHaloWhileItsPictureChanges) {
    const int now = static_cast<int>(SERVER_TIME);
    // Fills in what the cases share and returns how many halos are in use after the update. Other
    // buildings may have halos too, so the tests compare with a count taken first.
    const auto halosWith = [&](pt_build_info farm) {
        farm.id = FARM;
        farm.type = BUILD_TYPE::Farm;
        farm.lvl = 1;
        city().getModel().parseCityBuildData(BuildModel::UPDATE, {farm});
        return game->AnimationRoReleaseUtil.getRefCount(Effects::HEAD_ICON);
    };
    const int others = halosWith({});
    const pt_build_info nearlyDone{
        .state = BUILD_STATE::Levup, .start_time = now - HOUR, .left_time = now + 60, .free_time = now - 60};
    EXPECT_EQ(halosWith(nearlyDone), others + 1);
    // The reason for the icon changes from the upgrade to is_get without a pause, and the halo
    // must be neither lost nor doubled.
    EXPECT_EQ(halosWith({.is_get = 1}), others + 1);
    EXPECT_EQ(halosWith({}), others);
}

TEST_F(CityEdges, BuildingsThatOnlyOtherServersHaveAreSeenToo) {
    using namespace BUILD_TYPE;
    constexpr int FIRST_PLOT = 26;
    std::vector<pt_build_info> built;
    // Ten types go on ten plots in a row, 26 to 35: the size is read before the new entry is
    // added, so the first gets 26 + 0.
    for (const int type : {Alter, Market, WorkShop, Campaign, GodMonster, Fate, SpiritHall, Prision, Shield, Achieve})
        built.push_back({.id = static_cast<int>(FIRST_PLOT + built.size()), .type = type, .lvl = 1});
    city().getModel().parseCityBuildData(BuildModel::UPDATE, built);
    ctrl<SceneController>().mainCityFlashToBuildByLandId(FIRST_PLOT);
    run(1);
    look("OtherBuildings");
    for (const pt_build_info& building : built) {
        const int body = at(building.id).getBuildEffId();
        // A body in use shows that the building is really drawn and not just known to the model.
        EXPECT_GT(game->AnimationRoReleaseUtil.getRefCount(body), 0) << "type " << int(building.type);
        tapBuilding(building.id);
    }
}

TEST_F(CityEdges, AnEmptyPlotIsHitAllOverItsGround) {
    auto& scene = ctrl<SceneController>();
    for (const nx::Vec2 beside : {nx::Vec2{-150, 0}, {150, 0}, {0, 70}, {0, -70}}) {
        // The view is set anew in each round, because the tap and the way back may have moved it,
        // and the point is worked out from the view.
        scene.mainCityFlashToBuildByLandId(BARRACKS);
        tapAt(scene.getScreenPtByScenePt(nx::Vec2{at(BARRACKS).getPositionX(), at(BARRACKS).getPositionY()} + beside));
        ASSERT_TRUE(isOpen("BuildCreateView")) << beside.x << ' ' << beside.y;
        back();
        run(1);
    }
}

TEST_F(CityEdges, ATapBesideTheMainScreensButtonsReachesTheCity) {
    const nx::Widget& line = widget("MainUIBuildtoolView", "wt_build1");
    // The point lies 20 to the right of the line. Whatever widget is found there must let touches
    // through, since a single one that does not would keep them from the city.
    EXPECT_THAT(engine->widgets().widgetsAt(line.toWorld({line.getWidth() + 20, line.getHeight() / 2})),
                testing::Each(testing::Property(&nx::Widget::isTouchThrough, true)));
}

TEST_F(CityEdges, ABuildingsScreenStandsAloneOverTheCity) {
    tapBuilding(FARM);
    EXPECT_FALSE(isOpen("MainUIBuildtoolView"));
    tap("BuildCreateView", "btn_create");
    // The first page stays open under the second but hides its bottom part. Each step back removes
    // one page, and the main screen's tools return after the last.
    EXPECT_FALSE(shows("BuildCreateView", "img_bottomBg"));
    back();
    EXPECT_TRUE(shows("BuildCreateView", "img_bottomBg"));
    back();
    EXPECT_TRUE(isOpen("MainUIBuildtoolView"));
}

TEST_F(CityEdges, TheWayBackLeadsToTheViewBeforeTheLastJump) {
    const auto& scene = ctrl<SceneController>();
    // Waits for the camera to come to rest, then rounds the position to whole units and the scale
    // to hundredths, so that two views can be compared for equality.
    const auto view = [&] {
        run(0.5f);
        const nx::Vec2 centre = scene.getMainCityCenterPtInScreen();
        return std::tuple(std::lround(centre.x), std::lround(centre.y), std::lround(100 * scene.getMainCityScale()));
    };
    tapBuilding(FARM);
    const auto plot = view();
    tap("BuildCreateView", "btn_create");
    // The jump happens while the second page is open, so one step back closes that page and also
    // returns from the palace to the plot.
    ctrl<SceneController>().mainCityJumpToBuild(PALACE);  // as its conditions may lead there
    EXPECT_NE(view(), plot);
    back();
    EXPECT_EQ(view(), plot);
    tap("BuildCreateView", "btn_create");
    back();
    EXPECT_EQ(view(), plot);
    back();

    ctrl<SceneController>().mainCityFlashToBuildByLandId(FARM);
    const auto start = view();
    tapBuilding(FARM);
    EXPECT_NE(view(), start);
    back();
    EXPECT_EQ(view(), start);
    tapBuilding(FARM);
    run(0.5f);
    tap("BuildCreateView", "btn_create");
    back();
    back();
    // After two pages the way back ends at the plot and not at start, since the view kept is the
    // one before the last jump. With one page, as above, it is start.
    EXPECT_EQ(view(), plot);
}

TEST_F(CityEdges, TheBackKeyEndsAMove) {
    startFarm();
    // A minute is enough for the farm to be finished, so that its page of details can offer the
    // move.
    pass(60);
    tapBuilding(FARM, BUILD_OPT_TYPE::Detail);
    tap("BuildDetailView", "btn_replace");
    EXPECT_TRUE(at(FARM).getIsMoving());
    back();
    EXPECT_FALSE(isOpen("BuildMoveView"));
    EXPECT_FALSE(at(FARM).getIsMoving());
}

TEST_F(CityEdges, DetailsFollowTheWorkThatEndsUnderThem) {
    putFarm(9, BUILD_STATE::Levup);
    tapBuilding(FARM, BUILD_OPT_TYPE::Detail);
    EXPECT_EQ(text("BuildDetailView", "btn_remove"), "取消升级");
    // The news arrives under the open page, which must change its button and its level without
    // being opened again.
    putFarm(10, BUILD_STATE::Normal);
    EXPECT_EQ(text("BuildDetailView", "btn_remove"), "拆除");
    EXPECT_EQ(text("BuildDetailView", "lab_name"), "农田 等级10");
}

TEST_F(CityEdges, ANewAttributeOfValueNoneIsAChange) {
    // The cast is needed because this is the class that TEST_F derives from the fixture, while the
    // handler belongs to CityEdges.
    at(PALACE).addEventListener(Event::UPDATE_BUILD_ATTR, &CityEdges::onAttribute, static_cast<CityEdges*>(this));
    const pt_build_info palace{.id = PALACE, .type = BUILD_TYPE::King, .lvl = 1, .detail = {{BUILD_ADD_RES, 0}}};
    // The first palace brings an attribute that was not there, which counts even with the value 0.
    // The second is the same again and must not count, so the total is 1.
    city().getModel().parseCityBuildData(BuildModel::UPDATE, {palace, palace});
    EXPECT_EQ(attributeChanges, 1);
}

TEST_F(CityEdges, ABuildersRowTellsBuildingFromUpgrading) {
    startFarm();
    tapBuilding(PALACE, BUILD_OPT_TYPE::LevelUp);
    EXPECT_THAT(text(row("BuildLevUpView", "lv_conditions", 0)), HasSubstr("农田建造中"));
}

TEST_F(CityEdges, ADemolitionWithoutFittingItemsIsSpedUpWithCoins) {
    std::vector<int32> general;
    for (const ItemVo* item : model<BuildModel>().getSpeedupTypeItemEnougth(SPEEDUP_TYPE::All, false, false))
        general.push_back(item->id);
    // The list of deletions takes the ids of the stacks, not the kinds. What remains for upgrades
    // does not fit a demolition, so the button has to offer coins although the bag is not empty.
    model<BagModel>().packageUpdate({.package_type = 1, .delete_item_list = general});
    ASSERT_GT(model<BagModel>().getBagItemNumByTID(UPGRADE_SPEEDUP).num, 0);
    putFarm(9, BUILD_STATE::Removing);
    city().getModel().parseBuilderQueue({{.build_id = FARM, .queue_id = 1, .state = 1}});
    tapBuilding(PALACE, BUILD_OPT_TYPE::LevelUp);
    tap(row("BuildLevUpView", "lv_conditions", 0), "btn_action");
    EXPECT_THAT(question(), HasSubstr("铜币"));
}

TEST_F(CityEdges, AGainNeverOverflows) {
    constexpr int MOST = std::numeric_limits<int>::max();
    auto& bag = model<BagModel>();
    // The stack starts at -5, so the gain up to the largest int would be that number plus 5, more
    // than an int holds. The event must report the largest int instead of wrapping round to a
    // negative number.
    bag.packageUpdate({.package_type = 1, .add_item_list = {{.id = 900, .tid = WOOD_PACK, .num = -5}}});
    addGlobalEventHandler(Event::bagUpdate, &CityEdges::onBagUpdate);
    bag.packageUpdate({.package_type = 1, .update_item_list = {{.id = 900, .tid = WOOD_PACK, .num = MOST}}});
    EXPECT_EQ(bagUpdate.newAddItemList[900].num, MOST);
}

TEST_F(CityEdges, AGiftShowsWhatIsKnownOfIt) {
    const auto& items = game->Config.getConfig<ItemRow>();
    const auto gift = std::ranges::find_if(items, [](const ItemRow& item) {
        return item.type == ITEM_TYPE::RESOURCE && item.subtype == ITEM_SUB_TYPE::RESOURCE_GIFT;
    });
    ASSERT_NE(gift, items.end());
    // The gift holds one item that the config does not know and one that it does. The first is
    // reported as an error, which the test claims, and the list shows the second alone.
    player().send(SC_OPEN_GIFT{gift->key, {{.tid = 987654, .num = 1}, {.tid = WOOD_PACK, .num = 2}}});
    settle();
    claimError("987654");
    EXPECT_THAT(rowTexts("TipsInventedItemView", "pgv1"), testing::ElementsAre(HasSubstr("+2")));
}

TEST_F(CityEdges, NotAgainTodayIsOnTheDiskAtOnce) {
    ctrl<TipsController>().openTipsRemindMessageView("asked-once", "问", {});
    tap("TipsRemindMessageView", "cb_select");
    EXPECT_EQ(widget("TipsRemindMessageView", "btn_ok").getIntParam("audio_id"), 2011);
    confirm();
    // Searches the stored files for the key of the question. No frame is run between the
    // confirmation and the search, so the choice must have been written within the tap itself.
    const auto holdsIt = [&](const std::filesystem::directory_entry& file) {
        return file.is_regular_file() && folder.get(file.path().filename()).find("asked-once") != std::string::npos;
    };
    EXPECT_TRUE(std::ranges::any_of(std::filesystem::directory_iterator(folder.path()), holdsIt));
}

TEST_F(CityEdges, TheAnswerToACommandShows) {
    player().send(SC_GM_COMMAND{"已办妥"});
    settle();
    EXPECT_EQ(lastToast(), "已办妥");
}

}  // namespace
}  // namespace corvanth
