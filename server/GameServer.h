// The local game server: one world in memory, spoken to over the real protocol. A feature answers its messages in a
// file of its own; `features/Commands.cpp` shows how.
#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <unordered_map>
#include <utility>

#include "protocol/Codec.h"
#include "protocol/Protocol.h"
#include "server/World.h"

namespace corvanth {

// What no sound client sends. It costs the sender its connection.
struct BadMessage : std::runtime_error {
    using std::runtime_error::runtime_error;
};

struct ServerSettings {
    std::uint16_t port = 0;                     // 0 takes any free one
    std::optional<double> startTime;            // with one, the world's time stands still until `advance`
    int mostLogins = 100;                       // at once; further accounts are told that the server is full
    std::string loginSign;                      // what first logins are signed with; empty: as the game is shipped
    std::function<void(std::string_view)> log;  // standard error when empty
};

class GameServer {
public:
    static constexpr std::uint16_t PORT = 10250;  // of the server that the game starts for itself

    explicit GameServer(ServerSettings settings = {});
    ~GameServer();

    World& world() { return *_world; }
    std::uint16_t port() const;
    const ServerSettings& settings() const { return _settings; }

    // Says who answers a message. The answering function's parameters tell which message it is and whether it takes a
    // player in the game or any client:
    //   void onCSSysDate(Session& session, const CS_SYS_DATE&);      server.on(onCSSysDate);
    //   void onCSOpenBag(Player& player, const CS_OPEN_BAG& msg);    server.on(onCSOpenBag);
    template <class Function>
    void on(Function answer) {
        addAnswer(std::function{std::move(answer)});
    }

    // The server works either in `poll`, on the thread that calls it, or from `start` on by itself on its own thread.
    // Then only `call` may touch the world.
    void poll();
    void start();
    void call(const std::function<void()>& work);

    // Lets the world's time run ahead, with all that falls due in it.
    void advance(double seconds);

private:
    class Connection;
    struct Sockets;
    using Answer = std::function<void(Session&, std::string_view payload)>;

    template <class Who, class M>
    void addAnswer(std::function<void(Who&, const M&)> answer) {
        addAnswer(M::ID, [answer = std::move(answer)](Session& session, std::string_view payload) {
            M message;
            read(payload, message);
            if constexpr (std::is_same_v<Who, Session>)
                answer(session, message);
            else
                answer(playerOf(session), message);
        });
    }
    template <class M>
    static void read(std::string_view payload, M& message) {
        try {
            decode(payload, message);
        } catch (const CodecError& error) {
            throw BadMessage(error.what());
        }
    }
    static Player& playerOf(Session& session);

    void addAnswer(PacketID id, Answer answer);
    void receive(Session& session, PacketID id, std::string_view payload);
    void accept();
    void run();
    void keepTime();
    void moveTo(double time);
    void log(std::string_view text) const;

    ServerSettings _settings;
    double _ahead = 0;  // how far the world's time has run ahead of the real one
    int _clients = 0;
    std::unordered_map<PacketID, Answer> _answers;
    std::unique_ptr<World> _world;
    std::unique_ptr<Sockets> _sockets;
};

// Lets every feature add its answers; the list is in features/Features.cpp.
void addFeatures(GameServer& server);

}  // namespace corvanth
