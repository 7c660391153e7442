// Every feature of the local server, in the order in which a player who enters the game hears from them.
#include "server/GameServer.h"

namespace corvanth {

void addSystem(GameServer& server);
void addCommands(GameServer& server);
void addAccounts(GameServer& server);
void addEndOfData(GameServer& server);

void addFeatures(GameServer& server) {
    addSystem(server);
    addCommands(server);
    addAccounts(server);
    addEndOfData(server);  // stays last
}

}  // namespace corvanth
