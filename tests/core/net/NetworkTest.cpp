/*
 * Runs a Network against a Peer that plays the server on a local socket. connected() registers the
 * fixture's handlers, opens the connection and hands over the far end, from which a test reads
 * what was sent and into which it writes frames. until() drives network.update() until enough has
 * come in. What the handlers are told collects in heard, what is logged in logged, and the tests
 * compare the two with what they expect. update() with a number of seconds lets time pass without
 * waiting for it.
 */
#include "core/net/Network.h"

#include <gmock/gmock.h>

#include <fstream>
#include <iterator>
#include <string>
#include <vector>

#include "platform/Engine.h"
#include "platform/Log.h"
#include "protocol/ConnectProtocol.h"
#include "protocol/ItemProtocol.h"
#include "protocol/MainCityProtocol.h"
#include "protocol/SysProtocol.h"
#include "tests/platform/TemporaryFolder.h"
#include "tests/support/Patience.h"
#include "tests/support/Peer.h"

namespace corvanth {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;

// Gives the bytes of a whole frame, id and payload, in either direction: as what the peer should
// have read, or as what it writes in the server's place.
template <class M>
std::string frameOf(const M& message) {
    std::string payload;
    encode(message, payload);
    return Peer::frame(static_cast<std::uint16_t>(M::ID), payload);
}

// The order of the members matters. The two lists come first because the log sink writes into
// them, and the sink is in place before engine, peer and network are built, so what these log on
// the way is caught too.
class NetworkTest : public testing::Test {
public:
    // A logged line starts with its level as a number, so "0 ..." is an error and "1 ..." a
    // warning.
    std::vector<std::string> logged, heard;
    nx::LogSink formerSink = nx::setLogSink([this](nx::LogLevel level, std::string_view text) {
        logged.push_back(std::to_string(static_cast<int>(level)) + " " + std::string(text));
    });
    nx::Engine engine{{}};
    Peer peer;
    Network network;

    // This body runs before the members are destroyed, so the sink that points into this object is
    // out of use before its lists go.
    ~NetworkTest() override { nx::setLogSink(formerSink); }

    void onSCConnect(const SC_CONNECT& msg) { heard.push_back("connect " + std::to_string(msg.ret)); }
    // One disconnect leaves one entry plus one for each lost payment, which matters when counting
    // for until().
    void onSCDisconnect(const SC_DISCONNECT& msg) {
        heard.push_back("disconnect " + std::to_string(msg.reason));
        for (const int payment : msg.lost_payments) heard.push_back("lost " + std::to_string(payment));
    }
    // Reason 0 throws and leaves no entry, which gives the tests a handler that fails.
    void onSCSysKick(const SC_SYS_KICK& msg) {
        if (msg.reason == 0) throw std::runtime_error("no reason given");
        heard.push_back("kick " + std::to_string(msg.reason));
    }
    void onSCGmCommand(const SC_GM_COMMAND& msg) { heard.push_back(msg.result); }

    Peer::Socket connected() {
        network.listen(this, &NetworkTest::onSCConnect);
        network.listen(this, &NetworkTest::onSCDisconnect);
        network.listen(this, &NetworkTest::onSCSysKick);
        network.listen(this, &NetworkTest::onSCGmCommand);
        // CS_CONNECT opens the socket and does not travel: the first thing the peer reads below is
        // a ping.
        network.sendMsg(CS_CONNECT{"127.0.0.1", peer.port()});
        Peer::Socket far = peer.accept();
        until(1);
        EXPECT_THAT(heard, ElementsAre("connect 0"));
        // The ping has to be read here, or it would be taken for the first message of the test.
        EXPECT_EQ(Peer::read(far), frameOf(CS_SYS_PING{}));
        heard.clear();
        return far;
    }

