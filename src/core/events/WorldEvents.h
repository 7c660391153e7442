// Global events about the world map and its marches, with what each carries.
#pragma once

#include <optional>

#include "config/rules/TilePos.h"
#include "core/base/EventDispatcher.h"

namespace corvanth {

struct GridInfo;
struct Id64;
class MarchVo;
class SceneBaseVo;

struct TileJump {
    int x = 0, y = 0;
    bool isSelect = false;
};

// What the player is about to put on the map.
struct Placement {
    enum Kind { PLAYER_CITY = 1, MONSTER = 3, ALLIANCE_BUILD_TYPE = 4 };
    Kind type = PLAYER_CITY;
    int size = 1;
    int guildBuildTid = 0;  // for a monster: the item that summons it
};

struct MarchSetup {
    SceneBaseVo& target;
    int rallyTime = 0;  // which choice of it
};

struct MoveBuildState {
    bool state = false;
    int size = 0, buildId = 0;
    int buildType = 0, buildSubtype = 0;  // of an alliance building
};

namespace Event {

// From either scene: they lead to the world first.
inline constexpr EventName<Placement> PLACE_ON_MAP{"PLACE_ON_MAP"};
inline constexpr EventName<int> SEARCH_MAP{"SEARCH_MAP"};  // kind of target

// The tile in the middle of the view; none when it is the player's city that has moved.
inline constexpr EventName<std::optional<TilePos>> UPDATE_MAP_VIEW_POS{"UPDATE_MAP_VIEW_POS"};
inline constexpr EventName<std::optional<TileJump>> JumpToTilePos{"JumpToTilePos"};  // none: to the player's city

inline constexpr EventName<> CloseSceneMenu{"CloseSceneMenu"};
inline constexpr EventName<MarchVo> AddMarchInfo{"AddMarchInfo"};
inline constexpr EventName<Id64> OneMarchStateChange{"OneMarchStateChange"};         // march
inline constexpr EventName<Id64> DeleteMarchPath{"DeleteMarchPath"};                 // march
inline constexpr EventName<Id64> RemoveMarch{"RemoveMarch"};                         // march
inline constexpr EventName<int> CHANE_SELECT_TROOP_TYPE{"CHANE_SELECT_TROOP_TYPE"};  // rule
inline constexpr EventName<int> MapChange{"MapChange"};                              // scene type
inline constexpr EventName<int> MapChangeEnd{"MapChangeEnd"};                        // scene type
inline constexpr EventName<> UpdateMarchInfoInView{"UpdateMarchInfoInView"};
inline constexpr EventName<GridInfo> UpdateGridInfo{"UpdateGridInfo"};
inline constexpr EventName<Id64> Player_Attack{"Player_Attack"};           // march
inline constexpr EventName<int> Monster_Attack_End{"Monster_Attack_End"};  // monster
inline constexpr EventName<bool> SearchAnswered{"SearchAnswered"};         // found: it is in the middle of the view
inline constexpr EventName<MarchSetup> SET_UP_MARCH{"SET_UP_MARCH"};
inline constexpr EventName<SceneBaseVo> SET_UP_SPY{"SET_UP_SPY"};  // what is to be scouted
inline constexpr EventName<MoveBuildState> MoveBuild{"MoveBuild"};
inline constexpr EventName<bool> EnableMoveState{"EnableMoveState"};                           // the place is free
inline constexpr EventName<int> MarchInfoChange{"MarchInfoChange"};                            // the march's target
inline constexpr EventName<bool> Update_Resources_Visible{"Update_Resources_Visible"};         // visible
inline constexpr EventName<bool> Update_Force_Visible{"Update_Force_Visible"};                 // visible
inline constexpr EventName<int> Update_Alliance_Sign_Visible{"Update_Alliance_Sign_Visible"};  // filter
inline constexpr EventName<> Beacon_Troop_Num_Change{"Beacon_Troop_Num_Change"};
inline constexpr EventName<> OPEN_BEACON_LOG{"OPEN_BEACON_LOG"};
inline constexpr EventName<Id64> Beacon_Troop_Delete{"Beacon_Troop_Delete"};  // march
inline constexpr EventName<Id64> Soldier_Aid_Remove{"Soldier_Aid_Remove"};    // march
inline constexpr EventName<Id64> Soldier_Aid_Add{"Soldier_Aid_Add"};          // march
inline constexpr EventName<> OpenOverviewView{"OpenOverviewView"};

}  // namespace Event
}  // namespace corvanth
