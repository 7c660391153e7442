// Training, promoting, dismissing and healing soldiers, played by taps.
#include <gmock/gmock.h>

#include "package/common/global/model/KingData.h"
#include "package/land/army/ArmyController.h"
#include "package/land/building/BuildController.h"
#include "package/land/city/view/CitySceneView.h"
#include "package/land/city/view/DrillGround.h"
#include "package/land/scene/SceneController.h"
#include "protocol/MainCityProtocol.h"
#include "server/features/king/Bonuses.h"
#include "server/features/king/King.h"
#include "tests/game/scene/WorldNews.h"

namespace corvanth {
namespace {

using testing::HasSubstr;

// The gm commands spell these ids out as digits ("army 1001 40" gives SHIELD), so changing a value
// here does not change the commands.
constexpr int SHIELD = 1001, SHIELD_2 = 1003, ROCKS = 1401;
constexpr const char *TRAINING = "ArmyView", *DETAIL = "ArmyDetailView", *DISMISSAL = "ArmyDelDialogView",
                     *PROMOTION = "ArmyUpgradeView", *HOSPITAL = "TreatView";

// Each test starts from the riches that the constructor hands out by gm. Taps and texts go through
// the client, while player().state changes the server's side, so such a change needs settle()
// before the page is read.
struct ArmyScreens : WorldNews {
    ArmyScreens() {
        for (const char* command : {"city 10", "money 1 500000", "money 2 500000", "money 3 50000", "money 5 5000"})
            gm(command);
    }
    // Soldiers whose training is over but who still wait in their building are not counted: the
    // first test sees 0 before the collecting tap and 120 after it.
    int inCity(int soldier) { return ctrl<ArmyController>().getArmyInNum(soldier); }
    DrillGround& drillGround() { return ctrl<SceneController>().getMainCityScene()->getDrillGround(); }

