// Go-to links lead where their number says, and survive any parameter.
#include "config/defines/BuildDefine.h"
#include "package/building/model/BuildModel.h"
#include "package/props/PropsController.h"
#include "package/scene/SceneController.h"
#include "package/scene/model/cityVo/CityBuildBaseVo.h"
#include "protocol/MainCityProtocol.h"
#include "tests/game/guide/PlayedGuide.h"
#include "tests/game/scene/PlayedWorldMap.h"

namespace corvanth {
namespace {

using namespace LinkDefine;

struct Links : Following<PlayedWorldMap> {
    Links() { enterGame(); }

    void follow(int link, const LinkParam& param = {}) {
        game->UI.closeAllDialogOpenUI();
        ctrl<PropsController>().openSkipLink(link, param);
        settle();
        run(0.8f);
    }
    static int selectedLand() {
        for (const auto& [land, building] : model<BuildModel>().getCityBuildDic())
            if (building->getSelected()) return land;
        return 0;
    }
};

TEST_F(Links, OpenTheirScreens) {
    const std::pair<int, const char*> cases[] = {{PAY_WELFARE, "PayWelfareView"},
                                                 {SHOP_DAILY_DEAL, "ShopDailyDealView"},
                                                 {BAG_VIEW, "BagView"},
                                                 {VIP, "VipView"},
                                                 {VipShop, "VipShopView"},
                                                 {HERO_VIEW, "HeroView"},
                                                 {SHOP_EQUIP, "ShowSellGoodsVeiw"}};
    for (const auto& [link, screen] : cases) {
        follow(link);
        EXPECT_TRUE(isOpen(screen)) << screen;
    }
    EXPECT_NO_THROW(row("ShowSellGoodsVeiw", "lv_goods", "陷阱加速"));
}

TEST_F(Links, WhatDoesNotFitOnlySaysSo) {
    const std::pair<int, LinkParam> cases[] = {{0, {}},
                                               {99, 1},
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
    follow(CITY_RES_GET);
    EXPECT_EQ(lastToast(), "暂无可收取的资源");
    follow(BUILD_LEVUP_CLICK_TIP, BUILD_TYPE::Farm);
    followFinger();
    EXPECT_TRUE(isOpen("BuildCreateView"));

    gm("city 12");
    std::vector<int> farms;
    for (const CityBuildBaseVo* farm : model<BuildModel>().getBuildVosByBuildType(BUILD_TYPE::Farm))
        farms.push_back(farm->getLandId());
    ASSERT_GE(farms.size(), 3u);
    pass(3600);
    follow(BUILD_LEVUP_MORE, std::vector<int>{BUILD_TYPE::Farm, 1, 20});
    EXPECT_EQ(selectedLand(), farms[0]) << "its harvest is not in the way";
    follow(CITY_RES_GET);
    EXPECT_EQ(messages.last<CS_GET_BUILD_AWARD>().build_id, farms[0]);

    player().send(
        SC_BUILD_DATA{BuildModel::UPDATE, {}, {{farms[1], BUILD_TYPE::Farm, 8}, {farms[2], BUILD_TYPE::Farm, 9}}});
    settle();
    for (const auto& [level, land] : {std::pair(10, farms[2]), {9, farms[1]}, {8, farms[0]}}) {
        follow(BUILD_LEVUP_MORE, std::vector<int>{BUILD_TYPE::Farm, 3, level});
        EXPECT_EQ(selectedLand(), land) << level;
    }
    follow(BUILD_LEVUP_MORE, std::vector<int>{BUILD_TYPE::Farm, 30, 1});
    EXPECT_EQ(lastToast(), "没有可用的空地");
}

TEST_F(Links, ChangeTheSceneFirst) {
    const auto isInCity = [] { return ctrl<SceneController>().isInCity(); };
    for (int times = 0; times < 2; ++times) {
        follow(OUT_CITY);
        pass(5);
        run(3);
        EXPECT_FALSE(isInCity());
    }
    follow(BAG_VIEW);
    ctrl<PropsController>().openSkipLink(CHANGE_SCENE_CLICK_TIP);
    EXPECT_FALSE(isOpen("BagView"));
    EXPECT_FALSE(isInCity());

    follow(BUILD_LEVUP_CLICK_TIP, BUILD_TYPE::Wall);
    run(3);
    EXPECT_TRUE(isInCity());
    EXPECT_EQ(selectedLand(), landOf(BUILD_TYPE::Wall));
    followFinger();
    EXPECT_TRUE(isOpen("BuildLevUpView"));
}

}  // namespace
}  // namespace corvanth
