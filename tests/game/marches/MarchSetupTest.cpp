// The march setup: whom it takes, how many it allows, what it reckons and what it sends.
#include "package/land/army/ArmyController.h"
#include "package/land/world/model/vo/MonsterVo.h"
#include "package/land/world/model/vo/ResourceVo.h"
#include "package/wars/mapmenus/PopupController.h"
#include "package/wars/mapmenus/model/MarchPlan.h"
#include "package/wars/war/model/WarModel.h"
#include "protocol/MiniProgramProtocol.h"
#include "server/features/army/Army.h"
#include "server/features/king/Bonuses.h"
#include "server/features/king/King.h"
#include "tests/game/marches/PlayedMarches.h"

namespace corvanth {
namespace {

using namespace SceneDefine;

// Tests the page on which a march is put together, and the plan behind it. The fixture puts 300
// men of three kinds in the city and names one tile, on which the tests place a field, a band or a
// city through the client's store. Soldiers and bonuses change on the server's side, so settle()
// has to run before the client reckons with them. The early tests ask a MarchPlan directly; the
// later ones work the page and check what it shows or the CS_WORLD_MARCH that it sends.
struct MarchSetup : PlayedMarches {
    static constexpr int GUAN_YU = 5001, ZHAO_YUN = 5006;
    const TilePos spot{100, 100};

    MarchSetup() {
        for (const char* command : {"army 1001 300", "army 1101 300", "army 1301 300"}) gm(command);
    }

    // Sets the whole list for BonusSource::Events, so bonuses from an earlier call that are still
    // wanted must be passed again.
    void give(Bonuses::List bonuses) {
        player().state<Bonuses>().set(BonusSource::Events, std::move(bonuses));
        settle();
    }
    // Clears the earlier bonus before it reads the limit, or the old difference would be reckoned
    // in twice. Where the limit is 500 without bonuses, limitTo(400) gives -100.
    void limitTo(int soldiers) {
        give({});
        give({{KING_FIGHT_ARMY_NUM, soldiers - kingData().getAttrValue(KING_FIGHT_ARMY_NUM)}});
    }

