// A field on the world map, with its level and the flag of whoever gathers there.
#pragma once

#include "package/land/world/objects/SceneBaseSo.h"

namespace corvanth {

class ResourceVo;

class ResourceSo : public SceneBaseSo {
public:
    ResourceSo(ResourceVo& field, MapLayers& layers);
    void updateState() override;

private:
    void setSelect() override;

    ResourceVo& _field;
    Effect _figure;
};

}  // namespace corvanth
