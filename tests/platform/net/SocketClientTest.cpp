#include "platform/net/SocketClient.h"

#include <gmock/gmock.h>

#include <boost/asio.hpp>
#include <chrono>
#include <functional>
#include <string>
#include <thread>
#include <vector>

#include "platform/net/Frame.h"

namespace {

namespace asio = boost::asio;
using asio::ip::tcp;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

constexpr std::uint16_t PING = 10000, PONG = 10001;

std::string frame(std::uint16_t id, std::string_view payload) {
    std::string out;
    nx::appendFrame(out, id, payload);
    return out;
}

// The far end of the line, told by the test what to say.
class Peer {
public:
    std::uint16_t port() const { return _acceptor.local_endpoint().port(); }
    tcp::socket accept() { return _acceptor.accept(); }

private:
    asio::io_context _io;
    tcp::acceptor _acceptor{_io, {asio::ip::address_v4::loopback(), 0}};
};

std::string readFrame(tcp::socket& socket) {
    std::string head(nx::Frame::HEADER, '\0');
    asio::read(socket, asio::buffer(head));
    std::string payload(static_cast<unsigned char>(head[0]), '\0');
    asio::read(socket, asio::buffer(payload));
    return head + payload;
}

class SocketClientTest : public testing::Test {
protected:
    nx::SocketSettings settings{.heartInterval = 60, .pingID = PING, .pongID = PONG};
    std::vector<std::string> heard;
    std::function<void(std::uint16_t)> onMessage;
    Peer peer;
    std::unique_ptr<nx::SocketClient> client;

    nx::SocketClient& open() {
        client = std::make_unique<nx::SocketClient>(
            settings, nx::SocketEvents{
                          .onConnect = [this](bool ok) { heard.push_back(ok ? "connected" : "refused"); },
                          .onLost = [this](nx::LostReason r) { heard.push_back("lost " + std::to_string(int(r))); },
                          .onDelay = [this](int ms) { heard.push_back(ms >= 0 && ms < 5000 ? "delay" : "bad delay"); },
                          .onMessage =
                              [this](std::uint16_t id, std::string_view payload) {
                                  heard.push_back(std::to_string(id) + ":" + std::string(payload));
                                  if (onMessage) onMessage(id);
                              },
                      });
        return *client;
    }

    tcp::socket connected() {
        open().connect("127.0.0.1", peer.port());
        tcp::socket far = peer.accept();
        until(1);
        EXPECT_THAT(heard, ElementsAre("connected"));
        heard.clear();
        return far;
    }

    void until(std::size_t events) {
        const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(10);
        while (heard.size() < events && std::chrono::steady_clock::now() < end) {
            client->pump();
            std::this_thread::yield();
        }
        ASSERT_THAT(heard, SizeIs(testing::Ge(events)));
    }
};

TEST_F(SocketClientTest, CarriesMessagesBothWaysInOrder) {
    tcp::socket far = connected();
    EXPECT_EQ(readFrame(far), frame(PING, ""));
    EXPECT_TRUE(client->send(13002, std::string("a\0b", 3)));
    EXPECT_TRUE(client->send(13003, ""));
    EXPECT_EQ(readFrame(far), frame(13002, std::string("a\0b", 3)));
    EXPECT_EQ(readFrame(far), frame(13003, ""));

    const std::string large(300000, 'x');
    const std::string stream = frame(PONG, "now") + frame(13001, large) + frame(13005, "");
    for (std::size_t at = 0, size = 1; at < stream.size(); at += size, size = size * 3 + 1)
        asio::write(far, asio::buffer(stream.substr(at, size)));
    until(4);
    EXPECT_THAT(heard, ElementsAre("delay", "10001:now", "13001:" + large, "13005:"));
}

TEST_F(SocketClientTest, AnswersEveryConnectRequestOnce) {
    std::uint16_t closedPort;
    { closedPort = Peer().port(); }
    open().connect("127.0.0.1", closedPort);
    until(1);
    EXPECT_THAT(heard, ElementsAre("refused"));

    heard.clear();
    for (int i = 0; i < 3; ++i) client->connect("127.0.0.1", peer.port());
    tcp::socket far = peer.accept();
    until(3);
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
    tcp::socket far = connected();
    readFrame(far);
    asio::write(far, asio::buffer(frame(10004, "kicked")));
    far.shutdown(tcp::socket::shutdown_send);
    until(2);
    for (int i = 0; i < 100; ++i) client->pump();
    EXPECT_THAT(heard, ElementsAre("10004:kicked", "lost 1"));
    EXPECT_FALSE(client->isConnected());
}

TEST_F(SocketClientTest, ACloseOfOurOwnSilencesWhatWasStillToBeTold) {
    tcp::socket far = connected();
    asio::write(far, asio::buffer(frame(1, "") + frame(2, "") + frame(3, "")));
    onMessage = [&](std::uint16_t) { client->disconnect(); };
    until(1);
    EXPECT_EQ(readFrame(far), frame(PING, ""));
    boost::system::error_code error;
    char byte;
    EXPECT_EQ(far.read_some(asio::buffer(&byte, 1), error), 0u);
    for (int i = 0; i < 100; ++i) client->pump();
    EXPECT_THAT(heard, ElementsAre("1:"));
}

TEST_F(SocketClientTest, GivesUpASilentOrSenselessServer) {
    settings.heartInterval = 0.01;
    settings.heartTimeout = 0.05;
    {
        tcp::socket far = connected();
        until(1);
        EXPECT_THAT(heard, ElementsAre("lost 2"));
    }
    heard.clear();
    settings.heartTimeout = 30;
    tcp::socket far = connected();
    asio::write(far, asio::buffer(std::string("HTTP/1.1 400 Bad Request")));
    until(1);
    EXPECT_THAT(heard, ElementsAre("lost 4"));
}

TEST_F(SocketClientTest, DeliversWithinTheLimitButAlwaysOne) {
    tcp::socket far = connected();
    asio::write(far, asio::buffer(frame(1, "") + frame(2, "") + frame(3, "")));
    client->enableRecvLimitTime(0);
    until(1);
    EXPECT_THAT(heard, ElementsAre("1:"));
    until(2);
    EXPECT_THAT(heard, ElementsAre("1:", "2:"));
    client->enableRecvLimitTime(10);
    until(3);
    EXPECT_THAT(heard, SizeIs(3));
}

TEST_F(SocketClientTest, AMessageMayFailPumpOrEndTheClient) {
    tcp::socket far = connected();
    asio::write(far, asio::buffer(frame(1, "") + frame(2, "") + frame(3, "") + frame(4, "")));
    onMessage = [&](std::uint16_t id) {
        client->pump();
        if (id == 2) throw std::runtime_error("a handler fails");
        if (id == 3) client.reset();
    };
    while (client) client->pump();
    EXPECT_THAT(heard, ElementsAre("1:", "2:", "3:"));
}

}  // namespace
