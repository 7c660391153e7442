// A building's name and level, with an arrow while it can be upgraded.
#pragma once

#include "package/land/city/objects/label/BuildPlate.h"

namespace corvanth {

struct CityBuildBaseVo;

class BuildNamePlate : public BuildPlate {
public:
    explicit BuildNamePlate(nx::Node& layer);
    void show(const CityBuildBaseVo& record);

private:
    SpriteRo _levupFlag;
};

}  // namespace corvanth
