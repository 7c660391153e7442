// A player grows his heroes, by taps alone.
#include "config/defines/AttributeDefine.h"
#include "config/defines/ItemDefine.h"
#include "package/common/tips/TipsController.h"
#include "package/goods/bag/model/BagModel.h"
#include "package/goods/hero/HeroController.h"
#include "protocol/HeroProtocol.h"
#include "server/features/bag/Bag.h"
#include "server/features/hero/Heroes.h"
#include "tests/game/PlayedGame.h"
#include "tests/game/played/WidgetTree.h"

namespace corvanth {
namespace {

using namespace HeroDefine;

// Plays the hero screens as a user would, from making a hero out of fragments to levels, stars,
// skills and the picker. Items, heroes and skills are given by game commands, the rest is done by
// taps, holds and drags, and the outcome is read from the screens, the models and the messages
// sent. Several tests drop or slow the line midway, because a choice or a list on screen must not
// go wrong while data is reloaded.
constexpr int ZHOU_CANG = 3001, ZHANG_FEI = 4001, GUAN_YU = 5001;
constexpr int SMALL_BOOK = 140801, LARGER_BOOK = 140802, SMALL_SCROLL = 140501, BLUE_SOUL = 143103,
              HIS_FRAGMENT = 141821;

struct HeroScreens : PlayedGame {
    HeroScreens() { enterGame(); }

