// The GM panel and the editors: what they write is what the next start reads.
#include <gmock/gmock.h>

#include "config/defines/BuildDefine.h"
#include "config/rows/BuildingRows.h"
#include "config/rows/FigureRows.h"
#include "core/managers/KeybordManager.h"
#include "package/common/global/model/KingData.h"
#include "package/top/test/TestController.h"
#include "platform/widget/ListView.h"
#include "tests/game/scene/PlayedWorldMap.h"

namespace corvanth {
namespace {

struct DeveloperPanels : PlayedWorldMap {
    // The output path points into the temporary folder before the game is entered, so what an
    // editor writes never lands among the shipped tables.
    DeveloperPanels() {
        game->Settings.Debug = game->Settings.BuildSetting = true;
        game->Settings.BuildSetPath = written.path() + "config/";
        game->KeybordManager.openKeyboard();
        enterGame();
    }

    void press(nx::Key key) {
        engine->key(key);
        run(0.3f);
    }
    void openEditor(const char* button) {
        press(nx::Key::F1);
        tap("GMView", button);
    }
    // Finds an edit box by the caption beside it: each child of wt_boxes is a cell with a
    // lab_field and an eb_value. The title must match the whole caption.
    nx::Widget& box(const nx::Widget& in, std::string_view title) {
        for (const auto& field : widget(in, "wt_boxes").getChildren())
            if (auto& cell = dynamic_cast<nx::Widget&>(*field); text(cell, "lab_field") == title)
                return widget(cell, "eb_value");
        // A reference cannot be empty, so a wrong title ends the test here and is named in the
        // message.
        throw std::runtime_error("no box " + std::string(title));
    }
    void choose(const nx::Widget& row) { tap(row, "lab_field"); }
    template <class Row>
    std::vector<Row> shipped() {
        const ConfigManager tables(configFolder("assets"));
        return {tables.getConfig<Row>().begin(), tables.getConfig<Row>().end()};
    }

