// Heroes' posts in the city.
#include "protocol/MainCityProtocol.h"
#include "server/Deeds.h"
#include "server/GameServer.h"
#include "server/features/appoint/Posts.h"
#include "server/features/hero/Heroes.h"

namespace corvanth {

// Connects requests and deeds with the player's Posts. Successful changes are answered from within
// Posts, so only the FAILURE reply is given here.
void appointFeature(GameServer& server) {
    server.on(
        [](Player& player, const CS_APPOINT_INFO&) { player.send(SC_APPOINT_INFO{player.state<Posts>().describe()}); });
    server.on([](Player& player,
                 const CS_APPOINT_HERO& msg) { player.state<Posts>().appoint(msg.type, msg.place, msg.hero_id); },
              SC_APPOINT_HERO{FAILURE});
    server.on(
        [](Player& player, const CS_CANCEL_APPOINT_HERO& msg) { player.state<Posts>().dismiss(msg.type, msg.place); },
        SC_APPOINT_HERO{FAILURE});
    server.on([](Player& player, const CS_ONE_KEY_APPOINT& msg) { player.state<Posts>().fill(msg.type); },
              SC_APPOINT_HERO{FAILURE});
    // The effect of a post depends on the attributes and skills of its hero, so it is counted
    // again when heroes grow.
    server.world().listen([](const Deed::HeroesGrew& deed) { deed.player.state<Posts>().count(); });
    // A changed city may no longer reach the level that a post needs.
    server.world().listen([](const Deed::CityChanged& deed) { deed.player.state<Posts>().closeLocked(); });
}

}  // namespace corvanth
