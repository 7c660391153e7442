// The imperial palace or a famous city, under the shield that it never loses.
#pragma once

#include "package/land/world/objects/SceneBaseSo.h"

namespace corvanth {

class KingBuildBaseVo;

class KingBuildBaseSo : public SceneBaseSo {
public:
    KingBuildBaseSo(KingBuildBaseVo& city, MapLayers& layers);

private:
    Effect _bodyRo, _safeEffect;
};

}  // namespace corvanth
