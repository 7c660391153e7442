// The wall, its fire and its defenders, played by taps.
#include <gmock/gmock.h>

#include "package/common/global/model/KingData.h"
#include "package/goods/hero/model/HeroModel.h"
#include "package/land/building/BuildController.h"
#include "package/land/city/objects/scenery/CityScenery.h"
#include "package/land/city/view/CitySceneView.h"
#include "package/land/scene/SceneController.h"
#include "package/wars/mapmenus/model/WallState.h"
#include "server/features/king/Bonuses.h"
#include "tests/game/scene/WorldNews.h"

namespace corvanth {
namespace {

using testing::HasSubstr;

constexpr const char *WALL = "WallDefenseView", *DEFENDERS = "HeroDefenseView";

TEST(WallState, FallsOnlyWhileTheFireLastsAndNeverLooksWholeMeanwhile) {
    // At 0.5 a second from time 10, the wall has 100 at 10 and 99.5 at 11, both shown as 99
    // because a burning wall never looks whole. At 15 it has 97.5, shown as 98, and from 50 on it
    // stays at 100 - 40 * 0.5 = 80.
    const WallState wall{
        .maximum = 100, .current = 100, .isBurning = true, .fireStart = 10, .fireEnd = 50, .rate = 0.5};
    for (const auto& [now, shown] : {std::pair{10, 99}, {11, 99}, {15, 98}, {50, 80}, {500, 80}})
        EXPECT_EQ(wall.getDurability(now), shown) << now;
    // 40 seconds at 1 a second would take 40 from a wall that has 5; the result stops at 0.
    EXPECT_EQ((WallState{100, 5, true, 0, 50, 1}).getDurability(40), 0);
}

// cityBurns() looks at the scenery of the city rather than at the wall page, so the two can be
// checked against each other. openWall() picks the option from the menu, while a burning wall
// opens its page by a plain tap.
struct CityDefence : WorldNews {
    bool cityBurns() { return ctrl<SceneController>().getMainCityScene()->getScenery().isOnFire(); }
    void openWall() { tapBuilding(landOf(BUILD_TYPE::Wall), BUILD_OPT_TYPE::WallDefend); }
};

TEST_F(CityDefence, TheFireIsPutOutAndTheWallRepaired) {
    plainServer();
    openWall();
    EXPECT_EQ(text(WALL, "lab_durability"), "城防值:5000/5000");
    EXPECT_FALSE(widget(WALL, "btn_outFire").getEnabled());
    back();

    gm("fire 1000");
    // The fire takes 60 a minute, one each second: 5000 - 1000 - 100 = 3900. The dropped line
    // makes the client learn of the fire from what it is sent on returning.
    pass(100);
    dropLine();
    EXPECT_TRUE(cityBurns());
    const CityBuildBaseVo& wall = *model<BuildModel>().getBuildVoByBuildType(BUILD_TYPE::Wall);
    tapAt(ctrl<SceneController>().getScreenPtByScenePt({wall.getPositionX(), wall.getPositionY()}));  // its repair sign
    EXPECT_EQ(text(WALL, "lab_durability"), "城防值:3900/5000");
    EXPECT_EQ(text(WALL, "lab_loss"), "城防值每分钟降低60");
    look("WallDefenseView-burning");
    pass(20);
    EXPECT_EQ(text(WALL, "lab_durability"), "城防值:3880/5000");

    const std::int64_t coins = kingData().coin;
    tap(WALL, "btn_outFire");
    confirm();
    EXPECT_EQ(coins - kingData().coin, 50);
    EXPECT_FALSE(cityBurns());
    tap(WALL, "btn_addWellPoint");
    // The repair adds 500 to 3880, and nothing is lost in this minute since the fire is out. The
    // next repair has 29 minutes left, which are the 1740 seconds passed below.
    pass(60);
    EXPECT_EQ(text(WALL, "lab_durability"), "城防值:4380/5000");
    EXPECT_EQ(text(WALL, "lab_repairTime"), "00:29:00");
    look("WallDefenseView-damaged");
    pass(1740);
    EXPECT_TRUE(shows(WALL, "btn_addWellPoint"));
}

TEST_F(CityDefence, OnASlowLineTheWallLooksIntactUntilItsInfoHasCome) {
    gm("fire 1000");
    // The line is slowed after the fire has been lit and before the tap, so the page opens ahead
    // of its info and first shows its initial state.
    slowLine(0.4f);
    tapBuilding(landOf(BUILD_TYPE::Wall));
    EXPECT_THAT(text(WALL, "lab_advice"), HasSubstr("固若金汤"));
    EXPECT_FALSE(shows(WALL, "lab_fireTime"));
    EXPECT_FALSE(widget(WALL, "btn_outFire").getEnabled());
    // The page stays open and must correct itself when the answer arrives.
    settle();
    EXPECT_THAT(text(WALL, "lab_advice"), HasSubstr("起火"));
    EXPECT_TRUE(shows(WALL, "lab_fireTime"));
    EXPECT_TRUE(widget(WALL, "btn_outFire").getEnabled());
}

TEST_F(CityDefence, TalentsSlowTheFireOnThePageToo) {
    // 1500 stands for 15 percent: 60 a minute become 51. Over 1000 seconds that is 850, which
    // leaves 4150 of 5000.
    player().state<Bonuses>().set(BonusSource::Talents, {{KING_BURN_SPEED_DOWN, 1500}});
    gm("fire 0");
    tapBuilding(landOf(BUILD_TYPE::Wall));  // its repair sign
    EXPECT_EQ(text(WALL, "lab_loss"), "城防值每分钟降低51");
    pass(1000);
    EXPECT_EQ(text(WALL, "lab_durability"), "城防值:4150/5000");
}

TEST_F(CityDefence, AWallThatBurnsDownClosesItsScreenAndSaysSo) {
    openWall();
    // The page is already open when the fire starts. 10 points are left, and at one a second they
    // are gone after the 10 seconds below.
    gm("fire 4990");
    pass(10);
    EXPECT_FALSE(isOpen(WALL));
    EXPECT_THAT(question(), HasSubstr("城墙已被攻破"));
}

TEST_F(CityDefence, TheAlarmLastsWhileFoesComeAndTakesNoTap) {
    hear(SC_MILITARY_INFO_UPDATE{{.march_id = {1}, .march_type = SceneDefine::MARCH_TYPE::CITY}});
    EXPECT_TRUE(isOpen("WarningView"));
    run(0.2f);
    look("alarm");
    // The wall is opened with the alarm still on the screen, which proves that the alarm lets taps
    // through to the city.
    openWall();
    EXPECT_TRUE(isOpen(WALL));
    hear(SC_MILITARY_INFO_DELETE{{{1}}});
    EXPECT_FALSE(isOpen("WarningView"));
}

TEST_F(CityDefence, TwoHeroesTakeTheirPostsAndOneLeaves) {
    gm("hero 5001 20");
    gm("hero 5002 1");
    tapBuilding(landOf(BUILD_TYPE::Wall), BUILD_OPT_TYPE::SetCityDefender);
    EXPECT_FALSE(widget(DEFENDERS, "btn_detail").getEnabled());
    for (const char* panel : {"MainUIBuildtoolView", "MainUIMidRightView"})
        EXPECT_FALSE(isOpen(panel)) << "the city shows through, the main screen does not";
    // Two different parts of an empty post are tapped, the button of one and the hint of the
    // other; both lead to the choice of a hero.
    for (const char* post : {"wt_post1/btn_add", "wt_post2/lab_hint"}) {
        tap(DEFENDERS, post);
        tap("HeroChooseView", "btn_ok");
    }
    const HeroModel& heroes = model<HeroModel>();
    // The second defender is dereferenced below, so the test stops unless both have taken their
    // posts.
    ASSERT_EQ(heroes.getDefenseHeroInfoList().size(), 2u);
    EXPECT_EQ(text(DEFENDERS, "wt_post2/lab_name"), heroes.getDefenseHeroInfo(2)->getName());
    look("HeroDefenseView-full");

    tap(DEFENDERS, "wt_post1/btn_remove");
    EXPECT_TRUE(shows(DEFENDERS, "wt_post1/btn_add"));
    // The second hero keeps his post when the first leaves; he does not move up.
    EXPECT_TRUE(shows(DEFENDERS, "wt_post2/wt_head"));
    tap(DEFENDERS, "btn_detail");
    EXPECT_FALSE(game->UI.isTopingUI(DEFENDERS));
    // One step back closes the detail page and the other the defenders' page, after which the main
    // screen's panels return.
    for (int screens = 0; screens < 2; ++screens) back();
    EXPECT_TRUE(isOpen("MainUIBuildtoolView"));
}

}  // namespace
}  // namespace corvanth
