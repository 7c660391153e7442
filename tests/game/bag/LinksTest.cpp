// Go-to links lead where their number says, and survive any parameter.
#include "config/Texts.h"
#include "config/defines/BuildDefine.h"
#include "package/common/items/PropsController.h"
#include "package/land/building/model/BuildModel.h"
#include "package/land/building/model/vo/CityBuildBaseVo.h"
#include "package/land/scene/SceneController.h"
#include "package/top/guide/GuideController.h"
#include "protocol/MainCityProtocol.h"
#include "tests/game/guide/PlayedGuide.h"
#include "tests/game/marches/PlayedMarches.h"

namespace corvanth {
namespace {

using namespace LinkDefine;

// Joins the marches with the help for following the guide's finger, since some links only point at
// what is to be tapped.
struct Links : Following<PlayedMarches> {
    void follow(int link, const LinkParam& param = {}) {
        // Closes what is open first, so that a screen found afterwards was opened by this link.
        game->UI.closeAllDialogOpenUI();
        ctrl<PropsController>().openSkipLink(link, param);
        settle();
        run(0.8f);
    }
    // Gives the first land whose building is selected, or 0 if none is.
    static int selectedLand() {
        for (const auto& [land, building] : model<BuildModel>().getCityBuildDic())
            if (building->getSelected()) return land;
        return 0;
    }
};

// Every link has a row in one of the two tables.
struct ToScreen {
    int link;
    const char *screen, *shown = nullptr;  // a part that only the right tab shows
    // A function and not a value: the table is built before any game runs, while items and the
    // palace's land can be had only inside one. Links without a parameter get an empty one.
    std::function<LinkParam()> param = [] { return LinkParam(); };
};
auto item(int id) {
    return [id] { return LinkParam(createBaseItemVo(id)); };
}
auto number(int value) {
    return [value] { return LinkParam(value); };
}
int palaceLand() { return model<BuildModel>().getBuildVoByBuildType(BUILD_TYPE::King)->getLandId(); }

// A test compares a row's screen with this pointer, so rows for the shop must use GOODS itself and
// not another literal with the same text.
constexpr const char* GOODS = "ShowSellGoodsVeiw";
const ToScreen TO_SCREENS[] = {{SHOP_GOLD, GOODS},
                               {SHOP_RES, GOODS},
                               {SHOP_ADD, GOODS},
                               {SHOP_EQUIP, GOODS},
                               {SHOP_OTHER, GOODS},
                               {RECRUIT_HERO, "RecruitView", "wt_normal"},
                               {RECRUIT_SKILL, "RecruitView", "wt_skillPage"},
                               {RENAME, "KingRenameView"},
                               {HERO_VIEW, "HeroView"},
                               {BAG_VIEW, "BagView"},
                               {GUILD_VIEW, "GuildView"},
                               {MAIL_VIEW, "EmailView"},
                               {AWARDBOX_CHOOSE, "AwardBoxChooseView", nullptr, item(140604)},
                               {EQUIP_COMPOSE_VIEW, "KingEquipComposeView", nullptr, item(143701)},
                               {TREASURE_MAP, "TreasureMapTaskView", nullptr, item(150101)},
                               {LUBAN_BOX, "LubanBoxAwardView", nullptr, item(150201)},
                               {TASK_STORY, "TaskStroyView"},
                               {HERORISE_LUCK, "ActivityHeroRiseView", "sc_tab3/btn_down"},
                               {GuildHelp, "GuildHelpView"},
                               {GuildDonate, "GuildScienceView"},
                               {GuildTreasuresdig, "GuildPreciousView"},
                               {KING_SKILL, "KingInfoView"},
                               {KING_GIFT, "KingPresentView"},
                               {PAY_WELFARE, "PayWelfareView"},
                               {GUILD_ASS, "GuildMemberListView"},
                               {TREAT_VIEW, "TreatView"},
                               {TASK_DAILY, "TaskDailyView"},
                               {LEVUP_SPEEDUP, "BuildSpeedupView", nullptr, [] { return LinkParam(palaceLand()); }},
                               {WEIREN, "AppointedHeroView", nullptr, number(BUILD_TYPE::King)},
                               {RecruitHeroSucc, "RecruitHeroSuccView", nullptr, number(5001)},
                               {VipShop, "VipShopView"},
                               {ACTIVITY, "ActivityViewMaster"},
                               {VIP, "VipView"},
                               {SHOP_DAILY_DEAL, "ShopDailyDealView"},
                               {GUILD_SHOP, "GuildShopView"},
                               {WELFARE, "WelfareView"}};

enum Scene { CITY, WORLD };
enum Sign { NOTHING, RING, FINGER, CAMERA, HARVEST, ALLIANCE_PLACE };  // that the link has done its work there
struct ToScene {
    int link;
    Scene scene;
    Sign sign;
    std::vector<int> param = {};
    // Every FINGER row needs it, as expectSign() hands it to isOpen() once the finger has been
    // followed.
    const char* fingerOpens = nullptr;
};
constexpr int FAR_LAND = 20;
const ToScene TO_SCENES[] = {{GUILD_MOVE, WORLD, ALLIANCE_PLACE},
                             {BUILD_CLICK_TIP, CITY, RING, {BUILD_TYPE::Wall}},
                             {BUILD_LEVUP_CLICK_TIP, CITY, FINGER, {BUILD_TYPE::Wall}, "BuildLevUpView"},
                             {CHANGE_SCENE_CLICK_TIP, WORLD, NOTHING},
                             {OUT_CITY, WORLD, NOTHING},
                             {CITY_BUILD_JUMP, CITY, CAMERA, {FAR_LAND}},
                             {CITY_RES_GET, CITY, HARVEST},
                             {BUILD_LEVUP_MORE, CITY, FINGER, {BUILD_TYPE::Farm, 1, 20}, "BuildLevUpView"},
                             {OUT_SEARCH, WORLD, FINGER, {}, "SearchView"},
                             {BUILD_LEVUP_SYSTEM, CITY, FINGER, {}, "BuildLevUpView"}};

// Needs only the config tables and no game. Each link of the config is struck off the set: one
// without a row gives 0 at erase(), and a row that the config does not know is left over at the
// end.
TEST(LinkTables, HoldEveryLink) {
    std::set<int> links;
    for (const ToScreen& way : TO_SCREENS) links.insert(way.link);
    for (const ToScene& way : TO_SCENES) links.insert(way.link);
    const ConfigManager tables(configFolder("assets"));
    for (const JumpRow& row : tables.getConfig<JumpRow>()) EXPECT_EQ(links.erase(row.key), 1u) << row.key;
    EXPECT_TRUE(links.empty());
}

// A grown player in an alliance, whose palace is being raised.
struct EveryLink : Links, testing::WithParamInterface<Scene> {
    // Level, resources, a hero and an alliance are given beforehand, so that no link is turned
    // away for lack of them.
    EveryLink() {
        for (const char* command : {"city 10", "level 20", "hero 5001 20", "item 120301 5", "money 1 9000000",
                                    "money 2 9000000", "money 3 9000000", "money 4 9000000"})
            gm(command);
        joinAllianceOf("曹操");
    }
    void goToStart() {
        game->UI.closeAllDialogOpenUI();
        // Changes the scene only if it is the wrong one, since the links before may have led to
        // the other.
        if (scene().isInCity() != (GetParam() == CITY)) GetParam() == CITY ? enterCity() : enterWorld();
    }
    void expectSign(const ToScene& way) {
        const CityBuildBaseVo& far = *model<BuildModel>().getBuildVo(FAR_LAND);
        switch (way.sign) {
            case RING:
                EXPECT_EQ(selectedLand(), landOf(BUILD_TYPE::Wall));
                break;
            case FINGER:
                followFinger();
                EXPECT_TRUE(isOpen(way.fingerOpens));
                break;
            case CAMERA:
                // The camera need not stand exactly on the building: within 100 to either side is
                // enough.
                EXPECT_NEAR(scene().getMainCityCenterPtInScreen().x, far.getPositionX(), 100);
                break;
            case HARVEST:
                // The messages are not cleared between the rows, so no other link of the table may
                // have harvested.
                EXPECT_EQ(messages.count<CS_GET_BUILD_AWARD>(), 1);
                break;
            case ALLIANCE_PLACE:
                EXPECT_EQ(messages.count<SC_GUILD_MOVECITY_POS>(), 1);
                break;
            case NOTHING:
                break;
        }
    }
};
// Runs every test twice, once from the city and once from the world, and names the runs so.
INSTANTIATE_TEST_SUITE_P(From, EveryLink, testing::Values(CITY, WORLD),
                         [](const auto& from) { return from.param == CITY ? "City" : "World"; });

TEST_P(EveryLink, OpensItsScreen) {
    goToStart();
    // The palace must be under construction, because the link to the speed-up page needs a
    // building that is being raised.
    ASSERT_TRUE(player().ask(CS_BUILD_OPERATION{palaceLand(), BUILD_OPERATION::LevelUp}));
    settle();
    for (const auto& [link, screen, shown, param] : TO_SCREENS) {
        SCOPED_TRACE("link " + std::to_string(link));
        follow(link, param());
        // The toast is printed as well, as it tells why a link was refused.
        ASSERT_TRUE(isOpen(screen)) << screen << ' ' << lastToast();
        if (shown) EXPECT_TRUE(shows(screen, shown));
        // The five links of the shop are numbered in the order of its pages, so SHOP_RES must open
        // page 1.
        if (screen == GOODS) EXPECT_EQ(widget<nx::PageView>(GOODS, "pgv_page").getCurrentPage(), link - SHOP_GOLD);
        // A finger left by one link would stand in the way of the next.
        guide().closeFinger();
    }
    // None of these links may change the scene.
    EXPECT_EQ(scene().isInCity(), GetParam() == CITY);
}

// An item's sources are offered over any page, also over one that has taken the menu away.
TEST_P(EveryLink, LeadsIntoItsSceneFromUnderAPage) {
    // An hour lets the buildings gather something for the harvest link to collect.
    pass(3600);
    for (const ToScene& way : TO_SCENES) {
        SCOPED_TRACE("link " + std::to_string(way.link));
        goToStart();
        // Opens a page for the link to start from, another one in each scene.
        if (GetParam() == CITY)
            tapBuilding(palaceLand(), BUILD_OPT_TYPE::LevelUp);
        else
            tap("MainUITopleftView", "btn_worldMap");

        // Not by follow(), which would close the page that this test is about.
        ctrl<PropsController>().openSkipLink(way.link, way.param);
        settle();
        // A short run gives the loading screen time to appear. Otherwise the wait below could end
        // before the change of scene has begun.
        run(0.1f);
        until([&] { return !isOpen("LoadingView"); });
        run(1);
        EXPECT_EQ(scene().isInCity(), way.scene == CITY);
        // Who is in the world already need not be led there, so the page stays and the menu
        // remains hidden. After every other link the menu must be back.
        const bool hasNothingToDo = way.link == OUT_CITY && GetParam() == WORLD;
        EXPECT_EQ(game->UI.isMainUIHide(), hasNothingToDo);
        expectSign(way);
    }
}

TEST_F(Links, ThoseOfAnAllianceAskForOne) {
    gm("city 10");
    // The player of this test has joined no alliance, so each of these must end in the same toast.
    for (const int link : {GUILD_MOVE, GuildHelp, GuildDonate, GuildTreasuresdig, GUILD_SHOP}) {
        game->UI.closeAllDialogOpenUI();
        tapBeside();
        follow(link);
        EXPECT_EQ(lastToast(), lang(Texts::JOIN_A_GUILD_FIRST)) << link;
    }
}

TEST_F(Links, WhatDoesNotFitOnlySaysSo) {
    // Numbers that lead nowhere, links without the parameter they need, and parameters of the
    // wrong kind, such as a number where an item is expected or an item where a building is.
    const std::pair<int, LinkParam> cases[] = {{0, {}},
                                               {47, {}},
                                               {48, 1},
                                               {TREASURE_MAP, {}},
                                               {AWARDBOX_CHOOSE, 140604},
                                               {BUILD_CLICK_TIP, {}},
                                               {BUILD_LEVUP_CLICK_TIP, createBaseItemVo(140604)},
                                               {BUILD_LEVUP_MORE, std::vector{23, 2}},
                                               {WEIREN, 0}};
    for (const auto& [link, param] : cases) {
        tapBeside();
        follow(link, param);
        EXPECT_EQ(lastToast(), "该功能暂未开放") << link;
    }
}

TEST_F(Links, LeadToTheRightBuilding) {
    follow(BUILD_CLICK_TIP, std::vector<int>{BUILD_TYPE::Wall});
    EXPECT_EQ(selectedLand(), landOf(BUILD_TYPE::Wall));
    // Nothing has been gathered yet, so the link answers with a toast instead of a request.
    follow(CITY_RES_GET);
    EXPECT_EQ(lastToast(), "暂无可收取的资源");
    // The building may be given as a plain number as well as in a list. There is no farm yet, so
    // the finger leads to building one.
    follow(BUILD_LEVUP_CLICK_TIP, BUILD_TYPE::Farm);
    followFinger();
    EXPECT_TRUE(isOpen("BuildCreateView"));
    for (const int link : {BUILD_CLICK_TIP, BUILD_LEVUP_MORE}) {
        follow(link, std::vector<int>{BUILD_TYPE::Farm, 1, 1});
        EXPECT_TRUE(isOpen("BuildCreateView")) << "without a finger: " << link;
    }
    back();

    // The larger city comes with several farms, which the choice between them below needs.
    gm("city 12");
    std::vector<int> farms;
    for (const CityBuildBaseVo* farm : model<BuildModel>().getBuildVosByBuildType(BUILD_TYPE::Farm))
        farms.push_back(farm->getLandId());
    ASSERT_GE(farms.size(), 3u);
    pass(3600);
    follow(BUILD_LEVUP_MORE, std::vector<int>{BUILD_TYPE::Farm, 1, 20});
    EXPECT_EQ(selectedLand(), farms[0]) << "its harvest is not in the way";
    follow(CITY_RES_GET);
    // The request names a single building, the first farm.
    EXPECT_EQ(messages.last<CS_GET_BUILD_AWARD>().build_id, farms[0]);

    player().send(
        SC_BUILD_DATA{BuildModel::UPDATE, {}, {{farms[1], BUILD_TYPE::Farm, 8}, {farms[2], BUILD_TYPE::Farm, 9}}});
    settle();
    // The list holds the building, how many are wanted and up to which level. The link picks the
    // highest farm still below that level: for 10 the one at 9, for 9 the one at 8, and for 8 the
    // first, which is lower than both.
    for (const auto& [level, land] : {std::pair(10, farms[2]), {9, farms[1]}, {8, farms[0]}}) {
        follow(BUILD_LEVUP_MORE, std::vector<int>{BUILD_TYPE::Farm, 3, level});
        EXPECT_EQ(selectedLand(), land) << level;
    }
    // Thirty farms are more than the land allows, so there is no place left to point at.
    follow(BUILD_LEVUP_MORE, std::vector<int>{BUILD_TYPE::Farm, 30, 1});
    EXPECT_EQ(lastToast(), "没有可用的空地");
}

}  // namespace
}  // namespace corvanth
