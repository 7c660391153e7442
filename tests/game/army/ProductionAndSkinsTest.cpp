// The city's output with its boosts, and its skins, played by taps.
#include <gmock/gmock.h>

#include "package/common/global/model/KingData.h"
#include "package/goods/bag/model/BagModel.h"
#include "package/goods/shop/model/ShopModel.h"
#include "package/land/building/BuildController.h"
#include "package/land/building/model/Production.h"
#include "protocol/ItemProtocol.h"
#include "protocol/MainCityProtocol.h"
#include "server/features/king/King.h"
#include "tests/game/PlayedGame.h"

namespace corvanth {
namespace {

using testing::HasSubstr;

constexpr int FARM_BOOST = 121101;
constexpr const char *OUTPUT = "ProductionDetailsView", *SOURCES = "ProductionDetailInfoView",
                     *SKINS = "MainCityDressView";

// Builds on PlayedGame directly, so it has to enter the game itself before it sends commands.
// inBag() reads the client's bag, so it also shows whether the news of a used item has arrived.
struct ProductionAndSkins : PlayedGame {
    ProductionAndSkins() {
        enterGame();
        gm("city 10");
        gm("money 5 5000");
    }
    int inBag(int item) { return model<BagModel>().getBagItemNumByTID(item).num; }
};

TEST_F(ProductionAndSkins, AllFarmsAreBoostedWithTheItemsThereAreAndCoinsForTheRest) {
    gm("science 1");
    gm("item " + std::to_string(FARM_BOOST) + " 1");
    tapBuilding(landOf(BUILD_TYPE::WaterWheel), BUILD_OPT_TYPE::ProduceDetail);
    EXPECT_THAT(text(row(OUTPUT, "wt_resources", "铁矿场")), HasSubstr("王城达到15级后解锁"));
    const Production before = getProduction(BUILD_TYPE::Farm);
    // One item is in the bag, so coins have to pay for one farm fewer than are built; with five
    // farms that would be four.
    const std::int64_t price = (before.built - inBag(FARM_BOOST)) * model<ShopModel>().getCoinPrice(FARM_BOOST);
    // A price of 0 would let the checks below pass without any purchase.
    ASSERT_GT(price, 0);
    player().state<King>().set(KING_COIN, price);  // no more than what the missing ones cost
    settle();
    EXPECT_EQ(text(row(OUTPUT, "wt_resources", "农田"), "lab_price"), std::to_string(price));
    tap(row(OUTPUT, "wt_resources", "农田"), "btn_boost");
    confirm();
    // The player had exactly the price, so both purse and bag must end up empty: the item was used
    // first and coins covered the rest.
    EXPECT_EQ(kingData().coin, 0);
    EXPECT_EQ(inBag(FARM_BOOST), 0);
    EXPECT_THAT(text(row(OUTPUT, "wt_resources", "农田")), HasSubstr("已全部增产"));
    look("ProductionDetailsView-boosted");

    tap(row(OUTPUT, "wt_resources", "农田"), "btn_icon");
    // The item adds half of the base output and the technology a twentieth: a base of 1000 would
    // give 500 and 50. Both are whole-number divisions.
    EXPECT_EQ(text(row(SOURCES, "wt_sources", "道具加成"), "lab_value"), std::to_string(before.base / 2) + "/小时");
    EXPECT_EQ(text(row(SOURCES, "wt_sources", "科技加成"), "lab_value"), std::to_string(before.base / 20) + "/小时");
    tapText(SOURCES, "建筑列表");
    look("ProductionDetailInfoView-buildings");
    tap(row(SOURCES, "lv_buildings", 1), "btn_go");
    run(0.5f);
    EXPECT_FALSE(isOpen(OUTPUT));
    EXPECT_TRUE(isOpen("MainCityUIView"));
}

TEST_F(ProductionAndSkins, OnASlowLineEachSourceShows0BeforeTheAnswer) {
    gm("science 1");
    slowLine(0.4f);
    ctrl<BuildController>().openProductionDetailInfoView(BUILD_TYPE::Farm);
    const auto sources = [this] { return rowTexts(SOURCES, "wt_sources"); };
    // The space before the 0 matters: without it a row ending in "10/小时" would pass as well.
    EXPECT_THAT(sources(), testing::AllOf(testing::SizeIs(7), testing::Each(testing::EndsWith(" 0/小时"))));
    settle();
    // The page was opened before the answer and must fill in its rows without being reopened.
    EXPECT_THAT(sources(), testing::Contains(testing::Not(testing::EndsWith(" 0/小时"))));
}

TEST_F(ProductionAndSkins, ThePageFollowsABoostThatItDidNotAskFor) {
    const int farm = landOf(BUILD_TYPE::Farm);
    tapBuilding(landOf(BUILD_TYPE::WaterWheel), BUILD_OPT_TYPE::ProduceDetail);
    EXPECT_TRUE(text(row(OUTPUT, "wt_resources", "农田"), "lab_count").starts_with("0/"));
    gm("item " + std::to_string(FARM_BOOST) + " 1");
    // The boost is asked of the server directly, past the page, which then has to follow the news:
    // its count goes from 0 to 1.
    ASSERT_TRUE(player().ask(CS_PRODUCE_INCREASE_ITEM{farm, FARM_BOOST}));
    settle();
    EXPECT_TRUE(text(row(OUTPUT, "wt_resources", "农田"), "lab_count").starts_with("1/"));
}

TEST_F(ProductionAndSkins, WhatIsPulledDownTakesNoBoost) {
    const int farm = landOf(BUILD_TYPE::Farm);
    tapBuilding(landOf(BUILD_TYPE::WaterWheel), BUILD_OPT_TYPE::ProduceDetail);
    const auto price = [this] { return std::stoi(text(row(OUTPUT, "wt_resources", "农田"), "lab_price")); };
    // The price for all farms is kept from before the demolition; one farm fewer must lower it by
    // the price of exactly one item.
    const int ofAll = price();
    ASSERT_TRUE(player().ask(CS_BUILD_OPERATION{farm, BUILD_OPERATION::Remove}));
    settle();
    EXPECT_EQ(price(), ofAll - model<ShopModel>().getCoinPrice(FARM_BOOST));
    tap(row(OUTPUT, "wt_resources", "农田"), "btn_boost");
    confirm();
    EXPECT_FALSE(model<BuildModel>().getBuildVo(farm)->isAddRes());
    // Nothing is left to boost, so the button goes. Yet the row must not claim that all farms are
    // boosted, because the one being pulled down is not.
    EXPECT_FALSE(shows(row(OUTPUT, "wt_resources", "农田"), "btn_boost"));
    EXPECT_THAT(text(row(OUTPUT, "wt_resources", "农田")), testing::Not(HasSubstr("已全部增产")));

    gm("item " + std::to_string(FARM_BOOST) + " 1");
    // The item is spent, but not on the farm that is being pulled down.
    ctrl<BuildController>().reqUseIncreaseInBag(FARM_BOOST);
    confirm();
    EXPECT_FALSE(model<BuildModel>().getBuildVo(farm)->isAddRes());
    EXPECT_EQ(inBag(FARM_BOOST), 0);
}

TEST_F(ProductionAndSkins, OneBuildingIsBoostedForCoinsWhenTheBagHasNoItem) {
    const int land = landOf(BUILD_TYPE::Gem);
    const std::int64_t coins = kingData().coin;
    tapBuilding(land, BUILD_OPT_TYPE::ResCoinIncrease);
    confirm();
    EXPECT_TRUE(model<BuildModel>().getBuildVo(land)->isAddRes());
    // The price charged is the shop price of the item that would otherwise have been used.
    EXPECT_EQ(coins - kingData().coin, model<ShopModel>().getCoinPrice(121201));
}

TEST_F(ProductionAndSkins, WhoNeedNotAgreeToUseABoostIsStillAskedForGold) {
    constexpr std::string_view ONCE_A_DAY = "TipsRemindMessageView";
    gm("item " + std::to_string(FARM_BOOST) + " 1");
    tapBuilding(landOf(BUILD_TYPE::Farm), BUILD_OPT_TYPE::ResItemIncrease);
    // The tick spares the player this question when he uses an item. It must not carry over to the
    // boost for coins, which he cannot pay here.
    tap(ONCE_A_DAY, "cb_select");
    tap(ONCE_A_DAY, "btn_ok");
    player().state<King>().set(KING_COIN, 0);
    settle();
    run(1);
    tapBuilding(landOf(BUILD_TYPE::Gem), BUILD_OPT_TYPE::ResCoinIncrease);
    confirm();
    EXPECT_TRUE(isOpen(ONCE_A_DAY));
    EXPECT_FALSE(model<BuildModel>().getBuildVo(landOf(BUILD_TYPE::Gem))->isAddRes());
}

TEST_F(ProductionAndSkins, ASkinIsGainedWornAndLostWhenItsTimeIsOver) {
    gm("item 146201 1");
    gm("item 146103 1");
    tapBuilding(landOf(BUILD_TYPE::King), BUILD_OPT_TYPE::KingHomeBody);
    EXPECT_EQ(text(SKINS, "lab_duration"), "时效:永久");  // the one that he has
    tap(SKINS, "btn_chooseItem");
    look("MainCityDressView-choice");
    tap(row(SKINS, "wt_choices", 0));
    tap(SKINS, "btn_use");
    // A skin can be picked in the list without owning its item; the refusal comes when he tries to
    // use it.
    EXPECT_EQ(lastToast(), "没有该道具");

    tap(SKINS, "btn_right");
    run(0.4f);
    tap(SKINS, "btn_use");
    EXPECT_THAT(text(SKINS, "lab_stock"), HasSubstr("拥有0个"));
    // This tab opens on the skin he had from the start, so the list is dragged along to reach the
    // new one before it can be worn.
    tap(SKINS, "tab_owned");
    EXPECT_THAT(text(SKINS, "lab_des"), HasSubstr("历代相传"));
    for (int i = 0; i < 2; ++i) drag(widget(SKINS, "lv_skins"), {-300, 0});
    run(0.5f);
    tap(SKINS, "btn_wear");
    EXPECT_EQ(kingData().kingCityBodyTid, 2);
    EXPECT_EQ(kingData().getAttrValue(KING_OUTPUT_FOOD), 960);
    EXPECT_FALSE(shows(SKINS, "btn_wear"));
    tap(SKINS, "btn_city");
    look("MainCityDressView-worn");

    // limit_time is a moment and not a duration, so the current server time is subtracted to pass
    // just what remains. The open page must then fall back to the original skin.
    pass(static_cast<double>(kingData().getCityDressVoById(2)->limit_time) - SERVER_TIME);
    EXPECT_THAT(text(SKINS, "lab_des"), HasSubstr("历代相传"));
    tap(SKINS, "tab_all");
    tap(SKINS, "btn_use");
    EXPECT_FALSE(shows(SKINS, "btn_use"));
}

}  // namespace
}  // namespace corvanth
