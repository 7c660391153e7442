// The other lords come for those who play, and for their allies: scouts first, and after a while a troop that fits the
// victim. The table lords_raids says how often and how strongly. Allied lords send him aid against them.
#pragma once

namespace corvanth {

class Player;
class World;

// Of the world. In tests nobody comes unless they switch it on.
struct RaidRules {
    using MadeAnew = void;
    bool areOn = false;
};

// At a lord's turn. True when it was about this, or he keeps his soldiers at home for it.
bool raidOrAid(Player& lord);
void followRaids(World& world);  // from now on

}  // namespace corvanth
