// The icon over a building that wants a tap: something to collect, a free finish, help to ask for or to give.
#pragma once

#include <memory>

#include "core/renderobject/EffectAnimationRo.h"
#include "core/renderobject/SpriteRo.h"

namespace corvanth {

class BuildHeadIcon : public SpriteRo {
public:
    BuildHeadIcon(nx::Node& layer, std::string_view picture);

    void shine(bool isNew);  // it calls for attention, and flashes if it is news
    void wobble();
    bool shines() const { return _loopEff != nullptr; }
    bool contains(nx::Vec2 point) const;
    void playTapEffect(nx::Node& layer) const;  // which outlives it

private:
    std::unique_ptr<EffectAnimationRo> _loopEff;
};

}  // namespace corvanth