    const HeroVo& hero(int id) { return model<HeroModel>().getHero(id); }
    int inBag(int tid) { return model<BagModel>().getBagItemNumByTID(tid).num; }
    void give(int tid, int num) { gm("item " + std::to_string(tid) + " " + std::to_string(num)); }
    // The mark has no name to look for, so it is recognised as a visible child drawn above order
    // 100.
    bool isMarked() {
        return std::ranges::any_of(widget("MainUIBottomView", "btnHero").getChildren(),
                                   [](const auto& child) { return child->isVisible() && child->getOrder() > 100; });
    }
    void tapHero(std::string_view name) { tap(row("HeroView", "lv_heroes", name)); }
    // Starts from the main screen. Without a tab, the hero's screen stays on the one it opens
    // with.
    void openHero(std::string_view name, std::string_view tab = {}) {
        tap("MainUIBottomView", "btnHero");
        tapHero(name);
        if (!tab.empty()) tapText("HeroInfoView", tab);
    }
};

TEST_F(HeroScreens, FragmentsMakeAHero) {
    // Three short of the ten needed, so nothing calls for attention yet.
    give(HIS_FRAGMENT, 7);
    EXPECT_FALSE(isMarked());
    openHero("周仓");
    EXPECT_EQ(text("HeroNotHaveInfoView", "rlab_fragments"), "周仓信物 7/10，集齐即可合成");
    // The tip is there only while the finger is down, so it is read inside the hold.
    hold(widget("HeroNotHaveInfoView", "wt_skill"), 0.6f,
         [this] { EXPECT_EQ(text("TipsItemDesView", "img_bg"), "扛刀护主 每100点统率提升所率步兵的防御0.9%。"); });
    tap("HeroNotHaveInfoView", "btn_max");
    EXPECT_TRUE(text("HeroPropertyMaxView", "wt_attrs").starts_with("统率 9357 "));
    back();
    tap("HeroNotHaveInfoView", "btn_strategy");
    EXPECT_EQ(text("HeroStrategyView", "wt_skills"), "陷阵之志 不动如山 同甘共苦 多多益善");
    back();
    tap("HeroNotHaveInfoView", "btn_source");
    EXPECT_EQ(rowCount("HeroSoulSourceView", "lv_sources"), 1);
    // Closes the list of sources, the hero's screen and the hero list, back to the main screen
    // where the mark is.
    for (int screens = 0; screens < 3; ++screens) back();

    give(HIS_FRAGMENT, 3);
    EXPECT_TRUE(isMarked());
    tap("MainUIBottomView", "btnHero");
    // Opening the list is enough to clear the mark; the hero need not be made first.
    EXPECT_FALSE(isMarked());
    EXPECT_EQ(text(row("HeroView", "lv_heroes", 0)), "周仓 10/10 可合成");
    // With all fragments collected, a tap on the row makes the hero at once instead of opening his
    // details.
    tapHero("周仓");
    run(1.5f);
    look("RecruitHeroSuccView");
    EXPECT_EQ(text("RecruitHeroSuccView", "lab_name"), "周仓");
    tap("RecruitHeroSuccView", "btn_ok");
    EXPECT_EQ(text("HeroView", "lab_count"), "已拥有：1/24");
    EXPECT_EQ(inBag(HIS_FRAGMENT), 0);

    dropLine();
    // The hero is still there after a reconnect, so he was not made on the client alone.
    EXPECT_TRUE(model<HeroModel>().hasHero(ZHOU_CANG));
}

TEST_F(HeroScreens, TheListSortsEachTabByItself) {
    for (const char* who : {"5001 45", "5002 44", "4001 20", "4003 12", "3001 8", "3010 3"})
        gm(std::string("hero ") + who);
    give(HIS_FRAGMENT, 5);
    give(141814, 15);
    player().state<Heroes>().defend(1, ZHANG_FEI);
    player().state<Heroes>().sendOut({GUAN_YU});
    settle();
    // Joins the names of the first four rows without a separator, so one comparison covers their
    // order.
    const auto firstNames = [this] {
        std::string names;
        for (int i = 0; i < 4; ++i) names += text(row("HeroView", "lv_heroes", i), "lab_name");
        return names;
    };
    tap("MainUIBottomView", "btnHero");
    look("HeroView-full");
    EXPECT_EQ(firstNames(), "貂蝉周仓诸葛亮关羽");
    EXPECT_EQ(text(row("HeroView", "lv_heroes", "关羽"), "lab_state"), "出征中");
    tap("HeroView", "btn_order");
    tap("HeroView", "btn2");
    look("HeroView-sorting");
    // The sorting menu stays open after a choice; a tap beside it closes it before the rows are
    // read.
    tapBeside();
    // The first two keep their places under either order. Only the two behind them change.
    EXPECT_EQ(firstNames(), "貂蝉周仓关羽诸葛亮");

    drag(widget("HeroView", "pgv_heroes"), {-200, 0});
    run(0.5f);
    EXPECT_EQ(text("HeroView", "lab_count"), "已拥有：3/10");
    // The new order was chosen on the first tab. The next tab still has its own, by quality.
    EXPECT_EQ(text("HeroView", "btn_order"), "按品质排序");
}

TEST_F(HeroScreens, BrowsingKeepsThePageAndGoesRound) {
    gm("hero 5001 45");
    gm("hero 3001 8");
    openHero("关羽");
    hold(widget("HeroPropertyContentView", "wt_skill"), 0.7f, [this] {
        EXPECT_EQ(text("TipsItemDesView", "lab_name"), "武圣");
        look("skill-held");
    });
    EXPECT_FALSE(isOpen("TipsItemDesView"));
    tap("HeroPropertyContentView", "btn_detail");
    EXPECT_TRUE(text("HeroPropertyView", "wt_skills").starts_with("武圣 士兵攻击 +"));
    back();
    tapText("HeroInfoView", "升级");
    // This tab is not open yet. The toast appears and the level tab stays, which the next steps
    // rely on.
    tapText("HeroInfoView", "装备");
    EXPECT_EQ(lastToast(), "该功能暂未开放");
    // With two heroes owned, one step to the left leads to the other, and the drag leads back to
    // the first. Both times the level tab is kept.
    tap("HeroInfoView", "btn_left");
    EXPECT_EQ(text("HeroUpLevelVeiw", "lab_level"), "8");
    drag(widget("HeroInfoView", "wt_picture"), {-200, 0});
    EXPECT_EQ(text("HeroUpLevelVeiw", "lab_level"), "45");
}

TEST_F(HeroScreens, BooksAreReadByTapByHoldAndByOneKey) {
    gm("hero 3001 1");
    openHero("周仓", "升级");
    tap("HeroUpLevelVeiw", "btn_item");
    // With no book in the bag, the same button leads to the places where books are found.
    EXPECT_TRUE(isOpen("HeroSoulSourceView"));
    back();

    give(SMALL_BOOK, 300);
    tap("HeroUpLevelVeiw", "btn_item");
    EXPECT_EQ(text("HeroUpLevelVeiw", "lab_level"), "4");
    hold(widget("HeroUpLevelVeiw", "btn_item"), 1.1f);
    run(1);
    // One book went by the tap and five during the hold, 300 - 6 = 294. The extra second after the
    // hold shows that reading stops when the finger lifts.
    EXPECT_EQ(inBag(SMALL_BOOK), 294);

    tap("HeroUpLevelVeiw", "btn_allLvl");
    EXPECT_EQ(text("HeroUseSoldierBookView", "rlab_des"), "使用以下道具，周仓将升至40级");
    // Cuts the leading x off the number, to compare it with what really leaves the bag.
    const int shown = std::stoi(text("HeroUseSoldierBookView", "lab_num").substr(1));
    tap("HeroUseSoldierBookView", "btn_ok");
    EXPECT_EQ(hero(ZHOU_CANG).getLv(), 40);
    EXPECT_EQ(inBag(SMALL_BOOK), 294 - shown);
    EXPECT_FALSE(shows("HeroUpLevelVeiw", "btn_allLvl"));
    const int asked = messages.count<CS_HERO_UP_LEVEL>();
    tap("HeroUpLevelVeiw", "btn_item");
    EXPECT_EQ(lastToast(), text("HeroUpLevelVeiw", "lab13"));
    // At the highest level his stars allow, the client refuses by itself and sends no message.
    EXPECT_EQ(messages.count<CS_HERO_UP_LEVEL>(), asked);
}

TEST_F(HeroScreens, WhileOneBookIsHeldAFingerOnAnotherReadsNothing) {
    gm("hero 3001 1");
    give(SMALL_BOOK, 300);
    give(LARGER_BOOK, 300);
    openHero("周仓", "升级");
    const auto books = shownChildren(widget("HeroUpLevelVeiw", "wt_items"));
    // Worked out before the hold, since the second finger is sent as raw touches at a position.
    const nx::Vec2 other = middleOf(widget(*books.at(1), "btn_item"));
    hold(widget(*books.at(0), "btn_item"), 0.7f, [&] {
        // Once as a short tap and once long enough for a hold; neither may read the second book
        // while the first is held.
        for (const float seconds : {0.1f, 0.8f}) {
            engine->touch(nx::TouchPhase::BEGAN, {{1, other}});
            run(seconds);
            engine->touch(nx::TouchPhase::ENDED, {{1, other}});
        }
    });
    EXPECT_LT(inBag(SMALL_BOOK), 300);
    EXPECT_EQ(inBag(LARGER_BOOK), 300);
    // The block ends with the first hold, so the second book now reacts as usual.
    tap(*books.at(1), "btn_item");
    EXPECT_EQ(inBag(LARGER_BOOK), 299);

    // Closes the screen under the resting finger and lets a second pass. Neither the repeated
    // reading nor the lift may touch the widgets that are gone.
    hold(widget(*books.at(1), "btn_item"), 0.1f, [this] {
        back();
        run(1);
    });
    EXPECT_FALSE(isOpen("HeroUpLevelVeiw")) << "he lifts his finger when the page is no more";
}

TEST_F(HeroScreens, OneKeyNeedsNoListAndShowsNoOldOne) {
    constexpr const char* LIST = "HeroUseSoldierBookView";
    constexpr int LARGE_BOOK = SMALL_BOOK + 2;
    gm("hero 3001 1");
    give(SMALL_BOOK, 100);
    openHero("周仓", "升级");
    tap("HeroUpLevelVeiw", "btn_allLvl");
    EXPECT_EQ(text(LIST, "lab_num"), "x100");
    // With slow answers there is a moment when the bag has changed but the new list has not come.
    // The checks below look into that moment.
    slowLine(0.5f);
    const auto gainLargeBooks = [this](int num) {
        const int held = inBag(LARGE_BOOK);
        player().state<Bag>().gain(LARGE_BOOK, num, SOURCE_ITEM_GM);
        // Waits just until the client's bag knows of the books. A full settle would also let the
        // new list arrive and hide what is checked next.
        until([&] { return inBag(LARGE_BOOK) == held + num; });
        // The old list no longer fits the bag, so it is hidden rather than left standing with
        // wrong numbers.
        EXPECT_FALSE(shows(LIST, "wt_items") || shows(LIST, "rlab_des"));
    };
    gainLargeBooks(2);
    settle();
    EXPECT_TRUE(text(LIST, "wt_items").starts_with("练兵手册 x2 ")) << text(LIST, "wt_items");
    gainLargeBooks(1);
    // Tapped before the new list is there: the order goes out without it, and the screen closes at
    // once.
    tap(LIST, "btn_ok");
    EXPECT_FALSE(isOpen(LIST));
    settle();
    EXPECT_EQ(hero(ZHOU_CANG).getLv(), 40);
    EXPECT_EQ(inBag(LARGE_BOOK), 0);
    // All three large books and 100 - 17 = 83 small ones were read, so the book that came last was
    // counted too.
    EXPECT_EQ(inBag(SMALL_BOOK), 17);
}

TEST_F(HeroScreens, SoulsBuyTheFragmentsForTheNextStar) {
    gm("hero 3001 1");
    give(HIS_FRAGMENT, 2);
    give(BLUE_SOUL, 20);
    openHero("周仓", "升星");
    tap("HeroUpStarView", "btn_exchange");
    tap("HeroSoulExchangeView", "cb2");
    // The larger choice costs more than the 20 souls held, so it is refused and the smaller one is
    // taken.
    EXPECT_EQ(lastToast(), "将魂不足");
    tap("HeroSoulExchangeView", "cb1");
    // Three are given to fill the gap between the 2 fragments held and the 5 needed.
    EXPECT_EQ(text("HeroSoulExchangeView", "lab_given"), "3/20");
    give(BLUE_SOUL, 1);
    // The number held follows the bag while the screen is open.
    EXPECT_EQ(text("HeroSoulExchangeView", "lab_given"), "3/21");
    tap("HeroSoulExchangeView", "btn_exchange");
    EXPECT_EQ(text("HeroUpStarView", "lab_need"), "5/5");

    give(HIS_FRAGMENT, 20);
    run(3);
    // Stops one step short of the star, because the last step ends in a different result screen.
    for (int step = 1; step < STEPS_PER_STAR; ++step) {
        engine->tap(middleOf(widget("HeroUpStarView", "btn_upStar")));  // at once: no result lies over it
        settle();
        // The answer has arrived, but the button of the result comes only later. Until then a
        // quick second tap has nothing to hit.
        EXPECT_FALSE(shows("HeroUpStepSuccessView", "btn_ok"));
        run(2);
        if (step == 2) look("HeroUpStepSuccessView");
        tap("HeroUpStepSuccessView", "btn_ok");
    }
    tap("HeroUpStarView", "btn_upStar");
    run(2.4f);
    look("HeroUpStarSuccessView");
    EXPECT_EQ(text("HeroUpStarSuccessView", "lab_rank"), "一星升至二星");
    EXPECT_TRUE(text("HeroUpStarSuccessView", "wt_rows").ends_with("等级上限 40 60 战法等级上限 10 20"));
    tap("HeroUpStarSuccessView", "btn_ok");
    // The 5 + 20 = 25 fragments are used up exactly by the steps of this star.
    EXPECT_EQ(text("HeroUpStarView", "lab_need"), "0/10");

    gm("hero 3001 120");
    // Leaves the tab and comes back, so that it is shown afresh for the hero's new level.
    tapText("HeroInfoView", "属性");
    tapText("HeroInfoView", "升星");
    EXPECT_EQ(text("HeroUpStarView", "rlab_finished"), "周仓已达到5星，登峰造极");
}

TEST_F(HeroScreens, ASkillIsLearnedRaisedForgottenAndSplit) {
    // Level 20 opens the second slot, where the skill is learned; the next one stays locked until
    // level 60.
    gm("hero 5001 20");
    for (const char* skill : {"1003 3", "1002 1", "2001 1"}) gm(std::string("skill ") + skill);
    give(SMALL_SCROLL, 6);
    openHero("关羽", "技能");
    tap("HeroSkillContentView", "img_lock");
    EXPECT_TRUE(text("HeroSkillContentView", "wt_hint").ends_with("武将达到60级后解锁"));
    look("slot-locked");
    tapBeside();
    tap("HeroSkillContentView", "btn_study");
    tapText("HeroSkillStoreView", "政治");
    // The skill in this tab does not suit the hero, so it can be looked at but not learned.
    EXPECT_FALSE(widget("HeroSkillStoreView", "btn_study").getEnabled());
    tapText("HeroSkillStoreView", "统率");
    EXPECT_EQ(text("HeroSkillStoreView", "lab_skill"), "破釜沉舟");
    tap("HeroSkillStoreView", "btn_study");

    tap("HeroSkillContentView", "btn_upLevel");
    tap("HeroSkillUpLevelView", "btn_item");
    // One small scroll is worth 100 points.
    EXPECT_EQ(text("HeroSkillUpLevelView", "rlab_progress"), "100/300");
    tap("HeroSkillUpLevelView", "btn_allUpLevel");
    tap("HeroUseSoldierBookView", "btn_ok");
    EXPECT_EQ(hero(GUAN_YU).getHeroSkillVoByPosition(2)->getHeroSkillLevel(), 2);
    back();
    look("skill-learned");

    tap("HeroSkillContentView", "btn_forget");
    EXPECT_EQ(text("HeroSkillForgetView", "rlab_question"), "确定遗忘2级的破釜沉舟吗？");
    tap("HeroSkillForgetView", "btn_forget");
    // Forgetting gives the points back, perhaps in larger scrolls: counted at 100 and 500 each,
    // they make up the six small ones given at the start.
    EXPECT_EQ(inBag(SMALL_SCROLL) * 100 + inBag(SMALL_SCROLL + 1) * 500, 600);

    tap("HeroSkillContentView", "btn_skillStore");
    look("store-browsed");
    EXPECT_EQ(text("HeroSkillStoreView", "rlab_des"), "每100点统率提升所率士兵的攻击0.3%。");
    tap("HeroSkillStoreView", "btn_decompose");
    tap("HeroSkillSplitView", "btn_add");
    // Three copies again, since the forgotten one went back to the store. The dialog starts at one
    // and the tap adds a second.
    EXPECT_EQ(text("HeroSkillSplitView", "lab_chosen"), "2/3");
    tap("HeroSkillSplitView", "btn_ok");
    EXPECT_EQ(inBag(SMALL_SCROLL + 1), 9);
    run(3);
    tap("HeroSkillStoreView", "btn_allDecompose");
    confirm();
    EXPECT_FALSE(widget("HeroSkillStoreView", "btn_allDecompose").getEnabled());
    // Splitting all leaves the politics skill alone.
    EXPECT_NE(model<HeroModel>().getSkillBankVoBySkillID(2001), nullptr);
}

TEST_F(HeroScreens, WhoTicksWhenOneSkillIsSplitIsAskedNoMoreThatDay) {
    constexpr std::string_view ONCE_A_DAY = "TipsRemindMessageView";
    gm("hero 5001 20");
    gm("skill 1003 1");
    openHero("关羽", "技能");
    tap("HeroSkillContentView", "btn_skillStore");
    tap("HeroSkillStoreView", "btn_allDecompose");
    tap(ONCE_A_DAY, "cb_select");
    tap(ONCE_A_DAY, "btn_ok");
    run(3);
    // Fifty new copies give the button something to split. They go without a question, because the
    // box was ticked before.
    gm("skill 1003 50");
    tap("HeroSkillStoreView", "btn_allDecompose");
    EXPECT_FALSE(isOpen(ONCE_A_DAY));
    EXPECT_EQ(model<HeroModel>().getSkillBankVoBySkillID(1003), nullptr);
}

// The rarest skill stands first: a choice that gets lost would give that one away.
TEST_F(HeroScreens, TheStoreTeachesAndTakesApartTheChosenSkillAlone) {
    constexpr const char *STORE = "HeroSkillStoreView", *RARE = "破釜沉舟", *COMMON = "兵贵神速";
    gm("hero 5001 20");
    for (const char* skill : {"1003 1", "1002 4"}) gm(std::string("skill ") + skill);
    openHero("关羽", "技能");
    tap("HeroSkillContentView", "btn_study");
    tap(row(STORE, "lv_skills", COMMON));
    // The reconnect reloads the store, and the chosen row must survive it.
    dropLine();
    tap(STORE, "btn_study");
    EXPECT_EQ(hero(GUAN_YU).getHeroSkillVoByPosition(2)->getHeroSkillID(), 1002);

    tap("HeroSkillContentView", "btn_skillStore");
    tap(row(STORE, "lv_skills", COMMON));
    // One of the four copies was learned, which leaves three. After each split the store has to
    // stay on the common skill.
    for (int copies = 3; copies > 0; --copies) {
        EXPECT_EQ(text(STORE, "lab_skill"), COMMON) << copies;
        tap(STORE, "btn_decompose");
        tap("HeroSkillSplitView", "btn_ok");
    }
    // Only when its last copy is gone does the choice pass to the other skill.
    EXPECT_EQ(text(STORE, "lab_skill"), RARE) << "the other is used up";
    EXPECT_EQ(messages.count<CS_SPLIT_SKILL_ONE>(), 3);
    EXPECT_NE(model<HeroModel>().getSkillBankVoBySkillID(1003), nullptr);
}

TEST_F(HeroScreens, ThePickerAsksBeforeItTakesADefender) {
    // No id has this value, so it can be told apart from 0, which the picker reports when nobody
    // is chosen.
    int chosen = -1;
    // The current hero is also excluded, so he is not offered as his own replacement.
    const auto open = [&](int current) {
        ctrl<HeroController>().openHeroChooseView(
            {.type = CHOOSE_ACT::Defend, .id = current, .excludeList = {current}, .callback = [&](int id) {
                 chosen = id;
             }});
    };
    open(0);
    look("picker-empty");
    EXPECT_EQ(text("HeroChooseView", "wt_left/lab_attrs"), "武将属性");
    tap("HeroChooseView", "btn_ok");
    EXPECT_EQ(chosen, 0);
    open(0);
    tap("HeroChooseView", "rlab_recruit");
    EXPECT_TRUE(isOpen("RecruitView"));
    back();

    for (const char* who : {"5001 20", "4001 10", "3001 10"}) gm(std::string("hero ") + who);
    player().state<Heroes>().defend(1, ZHANG_FEI);
    settle();
    open(ZHOU_CANG);
    look("picker-full");
    EXPECT_TRUE(shows(row("HeroChooseView", "lv_heroes", "关羽"), "wt_recommended"));
    tap(row("HeroChooseView", "lv_heroes", "张飞"));
    tap("HeroChooseView", "btn_ok");
    decline();
    // Still the 0 from the first round: declining does not run the callback and leaves the picker
    // open for another try.
    EXPECT_EQ(chosen, 0);
    tap("HeroChooseView", "btn_ok");
    confirm();
    EXPECT_EQ(chosen, ZHANG_FEI);
    EXPECT_FALSE(isOpen("HeroChooseView"));

    ctrl<HeroController>().openDefenseHeroDetailView();
    // Half a percent for each 100 points: 1464 / 200 = 7.32.
    EXPECT_EQ(text("DefenseHereDetailView", "wt_control"), "统率 1464 攻防生命提升 7.32%");
    // He is at level 10 and the second slot needs 20, so the tip names the level besides saying
    // that the slot is empty.
    ctrl<TipsController>().openSkillTips(hero(ZHANG_FEI), 2, SkillType::NorType, nx::Vec2{0, 900});
    EXPECT_EQ(text("TipSkillInfoView", "wt_panel"), "空战法栏 尚未学习战法 武将20级解锁");
    look("slot-tip");
}

}  // namespace
}  // namespace corvanth
