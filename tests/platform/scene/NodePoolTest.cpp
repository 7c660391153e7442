/*
 * Takes nodes from a pool, changes them, gives them back and checks what the next taker receives.
 * The pool keeps freed nodes by kind and hands out the one freed last; a sprite comes back with
 * its defaults, while a label loses its text but keeps its place. While tracing is on, the pool
 * also counts what is taken, for a report.
 */
#include "platform/scene/NodePool.h"

#include <gtest/gtest.h>

#include "platform/Engine.h"
#include "platform/scene/Actions.h"
#include "platform/scene/FrameAnimationSprite.h"
#include "platform/scene/SceneLabel.h"
#include "tests/platform/TemporaryFolder.h"

using namespace nx;

TEST(NodePool, HandsTheLastOneOutAgainAsGoodAsNew) {
    Engine engine{{}};
    NodePool& pool = engine.nodes();
    auto first = pool.allocSprite(), second = pool.allocSprite();
    engine.scene().addChild(second, 7);
    second->setPicture("no_such_picture.png");
    second->setPosition(5, 6);
    second->setScale(2, -3);
    second->setRotation(45);
    second->setOpacity(10);
    second->setColor({1, 2, 3});
    second->setVisible(false);
    second->setFlipX(true);
    second->setAnchorPoint({0, 0});
    second->setCameraMask(CameraMask::GROUND);
    second->setEffect(Shader::TYPE_HIGHLIGHT);
    second->setBlend(Blend::ADD);
    second->setCascadeOpacity(true);
    second->setTag(4);
    // This update and the action below fail the test if they outlive the return to the pool; the
    // later step of one second gives them time to run.
    second->setUpdate([](float) { FAIL(); });
    second->runAction(CallFunc([] { FAIL(); }));
    second->addChild(std::make_shared<Node>());
    // A raw pointer, to recognise the sprite later without being one of its owners.
    Sprite* const known = second.get();
    pool.free(first);
    // The sprite goes back while it is still on the scene and has a child, so free has to undo
    // both. Freed after first, it is the next one out.
    pool.free(std::exchange(second, nullptr));
    EXPECT_EQ(pool.getItemNum(), 2u);
    EXPECT_EQ(pool.getFreeNum(), 2u);

    auto again = pool.allocSprite();
    ASSERT_EQ(again.get(), known);
    engine.scene().addChild(again);
    engine.step(1);
    EXPECT_EQ(again->getOrder(), 0);
    EXPECT_EQ(again->getPicture(), nullptr);
    EXPECT_EQ(again->getPosition(), (Vec2{0, 0}));
    EXPECT_EQ(again->getScaleX(), 1);
    EXPECT_EQ(again->getScaleY(), 1);
    EXPECT_EQ(again->getRotation(), 0);
    EXPECT_EQ(again->getOpacity(), 255);
    EXPECT_EQ(again->getColor(), Color{});
    EXPECT_TRUE(again->isVisible());
    EXPECT_FALSE(again->isFlipX());
    EXPECT_EQ(again->getAnchorPoint(), (Vec2{0.5f, 0.5f}));
    EXPECT_EQ(again->effectiveCameraMask(), CameraMask::DEFAULT);
    EXPECT_EQ(again->getEffect(), Shader::TYPE_NONE);
    EXPECT_EQ(again->getBlend(), Blend::NORMAL);
    EXPECT_EQ(again->getTag(), -1);
    EXPECT_TRUE(again->getChildren().empty());
}

TEST(NodePool, KeepsKindsApartAndLabelsInPlace) {
    Engine engine{{}};
    NodePool& pool = engine.nodes();
    auto label = pool.allocLabel();
    label->setText("成都");
    label->setPosition(3, 4);
    label->setRotation(9);
    pool.free(label);
    pool.free(pool.allocAnimation());
    EXPECT_EQ(pool.allocNode()->getAnchorPoint(), (Vec2{0.5f, 0.5f}));
    // The node just taken was a new one: the label and the animation still wait, as neither may
    // stand in for a plain node.
    EXPECT_EQ(pool.getFreeNum(), 2u);
    EXPECT_EQ(pool.allocLabel(), label);
    EXPECT_EQ(label->getText(), "");
    EXPECT_EQ(label->getPosition(), (Vec2{3, 4}));
    EXPECT_EQ(label->getRotation(), 9);
}

TEST(NodePool, TellsHowManyOfEachKindWereTakenWhileItIsWatched) {
    const TemporaryFolder folder;
    NodePool pool;
    pool.outputPoolNode(folder.path() + "nodes.csv");
    // Without tracing there is nothing to report, and no file is made.
    EXPECT_FALSE(std::filesystem::exists(folder.path() + "nodes.csv"));
    pool.setTrace(true);
    std::vector<std::shared_ptr<Node>> taken;
    for (int i = 0; i < 3; ++i) taken.push_back(pool.allocNode());
    pool.free(taken.back());
    pool.outputPoolNode(folder.path() + "nodes.csv");
    const std::string report = folder.get("nodes.csv");
    EXPECT_TRUE(report.starts_with("type, trace, count\nnode, ")) << report;
    // Three were taken, and giving one back does not lower the count.
    EXPECT_TRUE(report.ends_with(", 3\n")) << report;
}

// Two owners of one node would be a fault that shows up anywhere but here.
TEST(NodePool, RefusesANodeThatIsGivenBackTwice) {
    NodePool pool;
    auto node = pool.allocNode();
    pool.free(node);
    EXPECT_THROW(pool.free(node), std::logic_error);
}
