// Counts down to its next ship.
#pragma once

#include "package/scene/cityObject/CityBuildBaseSo.h"

namespace corvanth {

// Keeps a countdown plate and its repeating timer in step with the dock's record, by extending the
// base plot's creation, state change and label refresh.
class CityDockSo : public CityBuildBaseSo {
public:
    using CityBuildBaseSo::CityBuildBaseSo;
    void createRo() override;

protected:
    void onStateChange() override;
    void refreshUIShow(bool othersHidden) override;

private:
    void refreshAwardState();
    void refreshAwardTimer();

    std::unique_ptr<Plate> _timer;
    OwnedTimer _awardTimer;
};

}  // namespace corvanth
