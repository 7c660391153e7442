// Steps all tweens, once a frame.
#pragma once

#include <memory>
#include <vector>

namespace corvanth {

class TweenBase;

class TweenManager {
public:
    void playTween(std::shared_ptr<TweenBase> tween);
    void removeTween(const TweenBase& tween);  // one that is gone is ignored
    void clear();

    void update(double seconds);  // one frame

    void debugLogLength() const;
    void debugLogAllTweenInfo() const;

private:
    std::vector<std::shared_ptr<TweenBase>> _tweenList;  // empty where one left during a step
    bool _stepping = false;
};

}  // namespace corvanth
