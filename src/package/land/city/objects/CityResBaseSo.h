// A farm, a lumber mill, a quarry or a mine: what it yields floats up.
#pragma once

#include "core/renderobject/LabelRo.h"
#include "package/land/city/objects/CityBuildBaseSo.h"

namespace corvanth {

class CityResBaseSo : public CityBuildBaseSo {
public:
    using CityBuildBaseSo::CityBuildBaseSo;
    void exitScene() override { _getResNumLab.reset(); }

protected:
    void onBuildAttrChange(const BuildAttrChange& change) override;

private:
    void refreshResNumLab(std::int64_t amount);

    std::unique_ptr<LabelRo> _getResNumLab;
};

}  // namespace corvanth
