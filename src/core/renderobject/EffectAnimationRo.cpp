/*
 * Builds animated effects from the rows of the effect table. animationSetOf turns a row into frame
 * ranges and asks the engine's cache for the set; setUp binds a node to that set and counts the
 * use, which destroy gives back. A figure stands alone or joins the node of an EffectBatchRo and
 * shares its set. playAnimation maps a direction to an animation in the set, and playEffectOnce
 * lets the callback of the running animation own the effect.
 */
#include "core/renderobject/EffectAnimationRo.h"

#include <stdexcept>
#include <utility>

#include "config/ConfigManager.h"
#include "config/rows/EffectRows.h"
#include "core/GameMode.h"
#include "core/renderobject/AnimationRoReleaseUtil.h"
#include "core/renderobject/SpriteRo.h"
#include "platform/Engine.h"
#include "platform/scene/NodePool.h"

namespace corvanth {
namespace {

constexpr int FIVE_DIRECTIONS = 1, ADDS_LIGHT = 1;

// Throws when the table has no such row, so callers need no check of their own.
const EffectRow& configOf(int effectId) {
    const EffectRow* row = Game->Config.getConfig<EffectRow>().find(effectId);
    if (!row) throw std::logic_error("effect has no config:" + std::to_string(effectId));
    return *row;
}

nx::FrameAnimationSetRef animationSetOf(int effectId) {
    const EffectRow& row = configOf(effectId);
    std::vector<nx::FrameAnimationSet::Range> ranges;
    if (row.dirtype == FIVE_DIRECTIONS) {
        for (const auto* direction : {&row.dir_1, &row.dir_2, &row.dir_3, &row.dir_4, &row.dir_5}) {
            // A direction needs two values for its range. One range has been added for each
            // direction before it, so when dir_3 is too short the size is 2 and the message says
            // dir_3.
            if (direction->size() < 2) {
                throw std::logic_error("dir_" + std::to_string(ranges.size() + 1) + " config is nil!");
            }
            ranges.emplace_back((*direction)[0], (*direction)[1]);
        }
    } else {
        ranges.emplace_back(1, row.totalFrame);
    }
    auto set = nx::Engine::get().animations().getAnimationSet(effectId, effectPath(effectId), PRIORITY_EFFECT,
                                                              std::move(ranges), static_cast<float>(row.delay));
    // The cache can hand out a set whose loading failed before; this gives it another try.
    if (set->getLoadStatus() == nx::LoadState::LOAD_FAILED) set->reloadForFailed();
    return set;
}

// A zero in the table stands for no scaling, as a real scale of 0 would make the effect vanish.
float scaleOf(double configured) { return configured == 0 ? 1 : static_cast<float>(configured); }

}  // namespace

std::string effectPath(int effectId) {
    const std::string id = std::to_string(effectId);
    return "effect/" + id + "/" + id + ".csprite";
}

EffectAnimationRo::EffectAnimationRo(int effectId, std::function<void()> loaded)
    : BaseRo(nx::Engine::get().nodes().allocAnimation()) {
    // Must come before the scaling below, which reads the _config that it sets.
    setUp(effectId, animationSetOf(effectId));
    // Figures that walk in five directions are scaled by whoever places them.
    if (_config->dirtype != FIVE_DIRECTIONS) _ccnode->setScale(scaleOf(_config->scalex), scaleOf(_config->scaley));
    if (loaded) addLoadedCallback(std::move(loaded));
}

// The batch is held weakly, so its figures do not keep it alive.
EffectAnimationRo::EffectAnimationRo(EffectBatchRo& batch)
    : BaseRo(nx::Engine::get().nodes().allocAnimation()), _batch(batch.getNode()) {
    setUp(batch.getEffectID(), batch.getNode()->getAnimationSet());
    batch.getNode()->appendFrameAnimationSprite(std::static_pointer_cast<nx::FrameAnimationSprite>(_ccnode), 0);
    _ccnode->setScale(scaleOf(_config->scalex), scaleOf(_config->scaley));
}

void EffectAnimationRo::setUp(int effectId, nx::FrameAnimationSetRef set) {
    _effectId = effectId;
    _config = &configOf(effectId);
    sprite().switchTo(std::move(set));
    if (_config->blend_mode == ADDS_LIGHT) setAlphaAdd();
    setOffset(static_cast<float>(_config->offsetX), static_cast<float>(_config->offsetY));
    // Counted last: if a step above throws, the constructor fails and this class's destructor
    // never runs to give the use back.
    Game->AnimationRoReleaseUtil.addRef(effectId);
}

void EffectAnimationRo::destroy() {
    // The destructor calls this again after an explicit call; leaving early keeps it to one
    // releaseRef for the one addRef.
    if (isDestroyed()) return;
    const Play last = std::exchange(_play, {});  // its callback may be what owns this
    BaseRo::destroy();
    if (Game) Game->AnimationRoReleaseUtil.releaseRef(_effectId);  // widgets may outlive it
}

int EffectAnimationRo::animationOf(int direction) const {
    // Directions 1 to 5 are animations 0 to 4; an effect of another kind has only animation 0,
    // whatever the direction.
    return _config->dirtype == FIVE_DIRECTIONS ? direction - 1 : 0;
}

void EffectAnimationRo::playAnimation(int direction, bool repeat, std::function<void()> ended) {
    if (direction <= 0) throw std::logic_error("dir is under 0 or nil!");
    // Stores the direction as it was asked for, before mirroring, and a copy of the callback, so
    // replayAnimation can pass both through here again.
    _play = {direction, repeat, ended};
    if (_config->dirtype == FIVE_DIRECTIONS) {
        static constexpr int LEFT_DOWN = 6, MIRROR = 10;  // 6, 7 and 8 are 4, 3 and 2 mirrored
        const bool left = direction >= LEFT_DOWN;
        // Direction 7 becomes 10 - 7 = 3 and plays animation 2. Without leave to flip, the same
        // pictures are shown unmirrored.
        if (left) direction = MIRROR - direction;
        setFlipX(left && _canFlipX);
    }
    sprite().playAnimationInSet(animationOf(direction), repeat, std::move(ended));
}

void EffectAnimationRo::replayAnimation() {
    // Direction 0 means there is nothing to repeat: no play so far, or one that playEffectOnce has
    // cleared.
    if (_play.direction > 0) playAnimation(_play.direction, _play.repeat, _play.ended);
}

void EffectAnimationRo::setAnimationFlip(bool flip) {
    if (!_ccnode) return;
    // The base class would set the scale to 1 or -1 and lose the table's: a scalex of 1.5 has to
    // become -1.5 here.
    const float scale = _config->dirtype == 0 ? scaleOf(_config->scalex) : 1;
    _ccnode->setScale(flip ? -scale : scale, _ccnode->getScaleY());
}

bool EffectAnimationRo::isLoaded() const {
    return _ccnode && sprite().getAnimationSet()->getLoadStatus() == nx::LoadState::LOADED;
}

void EffectAnimationRo::addLoadedCallback(std::function<void()> loaded) {
    // The callback is handed to the set, which others share and which can outlast this object, so
    // it carries a token to ask first.
    sprite().getAnimationSet()->addLoadedCallback([alive = alive(), loaded = std::move(loaded)] {
        if (!alive.expired()) loaded();
    });
}

float EffectAnimationRo::getTotalTime(int direction) const {
    const nx::FrameAnimationData* data = sprite().getAnimationSet()->getAnimationData(animationOf(direction));
    return data ? data->getDurationTime() : 0;
}

void EffectAnimationRo::setTotalTime(int direction, float seconds) {
    if (auto* data = sprite().getAnimationSet()->getAnimationData(animationOf(direction)))
        data->setDurationTime(seconds);
}

// Undoes setTotalTime by putting the table's delay back, likewise for all who share the set.
void EffectAnimationRo::resetTotalTime(int direction) {
    if (auto* data = sprite().getAnimationSet()->getAnimationData(animationOf(direction)))
        data->setDelayPerUnit(static_cast<float>(_config->delay));
}

nx::Rect EffectAnimationRo::getBoundingBox() const {
    const nx::FrameAnimationData* data = _ccnode ? sprite().getFrameAnimationData() : nullptr;
    return data ? data->getBoundingBox() : nx::Rect{};
}

// Does nothing once the batch is gone or this has ended. Otherwise the node leaves its present
// parent before it is appended again.
void EffectAnimationRo::reAppendToBatchRo() {
    auto batch = std::static_pointer_cast<nx::FrameAnimationBatchNode>(_batch.lock());
    if (!batch || !_ccnode) return;
    _ccnode->removeFromParent(false);
    batch->appendFrameAnimationSprite(std::static_pointer_cast<nx::FrameAnimationSprite>(_ccnode), 0);
}

EffectBatchRo::EffectBatchRo(int effectId)
    : _effectId(effectId), _node(std::make_shared<nx::FrameAnimationBatchNode>(animationSetOf(effectId))) {
    // Set on the batch node here, besides what setUp sets on each figure.
    if (configOf(effectId).blend_mode == ADDS_LIGHT) _node->setBlend(nx::Blend::ADD);
}

void playEffectOnce(nx::Node& parent, int effectId, nx::Vec2 at, int order, std::function<void()> ended) {
    auto effect = std::make_shared<EffectAnimationRo>(effectId);
    effect->setParent(&parent, order);
    effect->setPosition(at.x, at.y);
    playEffectOnce(std::move(effect), 1, std::move(ended));
}

void playEffectOnce(std::shared_ptr<EffectAnimationRo> placed, int direction, std::function<void()> ended) {
    // The callback's copy of the pointer keeps the effect alive after the caller lets go.
    // playAnimation also stores a copy of this callback in the effect itself, a circle that would
    // never be freed if _play were not cleared below.
    placed->playAnimation(direction, false, [placed, ended = std::move(ended)] {
        placed->destroy();
        if (ended) ended();
    });
    placed->_play = {};  // its callback owns the effect: it must go when the node stops
}

}  // namespace corvanth