    // Must stay above nextStart, which takes its path: members are built in the order they are
    // declared.
    TemporaryFolder written;
    // Stands for the next start by reading the folder the editors write to. That folder is empty
    // at first, so the tests ask for rows only after btn_output.
    ConfigManager nextStart{configFolder(written.path())};
};

TEST_F(DeveloperPanels, ACommandIsPickedFromTheListAndSent) {
    const std::int64_t coins = kingData().coin;
    press(nx::Key::F1);
    tap(row("GMView", "pgv_gmList", "money 5 1000"));
    tap("GMView", "btn_send");
    EXPECT_EQ(kingData().coin, coins + 1000);
}

TEST_F(DeveloperPanels, TheWorkbenchOpensScreensByNameAndFindsTheirWidgets) {
    press(nx::Key::F5);
    EXPECT_EQ(rowCount("TestView", "lv1_btns"), 10);
    tap(row("TestView", "lv1_btns", "测试用例10"));
    back();

    const TestController& bench = ctrl<TestController>();
    bench.openUI("WarFlagView");
    EXPECT_TRUE(bench.getControl("WarFlagView", "fullScreen_btn_close"));
    bench.addTimer([&] { bench.closeUI("WarFlagView"); }, 1, 1);
    // Has to outlast the timer that closes the view; the check below relies on its having fired.
    run(1.1f);
    EXPECT_FALSE(bench.getControl("WarFlagView", "fullScreen_btn_close"));
}

TEST_F(DeveloperPanels, SceneryStaysBoundToItsRowAfterADeleteAndTakesOnlyNumbers) {
    constexpr std::string_view EDITOR = "MainUISceneEffectSetView";
    const std::vector<CityEffectRow> before = shipped<CityEffectRow>();
    openEditor("btn_sceneeff");
    // From here on list row 0 is the shipped second row, before[1], and every edit below must
    // reach that one.
    tap(row(EDITOR, "lv1_effect", 0), "btn_del");
    // Must change nothing: the y expected at the end is still before[1].y.
    press(nx::Key::UP);  // nothing is chosen
    choose(row(EDITOR, "lv1_effect", 0));
    press(nx::Key::RIGHT);
    type(box(row(EDITOR, "lv1_effect", 0), "order"), "-2");
    // A lone minus sign is no number, so the scale has to stay as shipped.
    type(box(row(EDITOR, "lv1_effect", 0), "scaleX"), "-");
    look("editor-scenery");
    // An id without an effect is answered with a toast. The real id of before[1] is put back
    // before the second output, which is the one that is read.
    type(box(row(EDITOR, "lv1_effect", 0), "id"), "999999");
    tap(EDITOR, "btn_output");
    EXPECT_EQ(lastToast(), "没有特效 999999");
    type(box(row(EDITOR, "lv1_effect", 0), "id"), std::to_string(before[1].id));
    tap(EDITOR, "btn_output");

    // Table keys count from 1 and list rows from 0, so list row 0 is written under key 1. One
    // press of RIGHT adds 10 to x, and the order of -2 comes out as isBack 1.
    const CityEffectRow& first = nextStart.getConfig<CityEffectRow>(1);
    EXPECT_EQ(nextStart.getConfig<CityEffectRow>().size(), before.size() - 1);
    EXPECT_EQ(std::tuple(first.x, first.y, first.scaleX, first.isBack),
              std::tuple(before[1].x + 10, before[1].y, before[1].scaleX, 1));
}

TEST_F(DeveloperPanels, APathIsDrawnByTapsOnTheCity) {
    constexpr std::string_view EDITOR = "MainUIMoveEffView";
    const auto path = shipped<CityMoveEffectRow>()[0].pt_list;
    openEditor("btn_moveeff");
    choose(row(EDITOR, "lv1_effect", 0));
    // One point goes from the front and the tap on the city adds one at the back: a path of four
    // becomes three, then four again. So the length is unchanged and the old second point comes
    // first.
    tap(row(EDITOR, "lv_ptList", 0), "btn_del");
    tap(EDITOR, "btn_start");
    game->Settings.BuildSetting = false;  // or a building under the finger would open its own editor
    tapAt({engine->frameSize().width / 2, engine->frameSize().height * 0.625f});
    look("editor-path");
    tap(EDITOR, "btn_output");
    const auto& edited = nextStart.getConfig<CityMoveEffectRow>(1).pt_list;
    ASSERT_EQ(edited.size(), path.size());
    EXPECT_EQ(edited.front(), path[1]);
    EXPECT_NEAR(edited.back()[0], path[0][0], 600) << "near where the camera went";
}

TEST_F(DeveloperPanels, APathsEditorKeepsWhatWasDoneAndForgetsWhatWasOnlyTyped) {
    constexpr std::string_view EDITOR = "MainUIMoveEffView";
    const std::vector<CityMoveEffectRow> before = shipped<CityMoveEffectRow>();
    // The count of shipped rows is also the list index of the row about to be added: with 8 rows
    // the new one is at index 8, and its table key is 9.
    const int last = static_cast<int>(before.size());
    openEditor("btn_moveeff");
    tap(EDITOR, "btn_addeff");
    // The new row is at the end of the list, so it is brought into view before it is looked up and
    // tapped.
    widget<nx::ListView>(EDITOR, "lv1_effect").jumpToBottom();
    run(0.1f);
    choose(row(EDITOR, "lv1_effect", last));
    type(box(row(EDITOR, "lv1_effect", last), "speed"), "250");
    tap(EDITOR, "btn_ok");
    // Typed but not confirmed with btn_ok: choosing another row drops it, and num is expected to
    // be 1 rather than 7.
    type(box(row(EDITOR, "lv1_effect", last), "num"), "7");
    choose(row(EDITOR, "lv1_effect", 0));
    tap(row(EDITOR, "lv_ptList", 0), "btn_del");
    // Closed without an output, so the confirmed speed and the deleted point have to survive in
    // the game until the editor is opened again.
    tap(EDITOR, "btn_close");

    openEditor("btn_moveeff");
    tap(EDITOR, "btn_output");
    const auto& table = nextStart.getConfig<CityMoveEffectRow>();
    ASSERT_EQ(table.size(), before.size() + 1);
    const CityMoveEffectRow& added = nextStart.getConfig<CityMoveEffectRow>(last + 1);
    EXPECT_EQ(std::tuple(added.moveSpeed, added.num), std::tuple(250, 1));
    // Deleting a point counts at once, without btn_ok.
    EXPECT_EQ(nextStart.getConfig<CityMoveEffectRow>(1).pt_list.size(), before[0].pt_list.size() - 1);
}

TEST_F(DeveloperPanels, ABuildingIsMovedAndItsFigureChanged) {
    constexpr std::string_view EDITOR = "MainUIBuildPosView";
    // The height is copied before the edit, as the editor may change the game's own table.
    const int land = landOf(BUILD_TYPE::King), y = game->Config.getConfig<CityLandRow>(land).site_y;
    // With BuildSetting on, a tap on a building opens its position editor.
    tapBuilding(land);
    choose(widget(EDITOR, "wt_left"));
    press(nx::Key::DOWN);
    type(box(widget(EDITOR, "wt_left"), "nameY"), "333");
    // The level says which figure row takes the name's height. Level 3 had no row of its own, so
    // the output adds one, the table grows by one, and level 2 keeps its old height.
    type(box(widget(EDITOR, "wt_left"), "level"), "3");
    tap(EDITOR, "btn_output");
    look("editor-figure");
    EXPECT_EQ(nextStart.getConfig<CityLandRow>(land).site_y, y - 10);
    EXPECT_EQ(nextStart.getBuildFigureCfg(BUILD_TYPE::King, 3)->NamePosY, 333);
    EXPECT_NE(nextStart.getBuildFigureCfg(BUILD_TYPE::King, 2)->NamePosY, 333);
    EXPECT_EQ(nextStart.getConfig<BuildFigureRow>().size(), shipped<BuildFigureRow>().size() + 1);
}

TEST_F(DeveloperPanels, TheNameOfACityIsMovedOnTheWorldMap) {
    const int y = shipped<PlayerCityOffsetRow>()[0].effectList[0].y;
    enterWorld();
    openEditor("btn_worldeff");
    choose(row("EditView", "lv1_effect", 0));
    press(nx::Key::UP);
    tap("EditView", "btn_output");
    look("editor-world");
    // One press of UP adds 10, as DOWN takes 10 from a building: a shipped y of 40 would be
    // written as 50.
    EXPECT_EQ(nextStart.getConfig<PlayerCityOffsetRow>(1).effectList[0].y, y + 10);
}

}  // namespace
}  // namespace corvanth
