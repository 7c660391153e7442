// What the store of world objects tells the map, and what each record tells whatever draws it.
#pragma once

#include "core/base/EventDispatcher.h"

namespace corvanth {

class AllianceBaseVo;
class AreaLineVo;
struct Id64;
class KingBuildBaseVo;
class MarchVo;
class MonsterBaseVo;
class PlayerCityVo;
class ResourceVo;

struct CityArrival {
    PlayerCityVo& city;
    bool isNew;  // it has just moved here, and did not come with its area
};

namespace SceneDefine {

// On SceneModel. Whoever keeps a record beyond the call takes a share of it: shareOf(*record).
namespace SCENE_EVENT {
inline constexpr EventName<ResourceVo*> ADD_RES{"ADD_RES"};
inline constexpr EventName<CityArrival> ADD_PLAYER_CITY{"ADD_PLAYER_CITY"};
inline constexpr EventName<MonsterBaseVo*> ADD_MONSTER{"ADD_MONSTER"};  // strongholds too
inline constexpr EventName<AllianceBaseVo*> ADD_GUILD_BUILD{"ADD_GUILD_BUILD"};
inline constexpr EventName<KingBuildBaseVo*> ADD_PALACE_OBJ{"ADD_PALACE_OBJ"};
inline constexpr EventName<int> REMOVE_OBJ{"REMOVE_OBJ"};
inline constexpr EventName<MarchVo*> ADD_MARCH{"ADD_MARCH"};
inline constexpr EventName<MarchVo*> MARCH_CHANGE{"MARCH_CHANGE"};  // it has arrived, or leaves the map
inline constexpr EventName<MarchVo*> ADD_MARCH_PATH{"ADD_MARCH_PATH"};
inline constexpr EventName<Id64> REMOVE_MARCH_PATH{"REMOVE_MARCH_PATH"};
inline constexpr EventName<AreaLineVo*> ADD_AREA_LINE{"ADD_AREA_LINE"};
inline constexpr EventName<int> REMOVE_AREA_LINE{"REMOVE_AREA_LINE"};
inline constexpr EventName<> LOAD_OVER{"LOAD_OVER"};  // no object waits any more
}  // namespace SCENE_EVENT

// On a record.
namespace EVENT {
inline constexpr EventName<> SELECT{"SELECT"};
inline constexpr EventName<bool> SEARCH{"SEARCH"};  // it is what the search has found
inline constexpr EventName<bool> ATTACK{"ATTACK"};  // it fights
inline constexpr EventName<> ChANGE_STATE{"ChANGE_STATE"};
inline constexpr EventName<bool> SELECT_MARCH_PATH{"SELECT_MARCH_PATH"};
inline constexpr EventName<> MARCH_POSITION_UPTATE{"MARCH_POSITION_UPTATE"};
inline constexpr EventName<> REFRESH_RES{"REFRESH_RES"};
inline constexpr EventName<> REFRESH_MONSTER{"REFRESH_MONSTER"};
inline constexpr EventName<> UPDATE_TEAM_MARCH_NUM{"UPDATE_TEAM_MARCH_NUM"};
inline constexpr EventName<> ChANGE_Lv{"ChANGE_Lv"};
inline constexpr EventName<> DRESS_CHANGE{"DRESS_CHANGE"};
inline constexpr EventName<> GUILD_CHANGE{"GUILD_CHANGE"};
inline constexpr EventName<> FLAG_WORD_CHANGE{"FLAG_WORD_CHANGE"};
inline constexpr EventName<> MODIFY_SIGN{"MODIFY_SIGN"};
inline constexpr EventName<> SOLDIER_AID_CHANGE{"SOLDIER_AID_CHANGE"};
inline constexpr EventName<> GUILD_BUILD_STATE{"GUILD_BUILD_STATE"};
inline constexpr EventName<> GUILD_BUILD_NAME{"GUILD_BUILD_NAME"};
inline constexpr EventName<> GUILD_BUILD_TROOPS_STATE{"GUILD_BUILD_TROOPS_STATE"};
inline constexpr EventName<> CHANGE_GARRISON{"CHANGE_GARRISON"};
inline constexpr EventName<> AREA_LINE_CHANGE{"AREA_LINE_CHANGE"};
}  // namespace EVENT

}  // namespace SceneDefine
}  // namespace corvanth
