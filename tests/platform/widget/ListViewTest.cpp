/*
 * Drives ListView and PageView through scrolling, refilling and gestures, and checks which cells
 * exist, where they lie and which events were told. ListTest builds lists with rows of known
 * height, so offsets can be worked out by hand; ChatList has two kinds of cells with uneven
 * heights, and Pages puts a list into each page. Listeners for ItemAdd are connected before the
 * count is set, because setting it fills the cells at once. In the tests an offset grows as the
 * list moves towards its end, while y on the screen grows upwards, so a finger going up raises the
 * offset.
 */
#include "Screen.h"

using namespace nx;

namespace {

class ListTest : public Screen {
protected:
    // A list of 400 by 500 whose rows are 100 high.
    ListView& list(const std::string& attributes = "", const std::string& cell = "") {
        UI& ui = open("<UI><ListView name='list' size='400 500' at='center' " + attributes +
                      "><Stack name='cell' template='true' height='100'>" +
                      (cell.empty() ? "<Label name='lab'/><Button name='btn' at='right'/>" : cell) +
                      "</Stack></ListView></UI>");
        auto& list = get<ListView>(ui, "list");
        list.ItemAdd.connect([this](Widget& cell, int index) {
            ++added;
            // Cells of other tests may have no such label, so its absence is no error here.
            if (auto* label = cell.find<Label>("lab")) label->setText(index);
        });
        list.ItemRemove.connect([this](Widget&, int) { ++removed; });
        list.ContainerMoved.connect([this](float offset) { moves.push_back(offset); });
        list.AutoScrollEnded.connect([this] { ++ended; });
        return list;
    }
    // Which records show, from the top.
    std::string shown(ListView& list) {
        std::string text;
        for (int i = 0; i < list.getItemCount(); ++i)
            if (Widget* cell = list.getItem(i)) {
                // getItem() gives null for a record without a cell. For those that have one, the
                // label proves that a reused cell was filled again for its new record.
                EXPECT_EQ(cell->find<Label>("lab")->getText(), std::to_string(i));
                text += std::to_string(i) + ' ';
            }
        return text;
    }
    // From the list's upper edge to that of the cell.
    float top(ListView& list, const Widget& widget) {
        // Positive values lie below the list's upper edge, negative ones have been scrolled out
        // above it.
        return list.getHeight() - list.toLocal(widget.toWorld({0, widget.getHeight()})).y;
    }
    int added = 0, removed = 0, ended = 0;
    std::vector<float> moves;
};

TEST_F(ListTest, OnlyTheCellsInSightExistAndAreReused) {
    ListView& rows = list();
    rows.setItemCount(10000);
    EXPECT_EQ(added, 5);
    EXPECT_EQ(shown(rows), "0 1 2 3 4 ");
    EXPECT_FLOAT_EQ(rows.getInnerSize().height, 1000000);

    // Cells are reused, so a listener left over from record 0 would fire when the widget's next
    // record is tapped, and fail the test.
    rows.getItem(0)->find("btn")->Clicked.connect([](Widget&) { FAIL() << "the button of a former record"; });
    Widget* first = rows.getItem(0);
    rows.setOffset(150);
    EXPECT_EQ(shown(rows), "1 2 3 4 5 6 ");
    // Row 1 begins at 100, and at an offset of 150 its first 50 are out of sight. Row 6 begins at
    // 600, within the 650 that the window reaches.
    EXPECT_FLOAT_EQ(top(rows, *rows.getItem(1)), -50);
    EXPECT_EQ(removed, 1);
    // One of the two new rows has taken over the widget of row 0. Which one is left open, so both
    // buttons are tapped.
    EXPECT_TRUE(rows.getItem(5) == first || rows.getItem(6) == first);
    tap(*rows.getItem(5)->find("btn"));
    tap(*rows.getItem(6)->find("btn"));

    rows.jumpToBottom();
    EXPECT_EQ(shown(rows), "9995 9996 9997 9998 9999 ");
    EXPECT_TRUE(rows.isAtBottom());
    const int before = added;
    rows.refreshVisible();
    // A refresh fills the five visible cells again without leaving the end of the list.
    EXPECT_EQ(added, before + 5);
    EXPECT_TRUE(rows.isAtBottom());
    rows.setItemCount(10000);  // the same count again starts anew
    EXPECT_EQ(shown(rows), "0 1 2 3 4 ");
    rows.setItemCount(0);
    // Each filling is matched by one removal, also over refreshes and changes of the count.
    EXPECT_EQ(added, removed);
    EXPECT_EQ(rows.getItem(0), nullptr);
}

TEST_F(ListTest, MayBeRebuiltFromItsOwnFillingAndFromATapOnItsCell) {
    ListView& rows = list();
    bool once = true;
    rows.ItemAdd.connect([&](Widget& cell, int index) {
        // Starts a second filling from within the first. The flag must be cleared before the call,
        // since the nested filling comes to index 2 as well and would start yet another.
        if (index == 2 && std::exchange(once, false)) rows.setItemCount(4);
        cell.find("btn")->Clicked.connect([&rows, index](Widget& sender) {
            // This takes away the very cell whose button is telling of its click. The sender must
            // outlive its event, which the line below checks by asking for its name.
            rows.setItemCount(index);
            EXPECT_EQ(sender.getName(), "btn");
        });
    });
    rows.setItemCount(7);
    EXPECT_EQ(shown(rows), "0 1 2 3 ");
    // However far the first filling got, the cells it had added were told as removed again, so the
    // four of the second remain.
    EXPECT_EQ(added - removed, 4);
    tap(*rows.getItem(3)->find("btn"));
    EXPECT_EQ(shown(rows), "0 1 2 ");
    tap(*rows.getItem(2)->find("btn"));
    EXPECT_EQ(shown(rows), "0 1 ");
}

TEST_F(ListTest, CellsMayTakeTheHeightOfTheirTexts) {
    UI& ui = open(
        "<UI><ListView name='list' size='400 500'><Row name='cell' template='true' padding='10'>"
        "<Text name='lab' font='20'/></Row></ListView></UI>");
    auto& chat = get<ListView>(ui, "list");
    int filled = 0;
    chat.ItemAdd.connect([&](Widget& cell, int index) {
        ++filled;
        // Index modulo 4 decides how often the long line is added, so row 3 wraps into several
        // lines while row 0 stays at one.
        std::string text = std::to_string(index);
        for (int i = 0; i < index % 4; ++i) text += "一行一行一行一行一行一行一行一行一行";
        get<Label>(cell, "lab").setText(text);
    });
    chat.setItemCount(200);
    // Few of the 200 rows are filled, so the heights of the rest are unknown to the list until
    // they come into view.
    EXPECT_LT(filled, 25);
    // Walks on from `index` while the next row has a cell; each must begin where the one before it
    // ends.
    auto check = [&](int index) {
        for (; Widget* cell = chat.getItem(index + 1); ++index)
            EXPECT_NEAR(top(chat, *cell), top(chat, *chat.getItem(index)) + chat.getItem(index)->getHeight(), 0.1);
    };
    check(0);
    EXPECT_GT(chat.getItem(3)->getHeight(), chat.getItem(0)->getHeight() + 40);
    // Upwards through rows that were never measured, what is in view moves only as far as the list does.
    chat.jumpToItem(150);
    // Sixty steps of 7 go up by 420. Rows are at least 20 high because of their padding, so the
    // search may start at 100 without passing the first visible one.
    for (int i = 0; i < 60; ++i) {
        int seen = 100;
        while (!chat.getItem(seen)) ++seen;
        // Takes the third visible row as a mark. Rows that come in above it get their true heights
        // during the step, and the mark must still move by just 7.
        const float before = top(chat, *chat.getItem(seen + 2));
        chat.setOffset(chat.getOffset() - 7);
        ASSERT_NEAR(top(chat, *chat.getItem(seen + 2)), before + 7, 0.1);
    }
}

TEST_F(ListTest, AnInsertedRowLiesUnderTheWholeRowAndFollowsItsHeight) {
    ListView& grid = list("columns='4' gap='10'", "<Label name='lab'/>");
    UI& ui = open("<UI><Stack name='more' width='fill' height='50'/></UI>");
    // The row changes its parent from the page to the grid, so it is held by a shared pointer of
    // its own.
    auto more = std::static_pointer_cast<Widget>(get(ui, "more").shared_from_this());
    grid.ItemAdd.connect([&](Widget&, int index) {
        if (index == 5) grid.setInsertedRow(5, more, 6);  // while the list is being filled
    });
    grid.setItemCount(40);
    // Item 5 is in the second line, which spans 110 to 210; the inserted row follows at a distance
    // of 6.
    EXPECT_FLOAT_EQ(top(grid, *more), 216);
    EXPECT_FLOAT_EQ(more->getWidth(), 400);
    EXPECT_FLOAT_EQ(top(grid, *grid.getItem(7)), 110);
    // The third line begins after the inserted row and the usual gap: 216 + 50 + 10. At a height
    // of 80 it becomes 306.
    EXPECT_FLOAT_EQ(top(grid, *grid.getItem(8)), 276);
    more->setHeight(80);
    EXPECT_FLOAT_EQ(top(grid, *grid.getItem(8)), 306);
    grid.setInsertedRow(-1, more, 0);
    EXPECT_FLOAT_EQ(top(grid, *more), 0);
    // An index of -1 puts the row before the first line, which then starts at 80 + 10.
    EXPECT_FLOAT_EQ(top(grid, *grid.getItem(0)), 90);
    grid.hideInsertedRow();
    EXPECT_FLOAT_EQ(top(grid, *grid.getItem(8)), 220);
    EXPECT_FALSE(more->isVisible());
}

TEST_F(ListTest, StaysInPlaceWhenItsCountChangesAndMayShrinkUnderItsCells) {
    ListView& rows = list();
    rows.setItemCount(100);
    rows.setOffset(5000);
    rows.updateItemCount(200);
    EXPECT_EQ(shown(rows), "50 51 52 53 54 ");
    rows.ItemRemove.connect([&](Widget&, int index) {
        // Changes the visibility of a neighbour while cells are being taken away, when that
        // neighbour may be about to go itself.
        if (Widget* next = rows.getItem(index + 1)) next->setVisible(!next->isVisible());
    });
    rows.updateItemCount(7);
    // Seven rows make 700, so an offset of 5000 is cut to 700 - 500 = 200, which shows rows 2 to
    // 6.
    EXPECT_EQ(shown(rows), "2 3 4 5 6 ");
    rows.setItemCount(1);
    EXPECT_EQ(shown(rows), "0 ");
}

TEST_F(ListTest, ReturnsToItsPlaceWhenItsRowsComeAgainUnlessSomebodyHasMovedItOrItsPageOpensAnew) {
    ListView& rows = list();
    const struct {
        const char* what;
        std::function<void()> meanwhile;
        int count;
        // The offset expected after the rows have come again. With 20 rows the end is at 2000 -
        // 500, so 5050 becomes 1500.
        float offset;
    } cases[] = {{"nothing", [] {}, 100, 5050},
                 {"told twice that there are none", [&] { rows.updateItemCount(0); }, 100, 5050},
                 {"its page changes its size", [&] { rows.setHeight(400), rows.setHeight(500); }, 100, 5050},
                 {"fewer come", [] {}, 20, 1500},
                 {"he pulls at the empty list",
                  [&] {
                      press(middle(rows)), drag(middle(rows), middle(rows) + Vec2{0, 50}), lift(middle(rows)), run(1);
                  },
                  100, 0},
                 {"it is sent to its top", [&] { rows.jumpToTop(); }, 100, 0},
                 {"it begins anew", [&] { rows.setItemCount(0); }, 100, 0},
                 {"its page closes", [&] { rows.forgetPlace(), rows.updateItemCount(0); }, 100, 0}};
    for (const auto& [what, meanwhile, count, offset] : cases) {
        // setItemCount() begins at the top, so no case inherits a place from the one before it.
        rows.setItemCount(100);
        rows.setOffset(5050);
        // updateItemCount(0) empties the list but remembers its place, unless something in
        // `meanwhile` makes it forget.
        rows.updateItemCount(0);
        meanwhile();
        rows.updateItemCount(count);
        EXPECT_FLOAT_EQ(rows.getOffset(), offset) << what;
    }
    // After forgetPlace() the list must begin at its top both when its rows go first and when new
    // ones replace them directly.
    for (const std::vector<int>& counts : {std::vector{0, 100}, {100}}) {
        rows.setOffset(700);
        rows.forgetPlace();
        for (const int count : counts) rows.updateItemCount(count);
        EXPECT_FLOAT_EQ(rows.getOffset(), 0) << "its page has closed before the rows went";
    }
}

TEST_F(ListTest, TellsOnceOfEachArrivalAtItsEnd) {
    ListView& rows = list();
    int arrivals = 0;
    rows.ReachedEnd.connect([&] { ++arrivals; });
    rows.setItemCount(10);
    // Ten rows end at an offset of 500. The arrival is told between 489 and 491, not again at 500,
    // and once more after the list has been away at 300.
    const std::pair<float, int> steps[] = {{489, 0}, {491, 1}, {500, 1}, {300, 1}, {500, 2}};
    for (auto [offset, expected] : steps) {
        rows.setOffset(offset);
        EXPECT_EQ(arrivals, expected) << offset;
    }
    rows.setItemCount(2);  // too short to scroll: a pull asks
    press(middle(rows));
    drag(middle(rows), middle(rows) + Vec2{0, 100});
    EXPECT_EQ(arrivals, 3);
}

// Lines are numbers: every fifth is a date, the others are bubbles of one to four lines.
class ChatList : public ListTest {
protected:
    ChatList()
        : chat(get<ListView>(open("<UI><ListView name='list' size='400 500' gap='4'>"
                                  "<Row name='bubble' template='true' padding='10'><Text name='lab' font='20'/></Row>"
                                  "<Stack name='date' template='true' height='30'><Label name='day'/></Stack>"
                                  "</ListView></UI>"),
                             "list")) {
        // Kinds and texts go by the line, not by the index, since an index means another line once
        // older rows have been put in front.
        chat.setItemKinds([this](int index) { return (oldest + index) % 5 ? "bubble" : "date"; });
        chat.ItemAdd.connect([this](Widget& cell, int index) {
            ++added;
            const int line = oldest + index;
            cell.setParam("line", line);
            get<Label>(cell, line % 5 ? "lab" : "day").setText("x" + std::string(line % 5 ? line % 4 : 0, '\n') + "x");
        });
        chat.setItemCount(1000);
    }
    float topOf(int line) {
        Widget* cell = chat.getItem(line - oldest);
        // The stored line is compared too, so a cell that still belongs to another record is
        // reported instead of measured.
        if (!cell || cell->getIntParam("line") != line) throw std::runtime_error("no line " + std::to_string(line));
        return top(chat, *cell);
    }
    void expectNoGaps() {
        for (int i = 0; i < chat.getItemCount(); ++i)
            if (chat.getItem(i) && chat.getItem(i + 1))
                ASSERT_NEAR(topOf(oldest + i + 1), topOf(oldest + i) + chat.getItem(i)->getHeight() + 4, 0.1) << i;
    }
    ListView& chat;
    int oldest = 500;
};

TEST_F(ChatList, JumpsToItsVeryEndWithoutMakingTheRowsBetween) {
    chat.jumpToBottom();
    EXPECT_NEAR(topOf(1499) + chat.getItem(999)->getHeight(), 500, 0.1);
    // The count includes the first filling at the top, so jumping over hundreds of rows made few
    // cells.
    EXPECT_LT(added, 50);
    for (int i = 0; i < 50; ++i) {
        chat.setOffset(chat.getOffset() - 43);
        expectNoGaps();
    }
}

TEST_F(ChatList, ReturnsToTheVeryLineWhateverItsHeight) {
    for (const float offset : {7777.f, 1e9f}) {
        // 1e9 lies far beyond the end and stands for the last place the list can reach.
        chat.setOffset(offset);
        run(0.1f);
        int line = oldest;
        while (!chat.getItem(line - oldest)) ++line;
        const float seen = topOf(line);
        chat.updateItemCount(0);
        chat.updateItemCount(1000);
        // Compares where the line is seen, not the offset, because the rows above have heights
        // that depend on their text.
        EXPECT_NEAR(topOf(line), seen, 0.1) << offset;
    }
}

TEST_F(ChatList, KeepsItsPlaceWhenOlderRowsArriveUnderTheFinger) {
    int pulls = 0;
    chat.PulledPastStart.connect([&] { ++pulls; });
    const Vec2 start = middle(chat), pulled = start - Vec2{0, 300};
    press(start);
    drag(start, pulled);
    EXPECT_EQ(pulls, 1);
    const float before = topOf(501);
    oldest -= 20;
    chat.itemsInserted(0, 20);
    EXPECT_NEAR(topOf(501), before, 0.1);
    expectNoGaps();
    drag(pulled, pulled - Vec2{0, 10}, 1);
    // The list now has rows above, so the pull is no longer held back and the line follows the
    // finger by the full 10.
    EXPECT_NEAR(topOf(501), before + 10, 0.1);
    run(0.3f);
    lift(pulled - Vec2{0, 10});
}

TEST_F(ListTest, FinishedWidgetsCloseTheGapsOfHiddenOnes) {
    ListView& rows = list();
    for (int height : {100, 300, 200, 400}) {
        auto row = std::make_shared<Widget>(std::to_string(height));
        row->setSize({400, static_cast<float>(height)});
        rows.addItem(row);
    }
    EXPECT_FLOAT_EQ(rows.getInnerSize().height, 1000);
    rows.getItem(1)->setVisible(false);
    // The hidden row of 300 takes no room, so the third follows directly on the first.
    EXPECT_FLOAT_EQ(top(rows, *rows.getItem(2)), 100);
    rows.getItem(0)->setHeight(150);
    EXPECT_FLOAT_EQ(top(rows, *rows.getItem(2)), 150);
    rows.jumpToItem(3);
    // Row 3 begins at 150 + 200 = 350, but the content of 750 allows no more than 750 - 500 = 250.
    EXPECT_FLOAT_EQ(rows.getOffset(), 250);  // as far as it goes

    // It rests at its new end, unless it has grown again at once.
    for (const bool folds : {false, true}) {
        rows.getItem(2)->setVisible(false);
        // With `folds` false the row is back before a frame has passed and the offset stays. With
        // it true the content shrinks to 550 and the end lies at 50.
        rows.getItem(2)->setVisible(!folds);
        run(0.1f);
        EXPECT_FLOAT_EQ(rows.getOffset(), folds ? 50 : 250);
    }

    // What comes on top moves the rest; the screen makes up for it.
    rows.jumpToTop();
    auto grown = std::make_shared<Widget>("top");
    grown->setSize({400, 300});
    rows.insertItem(0, grown);
    // insertItem() leaves the offset at 0, so whoever adds above has to shift it; 150 of the new
    // 300 are then out of sight.
    rows.setOffset(rows.getOffset() + 150);
    EXPECT_FLOAT_EQ(top(rows, *grown), -150);
    rows.clear();
    EXPECT_EQ(rows.getItemCount(), 0);
}

TEST_F(ListTest, FollowsTheFingerFlingsAndSpringsBack) {
    ListView& rows = list();
    rows.setItemCount(100);
    bool clicked = false;
    rows.getItem(2)->Clicked.connect([&](Widget&) { clicked = true; });
    const Vec2 start = middle(*rows.getItem(2));

    press(start);
    drag(start, start - Vec2{0, 120}, 5);  // pulls down beyond the top
    EXPECT_LT(rows.getOffset(), -20);
    // Beyond the top the list follows with resistance: a pull of 120 moves it by less than 100.
    EXPECT_GT(rows.getOffset(), -100);
    lift(start - Vec2{0, 120});
    run(0.5f);
    EXPECT_FLOAT_EQ(rows.getOffset(), 0);
    EXPECT_EQ(ended, 1);
    EXPECT_FALSE(clicked);

    press(start);
    drag(start, start + Vec2{0, 200}, 6);
    const float held = rows.getOffset();
    // The tolerance leaves room for the first part of the way, before the gesture counts as a
    // drag.
    EXPECT_NEAR(held, 200, 35);
    lift(start + Vec2{0, 200});
    run(0.2f);
    EXPECT_GT(rows.getOffset(), held + 100);
    press(start);  // catches it, without a click
    // Read after the press, since that is what stops the movement. A lift without a drag must not
    // set it going again.
    const float caught = rows.getOffset();
    lift(start);
    run(0.2f);
    EXPECT_FLOAT_EQ(rows.getOffset(), caught);
    EXPECT_EQ(ended, 2);

    rows.scrollTo(1000, 0.2f);
    run(0.3f);
    EXPECT_FLOAT_EQ(rows.getOffset(), 1000);
    // Three ends so far: the spring back, the caught fling and scrollTo().
    EXPECT_EQ(ended, 3);
    EXPECT_FLOAT_EQ(moves.back(), 1000);
}

TEST_F(ListTest, RestsOnceItsPageHasClosedUnderTheFinger) {
    ListView& rows = list();
    rows.setItemCount(100);
    const Vec2 start = middle(rows), end = start + Vec2{0, 200};
    const NodeRef page = rows.getParent()->shared_from_this();
    press(start);
    drag(start, end);
    // `page` keeps the closed page alive, so it can be put back below. The finger's further way
    // and its lift must not reach the list meanwhile.
    page->removeFromParent(false);
    const std::size_t told = moves.size();
    drag(end, start);
    lift(start);
    manager.getRootWidget().addChild(page);
    run(0.5f);
    // Back on the screen, the list neither follows the old finger nor flings on.
    EXPECT_EQ(moves.size(), told);
    press(start);
    drag(start, end);
    EXPECT_GT(moves.size(), told);
}

class Pages : public Screen {
protected:
    Pages()
        : ui(open(
              "<UI><PageView name='pages' size='720 600' at='center'><Stack name='page' template='true'>"
              "<ListView name='rows' height='600'><Label name='row' template='true' text='x' height='100'/></ListView>"
              "</Stack></PageView></UI>")),
          pages(get<PageView>(ui, "pages")) {
        // Uses updateItemCount(), which lets a list keep its place when its page is filled again;
        // setItemCount() would send it to the top.
        pages.ItemAdd.connect([this](Widget& page, int) { get<ListView>(page, "rows").updateItemCount(30); });
        pages.setItemCount(4);
    }
    // The page must have a cell at that moment, or the pointer is null.
    ListView& rows(int page) { return get<ListView>(*pages.getItem(page), "rows"); }
    UI& ui;
    PageView& pages;
    const Vec2 start{360, 640};
};

TEST_F(Pages, TurnSidewaysWhileTheListsInThemGoUpAndDown) {
    press(start);
    drag(start, start + Vec2{20, 150});
    lift(start + Vec2{20, 150});
    run(1);
    EXPECT_GT(rows(0).getOffset(), 100);
    EXPECT_FLOAT_EQ(pages.getOffset(), 0);

    const float down = rows(0).getOffset();
    press(start);
    drag(start, start - Vec2{160, 20}, 40);
    // The page changes with the lift, not while the finger is still moving.
    EXPECT_EQ(pages.getCurrentPage(), 0);
    EXPECT_FLOAT_EQ(rows(0).getOffset(), down);
    lift(start - Vec2{160, 20});
    run(0.3f);
    EXPECT_EQ(pages.getCurrentPage(), 1);
    EXPECT_FLOAT_EQ(pages.getOffset(), 720);
    EXPECT_EQ(pages.getItem(0), nullptr);

    // The limit for turning is a way of 100: 99 springs back to page 1 and 100 goes to page 0. The
    // short pull comes first because both start from page 1.
    for (const auto& [pull, offset] : {std::pair(99.f, 720.f), std::pair(100.f, 0.f)}) {
        press(start);
        drag(start, start + Vec2{pull, 0}, 60);
        lift(start + Vec2{pull, 0});
        run(0.3f);
        EXPECT_FLOAT_EQ(pages.getOffset(), offset) << pull;
    }
}

TEST_F(Pages, BeginAtTheirStartUnlessHeComesBackToThem) {
    const auto turnTo = [this](int page) {
        pages.scrollToPage(page);
        // Long enough for the turn to end, so that the page asked for has its cell.
        run(0.5f);
        return rows(page).getOffset();
    };
    rows(0).setOffset(700);
    pages.updateItemCount(4);
    EXPECT_FLOAT_EQ(rows(0).getOffset(), 700) << "filled again in place";
    EXPECT_FLOAT_EQ(turnTo(1), 0);
    rows(1).setOffset(900);
    EXPECT_FLOAT_EQ(turnTo(0), 700);
    EXPECT_FLOAT_EQ(turnTo(1), 900);
    // A page not opened before starts at the top, even if its list widget was scrolled for another
    // page.
    EXPECT_FLOAT_EQ(turnTo(2), 0) << "in the widget of the first";
    EXPECT_FLOAT_EQ(turnTo(1), 900);
    // Without this the lists return to their places, as the refill above shows with 700.
    pages.forgetPlace();
    pages.updateItemCount(4);
    for (const int page : {0, 1, 2}) EXPECT_FLOAT_EQ(turnTo(page), 0) << "other pages";
}

TEST_F(Pages, TurnByTheWayOfTheFingerAndNotByItsSpeed) {
    const auto swipe = [this](std::initializer_list<float> turns, int steps) {
        Vec2 at = start;
        press(at);
        for (const float way : turns) {
            drag(at, at - Vec2{way, 0}, steps);
            at.x -= way;
        }
        lift(at);
        run(0.5f);
        return pages.getCurrentPage();
    };
    EXPECT_EQ(swipe({90}, 2), 0);
    // Only the sum counts: 300 one way and 240 back leave 60, which is less than 100.
    EXPECT_EQ(swipe({300, -240}, 5), 0);
    EXPECT_EQ(swipe({110}, 2), 1);
}

TEST_F(Pages, TurnOnceForTwoFingersThatSwipeTogether) {
    for (const float way : {130.f, 220.f, 400.f, 500.f}) {
        const auto at = [&](int finger, int step) { return start + Vec2{-way * step / 10, 100.f * finger}; };
        // Starting at page 1 of four leaves room for a wrong second turn to page 3.
        pages.jumpToPage(1);
        for (const int finger : {0, 1}) press(at(finger, 0), finger);
        for (int step = 1; step <= 10; ++step) {
            for (const int finger : {0, 1}) touch(TouchPhase::MOVED, at(finger, step), finger);
            run(FRAME);
        }
        lift(at(0, 10));
        run(FRAME);
        // The finger left behind moves on and lifts later, and neither may start another turn.
        touch(TouchPhase::MOVED, at(1, 11), 1);
        run(FRAME);
        lift(at(1, 11), 1);
        run(0.5f);
        EXPECT_EQ(pages.getCurrentPage(), 2) << way;
    }
}

TEST_F(Pages, DoNotJumpToAFingerThatWentUpFirst) {
    const Vec2 up = start + Vec2{-60, 70}, aside = up - Vec2{20, 0};
    // With the list switched off the upward drag finds nobody to take it, and the pages must not
    // take it either.
    rows(0).setScrollEnabled(false);
    press(start);
    drag(start, up);
    EXPECT_EQ(pages.getOffset(), 0);
    drag(up, aside);
    EXPECT_GT(pages.getOffset(), 0);
    // The pages count from where the sideways way began. The 60 already gone to the side are not
    // made up for in a jump.
    EXPECT_LE(pages.getOffset(), 20);
    lift(aside);
}

// A finger that stops a turning page leaves it on a whole one.
TEST_F(Pages, GrowWithTheirView) {
    pages.setWidth(pages.getWidth() + 200);
    pages.jumpToPage(1);
    // After widening the view the pages must be as wide as it, or page 1 would begin beside its
    // edge.
    EXPECT_FLOAT_EQ(pages.getItem(1)->getScreenPosition().x, pages.getScreenPosition().x);
}

TEST_F(Pages, ComeToRestOnAWholePageWhenCaught) {
    pages.scrollToPage(1);
    run(0.05f);
    EXPECT_GT(pages.getOffset(), 50);
    press(start);
    run(0.1f);
    // A held finger stops the page between two places; it settles after the lift.
    EXPECT_LT(pages.getOffset(), 710);
    lift(start);
    run(0.5f);
    EXPECT_FLOAT_EQ(std::fmod(pages.getOffset(), 720.f), 0);
}

// A list switched off in the middle of a gesture stops there and then, and another may take over.
TEST_F(Pages, SwitchesWorkInTheMiddleOfAGesture) {
    press(start);
    drag(start, start - Vec2{80, 0});
    EXPECT_GT(pages.getOffset(), 40);
    pages.setScrollEnabled(false);
    drag(start - Vec2{80, 0}, start + Vec2{-80, 200}, 30);
    // Switched off in mid-turn, the pages go back to a whole page while the same finger scrolls
    // the list.
    EXPECT_FLOAT_EQ(pages.getOffset(), 0);
    EXPECT_GT(rows(0).getOffset(), 50);
    const float offset = rows(0).getOffset();
    rows(0).setTouchEnabled(false);
    drag(start + Vec2{-80, 200}, start + Vec2{-80, 400}, 30);
    // Without touch the list keeps its offset though the finger goes on for another 200.
    EXPECT_NEAR(rows(0).getOffset(), offset, 1);
    lift(start + Vec2{-80, 400});
}

}  // namespace
