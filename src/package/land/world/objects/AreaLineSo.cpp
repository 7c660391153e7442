/*
 * Draws the border of an alliance's territory as strips of repeated picture, one along each edge.
 * createPicLines does it all: it runs once from the constructor and again at each
 * AREA_LINE_CHANGE, throwing the old strips away first. The border hangs on one node and the wave
 * on another, so that the wave can be scaled alone. Both nodes stand at the area's view position,
 * and the edges are measured from there.
 */
#include "package/land/world/objects/AreaLineSo.h"

#include <algorithm>
#include <glm/geometric.hpp>
#include <glm/trigonometric.hpp>

#include "core/GameMode.h"
#include "package/land/world/model/SceneEvents.h"
#include "package/land/world/model/vo/AreaLineVo.h"
#include "package/land/world/sceneMap/MapLayers.h"
#include "platform/Engine.h"
#include "platform/scene/Actions.h"
#include "platform/scene/Shapes.h"

namespace corvanth {
namespace {

// How far a strip is moved inwards from its edge decides where it lies: 12.5 is half of a width of
// 25, so such a strip touches the edge with its outer side, while an inset of 0 puts its middle on
// the edge.
struct Strip {
    const char* picture;
    float width, inset, opacity;
};
constexpr Strip OURS{"res_common/world/area_line_blue.png", 25, 12.5f, 200};
constexpr Strip THEIRS{"res_common/world/area_line_red.png", 25, 12.5f, 200};
constexpr Strip WAVE{"res_common/world/arealine_move.png", 16, 0, 100};
constexpr float SHORT_OF_CORNER = 5, PAST_INNER_CORNER = 6;
constexpr float WAVE_TIME = 2, WAVE_PAUSE = 1;
constexpr nx::Color OUR_OUTLINE{0, 0, 255, 80}, THEIR_OUTLINE{255, 0, 0, 80};

// Edges run clockwise, so the territory lies to the right of each.
void lay(SpriteRo& sprite, const Strip& strip, nx::Vec2 from, nx::Vec2 to, BaseRo& parent) {
    const float length = glm::distance(from, to);
    // An edge that runs along (1, 0) gets the inward direction (0, -1), which is to its right with
    // y upwards. The division needs two different ends.
    const nx::Vec2 along = (to - from) / length, inwards{along.y, -along.x};
    sprite.sprite().setPicture(nx::Engine::get().pictures().getRepeating(strip.picture));
    // As long as the edge, so the picture repeats along it and is not stretched.
    sprite.sprite().setTextureRect({0, 0, length, strip.width});
    sprite.setOpacity(strip.opacity);
    sprite.setRotation(-glm::degrees(std::atan2(along.y, along.x)));
    moveTo(sprite, (from + to) / 2.f + inwards * strip.inset);
    sprite.setParent(parent.getNode());
}

}  // namespace

// The shared pointer keeps the record alive as long as its border is drawn.
AreaLineSo::AreaLineSo(AreaLineVo& area, MapLayers& layers) : _area(shareOf(area)) {
    area.addEventListener(SceneDefine::EVENT::AREA_LINE_CHANGE, &AreaLineSo::createPicLines, this);
    for (BaseRo* node : {&_node, &_scaleNode}) node->setParent(&layers.build(), MapOrder::AREA_LINE);
    createPicLines();
}

void AreaLineSo::createPicLines() {
    _linePicList.clear();
    _scaleLinePicList.clear();
    for (BaseRo* node : {&_node, &_scaleNode}) moveTo(*node, _area->getViewPos());
    const bool ours = _area->getIsSelfGuild();
    const std::vector<AreaLineVo::Line> edges = _area->getLineList();
    // Two edges of this square meet at an outer corner. Elsewhere the border goes on around a neighbouring square, and
    // strips that lie inside their edges would not reach each other.
    const auto overhang = [&edges](TilePos end) {
        // Counts the edges that begin or end at this tile, the asking edge among them, so a lone
        // end gives 1 and an outer corner 2.
        const bool isOuterCorner = std::ranges::count_if(edges, [end](const AreaLineVo::Line& edge) {
                                       return edge.startPt.original == end || edge.endPt.original == end;
                                   }) > 1;
        // An edge of length 100 becomes 90 between two outer corners, 112 when the border goes on
        // at both ends, and 101 with one of each.
        return isOuterCorner ? -SHORT_OF_CORNER : PAST_INNER_CORNER;
    };
    for (const AreaLineVo::Line& edge : edges) {
        // An edge without length has no direction, and normalize would divide by zero.
        if (edge.startPt.original == edge.endPt.original) continue;
        const nx::Vec2 from = edge.startPt.pixel, to = edge.endPt.pixel, along = glm::normalize(to - from);
        lay(_linePicList.emplace_back(), ours ? OURS : THEIRS, from - along * overhang(edge.startPt.original),
            to + along * overhang(edge.endPt.original), _node);
        if (ours) lay(_scaleLinePicList.emplace_back(), WAVE, from, to, _scaleNode);
    }
    if (Game->Settings.SHOW_AREA) drawLines();
    // A rebuild would otherwise start a second endless loop beside the first. It also ends the
    // wave when the territory is no longer the player's own.
    _scaleNode.stopAllAction();
    if (ours) startScaleAction();
}

void AreaLineSo::drawLines() {
    // Made at the first use and kept; later calls only clear it and draw again.
    if (!_glNode) _node.getNode()->addChild(_glNode = std::make_shared<nx::Shapes>());
    _glNode->clear();
    const nx::Color color = _area->getIsSelfGuild() ? OUR_OUTLINE : THEIR_OUTLINE;
    for (const AreaLineVo::Line& edge : _area->getLineList())
        _glNode->segment(edge.startPt.pixel, edge.endPt.pixel, 1, color);
}

// Scaling the node from 0 to 1 moves its strips from the view position out to the border. That
// takes 2 seconds, then they jump back to nothing and rest for 1, so a round lasts 3.
void AreaLineSo::startScaleAction() {
    _scaleNode.setScale(0);
    _scaleNode.runAction(
        nx::RepeatForever(nx::Sequence(nx::ScaleTo(WAVE_TIME, 1), nx::ScaleTo(0, 0), nx::DelayTime(WAVE_PAUSE))));
}

}  // namespace corvanth
