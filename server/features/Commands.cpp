// Answers the game's GM panel. It is also the pattern for a feature: functions that answer messages, what they keep,
// and one `add...` function, named in Features.cpp, that ties them to the server.
#include "server/features/Commands.h"

#include <sstream>

#include "protocol/SysProtocol.h"
#include "server/GameServer.h"

namespace corvanth {

void Commands::add(std::string example, std::string description, Run run) {
    _list.push_back({std::move(description), std::move(example)});
    _runs.push_back(std::move(run));
}

std::string Commands::run(Player& player, const std::string& line) const {
    std::istringstream words(line);
    std::string name;
    words >> name;
    for (std::size_t i = 0; i < _list.size(); ++i)
        if (_list[i].eg.substr(0, _list[i].eg.find(' ')) == name) return _runs[i](player, words);
    return "没有这个命令：" + name;
}

namespace {

// A function that takes a Player answers only those who are in the game; one that takes a Session answers any client.
void onCSGmList(Player& player, const CS_GM_LIST&) { player.send(SC_GM_LIST{player.world.state<Commands>().list()}); }

void onCSGmCommand(Player& player, const CS_GM_COMMAND& msg) {
    player.send(SC_GM_COMMAND{player.world.state<Commands>().run(player, msg.command)});
}

}  // namespace

void addCommands(GameServer& server) {
    server.on(onCSGmList);
    server.on(onCSGmCommand);
    server.world().state<Commands>().add("skip 3600", "时间快进（秒）", [&server](Player& player, std::istream& words) {
        constexpr double LONGEST = 30 * 86400;
        double seconds = 0;
        if (!(words >> seconds) || seconds <= 0 || seconds > LONGEST) return std::string("要快进多少秒？");
        server.advance(seconds);
        for (const auto& [id, other] : player.world.players()) other->send(SC_SYS_PING{player.world.clock.seconds()});
        return std::string("时间已快进");
    });
}

}  // namespace corvanth
