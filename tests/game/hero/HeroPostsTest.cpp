// A player gives his heroes posts in the city.
#include "config/defines/BuildDefine.h"
#include "package/land/building/model/BuildModel.h"
#include "protocol/MainCityProtocol.h"
#include "server/features/city/City.h"
#include "tests/game/PlayedGame.h"

namespace corvanth {
namespace {

// Gives heroes posts in city buildings and checks the effect on the work done there. The setup
// grows the city and hands out three heroes; the tests then go from the building's menu to the
// list of posts, the hero picker and the result screen. Training time is measured on the server
// before, during and after a posting, so the bonus shown is checked against real work.
struct HeroPosts : PlayedGame {
    HeroPosts() {
        enterGame();
        player().state<City>().grow(13);
        for (const char* who : {"3011 1", "3010 1", "3008 1"}) gm(std::string("hero ") + who);
        run(3);
    }

    // In the order of the table; the infantry's barracks are the third of the military page.
    nx::Widget& barracks() { return row("AppointedHeroView", "lv_posts", 2); }
    // Orders a fixed batch of 100 soldiers and gives its length, or 0 if no job was started. The
    // job keeps running, so the caller cancels it before changing posts or measuring again.
    int trainingSeconds() {
        const int land = landOf(BUILD_TYPE::FootArmy);
        EXPECT_TRUE(player().ask(CS_ARMY_RECRUIT{1001, 100}));
        settle();
        const Job* training = player().state<City>().jobAt(land);
        return training ? training->seconds : 0;
    }
};

TEST_F(HeroPosts, APostedHeroTrainsSoldiersFaster) {
    const int land = landOf(BUILD_TYPE::FootArmy), without = trainingSeconds();
    // A busy building refuses changes to its posts, as the later taps show.
    player().state<City>().cancel(land);
    settle();

    tapBuilding(land, BUILD_OPT_TYPE::SetHero);
    run(0.6f);
    // The second post depends on the level of the barracks, which is still below 16.
    tap(barracks(), "wt_post2/btn_lock");
    EXPECT_EQ(lastToast(), "步兵营16级解锁");
    tap(barracks(), "wt_post1/btn_empty");
    EXPECT_EQ(text("HeroChooseView", "wt_right/lab_name"), "华佗");
    tap(row("HeroChooseView", "lv_heroes", "马良"));
    EXPECT_EQ(text("HeroChooseView", "wt_right/wt_bonuses"), "步兵训练速度 7%");
    tap("HeroChooseView", "btn_ok");
    EXPECT_EQ(rowTexts("AppointedHeroResultView", "lv_changes"),
              (std::vector<std::string>{"步兵营", "步兵训练速度 0% 7%", "训练速度 0% 2.45%"}));
    tap("AppointedHeroResultView", "btn_ok");
    look("posted");
    EXPECT_EQ(text(barracks(), "lv_effects"), "步兵训练速度 7% 训练速度 2.45%");

    // The two bonuses are added before dividing: 1 + 0.07 + 0.0245 = 1.0945. One second is left
    // for rounding.
    EXPECT_NEAR(trainingSeconds(), without / 1.0945, 1);
    look("post-busy");
    EXPECT_FALSE(shows(barracks(), "btn_remove"));
    // During training a mask lies over the post and answers the tap with the reason.
    tap(barracks(), "wt_post1/img_mask");
    EXPECT_EQ(lastToast(), "建筑工作期间不能更换武将");

    player().state<City>().cancel(land);
    settle();
    tap(barracks(), "btn_remove");
    tap("AppointedHeroResultView", "btn_ok");
    EXPECT_TRUE(shows(barracks(), "wt_post1/btn_empty"));
    // Equal to the second, so the removed hero leaves no bonus behind.
    EXPECT_EQ(trainingSeconds(), without);
}

TEST_F(HeroPosts, OneKeyFillsTheBuildingThatOpenedTheScreen) {
    tapBuilding(landOf(BUILD_TYPE::Hospital), BUILD_OPT_TYPE::SetHero);
    tap("AppointedHeroView", "btn_oneKey");
    // The lists are checked after reconnecting, which shows that the server holds the postings
    // too.
    dropLine();
    EXPECT_EQ(model<BuildModel>().getAppointVoByBuildType(BUILD_TYPE::Hospital)->getAppointHeroList(),
              (std::vector{3010, 3011}));
    // Two heroes went to the hospital; the third was left without a post.
    EXPECT_EQ(model<BuildModel>().getBuildTypeByAppointHeroId(3008), BuildModel::NO_POST);

    // Other buildings on the page still want heroes.
    while (isOpen("AppointedHeroResultView")) tap("AppointedHeroResultView", "btn_ok");
    tap("AppointedHeroView", "btn_oneKey");
    EXPECT_EQ(lastToast(), "该建筑没有空缺的位置，或没有可委任的武将");
}

}  // namespace
}  // namespace corvanth
