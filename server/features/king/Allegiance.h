// Which alliance a player is in, for the features that only need to know his side. The alliances write it, and announce
// Deed::AllegianceChanged after every change.
//
//     const std::string& tag = player.state<Allegiance>().tag;
#pragma once

#include <string>

#include "config/Texts.h"
#include "server/World.h"

namespace corvanth {

struct Allegiance {
    Id64 guild;  // none outside an alliance, and for an applicant
    std::string name, tag;
    int flag = 0;
    int position = 0, memberClass = 0;  // a change of these is a Deed::GuildRankChanged
};

inline void checkInAlliance(Player& player) {
    refuseUnless(player.state<Allegiance>().guild != Id64{}, Texts::JOIN_A_GUILD_FIRST);
}

inline bool areAllied(Player& one, Player& other) {
    const Id64 guild = one.state<Allegiance>().guild;
    return guild != Id64{} && guild == other.state<Allegiance>().guild;
}

namespace Deed {
struct AllegianceChanged {  // he has joined or left, or his alliance has another name, tag or flag
    Player& player;
};
}  // namespace Deed

}  // namespace corvanth
