/*
 * Judges a player's name by length, characters and uniqueness, and reports the first fault it
 * meets, with the search through the players last.
 */
#include "server/features/account/Names.h"

#include <algorithm>
#include <cctype>

#include "server/World.h"

namespace corvanth {

NameFault findNameFault(const World& world, const std::string& name) {
    constexpr std::size_t LONGEST = 36;  // bytes
    if (name.empty()) return NameFault::TOO_SHORT;
    if (name.size() > LONGEST) return NameFault::TOO_LONG;
    // Bytes from 0x80 on pass, so UTF-8 letters are allowed, while ASCII spaces and punctuation
    // are not. The unsigned type keeps isalnum within its valid range.
    const auto isSign = [](unsigned char c) { return c < 0x80 && !std::isalnum(c); };
    if (std::ranges::any_of(name, isSign)) return NameFault::CHARACTERS;
    const auto has = [&](const auto& player) { return player.second->name == name; };
    return std::ranges::any_of(world.players(), has) ? NameFault::TAKEN : NameFault::NONE;
}

}  // namespace corvanth