    // Traps share the training page but are reached through another option of their building,
    // Build instead of Train.
    void openBarracks(int type = BUILD_TYPE::FootArmy) {
        tapBuilding(landOf(type), type == BUILD_TYPE::Trap ? BUILD_OPT_TYPE::Build : BUILD_OPT_TYPE::Train);
    }
    // The page need not open on the first soldier, so this taps left until the arrow disappears,
    // which marks the start of the list. The short run lets the list come to rest before a test
    // reads or taps.
    void chooseFirst() {
        while (shows(TRAINING, "btn_left")) tap(TRAINING, "btn_left");
        run(0.4f);
    }
    // Food lies in two stores. The safe one is emptied so that the total is exactly the amount,
    // whatever the constructor gave.
    void setFood(int amount) {
        King& king = player().state<King>();
        king.set(KING_SAFE_FOOD, 0);
        king.set(KING_UNSAFE_FOOD, amount);
        settle();
    }
};

TEST_F(ArmyScreens, InfantryIsTrainedSpedUpCollectedAndMarchesToTheDrillGround) {
    openBarracks();
    EXPECT_EQ(text(TRAINING, "lab_soldierName"), "2级长枪兵");
    chooseFirst();
    type(TRAINING, "wt_count/lab_num", "120");
    // 120 soldiers at 60 food each make 7200, and at 3 seconds each they take 360 seconds, the
    // 00:06:00 on the button.
    EXPECT_EQ(text(TRAINING, "lab_food"), "7200");
    EXPECT_EQ(text(TRAINING, "btn_train"), "训练 00:06:00");
    tap(TRAINING, "btn_train");
    EXPECT_FALSE(isOpen(TRAINING));

    // One of the six minutes goes by, so the reopened page must show the running order with
    // 00:05:00 left.
    pass(60);
    openBarracks();
    EXPECT_EQ(text(TRAINING, "lab_time"), "00:05:00");
    look("ArmyView-running");
    tap(TRAINING, "btn_itemSpeed");
    tap("BuildSpeedupView", "btn_useitem");
    run(1.2f);
    EXPECT_FALSE(isOpen(TRAINING));
    // Speeding up ends the training but does not hand the soldiers over; they join the army with
    // the next tap on the building.
    EXPECT_EQ(inCity(SHIELD), 0);

    tapBuilding(landOf(BUILD_TYPE::FootArmy));
    EXPECT_EQ(lastToast(), "1级盾兵已加入军队");
    EXPECT_EQ(inCity(SHIELD), 120);
    EXPECT_EQ(drillGround().getFigureNum(BUILD_TYPE::FootArmy), 3);
    EXPECT_EQ(drillGround().getMarchingNum(), 3);
    run(1.5f);
    look("recruits");
    // The three figures need time to walk to their places. When they have arrived they no longer
    // count as marching, though they stay on the ground.
    run(25);
    EXPECT_EQ(drillGround().getMarchingNum(), 0);

    // The owned number and the size of the last order must both survive a reconnection, after
    // which the lists are sent anew.
    dropLine();
    openBarracks();  // on the last order
    EXPECT_EQ(text(TRAINING, "lab_owned"), "120");
    EXPECT_EQ(text(TRAINING, "wt_count/lab_num"), "120");
}

TEST_F(ArmyScreens, CoinsStandInForWhatIsMissingAtThePriceThatWasShown) {
    // With bonuses in force, the price on the button matches the one charged only if client and
    // server reckon them alike.
    player().state<Bonuses>().set(BonusSource::Events, {{KING_RECRUIT_COST, 3000}, {KING_RECRUIT_SPEED, 3000}});
    // 100 food is too little for the order, so plain training is refused with a toast while the
    // coin button still works.
    setFood(100);
    openBarracks();
    chooseFirst();
    tap(TRAINING, "btn_train");
    EXPECT_EQ(lastToast(), "粮草不足");
    // The price and the count are read before the purchase, because the page changes with it. No
    // such soldiers are owned yet, so lab_owned must afterwards equal the count, which also shows
    // that a coin order is finished without waiting.
    const std::int64_t before = kingData().coin, price = std::stoi(text(TRAINING, "btn_coin/lab_price"));
    const int count = std::stoi(text(TRAINING, "wt_count/lab_num"));
    tap(TRAINING, "btn_coin");
    confirm();
    EXPECT_EQ(before - kingData().coin, price);
    EXPECT_EQ(text(TRAINING, "lab_owned"), std::to_string(count));
}

TEST_F(ArmyScreens, ThePriceStaysThatOfTheOrderWhileTheListGlidesToAnother) {
    openBarracks();
    chooseFirst();
    const std::int64_t before = kingData().coin, price = std::stoi(text(TRAINING, "btn_coin/lab_price"));
    const nx::Widget& atOnce = widget(TRAINING, "btn_coin");
    drag(widget(TRAINING, "lv_soldiers"), {-80, 0}, 0.1f);
    // The tap goes straight to the engine at the middle of the button, while the list is still
    // gliding. The name is still the first soldier's right after it and another's a second later,
    // so the question has to keep the order as it stood at the tap.
    engine->tap(atOnce.toWorld({atOnce.getWidth() / 2, atOnce.getHeight() / 2}));  // at once indeed
    EXPECT_EQ(text(TRAINING, "lab_soldierName"), "1级盾兵");
    run(1);
    EXPECT_NE(text(TRAINING, "lab_soldierName"), "1级盾兵");
    EXPECT_THAT(question(), HasSubstr(std::to_string(price)));
    confirm();
    run(0.5f);
    // An empty question shows that the changed selection has not caused a second one; the coins
    // taken are those of the first price.
    EXPECT_EQ(question(), "");
    EXPECT_EQ(before - kingData().coin, price);
}

TEST_F(ArmyScreens, TheCarouselLeadsToLockedSoldiersAndTheScreenFollowsItsBuilding) {
    openBarracks();
    // A slow drag carries the list to a soldier who needs a barracks of level 12, more than this
    // city has.
    drag(widget(TRAINING, "lv_soldiers"), {-150, 0}, 2);
    run(0.5f);
    EXPECT_EQ(text(TRAINING, "lab_locked"), "步兵营达到12级后可训练");
    look("ArmyView-locked");
    tapText(TRAINING, "2级长枪兵");
    run(0.3f);
    // The tip is checked inside the callback given to hold rather than after the hold has ended.
    hold(row(TRAINING, "wt_skills", 0), 0.7f,
         [&] { EXPECT_THAT(text(screen("TipsItemDesView").getUI()), HasSubstr("拒马")); });

    // The order is given through the controller, past the page, so the open page has to notice by
    // itself that its building is busy and offer btn_cancel.
    ctrl<ArmyController>().reqArmyRecruit(SHIELD, 100);
    settle();
    // Food is read after settle(), when the cost is already paid. 100 soldiers at 60 each cost
    // 6000, and cancelling gives half back, 3000.
    const std::int64_t food = kingData().food;
    tap(TRAINING, "btn_cancel");
    confirm();
    EXPECT_EQ(kingData().food - food, 3000);
}

TEST_F(ArmyScreens, SoldiersArePromotedAndDismissed) {
    gm("army 1001 40");
    openBarracks();
    tap(TRAINING, "btn_detail");
    EXPECT_THAT(text(DETAIL, "lab_tip"), HasSubstr("步兵营达到15级"));
    // The swipes lead to the soldiers granted above, recognised by the 40 in the city.
    for (int i = 0; i < 3; ++i) drag(widget(DETAIL, "wt_swipe"), {200, 0});
    EXPECT_EQ(text(DETAIL, "lab_in"), "40");
    // The same widget is asked for its page again after the dismissal, to prove that refreshing
    // the numbers does not turn it back to the first page.
    const auto& skills = static_cast<nx::PageView&>(widget(DETAIL, "pgv_skills"));
    drag(widget(DETAIL, "pgv_skills"), {-250, 0});
    run(0.3f);
    EXPECT_EQ(skills.getCurrentPage(), 1);
    EXPECT_THAT(text(DETAIL, "pgv_skills"), HasSubstr("坚壁"));

    tap(DETAIL, "btn_dismiss");
    type(DISMISSAL, "lab_num", "15");
    // One more soldier arrives while the dialog is open: the total grows from 40 to 41 and the
    // chosen 15 stays. Dismissing them leaves 41 - 15 = 26.
    gm("army 1001 1");
    EXPECT_EQ(text(DISMISSAL, "lab_chosen"), "15/41") << "his choice stays when others come home";
    tap(DISMISSAL, "btn_ok");
    confirm();
    EXPECT_FALSE(isOpen(DISMISSAL));
    EXPECT_EQ(text(DETAIL, "lab_total"), "26");
    EXPECT_EQ(skills.getCurrentPage(), 1) << "one of them has come home";
    look("ArmyDetailView-owned");

    tap(DETAIL, "btn_promote");
    // The count starts at all 26, and one tap on btn_sub makes it 25. So one soldier keeps his
    // rank and 25 are promoted.
    tap(PROMOTION, "btn_sub");
    tap(PROMOTION, "btn_train");
    EXPECT_FALSE(isOpen(PROMOTION) || isOpen(DETAIL) || isOpen(TRAINING));
    pass(600);
    // Promoted soldiers wait in the building like recruits, so this tap has to come before they
    // are counted.
    tapBuilding(landOf(BUILD_TYPE::FootArmy));
    EXPECT_EQ(inCity(SHIELD), 1);
    EXPECT_EQ(inCity(SHIELD_2), 25);
}

TEST_F(ArmyScreens, OfTwoPromotionsTheLastOpensOnASlowLine) {
    for (const char* command : {"army 1001 40", "army 1002 40"}) gm(command);
    openBarracks();
    chooseFirst();
    // The delay keeps the first request unanswered while the second is made. The page must then
    // show the soldier asked for last, not the one whose answer comes first.
    slowLine(0.5f);
    tap(TRAINING, "btn_promote");
    tap(TRAINING, "btn_right");
    const std::string other = text(TRAINING, "lab_soldierName");
    tap(TRAINING, "btn_promote");
    until([this] { return isOpen(PROMOTION); });
    EXPECT_EQ(text(PROMOTION, "wt_now/lab_name"), other);
}

TEST_F(ArmyScreens, ThePromotionPageOpensAlsoUnaskedButNotForAPriceThatItHasAskedFor) {
    gm("army 1001 40");
    // Nobody has asked for this panel; a message that comes unasked opens the page.
    hear(SC_ARMY_PROMOTE_PANEL{.army_id = SHIELD, .target_id = SHIELD_2, .time = 60, .max_promote = 40});
    EXPECT_EQ(text(PROMOTION, "wt_now/lab_name"), "1级盾兵");
    slowLine(0.5f);
    player().state<Bonuses>().set(BonusSource::Events, {{KING_RECRUIT_COST, 3000}});
    // The changed bonus makes the open page ask for its price again. Waiting for that request
    // matters: closing the page earlier would leave no answer on its way that could reopen it.
    until([this] { return messages.count<CS_ARMY_PROMOTE_PANEL>() > 0; });
    back();
    settle();
    EXPECT_FALSE(isOpen(PROMOTION));
    // Both requests are for the same soldier and 0.4 seconds apart, less than the 0.5 of the slow
    // line, so the second leaves before the first is answered. Once the page has been closed, the
    // late answer must not bring it back.
    for (int asked = 0; asked < 2; ++asked) {
        ctrl<ArmyController>().reqArmyPromotePanel(SHIELD);
        run(0.4f);
    }
    until([this] { return isOpen(PROMOTION); });
    back();
    settle();
    EXPECT_FALSE(isOpen(PROMOTION)) << "the second answer has opened it again";
}

TEST_F(ArmyScreens, ThoseOnTheMarchAreThePlayersOwnAndNotHisAllies) {
    gm("army 1001 40");
    pt_march_info rally = march(1, me(), {100, 100}, {110, 110}, 60);
    // The rally holds 500 of a friend's soldiers beside the player's own 60 and 5. The page counts
    // 40 at home and 60 on the march, 100 in all; the 500 and the 5 stay out.
    rally.troops_list = {{.player_id = FRIEND, .army_list = {{SHIELD, 500, 0}}},
                         {.player_id = me(), .army_list = {{SHIELD, 60, 5}}}};
    hear(SC_GET_PLAYER_MARCH_INFO{{rally}});
    openBarracks();
    chooseFirst();
    EXPECT_EQ(text(TRAINING, "lab_owned"), "100");
    const std::vector<TroopOut> out = ctrl<ArmyController>().getTroopsOut();
    ASSERT_EQ(out.size(), 1u);
    // Here the two numbers of the player's entry are added, 60 + 5 = 65, unlike on the training
    // page.
    EXPECT_THAT(out[0].army_list, testing::ElementsAre(SoldierGroup{BUILD_TYPE::FootArmy, {{SHIELD, 65}}}));
}

TEST_F(ArmyScreens, TrapsAreBuiltToTheLimitAndNoFurther) {
    // The limit is read from the player's attributes, so the test holds whatever its value is.
    // Filling up to 50 below it makes the page propose exactly 50.
    const auto room = static_cast<int>(kingData().getAttrValue(KING_TRAP_MAX));
    gm("army 1401 " + std::to_string(room - 50));
    openBarracks(BUILD_TYPE::Trap);
    chooseFirst();
    look("ArmyView-traps");
    EXPECT_EQ(text(TRAINING, "wt_count/lab_num"), "50");
    tap(TRAINING, "btn_coin");
    confirm();
    EXPECT_EQ(inCity(ROCKS), room);
    tap(TRAINING, "btn_train");
    EXPECT_THAT(lastToast(), HasSubstr("上限"));
    // The client itself refuses at the limit: a toast appears and no recruiting message goes out.
    EXPECT_EQ(messages.count<CS_ARMY_RECRUIT>(), 0);

    tap(TRAINING, "btn_dismantle");
    tap(DISMISSAL, "btn_max");
    tap(DISMISSAL, "btn_ok");
    confirm();
    EXPECT_EQ(text(TRAINING, "lab_trapNum"), "0/" + std::to_string(room));
}

TEST_F(ArmyScreens, TheWoundedAreHealedAsFarAsTheFoodGoesAndTheRestForCoins) {
    tapBuilding(landOf(BUILD_TYPE::Hospital), BUILD_OPT_TYPE::Cure);
    // With nobody wounded the page still opens, and the list shows a notice in place of rows.
    EXPECT_THAT(text(HOSPITAL, "lv_wounded"), HasSubstr("没有伤兵"));
    back();
    for (const char* command : {"army 1001 100", "army 1003 100", "army 1301 30", "army 1202 20", "wound 50"})
        gm(command);
    setFood(1700);
    tapBuilding(landOf(BUILD_TYPE::Hospital), BUILD_OPT_TYPE::Cure);
    look("TreatView-full");
    EXPECT_THAT(text(HOSPITAL, "lab_wounded"), HasSubstr("120/"));
    // The page opens with a choice already made, as many as 1700 food can heal. That yields 21 of
    // these soldiers, not all who are wounded.
    EXPECT_EQ(text(row(HOSPITAL, "lv_wounded", "1级盾兵"), "lab_num"), "21");
    tap(HOSPITAL, "btn_chooseAll");
    tap(HOSPITAL, "btn_treat");
    EXPECT_EQ(lastToast(), "资源不足");
    // The second tap takes the choice of all back, so that one kind alone can be chosen and the
    // food suffices for it.
    tap(HOSPITAL, "btn_chooseAll");
    tap(row(HOSPITAL, "lv_wounded", "2级盾兵"), "btn_max");
    tap(HOSPITAL, "btn_treat");
    pass(100);
    // The healed are back in the city without a collecting tap, unlike recruits.
    EXPECT_EQ(inCity(SHIELD_2), 100);

    tapBuilding(landOf(BUILD_TYPE::Hospital), BUILD_OPT_TYPE::Cure);
    tap(row(HOSPITAL, "lv_wounded", "辎重车"), "btn_dismiss");
    tap(DISMISSAL, "btn_max");
    tap(DISMISSAL, "btn_ok");
    confirm();
    // Four kinds were wounded; one has been healed and one dismissed, which leaves two rows.
    EXPECT_EQ(rowCount(HOSPITAL, "lv_wounded"), 2);
    player().state<Bonuses>().set(BonusSource::Events, {{KING_CURE_COST, 3000}, {KING_CURE_SPEED, 3000}});
    settle();
    tap(HOSPITAL, "btn_chooseAll");
    const std::int64_t before = kingData().coin, price = std::stoi(text(HOSPITAL, "btn_coinTreat/lab_price"));
    tap(HOSPITAL, "btn_coinTreat");
    confirm();
    EXPECT_EQ(before - kingData().coin, price);
    EXPECT_EQ(inCity(SHIELD), 100);
    // Treatment for coins takes effect at once: no time passes between the payment and the empty
    // hospital.
    EXPECT_EQ(model<BuildModel>().getTotalHurtNum(), 0);
}

TEST_F(ArmyScreens, ACountFollowsTheNewsUntilHeSetsOne) {
    constexpr int UPDATE = 2;
    const auto room = static_cast<int>(kingData().getAttrValue(KING_TRAP_MAX));
    // Sends an army panel in which the traps leave exactly the given number of places free, and
    // returns the count that the page then shows.
    const auto countWithRoomFor = [&](int free) {
        hear(SC_ARMY_PANEL{UPDATE, {{.id = ROCKS, .in_num = room - free, .time = 60, .max_promote = 100}}});
        return text(TRAINING, "wt_count/lab_num");
    };
    openBarracks(BUILD_TYPE::Trap);
    chooseFirst();
    // As long as the player has not touched the count, it moves with the free places, both up and
    // down.
    for (const char* free : {"50", "80", "20"}) EXPECT_EQ(countWithRoomFor(std::atoi(free)), free);
    type(TRAINING, "wt_count/lab_num", "15");
    // A typed 15 is capped by the room but not forgotten: with 80 free it shows 15, with 10 free
    // it shows 10, and with 80 again it is back at 15.
    for (const auto& [free, shown] : {std::pair{80, "15"}, {10, "10"}, {80, "15"}})
        EXPECT_EQ(countWithRoomFor(free), shown) << free;
}

// Soldiers come home, more are wounded, and after a dropped line all lists come anew.
TEST_F(ArmyScreens, NewsLeaveHisChoiceAlone) {
    for (const char* command : {"army 1001 100", "army 1202 100", "wound 50"}) gm(command);
    // Brings the three kinds of news in turn; the final run leaves time for the line to come back
    // before anything is checked.
    const auto hearNews = [this] {
        gm("army 1001 1");
        gm("wound 1");
        dropLine();
        run(1);
    };
    openBarracks();
    chooseFirst();
    type(TRAINING, "wt_count/lab_num", "50");
    hearNews();
    EXPECT_EQ(text(TRAINING, "wt_count/lab_num"), "50");
    tap(TRAINING, "btn_detail");

    slowLine(0.5f);
    tap(DETAIL, "btn_promote");
    // Two taps on the slow line ask twice. The page opens with one answer, and the other arrives
    // after the 5 has been typed and must not reset it.
    tap(DETAIL, "btn_promote");
    until([this] { return isOpen(PROMOTION); });
    type(PROMOTION, "wt_count/lab_num", "5");
    settle();
    EXPECT_EQ(text(PROMOTION, "wt_count/lab_num"), "5") << "the second answer";
    slowLine(0);
    hearNews();
    EXPECT_EQ(text(PROMOTION, "wt_count/lab_num"), "5");
    // Closes the promotion, detail and training pages one after another, so that the hospital can
    // be tapped.
    for (int i = 0; i < 3; ++i) back();

    tapBuilding(landOf(BUILD_TYPE::Hospital), BUILD_OPT_TYPE::Cure);
    type(widget(row(HOSPITAL, "lv_wounded", "1级盾兵"), "lab_num"), "5");
    const std::string others = text(row(HOSPITAL, "lv_wounded", 1), "lab_num");
    // These soldiers are new, and some are wounded by the news that follows. Their row appears in
    // the open page with 0 chosen, since the choice made on opening does not extend to later
    // arrivals.
    gm("army 1003 9");
    hearNews();
    EXPECT_EQ(text(row(HOSPITAL, "lv_wounded", "1级盾兵"), "lab_num"), "5");
    EXPECT_EQ(text(row(HOSPITAL, "lv_wounded", "2级盾兵"), "lab_num"), "0") << "wounded since";
}

TEST_F(ArmyScreens, PricesFollowABonusThatEndsWhileTheirPageIsOpen) {
    for (const char* command : {"army 1001 300", "wound 100"}) gm(command);
    // Sets costs and speeds of training and healing together, then gives the open page time to
    // redraw.
    const auto setBonuses = [this](int bonus) {
        player().state<Bonuses>().set(BonusSource::Events, {{KING_RECRUIT_COST, bonus},
                                                            {KING_RECRUIT_SPEED, bonus},
                                                            {KING_CURE_COST, bonus},
                                                            {KING_CURE_SPEED, bonus}});
        settle();
        run(1);
    };
    // Expects the bonuses to stand at 5000 on entry and leaves them so, which lets the checks
    // follow one another. Taking the bonuses away must change the texts, and giving them back must
    // restore them exactly.
    const auto check = [&](const char* page, const char* button, const char* costs) {
        SCOPED_TRACE(page);
        const auto shown = [&] { return text(page, button) + text(page, costs); };
        const std::string cheap = shown();
        setBonuses(0);
        EXPECT_NE(shown(), cheap);
        setBonuses(5000);
        EXPECT_EQ(shown(), cheap);
    };
    setBonuses(5000);
    openBarracks();
    chooseFirst();
    check(TRAINING, "btn_train", "wt_costs");
    tap(TRAINING, "btn_promote");
    check(PROMOTION, "btn_train", "wt_costs");
    back();
    back();
    tapBuilding(landOf(BUILD_TYPE::Hospital), BUILD_OPT_TYPE::Cure);
    check(HOSPITAL, "btn_treat", "wt_costs");
}

// An enemy robs him while he is being asked.
TEST_F(ArmyScreens, WhoIsRobbedWhileHeIsAskedHearsTheNewPriceBeforeHePays) {
    for (const char* command : {"army 1001 100", "army 1301 100", "wound 50", "money 5 50000", "science 6"})
        gm(command);
    // Leaves the same amount of all four resources. The safe stores are emptied too, or they would
    // still cover part of the price.
    const auto rob = [this](std::int64_t left) {
        King& king = player().state<King>();
        for (const int safe : {KING_SAFE_WOOD, KING_SAFE_FOOD, KING_SAFE_STONE, KING_SAFE_IRON}) king.set(safe, 0);
        for (const int loot : {KING_UNSAFE_WOOD, KING_UNSAFE_FOOD, KING_UNSAFE_STONE, KING_UNSAFE_IRON})
            king.set(loot, left);
        settle();
    };
    // Each case walks from the city to a coin button and stops with the question open and
    // unanswered.
    struct Case {
        const char* what;
        std::function<void()> ask;
    };
    const Case cases[] = {{"training",
                           [this] {
                               openBarracks();
                               tap(TRAINING, "btn_coin");
                           }},
                          {"promoting",
                           [this] {
                               openBarracks();
                               chooseFirst();
                               tap(TRAINING, "btn_promote");
                               tap(PROMOTION, "btn_coin");
                           }},
                          {"treating",
                           [this] {
                               tapBuilding(landOf(BUILD_TYPE::Hospital), BUILD_OPT_TYPE::Cure);
                               tap(HOSPITAL, "btn_coinTreat");
                           }},
                          {"building",
                           [this] {
                               tapBuilding(landOf(BUILD_TYPE::King), BUILD_OPT_TYPE::LevelUp);
                               tap("BuildLevUpView", "btn_levupNow");
                           }},
                          {"research", [this] {
                               tapBuilding(landOf(BUILD_TYPE::Academy), BUILD_OPT_TYPE::Search);
                               run(0.5f);
                               tap("ScienceView", "btn_tree4");
                               tap("ScienceInfoView", "science40007");
                               tap("ScienceUplevel", "btn_atOnce");
                           }}};
    for (const Case& c : cases) {
        SCOPED_TRACE(c.what);
        // Plenty of resources keeps the first price low. Robbed of them before he agrees, the
        // player would have to pay for more with coins, so his consent to the old price must not
        // count.
        rob(2'000'000);
        c.ask();
        const std::string first = question();
        const std::int64_t coins = kingData().coin;
        rob(0);
        confirm();
        run(0.5f);
        const std::string second = question();
        // Without a second question the next confirm() would have nothing to answer, so the test
        // stops here.
        ASSERT_NE(second, "");
        EXPECT_NE(second, first);
        // The first consent has cost nothing. Only the second pays, and its question must name the
        // very sum that is taken.
        EXPECT_EQ(kingData().coin, coins);
        confirm();
        EXPECT_THAT(second, HasSubstr(std::to_string(coins - kingData().coin)));
        EXPECT_LT(kingData().coin, coins);
        // The next case begins in the city, so whatever pages this one has left open are closed.
        game->UI.closeAllDialogOpenUI();
        run(0.5f);
    }
}

TEST_F(ArmyScreens, TheDrillGroundShowsThemAllAndAnswersOneTapInTwoSeconds) {
    for (const char* command : {"army 1001 9000", "army 1101 2000", "army 1201 5000", "army 1301 500"}) gm(command);
    EXPECT_EQ(drillGround().getFigureNum(BUILD_TYPE::FootArmy), 144);
    EXPECT_EQ(drillGround().getFigureNum(BUILD_TYPE::Chariot), 5);
    auto& scene = ctrl<SceneController>();
    const nx::Vec2 figure = *drillGround().getCurSquarePt(BUILD_TYPE::Archer);
    // The square is brought to the middle of the screen first, because tapAt takes a point on the
    // screen, which depends on where the scene is scrolled.
    scene.setScreenCenterInMainCityPt(figure);
    run(0.5f);
    look("drill-ground");
    // The taps fall at about 0, 1 and 2.5 seconds. The second comes within two seconds of the
    // first and is ignored, the third is late enough, so two messages are sent.
    for (const float pause : {1.f, 1.5f, 0.f}) {
        tapAt(scene.getScreenPtByScenePt(figure));
        run(pause);
    }
    EXPECT_EQ(messages.count<CS_CLICK_DRILL_GROUND>(), 2);
    // Another player enters in the same program, and the figures of the first must not linger on
    // his ground.
    leaveGame();
    enterGame("another");
    EXPECT_EQ(drillGround().getFigureNum(BUILD_TYPE::FootArmy), 0);
}

}  // namespace
}  // namespace corvanth
