// Wakes the other lords when somebody comes to play.
#include "server/Deeds.h"
#include "server/GameServer.h"
#include "server/features/lords/Lords.h"

namespace corvanth {

void lordsFeature(GameServer& server) {
    server.world().listen([](const Deed::Entered& deed) { deed.player.world.state<Lords>().wake(); });
}

}  // namespace corvanth
