/*
 * Drives a SocketClient against a Peer that plays the server on the loopback address. The client's
 * callbacks turn events into short strings in heard, and the tests compare that list, so both the
 * kind and the order of events count. Callbacks run from pump, which until calls repeatedly, while
 * the peer's bytes are written and read directly. Most tests begin with connected, which clears
 * heard once the connection stands.
 */
#include "platform/net/SocketClient.h"

#include <gmock/gmock.h>

#include <chrono>
#include <functional>
#include <string>
#include <thread>
#include <vector>

#include "tests/support/Patience.h"
#include "tests/support/Peer.h"

namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

constexpr std::uint16_t PING = 10000, PONG = 10001;

class SocketClientTest : public testing::Test {
protected:
    // With 60 seconds between pings, the one sent on connecting is the only regular ping a test
    // should meet; settings must be changed before open, which hands them to the client.
    nx::SocketSettings settings{.heartInterval = 60, .pingID = PING, .pongID = PONG};
    std::vector<std::string> heard;
    std::function<void(std::uint16_t)> onMessage;
    Peer peer;
    // Declared last and so destroyed first, while heard and onMessage, which its callbacks use,
    // still exist.
    std::unique_ptr<nx::SocketClient> client;

    nx::SocketClient& open() {
        client = std::make_unique<nx::SocketClient>(
            settings, nx::SocketEvents{
                          .onConnect = [this](bool ok) { heard.push_back(ok ? "connected" : "refused"); },
                          .onLost = [this](nx::LostReason r) { heard.push_back("lost " + std::to_string(int(r))); },
                          .onDelay = [this](int ms) { heard.push_back(ms >= 0 && ms < 5000 ? "delay" : "bad delay"); },
                          .onEcho = [this](int number) { heard.push_back("echo " + std::to_string(number)); },
                          .onMessage =
                              [this](std::uint16_t id, std::string_view payload) {
                                  heard.push_back(std::to_string(id) + ":" + std::string(payload));
                                  if (onMessage) onMessage(id);
                              },
                      });
        client->enableRecvLimitTime(0);  // one event at a time, however slow the machine is
        return *client;
    }

    Peer::Socket connected() {
        open().connect("127.0.0.1", peer.port());
        Peer::Socket far = peer.accept();
        until(1);
        EXPECT_THAT(heard, ElementsAre("connected"));
        heard.clear();
        return far;
    }

    // Counts all entries since heard was last cleared, not new ones: until(1) followed by until(2)
    // waits for one more. The count is checked before each pump, so nothing is pumped once it is
    // reached.
    void until(std::size_t events) {
        for (Patience patience; heard.size() < events; client->pump())
            patience.wait(std::to_string(events) + " events after " + testing::PrintToString(heard));
    }
};

TEST_F(SocketClientTest, CarriesMessagesBothWaysInOrder) {
    Peer::Socket far = connected();
    EXPECT_EQ(Peer::read(far), Peer::frame(PING, ""));
    EXPECT_TRUE(client->send(13002, std::string("a\0b", 3)));
    EXPECT_TRUE(client->send(13003, ""));
    EXPECT_EQ(Peer::read(far), Peer::frame(13002, std::string("a\0b", 3)));
    EXPECT_EQ(Peer::read(far), Peer::frame(13003, ""));

    const std::string large(300000, 'x');
    const std::string stream = Peer::frame(PONG, "now") + Peer::frame(13001, large) + Peer::frame(13005, "");
    // The pieces grow as 1, 4, 13, 40 and so on, so that frames are cut within their first bytes
    // as well as within the payload, and a late piece can hold the end of one and the whole of the
    // next.
    for (std::size_t at = 0, size = 1; at < stream.size(); at += size, size = size * 3 + 1)
        Peer::write(far, stream.substr(at, size));
    until(4);
    // A pong counts twice, as a measured delay and as an ordinary message, which makes four events
    // out of three frames.
    EXPECT_THAT(heard, ElementsAre("delay", "10001:now", "13001:" + large, "13005:"));
}

TEST_F(SocketClientTest, AnEchoComesBehindWhatWasSentAndIsNoMessage) {
    Peer::Socket far = connected();
    EXPECT_EQ(Peer::read(far), Peer::frame(PING, ""));
    client->send(13002, "");
    client->askForEcho(7);
    EXPECT_EQ(Peer::read(far), Peer::frame(13002, ""));
    EXPECT_EQ(Peer::read(far), Peer::frame(PING, ""));
    // The first pong answers the ping sent on connecting and gives a delay and a message; the
    // second answers the echo's ping and gives just the echo.
    Peer::write(far, Peer::frame(PONG, "now") + Peer::frame(PONG, "now"));
    until(3);
    EXPECT_THAT(heard, ElementsAre("delay", "10001:now", "echo 7"));
}

TEST_F(SocketClientTest, HearsALongMessageBeforeItIsWhole) {
    Peer::Socket far = connected();
    EXPECT_FALSE(client->hasHeard());
    Peer::write(far, Peer::frame(13001, "much").substr(0, 5));
    // There is no pump in this loop, so bytes have to be noticed without it. Asking also resets
    // the answer, which is why the next call expects false.
    for (Patience patience; !client->hasHeard();) patience.wait("a part of it");
    EXPECT_FALSE(client->hasHeard());
    EXPECT_THAT(heard, IsEmpty());
}

