// Every feature of the local server, in the order in which a player who enters the game hears from them.
#include "server/GameServer.h"

namespace corvanth {

void addSystem(GameServer& server);
void addCommands(GameServer& server);

void addFeatures(GameServer& server) {
    addSystem(server);
    addCommands(server);
}

}  // namespace corvanth
