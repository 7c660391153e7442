// The panels over the world map, the search, and the overview of the realm.
#include "package/common/gamesetting/model/GameSettingModel.h"
#include "package/wars/mapmenus/PopupController.h"
#include "server/features/king/King.h"
#include "server/features/realm/PlayerCity.h"
#include "server/features/realm/Wilds.h"
#include "tests/game/marches/PlayedMarches.h"

namespace corvanth {
namespace {

using namespace SceneDefine;

constexpr const char *COORDS = "MainUICoordsView", *SEARCH = "SearchView", *OVERVIEW = "OverviewView";

// Tests drive the panels by finger and read results from two sides: the widgets on screen, and the
// last CS_WORLD_SEARCH that went out. The tuple of lastSearch compares type, level and count at
// once, so a mismatch in one of them is reported with the other two beside it.
struct WorldPanels : PlayedMarches {
    // An empty kind taps no row, so the panel searches for whatever it has selected by itself.
    // That is how a test repeats a search or takes the preselected kind.
    void search(std::string_view kind) {
        Game->UI.closeAllDialogOpenUI();  // "nothing found"
        tap(SIDE, "btn_search");
        if (!kind.empty()) tap(row(SEARCH, "lv_searchTypeList", kind));
        tap(SEARCH, "btn_search");
    }
    std::tuple<int, int, int> lastSearch() {
        const auto asked = messages.last<CS_WORLD_SEARCH>();
        return {asked.type, asked.level, asked.count};
    }
};

TEST_F(WorldPanels, TheSameSearchAsksForTheNextNearest) {
    enterWorld();
    // The rows build on each other and must keep their order. The same kind twice counts 1, then
    // 2; wood starts again at 1. Going back to food gives 1 and not 3, so a count does not outlive
    // a change of kind.
    for (const auto& [kind, type, count] : {std::tuple{"", Search_Type::FOOD, 1},
                                            {"", Search_Type::FOOD, 2},
                                            {"伐木场", Search_Type::WOOD, 1},
                                            {"农田", Search_Type::FOOD, 1}}) {
        search(kind);
        EXPECT_EQ(lastSearch(), std::tuple(int(type), 6, count)) << kind;
    }
    Game->UI.closeAllDialogOpenUI();
    tap(SIDE, "btn_search");
    tap(row(SEARCH, "lv_searchTypeList", "铁矿"));
    // The toast has to be read before the next tap, for every tap clears it.
    EXPECT_EQ(lastToast(), "王城达到15级后解锁铁矿");
    tap(row(SEARCH, "lv_searchTypeList", "野怪"));
    // 99 lies above what may be searched; the message below must carry getMaxMonsterLv() instead.
    type(SEARCH, "editNum", "99");
    tap(SEARCH, "cb_normal");  // the last tick goes to the other box
    look("SearchView-monsters");
    tap(SEARCH, "btn_search");
    EXPECT_EQ(lastSearch(), std::tuple(int(Search_Type::ACITIVITY_MONSTER), store().getMaxMonsterLv(), 1));
}

TEST_F(WorldPanels, TheSearchKeepsItsLevelWhateverAWinUnlocks) {
    enterWorld();
    // One panel state runs through the three rows. With 3 unlocked and nothing typed the level is
    // 1; with 4 unlocked a 4 is typed and sent; with 5 unlocked nothing is typed and 4 must stay,
    // neither rising to 5 nor falling back to 1.
    for (const auto& [unlocked, typed, level] : {std::tuple{3, "", 1}, {4, "4", 4}, {5, "", 4}}) {
        player().state<King>().set(KING_MONSTER_MAX_LV, unlocked);
        Game->UI.closeAllDialogOpenUI();
        tap(SIDE, "btn_search");
        tap(row(SEARCH, "lv_searchTypeList", "野怪"));
        // Tests the first character: an empty string leaves the box alone, so that its remembered
        // level is what gets sent.
        if (*typed) type(SEARCH, "editNum", typed);
        tap(SEARCH, "btn_search");
        EXPECT_EQ(messages.last<CS_WORLD_SEARCH>().level, level) << "with " << unlocked << " unlocked";
    }
}

TEST_F(WorldPanels, TypedCoordinatesLeadAwayAndTheMarkerLeadsHome) {
    enterWorld();
    EXPECT_FALSE(shows(COORDS, "wt_dirNode"));
    tap(COORDS, "wt_coordsTop");
    EXPECT_EQ(text("InputCoordsView", "lab_xTxt"), std::to_string(home().x));
    // The box corrects itself when the typing ends: 500 becomes 380 before anything is confirmed.
    type("InputCoordsView", "lab_xTxt", "500");
    EXPECT_EQ(text("InputCoordsView", "lab_xTxt"), "380");
    // Nine tiles along each axis make a distance of sqrt(81 + 81) = 12.7, which the marker shows
    // rounded as 13. The view then lies at greater x than home, which puts the marker at the left
    // edge.
    type("InputCoordsView", "lab_xTxt", std::to_string(home().x + 9));
    type("InputCoordsView", "lab_yTxt", std::to_string(home().y - 9));
    tap("InputCoordsView", "btn_ok");
    EXPECT_EQ(scene().getCurrentCenterDisplayerPos(), near(9, -9));
    EXPECT_EQ(text(COORDS, "lab_distanceNum"), "13");
    EXPECT_LT(widget(COORDS, "wt_dirNode").getX(), 100) << "home lies to the left";
    look("MainUICoordsView-away");
    tap(COORDS, "img_circleBg");
    EXPECT_TRUE(scene().isSelfInScreen());
    EXPECT_FALSE(shows(COORDS, "wt_dirNode"));

    dropLine();
    // The room is sought about 40 tiles from home, so that going there takes home off the screen
    // and brings the marker. value() throws if no place of a city's size is free within the
    // search.
    const TilePos room = server.world().state<Wilds>().findRoom(near(40, 0), 3, PlayerCity::SIZE).value();
    scene().gotoTilePoint(room);
    run(0.5f);
    EXPECT_TRUE(shows(COORDS, "wt_dirNode"));
    // From here on the test sends the camera nowhere. Home itself moves to the tile in view, and
    // the marker has to notice that and go.
    dropLine([&] { moveCity(player(), room); });
    run(0.5f);
    EXPECT_TRUE(scene().isSelfInScreen());
    EXPECT_FALSE(shows(COORDS, "wt_dirNode"));
}

TEST_F(WorldPanels, TheMarkerComesAndGoesWithAPinch) {
    enterWorld();
    scene().setWorldSceneScaleDelta(-1);
    // Walks diagonally away from home until it leaves the wide view. The counter is raised after
    // each step, so it ends one past the first offset that lost home: if offset 7 loses it, steps
    // is 8, and steps - 2 = 6 is the last offset that still shows it.
    int steps = 0;
    while (scene().isSelfInScreen()) scene().gotoTilePoint(near(steps, steps)), ++steps;
    scene().gotoTilePoint(near(steps - 2, steps - 2));
    ASSERT_FALSE(shows(COORDS, "wt_dirNode"));
    // The camera keeps its tile; only the scale changes. At the rim of the wide view home drops
    // out of the closer one, so the marker must follow the scale as well as the position.
    scene().setWorldSceneScaleDelta(1);
    EXPECT_TRUE(shows(COORDS, "wt_dirNode"));
    scene().setWorldSceneScaleDelta(-1);
    EXPECT_FALSE(shows(COORDS, "wt_dirNode"));
}

TEST_F(WorldPanels, TheMarkerStandsBesideTheMarches) {
    enterWorld();
    std::vector<pt_march_info> marches;
    // Three marches fill three queue rows, each of which the marker could cover.
    for (const int id : {1, 2, 3}) marches.push_back(march(id, me(), home(), {12, 34}, 900));
    hear(SC_GET_PLAYER_MARCH_INFO{marches});
    // Six directions send the marker to different edges and corners of the screen.
    for (const auto& [x, y] : {std::pair{20, 0}, {0, 20}, {20, 20}, {20, -20}, {-20, 20}, {-20, -20}}) {
        scene().gotoTilePoint(near(x, y));
        run(1);
        ASSERT_TRUE(shows(COORDS, "wt_dirNode"));
        for (const int i : {0, 1, 2}) {
            const nx::Widget& node = widget(queueRow(i), "wt_queueNode");
            // The last of the widgets at a point is the topmost. Were the marker lying over the
            // row, it would come last here instead of the queue node. The point is 30 units in
            // from the left end at half height.
            const auto hearers = engine->widgets().widgetsAt(node.toWorld({30, node.getHeight() / 2}));
            EXPECT_EQ(hearers.back(), &node) << x << ' ' << y;
        }
    }
}

TEST_F(WorldPanels, TheBackKeyClosesAMenuBeforeItAsksWhetherToLeave) {
    enterWorld();
    auto& menus = ctrl<PopupController>();
    menus.openAreaMenu({0, 0}, near(1, 1));
    run(0.5f);
    ASSERT_TRUE(menus.isShowingMenu());
    // One key press may do one thing only: the first closes the menu and leaves question() empty,
    // the second finds no menu and brings the question.
    back();
    EXPECT_FALSE(menus.isShowingMenu());
    EXPECT_EQ(question(), "");
    back();
    EXPECT_NE(question(), "");
}

TEST_F(WorldPanels, TheQueueOffersEachMarchItsButtonAndFolds) {
    enterWorld();
    EXPECT_EQ(text(QUEUE, "wt_smallPanel"), "空闲队列 " + std::to_string(kingData().marchQueue));
    // After the 30 seconds passed below, 90 leaves 00:01:00, 3600 leaves 00:59:30 and 300 leaves
    // 00:04:30. Three states give three different buttons: speed up, recall and view.
    pt_march_info going = march(1, me(), home(), {12, 34}, 90), gathering = march(2, me(), home(), near(3, 0), 3600),
                  rallying = march(3, me(), home(), near(0, 3), 300);
    gathering.state = MARCH_STATE::ARRIVE, gathering.target_build_type = 2, gathering.target_build_sub_type = 2;
    rallying.state = MARCH_STATE::WAIT_TEAM;
    hear(SC_GET_PLAYER_MARCH_INFO{{going, gathering, rallying}});
    pass(30);
    EXPECT_THAT(rowTexts(QUEUE, "lv_lineList"),
                ElementsAre("前往(12:34) 00:01:00 加速", "采集中 00:59:30 撤回", "集结中 00:04:30 查看"));

    // Has to be on before the button is tapped, since the test expects the small panel beside the
    // row.
    model<GameSettingModel>().setGameSetting(SET::FAST_SPEEDUP, SET::ON);
    tap(queueRow(0), "wt_btnNode");
    look("FastSpeedUpView-beside");
    tap(row("FastSpeedUpView", "wt_items", 0));
    EXPECT_THAT(question(), HasSubstr("确定购买并使用吗"));
    // Declined so that nothing is bought and the question no longer lies over the queue, where the
    // next tap would find its row covered.
    decline();
    tap(queueRow(1), "wt_queueNode");
    EXPECT_EQ(scene().getCurrentCenterDisplayerPos(), near(3, 0));
    // Folding the queue must also take along the speed-up panel that was opened from it.
    tap(QUEUE, "img_hideNode");
    EXPECT_FALSE(isOpen("FastSpeedUpView"));
    EXPECT_FALSE(shows(QUEUE, "lv_lineList"));
    hear(SC_REMOVE_PLAYER_MARCH{Id64{1}});
    EXPECT_EQ(rowCount(QUEUE, "lv_lineList"), 2);
    EXPECT_TRUE(shows(QUEUE, "lv_lineList")) << "news unfold it";
}

TEST_F(WorldPanels, TheSpeedUpOfAMarchClosesWithItsLegAlsoForWhoIsInHisCity) {
    constexpr const char *DIALOG = "TroopSpeedUpView", *QUICK = "FastSpeedUpView";
    // Same route and length under another id, so only the id tells the two marches apart.
    const pt_march_info mine = march(1, me(), home(), {12, 34}, 900), next = march(2, me(), home(), {12, 34}, 900);
    pt_march_info sooner = mine, following = mine, homeward = mine;
    sooner.end_time = now() + 300;
    following.state = MARCH_STATE::FOLLOW_LEADER, homeward.state = MARCH_STATE::BACK;
    using News = std::vector<pt_march_info>;
    struct Case {
        const char *what, *panel;
        pt_march_info before;
        News news;
        bool stays;
    };
    // The large dialog stays through news of other marches, while the quick panel stands beside a
    // row and closes when another march shifts that row. Both survive an earlier arrival and close
    // when the march turns for home.
    const Case cases[] = {{"it is quicker", DIALOG, mine, {sooner}, true},
                          {"it turns", DIALOG, mine, {homeward}, false},
                          {"it followed a rally", DIALOG, following, {homeward}, false},
                          {"another sets out", DIALOG, mine, {next}, true},
                          {"it is quicker", QUICK, mine, {sooner}, true},
                          {"it turns", QUICK, mine, {homeward}, false},
                          {"another's line moves its own", QUICK, mine, {next}, false}};
    for (const auto& [what, panel, before, news, stays] : cases) {
        SCOPED_TRACE(std::string(panel) + ": " + what);
        Game->UI.closeAllDialogOpenUI();
        // All cases play in one game and begin with march id 1, so dialogs and list are reset
        // before each.
        hear(SC_GET_PLAYER_MARCH_INFO{});
        hear(SC_GET_PLAYER_MARCH_INFO{{before}});
        // The views are given the record held by the store, not the local copy in the table.
        MarchVo& own = *store().getSelfMarchInfoById(before.march_id);
        // Compares pointers, not letters. It works because the table holds DIALOG and QUICK
        // themselves; a literal with the same text need not be equal.
        panel == DIALOG ? ctrl<PopupController>().openSpeedUpView(own)
                        : ctrl<PopupController>().openFastSpeedUpView(own, {0, 300});
        if (stays) hear(SC_GET_PLAYER_MARCH_INFO{});  // as after a lost connection
        hear(SC_GET_PLAYER_MARCH_INFO{news});
        EXPECT_EQ(isOpen(panel), stays);
    }
}

TEST_F(WorldPanels, TheOverviewCountsDownAndLeadsToWhatWaits) {
    constexpr const char* OWN_ICON = "icons/overview/4.png";
    // Looks the block up anew at each call, so no reference is kept while news may redraw the
    // view.
    const auto block = [&](int index) -> nx::Widget& { return row(OVERVIEW, "wt_blocks", index); };
    tap("MainUIMidRightView", "btn_overview");
    EXPECT_THAT(text(block(1)), HasSubstr("尚未建造"));
    EXPECT_THAT(text(block(5)), HasSubstr("联盟捐献 开启"));
    tap(OVERVIEW, "btn_close");
    run(1);
    EXPECT_FALSE(isOpen(OVERVIEW));

    gm("city 10");
    hear(SC_GET_PLAYER_MARCH_INFO{{march(1, me(), home(), {12, 34}, 90)}});
    tap("MainUIMidRightView", "btn_overview");
    // 90 seconds less 30 leave the 00:01:00 expected in the block.
    pass(30);
    EXPECT_THAT(text(block(3)), HasSubstr("00:01:00 行军中"));
    look("OverviewView-busy");
    // The int{} in the first row sets the element types for the braced rows below. The words
    // depend on target and state together: ARRIVE reads as gathering on a resource but as
    // garrisoned at a stronghold, and DESTROY_CASTLE gives no words at all.
    for (const auto& [target, kind, state, words, icon] :
         {std::tuple{int{World_SCENE_OBJ_TYPE::RES_TYPE}, 2, int{MARCH_STATE::ARRIVE}, "采集中",
                     "com_icon_money_2.png"},
          {World_SCENE_OBJ_TYPE::PLAYER_CITY, 0, MARCH_STATE::WAIT_TEAM, "集结中", OWN_ICON},
          {World_SCENE_OBJ_TYPE::MONSTER_TYPE, MONSTER_TYPE::STRONGHOLD, MARCH_STATE::ARRIVE, "驻防中", OWN_ICON},
          {World_SCENE_OBJ_TYPE::ALLIANCE_BUILD_TYPE, 1, MARCH_STATE::BUILDING, "工作中", "marching.png"},
          {World_SCENE_OBJ_TYPE::ALLIANCE_BUILD_TYPE, 1, MARCH_STATE::DESTROY_CASTLE, "", "marching.png"}}) {
        pt_march_info standing = march(1, me(), home(), {12, 34}, 900);
        standing.target_build_type = target, standing.target_build_sub_type = kind, standing.state = state;
        hear(SC_GET_PLAYER_MARCH_INFO{{standing}});
        pass(1);
        EXPECT_EQ(text(block(3), "lab_status"), words) << target << ' ' << state;
        EXPECT_EQ(widget<nx::Picturebox>(block(3), "img_icon").getImage(), icon) << target << ' ' << state;
    }
    tap(block(1), "btn_go");
    EXPECT_FALSE(isOpen(OVERVIEW));
    // The overview is gone at once, but the way to the building takes time, so the ring of options
    // is waited for.
    until([&] { return isOpen("MainCityUIView") && shows("MainCityUIView", "wt_buildOpt"); });
}

}  // namespace
}  // namespace corvanth
