// What features add to the spoils of a hunt.
#pragma once

#include <vector>

#include "server/features/bag/Awards.h"

namespace corvanth {

class Player;

namespace Deed {

// Once for each winner. Listeners append to `drops`; he gets them all, and his report lists them.
struct MonsterLooted {
    Player& player;
    int level;
    bool isElite;
    Awards& drops;
};

}  // namespace Deed
}  // namespace corvanth
