// Where a tap on a building leads: every option of every ring, and the buildings that have none.
#include <gmock/gmock.h>

#include "config/ConfigManager.h"
#include "config/defines/BuildDefine.h"
#include "config/rows/BuildingRows.h"
#include "core/events/WorldEvents.h"
#include "package/goods/bag/model/BagModel.h"
#include "package/land/building/BuildController.h"
#include "package/land/city/view/MainCityUIView.h"
#include "package/land/scene/SceneController.h"
#include "package/top/links/SceneLinks.h"
#include "protocol/ItemProtocol.h"
#include "protocol/MainCityProtocol.h"
#include "server/features/city/City.h"
#include "tests/game/guild/PlayedGuild.h"

namespace corvanth {
namespace {

using testing::HasSubstr;
using namespace BUILD_OPT_TYPE;

constexpr int PALACE = 1, UPGRADE_SPEEDUP = 120301, HOUR = 3600;
// How long follow() lets the ring open before it looks for a button.
constexpr float RING_TIME = 0.2f;

// What has to be true before an option shows in the ring. The values also serve as sort keys, so
// the options of a building are tried in this order: idle, at work, with the boost item, without
// it.
enum Needs { IDLE, WORK, BOOST_ITEM, NO_BOOST_ITEM };
// What the text of the opened screen must contain. With ANYTHING it isn't checked.
enum Tells { ANYTHING, ITS_NAME, ITS_PRICE };
struct Destination {
    std::string_view screen;
    Needs needs = IDLE;
    Tells tells = ANYTHING;
};
// Read with at(), which throws for an option without an entry, so an option added to the building
// table needs its screen here as well.
const std::map<int, Destination> DESTINATIONS{
    {Detail, {"BuildDetailView", IDLE, ITS_NAME}},
    {LevelUp, {"BuildLevUpView", IDLE, ITS_NAME}},
    {Train, {"ArmyView"}},
    {Build, {"ArmyView"}},
    {SetHero, {"AppointedHeroView"}},
    {CoinSpeedUp, {"TipsMessageView", WORK, ITS_PRICE}},
    {ItemSpeedUp, {"BuildSpeedupView", WORK}},
    {ResItemIncrease, {"TipsRemindMessageView", BOOST_ITEM, ITS_NAME}},
    {ResCoinIncrease, {"TipsMessageView", NO_BOOST_ITEM, ITS_NAME}},
    {Cure, {"TreatView"}},
    {HeroRecruit, {"RecruitView"}},
    {SkillResearch, {"RecruitView"}},
    {Help, {"GuildHelpView"}},
    {KingHomeBody, {"MainCityDressView"}},
    {CityBuff, {"BuffView"}},
    {GuildWar, {"WarView"}},
    {SoldierHelp, {"SoldierAidView"}},
    {GuildTreasure, {"GuildPreciousView"}},
    {WearhouseRes, {"StoreHouseView"}},
    {Search, {"ScienceView"}},
    {WallDefend, {"WallDefenseView"}},
    {SetCityDefender, {"HeroDefenseView"}},
    {WarDetailInfo, {"BeaconTroopView"}},
    {ArmyDetail, {"WarFlagView"}},
    {ProduceDetail, {"ProductionDetailsView"}},
};

// Adds what the ring tests share: finding buttons in the open ring, clearing the screens, and
// bringing a building into the condition in which a given option is offered.
struct BuildRing : PlayedGuild {
    CityBuildBaseVo& at(int land) { return *model<BuildModel>().getBuildVo(land); }
    // Null when the ring doesn't offer the option, which some tests check for. The view is
    // dereferenced, so it must be open.
    const nx::Widget* ringButton(int option) { return game->UI.getOpenUI<MainCityUIView>()->getBtn(option); }
    void closeScreens() {
        game->UI.closeAllDialogOpenUI();
        settle();
    }
    // Screens are closed after both steps, so that none is left lying over the buildings to be
    // tapped.
    void growAndFound(int cityLevel) {
        gm("city " + std::to_string(cityLevel));
        closeScreens();
        found();
        closeScreens();
    }
    // Unlike prepare(), this asks the server for a real upgrade, after giving plenty of five kinds
    // of money. The ASSERT leaves only this helper, not the test that called it.
    void startUpgrade(int land) {
        for (int money = 1; money <= 5; ++money) gm("money " + std::to_string(money) + " 5000000");
        ctrl<BuildController>().reqBuildOperation(at(land), BUILD_OPERATION::LevelUp);
        settle();
        ASSERT_TRUE(at(land).isLevup());
    }

