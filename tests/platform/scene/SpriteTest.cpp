/*
 * Gives sprites made-up pictures, draws them into a Recorder and checks the quads that come out.
 * The fixture clears the quads before each draw, so a result holds one visit; it is a reference to
 * that list and changes with the next draw.
 */
#include "platform/scene/Sprite.h"

#include <gtest/gtest.h>

#include "tests/platform/scene/Recorder.h"

using namespace nx;

namespace {

class SpriteTest : public testing::Test {
protected:
    PictureRef picture(Size size, Rect uv) {
        auto picture = std::make_shared<Picture>();
        picture->size = size;
        picture->uv = uv;
        picture->texture = std::make_shared<Texture>(64, 64, true);
        return picture;
    }
    const std::vector<Recorder::Quad>& draw(Node& node) {
        recorder.quads.clear();
        node.visit({.renderer = recorder, .world = {}, .visible = {0, 0, 720, 1280}});
        return recorder.quads;
    }
    Recorder recorder;
};

}  // namespace

TEST_F(SpriteTest, ShowsItsPartOfTheTextureAndMirrorsIt) {
    Sprite sprite;
    sprite.setPicture(picture({20, 10}, {0.5f, 0.25f, 0.25f, 0.5f}));
    EXPECT_EQ(sprite.getContentSize(), (Size{20, 10}));
    EXPECT_EQ(draw(sprite).at(0).uv, (Rect{0.5f, 0.25f, 0.25f, 0.5f}));
    sprite.setFlipX(true);
    // The mirrored part starts at its right edge, 0.5 + 0.25, and runs back with a negative width.
    EXPECT_EQ(draw(sprite).at(0).uv, (Rect{0.75f, 0.25f, -0.25f, 0.5f}));
    sprite.setOpacity(0);
    EXPECT_TRUE(draw(sprite).empty());
}

TEST_F(SpriteTest, AWindowMayBeWiderThanThePictureAndScrollFarAway) {
    Sprite sprite;
    sprite.setPicture(picture({32, 16}, {0, 0, 1, 1}));
    sprite.setTextureRect({-320000 - 8, 0, 96, 16});
    EXPECT_EQ(sprite.getContentSize(), (Size{96, 16}));
    // -320008 / 32 is -10000.25; without the whole turns 0.75 is left, a small number that a float
    // holds precisely. 96 / 32 shows the picture three times, which needs a repeating texture.
    EXPECT_EQ(draw(sprite).at(0).uv, (Rect{0.75f, 0, 3, 1}));
}

TEST_F(SpriteTest, IsSkippedOutsideTheViewHoweverItIsTurned) {
    Sprite sprite;
    sprite.setPicture(picture({100, 10}, {0, 0, 1, 1}));
    sprite.setPosition(-30, 600);
    EXPECT_EQ(draw(sprite).size(), 1u);
    // Lying flat, the sprite reaches from x -80 to 20 and peeks in; turned, it is 10 wide and ends
    // at -25.
    sprite.setRotation(90);
    EXPECT_TRUE(draw(sprite).empty());
    // Still turned, it spans y 1270 to 1370 and crosses the edge at 1280; lying flat it would
    // start at 1315.
    sprite.setPosition(360, 1320);
    EXPECT_EQ(draw(sprite).size(), 1u);
}

TEST_F(SpriteTest, AFrameSmallerThanItsEdgesShrinksThem) {
    Sprite9 bar;
    bar.setPicture(picture({40, 20}, {0, 0, 1, 1}));
    bar.setCap({10, 5, 10, 10});
    bar.setAnchorPoint({0, 0});
    bar.setContentSize({15, 20});  // the fixed edges alone are 30 wide
    float right = 0;
    for (const Recorder::Quad& quad : draw(bar)) {
        // With no room left between the edges, the middle must not come out as an empty quad.
        EXPECT_GT(quad.local.width, 0);
        right = std::max(right, quad.local.x + quad.local.width);
    }
    EXPECT_FLOAT_EQ(right, 15);
    bar.setContentSize({0, 20});
    EXPECT_TRUE(draw(bar).empty());
}
