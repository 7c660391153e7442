// What the world does to a player, and what he has done before the play begins. All of it is made of requests, so a
// saved world holds it too.
#pragma once

#include <ostream>
#include <string>

namespace corvanth {

class Player;
class Random;

enum class Standing { Newcomer, LoneLord, Member, Leader };
std::ostream& operator<<(std::ostream& out, Standing standing);

void bringTo(Standing standing, Player& player, Random& random);  // in a world with lords
std::string letSomethingHappen(Player& player, Random& random);   // and says what

}  // namespace corvanth
