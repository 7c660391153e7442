// A stronghold on the world map, with the name and the flag of whoever holds it.
#pragma once

#include "package/land/world/objects/SceneBaseSo.h"

namespace corvanth {

class StrongHoldVo;

class StrongHoldSo : public SceneBaseSo {
public:
    StrongHoldSo(StrongHoldVo& stronghold, MapLayers& layers);
    void updateState() override;

private:
    void setSelect() override;
    std::string getHolderName() const;

    StrongHoldVo& _stronghold;
    Effect _effect;
};

}  // namespace corvanth