    // The field must be in the store before its amount can be set, because the amount is written
    // into the client's own record. An amount of 0 counts as not known.
    SceneBaseVo& stone(int amount) {
        store().updateOneResInfo(field(spot, RESOURCE_TYPE::STONE));
        store().getWorldObjVoById<ResourceVo>(idOf(spot))->setCurResNum(amount);
        return *store().getWorldObjVoById(idOf(spot));
    }
    SceneBaseVo& band(int tid = MONSTER) {
        store().updateOneMonsterInfo(monster(spot, tid));
        return *store().getWorldObjVoById(idOf(spot));
    }
    void open(SceneBaseVo& target) { ctrl<PopupController>().openSelectSoldierView(target); }
};

TEST_F(MarchSetup, TakesJustEnoughCarriersForAField) {
    // A load bonus of 1000 is 10%, the factor 1.1 below. The raised limit keeps the number of
    // carriers from being cut short by anything but the field.
    give({{KING_ARMY_LOAD, 1000}, {KING_FIGHT_ARMY_NUM, 5000}});
    const MarchPlan plan(MarchGoal(stone(1000), 0));
    EXPECT_EQ(plan.getCount(CARTS), 139);  // 1000 / 0.16 / 41 / 1.1
    EXPECT_EQ(plan.getTotal(), 139);
    // 139 * 41 * 1.1 is 6268.9, given as 6269, and at 0.16 that is 1003 of stone. One cart fewer
    // would bring only about 995, which is why the count is rounded up.
    EXPECT_EQ(plan.getLoad(), 6269);
    EXPECT_EQ(plan.getCarriedAmount(), 1003);

    EXPECT_EQ(MarchPlan(MarchGoal(stone(0), 0)).getTotal(),
              plan.getSoldiers().at(0).getInCityNum() + 300 + ctrl<ArmyController>().getArmyInNum(SHIELDS))
        << "an amount that is not known takes everybody";
}

TEST_F(MarchSetup, ReckonsPowerByWeightsAndTimeByTheSlowest) {
    give({{KING_SHIELD_ATTACK, 500}});
    MarchPlan plan(MarchGoal(band(), 0));
    // Heroes add to the power, so the slots are emptied first and the numbers below come from
    // soldiers alone.
    for (int slot = 0; slot < MarchPlan::HERO_SLOTS; ++slot) plan.setHero(slot, 0);
    plan.clear();
    EXPECT_EQ(plan.getOdds(), Odds::Hopeless);
    plan.setCount(SHIELDS, 100);
    // The 100 shields weigh 140; 140 * 0.05 * 0.15 is 1.05, which becomes 2.
    EXPECT_EQ(plan.getPower(), 140 + 2);  // 5% of attack weighs 15%, and is rounded up
    EXPECT_EQ(plan.getOdds(), Odds::Crushing);

    gm("hero 5001 20");
    plan.setHero(1, GUAN_YU);
    EXPECT_GT(plan.getPower(), 142) << "a deputy counts without a leader";

    plan.setCount(RIDERS, 10);
    // Carts must be out of the march, or their speed could be the one that counts. Of riders and
    // shields the shields are the slower.
    plan.setCount(CARTS, 0);
    EXPECT_EQ(plan.getSpeed(), ArmySoldierBaseVo(SHIELDS).getMarchSpeed());
    const int plain = plan.getSeconds();
    // 10000 is 100%, so the speed doubles and the time halves; the tolerance of 1 takes up the
    // rounding to whole seconds.
    give({{KING_MONSTER_MARCH_SPEED, 10000}});
    EXPECT_NEAR(plan.getSeconds(), plain / 2, 1);
}

TEST_F(MarchSetup, RoomForAidLimitsOneMarchOnly) {
    store().updateMapPlayerMainInfo(city(spot));
    SceneBaseVo& target = *store().getWorldObjVoById(idOf(spot));
    target.setAidMaxNum(120);
    MarchPlan plan(MarchGoal(target, 0));
    EXPECT_EQ(plan.getTotal(), 120);
    // Other kinds already fill the 120 places, so setCount finds no room and gives back 0 as the
    // number that riders really got.
    EXPECT_EQ(plan.setCount(RIDERS, 50), 0);
    // The room set on the target served the first plan; a second plan for the same target is back
    // to a larger limit.
    EXPECT_GT(MarchPlan(MarchGoal(target, 0)).getLimit(), 120);
}

TEST_F(MarchSetup, CountsFollowTheFingerWithinTheLimit) {
    limitTo(400);
    open(band());
    EXPECT_EQ(text(SETUP, "rlab_count"), "400/400");
    tap(SETUP, "btn_clear");
    EXPECT_EQ(text(SETUP, "btn_start"), "出征 00:00");
    EXPECT_FALSE(widget(SETUP, "btn_start").getEnabled());

    type(widget(row(SETUP, "lv_soldiers", 0), "lab_num"), "250");
    // The slider is pulled to its end, yet 250 of the 400 places are taken, so only 150 of the 300
    // men fit. One tap on the minus button then makes the total 399.
    slide(widget(row(SETUP, "lv_soldiers", 1), "sl_num"), 1);
    EXPECT_EQ(text(row(SETUP, "lv_soldiers", 1), "lab_num"), "150");
    tap(row(SETUP, "lv_soldiers", 1), "btn_sub");
    EXPECT_EQ(text(SETUP, "rlab_count"), "399/400");

    tap(SETUP, "btn_rule");
    tapText("TroopSelectTypeView", "等级优先");
    EXPECT_EQ(text(SETUP, "rlab_count"), "399/400") << "the rule in force changes nothing";
    tap(SETUP, "btn_rule");
    // A different rule discards the numbers set by hand and fills the march again, so the first
    // row is back at its full 300.
    tapText("TroopSelectTypeView", "速度优先");
    EXPECT_EQ(text(row(SETUP, "lv_soldiers", 0), "lab_num"), "300");

    tap(SETUP, "btn_addLimit");
    tap("UseBuffItemView", "wt_buff");
    gm("item 122001 1");
    tap(row("UseBuffItemView", "lv_items", 0), "btn_use");
    EXPECT_THAT(text("UseBuffItemView", "lab_time"), HasSubstr("出征上限提升剩余"));
    look("UseBuffItemView-running");
    back();
    EXPECT_TRUE(shows(SETUP, "img_limitBuff"));
    EXPECT_NE(text(SETUP, "rlab_count"), "400/400");
}

TEST_F(MarchSetup, OverAFallenLimitOnlyTheMinusButtonGoesOneByOne) {
    limitTo(400);
    open(band());
    // The limit falls while the page is open with 400 chosen. Nobody is taken off for that, and
    // the minus button still goes down by just one, to 399.
    limitTo(300);
    tap(row(SETUP, "lv_soldiers", 0), "btn_sub");
    EXPECT_EQ(text(SETUP, "rlab_count"), "399/300");
    const int chosen = std::stoi(text(row(SETUP, "lv_soldiers", 0), "lab_num"));
    // Typing one less would make 398, still over the limit, so a typed number is cut until the
    // total is 300.
    type(widget(row(SETUP, "lv_soldiers", 0), "lab_num"), std::to_string(chosen - 1));
    EXPECT_EQ(text(SETUP, "rlab_count"), "300/300");
}

TEST_F(MarchSetup, AFormationBringsWhatTheCityHas) {
    gm("hero 5001 20"), gm("hero 5006 20");
    // The formation asks for 500 riders where the city has 300, and leaves the first hero slot
    // empty. Both must show in the order at the end.
    hear(SC_GET_FORMATION{.id = 2, .hero_list = {0, ZHAO_YUN}, .army_list = {{RIDERS, 500}, {CARTS, 20}}});
    open(band());
    tap(row(SETUP, "wt_formations", 0));
    EXPECT_THAT(question(), HasSubstr("还没有士兵"));
    decline();
    tap(SETUP, "btn_more");
    look("TroopSelectSoldierView-formations");
    back();  // from the panel, not from the page
    tap(SETUP, "btn_more");
    tapText(SETUP, "编队5");
    EXPECT_THAT(question(), HasSubstr("贵族1即可免费获得1个新编队"));
    decline();

    tap(row(SETUP, "wt_formations", 1));
    EXPECT_THAT(lastToast(), HasSubstr("数量不足"));
    EXPECT_EQ(text(SETUP, "btn_more"), "编队2");
    // The band disappears from the store while the page is open, so the order below can only get
    // its id from what the page holds itself.
    store().removeOneInfoById(idOf(spot));  // the setup keeps its target
    tap(SETUP, "btn_start");
    const auto order = messages.last<CS_WORLD_MARCH>();
    EXPECT_EQ(order.id, idOf(spot));
    EXPECT_EQ(order.hero_id1, 0);
    EXPECT_EQ(order.hero_id2, ZHAO_YUN);
    ASSERT_EQ(order.army_list.size(), 2u);
    // The 500 riders wanted are cut to the 300 at home; the 20 carts are there and make the second
    // entry.
    EXPECT_EQ(order.army_list[0].num, 300);
}

TEST_F(MarchSetup, AFormationThatHeWentToUnlockIsOpenWhenHeComesBack) {
    open(band());
    tap(row(SETUP, "wt_formations", 3));
    confirm();
    EXPECT_TRUE(isOpen("VipView"));
    gm("vip 60");
    // The row loses its lock after the new level arrives, without the test opening the page again.
    EXPECT_FALSE(shows(row(SETUP, "wt_formations", 3), "img_lock"));
}

TEST_F(MarchSetup, WhoHasFallenMeanwhileIsNotOrdered) {
    open(band());
    EXPECT_EQ(text(SETUP, "rlab_count"), "500/500");
    // Leaves 50 of each kind at home. Only two kinds were needed to fill the 500 places, so two
    // are cut to 50 and the total is 100; the third is not called in to fill the gap.
    player().state<Army>().loseAtHome({{SHIELDS, 250}, {RIDERS, 250}, {CARTS, 250}});
    settle();
    EXPECT_EQ(text(SETUP, "rlab_count"), "100/500");
    tap(SETUP, "btn_start");
    for (const pt_army_data& kind : messages.last<CS_WORLD_MARCH>().army_list) EXPECT_EQ(kind.num, 50) << kind.id;
}

TEST_F(MarchSetup, WhoComesHomeStandsBelowTheRowsThatHeSees) {
    open(band());
    std::vector<std::string> rows = rowTexts(SETUP, "lv_soldiers");
    gm("army 1003 50");
    // The newcomers are added last and with 0 chosen, so neither the rows under his finger nor his
    // numbers move.
    rows.push_back("2 2级盾兵 0");
    EXPECT_EQ(rowTexts(SETUP, "lv_soldiers"), rows);
    tap(SETUP, "btn_clear");
    // The first tap empties the march and the second fills it again by the rule, which now puts
    // the newcomers at the top.
    tap(SETUP, "btn_clear");
    EXPECT_EQ(rowTexts(SETUP, "lv_soldiers").at(0), "2 2级盾兵 50") << "the rule chooses anew";
}

TEST_F(MarchSetup, WarnsOfAStrongerBandAndOfMissingEnergy) {
    open(band(MONSTER + 19));
    tap(SETUP, "btn_start");
    EXPECT_THAT(question(), HasSubstr("恐难取胜"));
    decline();
    EXPECT_TRUE(isOpen(SETUP));

    player().state<King>().set(KING_ENERGY, 1);
    settle();
    EXPECT_THAT(text(SETUP, "rlab_energy"), testing::StartsWith("1/"));
    tap(SETUP, "btn_start");
    // Which of the two views comes up is left open; what counts is that one of them does and that
    // no march is ordered.
    EXPECT_TRUE(isOpen("TipsGetPowrByCoinView") || isOpen("TipsGetPowrByItemView"));
    EXPECT_EQ(messages.count<CS_WORLD_MARCH>(), 0u);
}

TEST_F(MarchSetup, WhoLeavesTheCityLeavesThePage) {
    open(band());
    const std::vector<std::string> rows = rowTexts(SETUP, "lv_soldiers");
    ASSERT_EQ(rows.size(), 3u);
    auto& typed = widget<nx::EditBox>(row(SETUP, "lv_soldiers", 1), "lab_num");
    // The number is typed but not finished, so the field is still being edited when the row above
    // it goes.
    typed.startEditing();
    typed.setText("7");
    // A fresh plan for the same target lists the soldiers in the page's order, which gives the id
    // behind the first row.
    const int first = MarchPlan(MarchGoal(band(), 0)).getSoldiers().at(0).getID();
    player().state<Army>().loseAtHome({{first, 300}});
    settle();
    ASSERT_EQ(rowCount(SETUP, "lv_soldiers"), 2);
    EXPECT_EQ(text(row(SETUP, "lv_soldiers", 0), "lab_num"), "7") << "he has typed it for that row";
    EXPECT_EQ(text(row(SETUP, "lv_soldiers", 1)), rows.at(2));
}

TEST_F(MarchSetup, AFingerOnASliderCountsNobodyWhoTakesItsPlace) {
    open(band());
    tap(SETUP, "btn_clear");
    const int first = MarchPlan(MarchGoal(band(), 0)).getSoldiers().at(0).getID();
    const nx::Widget& slider = widget(row(SETUP, "lv_soldiers", 1), "sl_num");
    // The end of the slider is worked out before the hold begins, because the rows move up while
    // the finger is down.
    hold(slider, 0.1f, [&, end = slider.toWorld({slider.getWidth(), slider.getHeight() / 2})] {
        player().state<Army>().loseAtHome({{first, 300}});
        settle();
        engine->touch(nx::TouchPhase::MOVED, {{0, end}});
    });
    // The held kind has moved up a row and keeps the 150, half of its 300. The move to the end
    // must not give the kind that now lies under the finger anything.
    EXPECT_EQ(text(row(SETUP, "lv_soldiers", 0), "lab_num"), "150");
    EXPECT_EQ(text(row(SETUP, "lv_soldiers", 1), "lab_num"), "0");
}

TEST_F(MarchSetup, JoiningARallyKeepsToItsRoomAndLeavesFromTheWorld) {
    pt_march_info leader = march(7, FRIEND, spot, {120, 120}, 1);
    // A rally's leader carries his own march id as the team id; the joining order later names the
    // rally by that id.
    leader.state = MARCH_STATE::WAIT_TEAM, leader.team_id = leader.march_id, leader.target_tid = ELITE;
    leader.troops_list = {{.player_id = FRIEND, .army_list = {{SHIELDS, 900}}}};
    // 900 of the 1000 places are taken, so the page may offer 100, whatever the lord's own limit
    // is.
    model<WarModel>().setTeamTroopInfo(TeamDataVo({.max_limit = 1000, .marchList = {leader}}));
    const auto rally = std::make_shared<MarchVo>();
    rally->initVo(leader);
    open(*rally);
    EXPECT_EQ(text(SETUP, "rlab_count"), "100/100");

    tap(SETUP, "btn_start");
    EXPECT_THAT(question(), HasSubstr("赶不上"));
    confirm();
    EXPECT_FALSE(isOpen(SETUP));
    // The order goes out only once the world has been entered, so the test waits for it rather
    // than reading it at once.
    until([&] { return messages.count<CS_WORLD_MARCH>() > 0; });
    EXPECT_TRUE(scene().isInWorld());
    const auto order = messages.last<CS_WORLD_MARCH>();
    EXPECT_EQ(order.type, MARCH_TYPE::TEAM_JOIN);
    // A joiner marches to the tile from which the leader sets out, not to the leader's target at
    // 120, 120; the rally itself goes in value.
    EXPECT_EQ(order.id, idOf(spot));
    EXPECT_EQ(order.value, leader.march_id);
}

}  // namespace
}  // namespace corvanth
