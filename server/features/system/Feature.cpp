// The server's clock, its opening day and the heartbeat.
#include "protocol/SysProtocol.h"
#include "server/GameServer.h"
#include "server/Saving.h"

namespace corvanth {
namespace {

// What a feature keeps in the world is a plain struct; `world.state<Opening>()` makes the only one when it is first
// used.
struct Opening {
    explicit Opening(World& world) : date(world.clock.seconds()) {}
    std::int32_t date;
    SAVED(date)
};

SC_SYS_DATE dateOf(World& world) { return {world.clock.seconds(), world.state<Opening>().date}; }

void onCSSysPing(Session& session, const CS_SYS_PING&) { session.send(SC_SYS_PING{session.world.clock.seconds()}); }

void onCSSysDate(Session& session, const CS_SYS_DATE&) { session.send(dateOf(session.world)); }

void onCSCheckVersion(Session& session, const CS_CHECK_VERSION&) { session.send(SC_CHECK_VERSION{1}); }

}  // namespace

void systemFeature(GameServer& server) {
    server.world().state<Opening>();  // the day on which the world began, not on which somebody first asked
    server.on(onCSSysPing);
    server.on(onCSSysDate);
    server.on(onCSCheckVersion);
    server.world().onEnter(Entering::Date, [](Player& player) { player.send(dateOf(player.world)); });
}

KEPT(World, Opening)

}  // namespace corvanth
