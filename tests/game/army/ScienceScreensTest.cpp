// Research, played by taps.
#include <gmock/gmock.h>

#include "package/common/global/model/KingData.h"
#include "package/land/army/ArmyController.h"
#include "package/land/building/BuildController.h"
#include "package/land/science/ScienceController.h"
#include "platform/widget/ListView.h"
#include "protocol/MainCityProtocol.h"
#include "server/features/king/Bonuses.h"
#include "server/features/king/King.h"
#include "tests/game/PlayedGame.h"

namespace corvanth {
namespace {

using testing::HasSubstr;

// MARCHING asks for DRILL at level 1, which gives the tests an unmet condition to follow.
// TWO_ARMIES is opened only after gm("science 6").
constexpr int DRILL = 40001, MARCHING = 40002, TWO_ARMIES = 40007;
// A tap on a science in TREE opens NEXT_LEVEL. While that science is being researched, or once it
// stands at its top level, the same tap opens RUNNING instead.
constexpr const char *OVERVIEW = "ScienceView", *TREE = "ScienceInfoView", *NEXT_LEVEL = "ScienceUplevel",
                     *RUNNING = "ScienceSpeedup";

struct ScienceScreens : PlayedGame {
    ScienceScreens() {
        enterGame();
        for (const char* command : {"city 7", "money 1 5000000", "money 2 5000000", "money 5 50000"}) gm(command);
    }
    // Reads the client's model, so a level counts here only when the news of it has arrived.
    int level(int science) { return model<ScienceModel>().getScienceLvById(science); }
    void openAcademy() {
        tapBuilding(landOf(BUILD_TYPE::Academy), BUILD_OPT_TYPE::Search);
        run(0.5f);
    }
    void openStrategy() {
        openAcademy();
        tap(OVERVIEW, "btn_tree4");
    }
    void tapScience(int science) { tap(TREE, "science" + std::to_string(science)); }
};

TEST_F(ScienceScreens, ResearchGoesAlongATreeAndMakesTrainingFaster) {
    // Works the order out anew at each call, so the value before the research can be compared with
    // the one after it.
    const auto orderSeconds = [] { return ctrl<ArmyController>().getArmyVoById(1001).getFullOrder().cost.seconds; };
    const double before = orderSeconds();
    openStrategy();
    tapScience(MARCHING);
    // DRILL is still at level 0, so the condition of MARCHING is unmet and its button stays grey.
    EXPECT_FALSE(widget(NEXT_LEVEL, "btn_research").getEnabled());
    look("ScienceUplevel-unmet");
    // The button of an unmet condition leads back to the tree, where the next line taps the
    // science that was asked for.
    tap(row(NEXT_LEVEL, "wt_conditions", "操练达到1级"), "btn_action");
    tapScience(DRILL);
    // A free level is finished by this one tap, without a question about coins.
    EXPECT_EQ(text(NEXT_LEVEL, "btn_atOnce"), "免费");
    tap(NEXT_LEVEL, "btn_atOnce");
    EXPECT_EQ(text(TREE, "science40001/lab_level"), "1/10");
    EXPECT_LT(orderSeconds(), before);

    tapScience(MARCHING);
    tap(NEXT_LEVEL, "btn_research");
    EXPECT_TRUE(shows(TREE, "science40002/lab_time"));
    look("ScienceInfoView-running");
    // While one science is being researched, the page of another names it among the conditions.
    tapScience(DRILL);
    EXPECT_THAT(text(NEXT_LEVEL, "wt_conditions"), HasSubstr("急行军研究中"));
    // The first step back closes the page of DRILL, the second closes the tree, which leaves the
    // overview.
    back();
    back();
    EXPECT_EQ(text(OVERVIEW, "wt_running/lab_name"), "急行军");
    look("ScienceView-running");
    // An hour covers the first level of MARCHING. Then the effect must stand among the king's
    // attributes, and the overview must show its slots again.
    pass(3600);
    EXPECT_EQ(level(MARCHING), 1);
    EXPECT_EQ(kingData().getAttrValue(KING_MARCH_SPEED), 300);
    EXPECT_TRUE(shows(OVERVIEW, "wt_slots"));
}

TEST_F(ScienceScreens, ABonusLowersWhatResearchTakesButNotTheCoinsForWhatIsMissing) {
    gm("science 6");
    // Both kinds of food are emptied, so the price of finishing at once has to include coins for
    // the missing food.
    for (const int food : {KING_SAFE_FOOD, KING_UNSAFE_FOOD}) player().state<King>().set(food, 0);
    settle();
    openStrategy();
    tapScience(TWO_ARMIES);
    const std::string price = text(NEXT_LEVEL, "btn_atOnce/lab_price");
    back();
    // The bonus counts in ten-thousandths: 3000 takes 30% off, so a listed 1000 wood costs 700.
    // The page is closed meanwhile and opened again under the bonus.
    player().state<Bonuses>().set(BonusSource::Events, {{KING_SCIENCE_CONSUME, 3000}});
    tapScience(TWO_ARMIES);
    // News of money reaches the open page, and the price must still be the one from before the
    // bonus.
    gm("money 1 1");
    EXPECT_EQ(text(NEXT_LEVEL, "btn_atOnce/lab_price"), price);
    const std::int64_t coins = kingData().coin, wood = kingData().getMoneyByType(MoneyType::Wood);
    const int listed = model<ScienceModel>().requireScience(TWO_ARMIES).getCfg().research_need.front().wood;
    tap(NEXT_LEVEL, "btn_atOnce");
    EXPECT_THAT(question(), HasSubstr(price));
    confirm();
    EXPECT_EQ(coins - kingData().coin, std::stoi(price));
    // Wood is held in plenty, so it is paid at the lowered rate: at most 7/10 of the listed
    // amount, while the coins match the shown price exactly.
    EXPECT_LE(wood - kingData().getMoneyByType(MoneyType::Wood), listed * 7 / 10);
    EXPECT_EQ(level(TWO_ARMIES), 1);
}

TEST_F(ScienceScreens, OnASlowLineTheBonusLetsHimBeginAtOnceWithJustEnough) {
    gm("science 6");
    player().state<Bonuses>().set(BonusSource::Events, {{KING_SCIENCE_CONSUME, 3000}});
    const auto& need = model<ScienceModel>().requireScience(TWO_ARMIES).getCfg().research_need.front();
    player().state<King>().set(KING_SAFE_WOOD, 0);
    // Just above 70% of the listed wood: for 1000 he holds 701. That is enough only if the bonus
    // is counted, and the extra 1 makes up for what the integer division cuts off.
    player().state<King>().set(KING_UNSAFE_WOOD, need.wood * 7 / 10 + 1);
    settle();
    openStrategy();
    // The line turns slow before the page opens, and the button is tapped with no settle()
    // between, so the order cannot wait for a late answer.
    slowLine(0.4f);
    tapScience(TWO_ARMIES);
    tap(NEXT_LEVEL, "btn_research");
    settle();
    EXPECT_EQ(model<ScienceModel>().getUpgradingId(), TWO_ARMIES);
}

TEST_F(ScienceScreens, ThePriceIsThereAtOnceAndFollowsTheBonuses) {
    gm("science 6");
    // Sets the bonus on the server, lets the news arrive and runs a second more, so that an open
    // page has time to show it.
    const auto setSpeed = [this](int speed) {
        player().state<Bonuses>().set(BonusSource::Events, {{KING_SCIENCE_SPEED, speed}});
        settle();
        run(1);
    };
    setSpeed(10000);
    openStrategy();
    slowLine(0.5f);
    tapScience(TWO_ARMIES);
    const std::int64_t first = std::stoi(text(NEXT_LEVEL, "btn_atOnce/lab_price"));
    // What is shown first is the model's own getCost(). Only after settle() does the price fall,
    // when the speed bonus has been counted in.
    EXPECT_EQ(first, model<ScienceModel>().requireScience(TWO_ARMIES).getCost());
    EXPECT_TRUE(widget(NEXT_LEVEL, "btn_atOnce").getEnabled());
    settle();
    EXPECT_LT(std::stoi(text(NEXT_LEVEL, "btn_atOnce/lab_price")), first);
    slowLine(0);
    const std::string price = text(NEXT_LEVEL, "btn_atOnce"), time = text(NEXT_LEVEL, "btn_research");
    // The page stays open while the bonus goes and comes back. Both buttons must follow, and the
    // old price must return exactly, so no change may pile up on the one before.
    setSpeed(0);
    EXPECT_NE(text(NEXT_LEVEL, "btn_atOnce"), price);
    EXPECT_NE(text(NEXT_LEVEL, "btn_research"), time);
    setSpeed(10000);
    EXPECT_EQ(text(NEXT_LEVEL, "btn_atOnce"), price);
}

// On a slow line its page can be opened again before the research begins.
TEST_F(ScienceScreens, APageUnderWhichItsOwnResearchEndsOffersTheNextLevel) {
    // Orders the research straight from the server, past the page, which therefore stays open. One
    // second beyond the remaining time makes sure that it has ended.
    const auto research = [this] {
        ASSERT_TRUE(player().ask(CS_RESEARCH_SCIENCE{DRILL}));
        settle();
        pass(model<ScienceModel>().requireAcademy().getRemainderTime() + 1);
    };
    openStrategy();
    tapScience(DRILL);
    research();
    EXPECT_EQ(level(DRILL), 1);
    // These texts come from the page that stayed open. Below they are compared with a newly opened
    // one, so the page must have moved on to level 2 by itself.
    const std::string price = text(NEXT_LEVEL, "btn_atOnce"), time = text(NEXT_LEVEL, "btn_research");
    EXPECT_TRUE(widget(NEXT_LEVEL, "btn_research").getEnabled());
    back();
    tapScience(DRILL);
    EXPECT_EQ(text(NEXT_LEVEL, "btn_atOnce"), price);
    EXPECT_EQ(text(NEXT_LEVEL, "btn_research"), time);

    // The question is opened at level 1, and level 2 is reached beneath it by ordinary research.
    // Agreeing afterwards must not buy level 3.
    tap(NEXT_LEVEL, "btn_atOnce");
    research();
    confirm();
    EXPECT_EQ(level(DRILL), 2) << "the question was about the level before";
}

TEST_F(ScienceScreens, WhatMayBeOrderedIsDecidedWhenThePageOpens) {
    const auto mayOrder = [this] { return widget(NEXT_LEVEL, "btn_research").getEnabled(); };
    openStrategy();
    tapScience(DRILL);
    tap(NEXT_LEVEL, "btn_atOnce");
    tapScience(MARCHING);
    tap(NEXT_LEVEL, "btn_research");
    // This page opens while MARCHING is being researched, so ordering is barred. It stays barred
    // after that research ends, until the page is opened again. In the test before, it was the
    // page's own science that ended.
    tapScience(DRILL);
    pass(model<ScienceModel>().requireAcademy().getRemainderTime() + 1);
    EXPECT_EQ(level(MARCHING), 1);
    EXPECT_FALSE(mayOrder());
    back();
    tapScience(DRILL);
    EXPECT_TRUE(mayOrder());
}

TEST_F(ScienceScreens, RunningResearchIsFinishedForCoinsOrNearItsEndForNothing) {
    gm("science 6");
    openStrategy();
    tapScience(TWO_ARMIES);
    tap(NEXT_LEVEL, "btn_research");
    tapScience(TWO_ARMIES);
    EXPECT_THAT(text(RUNNING, "btn_atOnce"), HasSubstr("立即升级"));
    // Leaves 100 seconds of the research. By then finishing is free, and speeding up by items is
    // no longer offered.
    pass(model<ScienceModel>().requireAcademy().getRemainderTime() - 100);
    EXPECT_EQ(text(RUNNING, "btn_atOnce"), "免费");
    EXPECT_FALSE(widget(RUNNING, "btn_item").getEnabled());
    tap(RUNNING, "btn_atOnce");
    EXPECT_EQ(level(TWO_ARMIES), 1);

    gm("science 30");
    tapScience(DRILL);
    EXPECT_TRUE(shows(RUNNING, "lab_top"));
    tap(RUNNING, "btn_tip");
    // The last row is the top level: 10, with 30%.
    EXPECT_THAT(rowTexts("ScienceLevInfo", "lv_levels").back(), HasSubstr("10 30%"));
}

TEST_F(ScienceScreens, TheOverviewRecommendsAndTheAcademyTellsWhatItsNextLevelOpens) {
    openAcademy();
    look("ScienceView-idle");
    EXPECT_EQ(text(OVERVIEW, "btn_tree6/lab_count"), "未开放");
    tap(OVERVIEW, "btn_tree5");
    EXPECT_EQ(lastToast(), "该功能暂未开放");
    const std::string recommended = text(row(OVERVIEW, "wt_slots", 1), "lab_name");
    // The recommendation must be the same after each of three reconnections, and not be drawn
    // anew.
    for (int drops = 0; drops < 3; ++drops) dropLine();
    EXPECT_EQ(text(row(OVERVIEW, "wt_slots", 1), "lab_name"), recommended);
    tap(row(OVERVIEW, "wt_slots", 1));
    EXPECT_EQ(text(NEXT_LEVEL, "lab_name"), recommended);

    gm("science 7");
    // This condition concerns the academy itself, so its button leaves research altogether and
    // opens the building's page. With the city at 7, what is listed there opens at level 8.
    tap(row(NEXT_LEVEL, "wt_conditions", "书院达到"), "btn_action");
    EXPECT_FALSE(isOpen(TREE) || isOpen(OVERVIEW));
    EXPECT_THAT(rowTexts("BuildLevUpView", "lv_sciences"), testing::Contains("陷坑 陷阱容量 8级解锁"));
}

}  // namespace
}  // namespace corvanth
