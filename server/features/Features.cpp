// Every feature of the local server, in the order in which a player who enters the game hears from them.
#include "server/GameServer.h"

namespace corvanth {

void addSystem(GameServer& server);
void addCommands(GameServer& server);
void addAccounts(GameServer& server);
void addKing(GameServer& server);
void addBag(GameServer& server);
void addItemUse(GameServer& server);
void addMonarch(GameServer& server);
void addCity(GameServer& server);
void addEndOfData(GameServer& server);

void addFeatures(GameServer& server) {
    addSystem(server);
    addCommands(server);
    addAccounts(server);
    addKing(server);
    addBag(server);
    addItemUse(server);
    addMonarch(server);
    addCity(server);
    addEndOfData(server);  // stays last
}

}  // namespace corvanth
