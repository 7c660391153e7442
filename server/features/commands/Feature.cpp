// Answers the game's GM panel.
#include "protocol/SysProtocol.h"
#include "server/GameServer.h"
#include "server/features/commands/Commands.h"

namespace corvanth {
namespace {

void onCSGmList(Player& player, const CS_GM_LIST&) { player.send(SC_GM_LIST{player.world.state<Commands>().list()}); }

void onCSGmCommand(Player& player, const CS_GM_COMMAND& msg) {
    player.send(SC_GM_COMMAND{player.world.state<Commands>().run(player, msg.command)});
}

std::string skipTime(GameServer& server, std::istream& words) {
    constexpr double LONGEST = 30 * Calendar::DAY;
    double seconds = 0;
    // Zero, a negative number, a word or more than thirty days gets the question back, and the
    // clock stays as it is.
    if (!(words >> seconds) || seconds <= 0 || seconds > LONGEST) return "要快进多少秒？";
    server.advance(seconds);
    // Sent after the jump, so that the players get the clock as it stands now and not the one
    // before.
    for (const auto& [id, player] : server.world().players()) player->send(SC_SYS_PING{server.world().clock.seconds()});
    return "时间已快进";
}

}  // namespace

void commandsFeature(GameServer& server) {
    server.on(onCSGmList);
    server.on(onCSGmCommand);
    // The command holds the server by reference, so the server has to outlive the world's list of
    // commands.
    server.world().state<Commands>().add("skip 3600", "时间快进（秒）",
                                         [&server](Player&, std::istream& words) { return skipTime(server, words); });
}

}  // namespace corvanth
