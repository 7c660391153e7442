/*
 * Logs a further player into the test's server over a real socket, then carries his requests. Each
 * one goes through send, which follows it with a version question and moves server and socket by
 * turns until that is answered. By then the answers to the request lie in the log as well, where
 * ask looks for them.
 */
#include "tests/game/played/OtherPlayer.h"

#include "config/Config.h"
#include "platform/io/Md5.h"
#include "platform/net/SocketClient.h"
#include "protocol/AccountProtocol.h"
#include "protocol/SysProtocol.h"
#include "server/GameServer.h"
#include "tests/support/Patience.h"

namespace corvanth {

OtherPlayer::OtherPlayer(GameServer& server, const std::string& name, std::function<void()> afterRequest)
    : _server(server), _afterRequest(std::move(afterRequest)) {
    // The message callback writes to _messages, which is declared before _socket and so outlives
    // it.
    _socket = std::make_unique<nx::SocketClient>(
        nx::SocketSettings{.heartTimeout = 600,
                           .pingID = static_cast<std::uint16_t>(CS_SYS_PING::ID),
                           .pongID = static_cast<std::uint16_t>(SC_SYS_PING::ID)},
        nx::SocketEvents{
            .onConnect = [](bool) {},
            .onLost = [](nx::LostReason) {},
            .onDelay = [](int) {},
            .onMessage = [this](std::uint16_t id, std::string_view payload) { _messages.add(PacketID{id}, payload); }});
    _socket->connect("127.0.0.1", server.port());
    waitUntil([&] { return _socket->isConnected(); });
    say(CS_ACCOUNT_LOGIN{.user_name = name, .sign = nx::md5(name + "0" + Config().InitialLoginSign)});
    const auto created = ask<SC_CREATE_PLAYER>(CS_CREATE_PLAYER{name});
    if (created.code != 0) throw std::runtime_error(name + " is refused with code " + std::to_string(created.code));
    _player = server.world().findPlayer(created.player_id);
}

// Defined here because the header only declares SocketClient, and unique_ptr needs the whole type
// to delete it.
OtherPlayer::~OtherPlayer() = default;

std::string OtherPlayer::gm(const std::string& command) { return ask<SC_GM_COMMAND>(CS_GM_COMMAND{command}).result; }

MessageLog& OtherPlayer::messages() {
    catchUp();
    return _messages;
}

void OtherPlayer::send(PacketID id, std::string_view payload) {
    if (!_socket->send(static_cast<std::uint16_t>(id), payload)) throw std::runtime_error("the other player is away");
    // First his own answers, then everybody else's: afterRequest runs when the server has already
    // dealt with the request.
    catchUp();
    _afterRequest();
}

// The server answers in order: once this question is answered, so is everything before it.
void OtherPlayer::catchUp() {
    // Earlier version answers stay in the log. With 3 of them there, the wait is for a fourth.
    const std::size_t before = _messages.count<SC_CHECK_VERSION>();
    std::string payload;
    encode(CS_CHECK_VERSION{}, payload);
    _socket->send(static_cast<std::uint16_t>(CS_CHECK_VERSION::ID), payload);
    // A lost connection ends the wait too, as no answer could come any more.
    waitUntil([&] { return !_socket->isConnected() || _messages.count<SC_CHECK_VERSION>() > before; });
}

void OtherPlayer::waitUntil(const std::function<bool()>& done) {
    // The condition is tested before any pause. Each turn then polls the server before it pumps
    // the socket, so one turn can bring an answer back.
    for (Patience patience; !done(); _socket->pump()) {
        patience.wait("the other player's connection");
        _server.poll();
    }
}

void OtherPlayer::unanswered() const {
    std::string why = "the other player's request got no such answer";
    // Without this test last would throw its own error and hide the reason given here.
    if (_messages.count<SC_SYS_ERROR>())
        why += "; his last refusal was text " + std::to_string(_messages.last<SC_SYS_ERROR>().lan_id);
    throw std::runtime_error(why);
}

}  // namespace corvanth
