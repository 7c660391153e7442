/*
 * Plays the frames of a set on a sprite by turning elapsed time into a frame index.
 * playAnimationInSet sets up the run and switches ticking on; tick then waits for the pictures,
 * adds the time and lets showFrame choose the picture. A run that is not repeated ends in finish,
 * which calls back. Drawing also asks again for frames whose pictures had been dropped. The batch
 * node brings its figures onto one set and one blend.
 */
#include "platform/scene/FrameAnimationSprite.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "platform/Engine.h"
#include "platform/ProtectedCall.h"
#include "platform/scene/Stage.h"

namespace nx {
namespace {

// Loops of one pace change their frames together, whenever they began: what lies under several is painted once for all.
float startInTime(const Node& node, float seconds, float pace) {
    // The remainder lies within half a pace of zero, and tick then adds seconds to it. At time
    // 10.08 with a step of 0.01 and a pace of 0.1 it is -0.03, so _elapsed becomes -0.02 and
    // reaches 0 at 10.1. Below zero showFrame still picks frame 0.
    return pace > 0 ? static_cast<float>(std::remainder(Stage::timeOf(node) - seconds, pace)) : 0;
}

}  // namespace

void FrameAnimationSprite::switchTo(FrameAnimationSetRef set, int index) {
    stopAnimation();
    _set = std::move(set);
    _index = index;
    _elapsed = 0;
    showFrame();
}

void FrameAnimationSprite::clearAnimations() {
    switchTo(nullptr);
    _delay = 0;
}

void FrameAnimationSprite::playAnimationInSet(int index, bool repeat, std::function<void()> ended) {
    const bool goesOn = _playing && _repeat && repeat && index == _index;
    if (!goesOn) _elapsed = 0;
    _index = index;
    _repeat = repeat;
    _ended = repeat ? nullptr : std::move(ended);
    _playing = true;
    showFrame();
    setTicking(true);
}

void FrameAnimationSprite::stopAnimation() {
    _playing = false;
    setTicking(false);
    std::exchange(_ended, nullptr);  // may own what this is part of
}

void FrameAnimationSprite::pauseAnimation() { setTicking(false); }

void FrameAnimationSprite::resumeAnimation() { setTicking(_playing); }

void FrameAnimationSprite::tick(float seconds) {
    const FrameAnimationData* animation = getFrameAnimationData();
    const LoadState state = _set ? _set->getLoadStatus() : LoadState::LOAD_FAILED;
    const bool isComingBack = _picture && _picture->state == LoadState::LOADING;
    // No time is added while pictures load, so the animation later goes on from where it stood.
    if (animation && (state == LoadState::LOADING || isComingBack)) return;
    if (!animation || animation->getFrames().empty() || state == LoadState::LOAD_FAILED) {
        if (!_repeat) finish();  // whoever waits for the end must not wait for ever
        return;
    }
    // A still picture repeated needs no more ticks; played once, it ends right away instead of
    // after its huge delay.
    if (delay(*animation) >= FrameAnimationData::STILL) return _repeat ? setTicking(false) : finish();
    if (_repeat && _elapsed == 0) _elapsed = startInTime(*this, seconds, delay(*animation));
    _elapsed += seconds;
    const float duration = delay(*animation) * static_cast<float>(animation->getFrames().size());
    const bool over = _elapsed >= duration;
    // Keeps the overshoot, so that loops do not drift: four frames of 0.1 that reach 0.45 go on at
    // 0.05.
    if (over && _repeat) _elapsed = duration > 0 ? std::fmod(_elapsed, duration) : 0;
    showFrame();
    if (over && !_repeat) finish();
}

void FrameAnimationSprite::finish() {
    // Taken out first, because stopAnimation discards it. The call comes last, when the run is
    // already over, so it may start a new one.
    std::function<void()> ended = std::move(_ended);
    stopAnimation();
    if (ended) protectedCall(ended);
}

float FrameAnimationSprite::delay(const FrameAnimationData& animation) const {
    return _delay > 0 ? _delay : animation.getDelayPerUnit();
}

void FrameAnimationSprite::showFrame() {
    const FrameAnimationData* animation = getFrameAnimationData();
    if (!animation || animation->getFrames().empty()) return setPicture(PictureRef());
    const auto& frames = animation->getFrames();
    const float pace = delay(*animation);
    // At 0.25 with a pace of 0.1 this is index 2. Without a pace, or past the end, the limit below
    // leaves the last frame.
    const auto at = pace > 0 ? static_cast<std::size_t>(_elapsed / pace) : frames.size();
    setPicture(frames[std::min(at, frames.size() - 1)]);
}

void FrameAnimationSprite::draw(const DrawContext& context) {
    if (!_picture) showFrame();  // a set that failed may have been loaded again
    // Read before Sprite::draw, during which the state may change.
    const bool wasAway = _picture && _picture->state == LoadState::NOT_LOAD;
    Sprite::draw(context);
    // Frames that had to make room for other pictures come back together, but only for somebody who sees them.
    if (!wasAway || _picture->state == LoadState::NOT_LOAD || !getFrameAnimationData()) return;
    for (const PictureRef& frame : getFrameAnimationData()->getFrames())
        if (frame && frame->state == LoadState::NOT_LOAD) Engine::get().pictures().get(frame->name);
}

void FrameAnimationBatchNode::appendFrameAnimationSprite(const std::shared_ptr<FrameAnimationSprite>& sprite,
                                                         int order) {
    // switchTo would stop a running animation, so a sprite that already has this set is spared it.
    if (sprite->getAnimationSet() != _set) sprite->switchTo(_set);
    if (_blend != Blend::NORMAL) sprite->setBlend(_blend);
    addChild(sprite, order);
}

void FrameAnimationBatchNode::setBlend(Blend blend) {
    _blend = blend;
    for (const NodeRef& child : _children)
        if (auto* sprite = dynamic_cast<FrameAnimationSprite*>(child.get())) sprite->setBlend(blend);
}

}  // namespace nx
