// Global events about the rankings, with what each carries.
#pragma once

#include <vector>

#include "core/base/EventDispatcher.h"

namespace corvanth {

struct GuildMemberRanks;
struct RankList;
struct RankPanel;

namespace Event {

inline constexpr EventName<std::vector<int>> Update_Rank{"Update_Rank"};  // types
inline constexpr EventName<RankList> Update_RankList{"Update_RankList"};
inline constexpr EventName<RankPanel> Update_RankPanel{"Update_RankPanel"};
inline constexpr EventName<GuildMemberRanks> Update_GuildMemberRank{"Update_GuildMemberRank"};
inline constexpr EventName<> Refresh_GuildMemberRank{"Refresh_GuildMemberRank"};

}  // namespace Event
}  // namespace corvanth
