// Formations and the war flag, by taps.
#include "package/land/building/model/BuildModel.h"
#include "package/land/building/model/vo/CityBuildBaseVo.h"
#include "package/wars/warflag/WarFlagController.h"
#include "tests/game/marches/PlayedMarches.h"

namespace corvanth {
namespace {

using namespace SceneDefine;

constexpr const char *FLAG = "WarFlagView", *EDITOR = "WarFlagSetTeamerView";
constexpr int GUAN_YU = 5001;

// The numbers in the tests rest on the stock given here: 400 of one soldier kind, 300 of another,
// and the hero 5001.
struct Formations : PlayedMarches {
    Formations() {
        for (const char* command : {"city 10", "army 1001 400", "army 1101 300", "hero 5001 20"}) gm(command);
        Game->UI.closeAllDialogOpenUI();
    }
    void openFlag() { tapBuilding(landOf(BUILD_TYPE::WarFlag), BUILD_OPT_TYPE::ArmyDetail); }
    void enter(int index, std::string_view count) { type(widget(row(EDITOR, "pgv1", index), "lab_num"), count); }
    std::string total() { return text(EDITOR, "lab_total"); }
    static int limit() { return static_cast<int>(kingData().getAttrValue(KING_FIGHT_ARMY_NUM)); }
};

TEST_F(Formations, OneIsSavedAndBeatsAMonsterAfterTheNextLogin) {
    openFlag();
    tap(FLAG, "btn_ok");
    EXPECT_FALSE(widget(EDITOR, "btn_save").getEnabled());
    tap(row(EDITOR, "wt_formations", 1));
    tap(EDITOR, "wt_lead1");
    tapText("HeroChooseView", "关羽");
    tap("HeroChooseView", "btn_ok");
    // 9999 is cut to the 400 in stock, so the total is 400 + 120 = 520, and the first row shows
    // its hint of the maximum.
    enter(0, "9999"), enter(1, "120");
    EXPECT_TRUE(total().starts_with("520/"));
    EXPECT_TRUE(shows(row(EDITOR, "pgv1", 0), "lab_maxtips"));
    tap(EDITOR, "cb_recommond");
    look("WarFlagSetTeamerView-filled");
    tap(EDITOR, "wt_attributes");
    EXPECT_TRUE(isOpen("TroopAttrDetailView"));
    back();
    tap(EDITOR, "btn_save");
    EXPECT_EQ(lastToast(), "编队已保存");
    EXPECT_FALSE(widget(EDITOR, "btn_save").getEnabled());
    // Tapping the formation again loads the saved one, so the 7 is gone and the total is back at
    // 520.
    enter(1, "7");
    tap(row(EDITOR, "wt_formations", 1));
    EXPECT_TRUE(total().starts_with("520/")) << "what was not saved is dropped";
    EXPECT_TRUE(screen(EDITOR).isChecked("cb_recommond"));

    // After a new login the 520 soldiers and the hero that march out below have to come from what
    // the server kept.
    leaveGame();
    enterGame();
    enterWorld();
    tapTile(plant(Search_Type::MONSTER));
    tap("MonsterInfoView", "btn_attack");
    tap(row(SETUP, "wt_formations", 1));
    tap(SETUP, "btn_start");
    EXPECT_EQ(ownMarch().getSoldierNum(), 520);
    EXPECT_EQ(messages.last<CS_WORLD_MARCH>().hero_id1, GUAN_YU);
    finishLeg();
    tap("BattleResultView", "wt_bottom");
    until([&] { return isOpen("EmailFightMonsterView"); });
}

TEST_F(Formations, ADroppedLineTakesNothingFromTheEditor) {
    openFlag();
    tap(FLAG, "btn_ok");
    tap(row(EDITOR, "wt_formations", 1));
    enter(0, "123");
    dropLine();
    EXPECT_TRUE(total().starts_with("123/"));
    tap(EDITOR, "btn_save");
    // Row 1 stands for id 2, so the choice of formation has outlived the reconnection too, not
    // just the count.
    EXPECT_EQ(messages.last<CS_SAVE_FORMATION>().id, 2);
}

TEST_F(Formations, CountsAreCutToTheStockOnOpeningAndToTheLimitOnChanging) {
    gm("army 1001 " + std::to_string(limit()));
    // Asks the server directly, because the editor would cut such counts; the dropped line then
    // makes the client fetch the formation.
    ASSERT_TRUE(player().ask(CS_SAVE_FORMATION{1, 0, {}, {{SHIELDS, limit()}, {RIDERS, 5000}, {CARTS, 9}}}));
    dropLine();
    openFlag();
    tap(FLAG, "btn_ok");
    // On opening, the 5000 riders are cut to the 300 in stock, and the carts, of which there are
    // none, get no row. The total may stand above the limit until a count is changed: with a limit
    // of 1000 it reads 1300/1000, and the tap brings the first row to 1000 - 300 = 700.
    EXPECT_EQ(rowCount(EDITOR, "pgv1"), 2);
    EXPECT_EQ(total(), std::to_string(limit() + 300) + "/" + std::to_string(limit()));
    tap(row(EDITOR, "pgv1", 0), "btn_add");
    EXPECT_EQ(text(row(EDITOR, "pgv1", 0), "lab_num"), std::to_string(limit() - 300));
}

TEST_F(Formations, ThoseThatAVipLevelOpensAreFetched) {
    EXPECT_EQ(messages.count<CS_GET_FORMATION>(), 3u);
    openFlag();
    tap(FLAG, "btn_ok");
    enter(0, "123");
    tap(EDITOR, "btn_more");
    look("WarFlagSetTeamerView-more");
    tapText(EDITOR, "编队5");
    EXPECT_THAT(question(), HasSubstr("贵族1即可"));
    decline();
    gm("vip 1000000");
    ASSERT_GE(ctrl<WarFlagController>().getTeamNum(), 5);
    // Three were fetched at login and the count now equals the number of formations, so those that
    // were there are not asked for again: with five it is 3 + 2, not 3 + 5.
    EXPECT_EQ(messages.count<CS_GET_FORMATION>(), std::size_t(ctrl<WarFlagController>().getTeamNum()));
    EXPECT_TRUE(total().starts_with("123/")) << "the draft stays, though the one that he had to decline has come";
}

TEST_F(Formations, TheServerKeepsNoneThatTheEditorCouldNotMake) {
    const std::vector<pt_army_data> some{{SHIELDS, 10}};
    // In order: an id beyond the three open formations, one hero in two places, a hero that the
    // fixture did not give, a negative count, and a soldier kind that it did not give either.
    for (const CS_SAVE_FORMATION& wrong : {CS_SAVE_FORMATION{4, 0, {}, some},
                                           {1, 0, {GUAN_YU, GUAN_YU}, some},
                                           {1, 0, {5005}, some},
                                           {1, 0, {}, {{SHIELDS, -1}}},
                                           {1, 0, {}, {{1401, 1}}}})
        EXPECT_FALSE(player().ask(wrong));
    dropLine();
    EXPECT_FALSE(model<WarFlagModel>().getTeamSetting(1)->isModefy());
}

// Uses the plain fixture, since Formations would bring soldiers and a hero.
TEST_F(PlayedMarches, TheWarFlagOfAnEmptyCitySaysSoUnderEachHeading) {
    gm("city 10");
    tapBuilding(landOf(BUILD_TYPE::WarFlag), BUILD_OPT_TYPE::ArmyDetail);
    EXPECT_THAT(rowTexts(FLAG, "lv_city"), ElementsAre("守城武将", "还没有武将守城", "城中士兵：0", "城中没有士兵",
                                                       HasSubstr("城中陷阱：0/"), "城中没有陷阱"));
    look("WarFlagView-nobody");
}

TEST_F(Formations, TheWarFlagTellsWhereTheArmyIs) {
    for (const int kind : {1002, 1003, 1004, 1005}) gm("army " + std::to_string(kind) + " 10");
    openFlag();
    // 400 + 300 + 4 * 10 = 740. The six kinds share three rows of the list below.
    EXPECT_EQ(text(FLAG, "wt1/lab_value"), "740");
    EXPECT_THAT(rowTexts(FLAG, "lv_city"),
                ElementsAre("守城武将", "还没有武将守城", "城中士兵：740", HasSubstr("10"), HasSubstr("400"),
                            HasSubstr("300"), HasSubstr("城中陷阱：0/"), "城中没有陷阱"));
    look("WarFlagView-city");
    tap(FLAG, "tab2");
    run(0.3f);
    EXPECT_TRUE(shows(FLAG, "wt_noMarches"));
    look("WarFlagView-no-marches");

    const int field = idOf(plant(Search_Type::FOOD));
    sendMsg(CS_WORLD_MARCH{.id = field, .type = 1, .hero_id1 = GUAN_YU, .army_list = {{RIDERS, 250}}});
    settle();
    back();
    openFlag();
    // The 250 riders on the march still count, so the total stays 740 although they have left the
    // city.
    EXPECT_EQ(text(FLAG, "wt1/lab_value"), "740");
    EXPECT_TRUE(text(FLAG, "wt3/lab_value").starts_with("1/"));
    drag(widget(FLAG, "pgv1"), {-300, 0});
    run(0.5f);
    EXPECT_THAT(rowTexts(FLAG, "lv_marches"), ElementsAre(HasSubstr("兵力 250"), HasSubstr("关羽"), HasSubstr("250")));
    look("WarFlagView-marches");
    tap(row(FLAG, "lv_marches", 2), "wt_soldier");
    EXPECT_TRUE(isOpen("ArmyDetailView"));
}

}  // namespace
}  // namespace corvanth
