// The merchant: his icon goes with a tap, until he has something new.
#pragma once

#include "package/land/city/objects/CityBuildBaseSo.h"

namespace corvanth {

class CityTraderSo : public CityBuildBaseSo {
public:
    using CityBuildBaseSo::CityBuildBaseSo;
    void clickCallback(Hit hit) override {
        CityBuildBaseSo::clickCallback(hit);
        destroyBuildHeadStateImg();
    }
};

}  // namespace corvanth
