/*
 * Checks the objects that stand in the scene: where their nodes are, when their pictures arrive
 * and when both are let go. Nodes come from a pool and are used again, and pictures load late, so
 * an object may be gone or changed before its picture is there. finishLoading() completes the
 * loading and run() lets game time pass, after which callbacks and releases can be checked.
 * Figures of one effect share its frames, its pace and its count of users, so what one does shows
 * in the others.
 */
#include "core/renderobject/EffectAnimationRo.h"

#include "config/ConfigManager.h"
#include "config/rows/EffectRows.h"
#include "core/managers/TextureCache.h"
#include "core/renderobject/AnimationRoReleaseUtil.h"
#include "core/renderobject/SpriteRo.h"
#include "platform/gfx/Image.h"
#include "platform/scene/NodePool.h"
#include "tests/core/TestGame.h"

namespace corvanth {
namespace {

class RenderObjectTest : public TestGame {
protected:
    // The first effect of the table that plays in five directions, or in one.
    int effectWith(bool fiveDirections) const {
        // Taking the first fitting row of the real table spares the tests a fixed effect number. A
        // dirtype of 1 stands for five directions.
        for (const EffectRow& row : Game->Config.getConfig<EffectRow>()) {
            if ((row.dirtype == 1) == fiveDirections && row.delay < 1) return row.key;
        }
        throw std::logic_error("no such effect");
    }
};

TEST_F(RenderObjectTest, StandsAtItsPositionWithOffsetAndLift) {
    BaseRo object;
    object.setPosition(10, 20);
    object.setOffset(3, 4);
    object.setHeight(5);
    // The offset counts on both axes and the lift on y only: 10 + 3 = 13 and 20 + 4 + 5 = 29.
    // getPosition() leaves both out.
    EXPECT_EQ(object.getNode()->getPosition(), nx::Vec2(13, 29));
    EXPECT_EQ(object.getPosition(), nx::Vec2(10, 20));

    const std::size_t made = engine->nodes().getItemNum();
    object.destroy();
    // The second call must do nothing; a node given back twice could end up with two owners.
    object.destroy();
    BaseRo next;  // gets the same node, as good as new
    EXPECT_EQ(engine->nodes().getItemNum(), made);
    EXPECT_EQ(next.getNode()->getPosition(), nx::Vec2(0, 0));
}

TEST_F(RenderObjectTest, ALatePictureFindsNobody) {
    // Each callback adds its own power of ten, so the sum tells who was called: 1100 is the last
    // request of changed and that of heir. The 1 of the destroyed sprite and the 10 of the
    // replaced request must be missing.
    int loaded = 0;
    SpriteRo ended, changed;
    ended.changeTextureName("icons/items/120401.png", PRIORITY_UI, [&] { ++loaded; });
    changed.changeTextureName("icons/items/120402.png", PRIORITY_UI, [&] { loaded += 10; });
    changed.changeTextureName("icons/items/120403.png", PRIORITY_UI, [&] { loaded += 100; });
    ended.destroy();
    SpriteRo heir;  // gets the same node
    heir.changeTextureName("icons/items/120401.png", PRIORITY_UI, [&] { loaded += 1000; });
    engine->pictures().finishLoading();
    run(0.1f);
    EXPECT_EQ(loaded, 1100);
}

TEST_F(RenderObjectTest, AStretchedPictureTellsTheColourThatItShowsAtAPoint) {
    constexpr nx::Color EDGE{200, 0, 0, 255}, MIDDLE{0, 0, 200, 255};
    nx::Image image(6, 6);
    for (int y = 0; y < 6; ++y)
        for (int x = 0; x < 6; ++x) {
            // Only the left two columns and the top two rows get the edge colour, though the frame
            // has edges of 2 on all sides. Left and right, top and bottom can so be told apart.
            const bool isEdge = x < 2 || y < 2;
            std::copy_n(isEdge ? &EDGE.r : &MIDDLE.r, 4, &image.rgba[(y * 6 + x) * 4]);
        }
    engine->pictures().add("a frame", std::move(image), {6, 6});
    const Sprite9Ro frame("a frame", {60, 60}, {2, 2, 2, 2});
    EXPECT_EQ(frame.getPixelRGBA(1.5f, 30), EDGE);
    // Scaled evenly by 10, x = 3 would still fall into column 0 and show the edge; with an edge
    // kept 2 wide it lies in the middle.
    EXPECT_EQ(frame.getPixelRGBA(3, 30), MIDDLE) << "edges keep their width";
    // Image rows count from the top, points from the bottom: y = 59 of 60 falls into the top row.
    EXPECT_EQ(frame.getPixelRGBA(30, 59), EDGE) << "it counts from the lower left";
    EXPECT_EQ(frame.getPixelRGBA(30, 1), MIDDLE);
    // Outside the picture the answer is a colour with alpha 0.
    EXPECT_EQ(frame.getPixelRGBA(61, 30).a, 0);
}

TEST_F(RenderObjectTest, FacesLeftAsTheMirrorOfRightWhereAllowed) {
    EffectAnimationRo figure(effectWith(true));
    // Direction 7 is the left one and 3 its mirror on the right. Mirroring is off until allowed,
    // and the replay puts the new setting to use.
    figure.playAnimation(7, true);
    EXPECT_FALSE(figure.isFlipX());
    figure.setIsCanFlipX(true);
    figure.replayAnimation();
    EXPECT_TRUE(figure.isFlipX());
    figure.playAnimation(3, true);
    EXPECT_FALSE(figure.isFlipX());
    EXPECT_THROW(figure.playAnimation(0, true), std::logic_error);
    EXPECT_THROW(EffectAnimationRo(999999), std::logic_error);
}

TEST_F(RenderObjectTest, APaceIsSetForAllWhoPlayTheEffect) {
    EffectAnimationRo figure(effectWith(true)), other(effectWith(true));
    engine->pictures().finishLoading();
    const float usual = figure.getTotalTime(3), up = figure.getTotalTime(1);
    // With a time of 0 the doubled time would be the same and the test would prove nothing.
    ASSERT_GT(usual, 0);
    figure.setTotalTime(3, 2 * usual);
    EXPECT_FLOAT_EQ(other.getTotalTime(3), 2 * usual);
    // The pace belongs to one direction of the effect, so direction 1 keeps its own.
    EXPECT_FLOAT_EQ(other.getTotalTime(1), up);
    other.resetTotalTime(3);
    EXPECT_FLOAT_EQ(figure.getTotalTime(3), usual);
    figure.setTotalTime(3, 2 * usual);
    EXPECT_FLOAT_EQ(EffectAnimationRo(effectWith(true)).getTotalTime(3), usual) << "a new figure begins as usual";
}

TEST_F(RenderObjectTest, OnceEndsAndLetsGo) {
    nx::Node layer;
    int ended = 0;
    // The layer lives on the stack, so the pointer gets a deleter that does nothing. It must
    // therefore leave the scene before this function ends, which the last line sees to.
    engine->scene().addChild(std::shared_ptr<nx::Node>(&layer, [](nx::Node*) {}));
    const int effect = effectWith(false);
    playEffectOnce(layer, effect, {5, 5}, 0, [&] { ++ended; });
    engine->pictures().finishLoading();
    EXPECT_EQ(Game->AnimationRoReleaseUtil.getRefCount(effect), 1);
    run(10);
    EXPECT_EQ(ended, 1);
    EXPECT_TRUE(layer.getChildren().empty());
    EXPECT_EQ(Game->AnimationRoReleaseUtil.getRefCount(effect), 0);

    auto figure = std::make_unique<BaseRo>();  // goes before the effects on it have ended
    figure->setParent(&layer);
    for (int i = 0; i < 3; ++i) playEffectOnce(*figure->getNode(), effect, {}, 0, [&] { ++ended; });
    figure.reset();
    // The effects go together with the node they play on, at once and without calling back, so
    // ended stays at 1.
    EXPECT_EQ(Game->AnimationRoReleaseUtil.getRefCount(effect), 0);
    run(10);
    EXPECT_EQ(ended, 1);

    auto owned = std::make_shared<EffectAnimationRo>(effect);
    owned->setParent(&layer);
    // The callback owns the figure that owns the callback. Once owned is emptied below, that ring
    // alone keeps the figure alive, and destroy() at the end of the animation has to break it.
    owned->playAnimation(1, false, [owned] { owned->destroy(); });
    const auto left = std::weak_ptr(std::exchange(owned, nullptr));
    run(10);
    EXPECT_TRUE(left.expired());
    layer.removeFromParent();
}

TEST_F(RenderObjectTest, PicturesOfAnEffectStayAWhileAfterItsLastFigure) {
    const int effect = effectWith(false);
    auto figure = std::make_unique<EffectAnimationRo>(effect);
    const auto set = [&] {
        return std::weak_ptr(static_cast<nx::FrameAnimationSprite*>(figure->getNode())->getAnimationSet());
    };
    const auto first = set();
    figure.reset();
    // The stay lies between 15 and 25 seconds and begins anew with each last figure: 15 seconds
    // pass twice without loss, and the 30 with a figure do not count. Ten more after the second 15
    // end it.
    run(15);
    figure = std::make_unique<EffectAnimationRo>(effect);
    EXPECT_EQ(set().lock(), first.lock());  // still there, and kept again
    run(30);
    figure.reset();
    run(15);
    EXPECT_FALSE(first.expired());
    run(10);
    EXPECT_TRUE(first.expired());
}

TEST_F(RenderObjectTest, APreloadedFrameOutlastsItsEffectAndTheOthersGo) {
    const int effect = effectWith(false);
    const auto frame = [&](int number) { return engine->pictures().get(nx::frameName(effectPath(effect), number)); };
    game->TextureCache.setGTextureMark(frame(1)->name);
    // Weak pointers, so that the test itself keeps no frame alive. Were frame 1 loaded anew later,
    // it would not be the object remembered here.
    const std::weak_ptr preloaded = frame(1), other = frame(2);
    std::make_unique<EffectAnimationRo>(effect).reset();
    run(25);
    EXPECT_EQ(frame(1), preloaded.lock());
    EXPECT_TRUE(other.expired());
}

}  // namespace
}  // namespace corvanth