    // The number is the total in heard since it was last cleared, not how many more should come.
    // One update() may bring more than was asked for, so the tests compare the whole list
    // afterwards.
    void until(std::size_t messages) {
        for (Patience patience; heard.size() < messages; network.update())
            patience.wait(std::to_string(messages) + " messages after " + testing::PrintToString(heard));
    }
};

TEST_F(NetworkTest, SendsAndReceivesTypedMessages) {
    Peer::Socket far = connected();
    network.sendMsg(CS_GM_COMMAND{"gold 100"});
    EXPECT_EQ(Peer::read(far), frameOf(CS_GM_COMMAND{"gold 100"}));
    // Both frames and the closing of the line may be waiting together; the messages must still be
    // delivered first and the disconnect last.
    Peer::write(far, frameOf(SC_GM_COMMAND{"元宝 +100"}) + frameOf(SC_SYS_KICK{1}));
    far.close();
    until(3);
    EXPECT_THAT(heard, ElementsAre("元宝 +100", "kick 1", "disconnect 1"));
}

TEST_F(NetworkTest, OneBadMessageCostsOnlyItself) {
    Peer::Socket far = connected();
    // Seven frames leave in one write and just the last may be heard. That shows that each bad one
    // is skipped by its full length, for otherwise the next frame would be read from the wrong
    // place.
    Peer::write(far, frameOf(SC_SYS_KICK{0})             // its handler fails
                         + Peer::frame(10102, "\xff")    // not what such a message looks like
                         + frameOf(SC_CHECK_VERSION{1})  // nobody handles it
                         + frameOf(CS_GM_LIST{})         // only clients may say that
                         + Peer::frame(54321, "?")       // unknown
                         + frameOf(SC_CONNECT{0})        // only our own socket may say that
                         + frameOf(SC_GM_COMMAND{"still here"}));
    until(1);
    EXPECT_THAT(heard, ElementsAre("still here"));
    EXPECT_THAT(logged, Contains("0 no reason given"));
    EXPECT_THAT(logged, Contains(HasSubstr("0 SC_GM_COMMAND")));
    for (const char* id : {"10007", "10103", "54321"})
        EXPECT_THAT(logged, Contains("1 packetId " + std::string(id) + " no handler"));
    // SC_CONNECT does have a handler here, so without this rule the frame would show up in heard
    // as "connect 0".
    EXPECT_THAT(logged, Contains("1 the server may not send packetId 9003"));
}

// A ping follows the payment at once, and its echo tells that the server has got past the payment.
// Two pings are then under way, the one from connecting and this one, so the first echo releases
// nothing and the second does.
TEST_F(NetworkTest, APaymentHoldsBackTheNextUntilItsEcho) {
    Peer::Socket far = connected();
    network.sendMsg(CS_USC_BY_ID{7, 1});
    EXPECT_THROW(network.sendMsg(CS_SHOP_BUY{1, 2, 3}), HeldBack);
    EXPECT_THAT(logged, Contains(HasSubstr("CS_SHOP_BUY is held back: no answer yet to CS_USC_BY_ID")));
    EXPECT_EQ(Peer::read(far), frameOf(CS_USC_BY_ID{7, 1}));
    EXPECT_EQ(Peer::read(far), frameOf(CS_SYS_PING{}));
    // A ping leaves no entry in heard, so a message behind it gives until() something to wait for.
    Peer::write(far, frameOf(SC_SYS_PING{}) + frameOf(SC_GM_COMMAND{"the connection's own heartbeat"}));
    until(1);
    network.update(1);
    EXPECT_FALSE(network.mayPay());
    Peer::write(far, frameOf(SC_SYS_PING{}) + frameOf(SC_GM_COMMAND{"the one behind the payment"}));
    until(2);
    network.update(1);
    EXPECT_TRUE(network.mayPay());
}

TEST_F(NetworkTest, APaymentWithoutAnEchoEndsTheConnection) {
    const Peer::Socket far = connected();
    network.sendMsg(CS_USC_BY_ID{7, 1});
    // One long step must not count as so much silence, while the ten steps of one second below do
    // end the connection.
    network.update(1000);  // a game that stood still has heard nothing meanwhile
    EXPECT_TRUE(network.isConnected());
    for (int second = 0; second < 10; ++second) network.update(1);
    EXPECT_THAT(heard, ElementsAre("disconnect 2", "lost " + std::to_string(static_cast<int>(CS_USC_BY_ID::ID))));
    EXPECT_FALSE(network.isConnected());
    // The lost payment has been reported, so it no longer holds back another.
    EXPECT_TRUE(network.mayPay());
}

TEST_F(NetworkTest, AMessageHasOneHandlerAndAModuleReportsWhatItLacks) {
    network.listen(this, &NetworkTest::onSCSysKick);
    try {
        network.listen(this, &NetworkTest::onSCSysKick);
        ADD_FAILURE() << "registered twice";
    } catch (const std::logic_error& error) {
        EXPECT_STREQ(error.what(), "Repeat register packetId 10004");
    }
    // Logs a warning for each server message of the named module that has no handler yet, so it
    // belongs after the calls of listen(). A module name that does not exist throws.
    network.registerCtrlSocketLister("SysProtocol");
    EXPECT_THAT(logged, Contains("1 onSCUpdateBulletin handler is nil! packetId 10107"));
    EXPECT_THAT(logged, Not(Contains(HasSubstr("10004"))));
    EXPECT_THAT(logged, Not(Contains(HasSubstr("10103"))));  // a client message needs none
    EXPECT_THROW(network.registerCtrlSocketLister("SysProtocols"), std::logic_error);
}

TEST_F(NetworkTest, CountsMessagesAndBytesById) {
    Peer::Socket far = connected();
    // Counting starts after connected(), so the ping from connecting is not in the table.
    network.startProfile();
    network.trace(CS_GM_COMMAND::ID);
    for (int i = 0; i < 3; ++i) network.sendMsg(CS_GM_COMMAND{"gold 100"});
    EXPECT_THAT(logged, Contains(testing::AllOf(HasSubstr("2 send: 10101 CS_GM_COMMAND"), HasSubstr("gold 100"))));
    const TemporaryFolder folder;
    const std::string file = folder.path() + "send.csv";
    network.outputSocketUse(file);
    std::ifstream in(file);
    // The size counts whole frames and not just payloads: three times the length of one frame.
    EXPECT_EQ(
        std::string(std::istreambuf_iterator<char>(in), {}),
        "id, count, size(byte)\n10101, 3, " + std::to_string(3 * frameOf(CS_GM_COMMAND{"gold 100"}).size()) + "\n");
    network.outputSocketUse("/nowhere/send.csv");
    EXPECT_THAT(logged, Contains("0 can't open file:/nowhere/send.csv"));
}

}  // namespace
}  // namespace corvanth
