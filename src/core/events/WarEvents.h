// Global events about scouting, formations and alliance war, with what each carries.
#pragma once

#include <cstdint>
#include <vector>

#include "core/base/EventDispatcher.h"

namespace corvanth {

// Declarations are enough to name the payloads. A source that builds or reads one needs its full
// definition.
struct GuildWarUpdate;
struct Id64;
class MarchPlan;
class TeamDataVo;
struct WantedDetail;
struct WarTimeChange;

struct SpyCost {
    int cost = 0, time = 0;
};

// Health and power are 64-bit, so a handler that copies them into an int may cut off values above
// 2,147,483,647.
struct EliteMonsterInfo {
    int objId = 0;
    std::int64_t maxHp = 0, curHp = 0, power = 0;
};

namespace Event {

// The payload is a non-const pointer, so a handler works on the sender's own plan. A change made
// there is seen by the sender and by whatever reads the plan afterwards.
inline constexpr EventName<MarchPlan*> MarchPlanned{"MarchPlanned"};  // before it is shown, and may yet be changed
inline constexpr EventName<SpyCost> UpdateSpy{"UpdateSpy"};
inline constexpr EventName<int> WarFlagTeamSetting{"WarFlagTeamSetting"};  // formation
inline constexpr EventName<TeamDataVo> UPDATE_TEAM_MARCH_INFO{"UPDATE_TEAM_MARCH_INFO"};
inline constexpr EventName<GuildWarUpdate> UPDATE_GUILD_WAR_INFO{"UPDATE_GUILD_WAR_INFO"};
inline constexpr EventName<> UPDATE_GUILD_ALL_WAR_INFO{"UPDATE_GUILD_ALL_WAR_INFO"};
inline constexpr EventName<WarTimeChange> UPDATE_DETAIL_WAR_TIME_INFO{"UPDATE_DETAIL_WAR_TIME_INFO"};
inline constexpr EventName<> TEAM_INFO_RESULT_ERROR{"TEAM_INFO_RESULT_ERROR"};
inline constexpr EventName<> UPDATE_GUILD_WAR_RECORD{"UPDATE_GUILD_WAR_RECORD"};
inline constexpr EventName<> WANTED_NUM_CHANGE{"WANTED_NUM_CHANGE"};
inline constexpr EventName<Id64> WANTED_REWARD_CHANGE{"WANTED_REWARD_CHANGE"};  // player
inline constexpr EventName<WantedDetail> WANTED_DETAIL_CHANGE{"WANTED_DETAIL_CHANGE"};
// One event names several players, while WANTED_REWARD_CHANGE names a single one. The list may be
// empty as far as the type goes.
inline constexpr EventName<std::vector<Id64>> REFRESH_WANTED_STATE_CHANGD{"REFRESH_WANTED_STATE_CHANGD"};  // players
inline constexpr EventName<EliteMonsterInfo> UPDATA_ELITE_MONSTER_INFO{"UPDATA_ELITE_MONSTER_INFO"};
inline constexpr EventName<> UPDATE_GUILD_WAR_REDDOC{"UPDATE_GUILD_WAR_REDDOC"};

}  // namespace Event
}  // namespace corvanth
