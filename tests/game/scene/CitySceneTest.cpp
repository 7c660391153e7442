// The city on the screen: how it comes, moves under the fingers, and answers taps.
#include "package/land/city/view/CitySceneView.h"

#include <gmock/gmock.h>

#include "config/defines/AttributeDefine.h"
#include "config/rows/ScienceRows.h"
#include "core/GameScene.h"
#include "core/managers/KeybordManager.h"
#include "package/land/building/BuildController.h"
#include "package/land/city/objects/CityBuildBaseSo.h"
#include "package/land/city/objects/scenery/CityScenery.h"
#include "package/land/city/view/MainCityUIView.h"
#include "package/land/city/view/citymap/CityMapView.h"
#include "package/land/scene/SceneController.h"
#include "package/land/science/model/ScienceModel.h"
#include "platform/device/Clock.h"
#include "platform/gfx/Picture.h"
#include "platform/scene/SceneLabel.h"
#include "tests/game/PlayedGame.h"
#include "tests/game/scene/FullCity.h"

namespace corvanth {
namespace {

using testing::AllOf, testing::AnyOf, testing::Contains, testing::EndsWith, testing::Not, testing::StartsWith;

// Land numbers, as the model and the camera take them.
constexpr int PALACE = 1, FARM = 26;

// A hidden node takes all below it out of the list. Opacity is not looked at, so a label faded to
// nothing is still collected.
void collectLabels(const nx::Node& node, std::vector<std::string>& texts) {
    if (!node.isVisible()) return;
    if (const auto* label = dynamic_cast<const nx::SceneLabel*>(&node)) texts.push_back(label->getText());
    for (const auto& child : node.getChildren()) collectLabels(*child, texts);
}

// Searches depth first and, unlike collectLabels(), finds hidden labels too, so the caller has to
// look at how the label shows. Gives null when no text begins that way.
const nx::SceneLabel* findLabel(const nx::Node& node, std::string_view start) {
    if (const auto* label = dynamic_cast<const nx::SceneLabel*>(&node); label && label->getText().starts_with(start))
        return label;
    for (const auto& child : node.getChildren())
        if (const auto* found = findLabel(*child, start)) return found;
    return nullptr;
}

// Shortcuts to the city's scene and model, shared by the tests below. They need an entered game.
struct CitySceneTest : PlayedGame {
    explicit CitySceneTest(nx::Engine::Options options = {}) : PlayedGame(options) {}