    // Work is only told to the client, since no building can outgrow the palace.
    void prepare(const CityBuildBaseVo& building, Needs needs) {
        // Holds just land, type and level. The other fields are defaults, so telling it also ends
        // the work that an earlier option had asked for.
        pt_build_info plot{building.getLandId(), building.getBuildType(), building.getBuildLev()};
        if (needs == WORK) {
            const int now = static_cast<int>(SERVER_TIME);
            plot.state = BUILD_STATE::Levup, plot.start_time = now, plot.left_time = now + HOUR;
        }
        model<BuildModel>().parseCityBuildData(BuildModel::UPDATE, {plot});
        if (needs != NO_BOOST_ITEM && needs != BOOST_ITEM) return;
        // Reached only for the two boost options. The result is dereferenced, so these must belong
        // to a building that findResBuild knows.
        const int boost = BuildDefine::findResBuild(plot.type)->increaseItem;
        if (needs == BOOST_ITEM)
            gm("item " + std::to_string(boost) + " 1");
        else if (const ItemRef owned = model<BagModel>().getBagItemNumByTID(boost).item)
            model<BagModel>().packageUpdate({.package_type = 1, .delete_item_list = {owned->id}});
    }
    // Goes the whole way from the ring to the screen: prepare the building, open its ring, tap the
    // option, read the screen and close it again. Preparing comes first so that the ring opens on
    // the right state.
    void follow(CityBuildBaseVo& building, int option) {
        const Destination& goal = DESTINATIONS.at(option);
        prepare(building, goal.needs);
        ctrl<SceneController>().mainCityFlashToBuildByLandId(building.getLandId());  // clear of the queues
        ctrl<SceneController>().cityBuildClick(building);
        run(RING_TIME);
        ASSERT_TRUE(ringButton(option));
        tap(*ringButton(option));
        ASSERT_TRUE(isOpen(goal.screen));
        // Choosing an option must also close the ring.
        EXPECT_FALSE(isOpen("MainCityUIView"));
        const std::string words = text(screen(goal.screen).getUI());
        if (goal.tells == ITS_NAME) EXPECT_THAT(words, HasSubstr(building.getBuildName()));
        // The work that prepare() started lasts 3600 seconds, and BuildModel prices that at 40.
        if (goal.tells == ITS_PRICE) EXPECT_THAT(words, HasSubstr("40"));  // coins for an hour
        closeScreens();
    }
};

// Takes the buildings and their options from the building table, so a new row is tested without a
// change here. Types with no options are skipped.
TEST_F(BuildRing, EveryOptionOfEveryBuildingLeadsToItsScreen) {
    growAndFound(15);
    gm("item " + std::to_string(UPGRADE_SPEEDUP) + " 1");
    player().state<City>().setAwaited(BUILD_TYPE::Recruit, false);  // or a tap would lead to its free draw
    settle();
    for (const BuildingTypeRow& type : game->Config.getConfig<BuildingTypeRow>()) {
        if (type.operation.empty()) continue;
        CityBuildBaseVo& building = at(landOf(type.key));
        // A real tap at the building's place, while follow() calls the click handler directly.
        // Only this one shows whether something else lies in front.
        tapBuilding(building.getLandId());
        EXPECT_TRUE(building.getSelected()) << building.getBuildName() << " is hidden by a neighbour";
        // A copy, since the table itself must keep its order. The stable sort keeps the table's
        // order among options with the same need.
        std::vector<int> options = type.operation;
        std::ranges::stable_sort(options, {}, [](int option) { return DESTINATIONS.at(option).needs; });
        for (const int option : options) {
            SCOPED_TRACE(testing::Message() << building.getBuildName() << ", option " << option);
            follow(building, option);
        }
    }
}

TEST_F(BuildRing, BuildingsWithoutOneLeadStraightToTheirScreen) {
    gm("merchant");
    closeScreens();
    const std::pair<int, std::string_view> cases[] = {{BUILD_TYPE::Trader, "ShopMerchantView"},
                                                      {BUILD_TYPE::Rank, "KingRankView"},
                                                      {BUILD_TYPE::NobleShop, "VipShopView"}};
    for (const auto& [type, goal] : cases) {
        tapBuilding(landOf(type));
        EXPECT_TRUE(isOpen(goal)) << goal;
        closeScreens();
    }
}

// The ring stays open while the remaining time runs out. Its buttons must change by themselves,
// from speeding up to the next upgrade, with no second tap.
TEST_F(BuildRing, ItFollowsTheWorkThatEndsUnderIt) {
    gm("city 6");
    closeScreens();
    startUpgrade(PALACE);
    tapBuilding(PALACE);
    EXPECT_TRUE(ringButton(CoinSpeedUp));
    pass(static_cast<double>(at(PALACE).getRemainderTime()));
    EXPECT_FALSE(ringButton(CoinSpeedUp));
    EXPECT_TRUE(ringButton(LevelUp));
}

// The question about coins is still open when the upgrade ends. Confirming it then must send
// nothing, and the palace stands at 7, one above the 6 it began with.
TEST_F(BuildRing, CoinsForWorkThatHasEndedMeanwhileDoNotBuyTheNextLevel) {
    gm("city 6");
    closeScreens();
    startUpgrade(PALACE);
    tapBuilding(PALACE, CoinSpeedUp);
    pass(static_cast<double>(at(PALACE).getRemainderTime()));
    confirm();
    EXPECT_EQ(messages.count<CS_QUEUE_SPEED_COIN>(), 0u);
    EXPECT_EQ(at(PALACE).getBuildLev(), 7);
}

// The same question, but confirmed one second before the cure ends. That is too late as well, so
// no coins may be sent.
TEST_F(BuildRing, CoinsAreNotSentForWorkThatWouldEndOnTheirWay) {
    for (const char* command : {"city 10", "army 1001 100", "wound 50", "money 5 1000"}) gm(command);
    closeScreens();
    tapBuilding(landOf(BUILD_TYPE::Hospital), Cure);
    tap("TreatView", "btn_treat");
    const auto hospitals = model<BuildModel>().getBuildVosByBuildType(BUILD_TYPE::Hospital);
    // The city can have several hospitals, so the one that took the wounded is looked up. The
    // ASSERT must pass before the iterator is dereferenced.
    const auto busy = std::ranges::find_if(hospitals, &CityBuildBaseVo::isCuring);
    ASSERT_NE(busy, hospitals.end());
    ctrl<BuildController>().reqCoinSpeedup(**busy);
    pass(static_cast<double>((*busy)->getRemainderTime() - 1));
    confirm();
    EXPECT_EQ(messages.count<CS_QUEUE_SPEED_COIN>(), 0u);
}

// The upgrade begins without an alliance, and founding one makes help available for work already
// under way. Logging in again must keep that, and asking once through the icon uses it up.
TEST_F(BuildRing, HelpCanBeAskedExactlyWhileThereIsAnAlliance) {
    gm("city 6");
    closeScreens();
    startUpgrade(PALACE);
    EXPECT_FALSE(at(PALACE).getCanAskHelp());
    found();
    EXPECT_TRUE(at(PALACE).getCanAskHelp());
    leaveGame();
    enterGame();  // the palace is told before the embassy
    EXPECT_TRUE(at(PALACE).getCanAskHelp());
    ctrl<BuildController>().clickOneBuildHeadIcon(at(PALACE));
    settle();
    EXPECT_FALSE(at(PALACE).getCanAskHelp());
}

// The link is followed from the world map, so it has to change the scene before it can select the
// tower. The waits of 3 give the scene changes time to finish.
TEST_F(BuildRing, ALinkFromTheWorldEndsAtItsBuilding) {
    auto& scene = ctrl<SceneController>();
    fireGlobalEvent(Event::REQ_CHANGE_SCENE, {SceneDefine::WORLD_SCENE_TYPE});
    run(3);
    const int tower = landOf(BUILD_TYPE::BeaconTower);
    buildLevupLink(BUILD_TYPE::BeaconTower, tower);
    run(3);
    ASSERT_TRUE(scene.isInCity());
    EXPECT_TRUE(at(tower).getSelected());
    // The tower need not be exactly in the middle; up to 100 to either side is accepted.
    EXPECT_NEAR(scene.getMainCityCenterPtInScreen().x, at(tower).getPositionX(), 100) << "or beside the builders";
}

}  // namespace
}  // namespace corvanth
