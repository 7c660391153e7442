// Global events about the alliance, with what each carries.
#pragma once

#include <vector>

#include "core/base/EventDispatcher.h"

namespace corvanth {

struct GuildBuildings;
struct GuildBuyRecords;
struct GuildFortressNames;
struct GuildInvitations;
struct GuildMessages;
struct GuildStoreRequest;
struct GuildSummary;
struct Id64;
struct OtherGuildMembers;
struct SC_GUILD_LIST;

namespace Event {

inline constexpr EventName<> GuildJoinSuccess{"GuildJoinSuccess"};
inline constexpr EventName<> GuildQuitSuccess{"GuildQuitSuccess"};
inline constexpr EventName<> UpdateSaveGuildSelectLabel{"UpdateSaveGuildSelectLabel"};
inline constexpr EventName<SC_GUILD_LIST> UpdateGuildList{"UpdateGuildList"};
inline constexpr EventName<> UpdateGuildMember{"UpdateGuildMember"};
inline constexpr EventName<> UpdateGuildMemberClass{"UpdateGuildMemberClass"};
inline constexpr EventName<GuildSummary> UpdateGuildInfo{"UpdateGuildInfo"};
inline constexpr EventName<OtherGuildMembers> UpdateOtherGuildMemberList{"UpdateOtherGuildMemberList"};
inline constexpr EventName<Id64> GuildApplySuccess{"GuildApplySuccess"};  // alliance
inline constexpr EventName<> GuildInfoError{"GuildInfoError"};
inline constexpr EventName<> GuildRed{"GuildRed"};
inline constexpr EventName<Id64> UpdateGuildAddOneMember{"UpdateGuildAddOneMember"};        // player
inline constexpr EventName<Id64> UpdateGuildDeteleOneMember{"UpdateGuildDeteleOneMember"};  // player
inline constexpr EventName<GuildInvitations> UpdateGuildInvitationList{"UpdateGuildInvitationList"};
inline constexpr EventName<> GuildInvitationSuccess{"GuildInvitationSuccess"};
inline constexpr EventName<> UpdateSelfGuildData{"UpdateSelfGuildData"};
inline constexpr EventName<> UpdateGuildLabel{"UpdateGuildLabel"};
inline constexpr EventName<> UpdateGuildName{"UpdateGuildName"};
inline constexpr EventName<> UpdateGuildFight{"UpdateGuildFight"};
inline constexpr EventName<> UpdateGuildFlag{"UpdateGuildFlag"};
inline constexpr EventName<> UpdateGuildTitle{"UpdateGuildTitle"};
inline constexpr EventName<> UpdateGuildDeclaration{"UpdateGuildDeclaration"};
inline constexpr EventName<> UpdateGuildAutoJoin{"UpdateGuildAutoJoin"};
inline constexpr EventName<> UpdateGuildJoinLimit{"UpdateGuildJoinLimit"};
inline constexpr EventName<GuildFortressNames> UpdateGuildFortressName{"UpdateGuildFortressName"};
inline constexpr EventName<> UpdateGuildClassAccess{"UpdateGuildClassAccess"};
inline constexpr EventName<> UpdateGuildMemberPos{"UpdateGuildMemberPos"};
inline constexpr EventName<GuildBuildings> UpdateGuildManorBuildList{"UpdateGuildManorBuildList"};
inline constexpr EventName<int> UpdateGuildBuildTroops{"UpdateGuildBuildTroops"};  // building
inline constexpr EventName<GuildMessages> UpdateGuildAllMsg{"UpdateGuildAllMsg"};
inline constexpr EventName<> UpdateGuildScience{"UpdateGuildScience"};
inline constexpr EventName<int> GuildScienceCrit{"GuildScienceCrit"};  // multiplier
inline constexpr EventName<> UpdateGuildScienceDonateTime{"UpdateGuildScienceDonateTime"};
inline constexpr EventName<> UpdateGuildHelp{"UpdateGuildHelp"};
inline constexpr EventName<> OpenGuildHelp{"OpenGuildHelp"};
inline constexpr EventName<> GuildHelpServerChange{"GuildHelpServerChange"};
inline constexpr EventName<> GuildScienceSucc{"GuildScienceSucc"};
inline constexpr EventName<> GuildScienceDonateTimeUpdate{"GuildScienceDonateTimeUpdate"};
inline constexpr EventName<> GuildScienceCoinDonateTimeUpdate{"GuildScienceCoinDonateTimeUpdate"};
inline constexpr EventName<> GuildScienceDonateRecoverTimeUpdate{"GuildScienceDonateRecoverTimeUpdate"};
inline constexpr EventName<> GuildScienceIntegralUpdate{"GuildScienceIntegralUpdate"};
inline constexpr EventName<GuildStoreRequest> UpdateRequestStorePanel{"UpdateRequestStorePanel"};
inline constexpr EventName<std::vector<int>> UpdateGuildPreciousList{
    "UpdateGuildPreciousList"};  // groups; none means all
inline constexpr EventName<> UpdateGuildPreciousCount{"UpdateGuildPreciousCount"};
inline constexpr EventName<> UpdateAutoRefreshPreciousCount{"UpdateAutoRefreshPreciousCount"};
inline constexpr EventName<> UpdateGuildPreciousRed{"UpdateGuildPreciousRed"};
inline constexpr EventName<> UpdateGuildMoney{"UpdateGuildMoney"};
inline constexpr EventName<> UpdateGuildShopData{"UpdateGuildShopData"};
inline constexpr EventName<GuildBuyRecords> UpdateBuyRecordList{"UpdateBuyRecordList"};
inline constexpr EventName<> UpdateGuildDynamicMsg{"UpdateGuildDynamicMsg"};
inline constexpr EventName<> UpdateFightBackRed{"UpdateFightBackRed"};
inline constexpr EventName<> GuildQuitAndCleanup{"GuildQuitAndCleanup"};

}  // namespace Event
}  // namespace corvanth
