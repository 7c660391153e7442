// What a screen says through Cell: widgets by name, lists and countdowns.
#include "core/mvc/Cell.h"

#include <gmock/gmock.h>

#include <filesystem>
#include <fstream>
#include <numeric>
#include <regex>

#include "core/base/ServerClock.h"
#include "core/managers/UIManager.h"
#include "core/mvc/BaseView.h"
#include "platform/device/Clock.h"
#include "platform/widget/ListView.h"
#include "tests/core/TestGame.h"

namespace corvanth {
namespace {

using testing::HasSubstr, testing::ThrowsMessage;

struct KeptView : BaseView {  // one that is kept when it closes
    static constexpr std::string_view UI_FILENAME = "ui/cells.ui";
};

// Counts up from first: numbers(3, 30) gives 30, 31 and 32, so that different fills can be told
// apart by their rows.
std::vector<int> numbers(int count, int first = 0) {
    std::vector<int> rows(count);
    std::iota(rows.begin(), rows.end(), first);
    return rows;
}

// Drives one screen that holds a list, repeated children, tabs and a countdown. As the screen is
// kept when it closes, view and list stay valid over a closing and reopening.
struct CellTest : TestGame {
    static FeatureRegistry features() {
        FeatureRegistry registry;
        registry.screens<KeptView>({.order = UI_ORDER_MAIN_1, .disableCache = true});
        return registry;
    }
    CellTest() : TestGame(features()) {
        layouts["ui/cells.ui"] = R"(<UI><Column height='fill'>
            <ListView name='lv' height='300' param-empty='空'>
              <Widget template='true' width='fill' height='100'><Label name='lab'/></Widget>
            </ListView>
            <Row name='costs'><Button template='true'/></Row>
            <Column name='lines' gap='0'><Widget template='true' size='50'/></Column>
            <Row><Tab name='one'/><Tab name='two'/></Row>
            <Label name='time'/><ProgressBar name='bar'/>
          </Column></UI>)";
        // Set before the screen opens, so that each test starts from the same time.
        engine->clock().hold(1'800'000'000);
        view = game->UI.openUI<KeptView>();
        list = &view->get<nx::ListView>("lv");
    }
    void show(const std::vector<int>& rows) {
        // The fill also runs later, when scrolling brings up further rows; each cell then gets a
        // handler with its own copy of the row.
        Cell(*view).showList("lv", rows, [this](Cell c, int row) {
            c.setText("lab", row);
            c.bindClick([this, row] { tapped.push_back(row); });
        });
    }
    std::string rowText(int index) { return Cell(*list->getItem(index)).getText("lab"); }
    std::int64_t now() { return game->ServerClock.now(); }
    // Moves the server's clock, then runs two frames, since countdowns take up the new time while
    // frames run.
    void pass(int seconds) {
        game->ServerClock.setNow(now() + seconds);
        run(2 * FRAME);
    }

