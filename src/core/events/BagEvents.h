// Global events about the bag and timed buffs, with what each carries.
#pragma once

#include <vector>

#include "core/base/EventDispatcher.h"

namespace corvanth {

struct BagUpdate;
struct pt_item;

struct BuffChange {
    std::vector<int> changeFidDic;
};  // families with a buff added, changed or removed

namespace Event {

inline constexpr EventName<> initPackage{"initPackage"};
inline constexpr EventName<BagUpdate> bagUpdate{"bagUpdate"};
inline constexpr EventName<BagUpdate> UpdateSkillChipPackage{"UpdateSkillChipPackage"};
inline constexpr EventName<std::vector<pt_item>> addItem{"addItem"};
inline constexpr EventName<std::vector<int>> deleteItem{"deleteItem"};  // item ids
inline constexpr EventName<std::vector<pt_item>> updateItem{"updateItem"};
inline constexpr EventName<> UpdateMainUIBagBtnRed{"UpdateMainUIBagBtnRed"};
inline constexpr EventName<> OPEN_GET_ENERGY{"OPEN_GET_ENERGY"};
inline constexpr EventName<BuffChange> BUFF_DATA_UPDATE{"BUFF_DATA_UPDATE"};

}  // namespace Event
}  // namespace corvanth
