/*
 * Steps a list of shared tweens in the order they were added and drops those whose target is gone.
 * While a step runs, removing only empties a slot, so the loop's index stays good; the empty slots
 * are erased after the loop.
 */
#include "core/Tween/TweenManager.h"

#include <algorithm>
#include <string>

#include "core/Tween/TweenBase.h"
#include "core/utils/LogUtil.h"
#include "platform/ProtectedCall.h"

namespace corvanth {

void TweenManager::playTween(std::shared_ptr<TweenBase> tween) { _tweenList.push_back(std::move(tween)); }

void TweenManager::removeTween(const TweenBase& tween) {
    auto at = std::ranges::find(_tweenList, &tween, &std::shared_ptr<TweenBase>::get);
    if (at == _tweenList.end()) return;
    if (_stepping)
        at->reset();
    else
        _tweenList.erase(at);
}

void TweenManager::clear() {
    if (!_stepping) return _tweenList.clear();
    for (auto& tween : _tweenList) tween.reset();
}

void TweenManager::update(double seconds) {
    _stepping = true;
    // Goes by index and reads size() anew, since a callback may add a tween: push_back can move
    // the storage, and the newcomer gets its first step in the same frame.
    for (std::size_t i = 0; i < _tweenList.size(); ++i) {
        const auto tween = _tweenList[i];  // may be disposed of by its own callbacks
        if (!tween) continue;
        if (tween->hasTarget())
            nx::protectedCall([&] { tween->doUpdate(seconds); });
        else
            _tweenList[i].reset();
    }
    _stepping = false;
    std::erase(_tweenList, nullptr);
}

void TweenManager::debugLogLength() const { logInfo("tween length = " + std::to_string(_tweenList.size())); }

void TweenManager::debugLogAllTweenInfo() const {
    for (const auto& tween : _tweenList)
        if (tween) tween->debugLogInfo();
}

}  // namespace corvanth