    BaseView* view;
    nx::ListView* list;
    std::vector<int> tapped;
};

TEST_F(CellTest, AWrongNameOrKindThrowsAndSaysWhere) {
    const auto saying = [](const char* text) { return ThrowsMessage<std::runtime_error>(HasSubstr(text)); };
    EXPECT_THAT([&] { Cell(*view).bindClick("btn_typo", [] {}); }, saying("KeptView/btn_typo"));
    EXPECT_THAT([&] { view->setImage("time", "x.png"); }, saying("another kind: Label"));
    // The label time exists in the layout but not inside one, so a path must not fall back to the
    // whole page.
    EXPECT_THAT([&] { view->setText("one/time", "x"); }, saying("one/time"));
    EXPECT_THAT([&] { view->setText("bar", "x"); }, saying("bar shows no text"));
}

TEST_F(CellTest, AListOwnsItsRowsKeepsItsPlaceAndSaysWhenItIsEmpty) {
    // The vector is a temporary and gone when the jump fills further rows, so the list must own
    // them.
    show(numbers(50));
    list->jumpToItem(20);
    EXPECT_EQ(rowText(20), "20");
    show(numbers(40, 100));
    // 20 rows of 100 each: the offset survives the change from 50 rows to 40, while row 21 now
    // shows 121.
    EXPECT_FLOAT_EQ(list->getOffset(), 2000);
    tap(*list->getItem(21));
    EXPECT_EQ(tapped, std::vector{121});
    // Four rows are 400 high in a list of 300, so the old offset of 2000 no longer fits, and the
    // last row must still be there to read.
    show(numbers(4));
    EXPECT_EQ(rowText(3), "3");

    show({});
    nx::Widget& line = view->get("lab_emptyList");
    EXPECT_EQ(view->getText("lab_emptyList"), "空");
    EXPECT_TRUE(line.containsScreenPoint(list->toWorld({list->getWidth() / 2, list->getHeight() / 2})));
    show({1});
    EXPECT_FALSE(line.isVisible());
}

TEST_F(CellTest, AListReturnsToItsPlaceOnlyWhileItsScreenStaysOpen) {
    // What happens between two fills, and the offset expected after it. Opening anew starts at the
    // top even if the screen was not closed before.
    const std::pair<std::function<void()>, float> cases[] = {{[] {}, 2000},
                                                             {[&] { game->UI.openUI<KeptView>(); }, 0},
                                                             {[&] {
                                                                  view->closeUI();
                                                                  game->UI.openUI<KeptView>();
                                                              },
                                                              0}};
    for (const auto& [meanwhile, offset] : cases) {
        show(numbers(50));
        list->jumpToItem(20);
        meanwhile();
        // An empty fill leaves the list no place of its own, so a return to 2000 needs a
        // remembered one.
        show({});
        show(numbers(50));
        EXPECT_FLOAT_EQ(list->getOffset(), offset);
    }
}

TEST_F(CellTest, ARowRepeatsItsFirstChild) {
    std::vector<nx::Widget*> cells;
    // The count falls and grows. Rows are 30 to 32, then 10, then 20 and 21, so a handler left
    // from an earlier fill would show up as a foreign number.
    for (const int count : {3, 1, 2}) {
        cells.clear();
        Cell(*view).showList("costs", numbers(count, 10 * count), [&](Cell c, int row) {
            cells.push_back(&c.root());
            c.bindClick([this, row] { tapped.push_back(row); });
        });
        // The template itself stays among the children, hence one more than the rows.
        EXPECT_EQ(std::ssize(view->get("costs").getChildren()), count + 1);
    }
    run(FRAME);
    for (nx::Widget* cell : cells) tap(*cell);
    EXPECT_EQ(tapped, (std::vector{20, 21}));
}

// A layout may make a list of any row, and a list fills its cells when its screen's function has long returned.
TEST(CellsInCode, WhatFillsThemCapturesNothingByReference) {
    // Finds a capture list with & after the bracket or after a comma and a space, followed by a
    // first parameter of type Cell: [&](Cell c) and [this, &sum](const Cell& c) match, [this](Cell
    // c) does not.
    static const std::regex BY_REFERENCE(R"((\[|, )&[^\[\];]*\]\s*\((const )?Cell\b)");
    for (const auto& file : std::filesystem::recursive_directory_iterator(CORVANTH_SOURCE_DIR "/src/package")) {
        if (!file.is_regular_file()) continue;
        std::ifstream stream(file.path());
        // Read whole, so that a match may span lines. The text needs a name because found points
        // into it.
        const std::string code{std::istreambuf_iterator(stream), {}};
        std::smatch found;
        EXPECT_FALSE(std::regex_search(code, found, BY_REFERENCE)) << file.path().filename() << ": " << found.str();
    }
}

TEST_F(CellTest, AColumnIsAsHighAsTheRowsThatAreLeft) {
    // Two rows of 50 give 100, then one gives 50: a removed row must not leave its height behind,
    // and the template adds none.
    for (const int count : {2, 1}) {
        Cell(*view).showCells("lines", count, [](Cell, int) {});
        EXPECT_EQ(view->get("lines").getHeight(), 50 * count);
    }
}

TEST_F(CellTest, OneTabOfARowIsChosen) {
    view->showTabs({"one", "two"}, 1, [this](int tab) { tapped.push_back(tab); });
    // The second tap on one hits the tab already chosen and calls nothing.
    for (const char* tab : {"two", "one", "one", "two"}) tap(view->get(tab));
    EXPECT_EQ(tapped, (std::vector{1, 0, 1}));
}

TEST_F(CellTest, ACountdownFollowsTheServersClockAndEndsOnce) {
    int ends = 0;
    // The bar shows the time gone by: with 25 s left of a total of 100 it stands at 75.
    view->countdown("time", now() + 75, {.bar = "bar", .total = 100, .onEnd = [&] { ++ends; }});
    EXPECT_EQ(view->getText("time"), "00:01:15");
    pass(50);
    EXPECT_EQ(view->getText("time"), "00:00:25");
    EXPECT_FLOAT_EQ(view->get<nx::ProgressBar>("bar").getPercent(), 75);
    EXPECT_EQ(ends, 0);
    // Goes 35 s past the end: the text stops at zero, and the extra second must not call onEnd
    // again.
    pass(60);
    pass(1);
    EXPECT_EQ(view->getText("time"), "00:00:00");
    EXPECT_EQ(ends, 1);
}

TEST_F(CellTest, ACountdownGivesWayToATextAndEndsWithTheOpening) {
    // Three ways to end a countdown. Each leaves 00:00:05 on the label, written by the first and
    // last shown by the countdown in the others, so one check serves them all: 10 s later a
    // countdown still running would show zero.
    const std::function<void()> endings[] = {[&] { view->setText("time", "00:00:05"); },
                                             [&] { game->UI.openUI<KeptView>(); },
                                             [&] {
                                                 view->closeUI();
                                                 game->UI.openUI<KeptView>();
                                             }};
    for (const auto& end : endings) {
        view->countdown("time", now() + 5, {.onEnd = [] { ADD_FAILURE() << "it went on"; }});
        end();
        pass(10);
        EXPECT_EQ(view->getText("time"), "00:00:05");
    }
}

TEST_F(CellTest, AReusedCellDropsTheCountdownOfItsFormerRow) {
    const std::int64_t end = now() + 5;
    Cell(*view).showList("lv", numbers(50), [&](Cell c, int row) {
        // Written to the label directly, because the view's own setText ends a countdown, and here
        // the refill has to do it.
        c.get<nx::Label>("lab").setText("idle");
        // Rows 0, 10, 20 and so on count down. Row 0 is filled at the start, so its end would be
        // reported if its cell kept the countdown after the jump.
        if (row % 10 == 0) c.countdown("lab", end, {.onEnd = [this, row] { tapped.push_back(row); }});
    });
    list->jumpToItem(19);
    pass(1);
    // The list has room for three rows of 100, here 19 to 21.
    EXPECT_EQ(rowText(19) + " " + rowText(20) + " " + rowText(21), "idle 00:00:04 idle");
    pass(10);
    EXPECT_EQ(tapped, std::vector{20});
}

TEST_F(CellTest, ARowRepeatsItsChildNoMoreThanAScreenCanTake) {
    int filled = 0;
    Cell(*view).showCells("lines", 5000, [&](Cell, int) { ++filled; });
    // Surplus rows are dropped without a fill: 200 of the 5000 are made, 10000 high together.
    EXPECT_EQ(filled, 200);
    EXPECT_EQ(view->get("lines").getHeight(), 200 * 50);
}

}  // namespace
}  // namespace corvanth
