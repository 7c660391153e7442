/*
 * Draws the mini map over the world and handles its scrolling, zooming and taps. The paper lies in
 * _layer, and _bound, shifted by the margin, holds the buildings, markers and labels, so one move
 * or scale of the layer carries everything. Global events switch what is shown. Whatever moves the
 * layer takes its position from boundPos(), directly or through positionToCenter(), which keeps
 * the paper's edge out of sight. A tap is turned into a tile and handed to the callback.
 */
#include "package/wars/map/view/MiniMapScene.h"

#include <algorithm>
#include <glm/geometric.hpp>

#include "config/ConfigManager.h"
#include "config/Lang.h"
#include "config/rows/WorldRows.h"
#include "core/GameMode.h"
#include "core/GameScene.h"
#include "core/events/GuildEvents.h"
#include "core/events/WorldEvents.h"
#include "core/utils/ScreenAdapter.h"
#include "package/land/world/model/WorldChartDefine.h"
#include "package/land/world/model/WorldPixels.h"
#include "package/land/world/objects/SceneBaseSo.h"
#include "package/wars/map/model/MapModel.h"
#include "platform/Engine.h"
#include "platform/scene/Actions.h"

namespace corvanth {
namespace {

using namespace MapDefine;
using namespace SceneDefine;
using WorldChart::BOUND, WorldChart::MARGIN, WorldChart::SHRINK;

// The negative order puts the border and the land level picture beneath the buildings, markers and
// labels in the same parent.
constexpr int OVER_THE_WORLD = 100, OVERLAY_ORDER = -1;
constexpr int LEVEL_RANGE = 10189;
constexpr int BETWEEN_CITIES = 50;  // tiles to the right of the palace, where no famous city or its name lies
constexpr float SHARE_OF_HEIGHT = 0.9f, MOST_ZOOM = 0.3f, SIDE_ROOM = 80, ROOM_BELOW_TITLE = 45;
constexpr float CENTER_TIME = 0.5f, OVERLAY_TIME = 1, LABEL_DELAY = 0.3f;

nx::Vec2 windowSize() {
    const nx::Size frame = nx::Engine::get().frameSize();
    return {frame.width, frame.height};
}

// The middle of that level's band, one above the other; the richest beside the palace.
TilePos middleOfBand(int level) {
    const TilePos palace = WorldGeometry::PALACE_TILE;
    if (level == WorldGeometry::RICHEST_LAND) return {palace.x + BETWEEN_CITIES / 2, palace.y - BETWEEN_CITIES / 2};
    // Multiplying before dividing keeps the whole-number result close. With palace.y at 300 and
    // six levels, say, level 1 gives 300 * 11 / 12 = 275 and so y = 25, the middle of the
    // outermost band from 0 to 50; level 5 gives 75 and y = 225.
    const int ring = palace.y * (2 * (WorldGeometry::RICHEST_LAND - level) + 1) / (2 * WorldGeometry::RICHEST_LAND);
    return {palace.x + BETWEEN_CITIES - ring, palace.y - ring};
}

}  // namespace

MiniMapScene::MiniMapScene(TilePos camera, std::function<void(TilePos)> chosen)
    : _chosen(std::move(chosen)), _window(windowSize()), _baseScale(SHARE_OF_HEIGHT * _window.y / BOUND.y) {
    _layer.setParent(&Game->Scene.getSceneRootLayer(), OVER_THE_WORLD);
    _layer.setScale(_baseScale);
    for (std::size_t quarter = 0; quarter < WorldChart::CHART.size(); ++quarter) {
        SpriteRo& picture = _paper.emplace_back(WorldChart::CHART[quarter], PRIORITY_MAP_FRONT);
        const nx::Vec2 corner = WorldChart::cornerOf(quarter);
        picture.setAnchorPoint(0, 1);
        // Chart corners count downwards and the layer upwards, so y is turned over: a quarter
        // whose corner y is 0 hangs by its top edge from 2 * HALF.y.
        picture.setPosition(corner.x, 2 * WorldChart::HALF.y - corner.y);
        picture.setParent(_layer.getNode());
    }
    _bound.setParent(_layer.getNode());
    moveTo(_bound, MARGIN);
    const auto [width, height] = _border.getContentSize();
    // The border picture is stretched to the world's size, whatever its own.
    _border.getNode()->setScale(BOUND.x / width, BOUND.y / height);
    _border.setParent(_bound.getNode(), OVERLAY_ORDER);
    moveTo(_border, BOUND / 2.f);
    for (const MiniMapRow& row : Game->Config.getConfig<MiniMapRow>())
        _worldBuild.emplace_back(row, *_bound.getNode(), placeOf({row.coordinateX, row.coordinateY}));
    // The camera's marker must be the first in _signList, because onMemberPositions() keeps the
    // first and replaces the rest. Its kind is the struct's default, CurPos.
    addSign({camera});
    addCornerLabels();
    // This reads the layer's scale, so it has to follow setScale().
    _layer.getNode()->setPosition(positionToCenter(middleAtFirst(placeOf(camera))));

    addGlobalEventHandler(Event::UpdateGuildMemberPos, &MiniMapScene::onMemberPositions);
    addGlobalEventHandler(Event::Update_Alliance_Sign_Visible, &MiniMapScene::onFilter);
    addGlobalEventHandler(Event::Update_Force_Visible, &MiniMapScene::onForceVisible);
    addGlobalEventHandler(Event::Update_Resources_Visible, &MiniMapScene::onResourcesVisible);
    _glideTimer.everyFrame([this](float seconds) { stepGlide(seconds); });
    enter();
}

// World pixels divided by SHRINK give a place within _bound, without the margin; findTile() goes
// the other way.
nx::Vec2 MiniMapScene::placeOf(TilePos tile) { return nx::Vec2(WorldPixels::getTileCenter(tile)) / SHRINK; }

// --- what it shows --------------------------------------------------------------------------------------------------

void MiniMapScene::addCornerLabels() {
    for (int x : {0, TILE_COUNT_X - 1})
        for (int y : {0, TILE_COUNT_Y - 1})
            _corners.emplace_back(*_bound.getNode(), placeOf({x, y}), NamePlate::Style{.leastWidth = 120})
                .setWords({{"(" + std::to_string(x) + "," + std::to_string(y) + ")", RelationColor::OTHER}});
}

void MiniMapScene::onMemberPositions() {
    while (_signList.size() > 1) _signList.pop_back();
    for (const MiniMapMemberVo& marker : model<MapModel>().getMemberList()) addSign(marker);
}

void MiniMapScene::addSign(const MiniMapMemberVo& marker) {
    _signList.emplace_back(marker, *_bound.getNode(), placeOf(marker.tile));
}

void MiniMapScene::onFilter(int filter) {
    const MiniSignSo* last = nullptr;
    for (MiniSignSo& sign : _signList) {
        const bool meant = sign.getVo().matches(filter);
        // The camera's marker stays visible under each filter, but counts as a match only where
        // the filter means it.
        sign.setVisible(meant || sign.getVo().kind == MapSignType::CurPos);
        if (meant) last = &sign;
    }
    // Total and Member may be spread over the world, so the view stays where it is. Otherwise it
    // flies to the last match, and with several fortresses that is the last one listed; with no
    // match it does not move.
    if (last && filter != AllianceState::Total && filter != AllianceState::Member)
        flyTo(last->getPosition(), CENTER_TIME);
}

void MiniMapScene::onForceVisible(bool visible) {
    for (MiniBuildSo& building : _worldBuild) building.setForceVisible(visible);
}

void MiniMapScene::onResourcesVisible(bool visible) {
    // Clearing first serves both ways: hiding needs no more than this, and showing twice does not
    // double the labels.
    _overlay.reset();
    _lvList.clear();
    if (!visible) return;
    _overlay.emplace(WorldChart::LAND_LEVELS, PRIORITY_MAP_FRONT).setParent(_bound.getNode(), OVERLAY_ORDER);
    moveTo(*_overlay, BOUND / 2.f);
    for (int level = 1; level <= WorldGeometry::RICHEST_LAND; ++level) {
        NamePlate& label = _lvList.emplace_back(*_bound.getNode(), placeOf(middleOfBand(level)),
                                                NamePlate::Style{.plate = "res_lv_bg.png"});
        label.setWords({{lang(LEVEL_RANGE, level, "~", level + WorldGeometry::FIELD_LEVEL_SPREAD), {}}});
        // The fade is run on the label's node, and its plate and words follow only with this set.
        label.getNode()->setCascadeOpacity(true);
        label.setOpacity(0);
        // The labels appear one after another: level 1 starts at once and level 3 after 0.6
        // seconds, each taking one second to fade in.
        label.runAction(
            nx::Sequence(nx::DelayTime(LABEL_DELAY * static_cast<float>(level - 1)), nx::FadeIn(OVERLAY_TIME)));
    }
    flyTo(middleOfWorld(), OVERLAY_TIME);
}

// --- where it lies --------------------------------------------------------------------------------------------------

// Any place of the world can be brought out from under the screen's buttons, but the paper's edge never shows.
nx::Vec2 MiniMapScene::boundPos(nx::Vec2 position) const {
    // This much of the side margin stays hidden, leaving SIDE_ROOM of it to be drawn into view;
    // above and below, the whole margin may show.
    const nx::Vec2 hidden{MARGIN.x - SIDE_ROOM, 0};
    // These are the layer's furthest positions each way. With a side margin of 200, a BOUND.x of
    // 3000, a scale of 0.5 and a window 1000 wide, hidden.x is 120 and x may run from 1000 - 3280
    // * 0.5 = -640 to -60.
    const nx::Vec2 most = -hidden * getScale(), least = _window - (BOUND + 2.f * MARGIN - hidden) * getScale();
    return glm::max(glm::min(position, most), least);
}

nx::Vec2 MiniMapScene::positionToCenter(nx::Vec2 place) const {
    // The margin is added because places count from _bound, while the layer's position counts from
    // the paper's corner.
    return boundPos(_window / 2.f - (place + MARGIN) * getScale());
}

// A little above it, so that the title leaves the upper corner free.
nx::Vec2 MiniMapScene::middleOfWorld() const {
    // The room is a screen length, so it is divided by the scale to become a map length: 45 at a
    // scale of 0.5 is 90.
    return BOUND / 2.f + nx::Vec2{0, ROOM_BELOW_TITLE * Game->ScreenAdapter.UIScale / getScale()};
}

// The place is in view, with no more bare paper above or below the world than that takes.
nx::Vec2 MiniMapScene::middleAtFirst(nx::Vec2 place) const {
    // A quarter of the window in map units. At 1000 high and a scale of 0.5 it is 500, so for a
    // place at y = 200 and a world middle of 1000 the view starts at 700, with the place halfway
    // between the centre and the lower edge.
    const float reach = _window.y / 4 / getScale();
    return {place.x, std::clamp(middleOfWorld().y, place.y - reach, place.y + reach)};
}

void MiniMapScene::moveBy(nx::Vec2 way) {
    _layer.getNode()->setPosition(boundPos(_layer.getNode()->getPosition() + way));
}

void MiniMapScene::flyTo(nx::Vec2 place, float seconds) {
    // A glide or an earlier flight would pull the layer elsewhere at the same time, so both are
    // stopped first.
    resetScroll();
    _layer.runAction(nx::MoveTo(seconds, positionToCenter(place)));
}

void MiniMapScene::setSceneScaleDelta(float delta) {
    // The middle is taken before the scale changes; afterwards the same screen point would give
    // another place.
    const nx::Vec2 middle = _bound.getNode()->toLocal(_window / 2.f);
    // The scale runs from the first view to MOST_ZOOM above it: from a base of 0.5, a step of 0.1
    // at 0.75 stops at 0.8.
    _layer.setScale(std::clamp(getScale() + delta, _baseScale, _baseScale + MOST_ZOOM));
    _layer.getNode()->setPosition(positionToCenter(middle));
}

void MiniMapScene::zoomAbout(nx::Vec2 point, float delta) {
    const nx::Vec2 seen = _bound.getNode()->toLocal(point);
    setSceneScaleDelta(delta);
    // Scaling keeps the window's middle still, so the place under the point drifts, and this moves
    // it back. Near the edge boundPos() wins and some drift remains.
    moveBy(point - _bound.getNode()->toWorld(seen));
}

// --- fingers --------------------------------------------------------------------------------------------------------

void MiniMapScene::resetScroll() {
    BaseSceneView::resetScroll();
    // Flights run as actions on the layer, which the base class's scrolling does not cover, so
    // they are ended here.
    _layer.stopAllAction();
}

void MiniMapScene::onSingleTouchEnd(const nx::Touch& touch) {
    // The end of a drag sets the map gliding and never picks a tile; a tap beside the world picks
    // none either.
    if (isDrag())
        startGlide({.fastest = 5000, .loss = 0.2f});
    else if (const auto tile = findTile(touch.position))
        _chosen(*tile);
}

std::optional<TilePos> MiniMapScene::findTile(nx::Vec2 screenPoint) const {
    // The first hit wins, so where markers overlap the camera's goes before fortresses, and those
    // before cities. Markers are tried before buildings, and the bare ground comes last.
    for (int group : {AllianceState::Cur_Pos, AllianceState::Alliance_Fort, AllianceState::Member})
        for (const MiniSignSo& sign : _signList)
            if (sign.getVo().matches(group) && sign.checkClick(screenPoint)) return sign.getVo().tile;
    for (const MiniBuildSo& building : _worldBuild)
        if (building.checkClick(screenPoint)) return building.getTilePos();
    // Multiplying by SHRINK undoes placeOf(), giving world pixels again.
    const auto [tile, beside] = WorldPixels::getTileMapPosByViewPos(_bound.getNode()->toLocal(screenPoint) * SHRINK);
    return beside ? std::nullopt : std::optional(tile);
}

}  // namespace corvanth
