/*
 * Checks when a column arranges its children: once at the end of nx::arrange::after, however many
 * changes are made inside, and at once for a change outside it. Column counts the calls of
 * arrangeChildren and passes them on, so the heights are real.
 */
#include "platform/widget/Arrangement.h"

#include <gtest/gtest.h>

#include "platform/widget/Widget.h"

namespace {

struct Line : nx::Widget {
    Line() { _arrangement = std::make_shared<nx::Arrangement>(); }
};

struct Column : nx::Widget {
    int arranged = 0;

    Column() {
        _arrangement = std::make_shared<nx::Arrangement>(
            nx::Arrangement{.flow = nx::Flow::COLUMN, .width = nx::Extent::CONTENT, .height = nx::Extent::CONTENT});
    }
    void arrangeChildren(bool deep) override {
        ++arranged;
        Widget::arrangeChildren(deep);
    }
};

TEST(ArrangementTest, ManyChangesToAColumnAreArrangedOnce) {
    const auto column = std::make_shared<Column>();
    std::shared_ptr<Line> last;
    nx::arrange::after(*column, [&] {
        for (int i = 0; i < 100; ++i) {
            column->addChild(last = std::make_shared<Line>());
            last->setSize({50, 20});
        }
    });
    EXPECT_EQ(column->arranged, 1);
    // 100 lines of 20 each.
    EXPECT_EQ(column->getHeight(), 2000);
    // Y grows upwards: the last line lies at the foot, from 0 to 20, with its middle at 10.
    EXPECT_EQ(last->getY(), 10) << "of its middle";
    last->setSize({50, 40});
    EXPECT_EQ(column->getHeight(), 2020) << "a single change is arranged at once, as ever";
}

TEST(ArrangementTest, WhatFailsInTheMiddleLeavesTheOthersInTheirPlaces) {
    const auto column = std::make_shared<Column>();
    const auto add = [&column](int height) {
        column->addChild(std::make_shared<Line>());
        static_cast<Line&>(*column->getChildren().back()).setSize({50, static_cast<float>(height)});
        // Thrown only after the line was added and sized, so the column already holds it, with
        // height 0.
        if (height == 0) throw std::runtime_error("an empty line");
    };
    EXPECT_THROW(nx::arrange::after(*column,
                                    [&] {
                                        for (const int height : {20, 30, 0, 40}) add(height);
                                    }),
                 std::runtime_error);
    // 20 + 30 + 0; the line of 40 is not reached. The column is arranged although the exception
    // leaves the block.
    EXPECT_EQ(column->getHeight(), 50);
}

}  // namespace
