// The lock on land that is not open yet, and what opens it. It shines once the city is high enough.
#pragma once

#include <memory>

#include "core/renderobject/EffectAnimationRo.h"
#include "package/land/city/objects/label/BuildPlate.h"

namespace corvanth {

struct CityBuildBaseVo;

class BuildLockSign : public BaseRo {
public:
    explicit BuildLockSign(nx::Node& layer);
    void show(const CityBuildBaseVo& record);
    void fadeAtEdge(const std::vector<ScreenBox>& panels);  // the lock goes with its words
    void playUnlockEffect(nx::Node& layer) const;           // which outlives it

private:
    SpriteRo _lock;
    BuildPlate _condition;
    std::unique_ptr<EffectAnimationRo> _unlockEff;
};

}  // namespace corvanth
