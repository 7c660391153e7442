// A figure that plays the animations of a set, and the layer that holds many of them.
#pragma once

#include <functional>

#include "platform/scene/FrameAnimationDataCache.h"
#include "platform/scene/Sprite.h"

namespace nx {

class FrameAnimationSprite : public Sprite {
public:
    // Shows the animation's first frame and plays nothing.
    void switchTo(FrameAnimationSetRef set, int index = 0);
    const FrameAnimationSetRef& getAnimationSet() const { return _set; }
    void clearAnimations();

    // Once: `ended` runs exactly once, when the last frame is over, and also when the set has no pictures or the sprite
    // is hidden. Off the tree it waits. Repeating never ends; asked for again it goes on without a jump. A set that is
    // still loading starts when it has arrived. A new play replaces the old one and its callback.
    void playAnimationInSet(int index, bool repeat, std::function<void()> ended = nullptr);
    void stopAnimation();  // without the callback
    void pauseAnimation();
    void resumeAnimation();
    bool isPlaying() const { return _playing; }
    FrameAnimationData* getFrameAnimationData() const { return _set ? _set->getAnimationData(_index) : nullptr; }

    // This figure's own pace; 0 is the set's.
    void setDelayPerUnit(float seconds) { _delay = seconds; }

protected:
    void tick(float seconds) override;
    void onCleanup() override { stopAnimation(); }
    void draw(const DrawContext& context) override;

private:
    void showFrame();
    float delay(const FrameAnimationData& animation) const;
    void finish();

    FrameAnimationSetRef _set;
    int _index = 0;
    float _elapsed = 0, _delay = 0;
    bool _playing = false, _repeat = false;
    std::function<void()> _ended;
};

// All its figures play animations of one set, so they share their pictures and are drawn in one go. Each keeps its own
// place, order, look and running animation; it may leave, hang elsewhere for a while, and come back.
class FrameAnimationBatchNode : public Node {
public:
    explicit FrameAnimationBatchNode(FrameAnimationSetRef set) : _set(std::move(set)) {}

    void appendFrameAnimationSprite(const std::shared_ptr<FrameAnimationSprite>& sprite, int order);
    const FrameAnimationSetRef& getAnimationSet() const { return _set; }
    void setBlend(Blend blend);  // of its figures, those to come included

private:
    FrameAnimationSetRef _set;
    Blend _blend = Blend::NORMAL;
};

}  // namespace nx
