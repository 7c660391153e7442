// The monarch's experience, and what each of his levels gives.
#pragma once

#include <cstdint>

namespace corvanth {

class Player;

void gainKingExp(Player& player, std::int64_t exp);  // with the gift of every level on the way
void setKingLevel(Player& player, int level);        // without gifts, and with no experience towards the next

}  // namespace corvanth
