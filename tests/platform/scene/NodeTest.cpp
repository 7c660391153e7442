/*
 * Builds small trees under a root attached to a Stage, then draws them or steps time and checks
 * order, places, running state and lifetime. drawn() visits the tree with a fresh Recorder and
 * returns the names that were drawn for one camera; frame() lets the stage run updates and
 * actions. Many cases change the tree from within onEnter, onExit or an update, while that tree is
 * still being walked.
 */
#include "platform/scene/Node.h"

#include <gtest/gtest.h>

#include <string>

#include "platform/scene/Actions.h"
#include "platform/scene/Stage.h"
#include "tests/platform/scene/Recorder.h"

using namespace nx;

namespace {

class NodeTest : public testing::Test {
protected:
    NodeRef node(std::string name = "", Size size = {10, 10}) { return std::make_shared<Named>(std::move(name), size); }
    std::string drawn(CameraMask camera = CameraMask::DEFAULT) {
        Recorder recorder;
        DrawContext context{.renderer = recorder, .world = {}, .camera = camera, .visible = {0, 0, 720, 1280}};
        context.search = stage.asksFor(camera);
        root->visit(context);
        return recorder.log;
    }
    void frame(float seconds) {
        stage.beginFrame();
        stage.step(seconds);
    }
    void SetUp() override { stage.attach(root); }

    Stage stage;
    // A plain Node, so it takes part in the walk without adding a name to the log.
    NodeRef root = std::make_shared<Node>();
};

// Like an input box whose screen takes it away when its typing ends.
class Fleeting : public Node {
public:
    bool staysOnEnter = true;

protected:
    void onEnter() override {
        if (!staysOnEnter) removeFromParent();
    }
    void onExit() override { removeFromParent(); }
};

}  // namespace

TEST_F(NodeTest, SiblingsDrawByOrderThenByTimeOfAdding) {
    auto b = node("b"), d = node("d");
    root->addChild(node("c"), 1);
    root->addChild(b, 0);
    root->addChild(d, 1);
    root->addChild(node("a"), -10);
    EXPECT_EQ(drawn(), "a b c d ");
    // A new order does not count as being added anew: b went in after c and before d, so it lands
    // between them.
    b->setOrder(1);  // added before d
    EXPECT_EQ(drawn(), "a c b d ");
    d->setVisible(false);
    EXPECT_EQ(drawn(), "a c b ");
}

TEST_F(NodeTest, OneThatHangsItselfElsewhereAsItLeavesRunsThere) {
    struct Fleeing : Node {
        Node* refuge = nullptr;
        void onExit() override {
            // The exchange clears refuge first, so the node moves itself once and a later exit
            // lets it go.
            if (refuge) std::exchange(refuge, nullptr)->addChild(shared_from_this());
        }
    };
    for (bool withItsParent : {false, true}) {
        auto fleeing = std::make_shared<Fleeing>();
        const auto home = node(), child = node();
        fleeing->addChild(child);
        home->addChild(fleeing);
        root->addChild(home);
        fleeing->refuge = root.get();
        withItsParent ? home->removeFromParent() : fleeing->removeFromParent();
        EXPECT_EQ(fleeing->getParent(), root.get());
        EXPECT_TRUE(fleeing->isRunning());
        EXPECT_TRUE(child->isRunning());
    }
}

TEST_F(NodeTest, OneThatHangsItselfOffTheTreeAsItLeavesLeavesOnce) {
    struct Parking : Node {
        NodeRef shed = std::make_shared<Node>();
        int exits = 0;
        void onExit() override {
            // Should hanging below shed call onExit again, the bound turns an endless recursion
            // into a wrong count.
            if (++exits < 5) shed->addChild(shared_from_this());
        }
    };
    const auto parking = std::make_shared<Parking>();
    const auto child = node();
    parking->addChild(child);
    root->addChild(parking);
    parking->removeFromParent();
    EXPECT_EQ(parking->exits, 1);
    EXPECT_FALSE(child->isRunning());
    // parking owns shed and shed now owns parking, a cycle that would keep both alive after the
    // test.
    parking->removeFromParent();
}

TEST_F(NodeTest, PointsGoToTheScreenAndBackThroughEveryAncestor) {
    auto parent = node(), child = node("", {20, 40});
    root->addChild(parent);
    parent->addChild(child);
    parent->setPosition(100, 50);
    parent->setScale(2);
    parent->setRotation(90);  // clockwise: up becomes right
    child->setAnchorPoint({0.5f, 0.5f});
    child->setPosition(0, 10);
    // The child's middle is its anchor, so it sits at (0, 10) in the parent. Doubled that is (0,
    // 20), turned clockwise (20, 0), and with the parent's position added (120, 50).
    const Vec2 middle = child->toWorld({10, 20});
    EXPECT_NEAR(middle.x, 120, 1e-3);
    EXPECT_NEAR(middle.y, 50, 1e-3);
    const Vec2 back = child->toLocal(middle);
    EXPECT_NEAR(back.x, 10, 1e-3);
    EXPECT_NEAR(back.y, 20, 1e-3);
    child->setScale(-1, 1);
    // A mirrored node still has a box of positive width, here centred on its position (0, 10) in
    // the parent.
    EXPECT_EQ(child->getBoundingBox(), (Rect{-10, -10, 20, 40}));
}

