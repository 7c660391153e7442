// How the parties to a war are named and pictured.
#pragma once

#include <string_view>

#include "config/Lang.h"

namespace corvanth::WarParty {

// Both give the bare name for an empty title.
Markup withBrackets(std::string_view guildTitle, std::string_view name);  // 【魏】曹操
Markup withTag(std::string_view guildTitle, std::string_view name);       // [魏]曹操

// Of a city, a monster or a fortress; 0 for anything else.
int getEffectId(int objectType, int subType, int level, int monster);

}  // namespace corvanth::WarParty
