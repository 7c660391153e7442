// Woods that cover land until the city has grown.
#pragma once

#include "package/land/city/objects/CityBuildBaseSo.h"

namespace corvanth {

class CityLockLandSo : public CityBuildBaseSo {
public:
    using CityBuildBaseSo::CityBuildBaseSo;

protected:
    void refreshBody() override;
    void refreshNameLv() override {}

private:
    std::vector<std::unique_ptr<EffectAnimationRo>> _woods;  // one on each plot that it keeps
};

}  // namespace corvanth