TEST_F(NodeTest, OpacityReachesTheChildrenOnlyWhereAParentPassesItOn) {
    auto parent = node("p"), child = node("c");
    root->addChild(parent);
    parent->addChild(child);
    parent->setOpacity(51);
    child->setOpacity(102);
    Recorder recorder;
    DrawContext context{.renderer = recorder, .world = {}, .visible = {0, 0, 720, 1280}};
    root->visit(context);
    EXPECT_EQ(recorder.opacities, (std::vector<int>{51, 102}));
    parent->setCascadeOpacity(true);
    recorder.opacities.clear();
    root->visit(context);
    // 51 of 255 is a fifth, and a fifth of 102 is 20.4, which is drawn as 20.
    EXPECT_EQ(recorder.opacities, (std::vector<int>{51, 20}));
}

// Pooled nodes move between the tilted map and the city, so they must not keep a camera of their own.
TEST_F(NodeTest, TheNearestAncestorThatNamesACameraDecides) {
    auto map = node("map"), city = node("city"), soldier = node("soldier"), plate = node("plate");
    map->setCameraMask(CameraMask::GROUND);
    plate->setCameraMask(CameraMask::DEFAULT);
    root->addChild(map);
    root->addChild(city);
    map->addChild(soldier);
    soldier->addChild(plate);
    EXPECT_EQ(drawn(CameraMask::GROUND), "map soldier ");
    // plate hangs below the map but names its own camera, so it draws in this pass, ahead of city
    // because the walk follows the tree.
    EXPECT_EQ(drawn(), "plate city ");
    city->addChild(soldier);
    EXPECT_EQ(soldier->effectiveCameraMask(), CameraMask::DEFAULT);
    EXPECT_EQ(drawn(CameraMask::GROUND), "map ");
    EXPECT_EQ(drawn(), "city soldier plate ");
}

TEST_F(NodeTest, ActionsAndUpdatesRestWhileTheNodeIsOffTheTree) {
    auto parent = node(), child = node();
    root->addChild(parent);
    parent->addChild(child);
    float updated = 0;
    child->setUpdate([&](float seconds) { updated += seconds; });
    child->runAction(MoveBy(1, {100, 0}));
    frame(0.25f);
    // With false the whole branch keeps its actions and updates for its return, so the 10 s away
    // add nothing: 25 on leaving, 50 a quarter of a second after coming back.
    parent->removeFromParent(false);
    EXPECT_FALSE(child->isRunning());
    frame(10);
    EXPECT_FLOAT_EQ(child->getPosition().x, 25);
    root->addChild(parent);
    frame(0.25f);
    EXPECT_FLOAT_EQ(child->getPosition().x, 50);
    EXPECT_FLOAT_EQ(updated, 0.5f);
    parent->removeFromParent();  // for good
    root->addChild(parent);
    frame(10);
    EXPECT_FLOAT_EQ(child->getPosition().x, 50);
}

TEST_F(NodeTest, ANodeMayDestroyItselfAndItsParentInItsOwnUpdate) {
    // Weak pointers and the inner block leave the tree as the only owner, so expiry tells when it
    // has let go.
    std::weak_ptr<Node> parent, child;
    {
        auto p = node(), c = node();
        parent = p;
        child = c;
        root->addChild(p);
        p->addChild(c);
    }
    int runs = 0;
    child.lock()->setUpdate([&](float) {
        ++runs;
        root->removeAllChildren();
        // The node has to outlive the call that is running in it, though the tree has already
        // dropped it.
        EXPECT_FALSE(child.expired());
    });
    frame(0.1f);
    EXPECT_TRUE(parent.expired());
    EXPECT_TRUE(child.expired());
    frame(0.1f);
    EXPECT_EQ(runs, 1);
}

TEST_F(NodeTest, ANodeMayTakeItselfAwayAsItComesAndGoes) {
    for (bool staysOnEnter : {true, false}) {
        auto parent = node(), sibling = node();
        auto fleeting = std::make_shared<Fleeting>();
        fleeting->staysOnEnter = staysOnEnter;
        parent->addChild(fleeting);
        // sibling comes after fleeting: the parent's list shrinks while it is walked, and the next
        // in line must not be skipped.
        parent->addChild(sibling);
        root->addChild(parent);
        EXPECT_EQ(fleeting->isRunning(), staysOnEnter);
        EXPECT_TRUE(sibling->isRunning());
        parent->removeFromParent();
        EXPECT_FALSE(sibling->isRunning());
        EXPECT_EQ(stage.nodeCount(), 1u) << "only the root is left";
    }
}

TEST_F(NodeTest, AnUpdateMayEndOrReplaceItself) {
    auto child = node();
    root->addChild(child);
    std::string log;
    child->setUpdate([&](float) {
        log += 'a';
        // This replaces the very function that is still running, which must stay intact until it
        // returns.
        child->setUpdate([&](float) {
            log += 'b';
            child->setUpdate(nullptr);
        });
    });
    for (int i = 0; i < 4; ++i) frame(0.1f);
    EXPECT_EQ(log, "ab");
}

TEST_F(NodeTest, RefusesToHangBelowItself) {
    auto parent = node(), child = node();
    parent->addChild(child);
    // A parent below its own child would close a ring of nodes that own each other.
    EXPECT_THROW(child->addChild(parent), std::logic_error);
}
