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
#include "package/wars/mapmenus/PopupController.h"
#include "package/wars/mapmenus/widgets/MapTexts.h"

namespace corvanth {
namespace {

constexpr float BELOW_MONEY_BAR = 8, LOOKS_ROUND = 0.25f;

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
    const TilePos tile = middle.value_or(scene.getModel().getSelfPos());
    const int distance = static_cast<int>(std::ceil(scene.getDistance(tile)));
    const bool isAway = distance > 0 && !scene.isSelfInScreen();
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
    arrow.setRotation(270 - angle * 180 / std::numbers::pi_v<float>);
    arrow.setPosition(nx::Vec2{rim * way.x, rim * way.y});

    // On a circle around the screen, cut off by its edges, and then beside whatever stands there.
    const ScreenBox screen = wholeScreen();
    nx::Widget& marker = get("wt_dirNode");
    const float unit = Game->ScreenAdapter.UIScale;
    const nx::Vec2 half = nx::Vec2{marker.getWidth(), marker.getHeight()} * unit / 2.f;
    const float reach = std::max(screen.high.x, screen.high.y) / 2;
    const nx::Vec2 at = glm::clamp(screen.high / 2.f + reach * way, half, screen.high - half);
    const ScreenBox box{at - half, at + half};
    marker.setPosition((at + wayToRoom(box, screen, takenByPanels(&marker)).value_or(nx::Vec2{0, 0})) / unit);
}

void MainUICoordsView::goHome() {
    fireGlobalEvent(Event::JumpToTilePos, std::nullopt);
    ctrl<PopupController>().closeMenu();
    Game->Audio.play(Sounds::CLICK);
    setVisible("wt_dirNode", false);
}

}  // namespace corvanth
