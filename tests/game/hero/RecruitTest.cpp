// A player draws heroes and skills at the inn.
#include "config/defines/BuildDefine.h"
#include "package/common/global/model/KingData.h"
#include "package/goods/hero/model/HeroModel.h"
#include "package/goods/recruit/model/RecruitModel.h"
#include "package/land/building/model/BuildModel.h"
#include "package/land/building/model/vo/CityBuildBaseVo.h"
#include "protocol/HeroProtocol.h"
#include "server/features/king/King.h"
#include "tests/game/PlayedGame.h"
#include "tests/game/played/WidgetTree.h"

namespace corvanth {
namespace {

using namespace RecruitDefine;

// Every test starts with the game already entered. The free draws are still untouched at that
// point, and the counts below build on this.
struct Recruiting : PlayedGame {
    Recruiting() { enterGame(); }

    // While a free draw waits there, a tap leads straight to it.
    void openInn() { tapBuilding(landOf(BUILD_TYPE::Recruit)); }
    // Looked up anew on each call, so a test that asks again after a draw sees the present state.
    // The pointer is dereferenced at once, so the building must already be in the model, which is
    // why the game is entered first.
    const CityBuildBaseVo& inn() { return *model<BuildModel>().getBuildVoByBuildType(BUILD_TYPE::Recruit); }
    // The file name of the mark's picture, empty when nothing free waits.
    std::string innMark() { return inn().getHeadStateImg().image; }
    // Brings a draw to the point where its prizes can be counted, whichever page it began with.
    // Hero draws put the new hero's page in front, while skill draws have none to close.
    void seeResults() {
        if (isOpen("RecruitHeroSuccView")) tap("RecruitHeroSuccView", "btn_ok");
        // This wait belongs to both cases, not just to the one where a hero page was closed,
        // because the prizes are turned up one after another.
        run(3.2f);
    }
    // A place can be visible before its prize is, so both are asked for. Right after a new draw
    // this gives 0, and it rises to 1 or 10 as the prizes appear.
    int prizesShown() {
        const auto& places = widget("RecruitAwardView", "wt_prizes").getChildren();
        return static_cast<int>(std::ranges::count_if(places, [&](const auto& place) {
            return place->isVisible() && shows(static_cast<nx::Widget&>(*place), "wt_prize");
        }));
    }
};

TEST_F(Recruiting, PreviewsShowThePools) {
    openInn();
    tap("RecruitView", "btn_heroPreview");
    // A row without text is still a row of the list and keeps its index, so these two lines pin
    // down where the blank row falls.
    EXPECT_EQ(text(row("RecruitAwardPreviewView", "lv_pool", 13)), "");
    EXPECT_NE(text(row("RecruitAwardPreviewView", "lv_pool", 16)), "");
    tapText("RecruitAwardPreviewView", "高级招募");
    run(0.5f);
    tap(row("RecruitAwardPreviewView", "lv_pool", 0), "wt_hero");
    EXPECT_EQ(text("HeroInfoSmallView", "wt_head"), "1级 关羽");
    // The first step back closes the hero's page, the second the preview, and only then can the
    // tabs of the inn be reached.
    back();
    back();
    tapText("RecruitView", "研习战法");
    run(0.5f);
    look("RecruitView-skills");
    tap("RecruitView", "btn_skillPreview");
    // The check is handed over to run while the finger is still down, as the tip belongs to the
    // hold.
    hold(widget(row("RecruitSkillPreview", "lv_pool", "多多益善残页"), "wt_skill"), 0.7f,
         [this] { EXPECT_EQ(text("TipsItemDesView", "img_bg"), "多多益善 每100点统率提升出征上限68。"); });
}

// Heroes and skills have separate free draws, but the inn has one mark for both. It goes out only
// when neither kind can be drawn for free.
TEST_F(Recruiting, FreeDrawsComeBackAfterAPause) {
    EXPECT_EQ(innMark(), "mainctity_free_hero.png");
    openInn();
    EXPECT_EQ(text("RecruitView", "wt_normal/lab_free"), "今日免费 3/3");
    EXPECT_EQ(text("RecruitView", "wt_high/sc_single"), "招募一次 x1");
    tap("RecruitView", "wt_normal/btn_free");
    EXPECT_TRUE(isOpen("RecruitHeroSuccView"));
    seeResults();
    look("one-drawn");
    EXPECT_EQ(prizesShown(), 1);
    tap("RecruitAwardView", "btn_ok");
    EXPECT_EQ(model<HeroModel>().getHeroList().size(), 1u);
    // One draw is used, and the next must wait 300 seconds although two are left for the day.
    EXPECT_EQ(text("RecruitView", "wt_normal/lab_free"), "00:05:00后免费");
    EXPECT_EQ(text("RecruitView", "wt_normal/sc_single"), "招募一次");

    tapText("RecruitView", "研习战法");
    // With this ticked, a skill draw goes straight to the results, so the next check finds them
    // open at once.
    tap("RecruitView", "cb_skip");
    tap("RecruitView", "wt_skillPage/btn_free");
    EXPECT_TRUE(isOpen("RecruitAwardView"));
    seeResults();
    tap("RecruitAwardView", "btn_ok");
    EXPECT_EQ(text("RecruitView", "wt_skillPage/lab_free"), "今日免费 0/1");
    // The hero draw is pausing and the single skill draw of the day is spent, so nothing free
    // waits.
    EXPECT_EQ(innMark(), "");
    EXPECT_FALSE(inn().getCanGet());

    tapText("RecruitView", "招募武将");
    // Exactly the five minutes named above. The hero draw returns with 3 - 1 = 2 left, and the
    // mark returns with it.
    pass(300);
    EXPECT_TRUE(shows("RecruitView", "wt_normal/btn_free"));
    EXPECT_EQ(text("RecruitView", "wt_normal/lab_free"), "今日免费 2/3");
    EXPECT_EQ(innMark(), "mainctity_free_hero.png");
    EXPECT_TRUE(inn().getCanGet());
}

TEST_F(Recruiting, MissingTicketsAreBoughtForCoins) {
    gm("money 5 5000");
    openInn();
    // Tickets and coins are both read before the first tap, as the purchase changes them and the
    // expected question is built from the old figures.
    const int held = model<RecruitModel>().getTicketNum(RECRUIT_TYPE::Normal);
    const std::int64_t coins = player().state<King>().amount(MoneyType::Coin);
    tap("RecruitView", "wt_normal/btn_ten");
    // Kept now, because the question is gone once it is declined. The price in it can be checked
    // only later, against what was really paid.
    const std::string asked = question();
    decline();
    // Declining must send nothing to the server.
    EXPECT_EQ(messages.count<CS_RECRUIT_HERO>(), 0);
    tap("RecruitView", "wt_normal/btn_ten");
    confirm();
    const std::int64_t paid = coins - player().state<King>().amount(MoneyType::Coin);
    EXPECT_GT(paid, 0);
    // Only the shortage is bought: with 3 tickets held, the question would speak of 7.
    EXPECT_EQ(asked, "还差" + std::to_string(10 - held) + "个招贤令，确定花费" + std::to_string(paid) + "铜币补足吗？");

    tap("RecruitHeroSuccView", "btn_ok");
    run(0.8f);
    // Still too early for another draw, so the tap brings a toast and the ten prizes go on
    // appearing.
    tap("RecruitAwardView", "btn_again");
    EXPECT_EQ(lastToast(), "操作太快，请稍候");
    run(3);
    look("ten-revealed");
    run(1);  // the bursts are over
    look("RecruitAwardView");
    EXPECT_EQ(prizesShown(), 10);
    // The tickets held and those bought made exactly ten, so the draw leaves none.
    EXPECT_EQ(text("RecruitAwardView", "lab_ticketNum"), "0");
}

TEST_F(Recruiting, WhoTapsOnForOneMoreDrawGetsItAfterAMoment) {
    gm("item 142001 50");
    openInn();
    tap("RecruitView", "wt_normal/btn_free");
    seeResults();
    // The place is taken once, so later taps land on whatever lies there by then, as those of a
    // real finger would.
    const nx::Vec2 again = middleOf(widget("RecruitAwardView", "btn_again"));
    for (int taps = 0; taps < 3; ++taps) {
        engine->tap(again);
        settle();
        run(0.35f);
    }
    // The free draw is the first request, and the three quick taps add only two.
    EXPECT_EQ(messages.count<CS_RECRUIT_HERO>(), 3);
}

// Who taps on where the results were closed would else buy ten more, and so would a calm finger that strays a little.
TEST_F(Recruiting, TapsThatWereMeantForTheResultsDrawNoMore) {
    // Each page makes nine draws of ten, which is 90 tickets. With 200 of each kind no question
    // about buying more gets in the way.
    for (const int tickets : {142001, 142002, 142003}) gm("item " + std::to_string(tickets) + " 200");
    openInn();
    int draws = 0;
    for (const bool isSkill : {false, true}) {
        if (isSkill) {
            tapText("RecruitView", "研习战法");
            tap("RecruitView", "cb_skip");
        }
        for (const float pace : {0.3f, 0.7f, 1.2f}) {
            for (const float strays : {0.f, 20.f, -20.f}) {
                tap("RecruitView", isSkill ? "wt_skillPage/btn_ten" : "wt_high/btn_ten");
                ++draws;
                // Hero draws begin with the hero's page, skipped skill draws with the results. The
                // taps aim at the button of whichever page comes first.
                const auto results = isOpen("RecruitHeroSuccView") ? "RecruitHeroSuccView" : "RecruitAwardView";
                const nx::Vec2 ok = middleOf(widget(results, "btn_ok"));
                // Fourteen taps last from 4.2 to 16.8 seconds depending on the pace, so many of
                // them come after the pages have closed.
                for (int taps = 0; taps < 14; ++taps) {
                    // Every second tap strays up or down, and with a stray of 0 all of them hit
                    // the same point.
                    engine->tap(ok + nx::Vec2{0, taps % 2 ? strays : 0});
                    run(pace);
                }
                EXPECT_FALSE(isOpen("RecruitHeroSuccView") || isOpen("RecruitAwardView"));
                // The count runs on through all 18 rounds, so both kinds of request are added up.
                // One surplus draw would show in its own round, and the pace and stray are printed
                // with it.
                EXPECT_EQ(messages.count<CS_RECRUIT_HERO>() + messages.count<CS_RECRUIT_SKILL>(), draws)
                    << pace << ' ' << strays;
                // This page would lie over the button that the next round has to tap.
                if (isOpen("HeroAwardSkillView")) back();  // a skill is complete
            }
        }
    }
}

TEST_F(Recruiting, WhoSharesANewHeroDrawsNoMore) {
    gm("item 142003 30");
    openInn();
    tap("RecruitView", "wt_normal/btn_free");
    run(2);
    const nx::Vec2 share = middleOf(widget("RecruitHeroSuccView", "btn_share"));
    // The taps go on for six seconds at one place, whatever page is there by then. The only
    // request is the free draw made before.
    for (int taps = 0; taps < 5; ++taps) {
        engine->tap(share);
        run(1.2f);
    }
    EXPECT_EQ(messages.count<CS_RECRUIT_HERO>(), 1u);
}

// Both pages close by a button in nearly the same place.
TEST_F(Recruiting, QuickTapsCloseTheHeroAndThenTheResults) {
    openInn();
    tap("RecruitView", "wt_normal/btn_free");
    run(2);
    // Taken from the hero's page alone. The later taps must close the results too, without looking
    // for their button.
    const nx::Vec2 ok = middleOf(widget("RecruitHeroSuccView", "btn_ok"));
    for (int taps = 0; taps < 3; ++taps) {
        engine->tap(ok);
        run(0.4f);
    }
    EXPECT_FALSE(isOpen("RecruitHeroSuccView") || isOpen("RecruitAwardView"));
}

// The button of the results does not lie over the one that draws on.
TEST_F(Recruiting, WhoClosesTheResultsMayDrawOnAtOnce) {
    gm("item 142003 30");
    openInn();
    tapText("RecruitView", "研习战法");
    tap("RecruitView", "cb_skip");
    for (int draws = 1; draws <= 3; ++draws) {
        // Aimed at the screen and not at the button, so anything still lying over it would take
        // the tap and the count would fall behind.
        engine->tap(middleOf(widget("RecruitView", "wt_skillPage/btn_ten")));
        run(0.5f);
        EXPECT_EQ(messages.count<CS_RECRUIT_SKILL>(), draws);
        // Half a second after the draw the results can already be closed.
        engine->tap(middleOf(widget("RecruitAwardView", "btn_ok")));
        run(0.5f);
    }
}

TEST_F(Recruiting, SkillsThatFragmentsCompleteWaitForTheResults) {
    gm("item 142003 20");
    openInn();
    tapText("RecruitView", "研习战法");
    tap("RecruitView", "wt_skillPage/btn_ten");
    run(2.5f);
    look("skill-draw");
    // Twelve fragments arrive in the middle of the draw. Ten of them complete a skill, and its
    // page would cover the draw if it opened at once.
    gm("item 161002 12");
    EXPECT_FALSE(isOpen("RecruitAwardView"));
    run(1.6f);
    seeResults();
    look("skills-drawn");
    // Drawing again does not count as leaving the results. The completed skill goes on waiting
    // through the second draw and shows up only after the closing button.
    tap("RecruitAwardView", "btn_again");
    EXPECT_EQ(prizesShown(), 0);
    seeResults();
    EXPECT_EQ(prizesShown(), 10);
    EXPECT_FALSE(isOpen("HeroAwardSkillView"));
    tap("RecruitAwardView", "btn_ok");
    EXPECT_EQ(text(row("HeroAwardSkillView", "lv_skills", "兵贵神速"), "rlab_made"),
              "集齐10张残页，合成了「兵贵神速」");
}

TEST_F(Recruiting, TheBackKeyAlsoLetsCompletedSkillsFollowTheResults) {
    gm("item 142003 10");
    openInn();
    tapText("RecruitView", "研习战法");
    tap("RecruitView", "wt_skillPage/btn_ten");
    run(2.5f);
    gm("item 161002 12");
    run(1.6f);
    seeResults();
    // An assertion, because the step back must meet the results. With the skill's page already in
    // front it would close the wrong one.
    ASSERT_FALSE(isOpen("HeroAwardSkillView"));
    back();
    EXPECT_FALSE(isOpen("RecruitAwardView"));
    EXPECT_TRUE(isOpen("HeroAwardSkillView"));
}

}  // namespace
}  // namespace corvanth
