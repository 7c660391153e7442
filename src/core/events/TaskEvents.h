// Global events about tasks and the treasure map, with what each carries.
#pragma once

#include <string>

#include "core/base/EventDispatcher.h"

namespace corvanth {

struct TaskTab {
    std::string tabIndex;
};  // empty: the default tab

// The flag starts as false, so a sender that fills in nothing announces a change that is not
// limited to the recommended item.
struct MainTaskUpdate {
    bool isOnlyRecommendItem = false;
};

namespace Event {

inline constexpr EventName<TaskTab> OpenTaskView{"OpenTaskView"};
inline constexpr EventName<> OpenStoryTaskView{"OpenStoryTaskView"};
// Carries a payload, unlike the other change events here. Handlers of those learn only that
// something changed and must look up the state themselves.
inline constexpr EventName<MainTaskUpdate> MainTaskChange{"MainTaskChange"};
inline constexpr EventName<> DailyTaskChange{"DailyTaskChange"};
inline constexpr EventName<> MainRecommendTaskChange{"MainRecommendTaskChange"};
// The spelling is the same in the identifier and the string, so a rename has to touch both to keep
// them alike.
inline constexpr EventName<> RecommandTaskLink{"RecommandTaskLink"};
inline constexpr EventName<> StoryTaskChange{"StoryTaskChange"};
inline constexpr EventName<> StoryTaskAllOver{"StoryTaskAllOver"};
inline constexpr EventName<> UpdateTreasureMapInfo{"UpdateTreasureMapInfo"};
inline constexpr EventName<> UpdateLubanBoxInfo{"UpdateLubanBoxInfo"};
inline constexpr EventName<> TreasureTaskOpen{"TreasureTaskOpen"};

}  // namespace Event
}  // namespace corvanth
