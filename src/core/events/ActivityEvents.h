// Global events about timed events and welfare, with what each carries.
#pragma once

#include <vector>

#include "core/base/EventDispatcher.h"

namespace corvanth {

// Declared without a definition, which is enough to name them as payloads below. A file that
// builds one of them or reads its fields needs the header that defines it as well.
class ActivityHeroRiseVo;
struct ActivityDataList;
struct JoeData;
struct SC_GROWTH_FUND_BUY_STATE;
struct SC_MONARCH_INFO;
struct SC_MONARCH_RANK;
struct SC_MONARCH_RANK_HISTORY;
struct SC_MONARCH_STAGE_RANK;
struct SC_MY_MONARCH_RANK;
struct SC_OPEN_SERVER_RECHARGE;
struct SC_RESCUE_GUILD_RANK;
struct SC_RESCUE_PLAYER_RANK;

// One entry of Activity_PanelID_Change, whose vector lets a single event report several of them.
// Both fields start at 0, so a field the sender leaves out reads as 0.
struct ActivityPanelChange {
    int id = 0, lastPanelID = 0;
};

namespace Event {

// Without inline, a constexpr at namespace scope would be a separate object in each source file
// that includes this header. With it, the whole program shares one object for the name.
inline constexpr EventName<> InitActivity{"InitActivity"};
// Several names here share the payload std::vector<int>, so the compiler cannot notice when one is
// written in place of another, such as DeleteActivity for ActivityUpdate.
inline constexpr EventName<std::vector<int>> ActivityUpdate{"ActivityUpdate"};  // ids
inline constexpr EventName<std::vector<int>> DeleteActivity{"DeleteActivity"};  // ids
inline constexpr EventName<ActivityDataList> InitActivityDataList{"InitActivityDataList"};
inline constexpr EventName<ActivityDataList> UpdateActivityDataList{"UpdateActivityDataList"};
inline constexpr EventName<std::vector<int>> Activity_State_Change{"Activity_State_Change"};    // ids
inline constexpr EventName<std::vector<int>> Activity_New_Open{"Activity_New_Open"};            // ids
inline constexpr EventName<std::vector<int>> Activity_RedNum_Change{"Activity_RedNum_Change"};  // ids
// The list holds structs and not bare ids as in the names above, so a handler that takes
// std::vector<int> does not fit here.
inline constexpr EventName<std::vector<ActivityPanelChange>> Activity_PanelID_Change{"Activity_PanelID_Change"};
inline constexpr EventName<SC_GROWTH_FUND_BUY_STATE> UpdateGrowthFundBuyState{"UpdateGrowthFundBuyState"};
inline constexpr EventName<> ActivityBoxStateChange{"ActivityBoxStateChange"};
inline constexpr EventName<SC_OPEN_SERVER_RECHARGE> UpdateOpenServerRecharge{"UpdateOpenServerRecharge"};
inline constexpr EventName<SC_MONARCH_INFO> InitStrongestKingInfo{"InitStrongestKingInfo"};
inline constexpr EventName<SC_MONARCH_RANK_HISTORY> StrongestKingHistory{"StrongestKingHistory"};
inline constexpr EventName<SC_MONARCH_STAGE_RANK> StrongestKingStageRank{"StrongestKingStageRank"};
inline constexpr EventName<SC_MONARCH_RANK> StrongestKingRank{"StrongestKingRank"};
inline constexpr EventName<int> UpdateStrongestKingPoint{"UpdateStrongestKingPoint"};  // points
inline constexpr EventName<SC_MY_MONARCH_RANK> StrongestKing_MyRank{"StrongestKing_MyRank"};
inline constexpr EventName<ActivityHeroRiseVo> HeroRiseAwardChange{"HeroRiseAwardChange"};
inline constexpr EventName<ActivityHeroRiseVo> HeroRiseTaskChange{"HeroRiseTaskChange"};
inline constexpr EventName<JoeData> JoeDataUpdate{"JoeDataUpdate"};
// The int is the id of a timed event and not a reward or a count; JoeRankRewardDataInit follows
// the same rule.
inline constexpr EventName<int> JoeRewardDataInit{"JoeRewardDataInit"};  // event
inline constexpr EventName<SC_RESCUE_PLAYER_RANK> JoeRankListUpdate{"JoeRankListUpdate"};
inline constexpr EventName<SC_RESCUE_GUILD_RANK> JoeGuildRankListUpdate{"JoeGuildRankListUpdate"};
inline constexpr EventName<int> JoeRankRewardDataInit{"JoeRankRewardDataInit"};  // event

}  // namespace Event
}  // namespace corvanth
