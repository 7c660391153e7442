/*
 * Checks the badges on widgets, the writing of numbers and the turning of an arrow. The badge test
 * needs an Engine for its widgets and follows one badge through its life: made at the first count,
 * then hidden and shown again.
 */
#include "core/utils/UIUtil.h"

#include <gtest/gtest.h>

#include "platform/Engine.h"
#include "platform/widget/WidgetManager.h"
#include "platform/widget/Widgets.h"

using namespace nx;

namespace {

TEST(UIUtil, ABadgeShowsItsCountAndHidesAtNone) {
    Engine engine({.frame = {1080, 2280}});
    auto button = engine.widgets().createChild(engine.widgets().getRootWidget(), "btn", "Button");
    button->setSize({100, 60});
    const corvanth::UIUtil util;
    // With no count there is nothing to hide, so no badge is made.
    util.setRedDocVisible(button.get(), 0);
    EXPECT_EQ(button->find("redDocNotice"), nullptr);

    util.setRedDocVisible(button.get(), 5, 4, 2);
    Widget* badge = button->find("redDocNotice");
    ASSERT_NE(badge, nullptr);
    auto* count = badge->find<Label>("lab_count");
    EXPECT_EQ(count->getText(), "5");
    // In the corner at every screen, also after the widget has grown.
    button->setSize({200, 80});
    // Taking the badge's far corner through world coordinates into those of the button leaves any
    // scaling out. It must lie at 200 + 4 and 80 + 2, the given offsets past the grown button.
    const Vec2 corner = button->toLocal(badge->toWorld({badge->getWidth(), badge->getHeight()}));
    EXPECT_NEAR(corner.x, 204, 0.01);
    EXPECT_NEAR(corner.y, 82, 0.01);

    util.setRedDocVisible(button.get(), 0);
    EXPECT_FALSE(badge->isVisible());
    // The same badge comes back with a new count, so the pointers taken above still hold.
    util.setRedDocVisible(button.get(), 7);
    EXPECT_TRUE(badge->isVisible());
    EXPECT_EQ(count->getText(), "7");

    // The first badge stays the one there is.
    util.setExclamatoryVisible(button.get(), true);
    EXPECT_EQ(button->find("redDocExclamatory"), nullptr);
    // A missing widget is accepted.
    util.setExclamatoryVisible(nullptr, true);
}

TEST(UIUtil, WritesNumbers) {
    const corvanth::UIUtil util;
    EXPECT_EQ(util.chineseToNumber(0), "零");
    EXPECT_EQ(util.chineseToNumber(20), "二十");
    // Numbers without a word of their own give an empty text, here past 20, below for 0.
    EXPECT_EQ(util.chineseToNumber(21), "");
    EXPECT_EQ(util.chineseToNumber2(3), "叁");
    EXPECT_EQ(util.chineseToNumber2(0), "");
    // The short form begins above 10000. A decimal of 0 is left out, and 123.4567 loses its
    // decimals.
    const std::pair<std::int64_t, const char*> SHORT[] = {
        {10000, "10000"}, {10001, "1万"}, {12345, "1.2万"}, {1500000, "150万"}, {1234567, "123万"}};
    for (const auto& [number, text] : SHORT) EXPECT_EQ(util.toChangeNumber(number), text);
    EXPECT_EQ(util.splitNumByKilo(0), "0");
    EXPECT_EQ(util.splitNumByKilo(1000000), "1,000,000");
    // Groups are counted from the end, so the short one comes first.
    EXPECT_EQ(util.wrapStrByLen("1234567", 4, " "), "123 4567");
}

TEST(UIUtil, PointsFromOnePlaceToAnother) {
    const std::pair<Vec2, double> BEARINGS[] = {{{1, 1}, 45}, {{0, -5}, 180}, {{-3, 0}, -90}, {{-1, -1}, 225}};
    Node arrow;
    for (const auto& [to, angle] : BEARINGS) {
        // The result is the bare bearing; the extra 10 degrees go into the node's rotation alone.
        // Left comes as -90 but lower left as 225, so bearings are not kept between 0 and 360.
        EXPECT_DOUBLE_EQ(corvanth::point2PointNode(&arrow, {0, 0}, to, 10), angle);
        EXPECT_FLOAT_EQ(arrow.getRotation(), static_cast<float>(angle + 10));
    }
}

}  // namespace
