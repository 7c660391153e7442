/*
 * Counts the users of each effect and removes its animation set from the engine's cache some time
 * after the last one is gone. The constructor starts a repeating timer that runs update, which
 * counts down the unused effects.
 */
#include "core/renderobject/AnimationRoReleaseUtil.h"

#include "core/GameMode.h"
#include "core/managers/TimerManager.h"
#include "core/sdk/Sdk.h"
#include "platform/Engine.h"
#include "platform/scene/FrameAnimationDataCache.h"

namespace corvanth {
namespace {

constexpr float REMAIN_TIME = 20, REMAIN_TIME_IOS = 5, CHECK_INTERVAL = 2;

}  // namespace

AnimationRoReleaseUtil::AnimationRoReleaseUtil(TimerManager& timers) {
    timers.delayToTimeRepeat([this] { update(CHECK_INTERVAL); }, CHECK_INTERVAL);
}

void AnimationRoReleaseUtil::addRef(int effectId) { ++_uses[effectId].count; }

void AnimationRoReleaseUtil::releaseRef(int effectId) {
    auto use = _uses.find(effectId);
    if (use == _uses.end() || use->second.count == 0) return;
    // Each fall to zero starts the full time again.
    if (--use->second.count == 0) use->second.remain = Game->Sdk.isIos ? REMAIN_TIME_IOS : REMAIN_TIME;
}

int AnimationRoReleaseUtil::getRefCount(int effectId) const {
    auto use = _uses.find(effectId);
    return use == _uses.end() ? 0 : use->second.count;
}

void AnimationRoReleaseUtil::update(float seconds) {
    for (auto use = _uses.begin(); use != _uses.end();) {
        // An effect in use keeps its remainder untouched. The remainder must drop below zero, so
        // 20 seconds at 2 a check end at the eleventh check, not the tenth.
        if (use->second.count == 0 && (use->second.remain -= seconds) < 0) {
            nx::Engine::get().animations().removeAnimationSet(use->first);
            use = _uses.erase(use);
        } else {
            ++use;
        }
    }
}

}  // namespace corvanth
