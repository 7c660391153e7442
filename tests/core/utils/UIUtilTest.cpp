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
    util.setRedDocVisible(button.get(), 0);
    EXPECT_EQ(button->find("redDocNotice"), nullptr);

    util.setRedDocVisible(button.get(), 5, 4, 2);
    Widget* badge = button->find("redDocNotice");
    ASSERT_NE(badge, nullptr);
    auto* count = badge->find<Label>("lab_count");
    EXPECT_EQ(count->getText(), "5");
    // In the corner at every screen, also after the widget has grown.
    button->setSize({200, 80});
    const Vec2 corner = button->toLocal(badge->toWorld({badge->getWidth(), badge->getHeight()}));
    EXPECT_NEAR(corner.x, 204, 0.01);
    EXPECT_NEAR(corner.y, 82, 0.01);

    util.setRedDocVisible(button.get(), 0);
    EXPECT_FALSE(badge->isVisible());
    util.setRedDocVisible(button.get(), 7);
    EXPECT_TRUE(badge->isVisible());
    EXPECT_EQ(count->getText(), "7");

    // The first badge stays the one there is.
    util.setExclamatoryVisible(button.get(), true);
    EXPECT_EQ(button->find("redDocExclamatory"), nullptr);
    util.setExclamatoryVisible(nullptr, true);
}

}  // namespace
