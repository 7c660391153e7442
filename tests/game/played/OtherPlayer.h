// A further player in a played test: a connection of its own, without a game behind it. PlayedGame::join makes one.
#pragma once

#include <functional>
#include <memory>
#include <string>

#include "tests/game/played/MessageLog.h"

namespace nx {
class SocketClient;
}

namespace corvanth {

class GameServer;
class Player;

class OtherPlayer {
public:
    // `afterRequest` lets everybody else hear what a request has caused.
    OtherPlayer(GameServer& server, const std::string& name, std::function<void()> afterRequest);
    ~OtherPlayer();

    Player& player() const { return *_player; }  // as the server knows him

    // Returns when the server has dealt with it and all have heard.
    template <class M>
    void say(const M& request) {
        std::string payload;
        encode(request, payload);
        send(M::ID, payload);
    }
    // ask<SC_OPEN_BAG>(CS_OPEN_BAG{}); throws when no such answer comes.
    template <class Answer, class M>
    Answer ask(const M& request) {
        const std::size_t before = messages().template count<Answer>();
        say(request);
        if (_messages.count<Answer>() == before) unanswered();
        return _messages.last<Answer>();
    }
    std::string gm(const std::string& command);
    MessageLog& messages();  // all that the server has told him up to now

private:
    void send(PacketID id, std::string_view payload);
    void catchUp();
    void waitUntil(const std::function<bool()>& done);
    [[noreturn]] void unanswered() const;

    GameServer& _server;
    std::function<void()> _afterRequest;
    MessageLog _messages;
    std::unique_ptr<nx::SocketClient> _socket;
    Player* _player = nullptr;
};

}  // namespace corvanth
