// Global events about the city and its buildings, with what each carries.
#pragma once

#include <array>
#include <cstdint>

#include "config/defines/GameDefine.h"
#include "core/base/EventDispatcher.h"

namespace corvanth {

// Named here as payloads of OPEN_DOCK_AWARD and REBUILD_BUILD_SO. Senders and listeners that touch
// their fields must include the definitions themselves.
struct CityBuildBaseVo;
struct ItemGain;

// The value is 64 bits wide while the type is a plain int; storing the value in an int on the way
// would cut off large amounts.
struct BuildAttrChange {
    int type = 0;
    std::int64_t value = 0;
};

// A position in the city's own pixels, so a listener that works in window coordinates has to
// convert it first.
struct CityClick {
    float x = 0, y = 0;
};  // city pixels

// Selecting and deselecting share one event: the flag tells which it is, and it is false unless
// the sender sets it.
struct BuildSelection {
    int landId = 0;
    bool flag = false;
};

// The place in the array is the only thing that tells the sources apart: values[0] is VIP,
// values[3] the platform and values[6] the rest. Sender and reader must keep to this order. The
// braces set all seven to 0, so a source nobody fills in adds nothing to a sum.
struct ProductionBonuses {
    std::array<int, 7> values{};
};  // VIP, science, hero, platform, item, territory, other

// Here res comes before type, while BuildAttrChange starts with its type. Both fields are ints, so
// {2, 5} means res 2 and type 5, and a swapped pair still compiles.
struct OneKeyProduction {
    int res = 0, type = 0;
};

namespace Event {

// A name with empty angle brackets carries no data. Its listener learns that something happened
// and has to read the present state elsewhere.
inline constexpr EventName<> INIT_BUILDER_DATA{"INIT_BUILDER_DATA"};
inline constexpr EventName<> UPDATE_BUILD_BUILDTYPE{"UPDATE_BUILD_BUILDTYPE"};
inline constexpr EventName<> UPDATE_BUILD_BUILDLVL{"UPDATE_BUILD_BUILDLVL"};
inline constexpr EventName<int> UPDATE_BUILD_STATE{"UPDATE_BUILD_STATE"};  // land
inline constexpr EventName<BuildAttrChange> UPDATE_BUILD_ATTR{"UPDATE_BUILD_ATTR"};
inline constexpr EventName<> SCENE_POSITION_CHANGE{"SCENE_POSITION_CHANGE"};
inline constexpr EventName<> SCENE_OPERATE{"SCENE_OPERATE"};
inline constexpr EventName<> SCENE_SCALE_CHANGE{"SCENE_SCALE_CHANGE"};
inline constexpr EventName<> BUILD_LEVUP_COIN_COST{"BUILD_LEVUP_COIN_COST"};
inline constexpr EventName<> BUILD_LEVUP_TIME{"BUILD_LEVUP_TIME"};
inline constexpr EventName<> BUILDER_QUEUE_CHANGE{"BUILDER_QUEUE_CHANGE"};
inline constexpr EventName<int> BUILD_REMOVE{"BUILD_REMOVE"};  // land
inline constexpr EventName<> BUILD_MOVE_STATE{"BUILD_MOVE_STATE"};
inline constexpr EventName<int> TRAIN_SOLDIER_COMP{"TRAIN_SOLDIER_COMP"};  // land
inline constexpr EventName<int> LEVELUP_ORDERED{"LEVELUP_ORDERED"};        // land
// This int is a kind of speedup and not a land as in the two names above. The types are equal, so
// a handler written for lands would compile here and misread it.
inline constexpr EventName<int> SPEEDUPS_USED_UP{"SPEEDUPS_USED_UP"};      // their kind
inline constexpr EventName<> BUILD_SPEEDUPVIEW_CLOSE{"BUILD_SPEEDUPVIEW_CLOSE"};
inline constexpr EventName<> BUILD_ALLOW_LEVUP{"BUILD_ALLOW_LEVUP"};
inline constexpr EventName<int> BUILD_RES_GET_STATE_CHANGE{"BUILD_RES_GET_STATE_CHANGE"};  // land
inline constexpr EventName<> BUILD_UNLOCK_FLAG{"BUILD_UNLOCK_FLAG"};
inline constexpr EventName<> BUILD_WALL_FIRE_STATE_CHANGE{"BUILD_WALL_FIRE_STATE_CHANGE"};
// The number belongs to a scene object; do not use it as a land, as with BUILD_REMOVE.
inline constexpr EventName<int> SCENE_REMOVE_OBJ{"SCENE_REMOVE_OBJ"};  // object
inline constexpr EventName<> KEY_UP{"KEY_UP"};
inline constexpr EventName<> KEY_DOWN{"KEY_DOWN"};
inline constexpr EventName<> KEY_LEFT{"KEY_LEFT"};
inline constexpr EventName<> KEY_RIGHT{"KEY_RIGHT"};
inline constexpr EventName<> MAINCITYEFFECT_RESET{"MAINCITYEFFECT_RESET"};
inline constexpr EventName<> EFFECT_CHANGE{"EFFECT_CHANGE"};
inline constexpr EventName<CityClick> CITYSCENE_CLICKED{"CITYSCENE_CLICKED"};
inline constexpr EventName<> CITYSCENE_MOVEEFF_RESET{"CITYSCENE_MOVEEFF_RESET"};
inline constexpr EventName<int> BUILD_TAPPED{"BUILD_TAPPED"};  // land
inline constexpr EventName<BuildSelection> BUILD_SELECTED_CHANGE{"BUILD_SELECTED_CHANGE"};
inline constexpr EventName<> BUILD_MASK_VIEW_CHANGE{"BUILD_MASK_VIEW_CHANGE"};
inline constexpr EventName<int> USE_INCREASE_ITEM{"USE_INCREASE_ITEM"};    // item
// Carries MoneyType and not a bare int, so the listener knows which resource ran short without a
// lookup.
inline constexpr EventName<MoneyType> OPEN_STOREHOUSE{"OPEN_STOREHOUSE"};  // of which there is too little
inline constexpr EventName<ItemGain> OPEN_DOCK_AWARD{"OPEN_DOCK_AWARD"};   // the freight
inline constexpr EventName<> HURT_LIST_CHANGE{"HURT_LIST_CHANGE"};
inline constexpr EventName<> ARMY_SQUARE_CHANGE{"ARMY_SQUARE_CHANGE"};
inline constexpr EventName<CityBuildBaseVo> REBUILD_BUILD_SO{"REBUILD_BUILD_SO"};
inline constexpr EventName<> BUILD_HELP_ALL_FLAG{"BUILD_HELP_ALL_FLAG"};
inline constexpr EventName<> ASK_HELP_STATE_CHANGE{"ASK_HELP_STATE_CHANGE"};
inline constexpr EventName<> BUILD_APPOINT_HERO_UPDATE{"BUILD_APPOINT_HERO_UPDATE"};
inline constexpr EventName<> ALL_BUILDSO_CREATED{"ALL_BUILDSO_CREATED"};
inline constexpr EventName<> CITY_SCENEVIEW_INITED{"CITY_SCENEVIEW_INITED"};
inline constexpr EventName<> FIRST_ENTER_CITY_COMP{"FIRST_ENTER_CITY_COMP"};
inline constexpr EventName<> UPDATE_KINGCITYBODY{"UPDATE_KINGCITYBODY"};
inline constexpr EventName<ProductionBonuses> Update_Production{"Update_Production"};
inline constexpr EventName<OneKeyProduction> Update_OneKey_Production{"Update_OneKey_Production"};

}  // namespace Event
}  // namespace corvanth
