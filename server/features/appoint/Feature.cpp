// Heroes' posts in the city. Nobody holds one yet.
#include "protocol/MainCityProtocol.h"
#include "server/GameServer.h"

namespace corvanth {

void appointFeature(GameServer& server) {
    server.on([](Player& player, const CS_APPOINT_INFO&) { player.send(SC_APPOINT_INFO{}); });
}

}  // namespace corvanth
