/*
 * Shows where a building may be placed: each tile under it gets a pulsing green or red mark, and
 * EnableMoveState tells whether all of them are usable. setMoveBuild begins or ends a placing, and
 * showMoveBuildEffect marks the tiles around a new center. While _placing.state is unset, nothing
 * is marked and no event goes out.
 */
#include "package/land/world/sceneMap/PlacementMarks.h"

#include "config/rules/WorldTerrain.h"
#include "package/land/scene/SceneController.h"
#include "package/land/world/model/WorldPixels.h"
#include "package/land/world/sceneMap/MapLayers.h"
#include "platform/scene/Actions.h"

namespace corvanth {
namespace {

using namespace SceneDefine;

constexpr float MARK_SCALE = 0.98f, PULSE = 1;

}  // namespace

PlacementMarks::PlacementMarks(MapLayers& layers, TilePos center) : _layers(layers), _center(center) {
    addGlobalEventHandler(Event::MoveBuild, &PlacementMarks::setMoveBuild);
    // After a jump the tiles are marked before the server has said what stands on them.
    SceneModel& store = model<SceneModel>();
    store.addEventListener(SCENE_EVENT::LOAD_OVER, &PlacementMarks::onLandChange, this);
    store.addEventListener(SCENE_EVENT::ADD_AREA_LINE, &PlacementMarks::onLandChange, this);
}

void PlacementMarks::setMoveBuild(const MoveBuildState& placing) {
    _placing = placing;
    // Needed because mark adds and reuses sprites but never removes one; a smaller building would
    // keep marks left over from a larger one.
    _marks.clear();
    showMoveBuildEffect(_center);
}

void PlacementMarks::showMoveBuildEffect(TilePos center) {
    _center = center;
    if (!_placing.state) return;
    bool allUsable = true;
    std::size_t index = 0;
    WorldGeometry::getFootprint(center, _placing.size).forEachTile([&](TilePos tile) {
        const bool usable = isUsable(tile);
        // The loop goes on after a bad tile, since every tile still needs its own color.
        allUsable = allUsable && usable;
        mark(index++, tile, usable);
    });
    fireGlobalEvent(Event::EnableMoveState, allUsable);
}

bool PlacementMarks::isUsable(TilePos tile) const {
    const WorldTerrain& terrain = ctrl<SceneController>().getTerrain();
    const SceneModel& store = model<SceneModel>();
    if (terrain.isStopZone(tile)) return false;
    const bool single = _placing.size <= 1;
    // A building larger than one tile may overlap the place it stands on now.
    if (_placing.buildType != World_SCENE_OBJ_TYPE::ALLIANCE_BUILD_TYPE)
        return store.isEmptyArea(tile) || (!single && store.isCurBuildTile(tile, _placing.buildId));
    if (!store.isEmptyArea(tile) || (!single && terrain.isNeutralZone(tile))) return false;
    // A fortress or a building of one tile needs getIsInOtherGuildArea to be false, the larger
    // others need it true.
    const bool needsTerritory = !single && _placing.buildSubtype != GUILD_BUILD_SUB_TYPE::FORTRESS;
    return store.getIsInOtherGuildArea(tile, 1) == needsTerritory;
}

void PlacementMarks::mark(std::size_t index, TilePos tile, bool usable) {
    // Counts on indexes that come as 0, 1, 2 without a gap; an existing sprite is reused for the
    // new tile.
    if (index == _marks.size()) {
        SpriteRo& added = _marks.emplace_back();
        added.setParent(&_layers.build(), MapOrder::STATE);
        added.setScale(MARK_SCALE);
    }
    SpriteRo& sprite = _marks[index];
    sprite.changeTextureName(usable ? "com_green_block.png" : "com_red_block.png");
    sprite.getNode()->setContentSize({TILE_WIDTH, TILE_HEIGHT});
    moveTo(sprite, WorldPixels::getTileCenter(tile));
    // A reused sprite still has its old pulse and may be half faded. Starting all afresh at full
    // opacity keeps the marks in step, 2 seconds a round.
    sprite.stopAllAction();
    sprite.setOpacity(255);
    sprite.runAction(nx::RepeatForever(nx::Sequence(nx::FadeOut(PULSE), nx::FadeIn(PULSE))));
}

}  // namespace corvanth
