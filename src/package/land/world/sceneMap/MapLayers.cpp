/*
 * Hangs the build, road and tile layers under the map and plays effects on them. A looping effect
 * belongs to the caller and lasts as long as the returned pointer. A passing one is kept in
 * _passing and erases itself when its clip or flight is over. Its callback holds a list iterator,
 * which stays valid while other effects come and go.
 */
#include "package/land/world/sceneMap/MapLayers.h"

#include "config/ConfigManager.h"
#include "config/rows/EffectRows.h"
#include "core/GameMode.h"
#include "platform/scene/Actions.h"

namespace corvanth {
namespace {

constexpr int MAP_BUILD_LAYER = 20, MAP_ROAD_LAYER = 30, MAP_TILE_LAYER = 50;
constexpr int OVER_MARCHES = 999;

// An effect without a row counts as not batchable and gets a node of its own.
bool isUseBatchEffect(int effectId) {
    const EffectRow* row = Game->Config.getConfig<EffectRow>().find(effectId);
    return row && row->blend_mode == 0;
}

}  // namespace

MapLayers::MapLayers(nx::Node& map, const WorldCamera& camera) : _camera(camera) {
    _build.setParent(&map, MAP_BUILD_LAYER);
    _road.setParent(&map, MAP_ROAD_LAYER);
    _tile.setParent(&map, MAP_TILE_LAYER);
}

EffectBatchRo& MapLayers::getBuildBatchRo(int effectId, int order) {
    // The batch's node joins the layer only when the batch is new. The map never moves its
    // elements, so the returned reference stays good as more batches are added.
    const auto [batch, isNew] = _batches.try_emplace({effectId, order}, effectId);
    if (isNew) build().addChild(batch->second.getNode(), order);
    return batch->second;
}

MapLayers::Effect MapLayers::loopEffect(int effectId, Point at, int order) {
    Effect effect;
    if (isUseBatchEffect(effectId)) {
        effect = getBuildBatchRo(effectId, order).createEffectRo();
        // The batch already lies at the given order; this sorts the figures within it, y 100 at
        // -100 over y 300 at -300.
        effect->setZOrder(-static_cast<int>(at.y));  // the nearer covers the farther
    } else {
        effect = std::make_unique<EffectAnimationRo>(effectId);
        effect->setParent(&build(), order);
    }
    moveTo(*effect, at);
    effect->playAnimation(DIRECTION_UP, true);
    return effect;
}

MapLayers::Passing MapLayers::addPassing(int effectId, Point at) {
    const Passing effect = _passing.emplace(_passing.end(), effectId);
    effect->setParent(&road(), OVER_MARCHES);
    moveTo(*effect, at);
    return effect;
}

void MapLayers::addSceneEffect(int effectId, Point at, float scale) {
    const Passing effect = addPassing(effectId, at);
    effect->setScale(scale);
    effect->playAnimation(DIRECTION_UP, false, [this, effect] { _passing.erase(effect); });
}

void MapLayers::addCurveSceneEffect(Missile missile) {
    const Passing effect = addPassing(missile.effectId, missile.from);
    effect->playAnimation(DIRECTION_UP, true);
    // If there is no angle between the points, the bearing is 0 and only the missile's own angle
    // turns it.
    const double bearing = utility::get_angle_from_2point(missile.from, missile.to).value_or(0);
    effect->setRotation(static_cast<float>(bearing) + missile.angle);
    const auto distance = static_cast<float>(MathUtil::distance(missile.from, missile.to));
    // At speed 600 a way of 300 pixels takes half a second; with a jumpDivisor of 3 the arc is 100
    // high. The speed must not be 0.
    const float seconds = distance / missile.speed;
    const nx::ActionRef flight = missile.jumpDivisor == 0
                                     ? nx::MoveTo(seconds, missile.to)
                                     : nx::EaseSineIn(nx::JumpTo(seconds, missile.to, distance / missile.jumpDivisor));
    effect->runAction(nx::Sequence(flight, nx::CallFunc([this, effect, landed = std::move(missile.landed)] {
                                       // Must come before the erase, which ends the effect whose
                                       // action holds this callback and landed with it.
                                       if (landed) landed();
                                       _passing.erase(effect);
                                   })));
}

}  // namespace corvanth
