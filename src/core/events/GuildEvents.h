// Global events about the alliance, with what each carries.
#pragma once

#include <vector>

#include "core/base/EventDispatcher.h"

namespace corvanth {

// These types stay incomplete in this header, so it can be included without pulling in their
// definitions. Whoever sends or handles such an event includes the definition too.
struct SC_GUILD_BUILD_LIST_GET;
struct SC_RECORD_INFO;
struct SC_GUILD_FORTRESS_LIST;
struct SC_GUILD_INVITATION_LIST;
struct pt_msg_chat_data;
struct SC_REQUEST_STORE_PANEL;
struct pt_guild_info;
struct Id64;
struct OtherGuildMembers;
struct SC_GUILD_LIST;

// Both fields are ints and helpType comes first: {1, 12} asks for help of type 1 on land 12. The
// reverse order would compile as well and name another land.
struct GuildHelpRequest {
    int helpType = 0, landId = 0;
};

namespace Event {

// No payload: whoever listens has to fetch the alliance's present data from where it is kept.
inline constexpr EventName<> GuildJoinSuccess{"GuildJoinSuccess"};
inline constexpr EventName<> GuildWelcomed{"GuildWelcomed"};  // the player has read his welcome
inline constexpr EventName<> GuildQuitSuccess{"GuildQuitSuccess"};
inline constexpr EventName<> UpdateSaveGuildSelectLabel{"UpdateSaveGuildSelectLabel"};
// Carries the whole message, unlike UpdateGuildMember, which only signals that something changed.
inline constexpr EventName<SC_GUILD_LIST> UpdateGuildList{"UpdateGuildList"};
inline constexpr EventName<> UpdateGuildMember{"UpdateGuildMember"};
inline constexpr EventName<> UpdateGuildMemberClass{"UpdateGuildMemberClass"};
inline constexpr EventName<pt_guild_info> UpdateGuildInfo{"UpdateGuildInfo"};
inline constexpr EventName<OtherGuildMembers> UpdateOtherGuildMemberList{"UpdateOtherGuildMemberList"};
// The id is the alliance's, while the other names here with an Id64 carry a player's. The type is
// the same for both, so a mix-up shows only when the program runs.
inline constexpr EventName<Id64> GuildApplySuccess{"GuildApplySuccess"};  // alliance
inline constexpr EventName<> GuildInfoError{"GuildInfoError"};
inline constexpr EventName<> GuildRed{"GuildRed"};
// Concerns a single player, so a listener can add one row and need not rebuild the list.
// UpdateGuildDeteleOneMember is its counterpart for removing one.
inline constexpr EventName<Id64> UpdateGuildAddOneMember{"UpdateGuildAddOneMember"};        // player
inline constexpr EventName<Id64> UpdateGuildDeteleOneMember{"UpdateGuildDeteleOneMember"};  // player
inline constexpr EventName<SC_GUILD_INVITATION_LIST> UpdateGuildInvitationList{"UpdateGuildInvitationList"};
inline constexpr EventName<Id64> GuildInvitationSuccess{"GuildInvitationSuccess"};  // player
inline constexpr EventName<> UpdateSelfGuildData{"UpdateSelfGuildData"};
inline constexpr EventName<> UpdateGuildLabel{"UpdateGuildLabel"};
inline constexpr EventName<> UpdateGuildName{"UpdateGuildName"};
inline constexpr EventName<> UpdateGuildFight{"UpdateGuildFight"};
inline constexpr EventName<> UpdateGuildFlag{"UpdateGuildFlag"};
inline constexpr EventName<> UpdateGuildTitle{"UpdateGuildTitle"};
inline constexpr EventName<> UpdateGuildDeclaration{"UpdateGuildDeclaration"};
inline constexpr EventName<> UpdateGuildAutoJoin{"UpdateGuildAutoJoin"};
inline constexpr EventName<> UpdateGuildJoinLimit{"UpdateGuildJoinLimit"};
inline constexpr EventName<SC_GUILD_FORTRESS_LIST> UpdateGuildFortressName{"UpdateGuildFortressName"};
inline constexpr EventName<> UpdateGuildClassAccess{"UpdateGuildClassAccess"};
inline constexpr EventName<> UpdateGuildMemberPos{"UpdateGuildMemberPos"};
inline constexpr EventName<SC_GUILD_BUILD_LIST_GET> UpdateGuildManorBuildList{"UpdateGuildManorBuildList"};
// Here the int names the building whose troops changed; it is not the number of troops.
inline constexpr EventName<int> UpdateGuildBuildTroops{"UpdateGuildBuildTroops"};  // building
inline constexpr EventName<pt_msg_chat_data> UpdateGuildAllMsg{"UpdateGuildAllMsg"};
inline constexpr EventName<> UpdateGuildScience{"UpdateGuildScience"};
// The int is a factor to multiply by, not an amount to add: 3 means three times the usual result.
inline constexpr EventName<int> GuildScienceCrit{"GuildScienceCrit"};  // multiplier
inline constexpr EventName<> UpdateGuildScienceDonateTime{"UpdateGuildScienceDonateTime"};
inline constexpr EventName<> UpdateGuildHelp{"UpdateGuildHelp"};
inline constexpr EventName<> OpenGuildHelp{"OpenGuildHelp"};
// The int is a count of members, so 0 is a proper value and means that nobody waits for help any
// more.
inline constexpr EventName<int> GuildHelpServerChange{"GuildHelpServerChange"};  // members who wait for help
// The request itself travels with the event, so the handler needs no other source to know the kind
// of help and the land. HelpWholeGuild below carries nothing.
inline constexpr EventName<GuildHelpRequest> AskGuildHelp{"AskGuildHelp"};
inline constexpr EventName<> HelpWholeGuild{"HelpWholeGuild"};
inline constexpr EventName<> GuildScienceSucc{"GuildScienceSucc"};
inline constexpr EventName<> GuildScienceDonateTimeUpdate{"GuildScienceDonateTimeUpdate"};
inline constexpr EventName<> GuildScienceCoinDonateTimeUpdate{"GuildScienceCoinDonateTimeUpdate"};
inline constexpr EventName<> GuildScienceDonateRecoverTimeUpdate{"GuildScienceDonateRecoverTimeUpdate"};
inline constexpr EventName<> GuildScienceIntegralUpdate{"GuildScienceIntegralUpdate"};
inline constexpr EventName<SC_REQUEST_STORE_PANEL> UpdateRequestStorePanel{"UpdateRequestStorePanel"};
// An empty list stands for all groups and not for none. A listener that only loops over the list
// would therefore skip a full refresh, and a sender with no changed group should not send the
// event with an empty list. With {2, 5}, only groups 2 and 5 are concerned.
inline constexpr EventName<std::vector<int>> UpdateGuildPreciousList{
    "UpdateGuildPreciousList"};  // groups; none means all
inline constexpr EventName<> UpdateGuildPreciousCount{"UpdateGuildPreciousCount"};
inline constexpr EventName<> UpdateAutoRefreshPreciousCount{"UpdateAutoRefreshPreciousCount"};
inline constexpr EventName<> UpdateGuildPreciousRed{"UpdateGuildPreciousRed"};
inline constexpr EventName<> UpdateGuildMoney{"UpdateGuildMoney"};
inline constexpr EventName<> UpdateGuildShopData{"UpdateGuildShopData"};
// The records come with the event, so a listener must include the definition of SC_RECORD_INFO to
// read them.
inline constexpr EventName<SC_RECORD_INFO> UpdateBuyRecordList{"UpdateBuyRecordList"};
inline constexpr EventName<> UpdateGuildDynamicMsg{"UpdateGuildDynamicMsg"};
inline constexpr EventName<> UpdateFightBackRed{"UpdateFightBackRed"};
inline constexpr EventName<> GuildQuitAndCleanup{"GuildQuitAndCleanup"};

}  // namespace Event
}  // namespace corvanth
