// What clients hear of marches: a player of his own and of the aid in his city, and all who look at the map of those
// that cross their view.
#pragma once

#include "server/features/march/March.h"

namespace corvanth {

class World;

pt_march_info describe(const March& march);  // with its own troop alone

void tellOwnMarches(Player& player);
void tellAidIn(Player& host, Player& asker);

void showBattle(const March& march);
void takeOffMap(const March& march);
void tellAnew(const March& march);  // for a client takes no other troop while a march's state and time stay

void reportMarches(World& world);  // from now on

}  // namespace corvanth
