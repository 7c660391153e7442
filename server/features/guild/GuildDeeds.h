// What happens in alliances, beside Deed::JoinedGuild, LeftGuild, HelpedAllies, Donated and AllegianceChanged.
#pragma once

#include <string>
#include <vector>

#include "protocol/Protocol.h"

namespace corvanth {

class Guild;
class Player;

namespace Deed {

// clang-format off

// A member is being told of his alliance: on entering the game, and on joining, before he hears its id. Whoever keeps
// something for an alliance sends it now.
struct GuildTold { Player& player; Guild& guild; };

struct GuildFounded { Player& player; Guild& guild; };
struct GuildDisbanded { Guild& guild; };  // its last member has left
struct AppliedToGuild { Player& player; Guild& guild; };
struct GuildApplicationRefused { Player& player; Guild& guild; Player& by; };
struct InvitedToGuild { Player& player; Guild& guild; Player& by; };
struct GuildInvitationAnswered { Player& player; Id64 guild; int mail; bool isAccepted; };
struct GuildRecruits { Player& player; Guild& guild; };  // he has paid for a notice to everybody
struct PartedFromGuild {  // after LeftGuild
    Player& player;
    Guild& guild;
    Player* expelledBy;  // nothing when he went by himself
    std::string advice;
    std::vector<int> reasons;  // texts
    int oldPosition;
};
struct GuildRankChanged { Player& player; Guild& guild; int oldClass, oldPosition; };
struct GuildOfficeSought { Player& player; Guild& guild; int position; };
struct FortressesRenamed { Guild& guild; };
struct GuildHelpAsked { Player& player; Guild& guild; };
struct GuildMessagePosted { Player& player; Guild& guild; };

// clang-format on

}  // namespace Deed
}  // namespace corvanth
