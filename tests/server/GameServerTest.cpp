/*
 * Talks to a GameServer over real local connections, mostly on the test's own thread: the client
 * polls the server while it sends and listens, and the tests move its time by hand. The handlers
 * here stand in for the game's features. Selecting a player binds him to the session, and only
 * then do his commands reach a handler, which sets an errand on the world's clock that pays gold
 * into his state.
 */
#include "server/GameServer.h"

#include <gmock/gmock.h>

#include <atomic>
#include <string>
#include <thread>
#include <vector>

#include "protocol/AccountProtocol.h"
#include "protocol/SysProtocol.h"
#include "server/Saving.h"
#include "tests/server/Client.h"

namespace corvanth {
namespace {

using testing::Contains;
using testing::HasSubstr;

struct Purse {
    using MadeAnew = void;
    int gold = 0;
};

// The gold counts even when nobody is connected to hear of it.
void payWages(Player& player) {
    player.state<Purse>().gold += 10;
    player.send(SC_GM_COMMAND{std::to_string(player.state<Purse>().gold)});
}

// Atomic because the errand sets it on the server's thread while the test reads it on its own.
std::atomic<bool> isDue = false;
void fallDue() { isDue = true; }

// A plain bool will do, since the test that uses it polls the server on its own thread.
bool wasThere = false;
void lookForHim(Player& player) { wasThere = player.isOnline(); }

void onCSAccountSelectPlayer(Session& session, const CS_ACCOUNT_SELECT_PLAYER& msg) {
    session.enter(*session.world.findPlayer(msg.player_id));
}

void onCSGmCommand(Player& player, const CS_GM_COMMAND& msg) {
    if (msg.command == "fail") throw std::runtime_error("out of luck");
    // The errand belongs to the player and not to the session, so it still falls due after he has
    // left.
    player.world.clock.after(60, errand<payWages>(player));
}

class GameServerTest : public testing::Test {
protected:
    // Stands before the server, which writes into it, and is therefore destroyed after it.
    std::vector<std::string> logged;
    GameServer server{{.startTime = 1000, .log = [this](std::string_view text) { logged.emplace_back(text); }}};
    Id64 hero = server.world().createPlayer("关羽").id;

    GameServerTest() {
        server.on(onCSAccountSelectPlayer);
        server.on(onCSGmCommand);
        server.on([](Session& session, const CS_SYS_DATE&) {
            session.send(SC_SYS_DATE{session.world.clock.seconds(), 0});
        });
        // The gold travels in the time field of SC_SYS_DATE, the same message that answers
        // CS_SYS_DATE. Each one must be heard in its turn, or enter() and settle() would take each
        // other's.
        server.world().onEnter(Entering::Data, [](Player& player) {
            player.send(SC_SYS_DATE{player.state<Purse>().gold, 0});
        });
    }

    // The player's gold, as told on entering.
    int enter(Client& client) {
        client.say(CS_ACCOUNT_SELECT_PLAYER{hero});
        return client.hear<SC_SYS_DATE>().time;
    }

