// The monarch's talents, their pages and his skills.
#include "core/events/KingEvents.h"
#include "package/common/global/model/KingData.h"
#include "package/goods/kingskill/KingSkillController.h"
#include "package/land/building/model/Production.h"
#include "package/top/guide/GuideController.h"
#include "protocol/KingProtocol.h"
#include "server/features/city/City.h"
#include "server/features/feats/Feats.h"
#include "server/features/talents/Talents.h"
#include "tests/game/PlayedGame.h"
#include "tests/game/played/WidgetTree.h"

namespace corvanth {
namespace {

// Plays the talent tree, its pages and the usable skills through their windows, and checks what
// the client then shows and holds. A test raises the level first, because levels bring the points
// that talents cost. Then it taps talents in the tree or asks the server for them with learn.
// player() reaches the server's state and kingData() the client's, so server changes must settle
// before the client's numbers are read.
constexpr std::string_view TREE = "KingSkillView", TALENT = "KingDefenceView", SKILLS = "KingSkillUseTipsView";

struct KingSkillTest : PlayedGame {
    KingSkillTest() {
        enterGame();
        addGlobalEventHandler(Event::UpdateUpLvlSkillSuccess, &KingSkillTest::onLevelUp);
    }

    void onLevelUp() { ++levelUps; }
    void rise(int level) {
        gm("level " + std::to_string(level));
        back();
    }
    // Takes both ends of the range and asks in rising order, because a talent may need an earlier
    // one. One request per talent is enough with ALL_LEVELS, and one settle serves the whole
    // batch.
    void learn(int first, int last) {
        for (int talent = first; talent <= last; ++talent)
            player().ask(CS_PLAYER_TALENT_UPGRADE{1, talent, KingSkillDefine::ALL_LEVELS});
        settle();
    }
    void openTree() {
        tap("MainUITopleftView", "btn_head");
        tap("KingInfoView", "btn_skill");
    }
    void openSkills() { tap("MainUIBottomRightCityView", "scon_talentState"); }

