/*
 * Drives a GameServer through one client to check the command list and the answers to typed
 * command lines, including a command the test adds itself and one that moves the clock.
 */
#include "server/features/commands/Commands.h"

#include <gmock/gmock.h>

#include "protocol/AccountProtocol.h"
#include "protocol/SysProtocol.h"
#include "server/GameServer.h"
#include "tests/server/Client.h"

namespace corvanth {

void commandsFeature(GameServer& server);

namespace {

TEST(Commands, ListsAndRunsWhatFeaturesAdd) {
    GameServer server({.startTime = 1000});
    commandsFeature(server);
    World& world = server.world();
    // Answering the player list by entering with a new player gives the session the player that
    // the command handler needs.
    server.on(
        [](Session& session, const CS_ACCOUNT_PLAYER_LIST&) { session.enter(session.world.createPlayer("赵云")); });
    world.state<Commands>().add("gold 1000", "增加金币", [](Player& player, std::istream& words) {
        int gold = 0;
        words >> gold;
        return player.name + " +" + std::to_string(gold);
    });
    Client client(server);
    client.say(CS_ACCOUNT_PLAYER_LIST{});
    client.say(CS_GM_LIST{});
    const auto list = client.hear<SC_GM_LIST>().gm_list;
    ASSERT_EQ(list.size(), 2u);
    EXPECT_EQ(list[1].eg, "gold 1000");

    // Blanks around a line don't matter, but the first word must match whole: "golden" is not
    // "gold".
    const std::pair<const char*, const char*> cases[] = {
        {"gold 5", "赵云 +5"},      {"  gold 1000 ", "赵云 +1000"}, {"golden 5", "没有这个命令：golden"},
        {"", "没有这个命令："},     {"skip", "要快进多少秒？"},     {"skip -5", "要快进多少秒？"},
        {"skip 3600", "时间已快进"}};
    for (const auto& [line, answer] : cases) {
        client.say(CS_GM_COMMAND{line});
        EXPECT_EQ(client.hear<SC_GM_COMMAND>().result, answer) << line;
    }
    // 1000 + 3600: the two refused skips moved nothing.
    EXPECT_EQ(world.clock.seconds(), 4600);
}

}  // namespace
}  // namespace corvanth
