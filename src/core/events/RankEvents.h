// Global events about the rankings, with what each carries.
#pragma once

#include "core/base/EventDispatcher.h"

namespace corvanth {

struct SC_GUILD_MEMBER_RANK_LIST;
struct SC_GUILD_RANK_LIST;
struct SC_PLAYER_RANK_LIST;
struct SC_RANK_PANEL;

struct RankList {  // one of the two
    const SC_PLAYER_RANK_LIST* players = nullptr;
    const SC_GUILD_RANK_LIST* guilds = nullptr;
};

namespace Event {

inline constexpr EventName<> OpenKingRankView{"OpenKingRankView"};
inline constexpr EventName<> Update_Rank{"Update_Rank"};
inline constexpr EventName<RankList> Update_RankList{"Update_RankList"};
inline constexpr EventName<SC_RANK_PANEL> Update_RankPanel{"Update_RankPanel"};
inline constexpr EventName<SC_GUILD_MEMBER_RANK_LIST> Update_GuildMemberRank{"Update_GuildMemberRank"};
inline constexpr EventName<> Refresh_GuildMemberRank{"Refresh_GuildMemberRank"};

}  // namespace Event
}  // namespace corvanth
