// Global events about soldiers, research and the wall, with what each carries.
#pragma once

#include <vector>

#include "core/base/EventDispatcher.h"

namespace corvanth {

struct ScienceNeedTime {
    int id = 0, needTime = 0, source_reduce = 0;
};

struct WallInfo {
    int recover_time = 0, consume_coin = 0;
};

namespace Event {

inline constexpr EventName<> OpenArmyView{"OpenArmyView"};
inline constexpr EventName<std::vector<int>> UpdateArmyView{"UpdateArmyView"};  // soldier ids
inline constexpr EventName<> SCIENCE_DATA_UPDATE{"SCIENCE_DATA_UPDATE"};
inline constexpr EventName<int> SCIENCE_GOTO{"SCIENCE_GOTO"};  // science
inline constexpr EventName<ScienceNeedTime> Science_Need_Time{"Science_Need_Time"};
inline constexpr EventName<WallInfo> Update_Wall_Info{"Update_Wall_Info"};

}  // namespace Event
}  // namespace corvanth