    // Counts successful level-ups since the last reset by a test, so a refused study shows as an
    // unchanged count.
    int levelUps = 0;
};

// The finger that the guide points with lies over the button for a moment.
TEST_F(KingSkillTest, WhoHasFollowedTheGuidesFingerStudiesOnAtOnce) {
    rise(2);
    openTree();
    tapText(TREE, "疾行");
    nx::Widget& study = widget(TALENT, "btn_study");
    guide().showFinger(&study, true, [&study] { study.Clicked(study); });
    // Tapping before the guide's window is ready would hit the bare button and miss the case under
    // test.
    until([this] { return isOpen("GuideLinkView") && shows("GuideLinkView", "btn_ok"); });
    for (int studies = 1; studies <= 3; ++studies) {
        engine->tap(middleOf(study));
        run(0.4f);
        // One tap must make exactly one request. A tap swallowed by the finger would leave the
        // count behind, and one that reached both finger and button would put it ahead.
        EXPECT_EQ(messages.count<CS_PLAYER_TALENT_UPGRADE>(), studies);
    }
}

TEST_F(KingSkillTest, TalentsOpenOneAnotherAndRaiseBonuses) {
    rise(2);
    // These are the six points still to spend: five fill the first talent, one starts the second,
    // and the count ends at 0 below.
    EXPECT_EQ(ctrl<KingSkillController>().checkKingSkillIsShowRed(), 6);
    openTree();
    EXPECT_EQ(widget<nx::Picturebox>(TREE, "fullScreen_img_titleDes").getImage(),
              "jpg/panelbg/kingSkill_titleDes_bg.jpg");
    tapText(TREE, "磨砺");
    EXPECT_EQ(text(TALENT, "lv_limits"), "疾行");
    look("talent-closed");
    tap(TALENT, "btn_close");

    tapText(TREE, "疾行");
    tap(TALENT, "btn_study");
    tap(TALENT, "btn_study");
    EXPECT_EQ(text(TALENT, "rlab_effect"), "4% +2%");
    // The attribute counts hundredths of a percent: two levels at 2% each are 4%, stored as 400.
    EXPECT_EQ(kingData().getAttrValue(KING_MARCH_SPEED), 400);
    look("talent-open");
    tap(TALENT, "btn_studyAll");
    EXPECT_EQ(text(TALENT, "wt_talent/lab_level"), "5/5");
    tap(TALENT, "btn_close");

    tapText(TREE, "磨砺");
    tap(TALENT, "btn_studyAll");
    EXPECT_EQ(text(TALENT, "lab_level"), "1/5");
    // The talent stands at 1 of 5, so it is the lack of points that disables the button.
    EXPECT_FALSE(widget(TALENT, "btn_study").getEnabled());
    tap(TALENT, "btn_close");
    EXPECT_EQ(text(row(TREE, "lv_trees", 0)), "统率x6");
    EXPECT_EQ(ctrl<KingSkillController>().checkKingSkillIsShowRed(), 0);
    EXPECT_EQ(model<KingSkillModel>().getKingSkillState(), 2);
    look("talent-tree");
}

TEST_F(KingSkillTest, APageIsBoughtOnceSwitchedFreelyAndReset) {
    learn(1001, 1001);
    levelUps = 0;
    const std::int64_t coins = kingData().coin;
    openTree();
    tap(row(TREE, "lv_pages", 2));
    // Rows count from 0, so row 2 is the third page.
    EXPECT_EQ(question(), "王城达到10级且达到贵族7后，解锁第3页天赋。");
    decline();

    tapText(TREE, "天赋二");
    tapText(TREE, "疾行");
    tap(TALENT, "btn_study");
    EXPECT_EQ(lastToast(), "请先激活这页天赋");
    // The refusal must come without a level-up event, not just with a message.
    EXPECT_EQ(levelUps, 0);
    tap(TALENT, "btn_close");
    look("talent-page-to-buy");
    tap(TREE, "btn_activate");
    confirm();
    EXPECT_EQ(kingData().coin, coins - 200);
    // Only the active page gives bonuses, and the page just bought is still empty.
    EXPECT_EQ(kingData().getAttrValue(KING_MARCH_SPEED), 0);

    tapText(TREE, "天赋一");
    tap(TREE, "btn_activate");
    // Three points at 200 each give 600, back as soon as the first page is active again.
    EXPECT_EQ(kingData().getAttrValue(KING_MARCH_SPEED), 600);
    tap(TREE, "btn_reset");
    confirm();
    EXPECT_EQ(text(TREE, "rlab_points"), "天赋点：3");
    EXPECT_EQ(kingData().getAttrValue(KING_MARCH_SPEED), 0);
    // Buying the page took 200 and the reset another 200. Switching back in between was free.
    EXPECT_EQ(kingData().coin, coins - 400);
    EXPECT_FALSE(widget(TREE, "btn_reset").getEnabled());
}

TEST_F(KingSkillTest, AHarvestComesAtOnceAndCoolsDown) {
    gm("city 5");
    rise(10);
    learn(2001, 2004);
    City& city = player().state<City>();
    // The boost is there so that the harvest and the production page must both count it. Without
    // one, their sums would agree even if either left it out.
    city.boost(city.landOf(BUILD_TYPE::Wood), BuildDefine::findResBuild(BUILD_TYPE::Wood)->increaseItem, {});
    settle();
    const std::int64_t wood = kingData().wood, hour = getProduction(BUILD_TYPE::Wood).output();
    EXPECT_GT(city.boostOf(BUILD_TYPE::Wood), 0);
    openSkills();
    EXPECT_EQ(text(row(SKILLS, "lv_skills", 0)), "五谷丰登");
    tap(SKILLS, "btn_use");
    EXPECT_EQ(kingData().wood - wood, hour * 5) << "as the production page counts";
    EXPECT_EQ(player().state<Feats>().get(Feats::TODAY, TaskDefine::FEAT::HARVESTS, static_cast<int>(MoneyType::Wood)),
              1);
    run(3);

    pass(3600);
    dropLine();
    openSkills();
    // Twelve hours of cooling less the one that passed. The line was dropped in between, so the
    // time left must survive a reconnect.
    EXPECT_EQ(text(row(SKILLS, "lv_skills", 0), "wt_time"), "冷却中 11:00:00");
    EXPECT_FALSE(widget(SKILLS, "btn_use").getEnabled());
    look("skills-cooling");
    pass(11 * 3600);
    // The window stays open here, so the button has to come back without being opened anew.
    run(1);
    EXPECT_TRUE(widget(SKILLS, "btn_use").getEnabled());

    tap(row(SKILLS, "lv_skills", "大点兵"));
    tap(SKILLS, "btn_look");
    // The look button closes the skills and leads to the tree, which the next tap relies on.
    EXPECT_FALSE(isOpen(SKILLS));
    look("talent-located");
    tapText(TREE, "大点兵");
    EXPECT_EQ(text(TALENT, "lv_limits"), "操练 扩营");
}

TEST_F(KingSkillTest, ASkillOfAPageBoughtBeforeNeedsNoSecondPayment) {
    rise(50);
    learn(1001, 1032);
    // Makes the second page active, so that the first is a page already owned but not in use.
    player().ask(CS_ACTIVATE_TALENT_PAGE{2});
    settle();
    const std::int64_t coins = kingData().coin;
    openSkills();
    tapText(SKILLS, "天赋一");
    tap(row(SKILLS, "lv_skills", "单挑"));
    tap(SKILLS, "btn_activate");
    // An empty question means that no confirmation was asked for.
    EXPECT_EQ(question(), "");
    EXPECT_EQ(kingData().coin, coins);

    tap(SKILLS, "btn_use");
    EXPECT_TRUE(model<KingSkillModel>().checkIsCanDuelSkill());
    openSkills();
    EXPECT_EQ(text(row(SKILLS, "lv_skills", "单挑"), "wt_time"), "生效中 01:00:00");
    pass(3600);
    // The duel lasts one hour, so 3600 seconds later it must have run out.
    EXPECT_FALSE(model<KingSkillModel>().checkIsCanDuelSkill());
}

}  // namespace
}  // namespace corvanth
