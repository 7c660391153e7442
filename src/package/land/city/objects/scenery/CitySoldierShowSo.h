// One figure of the drill ground. It stands, or attacks for a moment.
#pragma once

#include "package/land/city/objects/scenery/SceneEffectSo.h"

namespace corvanth {

struct EffectPlacement;

class CitySoldierShowSo : public SceneEffectSo {
public:
    CitySoldierShowSo(const EffectPlacement& slot, CitySceneView& view);

    void setShown(bool isShown);  // a hidden one is kept for the next recruits
    void playAttack();
    void destroyAttack();

private:
    void standInSlot(EffectAnimationRo& figure) const;

    const EffectPlacement& _slot;
    std::unique_ptr<EffectAnimationRo> _attackRo;
    bool _isShown = true;
};

}  // namespace corvanth
