// The icon over a building that wants a tap: something to collect, a free finish, help to ask for or to give.
#pragma once

#include <memory>

#include "core/renderobject/EffectAnimationRo.h"
#include "core/renderobject/SpriteRo.h"

namespace corvanth {

class BuildHeadIcon : public SpriteRo {
public:
    explicit BuildHeadIcon(nx::Node& layer);

    // One that calls for attention shines, and flashes if it is news.
    void show(std::string_view picture, bool callsAttention, bool isNew);
    void setWobbling(bool wobbles);
    bool shines() const { return _loopEff != nullptr; }
    bool contains(nx::Vec2 point) const;
    void playTapEffect(nx::Node& layer) const;  // which outlives it

private:
    std::unique_ptr<EffectAnimationRo> _loopEff;
    bool _wobbles = false;
};

}  // namespace corvanth
