// Tells a player who has entered the game that all the first data has come.
#include "protocol/KingProtocol.h"
#include "server/GameServer.h"

namespace corvanth {

void addEndOfData(GameServer& server) {
    server.world().onEnter([](Player& player) { player.send(SC_KING_ENDDATA{}); });
}

}  // namespace corvanth