    SceneController& scene() { return ctrl<SceneController>(); }
    CityBuildBaseVo& at(int land) { return *model<BuildModel>().getBuildVo(land); }
    // The result holds only until the camera moves, so ask again after each move.
    nx::Vec2 placeOf(int land) {
        return scene().getScreenPtByScenePt({at(land).getPositionX(), at(land).getPositionY()});
    }
    void lookAt(int land) { scene().mainCityFlashToBuildByLandId(land); }
    // Reads the whole layer, so labels outside the window count as well.
    std::vector<std::string> labels() {  // that show over the buildings
        std::vector<std::string> texts;
        collectLabels(scene().getMainCityScene()->getSceneLayerByZorder(SceneDefine::SceneZOrders::SeneUILayer), texts);
        return texts;
    }
    // One finger goes down, moves by `step` once a frame and lifts at its last place: from x 500,
    // twelve steps of -20 end at 260. The frames in between let the city follow and gather speed
    // for a glide.
    void drag(nx::Vec2 from, nx::Vec2 step, int steps) {
        engine->touch(nx::TouchPhase::BEGAN, {{0, from}});
        run(FRAME);
        for (int i = 1; i <= steps; ++i) {
            engine->touch(nx::TouchPhase::MOVED, {{0, from + step * static_cast<float>(i)}});
            run(FRAME);
        }
        engine->touch(nx::TouchPhase::ENDED, {{0, from + step * static_cast<float>(steps)}});
        run(FRAME);
    }
};

// Saved for whoever wants to see them.
struct CityPictures : CitySceneTest, testing::WithParamInterface<nx::Size> {
    CityPictures() : CitySceneTest({.frame = GetParam()}) {}
    // Half a second is played first, so that what was just set off has begun to show.
    void save(const std::string& name) {
        run(0.5f);
        look("city-" + name);
    }
};

// Takes one picture after another of a single game, each from the state the last one left. Only
// the place of the palace's name is checked; the rest is for looking at.
TEST_P(CityPictures, ForTheEye) {
    enterGame();
    save("new");
    const nx::Widget& builder = widget("MainUIBuildtoolView", "wt_build1");
    // World y grows upwards, so this is the lower right corner of the builder.
    const nx::Vec2 corner = builder.toWorld({builder.getWidth(), 0});
    const nx::Vec2 name = scene().getScreenPtByScenePt(
        {at(PALACE).getPositionX() + at(PALACE).getNamePosX(), at(PALACE).getPositionY() + at(PALACE).getNamePosY()});
    // Being clear in one direction is enough: to the right of the corner or below it. With the
    // corner at (150, 700), a name at (100, 690) passes and one at (100, 720) fails.
    EXPECT_TRUE(name.x > corner.x || name.y < corner.y)
        << "the palace's name " << name.x << " " << name.y << " lies under the builder " << corner.x << " " << corner.y;
    lookAt(101);
    save("land");
    // Goes straight into the model, without the server, which knows nothing of these buildings.
    model<BuildModel>().parseCityBuildData(BuildModel::UPDATE, fullCity(12));
    run(3.0f);
    save("full");
    scene().setMainCityScaleDelta(-10);
    save("far");
    scene().setMainCityScaleDelta(0.6f);
    lookAt(FARM);
    save("near");
    scene().mainCityScaleTo(game->Scene.CITY_INITSCALE, 0.1f);
    run(0.3f);
    scene().mainCityFlashToBuildByLandId(16, true);
    run(0.6f);
    save("ring");
    ctrl<BuildController>().openLevupView(&at(PALACE), true);
    run(0.8f);
    save("screen");
    // The screen and the ring are closed, or they would cover the pictures that follow.
    game->UI.closeUI("BuildLevUpView");
    scene().hideBuildOpt();
    lookAt(32);
    scene().palyGetResItemHarvestAction(at(32));
    // The fire is not put out again, so the picture of the quay is taken after it was lit, too.
    scene().getMainCityScene()->getScenery().setOnFire(true);
    run(0.3f);
    save("harvest");
    lookAt(12);
    save("quay");
}

// The name and the buttons of the ring must both stay clear of the builders once the camera has
// reached the palace.
TEST_P(CityPictures, ABuildingThatTheCameraFliesToIsClearOfTheBuilders) {
    enterGame();
    // Here the server itself changes the city, by command, and the game hears of it as in play.
    gm("city 20");
    // Closes any dialogs left open, so that none lies over the city.
    game->UI.closeAllDialogOpenUI();
    scene().mainCityJumpToBuild(PALACE, -200, {}, true);
    run(1);
    save("palace-chosen");
    const nx::Widget& builders = widget("MainUIBuildtoolView", "wt_research");
    const nx::Vec2 corner = builders.toWorld({builders.getWidth(), 0});
    const nx::Vec2 name = scene().getScreenPtByScenePt(
        {at(PALACE).getPositionX() + at(PALACE).getNamePosX(), at(PALACE).getPositionY() + at(PALACE).getNamePosY()});
    EXPECT_TRUE(name.x > corner.x || name.y < corner.y) << name.x << ' ' << name.y;
    for (const int option : {BUILD_OPT_TYPE::Detail, BUILD_OPT_TYPE::LevelUp}) {
        const nx::Widget& button = *game->UI.getOpenUI<MainCityUIView>()->getBtn(option);
        // Compares the button's upper edge with the lower edge of the builders, so the whole
        // button has to lie below them.
        EXPECT_LT(button.toWorld({0, button.getHeight()}).y, corner.y) << option;
    }
}

// Nothing is played between entering and the first checks, so buildings that appear late would be
// missed and reported by their land number.
TEST_F(CitySceneTest, TheWholeCityIsThereWhenTheLoadingScreenGoes) {
    enterGame();
    EXPECT_TRUE(scene().isInCity());
    EXPECT_FALSE(game->UI.getIsOpenUI("LoadingView"));
    // Goes by the records of the model: each land that has one must have its building on the
    // stage.
    for (const auto& [land, record] : model<BuildModel>().getCityBuildDic())
        EXPECT_TRUE(scene().getBuildPositionInStage(land)) << land;
    run(1);
    EXPECT_FLOAT_EQ(scene().getMainCityScale(), game->Scene.CITY_INITSCALE);
}

// The same keys are pressed twice. Without Debug they must change nothing; with it F6 adds 0.05 to
// the scale, F11 adds two nodes and F2 opens the loading screen.
TEST_F(CitySceneTest, DevelopersHaveKeysForIt) {
    enterGame();
    run(1);
    const float scale = scene().getMainCityScale();
    // Both rounds are compared with this count, so the first must leave it exactly as it was. The
    // difference is unsigned: a lost node would wrap to a huge number and fail as well.
    const std::size_t nodes = engine->stats().nodes;
    for (bool debug : {false, true}) {
        game->Settings.Debug = debug;
        game->KeybordManager.openKeyboard();
        engine->key(nx::Key::F6);
        EXPECT_FLOAT_EQ(scene().getMainCityScale(), debug ? scale + 0.05f : scale);
        engine->key(nx::Key::F11);
        EXPECT_EQ(engine->stats().nodes - nodes, debug ? 2u : 0u);  // a figure and the layer for its kind
        // Comes last in the round, because the loading screen it opens is not closed again.
        engine->key(nx::Key::F2);
        EXPECT_EQ(game->UI.getIsOpenUI("LoadingView"), debug);
    }
}

// Follows one ring through its life: it opens on a tap, moves with its building, goes when one of
// its buttons opens a page, and opens again on the next tap.
TEST_F(CitySceneTest, ATapOpensTheRingAndTheNextOneIsHeardToo) {
    enterGame();
    run(1);
    // Brings the palace into the window first, since the tap goes to a point of the screen.
    lookAt(PALACE);
    engine->tap(placeOf(PALACE));
    run(0.5f);
    auto* ring = game->UI.getOpenUI<MainCityUIView>();
    ASSERT_TRUE(ring);
    EXPECT_TRUE(at(PALACE).getSelected());
    ASSERT_TRUE(ring->getBtn(BUILD_OPT_TYPE::LevelUp));
    // The ring stays with its building.
    const nx::Vec2 before = placeOf(PALACE), button = ring->getBtn(BUILD_OPT_TYPE::Detail)->getScreenPosition();
    scene().mainCityJumpToOffset(50, 20);
    run(1);
    const nx::Vec2 moved = placeOf(PALACE) - before,
                   followed = ring->getBtn(BUILD_OPT_TYPE::Detail)->getScreenPosition() - button;
    // Without this the two comparisons below would also pass if the camera had not moved at all.
    EXPECT_NE(moved.x, 0);
    EXPECT_NEAR(moved.x, followed.x, 1);
    EXPECT_NEAR(moved.y, followed.y, 1);

    // The base's tap(), which takes the widget itself instead of the names of a screen and a
    // widget.
    TestGame::tap(*ring->getBtn(BUILD_OPT_TYPE::CityBuff));
    run(0.5f);
    EXPECT_FALSE(game->UI.getIsOpenUI("MainCityUIView"));
    EXPECT_FALSE(at(PALACE).getSelected());
    // Leaves the page that the button opened, so that the next tap reaches the city.
    back();
    engine->tap(placeOf(PALACE));
    run(0.1f);
    EXPECT_TRUE(game->UI.getIsOpenUI("MainCityUIView"));
}

// A flick is checked in its parts: the city moves under the finger, glides on after it lifts,
// stops under a new touch and never passes its edge.
TEST_F(CitySceneTest, TheCityFollowsTheFingerGlidesOnAndStopsAtItsEdges) {
    enterGame();
    run(1);
    engine->clock().hold(engine->clock().deviceSeconds());  // the speed of a flick is a matter of time
    const nx::Vec2 start = scene().getMainCityCenterPtInScreen();
    // Twelve steps of 20 pixels make 240 to the left, which moves the centre of the view to the
    // right.
    drag({500, 600}, {-20, 0}, 12);
    const nx::Vec2 lifted = scene().getMainCityCenterPtInScreen();
    EXPECT_GT(lifted.x, start.x + 200);
    run(0.5f);
    const nx::Vec2 gliding = scene().getMainCityCenterPtInScreen();
    EXPECT_GT(gliding.x, lifted.x + 100);
    engine->touch(nx::TouchPhase::BEGAN, {{0, {300, 300}}});  // a finger stops it
    run(0.5f);
    // The touch needs a moment to take hold, hence the leeway of 40, well below the 100 the glide
    // must have covered before.
    EXPECT_NEAR(scene().getMainCityCenterPtInScreen().x, gliding.x, 40);
    engine->touch(nx::TouchPhase::ENDED, {{0, {300, 300}}});
    // Twelve flicks of 300 pixels each push the view against the right edge, and three more
    // seconds let the last glide run out.
    for (int i = 0; i < 12; ++i) drag({600, 600}, {-25, 0}, 12);
    run(3);
    const nx::Rect seen = scene().getSceneRectInScreen();
    // At the edge the right side of the view lies on the city's width, with no strip beyond it.
    EXPECT_NEAR(seen.x + seen.width, SceneDefine::CITY_WIDTH, 0.5f);
}

// The flight would double the scale. A touch early on must leave the scale about where it was and
// keep the callback for the arrival from being called.
TEST_F(CitySceneTest, AFlightEndsWhereAFingerStopsIt) {
    enterGame();
    run(1);
    bool arrived = false;
    const float from = scene().getMainCityScale();
    scene().setScreenCenterInMainCityPt({1200, 3100}, true, from * 2, 1, [&] { arrived = true; });
    // Early enough to be under way: the scale has left its start and not reached its goal.
    run(0.2f);
    const float seen = scene().getMainCityScale();
    EXPECT_GT(seen, from);
    EXPECT_LT(seen, from * 2);
    engine->touch(nx::TouchPhase::BEGAN, {{0, {300, 300}}});
    // Long enough that a flight nobody stopped would be over by the checks below.
    run(1);
    EXPECT_NEAR(scene().getMainCityScale(), seen, from * 0.1f);
    EXPECT_FALSE(arrived);
}

// Pinches the city smaller and then looks whether the ground that came into view has its pictures.
TEST_F(CitySceneTest, TwoFingersZoomAndTheGroundKeepsUp) {
    enterGame();
    run(1);
    // Counts the samples in view whose block picture has not been loaded. Steps of 256 are half a
    // block, so none is skipped and some are counted twice, which does not matter as zero is
    // expected.
    const auto blocks = [&] {
        const nx::Rect seen = scene().getSceneRectInScreen();
        int missing = 0;
        for (float x = seen.x + 1; x < seen.x + seen.width; x += 256)
            for (float y = seen.y + 1; y < seen.y + seen.height; y += 256) {
                // Blocks are 512 wide and high and counted from 1, with the rows shifted by 324.
                // The point (1100, 200) lies in column 1100 / 512 + 1 = 3 and row 524 / 512 + 1 =
                // 2, so its picture is pic3_2.
                const int column = static_cast<int>(x / 512) + 1, row = static_cast<int>((y + 324) / 512) + 1;
                const std::string name =
                    "map/101/front/pic" + std::to_string(column) + "_" + std::to_string(row) + ".csprite";
                missing += engine->pictures().get(name)->state == nx::LoadState::NOT_LOAD;
            }
        return missing;
    };
    const float before = scene().getMainCityScale();
    engine->touch(nx::TouchPhase::BEGAN, {{0, {200, 600}}, {1, {500, 600}}});
    // Twelve moves bring the second finger from 500 to 390, so the gap shrinks from 300 to 190
    // pixels. The lift below names the same last place.
    for (float apart = 0; apart < 120; apart += 10) {
        engine->touch(nx::TouchPhase::MOVED, {{1, {500 - apart, 600}}});  // the other one rests
        run(FRAME);
    }
    engine->touch(nx::TouchPhase::ENDED, {{0, {200, 600}}, {1, {390, 600}}});
    run(FRAME);
    EXPECT_LT(scene().getMainCityScale(), before);
    EXPECT_EQ(blocks(), 0);
}

// Zooming must keep the point of the city under the pointer in place, stop at both limits, and do
// nothing while a page is open.
TEST_F(CitySceneTest, TheWheelZoomsAboutThePointerUnlessAPageCoversTheCity) {
    enterGame();
    run(1);
    const nx::Vec2 pointer{500, 800};
    // The pointer's distance from the scene's origin in units of the scene. With the origin at
    // (100, 200) and a scale of 0.5 it is (800, 1200). It stays the same as long as the pointer
    // rests on the same point of the city.
    const auto seen = [&] { return (pointer - scene().getScreenPtByScenePt({0, 0})) / scene().getMainCityScale(); };
    const auto turn = [&](float notches) {
        engine->turnWheel({pointer, {0, notches}});
        run(0.5f);
        return scene().getMainCityScale();
    };
    const float before = scene().getMainCityScale();
    const nx::Vec2 point = seen();
    const float nearer = turn(2);
    EXPECT_GT(nearer, before);
    EXPECT_LT(glm::distance(seen(), point), 1);
    // Far more notches than needed, so the scale has to end exactly on its limit, and on the other
    // one in the next line.
    EXPECT_FLOAT_EQ(turn(100), game->Scene.CITY_MAX_SCALE);
    EXPECT_FLOAT_EQ(turn(-100), game->Scene.CITY_MIN_SCALE);
    tap("MainUIBottomView", "btnBag");
    // The wheel is turned the way that zoomed in before, so an unchanged smallest scale shows that
    // the page kept the turn from the city.
    EXPECT_FLOAT_EQ(turn(2), game->Scene.CITY_MIN_SCALE);
}

// Uses a map of its own under a bare node, so that the test alone decides where it looks and how
// much time passes.
TEST_F(CitySceneTest, GroundOutOfSightIsLetGo) {
    enterGame();
    nx::Node root;
    CityMapView map(root);
    const auto count = [](CityMapView::BlockRange range) {
        // Both ends of a range belong to it: columns 1 to 3 and rows 1 to 2 are 3 * 2 = 6 blocks.
        return (range.right - range.left + 1) * (range.top - range.bottom + 1);
    };
    constexpr float SCALE = 0.64f;
    constexpr nx::Vec2 HERE{0, 0}, THERE{-3000, -2400};
    map.setMapPos(HERE, SCALE);
    const auto here = map.getBlockRange(HERE, SCALE), there = map.getBlockRange(THERE, SCALE);
    // The sums below count on two places without a common block.
    ASSERT_FALSE(here.contains(there.left, there.bottom));
    EXPECT_EQ(map.getBlockCount(), count(here));
    map.setMapPos(THERE, SCALE);
    map.update(1);
    EXPECT_EQ(map.getBlockCount(), count(here) + count(there));  // a short look away costs nothing
    // Four seconds have now passed since the move, and the blocks of the first place are gone.
    map.update(3);
    EXPECT_EQ(map.getBlockCount(), count(there));
}

// A locked block of land answers taps as a whole, while a locked plot lets them through. The
// palace shows that an ordinary building takes them.
TEST_F(CitySceneTest, LandThatIsNotOpenTakesTapsForItsPlots) {
    constexpr int BLOCK = 101, PLOT = 47;
    enterGame();
    run(1);
    ASSERT_TRUE(at(BLOCK).isLocked());
    ASSERT_TRUE(at(PLOT).isLocked());
    // Asks each building about its own position, so no camera or screen point plays a part.
    const auto hit = [&](int land) {
        const CityBuildBaseSo& build = *scene().getMainCityScene()->getBuildSo(land);
        return build.clickTest({at(land).getPositionX(), at(land).getPositionY()});
    };
    EXPECT_EQ(hit(BLOCK), CityBuildBaseSo::Hit::BODY);
    EXPECT_EQ(hit(PLOT), CityBuildBaseSo::Hit::NONE);
    EXPECT_EQ(hit(PALACE), CityBuildBaseSo::Hit::BODY);
}

// Moves the camera until the palace's name stands at a chosen pixel, then looks whether it is
// shown there.
TEST_F(CitySceneTest, NoNameShowsHalfBelowAPanel) {
    enterGame();
    run(1);
    const nx::Widget& builder = widget("MainUIBuildtoolView", "wt_build1");
    const auto showsNameAt = [&](nx::Vec2 pixels) {
        const nx::Vec2 name{at(PALACE).getPositionX() + at(PALACE).getNamePosX(),
                            at(PALACE).getPositionY() + at(PALACE).getNamePosY()};
        // The way from the wanted pixel to the present one. Divided by the scale it becomes the
        // way the centre has to go: with the name at x 500, wanted at 360 and a scale of 0.5, the
        // centre moves by 140 / 0.5 = 280 to the right, and the name goes left.
        const nx::Vec2 off = scene().getScreenPtByScenePt(name) - pixels;
        scene().setScreenCenterInMainCityPt(scene().getMainCityCenterPtInScreen() + off / scene().getMainCityScale());
        run(0.1f);
        const nx::Node* label =
            findLabel(scene().getMainCityScene()->getSceneLayerByZorder(SceneDefine::SceneZOrders::SeneUILayer),
                      at(PALACE).getBuildName());
        // findLabel() also finds labels that do not show, so the opacity of the node around the
        // label decides.
        return label && label->getParent()->getOpacity() > 0;
    };
    // First a free place, then the panel's right edge at half its height, then 80 pixels to the
    // right of that edge.
    EXPECT_TRUE(showsNameAt({360, 700}));
    EXPECT_FALSE(showsNameAt(builder.toWorld({builder.getWidth(), builder.getHeight() / 2})));
    EXPECT_TRUE(showsNameAt(builder.toWorld({builder.getWidth() + 80, builder.getHeight() / 2})));
}

// The palace's name must go while its screen is open and come back when it closes, with the camera
// resting throughout.
TEST_F(CitySceneTest, NamesMakeRoomForABuildingsScreen) {
    enterGame();
    scene().mainCityJumpToBuild(PALACE, BuildDefine::JumpToBuildOffsetY);
    run(1);  // the camera is there already, and tells the names nothing
    // The space at the end asks for the full name, so a longer one with the same beginning does
    // not match.
    const auto showsName = Contains(StartsWith(at(PALACE).getBuildName() + " "));
    EXPECT_THAT(labels(), showsName);
    ctrl<BuildController>().openDetailView(at(PALACE), true);
    run(0.5f);
    EXPECT_THAT(labels(), Not(showsName));
    game->UI.closeUI("BuildDetailView");
    run(0.5f);
    EXPECT_THAT(labels(), showsName);
}

// A building at work first tells how long it is until the rest is free, and after that moment what
// it is working on.
TEST_F(CitySceneTest, TheLineBelowTheBarTellsTheFreeMomentAndThenTheWork) {
    enterGame();
    model<BuildModel>().parseCityBuildData(BuildModel::UPDATE, fullCity(12, 0));
    const int now = static_cast<int>(SERVER_TIME), science = game->Config.getConfig<ScienceRow>().begin()->id;
    pt_build_info work{landOf(BUILD_TYPE::Academy), BUILD_TYPE::Academy, 12, BUILD_STATE::Produce};
    // The work ends in 400 seconds, which the bar shows as 00:06:40. It becomes free after 150
    // seconds, two and a half minutes, which the line shows as a text beginning with "2分".
    work.start_time = now, work.free_time = now + 150, work.left_time = now + 400;
    work.detail = {{BUILD_RESEARCH_SCIENCE_ID, science}};
    model<BuildModel>().parseCityBuildData(BuildModel::UPDATE, {work});
    const std::string research = lang(26202, model<ScienceModel>().requireScience(science).getName());
    EXPECT_THAT(labels(), AllOf(Contains("00:06:40"), Contains(StartsWith("2分")), Not(Contains(research))));
    // One second past the free moment: the name of the research takes the place of the countdown,
    // though the work itself is not done.
    pass(151);
    run(1);
    EXPECT_THAT(labels(), AllOf(Contains(research), Not(Contains(EndsWith("后免费")))));
}

// Three kinds of label stand for all: the name of the tapped building, the name of another, and
// the note on a lock. The tap leaves only the first, and the far view none.
TEST_F(CitySceneTest, NamesAndLocksGoWhenTheCameraIsFarOrABuildingIsTapped) {
    enterGame();
    run(1);
    const auto name = StartsWith(at(PALACE).getBuildName() + " "), otherName = StartsWith("城墙");
    const auto lock = EndsWith("后解锁");
    EXPECT_THAT(labels(), AllOf(Contains(name), Contains(otherName), Contains(lock)));
    tapBuilding(PALACE);
    EXPECT_THAT(labels(), AllOf(Contains(name), Not(Contains(otherName)), Not(Contains(lock))));
    scene().setMainCityScaleDelta(-10);
    // The far view also closes the ring that the tap opened.
    EXPECT_FALSE(isOpen("MainCityUIView"));
    EXPECT_THAT(labels(), Not(Contains(AnyOf(name, otherName, lock))));
}

// Plays harvest, fire and a change of all buildings in one running city, then checks that a
// removed farm is gone and comes back with the next data.
TEST_F(CitySceneTest, AFullCityLivesAndChanges) {
    enterGame();
    model<BuildModel>().parseCityBuildData(BuildModel::UPDATE, fullCity(12));
    run(2);
    scene().palyGetResItemHarvestAction(at(FARM));
    scene().getMainCityScene()->getScenery().setOnFire(true);
    run(3);
    scene().getMainCityScene()->getScenery().setOnFire(false);
    model<BuildModel>().parseRemoveLand(FARM);
    // No frame is played after the removal, so the stage has to follow the model at once.
    EXPECT_FALSE(scene().getBuildPositionInStage(FARM));
    model<BuildModel>().parseCityBuildData(BuildModel::UPDATE, fullCity(20, 0));
    run(2);
    EXPECT_TRUE(scene().getBuildPositionInStage(FARM));
}

// The width alone names each case, so two sizes of the same width would clash.
INSTANTIATE_TEST_SUITE_P(Screens, CityPictures,
                         testing::Values(nx::Size{720, 1280}, nx::Size{1080, 2280}, nx::Size{768, 1024}),
                         [](const auto& screen) { return std::to_string(static_cast<int>(screen.param.width)); });

}  // namespace
}  // namespace corvanth