    // Its answer tells that everything said before has been dealt with.
    void settle(Client& client) {
        client.say(CS_SYS_DATE{});
        client.hear<SC_SYS_DATE>();
    }
};

TEST_F(GameServerTest, APlayersStateOutlivesTheConnection) {
    {
        Client client(server);
        EXPECT_EQ(enter(client), 0);
        client.say(CS_GM_COMMAND{"work"});
        client.say(CS_GM_COMMAND{"work"});
        settle(client);
        // The third command comes at second 59 and falls due at 119. The step to second 60
        // therefore pays only the first two wages, which gives 10 and then 20.
        server.advance(59);
        client.say(CS_GM_COMMAND{"work"});
        settle(client);
        server.advance(1);
        EXPECT_EQ(client.hear<SC_GM_COMMAND>().result, "10");
        EXPECT_EQ(client.hear<SC_GM_COMMAND>().result, "20");
    }
    while (server.world().findPlayer(hero)->isOnline()) server.poll();
    // The hour covers the third wage while the player is away, so he finds 30 on his return.
    server.advance(3600);
    Client again(server);
    EXPECT_EQ(enter(again), 30);
}

TEST_F(GameServerTest, ASecondClientTakesThePlayerOver) {
    Client first(server), second(server);
    enter(first);
    enter(second);
    EXPECT_EQ(first.hear<SC_SYS_KICK>().reason, 1);
    first.hearClose();
    // The end of the first connection must not take the player out of the game, for he now belongs
    // to the second.
    EXPECT_TRUE(server.world().findPlayer(hero)->isOnline());
}

TEST_F(GameServerTest, AFailedRequestCostsOnlyItself) {
    Client client(server);
    client.say(CS_GM_COMMAND{"too early"});
    enter(client);
    client.say(CS_GM_COMMAND{"fail"});
    // The fixture registers no handler for this message.
    client.say(CS_GM_LIST{});
    settle(client);
    EXPECT_THAT(logged, testing::ElementsAre("CS_GM_COMMAND failed: only for players in the game",
                                             "CS_GM_COMMAND failed: out of luck", "CS_GM_LIST has no answer yet"));
}

TEST_F(GameServerTest, SendsAwayWhoeverTalksNonsense) {
    auto frame = [](int id, std::string_view payload) {
        std::string bytes;
        nx::appendFrame(bytes, static_cast<std::uint16_t>(id), payload);
        return bytes;
    };
    std::string flood;
    for (int i = 0; i < 50000; ++i) flood += frame(10002, "");
    // Each case pairs the bytes with a piece of the expected log line. The one with CS_GM_COMMAND
    // enters the game first, because a command from outside would be turned down for that reason
    // before its broken payload mattered.
    const std::pair<std::string, const char*> cases[] = {
        {"GET / HTTP/1.1\r\nHost: localhost\r\n\r\n", "a message of"},
        {frame(54321, ""), "54321 is no request"},
        {frame(10001, ""), "SC_SYS_PING is no request"},
        {frame(9002, ""), "CS_CONNECT is no request"},
        {frame(11016, Player::bytesOf(CS_ACCOUNT_SELECT_PLAYER{hero})) + frame(10101, "\xff\xff\xff"), "CS_GM_COMMAND"},
        {flood, "flood"},
    };
    Client sound(server);
    for (const auto& [bytes, reason] : cases) {
        // Otherwise the line of an earlier case could satisfy this one.
        logged.clear();
        Client client(server);
        client.sayBytes(bytes);
        client.hearClose();
        EXPECT_THAT(logged, Contains(HasSubstr(reason)));
    }
    // A connection opened before the nonsense still gets its answer, so only the offender is sent
    // away.
    settle(sound);
}

TEST_F(GameServerTest, WorksOnItsOwnThread) {
    GameServer busy;
    std::thread::id answeredOn;
    busy.start();
    // The call returns after the function has run, which is why it may write to a local variable
    // that is read right afterwards.
    busy.call([&] {
        answeredOn = std::this_thread::get_id();
        busy.world().clock.after(0.01, errand<fallDue>());
    });
    EXPECT_NE(answeredOn, std::this_thread::get_id());
    for (Patience patience; !isDue;) patience.wait("what falls due");
    EXPECT_THROW(busy.call([] { throw std::runtime_error("told to the caller"); }), std::runtime_error);
}

TEST_F(GameServerTest, WhoeverLetsHisDeviceSleepIsAwayMeanwhile) {
    double uptime = 0;
    GameServer own({.uptime = [&] { return uptime; }});
    own.on(onCSAccountSelectPlayer);
    Player& lord = own.world().createPlayer("关羽");
    // The errand is due 30 seconds on, within both naps, and runs when the server catches up.
    // After 60 seconds of sleep it still finds him in the game; after 3600 he must have been taken
    // out before it runs.
    for (const auto& [nap, isThere] : {std::pair{60., true}, {3600., false}}) {
        Client client(own);
        client.say(CS_ACCOUNT_SELECT_PLAYER{lord.id});
        for (Patience patience; !lord.isOnline(); own.poll()) patience.wait("his entry");
        own.world().clock.after(30, errand<lookForHim>(lord));
        uptime += nap;
        own.poll();
        EXPECT_EQ(wasThere, isThere) << nap;
    }
}

// From then on its clock stands still, but the device's does not.
TEST_F(GameServerTest, AWorldOnItsLastDayKeepsItsPlayers) {
    double uptime = 0;
    GameServer own({.deviceTime = [] { return WorldClock::LATEST; }, .uptime = [&] { return uptime; }});
    own.on(onCSAccountSelectPlayer);
    // The device moves on by 400 days while the world's clock is already at its end. If the
    // growing gap between them were taken for sleep, each poll would throw the player out.
    uptime = 400 * Calendar::DAY;
    own.poll();
    EXPECT_EQ(own.world().clock.now(), WorldClock::LATEST);
    Player& lord = own.world().createPlayer("关羽");
    Client client(own);
    client.say(CS_ACCOUNT_SELECT_PLAYER{lord.id});
    for (Patience patience; !lord.isOnline(); own.poll()) patience.wait("his entry");
    // One more round after his entry gives the server the occasion to drop him.
    own.poll();
    EXPECT_TRUE(lord.isOnline());
}

// The fixture has already registered this handler, so a second one for the same message is
// refused.
TEST_F(GameServerTest, AMessageHasOneAnswer) { EXPECT_THROW(server.on(onCSGmCommand), std::logic_error); }

}  // namespace
}  // namespace corvanth
