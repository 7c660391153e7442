// An alliance's building of any kind: whole, rising or in ruins, with its name and what goes on in it.
#pragma once

#include "package/land/world/objects/SceneBaseSo.h"

namespace corvanth {

class AllianceBaseVo;
struct EffectPlacement;

class AllianceBuildBaseSo : public SceneBaseSo {
public:
    AllianceBuildBaseSo(AllianceBaseVo& building, MapLayers& layers, bool isNew);
    void updateState() override;

private:
    void setSelect() override;
    void finishPlacing();
    void refreshBody();
    void refreshName();
    void refreshBuildingEffect();

    AllianceBaseVo& _building;
    Effect _bodyRo;
    std::vector<Effect> _buildingEffectList;
    const EffectPlacement* _shownEffects = nullptr;
};

}  // namespace corvanth
