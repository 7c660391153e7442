// He has no work to show; his icon goes with a tap, until he has something new.
#pragma once

#include "package/scene/cityObject/CityBuildBaseSo.h"

namespace corvanth {

class CityTraderSo : public CityBuildBaseSo {
public:
    using CityBuildBaseSo::CityBuildBaseSo;
    bool clickCallback(Hit hit) override {
        destroyBuildHeadStateImg();
        return CityBuildBaseSo::clickCallback(hit);
    }

protected:
    void refreshNameHeadStateIcon() override {}
    void refreshTimeBar() override {}
    void refreshFreeTimer() override {}
    void refreshTrainInfo() override {}
};

}  // namespace corvanth
