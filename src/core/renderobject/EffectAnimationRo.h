// Effects of the effect table: fires, flags, figures, building bodies. A five-direction effect shows its left-facing
// directions as mirrored right-facing ones where that is allowed.
#pragma once

#include <functional>
#include <memory>
#include <string>

#include "core/renderobject/BaseRo.h"
#include "platform/scene/FrameAnimationSprite.h"

namespace corvanth {

struct EffectRow;
class EffectBatchRo;

std::string effectPath(int effectId);  // "effect/1216/1216.csprite"

class EffectAnimationRo : public BaseRo {
public:
    explicit EffectAnimationRo(int effectId, std::function<void()> loaded = {});
    explicit EffectAnimationRo(EffectBatchRo& batch);  // drawn in one go with the batch's other figures
    ~EffectAnimationRo() override { destroy(); }
    void destroy() override;

    // Directions count from 1 (up) clockwise to 8. `ended` comes once, also when the pictures are missing; a repeating
    // play never ends.
    void playAnimation(int direction, bool repeat, std::function<void()> ended = {});
    void replayAnimation();
    void stopAnimation() { sprite().stopAnimation(); }
    void pauseAction() { sprite().pauseAnimation(); }
    void resumeAction() { sprite().resumeAnimation(); }

    void setIsCanFlipX(bool can) { _canFlipX = can; }
    bool isFlipX() const { return _ccnode && _ccnode->isFlipX(); }
    void setAnimationFlip(bool flip) override;
    bool isLoaded() const;
    void addLoadedCallback(std::function<void()> loaded);  // at once when it has loaded; not after this has ended
    float getTotalTime(int direction) const;
    void setTotalTime(int direction, float seconds);  // for all who play this effect
    void resetTotalTime(int direction);
    nx::Rect getBoundingBox() const;
    void setAlphaAdd() { sprite().setBlend(nx::Blend::ADD); }
    void setAlphaNormal() { sprite().setBlend(nx::Blend::NORMAL); }
    int getEffectID() const { return _effectId; }

    // Takes a figure out of its batch while it is drawn in a look of its own, or hung elsewhere.
    void reAppendToBatchRo();

private:
    friend void playEffectOnce(std::shared_ptr<EffectAnimationRo>, int, std::function<void()>);

    nx::FrameAnimationSprite& sprite() const { return static_cast<nx::FrameAnimationSprite&>(*_ccnode); }
    void setUp(int effectId, nx::FrameAnimationSetRef set);
    int animationOf(int direction) const;

    int _effectId = 0;
    const EffectRow* _config = nullptr;
    std::weak_ptr<nx::Node> _batch;
    bool _canFlipX = false;
    struct Play {
        int direction = 0;
        bool repeat = false;
        std::function<void()> ended;
    } _play;
};

// Draws all figures of one effect together.
class EffectBatchRo {
public:
    explicit EffectBatchRo(int effectId);
    std::unique_ptr<EffectAnimationRo> createEffectRo() { return std::make_unique<EffectAnimationRo>(*this); }
    const std::shared_ptr<nx::FrameAnimationBatchNode>& getNode() const { return _node; }
    int getEffectID() const { return _effectId; }

private:
    int _effectId;
    std::shared_ptr<nx::FrameAnimationBatchNode> _node;
};

// Plays an effect once at a place and lets it go when it ends, or with its parent.
void playEffectOnce(nx::Node& parent, int effectId, nx::Vec2 at, int order = 0, std::function<void()> ended = {});
void playEffectOnce(std::shared_ptr<EffectAnimationRo> placed, int direction, std::function<void()> ended = {});

}  // namespace corvanth
