// The game's own packet layer against the local server, over a real socket.
#include <gmock/gmock.h>

#include <functional>

#include "core/net/Network.h"
#include "protocol/ConnectProtocol.h"
#include "protocol/SysProtocol.h"
#include "server/GameServer.h"
#include "tests/support/Patience.h"

namespace corvanth {
namespace {

// Drives the game's Network and a GameServer by turns within one test. The handlers count what
// reaches the client and keep the latest values, and until polls the server and updates the
// network until those numbers are what the test waits for. The test loses the server, fails to
// connect, then finds a new server on the same port.
class LocalServerTest : public testing::Test {
public:
    std::unique_ptr<GameServer> server;
    Network network;
    int answers = 0, losses = 0, delays = 0, serverTime = 0;
    int lastAnswer = -1;

    void onSCConnect(const SC_CONNECT& msg) { ++answers, lastAnswer = msg.ret; }
    void onSCDisconnect(const SC_DISCONNECT&) { ++losses; }
    void onSCDelay(const SC_DELAY&) { ++delays; }
    void onSCSysPing(const SC_SYS_PING& msg) { serverTime = msg.time; }

    LocalServerTest() {
        network.listen(this, &LocalServerTest::onSCConnect);
        network.listen(this, &LocalServerTest::onSCDisconnect);
        network.listen(this, &LocalServerTest::onSCDelay);
        network.listen(this, &LocalServerTest::onSCSysPing);
    }

    void startServer(std::uint16_t port, double time) {
        server = std::make_unique<GameServer>(ServerSettings{.port = port, .startTime = time});
        addFeatures(*server);
    }

    void until(const std::function<bool()>& done) {
        for (Patience patience; !done(); network.update()) {
            patience.wait("the server; answers " + std::to_string(answers) + ", losses " + std::to_string(losses) +
                          ", its time " + std::to_string(serverTime));
            // Between a reset and the next start there is no server, yet the client must still be
            // updated to notice the loss.
            if (server) server->poll();
        }
    }
};

TEST_F(LocalServerTest, ALostServerIsFoundAgain) {
    // Port 0 leaves the choice to the system, so the real port is read back and kept for the
    // restart.
    startServer(0, 5000);
    const int port = server->port();
    network.sendMsg(CS_CONNECT{"127.0.0.1", port});
    until([&] { return serverTime == 5000; });
    EXPECT_EQ(answers, 1);
    EXPECT_EQ(lastAnswer, 0);
    EXPECT_EQ(delays, 1);

    server.reset();
    until([&] { return losses == 1; });
    network.sendMsg(CS_CONNECT{"127.0.0.1", port});
    until([&] { return answers == 2; });
    EXPECT_NE(lastAnswer, 0);

    // The start time differs from 5000, so the wait below ends only on a ping from the new server.
    startServer(static_cast<std::uint16_t>(port), 6000);
    network.sendMsg(CS_CONNECT{"127.0.0.1", port});
    until([&] { return serverTime == 6000; });
    EXPECT_EQ(lastAnswer, 0);
    network.disconnect();
    server.reset();
    // A disconnect of the client's own making must not count as a loss. The updates give a late
    // one time to show.
    for (int i = 0; i < 100; ++i) network.update();
    EXPECT_EQ(losses, 1);
}

}  // namespace
}  // namespace corvanth
