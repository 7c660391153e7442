// Wherever a building stands on the screen, each button of its ring can be tapped.
#include <gmock/gmock.h>

#include <cmath>

#include "core/GameScene.h"
#include "package/land/building/model/BuildModel.h"
#include "package/land/building/model/vo/CityBuildBaseVo.h"
#include "package/land/city/view/MainCityUIView.h"
#include "package/land/scene/SceneController.h"
#include "tests/game/PlayedGame.h"
#include "tests/game/scene/FullCity.h"

namespace corvanth {
namespace {

// Shows a full city on several screen sizes, brings each building that has a menu to a grid of
// places at three zooms, taps it there and checks that its ring can be used. The checks go by the
// engine's list of widgets under a point: reachesCity() tells whether a tap passes through to the
// ground, reaches() whether it lands on a given button. Faults are gathered as text and compared
// at the end, so one run names every bad place. A last test without a size parameter covers the
// back key while a ring is open.
struct RingPlaces : PlayedGame, testing::WithParamInterface<nx::Size> {
    RingPlaces() : PlayedGame({.frame = GetParam()}) { enterGame(); }

    SceneController& scene() { return ctrl<SceneController>(); }
    // True also where no widget lies under the point at all, since all_of holds for an empty list.
    bool reachesCity(nx::Vec2 point) {
        return std::ranges::all_of(engine->widgets().widgetsAt(point), &nx::Widget::isTouchThrough);
    }
    bool reaches(nx::Vec2 point, const nx::Widget& button) {
        const auto [width, height] = engine->frameSize();
        // A point outside the frame cannot be touched, even if the button's rectangle reaches that
        // far.
        if (!nx::Rect{0, 0, width, height}.contains(point)) return false;
        const auto hearers = engine->widgets().widgetsAt(point);
        // The last widget in the list is the one that counts, so a button that is under the point
        // but covered by another fails.
        return !hearers.empty() && hearers.back() == &button;
    }
    bool canBePressed(const nx::Widget& button) {
        const auto [width, height] = button.getSize();
        // The middle and a point a tenth in from each edge: for a button of 100 by 60 these are
        // (50, 30), (10, 30), (90, 30), (50, 6) and (50, 54). A button partly covered or cut off
        // by the screen's edge fails this way.
        constexpr nx::Vec2 ALL_OVER[] = {{0.5f, 0.5f}, {0.1f, 0.5f}, {0.9f, 0.5f}, {0.5f, 0.1f}, {0.5f, 0.9f}};
        return std::ranges::all_of(ALL_OVER, [&](nx::Vec2 share) {
            return reaches(button.toWorld({share.x * width, share.y * height}), button);
        });
    }
    void play(float seconds) {
        // Half a second becomes four steps of 0.125, so what moves gets there in stages and not in
        // one leap.
        for (int i = 0; i < 4; ++i) engine->stepUnseen(seconds / 4);
    }
};

TEST_P(RingPlaces, EachButtonOfEveryBuildingCanBeTapped) {
    constexpr int COLUMNS = 5, ROWS = 6;
    const auto [width, height] = engine->frameSize();
    model<BuildModel>().parseCityBuildData(BuildModel::UPDATE, fullCity(12));
    run(1);
    int tapped = 0;
    std::vector<std::string> faults;
    for (const float zoom : {game->Scene.CITY_INITSCALE, game->Scene.CITY_MIN_SCALE, game->Scene.CITY_MAX_SCALE}) {
        for (const auto& [land, building] : model<BuildModel>().getCityBuildDic()) {
            if (!building->getBuildHasMenue()) continue;
            const nx::Vec2 place{building->getPositionX(), building->getPositionY()};
            for (int i = 0; i < COLUMNS * ROWS; ++i) {
                // The middles of 5 by 6 equal cells, measured from the centre of the screen. At
                // 720 by 1280 the first cell gives (-288, -533) and the last (288, 533). The row
                // comes from a whole-number division, so i = 7 is column 2, row 1.
                const nx::Vec2 offMiddle{((i % COLUMNS + 0.5f) / COLUMNS - 0.5f) * width,
                                         ((i / COLUMNS + 0.5f) / ROWS - 0.5f) * height};
                // The offset is in screen units and the place in scene units, hence the division
                // by the zoom.
                scene().setScreenCenterInMainCityPt(place - offMiddle / zoom, false, zoom);
                // Where the building really stands is asked back from the scene, not taken from
                // the offset, so the tap stays right if the scene did not move as far as it was
                // told.
                const nx::Vec2 finger = scene().getScreenPtByScenePt(place);
                // Under the main screen's own widgets no tap would reach the building, so such a
                // place is no fault and is passed over.
                if (!reachesCity(finger)) continue;
                ++tapped;
                scene().cityBuildClick(*building);
                play(0.5f);
                const std::string what = building->getBuildName() + " at " + std::to_string(std::lround(finger.x)) +
                                         " " + std::to_string(std::lround(finger.y)) + " zoomed " +
                                         std::to_string(zoom);
                // The place is worked out anew, because the scene may have moved as the ring
                // opened.
                if (!reachesCity(scene().getScreenPtByScenePt(place))) faults.push_back(what + " is covered");
                for (const int option : building->getBuildOptList())
                    if (const nx::Widget* button = game->UI.getOpenUI<MainCityUIView>()->getBtn(option);
                        !button || !canBePressed(*button))
                        faults.push_back(what + " lacks option " + std::to_string(option));
            }
        }
    }
    // Keeps the test from passing because nearly everything was skipped. A building gives at most
    // 3 times 30 = 90 taps, so at least 45 buildings must take part.
    EXPECT_GT(tapped, 4000);
    EXPECT_THAT(faults, testing::IsEmpty());
}

TEST_F(PlayedGame, TheBackKeyClosesARingBeforeItAsksWhetherToLeave) {
    enterGame();
    tapBuilding(1);
    ASSERT_TRUE(isOpen("MainCityUIView"));
    back();
    EXPECT_FALSE(isOpen("MainCityUIView"));
    EXPECT_EQ(question(), "");
    back();
    EXPECT_NE(question(), "");
}

// Each width names its test, so a further size needs a width of its own: googletest refuses
// duplicate names.
INSTANTIATE_TEST_SUITE_P(Screens, RingPlaces,
                         testing::Values(nx::Size{720, 1280}, nx::Size{1080, 2280}, nx::Size{768, 1024}),
                         [](const auto& screen) { return std::to_string(static_cast<int>(screen.param.width)); });

}  // namespace
}  // namespace corvanth
