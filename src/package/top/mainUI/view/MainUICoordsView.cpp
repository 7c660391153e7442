/*
 * Shows the tile under the camera and its distance from home, and keeps a marker pointing home
 * while home is out of view. Camera events and a repeating timer both lead to onViewMove, which
 * writes the labels, decides whether the marker is visible and has placeMarker position it.
 * active() clears the remembered pair and starts the timer, so the first pass after it writes the
 * labels afresh.
 */
#include "package/top/mainUI/view/MainUICoordsView.h"

#include <algorithm>
#include <cmath>
#include <glm/common.hpp>
#include <numbers>

#include "config/Sounds.h"
#include "core/GameMode.h"
#include "core/managers/Audio.h"
#include "core/utils/ScreenAdapter.h"
#include "core/utils/ScreenRoom.h"
#include "package/land/scene/SceneController.h"
#include "package/land/world/model/WorldPixels.h"
#include "package/top/mainUI/MainUIController.h"
#include "package/wars/mapmenus/PopupController.h"
#include "package/wars/mapmenus/widgets/MapTexts.h"

namespace corvanth {
namespace {

constexpr float BELOW_MONEY_BAR = 8, MARGIN = 20, LOOKS_ROUND = 0.25f;

}  // namespace

void MainUICoordsView::bindAllEvents() {
    bindClick("wt_coordsTop", [] { ctrl<PopupController>().openInputCoordsView(); });
    bindClick("img_circleBg", &MainUICoordsView::goHome);
}

void MainUICoordsView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::UPDATE_MAP_VIEW_POS, &MainUICoordsView::onViewMove);
}

void MainUICoordsView::initUI() {
    const ScreenAdapter& screen = Game->ScreenAdapter;
    get("wt_coordsTop").setY(-(screen.moneyBarHeight + screen.mainuiTopHeight + BELOW_MONEY_BAR));
    setText("lab_unitTxt", lang(MapTexts::DISTANCE_IN_TILES, ""));
}

void MainUICoordsView::active() {
    _shown.reset();
    onViewMove(ctrl<SceneController>().getCurrentCenterDisplayerPos());
    // While the camera rests, panels come and grow, and his city may be moved.
    setTimer(LOOKS_ROUND, [this] { onViewMove(ctrl<SceneController>().getCurrentCenterDisplayerPos()); });
}

void MainUICoordsView::onViewMove(const std::optional<TilePos>& middle) {
    const auto& scene = ctrl<SceneController>();
    // Without a tile the player's own position stands in, and the labels below are written even if
    // the pair is unchanged.
    const TilePos tile = middle.value_or(scene.getModel().getSelfPos());
    // Rounded up, so a distance of 0.2 already counts as 1 and the marker is not ruled out by a
    // fraction.
    const int distance = static_cast<int>(std::ceil(scene.getDistance(tile)));
    const bool isAway = distance > 0 && !scene.isSelfInScreen();
    // The exchange stores the new pair and returns the old one. An empty _shown differs from every
    // pair, which forces the first write. The marker is handled outside this test because its
    // direction can change while the tile stays the same.
    if (const std::pair now(tile, distance); std::exchange(_shown, now) != now || !middle) {
        setText("rlab_coordsNum", MapTexts::tileLink(tile));
        setText("lab_distanceNum", distance);
    }
    setVisible("wt_dirNode", isAway);
    if (isAway) placeMarker();
}

void MainUICoordsView::placeMarker() {
    const auto& scene = ctrl<SceneController>();
    const Point middle = scene.getCurrentCenterPos().value_or(Point{});
    const Point home = WorldPixels::getTileTop(scene.getModel().getSelfPos());
    const auto angle = static_cast<float>(std::atan2(home.y - middle.y, home.x - middle.x));
    const nx::Vec2 way{std::cos(angle), std::sin(angle)};

    const float rim = get("img_circleBg").getWidth() / 2;
    nx::Widget& arrow = get("img_dirBg");
    // The angle runs against the rotation: 0 degrees gives 270, and 90 degrees gives 180.
    arrow.setRotation(270 - angle * 180 / std::numbers::pi_v<float>);
    arrow.setPosition(nx::Vec2{rim * way.x, rim * way.y});

    // On a circle around the screen, cut off at its margins, and then beside whatever stands there.
    const ScreenAdapter& screen = Game->ScreenAdapter;
    nx::Widget& marker = get("wt_dirNode");
    const nx::Vec2 size{screen.adjustDesignSize.width, screen.adjustDesignSize.height};
    const nx::Vec2 half = nx::Vec2{marker.getWidth(), marker.getHeight()} / 2.f;
    const nx::Vec2 lowest{half.x, ctrl<MainUIController>().getBottomMenuHeight() + MARGIN};
    const nx::Vec2 highest{size.x - half.x - MARGIN, size.y - screen.mainuiTopHeight - half.y};
    // The radius is half the longer side, so on the shorter axis the point can leave the screen
    // and is pulled back. On 640 by 1136 with a marker 80 wide, straight right gives 320 + 568 =
    // 888, cut to 640 - 40 - 20 = 580.
    const nx::Vec2 at = glm::clamp(size / 2.f + std::max(size.x, size.y) / 2 * way, lowest, highest);
    // The search for room works in scaled screen units, so the box is multiplied by UIScale and
    // the resulting shift divided by it again. No result means no shift.
    const ScreenBox box{(at - half) * screen.UIScale, (at + half) * screen.UIScale};
    const nx::Vec2 aside = wayToRoom(box, wholeScreen(), takenByPanels(&marker)).value_or(nx::Vec2{0, 0});
    marker.setPosition(at + aside / screen.UIScale);
}

void MainUICoordsView::goHome() {
    fireGlobalEvent(Event::JumpToTilePos, std::nullopt);
    ctrl<PopupController>().closeMenu();
    Game->Audio.play(Sounds::CLICK);
    // Hidden at once; the next onViewMove shows it again if home is still out of view.
    setVisible("wt_dirNode", false);
}

}  // namespace corvanth
