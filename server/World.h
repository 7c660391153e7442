// The one world of the local server: its clock, its players, and what the features keep in it. It ends with the server.
#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "protocol/Codec.h"
#include "protocol/Protocol.h"
#include "server/States.h"
#include "server/WorldClock.h"

namespace corvanth {

class Session;
class World;

// Lives on while nobody plays it; `state<Bag>()` is where a feature keeps what belongs to the player.
class Player : public States<Player> {
public:
    Player(World& world, Id64 id, std::string name) : world(world), id(id), name(std::move(name)) {}

    World& world;
    const Id64 id;
    std::string name;

    bool isOnline() const { return _session; }
    void kick(int reason);  // as in SC_SYS_KICK; the client goes back to its login screen
    void dropLine();        // as a bad network would; the client comes back by itself
    // A player who is away misses the message and sees the new state after the next login.
    template <class M>
    void send(const M& message);

private:
    friend Session;
    Session* _session = nullptr;
};

class World : public States<World> {
public:
    explicit World(double now) : clock(now) {}

    WorldClock clock;

    Player& createPlayer(std::string name);
    Player* findPlayer(Id64 id);
    const std::map<Id64, std::unique_ptr<Player>>& players() const { return _players; }

    // For what a client must be told whenever its player enters the game, after a lost connection too.
    void onEnter(std::function<void(Player&)> tell) { _onEnter.push_back(std::move(tell)); }

private:
    friend Session;
    static constexpr std::int64_t FIRST_PLAYER = 100001;

    std::map<Id64, std::unique_ptr<Player>> _players;
    std::vector<std::function<void(Player&)>> _onEnter;
};

// One client's connection; `state<Login>()` is where a feature keeps what ends with it.
class Session : public States<Session> {
public:
    explicit Session(World& world) : world(world) {}
    virtual ~Session() { leave(); }
    Session(const Session&) = delete;

    World& world;

    template <class M>
    void send(const M& message) {
        std::string payload;
        encode(message, payload);
        write(M::ID, payload);
    }
    // Ends the connection when everything sent so far is out.
    virtual void close() = 0;

    // From here on this client plays that player. Another client that did is told and closed.
    void enter(Player& player);
    void leave();
    Player* player() const { return _player; }

protected:
    virtual void write(PacketID id, std::string_view payload) = 0;

private:
    Player* _player = nullptr;
};

template <class M>
void Player::send(const M& message) {
    if (_session) _session->send(message);
}

}  // namespace corvanth
