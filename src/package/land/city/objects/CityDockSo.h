// The dock: counts down to its next ship.
#pragma once

#include "package/land/city/objects/CityBuildBaseSo.h"
#include "package/land/city/objects/label/BuildPlate.h"

namespace corvanth {

class CityDockSo : public CityBuildBaseSo {
public:
    using CityBuildBaseSo::CityBuildBaseSo;
    void refreshUIShow(const LabelStyle& style) override;

protected:
    void refreshPieces() override;

private:
    void refreshAwardTimer();

    std::unique_ptr<BuildPlate> _countdown;
    OwnedTimer _awardTimer;
};

}  // namespace corvanth