TEST_F(SocketClientTest, AnswersEveryConnectRequestOnce) {
    boost::asio::io_context io;
    // Bound but not listening: connections to this port are refused.
    const boost::asio::ip::tcp::socket deaf(io, {boost::asio::ip::address_v4::loopback(), 0});  // keeps others out
    const int closedPort = deaf.local_endpoint().port();
    open().connect("127.0.0.1", closedPort);
    until(1);
    EXPECT_THAT(heard, ElementsAre("refused"));

    heard.clear();
    for (int i = 0; i < 3; ++i) client->connect("127.0.0.1", peer.port());
    Peer::Socket far = peer.accept();
    until(3);
    // A newer request replaces a pending one, which is still answered, as refused and in order, so
    // three requests give three answers.
    EXPECT_THAT(heard, ElementsAre("refused", "refused", "connected"));

    heard.clear();
    client->connect("127.0.0.1", closedPort);
    client->disconnect();
    until(1);
    EXPECT_THAT(heard, ElementsAre("refused"));
    EXPECT_FALSE(client->isConnected());
    EXPECT_FALSE(client->send(13002, ""));
}

TEST_F(SocketClientTest, TellsALossOnceAfterTheLastMessage) {
    Peer::Socket far = connected();
    Peer::read(far);
    Peer::write(far, Peer::frame(10004, "kicked"));
    far.shutdown(Peer::Socket::shutdown_send);
    until(2);
    // Further pumps would bring out a second report of the same loss.
    for (int i = 0; i < 100; ++i) client->pump();
    EXPECT_THAT(heard, ElementsAre("10004:kicked", "lost 1"));
    EXPECT_FALSE(client->isConnected());
}

TEST_F(SocketClientTest, ACloseOfOurOwnSilencesWhatWasStillToBeTold) {
    Peer::Socket far = connected();
    Peer::write(far, Peer::frame(1, "") + Peer::frame(2, "") + Peer::frame(3, ""));
    onMessage = [&](std::uint16_t) { client->disconnect(); };
    // Gives pump time for several messages in one call, so the second and third may already be
    // waiting when the first one's handler disconnects.
    client->enableRecvLimitTime(10);
    until(1);
    EXPECT_EQ(Peer::read(far), Peer::frame(PING, ""));
    boost::system::error_code error;
    char byte;
    EXPECT_EQ(far.read_some(boost::asio::buffer(&byte, 1), error), 0u);
    for (int i = 0; i < 100; ++i) client->pump();
    EXPECT_THAT(heard, ElementsAre("1:"));
}

TEST_F(SocketClientTest, GivesUpASilentOrSenselessServer) {
    settings.heartInterval = 0.01;
    settings.heartTimeout = 0.05;
    {
        Peer::Socket far = connected();
        until(1);
        EXPECT_THAT(heard, ElementsAre("lost 2"));
    }
    heard.clear();
    // A long timeout rules out silence as the cause, so the loss has to come from bytes that make
    // no valid frame.
    settings.heartTimeout = 30;
    Peer::Socket far = connected();
    Peer::write(far, std::string("HTTP/1.1 400 Bad Request"));
    until(1);
    EXPECT_THAT(heard, ElementsAre("lost 4"));
}

TEST_F(SocketClientTest, DeliversWithinTheLimitButAlwaysOne) {
    Peer::Socket far = connected();
    Peer::write(far, Peer::frame(1, "") + Peer::frame(2, "") + Peer::frame(3, ""));
    until(1);
    EXPECT_THAT(heard, ElementsAre("1:"));
    until(2);
    EXPECT_THAT(heard, ElementsAre("1:", "2:"));
    client->enableRecvLimitTime(10);
    until(3);
    EXPECT_THAT(heard, SizeIs(3));
}

TEST_F(SocketClientTest, ReadsNoMoreThanTheGameTakes) {
    constexpr std::size_t FAR_TOO_MUCH = 64 << 20;
    Peer::Socket far = connected();
    far.non_blocking(true);
    const std::string message = Peer::frame(1, std::string(60'000, 'x'));
    std::size_t written = 0;
    const auto write = [&](std::size_t limit, int patience) {
        for (int refusals = 0; written < limit && refusals < patience;) {
            boost::system::error_code full;
            // A refused or partial write may stop in the middle of a message, so the next one
            // resumes at that offset to keep the stream made of whole frames.
            const std::size_t at = written % message.size();
            written += far.write_some(boost::asio::buffer(message.data() + at, message.size() - at), full);
            refusals = full ? refusals + 1 : 0;
            if (full) std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
    };
    // Nothing is pumped here. Once the client stops reading, the buffers between the two fill up,
    // and 500 refusals in a row, about a millisecond apart, count as full.
    write(FAR_TOO_MUCH, 500);
    EXPECT_LT(written, FAR_TOO_MUCH);

    // Rounds up so that a message cut off by the full buffers gets finished: after two and a half
    // messages the target is three.
    const std::size_t messages = written / message.size() + 1;
    for (Patience patience; heard.size() < messages; client->pump()) {
        // Gives up at the first refusal, because room appears only when the pump below takes
        // messages out.
        write(messages * message.size(), 1);
        patience.wait("the rest after " + std::to_string(heard.size()));
    }
}

TEST_F(SocketClientTest, AMessageMayFailPumpOrEndTheClient) {
    Peer::Socket far = connected();
    Peer::write(far, Peer::frame(1, "") + Peer::frame(2, "") + Peer::frame(3, "") + Peer::frame(4, ""));
    onMessage = [&](std::uint16_t id) {
        // A pump from inside a handler must deliver nothing: the one made during message 3 would
        // otherwise bring message 4 into heard.
        client->pump();
        // No one catches this outside, so pump has to contain it and still deliver message 3.
        if (id == 2) throw std::runtime_error("a handler fails");
        // Destroys the client while its own pump is running, which therefore must not touch it
        // afterwards; the loop below ends because the pointer is now null.
        if (id == 3) client.reset();
    };
    client->enableRecvLimitTime(10);
    while (client) client->pump();
    EXPECT_THAT(heard, ElementsAre("1:", "2:", "3:"));
}

}  // namespace
