// How far a building's work has come. A line below says what it works on, or how soon the rest is free.
#pragma once

#include <functional>
#include <string>

#include "core/managers/OwnedTimer.h"
#include "package/land/city/objects/label/BuildPlate.h"

namespace corvanth {

struct CityBuildBaseVo;

class BuildTimeBar : public BaseRo {
public:
    // For the work that the record has now. `onFree` comes once, when the rest of it becomes free.
    BuildTimeBar(nx::Node& layer, const CityBuildBaseVo& record, std::function<void()> onFree);

private:
    void refreshTimer();
    void refreshLine();

    const CityBuildBaseVo& _record;
    const std::string _trainInfo;
    std::function<void()> _onFree;
    Sprite9Ro _ground, _bar;
    SpriteRo _flag;
    LabelRo _time;
    BuildPlate _freeTime, _train;
    OwnedTimer _timer;
};

}  // namespace corvanth
